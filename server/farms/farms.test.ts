// Named farms: what their browser may do, and what everybody else sees.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type AskServer, startFarms, type TestFarms } from '../testFarms';

/**
 * One server and one database serve all tests here. Farms of earlier tests stay in the list and
 * count towards the limit of the browser that brought them.
 */
let farms: TestFarms;
let ana: AskServer;
let bia: AskServer;
beforeAll(async () => {
  farms = await startFarms();
  [ana, bia] = await Promise.all([farms.visit(), farms.visit()]);
});
afterAll(() => farms.stop());

/**
 * `more` is spread last, so it can replace a default as well as add to the state.
 */
const state = (coins: number, more: object = {}): object => ({ coins, zones: ['0,1'], helpers: 2, stats: {}, ...more });

test('a farm is written by its own browser, on the revision that it knows', async () => {
  // Whoever names an outdated base gets the stored revision and state back, so that the page can
  // compare. Without a base the 409 carries only an error.
  const conflict = { status: 409, body: { rev: 2, state: state(2) } };
  // The order matters, as each answer rests on the revision left by the steps before: only four of
  // the ten writes succeed, hence revision 4 at the end. `force` needs a base to replace anything,
  // `reset` does not, and neither helps another browser. The base 1e999 is sent as text because
  // `JSON.stringify` would turn Infinity into null.
  const steps: [who: AskServer, body: unknown, answer: unknown][] = [
    [ana, { name: 'Sol', state: state(1) }, { status: 200, body: { rev: 1 } }],
    [ana, { name: 'Sol', base: 1, force: false, state: state(2) }, { status: 200, body: { rev: 2 } }],
    [ana, { name: 'Sol', base: 1, force: false, state: state(3) }, conflict],
    [ana, { name: 'Sol', state: state(3) }, { status: 409, body: { error: expect.any(String) } }],
    [ana, '{"base":1e999,"force":true,"state":{"coins":3}}', { status: 409, body: { error: expect.any(String) } }],
    [ana, { name: 'Sol', force: true, state: state(3) }, { status: 409, body: { error: expect.any(String) } }],
    [bia, { name: 'Lua', base: 2, force: true, state: state(3) }, { status: 403, body: { error: expect.any(String) } }],
    [bia, { name: 'Lua', reset: true, state: state(3) }, { status: 403, body: { error: expect.any(String) } }],
    [ana, { name: 'Sol', base: 1, force: true, state: state(4) }, { status: 200, body: { rev: 3 } }],
    [ana, { name: 'Mar', reset: true, state: state(5) }, { status: 200, body: { rev: 4 } }],
  ];
  for (const [who, body, answer] of steps) expect(await who('PUT', 'farms/sol', body)).toEqual(answer);
  expect(await ana('GET', 'farms/sol')).toEqual({
    status: 200,
    body: { name: 'Mar', owner: '', rev: 4, state: state(5) },
  });
  // After the restart the farm can only come from the database, not from what the server had in
  // memory.
  await farms.restart();
  // The farm has no owner, yet another browser reads `conta`: it gets that word either way and
  // can't tell from it whether an account is behind the farm.
  expect((await bia('GET', 'farms/sol')).body).toEqual({ name: 'Mar', owner: 'conta', rev: 4, state: state(5) });
  expect((await bia('GET', 'farms/lua')).status).toBe(404);
});

// Endless coins are written as raw text, since `JSON.stringify` would make null of Infinity and
// the case would test something else.
test.each([
  ['no JSON', '{"state":{"coins":1}'],
  ['no state', {}],
  ['a list', { state: [1] }],
  ['no coins', { state: {} }],
  ['coins as text', { state: { coins: '5' } }],
  ['endless coins', '{"state":{"coins":1e999}}'],
  ['lists without end', `{"state":{"coins":1,"bag":${'['.repeat(5000)}${']'.repeat(5000)}}}`],
])('%s is no farm', async (_what, body) => {
  expect((await ana('PUT', 'farms/broken', body)).status).toBe(400);
  // All cases share one id, so a single one that was stored would show up here as a farm.
  expect((await ana('GET', 'farms/broken')).status).toBe(404);
});

test('a save that is too long is refused', async () => {
  // 1,100,000 letters exceed the 1,000,000 bytes that `writeFarm` reads at most.
  const body = { state: state(1, { bag: 'x'.repeat(1_100_000) }) };
  expect((await ana('PUT', 'farms/long', body)).status).toBe(413);
});

test('the list tells in bounds what a state says, newest first', async () => {
  const visitor = await farms.visit();
  const wish = { r: 'madeira', n: 30, got: 4 };
  await ana('PUT', 'farms/first', { name: 'Um', state: state(12.7, { wish, stats: undefined }) });
  const forged = { coins: -1e300, zones: 'many', helpers: { length: 1e9 }, stats: [], wish: { r: '<b>', n: 1 } };
  // The `updated` sent along has no effect: the server writes its own time.
  await ana('PUT', 'farms/second', { name: ` A\u0000\n\u202eB${'x'.repeat(99)}`, updated: 1, state: forged });
  const [second, first] = (await ana('GET', 'farms')).body;
  // A precision of -5 allows a difference of less than 50,000 ms, half of 10 to the fifth.
  const updated = expect.closeTo(Date.now(), -5);
  expect(first).toEqual({ id: 'first', name: 'Um', coins: 12, zones: 1, helpers: 2, updated, partial: true, wish });
  // Control characters are gone and the name is cut to 40 characters: `A B` and 37 of the 99
  // letters.
  const name = `A B${'x'.repeat(37)}`;
  expect(second).toEqual({ id: 'second', name, coins: 0, zones: 0, helpers: 0, updated, partial: true });
  expect((await visitor('GET', 'farms')).body[1]).toMatchObject({ id: 'first', foreign: true });
  // Only the list is kept in bounds; the farm itself comes back exactly as it was sent.
  expect((await ana('GET', 'farms/second')).body.state).toEqual(forged);
});

