// Who is rescued, from whom, and where to: babies, a crocodile, the burrow, and what is thrown.

import { Canvas, drawnRows, layer } from '../../canvas';
import { type Color, palette, type Ramp } from '../../palette';
import { ball, inflate } from '../../shading';
import type { Picture } from '../picture';

const { blue, cloud, coral, earth, green, mouse, pink, red, sand, stone, wood, yellow } = palette;

const folder = 'resgate';

// Babies: sixteen pixels wide, mostly head. `a` is the fur, `b` its shade, `p` pink, `k` plum, `w` white.
const head = `
  ..kkk......kkk..
  .kpppk....kpppk.
  .kppakkkkkkappk.
  ..kkaaaaaaaakk..
  ..kaaaaaaaaaak..
  ..kaEEaaaaEEak..
  ..kaEEappaEEak..
  ..kbaaaaaaaabk..
  ...kbbaaaabbk...`;

/**
 * The letter put in place of each `E` of the head. `E` has no entry in the legend, so it must be
 * replaced before the rows are drawn; a closed eye first becomes plain fur.
 */
const looks = {
  open: { E: 'k' },
  closed: { E: 'a' },
} as const;

/**
 * Three rows to go under the nine of the head, which makes the twelve of the sheet. Each row is
 * sixteen wide, as the head's are.
 */
const feet = {
  stand: ['...kkkkkkkkkk...', '....kpk..kpk....', '....kkk..kkk....'],
  left: ['...kkkkkkkkkk...', '...kpk....kpk...', '...kkk.....kk...'],
  right: ['...kkkkkkkkkk...', '.....kpkkpk.....', '.....kkkkkk.....'],
  fly: ['..kkkkkkkkkkkk..', '.kpk........kpk.', '.kk..........kk.'],
} as const;

type Frame = readonly [eyes: keyof typeof looks, feet: keyof typeof feet];

/**
 * The order is that of the sheet: frame 4, in flight, starts at 16 * 4 = 64. A sixth frame would
 * need a width of 96 instead of 80.
 */
const frames: readonly Frame[] = [
  ['open', 'stand'],
  ['closed', 'stand'],
  ['open', 'left'],
  ['open', 'right'],
  ['open', 'fly'],
];

function baby(name: string, fur: Pick<Ramp, 'light' | 'mid'>): Picture {
  const legend = { a: fur.light, b: fur.mid, p: pink.light, k: '#241a2e', w: cloud.shine };
  return {
    folder,
    key: `rc_filhote_${name}`,
    width: 80,
    height: 12,
    draw(canvas) {
      for (const [i, [eyes, legs]] of frames.entries()) {
        // Trimming drops the outer line break and the indentation; the dots are no blanks, so the
        // columns stay in place.
        const rows = head
          .trim()
          .split('\n')
          .map(row => row.trim().replaceAll('E', looks[eyes].E));
        const picture = drawnRows([...rows, ...feet[legs]], legend);
        // A closed eye is a line.
        if (eyes === 'closed') for (const x of [4, 10]) picture.rect(x, 6, 2, 1, legend.k);
        else for (const x of [4, 10]) picture.set(x, 5, legend.w);
        canvas.blit(picture, 16 * i, 0);
      }
    },
  };
}

/** It looks to the right. */
function crocodile(pose: 'step' | 'stride' | 'aim'): Canvas {
  return layer(38, 20, canvas => {
    const { dark, light, mid } = green;
    canvas.polygon('1,12 10,8 10,14', mid);
    canvas.roundRect(7, 7, 17, 9, 4, mid);
    canvas.roundRect(20, 5, 9, 9, 3, mid);
    if (pose === 'aim') {
      canvas.polygon('26,6 37,2 37,6 27,10', mid);
      canvas.polygon('26,10 36,12 36,15 26,14', mid);
      canvas.polygon('27,9 35,7 35,12 27,11', red.dark);
      for (const x of [29, 32, 35]) canvas.rect(x, 7, 1, 2, cloud.shine);
    } else {
      canvas.roundRect(25, 8, 12, 6, 2, mid);
      canvas.rect(27, 11, 9, 1, dark);
      for (const x of [29, 32, 35]) canvas.rect(x, 11, 1, 2, cloud.shine);
    }
    // Comes before the spikes, the legs and the eye, which keep their flat colours.
    inflate(canvas, green, 4);
    // Bound to the greens of the body, since the strip is slightly too long: it reaches column 24,
    // but in row 14 the body ends at column 23.
    canvas.over([mid, light, dark], () => canvas.rect(9, 13, 16, 2, yellow.shine));
    for (const x of [9, 13, 17]) canvas.polygon(`${x},7 ${x + 2},4 ${x + 4},7`, light);
    const legs = pose === 'stride' ? [11, 20] : [9, 22];
    for (const x of legs) canvas.rect(x, 15, 4, 4, dark);
    canvas.rect(23, 4, 4, 4, cloud.shine);
    canvas.rect(25, 5, 2, 3, '#241a2e');
    canvas.outline();
  });
}

