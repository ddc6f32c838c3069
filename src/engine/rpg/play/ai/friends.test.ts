/*
 * Takes one friend through joining, following, being fetched and fighting, each stage going on
 * from where the last one ended.
 */
import { expect, test, vi } from 'vitest';
import { hitBy } from '../combat/damage';
import { addHero, testGame } from '../testGame';
import { spawnAlly, spawnMob } from '../world/spawn';
import { passTime } from './testTurns';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../combat/damage', () => ({ hurt: vi.fn(), hitBy: vi.fn(), kill: vi.fn() }));

test('a friend comes once, grows with the hero, follows him by the sound of his bell, and fights', () => {
  const sfx = vi.fn();
  const game = testGame({ hooks: { sfx } });
  const hero = addHero(game, 5, 5, 'cavaleiro', { level: 4 });
  spawnAlly(game, 'bigodes');
  spawnAlly(game, 'bigodes');
  const [, friend, ...others] = game.units;
  expect(others).toEqual([]);
  expect(friend).toMatchObject({ faction: 0, hp: 120, dmg: [4 * 1.8, 6 * 1.8] });

  // Less than the 14 at which he would be fetched, so he has to run, and the bell rings.
  hero.x = 17;
  passTime(game, 4);
  expect(friend?.dist(hero)).toBeLessThan(3);
  expect(sfx.mock.calls.map(([id]) => id)).toContain('rpg_bell');

  // Now he is too far off and is set down within 1 of the hero along x and z, in a single turn.
  Object.assign(hero, { x: 5, z: 28 });
  passTime(game, 0.02);
  expect(friend?.dist(hero)).toBeLessThan(2);

  const foe = spawnMob(game, 'boneco', 9, 28, 1);
  passTime(game, 4);
  // The target alone is compared, since the damage is random.
  expect(vi.mocked(hitBy).mock.lastCall?.slice(1, 2)).toEqual([foe]);
});
