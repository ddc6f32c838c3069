// Which farms there are to visit and to help, and in which order they are listed.
import { readWish } from '../core/save/farmServer';
import type { PublicFarm, ServerFarmEntry } from '../core/save/farmSources';
import type { Wish } from '../core/save/state';
import { showcaseId } from '../core/save/visitedFarm';
import { shownName } from './farmNames';
import { isGiftResource } from './giftRules';

export interface Neighbour {
  readonly id: string;
  readonly name: string;
  readonly zones: number;
  readonly wish: Wish | null;
  /** When this was written down, in milliseconds since the epoch. */
  readonly at: number;
}

/** Farms that their players' accounts keep. */
export const accountFarm = 'c:';
/** So many of them are listed at most. */
const longestList = 40;

export interface Found {
  readonly showcase: boolean;
  readonly accounts: readonly PublicFarm[];
  readonly server: readonly ServerFarmEntry[];
}

/** The farms that are no neighbours: the viewer's own, and the one on which he is. */
export type Left = ReadonlySet<string>;

export interface Groups {
  readonly showcase: readonly Neighbour[];
  readonly friends: readonly Neighbour[];
  readonly others: readonly Neighbour[];
}

export function neighbours({ showcase, accounts, server }: Found, left: Left): Neighbour[] {
  const showcases = showcase ? [{ id: showcaseId, name: 'Fazenda dos Robôs', zones: 0, wish: null, at: 0 }] : [];
  const kept = accounts.map(neighbourOf);
  // An account's farm may stand on the server too, where its name may be an older one.
  const areAllKept = kept.length > 0 && kept.length < longestList;
  const isKept = (name: string): boolean => areAllKept || kept.some(farm => name && farm.name.startsWith(name));
  const others = server.filter(({ owned, name }) => !owned || !isKept(name));
  const listed = others.map(({ id, name, zones, wish, updated }) => ({
    id,
    name: shownName(name, id),
    zones,
    wish: knownWish(wish),
    at: updated,
  }));
  return [...showcases, ...kept, ...listed].filter(({ id }) => !left.has(id));
}

function neighbourOf({ uid, name, owner, zones, wish, at }: PublicFarm): Neighbour {
  const farm = shownName(name, 'Fazenda');
  const player = shownName(owner);
  const isNamed = !player || farm.startsWith(player);
  return {
    id: accountFarm + uid,
    name: isNamed ? farm : `${farm} · ${player}`,
    zones: Math.max(0, Math.floor(Number(zones) || 0)),
    wish: knownWish(wish),
    at,
  };
}

/** What a farm asks for, if that is something that can be given and is still missing. */
export function knownWish(value: unknown): Wish | null {
  const wish = readWish(value);
  return wish && isGiftResource(wish.r) && wish.n > wish.got ? wish : null;
}

/** Who wishes for something comes first; else they keep their order. */
export function groupNeighbours(farms: readonly Neighbour[], isFriend: (id: string) => boolean): Groups {
  const [wishing, content] = parted(farms, ({ wish }) => wish !== null);
  const [showcase, players] = parted([...wishing, ...content], ({ id }) => id === showcaseId);
  const [friends, others] = parted(players, ({ id }) => isFriend(id));
  return { showcase, friends, others };
}

function parted<T>(all: readonly T[], belongs: (one: T) => boolean): [T[], T[]] {
  return [all.filter(belongs), all.filter(one => !belongs(one))];
}
