// How much light from one side reaches a place between things.

import { Raster } from './raster';
import { cross, dot, unit, type Vec3 } from './shape';
import type { Triangle } from './solid';

/** From 0 in the shade to 1 in the open; between them near an edge. */
export type Openness = (place: Vec3, normal: Vec3) => number;

export interface ShadowOptions {
  /** How many points the shadow's grid has each way. */
  size: number;
  /** How far the soft edge reaches out, in units of the scene; without it as far as one point of the grid. */
  soft?: number;
}

export function shadowOf(triangles: readonly Triangle[], towardsLight: Vec3, { size, soft }: ShadowOptions): Openness {
  const side = unit(Math.abs(towardsLight[1]) > 0.99 ? [1, 0, 0] : cross(towardsLight, [0, 1, 0]));
  const up = cross(side, towardsLight);
  let [left, low] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  let [right, high] = [Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const { corners } of triangles) {
    for (const { at } of corners) {
      const [x, y] = [dot(at, side), dot(at, up)];
      [left, right, low, high] = [Math.min(left, x), Math.max(right, x), Math.min(low, y), Math.max(high, y)];
    }
  }
  const grain = size / (Math.max(right - left, high - low) || 1);
  const onGrid = ({ at }: { at: Vec3 }): Vec3 => [
    (dot(at, side) - left) * grain,
    (dot(at, up) - low) * grain,
    dot(at, towardsLight),
  ];
  const raster = new Raster(size, size);
  for (const { corners } of triangles) raster.draw([onGrid(corners[0]), onGrid(corners[1]), onGrid(corners[2])], 0);
  const { nearness } = raster;
  const margin = 2.5 / grain;
  const steps = soft ? 2 : 1;
  const step = soft ? (soft * grain) / steps : 0.8;
  const count = (steps * 2 + 1) ** 2;
  return (place, normal) => {
    const x = (dot(place, side) + dot(normal, side) * margin - left) * grain;
    const y = (dot(place, up) + dot(normal, up) * margin - low) * grain;
    const height = dot(place, towardsLight) + margin;
    let hidden = 0;
    for (let dy = -steps; dy <= steps; dy++) {
      const row = Math.floor(y + dy * step);
      if (row < 0 || row >= size) continue;
      for (let dx = -steps; dx <= steps; dx++) {
        const column = Math.floor(x + dx * step);
        if (column >= 0 && column < size && (nearness[row * size + column] as number) > height) hidden++;
      }
    }
    return 1 - hidden / count;
  };
}
