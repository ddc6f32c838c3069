/*
 * Tests the level helpers that need no running game: view geometry, seeded chance, option reading,
 * the search for the nearest entity and the building of a campaign. They work on values made up
 * here, except for the last test, which reads the campaign built into the module and so depends on
 * the game that this build carries.
 */
import { expect, test, vi } from 'vitest';
import { seededRandom } from '../base/chance';
import { buildCampaign, campaignIndex, campaignLevels, levelTable } from './campaign';
import type { LevelDef, Vec3, View } from './definition';
import { optionsOf } from './values';
import { alongAxis, depthAxis, nearestEntity, roundCell, viewToWorld, wrapView } from './views';

// Each quarter turn takes (along, depth) to (-depth, along): (2, 5), (-5, 2), (-2, -5), (5, -2).
test.each<[View, number, number]>([
  [0, 2, 5],
  [1, -5, 2],
  [2, -2, -5],
  [3, 5, -2],
])('in view %i the point x 2, z 5 lies along %i at depth %i', (view, along, depth) => {
  expect([alongAxis(2, 5, view), depthAxis(2, 5, view)]).toEqual([along, depth]);
  expect(viewToWorld(along, depth, view)).toEqual({ x: 2, z: 5 });
});

test('cells and turns', () => {
  // Halves go up, also below zero. `toEqual` tells 0 from -0, so a bare `Math.round(-0.5)` would
  // fail here.
  expect([0.5, -0.5, -1.5, 0.49].map(value => roundCell(value))).toEqual([1, 0, -1, 0]);
  expect([-1, 5, -8].map(turns => wrapView(turns))).toEqual([3, 1, 0]);
});

test('the same seed gives the same chance', () => {
  // All four start from state 1: 0 is replaced, 2 ** 32 + 1 wraps round and 1.9 loses its
  // fraction.
  for (const seed of [1, 0, 2 ** 32 + 1, 1.9]) {
    const random = seededRandom(seed);
    const drawn = [random(), random(), random()].map(value => value.toFixed(10));
    expect(drawn).toEqual(['0.0000629502', '0.0157474282', '0.6164041024']);
  }
});

test('the options of a game are of the types that it knows', () => {
  const defaults = { moves: 20, layout: '', hints: true, speed: 1 };
  const fields = { type: 'match3', moves: 9, layout: 3, hints: false, speed: Number.POSITIVE_INFINITY };
  // A text option given a number and a number that is not finite fall back to their defaults;
  // `false` is kept, and `type` is dropped because the defaults lack it.
  expect(optionsOf(fields, defaults)).toEqual({ moves: 9, layout: '', hints: false, speed: 1 });
});

test('the nearest entity within eight blocks; height counts half', () => {
  const at = (...pos: Vec3): { pos: Vec3 } => ({ pos });
  // Height 15 counts as 7.5 and so beats 7.9, while a distance of exactly 8 is already out of
  // reach.
  const [near, high, far] = [at(0, 0, 7.9), at(0, 15, 0), at(8, 0, 0)];
  expect(nearestEntity([far], 0, 0, 0)).toBeUndefined();
  expect(nearestEntity([far, near, high], 0, 0, 0)).toBe(high);
  // At equal distance the earlier entry stays.
  expect(nearestEntity([near, at(0, 0, -7.9)], 0, 0, 0)).toBe(near);
});

test('the campaign is the ordered part of the level folder', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const level = { id: 'wrong', name: 'Level' } as LevelDef;
  const files = { '/levels/a.json': level, '/levels/b.json': level, '/levels/campaign.json': level };
  // `toString` would be found on a plain object's prototype, so it proves that only real files
  // count; the hub names the campaign file, which is no level.
  const built = buildCampaign(files, { title: '', order: ['b', 'toString', 'a'], hub: 'campaign' });
  // Both files say `wrong`, so the ids must come from the file names.
  expect(built.campaignLevels.map(({ id }) => id)).toEqual(['b', 'a']);
  expect(warn.mock.calls).toEqual([['[campanha] fase não encontrada:', 'toString']]);
  expect(Object.keys(built.levelTable)).toEqual(['a', 'b']);
  expect(built.levelTable.constructor).toBeUndefined();
  expect(built.hubLevelId).toBeUndefined();
  warn.mockRestore();
});

test('this build plays the farm', () => {
  expect(campaignLevels.map(({ id }) => id)).toEqual(['jogo']);
  expect(levelTable.jogo?.name).toBe('Pomarel do Vale');
  expect([campaignIndex('jogo'), campaignIndex('_mapa')]).toEqual([0, -1]);
});
