// The page layer above the 3D canvas: the menu screens with their button focus, and what shows during play.

import { artUrls } from '../base/art';
import { escapeHtml } from '../base/html';
import { onLanguageChange, setLanguage } from '../base/language';
import type { DeviceKind } from '../module';
import './gameUi.css';
import {
  type AchievementView,
  buildScreen,
  type CompleteInfo,
  type LevelListEntry,
  type ScreenContent,
  type ScreenName,
} from './screens';
import { screensConfig } from './screensConfig';
import { TouchControls } from './touchControls';
import { glyphDevice, iconHtml, richPlainText, setGlyphDevice, uiText } from './uiText';

/** Characters; a longer notice wraps and stays longer. */
const longToast = 46;

/** Milliseconds after which an achievement's card slides out, and is gone. */
const popupOut = 3800;
const popupGone = 4400;

export class GameUi implements ScreenContent {
  /** Root layer, class `ui`. Game modules mount their own screens in it. */
  readonly el = layer('ui');
  /** The controls of touch devices. */
  readonly touch: TouchControls;
  /** Name of the open screen; nothing while none is open. */
  current: ScreenName | undefined;
  /** Place of the focused button among `buttons()`. */
  menuIndex = 0;

  /** A button of a screen was chosen. */
  onAction: (screen: ScreenName, action: string) => void = () => {};
  /** The menu focus moved by key or pad. */
  onMenuMove: () => void = () => {};
  /** A touch control was pressed (true) or released (false). */
  onTouch: (action: string, on: boolean) => void = () => {};

  hasProgress = false;
  levelList: readonly LevelListEntry[] = [];
  achievementList: readonly AchievementView[] = [];
  completeInfo: CompleteInfo = {
    hasNext: false,
    finished: false,
    stats: { time: '', crystals: '', hits: '', falls: '', stars: '', percent: '' },
  };

  private readonly hud = layer('hud hidden');
  private readonly hearts = layer('hearts');
  private readonly starsEl = layer('stars-hud hidden');
  private readonly hint = layer('hint hidden');
  private readonly toastEl = layer('toast');
  private readonly screenEl = layer('screen hidden');
  private readonly achEl = layer('ach-pop');
  private hintText = '';

  constructor(container: HTMLElement) {
    const top = layer('hud-top');
    top.append(this.hearts, this.starsEl);
    this.hud.append(top, this.hint);
    const notices = layer('notices');
    notices.append(this.achEl, this.toastEl);
    this.el.append(this.hud, this.screenEl, notices);
    container.append(this.el);
    this.touch = new TouchControls(container, (action, on) => this.onTouch(action, on));

    this.applyStyle();
    this.fitZoom();
    window.addEventListener('resize', () => this.fitZoom());
    onLanguageChange(() => this.show(this.current));
    this.listenToScreen();
  }

  /** Opens a screen with the focus on its first button; without a name closes the open one. */
  show(screen?: ScreenName): void {
    this.current = screen;
    this.screenEl.className = screen ? `screen screen-${screen}` : 'screen hidden';
    if (!screen) {
      this.screenEl.replaceChildren();
      return;
    }
    const { overlay, html, buttons } = buildScreen(screen, this);
    const row = buttons.map(
      ([action, text]) => `<button type="button" data-action="${escapeHtml(action)}">${uiText(text)}</button>`,
    );
    this.screenEl.style.background = overlay;
    this.screenEl.innerHTML = `<div class="panel"><div class="content">${html}</div>
      <div class="buttons">${row.join('')}</div></div>`;
    this.select(0);
  }

  showLevels(list: readonly LevelListEntry[]): void {
    this.levelList = list;
    this.show('levels');
  }

  showAchievements(list: readonly AchievementView[]): void {
    this.achievementList = list;
    this.show('achievements');
  }

  showComplete(hasNext: boolean, finished: boolean, stats: CompleteInfo['stats']): void {
    this.completeInfo = { hasNext, finished, stats };
    this.show('complete');
  }

  /** With progress the title's play button reads "Continuar" from its next showing on. */
  setHasProgress(flag: boolean): void {
    this.hasProgress = flag;
  }

  /** The buttons of the open screen that can take the focus, in page order. */
  buttons(): HTMLButtonElement[] {
    return [...this.screenEl.querySelectorAll<HTMLButtonElement>('button[data-action]:enabled')];
  }

  /** Puts the focus on the button at this place, counted round the ends. */
  select(index: number): void {
    const buttons = this.buttons();
    if (buttons.length === 0) return;
    this.menuIndex = (index + buttons.length) % buttons.length;
    for (const [place, button] of buttons.entries()) button.classList.toggle('sel', place === this.menuIndex);
  }

  /** Moves the focus by this many buttons, round the ends. */
  menuMove(step: number): void {
    this.select(this.menuIndex + step);
    this.buttons()[this.menuIndex]?.scrollIntoView({ block: 'nearest' });
    this.onMenuMove();
  }

  /** Chooses the focused button. */
  menuConfirm(): void {
    this.choose(this.buttons()[this.menuIndex]?.dataset.action);
  }

  /** Chooses the open screen's back button, where it has one. */
  menuBack(): void {
    if (this.buttons().some(button => button.dataset.action === 'back')) this.choose('back');
  }

