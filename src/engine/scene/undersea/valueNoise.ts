// Smooth chance over a plane, of which hills are made.
import { mulberry32, type RandomSource } from '../../base/chance';
import { lerp } from '../../base/common';

const cells = 256;
const lastCell = cells - 1;

/** The sum of its waves, each half as long and as high as the one before: 0 to 0.9375 for four of them. */
export type Noise = (x: number, z: number, octaves?: number) => number;

export function makeValueNoise(seed: number): Noise {
  const draw = mulberry32(seed);
  const values = Float32Array.from({ length: cells }, draw);
  const order = shuffle(
    Array.from({ length: cells }, (_, i) => i),
    draw,
  );
  const valueAt = (i: number, j: number): number =>
    values[order[((order[i & lastCell] ?? 0) + j) & lastCell] ?? 0] ?? 0;

  const smooth = (x: number, z: number): number => {
    const [i, j] = [Math.floor(x), Math.floor(z)];
    const across = ease(x - i);
    const near = lerp(valueAt(i, j), valueAt(i + 1, j), across);
    const far = lerp(valueAt(i, j + 1), valueAt(i + 1, j + 1), across);
    return lerp(near, far, ease(z - j));
  };

  return (x, z, octaves = 4) => {
    let sum = 0;
    for (let octave = 0; octave < octaves; octave++)
      sum += smooth(x * 2 ** octave, z * 2 ** octave) / 2 ** (octave + 1);
    return sum;
  };
}

function ease(part: number): number {
  return part * part * (3 - 2 * part);
}

/**
 * Sorts by merging, where a draw says which one comes first. Browsers sort each in their own way, so with theirs one
 * seed would give many grounds.
 */
function shuffle(list: readonly number[], draw: RandomSource): number[] {
  if (list.length < 2) return [...list];
  const middle = list.length >> 1;
  const [left, right] = [shuffle(list.slice(0, middle), draw), shuffle(list.slice(middle), draw)];
  const merged: number[] = [];
  let [i, j] = [0, 0];
  while (i < left.length && j < right.length) merged.push((draw() < 0.5 ? left[i++] : right[j++]) ?? 0);
  return [...merged, ...left.slice(i), ...right.slice(j)];
}
