// What grows in the beds, stage by stage. A bed is a long side of 1 with two raised rows. Corn covers a whole bed; of
// everything else the game sets six small copies, three a row.

import { type Color, palette } from '../../palette';
import type { Model } from '../kit/figure';
import { ball, box, type Ring, tube, turned } from '../kit/forms';
import { join, repeat, ring, Shape, type Vec3 } from '../kit/shape';
import { lobed, partAround } from './food/parts';
import { twoSided } from './nature/foliage';
import { grounded } from './nature/ground';

const { leaf: green, lawn } = palette;

const rowAt = 0.245;

function bed(): Shape {
  const row = tube(
    [
      [-0.47, 0.03, 0, 0.26, 0.06],
      [-0.4, 0.04, 0, 0.36, 0.12],
      [-0.13, 0.045, 0.01, 0.34, 0.11],
      [0.13, 0.04, -0.01, 0.36, 0.12],
      [0.4, 0.04, 0, 0.35, 0.12],
      [0.47, 0.03, 0, 0.26, 0.06],
    ],
    '#a07050',
    { sides: 6 },
  ).filter((center, normal) => center[1] > 0.03 && normal[1] > 0);
  return join(
    box(1, 0.05, 1, '#7c5440', { round: 0.02 }).filter((_, normal) => normal[1] > -0.5),
    row.move(0, 0, rowAt),
    row.move(0.01, 0, -rowAt),
  );
}

/** A long leaf from the origin along +z: it rises to its bend, and its tip hangs over. */
function blade(reach: number, width: number, bend: number, tipHeight: number, color: Color): Shape {
  const [stem, tip]: readonly [Vec3, Vec3] = [
    [0, 0, 0],
    [0, tipHeight, reach],
  ];
  const pair = (half: number, y: number, z: number): readonly [Vec3, Vec3] => [
    [-half, y, z],
    [half, y, z],
  ];
  const [left, right] = pair(width * 0.5, bend * 0.92, reach * 0.3);
  const [farLeft, farRight] = pair(width * 0.42, bend * 0.7 + tipHeight * 0.3, reach * 0.7);
  const upper = [
    [stem, left, right],
    [left, farLeft, farRight, right],
    [farLeft, tip, farRight],
  ];
  return twoSided(new Shape(upper.map(corners => ({ corners, color }))), lawn.dark);
}

/** A broad leaf with a blunt tip, folded along its rib, that grows along +z. */
function broadLeaf(length: number, width: number, color: Color): Shape {
  const half: readonly Vec3[] = [
    [0, 0, 0],
    [0, -length * 0.16, length],
    [width * 0.4, 0, length * 0.78],
    [width * 0.5, width * 0.12, length * 0.36],
  ];
  return twoSided(new Shape([{ corners: half, color }]).both(), green.mid);
}

interface CornStage {
  height: number;
  /** How large the game shows this stage, as part of its bed: the plants must stay where they stand. */
  shown: number;
  /** Tiers of leaves from the ground up. */
  tiers: readonly Color[];
  reach: number;
  ripe?: boolean;
}

/** Four stout plants, two a row. */
function corn({ height, shown, tiers, reach, ripe = false }: CornStage): Shape {
  const plant = join(
    tube(
      [
        [0, 0, 0, 0.05 + height * 0.05],
        [0, height * 0.8, 0, 0.04],
      ],
      lawn.dark,
      { sides: 4 },
    ).filter((_, [, y]) => Math.abs(y) < 0.9),
    tiers.map((color, i) =>
      ring(2, blade(reach, reach * 0.46, height * 0.22 + 0.07, height * 0.08, color))
        .turnY(74 * i)
        .move(0, height * (0.05 + (0.75 * i) / tiers.length), 0),
    ),
  );
  return repeat(4, i => {
    const [side, row] = [i % 2 ? 1 : -1, i < 2 ? 1 : -1];
    return join(
      plant.turnY(70 + i * 45),
      ripe ? [cob(-1).move(0, height * 0.5, 0), cob(1).move(0, height * 0.42, 0.04)] : [],
    ).move(side * (0.5 - reach), 0, (row * rowAt) / shown);
  });
}

