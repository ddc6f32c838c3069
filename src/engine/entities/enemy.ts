// An enemy as one sees it: pictures in relief, one for each moment of what it does.
import { Group, type Material, type Mesh } from 'three';
import { artImage } from '../base/art';
import type { EntityDef } from '../level/definition';
import { voxelFromArt } from '../scene/voxels';
import { drawnExtent } from './drawnExtent';
import { EnemyBody } from './enemyBody';
import { weatherLook, weatherRecolor } from './weatherLooks';

const fadedOpacity = 0.22;
const fadeRate = 10;
/** Blinks of a stomped enemy, in half turns a second. */
const blinkRate = 14;
const squashed = 0.8;

export class Enemy extends EnemyBody {
  /** One for each picture; a single one is shown. */
  readonly frames: readonly Mesh[];
  readonly holder = new Group();
  /** Only an enemy with a colour can fade, so only it has a material of its own. */
  readonly ownMat: Material | undefined;
  /** The opacity that it is on its way to. */
  faded = 1;
  private shown: Mesh | undefined;

  constructor(def: EntityDef, weatherType: string) {
    super(def);
    this.frames = this.buildFrames(weatherLook(def.skin, weatherType));
    this.holder.add(...this.frames);
    this.obj.add(this.holder);
    if (this.color) this.ownMat = ownMaterial(this.frames);
    this.show();
  }

  setFaded(on: boolean): void {
    this.faded = on ? fadedOpacity : 1;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.show();
    const { holder, invuln, ownMat } = this;
    holder.visible = invuln <= 0 || Math.floor(blinkRate * invuln) % 2 === 1;
    // Ghosts have pictures of their own for either side.
    holder.scale.x = this.kind === 'ghost' ? 1 : this.dir * this.spec.facing;
    holder.scale.y = this.reeling ? squashed : 1;
    if (ownMat) ownMat.opacity += (this.faded - ownMat.opacity) * (1 - Math.exp(-fadeRate * dt));
  }

  private show(): void {
    const frame = this.frames[this.frame];
    if (!frame || frame === this.shown) return;
    if (this.shown) this.shown.visible = false;
    frame.visible = true;
    this.shown = frame;
  }

  /** Equal enemies share what their pictures are made of. The first picture's drawn part stands in the middle. */
  private buildFrames(look: string): Mesh[] {
    const { anchor, frames, voxel } = this.spec;
    const first = `enemy_${this.kind}_0`;
    const { width, height } = artImage(first);
    const { bottom, left, right } = drawnExtent(first);
    const recolor = weatherRecolor(look);
    return Array.from({ length: frames }, (_, frame) => {
      const mesh = voxelFromArt(`enemy_${this.kind}_${frame}`, { voxel, maxDepth: 3, anchor, recolor });
      mesh.position.x = -((left + right + 1) / 2 - width / 2) * voxel;
      if (anchor === 'bottom') mesh.position.y = -(height - 1 - bottom) * voxel;
      mesh.visible = false;
      return mesh;
    });
  }
}

/** Gives the frames one see-through material of their own. */
function ownMaterial(frames: readonly Mesh[]): Material | undefined {
  const [first] = frames;
  if (!first || Array.isArray(first.material)) return undefined;
  const material = first.material.clone();
  material.transparent = true;
  for (const frame of frames) frame.material = material;
  return material;
}
