// A level that is a scene: camera, people and words follow its steps, and nobody plays.
import { Vector3 } from 'three';
import { cameraEase, lerp } from '../../base/common';
import { translate } from '../../base/language';
import { campaignIndex, hubLevelId, levelTable } from '../../level/campaign';
import type { Engine } from '../../run/engine';
import { behindFade, openLevel } from '../../run/menu/transition';
import { easeIntro } from '../../run/picture/cameraGoal';
import { fillText } from '../dialogs';
import { regionAtmo } from '../regions';
import { appear, beginMoves, hideMarks, standStill, stepMoves, vanish } from './cutsceneMoves';
import { type CameraMove, type CutsceneStep, readSteps } from './cutsceneSteps';
import { openingSeen } from './opening';
import { burstInView, rainColors } from './sceneEffects';
import { SceneScreen } from './sceneScreen';

/** The scene that runs. It stays until another level is loaded, so that nobody plays in this one. */
export interface RunningCutscene {
  readonly steps: readonly CutsceneStep[];
  /** Place of the step on show, and the seconds spent in it. */
  i: number;
  t: number;
  /** The camera as the step found it. */
  readonly target: Vector3;
  viewH: number;
  /** Where the step found those who walk in it, by their tags, and the heroine. */
  readonly from: Map<string, Vector3>;
  heroineFrom: Vector3 | undefined;
  readonly screen: SceneScreen;
  /** It has ended, and the next level is on its way. */
  over: boolean;
}

/** Seconds that the camera takes to its next place, at most. */
const cameraTime = 1.5;
/** An upright window sees farther, up to these units from side to side: else it would miss who stands there. */
const leastWidth = 15.5;
const leastAspect = 1.15;
/** Milliseconds from the scene's end to the next level. */
const leaveTime = 450;

/** The last step of every start of play. */
export function startCutscene(engine: Engine): void {
  dropCutscene(engine);
  const steps = readSteps(engine.def.cutscene);
  if (steps.length === 0) return;
  if (engine.state === 'intro') {
    // It has a camera of its own.
    easeIntro(engine, 1);
    engine.setState('playing');
  }
  engine.ui.showHud(false);
  hideMarks(engine);
  standStill(engine);
  const cut: RunningCutscene = {
    steps,
    i: -1,
    t: 0,
    target: new Vector3(),
    viewH: 0,
    from: new Map(),
    heroineFrom: undefined,
    screen: new SceneScreen(engine.ui.el, () => endCutscene(engine)),
    over: false,
  };
  engine.cut = cut;
  engine.sfx.duck('film');
  cutStep(engine, cut, 0);
}

/** Takes the place of play while a scene runs. */
export function updateCutscene(engine: Engine, dt: number): void {
  const { cut, input } = engine;
  cut?.screen.skipButton.update(input, dt);
  const step = cut?.steps[cut.i];
  if (!cut || !step || cut.over) return;
  cut.t += dt;
  if (step.cam) moveCamera(engine, cut, step, step.cam);
  stepMoves(engine, cut, step);
  if (step.fx.has('colors')) rainColors(engine, dt);
  if (cut.t >= step.t) cutStep(engine, cut, cut.i + 1);
}

/** Ends the scene, and goes where it leads. */
export function endCutscene(engine: Engine): void {
  const { cut, def } = engine;
  if (!cut || cut.over) return;
  cut.over = true;
  cut.screen.remove();
  openingSeen();
  const next = levelTable[def.next ?? hubLevelId ?? ''];
  const wait = new Promise(resolve => setTimeout(resolve, leaveTime));
  if (next && next.id !== hubLevelId) {
    openLevel(engine, next, campaignIndex(next.id), { after: [wait], onStay: () => engine.toTitle() });
  } else {
    // No choice counts behind the fade, not even this one.
    behindFade(engine, [wait], () => {}).then(() => {
      if (next) engine.onMenu('title', 'play');
      else engine.toTitle();
    });
  }
}

/** Whatever takes its place begins without it. */
export function dropCutscene(engine: Engine): void {
  if (!engine.cut) return;
  engine.cut.screen.remove();
  engine.cut = undefined;
  engine.sfx.duck('film', 0);
}

function cutStep(engine: Engine, cut: RunningCutscene, i: number): void {
  const { atmo, cam, sfx, ui } = engine;
  const step = cut.steps[i];
  cut.i = i;
  cut.t = 0;
  if (!step) {
    endCutscene(engine);
    return;
  }
  if (step.cam?.cut) aim(engine, step.cam, 1, cam.target, cam.viewH);
  cut.target.copy(cam.target);
  cut.viewH = cam.viewH;

  for (const tag of step.show) appear(engine, tag);
  for (const tag of step.hide) vanish(engine, tag);
  beginMoves(engine, cut, step);
  if (step.atmo) atmo?.set(regionAtmo(engine, step.atmo));
  cut.screen.say(step.text && fillText(engine, step.text), translate(step.who));
  if (step.sfx) sfx.play(step.sfx);
  if (step.fx.has('flash')) ui.flashScreen('#ffffff', 0.7);
  if (step.fx.has('shake')) engine.shake = Math.max(engine.shake, 0.5);
  if (step.fx.has('burst')) burstInView(engine);
}

/** The engine gives the camera the level's height in every frame, so a step with another one has to insist. */
function moveCamera(engine: Engine, cut: RunningCutscene, step: CutsceneStep, move: CameraMove): void {
  const part = move.cut ? 1 : cameraEase(Math.min(1, cut.t / Math.min(cameraTime, Math.max(0.01, step.t))));
  aim(engine, move, part, cut.target, cut.viewH);
}

function aim({ cam, rt }: Engine, move: CameraMove, part: number, from: Vector3, fromH: number): void {
  const { viewH, x = from.x, y = from.y, z = from.z } = move;
  cam.target.set(lerp(from.x, x, part), lerp(from.y, y, part), lerp(from.z, z, part));
  if (viewH === undefined) return;
  const width = Math.min(leastWidth, leastAspect * viewH);
  cam.viewH = lerp(fromH, Math.max(viewH, (width * rt.height) / rt.width), part);
}
