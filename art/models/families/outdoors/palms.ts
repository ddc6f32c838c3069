// Palms of the beach. Their crowns hang over the middle, where the game hangs the nuts: 0.72 of the height up.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, type Ring, tube } from '../../kit/forms';
import { join, ring, Shape, type Vec3 } from '../../kit/shape';
import { twoSided } from '../nature/foliage';

const { wood, earth } = palette;

/** Where the leaves spring from the trunk. */
const heart = 2.1;

interface Palm {
  /** How far from under the crown the trunk stands. */
  lean: number;
  width: number;
  reach: number;
  /** Notches in the bark. */
  notches: number;
}

export const palms: readonly Model[] = [
  { key: 'pk_palm_detailed_long', build: () => palm({ lean: 0.7, width: 0.26, reach: 1.14, notches: 6 }) },
  { key: 'pk_palm_detailed_short', build: () => palm({ lean: 0.2, width: 0.36, reach: 1.3, notches: 5 }) },
  {
    key: 'pk_palm_long',
    build: () =>
      join(
        palm({ lean: 0.9, width: 0.26, reach: 1.14, notches: 3 }),
        ring(3, ball(0.26, 0.28, 0.26, wood.dark, 'rough').move(0, heart, 0.26)),
      ),
  },
];

/** The trunk bends up to under the crown: old leaves hang round it, young ones rise from it. */
function palm({ lean, width, reach, notches }: Palm): Shape {
  const rings = Array.from({ length: notches * 2 + 1 }, (_, i): Ring => {
    const part = Math.floor((i + 1) / 2) / notches;
    const swell = i % 2 ? 1.24 : 0.92;
    return [-lean * (1 - part) ** 2, heart * part, 0, width * (1.25 - part * 0.5) * swell];
  });
  return join(
    tube(rings, [earth.mid, wood.mid], { sides: 6, upright: true }).filter(([, y]) => y > 0),
    ring(6, frond(reach, 0.5, 0.3, -0.55, '#4fa045')).move(0, heart - 0.06, 0),
    ring(5, frond(reach * 0.84, 0.42, 1.4, 0.36, '#72b848'))
      .turnY(24)
      .move(0, heart, 0),
  );
}

/** A long leaf from the origin along +z: it starts towards `rise` and bends down to `fall`. */
function frond(reach: number, width: number, rise: number, fall: number, color: Color): Shape {
  const place = (part: number): Vec3 => [
    0,
    2 * part * (1 - part) * rise + part ** 2 * fall,
    reach * (0.8 * part * (1 - part) + part ** 2),
  ];
  const side = (part: number, share: number): Vec3 => {
    const [, y, z] = place(part);
    return [width * share, y - width * 0.3, z];
  };
  const [stem, near, far, tip] = [place(0), place(0.4), place(0.75), place(1)];
  const [nearEdge, farEdge] = [side(0.4, 0.42), side(0.75, 0.46)];
  const half = [
    [stem, near, nearEdge],
    [near, far, farEdge, nearEdge],
    [far, tip, farEdge],
  ];
  return twoSided(new Shape(half.map(corners => ({ corners, color }))).both());
}
