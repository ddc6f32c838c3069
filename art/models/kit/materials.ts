// The named materials: the game gives them another colour, house by house. All models share these starting colours.

import { type Color, palette } from '../../palette';

export const materialColors: Readonly<Record<string, Color>> = {
  wood: palette.earth.light,
  stone: '#f0e2c8',
  roof: palette.red.mid,
  roofLight: palette.red.light,
  roofRed: palette.red.mid,
  roofRedLight: palette.red.light,
};

/** Materials with some light of their own, so that a warm colour stays warm where all light is blue. */
export const ownLights: Readonly<Record<string, Color>> = {
  rosy: '#8e2c40',
  golden: '#80501c',
  azure: '#1c4c80',
};
