/*
 * Follows the town portal from the reading of a scroll to the way back. The hero usually starts at
 * (5, 5) with two scrolls, and the first waypoint at (20, 20) serves as home, which fixes the town
 * end at (22.5, 19) and his arrival at (23.5, 20). The tests call openTownPortal directly instead
 * of waiting for the reading to end.
 */
import { expect, test, vi } from 'vitest';
import type { RpgGame } from '../game';
import { addHero, type TestWorld, testGame } from '../testGame';
import type { RpgUnit } from '../unit';
import { openTownPortal, usePortal, useScroll } from './portals';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

function start(x: number, z: number, world?: TestWorld, scrolls = 2): { game: RpgGame; hero: RpgUnit } {
  const game = testGame(world);
  game.waypoints.push({ name: 'Vila', x: 20, z: 20 });
  return { game, hero: addHero(game, x, z, 'cavaleiro', { scrolls }) };
}

// A refusal must leave portalCast at 0 and show its text; a reading that begins sets it to 1.1 and
// says nothing, so the last toast is undefined.
test.each([
  // where, in which level, scrolls, what is said
  ['in the village', [10, 55], 'vale', 2, 'Você já está na vila'],
  ['in a dungeon', [5, 5], 'cripta', 2, 'Na masmorra, use a saída (portal azul)'],
  ['without scrolls', [5, 5], 'vale', 0, 'Sem pergaminhos de portal (compre com a Dona Avelã)'],
  ['in the fields', [5, 5], 'vale', 1, undefined],
])('reads a scroll %s', (_what, [x = 0, z = 0], id, scrolls, refusal) => {
  const { game } = start(x, z, { id }, scrolls);
  useScroll(game);
  expect([game.portalCast, vi.mocked(game.host.toast).mock.lastCall?.[0]]).toEqual([refusal ? 0 : 1.1, refusal]);
});

// Coming back he steps out one to the right and one down from the field portal, from (5, 6) to (6,
// 7). That closes both ends, so the last usePortal has nowhere to lead and leaves him in place.
test('leads home and back again, once', () => {
  const { game, hero } = start(5, 5);
  openTownPortal(game);
  expect(game.portals).toEqual({ field: { x: 5, z: 6 }, town: { x: 22.5, z: 19 } });
  expect([hero.x, hero.z, game.hero?.scrolls]).toEqual([23.5, 20, 1]);
  usePortal(game, 'town');
  expect([hero.x, hero.z, game.portals.field, game.portals.town]).toEqual([6, 7, undefined, undefined]);
  usePortal(game, 'field');
  expect(hero.x).toBe(6);
});

// Entering at the field's end closes nothing. The second scroll simply replaces both ends, one
// step ahead of where he stands now.
test('goes through the field’s end as often as he likes, until he reads another scroll', () => {
  const { game, hero } = start(5, 5);
  openTownPortal(game);
  Object.assign(hero, { x: 5, z: 5 });
  usePortal(game, 'field');
  expect([hero.x, game.portals.field]).toEqual([23.5, { x: 5, z: 6 }]);
  Object.assign(hero, { x: 9, z: 9 });
  openTownPortal(game);
  expect(game.portals.field).toEqual({ x: 9, z: 10 });
});

// The wall fills columns 8 and 9. From x 7.1 a full step ahead would put the portal at 8.1, inside
// it, and stepping out adds another 1, so both places have to be drawn back to his side.
test('nobody comes back on the other side of a wall', () => {
  const map = Array.from({ length: 24 }, () => `${'.'.repeat(8)}##${'.'.repeat(16)}`);
  const { game, hero } = start(7.1, 5, { map });
  hero.face(9, 5);
  openTownPortal(game);
  expect(hero.x).toBeGreaterThan(20);
  usePortal(game, 'town');
  expect(hero.x).toBeLessThan(8);
});
