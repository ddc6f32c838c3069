/*
 * Plays the building flow of the farm from end to end: a player is put on a spot, frames are run
 * by hand, buttons are clicked, and the saved state, pads, sites and producers are read back. The
 * tests share one page and the module-level collections, so the set-up before each test takes down
 * what stands and starts a new farm with 5000 coins. Whatever that set-up doesn't cover, such as
 * helpers, ruins, the bag or the task's place, a test has to put back itself. Waiting and paying
 * go by the seconds handed to the frame functions, while building sites go by Date.now, so tests
 * shift a site's end instead of waiting for it.
 */
import { Group } from 'three';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../../module';
import { answerConfirm, element, togglePanel } from '../../front/hud';
import { currentGoal } from '../../front/nextGoal';
import { setTaskPlace } from '../../front/taskPlace';
import { openTestPage } from '../../front/testPage';
import { addObstacle, dropObstacle } from '../../world/gathering/obstacles';
import { tickObstacleWork } from '../../world/gathering/obstacleWork';
import { coastRowAt, zoneAt } from '../../world/terrain/zones';
import { buildingCatalog } from '../catalog/buildings';
import { frameClock } from '../clock';
import { type FarmHelper, helpers } from '../crew/helpers';
import { setFarmHooks } from '../farmHooks';
import { allSpots } from '../ground/spots';
import { input, setWalkTarget } from '../input';
import type { Point } from '../math';
import { farmPlayer } from '../player';
import { touchProducers } from '../production/harvest';
import { producers } from '../production/producers';
import { adoptState } from '../save/adoptState';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { farmCamera } from '../stage';
import { buildingObjects } from './buildingObjects';
import { renderPrices, wireBuildMenu } from './buildMenu';
import { tickMergeOffers } from './mergeOffers';
import { moveBuildingTo, offerMove, openMovePanel, tickMove } from './moving';
import { isFreeSpot, padPrice } from './padList';
import { pads, refreshPads } from './pads';
import { goToPad, payPadAtOnce, updatePads } from './payPads';
import { placeBuilding, removeBuilding } from './placeBuilding';
import { ruins } from './ruins';
import { addBuildSite, buildSites, tickBuildSites } from './sites';
import { assignSiteWorkers } from './siteWorkers';

beforeAll(() => {
  // The looks do without the build's models and say so.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Two hooks that do nothing are enough here; the cast hides that the rest of FarmHooks is left
  // out.
  setFarmHooks({ happytime() {}, achieve() {} } as unknown as FarmHooks);
  // The page has to stand first, because wiring the menu looks up its buttons by id.
  openTestPage();
  // Wired once for all tests: the listeners are new functions on every call, so a second wiring
  // would run a card's click twice.
  wireBuildMenu();
});

// The buildings go before the state is replaced. Their ids are known from farmState.built alone,
// so after setFarmState their objects and producers would be left standing with nobody to name
// them.
beforeEach(() => {
  for (const id of Object.keys(farmState.built)) removeBuilding(id);
  setFarmState(newFarmState(5000));
  Object.assign(farmState.res, { madeira: 100, pedra: 100 });
  zoneAt(0, 0);
  // Standing away from the spots for a few frames also closes a menu that the last test left open
  // and makes the picker forget the spot it was offered on.
  standAt(0, 0);
  play(0.1);
});

/** The view follows the farmer. */
function standAt(x: number, z: number): void {
  farmPlayer.o.position.set(x, 0, z);
  farmCamera.position.set(x + 2, 15, z + 13);
  farmCamera.lookAt(x, 0, z);
  // Nothing is rendered here, so the camera's matrices don't follow its new place and direction by
  // themselves.
  farmCamera.updateMatrixWorld();
  refreshPads();
}

/**
 * Runs the frame functions in the steps of a 60 Hz screen, so play(0.1) is about six frames. It
 * moves neither the farmer nor the helpers; whoever needs that places them by hand.
 */
function play(seconds: number): void {
  for (let t = 0; t < seconds; t += 1 / 60) {
    updatePads(1 / 60);
    // Takes no time step: whether a site is finished depends on its end compared with Date.now,
    // not on how long play runs.
    tickBuildSites();
    tickMergeOffers(1 / 60);
    tickMove(1 / 60);
  }
}

/** The key that means a tap on the pad under the farmer's feet. */
function pressKey(): void {
  // Frames run with the key down and then with it up, so that two calls are two presses. A key
  // that stays down pays just once, which a test further down relies on.
  input.keysDown.add('KeyF');
  play(0.1);
  input.keysDown.clear();
  play(0.1);
}

/**
 * Puts finished buildings on the spots, without price, materials or a site, and so without
 * counting in stats.builds. Both the saved record and the placed object are needed. An id that
 * allSpots doesn't know is passed over silently.
 */
function build(key: string, ...spotIds: string[]): void {
  for (const { id, x, z } of allSpots()) {
    if (!spotIds.includes(id)) continue;
    farmState.built[id] = key;
    placeBuilding(id, x, z, key, false);
  }
  refreshPads();
}

