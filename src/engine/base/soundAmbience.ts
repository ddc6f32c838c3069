// The weather's sound: an endless loop of filtered noise, made in place of a file.

export interface Ambience {
  source: AudioBufferSourceNode;
  /** Only fades out: not every browser can tell how far the fade-in has come, to go on from there. */
  gain: GainNode;
}

interface AmbienceKind {
  filter: BiquadFilterType;
  frequency: number;
  gain: number;
  /** The noise is smoothed first, and then amplified by this. */
  smoothed: boolean;
  level: number;
  /** Chance of a crackle at each sample. */
  crackles: number;
}

const rain: AmbienceKind = { filter: 'highpass', frequency: 900, gain: 0.16, smoothed: false, level: 0.5, crackles: 0 };
const snow: AmbienceKind = { filter: 'lowpass', frequency: 500, gain: 0.12, smoothed: true, level: 6, crackles: 0 };
const embers: AmbienceKind = { ...snow, frequency: 900, crackles: 0.0006 };
const otherKind: AmbienceKind = { ...embers, crackles: 0 };
const ambienceKinds = new Map([
  ['rain', rain],
  ['snow', snow],
  ['embers', embers],
]);

const loopSeconds = 3;
const fadeInSeconds = 1.2;
const fadeOutSeconds = 0.6;

export function startAmbience(ctx: BaseAudioContext, output: AudioNode, name: string): Ambience {
  const kind = ambienceKinds.get(name) ?? otherKind;
  const source = ctx.createBufferSource();
  source.buffer = ctx.createBuffer(1, loopSeconds * ctx.sampleRate, ctx.sampleRate);
  source.loop = true;
  fillWithNoise(source.buffer.getChannelData(0), kind);
  const filter = ctx.createBiquadFilter();
  filter.type = kind.filter;
  filter.frequency.value = kind.frequency;
  const swell = ctx.createGain();
  swell.gain.setValueAtTime(0, ctx.currentTime);
  swell.gain.linearRampToValueAtTime(kind.gain, ctx.currentTime + fadeInSeconds);
  const gain = ctx.createGain();
  source.connect(filter).connect(swell).connect(gain).connect(output);
  source.start();
  return { source, gain };
}

export function fadeAmbience(ctx: BaseAudioContext, { source, gain }: Ambience): void {
  const now = ctx.currentTime;
  gain.gain.setValueAtTime(1, now);
  gain.gain.linearRampToValueAtTime(0, now + fadeOutSeconds);
  source.stop(now + fadeOutSeconds + 0.1);
}

function fillWithNoise(samples: Float32Array, { smoothed, level, crackles }: AmbienceKind): void {
  for (let i = 0; i < samples.length; i++) samples[i] = Math.random() * 2 - 1;
  let smooth = 0;
  const smoothing = (draw: number) => {
    smooth = 0.985 * smooth + 0.015 * draw;
    return smooth;
  };
  // Run in over the loop's end, so that its start follows on without a thump.
  for (const draw of samples.subarray(-1000)) smoothing(draw);
  samples.forEach((draw, i) => {
    const value = smoothed ? smoothing(draw) : draw;
    samples[i] = Math.random() < crackles ? (Math.random() - 0.5) * 3 : value * level;
  });
}
