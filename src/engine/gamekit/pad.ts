// How a game of action is steered: by keys and pads, as the player has bound them, and by fingers on the picture.
import { onLanguageChange, translate } from '../base/language';
import type { EngineHooks } from '../module';
import { holdable } from '../ui/pointers';
import type { Presses } from './steps';
import { ThumbStick } from './thumbStick';

export interface PadControl {
  /** Actions like `jump`, whose keys the player may have changed, or codes of keys and pad buttons, like `KeyJ` and `Pad2`. */
  readonly by: readonly string[];
  /** What stands on its button for touch, as a source text; without one it has none. */
  readonly touch?: string;
  /** The button is the one that is pressed most. */
  readonly isBig?: boolean;
  /** The button lies under the left thumb. */
  readonly isLeft?: boolean;
}

export interface PadOptions {
  /** Whether fingers get a stick; it is there when absent. */
  readonly hasStick?: boolean;
  /** How far a pad's stick can be pushed without meaning it, from 0 to 1. */
  readonly deadZone?: number;
  /** Keys and pads steer something else. */
  readonly isTouchOnly?: boolean;
}

interface ControlState {
  readonly control: PadControl;
  readonly button: HTMLButtonElement | undefined;
  /** Lets go of the button. */
  readonly letGo: () => void;
  isTouched: boolean;
  /** Touched since the last frame. */
  isTapped: boolean;
  isHeld: boolean;
  isHit: boolean;
}

export class GamePad<Name extends string> implements Presses {
  /** Where the player steers, never farther than 1; right and up are positive. */
  x = 0;
  y = 0;
  /** What fingers press. */
  readonly el = document.createElement('div');

  private readonly states = new Map<Name, ControlState>();
  private readonly thumb = new ThumbStick();
  private readonly deadZone: number;
  private readonly isTouchOnly: boolean;
  private isWanted = true;

  /** Lies on the element until the signal ends it. */
  constructor(
    private readonly host: EngineHooks,
    { el, signal }: { readonly el: HTMLElement; readonly signal: AbortSignal },
    controls: Readonly<Record<Name, PadControl>>,
    { deadZone = 0.2, hasStick = true, isTouchOnly = false }: PadOptions = {},
  ) {
    this.deadZone = deadZone;
    this.isTouchOnly = isTouchOnly;
    this.el.className = 'kit-pad';
    const [left, right] = [document.createElement('div'), document.createElement('div')];
    if (hasStick) left.append(this.thumb.el);
    for (const [name, control] of Object.entries<PadControl>(controls)) {
      const state = this.addControl(name as Name, control);
      if (state.button) (control.isLeft ? left : right).append(state.button);
    }
    this.el.append(left, right);
    this.label();
    this.showForDevice();
    el.append(this.el);
    onLanguageChange(() => this.label(), signal);
    // What is let go in another window is never heard of here. Keys and pads are the engine's to let go.
    window.addEventListener('blur', () => this.letGo(), { signal });
    signal.addEventListener('abort', () => this.el.remove(), { once: true });
  }

  held(name: Name): boolean {
    return this.states.get(name)?.isHeld === true;
  }

  /** Whether it was pressed since the last step. */
  hit(name: Name): boolean {
    return this.states.get(name)?.isHit === true;
  }

  /** Shows the buttons to who plays by touch, or hides them, as behind a card or a menu. May be called in every frame. */
  show(on: boolean): void {
    this.isWanted = on;
    this.showForDevice();
  }

  read(): void {
    const { host } = this;
    this.showForDevice();
    for (const state of this.states.values()) {
      const { by } = state.control;
      state.isHeld = state.isTouched;
      state.isHit ||= state.isTapped;
      state.isTapped = false;
      for (const source of by) {
        state.isHeld ||= host.held(source);
        state.isHit ||= host.hit(source);
      }
    }
    this.steer();
  }

  forget(): void {
    for (const state of this.states.values()) state.isHit = false;
  }

  /** Lets go of all that fingers hold, and drops presses that nobody has acted on. */
  letGo(): void {
    this.thumb.letGo();
    for (const state of this.states.values()) {
      state.letGo();
      state.isTapped = false;
    }
    this.forget();
  }

  private steer(): void {
    const { host, thumb } = this;
    const { stick } = host;
    if (thumb.isHeld || this.isTouchOnly) this.point(thumb.x, thumb.y);
    else if (Math.hypot(stick.x, stick.y) > this.deadZone) this.point(stick.x, -stick.y);
    else {
      const x = Number(host.held('right')) - Number(host.held('left'));
      this.point(x, Number(host.held('forward')) - Number(host.held('back')));
    }
  }

  private point(x: number, y: number): void {
    const length = Math.max(1, Math.hypot(x, y));
    this.x = x / length;
    this.y = y / length;
  }

  private showForDevice(): void {
    const on = this.isWanted && this.host.device() === 'touch';
    if (on !== this.el.hidden) return;
    this.el.hidden = !on;
    if (!on) this.letGo();
  }

  private addControl(name: Name, control: PadControl): ControlState {
    const button = control.touch === undefined ? undefined : document.createElement('button');
    const hold = (on: boolean): void => {
      state.isTouched = on;
      state.isTapped ||= on;
    };
    const letGo = button ? holdable(button, hold) : () => {};
    const state = { control, button, letGo, isTouched: false, isTapped: false, isHeld: false, isHit: false };
    if (button) {
      button.type = 'button';
      button.className = `g-touch ${control.isBig ? 'big' : ''}`;
      button.dataset.control = name;
      // Keys never go there.
      button.tabIndex = -1;
    }
    this.states.set(name, state);
    return state;
  }

  private label(): void {
    for (const { button, control } of this.states.values()) {
      if (!button) continue;
      const text = translate(control.touch ?? '');
      button.textContent = text;
      const longest = Math.max(...text.split(' ').map(word => word.length));
      button.style.setProperty('--letters', String(longest));
    }
  }
}
