// Floors of the sports: one calm tone each, dark enough for white lines and light enough for whoever runs there.

import type { Color } from '../palette';
import { tilingNoise } from '../shading';
import { type Picture, tileSize, tilesOf } from './picture';

const tile = tilesOf('tabuleiros');

function floor(key: string, light: Color, mid: Color): Picture {
  const worn = tilingNoise(9, tileSize, 4);
  return tile(key, canvas => canvas.fill((x, y) => (worn(x, y) > 0.68 ? light : mid)));
}

export const pictures: readonly Picture[] = [
  floor('quadra_areia', '#cda67b', '#c69f74'),
  floor('quadra_cimento', '#9f9aab', '#9994a5'),
  floor('quadra_gelo', '#9ccbe6', '#94c4e1'),
  floor('quadra_patio', '#7f94b8', '#788db2'),
  floor('quadra_saibro', '#c37a58', '#bd7352'),
];
