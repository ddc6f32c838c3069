/*
 * Checks the sound manager in two ways. Most tests render it through an offline context and
 * measure how strong a frequency is in a stretch of the recording, so that volumes, fades and
 * silences become numbers. Those on unlocking use a live context and a real click, since browsers
 * hold audio back until the user acts. The last group decodes the engine's own sound files and
 * looks at their samples. The table of addresses and the stored volumes outlive a test, so both
 * are put back after each one.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { loadVolumeSettings, SoundManager, soundUrls, volumeStorageKey } from './sound';
import { engineSoundUrls } from './soundFiles';

const rate = 44_100;

afterEach(() => {
  vi.restoreAllMocks();
  localStorage.removeItem(volumeStorageKey);
  delete soundUrls.music_test;
});

/** A manager whose sound can be read instead of heard: each call is made at its second of the recording. */
async function record(
  seconds: number,
  calls: [at: number, call: (sound: SoundManager) => void | Promise<void>][],
  sound = new SoundManager(),
) {
  const ctx = new OfflineAudioContext(1, seconds * rate, rate);
  // The manager asks for a live context; the offline one has the nodes and the clock it needs
  // here, but is another type, hence the double cast.
  sound.open(ctx as unknown as AudioContext);
  sound.buffers.set('hum', steadyTone(ctx, 441));
  sound.buffers.set('whistle', steadyTone(ctx, 2205));
  for (const [at, call] of calls) {
    // A call at 0 is awaited before rendering starts, so what it begins is there from the first
    // samples. A later one stops the rendering at its second and resumes it when done. Awaiting
    // that here would hang, because the rendering that reaches the second only starts after this
    // loop.
    if (at === 0) await call(sound);
    else
      void ctx
        .suspend(at)
        .then(() => call(sound))
        .then(() => ctx.resume());
  }
  const samples = (await ctx.startRendering()).getChannelData(0);
  return { sound, level: (hertz: number, from: number, to: number) => toneLevel(samples, hertz, from, to), samples };
}

/**
 * One second of a whole number of waves: at 441 Hz a wave takes exactly 100 samples. The end
 * therefore meets the start without a jump when the buffer is looped.
 */
function steadyTone(ctx: BaseAudioContext, hertz: number): AudioBuffer {
  const buffer = ctx.createBuffer(1, rate, rate);
  buffer.getChannelData(0).forEach((_, i, samples) => {
    samples[i] = Math.sin((2 * Math.PI * hertz * i) / rate);
  });
  return buffer;
}

/** How strong one frequency is between two times: the height of its wave. */
function toneLevel(samples: Float32Array, hertz: number, from: number, to: number): number {
  // Compares the stretch with a sine and a cosine, so that the phase at which the tone starts does
  // not matter. A matching wave of height 0.3 averages 0.15 against its own sine, which the
  // doubling at the end brings back to 0.3; other frequencies nearly cancel out.
  const part = samples.subarray(from * rate, to * rate);
  let sine = 0;
  let cosine = 0;
  part.forEach((value, i) => {
    sine += value * Math.sin((2 * Math.PI * hertz * i) / rate);
    cosine += value * Math.cos((2 * Math.PI * hertz * i) / rate);
  });
  return (2 * Math.hypot(sine, cosine)) / part.length;
}

describe('recipes', () => {
  test('the checkpoint rises in three steps', async () => {
    const { level } = await record(0.5, [[0, sound => sound.play('checkpoint')]]);
    // The 523 Hz step must be there while 784 Hz is still missing, and be gone once that has come:
    // the steps follow each other and do not sound as a chord.
    expect(level(523, 0, 0.08)).toBeGreaterThan(0.02);
    expect(level(784, 0, 0.08)).toBeLessThan(0.003);
    expect(level(784, 0.18, 0.26)).toBeGreaterThan(0.02);
    expect(level(523, 0.25, 0.33)).toBeLessThan(0.003);
  });

  test('some follow the pitch, others do not', async () => {
    const crystal = await record(0.2, [[0, sound => sound.play('crystal', { pitch: 2 })]]);
    expect(crystal.level(1330, 0, 0.07)).toBeGreaterThan(0.02);
    const heart = await record(0.2, [[0, sound => sound.play('heart', { pitch: 2 })]]);
    // Pitch 2 would move this tone to 1040 Hz if the recipe followed it; it has to stay at 520.
    expect(heart.level(520, 0, 0.07)).toBeGreaterThan(0.01);
    expect(heart.level(1040, 0, 0.07)).toBeLessThan(0.003);
  });

  test('a name without a recipe is silent', async () => {
    // Plain objects inherit a member of this name, so a careless lookup in a table of recipes
    // would find a function here.
    const { samples } = await record(0.2, [[0, sound => sound.play('constructor')]]);
    expect(samples.every(value => value === 0)).toBe(true);
  });
});

