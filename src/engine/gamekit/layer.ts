// The page of a game that covers the engine's picture: it lies over that picture and under the engine's menus.
import { onLanguageChange } from '../base/language';
import type { EngineHooks } from '../module';
import { CardStack } from './cardStack';
import { bindActions, type CardActions } from './cards';

export interface GamePage {
  readonly el: HTMLElement;
  /** Ends all that was begun for the page, when it closes. */
  readonly signal: AbortSignal;
  /** Hides the page, and shows it again. */
  setShown(on: boolean): void;
  close(): void;
}

/** A page with a canvas, what stands over it during play, and cards. */
export interface GameLayer extends GamePage {
  readonly canvas: HTMLCanvasElement;
  /** A button in it with `data-act="pause"` pauses the engine. */
  readonly hud: HTMLElement;
  readonly cards: CardStack;
  /**
   * Says what shows, for the game's styles: `<code>-<look>` is a class of the layer from now on. Under the look `cover`,
   * behind the engine's title, nothing of the game can be pressed, and cards and HUD are gone.
   */
  show(look: string): void;
  /** One of the engine's menus covers the game. May be called in every frame. */
  dim(on: boolean): void;
  /** Opens a card in the place of the last one. The markup is used as it is; `again` opens the card anew in another language. */
  openCard(html: string, actions: CardActions, again?: () => void): HTMLElement;
}

/** Opens an empty page. While it shows, the body has `bodyClass`; while it is open, the platform may show its banner. */
export function openPage(host: EngineHooks, pageClass: string, bodyClass: string): GamePage {
  const el = Object.assign(document.createElement('div'), { className: pageClass });
  const ended = new AbortController();
  const setShown = (on: boolean): void => {
    el.hidden = !on;
    document.body.classList.toggle(bodyClass, on);
  };
  const close = (): void => {
    host.banner(false);
    ended.abort();
    setShown(false);
    el.remove();
  };
  if (host.uiEl.parentElement) host.uiEl.before(el);
  else document.body.append(el);
  setShown(true);
  host.banner(true);
  return { el, signal: ended.signal, setShown, close };
}

/** Opens the layer of a game on a canvas. All its classes begin with the game's `code`, like `m3-ui` and `m3-canvas`. */
export function openLayer(host: EngineHooks, code: string): GameLayer {
  const page = openPage(host, '', `${code}-game`);
  const { el, signal } = page;
  const canvas = Object.assign(document.createElement('canvas'), { className: `${code}-canvas` });
  const hud = Object.assign(document.createElement('div'), { className: `${code}-hud` });
  const cards = new CardStack(el, () => host.device() !== 'touch', 'game');
  el.append(canvas, hud);
  bindActions(hud, { pause: () => host.pause() });
  onLanguageChange(() => cards.renew(), signal);

  const show = (look: string): void => {
    const isCover = look === 'cover';
    el.className = `kit-layer ${code}-ui ${code}-${look}`;
    el.inert = isCover;
    hud.hidden = isCover;
    if (isCover) cards.close();
  };
  const openCard: GameLayer['openCard'] = (html, actions, again) => {
    const card = cards.add(`${code}-card g-veil`, html);
    bindActions(card, actions);
    cards.open(card, undefined, again);
    return card;
  };
  show('cover');
  const dim = (on: boolean): void => {
    el.classList.toggle(`${code}-dim`, on);
  };
  return { ...page, canvas, hud, cards, show, dim, openCard };
}
