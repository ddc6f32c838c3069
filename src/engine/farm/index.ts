// The farm's entry: called once by the engine, it owns the page from then on.
import { preloadModels } from '../base/models';
import { pageQuery } from '../base/query';
import type { RunFarm } from '../module';
import { startPlaying } from './core/clock';
import { exposeFarm } from './core/debug';
import { setFarmHooks } from './core/farmHooks';
import { startFrames } from './core/frame';
import { listenToInput } from './core/inputEvents';
import { nextPicture } from './core/pauses';
import { loadFarm } from './core/save/loadFarm';
import { session } from './core/save/session';
import { setStartingCoins } from './core/save/state';
import { holdSound } from './core/sound';
import { createStage } from './core/stage';
import { hasTabNote } from './core/tabNotes';
import { buildWorld } from './core/worldBuild';
import { showAchievement } from './front/achievements';
import { wireButtons } from './front/buttons';
import { showEarlyStart } from './front/earlyStart';
import { element } from './front/hud';
import { injectPage } from './front/page';
import { labelStart, setUpStartScreen } from './front/startScreen';
import { loadCharacterModels } from './world/life/characterFiles';
import { loadAtlas } from './world/models/atlasModels';

/**
 * Set before the first await, so that a second call does nothing even while the first is still
 * loading.
 */
let running = false;

export const runFarm: RunFarm = async (root, farm, hooks) => {
  if (running) return;
  running = true;
  root.id = 'farm-root';
  // Who visits, or comes back from a visit, sees no start screen.
  root.classList.toggle('autoenter', !!pageQuery().get('visit') || hasTabNote('autoplay'));
  setFarmHooks(hooks);
  // The type test lets a given 0 through, which a test for truth would drop.
  if (typeof farm.startCoins === 'number') setStartingCoins(farm.startCoins);

  injectPage(root);
  hooks.onAchieved(showAchievement);
  // Without a loaded farm the start ends here: no stage, no input and no frames.
  if (!(await loadFarm())) return;
  labelStart();
  const showsStart = !session.demoId && !root.classList.contains('autoenter');
  // Either way a function for the very end: the one that showEarlyStart() returns, or one that
  // takes the loading element away.
  const tellReady = showsStart ? showEarlyStart() : () => element('loading').remove();
  await nextPicture();

  // On their way while the stage is made.
  const models = Promise.all([preloadModels(), loadCharacterModels(), loadAtlas()]);
  // Runs while the three loads are under way. If one of them fails, the await below throws and the
  // world isn't built.
  createStage(root);
  await models;

  // Taken once the models are there, so that the measure covers buildWorld() alone.
  const loaded = performance.now();
  await buildWorld();
  performance.measure("the farm's world", { start: loaded });
  listenToInput();
  wireButtons();
  hooks.onMute(muted => holdSound('platform', muted));
  if (session.demoId) startPlaying();
  setUpStartScreen();
  startFrames();
  exposeFarm();
  // Comes after startFrames(), so nobody is told of a farm that doesn't run yet.
  tellReady();
  performance.mark('first-frame');
};
