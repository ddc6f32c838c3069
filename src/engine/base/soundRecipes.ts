// How the built-in effects are synthesized where no sound file is loaded.

/** One tone: its frequency glides from `from` to `to` hertz. Times in seconds. */
interface ToneStep {
  kind: 'tone';
  from: number;
  to: number;
  duration: number;
  wave: OscillatorType;
  peak: number;
  delay: number;
}

/** One burst of noise below the cutoff frequency. */
interface NoiseStep {
  kind: 'noise';
  duration: number;
  gain: number;
  cutoff: number;
  delay: number;
}

interface SoundRecipe {
  steps: readonly (ToneStep | NoiseStep)[];
  /** The frequencies follow the pitch that is asked for. */
  pitched: boolean;
}

const soundRecipes: ReadonlyMap<string, SoundRecipe> = new Map([
  pitched('jump', tone(300, 620, 0.14, 'square', 0.12)),
  fixed('land', noise(0.08, 0.25, 500)),
  pitched('crystal', ...[1, 1.25, 1.5, 2].map((up, i) => tone(660 * up, 700 * up, 0.3, 'triangle', 0.18, i * 0.08))),
  fixed('hurt', tone(420, 120, 0.25, 'sawtooth', 0.2), noise(0.15, 0.3, 900)),
  fixed('death', tone(500, 60, 0.9, 'sawtooth', 0.22), noise(0.5, 0.45, 700), tone(250, 40, 1.2, 'square', 0.12, 0.2)),
  fixed('heart', tone(520, 520, 0.1, 'triangle', 0.2), tone(780, 780, 0.18, 'triangle', 0.2, 0.09)),
  fixed('bounce', tone(180, 900, 0.25, 'sine', 0.3)),
  fixed('dash', noise(0.3, 0.3, 2500), tone(200, 800, 0.25, 'sawtooth', 0.1)),
  pitched('toggle', tone(440, 880, 0.12, 'triangle', 0.2), tone(660, 1320, 0.18, 'sine', 0.12, 0.05)),
  pitched('untoggle', tone(700, 300, 0.15, 'triangle', 0.15)),
  fixed('deny', tone(160, 140, 0.12, 'square', 0.15), tone(130, 110, 0.14, 'square', 0.15, 0.1)),
  fixed('rotate', noise(0.4, 0.18, 1800)),
  fixed('lever', tone(200, 150, 0.08, 'square', 0.2), noise(0.2, 0.2, 600, 0.05)),
  fixed('checkpoint', ...[523, 659, 784].map((hertz, i) => tone(hertz, hertz, 0.2, 'triangle', 0.18, i * 0.09))),
  fixed(
    'portal',
    ...[392, 523, 659, 784, 1046].map((hertz, i) => tone(hertz, hertz * 1.01, 0.35, 'sine', 0.2, i * 0.1)),
  ),
  fixed('ui_move', tone(600, 600, 0.05, 'square', 0.08)),
  fixed('ui_select', tone(500, 1000, 0.12, 'square', 0.12)),
  fixed('thunder', noise(1.6, 0.55, 220), noise(0.5, 0.35, 900, 0.05)),
]);

/** The effects that a level may name. Thunder comes with the weather only. */
export const soundEffectNames: readonly string[] = [...soundRecipes.keys()].filter(name => name !== 'thunder');

/** What plays for a sound of the fights that has no file. */
const standIns = new Map([
  ['strike', 'dash'],
  ['struck', 'land'],
  ['shot', 'dash'],
  ['spit', 'dash'],
  ['burst', 'land'],
]);

export function recipeOf(name: string): SoundRecipe | undefined {
  return soundRecipes.get(standIns.get(name) ?? name);
}

function fixed(name: string, ...steps: (ToneStep | NoiseStep)[]): [string, SoundRecipe] {
  return [name, { steps, pitched: false }];
}

function pitched(name: string, ...steps: (ToneStep | NoiseStep)[]): [string, SoundRecipe] {
  return [name, { steps, pitched: true }];
}

function tone(from: number, to: number, duration: number, wave: OscillatorType, peak: number, delay = 0): ToneStep {
  return { kind: 'tone', from, to, duration, wave, peak, delay };
}

function noise(duration: number, gain: number, cutoff: number, delay = 0): NoiseStep {
  return { kind: 'noise', duration, gain, cutoff, delay };
}
