// The geometry of each thing that stands on an undersea ground: made from its seed, or taken out of a model.
import { BufferAttribute, type BufferGeometry, Mesh, PropertyBinding } from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { createModel, hasModel } from '../../base/models';
import { buildPropGeometry } from './propShapes';
import type { ScenePropDef } from './sceneRecord';

/** The model of a whole modelled ground. */
export const levelModel = 'level';

const kept: readonly string[] = ['position', 'normal', 'uv'];

/** For the run: a level that is tried again needs the same ones. Never drawn themselves, so they hold nothing on the GPU. */
const known = new Map<string, BufferGeometry>();

/** Shared: callers copy it. Nothing when there is no such model. */
export function propGeometry({ seed, type }: ScenePropDef): BufferGeometry | undefined {
  const modelled = type.includes(':');
  const key = modelled ? type : `${type}:${seed}`;
  const geometry = known.get(key) ?? (modelled ? modelGeometry(type) : buildPropGeometry(type, seed));
  if (geometry) known.set(key, geometry);
  return geometry;
}

/** The meshes of a model, each where it stands in it. */
export function modelMeshes(key: string): Mesh[] {
  if (!hasModel(key)) return [];
  const { root } = createModel(key);
  root.updateMatrixWorld(true);
  const meshes: Mesh[] = [];
  root.traverse(object => {
    if (object instanceof Mesh) meshes.push(object);
  });
  return meshes;
}

/** The name that the model's maker gave it; the one of its node leaves out some signs. */
export function storedName({ name, userData }: Mesh): string {
  return typeof userData.name === 'string' ? userData.name : name;
}

function modelGeometry(type: string): BufferGeometry | undefined {
  const colon = type.indexOf(':');
  const [kind, name] = [type.slice(0, colon), type.slice(colon + 1)];
  const meshes =
    kind === 'glb'
      ? modelMeshes(name)
      : modelMeshes(levelModel).filter(
          mesh => storedName(mesh) === name || mesh.name === PropertyBinding.sanitizeNodeName(name),
        );
  if (meshes.length === 0) return undefined;
  const whole = mergeGeometries(meshes.map(plainGeometry));
  whole.computeBoundingBox();
  const { min, max } = whole.boundingBox ?? {};
  if (min && max) whole.translate(-(min.x + max.x) / 2, -min.y, -(min.z + max.z) / 2);
  return whole;
}

/** In the model's own space, and with nothing that the others may lack. */
function plainGeometry(mesh: Mesh): BufferGeometry {
  const moved = mesh.geometry.clone().applyMatrix4(mesh.matrixWorld);
  const plain = moved.index ? moved.toNonIndexed() : moved;
  for (const name of Object.keys(plain.attributes)) if (!kept.includes(name)) plain.deleteAttribute(name);
  const { count } = plain.getAttribute('position');
  if (!plain.hasAttribute('normal')) plain.computeVertexNormals();
  if (!plain.hasAttribute('uv')) plain.setAttribute('uv', new BufferAttribute(new Float32Array(2 * count), 2));
  return plain;
}
