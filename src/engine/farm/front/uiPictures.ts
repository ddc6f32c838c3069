// The pictures of the farm's page, as variables of its styles: `--ui-plaque-green` is the picture plaque_green.png.
import { fileKey } from '../../base/assetTable';

const farmUiImages: Readonly<Record<string, string>> = import.meta.glob('@game/assets/ui/*.{png,jpg}', {
  query: '?url',
  eager: true,
  import: 'default',
});

export function setPictureVariables(root: HTMLElement): void {
  for (const [path, url] of Object.entries(farmUiImages)) {
    root.style.setProperty(`--ui-${fileKey(path).replaceAll('_', '-')}`, `url("${url}")`);
  }
}
