/*
 * Sends DOM events at a test host and checks what they do to the game's control state, windows,
 * cursor and saved hero. `bindInput` hears the events at once, while hovering and held buttons
 * take effect only when `frames` plays a frame, so most tests send something, play frames, then
 * look. Before each test a fresh host and game are made, with the hero at 15, 15 and one monster
 * three blocks beside him. An abort controller is the game's signal, and ending it takes the
 * listeners off window and document.
 */
import { Vector3 } from 'three';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TestHost } from '../../../gamekit/testHost';
import { loadHeroes } from '../../data/heroes';
import { castSkill } from '../combat/castSkill';
import type { RpgGame, RpgPhase } from '../game';
import { useScroll } from '../loot/portals';
import { addHero, testGame } from '../testGame';
import { RpgUnit } from '../unit';
import { screenOf, updatePointer } from './hover';
import { bindInput, updateHeroInput } from './input';
import { interactNear } from './interact';

// Vitest lifts these mocks above the imports, so `input.ts` and `keys.ts` get the mocked functions
// although they are imported earlier in the text.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../combat/castSkill', () => ({ castSkill: vi.fn() }));
vi.mock('../loot/portals', () => ({ useScroll: vi.fn() }));
vi.mock('./interact', () => ({ interactNear: vi.fn() }));

/** The bits of a pointer's buttons. */
const left = 1;
const right = 2;

let host: TestHost;
let ended: AbortController;
let game: RpgGame;
let mob: RpgUnit;

beforeEach(() => {
  // The module mocks live as long as the file does. Without this, calls from one test would count
  // in the `toHaveBeenCalledOnce` of the next.
  vi.clearAllMocks();
  host = new TestHost();
  ended = new AbortController();
  const { camera, cam, device, dom, held, hit, stick } = host.hooks;
  // The signal has to be on the game before `bindInput`, which hands it to the listeners it adds.
  game = Object.assign(testGame({ hooks: { camera, cam, device, dom, held, hit, stick } }), { signal: ended.signal });
  addHero(game, 15, 15);
  mob = Object.assign(new RpgUnit('mob', 1, { sheet: '', h: 1.5 }), { x: 18, z: 15 });
  game.units.push(mob);
  // This same vector is the focus of the match below, so a camera that follows it stays put, with
  // the hero's place in the middle of the picture.
  cam.target.set(15, 1.1, 15);
  // The host's camera follows what is played.
  const match = { update: vi.fn(), updateVisual: vi.fn(), focus: cam.target };
  host.play(match as unknown as Parameters<TestHost['play']>[0], 0.01);
  bindInput(game);
});

afterEach(() => {
  // Listeners on window and document outlive the host's elements. Left there, they would let this
  // game answer the next test's events, too.
  ended.abort();
  host.remove();
});

interface Hand {
  readonly button?: number;
  readonly buttons?: number;
  readonly pointerId?: number;
  readonly pointerType?: string;
  readonly on?: EventTarget;
}

/** What a pointer does over a place of the map. */
function hand(type: string, [x, z]: readonly [x: number, z: number], { on = host.canvas, ...more }: Hand = {}): void {
  // The ground is taken to be 0.5 high. Tests give places in blocks, and the host's camera turns
  // them into the pixels the event carries.
  const at = host.pixelOf(new Vector3(x, 0.5, z));
  // In a pointer event `button` is the one that has just changed (0 left, 2 right, -1 none), while
  // `buttons` adds up the bits of all that are down. `on` changes only who gets the event, not
  // where it happens.
  on.dispatchEvent(
    new PointerEvent(type, { pointerId: 1, pointerType: 'mouse', button: -1, ...at, ...more, bubbles: true }),
  );
}

/**
 * Each frame lasts a sixtieth of a second, so 30 frames are half a second, in which a button still
 * held would click again several times.
 */
function frames(count: number): void {
  for (let frame = 0; frame < count; frame++) {
    updatePointer(game);
    updateHeroInput(game, 1 / 60);
  }
}

/**
 * The event is returned so that a test can ask for `defaultPrevented`, which stays false unless
 * the event is cancelable.
 */
function key(code: string, more: KeyboardEventInit = {}, on: EventTarget = document.body): KeyboardEvent {
  const event = new KeyboardEvent('keydown', { code, key: code, bubbles: true, cancelable: true, ...more });
  on.dispatchEvent(event);
  return event;
}

