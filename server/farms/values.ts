// The door for what players write into names, wishes and gifts: types and bounds.

/** What farms can send to each other. */
export const giftResources: readonly unknown[] = ['madeira', 'pedra', 'tabua', 'tijolo', 'ferro'];
const largestGift = 10;

export function isMaterialGift(res: unknown, n: unknown): boolean {
  return giftResources.includes(res) && Number.isInteger(n) && Number(n) >= 1 && Number(n) <= largestGift;
}

const longestName = 40;
/** Control characters, and those that turn the direction of the text around them. */
const unfitForNames = /[\p{Cc}\u2028-\u202e\u2066-\u2069]+/gu;

/** One line of text that a page can show; empty when there is none. */
export function readName(value: unknown): string {
  if (typeof value !== 'string') return '';
  const line = value
    .slice(0, 10 * longestName)
    .replace(unfitForNames, ' ')
    .trim();
  return [...line].slice(0, longestName).join('').trim();
}

export function readWhole(value: unknown, most: number): number {
  return typeof value === 'number' ? Math.min(most, Math.max(0, Math.floor(value) || 0)) : 0;
}
