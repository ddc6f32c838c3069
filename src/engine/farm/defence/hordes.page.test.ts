// Each kind of horde from the player's yes to its end, once won and once lost, on a farm that runs.
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { preloadModels } from '../../base/models';
import type { FarmHooks } from '../../module';
import { runFarm } from '..';
import { placeBuilding } from '../core/building/placeBuilding';
import { updateFarm } from '../core/frame';
import { allSpots } from '../core/ground/spots';
import { farmPlayer } from '../core/player';
import { farmState, newFarmState } from '../core/save/state';
import { element } from '../front/hud';
import { isSheetOpen } from '../front/sheets';
import { setInHouse } from '../house/inside';
import { hourAt } from '../world/sky/day';
import { activeHorde, type HordeKey, pendingHorde } from './activeHorde';
import { type Foe, hordeCritters, seaAttackers, zombies } from './foes';
import { hordeKinds } from './hordeKinds';

const achieve = vi.fn();
const hooks: FarmHooks = {
  adsReal: false,
  adsNone: true,
  adsTry: false,
  gameplay() {},
  happytime() {},
  onMute() {},
  rewarded: async () => false,
  achieve,
  onAchieved() {},
  banner() {},
};

/** From the middle down to the shallow sea. */
const land = { zones: ['0,1', '0,2', '0,3', '0,4'], coastJ: 3, coldJ: -3 };

// The save is stored before the farm starts. Calls to the API fail with a TypeError, as fetch does
// without a network, while all others go to the real fetch, which is taken out before the spy
// replaces it.
beforeAll(async () => {
  const farm = { ...newFarmState(), ...land, task: 12, t: Date.now() };
  farm.stats.builds = 3;
  localStorage.setItem('pomarel-proto-v6', JSON.stringify(farm));
  const { fetch } = window;
  vi.spyOn(window, 'fetch').mockImplementation((address, options) => {
    return String(address).includes('/api/') ? Promise.reject(new TypeError('no server')) : fetch(address, options);
  });
  await preloadModels();
  await runFarm(document.body.appendChild(document.createElement('div')), { type: 'farm' }, hooks);
});

// The farm runs on from test to test and keeps its coins, buildings and wins, so the tests compare
// with values read beforehand. Only the farmer's place and the wait for the next horde are put
// back here.
beforeEach(() => {
  farmPlayer.o.position.set(0, 0, 1);
  farmState.nextHorde = 0;
});
afterEach(() => setInHouse(false));

function setHour(hour: number): void {
  // Adding 24 keeps the remainder from going negative: with hourAt at 15, asking for 12 gives 21.
  farmState.dayShift = (24 + hour - hourAt(Date.now())) % 24;
  updateFarm(0.05);
}

function foes(): Foe[] {
  return [...zombies, ...hordeCritters, ...seaAttackers];
}

/** Through the button and the sheet, as a player does it. */
function accept(type: HordeKey): void {
  element('bH').click();
  // The sheet may open on any kind, so it is turned until the button shows the wanted icon. Four
  // turns are enough to pass all four kinds; if none fits, the last one shown is accepted, and the
  // caller has to notice.
  for (let turn = 0; turn < 4 && !element('hgo').textContent?.includes(hordeKinds[type].icon); turn++) {
    element('hnext').click();
  }
  element('hgo').click();
}

/** Lets the attack go on until it is over; gives the seconds that it took. */
function playOut(step: () => void = () => {}): number {
  // These are simulated seconds, in frames of 0.05. Without a horde it returns 0 at once, which
  // would pass any upper limit, so callers also check that one had begun. An attack that never
  // ends gives infinity and fails that limit.
  for (let seconds = 0; seconds < 600; seconds += 0.05) {
    if (!activeHorde) return seconds;
    step();
    updateFarm(0.05);
  }
  return Number.POSITIVE_INFINITY;
}

