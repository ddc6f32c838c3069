// Gifts that have come: fetched now and then, booked and saved at once, and then handed over one after the other.
import { resourceIcons } from '../core/catalog/goods';
import { farmPlayer } from '../core/player';
import { type BoxedGift, type FarmGift, farmSources } from '../core/save/farmSources';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { earnCoins, flyResource, showCoins } from '../front/gains';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { greetFromMailbox, mailboxPlace } from '../world/sky/mailbox';
import { nameText, shownName } from './farmNames';
import { checkFriendRequests } from './friends';
import { affectionCoins, countTowardsWish, readGift } from './giftRules';
import { finishGiftOnWay } from './giving';
import { changeOwnFarm } from './ownFarm';
import { renderWishBox } from './wishes';

const firstPollSeconds = 8;
const pollSeconds = 45;
/** From one gift to the next, so that each can be read. */
const handOverSeconds = 2;
const whiteColour = '#fff';

let giftPollTimer = firstPollSeconds;
let isPolling = false;

/** What shows that a gift has come; it is the farm's already. */
const toHandOver: (() => void)[] = [];
let handOverTimer = 0;

export function pollGifts(dt: number): void {
  if (session.visitId) return;
  handOver(dt);
  giftPollTimer -= dt;
  if (giftPollTimer > 0) return;
  giftPollTimer = pollSeconds;
  if (!isPolling && !session.saveBlocked && !session.leaving) poll();
}

/** Never two at once, which would book a gift twice. */
async function poll(): Promise<void> {
  isPolling = true;
  await Promise.allSettled([finishGiftOnWay(), pollAccount(), pollServer()]);
  isPolling = false;
}

async function pollAccount(): Promise<void> {
  const { cloudModule, cloudUser, cloudSaveOn } = session;
  if (!cloudModule || !cloudUser || !cloudSaveOn || cloudModule.needsSignIn()) return;
  await cloudModule.takeGifts(cloudUser.uid, takeFromBox).catch(() => {});
  await checkFriendRequests();
}

async function pollServer(): Promise<void> {
  const { serverFarmId, serverFarmLoaded } = session;
  if (serverFarmId && serverFarmLoaded) await receiveGifts(await farmSources.server.takeGifts(serverFarmId));
}

/** A gift stays in the box until the farm that has it is kept, so it may be found there twice. */
function takeFromBox(gifts: readonly BoxedGift[]): Promise<boolean> {
  return keep(() => {
    const known = farmState.giftsTaken ?? [];
    farmState.giftsTaken = gifts.map(({ id }) => id);
    return gifts.filter(({ id }) => !known.includes(id));
  });
}

/** Books what other players have sent. */
export async function receiveGifts(gifts: readonly FarmGift[]): Promise<void> {
  if (gifts.length > 0) await keep(() => gifts);
}

/** True when the farm is kept with all of them. */
async function keep(findGifts: () => readonly FarmGift[]): Promise<boolean> {
  const keeping = changeOwnFarm(() => {
    toHandOver.push(...findGifts().map(book));
    return true;
  });
  renderWishBox();
  return (await keeping) === 'kept';
}

/** Gives what is to be shown of it. */
function book(gift: FarmGift): () => void {
  const name = nameText(gift.fromName, 'um vizinho');
  const arrival = readGift(gift);
  if (arrival.kind === 'material') {
    const { r, n } = arrival;
    farmState.res[r] += n;
    const isFulfilled = countTowardsWish(farmState, r, n);
    return () => showMaterial(name, resourceIcons[r], n, isFulfilled);
  }
  if (arrival.kind === 'furniture') {
    farmState.homeGifts ??= [];
    farmState.homeGifts.push({ n: arrival.piece.model, from: shownName(gift.fromName) });
    return () => showToast(`🎁 ${name} mandou um móvel: veja em 🏠 Casa → Presentes`, 'gain');
  }
  const coins = affectionCoins(farmState);
  earnCoins(coins);
  return () => showAffection(name, coins);
}

function handOver(dt: number): void {
  handOverTimer -= dt;
  if (handOverTimer > 0) return;
  const show = toHandOver.shift();
  if (!show) return;
  handOverTimer = handOverSeconds;
  greetFromMailbox();
  popText(mailboxPlace.x, 1.6, mailboxPlace.z, '📬', whiteColour);
  playSound('magic');
  show();
}

function showMaterial(name: string, icon: string, n: number, isFulfilled: boolean): void {
  flyResource(mailboxPlace.x, 1, mailboxPlace.z, icon, 'res', n);
  showToast(`🎁 ${name} mandou ${icon} +${n}!`, 'gain');
  if (isFulfilled) showToast(`🙋 Seu pedido de ${icon} foi atendido! Obrigado, amigos!`, 'gain');
}

function showAffection(name: string, coins: number): void {
  const { x, z } = farmPlayer.o.position;
  showCoins(x, 1.5, z, coins);
  showToast(`🎁 Presente de ${name}: +${coins} 🪙`, 'gain');
}
