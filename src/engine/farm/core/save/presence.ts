// Whether somebody plays at this device. A farm that stands open on a desk goes on by itself, but its player may have moved on
// to his phone: then what he does there counts.

const awayMs = 30_000;

let seenAt = Number.NEGATIVE_INFINITY;
/** Something was done since `wasPlayed` was last asked. */
let isFresh = false;

export function watchPresence(): void {
  for (const event of ['pointerdown', 'keydown', 'wheel']) {
    addEventListener(event, notePresence, { capture: true, passive: true });
  }
}

export function notePresence(): void {
  seenAt = Date.now();
  isFresh = true;
}

/** Nobody has done anything here for a while. */
export function isAway(): boolean {
  // A clock that was set back brings nobody here.
  return Math.abs(Date.now() - seenAt) > awayMs;
}

/** True once for all that was done since the last call. */
export function wasPlayed(): boolean {
  const played = isFresh;
  isFresh = false;
  return played;
}
