// Gifts on their way to other farms. What is given is taken from the giver's farm and saved before it is sent, so that no
// reload gives it twice; and whatever comes of it is booked before it is told.
import { pageStorage } from '../../base/storage';
import { openAccountPanel } from '../account/accountPanel';
import { farmPlayer } from '../core/player';
import { farmName } from '../core/save/farmName';
import { type CloudUser, farmSources, type GiftAnswer } from '../core/save/farmSources';
import { session } from '../core/save/session';
import { farmState, type GiftOnWay } from '../core/save/state';
import { within } from '../core/save/within';
import { playSound } from '../core/sound';
import { formatNumber } from '../front/format';
import { agree } from '../front/grammar';
import { askConfirm, togglePanel } from '../front/hud';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { type FurniturePiece, furnitureOf } from '../house/furniture';
import { nameText } from './farmNames';
import {
  countTowardsWish,
  furnitureGift,
  giftDay,
  giftReward,
  isGiftResource,
  setAside,
  settleGift,
} from './giftRules';
import { giftSentKey, isGiftSent, openGiftDialog, type Receiver, receiver } from './gifts';
import { accountFarm } from './neighbourList';
import { drawNeighbours } from './neighbours';
import { changeOwnFarm } from './ownFarm';
import { noteHelp } from './ownHelp';
import { viewer } from './viewer';

type Outcome = GiftAnswer | 'lacking' | 'busy';

const patienceMs = 12_000;
const secondTryMs = 1000;

/** One gift is given at a time: a second press means nothing. */
let isGiving = false;

/** The buttons of the panel in which somebody gives. */
export function onGiftClick({ id, dataset }: HTMLElement): void {
  if (!receiver) return;
  if (id === 'giftLogin2') openGiftDialog(receiver.id, receiver.name, receiver.wish);
  else if (dataset.n !== undefined) sendGift(receiver, dataset.r, Number(dataset.n));
}

/** Gives so much of a material to a farm; without one it is a gift of affection. */
async function sendGift({ id, name, wish }: Receiver, resource: string | undefined, n: number): Promise<void> {
  togglePanel('gsP', false);
  const from = giverId(id);
  if (from === undefined) return openAccountPanel('Entre para mandar presentes.');
  const outcome = await give({ to: id, name, from, r: resource ?? '', n, day: giftDay() });
  if (outcome === 'sent') {
    if (wish && wish.r === resource) noteHelp(id, wish, n);
    // His host sees it coming; his farm hears of it at home.
    if (id === session.visitId && isGiftResource(resource)) countTowardsWish(farmState, resource, n);
    thank(name);
  } else if (outcome !== 'busy') showToast(`🎁 ${refusalText(id, nameText(name, 'o amigo'), outcome)}`);
}

/** How the farm server knows the giver; empty among accounts, and nothing where he has to sign in first. */
function giverId(id: string): string | undefined {
  const user = viewer()?.user;
  if (id.startsWith(accountFarm)) return user && '';
  // A farm that the server takes for another browser's can't give.
  if (!session.visitId && session.serverFarmId && !session.serverSaveOff) return session.serverFarmId;
  return user && accountGiver(user);
}

function accountGiver({ uid }: CloudUser): string {
  return `u-${uid.toLowerCase()}`;
}

function thank(name: string): void {
  const { x, z } = farmPlayer.o.position;
  if (!session.visitId) popText(x, 2, z, `+${giftReward}`, '#ffe14a');
  showToast(`🎁 Presente enviado para ${nameText(name, 'o amigo')}! +${giftReward} 🪙 por ser gentil`, 'gain');
  playSound('magic');
  if (!session.visitId) drawNeighbours();
}

function refusalText(id: string, name: string, outcome: Outcome): string {
  if (outcome === 'lacking') return 'Você não tem isso agora';
  if (outcome === 'unproven') return 'O servidor não reconheceu você: entre na sua conta para mandar presentes';
  const isAccount = id.startsWith(accountFarm);
  if (outcome === 'already today') {
    return isAccount && !isGiftSent(id)
      ? 'Presente recusado: publique as regras novas no Firebase (ou você já mandou hoje)'
      : `Você já mandou presente para ${name} hoje`;
  }
  return outcome === 'silent' && !isAccount ? 'Servidor de presentes indisponível' : 'Não deu para mandar agora';
}

