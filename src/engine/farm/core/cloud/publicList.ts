// The list of the players' public farms. Each of its documents holds a whole farm, and the library can only fetch them
// whole: so the store is asked directly, for the few fields that a list shows.
import { isRecord, readNumber, readText } from '../../../base/records';
import { readWish } from '../save/farmServer';
import type { PublicFarm } from '../save/farmSources';
import { backendError } from './authMessages';
import { type BackendSettings, isOwnServer } from './backend';

const mostFarms = 40;
const shownFields = ['name', 'owner', 'coins', 'zones', 'helpers', 'at', 'wish'];
const patienceMs = 8000;

const newest = {
  structuredQuery: {
    from: [{ collectionId: 'public' }],
    orderBy: [{ field: { fieldPath: 'at' }, direction: 'DESCENDING' }],
    limit: mostFarms,
    select: { fields: shownFields.map(fieldPath => ({ fieldPath })) },
  },
};

export function fetchPublicFarms(settings: BackendSettings): Promise<PublicFarm[]> {
  return ask('runQuery', newest, settings);
}

/** The farms of these accounts, however long ago they were played. */
export function fetchFarmsOf(uids: readonly string[], settings: BackendSettings): Promise<PublicFarm[]> {
  // Documents go by the names that their addresses have after the version.
  const folder = `${pathTo(settings)}/public/`.replace('/v1/', '');
  const documents = uids.slice(0, mostFarms).map(uid => folder + uid);
  return ask('batchGet', { documents, mask: { fieldPaths: shownFields } }, settings);
}

function pathTo({ projectId }: BackendSettings): string {
  return `/v1/projects/${projectId}/databases/(default)/documents`;
}

async function ask(verb: string, question: object, settings: BackendSettings): Promise<PublicFarm[]> {
  const host = isOwnServer() ? location.origin : 'https://firestore.googleapis.com';
  const path = `${pathTo(settings)}:${verb}?key=${encodeURIComponent(settings.apiKey)}`;
  const body = JSON.stringify(question);
  // As plain text the question needs no leave from another host.
  const headers = { 'Content-Type': 'text/plain' };
  const signal = AbortSignal.timeout(patienceMs);
  const response = await fetch(host + path, { method: 'POST', headers, body, signal });
  if (!response.ok) throw backendError(response.status === 403 ? 'permission-denied' : 'unavailable');
  return readFarms(await response.json());
}

export function readFarms(answer: unknown): PublicFarm[] {
  return Array.isArray(answer) ? answer.flatMap(readFarm).slice(0, mostFarms) : [];
}

function readFarm(row: unknown): PublicFarm[] {
  const document = isRecord(row) ? (row.document ?? row.found) : undefined;
  if (!isRecord(document)) return [];
  const uid = readText(document.name)?.split('/').at(-1);
  if (!uid) return [];
  const { name, owner, coins, zones, helpers, at, wish } = readFields(document.fields);
  return [
    {
      uid,
      name: readText(name) || 'Fazenda',
      owner: readText(owner) ?? '',
      coins: readNumber(coins) ?? 0,
      zones: readNumber(zones) ?? 0,
      helpers: readNumber(helpers) ?? 0,
      at: readNumber(at) ?? 0,
      wish: readWish(wish) ?? null,
    },
  ];
}

/** The store names the type of each value beside it. */
function readFields(fields: unknown): Record<string, unknown> {
  return isRecord(fields)
    ? Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, readValue(value)]))
    : {};
}

function readValue(value: unknown): unknown {
  if (!isRecord(value)) return undefined;
  if (isRecord(value.mapValue)) return readFields(value.mapValue.fields);
  // Whole numbers come as text.
  if ('integerValue' in value) return Number(value.integerValue);
  return value.stringValue ?? value.doubleValue ?? value.booleanValue;
}
