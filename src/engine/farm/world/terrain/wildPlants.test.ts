import { beforeEach, expect, test, vi } from 'vitest';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { unlockZone } from './unlockZone';
import { zoneAt } from './zones';

vi.mock('../../front/messages', () => ({ showToast: () => {} }));
vi.mock('../../front/gains', () => ({ flyResource: () => {} }));
vi.mock('../../front/labels', () => ({ addLabel: () => ({}), pinLabel: () => {}, hideLabel: () => {} }));
vi.mock('./signposts', () => ({ zoneSignpost: () => {} }));

beforeEach(() => {
  setFarmState(newFarmState());
  // The models are not loaded.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

// A log for each tree but at least three, so the quarry's single tree gives 3 and no trees give 0.
test.each([
  ['a wood', 1, 0, 17],
  ['a quarry with a single tree', 1, 1, 3],
  ['a swamp without trees', -2, 2, 0],
  ['cold land, where some pines stay', 1, -4, 5],
  ['a beach, whose palms stay', 1, 3, 0],
])('who buys %s gets the wood of its trees, and only then', (_, i, j, wood) => {
  const zone = zoneAt(i, j);
  const before = farmState.res.madeira;
  farmState.zones.push(zone.key);
  unlockZone(zone, true);
  // Without `fresh`, unlockZone returns before takeWood.
  unlockZone(zone, false);
  expect(farmState.res.madeira - before).toBe(wood);
});
