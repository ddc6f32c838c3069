// Changes of level that happen behind a dark screen.
import type { Engine } from '../engine';

/** Milliseconds. */
const fadeTime = 300;

/**
 * Covers the screen, does the work once it is covered and all that it waits for has ended, and uncovers it. From the
 * press to there no other menu choice counts: made twice, one would lead twice as far.
 */
export async function behindFade(engine: Engine, waits: readonly Promise<void>[], work: () => void): Promise<void> {
  engine.leaving = true;
  engine.ui.fade(true);
  try {
    await Promise.allSettled([...waits, new Promise(resolve => setTimeout(resolve, fadeTime))]);
    work();
  } catch (error) {
    console.error('[menu] error on the way to another level:', error);
  } finally {
    engine.leaving = false;
    engine.ui.fade(false);
  }
}