/** A long blunt cob out of its husk: it leans to one side and to the back, so that one sees it well from above. */
function cob(side: number): Shape {
  return turned('0.04,0 0.085,0.1 0.09,0.3 0.045,0.42', [lawn.light, '#ffd22e', '#ffb414'], 5)
    .filter((_, [, y]) => y > -0.9)
    .turnX(-24)
    .turnZ(side * -24)
    .move(side * 0.05, 0, 0.05);
}

/** Young leaves, flat on the ground. */
function leafsStageA(): Shape {
  return join(
    ring(5, broadLeaf(0.48, 0.36, lawn.dark).turnX(-22)),
    ring(3, broadLeaf(0.3, 0.24, lawn.light).turnX(-50)).turnY(30),
  );
}

/** A bush that is low in the middle and at the front, where one sees its fruit; deeper than wide, to fill its row. */
function leafsStageB(): Shape {
  const low = broadLeaf(0.4, 0.34, green.mid).turnX(-10).move(0, 0.2, 0.12);
  const high = broadLeaf(0.46, 0.36, lawn.dark).turnX(-54).move(0, 0.2, 0.14);
  const inner = broadLeaf(0.28, 0.26, lawn.mid).turnX(-24).move(0, 0.36, 0.02);
  return grounded(
    join(
      ball(0.62, 0.56, 0.7, lawn.dark, 'rough').move(0, 0.13, 0),
      ring(6, low),
      [85, 132, 180, 228, 275].map(turn => high.turnY(turn)),
      ring(4, inner).turnY(45),
    ).scale(0.8, 1.2, 1),
  );
}

function wheatStageA(): Shape {
  return join(
    ring(7, i => blade(i % 2 ? 0.46 : 0.38, 0.12, 0.3, 0.14, lawn.dark)),
    ring(3, ball(0.1, 0.56, 0.1, lawn.light, 'gem').turnX(14).move(0, 0.28, 0.1)),
  );
}

/** Where the stalks of a tuft end, and how high: the front ones are lower. */
const stalks: readonly (readonly [x: number, z: number, height: number])[] = [
  [-0.22, -0.3, 0.56],
  [0.2, -0.26, 0.6],
  [0, -0.02, 0.42],
  [-0.3, 0.18, 0.26],
  [0.28, 0.24, 0.24],
];

/** An ear of wheat with its foot at the origin: plump grains in pairs, and one on top. */
function ear(): Shape {
  const grain = (color: Color): Shape => turned('0,0 0.085,0.12 0,0.28', color, 3);
  return join(
    repeat(3, i =>
      grain(i % 2 ? '#ffe05c' : '#ffc62e')
        .turnY(90)
        .turnZ(-28)
        .move(0.01, i * 0.13, 0)
        .both(),
    ),
    grain('#ffe05c').move(0, 0.34, 0),
  );
}

/** Straw that bends under heavy ears. */
function wheatStageB(): Shape {
  const grown = ear();
  return join(
    stalks.map(([x, z, height]) =>
      join(
        tube(
          [
            [x * 0.4, 0, z * 0.5, 0.07],
            [x, height + 0.06, z, 0.05],
          ],
          '#d9c24a',
          { sides: 3, upright: true },
        ).filter((_, [, y]) => Math.abs(y) < 0.9),
        grown
          .turnX(-20)
          .turnZ(x * -70)
          .move(x, height, z),
      ),
    ),
    ring(3, blade(0.34, 0.13, 0.3, 0.2, lawn.light)),
  );
}

/** A jointed stem with leaves at its top, where it leans over. */
function cane(x: number, z: number, height: number, lean: number): Shape {
  const joints = 4;
  const rings = Array.from({ length: joints + 1 }, (_, i): Ring => {
    const part = i / joints;
    return [x + lean * part * part, height * part, z, i === joints ? 0.05 : 0.17 - part * 0.04];
  });
  return join(
    tube(rings, ['#9cc02c', '#d2de3c'], { sides: 5 }).filter((_, [, y]) => y > -0.9),
    ring(4, blade(0.3, 0.16, 0.13, -0.05, lean > 0 ? lawn.dark : green.mid))
      .turnY(lean * 700)
      .move(x + lean, height * 0.94, z),
  );
}

function bambooStageA(): Shape {
  return join(
    turned('0.07,0 0.05,0.3', '#9cc02c', 5),
    ring(5, blade(0.46, 0.2, 0.3, 0.2, lawn.dark)),
    ring(3, blade(0.26, 0.17, 0.36, 0.46, lawn.light)).turnY(40),
  );
}

