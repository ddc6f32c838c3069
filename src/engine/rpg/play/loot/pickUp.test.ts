/*
 * Runs the pick-up code on a test game whose hero stands at (5, 5) with 10 gold, 6 life and 8
 * energy potions in the belt, made anew before each test. Loot is laid half a step from him and
 * marked as landed, then fetched either by one frame of updateLoot or by a direct pickUp, as a
 * click would do. Results are read from the running game and, where saving matters, from the
 * stored hero. Bag, quest counting, dropping, gathering and the return of what was left lying are
 * covered with the real modules; the design data and Math.random are replaced.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadHeroes, newHero, type RpgHero } from '../../data/heroes';
import { makeBaseItem, makeConsumable, makeUniqueItem } from '../../data/items';
import { setRpgPref } from '../../data/prefs';
import type { GatherNode, RpgGame } from '../game';
import { saveNow } from '../saving';
import { addHero, testGame } from '../testGame';
import { addToInv, bringCount, dropItem, takeItems } from './bag';
import { addLoot, hopTime } from './drops';
import { layGround } from './ground';
import { gather, pickUp, updateLoot, updateNodes } from './pickUp';

// Vitest lifts this call above the imports, so the modules imported above already see the test
// design. The real module comes in as "whole" and is handed on to withDesign.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

let game: RpgGame;
// The belt counts are chosen for the tests below: a kind fills up at 8, so two more life potions
// fit and no energy potion does.
beforeEach(() => {
  game = testGame();
  addHero(game, 5, 5, 'cavaleiro', { belt: { hp: 6, mp: 8 }, gold: 10 });
});
// The autoGold setting lives outside the game object, so a test that turns it off would otherwise
// change the tests after it.
afterEach(() => {
  setRpgPref('autoGold', true);
  vi.restoreAllMocks();
});

/** Something that has come to lie at his feet. */
function lay(what: Parameters<typeof addLoot>[2], x = 5.5): void {
  // Loot is passed over by updateLoot while its t is below hopTime; setting t by hand skips the
  // hop without running any frames.
  addLoot(game, { x, z: 5 }, what);
  Object.assign(game.loot.at(-1) ?? {}, { t: hopTime });
}

/** The hero as a reload would find him. */
function kept(): RpgHero | undefined {
  // Undefined until something has saved this hero, so a test that reads from here also proves that
  // saving took place.
  return loadHeroes().find(({ id }) => id === game.hero?.id);
}

/**
 * Overwrites every cell, whatever was in it. Each splice swaps one entry for one, so the bag keeps
 * its length while its keys are being walked.
 */
function fillBag(): void {
  for (const cell of game.hero?.inv.keys() ?? []) game.hero?.inv.splice(cell, 1, makeBaseItem('dedal'));
}

// The hero stands at x 5 and reaches less than 1: 5.5 is near enough, 6.01 is 1.01 away. Of
// things, only potions with room in the belt and what a quest collects come along; the rest waits
// for a click.
test.each<[what: string, found: Parameters<typeof addLoot>[2], x: number, comes: boolean]>([
  ['gold', { gold: 7 }, 5.5, true],
  ['gold a step away', { gold: 7 }, 6.01, false],
  ['a potion with room in the belt', { item: makeConsumable('pocao_vida') }, 5.5, true],
  ['a potion without', { item: makeConsumable('pocao_mana') }, 5.5, false],
  ['what a quest collects', { item: makeConsumable('guizo'), quest: 'guizo' }, 5.5, true],
  ['a helmet', { item: makeBaseItem('dedal') }, 5.5, false],
  ['food', { item: makeConsumable('queijo') }, 5.5, false],
])('walking over %s', (_what, found, x, comes) => {
  lay(found, x);
  updateLoot(game);
  expect(game.loot).toHaveLength(comes ? 0 : 1);
});

