// The screens that a game describes element by element in its `screens.json`: they take the place of the overlay's own
// menus of the same role, and stand beside the running game.
import { currentLanguage, onLanguageChange, setLanguage, translate, translations } from '../base/language';
import type { ScoreRow } from '../base/leaderboard';
import { pageQuery } from '../base/query';
import { emptyTable } from '../base/records';
import './elementScreens.css';
import './elementScreensCards.css';
import { ScoreBoard } from './elementScreensBoard';
import { buildElementScreen, isPortrait } from './elementScreensBuild';
import {
  type AchievementProgress,
  fillAchievementList,
  fillAchievementStats,
  fillGameOver,
  fillTeeth,
  type GameOverInfo,
  type LevelTooth,
  type ScoreEntryForm,
} from './elementScreensCards';
import type { ElementsConfig } from './elementScreensConfig';
import { ElementEditor } from './elementScreensEditor';
import { ElementHud } from './elementScreensHud';
import { legalFooterHtml } from './legalFooter';
import { chooseOnce } from './menuKeys';
import { screensConfig } from './screensConfig';

/** All that the element screens know of the engine. */
export interface ElementScreensHost {
  /** A button was chosen on an element screen. */
  onAction(action: string, screen: string): void;
  sound(kind: 'hover' | 'click'): void;
  muted(): boolean;
  setMuted(on: boolean): void;
  achievements(): readonly AchievementProgress[];
  records(): {
    readonly bestLights: number;
    readonly bestTime: number;
    readonly totalLights: number;
    readonly deaths: number;
  };
  /** The translated name of the level that is chosen for play. */
  levelName(): string;
  multiLevel(): boolean;
  levels(): readonly LevelTooth[];
  readonly leaderboard: {
    readonly enabled: boolean;
    /** The best scores of a day, or of all time. */
    top(day?: string): Promise<readonly ScoreRow[]>;
    /** Sends the last run's score. */
    submit(name: string): Promise<boolean>;
    todayKey(): string;
    playerName(): string;
  };
  /** The page runs inside the desktop shell. */
  readonly desktopApp: boolean;
}

/** Screens that stand beside the running game, and so take no menu keys. */
const playScreens = ['none', 'hud', 'intro'];

export class ElementScreens extends ElementHud {
  /** Name of the shown screen; `none` when there is none. */
  current = 'none';
  /** The one screen that an editor page works on; nothing when the page is played. */
  private readonly editScreen = pageQuery().get('elEdit') || undefined;
  lastGameOver: GameOverInfo = { lights: 0, seconds: 0, record: false, extra: '' };
  scoreEntry: ScoreEntryForm = {};

  private screenEls = emptyTable<HTMLElement>();
  private readonly board = new ScoreBoard(this);
  private readonly editor: ElementEditor | undefined;
  private portrait = isPortrait();

  /** What fills the elements that tell about the game, by their part's name. */
  private readonly fillers: ReadonlyMap<string, (part: HTMLElement, screen: string) => void> = new Map([
    ['language', part => this.labelLanguage(part)],
    ['sound', part => this.labelSound(part)],
    ['levelSelect', part => this.labelLevel(part)],
    ['legal', part => this.fillLegal(part)],
    ['minimap', part => part.append(this.minimapCanvas)],
    ['stats', part => fillGameOver(part, this)],
    ['achStats', part => fillAchievementStats(part, this)],
    ['achList', part => fillAchievementList(part, this)],
    ['board', part => this.board.fill(part)],
    ['teethMap', (part, screen) => fillTeeth(part, this, screen)],
  ]);

  constructor(readonly host: ElementScreensHost) {
    super();
    this.build();
    this.listen();
    if (this.editScreen !== undefined) {
      this.editor = new ElementEditor(this.root, this.editScreen);
      this.showSamples();
    }
  }

  /** The screens are being edited: their buttons do nothing. */
  get editing(): boolean {
    return this.editScreen !== undefined;
  }

