// Gathers flat triangles, each in one colour of the palette picture.
import { BufferGeometry, Float32BufferAttribute, type Vector3 } from 'three';

/** Column and row of each colour on the picture, which has eight of either. */
const cells = {
  deep: [3, 6],
  mid: [2, 6],
  light: [1, 6],
  peak: [0, 6],
  rock: [2, 7],
  rockDark: [3, 1],
  coral: [5, 4],
  coralDark: [7, 4],
} as const;

export type PaletteCell = keyof typeof cells;

export const paletteSide = 8;

export class PaletteMeshBuilder {
  private readonly positions: number[] = [];
  private readonly uvs: number[] = [];

  tri(a: Vector3, b: Vector3, c: Vector3, cell: PaletteCell): void {
    const [column, row] = cells[cell];
    for (const { x, y, z } of [a, b, c]) {
      this.positions.push(x, y, z);
      this.uvs.push((column + 0.5) / paletteSide, (row + 0.5) / paletteSide);
    }
  }

  geometry(): BufferGeometry {
    const geometry = new BufferGeometry();
    geometry.setAttribute('position', new Float32BufferAttribute(this.positions, 3));
    geometry.setAttribute('uv', new Float32BufferAttribute(this.uvs, 2));
    geometry.computeVertexNormals();
    return geometry;
  }
}
