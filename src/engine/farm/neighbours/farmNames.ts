// How names that other players have written are shown: as one short line of text.

/** More would leave every box. */
const longest = 40;
/** Nobody reads on in a text that is longer. */
const looked = 400;

/** Signs that begin markup, break the line, or turn the text after them around. */
const unwanted = /[<\p{Cc}\u2028\u2029\u200e\u200f\u202a-\u202e\u2066-\u2069]+/gu;

/** The name as it can be shown; `fallback` where it says nothing. */
export function shownName(name: unknown, fallback = ''): string {
  if (typeof name !== 'string') return fallback;
  const letters = [...name.slice(0, looked).replace(unwanted, '').replace(/\s+/g, ' ').trim()];
  if (letters.length <= longest) return letters.join('') || fallback;
  return `${letters
    .slice(0, longest - 1)
    .join('')
    .trimEnd()}…`;
}