  /** Tells which device the player uses now: texts show its keys, and its controls get their room. */
  setDevice(kind: DeviceKind): void {
    if (kind === glyphDevice) return;
    setGlyphDevice(kind);
    document.documentElement.classList.toggle('touch-device', kind === 'touch');
    window.dispatchEvent(new Event('resize'));
    this.hint.innerHTML = richPlainText(this.hintText);
  }

  /** Shows or hides what stands on the screen during play. */
  showHud(on: boolean): void {
    this.hud.classList.toggle('hidden', !on);
  }

  /** Hearts left of all; without any the row is empty. */
  setHearts(hp: number, max: number): void {
    const picture = artUrls.heart ?? '';
    const hearts = Array.from(
      { length: picture ? max : 0 },
      (_, place) => `<img src="${escapeHtml(picture)}" alt=""${place < hp ? '' : ' class="off"'}>`,
    );
    writeHtml(this.hearts, hearts.join(''));
  }

  /** Stars taken of all; golden once the needed number is reached. Hidden in a level without stars. */
  setStars(got: number, total: number, need = total): void {
    this.starsEl.classList.toggle('hidden', total === 0);
    this.starsEl.classList.toggle('done', need > 0 && got >= need);
    writeHtml(this.starsEl, `${artUrls.star ? iconHtml('star') : '★'} ${got}/${total}`);
  }

  /** The hint line: a translated text, in which `[@jump]` shows as the key for jumping. Nothing hides it. */
  setHint(text = ''): void {
    if (text === this.hintText) return;
    this.hintText = text;
    this.hint.classList.toggle('hidden', !text);
    if (text) this.hint.innerHTML = richPlainText(text);
  }

  /** A translated notice that goes by itself. */
  toast(text: string, color = '#fff'): void {
    const long = text.length > longToast;
    const duration = long ? Math.min(9000, 2200 + 55 * text.length) : 2200;
    const line = layer(long ? 'toast-item long' : 'toast-item');
    line.textContent = text;
    line.style.setProperty('--c', color);
    line.style.animationDuration = `${duration}ms`;
    this.toastEl.append(line);
    setTimeout(() => line.remove(), duration);
  }

  /** The card of a newly unlocked achievement. */
  achievementPopup({ name, icon }: Pick<AchievementView, 'name' | 'icon'>): void {
    const card = layer('ach-toast');
    const caption = uiText(screensConfig.hud.achievementPopup);
    card.innerHTML = `${iconHtml(icon)}<div><small>${caption}</small><b>${uiText(name)}</b></div>`;
    this.achEl.append(card);
    setTimeout(() => card.classList.add('out'), popupOut);
    setTimeout(() => card.remove(), popupGone);
  }

  /** Covers the whole page, or uncovers it, in 0.45 s. */
  fade(on: boolean): void {
    this.el.classList.toggle('faded', on);
  }

  private choose(action: string | undefined): void {
    if (this.current && action !== undefined) this.onAction(this.current, action);
  }

  private listenToScreen(): void {
    const { screenEl } = this;
    screenEl.addEventListener('click', event => {
      const button = buttonOf(event);
      if (button?.dataset.lang) setLanguage(button.dataset.lang);
      else this.choose(button?.dataset.action);
    });
    for (const kind of ['pointerover', 'focusin']) {
      screenEl.addEventListener(kind, event => {
        const button = buttonOf(event);
        const place = button ? this.buttons().indexOf(button) : -1;
        if (place >= 0) this.select(place);
      });
    }
    // The menu keys choose through the engine's input. On a button that has the page's own focus they would choose twice.
    screenEl.addEventListener('keydown', event => {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      if (buttonOf(event)?.dataset.action) event.preventDefault();
      else event.stopPropagation();
    });
  }

  private applyStyle(): void {
    const { style } = screensConfig;
    const root = document.documentElement.style;
    for (const name of ['ink', 'paper', 'accent', 'text'] as const) root.setProperty(`--${name}`, style[name]);
    root.setProperty('--font-title', `"${style.fontTitle}", ui-monospace, monospace`);
    root.setProperty('--font-body', `"${style.fontBody}", ui-monospace, monospace`);
  }

  /** Sizes the whole overlay to the window. A phone on its side gets the low, wide layout. */
  private fitZoom(): void {
    const { innerWidth: w, innerHeight: h } = window;
    const compact = h < 560 && w >= h;
    let zoom = Math.min(2.4, Math.max(0.6, Math.min(h / 860, w / 1280)));
    if (compact) zoom = Math.max(0.5, Math.min(h / 600, w / 1100));
    else if (w < 700) zoom = Math.max(0.5, Math.min(1, w / 640));
    else if (glyphDevice === 'touch') zoom = Math.max(zoom, Math.min(1.15, h / 700, w / 900));
    this.el.style.setProperty('--z', String(zoom));
    this.el.classList.toggle('compact', compact);
  }
}

function layer(classes: string): HTMLDivElement {
  const element = document.createElement('div');
  element.className = classes;
  return element;
}

function buttonOf(event: Event): HTMLButtonElement | null {
  return event.target instanceof Element ? event.target.closest('button') : null;
}

const written = new WeakMap<HTMLElement, string>();

/** Writes the content only when it is not what was written last. */
function writeHtml(element: HTMLElement, html: string): void {
  if (written.get(element) === html) return;
  written.set(element, html);
  element.innerHTML = html;
}
