// What every control on the screen does with a finger.

/** The control keeps the finger to itself: its events go on when it slides off, and nobody else gets the press. */
export function onFingerDown(element: HTMLElement, listener: (event: PointerEvent) => void): void {
  element.addEventListener('pointerdown', event => {
    event.preventDefault();
    event.stopPropagation();
    try {
      element.setPointerCapture(event.pointerId);
    } catch {
      // The finger is gone already; the control works without it too.
    }
    listener(event);
  });
  // Else the browser takes a quick stroke for scrolling, and the next tap, wherever it falls, only for the end of that.
  element.addEventListener(
    'touchstart',
    event => {
      if (event.cancelable) event.preventDefault();
    },
    { passive: false },
  );
  element.addEventListener('contextmenu', event => event.preventDefault());
}

export function onFingerUp(element: HTMLElement, listener: (event: PointerEvent) => void): void {
  for (const end of ['pointerup', 'pointercancel', 'lostpointercapture'] as const) {
    element.addEventListener(end, listener);
  }
}

/** Makes a button that tells when it is held (true) and let go (false). The result lets go of it, if it is held. */
export function holdable(button: HTMLElement, onHold: (on: boolean) => void): () => void {
  const letGo = (): void => {
    if (!button.classList.contains('on')) return;
    button.classList.remove('on');
    onHold(false);
  };
  onFingerDown(button, () => {
    button.classList.add('on');
    onHold(true);
  });
  onFingerUp(button, letGo);
  return letGo;
}
