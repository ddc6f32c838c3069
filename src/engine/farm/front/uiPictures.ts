// The pictures of the farm's page, as variables of its styles: `--ui-plaque-green` is the picture plaque_green.png.
import { type FileTable, fileKey } from '../../base/assetTable';

/** Neither taken from `uiIcons` nor asked for as they are there: what two modules share becomes one more download. */
const farmUiImages: FileTable = import.meta.glob(['/assets/ui/*.png', '@game/assets/ui/*.{png,jpg}'], {
  query: '?url',
  eager: true,
  import: 'default',
});

export function setPictureVariables(root: HTMLElement): void {
  for (const [path, url] of Object.entries(farmUiImages)) {
    root.style.setProperty(`--ui-${fileKey(path).replaceAll('_', '-')}`, `url("${url}")`);
  }
}
