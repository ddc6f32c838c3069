// Friends, and those who would like to be.
import { emptyTable } from '../../base/records';
import { openAccountPanel } from '../account/accountPanel';
import type { CloudUser, FarmCloud, FriendRequest } from '../core/save/farmSources';
import { session } from '../core/save/session';
import { type FarmState, farmState } from '../core/save/state';
import { within } from '../core/save/within';
import { askConfirm, element } from '../front/hud';
import { showToast } from '../front/messages';
import { nameText } from './farmNames';
import { awaitVisitorFarm } from './gifts';
import { accountFarm } from './neighbourList';
import type { Bond } from './neighbourRows';
import { changeOwnFarm, type Kept } from './ownFarm';
import { viewer } from './viewer';

const patienceMs = 8000;
/** A box that somebody has filled with requests is read by and by. */
const mostRequests = 50;

/** What others have sent to the player, as it was last read. */
let friendRequests: readonly FriendRequest[] = [];
/** The farms whose requests this page has told of. */
const announcedFriendReqs = new Set<string>();

/** Whose requests have their answer, though they may still be read once more. */
const answered = new Set<string>();
/** What is on its way: a second press means nothing. */
const underway = new Set<string>();

export function bondOf(id: string): Bond {
  const state = viewer()?.state;
  if (has(state?.friends, id)) return 'friend';
  return has(state?.friendSent, id) ? 'asked' : 'none';
}

/** The friends who play with an account, the latest first. */
export function friendAccounts(): string[] {
  const ids = Object.keys(viewer()?.state?.friends ?? {}).reverse();
  return ids.filter(id => id.startsWith(accountFarm)).map(id => id.slice(accountFarm.length));
}

function has(farms: FarmState['friends'] | FarmState['friendSent'], id: string): boolean {
  return farms !== undefined && Object.hasOwn(farms, id);
}

/** Asks a farm to be friends, or ends it. `onChange` is called when there is something new to show. */
export async function changeFriendship(id: string, onChange: () => void): Promise<void> {
  const asking = viewer();
  if (!asking) return openAccountPanel('Entre para pedir amizade.');
  const { user, state, name } = asking;
  const bond = bondOf(id);
  if (!state) {
    await awaitVisitorFarm(user, onChange);
  } else if (bond === 'friend') {
    askConfirm('Desfazer a amizade?', () => keepBond(farm => delete farm.friends?.[id], onChange));
  } else if (!id.startsWith(accountFarm)) {
    await keepBond(farm => befriend(farm, id), onChange);
  } else if (openRequests().some(({ from }) => accountFarm + from === id)) {
    await acceptFriend(id.slice(accountFarm.length), onChange);
  } else if (bond === 'asked') {
    showToast('🎁 Pedido enviado: esperando a pessoa aceitar');
  } else {
    const isSent = await once(id, cloud => cloud.sendFriendReq(id.slice(accountFarm.length), user, name, false));
    if (isSent) await keepBond(farm => noteRequest(farm, id), onChange);
    if (isSent) showToast('🎁 Pedido de amizade enviado! 🤝');
    else if (isSent === false) showToast('🎁 Pedido recusado: publique as regras novas no Firebase');
  }
}

/** The asker hears of it before his request goes, or he would wait for ever. */
export async function acceptFriend(from: string, onChange: () => void): Promise<void> {
  const accepting = viewer();
  if (!accepting) return;
  const { user, name } = accepting;
  const isTold = await once(accountFarm + from, cloud => cloud.sendFriendReq(from, user, name, true));
  if (isTold === false) showToast('🎁 Não deu: publique as regras novas no Firebase');
  if (!isTold) return;
  showToast('🎁 Agora vocês são amigos! ⭐');
  await keepBond(farm => befriend(farm, accountFarm + from), onChange);
  await declineFriend(from, onChange);
}

/** Takes a request off the list. Who sent it isn't told. */
export async function declineFriend(from: string, onChange: () => void): Promise<void> {
  const user = viewer()?.user;
  answered.add(from);
  onChange();
  const isGone = user && (await once(accountFarm + from, cloud => cloud.delFriendReq(user.uid, from)));
  if (isGone) return;
  answered.delete(from);
  onChange();
}

