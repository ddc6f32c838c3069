/*
 * Checks when effects, music and holds let a sound through, without any real audio. The sound code
 * builds its voices on a fake context, which tests reach by `FakeAudio.last`: they move its clock
 * by hand and read how many voices were started.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showToast } from '../front/messages';
import { farmPlayer } from './player';
import { audioPrefs, cycleSound, holdSound, playSound, playSoundNear, startAudio } from './sound';
import { musicStep } from './soundTables';

vi.mock('../front/hud', () => ({ byId: () => null }));
vi.mock('../front/messages', () => ({ showToast: vi.fn() }));

/** Counts the voices that are started; its clock is the test's. */
class FakeAudio {
  static last: FakeAudio;
  currentTime = 1;
  sampleRate = 8;
  state = 'running';
  destination = {};
  started = 0;

  constructor() {
    FakeAudio.last = this;
  }

  createGain = () => this.node();
  createDynamicsCompressor = () => this.node();
  createBiquadFilter = () => this.node();
  createOscillator = () => this.node();
  createBufferSource = () => this.node();
  createBuffer = () => ({ getChannelData: () => new Float32Array(8) });
  suspend = async () => this.turn('suspended');
  resume = async () => this.turn('running');

  /**
   * Runs before `suspend` or `resume` returns its promise, so a test may read `state` without
   * awaiting.
   */
  private turn(state: string): void {
    this.state = state;
  }

  /**
   * One shape stands in for every kind of node. `connect` returns its target, as the real one
   * does, so that calls can be chained.
   */
  private node(): object {
    const ramp = { value: 0, setValueAtTime() {}, exponentialRampToValueAtTime() {} };
    const start = () => this.started++;
    const limits = { threshold: ramp, knee: ramp, ratio: ramp, attack: ramp, release: ramp };
    const sound = { gain: ramp, frequency: ramp, Q: ramp, start, stop() {} };
    return { context: this, ...limits, ...sound, connect: (to: object) => to };
  }
}

vi.stubGlobal('AudioContext', FakeAudio);

// Timers are faked before `startAudio`, so that nothing timed starts voices in the midst of a
// count. The clock leaps ten seconds to get clear of gaps left by the test before, and the count
// is cleared last.
beforeEach(() => {
  farmPlayer.o.position.set(10, 0, 0);
  vi.useFakeTimers();
  Object.assign(audioPrefs, { sfx: true, music: true });
  startAudio();
  FakeAudio.last.currentTime += 10;
  FakeAudio.last.started = 0;
});

test('an effect waits for its gap, and others do not', () => {
  const heard = (play: () => void): number => {
    const before = FakeAudio.last.started;
    play();
    return FakeAudio.last.started - before;
  };
  expect(heard(() => playSound('coin'))).toBe(2);
  // 0.03 seconds after the first coin is too soon, 0.06 is not; the hammer between them has a gap
  // of its own.
  FakeAudio.last.currentTime += 0.03;
  expect(heard(() => playSound('coin'))).toBe(0);
  expect(heard(() => playSound('hammer'))).toBe(6);
  FakeAudio.last.currentTime += 0.03;
  expect(heard(() => playSound('coin'))).toBe(2);
  // The player stands at x = 10: from 24 it is 14 away and silent, from 22 it is 12 and heard.
  expect(heard(() => playSoundNear('pop', 24, 0))).toBe(0);
  expect(heard(() => playSoundNear('pop', 22, 0))).toBe(1);
  audioPrefs.sfx = false;
  expect(heard(() => playSound('moo'))).toBe(0);
});

test('sound returns when neither an ad nor the platform holds it', () => {
  holdSound('ad', true);
  holdSound('platform', true);
  holdSound('ad', false);
  // Starting anew must not get round the hold that the platform still has.
  startAudio();
  expect(FakeAudio.last.state).toBe('suspended');
  holdSound('platform', false);
  expect(FakeAudio.last.state).toBe('running');
});

test.each([
  [true, true, '🔉 Só efeitos', { sfx: true, music: false }],
  [true, false, '🔇 Mudo', { sfx: false, music: false }],
  [false, false, '🔊 Som e música ligados', { sfx: true, music: true }],
  [false, true, '🔊 Som e música ligados', { sfx: true, music: true }],
])('the sound button from effects %s, music %s', (sfx, music, text, next) => {
  Object.assign(audioPrefs, { sfx, music });
  cycleSound();
  expect(audioPrefs).toEqual(next);
  expect(showToast).toHaveBeenLastCalledWith(text);
});

test('the music: each bass note four times by day, a pulse while a horde is there', () => {
  // A fixed `luck` takes the place of chance: at 0.9 the day has its bass alone, at 0.5 a 587
  // joins in. The bass is still 196 at step 12, changes to 165 at 16, and begins again at 64.
  const frequencies = (tune: 'day' | 'horde', steps: number[], luck: number) =>
    steps.map(step => musicStep(tune, step, () => luck).map(note => note.frequency));
  expect(frequencies('day', [0, 1, 12, 16, 60, 64], 0.9)).toEqual([[196], [], [196], [165], [147], [196]]);
  expect(frequencies('day', [0, 1], 0.5)).toEqual([[196, 587], [587]]);
  expect(frequencies('horde', [0, 1, 4, 7, 8], 0)).toEqual([[98], [], [92], [466], [98]]);
});