function bambooStageB(): Shape {
  return join(
    cane(0.02, -0.3, 0.94, 0.03),
    cane(0.2, -0.06, 0.82, 0.08),
    cane(-0.2, -0.04, 0.88, -0.07),
    cane(0.02, 0.26, 0.5, -0.02),
  );
}

/** Half pulled, before a plume of leaves. */
function carrotPlant(): Shape {
  const frond = (i: number): Shape => blade(i % 2 ? 0.52 : 0.4, 0.22, 0.2, 0.06, i % 2 ? lawn.dark : green.mid);
  return join(
    grounded(
      turned('0.08,0 0.18,0.18 0.26,0.42 0.23,0.54 0.08,0.6', ['#ff7a14', '#ff8c22'], 7).turnX(-52).move(0, 0.06, 0.5),
    ),
    ring(7, frond).move(0, 0.22, -0.04),
    ring(3, blade(0.18, 0.18, 0.26, 0.34, lawn.light)).move(0, 0.26, -0.04),
  );
}

/** Tubers, dug out in front of the plant. */
function potatoPlant(): Shape {
  const tuber = (size: number, color: Color): Shape =>
    ball(size * 1.35, size, size, color, 'rough').move(0, size * 0.32, 0);
  return join(
    ring(6, broadLeaf(0.46, 0.36, lawn.dark).turnX(-26)).move(0, 0.08, -0.16),
    ring(3, broadLeaf(0.28, 0.24, lawn.light).turnX(-52)).move(0, 0.1, -0.16),
    tuber(0.36, '#d8a04c').turnY(20).move(-0.28, 0, 0.2),
    tuber(0.42, '#e8b468').turnY(-30).move(0.16, 0, 0.28),
  );
}

/** Leaves round a fruit that lies among them. */
function vine(): Shape {
  const leafOf = (color: Color): Shape => broadLeaf(0.36, 0.4, color).turnX(-14).move(0, 0.06, 0.22);
  return ring(7, i => leafOf(i % 2 ? green.mid : lawn.dark)).turnY(26);
}

function pumpkinPlant(): Shape {
  return join(
    lobed('0.26,0 0.46,0.12 0.46,0.34 0.3,0.5 0.06,0.46', '#f57a1c', 18, 3, 0.13),
    turned('0.08,0.44 0.06,0.64', green.dark, 5),
    vine(),
  );
}

function melonPlant(): Shape {
  const sides = 10;
  const melon = turned('0.05,-0.46 0.26,-0.36 0.37,-0.13 0.37,0.13 0.26,0.36 0.05,0.46', green.dark, sides)
    .paint(center => (partAround(center, sides) % 2 === 0 ? lawn.light : undefined))
    .turnZ(90)
    .turnY(-18)
    .move(0, 0.3, 0);
  return join(grounded(melon), vine());
}

const shapes: Readonly<Record<string, () => Shape>> = {
  crop_carrot: carrotPlant,
  crop_melon: melonPlant,
  crop_pumpkin: pumpkinPlant,
  crop_turnip: potatoPlant,
  crops_bambooStageA: bambooStageA,
  crops_bambooStageB: bambooStageB,
  crops_cornStageA: () => corn({ height: 0.2, shown: 0.62, tiers: [lawn.dark, lawn.mid], reach: 0.22 }),
  crops_cornStageB: () => corn({ height: 0.4, shown: 0.75, tiers: [green.mid, lawn.dark, lawn.mid], reach: 0.23 }),
  crops_cornStageC: () =>
    corn({ height: 0.78, shown: 0.87, tiers: [green.mid, green.mid, lawn.dark, lawn.dark, lawn.mid], reach: 0.27 }),
  crops_cornStageD: () =>
    corn({ height: 0.92, shown: 1, tiers: [green.mid, green.mid, lawn.dark, lawn.dark], reach: 0.27, ripe: true }),
  crops_dirtDoubleRow: bed,
  crops_leafsStageA: leafsStageA,
  crops_leafsStageB: leafsStageB,
  crops_wheatStageA: wheatStageA,
  crops_wheatStageB: wheatStageB,
};

export const models: readonly Model[] = Object.entries(shapes).map(([key, build]) => ({
  key,
  build: () => build().standing(),
}));
