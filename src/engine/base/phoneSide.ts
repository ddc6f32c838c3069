// Which way a phone is held: menus and some games fit an upright one, all others are played on its side.
import { gameConfig } from './config';

/** On the engine's container while nobody is asked to turn his phone. */
const uprightClass = 'upright';

export function allowUpright(container: HTMLElement, fits: boolean): void {
  if (container.classList.contains(uprightClass) === fits) return;
  container.classList.toggle(uprightClass, fits);
  if (document.fullscreenElement) void holdScreen(container);
}

/** Where the game fills the screen, that can turn by itself. The browser may refuse. */
export async function holdScreen(container: HTMLElement): Promise<void> {
  const orientation: LockableOrientation = screen.orientation;
  try {
    if (gameConfig.portrait) await orientation.lock?.('portrait');
    else if (container.classList.contains(uprightClass)) orientation.unlock?.();
    else await orientation.lock?.('landscape');
  } catch {}
}

/** Phones can hold the screen upright or on its side. */
interface LockableOrientation {
  lock?(side: 'portrait' | 'landscape'): Promise<void>;
  unlock?(): void;
}
