// The balls that games roll, with seams to see them turn by: subjects for `strip`.

import { ball, type Ring, tube } from '../models/kit/forms';
import { join, type Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';

const { cloud, orange, plum, yellow } = palette;

/** Looks the same after a quarter of a round. */
export function football(): Shape {
  return ball(1, 1, 1, cloud.light).paint(center => (Math.max(...center.map(Math.abs)) > 0.43 ? plum.mid : undefined));
}

/** Looks the same after a quarter of a round. */
export function basketball(): Shape {
  const line = seam(plum.mid);
  return join(ball(1, 1, 1, orange.mid), line, line.turnX(90), line.turnY(90));
}

/** Looks the same after half a round. */
export function tennisBall(): Shape {
  return join(ball(1, 1, 1, yellow.light), seam(cloud.shine, 0.2));
}

/** Once round the ball; `swing` leads it to both sides in turn. */
function seam(color: Color, swing = 0): Shape {
  const rings = Array.from({ length: 17 }, (_, i): Ring => {
    const angle = (i / 16) * 2 * Math.PI;
    const aside = Math.sin(2 * angle) * swing;
    const radius = Math.sqrt(0.49 ** 2 - aside ** 2);
    return [Math.cos(angle) * radius, Math.sin(angle) * radius, aside, 0.09];
  });
  return tube(rings, color, { sides: 4 });
}
