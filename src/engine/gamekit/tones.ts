// Sounds that are made of short tones, where a game has no files for them.

export interface Tone {
  readonly frequency: number;
  /** Seconds. */
  readonly length?: number;
  readonly wave?: OscillatorType;
  /** Seconds from now. */
  readonly delay?: number;
  readonly peak?: number;
  /** The frequency that it slides to. */
  readonly slide?: number;
}

const rise = 0.012;
const silence = 0.0001;
const afterglow = 0.03;

/** Gives what plays tones until the signal ends them. All share one audio context, which the first one opens. */
export function openTones(signal: AbortSignal): (tone: Tone) => void {
  let context: AudioContext | undefined;
  signal.addEventListener('abort', () => context?.close().catch(() => {}), { once: true });
  return tone => {
    // What a delayed step plays would also sound from a page that the player has left for another.
    if (signal.aborted || document.hidden) return;
    try {
      context ??= new AudioContext();
      // A browser lets it begin only after a press; until then its clock stands still.
      if (context.state === 'suspended') context.resume().catch(() => {});
      playTone(context, tone);
    } catch {
      // A game without sound is still a game.
    }
  };
}

function playTone(context: AudioContext, tone: Tone): void {
  const { delay = 0, frequency, length = 0.14, peak = 0.18, slide, wave = 'sine' } = tone;
  const start = context.currentTime + delay;
  const oscillator = new OscillatorNode(context, { type: wave, frequency });
  const gain = new GainNode(context, { gain: silence });
  oscillator.frequency.setValueAtTime(frequency, start);
  if (slide) oscillator.frequency.exponentialRampToValueAtTime(slide, start + length);
  gain.gain.setValueAtTime(silence, start);
  gain.gain.exponentialRampToValueAtTime(peak, start + rise);
  gain.gain.exponentialRampToValueAtTime(0.001, start + length);
  oscillator.connect(gain).connect(context.destination);
  oscillator.start(start);
  oscillator.stop(start + length + afterglow);
}
