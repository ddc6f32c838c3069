// The farm's clock, and whether it runs.

/** Seconds of play since the first frame. Everything that bobs, pulses or sways reads it. */
export const frameClock = { time: 0 };

/** Play has started. Before it nothing moves. */
export let playing = false;

export function startPlaying(): void {
  playing = true;
}
