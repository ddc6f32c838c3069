/*
 * Fills a fake page's storage, lets chooseFarm read it, and checks what the server's list then
 * does to it: which copies go, which farm becomes the current one, and what moves to an empty
 * server. The last tests take the ranking's HTML and its age texts by themselves, without storage.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { fakeServer, openFakePage } from '../core/save/fakePage';
import { type FarmServer, type ServerFarmEntry, setFarmSources } from '../core/save/farmSources';
import { chooseFarm } from '../core/save/session';
import { loadFarmList, tidyStoredFarms } from './farmList';
import { ageText, farmRows } from './farmRows';

// Without elements, the code that fills the list or hides the import row skips its work, and
// storage alone is tested.
vi.mock('./hud', () => ({ byId: () => null, element: () => null }));
vi.mock('./messages', () => ({ showToast: vi.fn() }));

afterEach(() => {
  vi.unstubAllGlobals();
});

const played = { coins: 900, stats: { builds: 2 } };
const unplayed = { coins: 200 };

/**
 * By default a farm that is neither owned nor foreign; each test names only what differs.
 */
function entry(id: string, more: Partial<ServerFarmEntry> = {}): ServerFarmEntry {
  return {
    id,
    name: id,
    coins: 0,
    zones: 0,
    helpers: 0,
    updated: 0,
    partial: false,
    owned: false,
    foreign: false,
    ...more,
  };
}

const all = { own: 'pomarel-proto-v6', a: 'pomarel-farm-a', b: 'pomarel-farm-b' };

// The columns are the name, the server's ids, the storage before, the farm keys left and the
// current farm. In the third case the copy of a scores as much as the own farm, which goes; in the
// fourth no copy of a is there to match it, so it stays.
test.each<[string, string[], Record<string, unknown>, string[], string | null]>([
  [
    'copies that were never played go',
    ['a'],
    { [all.a]: unplayed, [all.b]: unplayed, [all.own]: unplayed },
    [all.a],
    'a',
  ],
  ['copies with progress stay', ['a'], { [all.b]: played, [all.own]: played }, [all.own, all.b], 'a'],
  ['what the server holds goes', ['a'], { [all.own]: played, [all.a]: played, 'pomarel-migrated': 'a' }, [all.a], 'a'],
  ['what was played on since stays', ['a'], { [all.own]: played, 'pomarel-migrated': 'a' }, [all.own], 'a'],
  ['an empty list takes nothing that was played', [], { [all.own]: played, [all.b]: played }, [all.own, all.b], 'b'],
])('%s', (_, ids, stored, left, current) => {
  openFakePage('', { ...stored, 'pomarel-current': current });
  // Has to come after the storage is filled and before the tidying, which spares the key of the
  // chosen farm.
  chooseFarm();
  tidyStoredFarms(ids.map(id => entry(id)));
  // Leaves out the notes, such as the mark that tidying sets once no own farm is left.
  const farms = Object.keys(localStorage).filter(key => Object.values(all).includes(key));
  expect(farms.sort()).toEqual(left.sort());
  expect(localStorage.getItem('pomarel-current')).toBe(current);
});

test.each([
  ['Sítio do Sol', 'Sítio do Sol'],
  ['Minha fazenda', 'Fazenda deste navegador'],
])('a farm called "%s" comes to a new server as "%s"', async (farmName, name) => {
  openFakePage('?farm=b', { [all.own]: { ...played, farmName } });
  const write = vi.fn<FarmServer['write']>(async () => ({ kind: 'stored', rev: 1 }));
  // An empty list is what starts the move of the browser's own farm.
  setFarmSources({ server: fakeServer({ list: async () => [], write }) });
  chooseFarm();
  await loadFarmList();
  expect(write.mock.calls).toEqual([[expect.any(String), expect.objectContaining({ name })]]);
});

const theirs = { foreign: true };

// The farm a could be picked, but the progress in the own save prevents it and no current farm is
// set.
test('what was played while no server answered is not left for a farm that it has from before', () => {
  openFakePage('', { [all.own]: played });
  chooseFarm();
  tidyStoredFarms([entry('a')]);
  expect(localStorage.getItem('pomarel-current')).toBeNull();
});

// Nothing is stored but the current id, so the list alone decides. The id x is neither listed nor
// kept as a copy, so it is replaced, or removed when no farm may be picked.
test.each<[string, string | undefined, ServerFarmEntry[], string | null]>([
  ['a newcomer stays on his own farm', undefined, [entry('lunavis-farm', theirs), entry('b', theirs)], null],
  ['a browser that has forgotten its farm finds it again', undefined, [entry('a', theirs), entry('b')], 'b'],
  ['a farm that is gone makes way for the main farm', 'x', [entry('b'), entry('lunavis-farm')], 'lunavis-farm'],
  ["a farm that is gone never for a stranger's", 'x', [entry('a', theirs), entry('b', { owned: true })], null],
])('%s', (_, current, farms, next) => {
  openFakePage('', current ? { 'pomarel-current': current } : {});
  chooseFarm();
  tidyStoredFarms(farms);
  expect(localStorage.getItem('pomarel-current')).toBe(next);
});

test('the ranking: the greatest first, names as plain text, and no way into what belongs to somebody', () => {
  const html = farmRows(
    [entry('a', { coins: 5000, name: '<b>&' }), entry('b', { zones: 1, foreign: true }), entry('c', { coins: 1234.7 })],
    'c',
  );
  // One zone puts b before the 5000 coins of a. The name loses its opening bracket, and the rest
  // is escaped.
  expect(html.match(/<b>.*<\/b>/g)).toEqual(['<b>🥇 b</b>', '<b>🥈 b&gt;&amp;</b>', '<b>🥉 c</b>']);
  expect(html).toContain('🪙 1.234 · 🗺 0 áreas');
  // The foreign b cannot be played, and c, the current farm, cannot be visited.
  expect(html.match(/data-play="."/g)).toEqual(['data-play="a"', 'data-play="c"']);
  expect(html.match(/data-visit="."/g)).toEqual(['data-visit="b"', 'data-visit="a"']);
});

test.each([
  [0.4, 'agora'],
  [0.5, 'há 1 min'],
  [59, 'há 59 min'],
  [89, 'há 1 h'],
  [1440, 'há 1 d'],
])('%d minutes ago reads %s', (minutes, text) => {
  expect(ageText(0, minutes * 60_000)).toBe(text);
});
