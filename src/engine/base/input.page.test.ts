/*
 * Drives an `InputManager` in a browser page through the ways it gets input: events on the window
 * or on a focused control, a faked gamepad list, touch reports and scripted codes. Keys act as
 * soon as their event is sent, but a pad counts only after `poll`. Presses and releases pile up
 * until `endFrame`, so a test calls it wherever a new frame should begin.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { rebindAction, resetBindings } from './bindings';
import { InputManager } from './input';

let input: InputManager;
let end: AbortController;

beforeEach(() => {
  end = new AbortController();
  input = new InputManager(end.signal);
});

// The manager listens on the window, which outlives the test: without the abort, older ones would
// go on handling later events. The bindings are shared too, and one test changes them.
afterEach(() => {
  end.abort();
  document.body.replaceChildren();
  vi.restoreAllMocks();
  resetBindings();
});

/**
 * `code` is what the manager stores, while `key` is what decides whether a control uses the press,
 * so both must fit: `KeyD` gives `d`, `Space` a blank, and `F2` stays whole. The event bubbles
 * from its target up to the window's listener, and is cancelable so that `defaultPrevented` can
 * tell whether the game took it.
 */
function key(type: 'keydown' | 'keyup', code: string, target: EventTarget = window, repeat = false): KeyboardEvent {
  const letter = code === 'Space' ? ' ' : code.replace(/^Key/, '').toLowerCase();
  const event = new KeyboardEvent(type, {
    code,
    key: /^(Arrow|Enter|Home|F\d)/.test(code) ? code : letter,
    repeat,
    bubbles: true,
    cancelable: true,
  });
  target.dispatchEvent(event);
  return event;
}

/** Plugs in a pad with these buttons and this stick. */
function plugIn(buttons: Partial<GamepadButton>[], axes = [0, 0], connected = true): void {
  // The empty slot comes first, as browsers may leave one, so the search has to step over it.
  const pad = { connected, buttons, axes } as unknown as Gamepad;
  vi.spyOn(navigator, 'getGamepads').mockReturnValue([null, pad]);
}

test('a held key is one hit, and stays held until it is let go', () => {
  key('keydown', 'Space');
  expect([input.hit('jump'), input.held('jump'), input.key('Space')]).toEqual([true, true, true]);
  // Ends the hit but not the hold. The repeat that follows must still be prevented, or a held
  // blank would scroll the page.
  input.endFrame();
  // The keyboard repeats, marked as such or not.
  expect(key('keydown', 'Space', window, true).defaultPrevented).toBe(true);
  key('keydown', 'Space');
  expect([input.hit('jump'), input.held('jump')]).toEqual([false, true]);
  key('keyup', 'Space');
  expect([input.held('jump'), input.released.has('Space')]).toEqual([false, true]);
  input.endFrame();
  expect(input.released.size).toBe(0);
});

const all = ['Space', 'Enter', 'ArrowLeft', 'Home', 'KeyD', 'F2'];

test.each([
  ['<input>', all],
  ['<input type="search">', all],
  ['<textarea></textarea>', all],
  ['<div contenteditable><b></b></div>', all],
  ['<select></select>', ['Space', 'Enter', 'ArrowLeft', 'Home', 'KeyD']],
  ['<input type="range">', ['Space', 'Enter', 'ArrowLeft', 'Home']],
  ['<input type="radio">', ['Space', 'Enter', 'ArrowLeft', 'Home']],
  ['<input type="checkbox">', ['Space', 'Enter']],
  ['<button><b></b></button>', ['Space', 'Enter']],
  ['<a href="#"></a>', ['Space', 'Enter']],
  ['<canvas tabindex="0"></canvas>', []],
])('%s keeps the keys that it uses, and the game gets all others', (html, kept) => {
  document.body.innerHTML = html;
  // Where there is a `<b>`, the key goes to it, so the control has to be found from an element
  // inside it.
  const control = document.querySelector('b') ?? document.body.firstElementChild ?? document.body;
  for (const code of all) {
    const { defaultPrevented } = key('keydown', code, control);
    expect([code, input.key(code)]).toEqual([code, !kept.includes(code)]);
    if (kept.includes(code)) expect(defaultPrevented).toBe(false);
  }
  // What goes down in the game goes up there, wherever the focus is by then.
  key('keydown', 'KeyE');
  // Releases are not filtered by focus. If the control could swallow this one, the key would stay
  // held in the game.
  key('keyup', 'KeyE', control);
  expect(input.held('rotateRight')).toBe(false);
});

// Needs real input, as scripted events neither move the focus nor press a button. The pointer's
// click drops the focus, so the blank reaches the game; a click by key has a `detail` of 0 and
// leaves the focus, so blank and Enter both press the button: 1 + 2 = 3 clicks.
test('a real press of a button leaves the next blank to the game; one by key keeps it', async () => {
  const clicked = vi.fn();
  const button = document.body.appendChild(document.createElement('button'));
  button.textContent = 'ok';
  button.addEventListener('click', clicked);
  await userEvent.click(button);
  await userEvent.keyboard(' ');
  expect([clicked.mock.calls.length, input.hit('jump')]).toEqual([1, true]);
  input.endFrame();
  button.focus();
  await userEvent.keyboard(' ');
  await userEvent.keyboard('{Enter}');
  expect([clicked.mock.calls.length, input.hit('jump')]).toEqual([3, false]);
});