test('a mouse walks by its left button, and casts by its right one meanwhile', () => {
  hand('pointermove', [18, 15]);
  frames(1);
  expect([game.control.hover, host.canvas.dataset.cursor]).toEqual([mob, 'attack']);
  hand('pointerdown', [12, 12], { button: 0, buttons: left });
  expect(game.control.order).toMatchObject({ type: 'move', x: expect.closeTo(12), z: expect.closeTo(12) });
  // Browsers tell of a second button as of a move.
  hand('pointermove', [18, 15], { button: 2, buttons: left | right });
  expect(castSkill).toHaveBeenCalledOnce();
  expect(game.control.selected).toBe(mob);
  // Button 2 has changed and its bit is gone: the right button was let go while the left one stays
  // down.
  hand('pointermove', [18, 12], { button: 2, buttons: left });
  expect(game.control).toMatchObject({ leftDown: true, rightDown: false });
  // A third of a second is longer than the pause between held clicks, so the order follows the
  // pointer to 18, 12. A right button still thought to be down would have cast again.
  frames(20);
  expect(castSkill).toHaveBeenCalledOnce();
  expect(game.control.order).toMatchObject({ x: expect.closeTo(18), z: expect.closeTo(12) });
  hand('pointerup', [18, 12], { button: 0, buttons: 0 });
  expect(game.control.leftDown).toBe(false);
});

test.each<[string, () => void]>([
  ['is heard of when the mouse comes back', () => hand('pointermove', [12, 12], { buttons: 0 })],
  ['may happen over the page', () => hand('pointerup', [12, 12], { button: 0, on: host.overlay })],
  ['comes with the window that loses the keyboard', () => window.dispatchEvent(new Event('blur'))],
  ['comes when the browser takes the finger', () => hand('pointercancel', [12, 12])],
  [
    'comes with a death',
    () => {
      // Nothing is released here. `updateHeroInput` itself clears both buttons in any phase but
      // play, and they stay cleared when play returns.
      game.phase = 'dead';
      frames(1);
    },
  ],
])('letting go %s', (_how, letGo) => {
  hand('pointerdown', [12, 12], { button: 0, buttons: left });
  letGo();
  expect(game.control.leftDown).toBe(false);
  game.phase = 'play';
  // The press has given an order already. With it gone, only a button still believed to be down
  // could bring a new one in the next half second.
  game.control.order = undefined;
  frames(30);
  expect(game.control.order).toBeUndefined();
});

test('a finger hovers only while it is there, and another one leads nobody', () => {
  const finger = { pointerType: 'touch', buttons: left, pointerId: 5 };
  hand('pointerdown', [18, 15], { ...finger, button: 0 });
  expect(game.control.order).toMatchObject({ type: 'attack', unit: mob });
  // Pointer 6 moves and lifts while pointer 5 is down. Neither may change the hover or end the
  // press, which belong to the finger that came first.
  hand('pointermove', [10, 10], { ...finger, pointerId: 6, on: host.overlay });
  hand('pointerup', [10, 10], { ...finger, pointerId: 6, on: host.overlay });
  frames(1);
  expect(game.control).toMatchObject({ leftDown: true, hover: mob });
  hand('pointerup', [18, 15], { ...finger, button: 0, buttons: 0 });
  frames(1);
  // Lifting the finger ends the hover, but the attack it ordered goes on.
  expect(game.control).toMatchObject({ leftDown: false, hover: undefined, order: { type: 'attack' } });
});

test('a finger’s flick is a dodge that way, a mouse’s is none', () => {
  const hero = game.heroUnit as RpgUnit;
  const flick = (more: Hand): number => {
    // Both flicks start from the same place and without a cooldown, so the second doesn't depend
    // on the first.
    Object.assign(hero, { x: 15, z: 15 });
    game.cooldowns._dodge = 0;
    hand('pointerdown', [15, 15], { ...more, button: 0, buttons: left });
    hand('pointerup', [15, 19], { ...more, button: 0 });
    return hero.z;
  };
  expect(flick({})).toBe(15);
  expect(flick({ pointerType: 'touch' })).toBeCloseTo(15.32);
  // These look at what the touch flick left behind: he moved along z alone, and the walk that its
  // press began has been dropped.
  expect([hero.x, game.control.order]).toEqual([expect.closeTo(15), undefined]);
});

test('a hand that trembles stays with what it pressed, one that goes away leads on', () => {
  hand('pointerdown', [18, 15], { button: 0, buttons: left });
  // With the target dead and the order gone, a repeated click that was read as a way to the ground
  // would show up as a move order.
  mob.dead = true;
  game.control.order = undefined;
  // Half a block each way is still a tremble. The four blocks further down are a lead, and only
  // then does the held button give orders again.
  hand('pointermove', [18.5, 15.5], { buttons: left });
  frames(30);
  expect(game.control.order).toBeUndefined();
  hand('pointermove', [18, 19], { buttons: left });
  frames(30);
  expect(game.control.order).toMatchObject({ type: 'move', z: expect.closeTo(19) });
});