/**
 * Throws with the id when there is no pad, so that a test stops there and not at some undefined
 * further on.
 */
function pad(id: string) {
  const found = pads.get(id);
  if (!found) throw new Error(`no pad ${id}`);
  return found.spec;
}

test('a spot is chosen, paid, built and finished', () => {
  standAt(-3.4, 3.4);
  // The menu opens between 1.5 and 1.7 seconds of standing still, which is why other tests wait
  // 1.7 or 1.8.
  play(1.5);
  expect(element('pick').style.display).not.toBe('block');
  play(0.2);
  expect(element('pick').style.display).toBe('block');
  element('cats').querySelector<HTMLElement>('[data-c="animal"]')?.click();
  element('opts').querySelector<HTMLElement>('[data-k="galinheiro"]')?.click();
  expect(farmState.choice).toEqual({ sw1: 'galinheiro' });
  const price = padPrice(pad('sw1'));

  // What is built elsewhere meanwhile doesn't make it dearer.
  build('galinheiro', 'se2');
  expect(padPrice(pad('sw1'))).toBe(price);
  // No tap is needed here: choosing in the menu marks the pad as meant, and then standing on it
  // pays.
  play(2.5);
  expect(farmState.coins).toBe(5000 - price);
  // When the building begins, the choice, its fixed price and the paid sum are all cleared; what
  // remains is the record of the work.
  expect(farmState).toMatchObject({ choice: {}, choiceP: {}, paid: {}, building: { sw1: { type: 'galinheiro' } } });
  expect([buildSites.has('sw1'), pads.has('sw1')]).toEqual([true, false]);

  const work = farmState.building.sw1;
  // Ends the work now, so that the next tick finishes it.
  if (work) work.end = Date.now();
  play(0.1);
  // One build is counted although two hen houses stand, since the one on se2 was put there by the
  // helper above.
  expect([buildSites.size, farmState.built.sw1, farmState.stats.builds]).toEqual([0, 'galinheiro', 1]);
  expect(buildingObjects.has('sw1')).toBe(true);
  expect(producers.some(({ id }) => id === 'sw1')).toBe(true);
});

test('a closed menu stays closed until the player has left the spot', () => {
  standAt(7, 3.4);
  play(1.8);
  element('pickX').click();
  // Half a step within the same square starts the waiting anew, but the spot is still the one
  // already offered, so three more seconds open nothing.
  farmPlayer.moving = true;
  standAt(7.5, 3.4);
  play(0.1);
  farmPlayer.moving = false;
  play(3);
  expect(element('pick').style.display).toBe('none');
  // Off the square the remembered spot is forgotten, and the same wait opens the menu again.
  standAt(0, 0);
  play(0.1);
  standAt(7, 3.4);
  play(1.8);
  expect(element('pick').style.display).toBe('block');
  standAt(0, 0);
  play(0.1);
  expect(element('pick').style.display).toBe('none');
});

test('a tap on the square where the player stands brings the closed menu back', () => {
  standAt(7, 3.4);
  play(1.8);
  element('pickX').click();
  play(1);
  // Stands for a tap on the pad. It makes the picker forget that the spot was offered, and the
  // menu comes within 0.1 seconds instead of after the usual wait.
  input.tappedPad = 'se2';
  play(0.1);
  expect(element('pick').style.display).toBe('block');
});

test('who knows the farm may stand on a free square, until he taps on it or presses the key', () => {
  // At this task standing still no longer calls the menu; three seconds are well over the usual
  // wait.
  farmState.task = 12;
  standAt(7, 3.4);
  play(3);
  expect(element('pick').style.display).not.toBe('block');
  pressKey();
  expect(element('pick').style.display).toBe('block');
});

test('the menu opens on what the task asks for, else where it was last', () => {
  // Leaves the square first, or the menu would not open a second time on it. Returns the open tab
  // and the marked card.
  const open = () => {
    standAt(0, 0);
    play(0.1);
    standAt(7, 3.4);
    play(1.8);
    const wanted = element('opts').querySelector<HTMLElement>('.wanted');
    return [element('cats').querySelector<HTMLElement>('.on')?.dataset.c, wanted?.dataset.k];
  };
  open();
  element('cats').querySelector<HTMLElement>('[data-c="fab"]')?.click();
  // Without any hen house the menu wants one, and the tab of the wanted type overrides the tab
  // "fab" that was clicked last.
  expect(open()).toEqual(['animal', 'galinheiro']);
  build('galinheiro', 'sw1');
  element('cats').querySelector<HTMLElement>('[data-c="fab"]')?.click();
  // Now a hen house stands, so the wish comes from the goal, which marks nothing on this spot; the
  // last tab therefore stays.
  expect(open()).toEqual(['fab', undefined]);
});

