// The instruments that the pointer holds: y runs along the handle, from the working tip at the origin.
import {
  BoxGeometry,
  type BufferGeometry,
  CylinderGeometry,
  Group,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { painted, sharedLook } from '../entities/looks';
import type { Vec3 } from '../level/definition';
import { paintedToonMaterial } from '../scene/voxels';

/**
 * `buildToolModel` fills this in and `ToolLook` moves it: the whole `root` follows the pointer,
 * while `spin` is a descendant that gets its own rotation on top.
 */
export interface ToolModel {
  readonly root: Object3D;
  /** The part that turns while the tool works. */
  readonly spin: Object3D | undefined;
  /** It moves to and fro over the dirt; all others tremble. */
  readonly rubs: boolean;
}

/** A box by width, height and depth, or a rod by radius and height; `tilt` turns it about z. */
type Part = readonly [size: Vec3 | readonly [number, number], color: string, at: Vec3, tilt?: number];

// biome-ignore format: one part a line
const stillParts: ReadonlyMap<string, readonly Part[]> = new Map<string, readonly Part[]>([
  ['brush', [
    [[0.09, 0.22, 0.09], '#ffffff', [-0.12, 0.11, -0.06]],
    [[0.09, 0.22, 0.09], '#ffffff', [-0.12, 0.11, 0.06]],
    [[0.09, 0.22, 0.09], '#bfe8ff', [0, 0.11, -0.06]],
    [[0.09, 0.22, 0.09], '#bfe8ff', [0, 0.11, 0.06]],
    [[0.09, 0.22, 0.09], '#ffffff', [0.12, 0.11, -0.06]],
    [[0.09, 0.22, 0.09], '#ffffff', [0.12, 0.11, 0.06]],
    [[0.42, 0.08, 0.26], '#2fa8ff', [0, 0.26, 0]],
    [[0.12, 1.5, 0.1], '#2fa8ff', [0.12, 0.95, 0]],
    [[0.14, 0.5, 0.12], '#ffffff', [0.12, 1.45, 0]],
  ]],
  ['scraper', [
    [[0.05, 0.16, 0.05], '#e8eef4', [0.06, 0.08, 0]],
    [[0.16, 0.05, 0.05], '#e8eef4', [0, 0.17, 0]],
    [[0.04, 0.9], '#c9d3dc', [0, 0.62, 0]],
    [[0.09, 0.9], '#7fd6c9', [0, 1.5, 0]],
  ]],
  ['drill', [
    [[0.22, 0.2, 0.22], '#d6dde4', [0, 0.36, 0]],
    [[0.1, 1.4], '#e9eef2', [0, 1.15, 0]],
    [[0.11, 0.18], '#ffb02e', [0, 0.6, 0]],
    [[0.07, 0.5], '#9aa4ae', [0, 2.05, 0]],
  ]],
  ['sponge', [
    [[0.5, 0.3, 0.36], '#ffd84a', [0, 0.15, 0]],
    [[0.5, 0.08, 0.36], '#3fbf5f', [0, 0.34, 0]],
  ]],
  ['filler', [
    [[0.18, 0.06, 0.12], '#f4f4f4', [0, 0.04, 0]],
    [[0.035, 0.6], '#c9d3dc', [0, 0.38, 0]],
    [[0.1, 1.1], '#5a6cff', [0, 1.2, 0]],
    [[0.14, 0.1, 0.14], '#9fe8ff', [0, 1.8, 0]],
  ]],
  ['tweezers', [
    [[0.025, 1.2], '#d6dde4', [-0.05, 0.65, 0], -0.06],
    [[0.025, 1.2], '#d6dde4', [0.05, 0.65, 0], 0.06],
    [[0.22, 0.12, 0.12], '#7fd6c9', [0, 1.3, 0]],
  ]],
  ['pliers', [
    [[0.07, 0.22, 0.07], '#c9d3dc', [-0.04, 0.11, 0]],
    [[0.07, 0.22, 0.07], '#c9d3dc', [0.04, 0.11, 0]],
    [[0.22, 0.14, 0.1], '#aab4be', [0, 0.3, 0]],
    [[0.06, 1.2, 0.07], '#ff7a4a', [-0.09, 0.95, 0], -0.054],
    [[0.06, 1.2, 0.07], '#ff7a4a', [0.09, 0.95, 0], 0.054],
  ]],
  ['suction', [
    [[0.06, 0.35], '#e8f4ff', [0, 0.18, 0], 0.5],
    [[0.07, 1.2], '#cfe6ff', [0, 0.9, 0]],
    [[0.09, 0.5], '#7fb6e8', [0, 1.7, 0]],
  ]],
  ['forceps', [
    [[0.08, 0.26, 0.12], '#c9d3dc', [-0.06, 0.13, 0]],
    [[0.08, 0.26, 0.12], '#c9d3dc', [0.06, 0.13, 0]],
    [[0.24, 0.12, 0.12], '#aab4be', [0, 0.33, 0]],
    [[0.07, 1.3, 0.08], '#9aa4ae', [-0.08, 1, 0], -0.04],
    [[0.07, 1.3, 0.08], '#9aa4ae', [0.08, 1, 0], 0.04],
  ]],
  ['gauze', [
    [[0.36, 0.08, 0.3], '#fbfbf6', [0, 0.06, 0]],
    [[0.3, 0.05, 0.26], '#eeeee6', [0, 0.12, 0]],
    [[0.025, 1.1], '#d6dde4', [0, 0.7, 0]],
  ]],
  ['implant', [
    [[0.07, 0.04], '#b8c2cc', [0, 0.03, 0]],
    [[0.064, 0.04], '#b8c2cc', [0, 0.09, 0]],
    [[0.058, 0.04], '#b8c2cc', [0, 0.15, 0]],
    [[0.052, 0.04], '#b8c2cc', [0, 0.21, 0]],
    [[0.046, 0.04], '#b8c2cc', [0, 0.27, 0]],
    [[0.03, 0.4], '#9aa4ae', [0, 0.45, 0]],
    [[0.09, 1], '#5fd48a', [0, 1.1, 0]],
  ]],
  ['mirror', [
    [[0.025, 0.7], '#c9d3dc', [0, 0.45, 0]],
    [[0.07, 1.1], '#9aa4ae', [0, 1.3, 0]],
  ]],
  ['polisher', [
    [[0.16, 0.16, 0.16], '#d6dde4', [0, 0.2, 0]],
    [[0.09, 1.3], '#e9eef2', [0, 0.95, 0]],
    [[0.1, 0.16], '#5fd48a', [0, 0.45, 0]],
  ]],
  ['spray', [
    [[0.05, 0.3], '#c9d3dc', [0, 0.15, 0]],
    [[0.11, 1.1], '#e9eef2', [0, 0.8, 0]],
    [[0.14, 0.24, 0.3], '#2fa8ff', [0, 1.1, 0.18]],
  ]],
]);

// biome-ignore format: one part a line
const spinningParts: ReadonlyMap<string, readonly Part[]> = new Map<string, readonly Part[]>([
  ['drill', [
    [[0.03, 0.26], '#f4f4f4', [0, 0.13, 0]],
    [[0.1, 0.03, 0.03], '#c0c8d0', [0, 0.13, 0]],
  ]],
  ['polisher', [
    [[0.09, 0.12], '#7fd6ff', [0, 0.06, 0]],
    [[0.05, 0.13], '#3a8ab0', [0, 0.06, 0]],
  ]],
]);

/**
 * Rubbing and spinning are independent: the polisher does both, the drill spins but trembles, and
 * the brush only rubs.
 */
const rubbingModels: ReadonlySet<string> = new Set(['brush', 'sponge', 'polisher']);

/**
 * Links the mesh named inside the builder to the search made after it, so both must use this
 * constant.
 */
const spinName = 'spin';

/** An unknown model shows nothing. */
export function buildToolModel(model: string): ToolModel {
  // The key carries the prefix `tool `, which keeps instruments apart from other shared looks such
  // as `book`. The builder depends on nothing but `model`, so the key tells all that can differ.
  const root = sharedLook(`tool ${model}`, () => {
    const look = new Group();
    const still = stillParts.get(model);
    const spinning = spinningParts.get(model);
    // Parts that never move against each other become one mesh. The turning ones need a second
    // mesh, or the handle would spin along with them.
    if (still) look.add(meshOf(still));
    if (spinning) look.add(Object.assign(meshOf(spinning), { name: spinName }));
    // The disc stays out of `stillParts` because it has a metallic material, while everything
    // listed there shares the painted one.
    if (model === 'mirror') look.add(mirrorDisc());
    return look;
  });
  // The search goes through the returned object, since the builder's own variables are out of
  // reach here. It gives undefined for a model without spinning parts, and `hold` then skips the
  // rotation.
  return { root, spin: root.getObjectByName(spinName), rubs: rubbingModels.has(model) };
}

/**
 * One material serves the whole merged mesh, so the colour of each part has to travel in its
 * geometry. Merging also needs the same set of attributes on every part, which is why they all
 * pass through `shapeOf`.
 */
function meshOf(parts: readonly Part[]): Mesh {
  const mesh = new Mesh(mergeGeometries(parts.map(shapeOf)), paintedToonMaterial());
  mesh.castShadow = true;
  return mesh;
}

function shapeOf([size, color, [x, y, z], tilt = 0]: Part): BufferGeometry {
  // `first` is the width of a box but the radius of a rod. A size of two numbers leaves `depth`
  // undefined, and that alone selects the rod: `[0.04, 0.9]` is 0.08 thick and 0.9 long.
  const [first, height, depth] = size;
  const shape =
    depth === undefined ? new CylinderGeometry(first, first, height, 8) : new BoxGeometry(first, height, depth);
  // Tilting comes before moving, so a part turns about its own middle and not about the tip of the
  // tool. The left arm of the tweezers, 1.2 long at x −0.05 with tilt −0.06, has its lower end
  // near x −0.086 and its upper end near −0.014: open at the tip, closed at the top.
  return painted(shape.rotateZ(tilt).translate(x, y, z), color);
}

function mirrorDisc(): Mesh {
  const glass = new MeshStandardMaterial({ color: '#e8f2f8', metalness: 1, roughness: 0.05 });
  // A cylinder stands along y, so the quarter turn about x makes the flat faces look along z. With
  // its middle at y 0.05 the disc reaches up to 0.27, and the rod, which begins at 0.1, runs into
  // it without a gap.
  const disc = new Mesh(new CylinderGeometry(0.22, 0.22, 0.03, 20).rotateX(Math.PI / 2).translate(0, 0.05, 0), glass);
  disc.castShadow = true;
  return disc;
}
