import { expect, test, vi } from 'vitest';
import type { FarmHooks } from '../module';
import { openFarmPage } from './farmPage';
import '../../style.css';

test('what the farmer achieves is told above his farm', async () => {
  const app = document.body.appendChild(Object.assign(document.createElement('div'), { id: 'app' }));
  const runFarm = vi.fn(async (root: HTMLElement, _farm: object, _hooks: FarmHooks): Promise<void> => {
    root.style.cssText = 'position: fixed; inset: 0; z-index: 60';
  });
  openFarmPage(app, { type: 'farm' }, runFarm);
  expect(app.children).toHaveLength(0);

  runFarm.mock.lastCall?.[2].achieve('pmr_harvest', 1, 'add');
  const card = await vi.waitUntil(() => app.querySelector<HTMLElement>('.ach-toast'));
  Object.assign(card.style, { animation: 'none', pointerEvents: 'auto' });
  app.inert = false;
  const { x, y, width, height } = card.getBoundingClientRect();
  expect(document.elementFromPoint(x + width / 2, y + height / 2)?.closest('.ach-toast')).toBe(card);
});
