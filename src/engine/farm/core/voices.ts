// How one voice of a sound is played: a tone, or noise through a filter.
import type { Noise, Tone, Voice } from './soundTables';

const silence = 0.0001;
const lowestFrequency = 30;

/** A second of it, made when it is first heard. */
let noise: AudioBuffer | undefined;

/** Plays one voice; `start` is the time of the whole sound on the context's clock, `lift` makes it stronger. */
export function playVoice(voice: Voice, start: number, output: GainNode, lift = 1): void {
  if (voice.kind === 'tone') playTone(voice, start + voice.at, output, lift);
  else playNoise(voice, start + voice.at, output, lift);
}

function makeNoise(ctx: BaseAudioContext): AudioBuffer {
  const buffer = ctx.createBuffer(1, ctx.sampleRate, ctx.sampleRate);
  const samples = buffer.getChannelData(0);
  for (let i = 0; i < samples.length; i++) samples[i] = Math.random() * 2 - 1;
  return buffer;
}

function playTone(tone: Tone, start: number, output: GainNode, lift: number): void {
  const { frequency, duration, wave, peak, glide } = tone;
  const end = start + duration;
  const oscillator = output.context.createOscillator();
  const gain = output.context.createGain();
  oscillator.type = wave;
  oscillator.frequency.setValueAtTime(frequency, start);
  if (glide) oscillator.frequency.exponentialRampToValueAtTime(Math.max(lowestFrequency, frequency * glide), end);
  gain.gain.setValueAtTime(silence, start);
  gain.gain.exponentialRampToValueAtTime(peak * lift, start + 0.01);
  gain.gain.exponentialRampToValueAtTime(silence, end);
  oscillator.connect(gain).connect(output);
  oscillator.start(start);
  oscillator.stop(end + 0.03);
}

function playNoise(voice: Noise, start: number, output: GainNode, lift: number): void {
  const { duration, peak, cutoff, q, filter: type } = voice;
  noise ??= makeNoise(output.context);
  const end = start + duration;
  const source = output.context.createBufferSource();
  const filter = output.context.createBiquadFilter();
  const gain = output.context.createGain();
  source.buffer = noise;
  filter.type = type;
  filter.frequency.value = cutoff;
  filter.Q.value = q;
  gain.gain.setValueAtTime(peak * lift, start);
  gain.gain.exponentialRampToValueAtTime(silence, end);
  source.connect(filter).connect(gain).connect(output);
  source.start(start, Math.random() * 0.5);
  source.stop(end + 0.03);
}
