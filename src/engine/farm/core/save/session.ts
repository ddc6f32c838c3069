// Which farm this page plays, and how far its copies elsewhere may be trusted. Nothing of it is saved.
import { gameConfig } from '../../../base/config';
import { pageQuery } from '../../../base/query';
import { type BridgeStorage, pageStorage } from '../../../base/storage';
import { farmHooks } from '../farmHooks';
import type { CloudUser, FarmCloud } from './farmSources';
import type { FarmState } from './state';

export interface FarmSession {
  /** The farm that is visited: somebody else's. */
  visitId: string | null;
  demoId: string | null;
  /** The farm's id on the farm server. */
  serverFarmId: string | null;
  localSaveKey: string;
  /** Takes the place of `localSaveKey` for an account's farm and for a guest's; else empty. */
  accountSaveKey: string;
  /** The account that the farm server names as the owner; empty where nobody is. */
  farmOwnerEmail: string;

  loadDone: boolean;

  /** A newer copy was found elsewhere: nothing is saved before the page has loaded anew. */
  saveBlocked: boolean;
  /** The page is on its way to another or a new farm, whose copies must not be written over. */
  leaving: boolean;

  serverFarmLoaded: boolean;
  /** The revision last seen on the farm server. */
  serverRev: number;
  serverSaveOff: boolean;
  /** The farm server hasn't taken what it was sent last. */
  serverFails: boolean;

  cloudModule: FarmCloud | null;
  /** The cloud answered in time for the load. */
  cloudReady: boolean;
  cloudUser: CloudUser | null;
  /** The farm is the signed-in user's own. */
  cloudSaveOn: boolean;
  /** The cloud told what it keeps for the user, so that a write can't lose an unseen copy. */
  cloudCopyLoaded: boolean;
  /** The cloud hasn't taken what it was sent last. */
  cloudFails: boolean;
  /** The player has two farms, this one and that, and says with which his account goes on. */
  otherFarm: FarmState | null;

  /** Who visits, when he is signed in. */
  visitorUser: CloudUser | null;
  /** The visitor's own farm, out of his account. */
  visitorFarmState: FarmState | null;
}

export const session: FarmSession = {
  visitId: null,
  demoId: null,
  serverFarmId: null,
  localSaveKey: farmKey('proto-v6'),
  accountSaveKey: '',
  farmOwnerEmail: '',
  loadDone: false,
  saveBlocked: false,
  leaving: false,
  serverFarmLoaded: false,
  serverRev: 0,
  serverSaveOff: false,
  serverFails: false,
  cloudModule: null,
  cloudReady: false,
  cloudUser: null,
  cloudSaveOn: false,
  cloudCopyLoaded: false,
  cloudFails: false,
  otherFarm: null,
  visitorUser: null,
  visitorFarmState: null,
};

/** Reads the page's address: a visit goes before a demo, and a demo before a farm of the farm server. */
export function chooseFarm(): void {
  const query = pageQuery();
  session.visitId = query.get('visit') || null;
  session.demoId = query.get('demo') || null;
  session.serverFarmId = isOwnFarm() ? query.get('farm') || pageStorage.getItem(farmKey('current')) || null : null;
  session.localSaveKey = chooseSaveKey();
}

function chooseSaveKey(): string {
  if (session.visitId) return farmKey('visit');
  if (session.demoId) return farmKey(`demo-${session.demoId}`);
  if (session.serverFarmId) return serverCopyKey(session.serverFarmId);
  return pageStorage.getItem(guestSaveKey()) ? guestSaveKey() : legacySaveKey();
}

/** Neither somebody else's farm nor one for showing things: what is played on it is to last. */
export function isOwnFarm(): boolean {
  return !session.visitId && !session.demoId;
}

/** Whoever is signed in, on his own farm or on a visit. */
export function signedIn(): CloudUser | null {
  return session.cloudModule?.needsSignIn() ? null : (session.visitorUser ?? session.cloudUser);
}

/** The farm server or the player's account keeps the farm too. */
export function isKeptOnline(): boolean {
  return isOnServer() || (session.cloudSaveOn && session.cloudCopyLoaded);
}

/** What is played now is safe there: none of them has failed to take it. */
export function isSafeOnline(): boolean {
  return (isOnServer() && !session.serverFails) || isInAccount();
}

function isOnServer(): boolean {
  const { serverFarmId, serverFarmLoaded, serverSaveOff } = session;
  return serverFarmId !== null && serverFarmLoaded && !serverSaveOff;
}

/** The player's account has the farm, but for the last moments. */
export function isInAccount(): boolean {
  const { cloudCopyLoaded, cloudFails, cloudModule, cloudSaveOn } = session;
  return cloudSaveOn && cloudCopyLoaded && !cloudFails && !cloudModule?.needsSignIn();
}

/** Where the browser keeps the farm that is played. */
export function saveKey(): string {
  return session.accountSaveKey || session.localSaveKey;
}

/** The browser's own farm, which no farm server knows. */
export function legacySaveKey(): string {
  return farmKey('proto-v6');
}

/** Where it keeps a farm that the farm server knows by this id. */
export function serverCopyKey(id: string): string {
  return farmKey(`farm-${id}`);
}

/** Where it keeps what is played without an account, after an account has taken its farm. */
export function guestSaveKey(): string {
  return farmKey('guest');
}

/** The farm's copy in the host's own store. */
export const storeSaveKey = 'lunavis-farm-save';

/** The host's store, which has one place only: it is for the browser's own farm. */
export function hostStore(): BridgeStorage | undefined {
  return saveKey() === legacySaveKey() ? farmHooks.store : undefined;
}

/** The farm's keys in the page's storage begin with the game's id. */
export function farmKey(name: string): string {
  return `${gameConfig.id}-${name}`;
}

/** Loads the page anew, at the address with this query when one is given. Nothing of this page is saved any more. */
export function openPage(query?: string): void {
  session.leaving = true;
  if (query === undefined) location.reload();
  else location.assign(`${location.pathname}?${query}`);
}
