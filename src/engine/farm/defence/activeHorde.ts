// The horde that attacks just now, and the one that is expected, for all who behave differently meanwhile.

export type HordeKey = 'zumbi' | 'praga' | 'mar' | 'bichos';

export interface Horde {
  readonly type: HordeKey;
  /** Enemies that are still to come, and how many there are altogether. */
  left: number;
  readonly total: number;
  /** Seconds until the next one comes. */
  untilNext: number;
  kills: number;
  /** Seconds since the last one came, and for which the sea's have found nothing to attack. */
  sinceLast: number;
  aimless: number;
  /** They have had enough, and go. */
  isLeaving: boolean;
}

export let activeHorde: Horde | null = null;
/** A horde that the player has agreed to, and that waits for its time of day. */
export let pendingHorde: HordeKey | null = null;

/** Whether the helpers leave their work for the attack: nobody on land reaches what swims. */
export function isCrewFighting(): boolean {
  return activeHorde !== null && activeHorde.type !== 'mar';
}

/** Only `hordes.ts` and `startHorde.ts` end and begin one. */
export function setActiveHorde(horde: Horde | null): void {
  activeHorde = horde;
}

export function setPendingHorde(type: HordeKey | null): void {
  pendingHorde = type;
}
