// The farm server: named farms with revisions, on the page's own host.
import { isRecord, parseJson, readNumber, readText } from '../../../base/records';
import type { FarmGift, FarmServer, ServerFarmEntry } from './farmSources';
import type { Wish } from './state';

const farmsPath = '/api/farms';
const giftsPath = '/api/gifts';
const patienceMs = 8000;
/** A grown farm takes its time on a slow line; but a server that hangs would in the end keep all connections. */
const writePatienceMs = 30_000;
/** Browsers let requests outlive their page only up to 64 KB, all of them together. */
const longestLastWords = 60_000;

/** Bytes of those that are under way. */
let lastWords = 0;

interface Answer {
  readonly ok: boolean;
  readonly status: number;
  /** What the answer says as JSON; null when it is none, as from a server that only knows files. */
  readonly body: unknown;
}

export const farmServer: FarmServer = {
  async list() {
    const answer = await read(farmsPath);
    // Undefined means that no farm server answered, while an empty array is a server without
    // farms. Entries that can't be read drop out singly.
    return answer?.ok && Array.isArray(answer.body) ? answer.body.flatMap(readEntry) : undefined;
  },

  async read(id) {
    const answer = await read(farmPath(id));
    if (answer?.ok && isRecord(answer.body)) {
      const { name, owner, rev, state } = answer.body;
      const farm = { name: readText(name) ?? '', owner: readText(owner) ?? '', rev: readNumber(rev) ?? 0, state };
      return { kind: 'farm', farm };
    }
    // A server that only knows files answers no JSON.
    const unknown = answer?.status === 404 && isRecord(answer.body);
    // Errors such as a 500 count as silence too, so a caller doesn't take a failing server's farm
    // for one that doesn't exist.
    return { kind: unknown ? 'unknown' : 'silent' };
  },

  async write(id, farm, idToken) {
    const answer = await send(farmPath(id), JSON.stringify({ id, updated: Date.now(), ...farm }), idToken);
    // Even a status of 200 counts as silence without a JSON object, so a file server's page isn't
    // taken for a stored farm.
    if (!answer || !isRecord(answer.body)) return { kind: 'silent' };
    const { rev, state } = answer.body;
    if (answer.ok) return { kind: 'stored', rev: readNumber(rev) ?? 0 };
    // A conflict has to bring the other copy along; a 409 without a usable state ends up as
    // `refused`.
    if (answer.status === 409 && isRecord(state)) return { kind: 'conflict', state, rev: readNumber(rev) ?? 0 };
    return { kind: answer.status === 403 ? 'foreign' : 'refused' };
  },

  async sendGift(farmId, gift, idToken) {
    const headers = jsonHeaders(idToken);
    const answer = await ask(giftPath(farmId), { method: 'POST', headers, body: JSON.stringify(gift) });
    if (!answer || !isRecord(answer.body)) return 'silent';
    if (answer.ok) return 'sent';
    if (answer.status === 403) return 'unproven';
    // The server's own wording is compared exactly; another text counts as an ordinary refusal.
    return answer.body.error === 'hoje já' ? 'already today' : 'refused';
  },

  async takeGifts(farmId) {
    // Unlike `list`, this gives an empty array for silence as well, so callers can't tell it from
    // an empty box.
    const answer = await read(giftPath(farmId));
    return answer?.ok && Array.isArray(answer.body)
      ? answer.body.filter((gift): gift is FarmGift => isRecord(gift))
      : [];
  },
};

function farmPath(id: string): string {
  // Encoding keeps an id with a slash or a question mark within one path segment.
  return `${farmsPath}/${encodeURIComponent(id)}`;
}

function giftPath(id: string): string {
  return `${giftsPath}/${encodeURIComponent(id)}`;
}

function read(path: string): Promise<Answer | undefined> {
  // `no-store` keeps the browser from answering with an older revision. When the time is up, the
  // request aborts and `ask` returns undefined.
  return ask(path, { cache: 'no-store', signal: AbortSignal.timeout(patienceMs) });
}

async function send(path: string, text: string, idToken?: string): Promise<Answer | undefined> {
  const body = new TextEncoder().encode(text);
  // The limit counts bytes, not characters, hence the encoding first. With 40,000 bytes under way,
  // a farm of 15,000 may outlive the page, but one of 25,000 would make 65,000 and goes as an
  // ordinary request.
  const keepalive = lastWords + body.length < longestLastWords;
  // An ordinary request counts as 0, so that adding and subtracting stay in balance.
  const words = keepalive ? body.length : 0;
  lastWords += words;
  const answer = await ask(path, {
    method: 'PUT',
    headers: jsonHeaders(idToken),
    body,
    keepalive,
    signal: AbortSignal.timeout(writePatienceMs),
  });
  // This is reached after failures too, because `ask` turns them into undefined instead of
  // throwing.
  lastWords -= words;
  return answer;
}

function jsonHeaders(idToken: string | undefined): Record<string, string> {
  // Spreading a missing token adds nothing, so the header is left out altogether.
  const headers = { 'Content-Type': 'application/json', ...(idToken && { Authorization: `Bearer ${idToken}` }) };
  return headers;
}

/** Nothing when no answer came. */
async function ask(path: string, request: RequestInit): Promise<Answer | undefined> {
  try {
    const response = await fetch(path, request);
    // The body is read inside the `try`, so a connection lost halfway also counts as no answer.
    return { ok: response.ok, status: response.status, body: parseJson(await response.text()) };
  } catch {
    return undefined;
  }
}

function readEntry(value: unknown): ServerFarmEntry[] {
  if (!isRecord(value)) return [];
  const id = readText(value.id);
  // An entry without an id couldn't be opened, so it adds nothing to the flattened list; other
  // missing fields get defaults.
  if (!id) return [];
  return [
    {
      id,
      name: readText(value.name) ?? id,
      coins: readNumber(value.coins) ?? 0,
      zones: readNumber(value.zones) ?? 0,
      helpers: readNumber(value.helpers) ?? 0,
      updated: readNumber(value.updated) ?? 0,
      partial: Boolean(value.partial),
      owned: Boolean(value.owned),
      foreign: Boolean(value.foreign),
      wish: readWish(value.wish),
    },
  ];
}

export function readWish(value: unknown): Wish | undefined {
  if (!isRecord(value)) return undefined;
  const r = readText(value.r);
  const n = readNumber(value.n);
  // A wish needs a non-empty `r` and an `n` other than 0. With `n` 3 and no `got`, it is read as 0
  // of 3.
  return r && n ? { r, n, got: readNumber(value.got) ?? 0 } : undefined;
}
