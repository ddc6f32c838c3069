// What all screens of the role-playing game share: their elements, what is open, and the small helpers they are written with.
import { translate } from '../../base/language';
import type { GamePage } from '../../gamekit/layer';
import { entryOf, type RpgDesign } from '../data/design';
import type { RpgItem } from '../data/items';
import { sound } from '../play/effects';
import type { RpgGame } from '../play/game';
import type { RpgUnit } from '../play/unit';

/** What the left window shows. */
export type LeftWindow = 'char' | 'skills' | 'quests' | 'dialog' | 'shop' | 'stash' | 'wp';

/** Whatever of them is closed has the class `hidden`. */
export interface UiShell {
  readonly game: RpgGame;
  readonly page: GamePage;
  readonly hud: HTMLElement;
  readonly leftEl: HTMLElement;
  readonly rightEl: HTMLElement;
  /** Covers the page: heroes, stories, and the end of a life. */
  readonly screen: HTMLElement;
  readonly tip: HTMLElement;
  left: LeftWindow | undefined;
  invOpen: boolean;
  mapOpen: boolean;
  /** With whom the hero talks. */
  dialogNpc: RpgUnit | undefined;
  readonly shop: ShopState;
  /** The training panel, and whether it is unfolded. */
  testEl: HTMLElement | undefined;
  testOpen: boolean;
  /** Write anew what no refresh does, as in another language: the screen, and a talk or a list of places in the left window. */
  writeScreen: (() => void) | undefined;
  writeLeft: (() => void) | undefined;
  /** Draws HUD and open windows anew, after any change. */
  refresh(): void;
  /** Fills a window, and shows it in front if it was closed. `title` and `body` are markup. */
  panel(el: HTMLElement, title: string, body: string): void;
  /** Lets a window be dragged by its header; its place is kept under the id. */
  makeWindow(el: HTMLElement, id: string): void;
  placeWindow(el: HTMLElement): void;
}

export interface ShopState {
  stock: RpgItem[];
  kind: 'shop' | 'smith' | 'food';
  /** For whom and when the stock was made. */
  stockFor: string;
  /** The rare item that a second click sells. */
  sellArmed: string;
}

/** All that a hand on a window is answered by. */
export function snd({ game }: UiShell, id: string, fallback = 'ui_select'): void {
  sound(game, id, fallback, { vol: 0.6 });
}

/** Whether fingers play, for which there are neither keys nor clicks. */
export function isTouched({ game }: UiShell): boolean {
  return game.host.device() === 'touch';
}

export type UiActions = Readonly<Record<string, () => void>>;

/** Gives each element with a `data-a` the action of that name. */
export function bind(shell: UiShell, el: HTMLElement, actions: UiActions): void {
  for (const button of el.querySelectorAll<HTMLElement>('[data-a]')) {
    const name = button.dataset.a ?? '';
    const action = Object.hasOwn(actions, name) ? actions[name] : undefined;
    if (!action) continue;
    button.addEventListener('click', event => {
      event.stopPropagation();
      snd(shell, 'ui_select');
      action();
    });
  }
}

export function setHidden(el: HTMLElement, on: boolean): void {
  el.classList.toggle('hidden', on);
}

export function isHidden(el: HTMLElement): boolean {
  return el.classList.contains('hidden');
}

/** Hands a value on only when it is another one than the last: nothing is written to the page twice. */
export function onChange<Value>(write: (value: Value) => void): (value: Value) => void {
  let last: Value | undefined;
  return value => {
    if (value === last) return;
    last = value;
    write(value);
  };
}

/** As players read it; the id of somebody whom the design doesn't know. */
export function npcName({ npcs }: RpgDesign, id: string): string {
  return translate(entryOf(npcs, id)?.name ?? id);
}

export function monsterName({ monsters }: RpgDesign, id: string): string {
  return translate(entryOf(monsters, id)?.name ?? id);
}

/** With what sets him apart from others of his kind. */
export function unitName({ champion, name }: RpgUnit): string {
  return champion ? `${translate('Campeão')} ${translate(name)}` : translate(name);
}
