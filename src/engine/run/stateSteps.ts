// What each state of the engine does in a frame, and how it ends.
import { cameraEase, formatTime, lerp } from '../base/common';
import { campaignLevels, hubLevelId } from '../level/campaign';
import { viewYaw } from '../level/views';
import type { CompleteInfo } from '../ui/screens';
import { screensConfig } from '../ui/screensConfig';
import type { Engine } from './engine';
import { levelAfter } from './load/levelOrder';
import { moduleStats } from './modules/moduleHost';
import { camPitch, camViewH, easeIntro, playerFocus } from './picture/cameraGoal';
import { ownedCrystals, runPercent, starsNeeded } from './play/collected';
import { updatePlaying } from './play/gameplay';
import { respawn } from './play/mishaps';
import { type EngineState, gameConstants } from './states';

type StateStep = (engine: Engine, dt: number, scaledDt: number) => void;

// Seconds. A fall respawns behind the fade, which lifts a little later.
const introTime = 1;
const hubIntroTime = 0.6;
const respawnTime = 0.45;
const respawnFade = 0.75;
const dyingTime = 2.1;
const completeTime = 1.3;

/** An intro that would fly in from farther away starts at the player. */
const farIntro = 30;

/** The states that are not listed stand still. */
const steps: Partial<Record<EngineState, StateStep>> = {
  title: (engine, dt) => {
    engine.cam.yaw += dt * screensConfig.title.cameraSpin;
  },
  map: (engine, dt) => engine.map?.update(dt),
  intro: stepIntro,
  playing: (engine, dt, scaledDt) => {
    engine.cam.viewH = camViewH(engine);
    updatePlaying(engine, dt, scaledDt);
  },
  rotating: stepRotating,
  respawning: stepRespawning,
  dying: stepDying,
  complete: stepComplete,
};

export function stepState(engine: Engine, dt: number, scaledDt: number): void {
  // The step is looked up once, so a state that is set during it gets its own step at the next
  // call.
  steps[engine.state]?.(engine, dt, scaledDt);
}

function stepIntro(engine: Engine, dt: number): void {
  const { camFrom, def, stateT } = engine;
  const time = def.id === hubLevelId ? hubIntroTime : introTime;
  // Meant for the first frame: at 60 frames a second the limit is 0.025, which a stateT of one dt
  // (0.0167) is under and one of two is not.
  if (stateT < 1.5 * dt && camFrom.target.distanceTo(playerFocus(engine)) > farIntro) {
    camFrom.target.copy(playerFocus(engine));
  }
  easeIntro(engine, Math.min(1, stateT / time));
  if (stateT >= time) engine.setState('playing');
}

function stepRotating(engine: Engine): void {
  const { cam, rot } = engine;
  const side = engine.camKind === 'cameraSide';
  const e = Math.min(1, engine.stateT / gameConstants.rotateDuration);
  cam.yaw = lerp(rot.from, rot.to, cameraEase(e));
  // The side camera swings its pitch by up to 0.25 on the way: nothing at e = 0 and e = 1, the
  // most at e = 0.5, 0.21 seconds in.
  cam.pitch = camPitch(engine) + (side ? Math.sin(Math.PI * e) * 0.25 : 0);
  if (e < 1) return;
  engine.view = rot.toView;
  // Needs the view that was set just above: the side camera ends on that view's own yaw, the
  // others where the turn led.
  cam.yaw = side ? viewYaw(engine.view) : rot.to;
  cam.pitch = camPitch(engine);
  engine.setState('playing');
}

function stepRespawning(engine: Engine): void {
  // `respawnDue` keeps the respawn to one frame. If a long frame takes stateT from 0.4 to 0.8,
  // both parts run in one call, and the respawn still comes before the fade lifts.
  if (engine.play.respawnDue && engine.stateT > respawnTime) {
    engine.play.respawnDue = false;
    respawn(engine);
  }
  if (engine.stateT <= respawnFade) return;
  engine.ui.fade(false);
  engine.setState('playing');
}

function stepDying(engine: Engine): void {
  if (engine.stateT <= dyingTime) return;
  engine.setState('gameover');
  engine.ui.showHud(false);
  engine.ui.show('gameover');
}

function stepComplete(engine: Engine, dt: number): void {
  // At 60 frames a second each frame keeps 0.958 of the size, which leaves about 4% after 1.3
  // seconds. Without the lower limit a frame of more than 0.4 seconds would turn the scale
  // negative.
  engine.avatar.root.scale.multiplyScalar(Math.max(0, 1 - 2.5 * dt));
  // The state stays 'complete' once the card is up, so this is asked in later frames too. A screen
  // that is already open holds the card back until it is gone.
  if (engine.stateT <= completeTime || engine.leaving || engine.ui.current !== undefined) return;
  engine.ui.showHud(false);
  showCompleteCard(engine);
  engine.showAchievements(engine.pendingAchievements);
  engine.pendingAchievements = [];
}

function showCompleteCard(engine: Engine): void {
  const { module, def, levelIndex, starsGot, starsTotal, stats: run } = engine;
  const crystals = def.requiredCrystals.length;
  // An empty text stands for a figure that does not apply. With 3 stars and none found, a level
  // without a module gives "0/3", one with a module gives "". The module's own figures come last
  // and replace those of the same name.
  const stats: CompleteInfo['stats'] = {
    time: formatTime(run.time),
    crystals: crystals > 0 ? `${ownedCrystals(engine)}/${crystals}` : '',
    // A module knows of its own what there was to be hurt by.
    hits: module ? '' : String(run.hits),
    falls: module ? '' : String(run.falls),
    // One that has told of none may count its wins by something else.
    stars: starsTotal > 0 && (!module || starsGot.size > 0) ? `${starsGot.size}/${starsTotal}` : '',
    percent: crystals + starsNeeded(engine) > 0 ? `${runPercent(engine)}%` : '',
    ...moduleStats(engine),
  };
  engine.ui.showComplete({
    next: levelAfter(engine) ? 'level' : engine.hubReturn && 'hub',
    finished: levelIndex === campaignLevels.length - 1,
    stats,
    won: engine.winnings,
  });
}
