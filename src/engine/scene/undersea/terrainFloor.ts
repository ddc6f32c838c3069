// The hills as a net of uneven triangles, coloured by their height.
import { type BufferGeometry, Vector3 } from 'three';
import { mulberry32 } from '../../base/chance';
import { type PaletteCell, PaletteMeshBuilder } from './paletteMeshBuilder';
import type { TerrainDef } from './sceneRecord';
import type { HeightAt } from './terrainHeight';

/** How far the net reaches beyond the part in which one plays. */
const margin = 10;
const cellSide = 2.2;
/** Parts of a cell by which the corners stand off their places. */
const jitter = 0.6;

/** Each colour up to its part of the height. */
const heights: readonly (readonly [part: number, cell: PaletteCell])[] = [
  [0.28, 'deep'],
  [0.5, 'mid'],
  [0.72, 'light'],
];

export function buildTerrainFloor({ height, seed, size }: TerrainDef, heightAt: HeightAt): BufferGeometry {
  const draw = mulberry32(seed);
  const edge = size / 2 + margin;
  const count = Math.max(1, Math.round((2 * edge) / cellSide));
  const side = (2 * edge) / count;
  const offset = (index: number): number => (index > 0 && index < count ? (draw() - 0.5) * side * jitter : 0);
  const columns = Array.from({ length: count + 1 }, (_, i) =>
    Array.from({ length: count + 1 }, (_, j) => {
      const x = i * side - edge + offset(i);
      const z = j * side - edge + offset(j);
      return new Vector3(x, heightAt(x, z), z);
    }),
  );

  const builder = new PaletteMeshBuilder();
  const low = Math.max(0.5, height);
  const add = (a: Vector3, b: Vector3, c: Vector3): void => {
    const part = ((a.y + b.y + c.y) / 3 + low) / (3 * low);
    builder.tri(a, b, c, heights.find(([most]) => part < most)?.[1] ?? 'peak');
  };
  for (let i = 0; i < count; i++) {
    for (let j = 0; j < count; j++) {
      const [a, c] = [columns[i]?.[j], columns[i]?.[j + 1]];
      const [b, d] = [columns[i + 1]?.[j], columns[i + 1]?.[j + 1]];
      if (!a || !b || !c || !d) continue;
      if ((i + j) % 2 === 1) {
        add(a, c, b);
        add(b, c, d);
      } else {
        add(a, c, d);
        add(a, d, b);
      }
    }
  }
  return builder.geometry();
}