  /** Builds every screen anew from the configuration; the shown one stays. */
  build(): void {
    this.screenEls = emptyTable();
    this.root.replaceChildren();
    const config = screensConfig.elements;
    if (!config) return;
    applyElementStyle(this.root, config.style);
    for (const [name, def] of Object.entries(config.screens)) {
      this.screenEls[name] = buildElementScreen(this, name, def);
    }
    this.root.append(...Object.values(this.screenEls), this.dangerEl, this.toastEl);
    this.drawHud();
    this.show(this.current);
    this.editor?.mark();
  }

  has(screen: string): boolean {
    return screensConfig.elements?.screens[screen] !== undefined;
  }

  /** Shows one screen; a name without one hides them all. */
  show(name: string): void {
    const screen = this.editScreen ?? name;
    if (screen !== this.current) this.dropFocus();
    // Play goes on: the entry that may have been sent was that of an earlier run.
    if (screen === 'hud') this.scoreEntry = {};
    this.current = screen;
    for (const [other, el] of Object.entries(this.screenEls)) {
      el.classList.toggle('on', other === screen || (other === 'hud' && screen === 'intro'));
    }
    this.minimapCanvas.remove();
    this.fill();
  }

  /** An element screen has the menu keys. */
  get isMenu(): boolean {
    return !this.editing && !playScreens.includes(this.current) && this.screenEls[this.current] !== undefined;
  }

  /** Moves the focus by this many buttons, round the ends. */
  moveFocus(step: number): void {
    const buttons = this.buttons();
    const next = buttons[(this.focusedPlace(buttons) + step + buttons.length) % buttons.length];
    if (!next) return;
    this.focus(next);
    this.host.sound('hover');
  }

  /** Shows who opened the screen by a key where the next press will act. */
  startFocus(): void {
    const buttons = this.isMenu ? this.buttons() : [];
    if (this.focusedPlace(buttons) >= 0) return;
    const first = buttons.find(button => button.classList.contains('primary')) ?? buttons[0];
    if (first) this.focus(first);
  }

  /** Chooses the focused button; without one the first gets the focus. */
  clickFocused(): void {
    const buttons = this.buttons();
    const focused = buttons[this.focusedPlace(buttons)];
    if (focused) focused.click();
    else this.moveFocus(1);
  }

  /** Runs a button's action: the element screens' own here, the others in the engine. */
  act(action: string, screen: string): void {
    const own = this.has(action);
    if (own && action === 'credits') this.show(action);
    else if (own && action === 'achievements') this.openAchievements();
    else if (own && action === 'leaderboard') this.openBoard();
    else this.host.onAction(action, screen);
  }

  /** Shows how the run ended. */
  gameOver(lights: number, seconds: number, record: boolean, extra = ''): void {
    this.lastGameOver = { lights, seconds, record, extra };
    this.show('gameover');
  }

  fillGameOver(): void {
    this.fill('stats');
  }

  openAchievements(): void {
    this.show('achievements');
  }

  /** Opens the leaderboard on a day's scores, with the empty text on those of all time; else where it was left. */
  openBoard(day?: string): void {
    this.board.ask(day, () => this.fill('board'));
    this.show('leaderboard');
  }

  /** Another level was chosen for play. */
  refreshLevel(): void {
    this.fill('levelSelect');
  }

  /** The sound was switched on or off. */
  refreshSound(): void {
    this.fill('sound');
  }

  /** Switches to the next language of the table. */
  nextLanguage(): void {
    const languages = Object.keys(translations.languages);
    const next = languages[(languages.indexOf(currentLanguage()) + 1) % languages.length];
    if (next) setLanguage(next);
    this.host.sound('click');
  }

  toggleSound(): void {
    this.host.setMuted(!this.host.muted());
    this.refreshSound();
  }

  /** Fills the shown screens' parts of this name, or all of them. */
  private fill(name?: string): void {
    const focused = this.root.querySelector<HTMLButtonElement>('.padfocus');
    const place = focused ? this.buttons().indexOf(focused) : -1;
    for (const [screen, el] of Object.entries(this.screenEls)) {
      if (!el.classList.contains('on')) continue;
      for (const part of el.querySelectorAll<HTMLElement>('[data-part]')) {
        const filled = part.dataset.part ?? '';
        if (name === undefined || name === filled) this.fillers.get(filled)?.(part, screen);
      }
    }
    if (!focused || focused.isConnected) return;
    const successor = this.buttons()[place];
    if (successor) this.focus(successor);
  }