describe('effects and loops', () => {
  test('a decoded sound plays in place of the recipe, at its pitch and volume', async () => {
    const { level } = await record(1, [[0, sound => sound.play('hum', { pitch: 2, vol: 0.4 })]]);
    // At pitch 2 the 441 Hz tone sounds at 882 and its second is over after half of one, hence the
    // silence from 0.6 on. The factor 0.55 is the master gain at full effects volume: 0.4 * 0.55 =
    // 0.22.
    expect(level(882, 0.1, 0.4)).toBeCloseTo(0.4 * 0.55, 2);
    expect(level(882, 0.6, 0.9)).toBeCloseTo(0, 2);
  });

  test('a loop runs on by itself, changes its sound, and fades out without a name', async () => {
    const { level } = await record(4, [
      [0, sound => sound.loop('tool', 'hum', { vol: 0.3 })],
      [2, sound => sound.loop('tool', 'whistle', { vol: 0.3, rate: 0.5 })],
      [3, sound => sound.loop('tool')],
    ]);
    // The buffer lasts one second, so a tone after 1.2 seconds shows that it goes round.
    expect(level(441, 1.2, 1.9)).toBeCloseTo(0.3 * 0.55, 2);
    expect(level(441, 2.3, 2.9)).toBeCloseTo(0, 2);
    // Half the rate turns 2205 Hz into 1102.5.
    expect(level(1102.5, 2.6, 2.9)).toBeCloseTo(0.3 * 0.55, 2);
    // Still audible just after the end, and gone a quarter of a second later: a fade, not a cut.
    expect(level(1102.5, 3.02, 3.05)).toBeGreaterThan(0.03);
    expect(level(1102.5, 3.25, 3.9)).toBeCloseTo(0, 3);
  });

  test('a loop ends with a mute, and begins again after it by itself', async () => {
    // The loop is asked for only once. That it sounds again after 2 seconds shows that the manager
    // remembers it through the mute.
    const { level } = await record(3, [
      [0, sound => sound.loop('tool', 'hum')],
      [1, sound => sound.setExternalMute('ad', true)],
      [2, sound => sound.setExternalMute('ad', false)],
    ]);
    expect(level(441, 1.1, 1.9)).toBe(0);
    expect(level(441, 2.4, 2.9)).toBeCloseTo(0.5 * 0.55, 2);
  });

  test('rain falls until it is cleared, and asking twice changes nothing', async () => {
    const ambiences: unknown[] = [];
    const rain = (sound: SoundManager) => {
      sound.ambience('rain');
      ambiences.push(sound.amb);
    };
    const { samples } = await record(4, [
      [0, rain],
      [1.5, rain],
      [2, sound => sound.ambience('')],
    ]);
    // The root mean square. It divides by the rate and not by the length, so it holds only for
    // stretches of one second, as all below are.
    const loudness = (from: number, to: number) =>
      Math.sqrt(samples.subarray(from * rate, to * rate).reduce((sum, value) => sum + value * value, 0) / rate);
    // The same object twice means that the second request did not restart the rain.
    expect(ambiences[0]).toBe(ambiences[1]);
    expect(loudness(1, 2)).toBeGreaterThan(0.01);
    expect(loudness(2, 3)).toBeGreaterThan(0.002);
    expect(loudness(2.7, 3.7)).toBe(0);
  });
});

