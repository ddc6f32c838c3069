/*
 * Holds the translations against the texts that they belong to. `textsIn` gathers what is meant to
 * be read from the design and its levels into one set, and the first test compares this with the
 * table's keys in both directions. The second looks at each row by itself. The third adds the rows
 * of the `texts.ts` tables and checks that a name within a longer text is translated as the name
 * alone is.
 */
import { expect, test } from 'vitest';
import design from '../../../../games/farol/design/rpg.json';
import { strings as designStrings } from '../../../../games/farol/design/rpgStrings.json';
import celeiro from '../../../../games/farol/levels/celeiro.json';
import cripta from '../../../../games/farol/levels/cripta.json';
import treino from '../../../../games/farol/levels/treino.json';
import vale from '../../../../games/farol/levels/vale.json';
import { strings as gameStrings } from '../../../../games/farol/strings.json';
import type { LanguageTexts, TextRow } from '../../base/language';

const translations: Readonly<Record<string, LanguageTexts>> = designStrings;
const languages = ['en', 'es', 'fr', 'zh'];

/** Ids, keys and colours are single words without a capital letter in front. */
function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return /^\p{Lu}| /u.test(value) ? [value] : [];
  // Keys of objects aren't looked at, only their values. Null counts as an object for `typeof`, so
  // it is sorted out first.
  return value && typeof value === 'object' ? Object.values(value).flatMap(textsIn) : [];
}

const texts = new Set(textsIn([design, vale, cripta, celeiro, treino]));

test('every text of the design and its levels is translated, and nothing else', () => {
  expect(texts.size).toBeGreaterThan(200);
  expect([...texts].filter(text => !Object.hasOwn({ ...gameStrings, ...translations }, text))).toEqual([]);
  expect(Object.keys(translations).filter(text => !texts.has(text))).toEqual([]);
});

test('each has all languages, with the values of its text', () => {
  // Sorted, since a language may need another order: `{b} {a}` and `{a} {b}` both give `{a},{b}`.
  // A value that is there twice must be told twice.
  const values = (text: string): string => (text.match(/\{\w+\}/g) ?? []).sort().join();
  const faulty = Object.entries(translations).filter(
    ([text, row]) =>
      Object.keys(row).join() !== languages.join() ||
      Object.values(row).some(told => !told.trim() || values(told) !== values(text)),
  );
  expect(faulty).toEqual([]);
});

test('everybody is called the same wherever he is spoken of', () => {
  const { affixes, classes, monsters, npcs } = design;
  const names = [affixes, classes, monsters, npcs].flatMap(named => Object.values(named).map(({ name }) => name));
  const tables = import.meta.glob<Readonly<Record<string, readonly TextRow[]>>>('../**/texts.ts', { eager: true });
  const rows = Object.values(tables).flatMap(table => Object.values(table).flat());
  const told: [string, LanguageTexts][] = [
    ...Object.entries(translations),
    ...rows.map(([text, en, es, fr, zh]): [string, LanguageTexts] => [text, { en, es, fr, zh }]),
  ];
  // A name without a translation of its own becomes '', which every text includes, so it is never
  // reported here.
  const says = (text = '', name = ''): boolean => text.toLowerCase().includes(name.toLowerCase());
  const wrong = told.flatMap(([text, row]) =>
    names
      .filter(name => text.includes(name))
      .flatMap(name => languages.filter(language => !says(row[language], translations[name]?.[language])))
      .map(language => `${language}: ${text}`),
  );
  expect(wrong).toEqual([]);
});
