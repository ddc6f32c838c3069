// What one sees of the player: the picture of the hero as a relief of little boxes, turned to the camera.
import { Group, type Object3D } from 'three';
import { hasArt } from '../base/art';
import { VoxelBatch, voxelFromArt } from '../scene/voxels';
import { platformPhysics } from './platformPhysics';

export interface AvatarState {
  readonly facing: -1 | 1;
  readonly moving: boolean;
  readonly invuln: number;
  readonly camYaw: number;
}

const pictureKey = 'icon_player';
const pictureScale = 1.4;

export class AvatarView {
  readonly root = new Group();
  dead = false;
  private readonly halfH: number;
  private readonly figure: Object3D;
  private t = 0;

  constructor(halfH: number = platformPhysics.halfH) {
    this.halfH = halfH;
    this.figure = hasArt(pictureKey) ? voxelFromArt(pictureKey) : plainFigure();
    this.figure.scale.setScalar(pictureScale);
    this.figure.position.y = -halfH;
    this.root.add(this.figure);
  }

  update(dt: number, { facing, moving, invuln, camYaw }: AvatarState): void {
    this.t += dt;
    this.root.visible = !this.dead;
    this.figure.visible = invuln <= 0 || Math.floor(14 * this.t) % 2 !== 0;
    this.figure.rotation.y = camYaw;
    this.figure.scale.x = pictureScale * facing;
    this.figure.position.y = -this.halfH + (moving ? Math.abs(Math.sin(12 * this.t)) * 0.06 : 0);
  }

  /** Alive, shown and whole again. */
  reset(): void {
    this.dead = false;
    this.root.visible = true;
    this.root.scale.setScalar(1);
  }
}

/** A little figure for a build without the picture. */
function plainFigure(): Object3D {
  const batch = new VoxelBatch();
  batch.add(-0.08, 0.06, 0, [0.1, 0.12, 0.14], '#3a2a48');
  batch.add(0.08, 0.06, 0, [0.1, 0.12, 0.14], '#3a2a48');
  batch.add(0, 0.24, 0, [0.3, 0.26, 0.2], '#e84a42');
  batch.add(0, 0.48, 0, [0.26, 0.24, 0.24], '#fbcb9a');
  batch.add(0.02, 0.62, 0, [0.36, 0.06, 0.32], '#ffc62e');
  return batch.build();
}
