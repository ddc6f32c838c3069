// Reckons with light, and turns it into what a screen shows, as the farm's renderer does.

import type { Color } from '../../palette';

/** Red, green and blue from 0 to 1, in linear light. */
export type Light = readonly [red: number, green: number, blue: number];

const exposure = 1.25;

export function toLight(color: Color): Light {
  const part = (from: number): number => {
    const value = Number.parseInt(color.slice(from, from + 2), 16) / 255;
    return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
  };
  return [part(1), part(3), part(5)];
}

/** What a file says of one part of a light. */
export function toByte(light: number): number {
  return Math.round(screen(light) * 255);
}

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
