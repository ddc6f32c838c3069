/*
 * Checks the fog's arithmetic without a page or an engine: numbering tiles, lifting them around a
 * place, and packing them into text. The map begins at -10, 5, so a forgotten origin would show.
 */
import { expect, test } from 'vitest';
import { FogOfWar } from './fogOfWar';

function fogOver(w: number, h: number): FogOfWar {
  return Object.assign(new FogOfWar(), { x0: -10, z0: 5, w, h });
}

// 100 by 60 blocks make 25 columns and 15 rows. The place -6, 9 is in column 1 and row 1, hence 25
// + 1 = 26.
test.each([
  [-10, 5, 0],
  [-6.1, 8.9, 0],
  [-6, 9, 26],
  [89.9, 64.9, 374],
  [90, 30, undefined],
  [-10.1, 30, undefined],
  [0, 4.9, undefined],
  [0, 65, undefined],
])('the place %d, %d lies in tile %s', (x, z, tile) => {
  expect(fogOver(100, 60).tileOf(x, z)).toBe(tile);
});

test('lifts the fog in a rough disc, and beyond an edge nowhere else', () => {
  const fog = fogOver(100, 60);
  fog.reveal(40, 35);
  const corners = [
    [30, 25],
    [50, 45],
  ] as const;
  expect([fog.isSeen(40, 35), fog.isSeen(49, 35), fog.isSeen(40, 27), fog.isSeen(55, 35)]).toEqual([
    true,
    true,
    true,
    false,
  ]);
  expect(corners.map(([x, z]) => fog.isSeen(x, z))).toEqual([false, false]);
  fog.load();
  fog.reveal(-10, 5);
  // Only the first three columns and rows may lift; a step beyond the left edge must not wrap into
  // the row before.
  expect([...fog.seen].every(tile => tile % 25 < 3 && tile < 75)).toBe(true);
  expect(fog.seen.size).toBeGreaterThan(3);
});

test('what was seen goes through a short text', () => {
  const fog = fogOver(100, 60);
  // 375 tiles need 47 bytes.
  expect(fog.save()).toBe(btoa('\0'.repeat(47)));
  fog.reveal(40, 35);
  const text = fog.save();
  const later = fogOver(100, 60);
  later.reveal(0, 10);
  later.load(text);
  expect(later.seen).toEqual(fog.seen);
  // Tile 9 is the second bit of the second byte.
  later.load(btoa('\0\x02'));
  expect([...later.seen]).toEqual([9]);
});

test.each(['não é um mapa', '%%%', '=', '\ud83d'])('the broken text "%s" leaves all in fog', text => {
  const fog = fogOver(100, 60);
  fog.reveal(40, 35);
  fog.load(text);
  expect(fog.seen.size).toBe(0);
});

test('a text of a larger map fills this one and no more', () => {
  const fog = fogOver(8, 8);
  // Of 800 bits only four have a tile here.
  fog.load(btoa('\xff'.repeat(100)));
  expect(fog.seen).toEqual(new Set([0, 1, 2, 3]));
  expect(fog.save()).toBe(btoa('\x0f'));
});
