// What only mice and cats have: their heads, ears and tails.
import { type Box, faces, fromMiddle, isFrontOrBack, isSide, type Painter, plain, tailBoxes } from './boxes';
import { bodyPlans } from './joints';
import type { BlockCharPalette } from './palettes';

const white = '#ffffff';

export function ratAndCatBoxes(palette: BlockCharPalette): Box[] {
  const { head } = bodyPlans[palette.kind];
  return [
    { name: 'head', size: head, at: [0, head[1] / 2, 0], joint: 'neck', paint: headPainter(palette) },
    ...(palette.kind === 'cat' ? catBoxes(palette) : ratBoxes(palette)),
  ];
}

/**
 * The order of the checks decides what covers what: the band goes round all four upright faces and
 * hides whatever the face painter would put in rows 1 and 2, such as a cat's forehead stripes.
 */
function headPainter(palette: BlockCharPalette): Painter {
  const { kind, band, shade, stripes } = palette;
  const paintFace = kind === 'cat' ? catFace(palette) : ratFace(palette);
  return (face, x, y, width, height) => {
    if (face === faces.bottom) return shade;
    // Stripes run from front to back in columns 1, 5, 9 and so on.
    if (face === faces.top) return stripes && x % 4 === 1 ? shade : undefined;
    if (band && (y === 1 || y === 2)) return band;
    return face === faces.front ? paintFace(face, x, y, width, height) : undefined;
  };
}

/** The column within an eye, 0 or 1, and whether it is the one next to the nose. */
function eyeColumn(x: number, y: number, width: number): { column: number; isInner: boolean } | undefined {
  if (y < 4 || y > 6) return undefined;
  // On 14 columns the left eye has columns 3 and 4, the right one 9 and 10, so 4 and 9 are the
  // inner ones.
  const [left, right] = [x - 3, x - (width - 5)];
  if (left === 0 || left === 1) return { column: left, isInner: left === 1 };
  return right === 0 || right === 1 ? { column: right, isInner: right === 0 } : undefined;
}

function catFace({ eye, dark, whisker, stripes, shade }: BlockCharPalette): Painter {
  return (_face, x, y, width) => {
    const inEye = eyeColumn(x, y, width);
    // The pupils are the inner columns, so they mirror each other, unlike the glint in a rat's
    // eyes.
    if (inEye) return inEye.isInner ? dark : eye;
    if (whisker && (y === 8 || y === 10) && (x <= 1 || x >= width - 2)) return whisker;
    // Of 14 columns these are 4, 7 and 9. An odd width would make `width / 2` a fraction that no
    // column equals.
    const isStripe = x === width / 2 || x === width / 2 - 3 || x === width / 2 + 2;
    return stripes && y <= 2 && isStripe ? shade : undefined;
  };
}

function ratFace({ eye, pink }: BlockCharPalette): Painter {
  return (_face, x, y, width) => {
    const inEye = eyeColumn(x, y, width);
    // `column` counts from the left in both eyes, which puts the glint on the same side of each.
    if (inEye) return inEye.column === 0 && y === 4 ? white : eye;
    const isCheek = x === 2 || x === 3 || x === width - 4 || x === width - 3;
    return y === 8 && isCheek ? pink : undefined;
  };
}

const isNose = (x: number, y: number, width: number): boolean => y <= 1 && x >= width / 2 - 1 && x <= width / 2;

/**
 * Shared by both kinds. A palette without `whisker`, as the rats have, leaves the sides plain.
 */
function snout(palette: BlockCharPalette, width: number, depth: number): Box {
  const { pink, dark, belly, whisker } = palette;
  const paint: Painter = (face, x, y, columns, rows) => {
    if (isSide(face)) return whisker && y === 1 ? whisker : belly;
    if (face !== faces.front) return belly;
    if (isNose(x, y, columns)) return pink;
    // The corners of the mouth, on the lowest row: columns 1 and 4 of 6.
    const isMouth = y === rows - 1 && (x === columns / 2 - 2 || x === columns / 2 + 1);
    return isMouth ? dark : belly;
  };
  // Half the depth is added to 3, where the head's front lies, so a snout of any depth starts
  // right at the face.
  return { name: 'snout', size: [width, 2, depth], at: [0, 1.4, 3 + depth / 2], joint: 'neck', paint };
}

