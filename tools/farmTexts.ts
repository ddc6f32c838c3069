// Finds every text that the farm can show, from its code.
import { readdirSync, readFileSync } from 'node:fs';
import { wordsOf } from '@farm/language/pieces';
import { quarters } from './showcase/quarters';
import { textsOf } from './textsOfCode';

export interface FarmText {
  readonly text: string;
  /** Where it first stands, below the farm's folder. */
  readonly file: string;
}

/** What looks like a text and is none, or shows in every language as it is. */
const notTexts = new Set(["Lunavi's", 'Farm', 'Pad{0}', 'gain', 'obs work']);

const farmFolder = 'src/engine/farm';

/** The files come in the order in which a player meets their texts. */
const firstFiles = ['front/startMarkup.ts', 'front/hudMarkup.ts', 'front/panelMarkup.ts'];

/** What these know is for the code, or for who works on it. */
const silentFiles = /\/language\/|\/(grammar|underway|cropLooks|checkLayout|obstacleLooks|foeFigures)\.ts$/;

const classes = matches('.css', /(?<=\.)[a-z][\w-]*/g);

/** Keys of several words: the code compares them, lists them in a type, or looks something up by them. */
const keys = matches('.ts', /(?<=([!=]==|case|[^|]\|) ')[^' ]+ [^']+(?=')|(?<=')[^' ]+ [^']+(?='(:| \| ))/g);

export function listFarmTexts(): FarmText[] {
  const files = filesOf('.ts').filter(file => !silentFiles.test(file));
  const found = new Map<string, FarmText>();
  const add = (text: string, file: string): void => {
    if (!found.has(text) && !notTexts.has(text) && !keys.has(text) && !isClassList(text))
      found.set(text, { text, file });
  };
  for (const file of files.sort((a, b) => rank(a) - rank(b) || a.localeCompare(b))) {
    for (const text of textsOf(readFileSync(file, 'utf8'), file)) add(text, file.slice(farmFolder.length + 1));
  }
  for (const { sign } of quarters) add(wordsOf(sign).words, 'the signposts of the showcase');
  return [...found.values()];
}

function isClassList(text: string): boolean {
  return text.split(' ').every(word => classes.has(word));
}

function matches(ending: string, pattern: RegExp): ReadonlySet<string> {
  return new Set(filesOf(ending).flatMap(file => readFileSync(file, 'utf8').match(pattern) ?? []));
}

function filesOf(ending: string): string[] {
  return readdirSync(farmFolder, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith(ending) && !file.endsWith('.test.ts'))
    .map(file => `${farmFolder}/${file.replaceAll('\\', '/')}`);
}

function rank(file: string): number {
  const place = firstFiles.findIndex(first => file.endsWith(first));
  return place < 0 ? firstFiles.length : place;
}
