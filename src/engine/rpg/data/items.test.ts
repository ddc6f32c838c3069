/*
 * Checks how items are made, rolled, named and priced, against a handful of invented tables.
 * `Math.random` is replaced before each test: `draw` queues numbers for the next calls, and once
 * they are used up each call gives `chance`. Since the rolling functions draw in a fixed order, a
 * queue steers one decision after another, and a change of that order in the code breaks these
 * tests. One test uses a seeded generator instead, to see many different rolls that still repeat
 * exactly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '../../base/chance';
import {
  affixText,
  applyBaseStats,
  baseSlot,
  itemIcon,
  itemName,
  itemPrice,
  makeBaseItem,
  makeConsumable,
  makeUniqueItem,
  rollAffixValue,
  rollItem,
  rollItemFor,
} from './items';

/**
 * Hoisted because the mock's factory runs before ordinary constants exist, while a test below
 * needs the same bow.
 */
const { bow } = vi.hoisted(() => ({
  bow: { name: 'Arco', slot: 'arma', icon: 'it_arco', dmg: [3, 9], des: 2, mana: 10 } as const,
}));

// The bow names no class, so anybody may use it, while the knife is for `rato` alone. Two
// modifiers share the stat `crit`, and `rato` fits only a slot that no base here has.
vi.mock('./design', async importOriginal => {
  const rpgData = {
    weapons: { arco: bow, faca: { name: 'Faca', slot: 'arma', icon: 'it_faca', dmg: [2, 4], cls: ['rato'] } },
    armors: { elmo: { name: 'Elmo', slot: 'cabeca', icon: 'it_elmo', armor: 10 } },
    consumables: { queijo: { icon: 'it_queijo', price: 10 }, pocao_vida: { icon: 'it_pocao_vida', price: 25 } },
    questItems: { sino: { name: 'Sino', icon: 'it_sino' } },
    uniques: [
      { id: 'arcao', name: 'Arco da Vó', base: 'arco', lvl: 7, stats: { des: 3, crit: 0.1 } },
      { id: 'facao', name: 'Facão', base: 'faca', lvl: 9, stats: {} },
    ],
    affixes: [
      { id: 'rato', name: 'do Rato', stat: 'crit', fmt: 'perto {v}', min: 1, max: 1, slots: ['maos'] },
      { id: 'gato', name: 'do Gato', stat: 'crit', fmt: '+{v}% crítico', pct: true, min: 0.1, max: 0.1 },
      { id: 'urso', name: 'do Urso', stat: 'vit', fmt: '+{v} vida', min: 2, max: 2, slots: ['arma', 'cabeca'] },
      { id: 'onca', name: 'da Onça', stat: 'for', fmt: '+{v} força', min: 5, max: 5, minLvl: 8 },
    ],
    classes: {},
  };
  return { ...(await importOriginal<object>()), rpgData };
});

/**
 * Read at each call, so a test can change it after the spy is in place.
 */
let chance = 0;
beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(() => chance);
});
afterEach(() => vi.restoreAllMocks());

/** Gives these numbers first. */
function draw(...chances: readonly number[]): void {
  // Numbers left in the queue would go to the next roll, so a test has to count what each roll
  // takes.
  const random = vi.mocked(Math.random);
  for (const value of chances) random.mockReturnValueOnce(value);
}

test('a weapon grows with its level', () => {
  // Growth at level 10 is 1 + 0.13 × 10 = 2.3, so [3, 9] becomes 6.9 and 20.7, rounded to [7, 21].
  // The bow's `mana` is kept as the stat `res`.
  const item = makeBaseItem('arco', 10);
  expect(item).toMatchObject({ kind: 'equip', slot: 'arma', rarity: 0, ilvl: 10, req: 1, dmg: [7, 21] });
  expect(item.stats).toEqual({ des: 2, res: 10 });
  // A second call replaces the damage but adds the stats again, so it isn't meant to be repeated
  // on one item.
  applyBaseStats(item, bow, 0);
  expect(item).toMatchObject({ dmg: [3, 9], stats: { des: 4, res: 20 } });
  expect(makeBaseItem('elmo', 5)).toMatchObject({ armor: 18, stats: {} });
  expect([baseSlot('elmo'), baseSlot('constructor')]).toEqual(['cabeca', undefined]);
});