// The 7 gold never lands and the 5 gold has landed but autoGold is off, so both still lie there
// after the second frame. Clicking the 5 makes 10 + 5 = 15; the second order finds it gone from
// the list and must not pay twice.
test('what still hops stays, and so does gold for who wants to click it, until he does', () => {
  lay({ gold: 7 });
  Object.assign(game.loot[0] ?? {}, { t: 0.1 });
  updateLoot(game);
  expect(game.hero?.gold).toBe(10);
  setRpgPref('autoGold', false);
  lay({ gold: 5 });
  updateLoot(game);
  expect(game.loot).toHaveLength(2);
  const [, five] = game.loot;
  if (!five) throw new Error('it is gone');
  pickUp(game, five);
  // An order that comes too late.
  pickUp(game, five);
  expect([game.hero?.gold, kept()?.gold, game.popups[0]?.text]).toEqual([15, 15, '+5']);
});

// Three coins taken in one frame give about 0.9, 0.95 and 1. The set drops equal pitches, so two
// coins that sound alike make the lists differ in length and the test fail.
test('coins close together sound higher and higher', () => {
  for (let i = 0; i < 3; i++) lay({ gold: 1 });
  updateLoot(game);
  const pitches = vi.mocked(game.host.sfx).mock.calls.map(([, options]) => options?.pitch ?? 0);
  expect(pitches).toEqual([...new Set(pitches)].sort());
});

// With 6 in the belt, a stack of 5 puts 2 there and leaves 3 over. These go into the bag or, if it
// is full, stay on the ground as the rest of the same stack, so the belt's gain plus bag plus
// ground is the size of the stack.
test.each([
  // in the stack, cells free, then in belt, bag, and on the ground
  [1, true, 7, 0, 0],
  [5, true, 8, 3, 0],
  [5, false, 8, 0, 3],
])('a stack of %i potions (room in the bag: %s) fills the belt, and none is lost', (n, hasRoom, belt, bag, ground) => {
  if (!hasRoom) fillBag();
  lay({ item: makeConsumable('pocao_vida', n) });
  updateLoot(game);
  const lying = game.loot.reduce((sum, { item }) => sum + (item?.n ?? 0), 0);
  expect([game.hero?.belt.hp, bringCount(game, 'pocao_vida'), lying]).toEqual([belt, bag, ground]);
});

// The new hero already owns a scroll and three queijo: 1 + 2 scrolls make 3, and 3 + 4 queijo make
// a single stack of 7. The unique item takes the next cell and is the only one that counts for the
// achievement.
test('scrolls, things and the best of them go where they belong', () => {
  const finds = [makeConsumable('portal', 2), makeConsumable('queijo', 4), makeUniqueItem('agulhona', 3)];
  for (const item of finds) lay({ item });
  // Walks over a copy, because picking up removes entries from the list itself.
  for (const loot of [...game.loot]) pickUp(game, loot);
  expect([game.hero?.scrolls, game.hero?.inv.slice(0, 3)]).toMatchObject([3, [{ n: 7 }, { unique: 'agulhona' }, null]]);
  expect(game.host.achieve).toHaveBeenCalledExactlyOnceWith('rpg_legendary', 1, 'add');
  expect(kept()?.inv[1]?.unique).toBe('agulhona');
});

// The refused item has to stay in the loot list; removing it before the bag has taken it would
// lose it.
test('a full bag leaves it lying, and says so', () => {
  fillBag();
  lay({ item: makeBaseItem('meia') });
  for (const loot of [...game.loot]) pickUp(game, loot);
  expect(game.loot).toHaveLength(1);
  expect(game.host.toast).toHaveBeenCalledWith('Mochila cheia!', '#ff8a8a');
});

// Four things lie there when the game is saved, and two come back: the plain item has rarity 0 and
// the bell belongs to a quest, so neither is kept.
test('what is good and lies about is there again when the hero comes back', () => {
  fillBag();
  const [best, common] = [makeUniqueItem('agulhona', 3), makeBaseItem('meia')];
  for (const item of [best, common]) lay({ item });
  lay({ gold: 9 });
  lay({ item: makeConsumable('guizo'), quest: 'guizo' });
  saveNow(game);
  const back = testGame();
  back.hero = kept();
  layGround(back);
  expect(back.loot).toMatchObject([{ x: 5.5, item: best }, { gold: 9 }]);
  // What is laid out again counts as landed, so the hero can take it in the first frame.
  for (const loot of back.loot) expect(loot.t).toBeGreaterThanOrEqual(hopTime);
  // Ground is stored by level id. What lies in "vale" must not turn up here, as this test game
  // runs in a level with another id.
  back.hero = { ...newHero('Tico', 'cavaleiro'), ground: { vale: [{ x: 1, z: 1, gold: 1, item: undefined }] } };
  back.loot.length = 0;
  layGround(back);
  expect(back.loot).toEqual([]);
});

