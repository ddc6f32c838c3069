// The farm's translations as files: one for each language, Portuguese text → translation.
import { existsSync, readFileSync } from 'node:fs';
import { type FarmText, listFarmTexts } from './farmTexts';

export const farmLanguages = ['en', 'es', 'fr', 'zh'];

type Translations = Readonly<Record<string, string>>;

export function languageFile(language: string): string {
  return `src/engine/farm/language/strings/${language}.json`;
}

export function readTranslations(language: string): Translations {
  const file = languageFile(language);
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
}

/** What is wrong with a table, each fault with the texts that have it. */
export function compareTexts(texts: readonly FarmText[], table: Translations): Record<string, string[]> {
  const known = new Set(texts.map(({ text }) => text));
  return {
    'without a translation': texts.filter(({ text }) => !table[text]).map(({ text, file }) => `${text}  (${file})`),
    'other placeholders than the text has': Object.keys(table).filter(
      text => table[text] && valuesOf(text) !== valuesOf(table[text]),
    ),
    'no longer used': Object.keys(table).filter(text => !known.has(text)),
  };
}

function valuesOf(text: string): string {
  return (text.match(/\{\d\}/g) ?? []).sort().join();
}

/** Stand in the place of translations, to find texts that are none: they have letters that the farm never uses. */
export function disguisedTexts(): Translations {
  return Object.fromEntries(listFarmTexts().map(({ text }) => [text, disguise(text)]));
}

/** Of all texts that a disguised farm has shown, each with its place, those that were not translated. */
export function findUndisguised(shown: Readonly<Record<string, string>>): string[] {
  const left = Object.entries(shown).filter(([text]) => /[a-z\u00c0-\u00ff]{2}/i.test(text));
  return left.map(([text, place]) => `${place}: ${text}`);
}

/** Wide letters in the place of the usual ones. */
function disguise(text: string): string {
  const plain = text.normalize('NFD').replace(/\p{M}/gu, '');
  return plain.replace(/[a-z]/gi, letter => String.fromCharCode(letter.charCodeAt(0) + 0xfee0));
}