test('only who proves the address of an account takes a farm for it', async () => {
  const { proof } = await farms.signUp('ana');
  const farm = { name: 'Sol', state: state(1) };
  // The third column is the owner after the write. A farm stays without one until address and
  // proof agree in the fourth row; from then on, writes without proof neither clear nor change it.
  const writes: [owner: string | undefined, proof: HeadersInit, owned: string][] = [
    ['ana@example.com', {}, ''],
    ['bia@example.com', proof, ''],
    ['ana@example.com', { Authorization: 'Bearer forged' }, ''],
    ['ana@example.com', proof, 'ana@example.com'],
    [undefined, {}, 'ana@example.com'],
    ['bia@example.com', {}, 'ana@example.com'],
  ];
  for (const [owner, headers, owned] of writes) {
    // Base 0 with `force` replaces whatever revision is stored. Being 0, it also keeps the first
    // write from counting as a lost farm, which a base such as 7 together with an owner and no
    // proof would do.
    expect((await ana('PUT', 'farms/claimed', { ...farm, owner, base: 0, force: true }, headers)).status).toBe(200);
    expect((await ana('GET', 'farms/claimed')).body.owner).toBe(owned);
  }
  expect((await bia('GET', 'farms/claimed')).body.owner).toBe('conta');
  expect((await bia('GET', 'farms')).body[0]).toMatchObject({ id: 'claimed', owned: true, foreign: true });
});

test('a farm that was lost with its owner comes back only for him', async () => {
  const { proof } = await farms.signUp('rui');
  // Base 7 for a farm that the database doesn't have means that it was lost. Without proof the
  // limit of farms drops to 0 and nothing is inserted.
  const farm = { base: 7, owner: 'rui@example.com', state: state(1) };
  expect(await ana('PUT', 'farms/lost', farm)).toMatchObject({ status: 403 });
  expect(await ana('PUT', 'farms/lost', farm, proof)).toMatchObject({ status: 200 });
  // Proof is no longer needed: the farm exists again at revision 1, and the same browser updates
  // it.
  expect(await ana('PUT', 'farms/lost', { ...farm, base: 1 })).toMatchObject({ status: 200 });
  expect(await ana('PUT', 'farms/a-guests', { ...farm, owner: undefined })).toMatchObject({ status: 200 });
});

test('a browser brings only so many farms, and finds them in a long list', async () => {
  // A new browser, because the farms that `ana` brought before would count towards her 50.
  const farmer = await farms.visit();
  const statuses: number[] = [];
  for (let farm = 0; farm < 51; farm++) {
    statuses.push((await farmer('PUT', `farms/many-${farm}`, { state: state(farm) })).status);
  }
  expect(statuses).toEqual([...Array(50).fill(200), 429]);
  // The limit holds for new farms only; a full browser can still save those it has.
  expect((await farmer('PUT', 'farms/many-0', { base: 1, state: state(1) })).status).toBe(200);

  // Five browsers bring 225 newer farms, more than the 200 newest that everybody is shown. The
  // farmer's own 50 are pushed out of these and listed in addition, which makes 250.
  await Promise.all(
    Array.from({ length: 5 }, async (_, group) => {
      const other = await farms.visit();
      for (let farm = 0; farm < 45; farm++) await other('PUT', `farms/other-${group}-${farm}`, { state: state(1) });
    }),
  );
  const { body } = await farmer('GET', 'farms');
  expect(body).toHaveLength(250);
  expect(body.filter(({ foreign }: { foreign?: true }) => !foreign)).toHaveLength(50);
});

test('leaving out the cookie brings no more', async () => {
  // An empty cookie makes each request a new browser, so only the limit of 300 new farms per
  // network can stop them.
  const save = async (farm: string, cookie = ''): Promise<Response> =>
    fetch(`${farms.address}/api/farms/${farm}`, {
      method: 'PUT',
      headers: { cookie, 'X-Forwarded-For': '198.51.100.1' },
      body: '{"base":1,"state":{"coins":1}}',
    });
  const saves = await Promise.all(Array.from({ length: 301 }, (_, farm) => save(`flood-${farm}`)));
  expect(saves.filter(({ status }) => status === 429)).toHaveLength(1);
  // Which of the simultaneous requests is refused isn't certain, so one that succeeded is looked
  // up.
  const kept = saves.findIndex(({ status }) => status === 200);
  const cookie = saves[kept]?.headers.getSetCookie()[0]?.split(';')[0];
  // With its cookie the browser updates its farm, and that succeeds although the network has used
  // up its new farms.
  expect((await save(`flood-${kept}`, cookie)).status).toBe(200);
});
