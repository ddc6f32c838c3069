/*
 * Runs startPage with its heavy parts mocked, and checks the order of the start, the effects of
 * the address and the filling of the screen. The mocks write into one shared list, `steps`; a test
 * prepares the address, the rooms or a failure, awaits startPage and looks at what was noted or
 * changed. Lists and page are made anew before each test, and the address goes back after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { platformBridge } from '../base/bridge';
import type { LevelDef } from '../level/definition';
import { startPage } from './start';

/**
 * Vitest lifts the `vi.mock` calls above the imports, so what their factories use has to be lifted
 * as well.
 */
const { rooms, steps, step, trouble } = vi.hoisted(() => {
  const rooms: object[] = [];
  const trouble = { files: false };
  const steps: string[] = [];
  /** Notes when a step begins and when its wait is over. */
  const step = (name: string) => async (): Promise<void> => {
    steps.push(name);
    // The pause shows whether a step was waited for: what came too early would be noted before
    // "bridge done".
    await new Promise(resolve => setTimeout(resolve, 5));
    steps.push(`${name} done`);
  };
  return { rooms, steps, step, trouble };
});

vi.mock('../base/art', () => ({ preloadArt: step('art') }));
vi.mock('../base/models', () => ({ preloadModels: step('models') }));
vi.mock('../base/sheets', () => ({ preloadSheets: step('sheets') }));
vi.mock('../base/artFiles', () => ({}));
vi.mock('../base/modelFiles', () => ({}));
vi.mock('./modules/moduleTable', () => ({
  fetchRooms: async ({ id }: LevelDef) => {
    steps.push(`rooms of ${id}`);
    if (trouble.files) throw new Error('no such file');
  },
  loadedRooms: () => rooms,
}));
vi.mock('./farmPage', () => ({
  openFarmPage: ({ id }: HTMLElement, { startCoins }: { startCoins: number }) => {
    steps.push(`farm on ${id} with ${startCoins}`);
  },
}));
vi.mock('./engine', () => ({
  Engine: class {
    renderer = { clear: () => steps.push('picture') };
    constructor(container: HTMLElement) {
      steps.push(`engine on ${container.id}`);
    }
    start(): void {
      steps.push('engine starts');
    }
  },
}));
vi.mock('../base/splash', () => ({
  showStudioSplash: () => {
    steps.push('splash');
    return { done: () => steps.push('splash may go') };
  },
}));
vi.mock('../base/bridge', () => ({
  platformBridge: {
    allowFullscreen: true,
    loading: (on: boolean) => steps.push(`loading ${on}`),
    init: step('bridge'),
  },
}));

const address = location.href;
const requestFullscreen = vi.fn(async () => {});
const lock = vi.fn(async () => {});

beforeEach(() => {
  // Emptied in place, because the mocks hold on to these same arrays.
  steps.length = rooms.length = 0;
  vi.clearAllMocks();
  document.body.innerHTML = '<div id="app"></div>';
  document.documentElement.requestFullscreen = requestFullscreen;
  Object.assign(screen.orientation, { lock });
  vi.spyOn(document, 'fullscreenEnabled', 'get').mockReturnValue(true);
});

afterEach(() => {
  history.replaceState(null, '', address);
  // Uses up the one-time `pointerup` listener of startPage if the test did not; otherwise the next
  // test's touch would set off two. A mouse does not fill the screen.
  release('mouse');
});

function release(pointerType: string): void {
  window.dispatchEvent(new PointerEvent('pointerup', { pointerType }));
}

test('the engine is built once the bridge has started and everything is loaded', async () => {
  // `shots` is one of the queries that need the engine, so the farm page is not taken.
  history.replaceState(null, '', '?shots');
  await startPage();
  expect(document.title).toBe("Lunavi's Farm");
  const built = steps.indexOf('engine on app');
  expect(steps.slice(0, 5)).toEqual(['splash', 'rooms of jogo', 'loading true', 'bridge', 'bridge done']);
  // The three load side by side, in any order.
  const loaded = ['art', 'art done', 'models', 'models done', 'sheets', 'sheets done'];
  expect(steps.slice(5, built).sort()).toEqual(loaded);
  expect(steps.slice(built)).toEqual(['engine on app', 'picture', 'engine starts', 'loading false', 'splash may go']);
});

test('a game that is only a farm does without the engine', async () => {
  // loadedRooms gives out this array, and openFarm looks in it for a room with `runFarm`. The 200
  // coins come from the campaign's own farm record.
  rooms.push({ type: 'farm', room: { runFarm() {} } });
  await startPage();
  expect(steps.slice(5)).toEqual(['farm on app with 200', 'loading false', 'splash may go']);
});

test.each(['', '?shots'])('nothing opens in the place of a file that cannot be had (%s)', async query => {
  const heard = vi.fn();
  const complain = vi.spyOn(console, 'error').mockImplementation(() => {});
  addEventListener('trouble', heard, { once: true });
  trouble.files = true;
  history.replaceState(null, '', query || address);
  await startPage();
  // Put back before the expectations, so that one that fails does not leave later tests without
  // files.
  trouble.files = false;
  complain.mockRestore();
  expect(heard.mock.lastCall?.[0].detail).toBe('files');
  expect(steps.filter(step => /^(farm|engine)|may go/.test(step))).toEqual([]);
});

// Deleting `reset` writes the whole query anew, and a bare `debug` would come out as `debug=`; the
// row has the sign from the start.
test.each([
  ['?reset', ''],
  ['?lang=en&reset=1&debug=&map=2#top', '?lang=en&debug=&map=2'],
])('the address %s starts the campaign anew and becomes "%s"', async (query, rest) => {
  localStorage.setItem('pomarel.save', '{}');
  localStorage.setItem('pomarel.progress', '4');
  localStorage.setItem('pomarel.lang', 'en');
  history.replaceState(null, '', query);
  await startPage();
  expect(['save', 'progress', 'lang'].map(key => localStorage.getItem(`pomarel.${key}`))).toEqual([null, null, 'en']);
  expect(location.href).toBe(new URL(location.pathname + rest, location.origin).href);
});

test.each([
  ['', [['landscape']]],
  ['upright', []],
])('the first touch fills the screen and turns it the way the game is played: "%s"', async (className, turns) => {
  Object.assign(document.getElementById('app') ?? {}, { className });
  await startPage();
  release('touch');
  await vi.waitFor(() => expect(requestFullscreen).toHaveBeenCalledWith({ navigationUI: 'hide' }));
  // The turn is asked for only after requestFullscreen has settled, so the empty list for
  // "upright" must not be compared sooner.
  await Promise.resolve();
  expect(lock.mock.calls).toEqual(turns);
});

test.each([
  ['a mouse came first', ['mouse', 'touch'], true],
  ['the platform does not allow it', ['touch'], false],
])('the window stays as it is when %s', async (_name, pointers, allowFullscreen) => {
  Object.assign(platformBridge, { allowFullscreen });
  await startPage();
  for (const pointer of pointers) release(pointer);
  // A touch that counted would have called it within the dispatch itself, so there is nothing to
  // wait for.
  expect(requestFullscreen).not.toHaveBeenCalled();
});
