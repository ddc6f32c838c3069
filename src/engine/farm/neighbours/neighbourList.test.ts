/*
 * Pins down how farms from accounts and from the server become one list, how that list is split
 * into groups, and what name each farm goes by. The farms are plain records built here, so neither
 * service is asked.
 */
import { expect, test } from 'vitest';
import type { PublicFarm, ServerFarmEntry } from '../core/save/farmSources';
import { neighbourName, shownName } from './farmNames';
import { groupNeighbours, neighbours } from './neighbourList';

function account(uid: string, name: string, owner: string, rest: object = {}): PublicFarm {
  return { uid, name, owner, coins: 0, zones: 2, helpers: 0, at: 0, wish: null, ...rest };
}

function stored(id: string, name: string, rest: object = {}): ServerFarmEntry {
  const facts = { coins: 0, zones: 2, helpers: 0, updated: 0, partial: false, owned: false, foreign: true };
  return { id, name, ...facts, ...rest };
}

// Sítio and Antes go because they are `owned`, Antes even without an account of that name, while
// sitio-2 stays beside Bia's Sítio. Her name is added to tell them apart; Ana's already holds its
// owner.
test('each farm is listed once, under a name that tells whose it is, and never the own or the visited one', () => {
  const accounts = [account('a', 'Ana · fazenda', 'Ana'), account('b', 'Sítio', 'Bia'), account('me', 'Roça', 'Eu')];
  const owned = ['Sítio', 'Antes'].map(name => stored(name, name, { owned: true }));
  const server = [...owned, stored('sitio-2', 'Sítio'), stored('here', 'Aqui')];
  const farms = neighbours({ showcase: true, accounts, server }, new Set(['c:me', 'here']));
  expect(farms.map(({ id, name }) => [id, name])).toEqual([
    ['robos', 'Fazenda dos Robôs'],
    ['c:a', 'Ana · fazenda'],
    ['c:b', 'Sítio · Bia'],
    ['sitio-2', 'Sítio'],
  ]);
});

// Of 40 ids at most four may share a name with an earlier one.
test('a farm that nobody has named is called the same everywhere, and hardly like another one', () => {
  const ids = Array.from({ length: 40 }, (_, index) => `minha-fazenda-${(index * 997).toString(36)}`);
  const names = ids.map(id => neighbourName(id, 'Minha fazenda'));
  expect(names).toEqual(ids.map(id => neighbourName(id, '')));
  expect(new Set(names).size).toBeGreaterThan(35);
  expect(names[0]).toMatch(/^Fazenda d\S+ \S.* \p{Extended_Pictographic}$/u);
  expect([neighbourName('a', 'Sítio'), neighbourName('a', 'Ana · fazenda')]).toEqual(['Sítio', 'Ana · fazenda']);
});

// Among a and d, d's wish for madeira puts it first; b, c and e keep the order they came in. Plain
// objects inherit `constructor`, so a careless lookup would find it.
test('whoever wishes for something that can be given stands first among his own', () => {
  const wish = (r: unknown, n = 30, got = 0): object => ({ wish: { r, n, got } });
  const server = [
    stored('a', 'A'),
    stored('b', 'B', wish('ferro')),
    stored('c', 'C', wish('constructor')),
    stored('d', 'D', wish('madeira')),
    stored('e', 'E', wish('madeira', 30, 30)),
  ];
  const farms = neighbours({ showcase: true, accounts: [], server }, new Set());
  const groups = groupNeighbours(farms, id => 'ad'.includes(id));
  const ids = Object.values(groups).map(group => group.map(({ id }: { id: string }) => id).join(''));
  expect(ids).toEqual(['robos', 'da', 'bce']);
});

// Only the opening bracket goes. An object that can't be turned into text gets the fallback
// instead of throwing. The cut counts whole emoji, 39 and the ellipsis, though each takes two
// units of a string.
test.each([
  ['<img src=x>', 'img src=x>'],
  ['  Sítio\n\n da\u202e Bia ', 'Sítio da Bia'],
  ['<<', 'ninguém'],
  [{ toString: 0 }, 'ninguém'],
  ['🐮'.repeat(10_000), `${'🐮'.repeat(39)}…`],
])('the name %j is shown as %j', (name, shown) => {
  expect(shownName(name, 'ninguém')).toBe(shown);
});
