/*
 * Exercises the text look-up, the choice of the starting language, changes to the table, and the
 * listeners. All tests share the single language and table that the module holds, and a change
 * made by one test reaches the next. Only the stored choice, the stubbed globals and autoLang are
 * put back between tests, so a test that reads a text sets its language first. The editor test
 * replaces all strings for good, which is why the look-ups in the game's real table come before
 * it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { platformBridge } from './bridge';
import { gameConfig, storageKey } from './config';
import {
  addTexts,
  chooseLanguage,
  currentLanguage,
  onLanguageChange,
  replaceTranslations,
  setLanguage,
  translate,
  translations,
} from './language';
import { pageStorage } from './storage';

const langKey = storageKey('lang');

beforeEach(() => {
  vi.unstubAllGlobals();
  vi.stubGlobal('localStorage', undefined);
  // setLanguage stores its code here, and a leftover would win over the platform and the browser
  // in chooseLanguage.
  pageStorage.removeItem(langKey);
  // Only an exact false turns detection off, so a missing setting means that it is on.
  delete gameConfig.autoLang;
});

// The '$&' row holds because translate passes a function to replaceAll, which keeps the value
// literal. A value of 0 is shown, and {c} stays because no value has that name. 'constructor'
// reads as itself because the records have no prototype.
test.each([
  ['en', 'Fase não encontrada: {f}', { f: 'ilha' }, 'Level not found: ilha'],
  ['zh', 'Fase não encontrada: {f}', { f: 'ilha' }, '找不到关卡：ilha'],
  ['pt', 'Fase não encontrada: {f}', { f: 'ilha' }, 'Fase não encontrada: ilha'],
  ['en', 'NEW RECORD!', {}, 'NEW RECORD!'],
  ['pt', 'NEW RECORD!', {}, 'NOVO RECORDE!'],
  ['es', 'COMBO ×{n}', { n: 3 }, 'COMBO ×3'],
  ['fr', 'Colha 200 vezes.', {}, 'Récoltez 200 fois.'],
  ['zh', 'Colha 200 vezes.', {}, '收获200次。'],
  ['en', 'Falar [@interact]', {}, 'Talk [@interact]'],
  ['en', '{a} e {a}, {b} e {c}', { a: '$&', b: 0 }, '$& e $&, 0 e {c}'],
  ['en', 'constructor', {}, 'constructor'],
])('in %s, "%s" with %o reads "%s"', (code, text, values, shown) => {
  setLanguage(code);
  expect(translate(text, values)).toBe(shown);
});

// An unknown code falls through to the next source: 'de' in the address leaves the stored 'es' to
// decide. 'ES_mx' is cut to two letters and lowered to 'es'. With autoLang false the platform and
// browser are skipped, but a stored 'fr' still counts.
test.each([
  // address, stored, browser, platform, autoLang → language
  ['?lang=fr', 'es', 'pt-BR', undefined, undefined, 'fr'],
  ['?lang=de', 'es', 'pt-BR', undefined, undefined, 'es'],
  ['?lang=constructor', null, 'zh-CN', undefined, undefined, 'zh'],
  ['', '__proto__', 'pt-BR', undefined, undefined, 'pt'],
  ['', null, 'pt-BR', 'ES_mx', undefined, 'es'],
  ['', null, 'de-DE', undefined, undefined, 'en'],
  ['', null, 'pt-BR', 'es', false, 'en'],
  ['', 'fr', 'pt-BR', undefined, false, 'fr'],
])(
  'address "%s", stored %s, browser %s, platform %s, autoLang %s: %s',
  (search, stored, language, platform, auto, code) => {
    vi.stubGlobal('location', { search });
    vi.stubGlobal('navigator', { language });
    if (stored) pageStorage.setItem(langKey, stored);
    if (auto !== undefined) gameConfig.autoLang = auto;
    if (platform) platformBridge.lang = () => platform;
    expect(chooseLanguage()).toBe(code);
    // The bridge is a shared object that beforeEach leaves alone, so the next row would inherit
    // this language.
    delete platformBridge.lang;
  },
);

test('a change is kept and told in order; an unknown code changes nothing', () => {
  setLanguage('pt');
  const told: string[] = [];
  onLanguageChange(() => told.push(`first ${currentLanguage()}`));
  onLanguageChange(() => told.push('second'));
  // The first two codes return before anything is stored or told, so each listener runs once. The
  // first one already reads 'fr', because the language is set before the listeners are called.
  for (const code of ['de', 'toString', 'fr']) setLanguage(code);
  expect(told).toEqual(['first fr', 'second']);
  expect(pageStorage.getItem(langKey)).toBe('fr');
});

test('an editor replaces whole parts of the table, whatever else it sends', () => {
  const { languages } = translations;
  setLanguage('en');
  // Only strings is a usable part here: 'all' is no record and null is no text, so languages and
  // default stay. 'Chefe' isn't among the strings sent and reads as itself.
  const strings = { Oi: { en: 'Hi', fr: 7 }, Tchau: null };
  replaceTranslations({ strings, languages: 'all', default: null });
  replaceTranslations(null);
  // The table must hold its own copy, or this late change would show up as the translation.
  strings.Oi.en = 'changed later';
  expect(['Oi', 'Tchau', 'Chefe'].map(text => translate(text))).toEqual(['Hi', 'Tchau', 'Chefe']);
  expect(translations).toMatchObject({ languages, default: 'en' });
});

test('a module adds its texts, where the game has none of its own', () => {
  translations.strings.Oi = { en: 'Hi' };
  // The existing entry is laid over the new row, so 'Hi' stays and only the missing languages are
  // filled in.
  addTexts([['Oi', 'Hello', 'Hola', 'Salut', '你好']]);
  setLanguage('en');
  expect(translate('Oi')).toBe('Hi');
  setLanguage('fr');
  expect(translate('Oi')).toBe('Salut');
});

test('a listener hears of the language until its signal ends it', () => {
  const ended = new AbortController();
  const listener = vi.fn();
  onLanguageChange(listener, ended.signal);
  // setLanguage tells listeners even when the language stays the same, so this call counts
  // whatever the earlier test left.
  setLanguage('en');
  ended.abort();
  setLanguage('fr');
  expect(listener).toHaveBeenCalledOnce();
});
