// What presses the HUD's buttons: each finger at once, also while another one holds the stick, and the mouse.
import { onFingerDown, onFingerUp } from '../../../ui/pointers';

/** A click that no pointer has made comes from a key or a script. */
function onBareClick(button: HTMLElement, act: () => void): void {
  button.addEventListener('click', event => {
    if (event.detail === 0) act();
  });
}

export function onPress(button: HTMLElement, act: () => void): void {
  onFingerDown(button, event => {
    if (event.button === 0) act();
  });
  onBareClick(button, act);
}

/** Tells when the button is held and let go. The result lets go of it. */
export function onHold(button: HTMLElement, hold: (on: boolean) => void): () => void {
  let finger: number | undefined;
  const letGo = (): void => {
    if (finger === undefined) return;
    finger = undefined;
    button.classList.remove('on');
    hold(false);
  };
  onFingerDown(button, ({ button: which, pointerId }) => {
    if (which !== 0 || finger !== undefined) return;
    finger = pointerId;
    button.classList.add('on');
    hold(true);
  });
  onFingerUp(button, ({ pointerId }) => {
    if (pointerId === finger) letGo();
  });
  onBareClick(button, () => {
    hold(true);
    hold(false);
  });
  return letGo;
}
