import { beforeAll, expect, test, vi } from 'vitest';
import { mergedCows } from '../../core/building/mergeRules';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { injectPage } from '../../front/page';
import { refreshCows } from './livestock';
import { penCows } from './pens';

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const root = document.createElement('div');
  root.id = 'farm-root';
  document.body.append(root);
  injectPage(root);
});

test('no milk is lost when a cow comes, or when three become one', () => {
  setFarmState({ ...newFarmState(), cows: [0, 0] });
  refreshCows();
  const milk = (): number[] => penCows.map(({ t }) => t);
  for (const [i, cow] of penCows.entries()) cow.t = [16, 3][i] ?? 0;
  farmState.cows.push(0);
  refreshCows();
  expect(milk()).toEqual([16, 3, 10]);
  farmState.cows = mergedCows(farmState.cows, 0) ?? [];
  refreshCows();
  expect(milk()).toEqual([16]);
});
