// The app's sounds, all made of short tones.
import type { Tone } from '../gamekit/tones';
import type { AnimalCalcGame } from './game';

/** Without the app's own sounds the engine's music is silent, too. */
export function followMute({ el, host, save }: AnimalCalcGame): void {
  host.mute(!el.hidden && !save.sound);
}

export function tone(game: AnimalCalcGame, sound: Tone): void {
  if (game.save.sound) game.play(sound);
}

/** The frequency of a note, counted in semitones from the C above middle C. */
function note(semitone: number): number {
  return 523.25 * 2 ** (semitone / 12);
}

/** A right answer. */
export function sfxOk(game: AnimalCalcGame): void {
  for (const [k, semitone] of [0, 4, 7, 12].entries()) {
    tone(game, { frequency: note(semitone), length: 0.2, wave: 'triangle', delay: 0.075 * k });
  }
  tone(game, { frequency: note(19), length: 0.34, delay: 0.3, peak: 0.1 });
  tone(game, { frequency: note(24), length: 0.4, delay: 0.34, peak: 0.05 });
}

/** The next tier. */
export function sfxUp(game: AnimalCalcGame): void {
  for (const [k, semitone] of [0, 4, 7, 12, 16, 19, 24].entries()) {
    tone(game, { frequency: note(semitone), length: 0.2, wave: 'triangle', delay: 0.55 + 0.07 * k, peak: 0.15 });
  }
  for (const semitone of [12, 19, 24]) tone(game, { frequency: note(semitone), length: 0.5, delay: 1.1, peak: 0.07 });
}

/** A wrong answer. */
export function sfxBad(game: AnimalCalcGame): void {
  tone(game, { frequency: 360, length: 0.3, peak: 0.17, slide: 140 });
  tone(game, { frequency: 240, length: 0.22, wave: 'triangle', delay: 0.06, peak: 0.07, slide: 100 });
}

/** One more animal counted. */
export function sfxTick(game: AnimalCalcGame, k: number): void {
  const scale = [0, 2, 4, 7, 9];
  const semitone = (scale[k % scale.length] ?? 0) + 12 * Math.min(2, Math.floor(k / scale.length)) - 5;
  tone(game, { frequency: note(semitone), wave: 'triangle', peak: 0.15 });
  tone(game, { frequency: note(semitone + 12), length: 0.1, peak: 0.05 });
}

/** Two bubbles became one. */
export function sfxPop(game: AnimalCalcGame): void {
  tone(game, { frequency: 1100, length: 0.13, peak: 0.2, slide: 280 });
  tone(game, { frequency: 1700, length: 0.09, wave: 'triangle', delay: 0.03, peak: 0.1, slide: 700 });
  tone(game, { frequency: note(16), length: 0.2, delay: 0.1, peak: 0.08 });
}

/** A thing was chosen; each number has its own note. */
export function sfxSelect(game: AnimalCalcGame, value: number): void {
  const semitone = (2 * value) % 12;
  tone(game, { frequency: note(semitone - 3), length: 0.12, peak: 0.16, slide: note(semitone + 9) });
}

/** A digit of the calculator. */
export function sfxKey(game: AnimalCalcGame, digit: number): void {
  const semitone = [0, 2, 4, 5, 7, 9, 11, 12, 14, 16][digit] ?? 0;
  tone(game, { frequency: note(semitone - 5), length: 0.09, wave: 'triangle', peak: 0.14 });
}

/** An operation of the calculator. */
export function sfxOp(game: AnimalCalcGame): void {
  tone(game, { frequency: note(-12), length: 0.08, wave: 'square', peak: 0.06 });
  tone(game, { frequency: note(0), length: 0.12, wave: 'triangle', delay: 0.05, peak: 0.12, slide: note(7) });
}

/** A star of the result, from 0. */
export function sfxStar(game: AnimalCalcGame, k: number): void {
  tone(game, { frequency: note(12 + 4 * k), length: 0.35, delay: 0.28 * k, peak: 0.14 });
  tone(game, { frequency: note(24 + 4 * k), length: 0.3, delay: 0.28 * k + 0.03, peak: 0.05 });
}
