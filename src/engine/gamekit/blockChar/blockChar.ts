// An animal built of blocks: it stands, runs, jumps and cheers, holds things, and wears the colour of its team.
import {
  Bone,
  type BufferGeometry,
  type ColorRepresentation,
  Group,
  type Material,
  Matrix4,
  type MeshToonMaterial,
  type Object3D,
  Skeleton,
  SkinnedMesh,
  Sphere,
  Vector3,
} from 'three';
import { toonMaterial } from '../../base/art';
import { shadowMaterial } from '../../base/shadows';
import { bandGeometry } from './band';
import { grownSkeleton } from './cover';
import { blockCharSkin } from './figures';
import { blockCharModelHeight, type JointName, jointNames, jointParents, jointPlaces } from './joints';
import { type BlockCharPalette, blockCharPalette } from './palettes';
import { type BlockCharPose, poseAngles, restPose, strideSpeed, targetPose } from './poses';

/** The middle, about which a figure rolls. */
const middle = blockCharModelHeight / 2;

/** Holds a figure in every pose. */
const reach = new Sphere(new Vector3(0, middle, 0), 1.2 * blockCharModelHeight);

/** The boxes of a skin are placed as seen from their joints already. */
const atJoint = jointNames.map(() => new Matrix4());

/** How fast joints go to where they should be, for each second. */
const runFollow = 30;
const follow = 16;

const blinkSeconds = 0.13;
const blinksPerSecond = 0.3;

/** Where all figures work out their next pose. */
const target = restPose('rat');

type BlockCharMesh<M extends Material> = SkinnedMesh<BufferGeometry, M>;

export class BlockChar {
  readonly sheet: string;
  readonly pal: BlockCharPalette;
  /** The game places and turns it; it stands at the feet. */
  readonly root = new Group();
  /** The game may scale it, to squash the figure. */
  readonly body = new Group();
  readonly center = new Group();
  readonly model = new Group();
  readonly j: Readonly<Record<JointName, Bone>>;
  /** Holds what the right hand holds, in the world's own sizes. */
  readonly handG = new Group();
  readonly mat: MeshToonMaterial;
  /** The size of a model unit in the world. */
  readonly U: number;
  bandM: BlockCharMesh<MeshToonMaterial> | null = null;
  /** Seconds since the animation began; not all figures breathe at once. */
  t = Math.random() * 10;
  phase = 0;
  anim = 'idle';
  hold: number | null = null;
  /** How far up both arms point, in radians; null lets them swing. */
  aim: number | null = null;
  /** Seconds for which the eyes stay closed. */
  blink = 0;
  /** How the joints are now; null before the first frame. */
  cur: BlockCharPose | null = null;

  private readonly skeleton: Skeleton;
  private readonly coverSkeletons: Skeleton[] = [];
  private readonly skin: BlockCharMesh<MeshToonMaterial>;
  private tinted = '#ffffff';

  constructor(sheet: string, height = 1) {
    this.sheet = sheet;
    this.pal = blockCharPalette(sheet);
    this.U = height / blockCharModelHeight;
    this.j = this.makeJoints();
    this.skeleton = new Skeleton(Object.values(this.j), atJoint);

    const { geometry, map } = blockCharSkin(sheet);
    this.mat = toonMaterial({ map });
    this.center.position.y = middle * this.U;
    this.model.scale.setScalar(this.U);
    this.model.add(this.j.hipL, this.j.hipR, this.j.torso);
    this.skin = this.dress(geometry, this.mat);
    this.root.add(this.body.add(this.center.add(this.model)));
    this.applyPose(restPose(this.pal.kind));
  }

  /** Once a frame. `speed` is how fast the figure goes, beside a walk. */
  update(dt: number, speed = 1): void {
    this.t += dt;
    this.blink = Math.max(0, this.blink - dt);
    const isRunning = this.anim === 'run' && this.hold === null;
    if (isRunning) this.phase += dt * strideSpeed(speed);
    if (this.anim !== 'death' && Math.random() < blinksPerSecond * dt) this.blink = blinkSeconds;

    targetPose(target, this, speed);
    if (this.cur) {
      const share = 1 - Math.exp(-(isRunning ? runFollow : follow) * dt);
      for (const angle of poseAngles) this.cur[angle] += (target[angle] - this.cur[angle]) * share;
    } else this.cur = { ...target };
    this.applyPose(this.cur);
  }

  play(anim: string, restart = false): void {
    if (anim !== this.anim || restart) this.t = 0;
    this.anim = anim;
    this.hold = null;
  }

