// The trap: a puddle of jelly with a carrot top for bait. Whoever comes to pull it out meets what lies below.

import { type Canvas, drawnRows, layer, type Point, points } from '../../canvas';
import { palette } from '../../palette';
import { layInFront } from '../part';
import { addSoftPart, frames, pixelAt, placed, smooth } from './rig';

const { cloud, green, orange, pink: jelly, plum, red } = palette;

const width = 75;
const height = 63;
const middle = 37;
const ground = 62;

type Look = 'peek' | 'sly' | 'wide' | 'hit' | 'none';
type Mouth = 'none' | 'grin' | 'open' | 'shut' | 'hit';

interface Pose {
  /** The right side from the ground to the top: half width and height. The left side is its mirror image. */
  side: string;
  /** How far the top bends ahead. */
  bend: number;
  /** The middle of the eyes above the ground. */
  eyes: number;
  look: Look;
  mouth: Mouth;
  /** The carrot: how far behind the middle, its leaves' foot above the ground, and how it is turned. */
  carrot: readonly [behind: number, above: number, turn: number];
  /** How far the leaves lag behind. */
  lag: number;
}

/** Frames 0 to 5 rise out of the puddle; 4 and 5 are the bite. 6 to 8 are what a stomp leaves. */
const poses: readonly Pose[] = (
  [
    ['31,0 32,3 27,5 16,6 7,7 0,7', 6, 8, 'peek', 'none', [21, 10, 0], 0],
    ['29,0 31,3 26,5 20,9 13,14 6,16 0,16', 0, 9, 'sly', 'none', [10, 17, -4], -4],
    ['28,0 30,3 24,6 20,12 18,19 13,24 6,26 0,26', 1, 17, 'sly', 'grin', [9, 27, -6], -12],
    ['27,0 29,3 22,6 18,12 20,21 18,29 13,34 6,36 0,36', 2, 25, 'wide', 'grin', [9, 37, -8], -14],
    ['29,0 31,3 25,6 22,12 24,22 23,31 17,37 8,40 0,40', 3, 30, 'sly', 'shut', [9, 41, 6], 14],
    ['27,0 29,3 22,6 18,13 20,26 21,37 16,44 7,48 0,48', 4, 38, 'wide', 'open', [9, 48, -8], -14],
    ['31,0 33,3 31,6 29,13 24,20 15,24 6,26 0,26', 0, 16, 'hit', 'hit', [9, 27, 10], 14],
    ['30,0 32,3 30,6 25,11 16,14 7,16 0,16', 0, 9, 'hit', 'none', [9, 19, -14], -16],
    ['30,0 32,2 28,5 18,6 0,6', 0, 5, 'none', 'none', [10, 9, -76], 0],
  ] as const
).map(([side, bend, eyes, look, mouth, carrot, lag]) => ({ side, bend, eyes, look, mouth, carrot, lag }));

const ink = { o: jelly.deep, w: cloud.light, s: cloud.dark, p: plum.deep, g: cloud.shine, r: red.mid };

const wideEye = drawnRows(
  [
    '...oooo...',
    '..owwwwo..',
    '.owwwwwwo.',
    'owwwwwpppo',
    'owwwwppgpo',
    'owwwwppppo',
    'owwwwppppo',
    'owwwwwppoo',
    '.owwwwwwo.',
    '..oooooo..',
  ],
  ink,
);
const slyHindEye = drawnRows(
  [
    'pp........',
    'pppp......',
    'oppppp....',
    'owwppppp..',
    'owwwwppppp',
    'owwwppgppo',
    'owwwpppppo',
    '.owwppppo.',
    '..oooooo..',
  ],
  ink,
);
const slyFrontEye = drawnRows(
  [
    '........pp',
    '......pppp',
    '....pppppo',
    '..pppppwwo',
    'pppppppppo',
    'owwwppgppo',
    'owwwpppppo',
    '.owwppppo.',
    '..oooooo..',
  ],
  ink,
);
const peekingEye = drawnRows(['..oooo..', '.ossssoo', 'owwppgpo', '.owpppo.'], ink);
const shutHindEye = drawnRows(
  ['pp......', 'pppp....', '..pppp..', '....pppp', '..pppp..', 'pppp....', 'pp......'],
  ink,
);
const shutFrontEye = layer(8, 7, eye => eye.blit(shutHindEye, 0, 0, { flipX: true }));

const eyes: Readonly<Record<Look, readonly [hind: Canvas, front: Canvas] | null>> = {
  wide: [wideEye, wideEye],
  sly: [slyHindEye, slyFrontEye],
  peek: [peekingEye, peekingEye],
  hit: [shutHindEye, shutFrontEye],
  none: null,
};

