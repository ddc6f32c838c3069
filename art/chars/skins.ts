// The pictures that dress the body: the farmer girl, three neighbours and two friendly zombies. Each is a row of
// colours and a few things of its own.

import type { Canvas, Paint } from '../canvas';
import { type Color, palette, type Ramp } from '../palette';
import { glasses, hole, jagged, lashes, onBothSides, stitches } from './marks';
import type { PatchName } from './wrap';

const { ash, blue, cloud, coral, earth, gold, green, leaf, orange, pink, plum, red, sand, snow } = palette;
const { stone, violet, water, wood, yellow } = palette;

export interface Skin {
  /**
   * Becomes the name of the picture's file, so two skins must not share it.
   */
  key: string;
  skin: Ramp;
  blush: Color;
  hair: Ramp;
  /** Round the ends of the braids. */
  ribbon: Color;
  /**
   * Either one colour or a function that gives the colour for each pixel, as the stripes and
   * checks do.
   */
  shirt: Paint;
  collar: Color;
  trousers: Ramp;
  boots: Ramp;
  /** What only this one has, painted over the rest of a patch. */
  more: Partial<Record<PatchName, (canvas: Canvas) => void>>;
}

/** Rosier than the palette's skin, which looks like sand between so much green. */
const skin: Ramp = { deep: '#8e4650', dark: '#d98476', mid: '#f2a892', light: '#ffc8b2', shine: '#ffe4d6' };
const brown: Ramp = { deep: '#54302e', dark: '#84503c', mid: '#aa6c4a', light: '#c68a5e', shine: '#e2ae7e' };
const mint: Ramp = { deep: '#1f6a3a', dark: '#3f9c4c', mid: '#62cc5c', light: '#8eea7c', shine: '#ccffb8' };
const moss: Ramp = { deep: '#4a6420', dark: '#7aa032', mid: '#a4d046', light: '#c4ec64', shine: '#e8ffa8' };

/**
 * Built as soon as the module loads, so the colours and ramps it uses must stand above it. The
 * helpers may stand below, since function declarations are known from the start.
 */
