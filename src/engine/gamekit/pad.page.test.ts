/*
 * Drives a `GamePad` in a page with made-up pointer events and checks what a game would read from
 * it. Each test has its own host and pad: `finger` sends events to the pad's elements, while the
 * host's fields stand for device, stick and keys. `state` calls `read` before it looks, so presses
 * show up only through it, and hits stay until `forget` or a general letting go clears them.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { GamePad } from './pad';
import { TestHost } from './testHost';
import '../../style.css';
import './pad.css';

let host: TestHost;
let ended: AbortController;
let pad: GamePad<'jump' | 'throw'>;

beforeEach(() => {
  host = new TestHost();
  host.device = 'touch';
  ended = new AbortController();
  const controls = {
    jump: { by: ['jump', 'KeyJ'], touch: 'Pular', isBig: true },
    throw: { by: ['Pad2'], touch: 'Jogar' },
  };
  pad = new GamePad(host.hooks, { el: document.body, signal: ended.signal }, controls);
});

// The abort takes the pad's element and its blur listener away, so the next test's selectors find
// only its own buttons.
afterEach(() => {
  ended.abort();
  host.remove();
});

/** A finger on a control, at a share of its size beside the middle. */
function finger(pointerId: number, type: string, selector: string, x = 0, y = 0): void {
  const control = document.querySelector(selector);
  if (!control) throw new Error(`no ${selector}`);
  const { height, left, top, width } = control.getBoundingClientRect();
  const at = { clientX: left + (0.5 + x) * width, clientY: top + (0.5 + y) * height };
  control.dispatchEvent(new PointerEvent(type, { ...at, pointerId, pointerType: 'touch', bubbles: true }));
}

function state(): unknown[] {
  pad.read();
  return [Number(pad.x.toFixed(1)), Number(pad.y.toFixed(1)), pad.held('jump'), pad.hit('jump'), pad.held('throw')];
}

test('two thumbs steer, jump and throw at once, and the window that loses them lets go of all', () => {
  finger(1, 'pointerdown', '.kit-stick', 0.1925);
  finger(2, 'pointerdown', '[data-control=jump]');
  finger(3, 'pointerdown', '[data-control=throw]');
  expect(state()).toEqual([0.5, 0, true, true, true]);
  pad.forget();
  // Another finger moves nothing; the stick's own may leave it.
  finger(2, 'pointermove', '.kit-stick', -0.5);
  finger(1, 'pointermove', '.kit-stick', 0, -3);
  finger(3, 'pointerup', '[data-control=throw]');
  // `forget` cleared the hit but not the hold, so jump is still held without being hit again.
  expect(state()).toEqual([0, 1, true, false, false]);
  window.dispatchEvent(new Event('blur'));
  expect(state()).toEqual([0, 0, false, false, false]);
});

// The first stick is about 0.14 long, below the dead zone of 0.2, so the keys lead: 1, 1 shortened
// to length 1 is 0.7, 0.7. The second is beyond it and beats the key. The third shows that the
// stick's y is turned over.
test.each([
  // the pad's stick, the keys that are held, where both lead
  [0.1, 0.1, ['right', 'forward'], 0.7, 0.7],
  [-0.3, 0, ['right'], -0.3, 0],
  [1, 1, [], 0.7, -0.7],
])('a stick at %f, %f and the keys %j', (x, y, keys, leadsX, leadsY) => {
  Object.assign(host.stick, { x, y });
  for (const key of keys) host.holds.add(key);
  expect(state().slice(0, 2)).toEqual([leadsX, leadsY]);
});

test('a press behind a card is none, and who plays by keys sees no buttons', () => {
  finger(1, 'pointerdown', '[data-control=jump]');
  pad.show(false);
  expect([pad.el.hidden, ...state()]).toEqual([true, 0, 0, false, false, false]);
  pad.show(true);
  expect(pad.el.hidden).toBe(false);
  host.device = 'keys';
  host.hits.add('KeyJ');
  // `state` must stand first here, as its `read` is what notices the new device and hides the
  // element.
  expect([state()[3], pad.el.hidden]).toEqual([true, true]);
});
