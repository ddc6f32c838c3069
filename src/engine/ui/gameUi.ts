// The page layer above the 3D canvas: the menu screens, the focus of their buttons, and the choice of new keys.
import './overlay.css';
import { type BindingDevice, inputBindings, rebindAction } from '../base/bindings';
import { gameConfig } from '../base/config';
import { onLanguageChange, setLanguage } from '../base/language';
import { pageQuery } from '../base/query';
import type { VolumeSettings } from '../base/sound';
import type { DeviceKind } from '../module';
import { EditMode } from './editMode';
import { Hud } from './hud';
import './gameTiles.css';
import { tileAcross } from './gameTiles';
import { legalFooterHtml } from './legalFooter';
import { layer } from './markup';
import { chooseOnce } from './menuKeys';
import './menus.css';
import { addRotateHint } from './rotateHint';
import {
  type AchievementView,
  buildScreen,
  buttonRow,
  type CompleteInfo,
  cornerButton,
  type LevelListEntry,
  type ScreenContent,
} from './screens';
import { onScreensConfigChange, screenConfigFor } from './screensConfig';
import { applyLayout } from './screensLayout';
import { actionLabel, type Capture, codeLabel, type SaveInfo } from './screensSettings';
import { settingsPageHook } from './settingsPageHook';
import { applyStyle, fitZoom } from './uiStyle';
import { artUrl, glyphDevice, setGlyphDevice } from './uiText';

export class GameUi extends Hud implements ScreenContent {
  /** Name of the open screen; nothing while none is open. */
  current: string | undefined;
  /** Place of the focused button among `buttons()`. */
  menuIndex = 0;
  /** The parts of the screens can be moved, and their buttons do nothing. */
  readonly editMode = pageQuery().has('edit');

  /** A button of a screen was chosen. */
  onAction: (screen: string, action: string) => void = () => {};
  /** The menu focus moved by key or pad, or an action got its new key. */
  onMenuMove: () => void = () => {};
  /** Asked before a screen opens or closes; true when another layer shows the screen. */
  redirect: (screen?: string) => boolean = () => false;

  hasProgress = false;
  isVisit = false;
  listedIn = '';
  hasRow = false;
  levelList: readonly LevelListEntry[] = [];
  achievementList: readonly AchievementView[] = [];
  completeInfo: CompleteInfo = {
    finished: false,
    stats: { time: '', crystals: '', hits: '', falls: '', stars: '', percent: '' },
  };
  saveInfo: SaveInfo | undefined;
  resetArmed = false;
  volume: Readonly<VolumeSettings> | undefined;
  /** The action that waits for its new key or pad button. */
  capturing: Capture | undefined;
  /** The wait has just ended; its press is not one for the menu. The engine clears this. */
  justCaptured = false;

  /** An upright phone has first to be turned: the game waits for it. */
  readonly asksToTurn = gameConfig.portrait ? () => false : addRotateHint();

  private captureOff: () => void = () => {};
  private readonly editor = this.editMode ? new EditMode(this.screenEl, () => this.current) : undefined;

  constructor(container: HTMLElement) {
    super(container);
    applyStyle();
    fitZoom(this.el);
    this.refreshCompass();
    this.listenToPage();
    this.listenToScreen();
  }

  /** Opens a screen with the focus on its first button; without a name closes the open one. */
  show(screen?: string): void {
    if (screen !== 'controls') this.endCapture();
    const elsewhere = this.redirect(screen);
    this.current = screen;
    if (elsewhere || screen === undefined) {
      this.screenEl.className = 'screen hidden';
      this.screenEl.replaceChildren();
      return;
    }
    this.fill(screen);
    this.select(0);
    applyLayout(this.screenEl, screen);
    this.editor?.mark();
  }

  /** Builds the open screen anew; the focus and the place in a long list stay. */
  rerender(): void {
    if (this.current === undefined) return;
    const { menuIndex } = this;
    const scrolled = this.scroller()?.scrollTop ?? 0;
    this.show(this.current);
    this.select(menuIndex);
    this.scroller()?.scrollTo({ top: scrolled });
  }

