// The pictures of the courts and of what is played with.
import { RepeatWrapping, type Texture } from 'three';
import type { PictureSet } from '../../base/art';
import { type FileTable, fileKey } from '../../base/assetTable';
import { emptyTable } from '../../base/records';

const courtFiles: FileTable = import.meta.glob('@game/assets/sports/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});
const athleteFiles: FileTable = import.meta.glob('@game/assets/athletes/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});

/** All that has to be here when a level opens. */
export const sportsPictureFiles: FileTable = { ...courtFiles, ...athleteFiles };

/** Addresses by the files' names, for the page. */
export const sportsPictureUrls: Readonly<Record<string, string>> = (() => {
  const urls = emptyTable<string>();
  for (const [path, url] of Object.entries(courtFiles)) urls[fileKey(path)] = url;
  return urls;
})();

/**
 * The picture as a texture of the caller's own, which may show a part of it; repeated where that is given. Nothing for one
 * that the game lacks.
 */
export function sportsTexture(
  pictures: PictureSet,
  key: string,
  repeat?: readonly [x: number, y: number],
): Texture | undefined {
  if (!pictures.has(key)) return undefined;
  const texture = pictures.texture(key).clone();
  if (!repeat) return texture;
  texture.wrapS = RepeatWrapping;
  texture.wrapT = RepeatWrapping;
  texture.repeat.set(...repeat);
  return texture;
}
