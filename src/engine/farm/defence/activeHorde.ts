// The horde that attacks just now, for all who behave differently meanwhile.

export type HordeKey = 'zumbi' | 'praga' | 'mar' | 'bichos';

export interface Horde {
  readonly type: HordeKey;
  /** Enemies that are still to come, and how many there are altogether. */
  left: number;
  readonly total: number;
  /** Seconds until the next one comes. */
  untilNext: number;
  kills: number;
}

export let activeHorde: Horde | null = null;

/** Only `hordes.ts` begins and ends one. */
export function setActiveHorde(horde: Horde | null): void {
  activeHorde = horde;
}
