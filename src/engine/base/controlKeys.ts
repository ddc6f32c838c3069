// Whose key is it: the game's, or that of the page control which has the focus?

const plainInputs = ['button', 'checkbox', 'color', 'file', 'image', 'radio', 'range', 'reset', 'submit'];
const textFields = `input:not(${plainInputs.map(type => `[type=${type}]`).join()}), textarea, [contenteditable]`;

/** What is only ever pressed. */
export const buttons = 'button, a[href], summary';

const pressKeys = [' ', 'Enter'];
const movingKeys = ['ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight', 'Home', 'End', 'PageUp', 'PageDown'];

/** Whether the focused control uses the key: the page must get it then, and in the game it does nothing. */
export function isControlsKey(event: KeyboardEvent): boolean {
  const { key, target } = event;
  if (!(target instanceof Element)) return false;
  if (target.closest(textFields)) return true;
  // Whoever prevented it has taken it away from the control, as the engine's menus do.
  if (event.defaultPrevented) return false;
  if (target.closest('select')) {
    const isLetter = key.length === 1 && !event.ctrlKey && !event.metaKey;
    return isLetter || key === 'Enter' || movingKeys.includes(key);
  }
  if (target.closest('[type=radio], [type=range]') && movingKeys.includes(key)) return true;
  return pressKeys.includes(key) && target.closest(`${buttons}, input`) !== null;
}
