/*
 * Opens the engine under different page addresses and checks what each one starts with: the title,
 * the map, a screen's preview or a level that tests itself. The tests go through `open`, which
 * sets the query only while the engine starts, and the engine is closed after each of them. The
 * last test then steers a running preview by window messages and checks which senders are obeyed.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { currentLanguage, setLanguage } from '../base/language';
import { campaignLevels } from '../level/campaign';
import type { LevelDef } from '../level/definition';
import type { SelfTest } from './selfTest/selfTest';
import type { TestDriver } from './selfTest/testDriver';
import { closeEngine, engine, openEngine, soon } from './testEngine';

vi.mock('../base/artFiles', async () => (await import('./testEngine')).blankArt());

// Both levels are empty, so the title loads `um` as level 0, and `dois` has no test route to play.
vi.mock(import('../level/campaign'), async original =>
  (await import('./testEngine')).ownCampaign(await original(), { um: {}, dois: {} }),
);

const address = location.href;

beforeAll(() => localStorage.clear());

afterEach(closeEngine);

async function open(query: string): Promise<void> {
  history.replaceState(null, '', `?${query}`);
  await openEngine();
  history.replaceState(null, '', address);
}

// `map` wins over `screen`, so the first case is not frozen, and both ignore `level=dois` because
// the title loads level 0. Only `anim=1` lets a preview move; `anim=2` stays frozen.
test.each([
  ['map&screen=pause&level=dois', { state: 'title', frozen: false, def: { id: 'um' }, ui: { current: 'title' } }],
  ['screen=pause&level=dois', { state: 'title', frozen: true, def: { id: 'um' }, ui: { current: 'pause' } }],
  ['screen=hud&anim=1', { frozen: false, ui: { current: undefined }, sfx: { silent: true } }],
  ['screen=hud&anim=2', { frozen: true }],
  ['autotest=1', { state: 'title', frozen: false, sfx: { silent: true } }],
])('the address with %s', async (query, start) => {
  await open(query);
  expect(engine).toMatchObject(start);
  // The map opens by a timer 50 ms after the title, so the state checked just before is still
  // `title`.
  if (query.startsWith('map')) await soon(() => expect(engine.state).toBe('map'));
});

test('a level tests itself when the address asks for it, and others can test it', async () => {
  const info = vi.spyOn(console, 'info').mockImplementation(() => {});
  await open('level=dois&autotest=1&shots');
  expect(engine).toMatchObject({ state: 'playing', def: { id: 'dois' }, sfx: { silent: true } });
  await soon(() => expect(info).toHaveBeenCalledWith('[autotest] dois: FALHOU\nfase sem testRoute'));
  const page = window as unknown as { __game: SelfTest; __test: TestDriver };
  // The tests are installed on the engine just before `__test` is set, so once it is there
  // `__game.sim` can be called.
  await soon(() => expect(page.__test).toBeDefined());
  expect(page.__game.sim(0.1)).toMatchObject({ state: 'playing', u: 0 });
  info.mockRestore();
});

test('a game without levels says so, and stays on its title', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Empties the very array that the engine reads; the same levels go back into it at the end.
  const levels = (campaignLevels as LevelDef[]).splice(0);
  await open('');
  engine.onMenu('title', 'play');
  expect(engine).toMatchObject({ state: 'title', ui: { current: 'title' } });
  expect(warn).toHaveBeenCalledWith('[campanha] nenhuma fase');
  (campaignLevels as LevelDef[]).push(...levels);
  warn.mockRestore();
});

test('the editor around the page steers the preview, and nobody else does', async () => {
  const { origin } = location;
  // Has to differ from `window`, or the first message below would count as the editor's.
  const source = window.parent;
  const send = (data: unknown, from: MessageEventInit): void => {
    window.dispatchEvent(new MessageEvent('message', { data, ...from }));
  };
  await open('screen=pause');
  // `obey` sets this to true for any message it gets, so a value still false shows that all four
  // were turned away.
  engine.redraw = false;
  const show = { type: 'show', screen: 'gameover' };
  send(show, { origin, source: window });
  send(show, { origin: 'https://example.com', source });
  send(show, { origin });
  send('show', { origin, source });
  expect(engine).toMatchObject({ redraw: false, ui: { current: 'pause' } });

  send(show, { origin, source });
  expect(engine).toMatchObject({ redraw: true, ui: { current: 'gameover' } });
  send({ type: 'anim', on: 1 }, { origin, source });
  expect(engine.frozen).toBe(false);
  const before = currentLanguage();
  send({ type: 'lang', lang: 'fr' }, { origin, source });
  expect(currentLanguage()).toBe('fr');
  setLanguage(before);
  send({ type: 'show', screen: 'levels-map' }, { origin, source });
  // With the map open, `anim` is only remembered and freezes nothing. The next `show` names no
  // screen: it closes the map and returns to the bare title.
  send({ type: 'anim', on: false }, { origin, source });
  expect(engine).toMatchObject({ state: 'map', frozen: false });
  send({ type: 'show' }, { origin, source });
  expect(engine).toMatchObject({ state: 'title', map: undefined, ui: { current: undefined } });
});
