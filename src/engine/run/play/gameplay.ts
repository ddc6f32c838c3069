// The engine's own play in the world of blocks: one frame of it in its order.
import { advanceDialog, followSpeaker } from '../../adventure/dialogs';
import { updateCutscene } from '../../adventure/films/cutscene';
import { updateRegions } from '../../adventure/regions';
import { updateEngine } from '../../adventure/tick';
import { lerp } from '../../base/common';
import type { Engine } from '../engine';
import { callModule } from '../modules/moduleHost';
import { gameConstants } from '../states';
import { toggleColors } from './colorToggles';
import { checkTouches } from './contacts';
import { stepController } from './controllerStep';
import { isoFree } from './controllers';
import { debugKeys, fly } from './debugKeys';
import { updateEnemies } from './enemies';
import { interact } from './interaction';
import { onPlayerEvents } from './playerEvents';
import { chooseTool } from './tool';
import { turnView } from './turning';

const { fixedDt } = gameConstants;

/** A free isometric player who got farther than this in one step was put there, and is drawn there at once. */
const farthestStep = 1.5;

/** One frame of the playing state. A module in the slot plays in place of the engine. */
export function updatePlaying(engine: Engine, dt: number, scaledDt: number): void {
  const { arms, module, cut, input } = engine;
  if (cut) {
    updateCutscene(engine, dt);
    return;
  }
  if (arms.bar?.open) return;
  if (input.hit('pause') && !module?.ownsBack) {
    engine.pause();
    return;
  }
  if (module) {
    callModule(engine, 'update', dt);
    updateRegions(engine, dt);
    return;
  }
  if (engine.dialog) {
    stepDialog(engine);
    return;
  }
  engine.stats.time += dt;
  if (turnView(engine, dt)) return;
  chooseTool(engine);
  if (engine.has('colorPowers')) toggleColors(engine);
  if (engine.debug) {
    debugKeys(engine);
    if (engine.play.flying) {
      fly(engine, scaledDt);
      return;
    }
  }
  pressJump(engine);
  stepPlay(engine, scaledDt);
  if (engine.state !== 'playing') return;
  smoothSteps(engine);
  updateEngine(engine, scaledDt);
  if (isPlaying(engine) && !engine.dialog) interact(engine);
}

/** The game stands still while somebody talks. */
function stepDialog(engine: Engine): void {
  const { input, tool } = engine;
  const clicked = tool?.clicked() === true;
  // Else the click would go on to the block behind the talk, and could begin it anew.
  if (clicked) tool?.letGo();
  if (clicked || input.hit('interact') || input.hit('jump') || input.key('Enter')) advanceDialog(engine);
  else followSpeaker(engine);
}

function pressJump(engine: Engine): void {
  if (!engine.input.hit('jump')) return;
  if (engine.ctrl === 'platformer') engine.player.pressJump();
  else isoFree(engine)?.pressJump();
}

/** Runs as many fixed steps as the time allows; what is left over waits for the next frame. */
function stepPlay(engine: Engine, scaledDt: number): void {
  const { play } = engine;
  play.acc += scaledDt;
  while (play.acc >= fixedDt && isPlaying(engine)) {
    play.acc -= fixedDt;
    stepPlayer(engine);
    if (!isPlaying(engine)) return;
    checkTouches(engine);
    updateEnemies(engine, fixedDt);
  }
}

function stepPlayer(engine: Engine): void {
  const { input, play, player, view, world } = engine;
  if (engine.ctrl === 'platformer') {
    onPlayerEvents(engine, player.step(fixedDt, input, world, view));
    return;
  }
  const free = isoFree(engine);
  if (free) play.before.copy(free);
  stepController(engine, fixedDt);
}

/** Draws the free isometric player between its last two steps, so that it moves evenly at any frame rate. */
function smoothSteps(engine: Engine): void {
  const { play, player } = engine;
  const free = isoFree(engine);
  if (!free || Math.abs(free.x - play.before.x) + Math.abs(free.z - play.before.z) >= farthestStep) return;
  const part = Math.min(1, play.acc / fixedDt);
  player.x = lerp(play.before.x, free.x, part);
  player.y = lerp(play.before.y, free.y, part);
  player.z = lerp(play.before.z, free.z, part);
}

function isPlaying({ state }: Engine): boolean {
  return state === 'playing';
}
