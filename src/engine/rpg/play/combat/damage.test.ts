/*
 * Checks the whole way of a hit: the roll of a skill, what armour, curses and elements make of it,
 * and what follows when somebody falls. Fights are real games from openFight, with foes put beside
 * the hero and time moved on by play. Loot and quests are mocked, so that their calls can be
 * counted and put in order. Chance is pinned where a number depends on it, and afterEach gives it
 * back.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { RpgGame } from '../game';
import { dropLoot } from '../loot/drops';
import { questEvent } from '../quests/quests';
import type { DamageRoll, RpgUnit } from '../unit';
import { dps, hitBy, hurt, kill, skillDamage } from './damage';
import { addFoe, evenChances, life, openFight, play } from './testFight';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../loot/drops');
vi.mock('../quests/quests');
// Restoring takes the spies off Math.random; clearing empties the call counts of the mocked
// modules, which would otherwise run on into the next test.
afterEach(() => {
  vi.restoreAllMocks();
  vi.clearAllMocks();
});

// Rank 3 adds 40% to the skill's own 4 but not to the weapon: (5.6 + 10) × 1.5 × 0.5 = 11.7. The
// share against the undead comes from the stats for physical skills and from the element for
// 'martelo'.
test.each<[skill: string, rank: number, mult: number, crit: number, roll: DamageRoll]>([
  // (3 to 5) + the weapon's 10, and half of that for the hero's strength.
  ['espadada', 1, 1, 0, { dmg: 21, crit: false, undead: 0.2 }],
  ['espadada', 3, 0.5, 0, { dmg: 11.7, crit: false, undead: 0.2 }],
  ['espadada', 1, 1, 1, { dmg: 33.6, crit: true, undead: 0.2 }],
  // What isn't learnt strikes as with the first rank.
  ['martelo', 0, 1, 0, { dmg: 28.5, crit: false, undead: 0.6 }],
  ['cambalhota', 1, 1, 0, { dmg: 31.5, crit: false, undead: 0 }],
  ['grito', 1, 1, 0, { dmg: 0, crit: false, undead: 0 }],
])('%s of rank %i rolls what it should', (skill, rank, mult, crit, roll) => {
  const { game } = openFight();
  Object.assign(game.stats, { dmgPct: 0.5, undead: 0.2, crit });
  Object.assign(game.hero?.ranks ?? {}, { [skill]: rank });
  evenChances();
  const { dmg, ...rest } = skillDamage(game, skill, mult);
  // Rounded, because products such as 1.6 × 21 needn't come out exact in floating point.
  expect({ dmg: Number(dmg.toFixed(6)), ...rest }).toEqual(roll);
});

test.each<[what: string, el: 'fisico' | 'fogo', foe: object, roll: object, lost: number]>([
  ['armour', 'fisico', { armor: 30 }, {}, 8],
  ['no armour against fire', 'fogo', { armor: 30 }, {}, 10],
  ['a curse', 'fogo', { curse: { t: 1, amp: 0.5 } }, {}, 15],
  ['a curse that is over', 'fogo', { curse: { t: 0, amp: 0.5 } }, {}, 10],
  ['what is no undead', 'fogo', {}, { undead: 0.6 }, 10],
  ['a lot of armour', 'fisico', { armor: 1e9 }, {}, 1],
])('a hit of 10 counts %s', (_, el, fields, roll, lost) => {
  const { game } = openFight();
  // The level weighs in the armour: 30 / (30 + 60 + 8 × 5) takes about 23%, so 10 becomes 7.69 and
  // is rounded to 8. Even endless armour lets 1 through.
  Object.assign(game.hero ?? {}, { level: 5 });
  const foe = addFoe(game, 16, 15, 'gato_vira_lata', fields);
  evenChances();
  hitBy(game, foe, { dmg: 10, crit: false, ...roll }, el);
  expect([life - foe.hp, game.popups.map(({ text }) => text)]).toEqual([lost, [`${lost}`]]);
});

test('a blow is felt: both pictures stand still, and who is struck leans away', () => {
  const { game, hero } = openFight();
  const foe = addFoe(game, 16, 15);
  // The hero is named as the source here, since impact gets only a named one and couldn't hold his
  // picture otherwise.
  hitBy(game, foe, { dmg: 10, crit: true }, 'fisico', hero);
  expect([foe.actor.hold, hero.actor.hold, foe.actor.flash]).toEqual([0.08, 0.08, 1]);
  // The foe stands at x = 16 and the hero at 15, so away from him is +x.
  expect(foe.actor.lean).toMatchObject({ x: 1, z: 0 });
  expect(game.popups).toMatchObject([{ color: '#ffd84a', big: true }]);
  expect([foe.target, foe.aggro]).toEqual([hero, true]);
});

test('holy skills hurt the undead, and life is won by hits', () => {
  const { game, hero } = openFight();
  const foe = addFoe(game, 16, 15, 'gato_esqueleto');
  game.hp = 5;
  game.stats.leech = 0.5;
  hitBy(game, foe, { dmg: 10, crit: false, undead: 0.6 }, 'sagrado');
  // 10 × 1.6 = 16 against the undead, and half of that is won as life: 5 + 8 = 13.
  expect([life - foe.hp, game.hp]).toEqual([16, 13]);
  hurt(game, hero, 1000, 'fogo', foe);
  // The hero has fallen by now. His hit still lands, but must not lift him above 0.
  hitBy(game, foe, { dmg: 10, crit: false }, 'sagrado');
  expect(game.hp).toBe(0);
});

test('fire burns on, poison lasts, frost slows, and all of it shows', () => {
  const { game } = openFight();
  const foes = [15, 16, 17].map(z => addFoe(game, 16, z));
  const [burnt, poisoned, frozen] = foes as [RpgUnit, RpgUnit, RpgUnit];
  // Just below the 0.3 under which fire sets alight, so each fire hit does.
  vi.spyOn(Math, 'random').mockReturnValue(0.29);
  for (const _ of [1, 2]) {
    hitBy(game, burnt, { dmg: 100, crit: false }, 'fogo');
    hitBy(game, poisoned, { dmg: 100, crit: false }, 'veneno');
  }
  // A weak dose would bring only 2 a second. It renews the 3 seconds but leaves the stronger 20 in
  // place.
  hitBy(game, poisoned, { dmg: 10, crit: false }, 'veneno');
  hitBy(game, frozen, { dmg: 100, crit: false }, 'gelo');
  play(game, 0.1);
  expect(foes.map(({ actor, slowShare }) => [actor.tint, slowShare])).toEqual([
    ['#ffffff', 0],
    ['#b0ff90', 0],
    ['#a0d8ff', 0.3],
  ]);
  play(game, 4);
  const losses = foes.map(({ hp }) => life - hp);
  // Two hits of 100 and a single burn of 15 a second for 2 seconds: a second burn replaces the
  // first. A precision of −0.5 allows about 1.6 either way, for what the frames cut off.
  expect(losses[0]).toBeCloseTo(200 + 15 * 2, -0.5);
  expect(losses[1]).toBeCloseTo(210 + 20 * 3, -0.5);
  expect([losses[2], frozen.slowShare, poisoned.actor.tint]).toEqual([100, 0, '#ffffff']);
});

test('a dummy never falls', () => {
  const { game } = openFight();
  const dummy = addFoe(game, 16, 15, 'boneco', { hp: 5 });
  hitBy(game, dummy, { dmg: 50, crit: false }, 'veneno');
  // The hit of 50 stops at 1 life, and special starts the 3 seconds until the dummy is whole
  // again. The poison may not finish it either.
  expect([dummy.hp, dummy.special, dummy.actor.anim]).toEqual([1, 3, 'fight']);
  play(game, 1);
  expect([dummy.hp, dummy.dead]).toEqual([1, false]);
});

test.each<[what: string, el: 'fisico' | 'veneno', change: (game: RpgGame) => void, lost: number, then: string]>([
  // 20 × (1 − 64 / (64 + 40 + 12 × 2))
  ['armour', 'fisico', ({ stats }) => Object.assign(stats, { armor: 64 }), 10, 'dead'],
  ['poison', 'veneno', ({ stats }) => Object.assign(stats, { armor: 64 }), 20, 'dead'],
  ['a dodge', 'fisico', game => Object.assign(game, { dodgeTime: 0.1 }), 0, 'play'],
  ['a story', 'fisico', game => Object.assign(game, { phase: 'story' }), 0, 'story'],
  ['a god', 'fisico', ({ cheat }) => Object.assign(cheat, { god: true }), 20, 'play'],
])('the hero is hit for 20 through %s', (_, el, change, lost, then) => {
  // The foe's level 2 is the 2 in the sum above: the higher the attacker's level, the less armour
  // helps.
  const { game, hero } = openFight();
  const foe = addFoe(game, 16, 15, 'sapo_boi', { lvl: 2 });
  game.hp = 50;
  game.potionHeal.t = 1;
  change(game);
  hurt(game, hero, 20, el, foe);
  // A hit that is kept off leaves no trace at all: no number and no resource. One that lands gives
  // 2 of the resource, whatever its size.
  expect([50 - game.hp, game.popups.length, game.res]).toEqual(lost > 0 ? [lost, 1, 2] : [0, 0, 0]);
  expect(game.potionHeal.t).toBe(el === 'veneno' ? 0 : 1);
  // Far more than he has, even after armour. The dodge and the story still keep it off, and the
  // god stays at 1 life.
  hurt(game, hero, 1000, el, foe);
  expect(game.phase).toBe(then);
});

test('the hero falls, and is asked a moment later', () => {
  const { game, hero } = openFight();
  Object.assign(game.whirl, { t: 1, skill: game.design.skills.redemoinho });
  hurt(game, hero, 1000, 'fogo');
  // The second blow finds him dead, so deaths stays at 1.
  hurt(game, hero, 1000, 'fogo');
  expect([game.phase, game.hp, hero.dead, hero.actor.anim]).toEqual(['dead', 0, true, 'death']);
  expect([game.whirl.t, game.hero?.deaths]).toEqual([0, 1]);
  expect(game.host.loop).toHaveBeenLastCalledWith('rpg-whirl');
  // Not yet after 1.3 seconds, but by 1.5, and just once.
  play(game, 1.3);
  expect(game.ui.openDeath).not.toHaveBeenCalled();
  play(game, 0.2);
  expect(game.ui.openDeath).toHaveBeenCalledOnce();
});

// Five levels above the monster still bring the full 8; the sixth takes the first point off, and
// far above it 1 is left.
test.each([
  ['of his level', 1, 1, {}, 8],
  ['five below', 6, 1, {}, 8],
  ['six below', 7, 1, {}, 7],
  ['far below', 20, 1, {}, 1],
  ['a strong one', 3, 3, { champion: true }, 35],
])('a monster %s teaches the hero', (_, level, lvl, fields, xp) => {
  const { game } = openFight();
  Object.assign(game.hero ?? {}, { level });
  kill(game, addFoe(game, 16, 15, 'gato_vira_lata', { lvl, ...fields }));
  expect(game.hero?.xp).toBe(xp);
});

test('a boss leaves all that he has, in order, once, and by whomever he falls', () => {
  const { game } = openFight();
  const dungeon = game.design.dungeons?.find(({ id }) => id === 'cripta');
  Object.assign(game, { dungeon });
  const boss = addFoe(game, 16, 15, 'barao', { boss: true, hp: 30 });
  hitBy(game, boss, { dmg: 10, crit: false }, 'fisico');
  expect(game.bossNear).toBe(boss);
  // Poison finishes him instead of a blow, to show that the reward doesn't hang on hitBy.
  Object.assign(boss.poison, { t: 3, dps: 100 });
  const told: string[] = [];
  // Notes the state at the moment of each event: the kill is counted before the first, and the
  // dungeon is done only by the second.
  vi.mocked(questEvent).mockImplementation((_game, type, target) => {
    told.push(`${type} ${target} ${game.hero?.kills} ${game.hero?.dungeons?.cripta?.done}`);
  });
  vi.mocked(dropLoot).mockImplementation(() => void told.push('loot'));
  play(game, 1);
  // He is dead already, so this adds nothing to the list.
  kill(game, boss);
  expect(told).toEqual(['kill barao 1 undefined', 'boss barao 1 true', 'loot']);
  expect(game.ui.banner).toHaveBeenCalledWith('Barão Oito Vidas derrotado!', undefined, '#ffb040');
  expect([game.bossNear, boss.dead, boss.hp]).toEqual([undefined, true, 0]);
});

test('who falls on the hero’s side leaves nothing', () => {
  const { game } = openFight();
  const friend = addFoe(game, 16, 15, 'bigodes', { faction: 0, hp: 10 });
  hurt(game, friend, 10, 'fogo');
  // Friends take 0.8 of a hit: 10 − 8 = 2.
  expect(friend.hp).toBe(2);
  hurt(game, friend, 10, 'fogo');
  expect([friend.dead, game.hero?.kills]).toEqual([true, 0]);
  expect(dropLoot).not.toHaveBeenCalled();
});

test('the meter counts the last five seconds', () => {
  const { game } = openFight();
  const foe = addFoe(game, 16, 15);
  const hit = (time: number): void => {
    game.time = time;
    hitBy(game, foe, { dmg: 30, crit: false }, 'fogo');
  };
  expect(dps(game)).toBe(0);
  hit(1);
  expect(dps(game)).toBe(30);
  hit(3);
  hit(4);
  // Hits at 1, 3 and 4 make 90 over the 3 seconds since the oldest.
  expect(dps(game)).toBe(30);
  game.time = 7;
  // At 7 the hit at 1 is more than five seconds old and drops out: 60 over 4 seconds. The total
  // keeps all 90.
  expect([dps(game), game.damageTotal]).toEqual([15, 90]);
});
