// The round paving that marks a level's place.
import type { EntityDef } from '../level/definition';
import { numberOf } from '../level/values';
import { VoxelBatch } from '../scene/voxels';
import { Entity } from './entity';
import { sharedLook, solidMesh } from './looks';

/** One paving stone. */
const cell = 0.125;
const stones = ['#c9c3b8', '#b3ada2', '#a39d93'];

export class MapNode extends Entity {
  /** The number of the level that it stands for. */
  readonly level: number;

  constructor(def: EntityDef) {
    super(def);
    this.level = numberOf(def, 'level', 0);
    this.obj.add(sharedLook('mapNode', buildPaving));
  }
}

function buildPaving(): ReturnType<typeof solidMesh> {
  const batch = new VoxelBatch();
  for (let i = -3; i <= 3; i++) {
    for (let j = -3; j <= 3; j++) {
      if (i * i + j * j > 10) continue;
      batch.add(cell * i, 0.04, cell * j, [cell, 0.08, cell], stones[(i + j + 9) % 3] ?? '#c9c3b8');
    }
  }
  return solidMesh(batch);
}
