// The pointer over a picture: a press is a click, one finger or the mouse drags it, two fingers and the wheel zoom.
import { Vector2 } from 'three';
import { pointOn } from '../base/pointer';

export interface BoardPointerEvents {
  /** Whether a press may begin here, and whether the wheel zooms. */
  canPress(): boolean;
  canZoom?(): boolean;
  /** By these pixels, since the last event. */
  onDrag(dx: number, dy: number): void;
  /** Above 1 shows more. */
  onZoom?(factor: number): void;
  onClick(): void;
  /** A drag that begins here takes a figure along, and turns nothing. */
  grabs?(): boolean;
  /** Such a drag has begun. */
  onGrab?(): void;
  /** It has ended, at a place that was meant or because something else came. */
  onLetGo?(isMeant: boolean): void;
}

/** Where no pointer is over the picture. */
const nowhere = 9;

/** Pixels after which a press is a drag. Fingers tremble. */
const fingerSlack = 14;
const mouseSlack = 8;

const wheelOut = 1.1;
const wheelIn = 0.91;

export class BoardPointer {
  /** In the canvas, from −1 to 1, upwards. */
  readonly at = new Vector2(nowhere, nowhere);

  private readonly canvas: HTMLCanvasElement;
  private readonly events: BoardPointerEvents;
  /** Every pressed pointer, where it was last. */
  private readonly pressed = new Map<number, Vector2>();
  private readonly start = new Vector2();
  private button = 0;
  private moved = false;
  /** The drag takes a figure along. */
  private grabs = false;
  private pinch = 0;

  /** Listens until the signal ends it. */
  constructor(canvas: HTMLCanvasElement, signal: AbortSignal, events: BoardPointerEvents) {
    this.canvas = canvas;
    this.events = events;
    canvas.addEventListener('pointerdown', event => this.press(event), { signal });
    canvas.addEventListener('pointerleave', () => this.leave(), { signal });
    canvas.addEventListener('wheel', event => this.turnWheel(event), { signal, passive: false });
    window.addEventListener('pointermove', event => this.move(event), { signal });
    window.addEventListener('pointerup', event => this.release(event), { signal });
    window.addEventListener('pointercancel', event => this.release(event), { signal });
    // What is let go in another window is never heard of here.
    window.addEventListener('blur', () => this.forget(), { signal });
  }

  get isOver(): boolean {
    return Math.abs(this.at.x) <= 1 && Math.abs(this.at.y) <= 1;
  }

  get isPressed(): boolean {
    return this.pressed.size > 0;
  }

  leave(): void {
    this.at.set(nowhere, nowhere);
  }

  private press(event: PointerEvent): void {
    if (!this.events.canPress()) return;
    this.point(event);
    this.pressed.set(event.pointerId, new Vector2(event.clientX, event.clientY));
    if (this.pressed.size === 1) {
      this.start.set(event.clientX, event.clientY);
      this.button = event.button;
      this.moved = false;
      this.grabs = event.button === 0 && this.events.grabs?.() === true;
    } else {
      this.letGo(false);
      this.pinch = this.spread();
      this.moved = true;
    }
  }

  private move(event: PointerEvent): void {
    const last = this.pressed.get(event.pointerId);
    if (last || (event.pointerType === 'mouse' && event.target === this.canvas)) this.point(event);
    if (!last) return;
    const dx = event.clientX - last.x;
    const dy = event.clientY - last.y;
    last.set(event.clientX, event.clientY);
    if (this.pressed.size > 1) {
      const spread = this.spread();
      if (this.pinch > 0 && spread > 0) this.events.onZoom?.(this.pinch / spread);
      this.pinch = spread;
      return;
    }
    const slack = event.pointerType === 'touch' ? fingerSlack : mouseSlack;
    if (!this.moved && last.distanceTo(this.start) > slack) {
      this.moved = true;
      if (this.grabs) this.events.onGrab?.();
    }
    if (this.moved && !this.grabs) this.events.onDrag(dx, dy);
  }

  private release(event: PointerEvent): void {
    if (!this.pressed.delete(event.pointerId) || this.pressed.size > 0) return;
    this.pinch = 0;
    const isUp = event.type === 'pointerup';
    if (isUp) this.point(event);
    if (isUp && !this.moved && this.button === 0) this.events.onClick();
    else this.letGo(isUp);
    // A finger that has gone hovers over nothing.
    if (event.pointerType !== 'mouse') this.leave();
  }

  private letGo(isMeant: boolean): void {
    if (this.grabs && this.moved) this.events.onLetGo?.(isMeant);
    this.grabs = false;
  }

  private forget(): void {
    this.pressed.clear();
    this.letGo(false);
  }

  private turnWheel(event: WheelEvent): void {
    if (!this.events.canZoom?.()) return;
    event.preventDefault();
    this.events.onZoom?.(event.deltaY > 0 ? wheelOut : wheelIn);
  }

  private point(event: PointerEvent): void {
    pointOn(this.canvas, event, this.at);
  }

  private spread(): number {
    const [first, second] = [...this.pressed.values()];
    return first && second ? first.distanceTo(second) : 0;
  }
}
