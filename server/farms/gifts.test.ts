// Gifts between farms: who may give and take, and that none is lost or handed out twice.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openDatabase } from '../store/database';
import { type AskServer, startFarms, type TestFarms } from '../testFarms';
import { takeGifts } from './gifts';

/**
 * The tests share these farms and their boxes, so each one leaves behind the gifts it doesn't
 * take.
 */
let farms: TestFarms;
let ana: AskServer;
let bia: AskServer;
beforeAll(async () => {
  farms = await startFarms();
  [ana, bia] = await Promise.all([farms.visit(), farms.visit()]);
  await ana('PUT', 'farms/ana', { state: { coins: 1 } });
  await bia('PUT', 'farms/bia', { state: { coins: 1 } });
});
afterAll(() => farms.stop());

/**
 * The line break in the name is there to be removed: the box hands out `Bia`.
 */
const wood = { from: 'bia', fromName: 'Bia\n', res: 'madeira', n: 10 };

test('one gift a day from each giver, given out once, to the farm itself', async () => {
  const refused = (status: number): unknown => ({ status, body: { error: expect.any(String) } });
  const today = { status: 409, body: { error: 'hoje já' } };
  const { uid, proof } = await farms.signUp('caio');
  // Caio asks through the browser of `bia` but with his own proof, so only the proof can make him
  // a giver of his own.
  const caio: AskServer = (method, path, body) => bia(method, path, body, proof);
  // The refused gifts come before the good one from the same giver, which shows that a refusal
  // doesn't use up the day. Ten is still accepted where eleven isn't, and a gift of 0 needs no
  // `res`.
  const steps: [who: AskServer, to: string, gift: unknown, answer: unknown][] = [
    [bia, 'nobody', wood, refused(404)],
    [bia, 'ana', { ...wood, from: 'ana' }, refused(403)],
    [bia, 'ana', { ...wood, res: 'agua' }, refused(400)],
    [bia, 'ana', { ...wood, n: 11 }, refused(400)],
    [bia, 'ana', { ...wood, n: 1.5 }, refused(400)],
    [bia, 'ana', { ...wood, n: '5' }, refused(400)],
    [bia, 'ana', { ...wood, res: undefined }, refused(400)],
    [bia, 'ana', { ...wood, from: undefined }, refused(400)],
    [bia, 'ana', wood, { status: 200, body: {} }],
    [bia, 'ana', wood, today],
    [caio, 'ana', { from: `u-${uid}`, fromName: 'Caio', n: 0 }, { status: 200, body: {} }],
    [caio, 'ana', { from: `u-${uid}`, fromName: 'Caio', n: 0 }, today],
  ];
  for (const [who, to, gift, answer] of steps) expect(await who('POST', `gifts/${to}`, gift)).toEqual(answer);

  expect(await bia('GET', 'gifts/ana')).toEqual(refused(403));
  // Eight requests at once compete for the same box. Joined together, their answers must hold each
  // gift exactly once, whichever request got it.
  const polls = await Promise.all(Array.from({ length: 8 }, () => ana('GET', 'gifts/ana')));
  expect(polls.flatMap(({ body }) => body)).toEqual([
    { fromName: 'Bia', res: 'madeira', n: 10 },
    { fromName: 'Caio', n: 0 },
  ]);
  // Both the emptied box and the memory of who has given today have to outlast a restart.
  await farms.restart();
  expect((await ana('GET', 'gifts/ana')).body).toEqual([]);
  expect(await bia('POST', 'gifts/ana', wood)).toEqual(today);
});

