/*
 * Pins the rules of the endless map to fixed numbers: grid positions, kinds of land, names, spots
 * and ruins. Zones come straight from makeZone, given a cell, the coast row and the cold row, so
 * no farm state is involved. A save keeps only the key of a zone, so a changed salt, size or list
 * order would alter land that players already own.
 */
import { expect, test } from 'vitest';
import {
  cellHash,
  coastOffset,
  columnEdgeX,
  hasRiver,
  isIsland,
  makeZone,
  zoneCentreX,
  zoneCentreZ,
  zoneColumnAt,
  zoneRowAt,
  zoneTitle,
} from './zoneRules';

const coastRow = 3;
const coldRow = -3;

test('the chance of a cell is the one that saved farms were built with', () => {
  expect(cellHash(0, 0)).toBeCloseTo(0.193623, 6);
  expect(cellHash(1, 0)).toBeCloseTo(0.592192, 6);
  // Salt 55 draws the coast: 0.535 is not below 0.42, so coastOffset(0) is 0 and column 0 has its
  // beach in row 3 itself.
  expect(cellHash(0, 0, 55)).toBeCloseTo(0.535189, 6);
});

test('places fall into the column and row whose land they are on', () => {
  expect([0, 1, 2, -3].map(zoneCentreX)).toEqual([0, 20, 32.5, -45]);
  expect([0, 1, 2, -3].map(zoneCentreZ)).toEqual([0, 16.5, 28, -39.5]);
  // The middle column includes its edge at 13.75. From there each column takes 12.5, so 26.24
  // gives 1 + floor(12.49 / 12.5) = 1 and 26.26 gives 2.
  expect([13.75, 13.76, 26.24, 26.26, -13.75, -13.76].map(zoneColumnAt)).toEqual([0, 1, 1, 2, 0, -1]);
  expect([10.75, 10.76, -22.24, -22.26].map(zoneRowAt)).toEqual([0, 1, -1, -2]);
  expect([0, 1, -1, -2].map(columnEdgeX)).toEqual([13.75, 26.25, -13.75, -26.25]);
});

// For cell 1,0 the chance 0.592 picks name floor(0.592 × 15) = 8 and a price of about 862, rounded
// to 850. Column 2 has its coast pushed out by two rows, so row 4 is still land and row 5 is the
// beach.
test.each([
  [1, 0, { name: 'Colina', price: 850, river: false }],
  [-1, 0, { name: 'Prado', price: 900, river: false }],
  [0, 1, { name: 'Trilha', price: 900, river: true }],
  [0, -1, { name: 'Bosque', price: 800, rocky: true }],
  [0, -3, { name: '❄️ Terras geladas', cold: true, river: false }],
  [0, 3, { name: '🏖️ Praia', beach: true }],
  [2, 4, { landExt: true, coastExt: true, rect: true }],
  [2, 5, { name: '🏖️ Praia', farBeach: true, coastExt: true }],
  [0, 4, { name: '🌊 Mar', shoal: true }],
  [0, 7, { name: '🏖️ Outra praia', farBeach: true, shoal: true }],
  [0, 8, { name: '🌿 Outras terras', rect: true }],
  [-3, 6, { name: '🏝️ Ilha', island: true }],
  [-3, 8, { sea: true, spots: [] }],
])('zone %i,%i is what it always was', (i, j, expected) => {
  expect(makeZone(i, j, coastRow, coldRow)).toMatchObject(expected);
});

test('a name has one sign before it', () => {
  const titles = [1, -3, 3].map(row => zoneTitle(makeZone(0, row, coastRow, coldRow)));
  expect(titles).toEqual(['🌿 Trilha', '❄️ Terras geladas', '🏖️ Praia']);
});

test('spots are numbered by column and row and keep off the roads', () => {
  const { spots, road } = makeZone(1, 0, coastRow, coldRow);
  expect(road).toEqual({ x: 20, z: 0, w: 13.1, d: 1.6 });
  expect(spots).toHaveLength(12);
  // Rows run fastest: index 9 is 2 × 4 + 1, so column 2 and row 1, at x = 20 + 3.6.
  expect(spots[9]).toEqual({ id: '1,0:21', x: 23.6, z: -2.9, zone: '1,0' });
  expect(makeZone(1, 1, coastRow, coldRow).spots.map(spot => spot.id)).toEqual(
    ['00', '01', '10', '11', '20', '21'].map(place => `1,1:${place}`),
  );
});

test('every beach has a ruined marina on its side toward the sea, and islands have no ruin', () => {
  for (let i = -16; i <= 16; i++) {
    for (let j = -4; j <= 10; j++) {
      const zone = makeZone(i, j, coastRow, coldRow);
      expect(zone.river).toBe(hasRiver(i, j, coastRow, coldRow));
      if (zone.beach) expect(zone.ruin).toMatchObject({ type: 'marina', z: zone.z + 2.6 });
      // Land that is pushed out and the far shore are islands too, but with rect set, and may hold
      // a ruin.
      if (zone.island && !zone.rect) expect(zone.ruin).toBeNull();
      if (isIsland(i, j, coastRow)) expect(j - coastRow - coastOffset(i)).toBeGreaterThanOrEqual(2);
    }
  }
});