test('a window that loses the keyboard lets go of keys and touches, but not of the pad', () => {
  plugIn([{ pressed: true, value: 1 }]);
  input.poll();
  key('keydown', 'ArrowLeft');
  input.touch('interact', true);
  input.endFrame();

  window.dispatchEvent(new Event('blur'));
  expect([input.held('left'), input.held('interact')]).toEqual([false, false]);
  // The arrow key is dropped without a release; only the touch action reports one.
  expect([...input.released, ...input.tReleased]).toEqual(['interact']);

  input.poll();
  // The pad's button never left `down`, so reading it again makes no second hit.
  expect([input.held('jump'), input.hit('jump')]).toEqual([true, false]);
});

// The limit itself does not count: 0.5 gives nothing, 0.51 does. A button counts by `pressed` or
// by its value, whichever says so.
test.each<[string, Partial<GamepadButton>[], number[], string[]]>([
  ['a stick at the threshold', [], [0.5, -0.5], []],
  ['a stick beyond it', [], [0.51, -0.51], ['PadRight', 'PadUp']],
  ['a stick the other way', [], [-0.51, 0.51], ['PadLeft', 'PadDown']],
  ['a trigger pulled far enough', [{ value: 0.5 }, { value: 0.6 }], [], ['Pad1']],
  ['a button without a value', [{ pressed: true, value: 0 }], [], ['Pad0']],
])('%s', (_, buttons, axes, codes) => {
  plugIn(buttons, axes);
  input.poll();
  expect([...input.down]).toEqual(codes);
  expect([...input.pressed]).toEqual(codes);
  expect(input.device).toBe(codes.length > 0 ? 'pad' : 'keys');

  // A pad that is gone reads as one with nothing pushed, so its codes are released by the next
  // `poll`, while `KeyA`, which has no `Pad` prefix, stays down.
  plugIn(buttons, axes, false);
  key('keydown', 'KeyA');
  input.poll();
  expect([...input.down]).toEqual(['KeyA']);
  expect([...input.released]).toEqual(codes);
});

test('a page that may not read gamepads plays on', () => {
  const ask = vi.spyOn(navigator, 'getGamepads').mockImplementation(() => {
    throw new DOMException('not allowed', 'SecurityError');
  });
  input.poll();
  input.poll();
  // The first refusal is remembered, so the second `poll` doesn't ask again.
  expect(ask).toHaveBeenCalledTimes(1);
});

test('touch controls hold, hit and let go; a repeated report changes nothing', () => {
  input.touch('jump', true);
  expect([input.device, input.hit('jump'), input.touchHeld('jump')]).toEqual(['touch', true, true]);
  input.endFrame();
  input.touch('jump', true);
  expect([input.hit('jump'), input.held('jump')]).toEqual([false, true]);
  input.touch('jump', false);
  // Letting go of what was not held leaves no release.
  input.touch('dash', false);
  expect([...input.tReleased]).toEqual(['jump']);
});

test('a finger on the page makes it a touch device, whoever takes the press', () => {
  const button = document.body.appendChild(document.createElement('button'));
  // Stops the event on its way up; the manager still hears it because it listens in the capture
  // phase, on the way down.
  button.addEventListener('pointerdown', event => event.stopPropagation());
  button.dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'mouse', bubbles: true }));
  expect(input.device).toBe('keys');
  button.dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'touch', bubbles: true }));
  expect(input.device).toBe('touch');
});

test('menus keep their keys; a flush takes the press and leaves the release', () => {
  rebindAction('keys', 'jump', 'KeyG');
  key('keydown', 'Space');
  // The key is up again within the frame, yet its press still counts for the menu, whose codes
  // ignore the new binding.
  key('keyup', 'Space');
  expect(input.hit('jump')).toBe(false);
  expect(input.menu()).toEqual({ up: false, down: false, aside: false, ok: true, back: false });
  input.flush();
  expect([input.menu().ok, input.released.has('Space')]).toEqual([false, true]);
});

test('scripted input holds exactly the codes it names', () => {
  input.simPress('KeyE');
  input.simPress('Pad3');
  input.simPress('Pad1');
  // The order of pressing decides, not the number: `Pad3` came before `Pad1`, and `KeyE` lacks the
  // prefix.
  expect(input.firstPressed('Pad')).toBe('Pad3');
  input.endFrame();
  input.simHold(['Pad3', 'KeyA']);
  expect([...input.down].sort()).toEqual(['KeyA', 'Pad3']);
  expect([...input.released].sort()).toEqual(['KeyE', 'Pad1']);
  // `simHold` adds `KeyA` to the held codes only, so it never shows as a hit.
  expect(input.pressed.size).toBe(0);
});