describe('music and whole files', () => {
  const volume = 0.35;

  /** Begins what comes as a file, which holds one steady tone of a second. */
  async function begin(sound: SoundManager, call: () => void): Promise<void> {
    const { ctx } = sound;
    if (!ctx) throw new Error('no sound');
    // The address only has to be fetchable: its content is never decoded, because the decoder is
    // replaced on the next line.
    soundUrls.music_test = 'data:,';
    vi.spyOn(ctx, 'decodeAudioData').mockResolvedValue(steadyTone(ctx, 441));
    const start = vi.spyOn(AudioBufferSourceNode.prototype, 'start');
    call();
    // Fetching and decoding take real time, which the recording's clock does not count. Waiting
    // for the start keeps the rendering from running ahead of the tune.
    await vi.waitFor(() => expect(start).toHaveBeenCalled());
  }
  const beginMusic = (sound: SoundManager) => begin(sound, () => sound.playMusic('music_test'));

  test('a tune goes round without a gap, follows its volume and every mute, and ends', async () => {
    const { level } = await record(6, [
      [0, beginMusic],
      [2.5, sound => sound.setVolume({ music: 0.5, fx: 0 })],
      [3, sound => sound.setExternalMute('ad', true)],
      [4, sound => sound.setExternalMute('ad', false)],
      [5, sound => sound.playMusic('none')],
    ]);
    // This stretch crosses the file's end twice. A gap there would lower the level by more than
    // four decimals allow.
    expect(level(441, 0, 2.5)).toBeCloseTo(volume, 4);
    // The effects' volume is 0 by now, so the tune must not depend on it: 0.35 / 2 = 0.175.
    expect(level(441, 2.6, 2.9)).toBeCloseTo(volume / 2, 3);
    expect(level(441, 3.1, 3.9)).toBe(0);
    expect(level(441, 4.1, 4.9)).toBeCloseTo(volume / 2, 3);
    expect(level(441, 5.1, 5.9)).toBe(0);
  });

  test('the music goes down at once, stays for the deepest that lasts, and comes back slowly', async () => {
    const early = new SoundManager();
    // Asked for before there is a context, and it must still hold once the sound opens.
    early.duck('film');
    const { level } = await record(
      7,
      [
        [0, beginMusic],
        [1, sound => sound.duck('death', 1)],
        [1.5, sound => sound.duck('words', 0.2)],
        [4, sound => sound.duck('film', 0)],
        [6, sound => sound.duck('won')],
      ],
      early,
    );
    // The share of the full music volume that is left. The film takes it to 0.6 until it is ended
    // with 0 seconds; the death takes it to 0.4 from second 1 to 2, and the short words in between
    // do not lift it.
    const left = (from: number, to: number) => level(441, from, to) / volume;
    expect(left(0.5, 1)).toBeCloseTo(0.6, 2);
    expect(left(1.1, 1.2)).toBeCloseTo(0.4, 1);
    expect(left(1.3, 2)).toBeCloseTo(0.4, 2);
    // The way back up is slow: a tenth of a second after the death ends, the level is still nearer
    // to 0.4 than to 0.6.
    expect(left(2, 2.1)).toBeLessThan(0.5);
    // The film goes on below it.
    expect(left(3.2, 4)).toBeCloseTo(0.6, 2);
    expect(left(4, 4.1)).toBeLessThan(0.8);
    expect(left(5.5, 6)).toBeCloseTo(1, 2);
    expect(left(6.2, 7)).toBeCloseTo(0.4, 2);
  });

  test('a whole file plays once, at its own volume', async () => {
    const { level } = await record(2, [[0, sound => begin(sound, () => sound.playFile('music_test', 0.2))]]);
    // Exactly the 0.2 asked for, scaled neither by the 0.55 of the effects nor by the 0.35 of the
    // music.
    expect(level(441, 0, 1)).toBeCloseTo(0.2, 4);
    expect(level(441, 1.1, 2)).toBe(0);
  });

  test('a file that comes when the page is hidden is not heard', async () => {
    soundUrls.music_test = 'data:,';
    const { level } = await record(1, [
      [
        0,
        async sound => {
          // The helper for files cannot serve here: it waits for a start, and this file must never
          // have one.
          const decode = vi.spyOn(sound.ctx as AudioContext, 'decodeAudioData');
          decode.mockResolvedValue(steadyTone(sound.ctx as AudioContext, 441));
          sound.playFile('music_test');
          sound.setExternalMute('hidden', true);
          await vi.waitFor(() => expect(decode).toHaveBeenCalled());
          // Lifted before the rendering begins, so a silent recording means that the file was
          // dropped, not merely muted.
          sound.setExternalMute('hidden', false);
        },
      ],
    ]);
    expect(level(441, 0, 1)).toBe(0);
  });
});

