// Two whole numbers that stand for a text, the same on every device. They hide what it says from who reads along, but keep no
// secret from who tries all that it could say.

export function textHash(text: string): readonly [first: number, second: number] {
  let [first, second] = [0x9e3779b9, 0x85ebca6b];
  for (const letter of text) {
    const code = letter.codePointAt(0) ?? 0;
    first = Math.imul(first ^ code, 0x01000193);
    second = Math.imul(second ^ code ^ (first >>> 15), 0x5bd1e995);
  }
  return [(first ^ (first >>> 16)) >>> 0, (second ^ (second >>> 16)) >>> 0];
}
