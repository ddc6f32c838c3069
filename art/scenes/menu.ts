// The pictures behind the farm's start menu: our own farm on its loveliest morning.

import { encode } from 'jpeg-js';
import { writeFile } from '../files';
import { flower } from '../models/families/people/hats';
import { solidOf } from '../models/kit/solid';
import { palette } from '../palette';
import { farmerGirl } from './farmer';
import { draw, type Scene } from './scene';
import { bed, castOf, fence, grove, type Placement } from './stage';

/**
 * The idle clip gives the pose of the whole body a tenth of the way in. The two joints named here
 * replace those of the clip entirely, they are not added to them, so a turn must be given in full.
 */
const waving = {
  clip: 'idle',
  part: 0.1,
  joints: { armRight: { turn: [0, 0, -92] }, elbowRight: { turn: [0, 0, -24] } },
} as const;

/** Far off, on the hills. */
const woods: readonly Placement[] = [
  ...grove(1, ['tree_pineRoundA', 'tree_pineRoundC', 'tree_oak', 'tree_default'], [50, -110], [60, 30], 90, 6),
  ...grove(2, ['tree_pineRoundA', 'tree_oak', 'tree_fat'], [-60, -100], [40, 20], 50, 6),
];

/**
 * Things stand at x to the right and at negative z into the picture, and the land sets their
 * height. The smoke is the exception: its place is absolute, so it must be moved by hand when the
 * farmhouse, or the ground beneath it, moves. `sun` places the disc and the glow of the sky, but
 * the light on the models comes from `morningLight`. At 40 degrees from top to bottom this format
 * reaches 0.65 units aside for each unit ahead, within the 0.75 that `draw` gives the land; a much
 * larger angle would show the land's sides.
 */
const wide: Scene = {
  width: 1600,
  height: 900,
  eyeHeight: 2.4,
  fall: 0.065,
  angle: 40,
  sun: [-0.205, 0.115, -1],
  land: {
    //  x    z    width depth height
    hills: [
      [-75, -120, 60, 30, 9],
      [50, -150, 70, 30, 15],
      [-40, -230, 70, 30, 26],
      [60, -260, 60, 30, 40],
      [140, -160, 60, 40, 20],
      [-170, -220, 80, 40, 36],
      [-26, -70, 26, 16, 4],
      [3, -46, 14, 12, 3],
      [8, -25, 9, 7, 0.7],
      [30, -50, 16, 16, 3],
    ],
    //  z    x    width
    path: [
      [0, -1.7, 1.5],
      [-7, -1.3, 1.4],
      [-11.5, 1.6, 1.25],
      [-16, 4.8, 1.1],
      [-21.8, 7.7, 0.9],
    ],
  },
  things: [
    //  model    x     z     size turn
    ['farmer', 0.4, -6.6, 1.6, -16, waving],
    ['bi_cow', 2.15, -7.7, 2, -48],
    ['bi_sheepdog', -0.6, -7.3, 0.95, 25],
    ['bi_hen', 1.3, -5.95, 0.55, -40],
    ['bi_hen', 2.5, -6.4, 0.55, 60],
    ['bi_hen', 3.15, -6.2, 0.55, -70],
    ['bi_farmhouse', 7, -24, 6.4, 166],
    ['bi_windmill', -0.6, -44, 10, 190],
    ['bi_barn', 19, -33, 8.5, 160],
    ['tractor', 11.2, -20.5, 2.9, 125],
    ['bi_apple-tree', 2.6, -25, 3.6, 120],
    ['bi_apple-tree', 12.6, -27, 3.8, 70],
    ['bi_sheep', -3.6, -31, 1.5, 60],
    ['bi_sheep', -5, -34, 1.5, -30],
    ['bi_sheep', -1.2, -32, 1.5, 100],
    ['bi_mailbox', 5.6, -19, 1.3, 170],
    ...fence(-5.4, -28, 1.1, -29, 1.3),
    ...bed('crops_cornStageD', 6.1, -12, 6, 4),
    ...woods,
    ...grove(3, ['tree_oak', 'tree_default', 'tree_fat'], [-52, -96], [24, 5], 26, 5),
    ...grove(4, ['flower_purpleA', 'flower_purpleC', 'grass_large'], [-1.3, -10.8], [1, 1.2], 16, 0.42),
    ...grove(5, ['flower_yellowA', 'flower_redA', 'grass_large'], [4.9, -7.6], [0.6, 0.5], 12, 0.42),
    ...grove(6, ['flower_purpleA', 'flower_yellowB', 'grass_large'], [-3.6, -6.6], [0.5, 0.5], 9, 0.4),
    ...grove(7, ['daisy'], [-2, -14], [10, 9], 190, 0.12),
    ...grove(8, ['plant_bushDetailed', 'plant_bushLarge'], [3.4, -23], [0.8, 0.6], 4, 1.2),
  ],
  clouds: [
    [-20, 48, -200, 44],
    [108, 36, -200, 50],
    [-100, 42, -200, 36],
  ],
  birds: [
    [10, 26, -100],
    [14, 28, -104],
    [17, 25.5, -100],
  ],
  smoke: [8.95, 6.5, -24],
};

