// What all animals have alike: legs, body and arms, and what some carry: a backpack, a crown.
import { type Box, faces, faceTexels, isSide, type Painter, plain } from './boxes';
import { bodyPlans } from './joints';
import type { BlockCharPalette } from './palettes';

const gold = '#ffd23a';
const darkGold = '#c8901a';
const ruby = '#d83a3a';
const pinkGem = '#ff7ab8';

/**
 * Positions count from the joint: a leg reaches from 0 down to -3, so it swings about its upper
 * end. The two legs share a name and have no `side`, hence also their painted faces in the atlas;
 * the same goes for toes and arms. A painter here can't tell left from right. Packs, crowns and
 * lids come as lists that may be empty.
 */
export function bodyBoxes(palette: BlockCharPalette): Box[] {
  const accent = pawColor(palette);
  // A leg is 6 texels high: the accent takes rows 3 to 5 in front, 4 and 5 at the sides and the
  // back.
  const leg: Painter = (face, _x, y, _width, height) =>
    y >= height - (face === faces.front ? 3 : 2) ? accent : undefined;
  const arm: Painter = (_face, _x, y, _width, height) => (y >= height - 2 ? accent : undefined);
  return [
    { name: 'leg', size: [2, 3, 2.4], at: [0, -1.5, 0], joint: 'hipL', paint: leg },
    { name: 'leg', size: [2, 3, 2.4], at: [0, -1.5, 0], joint: 'hipR', paint: leg },
    { name: 'toe', size: [2, 0.8, 1], at: [0, -2.6, 1.6], joint: 'hipL', paint: plain(accent) },
    { name: 'toe', size: [2, 0.8, 1], at: [0, -2.6, 1.6], joint: 'hipR', paint: plain(accent) },
    { name: 'body', size: [6, 5, 4], at: [0, 2.5, 0], joint: 'torso', paint: bodyPainter(palette) },
    { name: 'arm', size: [1.6, 4, 1.8], at: [0, -1.8, 0], joint: 'armL', paint: arm },
    { name: 'arm', size: [1.6, 4, 1.8], at: [0, -1.8, 0], joint: 'armR', paint: arm },
    ...packBoxes(palette),
    ...crownBoxes(palette),
    ...lidBoxes(palette),
  ];
}

/** Hands, feet and toes. */
function pawColor({ kind, belly, dark, pink }: BlockCharPalette): string {
  if (kind === 'rat') return pink;
  return kind === 'beaver' || kind === 'monkey' ? dark : belly;
}

function bodyPainter({ belly, shade, stripes }: BlockCharPalette): Painter {
  return (face, x, y, width, height) => {
    if (face === faces.front) {
      // The front is 12 by 10 texels. The belly fills columns 2 to 9 and rows 1 to 9, less its
      // four corners, which makes it look round.
      const isEdge = x === 2 || x === width - 3;
      const isCorner = isEdge && (y === 1 || y === height - 1);
      return x >= 2 && x <= width - 3 && y >= 1 && !isCorner ? belly : undefined;
    }
    const isStriped = stripes && (isSide(face) || face === faces.back);
    // Rows 1, 5 and 9 get dashes of 4 texels with gaps of 2. Adding `y` shifts the dashes from one
    // striped row to the next.
    return isStriped && y % 4 === 1 && (x + y) % 6 < 4 ? shade : undefined;
  };
}

function packBoxes({ pack, packD }: BlockCharPalette): Box[] {
  if (!pack || !packD) return [];
  const sack: Painter = (face, x, y, width) => {
    if (face === faces.front || face === faces.top) return packD;
    if (face !== faces.back) return pack;
    // Asked before the flap, which covers rows 0 to 2: the clasp, in column 4 of 9, lies half on
    // the flap and half below it.
    const isClasp = x === Math.floor(width / 2) && (y === 2 || y === 3);
    if (isClasp) return gold;
    return y <= 2 ? packD : pack;
  };
  // The pack's front touches the back of the body at -2. The straps reach to 2.2 in front, just
  // under the team's band, which ends at 2.25; thicker ones would show through it.
  return [
    { name: 'pack', size: [4.4, 4.2, 1.8], at: [0, 2.8, -2.9], joint: 'torso', paint: sack },
    { name: 'strap', size: [0.8, 4.6, 0.3], at: [-2, 2.6, 2.05], joint: 'torso', paint: plain(packD) },
    { name: 'strap', size: [0.8, 4.6, 0.3], at: [2, 2.6, 2.05], joint: 'torso', paint: plain(packD) },
  ];
}

function crownBoxes({ crown }: BlockCharPalette): Box[] {
  if (crown === 'tiara') {
    const gems: Painter = (face, x) => (face === faces.front && x >= 3 && x <= 5 ? pinkGem : gold);
    return [
      { name: 'tiara', size: [4.4, 0.7, 0.8], at: [0, 6.35, 1.4], joint: 'neck', paint: gems },
      { name: 'tiaraGem', size: [1.2, 1.2, 0.6], at: [0, 7.1, 1.6], joint: 'neck', paint: plain(pinkGem) },
    ];
  }
  if (crown !== 'crown') return [];
  // On 10 columns the rubies fall on 1, 4 and 7.
  const jewels: Painter = (face, x) => (face === faces.front && x % 3 === 1 ? ruby : gold);
  const tip = (name: string, x: number, z: number): Box => ({
    name,
    size: [1, 1.4, 1],
    at: [x, 7.9, z],
    joint: 'neck',
    paint: plain(darkGold),
  });
  // The base ends at 7.2, where the tips begin. Those at the back have another name, and so their
  // own faces and grain.
  return [
    { name: 'crownBase', size: [5, 1.2, 4.4], at: [0, 6.6, -0.2], joint: 'neck', paint: jewels },
    ...[-2, 0, 2].map(x => tip('crownTip', x, 1.6)),
    ...[-2, 2].map(x => tip('crownTipB', x, -1.9)),
  ];
}

/** Over the eyes, whose middles are four texels from the head's sides. Tiri never blinks. */
function lidBoxes({ kind, fur }: BlockCharPalette): Box[] {
  if (kind === 'tiri') return [];
  const { head } = bodyPlans[kind];
  const [columns] = faceTexels(head, faces.front);
  // Back from texels to units, from the middle of the head: one 6 wide has 12 columns, which puts
  // the lids at -1 and 1.
  const eyeX = head[0] * (0.5 - 4 / columns);
  const paint = plain(fur);
  return [-eyeX, eyeX].map(x => ({ name: 'lid', size: [1.2, 1.7, 0.15], at: [x, 0, 0], joint: 'lids', paint }));
}
