// The numbers of running and jumping, in blocks and seconds. Courses are built by them: who changes one walks them all again.

export const landPhysics = {
  /** Top speeds. */
  walk: 5,
  run: 7.8,
  crouch: 1.5,
  // How fast the hero takes up and loses speed, on the ground and in the air.
  accG: 45,
  decG: 32,
  accA: 22,
  decA: 6.6,
  /** Gravity on the way up with the jump held, and at all other times. */
  gUp: 34,
  gDown: 64,
  maxFall: 26,
  /** How fast the first, the second and the third jump of a chain take off. */
  jumps: [12, 13.8, 16.5],
  /** Seconds after a landing in which the next jump goes on with the chain. */
  chain: 0.2,
  /** Seconds after the edge in which one may still jump, and for which a press before the landing is remembered. */
  coyote: 0.1,
  buffer: 0.14,
  longVy: 9.5,
  longV: 12,
  stomp: 11,
  stompHeld: 14,
  spring: 21,
  /** Seconds for which a pound hangs in the air, and how fast it falls. */
  poundFreeze: 0.28,
  poundV: 26,
  /** Half the width and the height of the hero's box. */
  hw: 0.3,
  hh: 0.45,
} as const;

/** From the middle of the cell in which somebody stands to the middle of his box. */
export const standing: number = landPhysics.hh - 0.5 + 0.0001;