// Starting from 3, the first two bells make 4 and 5, which readies the quest. The third is removed
// from the ground too, but no longer counted, since the quest isn't active any more.
test('bells are counted until there are enough, and taken in any case', () => {
  Object.assign(game.hero?.quests ?? {}, { guizo: { s: 'active', n: 3 } });
  for (let i = 0; i < 3; i++) lay({ item: makeConsumable('guizo'), quest: 'guizo' });
  updateLoot(game);
  expect([game.hero?.quests.guizo, game.loot.length]).toEqual([{ s: 'ready', n: 5 }, 0]);
  const toasts = vi.mocked(game.host.toast).mock.calls.map(([text]) => text);
  expect(toasts).toEqual(['Guizo 4/5', 'Guizo 5/5', 'Missão cumprida: volte a falar com Rainha Coalhada']);
});

// Two meia fill the empty cells, so the third and the banana are refused, while each maca still
// finds a stack to join: 2 + 3 + 3 = 8. Taking 6 empties the earlier stack first and leaves 2 in
// the last cell.
test('the bag stacks what is alike, and gives from its first cells on', () => {
  Object.assign(game.hero ?? {}, { inv: [null, makeConsumable('maca', 2), null, makeConsumable('maca', 3)] });
  const finds = ['maca', 'meia', 'meia', 'meia', 'banana', 'maca', 'maca'];
  const found = finds.filter(id => addToInv(game, id === 'meia' ? makeBaseItem(id) : makeConsumable(id)));
  expect(found.join(' ')).toBe('maca meia meia maca maca');
  expect(bringCount(game, 'maca')).toBe(8);
  takeItems(game, 'maca', 6);
  expect(game.hero?.inv).toMatchObject([{ base: 'meia' }, null, { base: 'meia' }, { n: 2 }]);
});

// The free drop lands 0.8 ahead of him, from z 5 to 5.8. At the second place the way ahead is
// barred, so the thing gets his own position.
test('what he drops lies before him, or at his feet where a wall is', () => {
  const { heroUnit } = game;
  dropItem(game, makeBaseItem('meia'));
  Object.assign(heroUnit ?? {}, { x: 30, z: 30.1 });
  dropItem(game, makeBaseItem('meia'));
  expect(game.loot.map(({ x, z }) => [x, z])).toEqual([
    [5, 5.8],
    [30, 30.1],
  ]);
});

// A chance below 0.3 doubles the harvest: 0.29 gives two, 0.3 itself just one. The ore gives one
// even at 0, where anything else would double.
test.each([
  // chance, how many
  ['minerio', 0, 1],
  ['maca', 0.29, 2],
  ['maca', 0.3, 1],
])('gathers %s, which grows again', (item, chance, count) => {
  // Only the fields that gathering reads and writes are filled in, hence the cast.
  const node = { item, x: 6, z: 5, ready: true, t: 0 } as GatherNode;
  vi.spyOn(Math, 'random').mockReturnValue(chance);
  gather(game, node);
  // The second call finds the node not ready and must add nothing.
  gather(game, node);
  expect([bringCount(game, item), node.ready]).toEqual([count, false]);
  // Gathering takes the node directly, but regrowth walks the game's list, so the node has to be
  // in it from here on.
  game.nodes.push(node);
  // Regrowth takes between 60 and 90: after 59.9 it can't be done yet, after 59.9 + 30.1 = 90 it
  // must be.
  updateNodes(game, 59.9);
  expect(node.ready).toBe(false);
  updateNodes(game, 30.1);
  expect(node.ready).toBe(true);
  // With a full bag the harvest is refused, and the node has to stay ready for another try.
  fillBag();
  gather(game, node);
  expect(node.ready).toBe(true);
});
