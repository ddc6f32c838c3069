// How high an undersea ground is.
import type { TerrainDef } from './sceneRecord';
import { makeValueNoise } from './valueNoise';

export type HeightAt = (x: number, z: number) => number;

/** Away from where the noise mirrors itself. */
const noiseOrigin = 50;
/** Of the hills' height: how much the ground rises to its edge. */
const rim = 1.2;

export function terrainHeightFunction({ height, scale, seed, size, type }: TerrainDef): HeightAt {
  const noise = makeValueNoise(seed * 7 + 3);
  return (x, z) => {
    const hills = (noise(x * scale + noiseOrigin, z * scale + noiseOrigin) - 0.5) * 2 * height;
    if (type !== 'procedural') return hills;
    const outwards = Math.min(1, Math.hypot(x, z) / (size / 2));
    return hills + outwards ** 2 * height * rim;
  };
}
