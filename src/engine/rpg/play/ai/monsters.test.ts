/*
 * Puts a monster and a hero on a small map, lets time pass, and checks what the monster's turns
 * have made of it: whom it sees, how far it follows, when it flees, shoots or strikes. Tests set
 * life, stun and places by hand to reach a state quickly. Blows and shots are mocks, so a hit
 * shows as a call and costs no life.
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
afterEach(vi.clearAllMocks);

const wide = Array.from({ length: 11 }, () => '.'.repeat(60));

/** A hero to the right of a monster, who sees him. */
function meet(id: string, distance: number, map = wide): { game: RpgGame; hero: RpgUnit; mob: RpgUnit } {
  const game = testGame({ map });
  const mob = spawnMob(game, id, 5, 5, 1);
  const hero = addHero(game, 5 + distance, 5);
  return { game, hero, mob };
}

test('a pack turns together on whom one of it sees, and nobody sees through walls', () => {
  const { game, hero, mob } = meet('gato_vira_lata', 6);
  // One stands 3 from the first monster, inside the pack's range of 5; the other is moved 25 away.
  const [near, far] = [spawnMob(game, mob.mobId, 2, 5, 1), spawnMob(game, mob.mobId, 5, 5, 1)];
  far.x = 30;
  passTime(game, 0.05);
  expect([mob, near, far].map(({ target }) => target)).toEqual([hero, hero, undefined]);

  // The wall crosses the line between them, though this hero is nearer than the one seen above.
  const hidden = meet('gato_vira_lata', 4, ['.......#....', '.......#....', '.......#....', ...wide.slice(0, 8)]);
  Object.assign(hidden.mob, { x: 5, z: 0 });
  Object.assign(hidden.hero, { x: 9, z: 0 });
  passTime(hidden.game, 0.5);
  expect(hidden.mob.target).toBeUndefined();
});

test('follows as far as its leash, goes home, heals, and may then flee again', () => {
  const { game, hero, mob } = meet('gato_gatuno', 4);
  // Having fled already, it keeps up the chase at half its life; the mark goes once it is home and
  // whole.
  mob.fled = true;
  mob.hp = 0.5 * mob.maxHp;
  // Asked again and again as time passes, it keeps the hero 3 ahead, but inside the map.
  const leads = (): boolean => {
    hero.x = Math.min(55, mob.x + 3);
    return mob.returning;
  };
  expect(passTime(game, 60, leads)).toBe(true);
  // A record without a chase fails here instead of passing unnoticed.
  expect(mob.x - mob.spawn.x).toBeGreaterThan(mob.def?.chase ?? Number.POSITIVE_INFINITY);
  // On arrival it looks out again in the same turn, so the hero must be far from its home for the
  // target to stay empty.
  hero.x = mob.spawn.x + 28;
  expect(passTime(game, 60, () => !mob.returning)).toBe(true);
  expect(mob.dist(mob.spawn)).toBeLessThan(1.6);
  expect(mob).toMatchObject({ hp: mob.maxHp, fled: false, target: undefined });
});

test('a thief flees once, and comes back from home', () => {
  const { game, hero, mob } = meet('gato_gatuno', 1.2);
  // It must have a target first, for without one it doesn't flee.
  passTime(game, 0.1);
  mob.hp = 0.3 * mob.maxHp;
  passTime(game, 2);
  expect(mob.dist(hero)).toBeGreaterThan(4);
  // One mark comes with the flight and another at each full second of it that runs out.
  expect(game.popups.filter(({ text }) => text === '!').length).toBeGreaterThan(1);
  expect(passTime(game, 60, () => mob.returning)).toBe(true);
  // It is hurt and has a target again, but fled is still set, so no second flight starts.
  Object.assign(mob, { returning: false, target: hero, hp: 0.3 * mob.maxHp });
  passTime(game, 0.1);
  expect(mob.fleeTime).toBeLessThanOrEqual(0);
});

test('with its way home cut off it is set down there', () => {
  // The water runs from top to bottom, so no way is found and it is placed at its spawn.
  const { game, mob } = meet('gato_vira_lata', 20, ['.....~~~......', ...Array(10).fill('.....~~~......')]);
  Object.assign(mob, { x: 11, returning: true });
  expect(passTime(game, 20, () => !mob.returning)).toBe(true);
  expect(mob.dist(mob.spawn)).toBeLessThan(1.6);
});

test('nobody enters a town, or minds who is in it', () => {
  const game = testGame({ id: 'vale', map: Array.from({ length: 70 }, () => '.'.repeat(50)) });
  const [hero, mob] = [addHero(game, 35, 60), spawnMob(game, 'gato_vira_lata', 39, 60, 1)];
  passTime(game, 0.1);
  expect(mob.target).toBe(hero);
  // Inside the town, where a target counts as out of bounds however near he is.
  hero.x = 30;
  passTime(game, 3);
  expect(mob).toMatchObject({ target: undefined });
  expect(mob.x).toBeGreaterThan(33.5);
});

test('an archer only steps back from who comes near, and shoots at who stays away', () => {
  // Nearer than the shooter's gap of 3, so it walks backwards instead of attacking.
  const { game, hero, mob } = meet('gato_estilingue', 2);
  passTime(game, 0.5);
  expect(shoot).not.toHaveBeenCalled();
  expect(mob.dist(hero)).toBeGreaterThan(2.5);
  hero.x = mob.x + 5;
  passTime(game, 4);
  expect(vi.mocked(shoot).mock.lastCall?.[1]).toMatchObject({ from: mob, faction: 1, arrow: true, speed: 14 });
  expect(hurt).not.toHaveBeenCalled();
});

test.each([
  ['stays', 0, false, 1],
  ['steps back while it is raised', 3, false, 0],
  ['stuns its striker', 0, true, 0],
])('a blow falls on who %s: %j %j %i times', (_what, step, stuns, times) => {
  const { game, hero, mob } = meet('sapo_boi', 1.2);
  // Stops as soon as the blow is raised, so that what follows happens before it falls.
  expect(passTime(game, 5, () => mob.windup > 0)).toBe(true);
  hero.x += step;
  if (stuns) mob.stun = 1;
  // Longer than the slowest raising of a common monster, 0.45 seconds.
  passTime(game, 0.6);
  expect(hurt).toHaveBeenCalledTimes(times);
});

test('a dummy is whole again a while after its last hit', () => {
  const { game, mob } = meet('boneco', 3);
  // Here special is the wait: 2.5 of its 3 seconds change nothing, and one more second brings the
  // life back.
  Object.assign(mob, { hp: 10, special: 3 });
  passTime(game, 2.5);
  expect(mob.hp).toBe(10);
  passTime(game, 1);
  expect(mob.hp).toBe(mob.maxHp);
});