describe('volumes and mutes', () => {
  test('the gains follow the volumes, the mute of the player and every other reason', async () => {
    const { sound } = await record(0.1, []);
    const master = () => sound.master?.gain.value;
    // Each call names one volume and must leave the other as it was.
    sound.setVolume({ music: 0.5 });
    sound.setVolume({ fx: 0.5 });
    expect(sound.vol).toEqual({ music: 0.5, fx: 0.5 });
    expect(loadVolumeSettings()).toEqual(sound.vol);
    expect(master()).toBeCloseTo(0.275);

    sound.setExternalMute('ad', true);
    sound.setExternalMute('hidden', true);
    // One reason ends while the other lasts. A single flag in place of separate reasons would turn
    // the sound on here.
    sound.setExternalMute('ad', false);
    expect([sound.quiet, master()]).toEqual([true, 0]);
    sound.setExternalMute('hidden', false);
    expect(sound.toggleMute()).toBe(true);
    expect(master()).toBe(0);
    expect(sound.toggleMute()).toBe(false);
    expect(master()).toBeCloseTo(0.275);
  });

  // Each volume falls back to 1 by itself when it is no number or out of range, so a bad one does
  // not spoil its neighbour. 1e999 is valid JSON but is read as Infinity.
  test.each([
    ['not json', 1, 1],
    ['null', 1, 1],
    ['[0.5]', 1, 1],
    ['{"music":0,"fx":"0.5"}', 0, 1],
    ['{"music":-1,"fx":0.5}', 1, 0.5],
    ['{"music":null,"fx":1e999}', 1, 1],
  ])('stored %s gives music %d and effects %d', (stored, music, fx) => {
    localStorage.setItem(volumeStorageKey, stored);
    expect(loadVolumeSettings()).toEqual({ music, fx });
  });
});

describe('after a real gesture', () => {
  // Any real file will do as a tune, as long as the browser can decode it.
  const music = engineSoundUrls['/assets/audio/bounce.ogg'] ?? '';

  async function press(sound: SoundManager, withFiles = true): Promise<void> {
    // The unlock has to run inside the handler of a real click, because events made by script do
    // not count as a user's gesture. The listener goes after one use, so a later press can pass
    // another value.
    window.addEventListener('pointerup', () => sound.unlock(withFiles), { once: true });
    await userEvent.click(document.body);
  }

  async function musicPlays(sound: SoundManager): Promise<void> {
    await vi.waitFor(() => expect([sound.music?.source?.loop, sound.ctx?.state]).toEqual([true, 'running']));
  }

  test('sounds and music asked for before start at the first unlock', async () => {
    const sound = new SoundManager();
    sound.play('jump');
    sound.playFile('bounce');
    sound.loop('tool', 'tool_drill');
    // Asking for sounds must not create a context; that waits for the gesture.
    expect([sound.fx('bounce'), sound.fx('thunder'), sound.ctx]).toEqual([true, false, undefined]);
    soundUrls.music_test = music;
    sound.playMusic('music_test');
    sound.ambience('snow');

    await press(sound);
    await vi.waitFor(() => expect(sound.buffers.size).toBe(Object.keys(engineSoundUrls).length));
    expect(sound.amb).toBeDefined();
    // Tunes are kept apart from the decoded effects.
    expect(sound.buffers.has('music_test')).toBe(false);
    expect([...sound.loops.keys()]).toEqual(['tool']);
    expect(sound.ctx?.state).toBe('running');
    await musicPlays(sound);
    const track = sound.music;

    // The tune that already plays keeps its track instead of starting over. So does a request for
    // a name without a file while music_game has the address of that same tune.
    sound.playMusic('music_test');
    soundUrls.music_game = music;
    sound.playMusic('music_without_file');
    expect(sound.music).toBe(track);
    delete soundUrls.music_game;
    sound.playMusic('');
    expect(sound.music).toBeUndefined();
    await sound.ctx?.close();
  });

  test("a module's sounds are found before all others, as long as it lives", async () => {
    const sound = new SoundManager();
    const file = fetch(music).then(response => response.arrayBuffer());
    // Asked for before its sound is known; it has to start once the module brings it.
    sound.loop('hall', 'own');
    sound.useModuleSounds(new Map([['own', file]]));
    sound.loop('field', 'tool_drill');
    await press(sound);
    await vi.waitFor(() => expect([...sound.loops.keys()].sort()).toEqual(['field', 'hall']));

    sound.useModuleSounds(new Map([['tool_drill', file]]));
    // A new set drops the old one and stops the running loops at once. The field's loop then comes
    // back with the module's file under the same name, known by its length of less than a second.
    expect([sound.has('own'), sound.loops.size]).toEqual([false, 0]);
    await vi.waitFor(() => expect(sound.loops.get('field')?.source.buffer?.duration).toBeLessThan(1));
    sound.useModuleSounds();
    // Without a module the engine's own buffer is back immediately, with no new decoding.
    expect(sound.loops.get('field')?.source.buffer).toBe(sound.buffers.get('tool_drill'));
    await sound.ctx?.close();
  });

  test('a tune that was lost on its way is fetched anew when it is next asked for', async () => {
    const sound = new SoundManager();
    soundUrls.music_test = music;
    // Unlocked without the engine's files, so that the failing fetch below concerns the tune
    // alone.
    await press(sound, false);
    const lost = vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('no network'));
    sound.playMusic('music_test');
    // The failed track must be forgotten, or the next request for the same name would count as
    // already playing.
    await vi.waitFor(() => expect(sound.music).toBeUndefined());
    lost.mockRestore();
    sound.playMusic('music_test');
    await musicPlays(sound);
    await sound.ctx?.close();
  });

  test('what the browser held back goes on with the next gesture', async () => {
    const sound = new SoundManager();
    soundUrls.music_test = music;
    await press(sound, false);
    // Stands in for a browser that suspends the context by itself.
    await sound.ctx?.suspend();
    sound.playMusic('music_test');
    await press(sound, false);
    await musicPlays(sound);
    await sound.ctx?.close();
  });

  test('without the files effects are synthesized; the first gesture that wants them brings them and the music', async () => {
    const sound = new SoundManager();
    const tone = vi.spyOn(sound, 'tone');
    soundUrls.music_test = music;
    sound.toggleMute();
    await press(sound, false);
    sound.toggleMute();
    sound.play('checkpoint');
    // One tone for each of the checkpoint's three steps, and nothing decoded.
    expect([tone.mock.calls.length, sound.buffers.size]).toEqual([3, 0]);

    sound.setExternalMute('hidden', true);
    await press(sound);
    sound.playMusic('music_test');
    await vi.waitFor(() => expect(sound.buffers.size).toBe(Object.keys(engineSoundUrls).length));
    await musicPlays(sound);
    // The tune runs on at gain 0 while the page is hidden, so lifting the mute only has to raise
    // the gain.
    expect(sound.musicGain?.gain.value).toBe(0);
    sound.setExternalMute('hidden', false);
    expect(sound.musicGain?.gain.value).toBeCloseTo(0.35);
    await sound.ctx?.close();
  });

  test('a silent manager stays without sound', async () => {
    const sound = new SoundManager();
    // Set before the gesture, as it is the unlock that would create the context.
    sound.silent = true;
    await press(sound);
    sound.play('jump');
    sound.ambience('rain');
    expect([sound.ctx, sound.amb]).toEqual([undefined, undefined]);
  });
});