test('the wheel zooms within bounds, in play only', () => {
  const turn = (deltaY: number): boolean =>
    host.canvas.dispatchEvent(new WheelEvent('wheel', { deltaY, cancelable: true }));
  // `dispatchEvent` returns false when a listener has prevented the default, so false means that
  // the game kept the wheel from the page.
  expect(turn(100)).toBe(false);
  expect(game.viewH).toBeCloseTo(13 * 1.08);
  // One turn makes 13 into 14.04, and the fifth would pass 18, so twenty surely run into the
  // bound.
  for (let n = 0; n < 20; n++) turn(100);
  expect(game.viewH).toBe(18);
  for (let n = 0; n < 20; n++) turn(-100);
  expect(game.viewH).toBe(7);
  game.phase = 'select';
  expect(turn(100)).toBe(true);
  expect(game.viewH).toBe(7);
});

test('keys open windows once for each press, and are kept from the browser', () => {
  const codes = ['KeyI', 'KeyB', 'KeyC', 'KeyH', 'KeyL', 'Tab'];
  const kept = codes.map(code => key(code).defaultPrevented);
  expect(kept).toEqual([false, false, false, false, false, true]);
  // Each call has one argument, so the flattened list is the windows in the order of the keys.
  expect(vi.mocked(game.ui.toggle).mock.calls.flat()).toEqual(['inv', 'inv', 'char', 'skills', 'quests', 'map']);
  // A repeated Tab is still kept from moving the focus, but opens nothing. Nor does Ctrl+L, which
  // is left to the browser, so the count stays at six.
  expect(key('Tab', { repeat: true }).defaultPrevented).toBe(true);
  key('KeyL', { ctrlKey: true });
  expect(game.ui.toggle).toHaveBeenCalledTimes(6);
  key('KeyT');
  key('KeyF');
  expect(useScroll).toHaveBeenCalledOnce();
  expect(interactNear).toHaveBeenCalledOnce();
});

test('the keys are whose screen it is', () => {
  const field = document.createElement('input');
  host.overlay.append(field);
  key('KeyI', {}, field);
  game.control.isCovered = true;
  const behindMenu = key('Tab');
  game.control.isCovered = false;
  // `dead` isn't among these phases, because `keys.ts` lets the windows open then, too.
  for (const phase of ['idle', 'select', 'story'] satisfies RpgPhase[]) {
    game.phase = phase;
    key('KeyI');
  }
  expect(game.ui.toggle).not.toHaveBeenCalled();
  expect(behindMenu.defaultPrevented).toBe(false);
});

test('Escape closes a window, and only then nobody else hears of it', () => {
  const engine = vi.fn();
  // This listener is added after the game's and hears the event later, as the game listens in the
  // capture phase. `stopImmediatePropagation` can therefore keep Escape from it.
  window.addEventListener('keydown', engine, { signal: ended.signal });
  vi.mocked(game.ui.closeTop).mockReturnValueOnce(true).mockReturnValueOnce(false);
  key('Escape');
  expect(engine).not.toHaveBeenCalled();
  key('Escape');
  expect(engine).toHaveBeenCalledOnce();
});

test.each<[string, () => void]>([
  ['released', () => window.dispatchEvent(new KeyboardEvent('keyup', { code: 'AltLeft' }))],
  ['lost with the window', () => window.dispatchEvent(new Event('blur'))],
  ['found released', () => hand('pointermove', [12, 12])],
])('names on the ground show while Alt is held, until it is %s', (_how, letGo) => {
  expect(key('AltLeft', { altKey: true }).defaultPrevented).toBe(true);
  expect(game.ui.showLabels).toBe(true);
  // The pointer event of the last case carries no Alt, which tells that the key was let go
  // unheard.
  letGo();
  expect(game.ui.showLabels).toBe(false);
});

test('places follow the picture as it changes its size', async () => {
  const place = { x: 0, y: 0, isAhead: false };
  const middle = (): number => Math.round(screenOf(game, 15, 1.1, 15, place).x);
  // The camera looks at this point, so it is the middle of the canvas: 200 at first, then 50 + 600
  // / 2 = 350.
  expect(middle()).toBe(200);
  host.canvas.style.left = '50px';
  host.canvas.style.width = '600px';
  // The new size needn't be known at once, so this asks again until it is, and fails if that takes
  // too long.
  await vi.waitUntil(() => middle() === 350);
});

test('with the game all of it ends', () => {
  frames(1);
  ended.abort();
  hand('pointerdown', [12, 12], { button: 0, buttons: left });
  key('KeyI');
  expect(game.control.order).toBeUndefined();
  expect(game.ui.toggle).not.toHaveBeenCalled();
  expect(host.canvas.dataset.cursor).toBeUndefined();
});

test('a page that is closed keeps what he has just won', () => {
  if (game.hero) game.hero.gold = 1234;
  window.dispatchEvent(new Event('pagehide'));
  // Saving and loading aren't mocked, so the gold makes the whole way through the store.
  expect(loadHeroes().find(({ id }) => id === game.hero?.id)?.gold).toBe(1234);
});
