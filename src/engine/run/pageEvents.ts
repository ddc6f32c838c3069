// What the page tells the engine between the frames.
import { usesTab } from '../adventure/arms/heldTool';
import { saveHub } from '../adventure/hub';
import { hubKey } from '../adventure/hubRecord';
import { listenForDoorTaps } from '../adventure/hubTaps';
import { storeAtParting } from '../adventure/hubVisits';
import { refreshDoors } from '../adventure/places';
import { onLanguageChange } from '../base/language';
import { onScreensConfigChange } from '../ui/screensConfig';
import type { Engine } from './engine';
import { openLevels } from './menu/menus';
import { clampOrbit } from './play/controllers';
import { listenForSound } from './soundEvents';

export function listenToPage(engine: Engine): void {
  const { input, progress, sfx, ui } = engine;
  ui.onTouch = (action, on) => input.touch(action, on);
  ui.onAction = (screen, action) => engine.onMenu(screen, action);
  ui.onMenuMove = () => sfx.play('ui_move');
  onLanguageChange(() => {
    if (ui.current === 'levels') openLevels(engine, 'list');
    engine.map?.refreshCard();
    refreshDoors(engine);
  });
  onScreensConfigChange(() => engine.map?.refreshCard());

  // The farm, which has sounds of its own, hears no more of these than the chime of an achievement.
  listenForSound(sfx, () => !engine.farmOn);

  window.addEventListener('resize', () => {
    engine.resize();
    engine.redraw = true;
  });
  new ResizeObserver(() => {
    engine.sizeStale = true;
    engine.redraw = true;
  }).observe(engine.container);
  progress.followOtherTabs();
  window.addEventListener('storage', ({ key }) => {
    if (key === hubKey() && engine.hub) engine.hub.outdated = true;
  });
  window.addEventListener('pagehide', () => storeAtParting(engine));
  // A phone may end a page that nobody sees, and tell it nothing more.
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) saveHub(engine);
    engine.redraw = true;
  });
  // The GPU had to be given away, as to another app, and with it the picture. Nobody plays what he doesn't see.
  engine.canvas.addEventListener('webglcontextlost', () => {
    if (!engine.module?.hidesPicture && !engine.module?.ownsBack) engine.pause();
  });
  engine.canvas.addEventListener('webglcontextrestored', () => {
    engine.redraw = true;
  });
  turnCameraByPointer(engine);
  listenForDoorTaps(engine);
  window.addEventListener('keydown', event => {
    if (event.code === 'Tab' && usesTab(engine)) event.preventDefault();
  });
}

/** Radians for each pixel that the pointer moves. */
const orbitSpeed = { yaw: 0.006, pitch: 0.005 };

/** Bits of a pointer's `buttons`; a finger that touches counts as the first. */
const firstButton = 1;
const rightButton = 2;

/** The right mouse button, or a finger on the right half of the screen, looks around the player. */
function turnCameraByPointer(engine: Engine): void {
  const { cam, canvas } = engine;
  const last = { pointer: -1, x: 0, y: 0 };
  canvas.addEventListener('pointermove', ({ buttons, clientX, clientY, pointerId, pointerType }) => {
    const [dx, dy] = pointerId === last.pointer ? [clientX - last.x, clientY - last.y] : [0, 0];
    last.pointer = pointerId;
    last.x = clientX;
    last.y = clientY;
    if (engine.camKind !== 'cameraFollow' || engine.state !== 'playing') return;
    const finger = pointerType === 'touch' && (buttons & firstButton) !== 0 && clientX > window.innerWidth / 2;
    if ((buttons & rightButton) === 0 && !(finger && engine.ctrl !== 'pointer')) return;
    cam.yaw -= orbitSpeed.yaw * dx;
    engine.orbitPitch += orbitSpeed.pitch * dy;
    clampOrbit(engine);
  });
}
