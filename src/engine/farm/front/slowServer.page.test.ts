/*
 * Plays through a start at which the farm server leaves its list of farms open until play has long
 * begun. The test holds that answer back in `answer`, clicks its way into play, and only then lets
 * the list come. After that the browser's farm has to be registered, with its id in the session,
 * the address and the storage.
 */
import { expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { playing } from '../core/clock';
import { setFarmHooks } from '../core/farmHooks';
import { fakeServer } from '../core/save/fakePage';
import { type FarmServer, type ServerFarmEntry, setFarmSources } from '../core/save/farmSources';
import { loadFarm } from '../core/save/loadFarm';
import { session } from '../core/save/session';
import { element } from './hud';
import { setUpStartScreen } from './startScreen';
import { openTestPage } from './testPage';

test('nobody waits for the farm server, which gets the farm once however late it answers', async () => {
  localStorage.clear();
  const { href } = location;
  setFarmHooks({} as FarmHooks);
  let answer: (farms: ServerFarmEntry[]) => void = () => {};
  const list = (): Promise<ServerFarmEntry[]> =>
    new Promise(resolve => {
      answer = resolve;
    });
  const write = vi.fn<FarmServer['write']>(async () => ({ kind: 'stored', rev: 1 }));
  setFarmSources({ server: fakeServer({ list, write }) });
  openTestPage();
  await loadFarm();
  setUpStartScreen();

  element('sPlay').click();
  // The second click finds the game playing and does nothing. Otherwise two loops would wait for
  // the server and could register the farm twice.
  element('sPlay').click();
  expect([playing, session.serverFarmId]).toEqual([true, null]);

  answer([]);
  // The stored answer carries `rev: 1`, so this number in the session shows that the write has
  // come back.
  await vi.waitFor(() => expect(session.serverRev).toBe(1));
  const id = session.serverFarmId ?? '';
  // Nothing is built and no name typed, hence "Minha fazenda".
  expect(write.mock.calls).toEqual([[id, expect.objectContaining({ name: 'Minha fazenda', base: 0, force: false })]]);
  expect(new URLSearchParams(location.search).get('farm')).toBe(id);
  expect(localStorage.getItem('pomarel-current')).toBe(id);
  expect(localStorage.getItem(`pomarel-farm-${id}`)).toContain('"coins":200');
  // Registering has put the farm's id into the address, which is set back here.
  history.replaceState(null, '', href);
});
