/*
 * Opens eggs on fresh farm states and checks what they leave in cows, coins and eggs. The question
 * box is replaced by one that answers at once from a shared object, and the ad by hooks that
 * either need none or fail.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { setFarmHooks } from '../core/farmHooks';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { openEgg } from './egg';
import { showToast } from './messages';

/**
 * The mock factories are moved above the imports, so what they use has to be hoisted as well.
 */
const nothing = vi.hoisted(() => () => {});
const answer = vi.hoisted(() => ({ question: '', yes: true }));
vi.mock('./messages', () => ({ showToast: vi.fn() }));
vi.mock('./labels', () => ({ addLabel: () => ({ remove: nothing }) }));
vi.mock('./hud', () => ({
  byId: () => null,
  askConfirm: (text: string, onYes: () => void) => {
    answer.question = text;
    if (answer.yes) onYes();
  },
  element: () => ({}),
  setHtmlIfChanged: nothing,
  setClassIfChanged: nothing,
}));

afterEach(() => {
  vi.restoreAllMocks();
});

// The lucks lie around the limits 0.08 and 0.35; 0.35 itself already gives the common cow.
test.each([
  [0.07, { cows: [0, 0, 2], coins: 200, ads: 2 }, '🥚 Ovo surpresa: Vaca Dourada!'],
  [0.34, { cows: [0, 0, 1], coins: 200, ads: 2 }, '🥚 Ovo surpresa: Vaca Malhada!'],
  [0.35, { cows: [0, 0, 0], coins: 200, ads: 2 }, '🥚 Ovo surpresa: Vaca Comum!'],
])('luck %d', (luck, farm, text) => {
  setFarmHooks({ adsNone: true } as FarmHooks);
  setFarmState(newFarmState());
  vi.spyOn(Math, 'random').mockReturnValue(luck);
  openEgg();
  expect(farmState).toMatchObject(farm);
  expect(showToast).toHaveBeenLastCalledWith(text, 'gain');
});

test('before anything starts, the egg says what it is and what it takes', () => {
  setFarmHooks({ adsReal: true } as FarmHooks);
  setFarmState({ ...newFarmState(), ads: 1 });
  answer.yes = false;
  openEgg();
  expect(farmState.ads).toBe(1);
  expect(answer.question).toMatch(/vaca.*anúncio.*1 ovo\./);
  // The answer is shared by all tests here, and the next one needs a yes.
  answer.yes = true;
});

test('full pens pay coins, a missing ad gives the egg back, and no egg is left after the last', async () => {
  setFarmHooks({ adsNone: true } as FarmHooks);
  const cows = [0, 0, 0, 0, 0, 1];
  // The state gets a copy, so that a cow pushed by mistake would not also change the expected
  // list.
  setFarmState({ ...newFarmState(), cows: [...cows], ads: 2 });
  openEgg();
  expect(farmState).toMatchObject({ cows, coins: 700, ads: 1 });

  const hooks = { adsReal: true, gameplay: vi.fn(), rewarded: async () => false };
  setFarmHooks(hooks as Partial<FarmHooks> as FarmHooks);
  farmState.ads = 2;
  openEgg();
  // Ignored while the first egg waits for its ad: the count stays at 1 instead of falling to 0.
  openEgg();
  expect(farmState).toMatchObject({ ads: 1, eggInAd: true });
  // The refund comes only after the promise of the ad has settled, hence the wait.
  await vi.waitFor(() => expect(farmState.ads).toBe(2));
  expect(farmState.eggInAd).toBeUndefined();

  farmState.ads = 0;
  openEgg();
  expect(farmState).toMatchObject({ coins: 700, ads: 0 });
  expect(showToast).toHaveBeenLastCalledWith('📺 Volte amanhã para mais ovos');
});
