// Puts on a level's open ground what grows there by itself, chunk by chunk.
import { DodecahedronGeometry, type Group, InstancedMesh, Matrix4, Mesh, Quaternion, Vector3 } from 'three';
import { toonMaterial } from '../base/art';
import { seededRandom } from '../base/chance';
import { shadowMaterial } from '../base/shadows';
import type { GroundContext } from './chunks';
import { cutawayPatch, dressingMaterial, mergedDressingMaterial } from './cutaway';
import { type DecorItem, decorByChunk } from './decorPlan';
import { Forest } from './forest';
import { addFlower, addTuft, rockForm } from './plants';
import { renderTheme } from './renderTheme';
import { addVoxelTree, VoxelBatch } from './voxels';

/** A big level repeats a few shapes. */
const streamedPlants = 5;
/**
 * Rocks draw on seed % 6 for their form, so a streamed level has at most six of them, told apart
 * further by turn and scale.
 */
const streamedRocks = 6;

/**
 * Has no entry for rocks, which are instanced instead of grown from voxels. Whoever looks up a
 * kind here must rule out 'rock' first.
 */
const growers = { tree: addVoxelTree, tuft: addTuft, flower: addFlower };

export class Decor {
  private readonly ground: GroundContext;
  private readonly rockShape = new DodecahedronGeometry(1);
  private readonly rockMaterial = cutawayPatch(toonMaterial({ color: renderTheme.decor.rock }));
  /**
   * Undefined until prepare has run, then kept for good: blocks that change later do not alter it.
   */
  private plan: ReadonlyMap<string, readonly DecorItem[]> | undefined;
  /**
   * Stays undefined when the level is not streamed or its plan holds no tree.
   */
  private forest: Forest | undefined;

  constructor(ground: GroundContext) {
    this.ground = ground;
  }

  /** Dresses the ground of one chunk. */
  buildChunk(key: string): void {
    // Makes prewarm optional. Nothing here remembers which chunks are done, so a second call with
    // the same key would add its rocks and plants again.
    this.prepare();
    const { ground } = this;
    // The plan knows nothing of greyed blocks, so the ground under each item, one below its cell,
    // is looked up again.
    const items = this.plan?.get(key)?.filter(({ cell: [x, y, z] }) => {
      const block = ground.world.get(x, y - 1, z);
      return block && !ground.dim(block);
    });
    // Asking the ground for a chunk's group creates it, so a bare chunk leaves before that. Any
    // item will do for the lookup, since all of them share this key.
    const [first] = items ?? [];
    if (!items || !first) return;
    const chunk = ground.chunk(first.cell[0], first.cell[2]);
    const rocks = items.filter(({ kind }) => kind === 'rock');
    if (rocks.length > 0) chunk.add(this.placeRocks(rocks));
    if (ground.stream) this.repeatPlants(chunk, items);
    else growPlants(chunk, items);
  }

  /** Builds what a big level repeats, so that no chunk has to wait for it. */
  prewarm(): void {
    if (this.ground.stream) this.prepare();
  }

  private prepare(): void {
    if (this.plan) return;
    const { world, stream, root } = this.ground;
    this.plan = decorByChunk(world);
    const trees = [...this.plan.values()].flat().filter(({ kind }) => kind === 'tree');
    if (!stream || trees.length === 0) return;
    this.forest = new Forest(trees);
    // One object serves the trees of all chunks, so it hangs on the root; each chunk's group is
    // handed to it when its trees are planted.
    root.add(this.forest);
  }

  private repeatPlants(chunk: Group, items: readonly DecorItem[]): void {
    const plants = new VoxelBatch();
    for (const { kind, x, y, z, seed } of items) {
      if (kind === 'rock' || kind === 'tree') continue;
      // Only five random sequences exist per kind: seed 12 gives 12 % 5 = 2, hence 7919 * 2 + 13 =
      // 15851.
      growers[kind](plants, x, y, z, seededRandom(7919 * (seed % streamedPlants) + 13));
    }
    if (plants.count > 0) chunk.add(plants.build(dressingMaterial));
    this.forest?.plant(
      chunk,
      items.filter(({ kind }) => kind === 'tree'),
    );
  }

  private placeRocks(items: readonly DecorItem[]): InstancedMesh {
    const rocks = new InstancedMesh(this.rockShape, this.rockMaterial, items.length);
    items.forEach(({ x, y, z, scale, seed }, i) => {
      const { stream } = this.ground;
      const form = rockForm(seededRandom(stream ? 131 * (seed % streamedRocks) + 7 : seed));
      // The form comes from the few repeated seeds, but the turn from the full one: seed 1000
      // leaves 372, hence 3.72 radians, and 6.27 is the most.
      turn.setFromAxisAngle(up, stream ? (seed % 628) / 100 : form.turn);
      size.set(scale, scale * form.height, scale * form.depth);
      // The shape is centred on its origin, so this puts its middle, not its foot, 0.05 above the
      // ground. The matrix is copied into the instances, which lets one set of scratch objects
      // serve every rock.
      rocks.setMatrixAt(i, place.compose(foot.set(x, y + 0.05, z), turn, size));
    });
    rocks.castShadow = rocks.receiveShadow = true;
    rocks.customDepthMaterial = shadowMaterial(rocks);
    return rocks;
  }
}

const up = new Vector3(0, 1, 0);
const foot = new Vector3();
const size = new Vector3();
const turn = new Quaternion();
const place = new Matrix4();

/** Every plant has a shape of its own; all are one mesh. */
function growPlants(chunk: Group, items: readonly DecorItem[]): void {
  const plants = new VoxelBatch();
  for (const { kind, x, y, z, scale, seed } of items) {
    // Trees grow here too, and each item uses its full seed, so shapes are not limited to a few.
    if (kind !== 'rock') growers[kind](plants, x, y, z, seededRandom(seed), scale);
  }
  if (plants.count === 0) return;
  const mesh = new Mesh(plants.culledGeometry(), mergedDressingMaterial);
  mesh.castShadow = mesh.receiveShadow = true;
  chunk.add(mesh);
}
