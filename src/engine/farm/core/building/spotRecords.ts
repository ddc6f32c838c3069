// What the save keeps by spot besides the building itself: it goes where the building goes.
import { farmState } from '../save/state';

export interface SpotRecords {
  damaged?: number | boolean;
  lixoOwn?: number;
  seaBank?: number;
  resting?: number;
}

/** Takes the records out of the save. */
export function takeSpotRecords(spotId: string): SpotRecords {
  const { damaged, lixoOwn = {}, seaBank = {}, resting = {} } = farmState;
  const taken = {
    damaged: damaged[spotId],
    lixoOwn: lixoOwn[spotId],
    seaBank: seaBank[spotId],
    resting: resting[spotId],
  };
  for (const table of [damaged, lixoOwn, seaBank, resting]) delete table[spotId];
  return taken;
}

export function putSpotRecords(spotId: string, { damaged, lixoOwn, seaBank, resting }: SpotRecords): void {
  if (damaged !== undefined) farmState.damaged[spotId] = damaged;
  if (lixoOwn !== undefined) farmState.lixoOwn = { ...farmState.lixoOwn, [spotId]: lixoOwn };
  if (seaBank !== undefined) farmState.seaBank = { ...farmState.seaBank, [spotId]: seaBank };
  if (resting !== undefined) farmState.resting = { ...farmState.resting, [spotId]: resting };
}

/** What stays of several buildings that became one: the damage of the first, the driver, all the coins, and the rest. */
export function joinSpotRecords(records: readonly SpotRecords[]): SpotRecords {
  const banked = records.flatMap(({ seaBank }) => seaBank ?? []);
  return {
    damaged: records[0]?.damaged,
    lixoOwn: records.find(({ lixoOwn }) => lixoOwn)?.lixoOwn,
    seaBank: banked.length > 0 ? banked.reduce((sum, coins) => sum + coins) : undefined,
    resting: records.find(({ resting }) => resting)?.resting,
  };
}