// The quest table is asked first, then the id decides: `portal`, a beginning of `pocao`, or else
// food. `portal` is in no table and so gets the gold icon.
test.each([
  ['sino', 'quest', 'it_sino'],
  ['portal', 'scroll', 'it_ouro'],
  ['pocao_vida', 'potion', 'it_pocao_vida'],
  ['queijo', 'food', 'it_queijo'],
])('%s is a stack of kind %s', (id, kind, icon) => {
  const item = makeConsumable(id, 3);
  expect(item).toMatchObject({ kind, base: id, n: 3 });
  expect(itemIcon(item)).toBe(icon);
});

// Thresholds are strict and multiplied by luck: 0.015 is no longer legendary, but with luck 2 the
// limit is 0.03. With luck 0 even a draw of 0 finds nothing, and `minRarity` alone decides.
test.each([
  // the first draw, options, rarity
  [0.0149, {}, 3],
  [0.015, {}, 2],
  [0.0999, {}, 2],
  [0.1, {}, 1],
  [0.3799, {}, 1],
  [0.38, {}, 0],
  [0.0299, { luck: 2 }, 3],
  [0.1999, { luck: 2 }, 2],
  [0.7599, { luck: 2 }, 1],
  [0.76, { luck: 2 }, 0],
  [0, { luck: 0 }, 0],
  [0, { luck: 0, minRarity: 1 }, 1],
  [0.9, { minRarity: 2 }, 2],
  [0.9, { minRarity: 3 }, 3],
  // No helmet has a story.
  [0, { slot: 'cabeca' as const }, 2],
])('a draw of %d with %j gives rarity %i', (first, options, rarity) => {
  draw(first);
  expect(rollItem(3, options).rarity).toBe(rarity);
});

test('what is legendary waits for its level, and is stronger than its kind', () => {
  // A unique may be up to four levels above the roll. The bow's level is 7, so level 2 falls back
  // to a rare item and level 3 just reaches it.
  expect(rollItem(2, { minRarity: 3 })).toMatchObject({ rarity: 2 });
  const item = rollItem(3, { minRarity: 3 });
  // The bow at level 7, with a quarter and three tenths more.
  expect(item).toMatchObject({ unique: 'arcao', rarity: 3, ilvl: 7, req: 7, dmg: [8, 22] });
  expect(item.stats).toEqual({ des: 5, res: 10, crit: 0.1 });
  expect([item.affixes, itemName(item)]).toEqual([undefined, 'Arco da Vó']);
  // A higher roll raises `ilvl`, but the level needed stays the unique's own.
  expect(makeUniqueItem('arcao', 12)).toMatchObject({ ilvl: 12, req: 7 });
});

test.each([
  // draws: rarity, a weapon at all, one of the class's own, which one
  ['armour', [0.9, 0.4], 'elmo'],
  ['a weapon of the class', [0.9, 0.39, 0.74, 0.9], 'arco'],
  ['any weapon', [0.9, 0.39, 0.75, 0.9], 'faca'],
])('chance gives %s', (_what, draws, base) => {
  // The first 0.9 makes the item common. Then 0.4 is already armour, and 0.75 already opens the
  // choice to all weapons, where 0.9 picks the second.
  draw(...draws);
  expect(rollItem(1, { cls: 'sapo' }).base).toBe(base);
});

test('what is made for a class can be used by it', () => {
  const nextIs = (which: number) => draw(0.9, which, 0, 0);
  // A pick at 0.9 lands on the knife, which `sapo` can't use, so `rollItemFor` rolls again. Once
  // the queue is empty, 0 picks the bow.
  nextIs(0.9);
  nextIs(0.9);
  expect(rollItemFor('sapo', 1, { slot: 'arma' }).base).toBe('arco');
  nextIs(0.9);
  expect(rollItemFor('rato', 1, { slot: 'arma' }).base).toBe('faca');
});

