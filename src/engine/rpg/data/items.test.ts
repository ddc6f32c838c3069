import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  affixText,
  applyBaseStats,
  baseSlot,
  itemIcon,
  itemPrice,
  makeBaseItem,
  makeConsumable,
  rollAffixValue,
} from './items';

const { bow } = vi.hoisted(() => ({
  bow: { name: 'Arco', slot: 'arma', icon: 'it_arco', dmg: [3, 9], des: 2, mana: 10 } as const,
}));

vi.mock('./design', async importOriginal => {
  const rpgData = {
    weapons: { arco: bow },
    armors: { elmo: { name: 'Elmo', slot: 'cabeca', icon: 'it_elmo', armor: 10 } },
    consumables: { queijo: { icon: 'it_queijo', price: 10 }, pocao_vida: { icon: 'it_pocao_vida', price: 25 } },
    questItems: { sino: { icon: 'it_sino' } },
    affixes: [
      { stat: 'crit', fmt: 'perto {v}' },
      { stat: 'crit', fmt: '+{v}% crítico', pct: true },
      { stat: 'vit', fmt: '+{v} vida' },
    ],
    classes: {},
  };
  return { ...(await importOriginal<object>()), rpgData };
});

let chance = 0;
beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(() => chance);
});
afterEach(() => vi.restoreAllMocks());

test('a weapon grows with its level', () => {
  const item = makeBaseItem('arco', 10);
  expect(item).toMatchObject({ kind: 'equip', slot: 'arma', rarity: 0, ilvl: 10, req: 1, dmg: [7, 21] });
  expect(item.stats).toEqual({ des: 2, res: 10 });
  applyBaseStats(item, bow, 0);
  expect(item).toMatchObject({ dmg: [3, 9], stats: { des: 4, res: 20 } });
  expect(makeBaseItem('elmo', 5)).toMatchObject({ armor: 18, stats: {} });
  expect([baseSlot('elmo'), baseSlot('constructor')]).toEqual(['cabeca', undefined]);
});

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
  expect([affixText('crit', 0.07), affixText('vit', 3), affixText('x', 1)]).toEqual(['+7% crítico', '+3 vida', '']);
});
