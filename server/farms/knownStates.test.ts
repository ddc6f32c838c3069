import { expect, test, vi } from 'vitest';
import type { Database } from '../store/database';
import { KnownStates } from './knownStates';

test('a farm that many visit is looked for in its save once for each revision, and forgotten for others', async () => {
  let rev = 1;
  const read = vi.fn<Database['read']>(async () => [{ rev, state: `{"coins":${rev}}` }]);
  const states = new KnownStates({ read } as Partial<Database> as Database);
  const visit = async (id: string): Promise<string> => String((await states.find(id, rev)).state);
  for (const coins of [1, 2]) {
    rev = coins;
    for (let visitor = 0; visitor < 100; visitor++) expect(await visit('sol')).toBe(`{"coins":${coins}}`);
  }
  expect(read).toHaveBeenCalledTimes(2);
  for (let farm = 0; farm < 50; farm++) await visit(`farm-${farm}`);
  await visit('sol');
  expect(read).toHaveBeenCalledTimes(53);
});
