/*
 * Spawns monsters singly, by region and on call in training, and checks their numbers, places and
 * company. Most tests build a game, add the hero first because difficulty and distances depend on
 * him, and then read the units that spawning left in `game.units`. Chance is left free where the
 * rule must hold for any roll, and fixed or seeded where a certain outcome is needed.
 */
import { expect, test, vi } from 'vitest';
import { mulberry32 } from '../../../base/chance';
import { addHero, testGame } from '../testGame';
import type { RpgUnit } from '../unit';
import { isInRect } from '../zones';
import { fillZone, spawnAll, spawnMob } from './spawn';
import { clearEnemies, respawnFixed, spawnNear } from './testSpawns';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

/** The valley without its hedges. */
const meadow = Array.from({ length: 80 }, () => '.'.repeat(88));

test('a monster grows with its level, its difficulty, and as a champion', () => {
  const game = testGame();
  addHero(game, 5, 5, 'cavaleiro', { diff: 2 });
  // 28 life, 3 to 5 damage, speed 2.8; the third difficulty adds 20 levels, 10 % life, and takes 5 % damage.
  const usual = spawnMob(game, 'gato_vira_lata', 9, 9, 2);
  // Level 2 + 20 is 22, so 21 levels of growth: life times 1 + 0.3 * 21 = 7.3, damage times 1 +
  // 0.16 * 21 = 4.36, armor 3 * 22 = 66.
  expect(usual).toMatchObject({ lvl: 22, armor: 66, maxHp: Math.round(28 * 7.3 * 1.1), speed: 2.8, kind: 'mob' });
  expect(usual.dmg[0]).toBeCloseTo(3 * 4.36 * 0.95);
  const champion = spawnMob(game, 'gato_vira_lata', 9, 9, 2, { champion: true });
  expect(champion).toMatchObject({ maxHp: Math.round(28 * 7.3 * 1.1 * 3), speed: 2.8 * 1.15 });
  expect(champion.dmg[1]).toBeCloseTo(5 * 4.36 * 0.95 * 1.5);
  expect(champion.actor.h).toBeCloseTo(1.5 * 1.12);
  // On the hero's side the difficulty doesn't count: level 2 gives 28 * 1.3 = 36.4, rounded to 36.
  expect(spawnMob(game, 'gato_vira_lata', 9, 9, 2, { faction: 0 })).toMatchObject({ lvl: 2, kind: 'ally', maxHp: 36 });
});

test('nobody comes into the world where he could not leave', () => {
  const game = testGame({ map: ['....#', '....#', '#####'] });
  // So close to the walls that he would not fit; he has to be moved a little.
  const mob = spawnMob(game, 'gato_vira_lata', 3.45, 1.45, 1);
  expect(game.grid.fits(mob.x, mob.z)).toBe(true);
});

test('the valley fills with packs of their regions, away from towns, travel points and the hero', () => {
  const game = testGame({ id: 'vale', map: meadow });
  const hero = addHero(game, 60, 60);
  game.waypoints.push({ name: 'Coreto', x: 60, z: 20 });
  spawnAll(game);
  const { bosses, zones } = game.design;
  for (const zone of zones) {
    const mobs = game.units.filter(unit => unit.zone === zone.id);
    expect(mobs).toHaveLength(zone.count ?? 0);
    for (const mob of mobs) {
      // Middles keep 2 inside the region's edges and members stray at most 2 on each axis.
      expect(isInRect(zone, mob.x, mob.z, 0.5)).toBe(true);
      expect(zone.mobs?.map(([id]) => id)).toContain(mob.mobId);
      expect([0, 1, 2]).toContain(mob.lvl - zone.level);
      // The gap of 12 is for the pack's middle. A member may be 2 off on both axes, about 2.83 in
      // all, hence the 3 taken off here and below.
      expect(mob.dist(hero)).toBeGreaterThan(12 - 3);
      expect(mob.dist({ x: 60, z: 20 })).toBeGreaterThan(6 - 3);
    }
  }
  expect(game.units.filter(({ boss }) => boss).map(({ mobId }) => mobId)).toEqual(bosses.map(({ mob }) => mob));
});

test('champions come in twos and threes', () => {
  const game = testGame({ id: 'vale', map: meadow });
  addHero(game, 0, 0);
  const zone = game.design.zones[2];
  // 0.1 lies below the champion chance of 0.12, and gives the smallest pack, two. Every roll is
  // the same, so both get the same spot.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.1);
  if (zone) fillZone(game, zone, 2);
  random.mockRestore();
  // The hero is the first unit and is left out.
  expect(game.units.slice(1).map(({ champion }) => champion)).toEqual([true, true]);
});

test('whoever leaves the village meets a few at a time, and nobody who is too strong for him', () => {
  const game = testGame({ id: 'vale', map: meadow });
  addHero(game, 20, 60);
  // Seeded, so the same valley comes at each run.
  const random = vi.spyOn(Math, 'random').mockImplementation(mulberry32(5));
  spawnAll(game);
  random.mockRestore();
  const cats = game.units.filter(({ zone }) => zone === 'trigal');
  const first = cats.filter(({ x }) => x < 50);
  expect(first.length).toBeGreaterThan(5);
  // Near a safe region there are no champions and no added levels, so the cats keep the region's
  // own level.
  expect(first.filter(({ champion, lvl }) => champion || lvl > 1)).toEqual([]);
  // They turn on him together with those who are so near.
  const crowds = cats.map(cat => cats.filter(other => other.dist(cat) < 4).length);
  // Each cat counts itself too, so at most six stand together.
  expect(Math.max(...crowds)).toBeLessThan(7);
});

test('in training monsters come when they are called, and go without leaving a blow behind', () => {
  const game = testGame({ cfg: { mode: 'treino' } });
  const hero = addHero(game, 15, 15, 'arqueira', { level: 6 });
  game.fixedMobs.push({ id: 'boneco', x: 3, z: 3 }, { id: 'ninguem', x: 5, z: 5 });
  // In training only the fixed ones come, and `ninguem` is passed over because the design has no
  // such monster.
  spawnAll(game);
  const [, dummy] = game.units;
  spawnNear(game, 'barao', 2);
  const called = game.units.filter(({ zone }) => zone === 'test');
  // They take the hero's level. Nobody asked for bosses: that comes from the monster's own
  // definition.
  expect(called.map(({ boss, lvl }) => [boss, lvl])).toEqual([
    [true, 6],
    [true, 6],
  ]);
  clearEnemies(game);
  expect(game.units).toEqual([hero, dummy]);
  // Gone from the list, but marked dead for whoever still holds them.
  expect(called.every(({ dead }: RpgUnit) => dead)).toBe(true);
  respawnFixed(game);
  expect(game.units.map(({ mobId }) => mobId)).toEqual(['', 'boneco']);
  // A new unit of the same kind, not the old one put back.
  expect(game.units).not.toContain(dummy);
});
