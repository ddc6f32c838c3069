import { expect, it } from 'vitest';
import { buildingCatalog } from './buildings';

const sources = import.meta.glob<string>(['../../**/*.ts', '!../../**/*.test.ts', '!./*.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
});
/** Without comments, which only speak of things. */
const code = Object.values(sources)
  .join('\n')
  .replaceAll(/\/\*.*?\*\/|\/\/.*?$/gms, '');
const entries = Object.entries(buildingCatalog);

/** What a card says and costs, and where it may stand: that is no use yet. */
const noWork = new Set(['cat', 'name', 'icon', 'price', 'time', 'desc', 'cost', 'beachOnly', 'seaOnly', 'needBeach']);

it('reads every field of the catalog somewhere', () => {
  const fields = new Set(entries.flatMap(([, entry]) => Object.keys(entry)));
  const unread = [...fields].filter(field => !new RegExp(`\\b${field}\\b(?!['"])`).test(code));
  expect(unread).toEqual([]);
});

it('sells nothing that does nothing', () => {
  const idle = entries
    .filter(([, entry]) => Object.keys(entry).every(field => noWork.has(field)))
    .map(([key]) => key)
    .filter(key => !code.includes(`'${key}'`));
  expect(idle).toEqual([]);
});
