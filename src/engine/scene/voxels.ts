// Things made of little coloured boxes: a collector that turns them into one mesh, and the trees built with it.
import {
  BoxGeometry,
  BufferAttribute,
  BufferGeometry,
  Color,
  type ColorRepresentation,
  InstancedMesh,
  type Material,
  Matrix4,
  Mesh,
  type MeshToonMaterial,
} from 'three';
import { artPixels, toonMaterial } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import { markShared } from '../base/shared';
import { renderTheme } from './renderTheme';

export type BoxSize = number | readonly [x: number, y: number, z: number];

interface Voxel {
  readonly x: number;
  readonly y: number;
  readonly z: number;
  readonly size: readonly [x: number, y: number, z: number];
  readonly color: Color;
}

/** The one box that all instanced voxels draw. */
export const unitCubeGeometry = markShared(new BoxGeometry(1, 1, 1));

let plainToon: MeshToonMaterial | undefined;

/** The one white toon material: voxels bring their colours with them. */
export function sharedToonMaterial(): MeshToonMaterial {
  plainToon ??= markShared(toonMaterial({ color: '#ffffff' }));
  return plainToon;
}

/** How many quarters of a box a batch may reach, for places to stay apart as one number. */
const gridRange = 2 ** 17;

interface Face {
  readonly axis: 0 | 1 | 2;
  readonly side: 1 | -1;
  /** From one box's place to that of the next on this side. */
  readonly step: number;
  /** Corners in half sizes, counter-clockwise from outside. */
  readonly corners: readonly number[];
}

const faces: readonly Face[] = [
  { axis: 0, side: 1, step: 4 * gridRange ** 2, corners: [1, -1, 1, 1, -1, -1, 1, 1, -1, 1, 1, 1] },
  { axis: 0, side: -1, step: -4 * gridRange ** 2, corners: [-1, -1, -1, -1, -1, 1, -1, 1, 1, -1, 1, -1] },
  { axis: 1, side: 1, step: 4 * gridRange, corners: [-1, 1, 1, 1, 1, 1, 1, 1, -1, -1, 1, -1] },
  { axis: 1, side: -1, step: -4 * gridRange, corners: [-1, -1, -1, 1, -1, -1, 1, -1, 1, -1, -1, 1] },
  { axis: 2, side: 1, step: 4, corners: [-1, -1, 1, 1, -1, 1, 1, 1, 1, -1, 1, 1] },
  { axis: 2, side: -1, step: -4, corners: [1, -1, -1, -1, -1, -1, -1, 1, -1, 1, 1, -1] },
];
const twoTriangles = [0, 1, 2, 0, 2, 3];

export class VoxelBatch {
  private readonly voxels: Voxel[] = [];
  /** Colours read from text once: thousands of boxes share a few. */
  private readonly colors = new Map<string | number, Color>();

  get count(): number {
    return this.voxels.length;
  }

  /** Adds a box by its centre. */
  add(x: number, y: number, z: number, size: BoxSize, color: ColorRepresentation): void {
    const sides = typeof size === 'number' ? ([size, size, size] as const) : size;
    this.voxels.push({ x, y, z, size: sides, color: this.read(color) });
  }

  /** One instanced mesh, one instance a box. */
  build(material: Material = sharedToonMaterial(), shadows = true): InstancedMesh {
    const mesh = new InstancedMesh(unitCubeGeometry, material, this.count);
    const place = new Matrix4();
    this.voxels.forEach((voxel, i) => {
      mesh.setMatrixAt(i, place.makeScale(...voxel.size).setPosition(voxel.x, voxel.y, voxel.z));
      mesh.setColorAt(i, voxel.color);
    });
    mesh.castShadow = mesh.receiveShadow = shadows;
    return mesh;
  }

  /** One merged mesh without the faces that touch an equal box: far fewer triangles for solid shapes. */
  buildCulled(material: Material = sharedToonMaterial(), shadows = true): Mesh {
    const seen = this.outerFaces();
    const positions = new Float32Array(seen.length * 12);
    const normals = new Float32Array(seen.length * 12);
    const colors = new Float32Array(seen.length * 12);
    const indices = new Uint32Array(seen.length * 6);
    seen.forEach(({ voxel, face }, number) => {
      const { r, g, b } = voxel.color;
      for (let corner = 0; corner < 12; corner += 3) {
        const at = 12 * number + corner;
        positions[at] = voxel.x + ((face.corners[corner] ?? 0) * voxel.size[0]) / 2;
        positions[at + 1] = voxel.y + ((face.corners[corner + 1] ?? 0) * voxel.size[1]) / 2;
        positions[at + 2] = voxel.z + ((face.corners[corner + 2] ?? 0) * voxel.size[2]) / 2;
        normals[at + face.axis] = face.side;
        colors[at] = r;
        colors[at + 1] = g;
        colors[at + 2] = b;
      }
      for (let i = 0; i < 6; i++) indices[6 * number + i] = 4 * number + (twoTriangles[i] ?? 0);
    });
    const geometry = new BufferGeometry();
    geometry.setAttribute('position', new BufferAttribute(positions, 3));
    geometry.setAttribute('normal', new BufferAttribute(normals, 3));
    geometry.setAttribute('color', new BufferAttribute(colors, 3));
    geometry.setIndex(new BufferAttribute(indices, 1));
    const tinted = material.clone();
    tinted.vertexColors = true;
    const mesh = new Mesh(geometry, tinted);
    mesh.castShadow = mesh.receiveShadow = shadows;
    return mesh;
  }

