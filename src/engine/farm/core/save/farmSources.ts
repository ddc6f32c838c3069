// Where copies of a farm come from besides the browser: the farm server, the players' accounts, the built-in showcase.
import { farmCloud } from '../cloud/farmCloud';
import { farmServer } from './farmServer';
import type { FarmState, Wish } from './state';

/** A farm as a source hands it over. Its state is foreign: only `adoptState` makes a farm of it. */
export interface StoredFarm {
  readonly name: string;
  readonly state: unknown;
}

export interface ServerFarm extends StoredFarm {
  /** The e-mail of the account that the farm belongs to; empty where it belongs to nobody. */
  readonly owner: string;
  readonly rev: number;
}

/** A farm in the server's list. */
export interface ServerFarmEntry {
  readonly id: string;
  readonly name: string;
  readonly coins: number;
  readonly zones: number;
  readonly helpers: number;
  /** Milliseconds since the epoch. */
  readonly updated: number;
  /** The stored copy is incomplete. */
  readonly partial: boolean;
  /** The farm belongs to an account. */
  readonly owned: boolean;
  /** This browser may not write it. */
  readonly foreign: boolean;
  readonly wish?: Wish;
}

/** What one farm sends to another. */
export interface GiftPost {
  /** The giver's farm on the server, or `u-` and the id of his account. */
  readonly from: string;
  readonly fromName: string;
  /** Absent for a gift of affection, whose `n` is 0. */
  readonly res?: string;
  readonly n: number;
}

/** A gift as it arrives. Somebody else wrote it: only `receiveGifts` makes goods of it. */
export interface FarmGift {
  readonly fromName?: unknown;
  readonly res?: unknown;
  readonly n?: unknown;
}

/** A gift in an account's box. */
export interface BoxedGift extends FarmGift {
  readonly id: string;
}

export type GiftAnswer =
  | 'sent'
  | 'already today'
  /** The farm server doesn't know the giver: a farm has to be this browser's, and an account proven. */
  | 'unproven'
  | 'refused'
  | 'silent';

export type ServerRead =
  | { readonly kind: 'farm'; readonly farm: ServerFarm }
  /** The server answered that it has no such farm. */
  | { readonly kind: 'unknown' }
  | { readonly kind: 'silent' };

export type ServerWrite =
  | { readonly kind: 'stored'; readonly rev: number }
  /** The server keeps another copy, which was not replaced. */
  | { readonly kind: 'conflict'; readonly state: unknown; readonly rev: number }
  /** The farm is another browser's: this one may not write it. */
  | { readonly kind: 'foreign' }
  | { readonly kind: 'refused' }
  | { readonly kind: 'silent' };

/** What a write carries beside the farm's id. */
export interface FarmWrite {
  readonly name: string;
  readonly owner?: string;
  /** The revision that the write builds on. */
  readonly base?: number;
  /** Replaces the server's copy whatever its revision is. */
  readonly force?: boolean;
  /** The farm begins anew. */
  readonly reset?: boolean;
  readonly state: FarmState;
}

export interface FarmServer {
  /** Undefined where no farm server answers. */
  list(): Promise<readonly ServerFarmEntry[] | undefined>;
  read(id: string): Promise<ServerRead>;
  /** `idToken` proves that the write's `owner` is who he says: an account that takes the farm names itself so. */
  write(id: string, farm: FarmWrite, idToken?: string): Promise<ServerWrite>;
  /** `idToken` proves the account that gives; a farm is proven by its browser. */
  sendGift(farmId: string, gift: GiftPost, idToken?: string): Promise<GiftAnswer>;
  /** The gifts that wait for the farm; each is given out once. */
  takeGifts(farmId: string): Promise<readonly FarmGift[]>;
}

export interface CloudUser {
  readonly uid: string;
  readonly name: string;
  readonly email: string;
}

/** Somebody else's farm as the cloud lists it. */
export interface PublicFarm {
  readonly uid: string;
  readonly name: string;
  readonly owner: string;
  readonly coins: number;
  readonly zones: number;
  readonly helpers: number;
  readonly at: number;
  readonly wish: Wish | null;
}

export interface FriendRequest {
  readonly from: string;
  readonly fromName: string;
  /** The sender has accepted; else he asks. */
  readonly ok: boolean;
}

/** The players' accounts. Calls fail with the backend's error, except where it says otherwise. */
export interface FarmCloud {
  cloudOn(): boolean;
  /** Tells the listener who is signed in, now and at each change. False where the cloud can't be had; never fails. */
  startCloud(listener: (user: CloudUser | null) => void): Promise<boolean>;
  /** Whoever counts as signed in has to sign in again before anything of his is taken or given. */
  needsSignIn(): boolean;
  loadCloudFarm(uid: string): Promise<StoredFarm | null>;
  saveCloudFarm(user: CloudUser, name: string, state: FarmState, progress: number): Promise<unknown>;
  loadPublic(uid: string): Promise<StoredFarm | null>;
  savePublic(user: CloudUser, name: string, state: FarmState): Promise<unknown>;
  deleteCloudFarm(uid: string): Promise<unknown>;
  /** The newest 40, newest first. */
  listPublic(): Promise<readonly PublicFarm[]>;
  /** Those of these accounts that have a farm, 40 at most. */
  findPublic(uids: readonly string[]): Promise<readonly PublicFarm[]>;

  /** What the player is told of a failed call. */
  authMsg(error: unknown): string;
  signGoogle(): Promise<unknown>;
  signEmail(email: string, password: string): Promise<unknown>;
  signUpEmail(email: string, password: string, name: string): Promise<unknown>;
  resetPass(email: string): Promise<unknown>;
  signOutFarm(): Promise<unknown>;
  /** Proves to the farm server who is signed in. */
  idToken(): Promise<string>;

  sendCloudGift(to: string, from: CloudUser, fromName: string, res: string | undefined, n: number): Promise<unknown>;
  /**
   * Hands over all gifts in the user's box, and empties it of them once `keep` says that they are safe. What couldn't be
   * taken out is handed over again the next time.
   */
  takeGifts(uid: string, keep: (gifts: readonly BoxedGift[]) => Promise<boolean>): Promise<unknown>;
  listFriendReqs(uid: string): Promise<readonly FriendRequest[]>;
  sendFriendReq(to: string, from: CloudUser, fromName: string, ok: boolean): Promise<unknown>;
  delFriendReq(uid: string, from: string): Promise<unknown>;
}

export interface FarmSources {
  readonly server: FarmServer;
  readonly loadCloud?: () => Promise<FarmCloud>;
  /** The farm that shows everything one can build. Absent where the game has none. */
  readonly loadShowcase?: () => Promise<unknown>;
}

const showcases = import.meta.glob<unknown>('@game/assets/showcase/*.json', { import: 'default' });

export let farmSources: FarmSources = {
  server: farmServer,
  loadCloud: async () => farmCloud,
  loadShowcase: Object.values(showcases)[0],
};

/** Tests bring sources of their own. */
export function setFarmSources(sources: FarmSources): void {
  farmSources = sources;
}
