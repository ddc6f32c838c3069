// The language of the page: the table of translations, the choice at start, and the look-up of every text shown.
import gameTranslationTable from '@game/strings.json';
import { platformBridge } from './bridge';
import { gameConfig, storageKey } from './config';
import { engineStringTable } from './engineStrings';
import { pageQuery } from './query';
import { emptyTable, isRecord, readRecord, readText } from './records';
import { pageStorage } from './storage';

/** Language code → text. */
export type LanguageTexts = Record<string, string>;

/** A text as the code holds it, and its translations. */
export type TextRow = readonly [pt: string, en: string, es: string, fr: string, zh: string];

export interface TranslationTable {
  /** Language code → the language's own name, in the order of every language picker. */
  languages: Record<string, string>;
  /** The language when no other rule decides. */
  default: string;
  /** The text as the code holds it → its translations. The text itself shows where one is missing. */
  strings: Record<string, LanguageTexts>;
}

/** The game's texts over the engine's. Its records have no prototype, so a look-up finds own entries only. */
export const translations: TranslationTable = mergeTables(gameTranslationTable, engineStringTable);

const listeners = new Set<() => void>();
let language = chooseLanguage();
markPage();

/** The text in the current language, with each `{name}` replaced by the value of that name. */
export function translate(text: string, values: Readonly<Record<string, string | number>> = {}): string {
  let result = translations.strings[text]?.[language] || text;
  for (const [name, value] of Object.entries(values)) result = result.replaceAll(`{${name}}`, () => String(value));
  return result;
}

export function currentLanguage(): string {
  return language;
}

/** Changes the language for now and for later visits. A code that the table doesn't know changes nothing. */
export function setLanguage(code: string): void {
  if (!isKnown(code)) return;
  language = code;
  markPage();
  pageStorage.setItem(storageKey('lang'), code);
  tellListeners();
}

/** The listener runs after every change of the language or of the table, until the signal, if there is one, ends it. */
export function onLanguageChange(listener: () => void, signal?: AbortSignal): void {
  listeners.add(listener);
  signal?.addEventListener('abort', () => listeners.delete(listener), { once: true });
}

/** Adds the texts of a game module. Where the game has translated one by itself, its own words stay. */
export function addTexts(rows: readonly TextRow[]): void {
  for (const [text, en, es, fr, zh] of rows) {
    translations.strings[text] = Object.assign(emptyTable<string>(), { en, es, fr, zh }, translations.strings[text]);
  }
}

/** Lays an outside editor's `TranslationTable` over this one: each part that it holds replaces that part whole. */
export function replaceTranslations(table: unknown): void {
  if (!isRecord(table)) return;
  if (isRecord(table.languages)) translations.languages = readRecord(table.languages, readText);
  if (typeof table.default === 'string') translations.default = table.default;
  if (isRecord(table.strings)) translations.strings = readRecord(table.strings, readTexts);
  tellListeners();
}

/** The language to start in: the address decides, then the player's earlier choice, the platform and the browser. */
export function chooseLanguage(): string {
  const chosen = [pageQuery().get('lang'), pageStorage.getItem(storageKey('lang'))].find(isKnown);
  if (chosen) return chosen;
  if (gameConfig.autoLang === false) return translations.default;
  const browser = typeof navigator === 'undefined' ? undefined : navigator.language;
  const detected = [platformBridge.lang?.(), browser].map(locale => locale?.slice(0, 2).toLowerCase()).find(isKnown);
  return detected ?? platformBridge.fallbackLang ?? translations.default;
}

function isKnown(code: string | null | undefined): code is string {
  return typeof code === 'string' && code in translations.languages;
}

function markPage(): void {
  if (typeof document !== 'undefined') document.documentElement.lang = language;
}

function tellListeners(): void {
  for (const listener of listeners) listener();
}

function readTexts(value: unknown): LanguageTexts | undefined {
  return isRecord(value) ? readRecord(value, readText) : undefined;
}

function mergeTables(game: TranslationTable, engine: Readonly<Record<string, LanguageTexts>>): TranslationTable {
  const strings = readRecord(game.strings, readTexts);
  for (const [text, texts] of Object.entries(engine)) {
    strings[text] = Object.assign(emptyTable<string>(), texts, strings[text]);
  }
  return { languages: readRecord(game.languages, readText), default: game.default, strings };
}
