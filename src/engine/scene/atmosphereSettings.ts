// What sets a level's mood: mist, haze and floating motes, and how the picture's colours are treated; with ready styles.
import { numberOf } from '../level/values';

/**
 * The order matters: the first twelve keys match the number columns of `EffectRow` by position. A
 * key put among them shifts every later value of each style. Those from `scanlines` on have no
 * column and come from the defaults or `styleExtras`.
 */
export const atmosphereKeys = [
  'mist',
  'haze',
  'motes',
  'vignette',
  'grain',
  'tilt',
  'bloom',
  'chroma',
  'contrast',
  'saturation',
  'warmth',
  'brightness',
  'scanlines',
  'letterbox',
  'outline',
  'water',
  'waterY',
] as const;

/**
 * Kept apart from the numbers because `layAtmosphere` checks their values in another way.
 */
export const atmosphereColorKeys = [
  'mistColor',
  'hazeColor',
  'moteColor',
  'vignetteColor',
  'outlineColor',
  'waterColor',
] as const;

export type AtmosphereKey = (typeof atmosphereKeys)[number];
export type AtmosphereColorKey = (typeof atmosphereColorKeys)[number];

/** Colours are six hexadecimal digits after a #. */
export type AtmosphereSettings = Record<AtmosphereKey, number> & Record<AtmosphereColorKey, string>;

/**
 * Both the styles and the custom settings start from here, so a change also reaches each style
 * that does not set the key itself. `lagoa`, for one, turns the water on but takes its height of
 * -6 from here.
 */
export const atmosphereDefaults: Readonly<AtmosphereSettings> = {
  mist: 0.35,
  haze: 0.5,
  motes: 30,
  vignette: 0.6,
  grain: 0.04,
  tilt: 0.35,
  bloom: 0.25,
  chroma: 0.15,
  contrast: 1.05,
  saturation: 1,
  warmth: 0,
  brightness: 1,
  scanlines: 0,
  letterbox: 0,
  outline: 0,
  water: 0,
  waterY: -6,
  mistColor: '#d8e4ff',
  hazeColor: '#9fb4d8',
  moteColor: '#fff2a8',
  vignetteColor: '#1a1030',
  outlineColor: '#ffffff',
  waterColor: '#2e94a8',
};

/**
 * After the two texts, the columns follow `atmosphereKeys`. All are plain numbers, so the type
 * checker can't notice two that are swapped.
 */
type EffectRow = readonly [
  name: string,
  label: string,
  mist: number,
  haze: number,
  motes: number,
  vignette: number,
  grain: number,
  tilt: number,
  bloom: number,
  chroma: number,
  contrast: number,
  saturation: number,
  warmth: number,
  brightness: number,
];

/** In the order in which the tuning key goes through them. */
const effectRows: readonly EffectRow[] = [
  ['chromaloo', 'Chromaloo', 0.05, 0, 21, 0, 0.02, 0, 0.3, 0.2, 0.92, 0.75, 0, 0.9],
  ['chromaloo_cinema', 'Chromaloo + cinema', 0.05, 0, 21, 0, 0.02, 0, 0.3, 0.2, 0.92, 0.75, 0, 0.9],
  ['misterio', 'Mistério', 0.55, 0.62, 40, 0.85, 0.05, 0.45, 0.3, 0.2, 1.08, 0.9, -0.1, 0.96],
  ['sonho', 'Sonho', 0.6, 0.55, 60, 0.6, 0.02, 0.65, 0.45, 0.1, 0.92, 1.05, 0.05, 0.98],
  ['cinema', 'Cinema', 0.25, 0.6, 12, 1, 0.07, 0.3, 0.3, 0.2, 1.18, 0.88, 0.12, 1],
  ['noite', 'Noite', 0.45, 0.8, 70, 1.2, 0.06, 0.35, 0.6, 0.15, 1.1, 0.72, -0.45, 0.72],
  ['retro', 'Retrô (TV)', 0.2, 0.4, 20, 0.9, 0.09, 0, 0.45, 0.75, 1.12, 1.2, 0, 1],
  ['diorama', 'Diorama (miniatura)', 0.15, 0.35, 10, 0.45, 0.02, 1, 0.2, 0, 1.12, 1.28, 0.05, 1.05],
  ['nevoa', 'Névoa densa', 0.95, 1, 18, 0.7, 0.04, 0.45, 0.35, 0.15, 0.95, 0.8, -0.1, 1],
  ['sol', 'Sol quente', 0.15, 0.45, 35, 0.5, 0.03, 0.3, 0.55, 0.1, 1.08, 1.15, 0.45, 1.08],
  ['lagoa', 'Lagoa (referência)', 0.3, 0.45, 64, 0.6, 0.025, 0.55, 0.4, 0.1, 1, 1.05, -0.12, 1.08],
  ['nenhum', 'Sem efeitos', 0, 0, 0, 0.25, 0, 0, 0, 0, 1, 1, 0, 1],
];

