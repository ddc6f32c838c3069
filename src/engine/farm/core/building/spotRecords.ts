// What the save keeps by spot besides the building itself: it goes where the building goes.
import { type FarmState, farmState } from '../save/state';

const tables = ['damaged', 'lixoOwn', 'seaBank', 'resting'] as const;

type Table = (typeof tables)[number];
export type SpotRecords = { [Name in Table]?: NonNullable<FarmState[Name]>[string] | undefined };

/** Takes the records out of the save. */
export function takeSpotRecords(spotId: string): SpotRecords {
  const taken = Object.fromEntries(tables.map(table => [table, farmState[table]?.[spotId]]));
  for (const table of tables) delete farmState[table]?.[spotId];
  return taken;
}

export function putSpotRecords(spotId: string, records: SpotRecords): void {
  for (const table of tables) {
    if (records[table] === undefined) continue;
    farmState[table] ??= {};
    Object.assign(farmState[table], { [spotId]: records[table] });
  }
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
