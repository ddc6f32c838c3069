// The running farm in a page: how it starts, how it is steered, and how it is drawn.
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { preloadModels } from '../base/models';
import type { FarmHooks } from '../module';
import { runFarm } from '.';
import { pads } from './core/building/pads';
import { placeBuilding } from './core/building/placeBuilding';
import { cameraScale, placeCamera } from './core/camera';
import { openControls } from './core/controlsPanel';
import { addHelper, type FarmHelper, helpers, selectedHelper } from './core/crew/helpers';
import { cullFarm } from './core/culling';
import { updateFarm } from './core/frame';
import { marketStallPos, salesPoint, startBedsPos, startWell } from './core/ground/places';
import { input, setWalkTarget } from './core/input';
import { distance } from './core/math';
import { farmPlayer } from './core/player';
import { freshFor } from './core/production/producerRules';
import { type Producer, producers } from './core/production/producers';
import { farmState } from './core/save/state';
import { farmCamera, farmRenderer, farmScene, graphicsPref, renderFarm, setGraphicsMode, sunLight } from './core/stage';
import { tappableThings } from './core/tapTargets';
import { edgeArrow } from './front/edgeArrow';
import { element, togglePanel } from './front/hud';
import { isOnLabel } from './front/labels';
import { tickToast } from './front/messages';
import { screenPoint } from './front/screen';
import { isWoodObstacle, type Obstacle, obstacles } from './world/gathering/obstacles';

/**
 * Kept outside the hooks object so that the first test can count its calls.
 */
const gameplay = vi.fn();
const hooks: FarmHooks = {
  adsReal: false,
  adsNone: true,
  adsTry: false,
  gameplay,
  happytime() {},
  onMute() {},
  rewarded: async () => false,
  achieve() {},
  onAchieved() {},
  banner() {},
};

/** A point of the open ground beside the farmer, in pixels. */
const lawn = { x: innerWidth / 2 + 40, y: innerHeight / 2 };

// One farm is started for all the tests, and they share its state. The first test has to come
// first, because it checks what holds before play is pressed, and later ones use the helper that
// an earlier one adds.
beforeAll(async () => {
  localStorage.clear();
  // Not readable as JSON, on purpose: the first test expects the mode `media` all the same.
  localStorage.setItem('pomarel-gfx', 'no JSON');
  // The real fetch is taken before the spy replaces it, or the mock would call itself. Models
  // still load through it, while calls to the server fail as they do offline.
  const { fetch } = window;
  vi.spyOn(window, 'fetch').mockImplementation((address, options) => {
    return String(address).includes('/api/') ? Promise.reject(new TypeError('no server')) : fetch(address, options);
  });
  // The browser knows no active pointer for events made by a script, so the real method would
  // throw.
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  await preloadModels();
  const root = document.body.appendChild(document.createElement('div'));
  await runFarm(root, { type: 'farm' }, hooks);
});

// Puts back just the farmer's place, his way and the zoom. Coins, buildings, helpers and the
// chosen helper stay as the test before left them, so a test that changes those has to tidy up
// itself.
beforeEach(() => {
  farmPlayer.o.position.set(-1.2, 0, 1.2);
  setWalkTarget(null);
  input.zoomLevel = 1;
});

/**
 * A press starts on the canvas, but moves and releases are sent to the window, where a finger may
 * be anywhere.
 */
function point(type: string, x: number, y: number, pointerId = 1, pointerType = 'touch'): void {
  const target = type === 'pointerdown' ? farmRenderer.domElement : window;
  target.dispatchEvent(new PointerEvent(type, { pointerId, pointerType, clientX: x, clientY: y, bubbles: true }));
}

/**
 * The target matters for the test with the focus on a control; elsewhere the key goes to the body.
 */
function press(code: string, type = 'keydown', target = document.body): void {
  target.dispatchEvent(new KeyboardEvent(type, { code, key: code, bubbles: true, cancelable: true }));
}

/**
 * Moves the farm on without waiting for real time, in steps of 0.05 seconds: `play(2)` is about
 * forty updates.
 */
function play(seconds: number): void {
  for (let time = 0; time < seconds; time += 0.05) updateFarm(0.05);
}

test('the farm stands still until play is pressed, and tells the platform once', async () => {
  expect(graphicsPref.mode).toBe('media');
  expect(gameplay).not.toHaveBeenCalled();
  element('sPlay').click();
  // Comparing the whole list of calls proves both that there was one and that it said `true`.
  await vi.waitFor(() => expect(gameplay.mock.calls).toEqual([[true]]));
});

