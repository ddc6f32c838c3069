// The farm's page in the player's language. The code writes Portuguese; this changes what shows.
import { keepWhole } from '../front/format';
import { aroundFixed, markFixed } from './fixedParts';
import { hasLetters, joint, wordsOf } from './pieces';

/** Portuguese text → translation. `{0}`, `{1}` … stand for what the code puts in. */
export type Translations = Readonly<Record<string, string>>;

/** A text with values in it. */
interface Pattern {
  readonly matcher: RegExp;
  /** Its longest known part: a text without it needs no closer look. */
  readonly literal: string;
  /** How many letters of the text are known at all. */
  readonly known: number;
  /** Which placeholder each captured value belongs to. */
  readonly order: readonly string[];
  readonly translation: string;
}

/** Values in values in values: deeper ones are only looked up as they are. */
const deepest = 3;
const mostRemembered = 6000;
const shownAttributes = ['title', 'placeholder', 'alt'];
/** Between texts that the code has put one after the other: pieces, sentences, and what stands in a list or a recipe. */
const pieceEnd = /( · )/;
const sentenceEnd = /((?<=[.!?:]) )/;
const listEnd = /(, | [→➜+] )/;

let exact: Map<string, string> | undefined;
let patterns: Pattern[] = [];
const memo = new Map<string, string>();
/** What was written last: a translation may be a text of the farm as well, and mustn't be translated again. */
const written = new WeakMap<Node, string>();

/** From now on texts are translated by this table. */
export function loadFarmLanguage(table: Translations): void {
  exact = new Map();
  patterns = [];
  memo.clear();
  for (const [text, translation] of Object.entries(table)) {
    if (!translation) continue;
    const pattern = text.includes('{') ? readPattern(text, translation) : undefined;
    if (pattern) patterns.push(pattern);
    else exact.set(text, translation);
  }
  patterns.sort((a, b) => b.literal.length - a.literal.length || b.known - a.known);
}

/** The text in the language that is loaded; itself where there is none, or no translation. For what is painted. */
export function translateText(text: string): string {
  if (!exact || !hasLetters(text)) return text;
  const known = memo.get(text);
  if (known !== undefined) return known;
  const translated = aroundFixed(text, whole => translatePiece(whole));
  if (memo.size > mostRemembered) memo.clear();
  memo.set(text, translated);
  return translated;
}

/**
 * What somebody calls his farm or himself, for a text or an element that shows it: no translation touches it, though it may
 * be a word that the farm uses too.
 */
export function asIs(name: string): string {
  return exact ? markFixed(name) : name;
}

/** Translates the page below the root, now and whenever something on it changes, and the browser's own questions. */
export function translateFarmPage(root: HTMLElement): void {
  if (!exact) return;
  translateNode(root);
  const observer = new MutationObserver(changes => {
    for (const { type, target, addedNodes } of changes) {
      if (type === 'characterData') translateNode(target);
      else for (const node of addedNodes) translateNode(node);
    }
    // What was written here is no news.
    observer.takeRecords();
  });
  observer.observe(root, { childList: true, characterData: true, subtree: true });
  translateDialogs();
}

function readPattern(text: string, translation: string): Pattern | undefined {
  const order = text.match(/\{\d\}/g);
  if (!order) return undefined;
  const literals = text.split(/\{\d\}/);
  const literal = literals.reduce((longest, part) => (part.length > longest.length ? part : longest));
  const source = literals.map(part => part.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')).join('(.*?)');
  const known = literals.join('').length;
  return { matcher: new RegExp(`^${source}$`, 's'), literal, known, order, translation };
}

function translatePiece(text: string, depth = 0): string {
  // Blanks that hold an amount together are put back in the end.
  const plain = text.replace(/\u2060/g, '').replace(/\s+/g, ' ');
  const translated = findPiece(plain, depth);
  if (translated === undefined) return text;
  return /[\u00a0\u2060]/.test(text) ? keepWhole(translated) : translated;
}

/** The translation between the signs and blanks that stand around it. */
function findPiece(text: string, depth: number): string | undefined {
  if (!hasLetters(text)) return text;
  const { before, words, after } = wordsOf(text);
  const found = lookupText(words, depth) ?? findAmong(words, depth);
  if (found !== undefined) return before + found + after;
  // A value at its end may be nothing but signs.
  return words === text ? undefined : fillPattern(text, depth);
}

function lookupText(words: string, depth: number): string | undefined {
  const known = exact?.get(words);
  if (known !== undefined || depth > deepest) return known;
  return (
    findEach(words, pieceEnd, depth) ??
    fillPattern(words, depth) ??
    findEach(words, sentenceEnd, depth) ??
    findEach(words, listEnd, depth)
  );
}

function fillPattern(words: string, depth: number): string | undefined {
  for (const { matcher, literal, order, translation } of patterns) {
    const values = words.includes(literal) && matcher.exec(words);
    if (!values) continue;
    // In one pass: a farm may be called "{1}" or "$&".
    return translation.replace(/\{\d\}/g, place =>
      translatePiece(values[order.indexOf(place) + 1] ?? place, depth + 1),
    );
  }
  return undefined;
}

/** Pieces that each have a translation of their own. */
function findEach(words: string, between: RegExp, depth: number): string | undefined {
  const pieces = words.split(between);
  if (pieces.length === 1) return undefined;
  let found = '';
  for (const piece of pieces) {
    const translated = findPiece(piece, depth + 1);
    if (translated === undefined) return undefined;
    found += translated;
  }
  return found;
}

/** Known words with a number before or after them, in small letters, or with others that nobody has translated. */
function findAmong(words: string, depth: number): string | undefined {
  const [, before = '', inner = '', after = ''] = /^(\P{L}*)(.*?)(\P{L}*)$/su.exec(words) ?? [];
  const found = inner === words ? undefined : lookupText(inner, depth);
  if (found !== undefined) return before + found + after;
  const name = exact?.get(words.charAt(0).toUpperCase() + words.slice(1));
  if (name !== undefined) return name.toLowerCase();
  if (!words.includes(joint)) return undefined;
  const pieces = words.split(joint).map(piece => translatePiece(piece, depth + 1));
  return pieces.join(joint);
}

function translateNode(node: Node): void {
  if (node instanceof Text) {
    const text = node.data;
    if (written.get(node) === text) return;
    const translated = translateText(text);
    if (translated === text) return;
    written.set(node, translated);
    node.data = translated;
  } else if (node instanceof Element && !/^(script|style)$/i.test(node.tagName)) {
    for (const name of shownAttributes) translateAttribute(node.getAttributeNode(name));
    for (const child of node.childNodes) translateNode(child);
  }
}

function translateAttribute(attribute: Attr | null): void {
  if (!attribute || written.get(attribute) === attribute.value) return;
  const translated = translateText(attribute.value);
  written.set(attribute, translated);
  if (translated !== attribute.value) attribute.value = translated;
}

function translateDialogs(): void {
  const { alert, confirm, prompt } = window;
  window.alert = text => alert.call(window, translateText(String(text ?? '')));
  window.confirm = text => confirm.call(window, translateText(text ?? ''));
  window.prompt = (text, answer) => prompt.call(window, translateText(text ?? ''), answer);
}
