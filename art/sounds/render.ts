// Turns a sound into the samples of its file: as loud as its kind, without a click, and without a seam if it runs on.
import { levelled } from './loudness';
import { filter, type Sound, sampleRate, type Voice } from './synth';

/** Some players drop the first moment of a file that starts with a stroke: it is left silent. */
const leadSeconds = 0.004;
const fadeSeconds = 0.01;

/** A tune may begin so much before its first bar, if that is where least is heard. */
const pickupSeconds = 0.05;

export function render(sound: Sound): Float32Array {
  return levelled(sound.kind, sound.loops ? renderLoop(sound) : renderOnce(sound));
}

function renderOnce({ seconds, voice }: Sound): Float32Array {
  const length = Math.round(seconds * sampleRate);
  const lead = Math.round(leadSeconds * sampleRate);
  const sample = warmed(voice());
  const samples = new Float32Array(lead + length);
  for (let i = 0; i < length; i++) {
    const fadeOut = Math.min(1, (length - 1 - i) / sampleRate / fadeSeconds);
    samples[lead + i] = sample(i / sampleRate) * fadeOut;
  }
  return samples;
}

function renderLoop({ kind, seconds, voice }: Sound): Float32Array {
  const length = Math.round(seconds * sampleRate);
  const sample = warmed(voice());
  // The first lap only fills the filters and the room, so that the end runs into the start.
  for (let i = 0; i < length; i++) sample(i / sampleRate);
  const samples = Float32Array.from({ length }, (_, i) => sample((length + i) / sampleRate));
  return fromQuietestPoint(samples, kind === 'tune' ? length - pickupSeconds * sampleRate : 0);
}

/** Takes the edge off the highest tones. */
function warmed(voice: Voice): Voice {
  const soft = filter('low');
  return time => soft(voice(time), 6500);
}

/** Turns a loop so that its seam, where players may blur a few samples, lies where least is heard from `first` on. */
function fromQuietestPoint(samples: Float32Array, first: number): Float32Array {
  const reach = 24;
  const at = (i: number) => samples[(i + samples.length) % samples.length] ?? 0;
  let energy = 0;
  for (let i = first - reach; i < first + reach; i++) energy += at(i) ** 2;
  let least = energy;
  let start = first;
  for (let i = first + 1; i < samples.length; i++) {
    energy += at(i + reach - 1) ** 2 - at(i - 1 - reach) ** 2;
    if (energy < least) {
      least = energy;
      start = i;
    }
  }
  return samples.map((_, i) => at(start + i));
}