  private labelLanguage(part: HTMLElement): void {
    const code = currentLanguage();
    part.textContent = `🌐 ${translations.languages[code] ?? code}`;
  }

  private labelSound(part: HTMLElement): void {
    part.textContent = this.host.muted() ? '🔇' : '🔊';
  }

  private labelLevel(part: HTMLElement): void {
    part.textContent = `◀ ${this.host.levelName()} ▶`;
  }

  private fillLegal(part: HTMLElement): void {
    part.innerHTML = legalFooterHtml();
  }

  /** The shown screen's buttons that can be chosen, in page order. */
  private buttons(): HTMLButtonElement[] {
    const buttons = this.screenEls[this.current]?.querySelectorAll<HTMLButtonElement>('button:enabled') ?? [];
    return [...buttons].filter(button => button.offsetParent);
  }

  private focusedPlace(buttons: readonly (Element | null)[]): number {
    const marked = buttons.indexOf(this.root.querySelector('.padfocus'));
    return marked >= 0 ? marked : buttons.indexOf(document.activeElement);
  }

  private focus(button: HTMLButtonElement): void {
    this.dropFocus();
    button.classList.add('padfocus');
    button.focus({ preventScroll: true });
  }

  private dropFocus(): void {
    for (const button of this.root.querySelectorAll('.padfocus')) button.classList.remove('padfocus');
  }

  private listen(): void {
    const { root } = this;
    onLanguageChange(() => this.refreshTexts());
    window.addEventListener('resize', () => this.turn());
    root.addEventListener('focusin', ({ target }) => {
      if (target instanceof Element && !target.classList.contains('padfocus')) this.dropFocus();
    });
    chooseOnce(root, 'button');
  }

  private refreshTexts(): void {
    for (const text of this.root.querySelectorAll<HTMLElement>('[data-text]')) {
      text.textContent = translate(text.dataset.text ?? '');
    }
    this.drawHud();
    this.fill();
  }

  /** A phone that was turned gets the elements as the configuration wants them there. */
  private turn(): void {
    // The keyboard of a phone makes the window low; the field that is typed into has to stay.
    if (this.editing || isPortrait() === this.portrait || this.root.querySelector('input:focus')) return;
    this.portrait = isPortrait();
    const screens = Object.values(screensConfig.elements?.screens ?? {});
    if (screens.some(({ elements }) => elements.some(element => element.portrait))) this.build();
  }

  /** Gives an editor something to see in every element. */
  private showSamples(): void {
    this.lastGameOver = { lights: 23, seconds: 141, record: true, extra: '' };
    // After the engine has told of its first level.
    setTimeout(() => {
      this.setHud(73, 12, false);
      this.setCombo(3, 0.6);
      this.setEffects([
        { icon: '🧲', name: 'Magnet', left: 6 },
        { icon: '🛡️', name: 'Shield', left: 0 },
      ]);
      this.setZone('Twilight', 1.5);
      this.setTutorial(translate('Collect the light — every light gives you more time!'));
      this.show(this.current);
    });
  }
}

function applyElementStyle({ classList, style }: HTMLElement, config: ElementsConfig['style']): void {
  const { accent, buttons, font, hover, hoverScale, hudBottom, hudTop, panel, panelOpacity, text } = config;
  const values = [
    ['--font', font && JSON.stringify(font)],
    ['--text', text],
    ['--hover', hover],
    ['--accent', accent],
    ['--hover-scale', hoverScale],
    ['--panel', panel && hexToRgba(panel, panelOpacity ?? 1)],
    ['--hud-top', hudTop ?? '#5ff4ff'],
    ['--hud-bottom', hudBottom ?? '#1468ff'],
  ] as const;
  for (const [name, value] of values) style.setProperty(name, String(value ?? ''));
  classList.toggle('chips', buttons === 'chip');
}

function hexToRgba(color: string, alpha: number): string {
  const value = Number.parseInt(color.replace('#', ''), 16);
  return `rgba(${value >> 16}, ${(value >> 8) & 255}, ${value & 255}, ${alpha})`;
}
