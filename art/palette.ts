// The one palette of every picture and model: shadows turn towards violet, lights towards yellow.

export type Color = string;

/** Five tones of one colour. A picture mostly needs dark, mid and light; deep and shine are for accents. */
export interface Ramp {
  deep: Color;
  dark: Color;
  mid: Color;
  light: Color;
  shine: Color;
}

/** Deep plum: the outline of everything, in place of black. */
export const outlineColor: Color = '#241a2e';

/** In signs of a font: the colour of the text around them. */
export const textColor: Color = 'text';

const tones = {
  //        deep       dark       mid        light      shine
  grass: ['#2f6b48', '#4a9a3c', '#6cbf3f', '#92d650', '#c9ee7c'],
  lawn: ['#4a9a3c', '#5bad39', '#6cbf3f', '#7ccb49', '#9cdc5a'],
  soil: ['#7d5040', '#a06c42', '#b5824c', '#c69660', '#dcb47a'],
  leaf: ['#24524c', '#34794a', '#4fa045', '#7cc24e', '#b4e06a'],
  earth: ['#6a4038', '#8e5c3e', '#b5824c', '#d2a262', '#ecc88a'],
  wood: ['#4f2c34', '#7a4634', '#a8693c', '#d0924e', '#f0c27a'],
  sand: ['#a5744e', '#d0a05e', '#eecb82', '#fae3a6', '#fff4cc'],
  stone: ['#4a4260', '#716a86', '#9c97aa', '#c4c1c8', '#e8e6de'],
  brick: ['#5f2c40', '#8c4044', '#b85c48', '#d8805c', '#f0ac80'],
  coral: ['#8a2f5c', '#c24a68', '#ee7a78', '#ffa68e', '#ffd2b0'],
  snow: ['#8a93c8', '#b4c4ea', '#dbe9fa', '#f2f8ff', '#ffffff'],
  ash: ['#1e1822', '#2c2430', '#3f353c', '#584a4c', '#7a665e'],
  ember: ['#8a1f2c', '#d23c1e', '#ff7a1a', '#ffb347', '#ffe27a'],
  water: ['#2a4aa0', '#3a78d0', '#4fa6ea', '#86d0f4', '#d4f4fa'],
  cloud: ['#9a92bc', '#c4c8e6', '#e6ecf6', '#fbfaf4', '#ffffff'],
  red: ['#7a1f42', '#b52c40', '#e84a42', '#ff7e58', '#ffb98a'],
  orange: ['#8c3030', '#cc5524', '#f78a2c', '#ffb44c', '#ffde8c'],
  yellow: ['#a0552a', '#dc8c22', '#ffc62e', '#ffe05c', '#fff4a8'],
  green: ['#1c5a52', '#258a4a', '#40bf4e', '#7fe05a', '#ccf590'],
  blue: ['#2a2f86', '#3454c0', '#3f86ee', '#68b8fa', '#b4e8fc'],
  violet: ['#3f2468', '#643a9c', '#8f5ccc', '#bc8ae8', '#e6c4fa'],
  pink: ['#8a2a66', '#c44684', '#f272a6', '#ffa2bc', '#ffd6d2'],
  gold: ['#7c3f2a', '#b8702a', '#eba834', '#ffd75a', '#fff3a8'],
  steel: ['#3c3a58', '#5f6684', '#8e9cb4', '#c2d0d8', '#f0f6f0'],
  mouse: ['#5a4044', '#8c7068', '#bfa592', '#dcc8b2', '#f8ecda'],
  skin: ['#8a4a48', '#c47a58', '#eaa878', '#fbcb9a', '#ffe6c2'],
  plum: ['#241a2e', '#3a2a48', '#543e64', '#7a5f88', '#a78eae'],
} as const;

export type RampName = keyof typeof tones;

function toRamp([deep, dark, mid, light, shine]: readonly [Color, Color, Color, Color, Color]): Ramp {
  return { deep, dark, mid, light, shine };
}

export const palette = Object.fromEntries(Object.entries(tones).map(([name, row]) => [name, toRamp(row)])) as Record<
  RampName,
  Ramp
>;

/** For what is light all over: its main colour is the light tone, and has a lighter and a darker one beside it. */
export function lighter(ramp: Ramp): Ramp {
  return { ...ramp, dark: ramp.mid, mid: ramp.light, light: ramp.shine };
}
