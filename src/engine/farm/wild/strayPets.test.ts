/*
 * Plays the life of a shy pet from its first wish to its taming, by the farmer or by a helper, and
 * what a tamed horse does afterwards. The rules, the farm state and the pet lists are the real
 * ones; toasts, labels, saving and the tests for view and blocked ground are replaced. Each test
 * starts with one fresh stray in the same zone and moves time on by calling the ticks itself.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { FarmHelper } from '../core/crew/helpers';
import { addFootprint } from '../core/ground/footprints';
import { farmPlayer } from '../core/player';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { riddenHorse } from '../vehicles/driven';
import { makeNpc } from '../world/life/characters';
import { makeZone } from '../world/terrain/zoneRules';
import { dismountHorse, mountHorse, tickHorse } from './horse';
import { petObjects, strayPets } from './petList';
import { spawnStrayPet, tamePet, tickStrayPets } from './strayPets';
import { tame } from './taming';

const toasts: string[] = [];
vi.mock('../front/messages', () => ({
  showToast: (text: string) => toasts.push(text),
  withdrawToast: () => {},
}));
vi.mock('../core/crew/walkToWork', () => ({ reaches: () => false }));
vi.mock('../front/labels', () => ({
  addLabel: () => ({ remove: () => {} }),
  pinLabel: () => true,
  hideLabel: () => {},
}));
vi.mock('../front/hud', () => ({
  element: () => ({ style: {} }),
  setHtmlIfChanged: () => {},
  setClassIfChanged: () => {},
}));
vi.mock('../front/pops', () => ({ popText: () => {} }));
vi.mock('../core/ground/groundTests', () => ({ isBlocked: () => false }));
// A pet out of view doesn't live on, so without this the ticks might do nothing.
vi.mock('../core/culling', () => ({ isInView: () => true }));
vi.mock('../core/save/saveFarm', () => ({ saveFarm: () => {} }));

const zone = makeZone(1, 0, 3, -3);
const { position } = farmPlayer.o;

function pass(seconds: number): void {
  for (let t = 0; t < seconds; t += 0.05) tickStrayPets(0.05);
}

/**
 * Measured from where the pet is now; it may walk on afterwards, so a test that wants to stay
 * close calls this again.
 */
function standBeside(away: number): void {
  const pet = strayPets[0]?.o.position;
  if (pet) position.set(pet.x + away, 0, pet.z);
}

beforeEach(() => {
  setFarmState(newFarmState());
  toasts.length = 0;
  // Emptied in place, because the tested modules hold these same arrays.
  strayPets.length = 0;
  petObjects.length = 0;
  farmPlayer.bag = [];
  farmPlayer.moving = false;
  position.set(-50, 0, 0);
  spawnStrayPet(zone, true);
});

test('a shy pet says what it wants, and is won by who stands still with that', () => {
  // 1.5 is within the 1.9 for taming, and his bag is empty: the first tick already tells the wish.
  standBeside(1.5);
  pass(0.1);
  expect(toasts.at(-1)).toBe('🐕 Ele quer 🥚 ou 🍞 — traga na mochila e pare perto');
  farmPlayer.bag = [
    { g: 'milho', v: 12 },
    { g: 'ovo', v: 20 },
  ];
  // It comes to him.
  standBeside(5);
  // At 5 it notices him and smells the egg. It needs some 3 units to come within 1.9, less than 2
  // seconds at its speed of 1.9.
  pass(6);
  expect(farmState).toMatchObject({ pets: ['cao'], petsFound: ['1,0'], activePet: 0 });
  expect(farmPlayer.bag).toEqual([{ g: 'milho', v: 12 }]);
  // The zone's key is in `petsFound` by now, so no second pet appears there.
  spawnStrayPet(zone, false);
  expect(strayPets).toEqual([]);
});

