// How a text of the page is taken apart before it is looked up. The list of the farm's texts is made by the same rules.

/** What stands around the words and means the same everywhere: blanks, emoji, arrows and the like. */
const signs = '[…\\p{S}\\p{Z}\\s\\u200d\\ufe0f\\u2060·•]*';
const aroundWords = new RegExp(`^(${signs})(.*?)(${signs})$`, 'su');

/** Between pieces that say something each by itself. */
export const joint = ' · ';

export interface Piece {
  readonly before: string;
  readonly words: string;
  readonly after: string;
}

export function wordsOf(text: string): Piece {
  const [, before = '', words = '', after = ''] = aroundWords.exec(text) ?? [];
  return { before, words, after };
}

export function hasLetters(text: string): boolean {
  return /\p{L}/u.test(text);
}
