import { beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  vi.resetModules();
});

/** The preferences as a page that has just opened reads them. */
async function openPage() {
  const [prefs, stored] = await Promise.all([import('./prefs'), import('../base/stored')]);
  return { ...prefs, ...stored };
}

test('what is stored counts where it is a choice that there is', async () => {
  const { boardPrefs, removeStored, saveStored } = await openPage();
  saveStored('boardgames.prefs', { name: ` ${'a'.repeat(20)}`, level: 'mad', hints: 'no', speed: 'turbo' });
  expect(boardPrefs()).toMatchObject({ name: 'a'.repeat(16), level: 'medium', hints: true, speed: 'turbo' });
  removeStored('boardgames.prefs');
});

test('the chess setup follows only what was changed', async () => {
  const { boardPrefs, loadStored, noteLevel, saveBoardPrefs, saveStored } = await openPage();
  const setup = { yourName: 'Ana', level: 'hard', turnCamera: false, clock: 5 };
  saveStored('chess.settings', setup);
  saveBoardPrefs({ lockCamera: true });
  expect(loadStored('chess.settings', {})).toEqual(setup);
  saveBoardPrefs({ level: 'easy' });
  expect(loadStored('chess.settings', {})).toEqual({ ...setup, level: 'easy' });
  // A match of another game changes only what the settings show.
  noteLevel('medium');
  expect([boardPrefs().level, loadStored('chess.settings', {})]).toEqual(['medium', { ...setup, level: 'easy' }]);
});
