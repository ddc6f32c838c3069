// What Portuguese makes of words that go with a name or a number.

/** First words whose ending tells another gender or number than the name has. */
const exceptions: ReadonlyMap<string, string> = new Map([
  ...['Alface', 'Boate', 'Fê', 'Gabi', 'Mari', 'Picape', 'Rede', 'Torre'].map(word => [word, 'a'] as const),
  ...['Coalas', 'Gorilas', 'Guarda', 'Pandas', 'Quokkas'].map(word => [word, 'os'] as const),
  ['Haras', 'o'],
]);

/**
 * Makes adjectives and verbs agree with a name: "fica pronto" becomes "ficam prontas" for "Uvas". They are given as they are
 * for one building: the adjective with its o, the verb with its a or e.
 */
export function agree(words: string, name: string): string {
  const ending = adjectiveEnding(name);
  const verbEnding = ending.endsWith('s') ? 'm' : '';
  return words.replace(/[aeo]\b/g, letter => (letter === 'o' ? ending : letter + verbEnding));
}

/** One stands already: "mais um Poço", "mais uma Casa", "mais Patos". */
export function oneMore(name: string): string {
  const ending = adjectiveEnding(name);
  if (ending.endsWith('s')) return `mais ${name}`;
  return `mais ${ending === 'a' ? 'uma' : 'um'} ${name}`;
}

/** The first word of a name is its noun; an icon may stand before it. */
function adjectiveEnding(name: string): string {
  const [noun = ''] = /\p{L}+/u.exec(name) ?? [];
  const ending = /(a|ção|gem)s?$/.test(noun) ? 'a' : 'o';
  return exceptions.get(noun) ?? (noun.endsWith('s') ? `${ending}s` : ending);
}

/** The word for what is called so: some names mean several. */
export function forName(name: string, one: string, many: string): string {
  return adjectiveEnding(name).endsWith('s') ? many : one;
}

/** The word for one thing, or that for any other number of them. */
export function forCount(count: number, one: string, many: string): string {
  return count === 1 ? one : many;
}
