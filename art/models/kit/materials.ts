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
