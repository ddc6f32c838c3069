// Reading, listing and writing documents.
import { isRecord } from '../../src/engine/base/records';
import { type Answer, type Ask, JsonText, type Route, readJson } from '../http';
import type { Database } from '../store/database';
import { takeTurn } from '../turns';
import { hasAccount } from './accounts';
import { commit } from './commit';
import type { DocumentRequest } from './documentRequest';
import { listDocuments, readDocument, type StoredDocument } from './documents';
import { forbidden, refusal } from './refusal';
import { folderOf, mayRead, mostListed, placeNamed } from './rules';
import { microseconds, timeText } from './times';
import type { ReadBearer } from './tokens';

/** Bytes: the longest document, and room for letters that take two. Only players write. */
const longestBody = { player: 2_000_000, guest: 20_000 } as const;
/** Each may hold a whole farm, of which the client asks for one at a time, and for a few fields of many. */
const mostRead = { whole: 5, inPart: 40 } as const;

/**
 * The verb picks an action, and each action gives its answer as finished JSON text. `commit`
 * stands in the same map, so that `answer` can check token, account and length of body for all
 * three in one place.
 */
export function documentRoutes(database: Database, readBearer: ReadBearer): readonly Route[] {
  const actions = new Map<string, (database: Database, request: DocumentRequest) => Promise<string>>([
    ['batchGet', getDocuments],
    ['runQuery', runQuery],
    ['commit', commit],
  ]);

  // The steps depend on their order: the bearer decides how long a body may be, so the token is
  // read and its account looked up before the body is. An ask without the header goes on as a
  // guest, with `bearer` undefined.
  async function answer(ask: Ask, root: string, parent: string, verb: string): Promise<Answer> {
    const action = actions.get(verb);
    if (!action) throw refusal(501, 'unknown request');
    const bearer = readBearer(ask.headers.authorization);
    // The client then renews its token, and signs out where that fails.
    if (ask.headers.authorization && !bearer) throw refusal(401, 'sign in again');
    if (bearer && !(await hasAccount(database, bearer))) throw refusal(401, 'no such account');
    const body = await readJson(ask, bearer ? longestBody.player : longestBody.guest);
    // Only the two reading actions wait for a turn here, counted by address.
    if (action !== commit) await takeTurn(ask.address);
    return {
      status: 200,
      body: new JsonText(await action(database, { body, bearer, root: decode(root), parent: decode(parent) })),
    };
  }

  return [
    ask => {
      // `/v1/projects/p/databases/d/documents/gifts/u:runQuery` gives the root
      // `projects/p/databases/d/documents`, the parent `gifts/u` and the verb `runQuery`. Without
      // a parent its group is undefined and becomes an empty text. Both are still percent-encoded
      // here.
      const found = /^\/v1\/(projects\/[^/]+\/databases\/[^/]+\/documents)(?:\/(.+))?:(\w+)$/.exec(ask.path);
      if (ask.method !== 'POST' || !found) return undefined;
      const [, root = '', parent = '', verb = ''] = found;
      return answer(ask, root, parent, verb);
    },
  ];
}

/**
 * Every name is checked before the first document is read, so a single forbidden one refuses the
 * whole request.
 */
async function getDocuments(database: Database, { body, bearer, root }: DocumentRequest): Promise<string> {
  const names = Array.isArray(body.documents) ? body.documents : [];
  const shown = isRecord(body.mask) ? readMask(body.mask.fieldPaths) : undefined;
  // A mask without `data` leaves that long text in the database and raises the limit: six names
  // without a mask are refused, forty with the mask `name` are not.
  const isWhole = !shown || shown.includes('data');
  if (names.length > (isWhole ? mostRead.whole : mostRead.inPart)) throw refusal(400, 'too many documents');
  // A name that fits no rule, or isn't even a text, gets the same refusal as somebody else's
  // document.
  const places = names.map(name => {
    const place = placeNamed(name, root);
    if (!place || !mayRead(place.rule, place.owner, bearer?.uid)) throw forbidden();
    return place;
  });
  const readTime = timeText(microseconds());
  const documents = await Promise.all(places.map(({ path }) => readDocument(database, path, isWhole)));
  // The answers keep the order of the names, so `index` leads back to the name as it was sent,
  // which a missing document has to repeat.
  const answers = documents.map((document, index) => {
    const seen = document && shown ? { ...document, fields: pickFields(document.fields, shown) } : document;
    const found = seen ? `"found":${documentText(seen, root)}` : `"missing":${JSON.stringify(names[index])}`;
    return `{${found},"readTime":"${readTime}"}`;
  });
  return `[${answers.join()}]`;
}

