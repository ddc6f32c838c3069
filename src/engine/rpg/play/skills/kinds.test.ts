/*
 * Casts skills in a small fight and checks what is left of it: lost life, places, stuns, cooldowns
 * and the hero's resource. `learn` writes a skill into the design and into the hero's ranks,
 * `addFoe` sets up the targets, and `castSkill` starts it. Much happens only later, so `play` must
 * let the game run before the results are read. The design and the spawning are mocked.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Skill } from '../../data/design';
import { castSkill } from '../combat/castSkill';
import { addFoe, evenChances, life, openFight, play } from '../combat/testFight';
import type { RpgGame } from '../game';
import { refreshStats } from '../heroState';
import { RpgUnit } from '../unit';
import type { SpawnOptions } from '../world/spawn';

// Vitest lifts this above the imports, so the game's modules already get the test design. That is
// why the factory imports its helper itself.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// Sets only what is given here. `RpgUnit` is touched when a mob is spawned, not when the factory
// runs, so the lifted mock doesn't need it too early.
vi.mock('../world/spawn', () => ({
  spawnMob: ({ design, units }: RpgGame, mobId: string, x: number, z: number, lvl: number, options: SpawnOptions) => {
    const unit = new RpgUnit('ally', 0, { mobId, def: design.monsters[mobId], sheet: '', h: 1 });
    units.push(Object.assign(unit, { x, z, lvl, life: options.life ?? 0 }));
    return unit;
  },
}));
// Takes back the spies on the grid, so that one test's walls don't stand in the next.
afterEach(() => void vi.restoreAllMocks());

/** Learns a skill that strikes for 10, without any chance. */
function learn(game: RpgGame, skill: Partial<Skill>, rank = 1, id = 'prova'): void {
  // The given fields come last, so a test can replace the damage as well.
  Object.assign(game.design.skills, { [id]: { name: id, dmg: [10, 10], ...skill } });
  Object.assign(game.hero?.ranks ?? {}, { [id]: rank });
}

/** One behind the hero, six before him. */
const row = [-1, 1, 2, 3, 4, 5, 6];

// Read `lost` against `row`: first the foe one block behind, then those 1 to 6 blocks ahead. The
// numbers are rounded: the chain's 10, 9 and 7 are 10, 8.5 and 7.225.
test.each<[skill: Partial<Skill>, aim: number, lost: number[]]>([
  [{ kind: 'melee' }, 1, [0, 10, 10, 0, 0, 0, 0]],
  [{ kind: 'melee', arc: 360, range: 1 }, 1, [10, 10, 0, 0, 0, 0, 0]],
  [{ kind: 'projectile' }, 5, [0, 10, 0, 0, 0, 0, 0]],
  [{ kind: 'projectile', arrow: true, pierce: true, range: 4 }, 1, [0, 10, 10, 10, 10, 0, 0]],
  // Each jump is weaker by 15 %.
  [{ kind: 'chain', jumps: 2, radius: 1.2 }, 9, [0, 10, 9, 7, 0, 0, 0]],
  [{ kind: 'nova', radius: 2 }, 1, [10, 10, 10, 0, 0, 0, 0]],
  // Whoever stands in the way is struck less hard, and not again at its end.
  [{ kind: 'dash', range: 3, radius: 2 }, 9, [0, 7, 7, 7, 7, 10, 0]],
  [{ kind: 'dash', range: 3, radius: 1 }, 1, [0, 7, 7, 0, 0, 0, 0]],
  [{ kind: 'blink' }, 3, [0, 0, 0, 0, 0, 0, 0]],
  // 10, then 8 times 5 of the burning ground.
  [{ kind: 'meteor', radius: 1 }, 4, [0, 0, 0, 50, 50, 50, 0]],
  // Twice 10, then 2 a second for 3.5 seconds.
  [{ kind: 'cloud', radius: 1, dur: 1 }, 4, [0, 0, 0, 27, 27, 27, 0]],
  [{ kind: 'buff' }, 1, [0, 0, 0, 0, 0, 0, 0]],
  [{ kind: 'curse' }, 1, [0, 0, 0, 0, 0, 0, 0]],
  // Two rounds, each with what the whirl itself brings: 4, and 7 of the weapon.
  [{ kind: 'whirl', dur: 0.5, radius: 1 }, 1, [22, 22, 0, 0, 0, 0, 0]],
  // One strikes before the hero, one behind him, with the hammer's own 11 and 8 of the weapon.
  [{ kind: 'hammer', dur: 0.8, radius: 0.6 }, 1, [19, 19, 0, 0, 0, 0, 0]],
  [{ kind: 'roll' }, 1, [10, 10, 10, 0, 0, 0, 0]],
  [{ kind: 'rain', radius: 1, dur: 0.5 }, 4, [0, 0, 0, 20, 20, 20, 0]],
])('%o at %i blocks', (skill, aim, lost) => {
  const { game, hero } = openFight();
  learn(game, skill);
  const foes = row.map(x => addFoe(game, hero.x + x, hero.z));
  evenChances();
  expect(castSkill(game, 'prova', { x: hero.x + aim, z: hero.z })).toBe(true);
  // Six seconds outlast the longest of them, the meteor with 1 of delay and 4 of fire.
  play(game, 6);
  expect(foes.map(({ hp }) => Math.round(life - hp))).toEqual(lost);
  // Nothing may stay behind. The trap of `roll` could lie for 8 seconds, so the empty list also
  // shows that it is gone once it has struck.
  expect([game.projectiles, game.areas, game.waits]).toEqual([[], [], []]);
});

