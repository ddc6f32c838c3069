// A star. One taken in an earlier run is still there, but faint.
import type { Material, Mesh } from 'three';
import { pixelsPerUnit } from '../base/common';
import { markShared } from '../base/shared';
import type { EntityDef } from '../level/definition';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

const ghostOpacity = 0.35;

let ghostMaterial: Material | undefined;

export class Star extends Entity {
  /** Its number among the level's stars. */
  index = 0;
  private readonly mesh: Mesh = voxelFromArt('star', { voxel: 1 / 22, anchor: 'center' });
  /**
   * Kept so that setGhost(false) can put the star's own material back.
   */
  private readonly solid = this.mesh.material;

  constructor(def: EntityDef) {
    super(def);
    this.obj.add(this.mesh);
  }

  setGhost(taken: boolean): void {
    this.mesh.material = taken ? ghostOf(this.solid) : this.solid;
    this.mesh.castShadow = !taken;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.mesh.rotation.y = 2.6 * this.t;
    // Rounding makes the star bob in whole steps of 1 / pixelsPerUnit, at most three up or down
    // from 0.5.
    this.mesh.position.y = 0.5 + Math.round(3 * Math.sin(3 * this.t)) / pixelsPerUnit;
  }
}

/** All faint stars share one material. */
function ghostOf(solid: Material | Material[]): Material | Material[] {
  // A mesh with a list of materials stays opaque; setGhost then only takes its shadow away.
  if (Array.isArray(solid)) return solid;
  if (!ghostMaterial) {
    // Changing solid itself would leave setGhost(false) nothing opaque to return to, hence the
    // clone.
    ghostMaterial = markShared(solid.clone());
    ghostMaterial.transparent = true;
    ghostMaterial.opacity = ghostOpacity;
  }
  return ghostMaterial;
}
