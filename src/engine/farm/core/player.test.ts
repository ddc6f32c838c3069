/*
 * Runs the player's code on a fresh farm state with 500 coins, while messages, saving and sound
 * are replaced by stubs. The farmer is one record that outlives each test, so the setup dresses
 * him anew but leaves his place and bag as they were. Results are read back from that record, the
 * farm state and the calls of the stubs.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { loadModels } from '../../base/models';
import { makeCharacter } from '../world/life/characters';
import { farmPlayer } from './player';
import { placePlayer } from './playerStart';
import { adoptState } from './save/adoptState';
import { farmState, newFarmState, setFarmState } from './save/state';
import { chooseCharacter, dressPlayer } from './wardrobe';

/**
 * Vitest lifts the vi.mock calls above the imports, so the functions that their factories use have
 * to be lifted too.
 */
const shown = vi.hoisted(() => ({ toast: vi.fn(), save: vi.fn() }));
vi.mock('../front/messages', () => ({ showToast: shown.toast }));
vi.mock('./save/saveFarm', () => ({ saveFarm: shown.save }));
vi.mock('./sound', () => ({ playSound: () => {} }));

const files = import.meta.glob<string>('@game/assets/models/bi_{farmer,rancher}.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});

beforeAll(() => loadModels(files));

beforeEach(() => {
  setFarmState(newFarmState(500));
  dressPlayer();
  // Comes last, so that calls made during the setup don't count in a test.
  vi.clearAllMocks();
});

test('another character takes over the place, the bag and the record', () => {
  const { o, stack, figure } = farmPlayer;
  o.position.set(3, 0, -2);
  farmPlayer.bag = [{ g: 'milho', v: 12 }];
  farmPlayer.setMoving(true);
  chooseCharacter('bi_farmer');
  expect(farmPlayer).toMatchObject({ o, stack, bag: [{ g: 'milho', v: 12 }], moving: false });
  expect(o.position.toArray()).toEqual([3, 0, -2]);
  expect(o.children).toEqual([farmPlayer.figure, stack]);
  expect(farmPlayer.figure).not.toBe(figure);
  expect(farmState).toMatchObject({ coins: 0, char: 'bi_farmer', chars: ['bi_farmer'] });
  expect(shown.save).toHaveBeenCalled();
});

// The character costs 500, so 499 is one coin short, and only that case shows a toast. Plain
// objects inherit the name 'constructor', so a lookup that doesn't ask for own keys would find
// something.
test.each([
  ['a locked one', 'bi_rancher', 1e6, 0],
  ['one too dear', 'bi_farmer', 499, 1],
  ['one that nobody knows', 'constructor', 1e6, 0],
])('%s changes nothing', (_, id, coins, toasts) => {
  farmState.coins = coins;
  chooseCharacter(id);
  expect([farmState.coins, farmState.char, shown.toast.mock.calls.length]).toEqual([coins, undefined, toasts]);
});

test('what was bought once is put on for nothing', () => {
  chooseCharacter('bi_farmer');
  chooseCharacter('lunavi');
  chooseCharacter('bi_farmer');
  expect(farmState).toMatchObject({ coins: 0, char: 'bi_farmer' });
});

test('barns make the bag larger, by their level', () => {
  expect(farmPlayer.cap()).toBe(8);
  Object.assign(farmState.built, { nw1: 'celeiro', ne1: 'celeiro', se1: 'no such thing' });
  farmState.lvl.ne1 = 2;
  // The bare bag holds 8, one barn adds 6 and the one at level 2 adds 21; the unknown building has
  // no catalogue entry and adds nothing.
  expect(farmPlayer.cap()).toBe(8 + 6 + 21);
});

test('villagers take turns, and without a model everybody is built from blocks', () => {
  const [first, second, third] = [makeCharacter('a'), makeCharacter('b'), makeCharacter('c')];
  const corners = [first, second, third].map(({ figure }) => {
    // The number of corners tells the models apart: two are loaded, so the third villager looks
    // like the first again.
    let count = 0;
    figure.traverse(part => {
      if ('geometry' in part)
        count += (part.geometry as { attributes: { position: { count: number } } }).attributes.position.count;
    });
    return count;
  });
  expect(corners[0]).toBe(corners[2]);
  expect(corners[0]).not.toBe(corners[1]);
  const soldier = makeCharacter('farmer', '#4a6a3a');
  expect([soldier.mixer, soldier.figure.children.length]).toEqual([null, 5]);
});

// 600 goods are far more than cap() allows on foot, but placePlayer takes the saved bag without
// asking it. An x of 1e300 is not within 80 of the farm's land, so startPoint falls back to
// firstPlace.
test.each([
  ['whose truck was full', 2.5],
  ['from a place that is none', 1e300],
])('who comes back %s is on his farm, and keeps all that he carried', (_, x) => {
  const bag = Array(600).fill({ g: 'milho', v: 12 });
  setFarmState(adoptState({ ...newFarmState(), bag, mePos: [x, 1] }) ?? newFarmState());
  placePlayer();
  expect(farmPlayer.bag).toEqual(bag);
  expect(Math.abs(farmPlayer.o.position.x)).toBeLessThan(10);
});
