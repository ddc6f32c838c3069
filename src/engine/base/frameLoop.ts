// When frames run: before each refresh of the screen, on phones before so many of them that 30 run a second.

/** A finger in place of a mouse: a phone or a tablet, where everything costs more. */
export const coarsePointer: boolean = typeof matchMedia === 'function' && matchMedia('(pointer: coarse)').matches;

const shortestPhoneStep = 1 / 31;
/** After the begin of one the next is asked for so late that the browser doesn't prepare the one that is left out. */
const phonePauseMs = 30;
const refreshMs = 1000 / 60;
/** A device that is this slow leaves out none. */
const slowStep = 0.04;

/** Calls `run` for each frame from now on, with the seconds since the one before. */
export function startFrameLoop(run: (seconds: number) => void): void {
  let last = performance.now();
  /** Seconds since the last frame that ran. */
  let passed = 0;

  const turn = (stamp: number): void => {
    // Who asks after a pause is told the time of the screen's last refresh, though his picture is for the next one.
    const isPast = coarsePointer && stamp - last < phonePauseMs && performance.now() - last >= phonePauseMs;
    const now = isPast ? stamp + refreshMs : stamp;
    // The stamp of the first callback can lie before the start.
    passed += Math.max(0, (now - last) / 1000);
    last = now;
    const isDue = !coarsePointer || passed >= shortestPhoneStep;
    // Before the frame's own work: one that fails isn't the last.
    if (coarsePointer && isDue && passed < slowStep) {
      const pause = Math.max(0, now + phonePauseMs - performance.now());
      setTimeout(() => requestAnimationFrame(turn), pause);
    } else {
      requestAnimationFrame(turn);
    }
    if (!isDue) return;
    const seconds = passed;
    passed = 0;
    run(seconds);
  };
  requestAnimationFrame(turn);
}
