// Where copies of a farm come from besides the browser: the farm server, the players' accounts, the built-in showcase.
import { farmServer } from './farmServer';
import type { FarmState } from './state';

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
}

export type ServerRead =
  | { readonly kind: 'farm'; readonly farm: ServerFarm }
  /** The server answered that it has no such farm. */
  | { readonly kind: 'unknown' }
  | { readonly kind: 'silent' };

export type ServerWrite =
  | { readonly kind: 'stored'; readonly rev: number }
  /** The server keeps another copy, which was not replaced. */
  | { readonly kind: 'conflict'; readonly state: unknown; readonly rev: number }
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
  write(id: string, farm: FarmWrite): Promise<ServerWrite>;
}

export interface CloudUser {
  readonly uid: string;
  readonly name: string;
  readonly email: string;
}

/** The players' accounts. Calls fail with the backend's error, except where it says otherwise. */
export interface FarmCloud {
  cloudOn(): boolean;
  /** Tells the listener who is signed in, now and at each change. False where the cloud can't be had; never fails. */
  startCloud(listener: (user: CloudUser | null) => void): Promise<boolean>;
  loadCloudFarm(uid: string): Promise<StoredFarm | null>;
  saveCloudFarm(user: CloudUser, name: string, state: FarmState, progress: number): Promise<unknown>;
  loadPublic(uid: string): Promise<StoredFarm | null>;
  savePublic(user: CloudUser, name: string, state: FarmState): Promise<unknown>;
}

export interface FarmSources {
  readonly server: FarmServer;
  /** Absent while the game has no accounts. */
  readonly loadCloud?: () => Promise<FarmCloud>;
  /** The farm that shows everything one can build. Absent where the game has none. */
  readonly loadShowcase?: () => Promise<unknown>;
}

const showcases = import.meta.glob<unknown>('@game/assets/showcase/*.json', { import: 'default' });

export let farmSources: FarmSources = { server: farmServer, loadShowcase: Object.values(showcases)[0] };

/** Tests bring sources of their own. */
export function setFarmSources(sources: FarmSources): void {
  farmSources = sources;
}
