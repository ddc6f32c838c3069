// What the server says of itself when the disk is full, and what it costs to ask.
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { openDatabase } from '../store/database';
import { watchHealth } from './health';

// Each change of the limit shows only after the held answer has run out, up to a second later,
// hence the waiting.
test('it is well as long as farms can be saved, however often it is asked', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'health-'));
  const database = await openDatabase({ folder });
  const save = () => database.write({ sql: 'INSERT INTO health (filling) VALUES (zeroblob(10000))' });
  const health = watchHealth(database);
  const isWell = async () => (await health()).status === 200;
  expect(await isWell()).toBe(true);

  // SQLite lets the file grow to this many pages and no further, so writes fail as on a full disk.
  await database.write({ sql: 'PRAGMA max_page_count = 200' });
  // Fills the file until a save rejects, which the catch turns into the false that ends the loop.
  while (await save().catch(() => false));
  await vi.waitFor(async () => expect(await isWell()).toBe(false), 10_000);
  await database.write({ sql: 'PRAGMA max_page_count = 1000000' });
  await vi.waitFor(async () => expect(await isWell()).toBe(true), 10_000);

  const write = vi.spyOn(database, 'write');
  // Rounds of a hundred repeat until one finds the held answer gone. That whole round has to share
  // a single write.
  await vi.waitFor(async () => {
    await Promise.all(Array.from({ length: 100 }, isWell));
    expect(write).toHaveBeenCalled();
  }, 10_000);
  expect(write).toHaveBeenCalledTimes(1);
  await database.close();
  await rm(folder, { recursive: true });
});
