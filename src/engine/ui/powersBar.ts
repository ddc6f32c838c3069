// The player's tools at the edge of the picture, the shop, and the list of his powers. It shows and reports: what there
// is, what it costs and what a purchase does is decided elsewhere.
import type { Kit } from '../adventure/arms/arms';
import type { ToolSlot } from '../adventure/arms/kits';
import { escapeHtml } from '../base/html';
import { currentLanguage } from '../base/language';
import { layer } from './markup';
import { chooseOnce } from './menuKeys';
import { PanelFocus } from './panelFocus';
import './powersBar.css';
import { actionGlyph, artUrl, glyphDevice, richPlainText, richUiText, uiText } from './uiText';

/** Something that is for sale. Names and descriptions are source texts, icons keys of pictures. */
export interface ShopCard {
  /** What the purchase is called by. */
  readonly id: string;
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
  readonly price: number;
  readonly owned: boolean;
  /** Why it can't be bought yet. */
  readonly locked?: string;
}

export interface PowerCard {
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
  /** A level, a share or a number, shown as it is. */
  readonly tag?: string;
}

/** The shop after a purchase. */
export interface Purchase {
  readonly items: readonly ShopCard[];
  readonly coins: number;
}

/** Shown for a picture that there isn't. */
const usualIcon = 'icon_gear';

/** The water gauge moves in steps of this part. */
const gaugeSteps = 20;

export class PowersBar {
  readonly bar = layer('pw-bar hidden');
  /** What the bar shows by now. */
  private shown = '';
  private modal: HTMLElement | undefined;
  private onClose: (() => void) | undefined;
  private readonly focus = new PanelFocus('.pw-card', '.pw-close');

  /** `onSelect` is told the tool that was pressed, `onList` that the player wants to see his powers. */
  constructor(
    readonly parent: HTMLElement,
    readonly onSelect: (kit: Kit) => void,
    readonly onList: () => void = () => {},
  ) {
    this.bar.addEventListener('pointerdown', event => this.press(event));
    parent.append(this.bar);
  }

  /** The shop or the list of powers is open. */
  get open(): boolean {
    return this.modal !== undefined;
  }

  /** Shows the tools; cheap enough for every frame. `water` is the fill of the water pack, from 0 to 1. */
  hotbar(slots: readonly ToolSlot[], selected: Kit, water: number | undefined, visible: boolean): void {
    const { bar } = this;
    const isShown = visible && slots.length > 0;
    if (isShown === bar.classList.contains('hidden')) bar.classList.toggle('hidden', !isShown);
    if (!isShown) return;
    const level = water === undefined ? '' : Math.round(water * gaugeSteps);
    let signature = `${selected} ${level} ${currentLanguage()} ${actionGlyph('attack')}`;
    for (const { icon, id } of slots) signature += ` ${id} ${icon}`;
    if (signature === this.shown) return;
    this.shown = signature;
    bar.innerHTML = barHtml(slots, selected, water);
  }

  /** Lets a tool hop that the player should take: it needs no words. */
  point(kit: Kit): void {
    const slot = this.bar.querySelector(`[data-tool="${kit}"]`);
    slot?.animate({ transform: ['none', 'translateY(-35%)', 'none'] }, { duration: 400, iterations: 5 });
  }

  /** Closes the open screen, and tells nobody. */
  close(): void {
    this.modal?.remove();
    this.modal = this.onClose = undefined;
  }

  /** Closes the open screen as the player does. */
  back(): void {
    const { onClose } = this;
    this.close();
    onClose?.();
  }

  /** Moves the focus among what the open screen shows; false when there is nothing in that direction. */
  move(right: number, down: number): boolean {
    return this.modal !== undefined && this.focus.move(this.modal, right, down);
  }

  /** Moves the focus on, and from the last to the first. */
  next(): void {
    if (this.modal) this.focus.next(this.modal);
  }

  /** Presses what has the focus. */
  confirm(): void {
    if (this.modal) this.focus.press(this.modal);
  }

  /** Sells: `buy` is told the id of a card, and gives what the shop is afterwards, or nothing when it refuses. */
  shop(
    title: string,
    subtitle: string,
    coins: number,
    stars: number,
    cards: readonly ShopCard[],
    buy: (id: string) => Purchase | undefined,
    onClose: () => void,
  ): void {
    const html = (items: readonly ShopCard[], purse: number): string => `<h2>${uiText(title)}</h2>
      <p class="pw-sub">${uiText(subtitle)}</p>
      <div class="pw-wallet"><span>● ${purse} ${uiText(purse === 1 ? 'moeda' : 'moedas')}</span><span>★ ${stars} ${uiText(stars === 1 ? 'estrela' : 'estrelas')}</span></div>
      <div class="pw-grid">${items.map(card => shopCardHtml(card, purse)).join('')}</div>`;
    const modal = this.openPanel(html(cards, coins), onClose);
    modal.addEventListener('click', event => {
      const id = pressedButton(event)?.dataset.id;
      const result = id === undefined ? undefined : buy(id);
      if (result) this.fill(modal, html(result.items, result.coins));
    });
  }

