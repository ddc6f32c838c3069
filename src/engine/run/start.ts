// From the opened page to the running engine.
import { platformBridge } from '../base/bridge';
import { gameConfig, storageKey } from '../base/config';
import { showStudioSplash } from '../base/splash';
import { pageStorage } from '../base/storage';
import { levelTable } from '../level/campaign';
import { loadModuleCode } from './modules/moduleTable';

export async function startPage(): Promise<void> {
  document.title = gameConfig.name;
  resetByQuery();
  fillScreenOnFirstTouch();
  const splash = showStudioSplash();
  const moduleCode = measured("the modules' code", loadModuleCode(Object.values(levelTable)));

  platformBridge.loading(true);
  await platformBridge.init();
  // The big parts are not imported above: the splash shows first, and they come side by side behind it.
  const [{ Engine }] = await Promise.all([
    measured("the engine's code", import('./engine')),
    measured(
      'pictures',
      import('../base/art').then(({ preloadArt }) => preloadArt()),
    ),
    measured(
      'models',
      import('../base/models').then(({ preloadModels }) => preloadModels()),
    ),
    import('../base/sheets').then(({ preloadSheets }) => preloadSheets()),
    moduleCode,
  ]);

  const built = performance.now();
  new Engine(appElement()).start();
  performance.measure('engine and first level', { start: built });
  platformBridge.loading(false);
  splash.done();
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
  const orientation: LockableOrientation = screen.orientation;
  try {
    await document.documentElement.requestFullscreen({ navigationUI: 'hide' });
    await orientation.lock?.(gameConfig.portrait ? 'portrait' : 'landscape');
  } catch {}
}

/** Phones can hold the screen upright or on its side. */
interface LockableOrientation {
  lock?(side: 'portrait' | 'landscape'): Promise<void>;
}

function appElement(): HTMLElement {
  const app = document.getElementById('app');
  if (!app) throw new Error('the page has no element with the id "app"');
  return app;
}
