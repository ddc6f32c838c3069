// The flyer: a bed sheet that ran away from the clothesline, its pegs still on.

import { type Canvas, drawnRows, type Point, points } from '../../canvas';
import { palette } from '../../palette';
import { layInFront } from '../part';
import { addSoftPart, frames, pixelAt, smooth } from './rig';

const { cloud, gold, pink, plum, red, steel } = palette;

const width = 55;
const height = 35;
const middle = 27.5;

interface Pose {
  /** The sheet, clockwise from the tip of the hind corner; drawn as it flies to the right. */
  sheet: string;
  folds: string;
  /** Where the pegs hold the corners. */
  pegs: string;
  face: Point;
  dashing: boolean;
}

const glide: Pose = {
  sheet:
    '-21,-8 -14,-6 -10,-12 -5,-15 0,-16 5,-15 10,-12 14,-6 21,-8 20,0 14,5 13,13 9,11 5,15 0,12 -5,16 -10,12 -15,14 -14,5 -20,0',
  folds: '-18,-5 -14,-1 -13,5 18,-5 14,-1 13,5',
  pegs: '-22,-9 22,-9',
  face: [2, -3],
  dashing: false,
};

const dash: Pose = {
  sheet:
    '-20,-2 -14,-5 -8,-11 0,-15 7,-15 13,-11 16,-5 20,-3 20,3 15,6 10,12 4,10 -2,14 -8,11 -15,15 -25,14 -18,9 -19,4',
  folds: '-17,0 -13,-2 -9,-7 18,0 15,-1 13,-6',
  pegs: '-22,0 22,0',
  face: [5, -4],
  dashing: true,
};

const ink = { p: plum.deep, g: cloud.shine, w: cloud.light, r: red.mid, d: plum.dark };
const hindEye = drawnRows(['pp....', 'pppp..', 'pppppp', 'pppggp', 'pppggp', 'pppppp', '.pppp.'], ink);
const frontEye = drawnRows(['....pp', '..pppp', 'pppppp', 'pppggp', 'pppggp', 'pppppp', '.pppp.'], ink);
const grin = drawnRows(['p.......p', '.ppppwwp.', '.....ww..'], ink);
const shout = drawnRows(['ppppppppp', 'pwwpppwwp', 'ppwpppwpp', 'pprrrrrpp', '.prrrrrp.', '..ppppp..'], ink);

const wood = { l: gold.light, m: gold.mid, d: gold.dark, s: steel.light };
const peg = drawnRows(['ll..dd', 'lm..dd', '.lmmd.', '.ssss.', '.lmmd.', '.lmmd.', '.l..d.'], wood);

function drawGhost(canvas: Canvas, { sheet, folds, pegs, face, dashing }: Pose, dir: 1 | -1): void {
  const path = (text: string): Point[] => points(text).map(([x, y]) => [middle + x * dir, 17 + y]);
  addSoftPart(
    canvas,
    cloud,
    8,
    cloth => cloth.polygon(smooth(path(sheet)), cloud.mid),
    cloth => {
      cloth.fill((x, y) => {
        if (y < 22) return undefined;
        const toHem = [1, 2, 3, 4, 5].find(step => cloth.get(x, y + step) === null) ?? 0;
        return toHem > 3 ? pink.light : undefined;
      });
      const [a, b, c, d, e, f] = path(folds);
      if (a && b && c) cloth.stroke([a, b, c], 1, 1, cloud.deep);
      if (d && e && f) cloth.stroke([d, e, f], 1, 1, cloud.deep);
    },
  );
  for (const [x, y] of path(pegs).map(pixelAt)) {
    const turns = dashing ? (x < middle ? 3 : 1) : 0;
    layInFront(canvas, part => part.blit(peg, x - 3, y - 4, { turns }));
  }
  const x = Math.round(middle + face[0] * dir - 0.5);
  const y = 17 + face[1];
  const flipX = dir < 0;
  canvas.blit(hindEye, flipX ? x + 2 : x - 7, y - 4, { flipX });
  canvas.blit(frontEye, flipX ? x - 7 : x + 2, y - 4, { flipX });
  canvas.blit(dashing ? shout : grin, x - 4, y + 5, { flipX });
  canvas.outline();
}

const flights: readonly (readonly [pose: Pose, dir: 1 | -1])[] = [
  [glide, 1],
  [dash, 1],
  [glide, -1],
  [dash, -1],
];

export const pictures = frames('ghost', width, height, flights, (canvas, [pose, dir]) => drawGhost(canvas, pose, dir));
