// The pictures of a role-playing game: figures on sheets, icons of items and skills, and what its screens are made of.
import type { Texture } from 'three';
import type { PictureSet } from '../../base/art';
import { type FileTable, fileKey } from '../../base/assetTable';
import { escapeHtml } from '../../base/html';
import { emptyTable } from '../../base/records';
import { rpgSheetColumns, rpgSheetRows } from './tables';

const sheetFiles: FileTable = import.meta.glob('@game/assets/rpg/sheets/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});
const iconFiles: FileTable = import.meta.glob('@game/assets/rpg/icons/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});
const uiArtFiles: FileTable = import.meta.glob('@game/assets/rpg/ui/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});

/** All that has to be here when a level opens. */
export const rpgPictureFiles: FileTable = { ...sheetFiles, ...iconFiles, ...uiArtFiles };

/** Addresses by the files' names. Figures have their faces from the sheets. */
export const rpgSheetUrls = urlsByKey(sheetFiles);
export const rpgIconUrls = urlsByKey(iconFiles);
export const rpgUiArtUrls = urlsByKey(uiArtFiles);

function urlsByKey(files: FileTable): Readonly<Record<string, string>> {
  const urls = emptyTable<string>();
  for (const [path, url] of Object.entries(files)) urls[fileKey(path)] = url;
  return urls;
}

/** A figure's face: the first cell of its sheet. Empty for a figure without one. */
export function faceHtml(sheet: string, size = 48): string {
  const url = rpgSheetUrls[sheet];
  const width = size * rpgSheetColumns;
  const picture = url ? `;background:url('${escapeHtml(url)}') 0 0 / ${width}px ${size * rpgSheetRows}px` : '';
  return `<span class="rpg-face" style="display:inline-block;width:${size}px;height:${size}px${picture}"></span>`;
}

export function rpgIconHtml(icon: string, extraClass = ''): string {
  const classes = escapeHtml(`rpg-ic ${extraClass}`.trim());
  const url = rpgIconUrls[icon];
  if (!url) return `<span class="${classes}">?</span>`;
  return `<img class="${classes}" src="${escapeHtml(url)}" alt="" draggable="false">`;
}

/** The sheet as a texture that all its figures share; the first sheet for a figure without one, and nothing without any. */
export function rpgSheetTexture(pictures: PictureSet, sheet: string): Texture | undefined {
  const known = [sheet, ...Object.keys(rpgSheetUrls)].find(key => pictures.has(key));
  return known ? pictures.texture(known) : undefined;
}
