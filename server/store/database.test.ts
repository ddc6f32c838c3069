// Writes that share a transaction, and what is left after the server was killed in the middle of them.
import { type ChildProcess, fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openDatabase } from './database';

let folder: string;
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'database-'));
});
afterAll(() => rm(folder, { recursive: true }));

test('a write that fails leaves nothing behind, and the others as they are', async () => {
  const database = await openDatabase({ folder });
  await database.write({ sql: 'CREATE TABLE things (name TEXT PRIMARY KEY)' });
  const insert = (name: string) => ({ sql: 'INSERT INTO things VALUES (?) RETURNING name', args: [name] });
  const outcomes = await Promise.allSettled([
    database.write(insert('a')),
    database.write(insert('b'), insert('a')),
    database.write({ sql: 'SELECT ?', args: [Number.NaN] }),
    database.write(insert('c'), { sql: `UPDATE things SET name = 'd' WHERE name = 'c'` }),
  ]);
  expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'rejected', 'fulfilled']);
  expect(outcomes[3]).toMatchObject({ value: [{ changed: 1, rows: [{ name: 'c' }] }, { changed: 1 }] });
  expect(await database.read('SELECT name FROM things ORDER BY name')).toMatchObject([{ name: 'a' }, { name: 'd' }]);
  await database.close();
});

/** More of them are worth their time after a change to the store. */
const kills = Number(process.env.KILLS ?? 4);
const players = 8;

test('whatever was answered is there after a kill', { timeout: 30_000 * (kills + 1) }, async () => {
  const data = join(folder, 'killed');
  const cookie = `farmer=${'k'.repeat(43)}`;
  const saved = Array<number>(players).fill(0);
  for (let kill = 0; kill <= kills; kill++) {
    const { server, address } = await startKillable(data);
    const farms = saved.map((_, player) => `${address}/api/farms/farm-${player}`);
    for (const [player, farm] of farms.entries()) {
      const rev = saved[player] ?? 0;
      const stored = await (await fetch(farm)).json();
      // The write that was under way may have come through too.
      if (rev > 0) expect([rev, rev + 1]).toContain(stored.rev);
      if (stored.rev) expect(stored.state).toEqual(stateOf(stored.rev));
      saved[player] = stored.rev ?? 0;
    }
    const playing = farms.map(async (farm, player) => {
      for (;;) {
        const base = saved[player] ?? 0;
        const body = JSON.stringify({ base, state: stateOf(base + 1) });
        const answer = await fetch(farm, { method: 'PUT', headers: { cookie }, body });
        saved[player] = (await answer.json()).rev;
      }
    });
    // However slow the machine is: everybody has been answered, and more is under way.
    while (Math.min(...saved) <= kill) await pause(5);
    await pause(200 * Math.random());
    server.kill('SIGKILL');
    await Promise.all([once(server, 'exit'), Promise.allSettled(playing)]);
  }
  const database = await openDatabase({ folder: data });
  expect(await database.read('PRAGMA integrity_check')).toMatchObject([{ integrity_check: 'ok' }]);
  await database.close();
});

function stateOf(rev: number): object {
  return { coins: rev, bag: `${rev};`.repeat((rev * 997) % 10_000) };
}

async function startKillable(data: string): Promise<{ server: ChildProcess; address: string }> {
  const program = fileURLToPath(new URL('../../tools/bench/savingServer.ts', import.meta.url));
  const server = fork(program, ['farms', data], { execArgv: ['--import', 'tsx'] });
  const [port] = await once(server, 'message');
  return { server, address: `http://localhost:${port}` };
}
