// The page of a game, over the engine's picture, which it covers or shows, and under the engine's menus.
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

/** A page with what stands over the picture during play, and cards. */
export interface HudLayer extends GamePage {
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

/** One whose picture is a canvas of the game's own. */
export interface GameLayer extends HudLayer {
  readonly canvas: HTMLCanvasElement;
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
  const layer = buildLayer(host, code, 'kit-layer');
  const canvas = Object.assign(document.createElement('canvas'), { className: `${code}-canvas` });
  layer.el.prepend(canvas);
  return { ...layer, canvas };
}

/**
 * Opens the layer of a game that the engine draws, as in 3D. What is pressed beside its buttons and cards goes through to
 * the engine's canvas, `host.dom`.
 */
export function openHud(host: EngineHooks, code: string): HudLayer {
  return buildLayer(host, code, 'kit-layer kit-clear');
}

function buildLayer(host: EngineHooks, code: string, classes: string): HudLayer {
  const page = openPage(host, '', `${code}-game`);
  const { el, signal } = page;
  const hud = Object.assign(document.createElement('div'), { className: `${code}-hud` });
  const cards = new CardStack(el, () => host.device() !== 'touch', 'game');
  el.append(hud);
  bindActions(hud, { pause: () => host.pause() });
  onLanguageChange(() => cards.renew(), signal);

  const show = (look: string): void => {
    const isCover = look === 'cover';
    el.className = `${classes} ${code}-ui ${code}-${look}`;
    el.inert = isCover;
    hud.hidden = isCover;
    if (isCover) cards.close();
  };
  const openCard: HudLayer['openCard'] = (html, actions, again) => {
    const card = cards.add(`${code}-card g-veil`, html);
    bindActions(card, actions);
    cards.open(card, undefined, again);
    return card;
  };
  show('cover');
  const dim = (on: boolean): void => {
    el.classList.toggle(`${code}-dim`, on);
  };
  return { ...page, hud, cards, show, dim, openCard };
}
