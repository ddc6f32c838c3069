import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { gameConfig } from './config';
import { showStudioSplash } from './splash';

const address = location.href;

beforeEach(() => {
  vi.useFakeTimers();
  sessionStorage.removeItem('quelm-splash');
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  history.replaceState(null, '', address);
  gameConfig.studioSplash = undefined;
  for (const left of document.querySelectorAll('.studio-splash')) left.remove();
});

function splash(): Element | null {
  return document.querySelector('.studio-splash');
}

function press(): void {
  splash()?.dispatchEvent(new PointerEvent('pointerdown'));
}

test('the splash stays 1400 ms, fades and leaves, and comes once in a tab', () => {
  const { done } = showStudioSplash();
  expect([...(splash()?.querySelectorAll('div') ?? [])].map(part => part.textContent)).toEqual([
    'NOXAVERTIS',
    '',
    'GAME STUDIO',
  ]);
  vi.advanceTimersByTime(1000);
  done();
  vi.advanceTimersByTime(399);
  expect(splash()?.classList.contains('out')).toBe(false);
  vi.advanceTimersByTime(1);
  expect(splash()?.classList.contains('out')).toBe(true);
  vi.advanceTimersByTime(500);
  expect(splash()).toBeNull();

  showStudioSplash().done();
  expect(splash()).toBeNull();
});

test('a press skips the splash only after loading', () => {
  const { done } = showStudioSplash();
  press();
  vi.advanceTimersByTime(5);
  expect(splash()?.classList.contains('out')).toBe(false);
  done();
  press();
  expect(splash()?.classList.contains('out')).toBe(true);
});

test.each(['level', 'shots', 'nosplash', 'visit'])('no splash with %s in the address', name => {
  history.replaceState(null, '', `?${name}`);
  showStudioSplash();
  expect(splash()).toBeNull();
});

test('no splash in the phone app, nor for a game that wants none', () => {
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true });
  showStudioSplash();
  expect(splash()).toBeNull();
  vi.unstubAllGlobals();
  gameConfig.studioSplash = false;
  showStudioSplash();
  expect(splash()).toBeNull();
});
