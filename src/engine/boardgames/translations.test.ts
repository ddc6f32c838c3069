/*
 * Checks the texts of the board games against their translation rows. Source files are read as raw
 * text and searched for quoted strings, while the table modules are loaded and their exported
 * arrays joined into one list of rows. The first test compares strings with known texts; the other
 * two look only at the rows.
 */
import { expect, test } from 'vitest';
import farolTexts from '../../../games/farol/strings.json';
import { engineStringTable } from '../base/engineStrings';
import type { TextRow } from '../base/language';

const sources = import.meta.glob<string>(
  ['./**/*.ts', '../boardkit/**/*.ts', '!**/*.test.ts', '!**/test*.ts', '!**/*exts.ts'],
  { query: '?raw', import: 'default', eager: true },
);
const tables = import.meta.glob<Record<string, unknown>>(['./**/*exts.ts', '../boardkit/**/*exts.ts'], { eager: true });

const rows = Object.values(tables)
  .flatMap(table => Object.values(table))
  .filter((table): table is TextRow[] => Array.isArray(table))
  .flat();
const known = new Set([
  ...rows.map(([text]) => text),
  ...Object.keys(farolTexts.strings),
  ...Object.keys(engineStringTable.strings ?? {}),
]);

/** What players read begins with a capital letter or a value; so do only the names of keys and classes besides. */
const looksLikeText = /^[A-ZÀ-Ú¡{+][^<>]*[a-zà-ú]{2}[^<>]*$/;
const isName = /^(Key|Arrow|Pad|Digit|Enter|Escape|Space|HTML|Shift)/;

test('every text of the board games is translated', () => {
  // A pattern that matches no files would leave nothing to search, and the check below would pass
  // on an empty list.
  expect(Object.keys(sources).length).toBeGreaterThan(50);
  // Comments are cut out first, so quoted words in them do not count. Strings in backticks are not
  // searched.
  const missing = Object.values(sources).flatMap(source =>
    [...source.replace(/\/\/.*|\/\*[\s\S]*?\*\//g, '').matchAll(/'((?:[^'\\\n]|\\.)+)'|"((?:[^"\\\n]|\\.)+)"/g)]
      .map(([, single, double]) => single ?? double ?? '')
      .filter(text => looksLikeText.test(text) && !isName.test(text) && !known.has(text)),
  );
  expect(missing).toEqual([]);
});

test('no text has two rows, and none lacks a language', () => {
  const texts = rows.map(([text]) => text);
  expect(texts.filter((text, i) => texts.indexOf(text) !== i)).toEqual([]);
  expect(rows.filter(row => row.length !== 5 || row.some(text => text.trim() === ''))).toEqual([]);
});

test('each translation has the values of its text', () => {
  // Sorted, so a translation may order its values differently: '{n} of {max}' and '{max}: {n}'
  // both give '{max},{n}'.
  const values = (text: string): string => [...text.matchAll(/\{\w+\}/g)].sort().join();
  expect(rows.filter(([text, ...others]) => others.some(other => values(other) !== values(text)))).toEqual([]);
});
