// A way of levels on a canvas, which winds upwards from the first one and may have no end. It is scrolled by drag, wheel
// and keys. How a level looks, and whether it is open, is the game's to say.
import { lerp } from '../base/common';
import type { EngineHooks } from '../module';
import type { CanvasView } from './canvas';
import { BoardPointer } from './pointer';

export interface TrailLook {
  /** Units from one level up to the next. */
  readonly gap: number;
  /** Where a level lies across the frame. */
  xOf(level: number): number;
  /** How far beside the middle of a level a press still means it. */
  readonly reach: number;
  /** The highest level to which one can scroll. */
  last(): number;
  /** The piece of the way from a level up to the next one. All of them lie under the levels. */
  drawWay?(context: CanvasRenderingContext2D, level: number, x: number, y: number, nextX: number, nextY: number): void;
  /** Lower levels are drawn over higher ones. `isChosen` is the one where keys have led. */
  drawLevel(context: CanvasRenderingContext2D, level: number, x: number, y: number, isChosen: boolean): void;
  onPick(level: number): void;
}

/** The level that is looked at lies here, as a share of the frame's height: one looks ahead. */
const eyeHeight = 0.58;

/** The share of its speed that a pushed trail still has after a second. */
const glide = 0.02;

/** Seconds before a finger lets go, in which it says how fast the trail goes on. */
const flick = 0.05;

/** Levels a second: slower than this, it stands. */
const still = 0.05;

export class LevelTrail {
  /** The level that is looked at; between two of them it has a fraction. */
  at = 1;

  private isOpen = false;
  /** Levels a second. */
  private speed = 0;
  private lastAt = 1;
  /** Where keys have led. The trail goes there while they are what steers it. */
  private chosen = 1;
  private usesKeys = false;
  private readonly pointer: BoardPointer;
  private readonly place = { x: 0, y: 0 };

  constructor(
    private readonly host: EngineHooks,
    private readonly canvas: HTMLCanvasElement,
    private readonly view: CanvasView,
    signal: AbortSignal,
    private readonly look: TrailLook,
  ) {
    this.pointer = new BoardPointer(canvas, signal, {
      canPress: () => this.isOpen,
      onDrag: (_dx, dy) => this.scroll(dy),
      onClick: () => this.press(),
    });
    canvas.addEventListener('wheel', event => this.turnWheel(event), { signal, passive: false });
  }

  /** Shows the trail at the level where the player is. Until then, and after `close`, it hears no presses. */
  open(level: number): void {
    this.isOpen = true;
    this.at = this.lastAt = this.held(level);
    this.speed = 0;
    this.usesKeys = false;
  }

  close(): void {
    this.isOpen = false;
  }

  /** Once a frame, while no card lies over the trail. */
  update(dt: number): void {
    this.useKeys();
    if (this.pointer.isPressed) {
      if (dt > 0) this.speed = lerp(this.speed, (this.at - this.lastAt) / dt, Math.min(1, dt / flick));
    } else if (this.usesKeys) {
      this.at = lerp(this.at, this.chosen, 1 - glide ** (2 * dt));
    } else {
      this.at = this.held(this.at + this.speed * dt);
      this.speed = Math.abs(this.speed) < still ? 0 : this.speed * glide ** dt;
    }
    this.lastAt = this.at;
  }

  /** Draws what is seen of it, in the frame's units. */
  draw(context: CanvasRenderingContext2D): void {
    const { look, view } = this;
    const last = Math.ceil(this.held(this.levelAt(view.edges.top) + 1));
    const first = Math.floor(this.held(this.levelAt(view.edges.bottom) - 1));
    for (let level = first; level < last; level++) {
      look.drawWay?.(context, level, look.xOf(level), this.yOf(level), look.xOf(level + 1), this.yOf(level + 1));
    }
    for (let level = last; level >= first; level--) {
      look.drawLevel(context, level, look.xOf(level), this.yOf(level), this.usesKeys && level === this.chosen);
    }
  }

  yOf(level: number): number {
    return eyeHeight * this.view.height - (level - this.at) * this.look.gap;
  }

  private levelAt(y: number): number {
    return this.at + (eyeHeight * this.view.height - y) / this.look.gap;
  }

  private held(level: number): number {
    return Math.max(1, Math.min(level, this.look.last()));
  }

  /** By pixels of the page; downwards shows higher levels. */
  private scroll(pixels: number): void {
    const { bottom, top } = this.view.edges;
    const units = (pixels * (bottom - top)) / Math.max(1, this.canvas.clientHeight);
    this.at = this.held(this.at + units / this.look.gap);
    this.usesKeys = false;
  }

  private turnWheel(event: WheelEvent): void {
    if (!this.isOpen) return;
    event.preventDefault();
    const pixels = event.deltaMode === WheelEvent.DOM_DELTA_PIXEL ? event.deltaY : 30 * event.deltaY;
    this.speed = 0;
    this.scroll(-pixels);
  }

  private press(): void {
    const { edges } = this.view;
    const { x, y } = this.pointer.at;
    this.place.x = lerp(edges.left, edges.right, (x + 1) / 2);
    this.place.y = lerp(edges.top, edges.bottom, (1 - y) / 2);
    const level = this.levelNear(this.place.x, this.place.y);
    if (level !== undefined) this.look.onPick(level);
  }

  private levelNear(x: number, y: number): number | undefined {
    const middle = Math.round(this.levelAt(y));
    // A level whose neighbour lies beside it may be the nearer one.
    const near = [middle, middle - 1, middle + 1].filter(level => level === this.held(level));
    const distance = (level: number): number => Math.hypot(this.look.xOf(level) - x, this.yOf(level) - y);
    const nearest = near.toSorted((a, b) => distance(a) - distance(b))[0];
    return nearest !== undefined && distance(nearest) <= this.look.reach ? nearest : undefined;
  }

  private useKeys(): void {
    const { host } = this;
    const up = host.hit('forward') || host.hit('right');
    const down = host.hit('back') || host.hit('left');
    // Who has scrolled away goes on from there.
    const from = this.usesKeys ? this.chosen : Math.round(this.at);
    if (up !== down) {
      this.chosen = this.held(up ? from + 1 : from - 1);
      this.usesKeys = true;
    } else if (host.hit('confirm')) this.look.onPick(from);
  }
}