function catBoxes(palette: BlockCharPalette): Box[] {
  const { shade, stripes } = palette;
  const tail = (part: number): Painter => {
    // Counting `part` in flips the checker pattern from one piece of the tail to the next. The
    // last piece is all shade.
    return (_face, x, y) => (part === 3 || (stripes && (x + y + part) % 2 === 1) ? shade : undefined);
  };
  return [
    snout(palette, 3, 1.2),
    catEar(palette, 'L'),
    catEar(palette, 'R'),
    ...tailBoxes(bodyPlans.cat.tail, () => 1.1, tail),
  ];
}

/** Pointed, with the tip above the outer edge. */
function catEar({ pink }: BlockCharPalette, side: 'L' | 'R'): Box {
  const paint: Painter = (face, x, y, width, height) => {
    if (!isFrontOrBack(face)) return undefined;
    // The back is seen from behind, where columns run the other way, so the tip changes ends
    // there. For the left ear it is column 0 in front and the last one at the back. Without this
    // the back's paint would not match the outline cut from the front.
    const tipColumn = (side === 'L') === (face === faces.front) ? 0 : width - 1;
    // At 6 by 6 texels row 0 reaches 1 and keeps two columns, while row 4 reaches 5 and is full.
    const reach = ((y + 1) / height) * width;
    const away = Math.abs(x - tipColumn);
    if (away > reach) return null;
    // The pink starts in row 3 and stays at least two texels inside the slanted edge, which leaves
    // a rim of fur.
    return face === faces.front && away < reach - 2 && y > 2 ? pink : undefined;
  };
  const sign = side === 'L' ? -1 : 1;
  return { name: 'ear', side, size: [3, 3.2, 0.8], at: [0.2 * sign, 1.4, 0], joint: `ear${side}`, paint };
}

function ratBoxes(palette: BlockCharPalette): Box[] {
  const { pink, dark, belly } = palette;
  const depth = 2.2;
  // Two limits on the same distance make the round ear: beyond the outer one texels are cut away,
  // within the inner one the front is pink. The back is cut too, but gets no pink.
  const ear: Painter = (face, x, y, width, height) => {
    if (!isFrontOrBack(face)) return undefined;
    const away = fromMiddle(x, y, width, height);
    if (away > 1.08) return null;
    return face === faces.front && away < 0.62 ? pink : undefined;
  };
  const tip: Painter = (face, x, y, width) => {
    if (isSide(face) && y === 1) return dark;
    return face === faces.front && isNose(x, y, width) ? pink : belly;
  };
  const ringed: Painter = (_face, x, y) => ((x + y) % 3 === 0 ? dark : pink);
  // The parts follow one another along z: the snout from 3 to 5.2, its tip from there to 6.5, and
  // the nose from 6.4 to 7, sunk a little into the tip. A change of `depth` moves the last two
  // along.
  return [
    snout(palette, 3.4, depth),
    { name: 'snoutTip', size: [2.2, 1.5, 1.3], at: [0, 1.55, 3 + depth + 0.65], joint: 'neck', paint: tip },
    { name: 'nose', size: [1.1, 0.9, 0.6], at: [0, 2.05, 3 + depth + 1.5], joint: 'neck', paint: plain(pink) },
    { name: 'ear', size: [4, 4, 0.7], at: [-0.5, 1.8, 0], joint: 'earL', paint: ear },
    { name: 'ear', size: [4, 4, 0.7], at: [0.5, 1.8, 0], joint: 'earR', paint: ear },
    ...tailBoxes(
      bodyPlans.rat.tail,
      () => 0.7,
      () => ringed,
    ),
  ];
}
