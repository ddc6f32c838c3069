import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import decompress from 'woff2-encoder/decompress';

/** What players of this game never see: tests, the farm, and the catalog for who makes levels. */
const unseen = /\.test\.ts$|engine\/(farm|level\/catalog)\//;

/** Emoji, arrows and ornaments. A joined sign needs a letter for each of its parts. */
const symbol = /\p{Extended_Pictographic}|[\u2190-\u21ff\u2700-\u297f]/gu;

test('every symbol that players see is one of ours', async () => {
  const drawn = new Set([...(await lettersOf('symbols')), ...(await lettersOf('signs'))]);
  const strangers = [...filesIn('games/farol', /\.json$/), ...filesIn('src/engine', /\.(css|ts)$/)].flatMap(file =>
    [...new Set(readFileSync(file, 'utf8').match(symbol))]
      .filter(sign => !drawn.has(sign.codePointAt(0) ?? 0))
      .map(sign => `${sign} in ${file}`),
  );
  expect(strangers, 'to be drawn in art/pictures/symbolDrawings, then `npm run art signs`').toEqual([]);
});

function filesIn(folder: string, kind: RegExp): string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .map(file => join(folder, file))
    .filter(file => kind.test(file) && !unseen.test(file));
}

/** The codes that a font of ours has a letter for, as `art/signFont.ts` lists them: one a group. */
async function lettersOf(name: string): Promise<number[]> {
  const font = Buffer.from(await decompress(readFileSync(`assets/ui/${name}.woff2`)));
  const entry = font.indexOf('cmap');
  const table = font.subarray(font.readUInt32BE(entry + 8));
  return Array.from({ length: table.readUInt32BE(24) }, (_, i) => table.readUInt32BE(28 + 12 * i));
}
