/*
 * Drinks from the belt and uses things from the bag, then checks the running heal, the energy and
 * what is left of the stack. Each test gets a fresh game whose hero has two potions of life, one
 * of energy, and little life and energy.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { makeBaseItem, makeConsumable, type RpgItem } from '../../data/items';
import type { RpgGame } from '../game';
import { addHero, testGame } from '../testGame';
import { drinkPotion, useConsumable } from './consumables';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

let game: RpgGame;
beforeEach(() => {
  game = testGame();
  addHero(game, 5, 5, 'arqueira', { belt: { hp: 2, mp: 1 } });
  // Set after addHero so that these round maxima stand: a share of 0.5 is then 50 life or 40
  // energy.
  Object.assign(game.stats, { maxHp: 100, maxRes: 80 });
  Object.assign(game, { hp: 10, res: 10 });
});

test('a potion of life works for a while, and the next one begins anew', () => {
  drinkPotion(game, 'hp');
  expect(game.potionHeal).toEqual({ t: 1.5, rate: 50 / 1.5 });
  game.potionHeal.t = 0.3;
  drinkPotion(game, 'hp');
  // The time is set back to 1.5 and not added up to 1.8. Life is still 10, since drinking only
  // sets the rate.
  expect([game.potionHeal.t, game.hp]).toEqual([1.5, 10]);
  drinkPotion(game, 'hp');
  expect([game.hero?.belt.hp, vi.mocked(game.host.toast).mock.lastCall?.[0]]).toEqual([0, 'Sem poções de vida']);
});

test('a potion of energy works at once, and nobody drinks who has fallen', () => {
  game.res = 50;
  drinkPotion(game, 'mp');
  expect([game.res, game.hero?.belt.mp]).toEqual([80, 0]);
  if (game.heroUnit) game.heroUnit.dead = true;
  drinkPotion(game, 'hp');
  expect(game.hero?.belt.hp).toBe(2);
});

// Rates are life per second: queijo gives 8 for 5 seconds, 40 of 100 in all. What is refused, such
// as minerio or guizo, keeps its full count.
test.each<[item: RpgItem, left: number, after: object]>([
  [makeConsumable('queijo', 2), 1, { potionHeal: { t: 5, rate: 8 }, res: 10 }],
  [makeConsumable('sementes', 2), 1, { potionHeal: { t: 4, rate: 5 }, res: 30 }],
  [makeConsumable('banana', 1), 0, { potionHeal: { t: 0 }, res: 50 }],
  [makeConsumable('minerio', 2), 2, { res: 10 }],
  [makeConsumable('pocao_vida', 2), 1, { hero: { belt: { hp: 3, mp: 1 } } }],
  [makeConsumable('portal', 2), 1, { hero: { scrolls: 2 } }],
  [makeConsumable('guizo', 2), 2, {}],
  [makeBaseItem('meia'), 1, {}],
])('uses one of the bag: $base', (item, left, after) => {
  // The very same object must lie in the bag, as useConsumable looks for its cell by identity.
  game.hero?.inv.splice(0, 2, null, item);
  useConsumable(game, item);
  expect(game).toMatchObject(after);
  const [, cell] = game.hero?.inv ?? [];
  expect(cell ? (cell.n ?? 1) : 0).toBe(left);
});

test('a full belt takes no more potions', () => {
  const potion = makeConsumable('pocao_vida');
  Object.assign(game.hero?.belt ?? {}, { hp: 8 });
  game.hero?.inv.splice(0, 1, potion);
  useConsumable(game, potion);
  // A refused potion is not used up: the stack still counts 1.
  expect([game.hero?.belt.hp, game.hero?.inv[0]?.n]).toEqual([8, 1]);
});
