// What fighters hold, built of boxes; the barrel points along z.
import { type BufferGeometry, CylinderGeometry, Group, type Material, Mesh, Object3D, SphereGeometry } from 'three';
import { toonMaterial } from '../../base/art';
import { releaseTree } from '../../base/shared';
import { paintedToonMaterial, VoxelBatch } from '../../scene/voxels';
import type { WeaponId } from '../play/tables';

const colors = { body: '#3a3f4c', accent: '#ffcc33', dark: '#22262e', wood: '#9a6a3a' } as const;

/**
 * The size of one box, its place relative to the hand, and a key of `colors`.
 */
type Part = readonly [
  width: number,
  height: number,
  depth: number,
  x: number,
  y: number,
  z: number,
  color: keyof typeof colors,
];

export type HeldId = WeaponId | 'granada';

/** Its parts, and how far before the hand its muzzle is. */
const models: Readonly<Record<HeldId, readonly [muzzle: number, ...parts: Part[]]>> = {
  pistola: [
    0.22,
    [0.07, 0.1, 0.26, 0, 0.04, 0.08, 'body'],
    [0.06, 0.14, 0.07, 0, -0.04, -0.02, 'dark'],
    [0.075, 0.04, 0.1, 0, 0.1, 0.06, 'accent'],
  ],
  smg: [
    0.32,
    [0.08, 0.12, 0.42, 0, 0.04, 0.1, 'body'],
    [0.06, 0.18, 0.07, 0, -0.08, 0.14, 'dark'],
    [0.06, 0.12, 0.06, 0, -0.04, -0.04, 'dark'],
    [0.085, 0.05, 0.2, 0, 0.12, 0.08, 'accent'],
  ],
  escopeta: [
    0.52,
    [0.09, 0.1, 0.62, 0, 0.04, 0.2, 'body'],
    [0.08, 0.08, 0.3, 0, -0.03, 0.26, 'wood'],
    [0.08, 0.13, 0.22, 0, -0.02, -0.12, 'wood'],
    [0.095, 0.04, 0.12, 0, 0.1, 0.38, 'accent'],
  ],
  rifle: [
    0.58,
    [0.08, 0.12, 0.7, 0, 0.04, 0.22, 'body'],
    [0.06, 0.2, 0.08, 0, -0.1, 0.2, 'accent'],
    [0.07, 0.14, 0.24, 0, 0, -0.14, 'dark'],
    [0.05, 0.06, 0.14, 0, 0.13, 0.1, 'dark'],
  ],
  sniper: [
    0.78,
    [0.08, 0.11, 0.95, 0, 0.04, 0.3, 'body'],
    [0.08, 0.15, 0.28, 0, -0.01, -0.16, 'accent'],
    [0.04, 0.12, 0.04, 0, -0.08, 0.5, 'dark'],
  ],
  granada: [0.1],
};

/** Each kind is built once, and its copies share what they are drawn with. */
export class WeaponRack {
  /**
   * The originals. They are only cloned, never handed out, so what is done to a copy's place or
   * parent leaves them as built.
   */
  private readonly built = new Map<HeldId, Group>();

  /** A copy; `muzzle` is the name of the point where shots leave it. */
  take(id: HeldId): Group {
    const known = this.built.get(id) ?? build(id);
    this.built.set(id, known);
    // `clone` copies the objects but shares geometries and materials. Freeing those of one copy
    // would take them from all the others, so that is left to `dispose`.
    return known.clone();
  }

  dispose(): void {
    // Frees what all copies are drawn with, so no fighter should still hold one; `Fighters` clears
    // its figures first.
    for (const model of this.built.values()) releaseTree(model);
    this.built.clear();
  }
}

function build(id: HeldId): Group {
  const group = new Group();
  // The first number is the muzzle's distance, the rest are boxes. The grenade has no boxes.
  const [muzzleZ, ...parts] = models[id];
  const add = (geometry: BufferGeometry, material: Material): void => {
    const mesh = new Mesh(geometry, material);
    mesh.castShadow = true;
    group.add(mesh);
  };
  const batch = new VoxelBatch();
  for (const [width, height, depth, x, y, z, color] of parts) batch.add(x, y, z, [width, height, depth], colors[color]);
  // All boxes become one mesh with painted colours. For the grenade the batch is empty, and no
  // mesh is made from it.
  if (batch.count > 0) add(batch.culledGeometry(), paintedToonMaterial());
  if (id === 'sniper') {
    // A cylinder stands along y, so it is first turned to lie along z and then moved above the
    // body. The other way round, the turn would swing the offset too. It ends up between z = −0.04
    // and 0.28.
    const scope = new CylinderGeometry(0.045, 0.045, 0.32, 8).rotateX(Math.PI / 2).translate(0, 0.15, 0.12);
    add(scope, toonMaterial({ color: colors.dark }));
  }
  if (id === 'granada') {
    add(new SphereGeometry(0.11, 10, 8).translate(0, 0, 0.06), toonMaterial({ color: colors.accent }));
  }
  // An empty object that only marks a place. Clones keep its name, by which `muzzleOf` finds it in
  // the hand.
  const muzzle = new Object3D();
  muzzle.name = 'muzzle';
  // For the rifle this is z = 0.58, just before the end of the body: its middle at 0.22 plus half
  // of 0.7 is 0.57. The height 0.04 is that of the body too.
  muzzle.position.set(0, 0.04, muzzleZ);
  return group.add(muzzle);
}
