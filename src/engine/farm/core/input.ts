// What the player does with keys, gamepad, mouse and fingers, kept for the frame that acts on it.
import { inputBindings, rebindAction } from '../../base/bindings';
import { element } from '../front/hud';
import { peekPads } from './build/pads';
import { awaitedBinding, stopRebinding } from './controlsPanel';
import type { Point } from './math';
import { farmRenderer } from './stage';
import { groundUnder, onWorldTap } from './taps';

export interface Press {
  /** The pointer's id. */
  readonly id: number;
  /** Where it went down, in pixels, and how far it has come since. */
  readonly x: number;
  readonly y: number;
  dx: number;
  dy: number;
  /** It went so far that it is a drag and no tap. */
  drag: boolean;
}

const zoomMin = 0.55;
const zoomMax = 1.9;
const dragPixels = 12;
const knobReach = 40;
const hoverPause = 80;
const hoverPeek = 250;
/** The press that chose the action is still held so long after it. */
const padRebindPause = 0.25;
const stickThreshold = 0.4;

export const input = {
  /** Codes of the keys that are held. */
  keysDown: new Set<string>(),
  dragState: null as Press | null,
  /** Every pointer that went down on the canvas, and where it is now. */
  activePointers: new Map<number, { x: number; y: number }>(),
  /** Pixels between two pinching fingers; 0 when nobody pinches. */
  pinchDist: 0,
  zoomLevel: 1,
  /** Where a tap sent the farmer. */
  walkTarget: null as Readonly<Point> | null,
  /** A double tap sent him: he runs. */
  runToTarget: false,
  /** The free spot that he was sent to. */
  tappedSpot: null as string | null,
};

let hoverTime = 0;

/** Sends the farmer to a point; null lets him stand where he is. */
export function setWalkTarget(point: Readonly<Point> | null): void {
  input.walkTarget = point;
}

/** Whether a key is held that serves the action. */
export function actionKey(action: string): boolean {
  for (const code of inputBindings.keys[action] ?? []) {
    if (input.keysDown.has(code)) return true;
  }
  return false;
}

/** Whether something is pushed on the pad that serves the action. */
export function actionPad(pad: Gamepad | undefined, action: string): boolean {
  if (!pad) return false;
  for (const code of inputBindings.pad[action] ?? []) {
    if (isPadInputActive(pad, code)) return true;
  }
  return false;
}

function isPadInputActive({ axes: [x = 0, y = 0], buttons }: Gamepad, code: string): boolean {
  if (code === 'PadLeft') return x < -stickThreshold;
  if (code === 'PadRight') return x > stickThreshold;
  if (code === 'PadUp') return y < -stickThreshold;
  if (code === 'PadDown') return y > stickThreshold;
  return buttons[Number(code.slice('Pad'.length))]?.pressed ?? false;
}

let padAllowed = typeof navigator !== 'undefined' && 'getGamepads' in navigator;

/** The first gamepad that is plugged in. */
export function connectedPad(): Gamepad | undefined {
  if (!padAllowed) return undefined;
  try {
    for (const pad of navigator.getGamepads()) {
      if (pad?.connected) return pad;
    }
  } catch {
    // A page that embeds the game may forbid gamepads; asking then throws, every time.
    padAllowed = false;
  }
  return undefined;
}

/** While the controls panel waits for a pad button, takes the first one pressed. */
export function pollRebind(dt: number): void {
  const wait = awaitedBinding();
  if (wait?.dev !== 'pad') return;
  wait.time += dt;
  if (wait.time < padRebindPause) return;
  const button = connectedPad()?.buttons.findIndex(({ pressed }) => pressed) ?? -1;
  if (button < 0) return;
  rebindAction('pad', wait.a, `Pad${button}`);
  stopRebinding();
}

export function listenToInput(): void {
  addEventListener('keydown', onKeyDown, { capture: true });
  addEventListener('keyup', event => input.keysDown.delete(event.code), { capture: true });
  addEventListener('blur', () => input.keysDown.clear());

  const canvas = farmRenderer.domElement;
  canvas.addEventListener('wheel', onWheel, { passive: false });
  canvas.addEventListener('pointerdown', onPointerDown);
  canvas.addEventListener('pointermove', onHover);
  // A tap that opens a panel would end as a click on the button that now lies under the finger.
  canvas.addEventListener('touchend', event => event.preventDefault());
  // Browsers move a tap to the nearest thing that takes clicks: beside a button the world has to be one, too.
  canvas.addEventListener('click', () => {});
  addEventListener('pointermove', onPointerMove);
  addEventListener('pointerup', event => {
    const { dragState } = input;
    if (dragState?.id === event.pointerId && !dragState.drag) onWorldTap(event);
    endPress(event);
  });
  addEventListener('pointercancel', endPress);
}

function onKeyDown(event: KeyboardEvent): void {
  const wait = awaitedBinding();
  if (wait) {
    event.preventDefault();
    event.stopPropagation();
    if (wait.dev === 'keys' && event.code !== 'Escape') rebindAction('keys', wait.a, event.code);
    stopRebinding();
  } else if (!isField(event.target)) {
    input.keysDown.add(event.code);
  }
}

function isField(target: EventTarget | null): boolean {
  return target instanceof Element && ['INPUT', 'TEXTAREA', 'SELECT'].includes(target.tagName);
}

function onWheel(event: WheelEvent): void {
  event.preventDefault();
  zoomBy(event.deltaY > 0 ? 1.1 : 0.9);
}

function zoomBy(factor: number): void {
  input.zoomLevel = Math.min(zoomMax, Math.max(zoomMin, input.zoomLevel * factor));
}

function onPointerDown(event: PointerEvent): void {
  const { pointerId: id, clientX: x, clientY: y } = event;
  // Another mouse button opens the browser's menu, which keeps the release to itself.
  if (event.button !== 0) return;
  // The release comes back here also over the page's buttons and outside the window.
  farmRenderer.domElement.setPointerCapture(id);
  input.activePointers.set(id, { x, y });
  if (input.activePointers.size > 1) {
    input.pinchDist = pinchLength();
    dropPress();
  } else {
    input.dragState = { id, x, y, dx: 0, dy: 0, drag: false };
  }
}

function onPointerMove(event: PointerEvent): void {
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
    input.tappedSpot = null;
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
  if (input.dragState || event.pointerType !== 'mouse' || event.timeStamp - hoverTime < hoverPause) return;
  hoverTime = event.timeStamp;
  const ground = groundUnder(event.clientX, event.clientY);
  if (ground) peekPads(ground.x, ground.z, hoverPeek);
}
