import { expect, test, vi } from 'vitest';
import type { FarmHooks } from '../module';
import { openFarmPage } from './farmPage';

test('the farm is told of each achievement once', async () => {
  const app = document.body.appendChild(document.createElement('div'));
  const runFarm = vi.fn(async (_root: HTMLElement, _farm: object, _hooks: FarmHooks): Promise<void> => {});
  openFarmPage(app, { type: 'farm' }, runFarm);
  const hooks = runFarm.mock.lastCall?.[2];
  const told: string[] = [];
  hooks?.onAchieved(({ icon, name }) => told.push(`${icon} ${name}`));

  // The first harvest already earns the achievement; the two after it raise the count but must not
  // report again.
  for (let harvests = 0; harvests < 3; harvests++) hooks?.achieve('pmr_harvest', 1, 'add');
  expect(told).toEqual(['🌱 Primeira colheita']);
});
