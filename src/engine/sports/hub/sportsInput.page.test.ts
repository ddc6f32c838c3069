/*
 * Checks how keys, clicks, touch buttons, gamepads and the host's actions become the pads that a
 * match reads. The helpers send real DOM events or fill the faked gamepad list, and `open` builds
 * the input for one sport. A round is `read`, a look at `pads`, then `forget`, which ends single
 * presses but not what is held. `deeds` does such a round by itself, while the test of frame rates
 * leaves it to `FixedSteps`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FixedSteps } from '../../gamekit/steps';
import { TestHost } from '../../gamekit/testHost';
import { type SportId, sportsTable } from '../data/sportsTable';
import { SportsInput } from './sportsInput';

let host: TestHost;
let input: SportsInput;
let gamepads: { buttons: { pressed: boolean; value: number }[]; axes: number[]; connected: boolean; index: number }[];

beforeEach(() => {
  host = new TestHost();
  gamepads = [];
  // The mock looks up the variable at every call, so a test may plug pads in or out by assigning a
  // new list.
  vi.spyOn(navigator, 'getGamepads').mockImplementation(() => gamepads as unknown as Gamepad[]);
});

afterEach(() => {
  // Some tests have disposed of their input already, so a second `dispose` must do no harm.
  input.dispose();
  host.remove();
  vi.restoreAllMocks();
});

function open(sport: SportId, isForTwo: boolean): void {
  input = new SportsInput(host.hooks, sportsTable[sport], isForTwo);
}

/** Whether the page would have acted on the key. */
function key(type: 'keydown' | 'keyup', code: string, repeat = false): boolean {
  // `dispatchEvent` returns false once a listener has called `preventDefault`, so false means that
  // the game took the key.
  return window.dispatchEvent(new KeyboardEvent(type, { code, repeat, bubbles: true, cancelable: true }));
}

function finger(type: string, control: string): void {
  const button = host.overlay.querySelector(`[data-control=${control}]`);
  if (!button) throw new Error(`no ${control}`);
  button.dispatchEvent(new PointerEvent(type, { pointerId: 5, pointerType: 'touch', bubbles: true }));
}

/** A pad that holds these buttons down. */
function holding(...buttons: readonly number[]): (typeof gamepads)[number] {
  // `value` stays 0 even for held buttons, so `pressed` alone has to be enough.
  const all = Array.from({ length: 16 }, (_, i) => ({ pressed: buttons.includes(i), value: 0 }));
  return { buttons: all, axes: [0, 0], connected: true, index: 0 };
}

/** What each person does now, without what he doesn't. */
function deeds(): Record<string, number>[] {
  input.read();
  const all = input.pads.map(pad => {
    const done = Object.entries(pad).map(([name, value]) => [name, Number(value)] as const);
    // Flags become 1, and the threshold drops rounding remains, such as the cosine of a quarter
    // turn.
    return Object.fromEntries(done.filter(([, value]) => Math.abs(value) > 0.001));
  });
  input.forget();
  return all;
}

/**
 * The flag says whether the input is opened for two.
 */
const presses = {
  'a bound key': [false, () => host.hits.add('attack')],
  'a click on the court': [false, () => input.click()],
  'a finger': [false, () => finger('pointerdown', 'hit')],
  'a key of two players': [true, () => key('keydown', 'KeyF')],
  'a pad of two players': [true, () => gamepads.push(holding(2))],
} as const;

const rates = [60, 144, 240];

test.each(Object.keys(presses).flatMap(name => rates.map(rate => [name, rate] as const)))(
  '%s hits exactly once at %i pictures a second',
  (name, rate) => {
    const [isForTwo, press] = presses[name as keyof typeof presses];
    host.device = 'touch';
    // In each frame of a row, as some of them have no step.
    for (let at = 0; at < 6; at++) {
      gamepads = [];
      open('volley', isForTwo);
      let hits = 0;
      const clock = new FixedSteps(() => {
        // Summed over the steps, a press lost in a frame without a step would give 0, and one seen
        // by two steps would give 2.
        hits += Number(input.pads[0].hit);
      }, input);
      for (let frame = 0; frame < 20; frame++) {
        if (frame === at) press();
        clock.run(1 / rate);
        // The host's actions last for one frame, so the input must keep a hit by itself until a
        // step comes.
        host.hits.clear();
      }
      expect(hits).toBe(1);
      key('keyup', 'KeyF');
      input.dispose();
    }
  },
);

test('two at one keyboard steer and hit at once, each his own, and a held key hits once', () => {
  open('volley', true);
  for (const code of ['KeyD', 'KeyW', 'KeyF', 'ArrowLeft', 'Enter', 'Numpad2']) key('keydown', code);
  expect(deeds()).toEqual([
    { x: 1, z: -1, hit: 1, hitHeld: 1 },
    { x: -1, jump: 1, dive: 1 },
  ]);
  key('keydown', 'KeyF', true);
  key('keyup', 'KeyD');
  expect(deeds()).toEqual([{ z: -1, hitHeld: 1 }, { x: -1 }]);
  // Losing the focus lets go of all keys, as their keyup may never arrive: the second player's
  // held ArrowLeft is gone below.
  window.dispatchEvent(new Event('blur'));
  // Nor does it hit anew when the window comes back and the key repeats.
  key('keydown', 'KeyF', true);
  expect(deeds()).toEqual([{ hitHeld: 1 }, {}]);
});

