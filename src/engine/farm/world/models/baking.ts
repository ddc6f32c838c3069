// Melts many meshes into few: what stands still is drawn at once, whatever number of parts it was built from.
import { AnimationMixer, Group, InstancedMesh, Light, type Material, Mesh, Object3D, Points, Sprite } from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { paintedMaterial } from './boxes';
import { isPaintable, paintMeshes } from './painting';

/** The parts of a look that their owners move every frame; baking leaves them alone. */
export interface MovingParts {
  /** The head of a sprinkler. */
  spin?: Object3D;
  /** The sails of a mill. */
  blade?: Object3D;
  saw?: Object3D;
  /** The rod of a water pump. */
  piston?: Object3D;
  /** Puffs over a chimney. */
  smoke?: Object3D;
  /** A toy train on its round. */
  train?: Object3D;
  /** What a tower shoots with. */
  gun?: Object3D;
}

const partsByRoot = new WeakMap<Object3D, MovingParts>();

/** The named moving parts of a look: builders write them, movers read them. */
export function movingParts(root: Object3D): MovingParts {
  let parts = partsByRoot.get(root);
  if (!parts) {
    parts = {};
    partsByRoot.set(root, parts);
  }
  return parts;
}

/** Adds the objects to the target as few meshes; they themselves stay as they are. */
export function mergeMeshes(objects: readonly (Object3D | null | undefined)[], target: Object3D): void {
  const meshes: Mesh[] = [];
  for (const object of objects) {
    if (!object) continue;
    object.updateWorldMatrix(true, true);
    object.traverse(part => {
      if (part instanceof Mesh && !Array.isArray(part.material)) meshes.push(part);
    });
  }
  for (const group of groupByLook(meshes)) {
    const merged = meltGroup(group, null);
    if (merged) target.add(merged);
  }
}

/** All of the object that shows nothing but flat colours, as one mesh; null when there is nothing of it. */
export function meltPainted(object: Object3D): Mesh | null {
  const melted = new Group();
  mergeMeshes([object], melted);
  const meshes = melted.children.filter(child => child instanceof Mesh);
  return meshes.find(({ material }) => material === paintedMaterial()) ?? null;
}

/** Melts what stands still below a root, which itself may move on as a whole. */
export function bakeStatic(root: Object3D): void {
  root.updateWorldMatrix(true, true);
  for (const group of groupByLook(restingMeshes(root))) {
    if (group.length < 2) continue;
    const merged = meltGroup(group, root);
    if (!merged) continue;
    // Inner parts first, so that what hangs on a melted mesh is known when its turn comes.
    for (const mesh of group.reverse()) takeOut(mesh, root);
    root.add(merged);
  }
}

function restingMeshes(root: Object3D): Mesh[] {
  const moving = new Set<Object3D>(Object.values(movingParts(root)));
  const meshes: Mesh[] = [];
  const visit = (object: Object3D): void => {
    if (moving.has(object) || !object.visible || object.userData.mixer instanceof AnimationMixer) return;
    if (object instanceof Sprite || object instanceof Light || object instanceof Points) return;
    if (isRigid(object)) meshes.push(object);
    for (const child of object.children) visit(child);
  };
  for (const child of root.children) visit(child);
  return meshes;
}

function isRigid(object: Object3D): object is Mesh {
  if (!(object instanceof Mesh) || Array.isArray(object.material)) return false;
  return !(object instanceof InstancedMesh) && !('skeleton' in object);
}

/** Whatever can be painted goes together; the rest by its material and the layout of its geometry. */
function groupByLook(meshes: readonly Mesh[]): Mesh[][] {
  const groups = new Map<string, Mesh[]>();
  for (const mesh of meshes) {
    const material = mesh.material as Material;
    const { attributes, index } = mesh.geometry;
    const key = isPaintable(material) ? 'paint' : [material.uuid, ...Object.keys(attributes).sort(), !!index].join();
    const group = groups.get(key);
    if (group) group.push(mesh);
    else groups.set(key, [mesh]);
  }
  return [...groups.values()];
}

/** One mesh in the space of the root, or null when the geometries do not fit together. */
function meltGroup(group: readonly Mesh[], root: Object3D | null): Mesh | null {
  const [first] = group;
  if (!first) return null;
  const toRoot = root?.matrixWorld.clone().invert();
  const material = first.material as Material;
  const isPaint = isPaintable(material);
  const geometry = isPaint ? paintMeshes(group, toRoot) : joinGeometries(group, toRoot);
  if (!geometry) return null;
  const merged = new Mesh(geometry, isPaint ? paintedMaterial() : material);
  merged.castShadow = group.some(({ castShadow }) => castShadow);
  merged.receiveShadow = true;
  return merged;
}

function joinGeometries(group: readonly Mesh[], toRoot?: Mesh['matrixWorld']): Mesh['geometry'] | null {
  const copies = group.map(({ geometry, matrixWorld }) => {
    const copy = geometry.clone().applyMatrix4(matrixWorld);
    return toRoot ? copy.applyMatrix4(toRoot) : copy;
  });
  if (copies.length === 1) return copies[0] ?? null;
  const joined = mergeGeometries(copies);
  for (const copy of copies) copy.dispose();
  return joined;
}

/** Removes a melted mesh and the groups that it leaves empty; what else hangs on it keeps its place. */
function takeOut(mesh: Mesh, root: Object3D): void {
  const { parent } = mesh;
  if (!parent) return;
  if (mesh.children.length > 0) {
    const holder = new Object3D();
    holder.position.copy(mesh.position);
    holder.quaternion.copy(mesh.quaternion);
    holder.scale.copy(mesh.scale);
    holder.add(...mesh.children);
    parent.add(holder);
  }
  mesh.removeFromParent();
  for (let group: Object3D | null = parent; group && group !== root && group.children.length === 0; ) {
    const above: Object3D | null = group.parent;
    group.removeFromParent();
    group = above;
  }
}
