// What grows in the beds, stage by stage. A bed is a long side of 1 with two raised rows. Corn covers a whole bed; of
// everything else the game sets six small copies, three a row.

import { type Color, palette } from '../../palette';
import { seededChance } from '../../shading';
import type { Model } from '../kit/figure';
import { ball, box, leaf, type Ring, tube, turned } from '../kit/forms';
import { join, repeat, ring, Shape, type Vec3 } from '../kit/shape';
import { lobed, partAround } from './food/parts';

const { leaf: green, lawn, yellow, violet } = palette;

const rowAt = 0.235;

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
    box(1, 0.05, 0.94, '#7c5440', { round: 0.02 }).filter((_, normal) => normal[1] > -0.5),
    row.move(0, 0, rowAt),
    row.move(0.01, 0, -rowAt),
  );
}

interface CornStage {
  height: number;
  /** How large the game shows this stage, as part of its bed: the plants must stand on the soil's rows. */
  shown: number;
  leaves: number;
  reach: number;
  color: Color;
  ripe?: boolean;
}

/** Six plants in two rows, their leaves to the front and the back. */
function corn({ height, shown, leaves, reach, color, ripe = false }: CornStage): Shape {
  const chance = seededChance(7);
  const stem: readonly Ring[] = [
    [0, 0, 0, height * 0.05 + 0.025],
    [0, height * 0.72, 0, 0.03],
  ];
  const blade = leaf(reach, reach * 0.6, color, { fold: 0.2, droop: 0.5, under: green.mid });
  const plant = (turn: number): Shape =>
    join(
      tube(stem, lawn.dark, { sides: 3 }),
      repeat(leaves, i =>
        blade
          .turnX(-52 - i * 4)
          .move(0, height * (0.08 + (0.72 * i) / leaves), 0)
          .turnY(turn + i * 180 + chance() * 40),
      ),
    );
  return repeat(6, i => {
    const side = i % 2 === 0 ? 1 : -1;
    const [x, z] = [((i % 3) - 1) * (0.5 - reach * 0.5), (i < 3 ? rowAt : -rowAt) / shown];
    return join(plant(side * 35 - 20), ripe ? ripeCob(height, side) : []).move(x, 0, z);
  });
}

/** Leans to the side and the back, so that it is seen in full length from above. */
function ripeCob(height: number, side: number): Shape {
  const grains = turned('0.05,0 0.088,0.12 0.075,0.27 0.01,0.4', ['#ffb414', '#ffd83a', '#ffb414'], 6);
  const husk = leaf(0.26, 0.16, lawn.light, { fold: 0.3 }).turnX(-68);
  return join(grains, husk.turnY(80), husk.turnY(-80))
    .turnX(-26)
    .turnZ(side * -20)
    .move(side * 0.03, height * 0.56, 0.05);
}

/** A broad leaf with a blunt tip that grows along +z. */
function broadLeaf(length: number, width: number, color: Color, under: Color): Shape {
  const stem: Vec3 = [0, 0, 0];
  const tip: Vec3 = [0, -length * 0.16, length];
  const rib: Vec3 = [0, -width * 0.1, length * 0.5];
  const edge = (way: number): readonly [Vec3, Vec3] => [
    [(way * width) / 2, width * 0.12, length * 0.36],
    [way * width * 0.4, 0, length * 0.78],
  ];
  const [[right, farRight], [left, farLeft]] = [edge(1), edge(-1)];
  const rim = [stem, right, farRight, tip, farLeft, left];
  return new Shape([
    { corners: [stem, tip, farRight, right], color },
    { corners: [stem, left, farLeft, tip], color },
    ...rim.map((corner, i) => ({ corners: [corner, rim[(i + 1) % rim.length] ?? stem, rib], color: under })),
  ]);
}

/** Young leaves, flat on the ground. */
function leafsStageA(): Shape {
  return join(
    ring(5, broadLeaf(0.48, 0.36, lawn.mid, green.mid).turnX(-22)),
    ring(3, broadLeaf(0.3, 0.22, lawn.light, lawn.mid).turnX(-55)).turnY(30),
  );
}

/** A round bush, lighter towards the top. */
function leafsStageB(): Shape {
  const tier = (count: number, length: number, rise: number, y: number, color: Color): Shape =>
    ring(count, broadLeaf(length, length * 0.9, color, green.mid).turnX(-rise)).move(0, y, 0);
  return join(
    ball(0.4, 0.8, 0.4, lawn.dark, 'rough').move(0, 0.44, 0),
    tier(5, 0.38, 22, 0.14, green.mid),
    tier(5, 0.38, 34, 0.42, lawn.dark).turnY(36),
    tier(4, 0.34, 52, 0.7, lawn.mid),
  );
}

function wheatStageA(): Shape {
  const blade = leaf(0.52, 0.15, lawn.mid, { fold: 0.2, droop: 0.3, under: green.mid });
  return join(ring(6, blade.turnX(-38)), ring(4, blade.paint(lawn.light).turnX(-62)).turnY(20));
}

/** Golden stalks that bow to one side under their ears. */
function wheatStageB(): Shape {
  const stalk = (x: number, z: number, height: number): Shape => {
    const [topX, topZ] = [x * 1.7, z * 1.7];
    const path: readonly Ring[] = [
      [x * 0.5, 0, z * 0.5, 0.04],
      [topX, height * 0.66, topZ, 0.03],
    ];
    const ear: readonly Ring[] = [
      [topX, height * 0.58, topZ, 0.06],
      [topX + 0.02, height * 0.72, topZ, 0.15],
      [topX + 0.07, height * 0.88, topZ, 0.12],
      [topX + 0.16, height, topZ, 0],
    ];
    return join(
      tube(path, yellow.dark, { sides: 3 }),
      tube(ear, ['#ffc62e', '#ffdc48', '#ffc62e'], { sides: 4, upright: true }),
    );
  };
  const places: readonly (readonly [x: number, z: number, height: number])[] = [
    [0, 0, 1],
    [0.13, 0.05, 0.88],
    [-0.13, 0.04, 0.93],
    [0.05, 0.14, 0.82],
    [-0.07, -0.13, 0.96],
    [0.1, -0.11, 0.9],
    [-0.09, 0.15, 0.78],
  ];
  return join(
    places.map(place => stalk(...place)),
    ring(4, leaf(0.36, 0.13, yellow.light, { droop: 0.4 }).turnX(-50)).turnY(50),
  );
}