/** What sets a style apart beside the numbers that all of them have. */
const styleExtras: Readonly<Record<string, Partial<AtmosphereSettings>>> = {
  chromaloo: { mistColor: '#949699' },
  chromaloo_cinema: { mistColor: '#949699', letterbox: 0.12 },
  sonho: { mistColor: '#ffd8f0', hazeColor: '#e0c8f0', moteColor: '#ffffff', vignetteColor: '#3a1840' },
  cinema: { vignetteColor: '#000000', letterbox: 0.1 },
  noite: { mistColor: '#7a88c8', hazeColor: '#141c38', moteColor: '#c8ff80', vignetteColor: '#02020c' },
  retro: { vignetteColor: '#000000', scanlines: 0.55 },
  nevoa: { mistColor: '#eef2ff', hazeColor: '#c8d0e0', vignetteColor: '#202838' },
  sol: { mistColor: '#fff0c8', hazeColor: '#f0d8a8', moteColor: '#fff8d0', vignetteColor: '#402010' },
  lagoa: { mistColor: '#b8f0f4', hazeColor: '#2a8ba0', moteColor: '#d8ffff', vignetteColor: '#06303c', water: 1 },
  nenhum: { vignetteColor: '#000000' },
};

export interface AtmospherePreset {
  readonly name: string;
  /** Shown as it stands. */
  readonly label: string;
  readonly settings: Readonly<AtmosphereSettings>;
}

/**
 * For `retro`, the first number, 0.2, becomes `mist` and the twelfth, 1, becomes `brightness`. Its
 * extras then set `scanlines` to 0.55, while `letterbox` stays at the default 0.
 */
export const atmospherePresets: readonly AtmospherePreset[] = effectRows.map(([name, label, ...effects]) => {
  // A fresh copy for each style, or they would all write into the shared defaults.
  const settings = { ...atmosphereDefaults };
  for (const [i, value] of effects.entries()) {
    const key = atmosphereKeys[i];
    if (key) settings[key] = value;
  }
  // The extras come last and so win over the defaults. `misterio` has none, and spreading
  // undefined adds nothing.
  return { name, label, settings: { ...settings, ...styleExtras[name] } };
});

type Fields = Readonly<Record<string, unknown>>;

/** The base with every setting that the record names in a right shape. */
export function layAtmosphere(base: Readonly<AtmosphereSettings>, over: Fields): AtmosphereSettings {
  // The base may be a shared object such as the defaults, so the changes go into a copy.
  const settings = { ...base };
  // The value from the base is the fallback, so text or NaN in the record leaves it as it was.
  for (const key of atmosphereKeys) settings[key] = numberOf(over, key, settings[key]);
  for (const key of atmosphereColorKeys) {
    const color = over[key];
    // The whole text must match, in either case of letters: `#FFAA00` is taken, while `#fff` and
    // `url(x)` leave the base's colour.
    if (typeof color === 'string' && /^#[\da-f]{6}$/i.test(color)) settings[key] = color;
  }
  return settings;
}

/** The full settings of a component: those of the style that it names, or its own over the defaults. */
export function resolveAtmosphere(record: Fields): AtmosphereSettings {
  // Comparing names in the list, rather than looking up a key in an object, keeps inherited names
  // such as `constructor` from matching. A missing, unknown or `custom` name finds nothing.
  const preset = atmospherePresets.find(({ name }) => name === record.preset);
  // With a style found, the record's other fields are ignored. The copy lets a caller change the
  // result without altering the style for everyone else.
  return preset ? { ...preset.settings } : layAtmosphere(atmosphereDefaults, record);
}
