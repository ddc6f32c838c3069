// Asks a visitor once whether he helps with what the farm wishes for.
import { farmName } from '../core/save/farmName';
import { session } from '../core/save/session';
import { type FarmState, farmState, type Wish } from '../core/save/state';
import { showcaseId } from '../core/save/visitedFarm';
import { formatNumber } from '../front/format';
import { isPanelOpen } from '../front/hud';
import { neighbourName } from './farmNames';
import { giftableAmount, giftIcon, isGiftResource } from './giftRules';
import { isGiftSent, showGiftPanel } from './gifts';
import { knownWish } from './neighbourList';
import { viewer } from './viewer';
import { isVisitorKnown } from './visitorCloud';

/** He looks around first. */
const secondsToArrive = 4;

/**
 * Runs on while a panel is open, so the question comes as soon as that panel is closed, if the
 * four seconds are over by then.
 */
let wishPromptTimer = 0;
/**
 * Turns true once and is not set back here, so one page asks at most once.
 */
let wishPromptShown = false;

export function tickWishPrompt(dt: number): void {
  const { visitId } = session;
  if (wishPromptShown || !visitId || visitId === showcaseId || !farmState.wish) return;
  wishPromptTimer += dt;
  if (wishPromptTimer <= secondsToArrive || isPanelOpen()) return;
  const giver = viewer();
  // What he could give isn't known before his own farm has been read.
  if (giver ? !giver.state : !isVisitorKnown) return;
  // Set before the wish is looked at, so one that can't be answered or already was ends the
  // asking, too.
  wishPromptShown = true;
  const wish = knownWish(farmState.wish);
  if (!wish || isGiftSent(visitId)) return;
  const answers = giver?.state ? helpWith(wish, giver.state) : signInFirst();
  const notNow = makeButton('wbtn', 'Agora não', { close: 'gsP' });
  const name = farmName();
  showGiftPanel({ id: visitId, name, wish }, `🙋 ${neighbourName(visitId, name)} precisa de ajuda`, [
    ...answers,
    notNow,
  ]);
}

/**
 * He gives no more than he can spare and no more than is lacking. With n 30 and got 12.5, 17.5 are
 * lacking and 18 are offered; if he can spare 7, it is 7. Nothing to spare gives a line without a
 * button.
 */
function helpWith({ r, n, got }: Wish, own: FarmState): HTMLElement[] {
  if (!isGiftResource(r)) return [];
  const icon = giftIcon(r);
  const amount = Math.min(giftableAmount(own, r), Math.ceil(n - got));
  if (amount <= 0) return [line(`Você não tem ${icon} agora.`)];
  const text = `${icon} Dar ${amount} dos meus (tenho ${formatNumber(own.res[r])})`;
  // The button carries the resource and the amount as data, and nothing is given here.
  return [makeButton('wbtn green', text, { r, n: String(amount) })];
}

/**
 * For a visitor who isn't signed in: his stock is unknown, so no amount is named.
 */
function signInFirst(): HTMLElement[] {
  const signIn = makeButton('wbtn green', '🔑 Entrar', {});
  signIn.id = 'giftLogin2';
  return [line('Entre na sua conta para ajudar.'), signIn];
}

function line(text: string): HTMLElement {
  const element = document.createElement('p');
  element.textContent = text;
  return element;
}

function makeButton(className: string, text: string, data: Readonly<Record<string, string>>): HTMLElement {
  const button = document.createElement('button');
  button.className = className;
  button.textContent = text;
  Object.assign(button.dataset, data);
  return button;
}