interface Cane {
  x: number;
  z: number;
  height: number;
  lean: number;
}

/** A jointed stem with leaves at its top. */
function cane({ x, z, height, lean }: Cane, index: number): Shape {
  const joints = 4;
  const rings = Array.from({ length: joints + 1 }, (_, i): Ring => {
    const part = i / joints;
    return [x + lean * part * part, height * part, z, i === joints ? 0.05 : 0.17 - part * 0.04];
  });
  const blade = leaf(0.36, 0.15, lawn.dark, { fold: 0.1, droop: 0.5, under: green.mid });
  return join(
    tube(rings, ['#9cc02c', '#d2de3c'], { sides: 5 }),
    ring(3, blade.turnX(-35))
      .turnY(index * 50)
      .move(x + lean, height * 0.96, z),
  );
}

function bambooStageA(): Shape {
  return join(
    ring(3, leaf(0.5, 0.19, lawn.mid, { fold: 0.2, droop: 0.4, under: green.mid }).turnX(-35)),
    ring(3, leaf(0.42, 0.16, lawn.light, { fold: 0.2, droop: 0.2, under: lawn.mid }).turnX(-62)).turnY(60),
  );
}

function bambooStageB(): Shape {
  const canes: readonly Cane[] = [
    { x: 0, z: 0.02, height: 1, lean: 0.04 },
    { x: 0.16, z: 0.1, height: 0.78, lean: 0.1 },
    { x: -0.17, z: 0.08, height: 0.86, lean: -0.08 },
    { x: 0.03, z: -0.16, height: 0.9, lean: 0.02 },
  ];
  return join(canes.map(cane));
}

/** Half pulled, its leaves to the back. */
function carrotPlant(): Shape {
  const blade = leaf(0.34, 0.2, lawn.dark, { fold: 0.15, droop: 0.2, under: green.dark });
  return join(
    turned('0.1,0 0.17,0.24 0.23,0.5 0.24,0.6 0.14,0.7', ['#ff7a14', '#ff8c22'], 7),
    ring(5, blade.turnX(-52)).move(0, 0.66, 0),
  )
    .turnX(-48)
    .warp(onGround);
}

/** Tubers, dug out in front of the plant. */
function potatoPlant(): Shape {
  const tuber = (size: number, color: Color): Shape =>
    ball(size * 1.35, size, size, color, 'rough').move(0, size * 0.32, 0);
  return join(
    ring(5, leaf(0.42, 0.32, lawn.dark, { fold: 0.15, droop: 0.3, under: green.dark }).turnX(-38)).move(0, 0.06, -0.2),
    ball(0.14, 0.12, 0.14, violet.light, 'gem').move(0, 0.32, -0.2),
    tuber(0.38, '#d8a04c').turnY(20).move(-0.26, 0, 0.16),
    tuber(0.44, '#e8b468').turnY(-30).move(0.2, 0, 0.22),
  );
}

const vineLeaf = leaf(0.4, 0.4, lawn.dark, { fold: 0.12, droop: 0.3, under: green.dark }).turnX(-34);

function pumpkinPlant(): Shape {
  return join(
    lobed('0.24,0 0.44,0.12 0.44,0.34 0.28,0.52 0.06,0.48', '#f57a1c', 18, 3, 0.13),
    turned('0.08,0.46 0.06,0.64', green.dark, 5),
    [125, 180, 235].map(turn => vineLeaf.move(0, 0.26, 0.28).turnY(turn)),
  );
}

function melonPlant(): Shape {
  const sides = 10;
  const melon = turned('0.05,-0.46 0.26,-0.36 0.37,-0.13 0.37,0.13 0.26,0.36 0.05,0.46', green.dark, sides)
    .paint(center => (partAround(center, sides) % 2 === 0 ? lawn.light : undefined))
    .turnZ(90)
    .turnY(-18)
    .move(0, 0.3, 0)
    .warp(onGround);
  return join(
    melon,
    [140, 180, 225].map(turn => vineLeaf.move(0, 0.34, 0.2).turnY(turn)),
  );
}

function onGround([x, y, z]: Vec3): Vec3 {
  return [x, Math.max(y, 0), z];
}

const shapes: Readonly<Record<string, () => Shape>> = {
  crop_carrot: carrotPlant,
  crop_melon: melonPlant,
  crop_pumpkin: pumpkinPlant,
  crop_turnip: potatoPlant,
  crops_bambooStageA: bambooStageA,
  crops_bambooStageB: bambooStageB,
  crops_cornStageA: () => corn({ height: 0.18, shown: 0.62, leaves: 4, reach: 0.26, color: lawn.light }),
  crops_cornStageB: () => corn({ height: 0.42, shown: 0.75, leaves: 4, reach: 0.3, color: lawn.mid }),
  crops_cornStageC: () => corn({ height: 0.74, shown: 0.87, leaves: 5, reach: 0.34, color: lawn.mid }),
  crops_cornStageD: () => corn({ height: 0.98, shown: 1, leaves: 4, reach: 0.36, color: lawn.dark, ripe: true }),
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
