// The settings page of games on a board or a court, which opens in the place of the engine's: by pointer, keys and pad.
import { artUrls } from '../../base/art';
import { type BindingDevice, inputBindings, rebindAction, resetBindings } from '../../base/bindings';
import { addTexts, translate } from '../../base/language';
import { actionLabel, codeLabel } from '../../ui/screensSettings';
import { type SettingsPageHost, type SettingsPageKeys, settingsPageHook } from '../../ui/settingsPageHook';
import { type Capture, settingsHtml } from './settingsMarkup';
import './settingsPage.css';
import {
  type FootButton,
  type SettingsContent,
  type SettingsRow,
  settingsRows,
  stepChoice,
  stepVolume,
} from './settingsRows';
import { settingsTexts } from './settingsTexts';

/** The one that is open. */
let openPage: SettingsPage | undefined;

/** From now on the settings of the whole engine are this page. */
export function installSettingsPage(content: SettingsContent): void {
  addTexts(settingsTexts);
  settingsPageHook.page = host => {
    // A page that is still open is taken down first, without `host.back`; otherwise its key
    // listener on the window would go on beside that of the new one.
    openPage?.remove();
    openPage = new SettingsPage(content, host);
  };
  settingsPageHook.isOpen = () => openPage !== undefined;
  settingsPageHook.nav = (keys, button) => openPage?.onPad(keys, button);
}

/**
 * With no page open this does nothing. The page is forgotten before `host.back()`, so that
 * `isOpen` already says no when the host takes over.
 */
export function closeSettingsPage(): void {
  const page = openPage;
  openPage = undefined;
  page?.remove();
  page?.host.back();
}

/**
 * By `event.code`, the place of a key and not its letter, so the four letter keys lie alike on
 * every keyboard layout.
 */
const stepKeys: Readonly<Record<string, readonly [way: 'move' | 'adjust', step: number]>> = {
  ArrowUp: ['move', -1],
  KeyW: ['move', -1],
  ArrowDown: ['move', 1],
  KeyS: ['move', 1],
  ArrowLeft: ['adjust', -1],
  KeyA: ['adjust', -1],
  ArrowRight: ['adjust', 1],
  KeyD: ['adjust', 1],
};

class SettingsPage {
  readonly rows: readonly SettingsRow[];
  focus = 0;
  /** Which of a binding's two buttons is chosen. */
  device: BindingDevice = 'keys';
  /**
   * The binding that waits for its new key or button. While it is set, keys and pad serve only
   * this wait, and the pointer does not move the focus.
   */
  capture: Capture | undefined;
  /**
   * Set by the first press of the reset button; only a press while it is set erases the progress.
   */
  armed = false;

  private readonly element = document.createElement('div');
  /**
   * Aborted in `remove`, which takes the listener off the window; that one would outlive the
   * element, unlike those on the element itself.
   */
  private readonly closed = new AbortController();

  constructor(
    readonly content: SettingsContent,
    readonly host: SettingsPageHost,
  ) {
    this.rows = settingsRows(content, host.texts);
    const { element } = this;
    element.className = ['bg-settings', content.classes, host.from === 'pause' && 'from-pause']
      .filter(Boolean)
      .join(' ');
    const picture = artUrls.fundo_config ?? artUrls.fundo_menu;
    if (picture) element.style.backgroundImage = `url("${picture}")`;
    element.addEventListener('click', event => this.onClick(event));
    element.addEventListener('pointermove', event => this.onPointer(event));
    element.addEventListener('input', event => this.onInput(event));
    // Beside the engine's overlay, whose notices show above the page.
    (document.querySelector('.ui')?.parentElement ?? document.body).append(element);
    // Before the engine, which would pause or go on behind the page.
    window.addEventListener('keydown', event => this.onKey(event), { capture: true, signal: this.closed.signal });
    this.render();
  }

  remove(): void {
    this.closed.abort();
    this.element.remove();
  }

