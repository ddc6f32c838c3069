import { beforeAll, expect, test, vi } from 'vitest';
import { mergedCows } from '../../core/building/mergeRules';
import { groundChanged } from '../../core/ground/footprints';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { injectPage } from '../../front/page';
import { refreshCows } from './livestock';
import { penAreas, penCows } from './pens';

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

test('a cow is seen in the pasture that she was led to, and the others stay where they are', () => {
  setFarmState({ ...newFarmState(), cows: [0, 0, 0, 0], built: { sw1: 'pasto' } });
  groundChanged();
  refreshCows();
  const standing = penCows.map(({ obj }) => [obj, obj.position.clone()]);
  const pasture = penAreas()[1] ?? expect.fail();
  farmState.cows.push(0);
  refreshCows(pasture.gate);
  expect(penCows.slice(0, 4).map(({ obj }) => [obj, obj.position])).toEqual(standing);
  const { area, obj } = penCows[4] ?? expect.fail();
  expect(area).toBe(pasture);
  expect(Math.abs(obj.position.x - pasture.gate.x)).toBeLessThan(1.2);
  expect(penCows.map(cow => penAreas().indexOf(cow.area))).toEqual([1, 1, 0, 0, 1]);
});
