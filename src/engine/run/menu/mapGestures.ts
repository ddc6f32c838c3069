// What mouse and fingers do on the level map: point, drag, pinch, turn the wheel, and tap.
import { Vector2 } from 'three';
import { pointOn } from '../../base/pointer';

/** Pixels that a press may slip and still be a tap. */
const slip = 6;

const wheelZoom = { down: 1.12, up: 0.89 };

interface MapGestureTarget {
  /** Moves the map under the finger by this many pixels. */
  pan(dx: number, dy: number): void;
  /** Makes the visible height larger by this factor. */
  zoom(factor: number): void;
  /** The point lies between -1 and 1 on both axes, up and right positive. */
  tap(point: Vector2): void;
}

export class MapGestures {
  /** Where the mouse points, like the point of a tap; outside that range while it isn't over the map. */
  readonly mouse = away();
  private readonly fingers = new Map<number, Vector2>();
  private readonly pressedAt = new Vector2();
  private dragged = false;
  private pinch = 0;
  private readonly listening = new AbortController();

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly target: MapGestureTarget,
  ) {
    const { signal } = this.listening;
    canvas.addEventListener('pointerdown', event => this.press(event), { signal });
    canvas.addEventListener('pointermove', event => this.move(event), { signal });
    for (const kind of ['pointerup', 'pointercancel'] as const) {
      canvas.addEventListener(kind, event => this.lift(event), { signal });
    }
    canvas.addEventListener('pointerleave', () => this.mouse.copy(away()), { signal });
    canvas.addEventListener('click', event => this.click(event), { signal });
    canvas.addEventListener('wheel', event => this.turnWheel(event), { signal, passive: false });
  }

  end(): void {
    this.listening.abort();
  }

  private press(event: PointerEvent): void {
    const place = new Vector2(event.clientX, event.clientY);
    this.fingers.set(event.pointerId, place);
    this.dragged = this.fingers.size > 1;
    if (!this.dragged) this.pressedAt.copy(place);
    this.pinch = this.fingersApart();
    try {
      this.canvas.setPointerCapture(event.pointerId);
    } catch {
      // The finger may have left the screen already.
    }
  }

  private move(event: PointerEvent): void {
    if (event.pointerType !== 'touch') pointOn(this.canvas, event, this.mouse);
    const finger = this.fingers.get(event.pointerId);
    if (!finger) return;
    const [dx, dy] = [event.clientX - finger.x, event.clientY - finger.y];
    finger.set(event.clientX, event.clientY);
    if (this.fingers.size > 1) {
      const apart = this.fingersApart();
      if (apart > 0 && this.pinch > 0) this.target.zoom(this.pinch / apart);
      this.pinch = apart;
      return;
    }
    this.dragged ||= finger.distanceTo(this.pressedAt) > slip;
    if (this.dragged) this.target.pan(dx, dy);
  }

  private lift(event: PointerEvent): void {
    this.fingers.delete(event.pointerId);
    this.pinch = this.fingersApart();
  }

  /** The browser sends a click after a drag as well. */
  private click(event: MouseEvent): void {
    if (!this.dragged) this.target.tap(pointOn(this.canvas, event, new Vector2()));
    this.dragged = false;
  }

  private turnWheel(event: WheelEvent): void {
    event.preventDefault();
    if (event.deltaY !== 0) this.target.zoom(event.deltaY > 0 ? wheelZoom.down : wheelZoom.up);
  }

  private fingersApart(): number {
    const [first, second] = this.fingers.values();
    return first && second ? first.distanceTo(second) : 0;
  }
}

function away(): Vector2 {
  return new Vector2(9, 9);
}
