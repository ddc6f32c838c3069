/*
 * Checks the catalog and the arithmetic by which furniture is placed, with plain numbers in and
 * out. Boxes and points are built by hand, so no room has to be opened. The tests share only the
 * measures of a bed and a helper that builds boxes, and change neither, so their order is free.
 */
import { expect, test } from 'vitest';
import { furniture, furnitureOf, standsOnTables } from './furniture';
import { armsOf, collide, onTop, resalePrice, type Standing, snapToFloor, standAt, turnedAround } from './homeRules';

// The set counts different models, the tabs count entries: 101 + 30 + 12 is 143 again, while a
// model entered twice in a tab would make the totals differ.
test('the catalog has every piece once, in its tab', () => {
  expect(new Set(furniture.map(({ model }) => model)).size).toBe(143);
  const inTab = (tab: string): number => furniture.filter(piece => piece.tab === tab).length;
  expect(['fu', 'fd', 'wl'].map(inTab)).toEqual([101, 30, 12]);
  expect(furnitureOf('bedDouble')).toEqual({
    ...{ model: 'bedDouble', name: 'Cama de casal', price: 600, size: 1.7 },
    ...{ pack: 'fu', height: 0, tab: 'fu' },
  });
  expect(furnitureOf('cakeBirthday')).toMatchObject({ price: 120, size: 0.45, pack: 'fd', tab: 'fd' });
  expect(furnitureOf('paneling')).toMatchObject({ price: 30, size: 1, pack: 'fu', tab: 'wl' });
  expect(furnitureOf('ceilingFan')).toMatchObject({ price: 220, height: 1.75, tab: 'fu' });
  expect(['pizza', 'laptop', 'chair'].map(standsOnTables)).toEqual([true, true, false]);
});

// Rounding comes before the limit: 3.4 becomes 3.5 and then 3.1, which is itself no point of the
// grid.
test.each([
  ['the nearest point of the grid', [1.26, 0.74], [1.5, 0.5]],
  ['never in the wall', [3.4, -3.7], [3.1, -3.1]],
])('%s', (_, [x = 0, z = 0], [snappedX, snappedZ]) => {
  expect(snapToFloor({ x, z })).toEqual({ x: snappedX, z: snappedZ });
});

test('half of the price comes back, rounded', () => {
  expect([600, 25, 15].map(resalePrice)).toEqual([300, 13, 8]);
});

const bed = { w: 1.2, h: 0.6, d: 1.7 };

// At z −2.5 the bed's back is at −3.35, beyond the −3.1 where the wall draws it in, so its middle
// goes to 0.03 + 0.85 − 3.5 = −2.62.
test.each([
  ['in the open it stands where it was put', [0.5, 1], 0, { x: 0.5, z: 1, w: 1.2, d: 1.7 }],
  ['turned it is as wide as it was long', [0.5, 1], 1, { x: 0.5, z: 1, w: 1.7, d: 1.2 }],
  ['its back comes to the wall behind it', [0, -2.5], 0, { x: 0, z: -2.62 }],
  ['to the side wall, too', [-2.5, 0], 1, { x: -2.62, z: 0 }],
  ['nothing of it is outside', [3.1, 3.1], 2, { x: 2.9, z: 2.65 }],
])('%s', (_, [x = 0, z = 0], quarters, standing) => {
  const stands = standAt({ x, z }, 0, quarters, bed);
  for (const [side, value] of Object.entries(standing)) expect(stands[side as 'x']).toBeCloseTo(value);
});

const box = (x: number, z: number, w: number, d: number, h = 0.5, y = 0): Standing => ({ x, y, z, w, h, d });

// The chair before the table overlaps it by 0.45 − 0.5, cut to 0; the rug is thinner than 0.06;
// the cupboard's foot at 1.05 is above the stove's top at 0.8.
test.each([
  ['a chair inside of a table', box(0, 0, 0.3, 0.3), box(0, 0, 1.1, 0.6), true],
  ['a chair before a table', box(0, 0.5, 0.3, 0.3), box(0, 0, 1.1, 0.6), false],
  ['a table on a rug', box(0, 0, 1.1, 0.6), box(0, 0, 1.6, 1, 0.03), false],
  ['a cupboard over a stove', box(0, 0, 0.5, 0.5, 0.8, 1.05), box(0, 0, 0.5, 0.5, 0.8), false],
])('%s', (_, one, other, isTaken) => {
  expect([collide(one, other), collide(other, one)]).toEqual([isTaken, isTaken]);
});

test('there is room within a corner sofa, however it is turned', () => {
  // A place on the side of an arm overlaps it by 0.35 × 0.5, more than 0.4 of its own 0.25.
  const table = [0.3, -0.3].flatMap(x => [0.3, -0.3].map(z => box(x, z, 0.5, 0.5)));
  const free = [0, 1, 2, 3].map(quarters => {
    const arms = armsOf(box(0, 0, 1.6, 1.6), quarters, 0.6);
    return table.filter(place => !arms.some(arm => collide(arm, place))).map(({ x, z }) => [x, z]);
  });
  // Unturned its back is to both walls; each quarter takes the open corner on.
  expect(free).toEqual([[[0.3, 0.3]], [[0.3, -0.3]], [[-0.3, -0.3]], [[-0.3, 0.3]]]);
});

test('what stands on a table keeps off its edge, and turns with it', () => {
  // The middles may be (1.1 − 0.3) / 2 = 0.4 apart.
  expect(onTop({ x: 0.6, z: 0 }, box(0, 0, 1.1, 0.6), { w: 0.3, h: 0.1, d: 0.3 })).toEqual({ x: 0.4, z: 0 });
  let place = { x: 1.4, z: 1 };
  const places = [0, 1, 2, 3].map(() => {
    place = turnedAround({ x: 1, z: 1 }, place);
    return [place.x, place.z].map(value => Math.round(value * 10) / 10);
  });
  expect(places).toEqual([
    [1, 0.6],
    [0.6, 1],
    [1, 1.4],
    [1.4, 1],
  ]);
});
