/*
 * Sends made-up pointer events to one `TouchControls` and compares the actions that it reports,
 * noted as `+` for pressed and `-` for released. The controls and the list `sent` are shared by
 * all tests, so each test starts by letting go of what the last one held. The container stands in
 * the document because some tests ask which elements are really laid out.
 */
import { afterAll, beforeEach, expect, test } from 'vitest';
import { TouchControls } from './touchControls';

const container = document.createElement('div');
document.body.append(container);
let sent: string[] = [];
const touch = new TouchControls(container, (action, on) => sent.push(`${on ? '+' : '-'}${action}`));

// Hiding releases whatever is still held, and these releases are reported too, so `sent` must be
// emptied last. Parts, attacks and classes aren't reset here; a test that changes them has to
// think of the next one.
beforeEach(() => {
  touch.setVisible(false);
  touch.setVisible(true);
  touch.fourWay = false;
  sent = [];
});

afterAll(() => container.remove());

interface Finger {
  readonly x?: number;
  readonly y?: number;
  readonly id?: number;
  /** Milliseconds on the page's clock. */
  readonly time?: number;
}

/**
 * Offsets count from the point 200, 300, so a `pointerdown` without any sets the centre. Calls
 * with the same id are the same finger.
 */
function finger(place: string, type: string, { x = 0, y = 0, id = 7, time = 0 }: Finger = {}): void {
  const event = new PointerEvent(type, { clientX: 200 + x, clientY: 300 + y, pointerId: id, bubbles: true });
  // `timeStamp` can't be given to the constructor and has only a getter, so an own property covers
  // it. The swipe's time limit is measured with it.
  Object.defineProperty(event, 'timeStamp', { value: time });
  container.querySelector(place)?.dispatchEvent(event);
}

const stick = '.t-zone-move';
const turn = '.t-zone-turn';

// The dash depends on the distance from the centre: 40 and 40 make about 56.6 and dash, as does 56
// straight up, but 50 doesn't.
test.each([
  // right, down, four-way, actions
  [20, 200, false, ''],
  [20, 10, false, '+right'],
  [-14, 0, false, '+left'],
  [0, -50, false, ''],
  [30, -30, true, '+right +forward'],
  [40, -40, true, '+right +forward +dash'],
  [40, -10, true, '+right'],
  [0, -56, true, '+forward +dash'],
  [0, -50, true, '+forward'],
  [-30, 30, true, '+left +back'],
  [9, 9, true, ''],
])('a thumb %i right and %i down of the centre, four-way: %s', (x, y, fourWay, actions) => {
  touch.fourWay = fourWay;
  finger(stick, 'pointerdown');
  finger(stick, 'pointermove', { x, y });
  expect(sent.join(' ')).toBe(actions);
  finger(stick, 'pointerup');
  // Browsers send this after the `pointerup` of a captured pointer. The exact comparison below
  // proves that nothing is released twice.
  finger(stick, 'lostpointercapture');
  expect(sent.join(' ')).toBe(`${actions} ${actions.replaceAll('+', '-')}`.trim());
});

test('a swimmer steers with the stick, and goes up and down by buttons of his own', () => {
  touch.fourWay = true;
  touch.stickDashes = false;
  touch.el.classList.add('t-swim');
  // An element that isn't displayed has no client rectangles, so this tests the style sheet as
  // well as the classes.
  const shown = ['jump', 'ascend', 'descend'].filter(
    action => container.querySelector(`[data-a=${action}]`)?.getClientRects().length === 1,
  );
  finger(stick, 'pointerdown');
  finger(stick, 'pointermove', { y: -90 });
  finger('[data-a=descend]', 'pointerdown', { id: 8 });
  // Put back before the check, so that a failure here doesn't spoil the tests that follow.
  touch.stickDashes = true;
  touch.el.classList.remove('t-swim');
  expect([shown, sent]).toEqual([
    ['ascend', 'descend'],
    ['+forward', '+descend'],
  ]);
});

