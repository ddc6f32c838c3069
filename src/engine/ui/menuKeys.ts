// The menu keys choose through the engine's input. On a button that has the page's own focus they would choose twice.

/** Leaves the keys that choose to the engine on the menu's buttons, and to the page everywhere else. */
export function chooseOnce(menu: HTMLElement, buttons: string): void {
  const onButton = ({ target }: Event): boolean => target instanceof Element && target.closest(buttons) !== null;
  menu.addEventListener('keydown', event => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    if (onButton(event)) event.preventDefault();
    else event.stopPropagation();
  });
  // Some browsers press the button only when the blank goes up.
  menu.addEventListener('keyup', event => {
    if (event.key === ' ' && onButton(event)) event.preventDefault();
  });
}