  showLevels(list: readonly LevelListEntry[]): void {
    this.levelList = list;
    this.show('levels');
  }

  /** The settings. Armed, their reset button asks whether to erase. */
  showControls(info: SaveInfo | undefined, armed = false): void {
    this.saveInfo = info;
    this.resetArmed = armed;
    // A player who has to press the same button again finds the focus still on it.
    if (this.current === 'controls') this.rerender();
    else this.show('controls');
  }

  showAchievements(list: readonly AchievementView[]): void {
    this.achievementList = list;
    this.show('achievements');
  }

  showComplete(info: CompleteInfo): void {
    this.completeInfo = info;
    this.show('complete');
  }

  /** With progress the title's play button reads "Continuar" from its next showing on. */
  setHasProgress(flag: boolean): void {
    this.hasProgress = flag;
  }

  /** What can take the focus on the open screen, in page order: its buttons, and what a module's settings hold. */
  buttons(): HTMLElement[] {
    const choices = 'button[data-action]:enabled, .game-settings :is(button, input):enabled';
    return [...this.screenEl.querySelectorAll<HTMLElement>(choices)];
  }

  /** Puts the focus on the button at this place, counted round the ends. */
  select(index: number): void {
    const buttons = this.buttons();
    if (buttons.length === 0) return;
    this.menuIndex = (index + buttons.length) % buttons.length;
    for (const [place, button] of buttons.entries()) button.classList.toggle('sel', place === this.menuIndex);
  }

  /** Moves the focus by this many buttons, round the ends, or among tiles by a row if it is no step aside. */
  menuMove(step: number, aside = true): void {
    this.select(aside ? this.menuIndex + step : tileAcross(this.buttons(), this.menuIndex, step));
    this.buttons()[this.menuIndex]?.scrollIntoView({ block: 'nearest' });
    this.onMenuMove();
  }

  /** Chooses the focused button. */
  menuConfirm(): void {
    const button = this.buttons()[this.menuIndex];
    if (button?.dataset.action === undefined) button?.click();
    else this.choose(button.dataset.action);
  }

  /** Ends the wait for a key, else chooses the open screen's back button, where it has one. */
  menuBack(): void {
    if (this.capturing) this.cancelCapture();
    else if (this.buttons().some(button => button.dataset.action === 'back')) this.choose('back');
  }

  /** Tells which device the player uses now: texts show its keys, and its controls get their room. */
  setDevice(kind: DeviceKind): void {
    if (kind === glyphDevice) return;
    setGlyphDevice(kind);
    document.documentElement.classList.toggle('touch-device', kind === 'touch');
    window.dispatchEvent(new Event('resize'));
    this.refreshTexts();
    // Only where keys show: the press that told of the device may be on a button, which has to stay to be chosen.
    if (this.current !== 'controls' && this.screenEl.querySelector('kbd')) this.rerender();
  }

  /** The next key or pad button becomes the action's first one. The engine reports those of the pad. */
  startCapture(device: BindingDevice, action: string): void {
    this.captureOff();
    this.capturing = { device, action };
    this.captureOff = takeKeys(code => {
      if (code === 'Escape') this.cancelCapture();
      else if (device === 'keys') this.finishCapture(code);
    });
    this.rerender();
  }

  finishCapture(code: string): void {
    if (!this.capturing) return;
    const { device, action } = this.capturing;
    this.endCapture();
    const other = rebindAction(device, action, code);
    if (other !== undefined) {
      const left = inputBindings[device][other]?.[0];
      this.toast(
        `${actionLabel(action)}: ${codeLabel(device, code)} · ${actionLabel(other)}: ${codeLabel(device, left)}`,
      );
    }
    this.onMenuMove();
    this.rerender();
  }

  cancelCapture(): void {
    this.endCapture();
    this.rerender();
  }

  /** Selects the part of the screen with this layout name, in the edit mode. */
  selectEditEl(name: string): void {
    this.editor?.select(name);
  }

  private endCapture(): void {
    if (!this.capturing) return;
    this.captureOff();
    this.capturing = undefined;
    this.justCaptured = true;
  }