/** Gives a piece of furniture to the account's farm that is visited, where `furnitureObstacle` sees nothing against it. */
export function sendFurnitureGift(model: string): void {
  const piece = furnitureOf(model);
  const id = session.visitId;
  const own = viewer()?.state;
  if (!piece || !id || !own) return;
  if (own.coins < piece.price) showToast(priceText(piece));
  else askConfirm(`🎁 Dar ${piece.name} por 🪙${formatNumber(piece.price)}?`, () => giveFurniture(id, piece));
}

const furnitureRefusals = {
  again: '🎁 Você já mandou um presente hoje para esta fazenda',
  failed: '🎁 Não deu para mandar agora',
};

function priceText({ price }: FurniturePiece): string {
  return `🎁 Você precisa de 🪙${formatNumber(price)}`;
}

async function giveFurniture(id: string, piece: FurniturePiece): Promise<void> {
  const r = furnitureGift(piece.model);
  const outcome = await give({ to: id, name: farmName(), from: '', r, n: 1, day: giftDay() });
  if (outcome === 'busy') return;
  if (outcome === 'sent') {
    showToast(`🎁 ${piece.name} ${agree('enviado', piece.name)}! Vai aparecer na casa da pessoa`, 'gain');
    playSound('magic');
  } else if (outcome === 'lacking') showToast(priceText(piece));
  else showToast(outcome === 'already today' ? furnitureRefusals.again : furnitureRefusals.failed);
}

async function give(gift: GiftOnWay): Promise<Outcome> {
  return (
    (await alone(async () => {
      if (!(await finishLastGift())) return 'silent';
      const kept = await changeOwnFarm(farm => setAside(farm, gift));
      if (kept === 'unchanged') return 'lacking';
      const answer = kept === 'kept' ? await sendSurely(gift) : 'silent';
      await settle(gift, answer === 'sent');
      return answer;
    })) ?? 'busy'
  );
}

/** Brings a gift to its end whose page was left before an answer came. */
export async function finishGiftOnWay(): Promise<void> {
  await alone(finishLastGift);
}

/** Nothing while another gift is on its way. */
async function alone<T>(work: () => Promise<T>): Promise<T | undefined> {
  if (isGiving) return undefined;
  isGiving = true;
  try {
    return await work();
  } finally {
    isGiving = false;
  }
}

/**
 * Sends it once more. The services take one gift a day: if they refuse this one, the first has arrived. On another day they
 * would take both, so then it is the giver's again. False while nobody answers.
 */
async function finishLastGift(): Promise<boolean> {
  const gift = (session.visitId ? session.visitorFarmState : farmState)?.giftOnWay;
  if (!gift) return true;
  const answer = gift.day === giftDay() ? await send(gift) : 'refused';
  if (answer === 'silent') return false;
  await settle(gift, answer === 'sent' || answer === 'already today');
  return true;
}

async function settle({ to }: GiftOnWay, hasArrived: boolean): Promise<void> {
  if (hasArrived) pageStorage.setItem(giftSentKey(to), '1');
  await changeOwnFarm(farm => settleGift(farm, hasArrived));
}

/**
 * Where no answer came, the gift may have arrived all the same, and a second one tells. Some browsers also end what is under
 * way when their page is about to go: then the page that comes next finds out.
 */
async function sendSurely(gift: GiftOnWay): Promise<GiftAnswer> {
  const answer = await send(gift);
  if (answer !== 'silent') return answer;
  await new Promise(resolve => setTimeout(resolve, secondTryMs));
  const second = await send(gift);
  return second === 'already today' ? 'sent' : second;
}

async function send({ to, from, r, n }: GiftOnWay): Promise<GiftAnswer> {
  const giver = viewer();
  const fromName = giver?.name ?? farmName();
  const res = r || undefined;
  const cloud = session.cloudModule;
  if (!to.startsWith(accountFarm)) {
    const isAccount = cloud && giver && from === accountGiver(giver.user);
    const idToken = isAccount ? await within(patienceMs, cloud.idToken()) : undefined;
    return (await within(patienceMs, farmSources.server.sendGift(to, { from, fromName, res, n }, idToken))) ?? 'silent';
  }
  if (!giver || !cloud) return 'silent';
  const sending = cloud.sendCloudGift(to.slice(accountFarm.length), giver.user, fromName, res, n);
  const answer = sending.then((): GiftAnswer => 'sent', cloudRefusal);
  return (await within(patienceMs, answer)) ?? 'silent';
}

/** The cloud refuses a second gift of the day, and says no more than that it does. */
function cloudRefusal(error: unknown): GiftAnswer {
  const isForbidden = error instanceof Object && 'code' in error && error.code === 'permission-denied';
  return isForbidden ? 'already today' : 'silent';
}