  /**
   * One call does one thing: up and down go before left and right, and those before ok and back.
   * During a wait for a pad button the button is taken as the answer, even one that means back;
   * during a wait for a key the pad calls the wait off.
   */
  onPad({ back, down, left, ok, right, up }: SettingsPageKeys, button: string): void {
    if (this.capture) {
      if (this.capture.device === 'pad') this.finishCapture(button);
      else this.cancelCapture();
    } else if (up || down) this.move(down ? 1 : -1);
    else if (left || right) this.adjust(right ? 1 : -1);
    else if (ok) this.activate('pad');
    else if (back) closeSettingsPage();
  }

  /**
   * Everything inside the element is made anew, so a reference to a row or a field is stale
   * afterwards and a field loses the keyboard. The listeners sit on the element itself and stay;
   * the scroll position has to be put back by hand.
   */
  private render(): void {
    const { scrollTop } = this.element;
    this.element.innerHTML = settingsHtml(this);
    this.element.scrollTop = scrollTop;
  }

  private move(step: number): void {
    // The length is added because `%` keeps the sign in JavaScript: with 12 rows, a step up from
    // row 0 gives (0 - 1 + 12) % 12 = 11, the last one.
    this.focus = (this.focus + step + this.rows.length) % this.rows.length;
    this.host.sound('ui_move');
    this.render();
    this.element.querySelector(`[data-row="${this.focus}"]`)?.scrollIntoView({ block: 'nearest' });
  }

  private adjust(step: number): void {
    const row = this.rows[this.focus];
    if (!row || row.kind === 'name') return;
    if (row.kind === 'choice') stepChoice(row, step, this.content);
    else if (row.kind === 'volume') {
      stepVolume(row, step, this.host);
      if (row.key === 'fx') this.host.sound('ui_select');
    } else if (row.kind === 'bind') this.device = step > 0 ? 'pad' : 'keys';
    else {
      // The buttons are the last rows, and left and right walk among them without going round.
      // With buttons at 9, 10 and 11, left from 9 stays at 9 and right from 11 stays at 11.
      const first = this.rows.findIndex(({ kind }) => kind === 'button');
      this.focus = Math.min(this.rows.length - 1, Math.max(first, this.focus + step));
    }
    this.host.sound('ui_move');
    this.render();
  }

  /** Does what the row in focus is for; a binding waits for a key or a button of the device. */
  private activate(device = this.device): void {
    const row = this.rows[this.focus];
    if (row?.kind === 'name') this.element.querySelector<HTMLElement>(`[data-row="${this.focus}"] input`)?.focus();
    else if (row?.kind === 'bind') {
      // Enter passes 'keys' and the pad passes 'pad', so the wait is for the device that asked,
      // whichever of the two buttons `device` marks. `device` counts only for a click on the row
      // beside both buttons.
      this.capture = { device, action: row.action };
      this.host.sound('ui_select');
      this.render();
    } else if (row?.kind === 'button') this.press(row.name);
    else this.adjust(1);
  }

  private press(name: FootButton): void {
    const { host } = this;
    host.sound('ui_select');
    if (name === 'back') {
      closeSettingsPage();
      return;
    }
    if (name === 'restore') {
      resetBindings();
      host.toast(translate(host.texts.restored || 'Teclas e botões voltaram ao padrão'));
    } else if (this.armed) {
      host.resetProgress();
      this.armed = false;
      host.toast(translate(host.texts.resetDone || 'Progresso apagado'), '#ffb0a0');
    } else {
      this.armed = true;
      host.sound('deny');
    }
    this.render();
  }

  private finishCapture(code: string): void {
    if (!this.capture) return;
    const { action, device } = this.capture;
    this.capture = undefined;
    // Where `rebindAction` names another action, the notice shows both: the new code of this one,
    // and what the other has after the change, which is why its binding is read only now.
    const other = rebindAction(device, action, code);
    if (other !== undefined) {
      const left = codeLabel(device, inputBindings[device][other]?.[0]);
      this.host.toast(`${actionLabel(action)}: ${codeLabel(device, code)} · ${actionLabel(other)}: ${left}`);
    }
    this.host.sound('ui_select');
    this.render();
  }

