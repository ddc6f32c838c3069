// Draws the large pictures that games load, and with --sheet shows all of them.

import { writeFile } from '../files';
import { encodePng } from '../png';
import { example } from './example';
import { drawPage, type Page } from './page';

const pages: readonly Page[] = [example];

export function drawPages({ only = '', sheet = false }: { only?: string; sheet?: boolean }): void {
  const chosen = pages.filter(({ key, folder }) => key.includes(only) && (sheet || folder));
  for (const page of chosen) {
    const file = encodePng(drawPage(page));
    if (page.folder) writeFile(`${page.folder}/${page.key}.png`, file);
    if (!sheet) continue;
    const path = `.cache/sheets/pages/${page.key}.png`;
    writeFile(path, file);
    console.log(path);
  }
  console.log(`${chosen.length} large pictures drawn`);
}
