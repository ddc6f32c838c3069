/*
 * Drives `updateZones` second by second on an open test map and checks what it does to the units:
 * regions that refill, quest monsters that are called, the ally's arrival, and the removal of the
 * dead. Each test builds its own game, so no timers carry over. The hero's position matters most,
 * since it decides which region is current.
 */
import { expect, test, vi } from 'vitest';
import type { RpgGame } from '../game';
import { addHero, testGame } from '../testGame';
import { zoneAlive } from '../zones';
import { spawnAll, spawnMob } from './spawn';
import { updateZones } from './zoneLife';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

const meadow = Array.from({ length: 80 }, () => '.'.repeat(88));

/**
 * Steps of one whole second keep the summed times exact, so the tests can stop just short of a
 * limit.
 */
function passSeconds(game: RpgGame, seconds: number): void {
  for (let t = 0; t < seconds; t++) updateZones(game, 1);
}

test('a region fills up again only when few are left, after a while, and while the hero is elsewhere', () => {
  const game = testGame({ id: 'vale', map: meadow });
  const hero = addHero(game, 80, 60);
  const alive = (): number => zoneAlive(game, 'trigal');
  const leave = (count: number): void => {
    for (const unit of game.units.filter(({ zone }) => zone === 'trigal').slice(count)) unit.dead = true;
  };
  spawnAll(game);
  // The limit is 0.55 of the full count. With 34 as full that is 18.7, so 19 left keep the timer
  // at zero and 18 start it.
  leave(19);
  hero.x = 20;
  passSeconds(game, 60);
  expect(alive()).toBe(19);
  leave(18);
  passSeconds(game, 39);
  expect(alive()).toBe(18);
  // Back in the region the wait goes on adding up, but nothing comes until he leaves. That is why
  // two seconds are enough afterwards.
  hero.x = 80;
  passSeconds(game, 60);
  expect(alive()).toBe(18);
  hero.x = 10;
  passSeconds(game, 2);
  expect(alive()).toBe(34);
});

test('whom a quest names comes anew as soon as the hero can get to none of them', () => {
  // A wall across the whole width cuts off row 8, where the first monster stands.
  const map = meadow.map((row, z) => (z === 11 ? '#'.repeat(88) : row));
  const game = testGame({ id: 'vale', map });
  addHero(game, 45, 35, 'cavaleiro', { quests: { serenata: { s: 'active', n: 8 } } });
  const behind = spawnMob(game, 'sapo_boi', 74, 8, 5, { zone: 'brejo' });
  const near = spawnMob(game, 'sapo_boi', 50, 35, 5, { zone: 'brejo' });
  passSeconds(game, 12);
  expect(game.units).toHaveLength(3);
  near.dead = true;
  // A look round comes every five seconds, so six are sure to hold one.
  passSeconds(game, 6);
  const come = game.units.filter(unit => unit !== near && unit !== behind && unit.kind === 'mob');
  expect(come.length).toBeGreaterThan(1);
  for (const unit of come) expect(unit).toMatchObject({ mobId: 'sapo_boi', zone: 'brejo' });
  expect(Math.min(...come.map(({ z }) => z))).toBeGreaterThan(11);
  passSeconds(game, 12);
  expect(game.units.filter(({ dead }) => !dead)).toHaveLength(2 + come.length);
});

test("a dungeon isn't peopled by the valley", () => {
  const game = testGame({ id: 'cripta', map: meadow });
  addHero(game, 80, 60);
  passSeconds(game, 100);
  expect(game.units).toHaveLength(1);
});

test('who enters a region is told its name, and is met by his friend where it is safe', () => {
  const game = testGame({ id: 'vale', map: meadow });
  const hero = addHero(game, 60, 60, 'cavaleiro', { ally: true });
  updateZones(game, 0.1);
  expect(game.units).toHaveLength(1);
  hero.x = 20;
  updateZones(game, 0.1);
  // The second call finds the region unchanged, so neither title nor friend comes twice.
  updateZones(game, 0.1);
  expect(game.units.map(({ mobId }) => mobId)).toEqual(['', 'bigodes']);
  expect(vi.mocked(game.ui.zoneTitle).mock.calls.map(([{ id }]) => id)).toEqual(['trigal', 'vila']);
});

test('the fallen fade, and are gone after 14 seconds', () => {
  const game = testGame();
  const hero = addHero(game, 5, 5);
  const mob = spawnMob(game, 'gato_vira_lata', 9, 9, 1);
  mob.dead = true;
  hero.dead = true;
  passSeconds(game, 13);
  // Fading runs from 12.5 to 14 seconds: at 13 it is (14 - 13) / 1.5, or two thirds.
  expect(mob.actor.fade).toBeCloseTo(2 / 3);
  passSeconds(game, 1);
  expect(game.units).toEqual([hero]);
});