  /** Holds a pose in the animation's place: 1 crouches, 2 leaps, 3 raises both arms, 5 falls; with any other it rests. */
  pose(anim: string, hold: number): void {
    this.anim = anim;
    this.hold = hold;
  }

  face(yaw: number): void {
    this.root.rotation.y = yaw;
  }

  /** Rolls the figure forwards about its middle. */
  spin(angle: number): void {
    this.center.rotation.x = angle;
  }

  /** Colours the whole figure; white is neutral. Games may ask for the same one in each frame. */
  tint(color: string): void {
    if (color === this.tinted) return;
    this.tinted = color;
    this.mat.color.set(color);
  }

  /** Puts an object into the right hand, in the place of what it held. It stays the caller's, to be freed by him. */
  holdItem(item?: Object3D | null): void {
    this.handG.clear();
    if (item) this.handG.add(item);
  }

  /** Puts a band of that colour on; without a colour it is taken off. */
  setBand(color: ColorRepresentation): void {
    if (color === '') {
      if (this.bandM) this.bandM.visible = false;
      return;
    }
    this.bandM ??= this.dress(bandGeometry(), toonMaterial());
    this.bandM.visible = true;
    this.bandM.material.color.set(color);
  }

  /**
   * Draws the figure, and its band if it wears one, once more in a material of the caller's, for outlines and for shapes
   * seen through walls. Each part grows about its own middle.
   */
  cover(material: Material, growth = 1): SkinnedMesh[] {
    const worn = this.bandM?.visible ? [this.skin, this.bandM] : [this.skin];
    return worn.map(mesh => {
      const skeleton = grownSkeleton(mesh.skeleton, mesh.geometry, growth);
      this.coverSkeletons.push(skeleton);
      return bindMesh(mesh, mesh.geometry, material, skeleton);
    });
  }

  /** Frees what is the figure's own, and takes it out of its level. */
  dispose(): void {
    this.mat.dispose();
    this.bandM?.material.dispose();
    for (const skeleton of [this.skeleton, ...this.coverSkeletons]) skeleton.dispose();
    this.root.removeFromParent();
  }

  private makeJoints(): Record<JointName, Bone> {
    const places = jointPlaces(this.pal);
    const joints = Object.fromEntries(jointNames.map(name => [name, new Bone()])) as Record<JointName, Bone>;
    for (const name of jointNames) {
      const parent = jointParents[name];
      joints[name].position.set(...places[name]);
      if (parent) joints[parent].add(joints[name]);
    }
    this.handG.position.set(0, -3.6, 0.2);
    this.handG.rotation.x = Math.PI / 2;
    this.handG.scale.setScalar(1 / this.U);
    joints.armR.add(this.handG);
    return joints;
  }

  /** Puts boxes on that move with the joints. */
  private dress<M extends Material>(geometry: BufferGeometry, material: M): BlockCharMesh<M> {
    const mesh = bindMesh(this.model, geometry, material, this.skeleton);
    mesh.castShadow = true;
    mesh.receiveShadow = true;
    mesh.customDepthMaterial = shadowMaterial(mesh);
    return mesh;
  }

  private applyPose(pose: BlockCharPose): void {
    const { j } = this;
    j.hipL.rotation.set(pose.hipL, 0, -pose.legSpread);
    j.hipR.rotation.set(pose.hipR, 0, pose.legSpread);
    j.armL.rotation.set(pose.armLx, 0, -pose.armLz);
    j.armR.rotation.set(pose.armRx, 0, -pose.armRz);
    j.neck.rotation.set(pose.neck, pose.neckY, 0);
    j.earL.rotation.set(-pose.earL, 0, 0.2);
    j.earR.rotation.set(-pose.earR, 0, -0.2);
    j.tail0.rotation.set(pose.tail0, pose.tailY, 0);
    j.tail1.rotation.set(pose.tail1, 0.6 * pose.tailY, 0);
    j.tail2.rotation.set(pose.tail2, 0.6 * pose.tailY, 0);
    j.tail3.rotation.set(pose.tail3, 0.6 * pose.tailY, 0);
    j.torso.rotation.x = pose.lean;
    j.lids.scale.setScalar(this.blink > 0 ? 1 : 0);
    this.model.position.y = (pose.bob - middle) * this.U;
  }
}

function bindMesh<M extends Material>(
  parent: Object3D,
  geometry: BufferGeometry,
  material: M,
  skeleton: Skeleton,
): BlockCharMesh<M> {
  const mesh = new SkinnedMesh(geometry, material);
  mesh.bind(skeleton, new Matrix4());
  mesh.boundingSphere = reach;
  parent.add(mesh);
  return mesh;
}
