// Reckons with light, and turns it into what a screen shows, as the farm's renderer does.

import type { Color } from '../../palette';
import { type Light, toLight } from './solid';

const exposure = 1.25;

/** Filmic tones: what is very bright turns pale instead of flat. */
export function toned([r, g, b]: Light): Light {
  const gain = exposure / 0.6;
  const [x, y, z] = [r * gain, g * gain, b * gain];
  const [fr, fg, fb] = [
    film(0.59719 * x + 0.35458 * y + 0.04823 * z),
    film(0.076 * x + 0.90834 * y + 0.01566 * z),
    film(0.0284 * x + 0.13383 * y + 0.83777 * z),
  ];
  return [
    screen(1.60475 * fr - 0.53108 * fg - 0.07367 * fb),
    screen(-0.10208 * fr + 1.10813 * fg - 0.00605 * fb),
    screen(-0.00327 * fr - 0.07276 * fg + 1.07602 * fb),
  ];
}

function film(v: number): number {
  return (v * (v + 0.0245786) - 0.000090537) / (v * (0.983729 * v + 0.432951) + 0.238081);
}

function screen(light: number): number {
  const value = Math.min(1, Math.max(0, light));
  return value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055;
}

/** The light that the tones turn into this very colour: for skies, which are painted and not lit. */
export function lightShownAs(color: Color): Light {
  const wanted = toLight(color);
  let light = wanted;
  for (let round = 0; round < 60; round++) {
    const shown = toned(light);
    const nearer = (i: 0 | 1 | 2): number =>
      Math.min(4, light[i] * ((wanted[i] + 0.002) / (((shown[i] + 0.055) / 1.055) ** 2.4 + 0.002)) ** 0.7);
    light = [nearer(0), nearer(1), nearer(2)];
  }
  return light;
}

export function add(a: Light, b: Light): Light {
  return [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
}

export function mix(a: Light, b: Light, part: number): Light {
  return [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part, a[2] + (b[2] - a[2]) * part];
}

export function multiply(a: Light, b: Light): Light {
  return [a[0] * b[0], a[1] * b[1], a[2] * b[2]];
}

export function scaled(light: Light, by: number): Light {
  return [light[0] * by, light[1] * by, light[2] * by];
}
