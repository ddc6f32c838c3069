/*
 * Taps the farm once, opens a panel, then clicks a button a given way and time later, and counts
 * whether the click arrives. The window's capturing listener compares that click with the tap's
 * place and time, and stops it before the button hears of it.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { element, togglePanel } from '../front/hud';
import { openTestPage } from '../front/testPage';
import { listenToInput } from './inputEvents';
import { createStage, farmRenderer } from './stage';

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The stage comes first, since listening starts on its renderer's canvas.
  createStage(openTestPage());
  // The pointers of this test are unknown to the browser.
  farmRenderer.domElement.setPointerCapture = () => {};
  listenToInput();
});

test.each([
  ['on what has just come up the second of two quick taps on the farm presses nothing', 'askYes', 10, 200, 0],
  ['on what has just come up a press beside the first tap counts', 'askYes', 80, 200, 1],
  ['on what has just come up a later press counts', 'askYes', 10, 600, 1],
  ['a button that was missed at first takes the second tap', 'bMap', 10, 200, 1],
])('%s', (_, button, away, ms, presses) => {
  // A clock held still makes the gap exact: 200 ms lies within the 450 of a second tap, 600
  // beyond.
  const now = vi.spyOn(performance, 'now').mockReturnValue(5000);
  const pointer = { pointerId: 5, isPrimary: true, bubbles: true, clientX: 100, clientY: 300 };
  for (const type of ['pointerdown', 'pointerup']) {
    farmRenderer.domElement.dispatchEvent(new PointerEvent(type, pointer));
  }
  togglePanel('askP', true);
  const onClick = vi.fn();
  element(button).addEventListener('click', onClick);
  now.mockReturnValue(5000 + ms);
  element(button).dispatchEvent(new MouseEvent('click', { bubbles: true, clientX: 100 + away, clientY: 300 }));
  now.mockRestore();
  expect(onClick).toHaveBeenCalledTimes(presses);
});
