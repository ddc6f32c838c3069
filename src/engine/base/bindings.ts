// Which keys and pad buttons serve which action: the defaults, and the changes that the player keeps.
import { storageKey } from './config';
import { emptyTable, isRecord, parseJson, readRecord } from './records';
import { pageStorage } from './storage';

export { keyLabel, padLabel } from './keyLabels';

export type BindingDevice = 'keys' | 'pad';
type BindingTable = Record<string, readonly string[]>;

const defaultRows = [
  // action, keys, pad
  ['left', 'ArrowLeft KeyA', 'PadLeft Pad14'],
  ['right', 'ArrowRight KeyD', 'PadRight Pad15'],
  ['jump', 'Space', 'Pad0'],
  ['rotateLeft', 'KeyQ', 'Pad4'],
  ['rotateRight', 'KeyE', 'Pad5'],
  ['interact', 'KeyF', 'Pad13 Pad6'],
  ['green', 'Digit1', 'Pad7 Pad12'],
  ['blue', 'Digit2', 'Pad2'],
  ['red', 'Digit3', 'Pad1'],
  ['yellow', 'Digit4', 'Pad3'],
  ['pause', 'Escape KeyP', 'Pad9'],
  ['confirm', 'Enter Space', 'Pad0'],
  ['mute', 'KeyN', ''],
  ['debug', 'Backquote F2', ''],
  ['forward', 'ArrowUp KeyW', 'PadUp Pad12'],
  ['back', 'ArrowDown KeyS', 'PadDown Pad13'],
  ['ascend', 'Space KeyR', 'Pad0'],
  ['descend', 'KeyC ControlLeft', 'Pad1'],
  ['dash', 'ShiftLeft ShiftRight', 'Pad2'],
  ['attack', 'KeyJ KeyX', 'Pad2 Pad7'],
  ['special', 'KeyK KeyZ', 'Pad3'],
] as const;

/** The actions that the player can rebind, in the order shown. */
export const actionList: readonly string[] = [
  ...['left', 'right', 'jump', 'rotateLeft', 'rotateRight', 'interact', 'green', 'blue', 'red', 'yellow'],
  ...['forward', 'back', 'ascend', 'descend', 'dash', 'attack', 'special', 'pause', 'mute'],
];

export const defaultKeyBindings: Readonly<BindingTable> = bindingTable(1);
export const defaultPadBindings: Readonly<BindingTable> = bindingTable(2);
const defaults = { keys: defaultKeyBindings, pad: defaultPadBindings };

/** The bindings in force. The record lives for the run; its lists are replaced by loading, rebinding and reset. */
export const inputBindings: Record<BindingDevice, BindingTable> = { keys: emptyTable(), pad: emptyTable() };

loadBindings();

/** Takes the kept bindings, and the default for every action without one. */
export function loadBindings(): void {
  const stored = parseJson(pageStorage.getItem(storageKey('controls')));
  for (const device of ['keys', 'pad'] as const) {
    const lists = readRecord(isRecord(stored) ? stored[device] : undefined, readCodes);
    for (const [action, codes] of Object.entries(defaults[device])) {
      inputBindings[device][action] = lists[action] ?? [...codes];
    }
  }
}

/** Keeps the lists that differ from the defaults. */
export function saveBindings(): void {
  const changes = { keys: changedLists('keys'), pad: changedLists('pad') };
  pageStorage.setItem(storageKey('controls'), JSON.stringify(changes));
}

/**
 * Makes the code the action's first one on the device, in place of the old first one. Another action that held the
 * code takes the old one for it where it can; gives that action (the last, if there were several).
 */
export function rebindAction(device: BindingDevice, action: string, code: string): string | undefined {
  const bindings = inputBindings[device];
  const own = bindings[action] ?? [];
  const old = own[0];
  let loser: string | undefined;
  for (const other of actionList) {
    const list = bindings[other] ?? [];
    if (other === action || !list.includes(code)) continue;
    loser = other;
    const swaps = old !== undefined && old !== code && !list.includes(old);
    bindings[other] = swaps ? list.map(held => (held === code ? old : held)) : list.filter(held => held !== code);
  }
  bindings[action] = [code, ...own.filter(held => held !== code).slice(1)];
  saveBindings();
  return loser;
}

export function resetBindings(): void {
  pageStorage.removeItem(storageKey('controls'));
  loadBindings();
}

function bindingTable(column: 1 | 2): BindingTable {
  const table = emptyTable<readonly string[]>();
  for (const row of defaultRows) table[row[0]] = row[column] ? row[column].split(' ') : [];
  return table;
}

function changedLists(device: BindingDevice): BindingTable {
  const changed: BindingTable = {};
  for (const action of actionList) {
    const list = inputBindings[device][action] ?? [];
    if (list.join() !== defaults[device][action]?.join()) changed[action] = list;
  }
  return changed;
}

function readCodes(list: unknown): string[] | undefined {
  return Array.isArray(list) && list.every(code => typeof code === 'string') ? list : undefined;
}
