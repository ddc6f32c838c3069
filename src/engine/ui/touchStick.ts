// The stick that stands where the thumb comes down: left and right, and in four-way mode every direction and a dash.
import { layer } from './markup';
import { onFingerDown, onFingerUp } from './pointers';

/** Pixels from its centre that the stick's knob can go. */
const stickRadius = 56;

/** Pixels from the centre below which the stick gives no direction. */
const stickDeadZone = 14;

/** In four-way mode an axis counts from this share of the way to the knob. */
const diagonalShare = 0.38;

/** The thumb's distance that dashes in four-way mode. */
const dashReach = 0.96 * stickRadius;

type Direction = -1 | 0 | 1;

interface Heading {
  readonly x: Direction;
  /** Up the screen is −1. */
  readonly y: Direction;
  readonly dash: boolean;
}

const atRest: Heading = { x: 0, y: 0, dash: false };

const sideways = { '-1': 'left', 1: 'right' } as const;
const upright = { '-1': 'forward', 1: 'back' } as const;

export class TouchStick {
  /** The part of the screen in which a thumb takes the stick. */
  readonly el = layer('t-zone t-zone-move');
  /** In four-way mode the edge dashes. */
  dashes = true;

  private readonly stick = layer('t-stick');
  private readonly knob = layer('t-knob');
  /** The finger that holds the stick, and where it came down. */
  private held: { readonly id: number; readonly x: number; readonly y: number } | undefined;
  private heading = atRest;

  constructor(private readonly send: (action: string, on: boolean) => void) {
    this.el.ariaLabel = 'andar';
    this.stick.innerHTML = '<i>◀</i><i>▶</i>';
    this.stick.dataset.dir = '0';
    this.stick.append(this.knob);
    this.el.append(this.stick);
    onFingerDown(this.el, event => this.take(event));
    this.el.addEventListener('pointermove', event => this.move(event));
    onFingerUp(this.el, event => {
      if (event.pointerId === this.held?.id) this.letGo();
    });
  }

  get fourWay(): boolean {
    return this.stick.classList.contains('four-way');
  }

  set fourWay(on: boolean) {
    if (on !== this.fourWay) this.stick.classList.toggle('four-way', on);
  }

  letGo(): void {
    this.held = undefined;
    this.turn(atRest);
    this.knob.style.translate = '';
    this.stick.classList.remove('active');
    this.stick.removeAttribute('style');
  }

  private take(event: PointerEvent): void {
    if (this.held) return;
    this.held = { id: event.pointerId, x: event.clientX, y: event.clientY };
    const box = this.el.getBoundingClientRect();
    this.stick.style.left = `${event.clientX - box.left}px`;
    this.stick.style.top = `${event.clientY - box.top}px`;
    this.stick.classList.add('active');
    this.move(event);
  }

  private move({ pointerId, clientX, clientY }: PointerEvent): void {
    if (pointerId !== this.held?.id) return;
    const reach = Math.hypot(clientX - this.held.x, clientY - this.held.y);
    const scale = Math.min(1, stickRadius / Math.max(1, reach));
    const x = (clientX - this.held.x) * scale;
    const y = (clientY - this.held.y) * scale;
    this.knob.style.translate = `${x}px ${y}px`;
    const dash = this.dashes && reach >= dashReach;
    this.turn(this.fourWay ? fourWayHeading(x, y, dash) : { ...atRest, x: direction(x, stickDeadZone) });
  }

  private turn(next: Heading): void {
    const last = this.heading;
    this.heading = next;
    if (next.x !== last.x) {
      this.change(sideways, last.x, next.x);
      this.stick.dataset.dir = String(next.x);
    }
    if (next.y !== last.y) this.change(upright, last.y, next.y);
    if (next.dash !== last.dash) this.send('dash', next.dash);
  }

  private change(actions: Readonly<Record<-1 | 1, string>>, last: Direction, next: Direction): void {
    if (last !== 0) this.send(actions[last], false);
    if (next !== 0) this.send(actions[next], true);
  }
}

/** Where the knob at this offset leads. */
function fourWayHeading(x: number, y: number, dash: boolean): Heading {
  const length = Math.hypot(x, y);
  if (length <= stickDeadZone) return atRest;
  const least = diagonalShare * length;
  return { x: direction(x, least), y: direction(y, least), dash };
}

function direction(offset: number, least: number): Direction {
  if (Math.abs(offset) < least) return 0;
  return offset < 0 ? -1 : 1;
}
