// Things made of little coloured boxes: a collector that turns them into one mesh, and the trees built with it.
import {
  BoxGeometry,
  type BufferGeometry,
  Color,
  type ColorRepresentation,
  InstancedBufferAttribute,
  InstancedMesh,
  type Material,
  MathUtils,
  Mesh,
  type MeshToonMaterial,
  SRGBColorSpace,
} from 'three';
import { artPixels, toonMaterial } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import { shadowMaterial } from '../base/shadows';
import { markShared } from '../base/shared';
import { pixelRectangles } from './pixelRectangles';
import { renderTheme } from './renderTheme';
import { boxFields, faceGeometry, openFaces } from './voxelFaces';

export type BoxSize = number | readonly [x: number, y: number, z: number];

/** The one box that all instanced voxels draw. */
export const unitCubeGeometry = markShared(new BoxGeometry(1, 1, 1));

let plainToon: MeshToonMaterial | undefined;

/** The one white toon material: voxels bring their colours with them. */
export function sharedToonMaterial(): MeshToonMaterial {
  plainToon ??= markShared(toonMaterial({ color: '#ffffff' }));
  return plainToon;
}

let paintedToon: MeshToonMaterial | undefined;

/** The one white toon material for merged voxels, whose corners carry the colours. */
export function paintedToonMaterial(): MeshToonMaterial {
  paintedToon ??= markShared(toonMaterial({ vertexColors: true }));
  return paintedToon;
}

export class VoxelBatch {
  /** Nine numbers a box: its centre, its size, and its colour in the renderer's linear space. */
  readonly data: number[] = [];
  /** Colours read from text once: thousands of boxes share a few. */
  private readonly colors = new Map<string | number, Color>();

  get count(): number {
    return this.data.length / boxFields;
  }

  /** Adds a box by its centre. */
  add(x: number, y: number, z: number, size: BoxSize, color: ColorRepresentation): void {
    const { r, g, b } = color instanceof Color ? color : this.read(color);
    if (typeof size === 'number') this.data.push(x, y, z, size, size, size, r, g, b);
    else this.data.push(x, y, z, size[0], size[1], size[2], r, g, b);
  }

  /** One instanced mesh, one instance a box. */
  build(material: Material = sharedToonMaterial(), shadows = true): InstancedMesh {
    const room = Math.max(1, this.count);
    const mesh = new InstancedMesh(unitCubeGeometry, material, room);
    const places = mesh.instanceMatrix.array;
    const colors = new Float32Array(3 * room);
    for (let box = 0; box < this.count; box++) {
      for (let axis = 0; axis < 3; axis++) {
        const field = box * boxFields + axis;
        places[16 * box + 12 + axis] = this.data[field] ?? 0;
        places[16 * box + 5 * axis] = this.data[field + 3] ?? 0;
        colors[3 * box + axis] = this.data[field + 6] ?? 0;
      }
      places[16 * box + 15] = 1;
    }
    mesh.instanceColor = new InstancedBufferAttribute(colors, 3);
    mesh.count = this.count;
    mesh.castShadow = mesh.receiveShadow = shadows;
    mesh.customDepthMaterial = shadowMaterial(mesh);
    return mesh;
  }

  /** One merged mesh without the faces that touch an equal box: far fewer triangles for solid shapes. */
  buildCulled(material: Material = sharedToonMaterial(), shadows = true): Mesh {
    const painted = material.clone();
    painted.vertexColors = true;
    const mesh = new Mesh(this.culledGeometry(), painted);
    mesh.castShadow = mesh.receiveShadow = shadows;
    return mesh;
  }

  culledGeometry(): BufferGeometry {
    return faceGeometry(this.data, openFaces(this.data));
  }

  private read(color: string | number): Color {
    const known = this.colors.get(color) ?? new Color(color);
    this.colors.set(color, known);
    return known;
  }
}

/** Changes a colour in place. */
export type Recolor = (color: Color) => void;

export interface ReliefOptions {
  /** Side of a pixel's box. */
  voxel?: number;
  /** How thick the middle of a shape may get. */
  maxDepth?: number;
  /** What stands on the origin: the picture's feet or its middle. */
  anchor?: 'bottom' | 'center';
  /** Multiplied into every colour. */
  tint?: ColorRepresentation;
  /** Applied last. Pass the same function for the same look, as reliefs are known by it. */
  recolor?: Recolor;
}

/** Every relief built so far, by its change of colours and by the rest of its options. */
const reliefs = new WeakMap<Recolor, Map<string, InstancedMesh>>();
const keepColor: Recolor = () => {};

/**
 * A picture as a relief of boxes, thicker towards the middle of its shapes.
 * Equal reliefs share their boxes: change a relief's material, never its instances.
 */
export function voxelFromArt(key: string, options: ReliefOptions = {}): InstancedMesh {
  const { voxel = 1 / pixelsPerUnit, maxDepth = 3, anchor = 'bottom', tint = '#ffffff', recolor = keepColor } = options;
  const tintColor = new Color(tint);
  const known = reliefs.get(recolor) ?? new Map<string, InstancedMesh>();
  reliefs.set(recolor, known);
  const name = [key, voxel, maxDepth, anchor, ...tintColor.toArray()].join('|');
  const relief = known.get(name) ?? buildRelief(artPixels(key), voxel, maxDepth, anchor, tintColor, recolor);
  known.set(name, relief);
  return new Relief(relief);
}

