/*
 * Runs the cows' code on a test page with a farm state set by hand, then reads what refreshCows
 * has put into penCows. That list and the farm state outlive a test, so each test first sets its
 * own state and calls refreshCows, which also clears away cows left from the test before.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../../module';
import { mergedCows } from '../../core/building/mergeRules';
import { mergeFromPanel } from '../../core/building/merging';
import { followPlayer, placeCamera } from '../../core/camera';
import { setFarmHooks } from '../../core/farmHooks';
import { groundChanged } from '../../core/ground/footprints';
import { farmPlayer } from '../../core/player';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { farmCamera } from '../../core/stage';
import { element } from '../../front/hud';
import { isSheetOpen, openSheet } from '../../front/sheets';
import { openTestPage } from '../../front/testPage';
import { refreshCows } from './livestock';
import { penAreas, penCows } from './pens';

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  setFarmHooks({ achieve() {} } as unknown as FarmHooks);
  openTestPage();
});

test('no milk is lost when a cow comes, or when three become one', () => {
  setFarmState({ ...newFarmState(), cows: [0, 0] });
  refreshCows();
  const milk = (): number[] => penCows.map(({ t }) => t);
  for (const [i, cow] of penCows.entries()) cow.t = [16, 3][i] ?? 0;
  farmState.cows.push(0);
  refreshCows();
  // The third finds no cow of her tier to take over, so she starts with the 10 of a newcomer.
  expect(milk()).toEqual([16, 3, 10]);
  farmState.cows = mergedCows(farmState.cows, 0) ?? [];
  refreshCows();
  // None of the three has the new tier, so all are left over and she gets the most that one of
  // them had: max(10, 16, 3, 10) = 16.
  expect(milk()).toEqual([16]);
});

test('three cows merged in the sheet leave it closed, with the new one named before the player', () => {
  setFarmState({ ...newFarmState(), cows: [1, 0, 0, 0] });
  refreshCows();
  openSheet('zoo');
  mergeFromPanel(0);
  expect([farmState.cows, isSheetOpen('zoo')]).toEqual([[1, 1], false]);
  expect(element('labels').querySelector('.born')?.textContent).toBe('🐄 Vaca Malhada');
  placeCamera();
  // Projected points run from -1 to 1 across the picture, so 0 and 0 are its middle.
  const { x, y } = penCows[1]?.obj.position.clone().project(farmCamera) ?? expect.fail();
  expect([x, y]).toEqual([expect.closeTo(0), expect.closeTo(0)]);
  // Then he sees himself again.
  for (let seconds = 0; seconds < 5; seconds += 0.05) followPlayer(0.05);
  expect(farmPlayer.o.position.clone().project(farmCamera).x).toBeCloseTo(0);
});

test('a cow is seen in the pasture that she was led to, and the others stay where they are', () => {
  setFarmState({ ...newFarmState(), cows: [0, 0, 0, 0], built: { sw1: 'pasto' } });
  // Pens are looked for again only when the ground's version has changed; without this the pasture
  // could be missing from the list.
  groundChanged();
  refreshCows();
  // Positions are copied because cows move by changing theirs in place; otherwise the comparison
  // below would hold even if one had jumped.
  const standing = penCows.map(({ obj }) => [obj, obj.position.clone()]);
  const pasture = penAreas()[1] ?? expect.fail();
  farmState.cows.push(0);
  refreshCows(pasture.gate);
  expect(penCows.slice(0, 4).map(({ obj }) => [obj, obj.position])).toEqual(standing);
  const { area, obj } = penCows[4] ?? expect.fail();
  expect(area).toBe(pasture);
  expect(Math.abs(obj.position.x - pasture.gate.x)).toBeLessThan(1.2);
  // The first two had moved to the empty pasture, where 2 of 3 against 2 of 6 ended the sharing;
  // the fifth takes its last place.
  expect(penCows.map(cow => penAreas().indexOf(cow.area))).toEqual([1, 1, 0, 0, 1]);
});
