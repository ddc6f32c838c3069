/*
 * Checks the gate before a skill and the price behind it, on a real game from openFight with the
 * test design. Each test changes the state that castSkill reads, such as ranks, resource,
 * cooldowns or cheats, then casts and looks at what was spent, where the hero faces and what
 * became of his order. No time passes between casts, so cooldowns stay just as the cast left them.
 */
import { expect, test, vi } from 'vitest';
import type { RpgGame } from '../game';
import { castSkill } from './castSkill';
import { addFoe, openFight } from './testFight';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

// The last two numbers count toasts and denials over three casts in a row. The toast for an
// unlearnt skill comes each time, while a denial sets a pause of its own and so comes once.
// 'constructor' is there because a plain lookup would find it on any object.
test.each<[why: string, skill: string, change: (game: RpgGame) => void, toasts: number, denials: number]>([
  ['isn’t known', 'constructor', () => {}, 0, 0],
  ['isn’t learnt', 'grito', () => {}, 3, 0],
  ['isn’t ready', 'redemoinho', ({ cooldowns }) => Object.assign(cooldowns, { redemoinho: 0.1 }), 0, 0],
  ['costs too much', 'redemoinho', game => Object.assign(game, { res: 29 }), 0, 1],
  ['comes from who has fallen', 'redemoinho', ({ heroUnit }) => Object.assign(heroUnit ?? {}, { dead: true }), 0, 0],
  ['comes from who is stunned', 'redemoinho', ({ heroUnit }) => Object.assign(heroUnit ?? {}, { stun: 0.1 }), 0, 0],
  ['comes from who strikes', 'redemoinho', ({ heroUnit }) => Object.assign(heroUnit ?? {}, { windup: 0.1 }), 0, 0],
  ['is wanted in a story', 'redemoinho', game => Object.assign(game, { phase: 'story' }), 0, 0],
])('a skill that %s is refused', (_, skill, change, toasts, denials) => {
  const { game } = openFight();
  Object.assign(game.hero?.ranks ?? {}, { redemoinho: 1 });
  game.res = 50;
  // Comes after the rank and the 50 are set, so that a row can overrule them: 29 is one short of
  // the cost of 30.
  change(game);
  const { res } = game;
  for (let frames = 3; frames > 0; frames--) expect(castSkill(game, skill, { x: 1, z: 1 })).toBe(false);
  expect([game.res, game.whirl.t, game.heroUnit?.actor.anim]).toEqual([res, 0, 'idle']);
  expect(vi.mocked(game.host.toast)).toHaveBeenCalledTimes(toasts);
  expect(vi.mocked(game.ui.flashRes)).toHaveBeenCalledTimes(denials);
  expect(vi.mocked(game.host.sfx)).toHaveBeenCalledTimes(denials);
});

test('a cast is paid for, and only the usual attack gains by quick hands', () => {
  const { game, hero } = openFight();
  Object.assign(game.hero?.ranks ?? {}, { redemoinho: 1 });
  game.stats.ias = 0.5;
  game.res = 50;
  game.control.order = { type: 'move', x: 1, z: 1 };
  hero.path = [{ x: 1, z: 1 }];
  expect(castSkill(game, 'espadada', { x: 15, z: 9 })).toBe(true);
  // The usual attack's 0.45 seconds are divided by 1 + ias. The move order and the path are
  // dropped, or the hero would walk off.
  expect([game.cooldowns.espadada, game.control.order, hero.path]).toEqual([0.45 / 1.5, undefined, []]);
  expect([hero.actor.facing, hero.actor.anim]).toEqual([{ x: 0, z: -1 }, 'fight']);
  // A windup above 0 would have the next cast refused.
  hero.windup = 0;
  expect(castSkill(game, 'redemoinho')).toBe(true);
  // Still the full 2.5 seconds in spite of ias, and 50 − 30 of the resource.
  expect([game.cooldowns.redemoinho, game.res]).toEqual([2.5, 20]);
});

test('in training nothing has to cost, nor to rest', () => {
  const { game } = openFight();
  Object.assign(game.hero?.ranks ?? {}, { redemoinho: 1 });
  Object.assign(game.cheat, { infRes: true, noCd: true });
  // The resource stays at 0 rather than falling to −30, and a short rest of 0.08 seconds is left
  // even without cooldowns.
  expect([castSkill(game, 'redemoinho'), game.res, game.cooldowns.redemoinho]).toEqual([true, 0, 0.08]);
});

test('without an aim it goes to the nearest one, and an attack that was ordered goes on', () => {
  const { game, hero } = openFight();
  const unit = addFoe(game, 15, 17);
  game.control.order = { type: 'attack', x: 15, z: 17, unit };
  castSkill(game, 'espadada');
  // Unlike the move order above, an attack order outlives the cast.
  expect([hero.actor.facing, game.control.order]).toEqual([
    { x: 0, z: 1 },
    { type: 'attack', x: 15, z: 17, unit },
  ]);
});
