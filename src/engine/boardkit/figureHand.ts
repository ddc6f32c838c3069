// The player's hand over the board: a figure that he drags follows it, until it is let go.
import { Vector3 } from 'three';
import type { BoardSprite } from './boardSprite';

/** How high a figure is lifted. */
const lift = 0.25;

export class FigureHand {
  /** What the pressed pointer would take along. */
  reached: BoardSprite | undefined;
  /** The pointer has moved: it does, as soon as it can. */
  pulls = false;
  private figure: BoardSprite | undefined;
  /** Lifted, but not yet in hand. */
  private waiting: BoardSprite | undefined;
  /** Where the figure in hand was taken. */
  private readonly home = new Vector3();

  get held(): BoardSprite | undefined {
    return this.figure;
  }

  take(figure: BoardSprite): void {
    this.figure = figure;
    this.home.copy(figure.root.position);
  }

  /** Lifts a figure that was meant too early, so that its player sees that it waits; the last one stands again. */
  raise(figure: BoardSprite | undefined): void {
    if (this.waiting && this.waiting !== figure) this.waiting.hop = 0;
    this.waiting = figure;
    if (figure) figure.hop = lift;
  }

  /** The figure stands where the pointer meets the board. */
  follow(floor: Vector3 | undefined): void {
    if (!this.figure) return;
    if (floor) this.figure.root.position.set(floor.x, this.home.y, floor.z);
    this.figure.hop = lift;
  }

  /** The figure stays where it is, or goes back to where it was taken. */
  letGo(stays: boolean): void {
    if (!this.figure) return;
    if (!stays) this.figure.root.position.copy(this.home);
    this.figure.hop = 0;
    this.figure = undefined;
  }
}