export const skins: readonly Skin[] = [
  {
    key: 'farmer',
    skin,
    blush: coral.mid,
    hair: orange,
    ribbon: blue.mid,
    shirt: checked(red.mid, red.dark, coral.light),
    collar: coral.shine,
    trousers: blue,
    boots: wood,
    more: { head: lashes },
  },
  {
    key: 'a',
    skin: brown,
    blush: '#c8694e',
    hair: ash,
    ribbon: yellow.mid,
    // Stripes of four rows each: rows 0 to 3 are yellow, 4 to 7 pale, and so on.
    shirt: (_, y) => (y % 8 < 4 ? yellow.light : cloud.light),
    collar: yellow.mid,
    trousers: green,
    boots: red,
    more: { head: lashes },
  },
  {
    // His braids are the ends of the cloth that he wears under his hat.
    key: 'b',
    skin,
    blush: coral.mid,
    hair: water,
    ribbon: water.dark,
    shirt: checked(leaf.mid, leaf.dark, sand.mid),
    collar: sand.mid,
    trousers: earth,
    boots: ash,
    more: {
      hair: dotted,
      braidLeft: dotted,
      braidRight: dotted,
      // Order counts here: the cloth is painted over the upper part of the light forehead, which
      // is left showing only from row 25 to 45.
      head(canvas) {
        canvas.rect(60, 18, 136, 28, skin.light);
        canvas.rect(0, 0, 256, 25, water.mid);
        onBothSides(canvas, 10, 27, 18, 6, part => part.stroke('1,4 8,1 16,4', 4, 3, stone.light));
        // With no distance from the middle the two halves touch and make one shape.
        onBothSides(canvas, 0, 55, 24, 14, part => part.polygon('0,2 10,2 20,6 23,12 14,11 6,9 0,6', stone.light));
      },
    },
  },
  {
    key: 'c',
    skin,
    blush: pink.light,
    hair: yellow,
    ribbon: violet.mid,
    // Dots of two by two pixels, one in every nine each way.
    shirt: (x, y) => (x % 9 < 2 && y % 9 < 2 ? pink.mid : cloud.light),
    collar: pink.mid,
    trousers: violet,
    boots: gold,
    more: { head: canvas => glasses(canvas, violet.dark, skin.shine) },
  },
  {
    key: 'zA',
    skin: mint,
    blush: mint.mid,
    hair: violet,
    ribbon: red.mid,
    shirt: (_, y) => (y % 10 < 5 ? violet.mid : violet.light),
    collar: violet.dark,
    trousers: stone,
    boots: plum,
    more: {
      head(canvas) {
        onBothSides(canvas, 7, 30, 25, 26, part => part.ellipse(12.5, 13, 12, 12, mint.dark));
        canvas.rect(122, 61, 4, 4, snow.shine);
        stitches(canvas, '150,66 166,58', mint.deep);
      },
      // The two eyes get pupils of different size and place, so that the look is crooked.
      eyeLeft: canvas => eyeball(canvas, 17, 14, 3.5),
      eyeRight: canvas => eyeball(canvas, 14, 16, 2),
      torso(canvas) {
        hole(canvas, 94, 18, 14, 12, mint.mid, violet.dark);
        hole(canvas, 22, 24, 16, 14, mint.mid, violet.dark);
        stitches(canvas, '100,62 116,54', plum.mid);
      },
      // The edge zigzags between about row 19 and row 27, as the depth is added in full where `x %
      // 9` is 0 and hardly at all at 4. The other sleeve has its own numbers so that the two don't
      // match.
      armLeft: canvas => jagged(canvas, 18, 9, mint.light),
      armRight: canvas => jagged(canvas, 25, 7, mint.light),
      legLeft: canvas => hole(canvas, 18, 18, 20, 14, mint.mid, stone.dark),
      bootRight(canvas) {
        // Skin covers the whole boot, which makes a bare foot; the four dark lines then part the
        // toes.
        canvas.fill(mint.light);
        for (const x of [21, 25, 29, 33]) canvas.rect(x, 15, 1, 8, mint.deep);
      },
    },
  },
  {
    // Bald, with a bandage whose ends hang where others have braids.
    key: 'zC',
    skin: moss,
    blush: moss.mid,
    hair: moss,
    ribbon: sand.light,
    shirt: cloud.light,
    collar: cloud.mid,
    trousers: wood,
    boots: ash,
    more: {
      // The fill wipes the patch, so it comes first, and the stitches last, where nothing covers
      // them. The bandage keeps to a band about the middle row 26 at column 56, which sinks to row
      // 30 at the patch's left border.
      hair(canvas) {
        canvas.fill(moss.mid);
        canvas.ellipse(30, 14, 8, 5, moss.dark);
        canvas.ellipse(88, 46, 10, 6, moss.dark);
        canvas.within(
          (x, y) => Math.abs(y - 26 - Math.abs(x - 56) / 14) < 6,
          () => bandaged(canvas),
        );
        stitches(canvas, '60,8 76,14', plum.mid);
      },
      braidLeft: bandaged,
      braidRight: bandaged,
      head(canvas) {
        canvas.rect(60, 18, 136, 28, moss.light);
        canvas.rect(0, 0, 256, 24, moss.mid);
        onBothSides(canvas, 7, 30, 25, 26, part => part.ellipse(12.5, 13, 12, 12, moss.dark));
        canvas.rect(114, 60, 28, 9, plum.deep);
        // Teeth four pixels wide with a gap of one between them. The middle one, at 125, is 3 high
        // instead of 7 and looks broken.
        for (const x of [115, 120, 125, 130, 135]) canvas.rect(x, 61, 4, x === 125 ? 3 : 7, snow.light);
      },
      eyeLeft(canvas) {
        // A button for an eye: the gold fills the patch and four small squares are its holes.
        canvas.fill(gold.mid);
        for (const [x, y] of [
          [13, 11],
          [18, 11],
          [13, 16],
          [18, 16],
        ] as const) {
          canvas.rect(x, y, 2, 2, wood.deep);
        }
      },
      eyeRight: canvas => eyeball(canvas, 17, 13, 2.5),
      // The first three rectangles cover rows 0 to 47 of the shirt from side to side, so the tie
      // and the holes have to be painted after them.
      torso(canvas) {
        canvas.rect(0, 0, 144, 7, cloud.mid);
        canvas.rect(0, 7, 144, 37, cloud.light);
        canvas.rect(0, 44, 144, 4, ash.mid);
        canvas.polygon('67,6 77,6 75,12 80,34 72,42 66,30 69,12', red.mid);
        canvas.rect(68, 11, 8, 2, red.dark);
        hole(canvas, 96, 20, 18, 14, moss.dark, cloud.deep);
        hole(canvas, 20, 16, 14, 16, moss.dark, cloud.deep);
      },
      armLeft: canvas => jagged(canvas, 24, 8, moss.light),
      armRight: canvas => jagged(canvas, 15, 10, moss.light),
      legRight: canvas => hole(canvas, 18, 16, 20, 14, moss.mid, wood.deep),
    },
  },
];

function checked(ground: Color, band: Color, line: Color): Paint {
  return (x, y) => {
    // Asked first, so that the thin line at every 14th pixel runs across both kinds of field.
    if (x % 14 === 10 || y % 14 === 10) return line;
    // Compares two yes-or-no answers: are x and y each in the first six of their 14? At 2, 2 both
    // are, which gives the ground; at 2, 8 only x is, which gives the band.
    return x % 14 < 6 !== y % 14 < 6 ? band : ground;
  };
}

function dotted(canvas: Canvas): void {
  // Dots of three by three pixels. Every second band of eight rows is shifted by 5: the dots start
  // at column 0 in rows 0 to 2, and at column 5 in rows 8 to 10.
  canvas.fill((x, y) => ((x + (y % 16 < 8 ? 0 : 5)) % 10 < 3 && y % 8 < 3 ? cloud.light : water.mid));
}

function bandaged(canvas: Canvas): void {
  canvas.fill((x, y) => {
    // The strips sag in the middle of each 56 columns: the shift is 7 at column 0 and 0 at column
    // 28. At 0, 5 the sum is 12, which leaves 2 and gives the light tone.
    const across = (y + Math.abs((x % 56) - 28) / 4) % 10;
    return across < 1 ? sand.dark : across < 4 ? sand.light : sand.shine;
  });
}

function eyeball(canvas: Canvas, x: number, y: number, size: number): void {
  canvas.fill(snow.light);
  // A little taller than wide: a size of 2 gives a height of 2.3 from the middle.
  canvas.ellipse(x, y, size, size * 1.15, plum.deep);
}
