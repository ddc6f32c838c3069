// Scenery placed by hand: trees, rocks, flowers, grass and pixel pictures.
import { MathUtils, type Object3D } from 'three';
import { hasArt } from '../base/art';
import { seededRandom } from '../base/chance';
import { readNumber } from '../base/records';
import type { EntityDef } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { cutawayTree } from '../scene/cutaway';
import { addFlower, addTuft, makeRock } from '../scene/plants';
import { addVoxelTree, VoxelBatch, voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';
import { solidMesh } from './looks';

/**
 * Builds a piece of scenery once, in its constructor, and shifts and turns it as the definition
 * says. The definition's `kind` picks the shape; rocks and pictures come back as objects of their
 * own, while the other kinds fill a voxel batch that becomes one mesh.
 */
export class Deco extends Entity {
  constructor(def: EntityDef) {
    super(def);
    // Without an array both shifts are 0, and [0.5] alone moves only x.
    const [dx, dz] = Array.isArray(def.off) ? def.off : [];
    this.obj.position.x += readNumber(dx) ?? 0;
    this.obj.position.z += readNumber(dz) ?? 0;
    this.obj.rotation.y = MathUtils.degToRad(numberOf(def, 'rot', 0));
    this.obj.add(buildDeco(def));
    // What stands on a roof goes with it.
    cutawayTree(this.obj);
  }
}

function buildDeco(def: EntityDef): Object3D {
  const [x, y, z] = def.pos;
  // Without a seed the position serves as one, so a piece looks the same at every load but may
  // change when moved: [1, 0, 2] gives 240841675.
  const random = seededRandom(numberOf(def, 'seed', 73856093 * x + 19349663 * y + 83492791 * z));
  const scale = numberOf(def, 'scale', 1);
  const batch = new VoxelBatch();
  switch (def.kind) {
    case 'rock': {
      const rock = makeRock(random, 0.25 * scale);
      rock.position.y = 0.05;
      return rock;
    }
    case 'sprite': {
      const key = textOf(def, 'key');
      const picture = voxelFromArt(hasArt(key) ? key : 'deco_stump');
      picture.scale.setScalar(scale);
      return picture;
    }
    case 'tree':
      addVoxelTree(batch, 0, 0, 0, random, 1.3 * scale);
      break;
    case 'flower':
      addFlower(batch, 0, 0, 0, random);
      break;
    default:
      // An unknown or absent kind becomes a tuft instead of throwing. Like flowers, tufts ignore
      // `scale`.
      addTuft(batch, 0, 0, 0, random);
  }
  return solidMesh(batch);
}
