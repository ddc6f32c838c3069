// Models that move: animals, villagers and props with clips, brought to a size, tinted and turned to the front.
import {
  AnimationMixer,
  Box3,
  BufferAttribute,
  BufferGeometry,
  Color,
  Group,
  Mesh,
  type MeshStandardMaterial,
  type Object3D,
  SkinnedMesh,
  Sphere,
  Vector3,
} from 'three';
import { createModel, findClip, hasModel } from '../../../base/models';
import { markShared } from '../../../base/shared';

export interface ArtOptions {
  /** The size is the height, not the longer side over the ground. */
  byH?: boolean;
  /** A colour to multiply with; an operation is asked for one colour after the other, part by part. */
  tint?: string | (() => string);
  /** Turned half round, or not, whatever the model's name says. */
  flip?: boolean;
  /** It moves by itself for as long as it stands in the world. */
  always?: boolean;
}

/** Models with these in their names are drawn looking to the front; all others show their back. */
const lookAhead =
  /cow|pig|sheep|hen|duck|horse|sheepdog|grandma|grandpa|farm-kid|milkmaid|shepherd|beekeeper|farmer|rancher|gardener/;
/** How much room a model takes when its clips stretch it. */
const stretch = 1.4;

/** The props that move by themselves. */
export const alwaysAnimated: Group[] = [];
const restBounds = new Map<string, Box3>();
const tintedMaterials = new Map<string, MeshStandardMaterial>();
const tintedSkins = new Map<string, BufferGeometry>();

export function hasArtModel(name: string): boolean {
  return hasModel(name);
}

/**
 * A model standing on its group's origin, or null when the build lacks it. The group's user data has the `mixer`, the
 * first clip's action as `act`, and `rest`, the action of standing still, when the model has one.
 */
export function makeArtModel(name: string, size: number, options: ArtOptions = {}): Group | null {
  if (!hasModel(name)) return null;
  const { root, clips } = createModel(name);
  const { byH = false, tint, flip = !lookAhead.test(name), always = false } = options;
  const bounds = boundsAtRest(name, root);
  const extent = bounds.getSize(new Vector3());
  const scale = size / ((byH ? extent.y : Math.max(extent.x, extent.z)) || 1);

  root.traverse(part => {
    if (!(part instanceof Mesh)) return;
    part.receiveShadow = true;
    part.frustumCulled = true;
    if (part instanceof SkinnedMesh) part.boundingSphere = reachOf(bounds, part);
    if (tint !== undefined) tintMesh(part, tint, name);
  });

  const middle = bounds.getCenter(new Vector3());
  root.scale.multiplyScalar(scale);
  root.position.set(-middle.x, -bounds.min.y, -middle.z).multiplyScalar(scale);
  const turned = new Group().add(root);
  turned.rotation.y = flip ? Math.PI : 0;
  const group = new Group().add(turned);

  const [first] = clips;
  if (first) {
    const mixer = new AnimationMixer(root);
    const act = mixer.clipAction(first).play();
    act.time = Math.random() * first.duration;
    const idle = findClip(clips, 'idle');
    Object.assign(group.userData, { mixer, act, rest: idle && idle !== first ? mixer.clipAction(idle) : undefined });
  }
  if (always) alwaysAnimated.push(group);
  return group;
}

/** Measured on a fresh copy, before any clip bends it. */
function boundsAtRest(name: string, root: Object3D): Box3 {
  let bounds = restBounds.get(name);
  if (!bounds) {
    bounds = new Box3().setFromObject(root);
    restBounds.set(name, bounds);
  }
  return bounds;
}

/** The ball that a skin never leaves, by the bounds that it has at rest. */
export function reachOf(bounds: Box3, skin: SkinnedMesh): Sphere {
  const sphere = bounds.getBoundingSphere(new Sphere()).applyMatrix4(skin.matrixWorld.clone().invert());
  sphere.radius *= stretch;
  return sphere;
}

function tintMesh(mesh: Mesh, tint: string | (() => string), name: string): void {
  const material = mesh.material as MeshStandardMaterial;
  if (typeof tint === 'string') mesh.material = tintedMaterial(material, tint);
  else if (mesh instanceof SkinnedMesh) mesh.geometry = tintedSkin(mesh, tint, name);
  else mesh.material = tintedMaterial(material, tint());
}

function tintedMaterial(material: MeshStandardMaterial, tint: string): MeshStandardMaterial {
  const key = material.uuid + tint;
  let copy = tintedMaterials.get(key);
  if (!copy) {
    copy = markShared(material.clone());
    copy.color.multiply(new Color(tint));
    tintedMaterials.set(key, copy);
  }
  return copy;
}

/** A model is one mesh, so its parts are told apart by the bone that moves them. */
function tintedSkin({ geometry, skeleton }: SkinnedMesh, tint: () => string, name: string): BufferGeometry {
  const names = skeleton.bones.map(tint);
  const key = [name, ...names].join();
  const known = tintedSkins.get(key);
  if (known) return known;
  const { position, color, skinIndex } = geometry.attributes;
  const tints = names.map(tintName => new Color(tintName));
  const count = position?.count ?? 0;
  const colours = new Float32Array(count * 4).fill(1);
  for (let i = 0; i < count; i++) {
    const part = tints[skinIndex?.getX(i) ?? 0];
    if (!part) continue;
    colours[i * 4] = part.r * (color?.getX(i) ?? 1);
    colours[i * 4 + 1] = part.g * (color?.getY(i) ?? 1);
    colours[i * 4 + 2] = part.b * (color?.getZ(i) ?? 1);
  }
  const copy = markShared(new BufferGeometry());
  for (const [attribute, values] of Object.entries(geometry.attributes)) copy.setAttribute(attribute, values);
  copy.setAttribute('color', new BufferAttribute(colours, 4));
  copy.setIndex(geometry.index);
  tintedSkins.set(key, copy);
  return copy;
}
