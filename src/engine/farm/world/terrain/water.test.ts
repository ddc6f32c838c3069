/*
 * Checks the numbers on which walking and drawing near water rest: the coast line, the distance
 * offshore, the river band, the sea bridge and owned islands. The last two tests change shared
 * state by building a bridge and adding zones, and nothing resets it. Their checks of the
 * untouched state must therefore come first.
 */
import { expect, test } from 'vitest';
import { farmState } from '../../core/save/state';
import { offshoreAt } from './buildCoast';
import { coastAt, coastLine, coastLineZ, onOwnedIsland, seaReach } from './coast';
import { inRiverBand, riverLineZ } from './rivers';
import { buildBridge, onSeaBridge, seaBridgeAt, seaBridgeHeight } from './seaBridges';
import { zoneAt } from './zones';

test('the coast swings out smoothly to a column whose coast lies farther south', () => {
  expect([coastLineZ(0), coastLineZ(2)]).toEqual([44.8, 67.8]);
  expect(coastAt(0)).toBeCloseTo(44.8);
  const line = [20, 22.74, 23, 24, 25, 26, 26.2].map(coastLine);
  expect(line).toEqual(line.toSorted((a, b) => a - b));
  expect(line[1]).toBeCloseTo(44.8);
  expect(line.at(-1)).toBeGreaterThan(67);
  // Beyond 210 on either side the coast keeps its last value; 420, the width of `offshoreField`,
  // spans the same range.
  expect([-500, 500].map(coastAt)).toEqual([-210, 210].map(coastAt));
});

test('shallow water follows the coast round its corners', () => {
  const [corner, beach] = [26.25, coastLineZ(2)];
  expect(offshoreAt(0, 50)).toBeCloseTo(5.2);
  expect(offshoreAt(0, 40)).toBeCloseTo(-4.8);
  // This point lies 18 south of the base coast at 44.8, so a distance under 10 must come from the
  // side of the land that juts out.
  expect(offshoreAt(corner - 10, beach - 5)).toBeLessThan(10);
  expect(offshoreAt(corner, beach + 15)).toBeGreaterThan(14);
  expect(offshoreAt(32, beach + 50)).toBe(26);
});

test('rivers are wet but for the bridge of the road and dry land at their ends', () => {
  const zone = zoneAt(0, 1);
  expect(inRiverBand(6, riverLineZ(zone, 6))).toBe(true);
  expect(inRiverBand(6, riverLineZ(zone, 6) + 1)).toBe(false);
  expect(inRiverBand(1.2, riverLineZ(zone, 1.2))).toBe(false);
  expect(inRiverBand(13.4, riverLineZ(zone, 13.4))).toBe(false);
});

test('a bridge leads over the strait, and its ramps up to the deck', () => {
  const { x, z0, z1, end } = seaBridgeAt(0);
  expect(onSeaBridge(0, 60)).toBe(false);
  buildBridge(0);
  expect([x, z0]).toEqual([0, coastLineZ(0) - 0.2]);
  // One unit onto either ramp the height is 0.25, half that of the deck; just off both ends it is
  // 0.
  expect([z0 - 0.1, z0 + 1, 60, z1 - 1, z1 + 0.1].map(z => seaBridgeHeight(0, z))).toEqual([
    0,
    expect.closeTo(0.25),
    0.5,
    expect.closeTo(0.25),
    0,
  ]);
  expect([onSeaBridge(1.1, end - 0.1), onSeaBridge(1.3, 60), onSeaBridge(0, end)]).toEqual([true, false, false]);
});

test('owned land in the sea can be stood on', () => {
  const island = zoneAt(-3, 6);
  expect(onOwnedIsland(island.x, island.z)).toBe(false);
  expect(seaReach()).toBe(5);
  farmState.zones.push('-3,6', '2,5');
  expect(onOwnedIsland(island.x + 4.6, island.z)).toBe(true);
  expect(onOwnedIsland(island.x + 4.8, island.z)).toBe(false);
  // The reach is counted from the base coast at 44.8 to 7.5 beyond the island's centre.
  expect(seaReach()).toBeCloseTo(island.z + 5.5 + 2 - 44.8);
  expect([67.8, 68.5].map(z => onOwnedIsland(32.5, z))).toEqual([true, false]);
});
