// Brings what is only seen up to date, once a frame in every state.
import { updateWeapon } from '../../adventure/arms/heldTool';
import { updateExplore } from '../../adventure/explore/exploreMap';
import { updateAtmoDebug } from '../../adventure/regions';
import type { Engine } from '../engine';
import { updateUndersea } from '../load/undersea';
import { callModule } from '../modules/moduleHost';
import { updateGreeting } from '../play/interaction';
import { showTool } from '../play/tool';
import { spawnAirParticles, spawnSparkles } from './airParticles';
import { showAvatar } from './avatarPose';
import { showDebug } from './debugPanel';
import { updateCutaway } from './roofCut';

/**
 * The avatar, the undersea and the two particle systems advance by `scaledDt`, the other timed
 * updates by `dt`; swapping the two changes what follows the scaled clock.
 */
export function updateVisuals(engine: Engine, dt: number, scaledDt: number): void {
  const { cam, ctrl, debug, picture, state, ui } = engine;
  engine.worldR.update(dt);
  for (const entity of engine.entities) if (entity.alive) entity.update(dt, cam.yaw);

  updateWeapon(engine, dt);
  // Looks along the axis of `activeCam`, which `render` sets, so it goes by the camera that was
  // chosen last.
  updateCutaway(engine, dt);
  picture.stamina.update(engine);
  ui.touch.fourWay = ctrl === 'grid' || ctrl === 'swim';
  // A swimmer has a button for it, and would waste it at every push.
  ui.touch.stickDashes = ctrl !== 'swim';
  updateExplore(engine, dt);
  updateAtmoDebug(engine);
  // Settles `titleArt.on`, at which `render` returns before it aims a camera or draws. It has to
  // run in every state, since leaving the title is noticed only here.
  picture.titleArt.update(engine, dt);
  const active = state === 'playing' || state === 'paused';
  // A paused level still counts as active; the last flag tells that a screen is open outside the
  // title.
  callModule(engine, 'updateVisual', dt, active, ui.current !== undefined && state !== 'title');
  picture.graphics.update(engine);
  showTool(engine, dt);
  showAvatar(engine, scaledDt);

  spawnAirParticles(engine, dt);
  // The level is hidden behind its map.
  if (!engine.map) spawnSparkles(engine, dt);
  picture.minimap.update(engine);
  picture.swimDash.update(engine);
  updateUndersea(engine, scaledDt);
  updateGreeting(engine, dt);
  picture.glow.update(engine);
  engine.fx.update(scaledDt);
  engine.fxAdd.update(scaledDt);
  picture.debugGrid.update(engine.world, engine.view, debug);
  ui.setCompass(cam.yaw);
  if (debug) showDebug(engine, dt);
}
