import { expect, test, vi } from 'vitest';
import { randomInt, weightedPick } from '../../base/chance';
import { decodeBits, encodeBits } from './bits';
import { deleteHero, loadHeroes, type RpgHero, saveHero, skillBar, skillRank, xpForLevel } from './heroes';
import { rpgPrefs, setRpgPref } from './prefs';
import { loadRpgStored, saveRpgStored } from './storage';
import { newUid } from './uid';

vi.mock('./design', async importOriginal => {
  const mago = { skills: ['toque', 'fogo', 'gelo', 'raio', 'nuvem', 'salto'] };
  return { ...(await importOriginal<object>()), rpgData: { classes: { mago } } };
});

const hero = (id: string, fields: Partial<RpgHero> = {}): RpgHero => {
  const shown: Partial<RpgHero> = { id, cls: 'mago', ranks: {}, last: 0, ...fields };
  return shown as RpgHero;
};

test('keeps heroes, and replaces the one that it knows', () => {
  const [first, second] = [hero('a'), hero('b')];
  saveHero(first);
  saveHero(second);
  saveHero({ ...first, ranks: { fogo: 2 } });
  expect(loadHeroes().map(({ id, ranks }) => [id, ranks])).toEqual([
    ['a', { fogo: 2 }],
    ['b', {}],
  ]);
  expect(second.last).toBeGreaterThan(Date.now() - 60_000);
  deleteHero('a');
  expect(loadHeroes()).toEqual([second]);
  saveRpgStored('rpg.heroes', { broken: true });
  expect(loadHeroes()).toEqual([]);
});

test('reads what is stored as it stands, and the player’s wishes over the usual ones', () => {
  const fallback = { a: 1, list: [1] };
  loadRpgStored('rpg.x', fallback).list.push(2);
  expect(loadRpgStored('rpg.x', fallback)).toEqual({ a: 1, list: [1] });
  saveRpgStored('rpg.x', { b: 2 });
  expect(loadRpgStored<object>('rpg.x', fallback)).toEqual({ b: 2 });

  saveRpgStored('rpg.prefs', { bars: 'never' });
  expect(rpgPrefs()).toMatchObject({ bars: 'never', aim: 'mouse' });
  setRpgPref('aim', 'auto');
  expect(loadRpgStored('rpg.prefs', {})).toMatchObject({ bars: 'never', aim: 'auto', tips: true });
});

test.each([
  [undefined, 'fogo gelo raio nuvem'],
  [['salto', 'espada', 'gelo'], 'salto gelo fogo raio'],
])('the number keys have the skills %j first', (bar, keys) => {
  expect(skillBar(hero('a', { bar })).join(' ')).toBe(keys);
});

test('what is learnt gains by what the hero wears', () => {
  const { ranks } = hero('a', { ranks: { fogo: 2, gelo: 0 } });
  expect(['fogo', 'gelo', 'raio'].map(skill => skillRank(hero('a', { ranks }), { skill: 1 }, skill))).toEqual([
    3, 0, 0,
  ]);
  expect([1, 2, 3, 5, 10, 20].map(xpForLevel)).toEqual([70, 220, 429, 996, 3127, 9813]);
});

test('a map of what is seen fits into a short text', () => {
  const seen = [1, 0, 0, 0, 0, 0, 0, 1, 1, 1];
  const text = encodeBits(seen);
  expect([...atob(text)].map(byte => byte.charCodeAt(0))).toEqual([129, 3]);
  expect([...decodeBits(text, 10)]).toEqual(seen);
  expect([...decodeBits(text, 9)]).toEqual(seen.slice(0, 9));
  expect([...decodeBits('§', 3), ...decodeBits('', 1)]).toEqual([0, 0, 0, 0]);
});

test('chance keeps within its bounds', () => {
  const random = vi.spyOn(Math, 'random');
  const list = [
    ['gato', 1],
    ['sapo', 3],
  ] as const;
  const draw = (chance: number) => {
    random.mockReturnValue(chance);
    return [randomInt(2, 4), weightedPick(list)];
  };
  expect([0, 0.25, 0.26, 0.999_999].map(draw)).toEqual([
    [2, 'gato'],
    [2, 'gato'],
    [2, 'sapo'],
    [4, 'sapo'],
  ]);
  expect(newUid()).not.toBe(newUid());
  random.mockRestore();
});