  private read(color: ColorRepresentation): Color {
    if (color instanceof Color) return color.clone();
    const known = this.colors.get(color) ?? new Color(color);
    this.colors.set(color, known);
    return known;
  }

  /** All faces but those that touch an equal box. */
  private outerFaces(): { voxel: Voxel; face: Face }[] {
    const grids = new Map<number, Set<number>>();
    for (const voxel of this.voxels) {
      const size = sizeKey(voxel);
      const grid = grids.get(size) ?? new Set();
      grids.set(size, grid.add(gridPlace(voxel)));
    }
    const outer: { voxel: Voxel; face: Face }[] = [];
    for (const voxel of this.voxels) {
      const grid = grids.get(sizeKey(voxel));
      const place = gridPlace(voxel);
      for (const face of faces) if (!grid?.has(place + face.step)) outer.push({ voxel, face });
    }
    return outer;
  }
}

/** Boxes count as equal to the nearest 64th. */
function sizeKey({ size: [x, y, z] }: Voxel): number {
  return (Math.round(64 * x) * gridRange + Math.round(64 * y)) * gridRange + Math.round(64 * z);
}

/** The place of a box in quarters of its size, three numbers in one. */
function gridPlace({ x, y, z, size }: Voxel): number {
  const place = Math.round((4 * x) / size[0]) * gridRange + Math.round((4 * y) / size[1]);
  return place * gridRange + Math.round((4 * z) / size[2]);
}

/** A picture's pixel as a box. */
const pixelSide = 1 / pixelsPerUnit;

/** Turns a picture into boxes that stand on the origin, thicker towards the middle of its shapes. */
export function voxelFromArt(key: string, maxDepth = 3): InstancedMesh {
  const { data, width, height } = artPixels(key);
  const opaque = (column: number, row: number): boolean =>
    column >= 0 && column < width && row >= 0 && row < height && (data[4 * (row * width + column) + 3] ?? 0) > 100;
  const thickness = (column: number, row: number): number => {
    let p = 1;
    while (
      p < maxDepth &&
      opaque(column - p, row) &&
      opaque(column + p, row) &&
      opaque(column, row - p) &&
      opaque(column, row + p)
    ) {
      p++;
    }
    return 2 * p - 1;
  };
  const batch = new VoxelBatch();
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      if (!opaque(column, row)) continue;
      const at = 4 * (row * width + column);
      const color = `rgb(${data[at]}, ${data[at + 1]}, ${data[at + 2]})`;
      const x = (column - width / 2 + 0.5) * pixelSide;
      const y = (height - row - 0.5) * pixelSide;
      batch.add(x, y, 0, [pixelSide, pixelSide, thickness(column, row) * pixelSide], color);
    }
  }
  return batch.build();
}

const treeCell = 0.125;

/** Adds a tree that stands at the point. The same numbers from `random` give the same tree. */
export function addVoxelTree(
  batch: VoxelBatch,
  x: number,
  y: number,
  z: number,
  random: () => number,
  scale = 1,
): void {
  const { leaf, trunk } = renderTheme.trees;
  const cell = treeCell * scale;
  const trunkHeight = 4 + Math.floor(4 * random());
  for (let i = 0; i < trunkHeight; i++) {
    batch.add(x, y + (i + 0.5) * cell, z, cell, pick(trunk, random()));
  }
  const blobs = 2 + Math.floor(3 * random());
  const leaves = new Set<string>();
  for (let blob = 0; blob < blobs; blob++) {
    // The first blob is the crown's heart; the others bulge out of it.
    const radius = blob === 0 ? 3.1 : 1.7 + 0.9 * random();
    const out = blob === 0 ? 0 : 2;
    const midX = Math.round((random() * 2 - 1) * out);
    const midY = trunkHeight + 1 + (blob === 0 ? 0 : Math.round(random() * 3 - 0.5));
    const midZ = Math.round((random() * 2 - 1) * out);
    addLeaves(midX, midY, midZ, radius);
  }

  function addLeaves(midX: number, midY: number, midZ: number, radius: number): void {
    const reach = Math.floor(radius);
    for (let i = -reach; i <= reach; i++) {
      for (let j = -reach; j <= reach; j++) {
        for (let k = -reach; k <= reach; k++) {
          if (i * i + 1.3 * j * j + k * k > radius * radius) continue;
          const place = `${midX + i},${midY + j},${midZ + k}`;
          if (leaves.has(place)) continue;
          leaves.add(place);
          // Light on top, dark below, with some leaves a tone off.
          const light = (j / radius + 1) / 2 + (random() - 0.5) * 0.3;
          batch.add(x + (midX + i) * cell, y + (midY + j + 0.5) * cell, z + (midZ + k) * cell, cell, pick(leaf, light));
        }
      }
    }
  }
}

/** The colour at a place between 0 and 1 of a row of colours. */
function pick(colors: readonly string[], place: number): string {
  const last = colors.length - 1;
  return colors[Math.min(last, Math.max(0, Math.floor(place * colors.length)))] ?? '#ffffff';
}
