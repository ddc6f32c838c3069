import { expect, test } from 'vitest';
import { shortenWaits } from './shortenWaits';
import { newFarmState } from './state';

const day = 86_400_000;

/** A farm on which everything is waited for, as it is saved at that time. */
function busyFarm(now: number) {
  return {
    ...newFarmState(),
    building: { sw1: { type: 'casa', end: now + 9000 }, sw2: { type: 'palacio', end: now + 9000 } },
    hireQ: [now + 4000, now + 25_000],
    regrow: { '1,0#t1': { x: 1, z: 1, k: 1, at: now + 60_000 } },
    crocGone: { '1,0': now + 900_000 },
    nextRock: now + 100_000,
    nextInvite: now + 600_000,
    nextHorde: now + 200_000,
    nextChest: now + 480_000,
  };
}

test('nothing is waited for longer than it takes, though the clock was set back by a day', () => {
  const now = 1e12;
  const farm = busyFarm(now + day);
  shortenWaits(farm, now);
  expect(farm).toMatchObject({
    // The second is no building of today: it stays in the save.
    building: { sw1: { end: now + 45_000 }, sw2: { end: now + day + 9000 } },
    hireQ: [now + 25_000, now + 25_000],
    regrow: { '1,0#t1': { at: now + 120_000 } },
    crocGone: { '1,0': now + 900_000 },
    nextRock: now + 300_000,
    nextInvite: now + 3_600_000,
    nextHorde: now + 300_000,
    nextChest: now + 840_000,
  });
});

test('with a clock that runs as it should nothing comes earlier', () => {
  const farm = busyFarm(1e12);
  const before = structuredClone(farm);
  shortenWaits(farm, 1e12);
  expect(farm).toEqual(before);
});
