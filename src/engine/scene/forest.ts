// All trees of a big level: a few shapes, each kept once and drawn wherever it stands.
import { BatchedMesh, type BufferGeometry, type Group, Matrix4 } from 'three';
import { seededRandom } from '../base/chance';
import { shadowMaterial } from '../base/shadows';
import type { DecorItem } from './decorPlan';
import { addVoxelTree, sharedToonMaterial, VoxelBatch } from './voxels';

const shapeCount = 8;

interface Grove {
  readonly chunk: Group;
  readonly trees: readonly number[];
  shown: boolean;
}

export class Forest extends BatchedMesh {
  private readonly shapes: ReadonlyMap<string, number>;
  private readonly groves: Grove[] = [];

  /** Builds the shapes of these trees, and plants none of them yet. */
  constructor(trees: readonly DecorItem[]) {
    const geometries = new Map<string, BufferGeometry>();
    for (const tree of trees) {
      const name = shapeName(tree);
      if (!geometries.has(name)) geometries.set(name, treeShape(tree));
    }
    const all = [...geometries.values()];
    const corners = all.reduce((sum, { attributes }) => sum + (attributes.position?.count ?? 0), 0);
    const indices = all.reduce((sum, geometry) => sum + (geometry.getIndex()?.count ?? 0), 0);
    const material = sharedToonMaterial().clone();
    material.vertexColors = true;
    super(trees.length, corners, indices, material);
    this.shapes = new Map([...geometries].map(([name, geometry]) => [name, this.addGeometry(geometry)]));
    this.sortObjects = false;
    this.frustumCulled = false;
    this.castShadow = this.receiveShadow = true;
    this.customDepthMaterial = shadowMaterial(this);
  }

  /** Plants the trees of one chunk. They are seen while the chunk is. */
  plant(chunk: Group, trees: readonly DecorItem[]): void {
    const planted = trees.map(tree => {
      const instance = this.addInstance(this.shapes.get(shapeName(tree)) ?? 0);
      this.setMatrixAt(instance, spot.makeTranslation(tree.x, tree.y, tree.z));
      return instance;
    });
    this.groves.push({ chunk, trees: planted, shown: true });
  }

  /** Runs before each picture and its shadows are drawn, and so keeps the trees with their chunks. */
  override updateMatrixWorld(force?: boolean): void {
    super.updateMatrixWorld(force);
    for (const grove of this.groves) {
      if (grove.shown === grove.chunk.visible) continue;
      grove.shown = grove.chunk.visible;
      for (const tree of grove.trees) this.setVisibleAt(tree, grove.shown);
    }
  }
}

const spot = new Matrix4();

/** Trees come in whole and half sizes. */
function shapeSize({ scale }: DecorItem): number {
  return Math.round(2 * scale) / 2;
}

function shapeName(tree: DecorItem): string {
  return `${tree.seed % shapeCount}|${shapeSize(tree)}`;
}

function treeShape(tree: DecorItem): BufferGeometry {
  const batch = new VoxelBatch();
  addVoxelTree(batch, 0, 0, 0, seededRandom(7919 * (tree.seed % shapeCount) + 13), shapeSize(tree));
  return batch.culledGeometry();
}
