// The button that ends a film or a scene, and the keys that do the same.
import type { InputManager } from '../../base/input';
import { translate } from '../../base/language';
import './skipButton.css';

/** These only mean to leave, and end it at once. */
const leaveKeys = ['Escape', 'Pad1', 'Pad9'] as const;
/**
 * These also lead on through talks, so they have to be held: whoever taps for the next words would lose all that is still
 * to come.
 */
const talkKeys = ['Enter', 'Space', 'Pad0'] as const;
const talkActions = ['jump', 'interact'] as const;
/** Seconds. */
const holdTime = 0.7;

export class SkipButton {
  readonly el = document.createElement('button');
  /** Whatever was held as it began has been let go. */
  private isReady = false;
  /** Seconds for which a key of talks has been held. */
  private t = 0;

  constructor(private readonly skip: () => void) {
    const { el } = this;
    el.type = 'button';
    el.className = 'skip-film';
    // The sign belongs to the text: alone, the word also means to jump.
    el.textContent = translate('Pular ▶▶');
    for (const type of ['pointerdown', 'click']) {
      el.addEventListener(type, event => {
        // Nothing below hears of the press.
        event.preventDefault();
        event.stopPropagation();
        skip();
      });
    }
  }

  /** Once a frame. The button fills while a key is held. */
  update(input: InputManager, dt: number): void {
    // A short press may be over before the frame.
    const leaves = leaveKeys.some(code => input.key(code) || input.keyDown(code)) || input.hit('pause');
    const holds = talkKeys.some(code => input.keyDown(code)) || talkActions.some(action => input.held(action));
    this.isReady ||= !leaves && !holds;
    if (!this.isReady) return;
    const t = holds ? this.t + dt : 0;
    if (t !== this.t) this.el.style.setProperty('--held', `${Math.min(100, (100 * t) / holdTime)}%`);
    this.t = t;
    if (leaves || t >= holdTime) this.skip();
  }
}
