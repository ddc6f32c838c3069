/*
 * Checks how reports reach the engine: records directly, counts summed until a timer or an
 * explicit flush sends them. A mock takes the place of the engine's hook and fake timers drive the
 * pause, both set up anew before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { setFarmHooks } from './farmHooks';
import { reportAchievement, reportCounted } from './report';
import { session } from './save/session';

const achieve = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  achieve.mockReset();
  setFarmHooks({ achieve } as Partial<FarmHooks> as FarmHooks);
});

afterEach(() => {
  // Left set, it would silence the reports of a test that follows.
  session.visitId = null;
  vi.useRealTimers();
});

test('the engine hears of records at once, and of what is counted once a second or when the page goes', () => {
  for (let i = 0; i < 5; i++) reportAchievement('pmr_harvest');
  reportAchievement('pmr_zone', 3, 'max');
  expect(achieve.mock.calls).toEqual([['pmr_zone', 3, 'max']]);
  vi.advanceTimersByTime(1000);
  expect(achieve).toHaveBeenLastCalledWith('pmr_harvest', 5, 'add');

  reportAchievement('pmr_harvest');
  reportCounted();
  // The flush emptied the sums, so the timer still pending finds nothing to send: the calls stay
  // at the record, 5 and 1.
  vi.advanceTimersByTime(5000);
  expect(achieve).toHaveBeenCalledTimes(3);
  expect(achieve).toHaveBeenLastCalledWith('pmr_harvest', 1, 'add');
});

test("nothing counts on somebody else's farm, and a failing engine stops nobody", () => {
  const warning = vi.spyOn(console, 'warn').mockReturnValue();
  achieve.mockImplementation(() => {
    throw new Error('full');
  });
  reportAchievement('pmr_coins', 1, 'max');
  expect(warning).toHaveBeenCalledOnce();
  session.visitId = 'bia';
  reportAchievement('pmr_coins', 1, 'max');
  expect(achieve).toHaveBeenCalledOnce();
});
