// Lamps with shining shades, and the ceiling fan. What hangs from the ceiling ends at its lowest point on y = 0.

import type { Path } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { box, cylinder, tube, turned } from '../../kit/forms';
import { join, ring, type Shape } from '../../kit/shape';

const { wood, coral, blue, gold, sand, yellow, steel } = palette;

const shine = '#ffe28c';
/**
 * The fan's glowing bowl takes this colour as well, so a change here shows there too.
 */
const inside = '#ffec70';

/**
 * The builders below are function declarations, which are hoisted, so the table can name them
 * before they appear.
 */
export const lamps: readonly Model[] = [
  { key: 'fu_lampRoundFloor', build: roundFloor },
  { key: 'fu_lampRoundTable', build: roundTable },
  { key: 'fu_lampSquareCeiling', build: ceiling },
  { key: 'fu_lampSquareFloor', build: squareFloor },
  { key: 'fu_lampSquareTable', build: squareTable },
  { key: 'fu_lampWall', build: wallLamp },
  { key: 'fu_ceilingFan', build: fan },
];

/** A shade with coloured hems, open at the top, where the light shows. */
function shade(width: number, height: number, hem: Color, sides = 10): Shape {
  // The shade narrows upwards: a width of 0.46 gives a radius of 0.23 at the foot and about 0.147
  // at the top.
  const [low, high] = [width / 2, width * 0.32];
  // The radius at a share of the height, on the straight line from foot to top, so that the hems
  // follow the same slant as the cloth between them.
  const at = (part: number): number => low + (high - low) * part;
  const path: Path = [
    [low * 0.9, 0],
    [low, 0],
    [at(0.14), height * 0.14],
    [at(0.86), height * 0.86],
    [high, height],
    [high * 0.82, height],
    [high * 0.82, height * 0.86],
  ];
  // Seven points make six bands, and the colours follow them in path order: underside, lower hem,
  // cloth, upper hem, top rim, and the inner side going down again. A point added to the path
  // needs a colour added here.
  return turned(path, [shine, hem, shine, hem, hem, inside], sides).glowing();
}

function roundFloor(): Shape {
  return join(
    turned('0.19,0 0.19,0.03 0.05,0.07', wood.mid, 10),
    cylinder(0.05, 0.62, wood.light, 6).move(0, 0.05, 0),
    shade(0.46, 0.3, coral.mid).move(0, 0.62, 0),
  );
}

function roundTable(): Shape {
  return join(
    turned('0.07,0 0.12,0.05 0.12,0.11 0.04,0.19 0.03,0.24', [blue.mid, blue.light, blue.mid, gold.mid], 10),
    shade(0.32, 0.2, blue.mid).move(0, 0.21, 0),
  );
}

/**
 * With 4 sides the radius reaches to the corners, and a square's diagonal is √2 times its side.
 * For 0.38 the shade gets 0.537, which brings the flat sides back to 0.38 apart.
 */
function squareShade(width: number, height: number, hem: Color): Shape {
  return shade(width * Math.SQRT2, height, hem, 4);
}

function squareFloor(): Shape {
  // One leg leans from z 0.2 on the floor to 0.03 at y 0.6; `ring` sets three round the middle,
  // and the wooden collar covers the place where they meet.
  const leg = tube(
    [
      [0, 0, 0.2, 0.045],
      [0, 0.6, 0.03, 0.045],
    ],
    wood.light,
    { sides: 5 },
  );
  return join(
    ring(3, leg),
    cylinder(0.12, 0.05, wood.mid, 6).move(0, 0.54, 0),
    squareShade(0.38, 0.32, wood.light).move(0, 0.58, 0),
  );
}

function squareTable(): Shape {
  return join(
    box(0.16, 0.13, 0.16, wood.light, { round: 0.02 }),
    cylinder(0.03, 0.06, gold.mid, 6).move(0, 0.12, 0),
    squareShade(0.25, 0.18, coral.mid).move(0, 0.16, 0),
  );
}

function ceiling(): Shape {
  // Built upwards from the shade's foot at y = 0: the rod starts 0.02 below the shade's top and
  // ends 0.01 inside the plate, so no gap shows.
  return join(
    squareShade(0.42, 0.22, wood.light),
    cylinder(0.025, 0.24, wood.dark, 5).move(0, 0.2, 0),
    box(0.13, 0.03, 0.13, wood.mid, { round: 0.01 }).move(0, 0.43, 0),
  );
}

/** An arm on a plate of wood. */
function wallLamp(): Shape {
  return join(
    box(0.13, 0.2, 0.03, wood.mid, { round: 0.012 }).move(0, 0, -0.1),
    tube(
      [
        [0, 0.06, -0.09, 0.03],
        [0, 0.04, 0.02, 0.03],
        [0, 0.14, 0.03, 0.03],
      ],
      gold.mid,
      { sides: 5 },
    ),
    shade(0.24, 0.19, coral.mid, 8).move(0, 0.12, 0.03),
  );
}

function fan(): Shape {
  // Tilted while still at the origin, so the blade pitches about its own length. Moved first, it
  // would swing round the axis of the fan instead.
  const blade = box(0.13, 0.014, 0.32, wood.light, { round: 0.005 }).turnZ(12).move(0, 0.15, 0.29);
  return join(
    turned('0,0 0.07,0.02 0.1,0.08', inside, 10).glowing(),
    turned('0.11,0.08 0.11,0.12 0.08,0.19 0.03,0.2', [gold.mid, sand.shine], 10),
    ring(5, blade),
    cylinder(0.035, 0.12, steel.light, 6).move(0, 0.19, 0),
    turned('0.04,0.29 0.07,0.33', yellow.dark, 8),
  );
}
