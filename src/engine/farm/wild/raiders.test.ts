/*
 * Drives raiders through visits on a farm with five ripe beds and checks what the beds, the coins
 * and the raider list look like afterwards. The messages, pictures and coin effects are replaced,
 * and the texts that would pop up are gathered in one list. Time passes only through a helper that
 * moves the clock and ticks the raiders in small steps. The farm is set up anew before each test,
 * while the timers inside the raiders' module run on.
 */
import { Group } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { buildingObjects } from '../core/building/buildingObjects';
import { frameClock } from '../core/clock';
import { farmPlayer } from '../core/player';
import { addBedGroup } from '../core/production/beds';
import { type Bed, type Producer, producers } from '../core/production/producers';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { zoneAt } from '../world/terrain/zones';
import { raiderAt, raiderKinds, wants } from './raiderKinds';
import { cropRaiders, spawnRaider, tickRaiders } from './raiders';

const pops: string[] = [];
// vitest lifts these calls above the imports, so a factory may use pops or farmState only within
// the functions it returns, which run later.
vi.mock('../front/messages', () => ({ toastTimer: 0, showToast: () => {} }));
vi.mock('../front/pops', () => ({ popText: (_x: number, _y: number, _z: number, text: string) => pops.push(text) }));
// The coins go to the farm here and showCoins does nothing, so a bounty that was paid twice would
// show in the sum.
vi.mock('../front/gains', () => ({
  earnCoins: (coins: number) => {
    farmState.coins += coins;
  },
  showCoins: () => {},
}));
vi.mock('../front/worldPictures', () => ({ showIcon: () => {} }));
vi.mock('../core/report', () => ({ reportAchievement: () => {} }));

let beds: Bed[] = [];

beforeEach(() => {
  setFarmState(newFarmState());
  buildingObjects.clear();
  producers.length = 0;
  cropRaiders.length = 0;
  pops.length = 0;
  // The farmer stands 21 away from the group's origin: near enough for ripe things to be chosen,
  // which ends at 22, and too far to frighten anybody there.
  beds = addBedGroup(0, 0, 5, 1);
  for (const bed of beds) bed.t = bed.cycle;
  // Nobody comes by him.
  farmPlayer.o.position.set(0, 0, 21);
});

/**
 * Both entries need the same slot name. A second call replaces the first building, as the trap
 * later does with the scarecrow.
 */
function build(key: string): void {
  const o = new Group();
  o.position.set(3, 0, 1);
  farmState.built.s1 = key;
  buildingObjects.set('s1', o);
}

/**
 * The guards are checked once a tick, before the step, so one long step would carry an animal past
 * them.
 */
function pass(seconds: number): void {
  for (let t = 0; t < seconds; t += 0.05) {
    frameClock.time += 0.05;
    tickRaiders(0.05);
  }
}

// The limits themselves belong to the next row: 0.85 at night is already the bear, and a night of
// exactly 0.5 still counts as day.
test.each([
  [1, 0.34, 'raposa'],
  [1, 0.64, 'guaxinim'],
  [1, 0.84, 'javali'],
  [1, 0.85, 'urso'],
  [0.5, 0.29, 'corvo'],
  [0.5, 0.3, 'cervo'],
  [0, 0.84, 'lebre'],
  [0, 0.99, 'raposa'],
])('at night %f, chance %f sends %s', (night, chance, key) => {
  expect(raiderAt(night, chance)).toBe(key);
});

test('everybody steals what he likes', () => {
  // Only the fields that wants reads are filled in. The cake shows that the good alone isn't
  // enough: it is honey, but of a kind that nobody robs.
  const things = {
    fresh: { kind: 'bed', rotten: false },
    rotten: { kind: 'bed', rotten: true },
    tree: { kind: 'wild', good: 'maca' },
    eggs: { kind: 'build', good: 'ovo' },
    honey: { kind: 'build', good: 'mel' },
    cake: { kind: 'proc', good: 'mel' },
  } as unknown as Record<string, Producer>;
  const wanted = Object.entries(raiderKinds).map(([key, kind]) => {
    const liked = Object.keys(things).filter(name => things[name] && wants(kind, things[name]));
    return `${key}: ${liked.join(' ')}`;
  });
  expect(wanted).toEqual([
    'raposa: eggs',
    'guaxinim: fresh tree honey',
    'corvo: fresh',
    'javali: fresh rotten',
    'urso: honey',
    'cervo: ',
    'lebre: ',
  ]);
});

