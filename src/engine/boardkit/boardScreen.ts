// What lies over the scene of a board game: its HUD, the cards, and words that come and go.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import { AdBreaks } from '../gamekit/ads';
import { CardStack } from '../gamekit/cardStack';
import { bindOptions } from '../gamekit/cards';
import { pieceIconHtml } from '../gamekit/sheet';
import type { EngineHooks } from '../module';
import { type BoardFeel, BoardStage } from './boardStage';
import type { BoardConfig } from './config';
import { boardPrefs, saveBoardPrefs } from './prefs';

/** Milliseconds of the clock: a banner goes whatever the game does. */
const bannerOut = 1600;
const bannerGone = 2100;

/**
 * Cards that `board.css` lays beside the board, and the part of the picture by which it gives way to them: sidewards in a
 * wide window, upwards in an upright one.
 */
const cardsBeside: readonly (readonly [card: string, width: number, height: number])[] = [
  ['board-result', 0.17, 0.24],
  ['bg-kept', 0.13, 0.1],
];

const aside = new Vector3();

export abstract class BoardScreen extends BoardStage {
  /** What shows during a match. */
  readonly hud: HTMLElement;

  /** Ends every listener of the match. */
  protected readonly ended = new AbortController();
  protected readonly cards: CardStack;
  /** The notice of the position. */
  private told: Element | null = null;
  private readonly ads = new AdBreaks(this.host, () => this.overlay);

  constructor(cfg: BoardConfig, host: EngineHooks, feel?: BoardFeel) {
    super(cfg, host, feel);
    this.cards = new CardStack(host.uiEl, () => host.device() !== 'touch');
    this.hud = this.cards.add('board-hud kit-hud bg-hud hidden');
  }

  /** What the camera looks at; it keeps the board in sight beside a card. */
  get focus(): Vector3 {
    const beside = cardsBeside.find(([card]) => this.overlay?.classList.contains(card));
    if (!beside) return this.look;
    const [, width, height] = beside;
    this.giveWay(aside.copy(this.look), width, height);
    return aside;
  }

  /** Listens until the match is disposed of. */
  on<Type extends keyof HTMLElementEventMap>(
    target: EventTarget,
    type: Type,
    handler: (event: HTMLElementEventMap[Type]) => void,
    options: AddEventListenerOptions = {},
  ): void {
    target.addEventListener(type, handler as EventListener, { ...options, signal: this.ended.signal });
  }

  // Cards over the board.

  /** The open card, if there is one. */
  get overlay(): HTMLElement | undefined {
    return this.cards.top;
  }

  /**
   * Opens a card in the place of the one that is open. The markup is used as it is; `again` opens the card anew when the
   * language or the player's choices have changed.
   */
  openOverlay(classes: string, html: string, again?: () => void): HTMLElement {
    const card = this.cards.add(`kit-overlay ${classes}`, html);
    this.cards.open(card, undefined, again);
    return card;
  }

  /** Makes an element that is on the page the open card; `onClose` runs when it is closed, by whatever road. */
  adoptOverlay(card: HTMLElement, onClose: () => void): void {
    this.cards.open(card, onClose);
  }

  closeOverlay(): void {
    this.cards.close();
  }

  /** Leads on from the open card after a break for an ad, if the player is still there by then. */
  afterAd(next: () => void): void {
    this.ads.afterAd(next);
  }

  /** Asks over the open card, if there is one; the question and its answers are source texts. */
  confirm(question: string, onYes: () => void, yes?: string, no?: string): void {
    this.cards.ask(question, onYes, () => this.snd('ui_move'), yes, no);
  }

  /** Takes an open question back, as when the match ends behind it. */
  closeConfirm(): void {
    this.cards.closeQuestion();
  }

  /** Runs the action that a pressed element names in its `data-a`. */
  bind(root: HTMLElement, actions: Readonly<Record<string, () => void>>): void {
    for (const element of root.querySelectorAll<HTMLElement>('[data-a]')) {
      const action = actions[element.dataset.a ?? ''];
      if (!action) continue;
      element.addEventListener('click', () => {
        this.snd('ui_select');
        action();
      });
    }
  }

  /** Writes what the player chooses in the card's controls into the record. */
  bindSegs(root: HTMLElement, target: object, onChange?: () => void): void {
    bindOptions(root, target, () => {
      this.snd('ui_move');
      onChange?.();
    });
  }

  /** The picture of a figure, as markup. */
  icon(sheet: string, size?: number, shadow?: string): string {
    return pieceIconHtml(this.host.pictures, sheet, size, shadow);
  }

  /** Large words that pass over the board; both texts are shown as they are. */
  banner(text: string, sub = '', color = ''): HTMLElement {
    const element = this.cards.add('bg-banner');
    const title = Object.assign(document.createElement('b'), { textContent: text });
    title.style.color = color;
    element.append(title);
    if (sub) element.append(Object.assign(document.createElement('span'), { textContent: sub }));
    setTimeout(() => element.classList.add('out'), bannerOut);
    setTimeout(() => element.remove(), bannerGone);
    return element;
  }

  /** A notice of the position. It goes when the next one comes, or when it no longer holds. */
  tell(text: string, color: string): void {
    this.tellNothing();
    this.host.toast(text, color);
    this.told = this.host.uiEl.querySelector('.toast-item:last-child');
  }

  /** What was told of the position no longer holds. */
  tellNothing(): void {
    this.told?.remove();
    this.told = null;
  }

  /** A king has no way out: nobody has to guess why the match ends. */
  protected tellMate(): void {
    this.snd('chess_mate', 'portal');
    this.banner(translate('Xeque-mate!'), '', '#ffe27a');
  }

  /** Locks the board, so that it doesn't turn, or unlocks it. */
  toggleLock(): void {
    const lockCamera = !boardPrefs().lockCamera;
    saveBoardPrefs({ lockCamera });
    this.snd('ui_select');
    // The buttons and keys still turn it.
    const text = lockCamera ? 'Tabuleiro travado: não gira mais ao arrastar' : 'Tabuleiro destravado';
    this.host.toast(translate(text), '#ffe27a');
  }
}
