// From the opened page to the running engine.
import { hubKey } from '../adventure/hubRecord';
import { platformBridge } from '../base/bridge';
import { gameConfig, storageKey } from '../base/config';
import { download } from '../base/download';
import { holdScreen } from '../base/phoneSide';
import { pageQuery } from '../base/query';
import { showStudioSplash } from '../base/splash';
import { pageStorage } from '../base/storage';
import { levelTable } from '../level/campaign';
import type { ComponentRecord } from '../level/definition';
import { farmOfGame } from '../level/farmGame';
import { firstLevel } from './firstLevel';
import { fetchRooms, loadedRooms } from './modules/moduleTable';
import { startFailed } from './startFailed';

const engineQueries = ['level', 'map', 'screen', 'shots'];

export async function startPage(): Promise<void> {
  document.title = gameConfig.name;
  resetByQuery();
  fillScreenOnFirstTouch();
  const splash = showStudioSplash();
  try {
    await openGame();
    splash.done();
  } catch (error) {
    startFailed(error);
  }
}

// The big parts are not imported above: the splash shows first, and they come side by side behind it. Each is tried
// again, and without one of them nothing opens.

async function openGame(): Promise<void> {
  const level = firstLevel();
  const rooms = measured("the modules' code", level ? fetchRooms(level) : Promise.resolve());
  // Heard of below, when all are waited for.
  rooms.catch(() => {});

  platformBridge.loading(true);
  await platformBridge.init();
  const farm = asksForEngine() ? undefined : farmOfGame(Object.values(levelTable));
  if (farm) await openFarm(farm, rooms);
  else await openEngine(rooms);
  platformBridge.loading(false);
}

/** Opens a game that is nothing but a farm, and spares it the engine. */
async function openFarm(farm: ComponentRecord, rooms: Promise<void>): Promise<void> {
  const [{ openFarmPage }] = await Promise.all([download(() => import('./farmPage')), rooms]);
  for (const { room } of loadedRooms()) if ('runFarm' in room) openFarmPage(appElement(), farm, room.runFarm);
}

async function openEngine(rooms: Promise<void>): Promise<void> {
  const [{ Engine }] = await Promise.all([
    measured(
      "the engine's code",
      download(() => import('./engine')),
    ),
    measured(
      'pictures',
      download(() => import('../base/art')).then(({ preloadArt }) => preloadArt()),
    ),
    measured(
      'models',
      download(() => import('../base/models')).then(({ preloadModels }) => preloadModels()),
    ),
    download(() => import('../base/sheets')).then(({ preloadSheets }) => preloadSheets()),
    rooms,
  ]);
  const built = performance.now();
  const engine = new Engine(appElement());
  // A browser without 3D pictures fails here once, in place of every frame.
  if (!engine.farmOn) engine.renderer.clear();
  engine.start();
  performance.measure('engine and first level', { start: built });
}

/** Whether the address asks for something that only the engine has. */
function asksForEngine(): boolean {
  const query = pageQuery();
  return engineQueries.some(key => query.has(key));
}

/** Leaves a figure of what a part of the start took, for the browser's tools and the project's own. */
async function measured<T>(part: string, work: Promise<T>): Promise<T> {
  const start = performance.now();
  const result = await work;
  performance.measure(part, { start });
  return result;
}

/** With `reset` in the address the campaign starts anew, once: a reload keeps what was played since. */
function resetByQuery(): void {
  const address = new URL(location.href);
  if (!address.searchParams.has('reset')) return;
  pageStorage.removeItem(storageKey('progress'));
  pageStorage.removeItem(storageKey('save'));
  pageStorage.removeItem(hubKey());
  address.searchParams.delete('reset');
  address.hash = '';
  history.replaceState(null, '', address);
}

/** Only the very first press can do it; a mouse keeps the window. */
function fillScreenOnFirstTouch(): void {
  const onRelease = ({ pointerType }: PointerEvent): void => {
    if (platformBridge.allowFullscreen && pointerType === 'touch') fillScreen();
  };
  window.addEventListener('pointerup', onRelease, { once: true });
}

/** The browser may refuse any of it; the game is then played in the page as it is. */
async function fillScreen(): Promise<void> {
  if (document.fullscreenElement || !document.fullscreenEnabled) return;
  try {
    await document.documentElement.requestFullscreen({ navigationUI: 'hide' });
    await holdScreen(appElement());
  } catch {}
}

function appElement(): HTMLElement {
  const app = document.getElementById('app');
  if (!app) throw new Error('the page has no element with the id "app"');
  return app;
}
