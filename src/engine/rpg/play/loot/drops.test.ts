/*
 * Lets monsters fall many times over and counts what dropLoot puts into game.loot, then checks
 * where it lands and which sounds addLoot makes. Math.random is replaced by a seeded generator
 * before each test, so the counted chances come out the same on every run. Most tests go through
 * fallen for the monster and newGame for a game with a hero, and leftBy sorts the loot of a single
 * kill.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '../../../base/chance';
import { makeConsumable, makeUniqueItem, type RpgItem } from '../../data/items';
import type { RpgGame } from '../game';
import { addHero, testGame } from '../testGame';
import { RpgUnit } from '../unit';
import { runWaits } from '../waits';
import { addLoot, dropLoot } from './drops';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(mulberry32(4));
});
afterEach(() => vi.restoreAllMocks());

function fallen(fields: Partial<RpgUnit> = {}, mobId = 'sapo_boi'): RpgUnit {
  const unit = new RpgUnit('mob', 1, { mobId, sheet: '', h: 1.5 });
  return Object.assign(unit, { x: 10, z: 10, lvl: 4 }, fields);
}

function newGame(map?: readonly string[]): RpgGame {
  const game = testGame(map ? { map } : {});
  addHero(game, 2, 2);
  return game;
}

/** What one of them leaves. */
function leftBy(game: RpgGame, unit: RpgUnit): { gold: number[]; items: RpgItem[]; stacks: string[] } {
  // Emptied first, so that only this kill is counted.
  game.loot.length = 0;
  dropLoot(game, unit);
  const items = game.loot.flatMap(({ item }) => item ?? []);
  return {
    gold: game.loot.flatMap(({ gold }) => (gold > 0 ? gold : [])),
    items: items.filter(({ kind }) => kind === 'equip'),
    stacks: items.filter(({ kind }) => kind !== 'equip').map(({ base }) => base),
  };
}

test('chances of a usual monster', () => {
  const game = newGame();
  // Enough that even the rarest drop, the scroll at 0.025, is expected about 100 times and the
  // tolerance of a fifth means 80 to 120.
  const kills = 4000;
  const all = Array.from({ length: kills }, () => leftBy(game, fallen()));
  const stacks = all.flatMap(left => left.stacks);
  const counts = ['pocao_vida', 'pocao_mana', 'portal'].map(id => stacks.filter(base => base === id).length);
  const amounts = all.flatMap(({ gold }) => gold);
  const found = [amounts.length, all.flatMap(({ items }) => items).length, ...counts];
  // In the order of found: gold, equipment, then the three stacks. A potion falls at 0.1 and is
  // one of life in 0.6 of the cases, which gives 0.06 and 0.04.
  for (const [kind, chance] of [0.45, 0.11, 0.06, 0.04, 0.025].entries()) {
    expect(Math.abs((found[kind] ?? 0) / kills / chance - 1)).toBeLessThan(0.2);
  }
  // Two to seven for each of four levels, and a quarter of it in the usual game.
  expect([Math.min(...amounts), Math.max(...amounts)]).toEqual([2, 7]);
});

test('a boss never goes without leaving something good', () => {
  const game = newGame();
  const counts = new Set<number>();
  for (let kill = 0; kill < 60; kill++) {
    // Marked as both, and the boss table must win.
    const { gold, items, stacks } = leftBy(game, fallen({ boss: true, champion: true }));
    expect([gold.length, stacks.filter(id => id.startsWith('pocao')).length]).toEqual([1, 1]);
    // The least is level 4 times 2 times 12, and a quarter of that: 24.
    expect(gold[0]).toBeGreaterThanOrEqual(24);
    const [first, ...more] = items.map(({ rarity }) => rarity);
    // The first piece must have rarity 2 or more, the others 1 or more; adding one to those lets a
    // single limit serve for all.
    expect([first, ...more.map(rarity => rarity + 1)].every(rarity => rarity && rarity >= 2)).toBe(true);
    counts.add(items.length);
  }
  expect([...counts].sort()).toEqual([2, 3, 4]);
  const champion = leftBy(game, fallen({ champion: true })).items;
  expect(champion.map(({ rarity }) => rarity >= 1)).toEqual([true]);
});

// The cases show a goal of five: 3 collected and 1 lying leave room for one more, 3 and 2 do not.
// Only an active quest and a monster that the quest names count.
test.each([
  // the quest, collected, lying about, the monster, whether there may be one more
  ['active', 3, 1, 'gato_gatuno', true],
  ['active', 3, 2, 'gato_gatuno', false],
  ['active', 3, 0, 'sapo_boi', false],
  ['ready', 3, 0, 'gato_gatuno', false],
] as const)('a %s quest with %i collected and %i on the ground: %s carries one (%s)', (s, n, lying, mob, carries) => {
  const game = newGame();
  if (game.hero) game.hero.quests.guizo = { s, n };
  for (let i = 0; i < lying; i++) addLoot(game, { x: 1, z: 1 }, { item: makeConsumable('guizo'), quest: 'guizo' });
  // At a chance of 0.3, forty kills in a row without the item are next to impossible. Once it lies
  // there the goal is covered, so no second one follows.
  for (let kill = 0; kill < 40; kill++) dropLoot(game, fallen({}, mob));
  expect(game.loot.filter(({ quest }) => quest === 'guizo')).toHaveLength(lying + Number(carries));
});

test('nothing falls behind a wall, and all hops out of the fallen', () => {
  const game = newGame(['......##....', '......##....', '......##....']);
  // The wall begins at x 6, and loot is scattered up to 1.4 away, so without landing some of it
  // would end up in or behind the wall.
  for (let kill = 0; kill < 60; kill++) dropLoot(game, fallen({ boss: true, x: 5.2, z: 1 }));
  expect(game.loot.filter(({ x, z }) => x > 5.3 || !game.grid.fits(x, z))).toEqual([]);
  expect(game.loot[0]).toMatchObject({ from: { x: 5.2, z: 1 }, t: 0 });
});

test('good things are heard: blue like a glass, gold like two, orange like a chord', () => {
  const game = newGame();
  const sfx = vi.mocked(game.host.sfx);
  const heard = (rarity: number): string[] => {
    sfx.mockClear();
    game.loot.length = 0;
    const item = rarity === 3 ? makeUniqueItem('agulhona', 3) : { ...makeConsumable('queijo'), rarity };
    addLoot(game, { x: 1, z: 1 }, { item });
    // The second one falls in the same moment with the same rarity, so it must add no sound.
    addLoot(game, { x: 1, z: 1 }, { item });
    // Long enough for the second note of gold, which waits 0.12 seconds.
    runWaits(game, 1);
    return sfx.mock.calls.map(([id, options]) => `${id} ${options?.pitch}`);
  };
  expect([0, 1, 2, 3].map(heard)).toEqual([[], ['rpg_rare 1'], ['rpg_rare 1', 'rpg_rare 1.26'], ['rpg_legendary 1']]);
  expect(game.host.duck).toHaveBeenCalledExactlyOnceWith('loot', 0.6);
});
