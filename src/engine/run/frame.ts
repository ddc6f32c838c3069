// The frame loop, and one frame of the engine in its order.
import { closeByKeys } from '../adventure/powers/powersScreens';
import { artUrls, hasArt } from '../base/art';
import { debugMode, lerp } from '../base/common';
import { startFrameLoop } from '../base/frameLoop';
import { translate } from '../base/language';
import { keepSignsClear } from '../entities/doorSign';
import { screensConfig } from '../ui/screensConfig';
import { type SettingsPageKeys, settingsPageHook } from '../ui/settingsPageHook';
import type { Engine } from './engine';
import { backActions, elementInput } from './menu/elementBridge';
import { updateCameraFollow } from './picture/cameraGoal';
import { render as draw } from './picture/renderPass';
import { updateVisuals } from './picture/visuals';
import { stepState } from './stateSteps';
import { touchControlStates } from './states';

/** Seconds; after a longer pause the game goes on where it stood. */
const longestFrame = 0.05;

const slowMotion = 0.3;

/** Pixels of the page that the buttons of a phone held sideways take at the right. */
const controlsWidth = 190;
/** What the stick takes at the left, with the tools above it. */
const stickWidth = 150;
/** What the map's and the pause button take above them. */
const buttonsWidth = 56;
/** What its counters, notices and the level's own buttons take at the top. */
const noticesHeight = 84;
/** The same on a larger screen, and while a notice shows there. */
const topHeight = 106;
const topHeightWithNotice = 142;

/** Begins the frame loop. */
export function startLoop(engine: Engine): void {
  const warned = new Set<string>();
  startFrameLoop(seconds => {
    try {
      turnLoop(engine, Math.min(longestFrame, seconds));
    } catch (error) {
      engine.input.endFrame();
      if (warned.has(String(error))) return;
      warned.add(String(error));
      console.error('[engine] error in a frame:', error);
    }
  });
}

function turnLoop(engine: Engine, dt: number): void {
  const { input, ui } = engine;
  input.poll();
  ui.setDevice(input.device);
  const byTouch = input.device === 'touch' && wantsTouchControls(engine);
  ui.touch.setVisible(byTouch);
  const { height, width } = engine.picture;
  if (byTouch && width > height) {
    keepSignsClear(controlsWidth / width, buttonsWidth / width, noticesHeight / height, stickWidth / width);
  } else {
    keepSignsClear(0, 0, (ui.showsNotice ? topHeightWithNotice : topHeight) / height);
  }

  if (engine.farmOn || engine.adPause || ui.asksToTurn() || (engine.frozen && !engine.redraw)) {
    // Kept, the presses would all act in the next frame, whenever that is.
    input.endFrame();
  } else if (engine.frozen) {
    engine.redraw = false;
    engine.frame(0);
  } else {
    engine.frame(dt);
  }
}

function wantsTouchControls({ module, cut, farmOn, state, ui }: Engine): boolean {
  return ui.current === undefined && !module && !cut && !farmOn && touchControlStates.has(state);
}

/** One frame of the state machine. Without `render` nothing is drawn. */
export function frame(engine: Engine, dt: number, render: boolean): void {
  engine.stateT += dt;
  closeByKeys(engine);
  toggleMute(engine);
  toggleDebug(engine);
  menuInput(engine);
  slowDown(engine, dt);
  const scaledDt = dt * engine.timeScale;
  stepState(engine, dt, scaledDt);
  updateCameraFollow(engine, dt);
  updateVisuals(engine, dt, scaledDt);
  showTitleStill(engine);
  if (render && !engine.stillShown && !isCovered(engine)) draw(engine, dt);
  engine.input.endFrame();
}

/** The module's page hides the picture, which would only warm the phone. */
function isCovered({ module, state }: Engine): boolean {
  return module?.hidesPicture === true || (module?.ownsBack === true && state === 'playing');
}

function toggleMute({ eui, input, sfx, ui }: Engine): void {
  if (!input.hit('mute')) return;
  ui.toast(translate(sfx.toggleMute() ? 'Som desligado' : 'Som ligado'));
  eui?.refreshSound();
}

function toggleDebug(engine: Engine): void {
  if (!debugMode || !engine.input.hit('debug')) return;
  engine.debug = !engine.debug;
  engine.debugEl.classList.toggle('hidden', !engine.debug);
}

/** The first of these that is open has the menu keys for itself. */
function menuInput(engine: Engine): void {
  const { input, ui } = engine;
  const padButton = input.firstPressed('Pad');
  if (settingsPageHook.isOpen()) {
    if (!padButton) return;
    settingsPageHook.nav?.(pageKeys(padButton), padButton);
    input.flush();
  } else if (ui.capturing) {
    if (!padButton) return;
    if (ui.capturing.device === 'pad') ui.finishCapture(padButton);
    else ui.cancelCapture();
  } else if (ui.justCaptured) {
    // The press that ended the capture does not also choose.
    ui.justCaptured = false;
  } else if (ui.current !== undefined) {
    if (engine.eui?.isMenu) elementInput(engine, engine.eui);
    else screenInput(engine);
  }
}

function pageKeys(button: string): SettingsPageKeys {
  return {
    up: button === 'Pad12' || button === 'PadUp',
    down: button === 'Pad13' || button === 'PadDown',
    left: button === 'Pad14' || button === 'PadLeft',
    right: button === 'Pad15' || button === 'PadRight',
    ok: button === 'Pad0',
    back: button === 'Pad1',
  };
}

function screenInput(engine: Engine): void {
  const { input, ui } = engine;
  const menu = input.menu();
  const { current = '' } = ui;
  const wayOut = backActions.get(current);
  if (menu.down) ui.menuMove(1, menu.aside);
  if (menu.up) ui.menuMove(-1, menu.aside);
  if (menu.ok) ui.menuConfirm();
  else if (wayOut && (menu.back || (current === 'pause' && input.hit('pause')))) engine.onMenu(current, wayOut);
  else if (menu.back) ui.menuBack();
  else return;
  engine.eui?.startFocus();
  // The press that chose in the menu does not also act in the game.
  input.flush();
}

function slowDown(engine: Engine, dt: number): void {
  if (engine.slowT > 0) {
    engine.slowT = Math.max(0, engine.slowT - dt);
    engine.timeScale = lerp(1, slowMotion, Math.min(1, 2 * engine.slowT));
  } else {
    engine.timeScale = 1;
  }
}

/** The title may show a still picture in place of its scene. */
function showTitleStill(engine: Engine): void {
  const still = engine.state === 'title' ? titleStill() : '';
  if (still === engine.stillShown) return;
  engine.stillShown = still;
  engine.canvas.style.visibility = still ? 'hidden' : '';
  engine.container.style.background = still ? `#000 url("${artUrls[still]}") center / cover no-repeat` : '';
}

function titleStill(): string {
  const key = screensConfig.title.stillImage;
  return key && hasArt(key) ? key : '';
}