  private choose(action: string | undefined): void {
    if (this.current !== undefined && action !== undefined) this.onAction(this.current, action);
  }

  private fill(screen: string): void {
    const { screenEl } = this;
    const spec = buildScreen(screen, this);
    const section = screenConfigFor(screen);
    const kind = screen.startsWith('custom:') ? 'custom' : screen;
    // An unreadable colour would leave the last screen's in its place.
    screenEl.removeAttribute('style');
    screenEl.className = `screen screen-${kind} align-${section?.align ?? 'center'}`;
    screenEl.classList.toggle('editing', this.editMode);
    const picture = artUrl(section?.bgImage ?? '');
    screenEl.style.setProperty('--picture', picture && `url("${picture}")`);
    screenEl.style.setProperty('--overlay', spec.overlay);
    screenEl.style.setProperty('--title-color', spec.titleColor ?? '');
    screenEl.innerHTML = `<div class="panel"><div class="content">${spec.html}</div>
      <div class="buttons" data-layout="buttons">${buttonRow(screen, spec)}</div></div>
      ${screen === 'title' ? cornerButton() + legalFooterHtml() : ''}`;
    if (screen === 'controls') this.addModuleSettings();
  }

  private addModuleSettings(): void {
    if (!settingsPageHook.render) return;
    const own = layer('game-settings');
    // With the sound it is what one sets most often.
    const sound = this.screenEl.querySelector('.settings > .sound');
    if (sound) sound.append(own);
    else this.screenEl.querySelector('.settings')?.prepend(own);
    settingsPageHook.render(own);
  }

  /** What scrolls on a screen with a long list. */
  private scroller(): Element | null {
    return this.screenEl.querySelector('.content');
  }

  private listenToPage(): void {
    window.addEventListener('resize', () => fitZoom(this.el));
    for (const change of ['gamepadconnected', 'gamepaddisconnected']) {
      window.addEventListener(change, () => {
        if (this.current === 'controls' && !this.capturing) this.rerender();
      });
    }
    const showAgain = (): void => {
      if (this.current !== undefined) this.show(this.current);
    };
    onScreensConfigChange(() => {
      applyStyle();
      this.refreshTexts();
      showAgain();
    });
    onLanguageChange(() => {
      this.refreshTexts();
      // Another layer redraws its screens itself.
      if (!this.screenEl.classList.contains('hidden')) showAgain();
    });
  }

  private listenToScreen(): void {
    const { screenEl } = this;
    screenEl.addEventListener('click', event => {
      const button = buttonOf(event);
      if (button?.dataset.lang) setLanguage(button.dataset.lang);
      else if (!this.editMode) this.choose(button?.dataset.action);
    });
    const selectAt = (event: Event): void => {
      const button = buttonOf(event);
      const place = button ? this.buttons().indexOf(button) : -1;
      if (place >= 0) this.select(place);
    };
    screenEl.addEventListener('focusin', selectAt);
    // A list that scrolls under a resting mouse takes no focus away from the keys.
    let resting = '';
    const placeOf = ({ clientX, clientY }: PointerEvent): string => `${clientX} ${clientY}`;
    screenEl.addEventListener('pointermove', event => {
      resting = placeOf(event);
    });
    screenEl.addEventListener('pointerover', event => {
      if (placeOf(event) !== resting) selectAt(event);
    });
    chooseOnce(screenEl, 'button[data-action]');
  }
}

function buttonOf(event: Event): HTMLButtonElement | null {
  return event.target instanceof Element ? event.target.closest('button') : null;
}

/** Gives the next keys to `take` and to nobody else, until the returned function is called. */
function takeKeys(take: (code: string) => void): () => void {
  const end = new AbortController();
  window.addEventListener(
    'keydown',
    event => {
      event.preventDefault();
      event.stopImmediatePropagation();
      // The key that began the wait may still be held, and some keys have no name.
      if (!event.repeat && event.code) take(event.code);
    },
    { capture: true, signal: end.signal },
  );
  return () => end.abort();
}
