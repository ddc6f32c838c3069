// The mouse or finger that holds the tool: where it is over the canvas, and whether it presses.
import { Vector2 } from 'three';
import { pointOn } from '../base/pointer';

const nowhere = 9;

/** `onWheel` is told which way the wheel turned: 1 down, −1 up. */
export class ToolPointer {
  /** In normalised device coordinates; outside −1..1 while no pointer is over the canvas. */
  readonly ndc = new Vector2(nowhere, nowhere);
  down = false;
  /** The pointer that pressed. Other fingers may turn the view meanwhile. */
  private id = -1;
  private pressedNow = false;
  private edge = false;
  private readonly listening = new AbortController();

  constructor(canvas: HTMLCanvasElement, onWheel: (turn: 1 | -1) => void) {
    const { signal } = this.listening;
    canvas.addEventListener(
      'pointerdown',
      event => {
        if (event.button !== 0 || (this.down && event.pointerId !== this.id)) return;
        this.id = event.pointerId;
        pointOn(canvas, event, this.ndc);
        this.down = this.pressedNow = this.edge = true;
      },
      { signal },
    );
    canvas.addEventListener(
      'pointermove',
      event => {
        if (!this.down || event.pointerId === this.id) pointOn(canvas, event, this.ndc);
      },
      { signal },
    );
    canvas.addEventListener(
      'pointerleave',
      event => {
        if (event.pointerType === 'mouse') this.ndc.set(nowhere, nowhere);
        this.release(event);
      },
      { signal },
    );
    for (const end of ['pointerup', 'pointercancel'] as const) {
      window.addEventListener(end, event => this.release(event), { signal });
    }
    canvas.addEventListener(
      'wheel',
      ({ deltaY }) => {
        if (deltaY !== 0) onWheel(deltaY > 0 ? 1 : -1);
      },
      { signal, passive: true },
    );
  }

  get isOver(): boolean {
    return Math.abs(this.ndc.x) <= 1 && Math.abs(this.ndc.y) <= 1;
  }

  /** Whether it was pressed since the last call. */
  clicked(): boolean {
    const pressed = this.pressedNow;
    this.pressedNow = false;
    return pressed;
  }

  /** Whether a press has begun that the tool has not acted on. */
  takeEdge(): boolean {
    const pressed = this.edge;
    this.edge = false;
    return pressed;
  }

  /** Forgets the press. */
  letGo(): void {
    this.down = this.pressedNow = this.edge = false;
  }

  dispose(): void {
    this.listening.abort();
  }

  private release({ pointerId }: PointerEvent): void {
    if (pointerId === this.id) this.down = false;
  }
}