test('while three are to be merged the menu and the old hen house tell what is no use for that', () => {
  ruins.set('se2', { object: new Group(), spot: 'se2', x: 7, z: 3.4, type: 'galinheiro' });
  // Of these two tasks the second asks for a merge. The maize card has its note just then, and the
  // note on the ruin is left out just then, so the two rows expected below are each other's
  // opposite.
  const told = [10, 11].map(task => {
    farmState.task = task;
    standAt(7, 3.4);
    play(0.2);
    const label = pads.get('r_se2')?.label.textContent;
    standAt(-3.4, 3.4);
    play(1.8);
    const cards = [
      ['plant', 'milho'],
      ['animal', 'galinheiro'],
    ].map(([tab, key]) => {
      // A click on a tab draws its cards anew, so each card is read right after its own tab was
      // opened.
      element('cats').querySelector<HTMLElement>(`[data-c="${tab}"]`)?.click();
      return element('opts').querySelector(`[data-k="${key}"]`)?.textContent;
    });
    return [label?.includes('não serve'), cards[0]?.includes('não se juntam'), cards[1]?.includes('abandonado')];
  });
  // Cleared before the check, because the set-up of the next test doesn't touch the ruins and a
  // failing check would leave this one behind.
  ruins.clear();
  expect(told).toEqual([
    [false, false, true],
    [true, true, false],
  ]);
});

test('the label of a free square never lies over a rock', () => {
  farmState.task = 12;
  standAt(-3.4, 3.4);
  // The rock lies 2.2 in front of the spot, on the side of the camera (z 5.6 against 3.4), where
  // the full label would cover it. The label shrinks to its plus sign until the rock is gone.
  const rock = addObstacle('0,0#9', -3.4, 5.6, 'rocha');
  play(0.2);
  const hidden = pads.get('sw1')?.label.textContent;
  dropObstacle(rock);
  play(0.2);
  expect([hidden, pads.get('sw1')?.label.textContent]).toEqual(['＋', expect.stringContaining('toque aqui')]);
});

test('every free square offers what the goal wants, until it is chosen for one of them', () => {
  build('galinheiro', 'sw1');
  Object.assign(farmState.res, { madeira: 50, pedra: 50 });
  refreshPads();
  frameClock.time += 2;
  const { id, place } = currentGoal() ?? {};
  // A second free spot, not the one the goal points at; without it the test could not tell the two
  // cases apart.
  const other = allSpots().find(spot => isFreeSpot(spot) && spot.id !== place?.id);
  if (!id || !place || !other) throw new Error('nothing to build');
  const openOn = ({ x, z }: Point) => {
    standAt(0, 0);
    play(0.1);
    standAt(x, z);
    play(1.8);
    return [element('opts').querySelector<HTMLElement>('.wanted')?.dataset.k, element('pickHow').textContent];
  };
  expect([openOn(place)[0], openOn(other)[0]]).toEqual([id, id]);
  // Written straight into the state, as if chosen in the menu. The goal now has its place, so on
  // the other square no card is marked and the line above the cards points elsewhere.
  farmState.choice[place.id] = id;
  expect(openOn(other)).toEqual([undefined, expect.stringContaining('noutra marcação')]);
});

test('a list opens at its top, whatever the farm can pay', () => {
  farmState.coins = 950;
  standAt(7, 3.4);
  play(1.8);
  // Scrolled by hand as a player would. The wanted hen house belongs to another tab, so the new
  // list has no marked card to scroll to and must begin at 0.
  element('opts').scrollTop = 50;
  element('cats').querySelector<HTMLElement>('[data-c="outro"]')?.click();
  expect(element('opts').scrollTop).toBe(0);
});

test('who reads of a building for the first time may still choose another one', () => {
  // Returns whether the explanation came up, what is chosen for the spot, and whether the menu is
  // still open.
  const choose = (answer: string): unknown[] => {
    const card = element('opts').querySelector<HTMLElement>('[data-k="limpeza"]');
    card?.click();
    // Two quick taps are one.
    card?.click();
    const explains = element('howp').classList.contains('on');
    if (explains) element(answer).click();
    play(0.1);
    return [explains, farmState.choice.se2, element('pick').style.display];
  };
  const open = (): void => {
    standAt(0, 0);
    play(0.1);
    standAt(7, 3.4);
    play(1.8);
    element('cats').querySelector<HTMLElement>('[data-c="outro"]')?.click();
  };
  open();
  // A "no" leaves the menu open and nothing chosen, yet the explanation counts as read: the next
  // click on the same card chooses at once and closes the menu.
  expect(choose('howNo')).toEqual([true, undefined, 'block']);
  expect(choose('howNo')).toEqual([false, 'limpeza', 'none']);
  // Frees the spot and forgets what was read, so that the explanation comes again and can be
  // answered with "yes".
  Object.assign(farmState, { choice: {}, seenHow: {} });
  open();
  expect(choose('howYes')).toEqual([true, 'limpeza', 'none']);
});