test('it runs from who moves toward it, but never far from its home', () => {
  const [stray] = strayPets;
  if (!stray) throw new Error('no pet in the zone');
  farmPlayer.bag = [{ g: 'ovo', v: 20 }];
  // Moving counts for more than the egg in his bag: it flees, and cannot be won.
  farmPlayer.moving = true;
  let farthest = 0;
  for (let i = 0; i < 300; i++) {
    standBeside(1);
    pass(0.05);
    const { x, z } = stray.o.position;
    farthest = Math.max(farthest, Math.hypot(x - stray.home.x, z - stray.home.z));
  }
  // Each flight aims 3 units on, and an aim more than 5 from home is replaced by home itself.
  // Driven straight away, it therefore turns soon after 2 units.
  expect(farthest).toBeGreaterThan(1.5);
  expect(farthest).toBeLessThan(5.1);
  expect(farmState.pets).toEqual([]);
});

test('who gets off a horse is put on again only when he has been away from it', () => {
  const [stray] = strayPets;
  if (!stray) throw new Error('no pet in the zone');
  // A copy isn't found in `strayPets`, which is searched by identity, so nothing is tamed.
  tamePet({ ...stray }, 'Você domou');
  expect(farmState.pets).toEqual([]);
  Object.assign(stray, { type: 'cavalo' });
  tamePet(stray, 'Você domou');
  // A horse gets a place in `horsePos` instead of becoming the pet that goes along.
  expect(farmState.activePet).toBe(-1);
  const wait = (): void => {
    for (let i = 0; i < 30; i++) tickHorse(0.05);
  };
  mountHorse(0);
  position.set(30, 0, 3);
  tickHorse(0.05);
  // The page may close while he rides.
  expect(farmState.horsePos[0]).toMatchObject({ x: 30, z: 3 });
  dismountHorse();
  wait();
  // `riddenHorse` is a live import, so it shows what the ticks have changed. A second and a half
  // beside the horse is not enough to mount again.
  expect(riddenHorse).toBeNull();
  position.x += 5;
  wait();
  position.x -= 5;
  wait();
  expect(riddenHorse).toBe(0);
});

test('where a house is built, a horse makes way', () => {
  const [stray] = strayPets;
  if (!stray) throw new Error('no pet in the zone');
  Object.assign(stray, { type: 'cavalo' });
  tamePet(stray, 'Você domou');
  // Copied as numbers before the tick, since the horse's own position changes with it.
  const { x, z } = stray.o.position;
  addFootprint(x, z, 2, 2, 'casa', true);
  tickHorse(0.05);
  const place = farmState.horsePos[0];
  // If no place were stored, the fallback would give a distance of 0 and the test would fail.
  expect(Math.hypot((place?.x ?? x) - x, (place?.z ?? z) - z)).toBeGreaterThan(1);
  expect(stray.o.position).toMatchObject({ x: place?.x, z: place?.z });
});

test('a helper tries six times, and eats up what he has with him', () => {
  const [pet] = strayPets;
  if (!pet) throw new Error('no pet in the zone');
  const helper = makeNpc() as FarmHelper;
  helper.bag = [{ g: 'pao', v: 120 }];
  const task = { type: 'tame', pet, t: 0, tries: 0 } as const;
  const tryUntil = (chance: number): number => {
    // A fresh copy for each run, so the tries count from 0 again.
    const current = { ...task };
    // The fixed number decides every throw: 0.6 fails even with food, 0.4 wins with bread but not
    // without.
    vi.spyOn(Math, 'random').mockReturnValue(chance);
    helper.o.position.copy(pet.o.position);
    while (tame(helper, current, 0.5)) helper.o.position.copy(pet.o.position);
    vi.restoreAllMocks();
    return current.tries;
  };
  // The failing runs come first, because the pet has to be still a stray for the one that
  // succeeds.
  expect(tryUntil(0.6)).toBe(6);
  expect([helper.bag, toasts.at(-1)]).toEqual([[], expect.stringContaining('🐕 O ajudante não conseguiu')]);
  // Without food he is rarely lucky.
  expect(tryUntil(0.4)).toBe(6);
  helper.bag = [{ g: 'pao', v: 120 }];
  expect(tryUntil(0.4)).toBe(1);
  expect([farmState.pets, toasts.at(-1)]).toEqual([
    ['cao'],
    expect.stringContaining('🐕 O ajudante domou um cachorro!'),
  ]);
});
