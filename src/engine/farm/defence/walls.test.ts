/*
 * Checks the walls of the farm from their slots to their fall: which sides get pieces, what a kind
 * costs, what is paid back, and which steps a piece stops. Each test writes the owned zones and
 * walls into the farm state; slots are either computed afresh from it or read from the lists that
 * measureBorders fills. Those lists do not follow a change of land by themselves, so a test
 * measures again before it reads them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { canAfford, costText, payCost } from '../core/catalog/costs';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { coastAt } from '../world/terrain/coast';
import { offeredKinds, wallCost } from './wallKinds';
import {
  freeSlotsBeside,
  measureBorders,
  refundLostWalls,
  standingSeaWalls,
  standingWalls,
  wallSlots,
} from './wallList';
import { computeWallSlots, crossesWall, type WallSlot } from './wallSlots';
import { damageWall, wallCrossing } from './walls';

/**
 * The mock factories below are lifted above the imports, so the function they hand out has to be
 * hoisted with them.
 */
const nothing = vi.hoisted(() => () => {});
vi.mock('../front/messages', () => ({ showToast: nothing }));
vi.mock('../front/pops', () => ({ popText: nothing }));
vi.mock('../core/save/saveFarm', () => ({ saveFarm: nothing }));

beforeEach(() => setFarmState(newFarmState()));

/**
 * Replaces the whole state, so a second call has to name the earlier zones again. The first land
 * '0,0' is owned without being listed.
 */
const own = (...zones: string[]): void => setFarmState({ ...newFarmState(), coastJ: 3, coldJ: -3, zones });

/** How many pieces each side has, by zone and side. */
function sides(): Record<string, number> {
  // A side without pieces is missing from the record instead of counting 0, which is how the tests
  // see that it is no border.
  const counts: Record<string, number> = {};
  for (const { edge } of computeWallSlots().values()) counts[edge] = (counts[edge] ?? 0) + 1;
  return counts;
}

function slot(id: string): WallSlot {
  const found = wallSlots.get(id);
  if (!found) throw new Error(`no slot ${id}`);
  return found;
}

test('walls can stand wherever the farm ends', () => {
  // A side of 27 gives round(27 / 2.6) = 10 pieces of 2.7. The first runs from -13.5 to -10.8 with
  // its middle at -12.15, and stands 0.15 beyond the border at z -10.5.
  expect(sides()).toEqual({ '0,0:L': 8, '0,0:O': 8, '0,0:S': 10, '0,0:N': 10 });
  const first = computeWallSlots().get('0,0:N:0');
  expect(first).toMatchObject({ x: -12.15, z: -10.65, hor: true, len: 2.7, x1: -13.5, x2: -10.8, isWater: false });

  // Where two owned zones touch, both lose that side: '0,0:L' and '1,0:O' are gone.
  own('1,0');
  expect(sides()).toEqual({ '0,0:O': 8, '0,0:S': 10, '0,0:N': 10, '1,0:L': 8, '1,0:S': 5, '1,0:N': 5 });
});

test('a beach needs no wall toward the sea; nets hang around owned water, off both shores and the bridge', () => {
  own('0,1', '0,2', '0,3');
  expect(Object.keys(sides()).filter(edge => edge.startsWith('0,3'))).toEqual(['0,3:L', '0,3:O']);

  own('0,1', '0,2', '0,3', '0,4');
  const nets = [...computeWallSlots().values()].filter(({ isWater }) => isWater);
  expect(new Set(nets.map(({ edge }) => edge))).toEqual(new Set(['0,4:L', '0,4:O', '0,4:S']));
  expect(nets.every(({ x1, z1 }) => z1 > coastAt(x1))).toBe(true);

  const before = nets.length;
  // Slots are computed from the state on each call, so the bridge counts at once. Nets across its
  // way are left out within 1.5 plus half their own length of its middle.
  farmState.bridges = { 0: 1 };
  const open = [...computeWallSlots().values()].filter(({ isWater }) => isWater);
  expect(open.length).toBeLessThan(before);
  expect(open.some(({ hor, x, len }) => hor && Math.abs(x) < len / 2 + 1.5)).toBe(false);
});