test('what takes more than half of all coins is asked for once more', () => {
  standAt(7, 3.4);
  play(1.8);
  element('cats').querySelector<HTMLElement>('[data-c="fab"]')?.click();
  const choose = (answer: string): unknown => {
    element('opts').querySelector<HTMLElement>('[data-k="peixaria"]')?.click();
    // The question comes because 3500 is at least the dear price of 3000, more than half of the
    // 5000 coins, and still within them.
    expect(element('askT').textContent).toContain('Peixaria custa 3.500');
    answerConfirm(answer === 'yes');
    // After the "yes" the explanation of the building may follow; the choice is made only when
    // that is confirmed too.
    if (element('howp').classList.contains('on')) element('howYes').click();
    return farmState.choice.se2;
  };
  // The order counts: the refusal comes first and leaves the menu open, so the same card can be
  // clicked again.
  expect([choose('no'), choose('yes')]).toEqual([undefined, 'peixaria']);
});

test('the menu reddens only what the farm lacks', () => {
  Object.assign(farmState.res, { madeira: 100, pedra: 0 });
  standAt(7, 3.4);
  play(1.8);
  element('cats').querySelector<HTMLElement>('[data-c="outro"]')?.click();
  const card = element('opts').querySelector('[data-k="casa"]');
  // Both materials are listed, 6 of each, but with 100 wood and no stone just the stone is
  // underlined.
  expect([card?.querySelector('.rc')?.textContent, card?.querySelector('u')?.textContent]).toEqual(['🪵6 🪨6', '🪨6']);
  expect(card?.querySelector('em')?.className).toBe('');
  // It follows what the farm earns and spends meanwhile.
  farmState.coins = 10;
  // Replaces the price inside the cards and not the cards themselves, so the card found earlier is
  // still the one on the page.
  renderPrices();
  expect(card?.querySelector('em')?.className).toBe('no');
});

test('a spot can be built on as soon as its rock is gone, but asks for nothing until the player means it', () => {
  const rock = addObstacle('0,0#9', -3.4, 3.4, 'rocha');
  // Ties the rock to the spot, which has no pad as long as the rock lies there.
  rock.spot = 'sw1';
  standAt(-3.4, 4.5);
  expect(pads.has('sw1')).toBe(false);
  rock.progress = 60;
  // No time needs to pass: the progress is already high enough, and this tick clears the rock and
  // brings the pad back.
  tickObstacleWork(0);
  expect(pads.has('sw1')).toBe(true);
  // Longer than the menu's usual wait, on a spot where the player has just been working; it stays
  // shut until the tap below.
  play(3);
  expect(element('pick').style.display).toBe('none');
  input.tappedPad = 'sw1';
  play(0.1);
  element('cats').querySelector<HTMLElement>('[data-c="plant"]')?.click();
  element('opts').querySelector<HTMLElement>('[data-k="milho"]')?.click();
  play(2.5);
  expect(farmState.building.sw1?.type).toBe('milho');
});

// Maize yields half on sand: 6, against the 12 that a piece carries in the popcorn test below.
test.each([
  ['coco', 40],
  ['milho', 6],
])('on sand %s is worth %d', (crop, value) => {
  const [spot] = zoneAt(0, coastRowAt(0)).spots;
  // Looked up by crop, since the building's key need not be the name of what it grows.
  const [key] = Object.entries(buildingCatalog).find(([, entry]) => entry?.crop === crop) ?? [];
  if (!spot || !key) throw new Error('no beach, or nothing to plant');
  placeBuilding(spot.id, spot.x, spot.z, key, false);
  expect(producers.find(bed => bed.kind === 'bed' && bed.spot === spot.id)?.value).toBe(value);
  // Removed by hand: this bed was never entered in farmState.built, so the set-up of the next test
  // would not find it.
  removeBuilding(spot.id);
});

test('a paid building waits for its materials and then begins by itself', () => {
  farmState.res.madeira = 0;
  farmState.choice.sw1 = 'galinheiro';
  refreshPads();
  expect(payPadAtOnce(pad('sw1'))).toBe(true);
  play(0.2);
  // The coins are paid, but without the 4 wood no work begins and the label names what is missing.
  expect(farmState.building).toEqual({});
  expect(pads.get('sw1')?.label.textContent).toContain('faltam 🪵 4');
  farmState.res.madeira = 100;
  // No new tap or payment: the pad notices during its frames that the wood is there.
  play(0.1);
  expect(farmState.building.sw1?.type).toBe('galinheiro');
});

