// The glowing book that ends a level.
import { Group, type Object3D } from 'three';
import type { EntityDef } from '../level/definition';
import { VoxelBatch } from '../scene/voxels';
import { Entity } from './entity';
import { glow, sharedLook, solidMesh } from './looks';

/** One voxel of the book. */
const cell = 1 / 16;

export class Book extends Entity {
  private readonly mesh: Object3D = sharedLook('book', buildBook);

  constructor(def: EntityDef) {
    super(def);
    this.obj.add(this.mesh);
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.mesh.rotation.y = 0.8 * this.t;
    // The book floats between 0.12 and 0.28 above the origin of `obj`. Only the mesh is moved, so
    // the entity's own position stays as it was.
    this.mesh.position.y = 0.2 + 0.08 * Math.sin(2 * this.t);
  }
}

function buildBook(): Group {
  const batch = new VoxelBatch();
  for (let i = -4; i <= 4; i++) {
    for (let j = -3; j <= 3; j++) {
      // The four heights, 0.1, 0.1625, 0.225 and 0.2875, lie one `cell` of 0.0625 apart, so the
      // layers touch without overlapping.
      const add = (height: number, color: string): void => batch.add(i * cell, height, j * cell, cell, color);
      add(0.1, '#7a2f4a');
      add(0.2875, '#9a3f60');
      // The rim gets covers only, which sets the 7 by 5 pages back by one voxel from the 9 by 7
      // covers.
      if (Math.abs(i) === 4 || Math.abs(j) === 3) continue;
      add(0.1625, '#f4ead2');
      add(0.225, '#e8dcc0');
    }
  }
  batch.add(0, 0.35, 0, [2 * cell, cell, 2 * cell], '#ffd21f');
  const light = glow(0.55, '#ffe08a', 0.18);
  light.position.y = 0.35;
  return new Group().add(solidMesh(batch), light);
}