/**
 * The tall picture has its own hills, path and places, and shares only the woods with the wide
 * one. It looks down more steeply, 0.22 over one unit or about 12 degrees, so the hens only 2.5
 * units away are still in view. Seeds count within one grove: changing a number replants that
 * grove and leaves the others as they are.
 */
const tall: Scene = {
  width: 900,
  height: 1600,
  eyeHeight: 2.2,
  fall: 0.22,
  angle: 63,
  sun: [-0.06, 0.073, -1],
  land: {
    //  x    z    width depth height
    hills: [
      [-75, -120, 60, 30, 7],
      [50, -150, 70, 30, 13],
      [-40, -230, 70, 30, 22],
      [60, -260, 60, 30, 36],
      [-8, -48, 12, 12, 1],
      [3, -24, 7, 7, 0.5],
    ],
    //  z    x    width
    path: [
      [0, -0.3, 1.2],
      [-3.5, 0, 1.2],
      [-8, 1.6, 1.2],
      [-13, 2.8, 1.1],
      [-18.5, 3.4, 0.9],
    ],
  },
  things: [
    //  model    x     z     size turn
    ['farmer', -0.75, -7.6, 1.6, -12, waving],
    ['bi_cow', 0.75, -8.4, 2, -38],
    ['bi_sheepdog', -1.75, -7.4, 0.95, 35],
    ['bi_hen', -0.52, -2.55, 0.42, 50],
    ['bi_hen', 0.54, -2.6, 0.42, -35],
    ['bi_farmhouse', 3, -21, 5.6, 176],
    ['bi_windmill', -7.5, -48, 9, 180],
    ['bi_apple-tree', 6.4, -20, 3.4, 10],
    ['bi_mailbox', 1.9, -15.5, 1.2, 170],
    ['bi_sheep', -6, -32, 1.5, 60],
    ['bi_sheep', -4, -34, 1.5, -30],
    ...bed('crops_cornStageD', -5.9, -12, 4, 5),
    ...woods,
    ...grove(4, ['flower_yellowA', 'flower_purpleC', 'grass_large'], [-1.45, -5], [0.3, 0.4], 9, 0.33),
    ...grove(5, ['flower_yellowA', 'flower_redA', 'grass_large'], [1.75, -5.4], [0.3, 0.4], 9, 0.33),
    ...grove(7, ['daisy'], [0, -10], [6, 7], 130, 0.12),
  ],
  clouds: [
    [-52, 42, -200, 34],
    [66, 62, -200, 36],
  ],
  birds: [
    [-7, 16.2, -100],
    [-3.2, 18, -104],
    [-0.4, 15.6, -100],
  ],
  smoke: [4.7, 5.7, -21],
};

export async function writeMenuPictures(): Promise<void> {
  // Both scenes share one cast, so a model that stands in both is built once. Keys for which no
  // model is found are left out here without an error.
  const cast = await castOf([...wide.things, ...tall.things].map(([key]) => key));
  // The farmer and the daisy are made here and not fetched by key. They must be in the cast before
  // the first `draw`, because `placed` throws for a key it cannot find.
  cast.set('farmer', farmerGirl());
  cast.set('daisy', { solid: solidOf(flower(palette.cloud.shine, 1).glowing()) });
  // The keys become the names of the files. The pictures are drawn and written in turn, so an
  // error in the tall one comes after the wide one has been handed over for writing.
  for (const [name, scene] of Object.entries({ menu_wide: wide, menu_tall: tall })) {
    writeFile(`games/pomarel/assets/ui/${name}.jpg`, encode(draw(scene, cast), 82).data);
  }
}
