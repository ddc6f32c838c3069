/*
 * Plays boss tricks in simulated time and checks posture, place and calls on either side of the
 * moment the blow falls. The helper below lets the trick start before a test goes on, so the times
 * in the tests add to its first 0.02 seconds. Harm and shots are mocks that keep count, while
 * stun, swelling and guests are real.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { hurt } from '../combat/damage';
import { shoot } from '../combat/projectiles';
import type { RpgGame } from '../game';
import { addHero, testGame } from '../testGame';
import type { RpgUnit } from '../unit';
import { spawnMob } from '../world/spawn';
import { passTime } from './testTurns';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../combat/damage', () => ({ hurt: vi.fn(), hitBy: vi.fn(), kill: vi.fn() }));
vi.mock('../combat/projectiles', () => ({ shoot: vi.fn() }));
// Without this the counts of one case would run on into the next.
afterEach(vi.clearAllMocks);

/** A boss about to show his trick to a hero whom he can't strike otherwise. */
function face(id: string, distance = 6): { game: RpgGame; hero: RpgUnit; boss: RpgUnit } {
  const game = testGame();
  const [hero, boss] = [addHero(game, 8 + distance, 15), spawnMob(game, id, 8, 15, 5, { boss: true })];
  // With special at 0 the next turn goes straight to the trick.
  Object.assign(boss, { special: 0, target: hero });
  passTime(game, 0.02);
  return { game, hero, boss };
}

test.each([
  ['stays', 0, 0, 1],
  ['steps aside', 3, 0, 0],
  ['dodges', 0, 2, 0],
])('the wool captain pulls in, and rolls over who %s', (_what, aside, dodgeTime, times) => {
  const { boss, game, hero } = face('gato_novelo');
  expect(game.effects).toMatchObject([{ kind: 'ring', x: hero.x, z: hero.z }]);
  // 0.47 seconds in all, short of the 0.55 at which he starts rolling, so he has shrunk but not
  // moved.
  passTime(game, 0.45);
  expect(boss.actor.swell).toBeLessThan(0.85);
  expect(boss.x).toBe(8);
  // The direction was fixed when he pulled in, and 3 is more than the roll's reach of 1.2.
  hero.z += aside;
  game.dodgeTime = dodgeTime;
  passTime(game, 0.45);
  expect(boss.x).toBeGreaterThan(13);
  expect(hurt).toHaveBeenCalledTimes(times);
  // The roll sets the stun itself, so it shows even with hurt mocked.
  expect(hero.stun > 0).toBe(times > 0);
});

test('the toad swells, then his bubbles fly to all sides', () => {
  const { boss, game } = face('lorde_sapo');
  passTime(game, 0.42);
  expect(boss.actor.swell).toBeCloseTo(1.15, 1);
  expect(shoot).not.toHaveBeenCalled();
  passTime(game, 0.1);
  expect(shoot).toHaveBeenCalledTimes(14);
  passTime(game, 0.5);
  expect(boss.actor.swell).toBe(1);
});

test('a stunned boss loses his trick', () => {
  const { boss, game } = face('lorde_sapo');
  // The stun outlasts the 0.5 seconds of raising, so the blow finds it and doesn't fall.
  boss.stun = 1;
  passTime(game, 0.7);
  expect(shoot).not.toHaveBeenCalled();
  expect(boss.actor.swell).toBe(1);
});

test('the baron claps twice before his guests rise, of whom there are never too many', () => {
  const { boss, game, hero } = face('barao');
  if (game.hero) game.hero.diff = 1;
  boss.lvl = 15;
  const guests = (): RpgUnit[] => game.units.filter(({ zone }) => zone === `boss:${boss.id}`);
  passTime(game, 0.5);
  expect(guests()).toEqual([]);
  passTime(game, 0.2);
  expect(guests()).toHaveLength(3);
  expect(guests()[0]).toMatchObject({ lvl: 15, target: hero });
  // The first round makes 3 guests into 6; the others find 6 there and add none.
  for (let round = 0; round < 3; round++) {
    boss.special = 0;
    boss.windup = 0;
    passTime(game, 1);
  }
  expect(guests()).toHaveLength(6);
});