test('helpers leave their work for missing materials only where the land has them, and the pad says who sees to it', () => {
  Object.assign(farmState.res, { madeira: 100, tabua: 0 });
  farmState.choice.sw1 = 'perus';
  standAt(-3.4, 3.4);
  const label = (): string => {
    play(0.2);
    return pads.get('sw1')?.label.textContent ?? '';
  };
  payPadAtOnce(pad('sw1'));
  play(0.1);
  // Just a position and a task, which is all that is needed of a helper here.
  const helper = { o: { position: { x: 0, z: 3 } }, task: { type: 'sell' } } as unknown as FarmHelper;
  helpers.push(helper);
  assignSiteWorkers(2);
  // Nothing on the land gives what is lacking, so the helper goes on selling and the label sends
  // the player to build the sawmill.
  expect([helper.task?.type, label()]).toEqual(['sell', expect.stringContaining('construa a Serraria')]);

  farmState.choice.sw1 = 'galinheiro';
  farmState.res.madeira = 0;
  // With a log lying on the land the missing wood can be fetched, and the same helper leaves his
  // selling for it.
  const log = addObstacle('0,0#8', 8, 8, 'tronco');
  assignSiteWorkers(2);
  expect([helper.task?.type, label()]).toEqual(['supply', expect.stringContaining('os ajudantes estão buscando')]);
  // Emptied in place, because the other modules hold this same array. Without helpers the label
  // turns to the player himself.
  helpers.length = 0;
  expect(label()).toContain('corte árvores');
  dropObstacle(log);
});

test('where two pads can be reached, only the nearer one takes coins', () => {
  const cow = pads.get('cow');
  const { x, z } = pad('hire');
  // The cow pad moves to 1 beside the hire pad, so the farmer at 0.6 is 0.4 from the cow and 0.6
  // from the other.
  if (cow) cow.spec = { ...cow.spec, x: x + 1, z };
  // Sets the position alone; standAt would also refresh the pads, which may undo the moved one.
  farmPlayer.o.position.set(x + 0.6, 0, z);
  farmState.coins = 100;
  pressKey();
  expect(farmState.paid).toEqual({ cow: 100 });
});

test('a pad that sells again takes nothing more before the player has left it and come back', () => {
  const { x, z } = pad('hire');
  setWalkTarget({ x, z });
  standAt(x, z);
  const buy = (): void => {
    for (let taps = 0; taps < 3; taps++) payPadAtOnce(pad('hire'));
    play(8);
  };
  buy();
  buy();
  // Six taps and sixteen seconds buy one helper: 5000 - 250 = 4750. After leaving and returning,
  // the next one costs 400, which leaves 4350.
  expect([farmState.hireQ?.length, farmState.coins, input.walkTarget]).toEqual([1, 4750, null]);
  expect(pads.get('hire')?.label.textContent).toContain('saia e volte');
  standAt(0, 0);
  play(0.1);
  standAt(x, z);
  buy();
  expect([farmState.hireQ?.length, farmState.coins]).toEqual([2, 4350]);
});

test('who only stands on a pad pays for what the task asks for, with nothing before his eyes, and for nothing else', () => {
  const { x, z } = pad('hire');
  standAt(x, z);
  play(10);
  expect(farmState.coins).toBe(5000);
  expect(pads.get('hire')?.label.textContent).toContain('toque para pagar');
  setTaskPlace({ x, z });
  // While a panel covers the view neither the key nor six seconds of standing pay, although the
  // task now asks for this pad.
  togglePanel('howp', true);
  pressKey();
  play(6);
  togglePanel('howp', false);
  // Time spent behind the panel doesn't count: 0.3 seconds after it closes nothing is paid yet,
  // after 0.8 paying has begun.
  play(0.3);
  expect(farmState.coins).toBe(5000);
  play(0.5);
  expect(farmState.coins).toBeLessThan(5000);
  // Kept outside the farm state, so the next test would still find this pad asked for.
  setTaskPlace(null);
});

test('what was chosen and left waits for a tap', () => {
  // Set directly and not through the menu, so the pad isn't marked as meant and ten seconds of
  // standing pay nothing.
  farmState.choice.sw1 = 'galinheiro';
  standAt(-3.4, 3.4);
  play(10);
  expect(farmState.coins).toBe(5000);
  pressKey();
  expect(farmState.building.sw1?.type).toBe('galinheiro');
});

test('cows merge for the key that means a tap', () => {
  farmState.cows = [0, 0, 0];
  standAt(0, 0);
  // The pad can be looked up because standAt has just refreshed the pads for the three cows.
  const { x, z } = pad('merge0');
  standAt(x, z);
  play(10);
  expect(farmState.cows).toEqual([0, 0, 0]);
  pressKey();
  // Three cows of level 0 have become one of level 1.
  expect(farmState.cows).toEqual([1]);
});

test('who is sent to merge cows does so on arrival, and once for each tap', () => {
  farmState.cows = [0, 0, 0, 0, 0, 0];
  standAt(0, 0);
  goToPad(pad('merge0'));
  play(1);
  // Being sent is not enough: play doesn't move the farmer, so until he is placed on the pad all
  // six cows remain.
  expect(farmState.cows).toHaveLength(6);
  const { x, z } = pad('merge0');
  standAt(x, z);
  play(10);
  // Six cows allow two merges, but one order makes one, however long he stands there. The second
  // order, given on the spot, leaves [1, 1].
  expect(farmState.cows).toEqual([0, 0, 0, 1]);
  expect(pads.get('merge0')?.label.textContent).toMatch(/GRÁTIStoque para juntar$/);
  goToPad(pad('merge0'));
  play(0.1);
  expect(farmState.cows).toEqual([1, 1]);
});