test('a second start changes nothing', async () => {
  const before = element('ui');
  await runFarm(document.body, { type: 'farm' }, hooks);
  expect(element('ui')).toBe(before);
});

// The target lies to the left and the key steers right. From −1.2 he has to get past 0.8, two
// units the other way, so the key must have won.
test('keys steer, and drop the way to a tapped point', () => {
  setWalkTarget({ x: -8, z: 1.2 });
  press('KeyD');
  play(0.5);
  press('KeyD', 'keyup');
  expect(farmPlayer.o.position.x).toBeGreaterThan(0.8);
  expect(input.walkTarget).toBeNull();
});

test('who is steered against the end of his land is told why he gets no farther', () => {
  farmPlayer.o.position.set(13.4, 0, 8);
  press('KeyD');
  play(0.5);
  press('KeyD', 'keyup');
  expect(farmPlayer.o.position.x).toBeLessThan(14);
  expect(element('toast').textContent).toContain('Aqui acaba a sua terra: compre a área Colina');
});

// With the focus on `sGfx` the arrow must not reach the farmer, with the focus on `bSet` it must.
// The key is released again so that it isn't held down in later tests.
test.each([
  ['sGfx', false],
  ['bSet', true],
])('with the focus on %s the arrows steer: %s', (id, steers) => {
  press('ArrowRight', 'keydown', element(id));
  expect(input.keysDown.has('ArrowRight')).toBe(steers);
  press('ArrowRight', 'keyup', element(id));
});

// The two cases enclose the limit: somewhere from 10 to 14 pixels a tap turns into a drag.
test.each([
  { pixels: 10, walks: true },
  { pixels: 14, walks: false },
])('a press that moved $pixels pixels is a tap: $walks', ({ pixels, walks }) => {
  point('pointerdown', lawn.x, lawn.y);
  point('pointermove', lawn.x + pixels, lawn.y);
  point('pointerup', lawn.x + pixels, lawn.y);
  expect(input.walkTarget !== null).toBe(walks);
  expect(input.dragState).toBeNull();
});

/** Taps on what stands at that point of the world. */
function tapThing(x: number, y: number, z: number): void {
  // The tests move the farmer without drawing, so the camera and what is visible have to catch up
  // before the point is projected.
  placeCamera();
  cullFarm();
  const { x: across, y: up } = screenPoint.set(x, y, z).project(farmCamera);
  // Projection gives −1 to 1 with up positive, while pixels count from the top left. A point at 0,
  // 0 falls on the middle of the window, and an `up` of 1 on pixel row 0.
  const pixels = [((across + 1) / 2) * innerWidth, ((1 - up) / 2) * innerHeight] as const;
  point('pointerdown', ...pixels);
  point('pointerup', ...pixels);
}

test('a tap on a rock sends the farmer to its side, the second tap on open ground makes him run', () => {
  const rock = obstacles.find(thing => !isWoodObstacle(thing)) as Obstacle;
  farmPlayer.o.position.set(rock.x, 0, rock.z + 3);
  tapThing(rock.x, 0.4, rock.z);
  // He is sent not into the rock but 1.1 in front of it, on the side he comes from.
  expect(input.walkTarget?.x).toBeCloseTo(rock.x);
  expect(input.walkTarget?.z).toBeCloseTo(rock.z + 1.1);

  tapThing(rock.x, 0, rock.z + 2);
  expect(input.runToTarget).toBe(false);
  tapThing(rock.x, 0, rock.z + 2);
  expect(input.runToTarget).toBe(true);
  // A new target of another kind drops the running that the double tap had started.
  tapThing(rock.x, 0.4, rock.z);
  expect(input.runToTarget).toBe(false);
});

test('however often a pad is tapped in a row, it is paid once, and nobody walks there for more', () => {
  const { x, z } = pads.get('hire')?.spec ?? { x: 0, z: 0 };
  farmPlayer.o.position.set(x, 0, z - 3);
  // Coins for more than one hire, so that a single entry in the queue isn't just due to an empty
  // purse.
  Object.assign(farmState, { coins: 5000, hireQ: [] });
  for (let taps = 0; taps < 5; taps++) tapThing(x, 0, z);
  expect([farmState.hireQ?.length, input.walkTarget]).toEqual([1, null]);
  // The queue is emptied and the coins are set low again for the tests that follow.
  Object.assign(farmState, { coins: 200, hireQ: [] });
});

// The same tap is made twice, once with the camera at rest and once with it shifted by 5 between
// down and up. Both have to lead to the same x.
test('a tap means what was seen when the finger went down, wherever the view goes until it is up', () => {
  const places = [0, 5].map(aside => {
    placeCamera();
    point('pointerdown', lawn.x, lawn.y);
    farmCamera.position.x += aside;
    farmCamera.updateMatrixWorld();
    point('pointerup', lawn.x, lawn.y);
    return input.walkTarget?.x;
  });
  expect(places[1]).toBeCloseTo(places[0] ?? 0);
});

