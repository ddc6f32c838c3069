// The controls on the screen of touch devices: a stick that stands where the thumb comes down, and round buttons.
import './touchControls.css';

/** Pixels from its centre that the stick's knob can go. */
const stickRadius = 56;

/** Pixels of sideways travel below which the stick gives no direction. */
const stickDeadZone = 14;

const buttonRows = [
  // action, glyph, label, class
  ['rotateLeft', '⟲', 'girar', 't-rot t-rot-left'],
  ['rotateRight', '⟳', 'girar', 't-rot'],
  ['jump', '⤒', 'pular', 't-jump'],
  ['pause', 'II', 'pausa', 't-pause'],
] as const;

type Direction = -1 | 0 | 1;

const directionActions = { '-1': 'left', 1: 'right' } as const;

export class TouchControls {
  readonly el = document.createElement('div');
  private readonly zone = document.createElement('div');
  private readonly stick = document.createElement('div');
  private readonly knob = document.createElement('i');

  /** The finger that holds the stick, and where it came down. */
  private held: { readonly id: number; readonly x: number; readonly y: number } | undefined;
  private direction: Direction = 0;

  /** `send` is told each action that is pressed (true) and released (false). */
  constructor(
    container: HTMLElement,
    private readonly send: (action: string, on: boolean) => void,
  ) {
    this.el.className = 'touch hidden';
    this.zone.className = 't-zone t-zone-move';
    this.zone.ariaLabel = 'andar';
    this.stick.className = 't-stick';
    this.knob.className = 't-knob';
    this.stick.append('◀', this.knob, '▶');
    this.zone.append(this.stick);
    this.el.append(
      this.zone,
      ...buttonRows.map(([action, glyph, label, place]) => this.button(action, glyph, label, place)),
    );
    this.el.addEventListener('contextmenu', event => event.preventDefault());
    this.listenToStick();
    container.append(this.el);
  }

  /** Shows or hides the controls. Hidden ones let go of everything that was held. */
  setVisible(on: boolean): void {
    if (on !== this.el.classList.contains('hidden')) return;
    this.el.classList.toggle('hidden', !on);
    if (!on) this.letGo();
  }

  private button(action: string, glyph: string, label: string, place: string): HTMLButtonElement {
    const button = document.createElement('button');
    button.type = 'button';
    button.className = `t-btn ${place}`;
    button.dataset.a = action;
    button.ariaLabel = label;
    button.textContent = glyph;
    button.addEventListener('pointerdown', event => {
      event.preventDefault();
      event.stopPropagation();
      capture(button, event);
      button.classList.add('on');
      this.send(action, true);
    });
    const release = (): void => {
      if (!button.classList.contains('on')) return;
      button.classList.remove('on');
      this.send(action, false);
    };
    for (const end of pointerEnds) button.addEventListener(end, release);
    return button;
  }

  private listenToStick(): void {
    const { zone } = this;
    zone.addEventListener('pointerdown', event => {
      if (this.held) return;
      event.preventDefault();
      capture(zone, event);
      this.held = { id: event.pointerId, x: event.clientX, y: event.clientY };
      const box = zone.getBoundingClientRect();
      this.stick.style.left = `${event.clientX - box.left}px`;
      this.stick.style.top = `${event.clientY - box.top}px`;
      this.stick.classList.add('active');
      this.moveStick(event);
    });
    zone.addEventListener('pointermove', event => this.moveStick(event));
    for (const end of pointerEnds) {
      zone.addEventListener(end, event => {
        if (event.pointerId === this.held?.id) this.letGo();
      });
    }
  }

  private moveStick({ pointerId, clientX, clientY }: PointerEvent): void {
    if (pointerId !== this.held?.id) return;
    const dx = clientX - this.held.x;
    const dy = clientY - this.held.y;
    const scale = Math.min(1, stickRadius / Math.max(1, Math.hypot(dx, dy)));
    this.knob.style.translate = `${dx * scale}px ${dy * scale}px`;
    const sideways = dx * scale;
    this.turnStick(Math.abs(sideways) < stickDeadZone ? 0 : sideways < 0 ? -1 : 1);
  }

  private turnStick(direction: Direction): void {
    if (direction === this.direction) return;
    if (this.direction !== 0) this.send(directionActions[this.direction], false);
    if (direction !== 0) this.send(directionActions[direction], true);
    this.direction = direction;
    this.stick.dataset.dir = String(direction);
  }

  private letGo(): void {
    this.held = undefined;
    this.turnStick(0);
    this.knob.style.translate = '';
    this.stick.classList.remove('active');
    this.stick.removeAttribute('style');
  }
}

const pointerEnds = ['pointerup', 'pointercancel', 'lostpointercapture'] as const;

/** Keeps the finger's events coming when it slides off; the control works without it too. */
function capture(element: HTMLElement, event: PointerEvent): void {
  try {
    element.setPointerCapture(event.pointerId);
  } catch {
    // The finger is gone already.
  }
}