test.each([
  ['a dear one is taken back within ten seconds, after a reload too', 400, 9, true],
  ['later it stays', 400, 11, false],
  ['one that cost less than half of all stays', 5000, 1, false],
])('of a building that has just begun: %s', (_, coins, seconds, isBack) => {
  // The hen house costs 250: more than half of 400, but far less than half of 5000.
  farmState.coins = coins;
  farmState.choice.sw1 = 'galinheiro';
  // A deep copy, since paying changes the materials in place and the comparison below needs the
  // old amounts.
  const before = structuredClone({ coins, res: farmState.res });
  standAt(-3.4, 3.4);
  const start = Date.now();
  payPadAtOnce(pad('sw1'));
  expect([farmState.building.sw1?.type, farmState.coins < coins]).toEqual(['galinheiro', true]);
  // Through text and back, as a saved farm is loaded, so what is needed for taking back must be
  // part of the saved state.
  setFarmState(adoptState(JSON.parse(JSON.stringify(farmState))) ?? expect.fail());
  const work = farmState.building.sw1;
  // Puts the end a minute away, so that the work can't finish at the clock set below.
  if (work) work.end = start + 60_000;
  vi.spyOn(Date, 'now').mockReturnValue(start + seconds * 1000);
  play(0.1);
  const button = document.querySelector<HTMLElement>('.site .back') ?? expect.fail();
  expect(button.hidden).toBe(!isBack);
  button.click();
  // The second click must give nothing more: the coins are compared with exactly what there was
  // before.
  button.click();
  vi.mocked(Date.now).mockRestore();
  expect(farmState.building).toEqual(isBack ? {} : { sw1: expect.anything() });
  expect(farmState.coins === before.coins).toBe(isBack);
  if (isBack) expect([farmState.res, pads.has('sw1'), buildSites.size]).toEqual([before.res, true, 0]);
  farmState.building = {};
  play(0.1);
});

test('what is too dear takes a part only for a tap, or the key that means one', () => {
  farmState.coins = 100;
  const { x, z } = pad('hire');
  standAt(x, z);
  play(10);
  expect(farmState.coins).toBe(100);
  // The price is 250 and there are 100 coins, so 150 are missing; ten seconds of standing took
  // none of them.
  expect(pads.get('hire')?.label.textContent).toContain('faltam 150 🪙toque para pagar uma parte');
  payPadAtOnce(pad('hire'));
  expect(farmState).toMatchObject({ coins: 0, paid: { hire: 100 } });

  farmState.coins = 50;
  input.keysDown.add('KeyF');
  play(0.1);
  // The key has been down since the last payment of 50. New coins stay untouched for ten seconds,
  // because holding it is still the same tap.
  farmState.coins = 30;
  play(10);
  input.keysDown.clear();
  expect(farmState).toMatchObject({ coins: 30, paid: { hire: 150 } });
});

test('of a half-paid pad only the rest is charged', () => {
  Object.assign(farmState, { choice: { sw1: 'galinheiro' }, choiceP: { sw1: 250 }, paid: { sw1: 100 } });
  payPadAtOnce(pad('sw1'));
  // Of the fixed price of 250 there are 100 on the pad, so 150 are charged: 5000 - 150 = 4850.
  expect([farmState.building.sw1?.type, farmState.coins]).toEqual(['galinheiro', 4850]);
});

test.each<[padId: string, x: number, z: number]>([
  ['sw1', -3.4, 3.4],
  ['hire', -3.4, 7.4],
  ['cow', 12.4, -4.4],
])('coins put on %s by mistake come back once, and none follow', (id, x, z) => {
  const takeBack = (): void => pads.get(id)?.label.querySelector('button')?.click();
  if (id === 'sw1') farmState.choice[id] = 'padaria';
  farmState.coins = 40;
  standAt(x, z);
  play(0.1);
  payPadAtOnce(pad(id));
  play(0.2);
  expect([farmState.coins, farmState.paid]).toEqual([0, { [id]: 40 }]);
  takeBack();
  // The button may already be gone or have done its work; the 40 coins must not come back twice.
  takeBack();
  farmState.coins = 5000;
  play(1.5);
  // The wait begins anew after taking back, and 1.5 seconds are too short for the menu. Two
  // seconds later it opens on the building spot, whose choice was dropped along with the coins.
  expect(element('pick').style.display).toBe('none');
  play(2);
  expect(farmState).toMatchObject({ coins: 5000, paid: {}, choice: {}, choiceP: {} });
  expect(element('pick').style.display).toBe(id === 'sw1' ? 'block' : 'none');
});

test('what is paid in part gets no dearer', () => {
  farmState.coins = 100;
  standAt(12.4, -4.4);
  play(0.1);
  payPadAtOnce(pad('cow'));
  // One more cow would make the next dearer, but the 100 coins already paid hold the price at 600.
  // The 500 that follow complete it, and then it is 900.
  farmState.cows.push(0);
  refreshPads();
  expect(padPrice(pad('cow'))).toBe(600);
  farmState.coins = 500;
  play(4);
  expect([farmState.cows.length, farmState.coins, padPrice(pad('cow'))]).toEqual([4, 0, 900]);
  standAt(0, 0);
  play(1.5);
});