test('a finger that misses a small thing by little means it, a mouse does not', () => {
  const rock = obstacles.find(thing => !isWoodObstacle(thing)) as Obstacle;
  farmPlayer.o.position.set(rock.x, 0, rock.z + 3);
  placeCamera();
  cullFarm();
  const { x, y } = screenPoint.set(rock.x, 0.3, rock.z).project(farmCamera);
  const [left, top] = [((x + 1) / 2) * innerWidth, ((1 - y) / 2) * innerHeight];
  // The rock was meant if the way ends 1.1 from its centre. Without a target the farmer's own
  // place is measured: he stands 3 away, which is 1.9 off, so that counts as a miss.
  const isMeant = (pointerType: string, aside: number): boolean => {
    setWalkTarget(null);
    point('pointerdown', left + aside, top, 1, pointerType);
    point('pointerup', left + aside, top, 1, pointerType);
    return Math.abs(distance(input.walkTarget ?? farmPlayer.o.position, rock) - 1.1) < 0.01;
  };
  // Goes outward in steps of 2 pixels until the mouse first misses. From there a finger still hits
  // 8 pixels farther out, but not 40.
  let edge = 0;
  while (isMeant('mouse', edge)) edge += 2;
  expect([isMeant('touch', edge + 8), isMeant('mouse', edge + 8), isMeant('touch', edge + 40)]).toEqual([
    true,
    false,
    false,
  ]);
});

test('a tap on a helper chooses him, and the next one is his, not the farmer’s', () => {
  addHelper();
  const helper = helpers[0] as FarmHelper;
  // `set` returns the position itself, so x is 0 and z is 5.
  const { x, z } = helper.o.position.set(0, 0, 5);
  farmPlayer.o.position.set(x, 0, z + 2);
  tapThing(x, 0.9, z);
  expect(selectedHelper).toBe(helper);
  tapThing(x + 1, 0, z + 2);
  expect(selectedHelper).toBeNull();
  // The order went to the helper, and choosing him ended with it: one tap chooses, one tap sends.
  expect(helper.task?.type).toBe('go');
  expect(input.walkTarget).toBeNull();
});

// The helper stands 0.3 from the place, so a tap on him could mean either. From 4 away it means
// the place and leads the farmer there; from 1 away it means the helper.
test.each([
  ['the field', () => producers.filter(({ kind }) => kind === 'bed').at(-1) as Producer],
  ['the market', () => salesPoint],
  ['a rock', () => obstacles.find(thing => !isWoodObstacle(thing)) as Obstacle],
])('who stands at %s is in the way until the farmer is there, too', (_, find) => {
  const helper = helpers[0] as FarmHelper;
  const { x, z } = find();
  helper.o.position.set(x, 0, z + 0.3);
  farmPlayer.o.position.set(x, 0, z + 4);
  const tapHelper = (): void => tapThing(x, 0.9, z + 0.3);
  tapHelper();
  expect(selectedHelper).toBeNull();
  expect(distance(input.walkTarget ?? farmPlayer.o.position, { x, z })).toBeLessThan(1.6);

  farmPlayer.o.position.set(x, 0, z + 1);
  tapHelper();
  expect(selectedHelper).toBe(helper);
  // A second tap on the chosen helper lets him go.
  tapHelper();
  expect(selectedHelper).toBeNull();
});

test('a helper stays chosen until he is let go', () => {
  const helper = helpers[0] as FarmHelper;
  const bed = producers.filter(({ kind }) => kind === 'bed').at(-1) as Producer;
  const { position } = helper.o;
  const tapHelper = (): void => tapThing(position.x, 0.9, position.z);

  position.set(bed.x, 0, bed.z + 3);
  tapHelper();
  // Time alone must not end the choice, so seven seconds pass before it is checked.
  play(7);
  expect(selectedHelper).toBe(helper);
  expect(element('orderBar').textContent).toContain('Ana espera a sua ordem');
  element('orderX').click();
  expect([selectedHelper, element('orderBar').style.display]).toEqual([null, 'none']);

  // He was only passing through.
  position.set(bed.x, 0, bed.z + 3);
  tapHelper();
  // Both taps fall on the same spot, but by the second one he is three units farther on. It lets
  // him go and gives the farmer a target instead of sending the helper.
  position.x += 3;
  tapThing(bed.x, 0.9, bed.z + 3);
  expect(selectedHelper).toBeNull();
  expect(input.walkTarget).not.toBeNull();
});

