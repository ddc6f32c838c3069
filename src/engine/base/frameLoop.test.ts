/*
 * Runs the frame loop on a made-up screen: the clock, the timers and the animation frames are
 * faked, so that ten seconds of refreshes pass at once, and the number and sum of the steps can be
 * checked.
 */
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  // `coarsePointer` is settled when the module loads, so each case must import it anew after its
  // own `matchMedia` stub.
  vi.resetModules();
});

/** Lets a screen refresh for ten seconds, and gives the steps of the frames that ran. */
async function steps(refreshes: number, isPhone: boolean): Promise<number[]> {
  vi.useFakeTimers({ toFake: ['setTimeout', 'performance'] });
  let asked: FrameRequestCallback[] = [];
  vi.stubGlobal('matchMedia', () => ({ matches: isPhone }));
  vi.stubGlobal('requestAnimationFrame', (callback: FrameRequestCallback) => asked.push(callback));
  const { startFrameLoop } = await import('./frameLoop');
  const found: number[] = [];
  startFrameLoop(seconds => found.push(seconds));
  const begin = performance.now();
  for (let i = 1; i <= 10 * refreshes; i++) {
    vi.advanceTimersByTime(begin + (1000 * i) / refreshes - performance.now());
    // Taken out first: a callback asks for its next frame while it runs, and that one belongs to a
    // later refresh.
    const due = asked;
    asked = [];
    for (const callback of due) callback(begin + (1000 * i) / refreshes);
  }
  return found;
}

test.each([
  [60, false, 60],
  [120, false, 120],
  [60, true, 30],
  [90, true, 30],
  [120, true, 30],
  // One that is slow anyway.
  [20, true, 20],
])('a screen with %i refreshes a second (phone: %s) shows %i pictures', async (refreshes, isPhone, pictures) => {
  const found = await steps(refreshes, isPhone);
  expect(Math.abs(found.length - 10 * pictures)).toBeLessThanOrEqual(1);
  const total = found.reduce((sum, seconds) => sum + seconds, 0);
  expect(Math.abs(total - 10)).toBeLessThan(0.05);
});
