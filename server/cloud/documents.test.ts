// What players may read and write of each other's documents, with the client's own library.
import {
  arrayUnion,
  collection,
  deleteDoc,
  doc,
  getDoc,
  getDocs,
  limit,
  orderBy,
  query,
  serverTimestamp,
  setDoc,
  type Timestamp,
  updateDoc,
} from 'firebase/firestore/lite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Player, root, startCloud, type TestCloud } from './testCloud';

let cloud: TestCloud;
let ana: Player;
let bia: Player;
// One cloud and two players serve all the tests, so what one test leaves behind is there for the
// next.
beforeAll(async () => {
  cloud = await startCloud();
  [ana, bia] = await Promise.all([cloud.signUp('ana'), cloud.signUp('bia')]);
});
afterAll(() => cloud.stop());

const denied = { code: 'permission-denied' };
/**
 * The day in UTC, as the rule for gifts reckons it too.
 */
const today = (): string => new Date().toISOString().slice(0, 10);

/** How many of them went through. */
async function countDone(tries: readonly Promise<unknown>[]): Promise<number> {
  // `allSettled` waits for refused tries as well, so they lower the count instead of failing the
  // test.
  return (await Promise.allSettled(tries)).filter(({ status }) => status === 'fulfilled').length;
}

test('a farm comes back as it was written, and never falls behind', async () => {
  const farm = doc(ana.store, 'farms', ana.uid);
  // Quotes, an accent, a fraction and a negative zero all have to survive. The zero in `data` is
  // still an escape of six characters here, not the character itself.
  const written = { name: 'Sítio "A"', email: ana.email, data: '{"coins":1,"é":"\\u0000"}', progress: 10.5, at: -0 };
  await setDoc(farm, written);
  expect((await getDoc(farm)).data()).toEqual(written);
  // Now the text holds a real zero character, so it is kept within the JSON of the fields instead
  // of the column `data`. The progress is equal to the stored one, which passes.
  await setDoc(farm, { data: 'a\0b', progress: 10.5 });
  expect((await getDoc(farm)).get('data')).toBe('a\0b');
  await expect(setDoc(farm, { data: 'less', progress: 10 })).rejects.toMatchObject(denied);
  // A farm without progress counts as 0, which is less than 10.5.
  await expect(setDoc(farm, { data: 'none' })).rejects.toMatchObject(denied);

  // The writes may arrive in any order. Some of the lower ones may get in before 30, but none
  // after it, so 30 remains each time. Without a merge each write replaces the document, which is
  // why `data` is gone as well.
  await Promise.allSettled([30, 12, 25, 20, 11, 29].map(progress => setDoc(farm, { progress })));
  expect((await getDoc(farm)).data()).toEqual({ progress: 30 });
  // Deleting removes the row and its rank with it, so a farm can start again from 0.
  await deleteDoc(farm);
  await setDoc(farm, { progress: 0 });
});

