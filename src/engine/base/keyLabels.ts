// What the settings and hints show for a key or a pad button.

const keyNames = new Map([
  ['Space', 'Espaço'],
  ['Enter', 'Enter'],
  ['Escape', 'Esc'],
  ['Backspace', '⌫'],
  ['Tab', 'Tab'],
  ['ShiftLeft', 'Shift'],
  ['ShiftRight', 'Shift D'],
  ['ControlLeft', 'Ctrl'],
  ['ControlRight', 'Ctrl D'],
  ['AltLeft', 'Alt'],
  ['AltRight', 'Alt D'],
  ['ArrowLeft', '←'],
  ['ArrowRight', '→'],
  ['ArrowUp', '↑'],
  ['ArrowDown', '↓'],
  ['Backquote', '`'],
  ['Minus', '-'],
  ['Equal', '='],
  ['Comma', ','],
  ['Period', '.'],
  ['Slash', '/'],
  ['Semicolon', ';'],
  ['Quote', "'"],
  ['BracketLeft', '['],
  ['BracketRight', ']'],
  ['Backslash', '\\'],
]);

/** Code beginnings that the label leaves out or shortens. */
const keyGroups = [
  ['Key', ''],
  ['Digit', ''],
  ['Numpad', 'Num '],
] as const;

/**
 * Sticks are bound as directions, not numbers, so padLabel looks here before it tries to read a
 * number out of the code.
 */
const stickNames = new Map([
  ['PadLeft', 'L ←'],
  ['PadRight', 'L →'],
  ['PadUp', 'L ↑'],
  ['PadDown', 'L ↓'],
]);

/**
 * The place in this list is the button's number: 'Pad0' reads A, 'Pad12' reads ✚↑. Moving one name
 * shifts every label after it.
 */
const buttonNames = 'A B X Y LB RB LT RT View Menu LS RS ✚↑ ✚↓ ✚← ✚→ Xbox'.split(' ');

/**
 * Exact names win, then the first matching beginning is swapped: 'KeyA' gives 'A', 'Numpad5' gives
 * 'Num 5'. A code that neither covers, such as 'F5', shows as it is.
 */
export function keyLabel(code: string): string {
  const name = keyNames.get(code);
  if (name) return name;
  for (const [start, shown] of keyGroups) {
    if (code.startsWith(start)) return shown + code.slice(start.length);
  }
  return code;
}

/**
 * A number past the list still gets a label: 'Pad20' reads '#20'.
 */
export function padLabel(code: string): string {
  const number = code.slice('Pad'.length);
  return stickNames.get(code) ?? buttonNames[Number(number)] ?? `#${number}`;
}
