// Gifts between farms: who may give and take, and that none is lost or handed out twice.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openDatabase } from '../store/database';
import { type AskServer, startFarms, type TestFarms } from '../testFarms';
import { takeGifts } from './gifts';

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

const wood = { from: 'bia', fromName: 'Bia\n', res: 'madeira', n: 10 };

test('one gift a day from each giver, given out once, to the farm itself', async () => {
  const refused = (status: number): unknown => ({ status, body: { error: expect.any(String) } });
  const today = { status: 409, body: { error: 'hoje já' } };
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
    [bia, 'ana', { from: 'u-caio', fromName: 'Caio', n: 0 }, { status: 200, body: {} }],
  ];
  for (const [who, to, gift, answer] of steps) expect(await who('POST', `gifts/${to}`, gift)).toEqual(answer);

  expect(await bia('GET', 'gifts/ana')).toEqual(refused(403));
  const polls = await Promise.all(Array.from({ length: 8 }, () => ana('GET', 'gifts/ana')));
  expect(polls.flatMap(({ body }) => body)).toEqual([
    { fromName: 'Bia', res: 'madeira', n: 10 },
    { fromName: 'Caio', n: 0 },
  ]);
  await farms.restart();
  expect((await ana('GET', 'gifts/ana')).body).toEqual([]);
  expect(await bia('POST', 'gifts/ana', wood)).toEqual(today);
});

test('givers who are made up do not fill the database', async () => {
  const caio = await farms.visit();
  await caio('PUT', 'farms/caio', { state: { coins: 1 } });
  const give = async (giver: number) => (await bia('POST', 'gifts/caio', { ...wood, from: `u-${giver}` })).status;
  const statuses = await Promise.all(Array.from({ length: 501 }, (_, giver) => give(giver)));
  expect(statuses.filter(status => status === 429)).toHaveLength(1);
  expect((await caio('GET', 'gifts/caio')).body).toHaveLength(500);
  expect(await give(501)).toBe(429);
});

test('gifts whose answer does not arrive wait in the box again', async () => {
  const database = await openDatabase(farms);
  const [row] = await database.read(`SELECT browser FROM farms WHERE id = 'bia'`);
  const ask = { browser: String(row?.browser) } as Parameters<typeof takeGifts>[1];
  await ana('POST', 'gifts/bia', { ...wood, from: 'ana' });

  const lost = await takeGifts(database, ask, 'bia');
  expect(lost.body).toHaveLength(1);
  expect((await takeGifts(database, ask, 'bia')).body).toEqual([]);
  await lost.lost?.();
  expect((await takeGifts(database, ask, 'bia')).body).toHaveLength(1);
  await database.close();
});
