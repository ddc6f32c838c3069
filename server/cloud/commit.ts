// One document written or deleted, as the rules allow it.
import { isRecord } from '../../src/engine/base/records';
import type { Database } from '../store/database';
import type { DocumentRequest } from './documentRequest';
import {
  type DocumentText,
  deleteDocument,
  readDocument,
  type StoredDocument,
  textOfFields,
  writeDocument,
} from './documents';
import { applyMask, applyTransforms, type FieldPath, readFieldPath, readTransform, type Transform } from './merge';
import { forbidden, refusal } from './refusal';
import { type Place, placeNamed } from './rules';
import { microseconds, readTime, timeText } from './times';
import type { Bearer } from './tokens';
import { type Fields, isFields } from './values';

type Sent = Readonly<Record<string, unknown>>;

interface Update {
  readonly fields: Fields;
  /** The fields that are replaced; all of the document without it. */
  readonly mask: readonly FieldPath[] | undefined;
  readonly transforms: readonly Transform[];
}

/** Characters, without the field `data`. */
const longestFields = 8000;
/** Fields that one write can name to change only them, or leave to the server. */
const mostParts = 50;
/** One of those who change a document at once gets through with each try; when they never end, somebody gives up. */
const mostTries = 40;

export async function commit(database: Database, { body, bearer, root }: DocumentRequest): Promise<string> {
  const [write, another] = Array.isArray(body.writes) ? body.writes : [];
  if (!isRecord(write) || another !== undefined) throw refusal(501, 'one write at a time');
  const updated = isRecord(write.update)
    ? await update(database, placeNamed(write.update.name, root), bearer, write)
    : await remove(database, placeNamed(write.delete, root), bearer, write);
  const updateTime = timeText(updated);
  return JSON.stringify({ writeResults: [{ updateTime }], commitTime: updateTime });
}

async function remove(
  database: Database,
  place: Place | undefined,
  bearer: Bearer | undefined,
  { currentDocument }: Sent,
): Promise<number> {
  if (!place || bearer?.uid !== place.owner) throw forbidden();
  const expected = isRecord(currentDocument) ? currentDocument : {};
  const after = 'updateTime' in expected ? readTime(expected.updateTime) : undefined;
  const isGone = await deleteDocument(database, place, after);
  // Of two devices that empty a box at once, one gets each gift.
  if (!isGone && (place.rule.once || expected.exists || after !== undefined)) throw refusal(404, 'no such document');
  return microseconds();
}

async function update(
  database: Database,
  place: Place | undefined,
  bearer: Bearer | undefined,
  write: Sent,
): Promise<number> {
  if (!place || bearer?.uid !== place.writer) throw forbidden();
  const change = readUpdate(write);
  const dependsOnStored = change.mask !== undefined || isRecord(write.currentDocument);
  if (!dependsOnStored) {
    const updated = await store(database, place, bearer, change);
    if (updated === undefined) throw forbidden();
    return updated;
  }

  let stored = await readDocument(database, place.path);
  for (let tries = 0; tries < mostTries; tries++) {
    checkExpected(write.currentDocument, stored);
    const updated = await store(database, place, bearer, change, stored ?? null);
    if (updated !== undefined) return updated;
    const found = await readDocument(database, place.path);
    if (found?.updated === stored?.updated) throw forbidden();
    stored = found;
  }
  throw refusal(409, 'too many changes at once');
}

function readUpdate({ update, updateMask, updateTransforms = [] }: Sent): Update {
  const fields = isRecord(update) ? (update.fields ?? {}) : undefined;
  const mask = isRecord(updateMask) ? readAll(updateMask.fieldPaths ?? [], readFieldPath) : undefined;
  const transforms = readAll(updateTransforms, readTransform);
  if (!isFields(fields) || !transforms || (updateMask !== undefined && !mask)) throw refusal(400, 'not a document');
  return { fields, mask, transforms };
}

/** Nothing when there are too many, or one of them can't be read. */
function readAll<T>(list: unknown, read: (entry: unknown) => T | undefined): readonly T[] | undefined {
  if (!Array.isArray(list) || list.length > mostParts) return undefined;
  const entries = list.map(read);
  return entries.includes(undefined) ? undefined : (entries as T[]);
}

/** What the client says of the document that it changes. */
function checkExpected(expected: unknown, stored: StoredDocument | undefined): void {
  if (!isRecord(expected)) return;
  if (expected.exists === true && !stored) throw refusal(404, 'no such document');
  if (expected.exists === false && stored) throw refusal(409, 'it exists already');
  if ('updateTime' in expected && readTime(expected.updateTime) !== stored?.updated)
    throw refusal(400, 'it has changed');
}

/** With `stored`, the write depends on that being there still; null is for none. */
async function store(
  database: Database,
  place: Place,
  { email }: Bearer,
  { fields: sent, mask, transforms }: Update,
  stored?: StoredDocument | null,
): Promise<number | undefined> {
  const now = Date.now();
  const former = stored && mask ? (JSON.parse(stored.fields) as Fields) : {};
  const fields = applyTransforms(mask ? applyMask(former, sent, mask) : sent, transforms, timeText(now * 1000));
  const { rule } = place;
  if (!isFields(fields) || rule.fits?.(fields, place, now) === false) throw forbidden();
  const text = textOfFields(fields);
  const { longestData = 0 } = rule;
  if (text.fields.length > longestFields || (text.data?.length ?? 0) > longestData) throw refusal(413, 'too long');
  return writeDocument(database, place, {
    text: rule.readers === 'owner' && place.writer === place.owner ? text : withoutEmail(text, email),
    rank: rule.rank?.(fields, now),
    condition: rule.condition?.(fields) ?? 'true',
    after: stored === undefined ? undefined : (stored?.updated ?? 0),
  });
}

/** Others learn no more of an address than the name in it. */
function withoutEmail({ fields, data }: DocumentText, email: string): DocumentText {
  const address = new RegExp(email.replaceAll(/[^\w@]/g, '\\$&'), 'gi');
  const name = email.slice(0, email.indexOf('@'));
  const hide = (text: string): string => text.replaceAll(address, () => name);
  return { fields: hide(fields), data: data && hide(data) };
}
