/*
 * Checks the table that letterRows returns, read once for both tests: the rows of a letter have
 * one width, no two letters share a picture, and none that the listed texts use is missing. Those
 * texts are found from the working directory, so the tests run from the project's folder.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { letterRows } from './letterShapes';

const letters = letterRows();

test('each letter is a picture of its own, with rows of one width', () => {
  const byPicture = new Map<string, string>();
  for (const [letter, [above, below]] of letters) {
    const rows = [...above, ...below];
    expect(new Set(rows.map(row => row.length)).size, letter).toBe(1);
    // The number of rows above the line counts too, so equal rows at another height pass.
    const picture = `${above.length}:${rows.join('/')}`;
    expect(byPicture.get(picture), `looks like ${letter}`).toBeUndefined();
    byPicture.set(picture, letter);
  }
});

test('no letter is missing that a game with them writes in the languages of Europe', () => {
  const texts = ['games/farol/design/rpg.json', 'src/engine/rpg/ui/texts.ts', 'src/engine/rpg/play/combat/texts.ts'];
  const written = new Set(texts.flatMap(file => [...readFileSync(file, 'utf8')]));
  const missing = [...written].filter(
    letter => /[\p{Script=Latin}\p{Nd}!-/:-?¡-¿“”…–—]/u.test(letter) && !letters.has(letter),
  );
  expect(missing).toEqual([]);
});
