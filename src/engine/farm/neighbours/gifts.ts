// The question what to give to a farm.
import './gifts.css';
import { pageStorage } from '../../base/storage';
import { openAccountPanel } from '../account/accountPanel';
import { resourceIcons } from '../core/catalog/goods';
import type { CloudUser } from '../core/save/farmSources';
import { farmKey, session } from '../core/save/session';
import { farmState, type Wish } from '../core/save/state';
import { showcaseId } from '../core/save/visitedFarm';
import { formatNumber } from '../front/format';
import { element, togglePanel } from '../front/hud';
import { showToast } from '../front/messages';
import { nameText } from './farmNames';
import { type GiftResource, giftableAmount, giftDay, giftResources, wishText } from './giftRules';
import { accountFarm } from './neighbourList';
import { readVisitorFarm } from './ownFarm';
import { viewer } from './viewer';

/** Under this key the browser remembers that it has given to the farm today. */
export function giftSentKey(farmId: string): string {
  return farmKey(`gift-${farmId}-${giftDay()}`);
}

export function isGiftSent(farmId: string): boolean {
  return pageStorage.getItem(giftSentKey(farmId)) === '1';
}

/** Asks what to give to a farm. Who would give, but isn't signed in, is asked for that first. */
export function openGiftDialog(id: string, name: string, wish?: Wish | null): void {
  if (id === showcaseId) return;
  const giver = viewer();
  if (!giver && (session.visitId || id.startsWith(accountFarm))) {
    session.giftAfterSignIn = session.visitId !== null;
    openAccountPanel('Entre para mandar do que é seu e aparecer para os vizinhos.');
    return;
  }
  const farm = giver ? giver.state : farmState;
  if (farm) {
    const choices = isGiftSent(id)
      ? [line('gsd', '✅ Você já mandou um presente hoje. Volte amanhã!')]
      : [
          ...giftResources.flatMap(resource => giftButton(resource, giftableAmount(farm, resource), wish)),
          loveButton(),
        ];
    showGiftPanel(id, name, `🎁 Presente para ${nameText(name, 'o amigo')}`, [wishLine(wish), ...choices]);
  } else if (giver) {
    awaitVisitorFarm(giver.user, () => openGiftDialog(id, name, wish));
  }
}

/** Opens the panel in which somebody gives, with the farm that it is for. */
export function showGiftPanel(id: string, name: string, title: string, content: readonly (Node | string)[]): void {
  element('gsT').textContent = title;
  const body = element('gsB');
  body.replaceChildren(...content);
  Object.assign(body.dataset, { to: id, name });
  togglePanel('gsP', true);
}

/** A visitor gives from his own farm, which may not have come yet. */
export async function awaitVisitorFarm(user: CloudUser, whenRead: () => void): Promise<void> {
  showToast('🔑 Abrindo a sua fazenda… tente de novo em instantes');
  const isRead = await readVisitorFarm(user);
  if (session.visitorFarmState) whenRead();
  else if (isRead) tellFarmless();
}

/** The visitor is signed in, but what he has isn't in his account. */
export function tellFarmless(): void {
  showToast('🎁 Sua conta ainda não tem fazenda: volte para a sua e guarde-a na conta');
}

/** What the farm wishes for, where it does. */
export function wishLine(wish: Wish | null | undefined): Node | string {
  const text = wishText(wish);
  return text && line('gsw', text);
}

/** Gives so much of a material; none where there is nothing to give. */
export function giftButton(resource: GiftResource, n: number, wish?: Wish | null): HTMLElement[] {
  const farm = viewer()?.state ?? farmState;
  if (n < 1) return [];
  const isWished = wish?.r === resource;
  const button = makeButton(`wbtn give${isWished ? ' green' : ''}`, n);
  button.dataset.r = resource;
  const icon = line('emo', `${isWished ? '🙋 ' : ''}${resourceIcons[resource]}`, 'i');
  button.append(icon, line('', `Dar ${n}`, 'b'), line('', `(você tem ${formatNumber(farm.res[resource])})`, 'small'));
  return [button];
}

function loveButton(): HTMLElement {
  const button = makeButton('wbtn love', 0);
  button.textContent = '💌 Só um carinho (vira moedas para o amigo)';
  return button;
}

function makeButton(className: string, n: number): HTMLElement {
  const button = document.createElement('button');
  button.className = className;
  button.dataset.n = String(n);
  return button;
}

function line(className: string, text: string, tag = 'p'): HTMLElement {
  const element = document.createElement(tag);
  element.className = className;
  element.textContent = text;
  return element;
}
