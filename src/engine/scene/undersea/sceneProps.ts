// Where the rocks, pillars, corals and boulders of a generated ground stand.
import { mulberry32, type RandomSource } from '../../base/chance';
import type { ScenePropDef, TerrainDef } from './sceneRecord';
import type { HeightAt } from './terrainHeight';

interface Scattered {
  readonly type: 'rock' | 'pillar' | 'coral';
  readonly count: 'rocks' | 'pillars' | 'corals';
  /** How far they keep from the edge. */
  readonly margin: number;
  readonly scale: readonly [low: number, high: number];
}

const scattered: readonly Scattered[] = [
  { type: 'rock', count: 'rocks', margin: 3, scale: [0.7, 2] },
  { type: 'pillar', count: 'pillars', margin: 6, scale: [0.8, 1.2] },
  { type: 'coral', count: 'corals', margin: 4, scale: [0.8, 1.3] },
];

const wallScale = [0.9, 1.3] as const;
const seeds = 1_000_000;

export function generateSceneProps(terrain: TerrainDef, heightAt: HeightAt): ScenePropDef[] {
  // One stream serves all props in turn, so one more rock changes the pillars, corals and boulders
  // that follow.
  const draw = mulberry32(terrain.seed * 3 + 11);
  const half = terrain.size / 2;
  const props: ScenePropDef[] = [];
  for (const { type, count, margin, scale } of scattered) {
    for (let i = 0; i < terrain[count]; i++) {
      // For a size of 60, rocks lie within 27 of the middle on either axis.
      const x = (2 * draw() - 1) * (half - margin);
      const z = (2 * draw() - 1) * (half - margin);
      props.push(place(type, x, heightAt(x, z) - 0.2, z, scale, draw));
    }
  }
  if (!terrain.walls) return props;
  // A size of 60 gives 20 boulders; on small grounds the least of 12 holds.
  const boulders = Math.max(12, Math.round(terrain.size / 3));
  for (let i = 0; i < boulders; i++) {
    // Even steps around the circle, each moved on by less than 0.15 radians.
    const angle = (2 * Math.PI * i) / boulders + 0.15 * draw();
    // For a size of 60 this is 34 to 37 from the middle.
    const radius = half + 4 + 3 * draw();
    const [x, z] = [radius * Math.cos(angle), radius * Math.sin(angle)];
    props.push(place('wall', x, heightAt(x, z) - 1, z, wallScale, draw));
  }
  return props;
}

/**
 * Takes three draws in a fixed order: turn, scale, seed. A scale of [0.7, 2] and a draw of 0.5
 * give 1.35. The seed is a whole number below a million, from which `buildPropGeometry` makes the
 * shape.
 */
function place(
  type: string,
  x: number,
  y: number,
  z: number,
  [low, high]: readonly [number, number],
  draw: RandomSource,
): ScenePropDef {
  return {
    type,
    pos: [rounded(x), rounded(y), rounded(z)],
    rotY: rounded(2 * Math.PI * draw()),
    scale: rounded(low + draw() * (high - low)),
    seed: Math.floor(seeds * draw()),
  };
}

function rounded(value: number): number {
  return Math.round(100 * value) / 100;
}
