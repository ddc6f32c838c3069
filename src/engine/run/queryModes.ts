// How the page's address chooses what the engine starts with.
import { forgetOpening } from '../adventure/films/opening';
import { download } from '../base/download';
import { pageQuery } from '../base/query';
import { campaignIndex, campaignLevels } from '../level/campaign';
import type { Engine } from './engine';
import { levelOfAddress } from './firstLevel';
import { openLevels } from './menu/menus';
import { listenToEditor, previewScreen } from './preview';

/** Milliseconds that the title has to itself before the map opens over it. */
const mapDelay = 50;

/** Milliseconds that a level has been played before it tests itself. */
const testDelay = 300;

/** Levels with these are apps of their own: they start without a title, and the engine draws beneath them on request. */
const appComponents = ['bible', 'animalcalc'];

/** Opens what the address asks for: the level map, the preview of a screen, or a level. Else the title. */
export function startByQuery(engine: Engine): void {
  const query = pageQuery();
  const screen = query.get('screen');
  const def = levelOfAddress();
  if (screen || query.get('autotest')) engine.sfx.silent = true;
  if (query.has('abertura')) forgetOpening();
  if (campaignLevels.length === 0) console.warn('[campanha] nenhuma fase');

  if (query.has('map')) {
    openTitle(engine);
    setTimeout(() => openLevels(engine, 'map'), mapDelay);
  } else if (screen) {
    engine.previewAnim = query.get('anim') === '1';
    engine.setFrozen(!engine.previewAnim);
    openTitle(engine);
    previewScreen(engine, screen);
    listenToEditor(engine);
  } else if (def) {
    engine.loadDef(def, campaignIndex(def.id));
    engine.startGame(true);
    if (query.get('autotest')) setTimeout(() => withSelfTest(({ autotest }) => autotest(engine)), testDelay);
  } else {
    openTitle(engine);
    if (appComponents.some(type => engine.has(type))) {
      engine.startGame(true);
      engine.frozen = engine.module !== undefined;
    }
  }
  if (!query.has('shots')) return;
  Object.assign(window, { __game: engine });
  withSelfTest(({ createTestDriver, installSelfTest }) => {
    installSelfTest(engine);
    Object.assign(window, { __test: createTestDriver(engine) });
  });
}

/** Players never download this part. */
async function withSelfTest(work: (selfTest: typeof import('./selfTest/selfTest')) => void): Promise<void> {
  work(await download(() => import('./selfTest/selfTest')));
}

function openTitle(engine: Engine): void {
  engine.loadCampaignLevel(0);
  engine.toTitle();
}
