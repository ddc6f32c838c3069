/*
 * Checks how rebinding moves codes between actions, what of that is stored, and how stored text is
 * read back. The bindings and the page's storage outlive a single test, so each one starts from a
 * reset. Expected lists are written as changes laid over the defaults.
 */
import { beforeEach, expect, test } from 'vitest';
import {
  actionList,
  type BindingDevice,
  defaultKeyBindings,
  defaultPadBindings,
  inputBindings,
  keyLabel,
  loadBindings,
  padLabel,
  rebindAction,
  resetBindings,
} from './bindings';
import { storageKey } from './config';
import { pageStorage } from './storage';

const key = storageKey('controls');
const defaults = { keys: defaultKeyBindings, pad: defaultPadBindings };

beforeEach(resetBindings);

// In the first row `jump` gives up `Space` for `KeyA`, and `left` gets `Space` in the place where
// `KeyA` stood. `Enter` names no loser because `confirm`, which holds it, is not in `actionList`.
// `mute` has no old pad code to hand over, so `rotateLeft` is left empty.
test.each<[BindingDevice, string, string, string | undefined, Record<string, string[]>]>([
  // device, action, code, who held it, lists that change
  ['keys', 'jump', 'KeyA', 'left', { jump: ['KeyA'], left: ['ArrowLeft', 'Space'] }],
  ['keys', 'left', 'ArrowLeft', undefined, { left: ['ArrowLeft'] }],
  ['keys', 'left', 'Enter', undefined, { left: ['Enter', 'KeyA'] }],
  ['pad', 'mute', 'Pad4', 'rotateLeft', { mute: ['Pad4'], rotateLeft: [] }],
  // Both that held it give it up, and the later one is named.
  [
    'keys',
    'dash',
    'Space',
    'ascend',
    { dash: ['Space', 'ShiftRight'], jump: ['ShiftLeft'], ascend: ['ShiftLeft', 'KeyR'] },
  ],
  // The old code is in the other's list already.
  ['pad', 'dash', 'Pad7', 'attack', { dash: ['Pad7'], green: ['Pad2', 'Pad12'], attack: ['Pad2'] }],
])('on %s, %s takes %s', (device, action, code, loser, changed) => {
  expect(rebindAction(device, action, code)).toBe(loser);
  expect(inputBindings[device]).toEqual({ ...defaults[device], ...changed });

  // Only lists that differ from the defaults are stored. The computed key replaces the empty table
  // of the device under test.
  const stored = { keys: {}, pad: {}, [device]: changed };
  expect(JSON.parse(pageStorage.getItem(key) ?? '')).toEqual(stored);
  loadBindings();
  expect(inputBindings[device]).toEqual({ ...defaults[device], ...changed });
});

test('a reset leaves nothing stored and brings every default back', () => {
  for (const action of actionList) rebindAction('keys', action, 'KeyG');
  resetBindings();
  expect(pageStorage.getItem(key)).toBeNull();
  expect(inputBindings).toEqual(defaults);
});

// In the last row each list is refused by itself: a plain string, an array holding a number, and
// an object with an index for a key are not arrays of strings.
test.each([
  'no record',
  'null',
  '[]',
  '{"keys":null,"pad":"Pad1"}',
  '{"keys":["KeyA"],"pad":{"jump":"Pad1","dash":[1],"left":{"0":"Pad1"}}}',
])('stored %s counts as nothing', stored => {
  pageStorage.setItem(key, stored);
  loadBindings();
  expect(inputBindings).toEqual(defaults);
});

test.each([
  [keyLabel, 'Space', 'Espaço'],
  [keyLabel, 'ShiftRight', 'Shift D'],
  [keyLabel, 'Backslash', '\\'],
  [keyLabel, 'KeyQ', 'Q'],
  [keyLabel, 'Digit1', '1'],
  [keyLabel, 'Numpad7', 'Num 7'],
  [keyLabel, 'F2', 'F2'],
  [padLabel, 'PadUp', 'L ↑'],
  [padLabel, 'Pad0', 'A'],
  [padLabel, 'Pad15', '✚→'],
  [padLabel, 'Pad16', 'Xbox'],
  [padLabel, 'Pad17', '#17'],
])('%o of %s is %s', (label, code, text) => {
  expect(label(code)).toBe(text);
});
