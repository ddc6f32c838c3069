// How the light of the farm changes with the hours: a table of looks, and what lies between two of them.
import { Color } from 'three';

export interface SkyLook {
  /** The far end of the land, and the air before it. */
  readonly air: Color;
  /** The sun; at night the moon. */
  readonly sun: Color;
  /** What falls on things from above and from the ground. */
  readonly above: Color;
  readonly below: Color;
  /** What the shade leaves of the ground's colours. */
  readonly shade: Color;
  /** How strong the sun is, and the light from all sides. */
  sunLight: number;
  skyLight: number;
  /** How much of the air's colour lies over what is near. */
  haze: number;
}

type Row = readonly [
  hour: number,
  air: string,
  sun: string,
  sunLight: number,
  above: string,
  below: string,
  skyLight: number,
  shade: string,
  haze: number,
];

// biome-ignore format: a table
const rows: readonly Row[] = [
  [0,    '#2d4fc8', '#c4d2ff', 3.2, '#9fa8ff', '#5e54b8', 2.8, '#8a8ad0', 0.24],
  [4,    '#2d4fc8', '#c4d2ff', 3.2, '#9fa8ff', '#5e54b8', 2.8, '#8a8ad0', 0.24],
  [5.2,  '#d88fae', '#ffcab0', 3.2, '#c0b0f8', '#807090', 2.5, '#8a74b8', 0.14],
  [6.5,  '#ffd9a8', '#ffdca4', 3.1, '#dcdaff', '#8a9060', 1.6, '#8c7cb4', 0.04],
  [9,    '#f6e6c0', '#fff0d0', 3.1, '#e4e8ff', '#93a468', 1.7, '#8f86b8', 0],
  [15.5, '#f6e6c0', '#fff0d0', 3.1, '#e4e8ff', '#93a468', 1.7, '#8f86b8', 0],
  [17.5, '#ffcf96', '#ffcb80', 3.7, '#d6ccf8', '#98946c', 2,   '#86709f', 0.04],
  [18.8, '#f09a90', '#ffbf96', 3.5, '#bcaaf8', '#806890', 2.6, '#7d68a8', 0.16],
  [20,   '#2d4fc8', '#c4d2ff', 3.2, '#9fa8ff', '#5e54b8', 2.8, '#8a8ad0', 0.24],
  [24,   '#2d4fc8', '#c4d2ff', 3.2, '#9fa8ff', '#5e54b8', 2.8, '#8a8ad0', 0.24],
];

const colours = ['air', 'sun', 'above', 'below', 'shade'] as const;
const amounts = ['sunLight', 'skyLight', 'haze'] as const;

const looks = rows.map(([hour, ...look]) => ({ hour, look: lookOf(look) }));

/** The heaviest rain by day. */
const rainLook = lookOf(['#8fa6b4', '#c4d4e0', 1.3, '#bccce0', '#6a8a80', 1.9, '#9aa4bc', 0.1]);
/** It never hides the hour altogether. */
const rainPart = 0.75;

export function newLook(): SkyLook {
  return lookOf(['#000000', '#000000', 0, '#000000', '#000000', 0, '#000000', 0]);
}

/** Writes the look of an hour into the target, under rain from 0 to 1. `night`: rain is not seen in the dark. */
export function lookAt(hour: number, rain: number, night: number, target: SkyLook): void {
  const next = Math.max(
    1,
    looks.findIndex(other => other.hour > hour),
  );
  const [before, after] = [looks[next - 1], looks[next]];
  if (!before || !after) return;
  mix(target, before.look, after.look, (hour - before.hour) / (after.hour - before.hour));
  mix(target, target, rainLook, rainPart * rain * (1 - night));
}

export function mix(target: SkyLook, from: SkyLook, to: SkyLook, part: number): void {
  for (const colour of colours) {
    target[colour].lerpColors(from[colour], to[colour], part);
  }
  for (const amount of amounts) {
    target[amount] = from[amount] + (to[amount] - from[amount]) * part;
  }
}

function lookOf([air, sun, sunLight, above, below, skyLight, shade, haze]: Row extends readonly [number, ...infer Rest]
  ? Readonly<Rest>
  : never): SkyLook {
  return {
    air: new Color(air),
    sun: new Color(sun),
    above: new Color(above),
    below: new Color(below),
    // It is mixed with colours as they are seen.
    shade: new Color().setStyle(shade, 'srgb-linear'),
    sunLight,
    skyLight,
    haze,
  };
}
