import { expect, test } from 'vitest';
import { hubSignature } from '../../src/engine/adventure/hubRecord';
import { textsOf } from '../../src/engine/adventure/levelRecords';
import type { LevelDef } from '../../src/engine/level/definition';
import { textOf } from '../../src/engine/level/values';
import village from './levels/village.json';
import { strings } from './strings.json';

const level = { id: 'village', ...village } as unknown as LevelDef;

/** What players have stored of the village when it had one street of games: the first letter of each thing's type. */
const storedThings =
  'ddddddddddndmlmmmdndmlmlnnmnnnnwcmmmmtttnmtmlmlmlmlnsttttttttttttcnmfffmlmtshdddsmlcfsswhfwwwllmmtsddddddddddddddddddddddddddddddddddddddddddddd';

test('new things stand behind those that players have stored', () => {
  expect(hubSignature(level).split(':')[2]?.slice(0, storedThings.length)).toBe(storedThings);
});

test('all that is said and written in the village is translated', () => {
  const { entities, regions = [], unlocks = [] } = level;
  const texts = [...regions, ...unlocks, ...entities].flatMap(place => [
    ...['label', 'name', 'text'].map(field => textOf(place, field)),
    ...[place.lines, place.waiting].flatMap(lines => textsOf(lines)),
  ]);
  expect(texts.filter(text => text && !Object.hasOwn(strings, text))).toEqual([]);
});

test('the postman and the signposts name every house, in all languages', () => {
  const { entities } = level;
  const postman = entities.find(({ name }) => name === 'Carteiro Caracol');
  const posts = entities.filter(({ type }) => type === 'sign').map(sign => textOf(sign, 'text'));
  const translations: Readonly<Record<string, Readonly<Record<string, string>>>> = strings;
  const doors = entities.filter(({ house }) => house).map(door => textOf(door, 'label') || 'Escola dos Bichos');
  const say = (text: string, language: string): string => translations[text]?.[language] ?? text;
  const missing = ['pt', 'en', 'es', 'fr', 'zh'].flatMap(language =>
    [textsOf(postman?.lines), textsOf(postman?.waiting), posts].flatMap(texts => {
      const told = texts.map(text => say(text, language)).join();
      // The square with the postman has no bridge of its own.
      const named = texts === posts ? doors.slice(4) : doors;
      return named.filter(name => !told.includes(say(name, language)));
    }),
  );
  expect(missing).toEqual([]);
});