test.each([
  [100, 100],
  [5000, 4750],
])('of %d coins %d are left soon after a hen house was chosen', (coins, left) => {
  farmState.coins = coins;
  standAt(-3.4, 3.4);
  play(1.7);
  element('cats').querySelector<HTMLElement>('[data-c="animal"]')?.click();
  element('opts').querySelector<HTMLElement>('[data-k="galinheiro"]')?.click();
  play(1.7);
  // A hen house costs 250. With 100 coins nothing is taken, not even a part, since nobody tapped;
  // with 5000 standing pays it all.
  expect(farmState.coins).toBe(left);
});

test('a full basket of corn goes into the popcorn house, whose popcorn comes out', () => {
  build('pipoqueira', 'sw1');
  const house = producers.find(({ id }) => id === 'sw1');
  if (house?.kind !== 'proc') throw new Error('no popcorn house');
  // A batch is ready at the very moment when the bag is full.
  Object.assign(house, { running: true, t: house.cycle });
  farmPlayer.bag = Array.from({ length: farmPlayer.cap() }, () => ({ g: 'milho', v: 12 }));
  standAt(house.ax, house.az);
  touchProducers();
  // The popcorn fits just because maize has gone in first, and that maize also keeps the house
  // running.
  expect([farmPlayer.bag.filter(({ g }) => g === 'pipoca').length, house.running]).toEqual([1, true]);
  expect(farmPlayer.bag.length).toBeLessThan(farmPlayer.cap());
  // The farmer's bag is not part of the farm state that is renewed for each test.
  farmPlayer.bag = [];
});

test('what lay on the other sides of a zone and on a full agency comes back', () => {
  farmState.zones = ['1,0', '0,1'];
  refreshPads();
  // The land at 1,1 borders on both owned zones and so has a pad on more than one side.
  const sides = [...pads.keys()].filter(id => id.startsWith('z_1,1'));
  const [first = '', second = ''] = sides;
  Object.assign(farmState.paid, { [second]: 70, hire: 30 });
  farmState.coins = 100_000;
  const { price } = pad(first) as { price: number };
  payPadAtOnce(pad(first));
  // Bought from the first side, so the 70 coins that lay on the second come back.
  expect([farmState.zones.at(-1), farmState.coins]).toEqual(['1,1', 100_000 - price + 70]);

  // The agency is full now: its 30 coins return as well, 70 + 30 = 100 in all, and nobody is
  // hired.
  farmState.helpers = 3;
  standAt(-3.4, 7.4);
  play(2);
  expect([farmState.coins, farmState.hireQ, farmState.paid]).toEqual([100_000 - price + 100, undefined, {}]);
});

test('land that nobody has asked for is no bargain of a stray tap', () => {
  farmState.zones = ['1,0', '0,1'];
  refreshPads();
  const land = pad([...pads.keys()].find(id => id.startsWith('z_1,1')) ?? '');
  const { price } = land as { price: number };
  farmState.coins = price + 1;
  // A tap just asks. The "no" leaves the coins alone and allows another tap; the "yes" buys the
  // land and leaves the one coin above its price.
  for (const yes of [false, true]) {
    payPadAtOnce(land);
    expect(farmState.coins).toBe(price + 1);
    answerConfirm(yes);
  }
  expect([farmState.zones.at(-1), farmState.coins]).toEqual(['1,1', 1]);
});

test('three in a row become one of the next level, once', () => {
  build('galinheiro', 'sw1', 'sw2', 'sw3');
  farmState.damaged.sw3 = 1;
  farmState.res.pedra = 1;
  play(0.3);
  const offer = document.querySelector<HTMLElement>('.mbub');
  // The merge needs 4 stone and there is 1, so 3 are missing.
  expect(offer?.textContent).toMatch(/faltam 🪨 3$/);
  farmState.res.pedra = 100;
  expect(offer?.textContent).toContain('3× 🐔 Galinheiro → Nv2');
  offer?.click();
  // The second click must not charge again: 100 - 6 wood and 100 - 4 stone are left, the price of
  // one merge.
  offer?.click();
  expect(farmState).toMatchObject({ built: { sw1: 'galinheiro' }, lvl: { sw1: 2 }, damaged: {} });
  expect(farmState.res).toMatchObject({ madeira: 94, pedra: 96 });
  expect([buildingObjects.has('sw2'), pads.has('sw2'), pads.has('sw3')]).toEqual([false, true, true]);
  play(0.3);
  expect(document.querySelector('.mbub')).toBeNull();
});

