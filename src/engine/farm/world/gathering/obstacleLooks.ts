// What rocks, logs, stumps and trees look like: each one mesh, its geometry shared by all that look alike.
import {
  CircleGeometry,
  CylinderGeometry,
  Group,
  IcosahedronGeometry,
  Mesh,
  type Object3D,
  Raycaster,
  Vector3,
} from 'three';
import { markTreeShared } from '../../../base/shared';
import { mergeMeshes } from '../models/baking';
import { addBox, flatMaterial } from '../models/boxes';
import { modelInstance } from '../models/packs';

const treeModels = ['tree_default', 'tree_oak', 'tree_fat', 'tree_pineRoundA', 'tree_default_fall'];
const treeSizes = [2.4, 2.7, 3];

const fruitTreeSize = 2.3;
/** Where fruit hangs, seen from the middle of the crown: the turn from +z and the height above it, in radians. */
const fruitPlaces: readonly (readonly [around: number, up: number])[] = [
  [-0.9, 0.1],
  [-0.25, -0.15],
  [0.5, 0],
  [1.2, 0.2],
  [-0.5, 0.65],
  [0.25, 0.6],
  [1, 0.8],
  [-1.5, 0.6],
  [2.6, 0.3],
  [-2.5, 0.2],
];

const melted = new Map<string, Mesh>();

const builders: Readonly<Record<string, () => Object3D>> = {
  minerio: buildOre,
  rocha: () => modelInstance('nat', 'rock_largeA', 1.3),
  pedregulho: () => modelInstance('nat', 'rock_tallA', 1.9),
  tronco: buildLog,
  toco: () => modelInstance('nat', 'stump_roundDetailed', 1),
};

/** `k`: the variant of a tree. */
export function makeObstacleMesh(type: string, k: number): Mesh {
  const build = builders[type];
  if (build) return copyOf(type, build);
  const name = treeModels[k % treeModels.length] ?? '';
  const size = treeSizes[k % treeSizes.length] ?? 1;
  return copyOf(`${name} ${size}`, () => modelInstance('nat', name, size));
}

/** What a felled tree leaves. */
export function makeStump(): Mesh {
  return copyOf('stump', () => modelInstance('nat', 'stump_roundDetailed', 0.8));
}

export function makeWildFruitTree(colour: string): Mesh {
  return copyOf(`fruit ${colour}`, () => {
    const tree = modelInstance('nat', 'tree_default', fruitTreeSize);
    tree.updateMatrixWorld(true);
    const fruit = new Mesh(new IcosahedronGeometry(0.15), flatMaterial(colour));
    const crown = new Vector3(0, 0.66 * fruitTreeSize, 0);
    const hanging = fruitPlaces.flatMap(([around, up]) => {
      const out = new Vector3().setFromSphericalCoords(fruitTreeSize, Math.PI / 2 - up, around);
      const [hit] = new Raycaster(out.clone().add(crown), out.clone().negate().normalize()).intersectObject(tree);
      if (!hit) return [];
      const copy = fruit.clone();
      copy.position.copy(hit.point);
      return copy;
    });
    return new Group().add(tree, ...hanging);
  });
}

function copyOf(key: string, build: () => Object3D): Mesh {
  let model = melted.get(key);
  if (!model) {
    model = melt(build()) ?? melt(buildBlock()) ?? new Mesh();
    melted.set(key, model);
  }
  const { geometry, material } = model;
  const copy = new Mesh(geometry, material);
  copy.castShadow = true;
  copy.receiveShadow = true;
  return copy;
}

function melt(object: Object3D): Mesh | undefined {
  const holder = new Group();
  mergeMeshes([object], holder);
  markTreeShared(holder);
  return holder.children.find(child => child instanceof Mesh);
}

/** In the place of a model that the build lacks. */
function buildBlock(): Group {
  const block = new Group();
  addBox(0.8, 0.8, 0.8, '#a8a8a8', 0, 0.4, 0, block);
  return block;
}

/** A rock with orange ore in its sides. */
function buildOre(): Group {
  const rock = new Group();
  rock.add(modelInstance('nat', 'rock_largeA', 1.3));
  for (let k = 0; k < 4; k++) {
    const angle = 1.6 * k;
    addBox(0.16, 0.12, 0.16, '#d8782a', 0.4 * Math.cos(angle), 0.45 + 0.2 * (k % 2), 0.4 * Math.sin(angle), rock);
  }
  return rock;
}

/** A lying log with its cut ends. */
function buildLog(): Group {
  const log = new Group();
  const trunk = new Mesh(new CylinderGeometry(0.28, 0.3, 1.8, 9, 1, true), flatMaterial('#8a5a38'));
  trunk.rotation.z = Math.PI / 2;
  log.add(trunk);
  for (const side of [-1, 1]) {
    const end = new Mesh(new CircleGeometry(0.27, 9), flatMaterial('#d8b080'));
    end.rotation.y = (side * Math.PI) / 2;
    end.position.x = side * 0.91;
    log.add(end);
  }
  log.position.y = 0.28;
  const holder = new Group();
  holder.add(log);
  return holder;
}