  private cancelCapture(): void {
    this.capture = undefined;
    this.render();
  }

  private onKey(event: KeyboardEvent): void {
    if (this.capture) {
      stop(event);
      // Escape ends the wait and so can't be bound here. Repeats are passed over because the Enter
      // that began the wait may still be held and would become the new key at once. In a wait for
      // a pad button, other keys are swallowed and the wait goes on.
      if (event.code === 'Escape') this.cancelCapture();
      else if (this.capture.device === 'keys' && !event.repeat && event.code) this.finishCapture(event.code);
      return;
    }
    const { activeElement } = document;
    if (activeElement instanceof HTMLInputElement && this.element.contains(activeElement)) {
      // The engine must not take typed letters for commands, but the browser's own action is left
      // alone, or nothing would be written. Only the four keys below leave the field; Enter and
      // Escape do so without moving on or closing the page.
      event.stopImmediatePropagation();
      // Phones name only what a key writes.
      const step = { ArrowUp: -1, ArrowDown: 1, Enter: 0, Escape: 0 }[event.code || event.key];
      // Chinese is typed by choosing from a list, with the same keys.
      if (step === undefined || event.isComposing) return;
      event.preventDefault();
      activeElement.blur();
      if (step !== 0) this.move(step);
      return;
    }
    const [way, step] = stepKeys[event.code] ?? [];
    const isKnown = way !== undefined || ['Enter', 'Space', 'Escape'].includes(event.code);
    if (!isKnown) return;
    stop(event);
    // Steps repeat while a key is held, but activating does not: a held Enter on the reset button
    // would arm it and then erase the progress in one go.
    if (step !== undefined) way === 'move' ? this.move(step) : this.adjust(step);
    else if (event.code === 'Escape') closeSettingsPage();
    else if (!event.repeat) this.activate('keys');
  }

  /** Nothing is written anew: whoever types goes on where he was. */
  private onInput({ target }: Event): void {
    // Outside a row the index becomes -1, where there is no row, and nothing is saved. Only the
    // saved name is trimmed; the field keeps a space at its end, so that a second word can follow.
    const row = this.rows[this.rowOf(target) ?? -1];
    if (row?.kind === 'name' && target instanceof HTMLInputElement) this.content.save(row.key, target.value.trim());
  }

  /** The pointer takes the focus along, and nothing is written anew under it. */
  private onPointer({ target }: PointerEvent): void {
    const row = this.rowOf(target);
    if (!this.capture && row !== undefined) this.focusRow(row);
  }

  private focusRow(row: number): void {
    if (row === this.focus) return;
    this.focus = row;
    for (const element of this.element.querySelectorAll<HTMLElement>('[data-row]')) {
      element.classList.toggle('on', Number(element.dataset.row) === row);
    }
  }

  private onClick({ target }: MouseEvent): void {
    const row = this.rowOf(target);
    // A finger that presses elsewhere has no key to press, either.
    const { capture } = this;
    // This draws the page anew and takes `target` out of the document. Its row and data can still
    // be read below, since the removed row stays whole, but a field has to be looked up again.
    if (capture) this.cancelCapture();
    if (row === undefined || !(target instanceof Element)) return;
    this.focusRow(row);
    const { device, step } = target.closest<HTMLElement>('[data-device], [data-step]')?.dataset ?? {};
    if (target instanceof HTMLInputElement) {
      // The end of the wait has put another field in its place.
      if (capture) this.activate();
    } else if (step) this.adjust(Number(step));
    else if (device === 'keys' || device === 'pad') {
      this.device = device;
      this.activate(device);
    } else this.activate();
  }

  /**
   * Callers must compare with undefined, not test for truth, because row 0 is a valid answer.
   */
  private rowOf(target: EventTarget | null): number | undefined {
    const row = target instanceof Element ? target.closest<HTMLElement>('[data-row]')?.dataset.row : undefined;
    return row === undefined ? undefined : Number(row);
  }
}

function stop(event: KeyboardEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}
