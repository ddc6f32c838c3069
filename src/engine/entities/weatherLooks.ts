// What a level's weather makes of its creatures' colours.
import { type HSL, SRGBColorSpace } from 'three';
import type { Recolor } from '../scene/voxels';

const looksByWeather: ReadonlyMap<string, string> = new Map([
  ['snow', 'snow'],
  ['rain', 'rain'],
  ['embers', 'fire'],
]);

/** Greys, black and white stay as they are below this saturation. */
const leastSaturation = 0.18;

const recolors: ReadonlyMap<string, Recolor> = new Map([
  ['snow', toned(({ s, l }) => [0.55, 0.5 * s, 0.5 + 0.45 * l])],
  ['rain', toned(({ s, l }) => [0.7, Math.min(1, 0.75 * s), 0.8 * l])],
  ['fire', toned(({ l }) => [0.015 + 0.11 * l, 1, Math.min(0.62, 1.05 * l)])],
]);

/** The look that a creature's definition names, or the one that fits the weather. */
export function weatherLook(skin: unknown, weather: string): string {
  if (typeof skin === 'string' && skin !== '' && skin !== 'auto') return skin;
  return looksByWeather.get(weather) ?? 'normal';
}

/** What a look does to each colour; nothing when it leaves them alone. */
export function weatherRecolor(look: string): Recolor | undefined {
  return recolors.get(look);
}

function toned(change: (tone: HSL) => [h: number, s: number, l: number]): Recolor {
  const tone: HSL = { h: 0, s: 0, l: 0 };
  return color => {
    color.getHSL(tone, SRGBColorSpace);
    if (tone.s >= leastSaturation) color.setHSL(...change(tone), SRGBColorSpace);
  };
}
