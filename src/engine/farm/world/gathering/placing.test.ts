/*
 * Places a zone on a new save and again after parts of it were cleared, felled and built on, and
 * expects the rest to keep id, type, place and coins, since obsDone holds nothing but ids.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { producers } from '../../core/production/producers';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { zoneAt } from '../terrain/zones';
import { obstacles } from './obstacles';
import { placeObstacles } from './placing';

const places = () => new Map(obstacles.map(({ id, type, x, z, coins }) => [id, { type, x, z, coins }]));

function placeAnew(key: string) {
  // placeObstacles only appends, so without emptying both lists the first placing would still be
  // found after the second.
  obstacles.length = 0;
  producers.length = 0;
  const [i = 0, j = 0] = key.split(',').map(Number);
  placeObstacles(zoneAt(i, j));
  return places();
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  setFarmState(newFarmState());
});

test.each(['0,0', '1,0'])('zone %s keeps all its numbers when it is cleared and built on', key => {
  const fresh = placeAnew(key);
  const trees = [...fresh.keys()].filter(id => id.includes('#t'));
  const rocks = [...fresh.keys()].filter(id => !id.includes('#t'));
  const cleared = rocks.filter((_, index) => index % 2 === 0);
  const onSpot = obstacles.find(({ id, spot }) => spot && !cleared.includes(id));
  const felled = trees[1] ?? '';
  farmState.obsDone.push(...cleared);
  // Being in regrow is enough to get a stump instead of the tree, whatever the time in `at`.
  farmState.regrow[felled] = { ...(fresh.get(felled) ?? { x: 0, z: 0 }), k: 0, at: Number.MAX_SAFE_INTEGER };
  if (onSpot?.spot) farmState.built[onSpot.spot] = 'casa';

  for (const id of [...cleared, felled, onSpot?.id ?? '']) fresh.delete(id);
  expect(fresh.size).toBeGreaterThan(2);
  expect(placeAnew(key)).toEqual(fresh);
});
