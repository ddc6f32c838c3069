// Draws the pictures, checks them against the table of sizes, and writes them with their contact sheets.

import { Canvas } from './canvas';
import { writeFile } from './files';
import { pictures } from './pictures/index';
import type { Picture } from './pictures/picture';
import { pictureSizes } from './pictures/sizes';
import { encodePng } from './png';
import { contactSheet } from './sheet';

export interface DrawOptions {
  /**
   * Part of a folder's or a key's name; left empty, it chooses every picture.
   */
  only?: string;
  sheet?: boolean;
  zoom?: number;
}

export function drawPictures({ only = '', sheet = false, zoom }: DrawOptions): void {
  const chosen = pictures.filter(({ folder, key }) => folder.includes(only) || key.includes(only));
  // Checked before anything is drawn, so a wrong size or name stops the run while the old files
  // are still untouched.
  const missing = checkPictures(chosen);
  // With `only` set, all that was not chosen would count as missing, so the warning is kept for
  // full runs.
  if (!only && missing.length > 0) console.warn(`not drawn yet: ${missing.join(' ')}`);
  // Everything is drawn before the first file is written: if one drawing throws, no picture has
  // been replaced.
  const drawn = chosen.map(picture => {
    const canvas = new Canvas(picture.width, picture.height);
    picture.draw(canvas);
    return { picture, canvas };
  });
  for (const { picture, canvas } of drawn) writeFile(fileOf(picture), encodePng(canvas));
  console.log(`${drawn.length} pictures drawn`);
  if (!sheet) return;
  // The set names each folder once, so each gets a single sheet with all its drawn pictures.
  for (const folder of new Set(chosen.map(picture => picture.folder))) {
    const path = `.cache/sheets/${folder}.png`;
    const ofFolder = drawn.filter(({ picture }) => picture.folder === folder);
    writeFile(path, encodePng(contactSheet(ofFolder, zoom)));
    console.log(path);
  }
}

/** Every picture must be a known one of the exact size, drawn once; gives the keys that nobody drew. */
function checkPictures(chosen: readonly Picture[]): string[] {
  // A fresh set of the known names, so that striking them off leaves the table itself alone.
  const missing = new Set(pictureSizes.keys());
  for (const { folder, key, width, height } of chosen) {
    const name = `${folder}/${key}`;
    const size = pictureSizes.get(name);
    if (!size) throw new Error(`no such picture: ${name}`);
    // `delete` answers false when the name has been struck off already. Unknown names were caught
    // above, so here it can only mean a second picture of the same name.
    if (!missing.delete(name)) throw new Error(`drawn twice: ${name}`);
    if (size.width !== width || size.height !== height) {
      throw new Error(`${name} must be ${size.width} x ${size.height}, not ${width} x ${height}`);
    }
  }
  return [...missing];
}

/** Where the folders go that stand outside assets/pixel, of which the engine loads everything. */
const homes: ReadonlyMap<string, string> = new Map([
  ['farmPage', 'games/pomarel/assets/page'],
  ['farolPage', 'games/farol/assets/page'],
  ['ui', 'assets/ui'],
  ['animals', 'games/farol/assets/animals'],
  ['school', 'games/farol/assets/ui'],
  ['sheets', 'games/farol/assets/sheets'],
  ['recife', 'games/farol/assets/pixel/recife'],
  ['vila', 'games/farol/assets/pixel/vila'],
  ['forja', 'games/farol/assets/pixel/forja'],
  ['filme', 'games/farol/assets/pixel/filme'],
  ['tabuleiros', 'games/farol/assets/pixel/tabuleiros'],
  ['quimbal', 'games/farol/assets/pixel/quimbal'],
  ['quimbalIcons', 'games/farol/assets/rpg/icons'],
  ['quimbalScreens', 'games/farol/assets/rpg/ui'],
  ['esportes', 'games/farol/assets/sports'],
  ['plataforma', 'games/farol/assets/platformer'],
  ['resgate', 'games/farol/assets/rescue'],
  ['queijaria', 'games/farol/assets/strike'],
]);

/**
 * A folder without a home of its own goes to assets/pixel under its own name. One with a home
 * loses its name: key `a` in `ui` becomes assets/ui/a.png.
 */
function fileOf({ folder, key }: Picture): string {
  return `${homes.get(folder) ?? `assets/pixel/${folder}`}/${key}.png`;
}
