// The start screen shows before the farm behind it is built. What is pressed in the meantime counts as soon as it can.
import { element } from './hud';

/** Gives a function for the moment when every button works. */
export function showEarlyStart(): () => void {
  const start = element('start');
  const end = new AbortController();
  let pressed: HTMLElement | undefined;
  const keepPress = (event: Event): void => {
    event.stopImmediatePropagation();
    const button = event.target instanceof Element ? event.target.closest('button') : null;
    if (!button) return;
    pressed?.classList.remove('waits');
    pressed = button;
    pressed.classList.add('waits');
  };
  start.addEventListener('click', keepPress, { capture: true, signal: end.signal });
  start.style.display = 'flex';
  // The keyboard would go on to what lies behind it.
  element('ui').inert = true;
  element('loading').remove();
  performance.mark('start-screen');

  return () => {
    end.abort();
    pressed?.classList.remove('waits');
    pressed?.click();
  };
}