test('a boar tramples three beds, a crow eats one, and a fox finds nothing here', () => {
  expect(spawnRaider('raposa')).toBe(false);
  spawnRaider('javali');
  // The boar needs about 8 seconds for 16 units at speed 2, and 1.2 more to steal; the next 12
  // seconds cover its way out.
  pass(12);
  expect(beds.map(({ t, wet }) => t > 0 && wet)).toEqual([false, false, false, true, true]);
  expect(pops).toEqual(['🐗 pisoteou 3 canteiros!']);
  pass(12);
  expect(cropRaiders).toEqual([]);
  spawnRaider('corvo');
  pass(12);
  expect(beds.filter(({ t }) => t === 0)).toHaveLength(4);
});

test('what the farmer has harvested meanwhile is safe, and he drives thieves away', () => {
  spawnRaider('corvo');
  // The crow arrives after some 5.7 seconds and steals for 1.2, so the beds change while it is
  // already at work.
  pass(6);
  for (const bed of beds) bed.t = 1;
  pass(4);
  expect(pops).toEqual(['🐦 farejou e foi embora']);
  for (const bed of beds) bed.t = bed.cycle;
  cropRaiders.length = 0;
  spawnRaider('javali');
  // Kept apart from the list: the boar is frightened where it started, which is also its exit, so
  // the same tick removes it.
  const [boar] = cropRaiders;
  if (boar) farmPlayer.o.position.copy(boar.o.position);
  pass(0.1);
  expect([boar?.st, pops.at(-1)]).toEqual(['out', '🐗 💨 fugiu!']);
});

test('who finds water in his way gives up', () => {
  farmState.coastJ = 3;
  farmState.zones.push('-3,6');
  const { x, z } = zoneAt(-3, 6);
  const island = addBedGroup(x, z, 2, 1);
  for (const bed of [...beds, ...island]) bed.t = bed.cycle;
  farmPlayer.o.position.set(x, 0, z + 5);
  spawnRaider('javali');
  // Up to 20 seconds on the way in and 20 on the way out make 40, so by 42 it must be gone.
  pass(42);
  expect(cropRaiders).toEqual([]);
  expect(island.every(({ t }) => t > 0)).toBe(true);
});

test('a trap catches one, pays at once, and rests; a scarecrow is nothing to a boar', () => {
  build('espantalho');
  spawnRaider('corvo');
  pass(10);
  expect(pops).toEqual(['🐦 🎃 espantado!']);
  build('armadilha');
  const before = farmState.coins;
  cropRaiders.length = 0;
  spawnRaider('javali');
  // Stops in the very tick of the catch, so the coins are counted before the cage goes.
  while (cropRaiders[0]?.st === 'in') pass(0.05);
  expect([cropRaiders[0]?.st, farmState.coins - before]).toEqual(['caught', 200]);
  pass(3);
  expect(cropRaiders).toEqual([]);
  spawnRaider('javali');
  pass(10);
  expect(pops.at(-1)).toBe('🐗 pisoteou 3 canteiros!');
});

test('somebody comes every minute or two, once the farm is grown and unless the player wants none', () => {
  const comes = (seconds: number): boolean => {
    for (let t = 0; t < seconds && cropRaiders.length === 0; t++) pass(1);
    return cropRaiders.length > 0;
  };
  expect(comes(200)).toBe(false);
  farmState.task = 12;
  farmState.stats.builds = 9;
  farmState.wildOn = false;
  expect(comes(200)).toBe(false);
  farmState.wildOn = true;
  // The timer stands still while nobody may come. Its first value is below 85, so 90 seconds are
  // enough.
  expect(comes(90)).toBe(true);
});
