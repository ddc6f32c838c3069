// The well, or the fountain, at which the game is saved. Its flag is up at the one last used.
import { BoxGeometry, CircleGeometry, Mesh, MeshBasicMaterial, MeshLambertMaterial, type Object3D } from 'three';
import { markShared } from '../base/shared';
import type { EntityDef } from '../level/definition';
import { VoxelBatch } from '../scene/voxels';
import { Entity } from './entity';
import { sharedLook, solidMesh } from './looks';

/** One voxel. */
const n = 1 / 8;
const [stoneA, stoneB, stoneC] = ['#8a8f9c', '#767b88', '#9aa0ad'];

interface WellShape {
  /**
   * Counted in voxels, like the wall and the water level; multiply by n for world units.
   */
  readonly radius: number;
  /** Voxels from the ground to the top of the wall. */
  readonly wall: number;
  readonly water: number;
  build(batch: VoxelBatch): void;
}

const shapes = {
  well: { radius: 4, wall: 5, water: 4.2, build: addRoofAndBucket },
  fountain: { radius: 6, wall: 3, water: 2.6, build: addColumnAndBowl },
} satisfies Record<string, WellShape>;

const flagUp = 1.95;
const flagDown = 0.6;

/** Turns about the pole. */
const flagGeometry = markShared(new BoxGeometry(0.5, 0.32, 0.04).translate(0.27, 0, 0));

export class Well extends Entity {
  saved = false;
  private readonly flag = new Mesh(flagGeometry, new MeshLambertMaterial());
  private readonly water: Object3D;
  private readonly waterY: number;

  constructor(def: EntityDef) {
    super(def);
    // Only the kind 'fonte' gives a fountain; any other value gives the well.
    const kind = def.kind === 'fonte' ? 'fountain' : 'well';
    const { radius, water } = shapes[kind];
    this.waterY = water * n;
    // The suffix keeps the water apart from the stones, which are stored under the bare kind.
    this.water = sharedLook(`${kind}:water`, () => buildWater(shapes[kind]));
    // The same x as the pole in buildStones; change both together.
    this.flag.position.set((radius + 1.5) * n, flagDown, 0);
    this.flag.castShadow = true;
    this.obj.add(
      sharedLook(kind, () => buildStones(shapes[kind])),
      this.water,
      this.flag,
    );
    this.setSaved(false);
  }

  /**
   * Use this rather than setting saved directly: the field only steers the height in update, and
   * the colour would stay behind.
   */
  setSaved(on: boolean): void {
    this.saved = on;
    this.flag.material.color.set(on ? '#ff5a8a' : '#8a8a94');
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    const { flag, t } = this;
    // Covers a part of the way that is left: with dt 0.05 that is a fifth, so the first step up
    // goes from 0.6 to 0.87. The limit of 1 prevents overshooting in frames longer than a quarter
    // second.
    flag.position.y += ((this.saved ? flagUp : flagDown) - flag.position.y) * Math.min(1, 4 * dt);
    // Seen flat from every side, and always blown away from the well.
    const flat = Math.atan(Math.tan(camYaw));
    // The angle in flat stays within a quarter turn of zero (a yaw of 3 becomes about -0.14),
    // which keeps the cloth on the outer side of its pole. Only a raised flag sways.
    flag.rotation.y = flat + (this.saved ? 0.25 * Math.sin(4 * t) : 0);
    this.water.position.y = this.waterY + 0.012 * Math.sin(2 * t);
  }
}

function buildStones(shape: WellShape): Mesh {
  const batch = new VoxelBatch();
  const { radius, wall } = shape;
  for (let i = -radius; i <= radius; i++) {
    for (let j = -radius; j <= radius; j++) {
      const distance = Math.hypot(i, j);
      // Leaves a ring: for radius 4, the cells whose distance from the middle is 2.8 to 4.4.
      if (distance < radius - 1.2 || distance > radius + 0.4) continue;
      for (let k = 0; k < wall; k++) batch.add(i * n, (k + 0.5) * n, j * n, n, stoneAt(i, j, k));
    }
  }
  shape.build(batch);
  // Stands on the ground and ends at 2.2, just above the raised flag's upper edge at 2.11.
  batch.add((radius + 1.5) * n, 1.1, 0, [0.6 * n, 2.2, 0.6 * n], '#dcd6c8');
  return solidMesh(batch);
}

function stoneAt(i: number, j: number, k: number): string {
  // Compared with 0 and not 1, because an odd negative sum leaves -1 here.
  if ((3 * i + 5 * j + k) % 2 !== 0) return stoneA;
  return (i + k) % 3 === 0 ? stoneC : stoneB;
}

function addColumnAndBowl(batch: VoxelBatch): void {
  for (let k = 0; k < 9; k++) batch.add(0, (k + 0.5) * n, 0, [2 * n, n, 2 * n], k % 2 === 0 ? stoneA : stoneB);
  // The bowl's floor carries its rim.
  batch.add(0, 8.5 * n, 0, [5 * n, n, 5 * n], stoneB);
  // Fills the bowl up to 9.6 voxels, a little below the rim's top at 10.
  batch.add(0, 9.3 * n, 0, [3 * n, 0.6 * n, 3 * n], '#4aa8ff');
  for (let i = -2; i <= 2; i++) {
    for (let j = -2; j <= 2; j++) {
      if (Math.max(Math.abs(i), Math.abs(j)) === 2) batch.add(i * n, 9.5 * n, j * n, n, stoneC);
    }
  }
}

function addRoofAndBucket(batch: VoxelBatch): void {
  const { radius } = shapes.well;
  for (const side of [-1, 1]) {
    // Up to the ridge, which they carry.
    for (let k = 5; k < 16; k++) batch.add(side * (radius - 0.5) * n, (k + 0.5) * n, 0, n, '#7a4a26');
  }
  for (let i = -radius - 1; i <= radius + 1; i++) {
    for (let j = -3; j <= 3; j++) {
      // The height falls by one voxel per step from the ridge, from 16.5 at the middle to 13.5 at
      // the eaves.
      batch.add(i * n, (16.5 - Math.abs(j)) * n, j * n, n, j % 2 === 0 ? '#c45a44' : '#a8463a');
    }
  }
  batch.add(0, 11.5 * n, 0, [2 * radius * n, 0.6 * n, 0.6 * n], '#5a3418');
  batch.add(0, 9 * n, 0, [0.4 * n, 4 * n, 0.4 * n], '#d8c8a0');
  batch.add(0, 6.5 * n, 0, [1.6 * n, 1.4 * n, 1.6 * n], '#6b4422');
}

/**
 * Takes the same inner limit as the ring in buildStones, so the disc ends among the stones. It is
 * built at height 0, and update lifts it to waterY.
 */
function buildWater({ radius }: WellShape): Mesh {
  return new Mesh(
    new CircleGeometry((radius - 1.2) * n, 16).rotateX(-Math.PI / 2),
    new MeshBasicMaterial({ color: '#4aa8ff', transparent: true, opacity: 0.85 }),
  );
}