test('a merged pasture keeps all three spots and stays where it is', () => {
  build('pasto', 'sw1', 'sw2', 'sw3');
  play(0.3);
  document.querySelector<HTMLElement>('.mbub')?.click();
  // The middle spot keeps the building, while its neighbours are recorded as its span and get no
  // pads back.
  expect(farmState).toMatchObject({ built: { sw2: 'pasto' }, pastoSpan: { sw2: ['sw1', 'sw3'] } });
  expect([pads.has('sw1'), pads.has('sw2'), pads.has('sw3')]).toEqual([false, false, false]);
});

test('helpers are shared out over the sites, and those under orders are left alone', () => {
  farmState.building = {
    sw1: { type: 'casa', end: Date.now() + 60_000 },
    se2: { type: 'casa', end: Date.now() + 60_000 },
  };
  // The work was written into the state directly, so the sites have to be set up by hand.
  for (const id of Object.keys(farmState.building)) addBuildSite(id);
  const crew = Array.from({ length: 5 }, (_, x) => ({
    o: { position: { x, z: 3 } },
    task: null,
  })) as unknown as FarmHelper[];
  const [first] = crew;
  if (first) first.task = { type: 'go', manual: true, x: 0, z: 0 };
  helpers.push(...crew);
  assignSiteWorkers(2);
  const work = crew.map(({ task }) => (task?.type === 'site' ? task.id : task?.type));
  // The first helper keeps the player's order. The other four, at x 1 to 4, are split two and two:
  // the western pair to sw1, the eastern pair to se2.
  expect(work).toEqual(['go', 'sw1', 'sw1', 'se2', 'se2']);
  expect(document.querySelector('.site b')?.textContent).toBe('🔨 Casa · 👷×2');
  helpers.length = 0;
});

test('an ad is offered only while it saves time', () => {
  farmState.building = { sw1: { type: 'casa', end: Date.now() + 30_000 } };
  addBuildSite('sw1');
  const button = document.querySelector<HTMLElement>('.site button');
  play(0.1);
  // With 30 seconds left the button shows, with 15 it is hidden; the same button is read both
  // times.
  expect(button?.hidden).toBe(false);
  farmState.building.sw1 = { type: 'casa', end: Date.now() + 15_000 };
  play(0.1);
  expect(button?.hidden).toBe(true);
});

test('a house that goes away leaves what lay in its safe', () => {
  build('casa', 'sw1');
  const safe = producers.find(({ id }) => id === 'sw1');
  if (safe?.kind === 'cofre') safe.coins = 30;
  removeBuilding('sw1');
  // The 30 coins of the safe are added to the 5000 of the farm.
  expect(farmState.coins).toBe(5030);
});

test('a factory moves with what it has of its recipe', () => {
  build('padaria', 'sw1');
  const bakeryOn = (spot: string) => producers.find(({ id }) => id === spot) ?? expect.fail('no bakery');
  // One ingredient is already in the bakery; the record found on the new spot must carry it along.
  offerMove(Object.assign(bakeryOn('sw1'), { have: { ovo: 1 } }));
  openMovePanel();
  element('mvGo').click();
  moveBuildingTo('se3');
  expect(bakeryOn('se3')).toMatchObject({ have: { ovo: 1 } });
});

test('the button to move a building keeps away from a harvest', () => {
  build('galinheiro', 'sw1');
  const coop = producers.find(({ id }) => id === 'sw1') ?? expect.fail('no coop');
  const isOffered = () => {
    offerMove(coop);
    tickMove(1 / 60);
    openMovePanel();
    const { classList } = element('movep');
    const isOpen = classList.contains('on');
    // Closed again by hand, so that the next call reads whether the panel opens and not that it
    // was still open.
    classList.remove('on');
    return isOpen;
  };
  expect(isOffered()).toBe(true);
  coop.t = 18;
  expect(isOffered()).toBe(false);
});

test('a building moves with its level and its damage, and never onto a spot that was taken', () => {
  build('galinheiro', 'sw1');
  Object.assign(farmState, { lvl: { sw1: 2 }, damaged: { sw1: 0.5 }, seaBank: { sw1: 40 } });
  const startMove = (): void => {
    const record = producers.find(({ id }) => id === 'sw1');
    if (record) offerMove(record);
    openMovePanel();
    element('mvGo').click();
  };
  startMove();
  // The spot is taken after the move has begun, so it has to be checked again on arrival: nothing
  // moves and nothing is charged.
  build('casa', 'se2');
  moveBuildingTo('se2');
  expect([farmState.coins, farmState.built]).toEqual([5000, { sw1: 'galinheiro', se2: 'casa' }]);

  startMove();
  moveBuildingTo('se3');
  expect(farmState.coins).toBeLessThan(5000);
  expect(farmState).toMatchObject({ built: { se3: 'galinheiro' }, lvl: { se3: 2 } });
  // Records kept by spot id go along to the new id, and nothing stays under the old one.
  expect([farmState.damaged, farmState.seaBank]).toEqual([{ se3: 0.5 }, { se3: 40 }]);
  expect(buildingObjects.get('se3')?.position.x).toBe(10.6);
});
