// Builds the models, checks them against the table of keys, and writes them with their contact sheets.

import { writeFile } from './files';
import { writeAtlas } from './models/atlas';
import { modelsOf } from './models/index';
import { comingModelKeys, farolFolders, farolModelKeys, farolModels, modelKeys } from './models/keys';
import type { Model } from './models/kit/figure';
import { writeGlb } from './models/kit/glb';
import { modelSheet } from './models/sheet';
import { encodePng } from './png';

export const largestFile = 12 * 1024;
export const largestSet = 2.6 * 1024 * 1024;
const portraitSize = 150;

export interface ModelOptions {
  /** A family, or texts in keys, with commas between them. */
  only?: string;
  sheet?: boolean;
  zoom?: number;
}

export async function makeModels({ only = '', sheet = false, zoom = 1 }: ModelOptions): Promise<void> {
  // Without `only` this is a single empty text, which every key includes, so all models are
  // chosen. A comma left at the end has the same effect.
  const wanted = only.split(',');
  let [count, bytes] = [0, 0];
  // Coming families are there for their sheets: filesOf gives no path for a family that is in
  // neither game's table.
  for (const [family, keys] of [...modelKeys, ...farolModelKeys, ...(sheet ? comingModelKeys : [])]) {
    const chosenKeys = keys.filter(key => wanted.some(text => key.includes(text) || text === family));
    if (chosenKeys.length === 0) continue;
    const files = filesOf(family);
    // The family is checked against all its keys, even when only a few of them are chosen.
    const models = (await loadFamily(family, keys)).filter(({ key }) => chosenKeys.includes(key));
    for (const model of models) {
      const file = writeGlb(model.build(), model.atlas);
      if (file.length > largestFile) console.warn(`${model.key} has ${file.length} bytes, more than ${largestFile}`);
      for (const path of files(model.key)) writeFile(path, file);
      count++;
      // Counted once for each model, even when its file goes to both games.
      bytes += file.length;
    }
    if (!sheet || models.length === 0) continue;
    const path = `.cache/sheets/${family}.png`;
    writeFile(path, encodePng(modelSheet(models, Math.round(portraitSize * zoom))));
    console.log(path);
  }
  // The machines' picture belongs to no single model. It is written on a full run or for the
  // family's exact name, not for a part of a key.
  if (wanted.some(text => text === '' || text === 'vehicles')) writeAtlas();
  if (bytes > largestSet) console.warn(`all models together have ${bytes} bytes, more than ${largestSet}`);
  console.log(`${count} models made, ${Math.round(bytes / 1024)} KB`);
}

/** Where a family's models go: to the game that has it, and those that the second game borrows to that one, too. */
function filesOf(family: string): (key: string) => string[] {
  const inFarol = (key: string): string => `games/farol/assets/${farolFolders.get(family) ?? 'models'}/${key}.glb`;
  // Asked first, so a family in this table goes to the second game alone.
  if (farolModelKeys.has(family)) return key => [inFarol(key)];
  if (!modelKeys.has(family)) return () => [];
  return key => {
    // The second game may have the model under another key, and that key names the file there.
    const borrowed = farolModels.get(key);
    return [`games/pomarel/assets/models/${key}.glb`, ...(borrowed ? [inFarol(borrowed)] : [])];
  };
}

async function loadFamily(family: string, keys: readonly string[]): Promise<readonly Model[]> {
  const models = await modelsOf(family);
  const missing = new Set(keys);
  // `delete` gives false for a key that is not in the table and also for one already taken out, so
  // both stop the run. Keys left over afterwards are only reported.
  for (const { key } of models) if (!missing.delete(key)) throw new Error(`${family}: no such model, or twice: ${key}`);
  if (missing.size > 0) console.warn(`${family}: not made yet: ${[...missing].join(' ')}`);
  return models;
}
