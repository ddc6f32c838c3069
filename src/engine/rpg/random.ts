// Chance, as a role-playing game draws it.

/** From `a` on, and below `b`. */
export function randomRange(a: number, b: number): number {
  return a + Math.random() * (b - a);
}

/** A whole number from `a` to `b`. */
export function randomInt(a: number, b: number): number {
  return Math.floor(randomRange(a, b + 1));
}

/** Nothing only from an empty list. */
export function weightedPick<T>(list: readonly (readonly [value: T, weight: number])[]): T | undefined {
  let left = Math.random() * list.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [value, weight] of list) {
    left -= weight;
    if (left <= 0) return value;
  }
  return list.at(-1)?.[0];
}

let made = 0;

/** An id that no other item has. */
export function newUid(): string {
  return [Date.now(), made++, randomInt(0, 9999)].map(part => part.toString(36)).join('');
}