test('everybody stays in what is his own', async () => {
  const a = ana.uid;
  const b = bia.uid;
  // A gift that would pass in Bia's box today. The cases below spoil it in one respect or send it
  // to the wrong place, so each refusal has its own cause.
  const gift = { from: a, fromName: 'Ana', day: today(), at: 1 };
  const box = `gifts/${b}/box/${a}_${today()}`;
  const yesterday = new Date(Date.now() - 86_400_000).toISOString().slice(0, 10);
  // Besides strange paths and owners, these try the edges of the rules: a week must look like
  // `2027-W01`, `n` needs a `res`, furniture comes one at a time, and 11 of `ferro` is one more
  // than the test below gets through. The last entry fails because Bia has not asked Ana to be a
  // friend.
  const refused: readonly [path: string, fields: object][] = [
    [`farms/${b}`, { progress: 1e300 }],
    [`public/${b}`, { at: 1 }],
    [`users/${b}`, {}],
    [`weeks/2027-W01/scores/${b}`, { ch: 1 }],
    [`weeks/any/scores/${a}`, { ch: 1 }],
    [`other/${a}`, {}],
    [`farms/${a}/other/${a}`, {}],
    [`gifts/${a}/box/${a}_${today()}`, gift],
    [`gifts/${b}/box/${b}_${today()}`, { ...gift, from: b }],
    [`gifts/nobody/box/${a}_${today()}`, gift],
    [`gifts/${b}/box/${a}_${yesterday}`, { ...gift, day: yesterday }],
    [box, { ...gift, from: b }],
    [box, { ...gift, day: yesterday }],
    [box, { ...gift, n: 1 }],
    [box, { ...gift, res: 'ouro', n: 1 }],
    [box, { ...gift, res: 'ferro', n: 11 }],
    [box, { ...gift, res: 'ferro', n: 1.5 }],
    [box, { ...gift, res: 'f:chair', n: 2 }],
    [`friends/${a}/req/${a}`, { ok: false }],
    [`friends/nobody/req/${a}`, { ok: false }],
    [`friends/${b}/req/${a}`, { ok: 'yes' }],
    [`friends/${b}/req/${a}`, { ok: true }],
  ];
  for (const [path, fields] of refused) {
    await expect(ana.write(path, fields), `${path} ${JSON.stringify(fields)}`).rejects.toMatchObject(denied);
  }
  // None of these documents has been written, yet the answer is a refusal and not "not found", so
  // it doesn't tell whether there is one.
  for (const path of [`farms/${b}`, `users/${b}`, box, `friends/${b}/req/${a}`]) {
    await expect(getDoc(doc(ana.store, path)), path).rejects.toMatchObject(denied);
    await expect(deleteDoc(doc(ana.store, path)), path).rejects.toMatchObject(denied);
  }
  // The folders `farms` and `users` name no owner, so no reader can match and nobody gets a list
  // of them.
  for (const path of ['farms', 'users', `gifts/${b}/box`, `friends/${b}/req`]) {
    await expect(getDocs(collection(ana.store, path)), path).rejects.toMatchObject(denied);
  }
  // A device on which nobody has signed in. Guests may read `public` but not write there, and the
  // scores of a week are for players only.
  const guest = cloud.openDevice().store;
  await expect(setDoc(doc(guest, 'public', a), { at: 1 })).rejects.toMatchObject(denied);
  await expect(getDocs(collection(guest, 'weeks/2027-W01/scores'))).rejects.toMatchObject(denied);
});

test('one gift a day for each neighbour, handed out once', async () => {
  const path = `gifts/${bia.uid}/box/${ana.uid}_${today()}`;
  const gift = { from: ana.uid, fromName: 'Ana', day: today(), at: 1, res: 'ferro', n: 10 };
  // All three go to the same path, where a second insert does nothing and returns no row. They
  // differ in `at`, so it is no matter of equal content.
  expect(await countDone([1, 2, 3].map(at => ana.write(path, { ...gift, at })))).toBe(1);
  await bia.write(`gifts/${ana.uid}/box/${bia.uid}_${today()}`, { from: bia.uid, day: today(), res: 'f:chair', n: 1 });

  const { docs } = await getDocs(collection(bia.store, 'gifts', bia.uid, 'box'));
  // Which of the three came first is open, so `at` isn't compared.
  expect(docs.map(found => found.data())).toEqual([expect.objectContaining({ fromName: 'Ana', res: 'ferro', n: 10 })]);
  // The first delete marks the gift as taken; the second finds no untaken one and fails.
  expect(await countDone([1, 2].map(() => deleteDoc(doc(bia.store, path))))).toBe(1);
  expect((await getDocs(collection(bia.store, 'gifts', bia.uid, 'box'))).empty).toBe(true);
  // The taken gift is gone from the list, but its row still occupies the path, so the same day
  // allows no other.
  await expect(ana.write(path, gift)).rejects.toMatchObject(denied);
});

