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

const logLength = 1.8;
const barkStrips = 10;
const barkColours = ['#8a5a38', '#6f452a', '#9a6842'];
/** From the bark to the heart. */
const ringColours = ['#d8b080', '#b07c4a', '#e6c48e', '#b07c4a'];
const mossPatches = [
  [-0.45, 0.02, 0.3],
  [-0.22, -0.06, 0.2],
] as const;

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

/** A lying log: bark in strips of all lengths, rings at its cut ends, moss, and where a branch was. */
function buildLog(): Group {
  const log = new Group();
  const strip = (2 * Math.PI) / barkStrips;
  for (let k = 0; k < barkStrips; k++) {
    // Each strip is cracked at another place, and stands out a little more or less than its neighbours.
    const crack = logLength * (0.25 + 0.5 * ((k * 0.38) % 1));
    const radius = 0.29 + 0.025 * (k % 2);
    let from = -logLength / 2;
    for (const [part, length] of [crack, logLength - crack].entries()) {
      const shape = new CylinderGeometry(radius, radius, length - 0.03, 1, 1, true, k * strip, strip);
      const bark = new Mesh(shape, flatMaterial(barkColours[(k + 2 * part) % barkColours.length] ?? ''));
      bark.position.y = from + length / 2;
      from += length;
      log.add(bark);
    }
  }
  log.add(new Mesh(new CylinderGeometry(0.275, 0.275, logLength - 0.02, barkStrips, 1, true), flatMaterial('#4e3220')));
  for (const side of [-1, 1]) {
    ringColours.forEach((colour, ring) => {
      const cut = new Mesh(new CircleGeometry(0.285 - 0.065 * ring, barkStrips), flatMaterial(colour));
      cut.rotation.x = (-side * Math.PI) / 2;
      cut.position.y = side * (logLength / 2 + 0.004 * ring);
      log.add(cut);
    });
  }
  log.rotation.z = Math.PI / 2;
  log.position.y = 0.28;
  const branch = new Mesh(new CylinderGeometry(0.07, 0.1, 0.26, 6), flatMaterial('#7a4c2e'));
  const cut = new Mesh(new CircleGeometry(0.06, 6), flatMaterial('#e6c48e'));
  cut.rotation.x = -Math.PI / 2;
  cut.position.y = 0.135;
  branch.add(cut);
  branch.position.set(0.42, 0.6, 0.1);
  branch.rotation.x = 0.4;
  const holder = new Group();
  holder.add(log, branch);
  for (const [x, z, size] of mossPatches) addBox(size, 0.05, 0.6 * size, '#7fa83e', x, 0.575, z, holder);
  return holder;
}