test('a blow comes a moment after the press, and not from who has fallen meanwhile', () => {
  const { game, hero } = openFight();
  const foe = addFoe(game, 16, 15);
  castSkill(game, 'espadada', foe);
  // The blow falls after 0.12 seconds: not yet at 0.1, but by 0.15. A second press in between is
  // refused.
  play(game, 0.1);
  expect([foe.hp, castSkill(game, 'espadada', foe)]).toEqual([life, false]);
  play(game, 0.05);
  expect(foe.hp).toBeLessThan(life);
  // It is pushed back, and its blow fills the courage: 6 for one struck, and 3.
  expect([foe.x, game.res]).toEqual([16.25, 9]);

  const { hp } = foe;
  // Without this the cooldown could refuse the second press, and the test would pass for the wrong
  // reason.
  game.cooldowns.espadada = 0;
  castSkill(game, 'espadada', foe);
  hero.dead = true;
  play(game, 1);
  expect(foe.hp).toBe(hp);
});

test('a blow at one who has fallen meanwhile does nothing', () => {
  const { game } = openFight();
  const foe = addFoe(game, 16, 15);
  castSkill(game, 'espadada', foe);
  // He falls between press and strike. `melee` gathers its targets only when the blow lands, so
  // there is no hit, no popup and no gain.
  Object.assign(foe, { dead: true, hp: 0 });
  play(game, 1);
  expect([foe.hp, game.popups, game.res]).toEqual([0, [], 0]);
});

test.each([
  [1, 1],
  [2, 1],
  [3, 3],
  [4, 3],
  [5, 5],
])('a fan of rank %i has %i arrows', (rank, arrows) => {
  const { game } = openFight('arqueira');
  // The id matters: `shots` adds arrows by rank for `multiflecha` alone. From a count of 1, rank 4
  // gives 1 + 2 × 1 = 3.
  learn(game, { ...game.design.skills.multiflecha, count: 1, cost: 0 }, rank, 'multiflecha');
  castSkill(game, 'multiflecha', { x: 20, z: 15 });
  const angles = game.projectiles.map(({ vx, vz }) => Math.round((Math.atan2(vz, vx) * 180) / Math.PI));
  expect(angles).toHaveLength(arrows);
  // More arrows make the fan denser, not wider: the outer two keep their angles.
  expect([angles[0], angles.at(-1)]).toEqual(arrows === 1 ? [0, 0] : [-17, 17]);
});

test('a dash ends at a wall, and a leap before it', () => {
  const { game, hero } = openFight();
  // Nobody can stand from x = 17 on, while shots pass up to 17.3. The dash goes from 15 in steps
  // of 0.25, so 16.75 is its last free place.
  vi.spyOn(game.grid, 'fits').mockImplementation(x => x < 17);
  vi.spyOn(game.grid, 'blocksShot').mockImplementation(x => x > 17.3);
  learn(game, { kind: 'dash', radius: 1.6 });
  learn(game, { kind: 'blink' }, 1, 'salto');
  const foe = addFoe(game, 18.5, 15);
  castSkill(game, 'prova', { x: 25, z: 15 });
  play(game, 1);
  expect([hero.x, foe.hp < life, foe.stun > 0]).toEqual([16.75, true, true]);
  // From 12 the leap first tries 8 blocks, then 0.3 less each time until he fits, hence bounds
  // instead of one exact place.
  hero.x = 12;
  castSkill(game, 'salto', { x: 25, z: 15 });
  expect(hero.x).toBeGreaterThan(16);
  expect(hero.x).toBeLessThan(17);
});