async function runQuery(database: Database, { body, bearer, root, parent }: DocumentRequest): Promise<string> {
  const query = isRecord(body.structuredQuery) ? body.structuredQuery : {};
  const { from, orderBy = [], limit = mostListed, select, ...others } = query;
  const [source] = Array.isArray(from) ? from : [];
  const [order] = Array.isArray(orderBy) ? orderBy : [];
  // Whatever else a query contains, such as a filter, lands in `others` and is refused; ignoring
  // it would give a list that wasn't asked for.
  if (Object.keys(others).length > 0 || !isRecord(source) || source.allDescendants) throw refusal(501, 'unknown query');
  // The parent `gifts/u` with the collection `box` gives `gifts/u/box`; an empty parent adds no
  // slash and leaves `public`.
  const path = `${parent}${parent && '/'}${source.collectionId}`;
  const folder = folderOf(path);
  if (!folder || !mayRead(folder.rule, folder.owner, bearer?.uid)) throw forbidden();

  // Without an order the list goes by path. The only other order is the field that the rule names,
  // for which the column `rank` stands.
  const field = isRecord(order) && isRecord(order.field) ? order.field.fieldPath : '__name__';
  if (field !== '__name__' && field !== folder.rule.order) throw refusal(501, 'unknown order');
  const shown = isRecord(select) ? readNames(select.fields) : undefined;
  // The limit ends up as a whole number from 0 to `mostListed`: 2.7 becomes 2, while -5 and what
  // isn't a number become 0.
  const documents = await listDocuments(database, {
    folder: path,
    by: field === '__name__' ? 'path' : 'rank',
    descending: isRecord(order) && order.direction === 'DESCENDING',
    limit: Math.min(mostListed, Math.max(0, Math.floor(Number(limit)) || 0)),
  });
  const readTime = timeText(microseconds());
  const answers = documents.map(document => {
    const seen = shown ? { ...document, fields: pickFields(document.fields, shown) } : document;
    return `{"document":${documentText(seen, root)},"readTime":"${readTime}"}`;
  });
  return `[${answers.join()}]`;
}

/** The fields that a list is asked for. */
function readNames(fields: unknown): readonly string[] {
  // An entry that isn't a record becomes an empty name, which fails the test below and refuses the
  // selection.
  const names = Array.isArray(fields) ? fields.map(field => (isRecord(field) ? String(field.fieldPath) : '')) : [];
  if (!names.every(name => /^\w+$/.test(name))) throw refusal(501, 'unknown selection');
  return names;
}

function readMask(paths: unknown): readonly string[] {
  return Array.isArray(paths) ? paths.map(String) : [];
}

/**
 * Takes whole top-level fields only. A name that no field has is passed over.
 */
function pickFields(fields: string, names: readonly string[]): string {
  return JSON.stringify(
    Object.fromEntries(Object.entries(JSON.parse(fields)).filter(([name]) => names.includes(name))),
  );
}

/**
 * `fields` is JSON already and goes in as it is; encoding it again would turn it into a text.
 */
function documentText({ path, fields, created, updated }: StoredDocument, root: string): string {
  const name = JSON.stringify(`${root}/${path}`);
  return `{"name":${name},"fields":${fields},"createTime":"${timeText(created)}","updateTime":"${timeText(updated)}"}`;
}

/**
 * A broken escape such as `%ff` makes `decodeURIComponent` throw, which becomes a 400 here.
 */
function decode(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    throw refusal(400, 'not a path');
  }
}