test('the old direction is let go before the next is pressed, and a second finger changes nothing', () => {
  finger(stick, 'pointerdown');
  finger(stick, 'pointermove', { x: 50 });
  finger(stick, 'pointerdown', { x: -90, id: 8 });
  finger(stick, 'pointermove', { x: -190, id: 8 });
  finger(stick, 'pointerup', { id: 8 });
  finger(stick, 'pointermove', { x: -50 });
  expect(sent).toEqual(['+right', '-right', '+left']);
});

// The limits are 60 pixels and 600 ms, the latter still allowed. With 60 down, a swipe needs 1.4 ×
// 60 = 84 sideways, so 80 isn't enough.
test.each([
  // right, down, milliseconds, actions
  [-80, 20, 300, '+rotateLeft -rotateLeft'],
  [80, -20, 600, '+rotateRight -rotateRight'],
  [-59, 0, 100, ''],
  [-80, 60, 300, ''],
  [-80, 20, 700, ''],
])('a swipe of %i right and %i down in %i ms', (x, y, time, actions) => {
  finger(turn, 'pointerdown', { time: 1000 });
  finger(turn, 'pointermove', { x, y, time: 1000 + time });
  // Adds nothing in any row: either this touch has turned the world already, or 700 ms have passed
  // since it began.
  finger(turn, 'pointermove', { x: 3 * x, y, time: 1700 });
  finger(turn, 'pointerup');
  expect(sent.join(' ')).toBe(actions);
});

test('hidden controls let go of everything that was held, and the use button when there is nothing left to use', () => {
  touch.setInteract(true);
  finger('[data-a=interact]', 'pointerdown', { id: 1 });
  touch.setInteract(false);
  finger('[data-a=jump]', 'pointerdown', { id: 2 });
  finger(stick, 'pointerdown', { id: 3 });
  finger(stick, 'pointermove', { x: 50, id: 3 });
  touch.setVisible(false);
  // Events that arrive after the hiding must send nothing, neither a second release nor a new
  // direction.
  finger('[data-a=jump]', 'pointerup', { id: 2 });
  finger(stick, 'pointermove', { x: -50, id: 3 });
  expect(sent).toEqual(['+interact', '-interact', '+jump', '+right', '-right', '-jump']);
});

// 0 means ready and undefined means that the player lacks the blow. Undefined becomes -1 inside,
// and the change to it releases the button; a second undefined changes nothing, so `-attack` comes
// once.
test('a blow has its button only while the player can strike, and is let go with it', () => {
  touch.setAttacks(0, 0.5);
  finger('[data-a=attack]', 'pointerdown');
  touch.setAttacks(undefined, 0);
  finger('[data-a=special]', 'pointerdown', { id: 8 });
  touch.setAttacks();
  expect(sent).toEqual(['+attack', '-attack', '+special', '-special']);
});

test('colours that the player lacks are locked, the current one is marked, and parts a level lacks are left out', () => {
  const named = (classes: string): (string | undefined)[] =>
    [...container.querySelectorAll<HTMLElement>(`.t-color${classes}`)].map(button => button.dataset.a);
  touch.setColors(new Set(['green', 'red']), 'red');
  expect([named('.locked'), named('.active')]).toEqual([['blue', 'yellow'], ['red']]);

  const shown = (place: string): boolean => container.querySelector(place)?.getClientRects().length === 1;
  touch.setParts({ colors: false, swipe: false, jump: false });
  expect(['.t-colors', turn, '.t-jump', '.t-rot', stick].map(shown)).toEqual([false, false, false, true, true]);
  // The parts left out stay so until they are named again, so all three are switched back on
  // before the pointer class is tried.
  touch.setParts({ colors: true, swipe: true, jump: true });
  touch.el.classList.add('t-pointer');
  expect(['.t-colors', turn, '.t-rot', stick, '.t-tilt'].map(shown)).toEqual([false, false, true, false, true]);
  touch.el.classList.remove('t-pointer');
});
