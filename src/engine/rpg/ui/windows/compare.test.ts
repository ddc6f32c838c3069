/*
 * Checks when an item counts as better than what is worn, and how many such items in the bag still
 * call for attention. Each case builds a new hero and plain item records and asks the rules
 * directly, without opening a window. The first table covers empty slots, class and level, the
 * second the weighing of gains against losses, and the last test the mark for things already seen.
 */
import { expect, test, vi } from 'vitest';
import { newHero } from '../../data/heroes';
import { makeBaseItem, type RpgItem } from '../../data/items';
import { countNewItems, isBetter } from './compare';

// Vitest lifts this above the imports, so the modules under test already read the test design.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

/**
 * The given fields come last and override the base item's own.
 */
const magic = (base: string, level: number, fields: Partial<RpgItem> = {}): RpgItem => ({
  ...makeBaseItem(base, level),
  rarity: 1,
  ...fields,
});

// He wears a toothpick of level 1, and nothing else.
test.each([
  ['anything where nothing was', magic('lacre', 1), true],
  ['a weapon that strikes harder', magic('palito', 6), true],
  ['a slower one with the same means', magic('palito', 1, { stats: { ias: -0.1 } }), false],
  ['the same again', magic('palito', 1), false],
  ['one for another class', magic('estilingue', 20), false],
  ['one above his level', magic('palito', 20, { req: 18 }), false],
])('tells whether it is better: %s', (_, item, better) => {
  expect(isBetter(newHero('Farelo', 'cavaleiro'), item)).toBe(better);
});

// At level 5, with a glove that gives him life.
test.each([
  ['quicker hands for a seventh of his life', 'luva_lata', { crit: 0.06, ias: 0.15 }, false],
  ['much quicker hands for a little life', 'luva_lata', { crit: 0.06, ias: 0.3, hp: 34 }, true],
  ['more life for a little armour', 'luva_la', { crit: 0.06, vit: 12, hp: 40 }, true],
  ['the same life from another source', 'luva_lata', { crit: 0.06, hp: 42 }, false],
])('weighs all that he wins against all that he loses: %s', (_, base, stats, better) => {
  const hero = { ...newHero('Farelo', 'cavaleiro'), level: 5 };
  // Something has to be worn here: for an empty slot isBetter says yes before it weighs anything.
  hero.equip.maos = magic('luva_la', 5, { stats: { des: 3, vit: 5, crit: 0.06, ene: 5, hp: 26 } });
  expect(isBetter(hero, magic(base, 5, { stats }))).toBe(better);
});

test('calls for the bag until what is better there was seen', () => {
  const hero = newHero('Farelo', 'cavaleiro');
  expect(countNewItems(hero)).toBe(0);
  // This one goes to an empty slot and counts; the next is for another class and doesn't.
  hero.inv[4] = magic('dedal', 1);
  hero.inv[5] = magic('estilingue', 9);
  expect(countNewItems(hero)).toBe(1);
  // The item still lies there and is still better: only the mark takes it out of the count.
  hero.inv[4].seen = true;
  expect(countNewItems(hero)).toBe(0);
});
