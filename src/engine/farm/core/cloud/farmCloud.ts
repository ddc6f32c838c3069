// The players' accounts: who is signed in, his farm, the public farms, and what players send each other.
import { gameConfig } from '../../../base/config';
import { download } from '../../../base/download';
import { isRecord, parseJson, readText } from '../../../base/records';
import { isRefused, pageStorage } from '../../../base/storage';
import type { CloudUser, FarmCloud, PublicFarm } from '../save/farmSources';
import { farmKey } from '../save/session';
import { leaveTabNote, readTabNote, takeTabNote } from '../tabNotes';
import { authMsg, backendError, errorCode } from './authMessages';
import type { BackendSettings } from './backend';
import type { CloudLibrary } from './cloudLibrary';
import { fetchFarmsOf, fetchPublicFarms } from './publicList';

/** So long a list of public farms counts as new: it is drawn again at every press. */
const listLifeMs = 20_000;

type Listener = (user: CloudUser | null) => void;

const listeners = new Set<Listener>();
/** Who is signed in, as the listeners know it. Until the library tells, whoever was signed in here last. */
let user: CloudUser | null = rememberedUser();
/** The accounts no longer know him, though he has never signed out. */
let isDisowned = false;
let opening: Promise<CloudLibrary> | undefined;
/** What the player does with his account just now. Nobody is told of a new account before it has its name. */
let acting: Promise<unknown> = Promise.resolve();
let list: { readonly farms: Promise<readonly PublicFarm[]>; readonly at: number } | undefined;

export const farmCloud: FarmCloud = {
  cloudOn: () => gameConfig.firebase !== undefined,
  needsSignIn: () => isDisowned,
  authMsg,

  /** Nobody waits for the library here: who isn't signed in never needs it, and who is goes by what the browser knows. */
  async startCloud(listener) {
    if (!farmCloud.cloudOn()) return false;
    listeners.add(listener);
    listener(user);
    if (user) library().catch(() => {});
    return true;
  },

  idToken: async () => (await library()).idToken(),
  signGoogle: () => act(({ signGoogle }) => signGoogle()),
  signEmail: (email, password) => act(({ signEmail }) => signEmail(email, password)),
  signUpEmail: (email, password, name) => act(({ signUpEmail }) => signUpEmail(email, password, name)),
  signOutFarm: () => act(signOut),
  resetPass: async email => (await library()).resetPass(email),

  loadCloudFarm: uid => ask(({ loadCloudFarm }) => loadCloudFarm(uid)),
  saveCloudFarm: (...farm) => ask(({ saveCloudFarm }) => saveCloudFarm(...farm)),
  deleteCloudFarm: uid => ask(({ deleteCloudFarm }) => deleteCloudFarm(uid)),
  loadPublic: uid => ask(({ loadPublic }) => loadPublic(uid)),
  savePublic: (...farm) => ask(({ savePublic }) => savePublic(...farm)),
  listPublic() {
    if (!list || Date.now() - list.at > listLifeMs) {
      const farms = fetchPublicFarms(settings());
      list = { farms, at: Date.now() };
      farms.catch(() => {
        list = undefined;
      });
    }
    return list.farms;
  },
  findPublic: async uids => fetchFarmsOf(uids, settings()),

  sendCloudGift: (...gift) => ask(({ sendCloudGift }) => sendCloudGift(...gift)),
  takeGifts: (...box) => ask(({ takeGifts }) => takeGifts(...box)),
  listFriendReqs: uid => ask(({ listFriendReqs }) => listFriendReqs(uid)),
  sendFriendReq: (...request) => ask(({ sendFriendReq }) => sendFriendReq(...request)),
  delFriendReq: (...request) => ask(({ delFriendReq }) => delFriendReq(...request)),
};

function settings(): BackendSettings {
  if (!gameConfig.firebase) throw backendError('auth/operation-not-allowed');
  return gameConfig.firebase;
}

/** Fetched once; when that fails, the next call tries again. */
function library(): Promise<CloudLibrary> {
  opening ??= openLibrary().catch(error => {
    opening = undefined;
    console.warn('nuvem indisponível', error);
    throw backendError('auth/network-request-failed');
  });
  return opening;
}

async function openLibrary(): Promise<CloudLibrary> {
  const { openLibrary: open } = await download(() => import('./cloudLibrary'));
  const opened = open(settings());
  opened.watchUser(async () => {
    await acting;
    const now = opened.currentUser();
    if (now || !rememberedUser()) tell(now);
    else disown();
  });
  return opened;
}

/**
 * Asks the store. A token that it refuses is renewed, which the library only does by the clock; and where nobody renews it,
 * the library signs the player out.
 */
async function ask<T>(call: (library: CloudLibrary) => Promise<T>): Promise<T> {
  const opened = await library();
  try {
    return await call(opened);
  } catch (error) {
    if (errorCode(error) !== 'unauthenticated') throw error;
    await opened.idToken(true);
    return call(opened);
  }
}

/** Ends when everybody knows who is signed in now. */
async function act(action: (library: CloudLibrary) => Promise<unknown>): Promise<void> {
  const opened = await library();
  const work = action(opened);
  acting = work.catch(() => {});
  await work;
  tell(opened.currentUser());
}

/** Forgets him first: by that other tabs know that he leaves by himself. */
async function signOut(library: CloudLibrary): Promise<void> {
  remember(null);
  try {
    await library.signOutFarm();
  } catch (error) {
    remember(user);
    throw error;
  }
}

/** He goes on as who he was, on the farm that his browser keeps, until he signs in again or out. */
function disown(): void {
  isDisowned = true;
  for (const listener of listeners) listener(user);
}

function tell(now: CloudUser | null): void {
  if (!isDisowned && JSON.stringify(now) === JSON.stringify(user)) return;
  isDisowned = false;
  user = now;
  remember(user);
  for (const listener of listeners) listener(user);
}

function remember(known: CloudUser | null): void {
  const text = JSON.stringify(known);
  takeTabNote('signed-in');
  if (known) pageStorage.setItem(userKey(), text);
  else pageStorage.removeItem(userKey());
  if (known && isRefused(userKey())) leaveTabNote('signed-in', text);
}

function rememberedUser(): CloudUser | null {
  const stored = parseJson(pageStorage.getItem(userKey()) ?? readTabNote('signed-in'));
  const uid = isRecord(stored) ? readText(stored.uid) : undefined;
  if (!isRecord(stored) || !uid) return null;
  return { uid, name: readText(stored.name) ?? '', email: readText(stored.email) ?? '' };
}

function userKey(): string {
  return farmKey('signed-in');
}
