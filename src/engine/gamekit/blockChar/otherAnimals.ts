// What squirrels, beavers, monkeys and Tiri have of their own: their heads, ears and tails.
import { type Box, type Face, faces, fromMiddle, isFrontOrBack, type Painter, plain, tailBoxes } from './boxes';
import { bodyPlans } from './joints';
import type { BlockCharPalette } from './palettes';

const white = '#ffffff';
const tooth = '#fffaf0';
const toothGap = '#c8c0b0';
const beaverTail = '#4a3a40';

export function otherAnimalBoxes(palette: BlockCharPalette): Box[] {
  const { head } = bodyPlans[palette.kind];
  return [
    { name: 'head', size: head, at: [0, head[1] / 2, 0], joint: 'neck', paint: headPainter(palette) },
    ...featureBoxes(palette),
  ];
}

/**
 * Tiri gets no boxes here, so the head is all that this part of the code adds to that figure.
 */
function featureBoxes(palette: BlockCharPalette): Box[] {
  if (palette.kind === 'squirrel') return squirrelBoxes(palette);
  if (palette.kind === 'beaver') return beaverBoxes(palette);
  return palette.kind === 'monkey' ? monkeyBoxes(palette) : [];
}

/**
 * The returned painter answers for one texel at a time, with y counted from the top. A colour
 * paints it, `undefined` sets none of its own, and `null` leaves the texel out of the shape.
 */
function headPainter({ kind, eye, belly, shade, pink }: BlockCharPalette): Painter {
  const isTiri = kind === 'tiri';
  const [eyeColumn, eyeHeight] = isTiri ? [4, 4] : [3, 3];
  return (face, x, y, width, height) => {
    // Rounds Tiri's head by dropping the corners. The mesh takes its outline from the front's
    // `null` texels alone and mirrors it for the back, so both faces have to be cut alike.
    if (isTiri && isFrontOrBack(face) && fromMiddle(x, y, width, height) > 1.18) return null;
    if (face === faces.bottom) return shade;
    if (face !== faces.front) return undefined;
    // Tiri's eyes scale with the head: on a front 16 texels high they start at row 7 and fill rows
    // 7 to 10. The others have theirs in rows 4 to 6.
    const eyeTop = isTiri ? Math.round(0.45 * height) : 4;
    // The second eye mirrors the first. With 14 columns and `eyeColumn` 3 the eyes cover columns 3
    // and 4, and 9 and 10.
    for (const left of [eyeColumn, width - eyeColumn - 2]) {
      if (x < left || x > left + 1 || y < eyeTop || y >= eyeTop + eyeHeight) continue;
      // The glint is the upper left texel of both eyes, not mirrored, as if the light came from
      // one side.
      return x === left && y === eyeTop && !isTiri ? white : eye;
    }
    // One free row lies between eye and cheek: eyes in rows 7 to 10 put the cheeks in row 12. Only
    // Tiri's branch uses this.
    const isCheek = y === eyeTop + eyeHeight + 1 && (x === 2 || x === 3 || x === width - 4 || x === width - 3);
    if (isTiri) return isCheek ? pink : undefined;
    if (kind === 'monkey') return isMonkeyFace(x, y, width) ? belly : undefined;
    return kind === 'squirrel' && y >= 8 ? belly : undefined;
  };
}

/** All but the brow and the tuft of fur that comes down between the eyes. */
function isMonkeyFace(x: number, y: number, width: number): boolean {
  // Takes the middle columns for odd and even widths alike: 6 and 7 of 14, or 6 to 8 of 15.
  const isTuft = y < 6 && x > width / 2 - 2 && x < width / 2 + 1;
  return y >= 3 && x >= 2 && x < width - 2 && !isTuft;
}

function noseSnout(width: number, nose: string, color: string): Box {
  // The nose is two columns wide if their count is even, one if it is odd: 2 and 3 of 6, but just
  // 3 of 7.
  const paint: Painter = (face, x, y, columns) =>
    face === faces.front && y <= 1 && x >= columns / 2 - 1 && x <= columns / 2 ? nose : color;
  // `at` is the middle of the box. With a depth of 1.8 the snout's back lies at z 3, right on the
  // front of a head 6 deep.
  return { name: 'snout', size: [width, 2, 1.8], at: [0, 1.4, 3.9], joint: 'neck', paint };
}