test('nobody becomes a friend unasked', async () => {
  await ana.write(`friends/${bia.uid}/req/${ana.uid}`, { fromName: 'Ana', ok: false });
  // Saying yes passes only because Ana's request lies in Bia's folder at this moment.
  await bia.write(`friends/${ana.uid}/req/${bia.uid}`, { fromName: 'Bia', ok: true });
  await deleteDoc(doc(bia.store, `friends/${bia.uid}/req/${ana.uid}`));
  // With the request deleted, the same yes is refused, though Bia's earlier one is still stored.
  // The list below shows that the refusal left that one as it was.
  await expect(bia.write(`friends/${ana.uid}/req/${bia.uid}`, { ok: true })).rejects.toMatchObject(denied);
  const { docs } = await getDocs(collection(ana.store, 'friends', ana.uid, 'req'));
  expect(docs.map(found => [found.id, found.get('ok')])).toEqual([[bia.uid, true]]);
});

test('public farms come newest first, to everybody, without an address', async () => {
  // Some eleven days ahead. The rank stops at the server's present time, so the farm written later
  // comes first, while the field `at` keeps what was sent.
  const future = Date.now() + 1e9;
  await ana.write(`public/${ana.uid}`, { name: 'Ana', data: `{"by":"${ana.email.toUpperCase()}"}`, at: future });
  await bia.write(`public/${bia.uid}`, { name: bia.email, data: '{}', at: future });
  const { store } = cloud.openDevice();
  const newest = await getDocs(query(collection(store, 'public'), orderBy('at', 'desc'), limit(1)));
  // The name was sent as an address and comes back as `bia`. `data` is absent because lists leave
  // it out.
  expect(newest.docs.map(found => found.data())).toEqual([{ name: 'bia', at: future }]);
  expect((await getDoc(doc(store, 'public', ana.uid))).get('data')).toBe('{"by":"ana"}');

  // Asked without the library, to see that a selection leaves exactly the one field.
  const select = { fields: [{ fieldPath: 'name' }] };
  const structuredQuery = { from: [{ collectionId: 'public' }], select, limit: 1 };
  const fields = { name: { stringValue: expect.any(String) } };
  const { body } = await cloud.ask(`/v1/${root}:runQuery`, { structuredQuery });
  expect(body).toEqual([expect.objectContaining({ document: expect.objectContaining({ fields }) })]);

  // The second name fits the rule and everybody may read there, so it is reported as missing
  // instead of being refused.
  const documents = [bia.uid, 'nobody'].map(uid => `${root}/public/${uid}`);
  const farms = await cloud.ask(`/v1/${root}:batchGet`, { documents, mask: { fieldPaths: ['name'] } });
  expect(farms.body).toMatchObject([
    { found: { fields: { name: { stringValue: 'bia' } } } },
    { missing: documents[1] },
  ]);
  // `toMatchObject` lets further fields pass, so the absence of `data` needs a check of its own.
  expect(JSON.stringify(farms.body)).not.toContain('"data"');
});

