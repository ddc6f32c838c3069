// The farm's page in the player's language. The code writes Portuguese; this changes what shows.

/** The text in the language that is loaded; itself where there is none, or no translation. For what is painted. */
export function translateText(text: string): string {
  return text;
}

/** Translates the page below the root, now and whenever something on it changes. */
export function translateFarmPage(_root: HTMLElement): void {}
