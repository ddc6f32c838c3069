import { expect, test, vi } from 'vitest';
import { loadFiles } from './moduleFiles';

// A failed download is not tried again: that would only take time.
vi.mock('../../base/download', () => ({ download: (load: () => Promise<unknown>) => load() }));

test('a game opens without a sound that is lost, but not without a picture', async () => {
  const { sounds } = await loadFiles({ sounds: { 'sounds/here.ogg': 'data:,', 'sounds/lost.ogg': 'blob:lost' } });
  await vi.waitFor(() => expect([...sounds.keys()]).toEqual(['here']));
  await expect(loadFiles({ pictures: { 'pictures/lost.png': 'blob:lost' } })).rejects.toThrow();
});
