// Somebody else's farm, before a visitor's page builds it: nobody can send one that stops his device.
import { isRecord } from '../../../base/records';
import { adoptState } from './adoptState';
import type { FarmState } from './state';

/** Letters of the whole record. Great farms have some ten thousand. */
const longestRecord = 400_000;

/** More than the greatest farms have, and few enough to be built in seconds and drawn at once. */
const most: Readonly<Record<string, number>> = {
  zones: 100,
  built: 1500,
  lvl: 1500,
  walls: 800,
  cows: 60,
  vehicles: 24,
  pets: 24,
};
const mostOfOthers = 300;
const mostHelpers = 40;

/** The farm as it can be visited; nothing when it is none, or too much to be one. */
export function boundFarm(record: unknown): FarmState | undefined {
  if (!isRecord(record) || lengthOf(record) > longestRecord) return undefined;
  const fields = Object.entries(record).map(([field, value]) => [field, cut(value, most[field] ?? mostOfOthers)]);
  const farm = adoptState(Object.fromEntries(fields));
  if (!farm) return undefined;
  farm.helpers = Math.min(farm.helpers, mostHelpers);
  farm.home?.items.splice(mostOfOthers);
  return farm;
}

/** Endless where it is nested so deep that no page could save it. */
function lengthOf(record: object): number {
  try {
    return JSON.stringify(record).length;
  } catch {
    return Number.POSITIVE_INFINITY;
  }
}

/** The first entries of a list or a table. */
function cut(value: unknown, limit: number): unknown {
  if (Array.isArray(value)) return value.slice(0, limit);
  return isRecord(value) ? Object.fromEntries(Object.entries(value).slice(0, limit)) : value;
}
