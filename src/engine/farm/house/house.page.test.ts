/*
 * Plays the house as a player would, with clicks on its buttons and pointer events on the canvas,
 * and then reads the farm's state and the page. One page and stage serve all the tests. Before
 * each the room is emptied, a new farm is set and the house is entered; after each it is left and
 * any visit ends, so that nothing carries over.
 */
import { Vector3 } from 'three';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { preloadModels } from '../../base/models';
import { listenToInput } from '../core/inputEvents';
import { session } from '../core/save/session';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { createStage, farmRenderer } from '../core/stage';
import { wireButtons } from '../front/buttons';
import { element } from '../front/hud';
import { openTestPage } from '../front/testPage';
import { homeItems, removeFurnitureObject } from './homeItems';
import { inHouse } from './inside';
import { houseCamera } from './room';

beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Awaited first, since a piece is put into the room at once and takes its model without waiting.
  await preloadModels();
  const root = openTestPage();
  createStage(root);
  // The pointers of this test are unknown to the browser.
  farmRenderer.domElement.setPointerCapture = () => {};
  listenToInput();
  wireButtons();
});

beforeEach(() => {
  // Goes over a copy: removing an object splices the list itself, and the loop would skip every
  // second one.
  for (const object of [...homeItems]) removeFurnitureObject(object);
  setFarmState(newFarmState(1000));
  element('bHome').click();
});

afterEach(() => {
  element('homeExit').click();
  session.visitId = null;
});

/** A press on a point of the room, and the release so many pixels beside it. */
function tap(x: number, y: number, z: number, slip = 0): void {
  // Projecting gives −1 to 1 on both axes with y upwards, while pixels count downwards from the
  // top, hence 1 − y.
  const at = new Vector3(x, y, z).project(houseCamera);
  const [clientX, clientY] = [((at.x + 1) / 2) * innerWidth, ((1 - at.y) / 2) * innerHeight];
  const pointer = { pointerId: 5, isPrimary: true, bubbles: true, pointerType: 'mouse', clientY };
  farmRenderer.domElement.dispatchEvent(new PointerEvent('pointerdown', { ...pointer, clientX }));
  farmRenderer.domElement.dispatchEvent(new PointerEvent('pointerup', { ...pointer, clientX: clientX + slip }));
}

/**
 * Fails with the selector's name when the button isn't there, and hands back the button for a test
 * that needs it again.
 */
function press(selector: string): HTMLElement {
  const button = element('homeUI').querySelector<HTMLElement>(selector);
  if (!button) throw new Error(`no ${selector}`);
  button.click();
  return button;
}

/**
 * Undefined as long as the farm has no home record, which differs from an empty list.
 */
function items(): unknown {
  return farmState.home?.items.map(({ n, x, z, r, y }) => [n, x, z, r, Math.round(y * 10) / 10]);
}

test('a table is bought, laid, turned, moved with what stands on it, and sold once', () => {
  press('[data-f="table"]');
  // A release 15 pixels away is no tap, so nothing is bought.
  tap(1.26, 0, 0.74, 15);
  expect([farmState.coins, items()]).toEqual([1000, undefined]);
  tap(1.26, 0, 0.74);
  expect([farmState.coins, items()]).toEqual([820, [['table', 1.5, 0.5, 0, 0]]]);

  press('[data-tab="fd"]');
  press('[data-f="mug"]');
  // The mug keeps x 1.8, off the floor's grid, because on a table only the edge limits it.
  tap(1.8, 0.4, 0.5);
  expect([farmState.coins, items()]).toEqual([
    790,
    [
      ['table', 1.5, 0.5, 0, 0],
      ['mug', 1.8, 0.5, 0, 0.4],
    ],
  ]);

  // Nothing is put into something else, and what is called off costs nothing.
  press('[data-tab="fu"]');
  press('[data-f="chair"]');
  tap(1.5, 0, 0.5);
  press('[data-a="drop"]');
  expect([farmState.coins, farmState.home?.items.length]).toEqual([790, 2]);

  tap(1.3, 0.4, 0.5);
  // The mug was 0.3 to the right of the table's middle; a quarter turn brings it 0.3 behind, to z
  // 0.5 − 0.3 = 0.2.
  press('[data-a="rot"]');
  expect(items()).toEqual([
    ['table', 1.5, 0.5, 1, 0],
    ['mug', 1.5, 0.2, 1, 0.4],
  ]);
  press('[data-a="move"]');
  tap(-1, 0, -1);
  expect(items()).toEqual([
    ['table', -1, -1, 1, 0],
    ['mug', -1, -1.3, 1, 0.4],
  ]);

  tap(-1, 0.4, -0.8);
  const sell = press('[data-a="sell"]');
  // The button is put back into the page and clicked a second time: the coins must rise by 90,
  // half of 180, just once, and the mug comes down to the floor.
  element('homeSel').append(sell);
  sell.click();
  expect([farmState.coins, items()]).toEqual([880, [['mug', -1, -1.3, 1, 0]]]);
});

test('a present is put up for nothing, and only what the coins reach is sold', () => {
  // Too little for the sofa at 500, but a present needs no coins.
  farmState.coins = 100;
  farmState.homeGifts = [
    { n: 'unknown', from: 'x' },
    { n: 'bedDouble', from: '<b>Ana' },
  ];
  press('[data-tab="gift"]');
  expect(element('homeCat').querySelector('[data-hg]')?.textContent).toBe('Cama de casal · de b>Ana');
  // The number is the place in the whole list, so the unknown present before it still counts
  // although it gets no card.
  press('[data-hg="1"]');
  tap(0, 0, 0);
  expect([farmState.coins, items(), farmState.homeGifts]).toEqual([
    100,
    [['bedDouble', 0, 0, 0, 0]],
    [{ n: 'unknown', from: 'x' }],
  ]);
  press('[data-tab="fu"]');
  expect(press('[data-f="loungeSofa"]').matches('.green')).toBe(false);
  tap(2, 0, 2);
  expect([farmState.home?.items.length, element('toast').textContent]).toEqual([1, '🪙 Precisa de 500']);
});

test('the tabs and the cards stay where they are when they are drawn anew', () => {
  const catalog = element('homeCat');
  // So narrow that the lists have something to scroll.
  catalog.style.width = '200px';
  const places = (): unknown => [
    catalog.querySelector('.tabs')?.scrollLeft,
    ...['gift', 'fu', 'fd'].map(tab => catalog.querySelector(`[data-tab="${tab}"]`)?.getBoundingClientRect().x),
    catalog.getBoundingClientRect().height,
  ];
  press('[data-tab="fu"]');
  for (const list of catalog.querySelectorAll('.list')) list.scrollLeft = 60;
  const before = places();
  press('[data-f="chair"]');
  expect([places(), catalog.querySelector('.list:not(.tabs)')?.scrollLeft]).toEqual([before, 60]);
  press('[data-tab="gift"]');
  expect(places()).toEqual(before);
  catalog.style.width = '';
});

test("a neighbour's house is for looking at", () => {
  // An empty record, so that a piece wrongly put down would show in the list.
  farmState.home = { items: [] };
  // The house was entered as the player's own, so it is left before the visit begins.
  element('homeExit').click();
  expect(inHouse).toBe(false);
  session.visitId = 'neighbour';
  element('bHome').click();
  const catalog = element('homeCat');
  expect([catalog.querySelector('button'), catalog.textContent]).toEqual([null, expect.stringContaining('móveis')]);
  tap(0, 0, 0);
  expect([farmState.coins, items()]).toEqual([1000, []]);
});