async function keepBond(change: (farm: FarmState) => boolean, onChange: () => void): Promise<void> {
  const kept = await changeOwnFarm(change);
  if (kept === 'failed' && session.visitId) showToast('🎁 Não deu para salvar agora: tente de novo em instantes');
  onChange();
}

function befriend(farm: FarmState, id: string): boolean {
  if (has(farm.friends, id)) return false;
  farm.friends ??= emptyTable();
  farm.friends[id] = 1;
  delete farm.friendSent?.[id];
  return true;
}

function noteRequest(farm: FarmState, id: string): boolean {
  farm.friendSent ??= emptyTable();
  farm.friendSent[id] = 1;
  return true;
}

/** Whether the cloud has done it; nothing while the same farm still waits for another answer. */
async function once(id: string, act: (cloud: FarmCloud) => Promise<unknown>): Promise<boolean | undefined> {
  const cloud = session.cloudModule;
  if (underway.has(id)) return undefined;
  if (!cloud) return false;
  underway.add(id);
  const isDone = await within(
    patienceMs,
    act(cloud).then(() => true),
  );
  underway.delete(id);
  return isDone ?? false;
}

/** Reads the requests for the list. Where they can't be had, those that are known stay. */
export async function readFriendRequests(): Promise<void> {
  const account = playedAccount();
  if (!account) return;
  const entries = await readEntries(account);
  if (entries) keepRequests(entries);
}

/** Takes up what others have answered and asked. Fails silently. */
export async function checkFriendRequests(): Promise<void> {
  const account = playedAccount();
  const entries = account && (await readEntries(account));
  if (!entries) return;
  const accepted = entries.filter(({ ok }) => ok);
  if (accepted.length > 0 && (await takeAnswers(accepted)) === 'failed') return;

  for (const { from, fromName, ok } of entries) {
    const id = accountFarm + from;
    if (ok || has(farmState.friends, id)) {
      account.cloud.delFriendReq(account.user.uid, from).catch(() => {});
    } else if (!announcedFriendReqs.has(id)) {
      announcedFriendReqs.add(id);
      showToast(`🎁 ${nameText(fromName, 'Um vizinho')} quer ser sua amiga: veja em Vizinhos 🤝`);
    }
  }
  keepRequests(entries);
}

/** The button to the neighbours shows that somebody waits there for an answer. */
function keepRequests(entries: readonly FriendRequest[]): void {
  friendRequests = entries;
  element('bGift').classList.toggle('calls', openRequests().length > 0);
}

/** The notice is all that tells of an answer, so it stays until the farm has it. */
function takeAnswers(accepted: readonly FriendRequest[]): Promise<Kept> {
  return changeOwnFarm(farm => {
    const news = accepted.filter(({ from }) => befriend(farm, accountFarm + from));
    for (const { fromName } of news) showToast(`🎁 ${nameText(fromName, 'Um vizinho')} aceitou sua amizade! ⭐`);
    return news.length > 0;
  });
}

/** Who asks the player to be friends, and has no answer yet. */
export function openRequests(): readonly FriendRequest[] {
  if (session.visitId) return [];
  return friendRequests.filter(
    ({ from, ok }) => !ok && !answered.has(from) && !has(farmState.friends, accountFarm + from),
  );
}

interface Account {
  readonly cloud: FarmCloud;
  readonly user: CloudUser;
}

/** Requests go to an account, so they are read where its farm is played. */
function playedAccount(): Account | undefined {
  const { cloudModule: cloud, cloudUser: user, cloudSaveOn, visitId } = session;
  return cloud && user && cloudSaveOn && !visitId ? { cloud, user } : undefined;
}

async function readEntries({ cloud, user }: Account): Promise<readonly FriendRequest[] | undefined> {
  const entries = await within(patienceMs, cloud.listFriendReqs(user.uid));
  return entries
    ?.filter(({ from }) => typeof from === 'string' && from !== '' && from !== user.uid)
    .slice(0, mostRequests);
}
