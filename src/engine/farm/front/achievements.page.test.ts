/*
 * Shows two achievements at once under a fake clock and reads the card's names and computed style
 * from the test page, before and after each card's time is up.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showAchievement } from './achievements';
import { openTestPage } from './testPage';

beforeEach(() => {
  vi.useFakeTimers();
  openTestPage();
});

test('achievements wait for one another, wear the farm’s letters, and let every tap through', async () => {
  showAchievement({ name: '<b>Mão na terra</b>', icon: '🧺' });
  showAchievement({ name: 'Vale aberto', icon: '🗺️' });
  const names = (): (string | null)[] => [...document.querySelectorAll('#won b')].map(({ textContent }) => textContent);
  // The name's tags come back as plain text; parsed as markup, they would add a second b.
  expect(names()).toEqual(['<b>Mão na terra</b>']);
  const card = document.querySelector('#won');
  if (!card) throw new Error('no card');
  const { fontFamily, pointerEvents, borderImageSource } = getComputedStyle(card);
  expect([fontFamily.split(',')[0], pointerEvents]).toEqual(['Fredoka', 'none']);
  expect(borderImageSource).toMatch(/^url/);

  // A card goes 3800 + 300 = 4100 ms after it came: 4200 falls within the second card's time, 8400
  // after its end at 8200.
  vi.advanceTimersByTime(4200);
  expect(names()).toEqual(['Vale aberto']);
  vi.advanceTimersByTime(4200);
  expect(names()).toEqual([]);
});
