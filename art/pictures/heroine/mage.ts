// The heroine as she walks the cave and casts spells: in a hooded cloak, with a wand. Her pictures lie side by side in one
// sheet: standing, four steps, casting, and hurt.

import { type Canvas, drawnRows, layer, type Point, points } from '../../canvas';
import { type Color, palette } from '../../palette';
import { inflate } from '../../shading';
import { layInFront } from '../part';
import type { Picture } from '../picture';
import { boots, head, mouths, type Part, sprouts } from './parts';

const { gold, plum, sand, skin, violet, wood, yellow } = palette;

const width = 28;
const height = 43;

interface Stance {
  /** How far she leans, and how deep she sinks. */
  lean?: number;
  sink?: number;
  /** Each ankle's way to the front, and up. */
  near?: Point;
  far?: Point;
  /** Her hand and the tip of her wand, from her neck. */
  wand?: string;
  casts?: boolean;
  hurt?: boolean;
}

const stances: readonly Stance[] = [
  {},
  { sink: 1, near: [4, 0], far: [-4, 1] },
  { near: [0, 0], far: [0, 2], wand: '7,8 11,-1' },
  { sink: 1, near: [-4, 1], far: [4, 0] },
  { near: [0, 2], far: [0, 0], wand: '7,8 11,-1' },
  { near: [-3, 0], far: [3, 0], wand: '10,4 12,-9', casts: true },
  { lean: -1, sink: 1, near: [3, 0], far: [-1, 0], wand: '6,9 11,12', hurt: true },
];

type Ink = Readonly<Record<string, Color>>;

const faceInk: Ink = {
  H: wood.mid,
  h: wood.dark,
  b: wood.deep,
  s: skin.light,
  S: skin.mid,
  c: palette.coral.mid,
  e: plum.deep,
  w: palette.cloud.light,
  o: skin.deep,
  r: palette.coral.dark,
  G: palette.leaf.light,
  g: palette.leaf.mid,
  D: palette.leaf.dark,
};

const bootInk: Ink = { B: wood.light, n: wood.mid, N: wood.dark };

function put(canvas: Canvas, { x, y, rows }: Part, [jointX, jointY]: Point, ink: Ink): void {
  canvas.blit(drawnRows(rows, ink), jointX + x, jointY + y);
}

function drawMage(canvas: Canvas, stance: Stance): void {
  const { lean = 0, sink = 0, near = [-2, 0], far = [3, 0], wand = '7,8 11,0', casts = false, hurt = false } = stance;
  const neck: Point = [12 + lean, 25 + sink];
  const [neckX, neckY] = neck;
  for (const [forth, up] of [far, near]) {
    layInFront(canvas, foot => put(foot, boots[up > 0 ? 'toes' : 'flat'], [12 + forth, 38 - up], bootInk));
  }
  layInFront(canvas, cloak => {
    const hem = casts ? 10 : 8;
    cloak.polygon(
      [
        [neckX - 5, neckY],
        [neckX + 5, neckY],
        [12 + hem, 38],
        [13 - hem, 38],
      ],
      violet.mid,
    );
    inflate(cloak, violet, 4);
    cloak.over('any', () => cloak.rect(0, 36, width, 1, gold.light));
  });
  if (!casts) drawWand(canvas, neck, wand);
  layInFront(canvas, face => {
    put(face, head, neck, faceInk);
    put(face, mouths[hurt ? 'gasp' : casts ? 'laugh' : 'smile'], neck, faceInk);
    if (hurt) closeEyes(face, neck);
  });
  layInFront(canvas, hood => drawHood(hood, neck));
  if (casts) drawWand(canvas, neck, wand, true);
  put(canvas, sprouts[hurt ? 'fall' : sink > 0 ? 'lift' : 'calm'], [neckX, neckY - 2], faceInk);
  canvas.outline();
}

function drawWand(canvas: Canvas, [neckX, neckY]: Point, path: string, glows = false): void {
  const [hand = [0, 0], tip = [0, 0]] = points(path).map(([x, y]): Point => [neckX + x, neckY + y]);
  const [[handX, handY], [tipX, tipY]] = [hand, tip];
  layInFront(canvas, stick => stick.stroke([hand, tip], 1, 1, wood.light));
  layInFront(canvas, star => {
    star.rect(tipX - 1, tipY - 1, 3, 3, glows ? yellow.shine : yellow.light);
    const rays = glows ? '0,-2 0,2 -2,0 2,0 0,-3 0,3' : '0,-2 0,2 -2,0 2,0';
    for (const [x, y] of points(rays)) star.set(tipX + x, tipY + y, yellow.mid);
  });
  layInFront(canvas, sleeve => {
    sleeve.stroke(
      [
        [neckX + 3, neckY + 4],
        [handX - 1, handY],
      ],
      4,
      4,
      violet.light,
    );
    sleeve.rect(handX - 1, handY - 1, 3, 3, skin.light);
    sleeve.rect(handX - 2, handY - 1, 1, 3, sand.shine);
  });
}

function drawHood(hood: Canvas, [neckX, neckY]: Point): void {
  hood.ellipse(neckX, neckY - 8, 10.3, 10.3, violet.mid);
  hood.polygon(
    [
      [neckX - 10, neckY - 8],
      [neckX + 4, neckY - 4],
      [neckX + 4, neckY + 2],
      [neckX - 8, neckY + 2],
    ],
    violet.mid,
  );
  inflate(hood, violet, 4);
  hood.over('any', () => hood.ellipse(neckX + 3, neckY - 6.5, 7.6, 7.6, gold.light));
  hood.ellipse(neckX + 3.5, neckY - 6, 7, 7, null);
}

function closeEyes(face: Canvas, [neckX, neckY]: Point): void {
  for (const x of [neckX - 1, neckX + 5]) {
    face.rect(x, neckY - 7, 2, 4, skin.light);
    face.rect(x, neckY - 5, 2, 1, plum.deep);
  }
}

export const pictures: Picture[] = [
  {
    folder: 'sheets',
    key: 'brisolde',
    width: width * stances.length,
    height,
    draw(sheet) {
      for (const [i, stance] of stances.entries()) {
        sheet.blit(
          layer(width, height, canvas => drawMage(canvas, stance)),
          width * i,
          0,
        );
      }
    },
  },
];