test('modifiers suit slot and level, and none comes twice', () => {
  // A constant would give the same modifiers every time; sixty seeded rolls reach each
  // combination.
  vi.mocked(Math.random).mockImplementation(mulberry32(5));
  const rolled = (level: number, minRarity: number) =>
    Array.from({ length: 60 }, () => rollItem(level, { luck: 0, minRarity, slot: 'arma' }));
  // Sorted, since the order in which modifiers were rolled doesn't matter here.
  const names = (level: number, rarity: number) => [
    ...new Set(rolled(level, rarity).map(({ affixes = [] }) => [...affixes].sort().join(' '))),
  ];
  expect(names(7, 1).sort()).toEqual(['gato', 'gato urso', 'urso']);
  // A rare item wants three or four modifiers, but at level 7 only two suit a weapon. The pool
  // runs empty and the roll ends there.
  expect(names(7, 2)).toEqual(['gato urso']);
  expect(names(8, 2)).toEqual(['gato onca urso']);
  const [item] = rolled(8, 2);
  // The level needed is two below that of the roll, 8 - 2 = 6.
  expect(item).toMatchObject({ ilvl: 8, req: 6, stats: { crit: 0.1, vit: 2, for: 5 } });
});

// Only the first modifier gives its name, and a rare name goes before any modifier. `toString`
// must not find what objects inherit, so the id itself is shown.
test.each([
  ['a common one', {}, 'Arco'],
  ['a magic one', { affixes: ['urso', 'gato'] }, 'Arco do Urso'],
  ['a rare one', { affixes: ['urso'], rare: [1, 9] as const }, 'Presa de Queijo'],
  ['a rare he', { rare: [4, 3] as const }, 'Trovão Silencioso'],
  ['one that is gone from the game', { base: 'toString' }, 'toString'],
  ['a stack', makeConsumable('sino', 3), 'Sino'],
])('%s has its name', (_what, fields, name) => {
  expect(itemName({ ...makeBaseItem('arco'), ...fields })).toBe(name);
});

// The weapon costs 12 + 7 + 2 × 10 = 39, and a quarter of that, 9.75, rounds to 10. Stacks round
// per piece: a potion sells for 25 × 0.3 = 7.5, so 8, and four bring 32, not 30.
test.each([
  ['a weapon', { ...makeBaseItem('x'), dmg: [1, 10] as const }, 39, 10],
  ['something magic', { ...makeBaseItem('x', 10), rarity: 1 }, 213, 53],
  ['a helmet', { ...makeBaseItem('x'), armor: 3 }, 24, 6],
  ['cheese', makeConsumable('queijo', 3), 30, 9],
  ['potions', makeConsumable('pocao_vida', 4), 100, 32],
  ['what nobody sells', makeConsumable('sino'), 0, 0],
])('a shop asks and gives the right price for %s', (_what, item, price, given) => {
  expect([itemPrice(item), itemPrice(item, true)]).toEqual([price, given]);
});

// At level 18 the level's share reaches 1 and stays there, so level 40 gives the same 1 + 10 ×
// 0.55 = 6.5, rounded to 7. Whole numbers are never below 1; shares are rounded to hundredths, as
// 0.5 × 0.55 = 0.275 to 0.28.
test.each([
  [0, 0, 0, 1, false, 1],
  [18, 0, 1, 11, false, 7],
  [40, 0, 1, 11, false, 7],
  [40, 0.999_999, 1, 11, false, 11],
  [6, 0, 0, 1, true, 0.28],
])('a modifier at level %i with luck %f, from %i to %i', (level, luck, min, max, percent, value) => {
  chance = luck;
  expect(rollAffixValue(min, max, level, percent)).toBe(value);
});

test('a modifier says what it does', () => {
  // Where two modifiers have the same stat, the later one in the table gives the text, so `crit`
  // reads as `gato` has it.
  expect([affixText('crit', 0.07), affixText('vit', 3), affixText('x', 1)]).toEqual(['+7% crítico', '+3 vida', '']);
});
