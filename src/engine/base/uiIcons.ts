// The small pixel pictures of interfaces: frames for panels, buttons and counters, and icons. All games share them.
import { type FileTable, fileKey } from './assetTable';

/** By the path of the file. */
export const uiIcons: FileTable = import.meta.glob('/assets/ui/*.png', {
  query: '?inline',
  eager: true,
  import: 'default',
});

const gamePictures: FileTable = import.meta.glob('@game/assets/ui/*.png', {
  query: '?url',
  eager: true,
  import: 'default',
});

/** By the name of the file. The game's own pictures are among them, and lie over the shared ones. */
export const farmUiIcons: ReadonlyMap<string, string> = new Map(
  Object.entries({ ...uiIcons, ...gamePictures }).map(([path, url]) => [fileKey(path), url]),
);
