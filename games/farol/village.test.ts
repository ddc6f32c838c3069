import { expect, test } from 'vitest';
import { hubSignature } from '../../src/engine/adventure/hubRecord';
import { textsOf } from '../../src/engine/adventure/levelRecords';
import { BlockWorld } from '../../src/engine/level/blockWorld';
import type { LevelDef, Vec3 } from '../../src/engine/level/definition';
import { textOf } from '../../src/engine/level/values';
import { IsoFreeController } from '../../src/engine/player/isoFreeController';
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

test.each<[string, Vec3]>([
  ['Praça dos Dedos', [31, -2, 13]],
  ['Praça das Canelas', [12, -2, 31]],
  ['Cais, from the one', [44, -5, 31]],
  ['Cais, from the other', [32, -5, 45]],
])('nobody walks off the bridge to the %s', (_, pos) => {
  const world = new BlockWorld(level);
  for (const group of ['ponte_dedos', 'ponte_canelas', 'ponte_cais']) world.setGroupHidden(group, true);
  const walker = new IsoFreeController();
  const keys = { held: (action: string) => action === 'forward', hit: () => false };
  for (let turn = 0; turn < 16; turn++) {
    walker.spawnAt(pos, world);
    for (let step = 0; step < 120; step++) walker.step(1 / 120, keys, world, (turn * Math.PI) / 8, { type: 'isoFree' });
    expect(walker.y, `turned ${turn}`).toBeGreaterThan(-8);
  }
});
