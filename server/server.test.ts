// The server as browsers meet it: its page, their keys, and pages of others that try to use them; how it starts and ends.
import { once } from 'node:events';
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { Agent, createServer, get } from 'node:http';
import { type AddressInfo, connect, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { brotliDecompressSync, gunzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { askerAddress } from './askerAddress';
import { type Ask, send } from './http';
import { findHosts } from './outsideHosts';
import { pageHeaders } from './pageHeaders';
import { answerFor, startServer } from './server';
import { explainTrouble } from './startTrouble';
import { stopServer } from './stop';
import { openDatabase } from './store/database';
import { startFarms, type TestFarms, testPage } from './testFarms';

/**
 * One server for all tests that ask `farms.address`. Those that stop a server, or need routes of
 * their own, start another.
 */
let farms: TestFarms;
beforeAll(async () => {
  farms = await startFarms();
});
afterAll(() => farms.stop());

test('a browser gets one key, with the page, and keeps it', async () => {
  // Gives the first cookie that an answer sets, whole with its attributes, or undefined when it
  // sets none.
  const keyOf = async (path: string, init?: RequestInit): Promise<string | undefined> => {
    const [cookie] = (await fetch(farms.address + path, init)).headers.getSetCookie();
    return cookie;
  };
  const first = await keyOf('/');
  expect(first).toMatch(/^farmer=[\w-]{43}; Path=\/; Max-Age=34560000; HttpOnly; SameSite=Lax$/);
  // Another cookie stands in front, so the key has to be found by its name. It is then set again
  // unchanged, and its Max-Age starts over.
  const cookie = `other=1; ${first?.split(';')[0]}`;
  expect(await keyOf('/', { headers: { cookie } })).toBe(first);
  // A value that doesn't have the form of a key is replaced, not adopted.
  expect(await keyOf('/', { headers: { cookie: 'farmer=short' } })).not.toContain('short');
  // Inside another site's frame a browser sends only cookies with SameSite=None, and it takes
  // those only with Secure, thus over https.
  expect(await keyOf('/', { headers: { 'X-Forwarded-Proto': 'https' } })).toMatch(
    /SameSite=None; Secure; Partitioned$/,
  );
  expect(await keyOf('/api/farms')).toBeUndefined();
  // A form on another site: browsers would take the new key for their own.
  expect(await keyOf('/api/gifts/new', { method: 'POST' })).toBeUndefined();
  const write = { method: 'PUT', body: '{"state":{"coins":1}}' };
  // Whoever never loaded the page gets a key with the first farm. With a key in the request, the
  // same write sets nothing.
  expect(await keyOf('/api/farms/new', write)).toMatch(/^farmer=/);
  expect(await keyOf('/api/farms/new', { ...write, headers: { cookie } })).toBeUndefined();
});

// HOST becomes the server's real address when a case runs, as the port isn't known while this
// table is built. Where Sec-Fetch-Site is present it decides alone: `another site` is refused
// although its Origin matches.
test.each<[what: string, headers: Record<string, string>, isOurs: boolean]>([
  ['our page', { 'Sec-Fetch-Site': 'same-origin' }, true],
  ['our page by plain http', { Origin: 'http://HOST' }, true],
  ['our page behind a proxy', { Origin: 'https://farm.example', 'X-Forwarded-Host': 'farm.example' }, true],
  ['a program', {}, true],
  ['another site', { 'Sec-Fetch-Site': 'cross-site', Origin: 'http://HOST' }, false],
  ['a neighbouring site', { 'Sec-Fetch-Site': 'same-site' }, false],
  ['another site by plain http', { Origin: 'http://evil.example' }, false],
  ['a page without an origin', { Origin: 'null' }, false],
  ['a link that was followed', { Accept: 'text/html,*/*' }, false],
])('%s', async (_what, headers, isOurs) => {
  const ana = await farms.visit();
  // All cases share one server, and the write below builds on revision 1, so each needs a farm
  // that nobody has written yet.
  const farm = `farms/ana-${Math.random().toString(36).slice(2)}`;
  await ana('PUT', farm, { state: { coins: 1 } });
  const sent = Object.entries(headers).map(([name, value]) => [
    name,
    value.replace('HOST', new URL(farms.address).host),
  ]);
  const status = isOurs ? 200 : 403;
  const write = { base: 1, state: { coins: 2 } };
  expect((await ana('PUT', farm, write, Object.fromEntries(sent))).status).toBe(status);
  // Asking for gifts gives them out, so this GET is guarded like a write. For our own page the
  // empty box is still a 200.
  expect((await ana('GET', farm.replace('farms', 'gifts'), undefined, Object.fromEntries(sent))).status).toBe(status);
});

// X-Forwarded-For counts only when the connection comes from this machine, as from a proxy on it.
// Then its last entry is taken: those before it may be whatever the client wrote.
test.each([
  ['203.0.113.7', undefined, '203.0.113.7'],
  ['203.0.113.7', '198.51.100.1', '203.0.113.7'],
  ['::ffff:127.0.0.1', 'forged, 198.51.100.1', '198.51.100.1'],
  ['::1', undefined, '::1'],
])('%s that speaks for %s counts as %s', (remoteAddress, forwarded, address) => {
  const socket = { remoteAddress, remoteFamily: remoteAddress.includes(':') ? 'IPv6' : 'IPv4' } as Socket;
  expect(askerAddress({ headers: { 'x-forwarded-for': forwarded }, socket })).toBe(address);
});

test('the page names the only places that its parts come from', async () => {
  const { headers } = await fetch(farms.address);
  // The semicolon behind the hash below matters: outside script hosts would follow the hashes, so
  // it shows that there are none.
  const policy = headers.get('Content-Security-Policy');
  // The hash of `start()`.
  expect(policy).toContain("script-src 'self' 'sha256-DIm7WJS6ZKDYe5qFLPy+h4JFI9Bol5QmYC57mt3Fb00=';");
  // With an `authDomain` the sign-in frame and the account hosts are let in, even without a
  // leaderboard project. The served page, which goes by the game's own settings, must not name
  // them.
  const hosts = findHosts({ firebase: { authDomain: 'farm.example' } }, {});
  const open = pageHeaders(testPage, hosts)['Content-Security-Policy'];
  expect(open).toContain("frame-src 'self' https://farm.example;");
  expect(open).toContain('https://identitytoolkit.googleapis.com');
  expect(policy).not.toContain('https://identitytoolkit');
});

test('what hangs on an answer learns whether it has left', async () => {
  const fates: string[] = [];
  const answer = { status: 200, sent: async () => fates.push('sent'), lost: async () => fates.push('lost') };
  const leaving = new AbortController();
  const server = createServer((request, response) => {
    if (request.url === '/') return send(response, answer);
    // Any other path is answered only once its connection has closed, so `send` finds the response
    // closed and calls `lost` at once.
    response.once('close', () => send(response, answer));
    // The client leaves from in here because by now its request has surely arrived. An earlier
    // abort might never reach the server.
    leaving.abort();
  }).listen(0);
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  await (await fetch(address)).text();
  await fetch(`${address}/late`, { signal: leaving.signal }).catch(() => undefined);
  // The client can have its whole answer before the server's `close` event has run, so the fates
  // may come a little later.
  await vi.waitFor(() => expect(fates).toEqual(['sent', 'lost']));
  await stopServer(server);
});

test('who sends many requests at once holds up nobody else', async () => {
  const asked: string[] = [];
  // Takes every path and notes the order in which requests get their turn.
  const note = async ({ path }: Ask) => ({ status: 200, body: asked.push(path) });
  const server = createServer(await answerFor(farms.folder, [note])).listen(0);
  const { port } = server.address() as AddressInfo;
  const ask = (path: string) => fetch(`http://127.0.0.1:${port}/${path}`).then(answer => answer.text());
  // From here on the connection is open.
  await ask('first');
  // A bare socket, since fetch doesn't send requests on one connection without waiting for
  // answers. `resume` throws the answers away; unread, they would pile up and stall the
  // connection.
  const socket = connect(port).resume();
  await once(socket, 'connect');
  socket.write('GET /many HTTP/1.1\r\nHost: farm\r\n\r\n'.repeat(1000));
  // Waits until the server has begun with the thousand, so that the other request really comes
  // after them.
  await once(server, 'request');
  await ask('other');
  // Worked off strictly in order of arrival, the other request would stand near index 1001, behind
  // all of the thousand.
  expect(asked.indexOf('/other')).toBeLessThan(500);
  // The first, the thousand and the other one: none is dropped.
  await vi.waitFor(() => expect(asked).toHaveLength(1002));
  socket.destroy();
  await stopServer(server);
});

test.each([
  ['br, gzip;q=0.5', 'br', brotliDecompressSync],
  ['gzip, deflate', 'gzip', gunzipSync],
  ['identity', undefined, (text: Buffer) => text],
])('to a browser that takes "%s" files come so', async (accepted, encoding, unpack) => {
  // The second answer has to equal the first, whether it is packed anew or kept.
  for (const _ of [1, 2]) {
    // Node's own `get` leaves the body packed, while fetch would unpack it unasked.
    const [answer] = await once(get(farms.address, { headers: { 'Accept-Encoding': accepted } }), 'response');
    expect(answer.headers['content-encoding']).toBe(encoding);
    expect(unpack(Buffer.concat(await answer.toArray())).toString()).toBe(testPage);
  }
});

test('it ends although browsers keep their connections, and finishes its answers', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'end-'));
  const server = await startServer(folder, 0, { folder });
  const { port } = server.address() as AddressInfo;
  // Keeps its connection open after an answer, as browsers do.
  const agent = new Agent({ keepAlive: true });
  const [idle] = await once(get({ port, agent, path: '/api/farms' }), 'response');
  // Only when an answer has been read to its end does the agent keep the connection as an idle
  // one.
  idle.resume();
  await once(idle, 'end');
  // Not awaited here: the write has to be under way when the server is told to stop.
  const write = fetch(`http://localhost:${port}/api/farms/last`, { method: 'PUT', body: '{"state":{"coins":1}}' });
  await once(server, 'request');
  const start = performance.now();
  await stopServer(server);
  // `main.ts` ends the process 900 milliseconds after the signal, so waiting for idle connections
  // to time out would cost answers.
  expect(performance.now() - start).toBeLessThan(1000);
  expect((await write).status).toBe(200);
  agent.destroy();
  await rm(folder, { recursive: true });
});

