// Each copy of the farm has its pace: some are written less often than the farm is saved.

/**
 * Gives a test that is true once in so many milliseconds, and whenever it is told that it can't wait. Where the pace changes,
 * it is asked for at each test.
 */
export function pace(ms: number | (() => number)): (immediate: boolean) => boolean {
  let last = 0;
  return immediate => {
    const now = Date.now();
    // A clock that was set back would else hold the copy up as long.
    if (!immediate && Math.abs(now - last) < (typeof ms === 'number' ? ms : ms())) return false;
    last = now;
    return true;
  };
}
