// Writes that share a transaction, what is left after the server was killed in the middle of them, and copies that are put
// back then.
import { type ChildProcess, execFileSync, fork } from 'node:child_process';
import { once } from 'node:events';
import { copyFile, mkdtemp, rm } from 'node:fs/promises';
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
  // All four are called in the same turn, so they wait together and are first tried as one group.
  // That is refused, and then each is carried out alone, in order.
  const outcomes = await Promise.allSettled([
    database.write(insert('a')),
    database.write(insert('b'), insert('a')),
    database.write({ sql: 'SELECT ?', args: [Number.NaN] }),
    database.write(insert('c'), { sql: `UPDATE things SET name = 'd' WHERE name = 'c'` }),
  ]);
  expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'rejected', 'fulfilled']);
  expect(outcomes[3]).toMatchObject({ value: [{ changed: 1, rows: [{ name: 'c' }] }, { changed: 1 }] });
  // No 'b': its insert went through, but was undone with the second 'a' of the same write.
  expect(await database.read('SELECT name FROM things ORDER BY name')).toMatchObject([{ name: 'a' }, { name: 'd' }]);
  await database.close();
});

/** More of them are worth their time after a change to the store. */
const kills = Number(process.env.KILLS ?? 4);
const players = 8;

test('whatever was answered is there after a kill', { timeout: 30_000 * (kills + 1) }, async () => {
  const data = join(folder, 'killed');
  const cookie = `farmer=${'k'.repeat(43)}`;
  // The last rev each player was told, 0 for none. It outlives the server, so the next round can
  // hold the file against it.
  const saved = Array<number>(players).fill(0);
  // With 4 there are five rounds, and each ends in a kill. Farms are looked at when a round
  // begins, so only the integrity check sees what the last one leaves.
  for (let kill = 0; kill <= kills; kill++) {
    const { server, address } = await startKillable(data);
    const farms = saved.map((_, player) => `${address}/api/farms/farm-${player}`);
    for (const [player, farm] of farms.entries()) {
      const rev = saved[player] ?? 0;
      const stored = await (await fetch(farm)).json();
      // The write that was under way may have come through too.
      if (rev > 0) expect([rev, rev + 1]).toContain(stored.rev);
      if (stored.rev) expect(stored.state).toEqual(stateOf(stored.rev));
      // Takes over a rev that came through unanswered, because the next save has to name it as its
      // base.
      saved[player] = stored.rev ?? 0;
    }
    // These loops end only when the kill makes a request fail. A rev is noted once its answer has
    // been read, so it never runs ahead of what the server promised.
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
    // A random moment, so that kills hit writes at different points.
    await pause(200 * Math.random());
    server.kill('SIGKILL');
    // The next round opens the same file, so the old process has to be gone first. The players'
    // failures are expected here.
    await Promise.all([once(server, 'exit'), Promise.allSettled(playing)]);
  }
  const database = await openDatabase({ folder: data });
  expect(await database.read('PRAGMA integrity_check')).toMatchObject([{ integrity_check: 'ok' }]);
  await database.close();
});

const copyTool = fileURLToPath(new URL('../../tools/copyFarms.ts', import.meta.url));
// Whoever has the file open last writes the log into it as he ends.
const openOnce = `new (require('libsql'))(process.env.DATA + '/farms.db').exec('PRAGMA quick_check')`;

test.each([
  ['by the tool while the server runs', true],
  ['of the file itself while nobody has it open', false],
])('a copy made %s is as it was when it is put back after a kill', async (how, isRunning) => {
  const data = join(folder, how);
  const cookie = `farmer=${'k'.repeat(43)}`;
  // Returns the states found before anything is saved, which is what the last kill or copy left
  // behind. The server is killed at the end, even when an expectation fails.
  const play = async (revs: readonly number[], andThen?: () => unknown): Promise<unknown[]> => {
    const { server, address } = await startKillable(data);
    try {
      const farms = Array.from({ length: players }, (_, player) => `${address}/api/farms/farm-${player}`);
      const found = await Promise.all(farms.map(async farm => (await (await fetch(farm)).json()).state));
      for (const rev of revs) {
        const body = JSON.stringify({ base: rev - 1, state: stateOf(rev) });
        const saves = farms.map(farm => fetch(farm, { method: 'PUT', headers: { cookie }, body }));
        expect((await Promise.all(saves)).map(({ status }) => status)).toEqual(Array(players).fill(200));
      }
      // Still before the kill, so the tool copies a file that the server has open.
      await andThen?.();
      return found;
    } finally {
      server.kill('SIGKILL');
      await once(server, 'exit');
    }
  };
  const file = join(data, 'farms.db');
  const copy = `${data}.db`;
  const runNode = (...words: string[]) =>
    execFileSync(process.execPath, words, { env: { ...process.env, DATA: data } });
  await play([1, 2, 3], () => isRunning && runNode('--import', 'tsx', copyTool, copy));
  if (!isRunning) {
    // After the kill the newest saves may stand only in the log. This brings them into the file,
    // which alone is copied next.
    runNode('-e', openOnce);
    await copyFile(file, copy);
  }
  await play([4, 5, 6]);
  // Only the file is replaced. What the killed server left beside it, with saves up to rev 6,
  // stays there for the next start to deal with.
  await copyFile(copy, file);
  // Rev 3 is what the copy held; anything of 4 to 6 would have come from the old log.
  expect(await play([4, 5])).toEqual(Array(players).fill(stateOf(3)));
  // Saves made after the copy was put back have to outlast a kill as well.
  expect(await play([])).toEqual(Array(players).fill(stateOf(5)));
});

/**
 * The whole state follows from the rev, so a mixed or torn farm shows. Its size jumps: rev 10
 * repeats '10;' 9970 times, rev 11 repeats '11;' only 967 times.
 */
function stateOf(rev: number): object {
  return { coins: rev, bag: `${rev};`.repeat((rev * 997) % 10_000) };
}

async function startKillable(data: string): Promise<{ server: ChildProcess; address: string }> {
  const program = fileURLToPath(new URL('../../tools/bench/savingServer.ts', import.meta.url));
  const server = fork(program, ['farms', data], { execArgv: ['--import', 'tsx'] });
  // Waits for the child's first message, which carries the port.
  const [port] = await once(server, 'message');
  return { server, address: `http://localhost:${port}` };
}
