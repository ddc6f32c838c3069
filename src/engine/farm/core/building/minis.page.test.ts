/*
 * Plays the small machines through on a real page: buying, carrying, moving and selling, then the
 * effects of power and of taking a building away. The tests share one farm and build on each
 * other, so their order matters. Time passes only when a test calls play or a tick itself.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../../module';
import { wireButtons } from '../../front/buttons';
import { element } from '../../front/hud';
import { openTestPage } from '../../front/testPage';
import { frameClock } from '../clock';
import { setFarmHooks } from '../farmHooks';
import { farmPlayer } from '../player';
import { tickBeltItems } from '../production/belts';
import { tickPoweredBuildings } from '../production/power';
import { type Factory, producers } from '../production/producers';
import { tickProducers } from '../production/productionStep';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { createStage } from '../stage';
import { tappableThings } from '../tapTargets';
import { tapMini, tapMiniMark } from './miniPanel';
import { addMini, tickMinis } from './minis';
import { placeBuilding, removeBuilding } from './placeBuilding';

const gap = '-52_34';

beforeAll(() => {
  // The looks do without the build's models and say so.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  setFarmHooks({ happytime() {}, achieve() {} } as unknown as FarmHooks);
  const root = openTestPage();
  createStage(root);
  wireButtons();
  setFarmState(newFarmState(10_000));
  Object.assign(farmState.res, { tabua: 4, ferro: 10 });
  for (const [id, x, key] of [
    ['sw2', -7, 'galinheiro'],
    ['sw1', -3.4, 'padaria'],
    ['se2', 7, 'solar'],
  ] as const) {
    farmState.built[id] = key;
    farmState.lvl[id] = 2;
    placeBuilding(id, x, 3.4, key, false);
  }
  farmPlayer.o.position.set(-5, 0, 0.5);
});

/**
 * Steps of 0.05 s, with the clock moved on before the ticks that read it. Producers are left out,
 * so no new goods ripen in the meantime.
 */
function play(seconds: number): void {
  for (let t = 0; t < seconds; t += 0.05) {
    frameClock.time += 0.05;
    tickPoweredBuildings(0.05);
    tickBeltItems(0.05);
    tickMinis(0.05);
  }
}

/**
 * A button that isn't there is passed over silently; the checks that follow notice it.
 */
function press(button: string): void {
  element('miniB').querySelector<HTMLElement>(button)?.click();
}

/** The gaps that offer themselves to a tap. */
function marks(): string[] {
  return [...tappableThings().values()].flatMap(target => (target.kind === 'miniMark' ? target.spot : []));
}

test('a belt is bought, brings an egg to the bakery, is moved and given back', () => {
  // The first tick of tickMinis puts up the marks, as its timer starts at 0.
  play(0.1);
  expect(marks()).toContain(gap);
  tapMiniMark(gap);
  press('[data-mt="esteira"]');
  // The belt costs 3000 coins, 4 planks and 4 iron.
  expect(farmState).toMatchObject({ coins: 7000, mini: { [gap]: 'esteira' }, res: { tabua: 0, ferro: 6 } });
  expect(marks()).not.toContain(gap);
  // There are no planks for a second one.
  tapMiniMark('-88_34');
  press('[data-mt="esteira"]');
  expect(Object.keys(farmState.mini ?? {})).toEqual([gap]);

  const bakery = producers.find(({ kind }) => kind === 'proc');
  // Sets the hen house to the end of its cycle, so an egg is ready at once.
  for (const house of producers) if (house.kind === 'build') house.t = house.cycle;
  play(8);
  // The egg has arrived, but alone it doesn't start the bakery.
  expect(bakery).toMatchObject({ have: { ovo: 1 }, running: false });

  tapMini(gap);
  expect(element('miniB').textContent).toContain('Funcionando: 🥚 Galinheiro ➜ 🍞 Padaria');
  press('[data-mm="move"]');
  // The tap is refused because miniMoving is set until a free gap is chosen.
  expect(tapMini(gap)).toBe(false);
  tapMiniMark('-88_34');
  expect(farmState.mini).toEqual({ '-88_34': 'esteira' });
  expect(element('mvBar').style.display).toBe('none');
  tapMini('-88_34');
  press('[data-mm="sell"]');
  // Half of 3000 comes back: 7000 + 1500. The move before cost nothing.
  expect(farmState).toMatchObject({ coins: 8500, mini: {} });
});

function bakery(): Factory {
  const factory = producers.find(({ kind }) => kind === 'proc');
  // The second test of the kind narrows the type; expect.fail never returns.
  return factory?.kind === 'proc' ? factory : expect.fail('no bakery');
}

test('an egg that comes when the bakery is at work already is sold', () => {
  // The test before sold its belt; this one is put up without paying.
  addMini(gap, 'esteira');
  Object.assign(bakery(), { have: {}, running: false });
  const [house] = producers.filter(({ kind }) => kind === 'build');
  if (!house) expect.fail('no hen house');
  house.t = house.cycle;
  // Waits, for 10 s at most, until the belt has taken the egg and the house's t is back at 0.
  for (let i = 0; i < 100 && house.t > 0; i++) play(0.1);
  const { coins, stats } = farmState;
  // The number is read out now, because `stats` is the living object and shows the new count
  // later.
  const { sold } = stats;
  // Only now, with the egg already on its way; the bakery still wanted it when it was taken.
  bakery().running = true;
  play(8);
  expect([house.t, farmState.coins, stats.sold]).toEqual([0, coins + house.value, sold + 1]);
});

test('energy to spare makes a factory faster', () => {
  Object.assign(bakery(), { running: true, t: 0 });
  play(1);
  tickProducers(1);
  // tickProducers was given one second from t = 0, so more than 1.1 means work faster than the
  // clock.
  expect(bakery().t).toBeGreaterThan(1.1);
});

test('a building that goes takes its bubble along', () => {
  const bubbles = (): number => document.querySelectorAll('.bub').length;
  // Everything is ready, so the next tick shows the bubbles that are counted.
  for (const record of producers) record.t = record.cycle;
  tickProducers(0.1);
  const before = bubbles();
  removeBuilding('sw2');
  // No tick lies between, so removeBuilding itself has to take the bubble away, and only that one.
  expect(bubbles()).toBe(before - 1);
});
