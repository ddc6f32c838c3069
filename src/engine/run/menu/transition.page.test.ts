/*
 * Drives the real engine through its menus, map and a door towards a level whose module has to be
 * fetched, and through the ranking of that same module. The fetch is a mock that fails unless a
 * test says otherwise, so each path can be seen waiting, missing and succeeding. All tests share
 * one engine, which goes back to the title over the first level before each of them; the module
 * table is refilled then too, so that nothing fetched earlier is left.
 */
import { Group, Vector3 } from 'three';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { LevelDef } from '../../level/definition';
import type { GameRoom } from '../../module';
import { raiseLevelReached } from '../load/levelReached';
import { moduleTable } from '../modules/moduleTable';
import { closeEngine, engine, openEngine, play, press, soon } from '../testEngine';
import { openMap } from './levelMap';

vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt('portal_frame'));

// A failed download is not tried again: that would only take time.
vi.mock('../../base/download', () => ({ download: (load: () => Promise<unknown>) => load() }));

// Only `jogo` has the `game` component that the module table below answers to, so `campo` opens
// without a fetch. The door in the hub `vila` stands exactly where stepIntoDoor puts the player.
vi.mock(import('../../level/campaign'), async original => {
  const vila: Partial<LevelDef> = { entities: [{ type: 'door', pos: [4, 1, 0], level: 'jogo' }] };
  const { ownCampaign } = await import('../testEngine');
  const levels = { vila, campo: {}, jogo: { components: [{ type: 'game' }] } };
  return ownCampaign(await original(), levels, ['campo', 'jogo'], 'vila');
});

const room: GameRoom = {
  createModule: () => ({
    root: new Group(),
    focus: new Vector3(),
    viewH: 9,
    idle() {},
    begin() {},
    update() {},
    updateVisual() {},
    dispose() {},
  }),
  // The promise ends only with the click, so the engine takes the ranking to be open as long as
  // the button is there.
  openRanking: parent =>
    new Promise(resolve => {
      const card = parent.appendChild(document.createElement('button'));
      card.className = 'ranking';
      card.onclick = () => {
        card.remove();
        resolve();
      };
    }),
};
const load = vi.fn<() => Promise<GameRoom>>();

beforeAll(async () => {
  localStorage.clear();
  await openEngine();
  // Place 1 is `jogo`: this unlocks it in the list, and keeps `play` on the title from starting a
  // tutorial first.
  raiseLevelReached(1);
});

beforeEach(() => {
  vi.restoreAllMocks();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  load.mockReset().mockRejectedValue(new Error('no network'));
  // Each test finds a module that was never fetched.
  moduleTable.splice(0, moduleTable.length, { type: 'game', load, hasRanking: true });
  engine.loadCampaignLevel(0);
  engine.toTitle();
});

afterAll(closeEngine);

const isDark = (): boolean => engine.ui.el.classList.contains('faded');

test('a level opens at once, and behind the fade when its module has to come first', async () => {
  let arrive = (_room: GameRoom): void => {};
  // The fetch stays pending until the test calls `arrive`, which leaves time to look at the dark
  // screen.
  load.mockReturnValue(new Promise(resolve => (arrive = resolve)));
  engine.onMenu('levels', '0');
  expect(engine).toMatchObject({ state: 'intro', leaving: false });

  engine.onMenu('title', 'level:jogo');
  // The text comes 600 ms after the wait begins, which itself follows a fade of 300 ms. Until the
  // module arrives the old level stays loaded, paused.
  await soon(() => expect(engine.ui.el.dataset.wait).toBe('Carregando…'));
  expect([engine.def.id, engine.state, isDark()]).toEqual(['campo', 'paused', true]);
  arrive(room);
  await soon(() => expect(engine.leaving).toBe(false));
  expect(engine).toMatchObject({ def: { id: 'jogo' }, state: 'playing', module: expect.anything() });
  expect([load.mock.calls.length, isDark()]).toEqual([1, false]);
});

/** Places from which a level opens, and what shows there. */
const places = new Map<string, { screen?: string; arrive(): void; go(): void }>([
  [
    'the list of levels',
    { screen: 'levels', arrive: () => engine.onMenu('title', 'levels'), go: () => engine.onMenu('levels', '1') },
  ],
  [
    'the card of a finished level',
    { screen: 'complete', arrive: finishLevel, go: () => engine.onMenu('complete', 'next') },
  ],
  ['a game', { arrive: () => engine.startGame(true), go: () => engine.onMenu('title', 'level:jogo') }],
  ['the map', { arrive: () => openMap(engine), go: () => press('Enter') }],
  ['a door', { arrive: () => engine.onMenu('title', 'play'), go: stepIntoDoor }],
]);

test.each([...places.keys()])('without its module a level leaves the player at %s, to try again', async name => {
  const place = places.get(name);
  place?.arrive();
  play(1.5);
  // Places without a `screen` expect `current` to be undefined, meaning that no screen is open
  // over the game or the map.
  const before = { state: engine.state, def: engine.def, ui: { current: place?.screen } };
  expect(engine).toMatchObject(before);
  const miss = async (): Promise<void> => {
    place?.go();
    await soon(() => expect(engine).toMatchObject({ leaving: false, ui: { current: 'offline' } }));
    expect(isDark()).toBe(false);
  };

  await miss();
  play(1);
  expect(engine.def).toBe(before.def);
  // Escape chooses to stay. The second of play that follows shows that nothing, not even the door
  // the player stepped into, brings the message back by itself.
  press('Escape');
  play(1);
  expect(engine).toMatchObject(before);

  await miss();
  // The earlier failures must not be remembered: trying again has to call the loader anew, and now
  // it succeeds.
  load.mockResolvedValue(room);
  press('Enter');
  await soon(() => expect(engine).toMatchObject({ leaving: false, def: { id: 'jogo' } }));
  expect(engine.module).toBeDefined();
});

test('the ranking hides the menu that opened it, and gives it back', async () => {
  engine.onMenu('title', 'ranking');
  await soon(() => expect(engine.ui.current).toBe('offline'));
  load.mockResolvedValue(room);
  // Trying again first puts the title back and only then opens the ranking, so closing it leads to
  // the title and not to the offline message.
  engine.onMenu('offline', 'again');
  const card = await vi.waitUntil(() => engine.ui.el.querySelector<HTMLElement>('.ranking'));
  expect(engine.ui.current).toBeUndefined();
  card.click();
  await soon(() => expect(engine.ui.current).toBe('title'));

  finishLevel();
  play(1.5);
  engine.onMenu('complete', 'ranking');
  const again = await vi.waitUntil(() => engine.ui.el.querySelector<HTMLElement>('.ranking'));
  // The level is still complete underneath; these steps give its card a chance to reappear over
  // the ranking, which it must not take.
  play(0.1);
  expect(engine.ui.current).toBeUndefined();
  again.click();
  await soon(() => expect(engine.ui.current).toBe('complete'));
});

function finishLevel(): void {
  // Without the intro the level is already in play when it is completed on the next line.
  engine.startGame(true);
  engine.completeLevel(new Vector3());
}

function stepIntoDoor(): void {
  engine.player.spawnAt([4, 1, 0]);
  play(0.1);
}
