// Parts of texts that no translation may touch, most of all the names that players have given.

const [start, end] = ['\u2068', '\u2069'];
const fixed = /\u2068[^\u2069]*\u2069/g;
/** Stand for the first, second … such part while its text is translated. */
const firstMark = 0xe000;

/** Marks such a part, by signs that nobody sees. */
export function markFixed(text: string): string {
  return start + text.replace(/[\u2066-\u2069]/g, '') + end;
}

/** Translates a text around such parts. */
export function aroundFixed(text: string, translate: (text: string) => string): string {
  if (!text.includes(start)) return translate(text);
  const parts: string[] = [];
  const marked = text.replace(fixed, part => String.fromCharCode(firstMark + parts.push(part) - 1));
  return translate(marked).replace(/[\ue000-\uf8ff]/g, mark => parts[mark.charCodeAt(0) - firstMark] ?? mark);
}
