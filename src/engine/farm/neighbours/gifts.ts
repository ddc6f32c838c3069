// The question what to give to a farm.
import './gifts.css';
import { isRecord, parseJson, readText } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { openAccountPanel } from '../account/accountPanel';
import { resourceIcons } from '../core/catalog/goods';
import { askWhereFarmBelongs } from '../core/save/accountFarm';
import type { CloudUser } from '../core/save/farmSources';
import { farmKey, session } from '../core/save/session';
import { farmState, type Wish } from '../core/save/state';
import { showcaseId } from '../core/save/visitedFarm';
import { leaveTabNote, readTabNote, takeTabNote } from '../core/tabNotes';
import { formatNumber } from '../front/format';
import { element, togglePanel } from '../front/hud';
import { showToast, withdrawToast } from '../front/messages';
import { nameText } from './farmNames';
import { type GiftResource, giftableAmount, giftDay, giftResources, wishText } from './giftRules';
import { accountFarm, knownWish } from './neighbourList';
import { readVisitorFarm } from './ownFarm';
import { viewer } from './viewer';

export const sentToday = '✅ Você já mandou um presente hoje. Volte amanhã!';

export interface Receiver {
  readonly id: string;
  readonly name: string;
  readonly wish?: Wish | null;
}

/** The farm for which the panel was opened last. */
export let receiver: Receiver | undefined;

/** Under this key the browser remembers that it has given to the farm today. */
export function giftSentKey(farmId: string): string {
  return farmKey(`gift-${farmId}-${giftDay()}`);
}

export function isGiftSent(farmId: string): boolean {
  return pageStorage.getItem(giftSentKey(farmId)) === '1';
}

/** Asks what to give to a farm. Who would give, but whose farm isn't in an account, is asked for that first. */
export function openGiftDialog(id: string, name: string, wish?: Wish | null): void {
  if (id === showcaseId) return;
  const giver = viewer();
  const needsAccount = session.visitId !== null || id.startsWith(accountFarm);
  const farm = needsAccount ? giver?.state : farmState;
  if (farm) {
    const choices = isGiftSent(id)
      ? [line('gsd', sentToday)]
      : [
          ...giftResources.flatMap(resource => giftButton(resource, giftableAmount(farm, resource), wish)),
          loveButton(),
          ...(wish ? [] : [line('gsh', '💡 É um por dia: se pedirem algo depois, só amanhã')]),
        ];
    showGiftPanel({ id, name, wish }, `🎁 Presente para ${nameText(name, 'o amigo')}`, choices);
    return;
  }
  leaveTabNote('gift', JSON.stringify({ id, name, wish }));
  getReadyToGive();
}

/** Asks the player for what is still missing before he can give. */
export function getReadyToGive(): void {
  const giver = viewer();
  if (giver) awaitVisitorFarm(giver.user, resumeGift);
  else openAccountPanel('Entre para mandar do que é seu e aparecer para os vizinhos.');
}

/** Whom the player wanted to give something before his farm was ready for it, perhaps on an earlier page. */
export function resumeGift(): void {
  if (!viewer()?.state) return;
  const wanted = parseJson(readTabNote('gift'));
  takeTabNote('gift');
  const id = isRecord(wanted) && readText(wanted.id);
  if (id) openGiftDialog(id, readText(wanted.name) ?? '', knownWish(wanted.wish));
}

export type Obstacle = 'no account' | 'sent today' | 'signed out' | 'own farm missing';

/** What keeps the player from giving furniture to the farm; nothing when he can. */
export function furnitureObstacle(id: string): Obstacle | undefined {
  if (!id.startsWith(accountFarm)) return 'no account';
  if (isGiftSent(id)) return 'sent today';
  const giver = viewer();
  if (!giver) return 'signed out';
  return giver.state ? undefined : 'own farm missing';
}

/** Opens the panel in which somebody gives: what the farm wishes for, and what can be done about it. */
export function showGiftPanel(farm: Receiver, title: string, answers: readonly Node[]): void {
  receiver = farm;
  element('gsT').textContent = title;
  element('gsB').replaceChildren(wishLine(farm.wish), ...answers);
  togglePanel('gsP', true);
}

/** A visitor gives from his own farm, which may not have come yet. */
export async function awaitVisitorFarm(user: CloudUser, whenRead: () => void): Promise<void> {
  const news = '🔑 Abrindo a sua fazenda…';
  showToast(news);
  const isRead = await readVisitorFarm(user);
  withdrawToast(news);
  if (session.visitorFarmState) whenRead();
  else if (isRead) askWhereFarmBelongs();
  else showToast('🔑 Não deu para abrir a sua fazenda agora: tente de novo em instantes');
}

/** What the farm wishes for, where it does. */
function wishLine(wish: Wish | null | undefined): Node | string {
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