test('a shout stuns those near, and makes the hero strong', () => {
  const { game } = openFight();
  const [near, far] = [addFoe(game, 17, 15), addFoe(game, 21, 15)];
  learn(game, { kind: 'buff', stun: 0.8, dur: 5, buff: { dmg: 0.4, armor: 1 } }, 3);
  // Brings the stats up to date before the cast, as the base for the comparison below.
  refreshStats(game);
  const { armor, dmgPct } = game.stats;
  castSkill(game, 'prova', near);
  expect([near.stun, far.stun, game.buff.t]).toEqual([0.8, 0, 6.5]);
  expect(game.stats.dmgPct).toBeCloseTo(dmgPct + 0.4 * 1.2);
  expect(Math.abs(game.stats.armor - 2 * armor)).toBeLessThanOrEqual(1);
});

test('nothing else goes while the hero whirls, and each turn sounds a little higher', () => {
  const { game, hero } = openFight();
  learn(game, { kind: 'whirl', dur: 1 });
  learn(game, { kind: 'nova', cost: 5 }, 1, 'gelo');
  // More than enough for the cost of 5, so the refusal below can only come from the whirl. It
  // takes nothing and starts no cooldown.
  game.res = 50;
  castSkill(game, 'prova', { x: 20, z: 15 });
  play(game, 0.5);
  expect([castSkill(game, 'gelo'), game.res, game.cooldowns.gelo]).toEqual([false, 50, undefined]);
  expect(hero.actor.anim).toBe('fight');
  play(game, 0.7);
  const tones = vi
    .mocked(game.host.sfx)
    .mock.calls.filter(([id]) => id === 'rpg_hit')
    .map(([, o]) => o?.pitch ?? 0);
  // At rank 1 the whirl lasts 1.1 seconds. At 18 radians a second that is 3.15 turns, counted as
  // 4, and each drop of the count sounds once.
  expect(tones).toHaveLength(4);
  // Compares with a copy, since `sort` changes the array it is called on.
  expect(tones).toEqual([...tones].sort((a, b) => a - b));
  expect(game.host.loop).toHaveBeenLastCalledWith('rpg-whirl');
  // He sways, and can go on at once.
  expect([hero.actor.lean.t > 0, castSkill(game, 'gelo')]).toEqual([true, true]);
});

test('the fallen rise for the hero, only so many at once', () => {
  const { game } = openFight();
  learn(game, { kind: 'raise', cost: 10, cd: 3 }, 2);
  game.res = 30;
  const here = { x: 16, z: 15 };
  addFoe(game, 16, 15, 'boneco', { dead: true });
  addFoe(game, 16, 15, 'barao', { dead: true, boss: true });
  addFoe(game, 16, 15, 'gato_molhado', { dead: true, deadTime: 13 });
  addFoe(game, 16, 15, 'gato_molhado');
  // None of the four will do, among them a boss, one dead for 13 seconds and one still alive. A
  // failed cast costs nothing.
  expect([castSkill(game, 'prova', here), game.res, game.cooldowns.prova]).toEqual([false, 30, 0]);
  expect(game.host.toast).toHaveBeenCalledWith('Nenhum corpo por perto para erguer', '#c0a0ff');
  for (const x of [14, 16, 18, 17]) addFoe(game, x, 15, 'gato_vira_lata', { dead: true, name: `gato ${x}` });
  for (let left = 4; left > 0; left--) {
    game.res = 30;
    game.cooldowns.prova = 0;
    expect([castSkill(game, 'prova', here), game.res, game.cooldowns.prova]).toEqual([true, 20, 3]);
  }
  const risen = game.units.filter(({ raised }) => raised);
  // They rise by their distance from x = 16; 14 and 18 are equally far, and 14 was added first.
  // Three stand at rank 2, so the fourth costs the oldest its place.
  expect(risen.map(({ dead, name }) => `${name} ${dead}`)).toEqual([
    'gato 16 true',
    'gato 17 false',
    'gato 14 false',
    'gato 18 false',
  ]);
});

test('a new call sends all but the last of the old ones home', () => {
  const { game } = openFight();
  learn(game, { kind: 'summon', mob: 'gato_molhado', count: 2 }, 4);
  const wild = addFoe(game, 20, 15, 'gato_molhado');
  castSkill(game, 'prova', wild);
  castSkill(game, 'prova', wild);
  // The faction keeps the wild one of the same kind out of the count.
  const called = game.units.filter(({ mobId, faction }) => mobId === 'gato_molhado' && faction === 0);
  // Each call brings three at this rank. Of the first three only the last stays, beside the three
  // new ones.
  expect(called.map(({ dead }) => dead)).toEqual([true, true, false, false, false, false]);
  // 36 × (1 + 0.2) × (1 + 0.75 + 5 / 100)
  expect([called[0]?.maxHp, called[0]?.life, wild.dead]).toEqual([78, 48, false]);
});
