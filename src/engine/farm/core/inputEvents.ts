// Listens to keys, mouse and fingers, and writes down what the player does with them.
import { inputBindings, rebindAction } from '../../base/bindings';
import { isControlsKey } from '../../base/controlKeys';
import { element } from '../front/hud';
import { foldButtons } from '../front/openButtons';
import { inHouse } from '../house/inside';
import { housePointerDown, housePointerMove, tapHome } from '../house/placing';
import { releaseView, zoomHouse } from '../house/view';
import { pressRideKey } from '../vehicles/rides';
import { peekPads } from './building/pads';
import { zoomBy } from './camera';
import { awaitedBinding, stopRebinding } from './controlsPanel';
import { connectedPad, input, type Press, setWalkTarget } from './input';
import { farmRenderer } from './stage';
import { groundUnder, takeAim } from './tapHits';
import { onWorldTap } from './taps';

const dragPixels = 12;
const knobReach = 40;
const hoverPause = 80;
const hoverPeek = 250;
/** The second of two quick taps comes so soon, and so near to the first. */
const secondTap = { ms: 450, pixels: 45 };
/** The press that chose the action is still held so long after it. */
const padRebindPause = 0.25;

let hoverTime = 0;
/** The last tap on the farm: its place in the window, and when it was. */
const lastTap = { x: 0, y: 0, time: Number.NEGATIVE_INFINITY };

export function listenToInput(): void {
  addEventListener('keydown', onKeyDown, { capture: true });
  addEventListener('keyup', event => input.keysDown.delete(event.code), { capture: true });
  addEventListener('blur', () => input.keysDown.clear());

  const canvas = farmRenderer.domElement;
  canvas.addEventListener('wheel', onWheel, { passive: false });
  canvas.addEventListener('pointerdown', onPointerDown);
  canvas.addEventListener('pointermove', onHover);
  // A tap that opens a panel would end as a click on the button that now lies under the finger.
  canvas.addEventListener('touchend', event => {
    if (event.cancelable) event.preventDefault();
  });
  // Browsers move a tap to the nearest thing that takes clicks: beside a button the world has to be one, too.
  canvas.addEventListener('click', () => {});
  addEventListener('pointermove', onPointerMove);
  addEventListener('pointerup', event => {
    if (inHouse) return tapHome(event);
    const { dragState } = input;
    if (dragState?.id === event.pointerId && !dragState.drag) {
      Object.assign(lastTap, { x: event.clientX, y: event.clientY, time: performance.now() });
      onWorldTap(event);
    }
    endPress(event);
  });
  addEventListener('click', dropSecondTap, { capture: true });
  addEventListener('pointercancel', event => {
    releaseView(event);
    endPress(event);
  });
}

/**
 * Who taps twice on the farm doesn't press what has come up under his finger meanwhile. Buttons that are always there he may
 * have missed at first.
 */
function dropSecondTap(event: MouseEvent): void {
  if (event.target instanceof Element && event.target.closest('#edge, #topbar')) return;
  const { x, y, time } = lastTap;
  const isSecond = performance.now() - time < secondTap.ms;
  if (!isSecond || Math.hypot(event.clientX - x, event.clientY - y) > secondTap.pixels) return;
  event.preventDefault();
  event.stopPropagation();
}

function onKeyDown(event: KeyboardEvent): void {
  const wait = awaitedBinding();
  if (wait) {
    event.preventDefault();
    event.stopPropagation();
    if (wait.device === 'keys' && event.code !== 'Escape') rebindAction('keys', wait.action, event.code);
    stopRebinding();
  } else if (!isControlsKey(event) && !inHouse) {
    input.keysDown.add(event.code);
    // Even a press that is over before the next frame gets in or out.
    if (!event.repeat && inputBindings.keys.rotateRight?.includes(event.code)) pressRideKey();
  }
}

function onWheel(event: WheelEvent): void {
  event.preventDefault();
  if (inHouse) zoomHouse(event.deltaY > 0 ? 0.9 : 1.1, event.clientX, event.clientY);
  else zoomBy(event.deltaY > 0 ? 1.1 : 0.9);
}

function onPointerDown(event: PointerEvent): void {
  const { pointerId: id, clientX: x, clientY: y } = event;
  // Another mouse button opens the browser's menu, which keeps the release to itself.
  if (event.button !== 0) return;
  // The release comes back here also over the page's buttons and outside the window.
  farmRenderer.domElement.setPointerCapture(id);
  if (inHouse) {
    housePointerDown(event);
    return;
  }
  foldButtons();
  input.activePointers.set(id, { x, y });
  if (input.activePointers.size > 1) {
    input.pinchDist = pinchLength();
    dropPress();
  } else {
    input.dragState = { id, x, y, dx: 0, dy: 0, drag: false };
    takeAim();
  }
}

function onPointerMove(event: PointerEvent): void {
  if (inHouse) {
    housePointerMove(event);
    return;
  }
  const pointer = input.activePointers.get(event.pointerId);
  if (!pointer) return;
  pointer.x = event.clientX;
  pointer.y = event.clientY;
  if (input.activePointers.size === 2) pinch();
  else if (input.dragState?.id === event.pointerId) drag(input.dragState, event);
}

function pinch(): void {
  const length = pinchLength();
  if (input.pinchDist && length) zoomBy(input.pinchDist / length);
  input.pinchDist = length;
}

function pinchLength(): number {
  const [a, b] = [...input.activePointers.values()];
  return a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0;
}

function drag(press: Press, event: PointerEvent): void {
  press.dx = event.clientX - press.x;
  press.dy = event.clientY - press.y;
  const length = Math.hypot(press.dx, press.dy);
  if (!press.drag && length > dragPixels) {
    press.drag = true;
    setWalkTarget(null);
    input.tappedPad = null;
    if (event.pointerType !== 'mouse') showJoystick(press);
  }
  if (press.drag) moveKnob(press, length);
}

/** The pointer has gone up or was taken away by the browser. */
function endPress({ pointerId }: PointerEvent): void {
  input.activePointers.delete(pointerId);
  if (input.activePointers.size < 2) input.pinchDist = 0;
  if (input.dragState?.id === pointerId) dropPress();
}

function dropPress(): void {
  input.dragState = null;
  element('joy').style.display = 'none';
}

function showJoystick({ x, y }: Press): void {
  const { style } = element('joy');
  style.left = `${x}px`;
  style.top = `${y}px`;
  style.display = 'block';
}

function moveKnob({ dx, dy }: Press, length: number): void {
  const knob = element('joy').firstElementChild;
  if (!(knob instanceof HTMLElement)) return;
  const scale = Math.min(knobReach, length) / length;
  knob.style.transform = `translate(${dx * scale}px, ${dy * scale}px)`;
}

/** The labels of the pads under a resting mouse come forward. */
function onHover(event: PointerEvent): void {
  if (inHouse || input.dragState || event.pointerType !== 'mouse' || event.timeStamp - hoverTime < hoverPause) return;
  hoverTime = event.timeStamp;
  const ground = groundUnder(event.clientX, event.clientY);
  if (ground) peekPads(ground.x, ground.z, hoverPeek);
}

/** While the controls panel waits for a pad button, takes the first one pressed. */
export function pollRebind(dt: number): void {
  const wait = awaitedBinding();
  if (wait?.device !== 'pad') return;
  wait.time += dt;
  if (wait.time < padRebindPause) return;
  const button = connectedPad()?.buttons.findIndex(({ pressed }) => pressed) ?? -1;
  if (button < 0) return;
  rebindAction('pad', wait.action, `Pad${button}`);
  stopRebinding();
}