const bubble = drawnRows(['.ll.', 'lgml', 'lmml', '.ll.'], { l: jelly.light, g: jelly.shine, m: jelly.mid });
const frond = '0,0 -2,-3 -3,-7 0,-10 3,-7 2,-3';

function drawCarrot(canvas: Canvas, x: number, y: number, turn: number, lag: number): void {
  for (const [lean, tone] of [
    [-50, green.dark],
    [50, green.dark],
    [-18, green.mid],
    [16, green.light],
  ] as const) {
    const leaf = smooth(placed(frond, { x, y, turn: turn + lean + lag }));
    layInFront(canvas, part => part.polygon(leaf, tone));
  }
  const root = smooth(placed('0,-1 -5,0 -6,3 -4,9 -1,16 1,16 4,9 6,3 5,0', { x, y, turn }));
  addSoftPart(canvas, orange, 4, part => part.polygon(root, orange.mid));
}

function drawJelly(canvas: Canvas, { side, bend, look, eyes: eyeHeight }: Pose): void {
  const right = points(side);
  const top = right.at(-1)?.[1] ?? 1;
  const at = (x: number, y: number): Point => [middle + 0.5 + x + bend * (y / top) ** 2, ground - y];
  const outline = [
    ...right.map(([x, y]) => at(x, y)),
    ...right
      .slice(0, -1)
      .reverse()
      .map(([x, y]) => at(-x, y)),
  ];
  addSoftPart(
    canvas,
    jelly,
    11,
    body => {
      body.polygon(smooth(outline), jelly.mid);
      if (look === 'peek')
        for (const x of [-4, 9]) body.ellipse(middle + bend + x, ground - eyeHeight + 1, 5, 5, jelly.mid);
      body.rect(0, ground, width, 1, null);
    },
    body => {
      for (const [x, y] of [at(-12, top * 0.36), at(13, top * 0.22), at(0, top * 0.14)].map(pixelAt))
        if (top > 30) body.blit(bubble, x - 2, y - 2);
      if (top < 20) return;
      const [x, y] = pixelAt(at(-12, top - 7));
      body.rect(x - 1, y, 4, 2, jelly.shine);
      body.rect(x - 3, y + 2, 2, 3, jelly.shine);
    },
  );
}

function drawMouth(canvas: Canvas, x: number, y: number, mouth: Mouth): void {
  const on = (path: string): Point[] => placed(path, { x, y });
  if (mouth === 'open') {
    layInFront(canvas, part => {
      part.polygon(smooth(on('-13,-6 0,-7 13,-6 13,4 0,11 -13,4')), plum.dark);
      part.over('any', () => {
        part.ellipse(x, y + 10, 9, 6, red.mid);
        for (const tooth of ['-11,-8 -4,-8 -7,0', '4,-8 11,-8 7,0', '-11,9 -5,12 -8,3', '5,12 11,9 8,3'])
          part.polygon(on(tooth), cloud.light);
      });
    });
  } else if (mouth === 'shut') {
    layInFront(canvas, part => {
      part.polygon(smooth(on('-13,-4 0,-2 13,-4 12,3 0,6 -12,3')), cloud.light);
      part.over('any', () => {
        for (let step = -15; step <= 15; step++) part.set(x + step, y + 3 - Math.abs(((step + 16) % 8) - 4), plum.deep);
      });
    });
  } else if (mouth === 'grin') {
    canvas.blit(drawnRows(['p..........p', '.pppppwwppp.', '......ww....'], ink), x - 6, y);
  } else if (mouth === 'hit') {
    canvas.blit(drawnRows(['.pp..pp..pp.', 'p..pp..pp..p'], ink), x - 6, y);
  }
}

function drawSlime(canvas: Canvas, pose: Pose): void {
  const [behind, above, turn] = pose.carrot;
  const lying = pose.look === 'none';
  if (!lying) drawCarrot(canvas, middle + pose.bend - behind, ground - above, turn, pose.lag);
  drawJelly(canvas, pose);
  if (lying) drawCarrot(canvas, middle + pose.bend - behind, ground - above, turn, pose.lag);
  const headX = middle + pose.bend;
  const pair = eyes[pose.look];
  if (pair) {
    const y = ground - pose.eyes - Math.floor(pair[0].height / 2);
    canvas.blit(pair[0], headX - 8, y);
    canvas.blit(pair[1], headX + 5, y);
  }
  drawMouth(canvas, headX + 3, ground - pose.eyes + (pose.mouth === 'open' ? 14 : 9), pose.mouth);
  canvas.outline();
}

export const pictures = frames('slime', width, height, poses, drawSlime);