test('the market is where one sells, whatever of it is tapped, and however often', () => {
  // One point on the stall itself and one on the ground 1.1 beside the place where one sells. Each
  // time he starts about 3.6 away and must end on that very place.
  for (const [x, y, z] of [
    [marketStallPos.x, 0.8, marketStallPos.z],
    [salesPoint.x + 1.1, 0, salesPoint.z - 1.1],
  ] as const) {
    farmPlayer.o.position.set(salesPoint.x - 2, 0, salesPoint.z - 3);
    tapThing(x, y, z);
    play(2);
    expect(distance(farmPlayer.o.position, salesPoint)).toBeLessThan(0.1);
  }
});

test('a gold ring is what a tap means, not the mark for a small machine under it', () => {
  // The state and the scene are filled separately: the entry says what is built on `sw4`, and
  // `placeBuilding` makes the producer that is looked up next.
  farmState.built.sw4 = 'galinheiro';
  placeBuilding('sw4', -7, 7.4, 'galinheiro', false);
  const house = producers.find(({ id }) => id === 'sw4') as Producer;
  farmPlayer.o.position.set(house.ax, 0, house.az - 3);
  play(4);
  // First makes sure that a mark really lies within 0.6 of the place to be tapped. Without it the
  // test would prove nothing.
  const mark = [...tappableThings()].find(([{ position }]) => distance(position, { x: house.ax, z: house.az }) < 0.6);
  expect(mark?.[1].kind).toBe('miniMark');

  // A full cycle makes the house ready for collecting. The tap then has to set the way there and
  // leave the panel `minip` shut.
  house.t = house.cycle;
  tapThing(house.ax, 0, house.az);
  expect(input.walkTarget).toEqual({ x: house.ax, z: house.az });
  expect(element('minip').classList.contains('on')).toBe(false);
});

test('an arrow at the edge of the screen points to a task that is out of sight', () => {
  farmPlayer.o.position.set(startBedsPos.x + 4, 0, startBedsPos.z + 3);
  play(2);
  expect(edgeArrow.isShown).toBe(false);
  // Twenty units farther to the right than before, so the task is now out of sight on the left.
  farmPlayer.o.position.set(startBedsPos.x + 24, 0, 0);
  play(2);
  expect(edgeArrow.isShown).toBe(true);
  // A quarter turn to the left.
  expect(edgeArrow.turn).toBeCloseTo(-Math.PI / 2, 0);
});

test('a tap on a label is a tap on what it tells of', () => {
  /** On its upper edge, where the thing itself isn't. */
  const tapLabel = (label: HTMLElement | undefined): void => {
    // Searches from the top left in steps of 4 pixels, so the first hit lies on the label's upper
    // edge.
    for (let y = 0; y < innerHeight; y += 4) {
      for (let x = 0; x < innerWidth; x += 4) {
        if (!label || !isOnLabel(label, x, y)) continue;
        point('pointerdown', x, y);
        point('pointerup', x, y);
        return;
      }
    }
    // Reached only if no point of the window was on the label.
    expect.fail('no label');
  };
  const spot = pads.get('sw2');
  farmPlayer.o.position.set(-7, 0, 1);
  placeCamera();
  play(0.3);
  tapLabel(spot?.label);
  expect([input.walkTarget, input.tappedPad]).toEqual([{ x: -7, z: 3.4 }, 'sw2']);

  const beds = producers.filter(thing => thing.kind === 'bed');
  // Only the last bed is ripe, while the label belongs to the lead bed. The tap has to lead to the
  // ripe one.
  for (const bed of beds) bed.t = 0;
  const ripe = beds.at(-1) as Producer;
  ripe.t = ripe.cycle;
  farmPlayer.o.position.set(startBedsPos.x, 0, startBedsPos.z + 5);
  play(0.3);
  tapLabel(beds.find(({ lead }) => lead)?.bubble);
  expect(input.walkTarget).toEqual({ x: ripe.ax, z: ripe.az });
});

test('a tap on the well leads the farmer to it, and he draws water there', () => {
  tapThing(startWell.x, 0.5, startWell.z);
  play(6);
  // Emptied only after the walk, so that what is counted was drawn in the last two seconds.
  farmState.res.agua = 0;
  play(2);
  expect(farmState.res.agua).toBeGreaterThan(3);
});

