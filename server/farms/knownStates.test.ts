/*
 * Counts the reads that KnownStates makes of a fake database, whose row follows `farm`, to tell
 * visits answered from memory from those that weren't.
 */
import { expect, test, vi } from 'vitest';
import type { Database } from '../store/database';
import { KnownStates } from './knownStates';

test('a farm that many visit is looked for in its save once for each version, and forgotten for others', async () => {
  let farm = { rev: 1, updated: 1 };
  const read = vi.fn<Database['read']>(async () => [{ ...farm, state: `{"coins":${farm.updated}}` }]);
  const states = new KnownStates({ read } as Partial<Database> as Database);
  const visit = async (id: string): Promise<string> => String((await states.find(id, farm)).state);
  // The last one after an older database was put back.
  for (const [rev, updated] of [
    [1, 1],
    [2, 2],
    [2, 3],
  ] as const) {
    farm = { rev, updated };
    for (let visitor = 0; visitor < 100; visitor++) expect(await visit('sol')).toBe(`{"coins":${updated}}`);
  }
  expect(read).toHaveBeenCalledTimes(3);
  for (let other = 0; other < 50; other++) await visit(`farm-${other}`);
  await visit('sol');
  // Three versions of sol, 50 other farms and sol again make 54: the fiftieth other farm was entry
  // 51, which pushed out sol.
  expect(read).toHaveBeenCalledTimes(54);
});