/** The farmer goes wherever one of them is, and takes no harvest along. */
function chase(): void {
  farmPlayer.bag.length = 0;
  const [foe] = foes();
  // Sea attackers are not followed; against them the farmer stays where he is.
  if (foe && !seaAttackers.includes(foe)) farmPlayer.o.position.set(foe.x, 0, foe.z);
}

function buildAtSea(key: string): void {
  // The building goes both into the saved state and into the world, under the same spot.
  const { id, x, z } = allSpots().find(({ zone }) => zone === '0,4') ?? expect.fail('no spot in the sea');
  farmState.built[id] = key;
  placeBuilding(id, x, z, key, false);
}

/**
 * Hours at which each kind comes as soon as it is accepted, instead of staying pending.
 */
const hours = { zumbi: 22, praga: 22, mar: 12, bichos: 12 } as const;

test.each(Object.keys(hours) as HordeKey[])('%s: nobody fights them, and after a while they go', type => {
  setHour(hours[type]);
  setInHouse(true);
  // A deep copy, because the attack could change these objects in place and the comparison would
  // then hold whatever happened.
  const { built, res } = structuredClone(farmState);
  const { madeira, pedra } = res;
  const won = farmState[hordeKinds[type].won] ?? 0;
  const { coins } = farmState;
  accept(type);
  expect(activeHorde?.type).toBe(type);
  expect(playOut()).toBeLessThan(330);
  updateFarm(0.05);
  expect(foes()).toEqual([]);
  // Wood and stone must be untouched, and no coins paid; the other stores are not compared.
  expect(farmState).toMatchObject({ coins, built, res: { madeira, pedra } });
  expect(farmState[hordeKinds[type].won] ?? 0).toBe(won);
  expect(farmState.nextInvite).toBeGreaterThan(Date.now() + 500_000);
  expect(element('zchip').textContent).toBe('');
});

test.each(Object.keys(hours) as HordeKey[])('%s: whoever beats them all has the whole reward', type => {
  setHour(hours[type]);
  achieve.mockClear();
  // Since the chase leaves the sea alone, a patrol has to do the beating there.
  if (type === 'mar') buildAtSea('patrulha');
  const { won, bonus, drop } = hordeKinds[type];
  const before = { coins: farmState.coins, won: farmState[won] ?? 0 };
  accept(type);
  // Read before the fight, as activeHorde is empty once it is over. Five sea attackers, for
  // example, must bring at least 5 × (90 + 15) = 525 coins.
  const total = activeHorde?.total ?? 0;
  expect(playOut(chase)).toBeLessThan(240);
  expect(total).toBeGreaterThan(4);
  // The farmhouse pays besides.
  expect(farmState.coins - before.coins).toBeGreaterThanOrEqual(total * (bonus + drop));
  expect(farmState[won]).toBe(before.won + 1);
  // They need a while until they dare to come again.
  element('bH').click();
  expect([isSheetOpen('hask'), element('toast').textContent]).toEqual([false, expect.stringContaining('em 5 min')]);
});

// Between agreeing and dusk only pendingHorde is set. The hours 18.9 and 19.2 lie on either side
// of the moment when it turns into an active one. This horde is not played out, so a test added
// after this one would start in the middle of it.
test('who agrees by day is told when they come, and they come at dusk', () => {
  setHour(12);
  accept('zumbi');
  updateFarm(0.05);
  expect([activeHorde, pendingHorde]).toEqual([null, 'zumbi']);
  expect(element('zchip').textContent).toBe('🧟 vêm ao anoitecer');
  element('bH').click();
  expect(element('toast').textContent).toContain('🧟 Você já aceitou: vêm ao anoitecer');
  setHour(18.9);
  expect(activeHorde).toBeNull();
  setHour(19.2);
  updateFarm(0.05);
  expect(activeHorde).toMatchObject({ type: 'zumbi' });
  element('bH').click();
  expect(element('toast').textContent).toContain('Já tem uma horda acontecendo');
});