test('a part of a document changes, and what others change at once stays', async () => {
  const user = doc(ana.store, 'users', ana.uid);
  const weeks = Array.from({ length: 6 }, (_, week) => `2027-W0${week + 1}`);
  await setDoc(user, { data: 'first', at: serverTimestamp() }, { merge: true });
  // Twelve merges at once, each week twice. A merge that overwrote another's work would lose a
  // week, and one that didn't compare would keep a week double.
  await Promise.all([...weeks, ...weeks].map(week => setDoc(user, { weeks: arrayUnion(week) }, { merge: true })));
  // The dot leads into a map `deep` that doesn't exist yet, and `odd-name` is a name that has to
  // be quoted in a path.
  await updateDoc(user, { data: 'second', 'deep.odd-name': null });
  const { at, weeks: known, ...others } = (await getDoc(user)).data() ?? {};
  expect(others).toEqual({ data: 'second', deep: { 'odd-name': null } });
  expect([...known].sort()).toEqual(weeks);
  expect(Math.abs((at as Timestamp).toMillis() - Date.now())).toBeLessThan(60_000);
  // Bia has no such document, and an update doesn't create one as a merge does.
  await expect(updateDoc(doc(bia.store, 'users', bia.uid), { data: '' })).rejects.toMatchObject({ code: 'not-found' });

  for (const [player, ch] of [[ana, 3] as const, [bia, 7] as const]) {
    await player.write(`weeks/2027-W01/scores/${player.uid}`, { name: 'x', ch });
  }
  const best = await getDocs(query(collection(ana.store, 'weeks/2027-W01/scores'), orderBy('ch', 'desc'), limit(50)));
  expect(best.docs.map(found => found.get('ch'))).toEqual([7, 3]);
});

test('nothing odd gets in, and the server goes on', async () => {
  const token = await ana.auth.currentUser?.getIdToken();
  const name = `${root}/users/${ana.uid}`;
  // Five thousand maps, one inside the other, come to some 150,000 characters. That is far below
  // the limit of a body, so the 400 is for the depth and not for the length.
  const nested = `${'{"mapValue":{"fields":{"a":'.repeat(5000)}{"nullValue":null}${'}}}'.repeat(5000)}`;
  const write = (fields: string): string => `{"writes":[{"update":{"name":"${name}","fields":${fields}}}]}`;
  const change = (field: string): string =>
    `{"writes":[{"update":{"name":"${name}","fields":{}},"updateMask":{"fieldPaths":["${field}"]}}]}`;
  // Several cases lie just past a limit: 1,000,001 characters in `data`, and 2,000,001 bytes for
  // the body. The 10,000 letters in `a` are too many only because the field isn't `data`. The path
  // of 800,001 characters fits into a body but not into `longestPath`.
  const cases: readonly [status: number, request: string, body: string][] = [
    [200, 'commit', write('{"constructor":{"integerValue":"9223372036854775807"}}')],
    [400, 'commit', write('{"__proto__":{"stringValue":"a"}}')],
    [400, 'commit', write('{"a":{"mapValue":{"fields":{"__type__":{"stringValue":"server_timestamp"}}}}}')],
    [400, 'commit', write('{"a":{"referenceValue":"a"}}')],
    [400, 'commit', write('{"a":{"timestampValue":"soon"}}')],
    [400, 'commit', write('{"a":{"integerValue":"1","stringValue":"a"}}')],
    [400, 'commit', write(`{"a":${nested}}`)],
    [413, 'commit', write(`{"a":{"stringValue":"${'a'.repeat(10_000)}"}}`)],
    [413, 'commit', write(`{"data":{"stringValue":"${'a'.repeat(1_000_001)}"}}`)],
    [413, 'commit', 'a'.repeat(2_000_001)],
    [404, 'commit', `{"writes":[{"delete":"${name}","currentDocument":{"updateTime":"soon"}}]}`],
    [400, 'commit', change(`${'a.'.repeat(400_000)}a`)],
    [400, 'commit', 'null'],
    [403, 'batchGet', `{"documents":["${root}/farms/'; DROP TABLE documents; --"]}`],
    [403, 'batchGet', '{"documents":[null]}'],
    [501, 'runQuery', '{"structuredQuery":{"from":[{"collectionId":"public","allDescendants":true}]}}'],
    [400, '%ff:runQuery', '{}'],
    [501, 'listen', '{}'],
  ];
  for (const [status, request, body] of cases) {
    // An entry with its own colon brings a parent along and follows a slash; the others are just a
    // verb.
    const path = `/v1/${root}${request.includes(':') ? '/' : ':'}${request}`;
    expect(await cloud.ask(path, body, token), body.slice(0, 200)).toMatchObject({ status });
  }
});
