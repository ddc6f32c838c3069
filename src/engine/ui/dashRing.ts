// The ring that fills while a dash comes back, and dashes when it is pressed.
import { translate } from '../base/language';
import { layer } from './markup';
import { holdable } from './pointers';

export class DashRing {
  readonly el = layer('dash-ind hidden');
  private readonly letGo: () => void;
  private onHold: (pressed: boolean) => void = () => {};
  private rest: number | undefined;

  constructor() {
    this.letGo = holdable(this.el, pressed => this.onHold(pressed));
  }

  /** `rest` is the part of the pause that is still to come, 0 when a dash is ready; nothing hides the ring. */
  set(rest?: number, onHold = this.onHold): void {
    this.onHold = onHold;
    if (rest === this.rest) return;
    if (this.rest === undefined) this.el.title = translate('Arrancada');
    this.rest = rest;
    this.el.classList.toggle('hidden', rest === undefined);
    if (rest === undefined) {
      this.letGo();
      return;
    }
    this.el.style.setProperty('--p', String(1 - rest));
    this.el.classList.toggle('ready', rest <= 0);
  }
}
