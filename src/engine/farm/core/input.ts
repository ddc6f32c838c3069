// What the player does with keys, gamepad, mouse and fingers, kept for the frame that acts on it.
import { inputBindings } from '../../base/bindings';
import type { Point } from './math';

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
  /** Keys, pad or drag lead him just now. */
  isSteered: false,
  /** A double tap sent him: he runs. */
  runToTarget: false,
  /** The pad that he was sent to, where coming is enough: a free spot opens its menu, and what is free happens. */
  tappedPad: null as string | null,
};

/** Sends the farmer to a point, by a new way even if he has been sent there before; null lets him stand where he is. */
export function setWalkTarget(point: Readonly<Point> | null, runs = false): void {
  input.walkTarget = point && { x: point.x, z: point.z };
  input.runToTarget = runs;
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

/** Most players have none: the browser is asked for one that seldom, and costs no frame more. */
const padPauseMs = 500;
let nextPadLook = 0;

/** The first gamepad that is plugged in. */
export function connectedPad(): Gamepad | undefined {
  const now = performance.now();
  if (!padAllowed || now < nextPadLook) return undefined;
  try {
    for (const pad of navigator.getGamepads()) {
      if (pad?.connected) return pad;
    }
    nextPadLook = now + padPauseMs;
  } catch {
    // A page that embeds the game may forbid gamepads; asking then throws, every time.
    padAllowed = false;
  }
  return undefined;
}