test('nobody gives in the name of another, or of nobody', async () => {
  const [caio, davi, gil] = await Promise.all(['caio2', 'davi', 'gil'].map(farms.signUp));
  // The check also narrows the types, as elements taken out of the mapped array may be undefined
  // to the compiler.
  if (!caio || !davi || !gil) throw new Error('nobody has signed up');
  // The proof of an account outlives it.
  const database = await openDatabase(farms);
  // Gil's token is still validly signed after this, so his 403 below shows that a giver's account
  // must also exist.
  await database.write({ sql: 'DELETE FROM accounts WHERE uid = ?', args: [gil.uid] });
  await database.close();
  const give = async (from: string, proof?: HeadersInit): Promise<number> =>
    (await bia('POST', 'gifts/ana', { ...wood, from }, proof)).status;
  // In turn: a farm that doesn't exist, a farm of another browser, an account without proof, an
  // account with somebody else's proof, and an account that is deleted.
  const forged: [from: string, proof?: HeadersInit][] = [
    ['zz0'],
    ['ana', davi.proof],
    [`u-${caio.uid}`],
    [`u-${caio.uid}`, davi.proof],
    [`u-${gil.uid}`, gil.proof],
  ];
  for (const [from, proof] of forged) expect(await give(from, proof), from).toBe(403);
  // A farm may have the name of an account, and uses up nothing of its.
  await bia('PUT', `farms/u-${caio.uid}`, { state: { coins: 1 } });
  // Now the name is that of a farm in this browser, so it gives without proof. The account of the
  // same name can still give on the same day, as the next line shows.
  expect(await give(`u-${caio.uid}`)).toBe(200);
  expect(await give(`u-${caio.uid}`, caio.proof)).toBe(200);
});

test('givers who are made up leave room for a friend, and do not fill the database', async () => {
  const [caio, friend] = await Promise.all([farms.visit(), farms.visit()]);
  await caio('PUT', 'farms/caio', { state: { coins: 1 } });
  await friend('PUT', 'farms/friend', { state: { coins: 1 } });
  const database = await openDatabase(farms);
  const givers = Array.from({ length: 600 }, (_, giver) => `giver-${giver}`);
  // Copying the row of `bia` gives 600 farms to her browser, past the limit of 50 that saving
  // would meet. The columns have to stand in the order of the table, since the insert doesn't name
  // them, and `farms.id` is spelled out because `json_each` has an `id` too.
  await database.write({
    sql: `INSERT INTO farms SELECT value, rev, browser, owner, updated, name, coins, zones, helpers, partial, wish, save
      FROM farms, json_each(?) WHERE farms.id = 'bia'`,
    args: [JSON.stringify(givers)],
  });
  await database.close();
  const give = async (from: string, address?: string): Promise<number> =>
    (await bia('POST', 'gifts/caio', { ...wood, from }, address ? { 'X-Forwarded-For': address } : {})).status;
  // All 101 come from one address, and the last to be counted is over the limit of 100 per
  // network.
  const statuses = await Promise.all(givers.slice(0, 101).map(giver => give(giver)));
  expect(statuses.filter(status => status === 429)).toHaveLength(1);
  expect((await friend('POST', 'gifts/caio', { ...wood, from: 'friend' })).status).toBe(200);
  // The other 499 are spread over 250 addresses, two at most from each, so the network's limit
  // plays no part. What refuses them is the full box: 100 and the friend's one leave room for 399
  // of its 500, and 100 are turned away.
  const others = await Promise.all(givers.slice(101).map((giver, index) => give(giver, `198.51.100.${index % 250}`)));
  expect(others.filter(status => status === 429)).toHaveLength(100);
  expect((await caio('GET', 'gifts/caio')).body).toHaveLength(500);
});

test('gifts whose answer does not arrive wait in the box again', async () => {
  const database = await openDatabase(farms);
  const [row] = await database.read(`SELECT browser FROM farms WHERE id = 'bia'`);
  // Only `browser` is filled in; the cast hides that the rest of the `Ask` is undefined, should
  // `takeGifts` come to read more of it.
  const ask = { browser: String(row?.browser) } as Parameters<typeof takeGifts>[1];
  await ana('POST', 'gifts/bia', { ...wood, from: 'ana' });

  // Called directly instead of over HTTP, so that the test itself decides when the answer counts
  // as lost.
  const lost = await takeGifts(database, ask, 'bia');
  expect(lost.body).toHaveLength(1);
  expect((await takeGifts(database, ask, 'bia')).body).toEqual([]);
  // Until `lost` is called the gift is out of the box, as the empty answer before shows; the call
  // puts it back for the next one who asks.
  await lost.lost?.();
  expect((await takeGifts(database, ask, 'bia')).body).toHaveLength(1);
  await database.close();
});
