// The small things that grow and lie on open ground: grass tufts, flowers and rocks.
import { DodecahedronGeometry, Mesh, type MeshToonMaterial } from 'three';
import { toonMaterial } from '../base/art';
import { renderTheme } from './renderTheme';
import type { VoxelBatch } from './voxels';

/** One voxel of a small plant. */
const cell = 1 / 16;
const blade = [0.6 * cell, cell, 0.6 * cell] as const;
const flowerGreen = { stem: '#3f9a35', leaf: '#62bf45', centre: '#ffe14d' };

/** Adds a few blades of grass that stand round the point. */
export function addTuft(batch: VoxelBatch, x: number, y: number, z: number, random: () => number): void {
  const [green = '#ffffff', tip = green] = renderTheme.decor.grass;
  const blades = 3 + Math.floor(4 * random());
  for (let i = 0; i < blades; i++) {
    const height = 1 + Math.floor(4 * random());
    const bladeX = x + 6 * cell * (random() - 0.5);
    const bladeZ = z + 6 * cell * (random() - 0.5);
    for (let k = 0; k < height; k++) {
      batch.add(bladeX, y + (k + 0.5) * cell, bladeZ, blade, k === height - 1 ? tip : green);
    }
  }
}

/** Adds a flower with one leaf that stands at the point. */
export function addFlower(batch: VoxelBatch, x: number, y: number, z: number, random: () => number): void {
  const { flowerColors } = renderTheme.decor;
  const height = 2 + Math.floor(3 * random());
  for (let k = 0; k < height; k++) batch.add(x, y + (k + 0.5) * cell, z, blade, flowerGreen.stem);
  batch.add(x + 0.8 * cell, y + 1.5 * cell, z, [cell, 0.5 * cell, 0.6 * cell], flowerGreen.leaf);
  const petals = flowerColors[Math.floor(random() * flowerColors.length)] ?? '#ffffff';
  batch.add(x, y + (height + 0.5) * cell, z, [2 * cell, cell, 2 * cell], petals);
  batch.add(x, y + (height + 1.3) * cell, z, [0.8 * cell, 0.6 * cell, 0.8 * cell], flowerGreen.centre);
}

/** What makes one stone differ from the next: its sides, of which the first is 1, and its turn about the vertical. */
export interface RockForm {
  readonly height: number;
  readonly depth: number;
  readonly turn: number;
}

export function rockForm(random: () => number): RockForm {
  return { height: 0.6 + 0.4 * random(), depth: 0.8 + 0.4 * random(), turn: Math.PI * random() };
}

/** A stone with flat faces, its middle on the origin. */
export function makeRock(random: () => number, size = 0.35): Mesh<DodecahedronGeometry, MeshToonMaterial> {
  const { height, depth, turn } = rockForm(random);
  const geometry = new DodecahedronGeometry(size);
  geometry.scale(1, height, depth);
  const rock = new Mesh(geometry, toonMaterial({ color: renderTheme.decor.rock }));
  rock.rotation.y = turn;
  rock.castShadow = rock.receiveShadow = true;
  return rock;
}