  /** Lists what the player owns. */
  powers(cards: readonly PowerCard[], onClose: () => void): void {
    const list = cards.length > 0 ? `<div class="pw-grid">${cards.map(powerCardHtml).join('')}</div>` : '';
    this.openPanel(
      `<h2>${uiText('Poderes')}</h2>
      <p class="pw-sub">${uiText('Tudo o que a Tiri já conseguiu. Compre mais com o Grande Castor Andante.')}</p>
      ${list || `<p class="pw-none">${uiText('Ainda nada. Fale com os moradores!')}</p>`}`,
      onClose,
    );
  }

  private openPanel(html: string, onClose: () => void): HTMLElement {
    this.close();
    const modal = layer('pw-modal');
    modal.innerHTML = '<div class="pw-panel"></div>';
    this.modal = modal;
    this.onClose = onClose;
    this.focus.reset();
    this.fill(modal, html);
    chooseOnce(modal, 'button');
    ignoreStrayClicks(modal);
    modal.addEventListener('click', event => {
      if (pressedButton(event)?.matches('.pw-close')) this.back();
    });
    this.parent.append(modal);
    return modal;
  }

  private fill(modal: HTMLElement, html: string): void {
    const panel = modal.firstElementChild;
    if (!panel) return;
    const { scrollTop } = panel;
    panel.innerHTML = `${html}<button type="button" class="pw-close">${uiText('Fechar')}<span> ${richPlainText('[@back]')}</span></button>`;
    panel.scrollTop = scrollTop;
    this.focus.show(modal);
  }

  private press(event: PointerEvent): void {
    const slot = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-tool], .pw-list') : null;
    if (!slot) return;
    // It is neither a press on the world behind, nor does it take the keys away from the game.
    event.stopPropagation();
    event.preventDefault();
    const { tool } = slot.dataset;
    if (tool === undefined) this.onList();
    else this.onSelect(tool as Kit);
  }
}

function barHtml(slots: readonly ToolSlot[], selected: Kit, water: number | undefined): string {
  const current = slots.find(({ id }) => id === selected);
  return `${current ? tipHtml(current) : ''}
    ${slots.map(slot => slotHtml(slot, slot === current)).join('')}
    ${water === undefined ? '' : gaugeHtml(water)}
    <div class="pw-list" title="${uiText('Poderes')}">${iconHtml('icon_bag')}<small>I</small></div>`;
}

/** What is in the hand, and how to use it and to change it: on touch devices, both show without words. */
function tipHtml({ name }: ToolSlot): string {
  if (glyphDevice === 'touch') return `<div class="pw-tip">${uiText(name)}</div>`;
  return `<div class="pw-tip">${richPlainText('[@attack]')} ${uiText(name)}<span> · ${richUiText('[@tool] troca')}</span></div>`;
}

function slotHtml({ icon, id, key, name }: ToolSlot, on: boolean): string {
  return `<div class="pw-slot${on ? ' on' : ''}" data-tool="${id}" title="${uiText(name)}">
    ${iconHtml(icon)}<small>${escapeHtml(key)}</small></div>`;
}

function gaugeHtml(water: number): string {
  return `<div class="pw-water" title="${uiText('Água')}"><i style="--fill: ${Math.round(100 * water)}%"></i></div>`;
}

function shopCardHtml(card: ShopCard, coins: number): string {
  const { id, locked, owned, price } = card;
  if (owned) return cardHtml(card, true, `<span class="pw-tag">✓ ${uiText('Seu')}</span>`);
  if (locked) return cardHtml(card, false, `<button type="button" disabled>🔒 ${uiText(locked)}</button>`);
  const disabled = coins < price ? ' disabled' : '';
  return cardHtml(card, false, `<button type="button" data-id="${escapeHtml(id)}"${disabled}>● ${price}</button>`);
}

function powerCardHtml(card: PowerCard): string {
  return cardHtml(card, true, card.tag ? `<span class="pw-tag">${escapeHtml(card.tag)}</span>` : '');
}

function cardHtml({ desc, icon, name }: PowerCard, owned: boolean, foot: string): string {
  return `<div class="pw-card${owned ? ' owned' : ''}">${iconHtml(icon)}
    <b>${uiText(name)}</b><p>${richUiText(desc)}</p>${foot}</div>`;
}

function iconHtml(key: string): string {
  return `<img src="${escapeHtml(artUrl(key) || artUrl(usualIcon))}" alt="" draggable="false">`;
}

function pressedButton({ target }: Event): HTMLButtonElement | null {
  return target instanceof Element ? target.closest('button') : null;
}

/**
 * A tap that ended a talk, or opened the screen, may arrive as a click on what has appeared under the finger, and the
 * second click of two quick ones on what the first has bought: neither was meant.
 */
function ignoreStrayClicks(modal: HTMLElement): void {
  let pressed: EventTarget | null = null;
  modal.addEventListener('pointerdown', event => {
    pressed = pressedButton(event);
  });
  const sort = (event: MouseEvent): void => {
    const byPointer = event.detail > 0;
    if (byPointer && (event.detail > 1 || pressedButton(event) !== pressed)) event.stopPropagation();
  };
  modal.addEventListener('click', sort, { capture: true });
}
