/*
 * Compares the texts of a game's sports design with their translations, and checks the rows of the
 * engine's own sports texts beside them. The names, quotes and cup lines are gathered once into
 * sets, which the tests read. Some tests look only at the design's table, others add the game's
 * strings or the engine's rows. Most collect the faulty entries and expect none, so a failure
 * shows which texts are wrong.
 */
import { expect, test } from 'vitest';
import design from '../../../../games/farol/design/sports.json';
import { strings as designStrings } from '../../../../games/farol/design/sportsStrings.json';
import { strings as gameStrings } from '../../../../games/farol/strings.json';
import type { LanguageTexts } from '../../base/language';
import { sportsTexts } from '../texts';

const translations: Readonly<Record<string, LanguageTexts>> = designStrings;
const inGame: Readonly<Record<string, LanguageTexts>> = gameStrings;
const languages = ['en', 'es', 'fr', 'zh'];

const cups = Object.values(design.cups);
const rivals = cups.flatMap(cup => cup.rivals);
const names = new Set([...design.chars, ...cups, ...rivals].map(({ name }) => name));
const texts = new Set([
  ...names,
  ...design.chars.map(({ quote }) => quote),
  ...cups.flatMap(({ desc, prize }) => [desc, prize]),
  ...rivals.flatMap(({ intro, win, lose }) => [intro, win, lose]),
]);

test('every text of the design is translated, here or by the game, and nothing else', () => {
  expect(texts.size).toBeGreaterThan(200);
  // Equal answers are the faulty ones: the text is in neither table, or in both.
  expect([...texts].filter(text => Object.hasOwn(translations, text) === Object.hasOwn(inGame, text))).toEqual([]);
  expect(Object.keys(translations).filter(text => !texts.has(text))).toEqual([]);
});

test('each has all languages, with the values of its text', () => {
  // The placeholders are sorted, so a translation may put them in another order but can't drop,
  // add or rename one.
  const values = (text: string): string => (text.match(/\{\w+\}/g) ?? []).sort().join();
  const rows: [string, LanguageTexts][] = sportsTexts.map(([text, en, es, fr, zh]) => [text, { en, es, fr, zh }]);
  // The keys are joined in the order they are written in, so a row with all four languages in
  // another order is faulty too.
  const faulty = [...Object.entries(translations), ...rows].filter(
    ([text, row]) =>
      Object.keys(row).join() !== languages.join() ||
      Object.values(row).some(told => !told.trim() || values(told) !== values(text)),
  );
  expect(faulty).toEqual([]);
});

test('no text of the game has two rows', () => {
  const told = sportsTexts.map(([text]) => text);
  expect(told.filter((text, i) => told.indexOf(text) !== i)).toEqual([]);
});

test('names and lines fit their rows in every language', () => {
  // A Chinese sign is as wide as two letters.
  const width = (text: string): number => [...text].reduce((sum, sign) => sum + (sign > '\u2fff' ? 2 : 1), 0);
  // The text itself is measured as well as its translations; one that only the game's strings
  // translate is measured just as it stands.
  const told = [...texts].flatMap(text => [text, ...Object.values(translations[text] ?? {})].map(line => [text, line]));
  expect(told.filter(([text = '', line = '']) => width(line) > (names.has(text) ? 22 : 80))).toEqual([]);
});

test('everybody is called the same wherever he is spoken of', () => {
  const table = { ...inGame, ...translations };
  // The name must stand alone, with no letter on either side, so it isn't found inside a longer
  // word. Each language must then use the name's own translation, or the name unchanged if it has
  // none.
  const wrong = Object.entries(table).flatMap(([text, row]) =>
    [...names]
      .filter(name => new RegExp(`(?<!\\p{L})${name}(?!\\p{L})`, 'u').test(text))
      .flatMap(name => languages.filter(language => !row[language]?.includes(table[name]?.[language] ?? name)))
      .map(language => `${language}: ${text}`),
  );
  expect(wrong).toEqual([]);
});

test('buttons are spoken of by their names', () => {
  const labels = new Map(sportsTexts.map(([text, ...told]) => [text.toUpperCase(), told]));
  const told = [...Object.entries(translations).map(([text, row]) => [text, ...Object.values(row)]), ...sportsTexts];
  // A run of four or more capitals is taken for a button, except WASD. The translation at the same
  // place must contain that button's label in capitals; a button without a label is looked for as
  // '?', and so is reported as a rule.
  const wrong = told.flatMap(([text = '', ...others]) =>
    (text.match(/(?!WASD)\p{Lu}{4,}/gu) ?? []).flatMap(button =>
      others.filter((other, i) => !other.includes(labels.get(button)?.[i]?.toUpperCase() ?? '?')),
    ),
  );
  expect(wrong).toEqual([]);
});