test('one has a pad, and the other the keyboard', () => {
  open('volley', true);
  const pad = holding(0, 3);
  // So small a tilt must not move the athlete: `x` is expected to be exactly 0.
  pad.axes = [0.2, 0.1];
  gamepads = [pad];
  key('keydown', 'ArrowUp');
  key('keydown', 'Slash');
  input.read();
  expect(input.pads).toMatchObject([
    { x: 0, jump: true, special: true, hit: false },
    { z: -1, hit: true, jump: false },
  ]);
  input.forget();
  pad.axes = [0, 1];
  // Both buttons are still held, but a jump counts only when pressed, while `special` lasts as
  // long as its button.
  expect(deeds()[0]).toEqual({ z: 1, special: 1 });
});

test('a pause drops presses, but for the button of a pad that is still held after it', () => {
  open('volley', true);
  gamepads = [holding(0)];
  key('keydown', 'KeyF');
  key('keyup', 'KeyF');
  input.rest();
  expect(deeds()[0]).toEqual({ jump: 1 });
  expect(deeds()[0]).toEqual({});
});

test('who loses his pad gets it back, and meanwhile not the other one', () => {
  open('volley', true);
  const first = holding(3);
  const second = { ...holding(3), axes: [1, 0], index: 1 };
  const both = [{ special: 1 }, { x: 1, special: 1 }];
  gamepads = [first, second];
  expect(deeds()).toEqual(both);
  // The remaining pad is now first in the list but keeps its `index` of 1, and by that it stays
  // with the second player.
  gamepads = [second];
  expect(deeds()).toEqual([{}, both[1]]);
  gamepads = [first, second];
  expect(deeds()).toEqual(both);
});

test.each([
  ['pad', false, true, 1],
  ['pad', false, false, 0],
  ['keys', false, true, 0],
  ['keys', true, true, 1],
] as const)(
  'a lost pad: with %s, for two %s, in play %s, the match pauses %i times',
  (device, isForTwo, plays, times) => {
    host.device = device;
    open('volley', isForTwo);
    input.listen(plays);
    // With two players the pause comes even if the device is 'keys', since one of them may have
    // held the pad.
    window.dispatchEvent(new Event('gamepaddisconnected'));
    expect(host.hooks.pause).toHaveBeenCalledTimes(times);
  },
);

test('the second player may dive while the first one runs: Ctrl and W close no tab unasked', () => {
  open('soccer', true);
  // The browser asks before closing when `beforeunload` is cancelled, which makes this false.
  const mayClose = (): boolean => window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  expect(mayClose()).toBe(true);
  key('keydown', 'ControlRight');
  expect([key('keydown', 'KeyS'), mayClose()]).toEqual([false, false]);
  input.listen(false);
  expect(mayClose()).toBe(true);
});

test('behind a menu keys belong to the page, and what closes it does nothing in the match', () => {
  open('volley', true);
  expect(key('keydown', 'Space')).toBe(false);
  key('keyup', 'Space');
  input.listen(false);
  expect(key('keydown', 'Space')).toBe(true);
  // The button is already down when listening starts again, so it is no new press. After `rest`,
  // by contrast, a held one does count.
  gamepads = [holding(0)];
  input.listen(true);
  expect(deeds()[0]).toEqual({});
});

// The same action depends on the sport: 'ascend' jumps in volley but hits in tennis and bowling.
// Together with 'attack', 'dash' gives no dive.
test.each([
  ['volley', ['ascend'], { jump: 1 }],
  ['volley', ['attack'], { hit: 1 }],
  ['volley', ['dash', 'attack'], { hit: 1 }],
  ['volley', ['dash'], { dive: 1 }],
  ['tennis', ['ascend'], { hit: 1 }],
  ['bowling', ['ascend'], { hit: 1 }],
  ['bowling', ['dash', 'descend'], {}],
] as const)('in %s, %j means %j', (sport, actions, wanted) => {
  open(sport, false);
  for (const action of actions) host.hits.add(action);
  expect(deeds()[0]).toEqual(wanted);
});

test('the stick leads as the camera sees the court, and each sport has its own buttons', () => {
  host.device = 'touch';
  open('volley', false);
  host.holds.add('right');
  expect(deeds()[0]).toEqual({ x: 1 });
  // After a quarter turn of the camera, right on the screen is -z on the court.
  host.hooks.cam.yaw = Math.PI / 2;
  expect(deeds()[0]).toEqual({ z: -1 });
  const labels = (): string[] => [...host.overlay.querySelectorAll('.sp-touch button')].map(el => el.textContent ?? '');
  const { touch } = sportsTable.volley;
  expect(labels()).toEqual([touch.special, touch.dive, touch.jump, touch.hit].filter(text => text !== undefined));
  // Must take its buttons off the page, or the labels of volley would still be found beside
  // 'Jogar'.
  input.dispose();
  open('bowling', false);
  expect(labels()).toEqual(['Jogar']);
});
