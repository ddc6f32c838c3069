// A stick for a thumb, which tells how far it is pushed. It stays where it is, so that a thumb finds it without a look.
import { onFingerDown, onFingerUp } from '../ui/pointers';

/** Shares of the stick's width: how far a thumb goes to push it whole, and how far the knob goes along. */
const reach = 0.385;
const knobReach = 0.26;

export class ThumbStick {
  readonly el = document.createElement('div');
  /** From −1 to 1, never farther than 1 from the middle; right and up are positive. */
  x = 0;
  y = 0;

  private readonly knob = document.createElement('i');
  /** The finger that holds it. */
  private finger: number | undefined;
  private readonly middle = { x: 0, y: 0, reach: 1 };

  constructor() {
    this.el.className = 'kit-stick';
    this.knob.className = 'g-touch';
    this.el.append(this.knob);
    onFingerDown(this.el, event => this.take(event));
    this.el.addEventListener('pointermove', event => this.move(event));
    onFingerUp(this.el, ({ pointerId }) => {
      if (pointerId === this.finger) this.letGo();
    });
  }

  get isHeld(): boolean {
    return this.finger !== undefined;
  }

  letGo(): void {
    this.finger = undefined;
    this.knob.classList.remove('on');
    this.push(0, 0);
  }

  private take(event: PointerEvent): void {
    if (this.isHeld) return;
    const { height, left, top, width } = this.el.getBoundingClientRect();
    this.finger = event.pointerId;
    Object.assign(this.middle, { x: left + width / 2, y: top + height / 2, reach: reach * width });
    this.knob.classList.add('on');
    this.move(event);
  }

  private move({ clientX, clientY, pointerId }: PointerEvent): void {
    if (pointerId !== this.finger) return;
    const x = (clientX - this.middle.x) / this.middle.reach;
    const y = (this.middle.y - clientY) / this.middle.reach;
    const length = Math.max(1, Math.hypot(x, y));
    this.push(x / length, y / length);
  }

  private push(x: number, y: number): void {
    this.x = x;
    this.y = y;
    this.el.style.setProperty('--x', String(x * knobReach));
    this.el.style.setProperty('--y', String(-y * knobReach));
  }
}