/** The same for a picture that isn't the engine's. It is built anew at each call, and belongs to the caller. */
export function reliefOf(picture: ImageData): InstancedMesh {
  return buildRelief(picture, 1 / pixelsPerUnit, 3, 'bottom', new Color('#ffffff'), keepColor);
}

function buildRelief(
  picture: ImageData,
  voxel: number,
  maxDepth: number,
  anchor: 'bottom' | 'center',
  tint: Color,
  recolor: Recolor,
): InstancedMesh {
  const batch = new VoxelBatch();
  const color = new Color();
  const originRow = anchor === 'bottom' ? picture.height : picture.height / 2;
  for (const { column, row, width, height, depth, red, green, blue } of pixelRectangles(picture, maxDepth)) {
    recolor(color.setRGB(red / 255, green / 255, blue / 255, SRGBColorSpace).multiply(tint));
    const x = (column + width / 2 - picture.width / 2) * voxel;
    const y = (originRow - row - height / 2) * voxel;
    batch.add(x, y, 0, [width * voxel, height * voxel, (2 * depth - 1) * voxel], color);
  }
  const relief = batch.build();
  relief.computeBoundingSphere();
  return relief;
}

const noInstances = new InstancedBufferAttribute(new Float32Array(0), 16);

/** Draws the boxes of another relief, as its clones do, and leaves them on the GPU for the others when it goes. */
class Relief extends InstancedMesh {
  constructor(source?: InstancedMesh) {
    super(unitCubeGeometry, sharedToonMaterial(), 0);
    this.castShadow = this.receiveShadow = true;
    if (source) this.shareBoxes(source);
  }

  override copy(source: InstancedMesh, recursive?: boolean): this {
    super.copy(source, recursive);
    this.shareBoxes(source);
    return this;
  }

  override dispose(): void {
    const { instanceMatrix, instanceColor } = this;
    this.instanceMatrix = noInstances;
    this.instanceColor = null;
    super.dispose();
    this.instanceMatrix = instanceMatrix;
    this.instanceColor = instanceColor;
  }

  private shareBoxes({ instanceMatrix, instanceColor, boundingSphere, count }: InstancedMesh): void {
    this.instanceMatrix = instanceMatrix;
    this.instanceColor = instanceColor;
    this.boundingSphere = boundingSphere;
    this.count = count;
    this.customDepthMaterial = shadowMaterial(this);
  }
}

/** A tree's voxel at scale 1. */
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
  const cell = treeCell * scale;
  const trunkHeight = Math.round(4 + 3 * random());
  addTrunk(batch, x, y, z, cell, trunkHeight, random);
  const crownY = y + trunkHeight * cell;
  const blobs = 2 + Math.floor(3 * random());
  const crown = new Map<number, Leaf>();
  const core = new Map<number, Leaf>();
  for (let blob = 0; blob < blobs; blob++) growBlob(crown, core, random);
  // A hollow crown would show the inner side of its leaves, or cost as much as if it did.
  for (const [place, leaf] of core) if (!crown.has(place)) crown.set(place, leaf);
  for (const { i, j, k, tone } of crown.values()) {
    batch.add(x + i * cell, crownY + j * cell, z + k * cell, cell, colorAt(renderTheme.trees.leaf, tone));
  }
}

/** Where a box of leaves is in its crown, and how light. */
interface Leaf {
  readonly i: number;
  readonly j: number;
  readonly k: number;
  readonly tone: number;
}

function addTrunk(
  batch: VoxelBatch,
  x: number,
  y: number,
  z: number,
  cell: number,
  height: number,
  random: () => number,
): void {
  const { trunk } = renderTheme.trees;
  for (let i = 0; i < height; i++) {
    const middle = y + (i + 0.5) * cell;
    batch.add(x, middle, z, [2 * cell, cell, 2 * cell], colorAt(trunk, (i % 3 === 0 ? 1 : 0) % trunk.length));
    if (i === height - 3 && random() < 0.7)
      batch.add(x + 1.5 * cell, middle, z, cell, colorAt(trunk, trunk.length - 1));
  }
}

/**
 * Adds a blob with a ragged skin, lighter above and towards −x, and apart from it the core. Cells that another blob has
 * taken stay as they are.
 */
function growBlob(skin: Map<number, Leaf>, core: Map<number, Leaf>, random: () => number): void {
  const lightest = renderTheme.trees.leaf.length - 1;
  const midX = 6 * (random() - 0.5);
  const midY = 2 + 3 * random();
  const midZ = 6 * (random() - 0.5);
  const radius = 3.4 + 2.4 * random();
  for (let i = -6; i <= 6; i++) {
    for (let j = -5; j <= 6; j++) {
      for (let k = -6; k <= 6; k++) {
        const out = Math.sqrt((i - midX) ** 2 + (1.15 * (j - midY)) ** 2 + (k - midZ) ** 2);
        if (out > radius + 0.8 * (random() - 0.5)) continue;
        const place = (i * 16 + j) * 16 + k;
        const inside = out < radius - 1.6;
        if (!inside && skin.has(place)) continue;
        const light = (j - midY) / radius - (0.4 * (i - midX)) / radius + (inside ? 0 : 0.6 * (random() - 0.5));
        const tone = MathUtils.clamp(Math.round(1.6 + 1.8 * light), 0, lightest);
        (inside ? core : skin).set(place, { i, j, k, tone });
      }
    }
  }
}

function colorAt(colors: readonly string[], number: number): string {
  return colors[number] ?? '#ffffff';
}
