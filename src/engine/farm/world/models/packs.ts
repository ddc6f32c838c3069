// Models at rest, by pack and name: each is measured and melted once, and then only copied.
import { Box3, Group, type Object3D, Vector3 } from 'three';
import { createModel, hasModel } from '../../../base/models';
import { markTreeShared } from '../../../base/shared';
import { farmScene } from '../../core/stage';
import { mergeMeshes } from './baking';

/** Each model centred, standing on the ground, its longest side 1. */
const unitModels = new Map<string, Group>();
const missing = new Set<string>();

export function hasPackModel(pack: string, name: string): boolean {
  return packKey(pack, name) !== null;
}

/** A model whose longest side has the size given; an empty group when the build lacks it. */
export function modelInstance(pack: string, name: string, size = 1): Group {
  const instance = new Group();
  const key = packKey(pack, name);
  if (key) instance.add(...unitModel(key).children.map(mesh => mesh.clone()));
  else warnOfMissing(name);
  instance.scale.setScalar(size);
  return instance;
}

/** Puts a model into the world. */
export function placeModel(pack: string, name: string, x: number, z: number, size = 1, yaw = 0, y = 0): Group {
  const instance = modelInstance(pack, name, size);
  instance.position.set(x, y, z);
  instance.rotation.y = yaw;
  farmScene.add(instance);
  return instance;
}

/** The registry's key of a pack's model: some packs write their name before it. */
export function packKey(pack: string, name: string): string | null {
  const withPack = `${pack}_${name}`;
  if (hasModel(withPack)) return withPack;
  return hasModel(name) ? name : null;
}

function warnOfMissing(name: string): void {
  if (missing.has(name)) return;
  missing.add(name);
  console.warn('modelo faltando', name);
}

/** Melts a model into few meshes: centred, standing on the ground, its longest side 1. */
export function unitModelOf(root: Object3D): Group {
  const bounds = new Box3().setFromObject(root);
  const size = bounds.getSize(new Vector3());
  const middle = bounds.getCenter(new Vector3());
  root.position.sub(middle.setY(bounds.min.y));
  const holder = new Group().add(root);
  holder.scale.setScalar(1 / (Math.max(size.x, size.y, size.z) || 1));
  const unit = new Group();
  mergeMeshes([holder], unit);
  markTreeShared(unit);
  return unit;
}

function unitModel(key: string): Group {
  let unit = unitModels.get(key);
  if (!unit) {
    unit = unitModelOf(createModel(key).root);
    unitModels.set(key, unit);
  }
  return unit;
}