test('whoever leaves his corn standing is warned once, before it rots', () => {
  const bed = producers.find(producer => producer.kind === 'bed') ?? expect.fail('no bed');
  // Ripe for half the time that it stays fresh: late enough for the warning, too early to rot.
  Object.assign(bed, { t: bed.cycle, ripeSeconds: freshFor(bed) / 2 });
  tickToast(10);
  play(0.2);
  expect(element('toast').textContent).toContain('estraga');
  expect(bed.rotten).toBe(false);
  // Takes the first warning off the screen. If it came a second time, the next steps would show it
  // again.
  tickToast(10);
  play(0.2);
  expect(element('toast').textContent).not.toContain('estraga');
});

test('a press that the browser takes away is no tap', () => {
  point('pointerdown', lawn.x, lawn.y);
  point('pointercancel', lawn.x, lawn.y);
  expect(input.walkTarget).toBeNull();
  // A pointer left behind here would make the next press look like a second finger.
  expect(input.activePointers.size).toBe(0);
});

test('a tap beside an open panel only closes it', () => {
  togglePanel('setp', true);
  point('pointerdown', lawn.x, lawn.y);
  point('pointerup', lawn.x, lawn.y);
  expect(element('setp').classList.contains('on')).toBe(false);
  expect(input.walkTarget).toBeNull();
});

test('fingers that move apart bring the camera closer, down to its limit', () => {
  point('pointerdown', 100, 100, 1);
  point('pointerdown', 200, 100, 2);
  point('pointermove', 225, 100, 2);
  // The fingers go from 100 to 125 pixels apart, and 100 / 125 is 0.8. At 800 apart it would be
  // 0.125, so the limit of 0.55 holds.
  expect(input.zoomLevel).toBeCloseTo(0.8);
  point('pointermove', 900, 100, 2);
  expect(input.zoomLevel).toBe(0.55);
  point('pointerup', 900, 100, 2);
  point('pointerup', 100, 100, 1);
  // Neither finger counts as a tap when it is lifted.
  expect(input.walkTarget).toBeNull();
});

test('in an upright window the camera stands farther away', () => {
  // 21.75 is 15 times 1.45. In the wide window below, the zoom comes back unchanged.
  expect(15 * cameraScale(390 / 844, 1)).toBeCloseTo(21.75);
  expect(cameraScale(16 / 9, 0.55)).toBe(0.55);
});

test('the controls panel binds a key anew, and Escape leaves it', () => {
  // Looked up again at each use, so it holds even if the panel has been drawn anew.
  const button = (): HTMLElement => element('ctlB').querySelector('[data-dev=keys][data-a=dash]') as HTMLElement;
  openControls();
  const before = button().textContent;
  button().click();
  expect(button().textContent).toBe('aperte a tecla…');
  press('Escape');
  expect(button().textContent).toBe(before);
  button().click();
  press('KeyG');
  expect(button().textContent).toContain('G');
  element('ctlReset').click();
  expect(button().textContent).toBe(before);

  // Who closes the panel while it waits has changed his mind.
  button().click();
  togglePanel('ctlP', false);
  // The key comes after the panel was closed and must not be bound.
  press('KeyG');
  press('KeyG', 'keyup');
  openControls();
  expect(button().textContent).toBe(before);
  togglePanel('ctlP', false);
});

test('shadows only in the highest mode; the pixel mode knows nineteen steps of a colour', () => {
  setGraphicsMode('alta');
  expect(sunLight.castShadow).toBe(true);
  setGraphicsMode('pixel');
  expect(sunLight.castShadow).toBe(false);
  // Drawn right before reading, as WebGL may drop the picture once control goes back to the
  // browser.
  renderFarm();
  const gl = farmRenderer.getContext();
  const pixels = new Uint8Array(64 * 64 * 4);
  gl.readPixels(100, 100, 64, 64, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
  // Nineteen steps are eighteen intervals from 0 to 255. A value of 128 is nearest to step 9,
  // which is 127.5, so it is off by 0.5, within the rounding allowed.
  const offStep = (value: number): number => Math.abs(value - (Math.round((value / 255) * 18) / 18) * 255);
  expect(pixels.every(value => offStep(value) < 1)).toBe(true);
  // An empty or plain picture would pass the check above, too, so several different values are
  // asked for.
  expect(new Set(pixels).size).toBeGreaterThan(3);
  setGraphicsMode('media');
});

test('after a picture that fails the farm is all there', () => {
  // Counted before the failure: whatever drawing takes out of the scene for a moment must be back,
  // and nothing may be added.
  const { length } = farmScene.children;
  vi.spyOn(farmRenderer, 'render').mockImplementationOnce(() => {
    throw new Error('no picture');
  });
  expect(renderFarm).toThrow('no picture');
  renderFarm();
  expect(farmScene.children).toHaveLength(length);
});
