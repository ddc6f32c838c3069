/*
 * Renders the effects through the real sound code into a buffer and measures how loud they come
 * out. The stubbed context hands itself over as `recording` once `startAudio` builds it, so that
 * call goes before the first `playAt`; the suspensions must be booked before `startRendering` sets
 * the clock going.
 */
import { expect, test, vi } from 'vitest';
import { loudestMoment } from '../../../../art/sounds/loudness';
import { audioPrefs, playSound, startAudio } from './sound';
import { type FarmSound, farmEffects } from './soundTables';

const rate = 32_000;
const names = Object.keys(farmEffects) as FarmSound[];
/** Each effect has a second of its own, and then all come together for another two. */
const crowded = names.length + 1;

/** Records in place of a loudspeaker. */
let recording: OfflineAudioContext;

vi.stubGlobal(
  'AudioContext',
  class extends OfflineAudioContext {
    constructor() {
      super(1, (crowded + 2) * rate, rate);
      recording = this;
    }
  },
);

test('every effect can be heard, none startles, and nothing clips where all come at once', async () => {
  audioPrefs.music = false;
  startAudio();
  const playAt = (second: number, chosen: readonly FarmSound[]): void => {
    recording.suspend(second).then(() => {
      for (const name of chosen) playSound(name);
      recording.resume();
    });
  };
  for (const [i, name] of names.entries()) playAt(i + 1, [name]);
  // Twenty-two rounds, 0.07 seconds apart; the last half second is left for the sounds to die
  // away.
  for (let second = crowded; second < crowded + 1.5; second += 0.07) playAt(second, names);
  const samples = (await recording.startRendering()).getChannelData(0);

  const loudness = names.map(
    (name, i) => [name, loudestMoment(samples.slice((i + 1) * rate, (i + 2) * rate))] as const,
  );
  // Put as a negation so that a NaN level fails too; the list names each offender with its level.
  expect(loudness.filter(([, level]) => !(level > -34 && level < -17))).toEqual([]);
  const crowd = samples.slice(crowded * rate);
  expect(loudestMoment(crowd)).toBeLessThan(-14);
  expect(crowd.reduce((most, value) => Math.max(most, Math.abs(value)), 0)).toBeLessThan(0.9);
});
