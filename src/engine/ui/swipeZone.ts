// The part of the screen in which a sideways flick turns the world by a quarter.
import { layer } from './markup';
import { onFingerDown, onFingerUp } from './pointers';

/** Pixels that a finger travels sideways to turn the world, and milliseconds in which it must. */
const swipeMinDistance = 60;
const swipeMaxTime = 600;

/** A swipe goes this many times farther sideways than up or down. */
const swipeSlant = 1.4;

interface Swipe {
  readonly x: number;
  readonly y: number;
  readonly time: number;
  /** Each touch turns the world once. */
  turned: boolean;
}

const risingGlyph: Keyframe[] = [
  { opacity: 1, scale: 0.8, translate: '-50% -50%' },
  { opacity: 0, scale: 1.3, translate: '-50% -110%' },
];

export class SwipeZone {
  readonly el = layer('t-zone t-zone-turn');
  private readonly feedback = layer('t-swipe-fx');
  private readonly swipes = new Map<number, Swipe>();

  constructor(private readonly send: (action: string, on: boolean) => void) {
    this.el.ariaLabel = 'girar o mundo';
    this.el.innerHTML = '<div class="t-swipe-hint">⟲<i>⇠ ⇢</i>⟳</div>';
    this.el.append(this.feedback);
    onFingerDown(this.el, event => {
      this.swipes.set(event.pointerId, {
        x: event.clientX,
        y: event.clientY,
        time: event.timeStamp,
        turned: false,
      });
    });
    this.el.addEventListener('pointermove', event => this.move(event));
    onFingerUp(this.el, event => this.swipes.delete(event.pointerId));
  }

  letGo(): void {
    this.swipes.clear();
  }

  private move(event: PointerEvent): void {
    const swipe = this.swipes.get(event.pointerId);
    if (!swipe || swipe.turned || event.timeStamp - swipe.time > swipeMaxTime) return;
    const dx = event.clientX - swipe.x;
    const dy = event.clientY - swipe.y;
    if (Math.abs(dx) < Math.max(swipeMinDistance, swipeSlant * Math.abs(dy))) return;
    swipe.turned = true;
    const action = dx < 0 ? 'rotateLeft' : 'rotateRight';
    this.send(action, true);
    this.send(action, false);
    this.show(dx < 0 ? '⟲' : '⟳', event);
  }

  private show(glyph: string, { clientX, clientY }: PointerEvent): void {
    const box = this.el.getBoundingClientRect();
    this.feedback.textContent = glyph;
    this.feedback.style.left = `${clientX - box.left}px`;
    this.feedback.style.top = `${clientY - box.top}px`;
    this.feedback.animate(risingGlyph, { duration: 500, easing: 'ease-out' });
  }
}