describe('the sound files', () => {
  const files = Object.entries(engineSoundUrls);

  test('every effect and loop that the engine names without a recipe has one', () => {
    const effects = ['fx_tink', 'fx_snap', 'fx_click', 'fx_beep', 'fx_suction', 'amb_clinic'];
    const sea = ['sea_bubbles', 'sea_light', 'sea_monster_alert'];
    const tools = ['brush', 'scaler', 'drill', 'spray', 'polisher', 'resin', 'suction'].map(tool => `tool_${tool}`);
    // No manager here is ever unlocked, so the answer must come without loading anything.
    // Filtering, not asserting one by one, makes a failure list the missing names.
    expect([...effects, ...sea, ...tools].filter(name => !new SoundManager().has(name))).toEqual([]);
  });

  test.each(files)('%s is short, clean, and without a click', async (path, url) => {
    // Serves only to decode, so one sample of length is enough. Decoding resamples each file to
    // this context's rate.
    const ctx = new OfflineAudioContext(1, 1, 32_000);
    const sound = await ctx.decodeAudioData(await (await fetch(url)).arrayBuffer());
    const samples = sound.getChannelData(0);
    const loudest = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
    expect(loudest).toBeGreaterThan(0.1);
    expect(loudest).toBeLessThan(0.95);
    expect(sound.duration).toBeLessThan(7);

    // For the first sample, at(-1) gives the last one. The first jump is therefore the step from
    // the file's end back to its start, and the others are those within the sound.
    const jumps = samples.map((value, i) => Math.abs(value - (samples.at(i - 1) ?? 0)));
    const seam = jumps[0] ?? 1;
    const within = jumps.subarray(1).reduce((most, jump) => Math.max(most, jump), 0);
    // A loop's end runs into its start; any other sound begins and ends in silence.
    expect(seam).toBeLessThan(/\/(tool|amb)_/.test(path) ? within : 0.005);
  });
});
