// The last step of the farm's sound: all of it louder, and held back where much comes at once.

const limits = { threshold: -20, knee: 6, ratio: 12, attack: 0.001, release: 0.15 } as const;

/** The limiter makes louder, too: what is no business of its own leaves with 12 dB more than it came with. */
const boost = 1.3;

/** Gives what the sound is to be connected to. */
export function openOutput(ctx: BaseAudioContext): AudioNode {
  const input = ctx.createGain();
  input.gain.value = boost;
  const limiter = ctx.createDynamicsCompressor();
  limiter.threshold.value = limits.threshold;
  limiter.knee.value = limits.knee;
  limiter.ratio.value = limits.ratio;
  limiter.attack.value = limits.attack;
  limiter.release.value = limits.release;
  input.connect(limiter).connect(ctx.destination);
  return input;
}