function squirrelBoxes({ dark, belly, shade }: BlockCharPalette): Box[] {
  const ear: Painter = (face, x, y, width, height) => {
    // The ear widens downwards. At 4 by 7 texels, rows 0 and 1 keep the two middle columns and
    // from row 2 on the row is full. Each row stays one unbroken run, which the mesh builder
    // relies on.
    const reach = ((y + 1) / height) * (width / 2 + 0.5) + 0.5;
    if (isFrontOrBack(face) && Math.abs(x - (width - 1) / 2) > reach) return null;
    return y <= 1 ? dark : undefined;
  };
  const bushy = (part: number): Painter => {
    return (_face, x, y) => {
      // Gives diagonal streaks: in row 0 of part 0 columns 0, 5, 10 are dark, in row 1 columns 1,
      // 6, 11. Adding `part` shifts them from one piece of the tail to the next.
      if ((7 * x + 3 * y + part) % 5 === 0) return shade;
      return part === 3 && (x + y) % 3 === 0 ? belly : undefined;
    };
  };
  // The ears end at y 3.5 and the tufts begin at 3.3, so they overlap and no gap shows between
  // them.
  return [
    noseSnout(2.8, dark, belly),
    { name: 'ear', size: [2.2, 3.6, 0.8], at: [0, 1.7, 0], joint: 'earL', paint: ear },
    { name: 'ear', size: [2.2, 3.6, 0.8], at: [0, 1.7, 0], joint: 'earR', paint: ear },
    { name: 'tuft', size: [0.8, 1.4, 0.6], at: [-0.3, 4, 0], joint: 'earL', paint: plain(shade) },
    { name: 'tuft', size: [0.8, 1.4, 0.6], at: [0.3, 4, 0], joint: 'earR', paint: plain(shade) },
    ...tailBoxes(bodyPlans.squirrel.tail, part => 3.4 - 0.2 * part, bushy),
  ];
}

function beaverBoxes({ dark, shade, pink }: BlockCharPalette): Box[] {
  const teeth: Painter = (face, x, _y, width) =>
    face === faces.front && x === Math.floor(width / 2) ? toothGap : tooth;
  const scales: Painter = (_face, x, y) => ((x + y) % 2 === 1 ? beaverTail : pink);
  // The teeth's front lies at z 4.82 and the snout's at 4.8. Were they level, the two would
  // flicker where they overlap. The tail's middle is half its length behind the joint, so it turns
  // at its root.
  return [
    noseSnout(3.8, dark, shade),
    { name: 'teeth', size: [1.6, 1.2, 0.4], at: [0, 0, 4.62], joint: 'neck', paint: teeth },
    { name: 'ear', size: [1.8, 1.6, 0.8], at: [0, 0.6, 0], joint: 'earL', paint: plain(shade) },
    { name: 'ear', size: [1.8, 1.6, 0.8], at: [0, 0.6, 0], joint: 'earR', paint: plain(shade) },
    { name: 'tail0', size: [3.2, 0.7, 4.6], at: [0, 0, -2.3], joint: 'tail0', paint: scales },
  ];
}

function monkeyBoxes({ dark, belly, pink, shade }: BlockCharPalette): Box[] {
  const mouth: Painter = (face, x, y, width) =>
    face === faces.front && y === 1 && x > 1 && x < width - 2 ? dark : belly;
  // Only the side that looks away from the head gets the pink, within a rim one texel wide. That
  // side differs between the two ears, so they can't share a painter.
  const ear = (outside: Face): Painter => {
    return (face, x, y, width, height) =>
      face === outside && x > 0 && x < width - 1 && y > 0 && y < height - 1 ? pink : undefined;
  };
  const tail = (part: number): Painter => (part === 3 ? plain(shade) : () => undefined);
  return [
    { name: 'snout', size: [4, 2.2, 1], at: [0, 1.4, 3.5], joint: 'neck', paint: mouth },
    { name: 'ear', side: 'L', size: [1, 2.6, 2.6], at: [-0.4, 0, 0], joint: 'earL', paint: ear(faces.left) },
    { name: 'ear', side: 'R', size: [1, 2.6, 2.6], at: [0.4, 0, 0], joint: 'earR', paint: ear(faces.right) },
    ...tailBoxes(bodyPlans.monkey.tail, () => 0.9, tail),
  ];
}