test.each([
  ['cerca', 1, '🪙150 🪵2'],
  ['cerca', 4, '🪙600 🪵8'],
  ['muro', 1, '🪙400 🪨4'],
  ['muralha', 0.5, '🪙500 🧱2,5'],
])('%s x %d costs %s', (kind, factor, text) => {
  const cost = wallCost(kind, factor);
  expect(costText(cost)).toBe(text);
  farmState.coins = cost.coins;
  // Exactly the price is in stock and the other materials are 0, so this tests the limit itself:
  // affordable once, then nothing is left.
  Object.assign(farmState.res, { madeira: 0, pedra: 0, tijolo: 0 }, cost.need);
  expect(canAfford(cost)).toBe(true);
  payCost(cost);
  expect([farmState.coins, farmState.res.madeira, farmState.res.pedra, farmState.res.tijolo]).toEqual([0, 0, 0, 0]);
  expect(canAfford(cost)).toBe(false);
});

test('walls only ever become stronger, and the water takes nets alone', () => {
  expect(offeredKinds(undefined, false)).toEqual(['cerca', 'muro', 'muralha']);
  expect(offeredKinds('cerca', false)).toEqual(['muro', 'muralha']);
  expect(offeredKinds('muralha', false)).toEqual([]);
  expect([offeredKinds(undefined, true), offeredKinds('rede', true)]).toEqual([['rede'], []]);
});

test('walls that the farm has grown past are paid back once', () => {
  farmState.walls = { '0,0:L:0': 'muro', '0,0:L:1': 'cerca', '0,0:O:0': 'muralha' };
  farmState.wallBroken = { '0,0:L:1': 1 };
  farmState.coins = 10;
  measureBorders();
  expect([refundLostWalls(), farmState.coins]).toEqual([0, 10]);
  expect(standingWalls.map(({ id }) => id)).toEqual(['0,0:L:0', '0,0:O:0']);
  // The side has 8 pieces and two hold a wall; the broken one still takes up its slot.
  expect(freeSlotsBeside(slot('0,0:L:0'))).toHaveLength(6);

  farmState.zones.push('1,0');
  measureBorders();
  // Both walls on the lost side return their coins, 400 + 150, the broken one too. Their entries
  // are deleted with that, so the second call finds nothing.
  expect([refundLostWalls(), refundLostWalls(), farmState.coins]).toEqual([550, 0, 560]);
  expect([farmState.walls, farmState.wallBroken]).toEqual([{ '0,0:O:0': 'muralha' }, {}]);
});

test('a fallen piece stops nobody', () => {
  farmState.walls = { '0,0:N:4': 'muro' };
  measureBorders();
  const { x, z } = slot('0,0:N:4');
  const crossed = (): string | null => wallCrossing(x, z - 0.1, x, z + 0.1);
  expect(crossed()).toBe('0,0:N:4');
  // More blows than needed do no harm, since damageWall ignores a piece that has already fallen.
  for (let blows = 0; blows < 32; blows++) damageWall('0,0:N:4');
  expect([farmState.wallBroken, crossed()]).toEqual([{ '0,0:N:4': 1 }, null]);
});

test('what stands at the sea is known to its beasts', () => {
  own('0,1', '0,2', '0,3', '0,4');
  // Only the first counts: the second stands on land, and the third is of no known kind.
  farmState.walls = { '0,4:S:0': 'rede', '0,3:L:0': 'muro', '0,4:L:1': 'unknown' };
  measureBorders();
  expect(standingSeaWalls.map(({ id }) => id)).toEqual(['0,4:S:0']);
});

test('a step is stopped by a piece, also when it only grazes the end', () => {
  measureBorders();
  const piece = slot('0,0:N:4');
  const { x, z, x2 } = piece;
  // Here dx is the x of the step itself, while from and to are measured from the wall's line.
  const crosses = (dx: number, from: number, to: number): boolean => crossesWall(piece, dx, z + from, dx, z + to);
  // The piece stops steps up to 0.35 on either side of its line: one from -0.4 to -0.3 is shifted
  // to -0.05 and 0.05 and crosses, one from -0.6 to -0.5 stays short.
  expect(crosses(x, -0.1, 0.1)).toBe(true);
  // It is thicker than its line.
  expect([crosses(x, -0.4, -0.3), crosses(x, -0.6, -0.5)]).toEqual([true, false]);
  // The thickness counts only across the wall, so its ends are exact and 0.01 past them the way is
  // free.
  expect([crosses(x2 - 0.01, -0.1, 0.1), crosses(x2 + 0.01, -0.1, 0.1)]).toEqual([true, false]);
  // Along the wall nobody runs into it.
  expect(crossesWall(piece, x - 1, z, x + 1, z)).toBe(false);
});
