// Music for the house.

import { type Color, palette } from '../../../palette';
import { box } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { legs, panel, rod } from '../furniture/parts';
import { dial, disc, enamel, layered, metal, rectangle, round } from './parts';

/**
 * Makes two loudspeakers and a radio from rounded boxes with round parts on their faces. All three
 * take their sound from `cone`, which is built looking forward from z = 0, so a caller only has to
 * move it to the face of its box or panel.
 */
const { wood, plum, gold, coral, sand, yellow, red } = palette;

/** A cone in its ring. */
function cone(width: number, ring: Color, membrane: Color, cap: Color): Shape {
  const radius = width / 2;
  // Five colours for the five stretches between six points. The membrane sinks from 0.018 to 0.004
  // and the cap rises again to 0.016, which stays behind the ring. The radii follow the width, but
  // the depths are fixed, so a small cone looks deeper than a large one.
  return round(
    [
      [radius, 0],
      [radius, 0.018],
      [radius * 0.82, 0.018],
      [radius * 0.32, 0.004],
      [radius * 0.3, 0.006],
      [radius * 0.16, 0.016],
    ],
    [ring, ring, membrane, cap, cap],
    10,
  );
}

function speaker(): Shape {
  // The panel begins at 0.139, just inside the box's face at 0.14, and its 0.012 brings it to
  // 0.151. Cones and dial start at 0.15, so no gap shows behind them.
  return join(
    legs(0.28, 0.06, 0.24, wood.dark, { thick: 0.04, taper: 0.7 }),
    box(0.32, 0.54, 0.28, wood.light, { round: 0.015 }).move(0, 0.06, 0),
    panel(0.28, 0.5, plum.light, 0.012).move(0, 0.08, 0.139),
    cone(0.23, gold.light, coral.mid, sand.shine).move(0, 0.22, 0.15),
    cone(0.13, gold.light, coral.mid, sand.shine).move(0, 0.43, 0.15),
    dial(0.03, gold.light, 0.012).move(0.1, 0.53, 0.15),
  );
}

/** To carry along: it has a strap. */
function speakerSmall(): Shape {
  // The strap's ends lie at 0.2, a little under the top of the box at 0.205, so it seems to grow
  // out of it.
  return join(
    box(0.21, 0.19, 0.16, enamel.mint, { round: 0.02 }).move(0, 0.015, 0),
    box(0.15, 0.015, 0.1, plum.mid),
    cone(0.15, enamel.white, plum.light, yellow.light).move(-0.015, 0.105, 0.08),
    layered(disc(0.022, coral.mid, 6))
      .glowing()
      .move(0.074, 0.17, 0.08),
    rod(
      [
        [-0.07, 0.2, 0],
        [-0.055, 0.24, 0],
        [0.055, 0.24, 0],
        [0.07, 0.2, 0],
      ],
      0.022,
      coral.mid,
      4,
    ),
  );
}

/** With a handle, a wide dial and a red needle. */
function radio(): Shape {
  // The parts of the face share z = 0.074, which is the panel's 0.064 plus its thickness of 0.01.
  // Needle and marks are in one layer, so the needle stands between two marks, at 0.022 beside the
  // one at 0.03; on top of a mark the two would flicker.
  return join(
    box(0.4, 0.22, 0.13, enamel.coral, { round: 0.025 }).move(0, 0.012, 0),
    box(0.3, 0.012, 0.09, plum.mid),
    panel(0.36, 0.175, enamel.cream, 0.01).move(0, 0.035, 0.064),
    cone(0.14, gold.light, plum.light, gold.light).move(-0.095, 0.122, 0.074),
    layered(
      rectangle(0.17, 0.065, yellow.shine),
      join(
        repeat(5, i => rectangle(0.005, 0.02, plum.light).move((i - 2) * 0.03, 0.012, 0)),
        rectangle(0.008, 0.065, red.mid).move(0.022, 0, 0),
      ),
    )
      .glowing()
      .move(0.075, 0.155, 0.074),
    dial(0.045, enamel.sky, 0.02).move(0.03, 0.08, 0.074),
    dial(0.045, enamel.sky, 0.02).move(0.12, 0.08, 0.074),
    rod(
      [
        [-0.15, 0.22, 0],
        [-0.13, 0.29, 0],
        [0.13, 0.29, 0],
        [0.15, 0.22, 0],
      ],
      0.022,
      metal,
      4,
    ),
  );
}

export const sound = { radio, speaker, speakerSmall };
