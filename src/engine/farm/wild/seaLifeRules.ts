// How the animals of the sea move: plain sums over their time.

export interface LeapPlace {
  /** How far it has come, forward. */
  readonly way: number;
  readonly y: number;
  /** How far its nose points up. */
  readonly pitch: number;
  readonly isOver: boolean;
}

/** Seconds, how far it gets, how high, and how deep it begins. */
const leaps = {
  dolphin: { seconds: 1.5, length: 4, height: 1.8, depth: 0.5 },
  orca: { seconds: 2.6, length: 5, height: 1.5, depth: 0.5 },
} as const;

/** Where a leap is after `t` seconds. */
export function leapAt(kind: keyof typeof leaps, t: number): LeapPlace {
  const { seconds, length, height, depth } = leaps[kind];
  const part = t / seconds;
  return {
    way: part * length,
    y: Math.sin(Math.PI * part) * height - depth,
    pitch: 0.6 - 1.2 * part,
    isOver: part >= 1,
  };
}

/** Nearer than `begins` to a boat they go down, and are deep before they touch it. */
const dive = { begins: 4.4, deep: 3, depth: 3 };

/** How much deeper they swim at that distance from a boat. */
export function diveAt(away: number): number {
  return dive.depth * Math.min(1, Math.max(0, (dive.begins - away) / (dive.begins - dive.deep)));
}
