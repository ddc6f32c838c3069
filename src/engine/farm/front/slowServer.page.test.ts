import { afterEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { playing } from '../core/clock';
import { setFarmHooks } from '../core/farmHooks';
import { fakeServer } from '../core/save/fakePage';
import { setFarmSources } from '../core/save/farmSources';
import { loadFarm } from '../core/save/loadFarm';
import { element } from './hud';
import { setUpStartScreen } from './startScreen';
import { openTestPage } from './testPage';

afterEach(() => {
  vi.useRealTimers();
});

test('a farm server that never answers keeps nobody from playing for more than four seconds', async () => {
  localStorage.clear();
  setFarmHooks({} as FarmHooks);
  const silence = (): Promise<never> => new Promise(() => {});
  setFarmSources({ server: fakeServer({ list: silence, write: silence }) });
  openTestPage();
  await loadFarm();
  vi.useFakeTimers();
  setUpStartScreen();

  element('sPlay').click();
  await vi.advanceTimersByTimeAsync(3999);
  expect(playing).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  expect(playing).toBe(true);
});