test('what keeps it from starting is told in a sentence', async () => {
  const damaged = await mkdtemp(join(tmpdir(), 'damaged-'));
  const file = join(damaged, 'farms.db');
  const database = await openDatabase({ folder: damaged });
  // Brings what is in the write-ahead log into `farms.db` and empties the log, so that the damage
  // below hits the pages that are read.
  await database.read('PRAGMA wal_checkpoint(TRUNCATE)');
  await database.close();
  // The first 20,000 bytes stay, and with them the header: the file still passes for a database,
  // but its later pages are broken.
  await writeFile(file, (await readFile(file)).fill(7, 20_000));
  const port = Number(new URL(farms.address).port);
  // A port that the shared server holds, a broken database, and a plain file where a folder is
  // expected.
  const cases: [data: string, port: number, sentence: string][] = [
    [farms.folder, port, `Port ${port} is taken: name another one in PORT.`],
    [damaged, 0, `The database in ${damaged} is damaged:`],
    [file, 0, `Nothing can be written in ${file}:`],
  ];
  for (const [data, wanted, sentence] of cases) {
    // The error becomes the value. Port 0 lets the system choose a free one, so only the data can
    // fail in those cases.
    const trouble = await startServer(farms.folder, wanted, { folder: data }).catch(error => error);
    expect(explainTrouble(trouble, { port: wanted, data })).toContain(sentence);
  }
  // Made by hand, because whether port 80 is really denied depends on the system and on who runs
  // the test.
  const closedPort = Object.assign(new Error(), { code: 'EACCES', syscall: 'listen' });
  expect(explainTrouble(closedPort, { port: 80, data: '' })).toContain('Port 80 is kept');
  await rm(damaged, { recursive: true });
});
