// The players' accounts: who is signed in, his farm, the public farms, and what players send each other.
import { gameConfig } from '../../../base/config';
import { download } from '../../../base/download';
import { isRecord, parseJson, readText } from '../../../base/records';
import { pageStorage } from '../../../base/storage';
import type { CloudUser, FarmCloud, PublicFarm } from '../save/farmSources';
import { farmKey } from '../save/session';
import { authMsg, backendError } from './authMessages';
import type { BackendSettings } from './backend';
import type { CloudLibrary } from './cloudLibrary';
import { fetchFarmsOf, fetchPublicFarms } from './publicList';

/** So long a list of public farms counts as new: it is drawn again at every press. */
const listLifeMs = 20_000;

type Listener = (user: CloudUser | null) => void;

const listeners = new Set<Listener>();
/** Who is signed in, as the listeners know it. Until the library tells, whoever was signed in here last. */
let user: CloudUser | null = rememberedUser();
let opening: Promise<CloudLibrary> | undefined;
/** What the player does with his account just now. Nobody is told of a new account before it has its name. */
let acting: Promise<unknown> = Promise.resolve();
let list: { readonly farms: Promise<readonly PublicFarm[]>; readonly at: number } | undefined;

export const farmCloud: FarmCloud = {
  cloudOn: () => gameConfig.firebase !== undefined,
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
  signOutFarm: () => act(({ signOutFarm }) => signOutFarm()),
  resetPass: async email => (await library()).resetPass(email),

  loadCloudFarm: async uid => (await library()).loadCloudFarm(uid),
  saveCloudFarm: async (...farm) => (await library()).saveCloudFarm(...farm),
  deleteCloudFarm: async uid => (await library()).deleteCloudFarm(uid),
  loadPublic: async uid => (await library()).loadPublic(uid),
  savePublic: async (...farm) => (await library()).savePublic(...farm),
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

  sendCloudGift: async (...gift) => (await library()).sendCloudGift(...gift),
  takeGifts: async (...box) => (await library()).takeGifts(...box),
  listFriendReqs: async uid => (await library()).listFriendReqs(uid),
  sendFriendReq: async (...request) => (await library()).sendFriendReq(...request),
  delFriendReq: async (...request) => (await library()).delFriendReq(...request),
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
    tell(opened.currentUser());
  });
  return opened;
}

/** Ends when everybody knows who is signed in now. */
async function act(action: (library: CloudLibrary) => Promise<unknown>): Promise<void> {
  const opened = await library();
  const work = action(opened);
  acting = work.catch(() => {});
  await work;
  tell(opened.currentUser());
}

function tell(now: CloudUser | null): void {
  if (JSON.stringify(now) === JSON.stringify(user)) return;
  user = now;
  if (user) pageStorage.setItem(userKey(), JSON.stringify(user));
  else pageStorage.removeItem(userKey());
  for (const listener of listeners) listener(user);
}

function rememberedUser(): CloudUser | null {
  const stored = parseJson(pageStorage.getItem(userKey()));
  const uid = isRecord(stored) ? readText(stored.uid) : undefined;
  if (!isRecord(stored) || !uid) return null;
  return { uid, name: readText(stored.name) ?? '', email: readText(stored.email) ?? '' };
}

function userKey(): string {
  return farmKey('signed-in');
}
