/*
 * Grows eight farms from fixed seeds and gathers every clash between their pads, doors and sea
 * bridges. growFarm writes the shared farm state that farmPads reads, so it has to run before each
 * farm's first check. Each farm is checked twice, first with its bridges for sale and then with
 * them built. Clashes are collected as text, so a failure shows them all at once.
 */
import { expect, test } from 'vitest';
import { frontierZones } from '../../world/terrain/frontier';
import { builtBridgeColumns, seaBridgeAt } from '../../world/terrain/seaBridges';
import { seededDraws } from '../../world/terrain/zoneRules';
import { fixRows } from '../../world/terrain/zones';
import { pantryDoor } from '../crew/pantry';
import { farmhousePos, houseFront, salesPoint } from '../ground/places';
import type { Point } from '../math';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { farmPads } from './padList';

/** Who stands in the middle between two pads that far apart is on both. */
const reach = 1.2;
const bridgeWidth = 2.5;
const doors: readonly Readonly<Point>[] = [salesPoint, pantryDoor, houseFront(farmhousePos)];

/**
 * Pads are squares, so the larger of the two gaps counts. For a least of 2.4, an offset of 2.4 and
 * 0 is enough, but 2.3 and 2.3 is not.
 */
function areApart(a: Readonly<Point>, b: Readonly<Point>, least: number): boolean {
  // The places are sums of halves and tenths.
  return Math.max(Math.abs(a.x - b.x), Math.abs(a.z - b.z)) > least - 1e-6;
}

/** Buys land in some order; every other farm grows toward the sea and over it. */
function growFarm(seed: number): void {
  setFarmState({ ...newFarmState(), cows: [0, 0, 0] });
  fixRows();
  const draw = seededDraws(seed * 977);
  for (let size = 0; size < 45; size++) {
    const offers = frontierZones().sort((a, b) => (seed % 2 ? b.j - a.j : 0));
    // Odd seeds sort by j and favour the front: of ten offers, a draw of 0.5 becomes 0.0625 and
    // takes the first. Even seeds would take the sixth.
    const zone = offers[Math.floor(draw() ** (seed % 2 ? 4 : 1) * offers.length)];
    if (zone) farmState.zones.push(zone.key);
  }
}

test('nobody stands on two pads at once, on a pad at a door, or on one under a bridge, however the farm grows', () => {
  const faults: string[] = [];
  let bridges = 0;
  const check = (): void => {
    const pads = farmPads();
    bridges += pads.filter(({ kind }) => kind === 'bridge').length;
    pads.forEach((pad, n) => {
      for (const other of pads.slice(n + 1))
        if (!areApart(pad, other, 2 * reach)) faults.push(`${pad.id} × ${other.id}`);
      for (const door of doors) if (!areApart(pad, door, 2 * reach)) faults.push(`${pad.id} at a door`);
      const front = pad.kind === 'spot' ? houseFront(pad) : null;
      if (front && pads.some(other => other !== pad && !areApart(other, front, reach))) {
        faults.push(`a pad in front of ${pad.id}`);
      }
      for (const { x, z0, z1 } of builtBridgeColumns().map(seaBridgeAt)) {
        const isBeside = Math.abs(pad.x - x) > reach + bridgeWidth / 2 - 1e-6;
        if (!isBeside && pad.z + reach > z0 && pad.z - reach < z1) faults.push(`${pad.id} under a bridge`);
      }
    });
  };
  for (let seed = 1; seed <= 8; seed++) {
    growFarm(seed);
    check();
    const columns = farmPads().flatMap(pad => (pad.kind === 'bridge' ? [pad.col] : []));
    farmState.bridges = Object.fromEntries(columns.map(col => [col, 1]));
    check();
  }
  expect(faults).toEqual([]);
  // Without this the test could pass though hardly a bridge was ever on offer.
  expect(bridges).toBeGreaterThan(10);
});