/** Round above, and down to the ground. */
function arch(canvas: Canvas, x: number, y: number, width: number, color: Color): void {
  // The block starts at the middle of the circle and its last row is 46, whatever `y` is, which
  // leaves row 47 of the burrow to the outline. With x 2, y 4 and width 28 the circle has its
  // centre at 16,18 and a radius of 14, and the block is 29 high.
  canvas.ellipse(x + width / 2, y + width / 2, width / 2, width / 2, color);
  canvas.rect(x, y + width / 2, width, 47 - y - width / 2, color);
}

function burrow(isOpen: boolean): Canvas {
  return layer(32, 48, canvas => {
    arch(canvas, 2, 4, 28, earth.mid);
    inflate(canvas, earth, 4);
    arch(canvas, 6, 10, 20, '#3a2a30');
    if (isOpen) {
      // These arches share their middle, column 16, with the dark one behind, which shows as a
      // rim: two pixels at the sides of the open door's light, one beside the closed door.
      arch(canvas, 8, 14, 16, yellow.light);
      arch(canvas, 10, 20, 12, yellow.shine);
    } else {
      arch(canvas, 7, 11, 18, wood.mid);
      for (const x of [12, 18]) canvas.rect(x, 12, 1, 35, wood.dark);
      canvas.ellipse(21, 31, 1.5, 1.5, yellow.light);
    }
    // A heart over the door.
    canvas.blit(drawnRows(['.r.r.', 'rlrrr', 'rrrrr', '.rrr.', '..r..'], { r: red.mid, l: red.shine }), 13, 4);
    canvas.outline();
  });
}

function vase(canvas: Canvas): void {
  canvas.ellipse(8, 10, 5, 4.5, blue.mid);
  canvas.rect(6, 3, 4, 4, blue.mid);
  canvas.rect(5, 2, 6, 2, blue.light);
  canvas.over([blue.mid], () => canvas.rect(3, 9, 10, 2, cloud.light));
  canvas.rect(5, 7, 1, 3, blue.shine);
  canvas.outline();
}

function cup(canvas: Canvas): void {
  canvas.ellipse(12, 9, 2.5, 2.5, coral.mid);
  // `null` clears the middle of the handle. The body comes later and covers the handle's left end.
  canvas.ellipse(12, 9, 1, 1, null);
  canvas.roundRect(2, 5, 9, 9, 3, coral.light);
  canvas.rect(2, 4, 9, 2, cloud.shine);
  canvas.rect(3, 7, 1, 4, coral.shine);
  canvas.rect(9, 7, 2, 5, coral.mid);
  canvas.outline();
}

function bubble(canvas: Canvas): void {
  // Dark, mid and light each move up one tone, which makes a paler ball than the plain blue ramp
  // would.
  canvas.ellipse(6, 6, 5, 5, ball({ ...blue, mid: blue.light, light: blue.shine, dark: blue.mid }, 6, 6, 5, 5));
  canvas.rect(3, 3, 2, 2, cloud.shine);
  canvas.outline();
}

function one(key: string, width: number, height: number, draw: (canvas: Canvas) => void): Picture {
  return { folder, key, width, height, draw };
}

/**
 * The names become part of the pictures' keys, as in `rc_filhote_bege`, so renaming one renames
 * its picture.
 */
const furs: Readonly<Record<string, Pick<Ramp, 'light' | 'mid'>>> = {
  bege: { light: sand.light, mid: sand.mid },
  cinza: { light: stone.light, mid: stone.mid },
  branco: { light: cloud.shine, mid: cloud.dark },
  caramelo: { light: '#f0b878' as Color, mid: '#d0924e' as Color },
};

export const rescued: readonly Picture[] = [
  ...Object.entries(furs).map(([name, fur]) => baby(name, fur)),
  one('rc_croco', 114, 20, canvas => {
    for (const [i, pose] of (['step', 'stride', 'aim'] as const).entries()) canvas.blit(crocodile(pose), 38 * i, 0);
  }),
  one('rc_toca', 64, 48, canvas => {
    canvas.blit(burrow(false), 0, 0);
    canvas.blit(burrow(true), 32, 0);
  }),
  one('rc_vaso', 16, 16, vase),
  one('rc_xicara', 16, 16, cup),
  one('rc_bolha', 12, 12, bubble),
  one('icone_croco', 38, 20, canvas => canvas.blit(crocodile('step'), 0, 0)),
  one('icone_toca', 32, 48, canvas => canvas.blit(burrow(true), 0, 0)),
  one('icone_filhote', 16, 12, canvas => {
    // `baby` draws all five frames, so it gets a whole sheet; the icon is sixteen pixels wide and
    // has room only for the first, standing with open eyes. The name goes into a key that is
    // dropped here, and the fur is the mouse's, not the one in `furs`.
    const sheet = new Canvas(80, 12);
    baby('bege', { light: mouse.light, mid: mouse.mid }).draw(sheet);
    canvas.blit(sheet, 0, 0);
  }),
];
