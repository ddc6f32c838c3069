// The hour of the farm and how dark it is.

/** `h`: the hour, 0 to 24. `night`: 0 by day, 1 at night. */
export const dayState = { h: 12, night: 0 };
