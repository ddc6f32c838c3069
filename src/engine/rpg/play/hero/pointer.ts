// The mouse or a finger on the picture. What is pressed here counts until it is let go, wherever that happens.
import { MathUtils } from 'three';
import { pointOn } from '../../../base/pointer';
import { groundWay } from '../../../level/views';
import type { RpgGame } from '../game';
import { watchCanvas } from './canvasBox';
import { castRmb } from './casts';
import { dodge } from './dodge';
import { showUsualCursor, updatePointer } from './hover';
import { clickWorld } from './orders';

/** The buttons that play: how an event names the one that has changed, and its bit among all that are down. */
const left = { button: 0, bit: 1 } as const;
const right = { button: 2, bit: 2 } as const;

/** Seconds. A tap is over by then, and leads nowhere but to its place; and so is a finger's flick, which is a dodge. */
const tapTime = 0.25;

/** Pixels from where the button went down: farther away it has left what it was pressed on. */
const leaveReach = 48;

/** The camera's height, and what a turn of the wheel makes of it. */
const lowest = 7;
const highest = 18;
const zoomOut = 1.08;
const zoomIn = 0.93;

export function listenToPointer(game: RpgGame): void {
  const { dom } = game.host;
  const { signal } = game;
  const hand = new Hand(game);
  watchCanvas(dom, signal);
  dom.addEventListener('contextmenu', event => event.preventDefault(), { signal });
  dom.addEventListener('pointerdown', event => hand.press(event), { signal });
  dom.addEventListener('pointerleave', () => hand.leave(), { signal });
  dom.addEventListener('wheel', event => turnWheel(game, event), { signal, passive: false });
  // Before anybody on the page can keep them to himself.
  const early = { signal, capture: true };
  window.addEventListener('pointermove', event => hand.move(event), early);
  window.addEventListener('pointerup', event => hand.release(event), early);
  window.addEventListener('pointercancel', event => hand.release(event), early);
  window.addEventListener('blur', () => hand.drop(), { signal });
  signal.addEventListener('abort', () => showUsualCursor(dom), { once: true });
}

class Hand {
  /** Who pressed last. Other fingers, as one on the stick, lead nobody. */
  private pointer = -1;
  /** Where and when the press began. */
  private readonly start = { x: 0, y: 0, time: 0 };
  /** Where the pointer was when it last led the hero. */
  private readonly stay = { x: 0, y: 0 };

  constructor(private readonly game: RpgGame) {}

  press(event: PointerEvent): void {
    const { game } = this;
    const { control, phase, time } = game;
    if (phase !== 'play' || control.isCovered) return;
    this.pointer = event.pointerId;
    this.point(event);
    // Who points at the world has read enough.
    if (game.ui.isReading) game.ui.closeTop();
    if (event.button === left.button) {
      Object.assign(this.start, { x: event.clientX, y: event.clientY, time });
      Object.assign(this.stay, { x: event.clientX, y: event.clientY });
      control.leftDown = true;
      control.moveTime = tapTime;
      clickWorld(game, true);
    } else if (event.button === right.button) {
      control.rightDown = true;
      updatePointer(game);
      castRmb(game);
    }
  }

  move(event: PointerEvent): void {
    const { control, host } = this.game;
    const { button, buttons, pointerId, target } = event;
    if (control.leftDown || control.rightDown) {
      if (pointerId !== this.pointer) return;
      // What was let go in another window is only noticed now.
      control.leftDown &&= (buttons & left.bit) > 0;
      control.rightDown &&= (buttons & right.bit) > 0;
      this.lead(event);
    } else if (target === host.dom) {
      this.point(event);
    } else {
      this.leave();
    }
    // Of a second button a mouse tells as of a move.
    const isSecond = [left, right].some(known => known.button === button && (buttons & known.bit) > 0);
    if (isSecond && target === host.dom) this.press(event);
  }

  release(event: PointerEvent): void {
    const { control, host } = this.game;
    if (event.pointerId !== this.pointer) return;
    const isFinger = event.pointerType === 'touch';
    if (isFinger && control.leftDown && event.type === 'pointerup') this.flick(event);
    control.leftDown = false;
    control.rightDown = false;
    // A finger that has gone hovers over nothing.
    if (isFinger || event.target !== host.dom) this.leave();
  }

  leave(): void {
    this.game.control.mouseIn = false;
  }

  /** Another window has the mouse now, and won't tell what it does. */
  drop(): void {
    const { control } = this.game;
    control.leftDown = false;
    control.rightDown = false;
    this.leave();
  }

  private point(event: PointerEvent): void {
    const { control, host, time } = this.game;
    pointOn(host.dom, event, control.mouse);
    control.mouseIn = true;
    control.movedAt = time;
  }

  private lead(event: PointerEvent): void {
    const { control } = this.game;
    const { clientX: x, clientY: y } = event;
    this.point(event);
    if (control.steers) Object.assign(this.stay, { x, y });
    else control.steers = Math.hypot(x - this.stay.x, y - this.stay.y) > leaveReach;
  }

  private flick({ clientX, clientY }: PointerEvent): void {
    const { game, start } = this;
    const [aside, down] = [clientX - start.x, clientY - start.y];
    if (game.time - start.time >= tapTime || Math.hypot(aside, down) <= leaveReach) return;
    dodge(game, groundWay(aside, -down, game.host.cam.yaw));
  }
}

function turnWheel(game: RpgGame, event: WheelEvent): void {
  if (game.phase !== 'play') return;
  event.preventDefault();
  const { deltaY } = event;
  // Turned aside, it zooms nothing.
  if (deltaY !== 0) game.viewH = MathUtils.clamp(game.viewH * (deltaY > 0 ? zoomOut : zoomIn), lowest, highest);
}
