/*
 * Checks the farm server's client against answers that fetch is made to give: what each comes to
 * for the list, for reading and for writing, how an id goes into the address, and which requests
 * may outlive the page. How a farm's name becomes part of an address is checked first, without any
 * request.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { farmSlug } from './farmIds';
import { farmServer } from './farmServer';
import { newFarmState } from './state';

vi.mock('../../front/messages', () => ({ showToast: vi.fn() }));

afterEach(() => {
  vi.unstubAllGlobals();
});

// Accents go and signs between words become one hyphen, but quotes vanish, so that Lunavi's stays
// one word. A name of which nothing is left becomes fazenda, and 40 letters are cut to 30.
test.each([
  ['Fazenda São Fidalim!', 'fazenda-sao-fidalim'],
  ["Lunavi's `Farm’", 'lunavis-farm'],
  ['  🌽 & 🐄 ', 'fazenda'],
  ['a'.repeat(40), 'a'.repeat(30)],
])('the farm "%s" is called %s in its address', (name, slug) => {
  expect(farmSlug(name)).toBe(slug);
});

const none = { list: undefined, read: { kind: 'silent' }, write: { kind: 'silent' } };
const page = '<!doctype html>';

test.each([
  ['no connection', undefined, none],
  ['a server of files that knows no such page', new Response(page, { status: 404 }), none],
  ['a server that gives the game for every address', new Response(page), none],
  ['a broken server', new Response('{}', { status: 500 }), { ...none, write: { kind: 'refused' } }],
  [
    'a farm server',
    Response.json({ rev: 3, name: 'Sítio', state: { coins: 1 } }),
    {
      list: undefined,
      read: { kind: 'farm', farm: { name: 'Sítio', owner: '', rev: 3, state: { coins: 1 } } },
      write: { kind: 'stored', rev: 3 },
    },
  ],
  [
    'a farm server with a newer copy',
    Response.json({ rev: 3, state: { coins: 1 } }, { status: 409 }),
    { ...none, write: { kind: 'conflict', rev: 3, state: { coins: 1 } } },
  ],
  [
    'a farm server without the farm',
    Response.json({ error: 'x' }, { status: 404 }),
    { ...none, read: { kind: 'unknown' }, write: { kind: 'refused' } },
  ],
  ["another browser's farm", Response.json({ error: 'x' }, { status: 403 }), { ...none, write: { kind: 'foreign' } }],
])('%s', async (_, response, expected) => {
  const fetch = vi.fn(async (_path: string, _request: RequestInit) => {
    if (!response) throw new TypeError('Failed to fetch');
    // A body can be read only once, and the same response has to serve all three calls.
    return response.clone();
  });
  vi.stubGlobal('fetch', fetch);
  const farm = { name: 'Sítio', state: newFarmState() };
  const answers = {
    list: await farmServer.list(),
    read: await farmServer.read('a/b'),
    write: await farmServer.write('a/b', farm),
  };
  expect(answers).toEqual(expected);
  expect(fetch.mock.calls.map(([path]) => path)).toEqual(['/api/farms', '/api/farms/a%2Fb', '/api/farms/a%2Fb']);
});

test('what outlives the page stays below what browsers allow, all of it together', async () => {
  const answers: (() => void)[] = [];
  const fetch = vi.fn(
    (_path: string, _request: RequestInit) =>
      new Promise<Response>(resolve => answers.push(() => resolve(Response.json({ rev: 1 })))),
  );
  vi.stubGlobal('fetch', fetch);
  const write = (goods: number) =>
    farmServer.write('x', { name: 'x', state: { ...newFarmState(), obsDone: Array(goods).fill('1,0#12') } });
  // An entry is 9 bytes of JSON, so 9000 make some 81,000 and 4000 some 36,000. Browsers allow
  // 65,536 for all keepalive requests under way together: the first is too large alone, the third
  // only beside the second, and once they are answered there is room again.
  const writes = [write(9000), write(4000), write(4000)];
  for (const answer of answers) answer();
  await Promise.all(writes);
  write(4000);
  expect(fetch.mock.calls.map(([, request]) => request.keepalive)).toEqual([false, true, false, true]);
});
