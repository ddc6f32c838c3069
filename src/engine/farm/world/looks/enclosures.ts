// Where animals live and people play: zoo yards, glass houses, aquariums, paddocks and the minigolf.
import { MeshStandardMaterial, type Object3D } from 'three';
import { markShared } from '../../../base/shared';
import { makeArtModel } from '../models/artModels';
import { addBox } from '../models/boxes';
import { modelInstance } from '../models/packs';
import { emojiSign } from '../models/signs';
import { makeWaterDisc } from '../terrain/sea';
import { coldKinds } from './habitats';

/**
 * What a fence looks like; how large a yard it surrounds is for addFence's caller to say. The gate
 * must be narrower than that yard, as the front rails share the width that it leaves.
 */
interface Fence {
  colour: string;
  post: string;
  /** The heights of the rails. */
  rails: readonly number[];
  /** The gap in the middle of the front. */
  gate: number;
  postHeight: number;
  postWidth: number;
}

const zooFence: Fence = {
  colour: '#7a6a5a',
  post: '#5a4a3a',
  rails: [0.62, 0.3],
  gate: 0.7,
  postHeight: 0.7,
  postWidth: 0.09,
};
const paddockFence: Fence = {
  colour: '#b98a5a',
  post: '#8a5a38',
  rails: [0.38, 0.2],
  gate: 1.4,
  postHeight: 0.5,
  postWidth: 0.08,
};

const snow = '#e8f0f4';
const jungle = '#8ac05a';
const savanna = '#d8c888';
const meadow = '#b8d878';
/**
 * The first row that holds the kind gives the ground, and a kind in none gets the meadow. The rows
 * are apart from the lists below: an elephant has savanna here and a pond through bathers.
 */
const yardGrounds: readonly (readonly [colour: string, kinds: readonly string[]])[] = [
  [snow, 'penguin polarbear walrus sealion reindeer arcticfox'.split(' ')],
  [jungle, 'panda redpanda gorilla tiger sloth koala'.split(' ')],
  [savanna, 'zebra giraffe elephant camel ostrich kangaroo rhino cheetah emu'.split(' ')],
];
const bathers = 'hippo penguin flamingo elephant polarbear walrus sealion croc swan beaver otter'.split(' ');
const treeLovers = 'giraffe lemur panda zebra koala sloth gorilla tiger peacock redpanda'.split(' ');
/**
 * Looked up only for kinds that are in treeLovers too, so a name listed here alone changes
 * nothing.
 */
const bambooEaters = ['panda', 'redpanda'];

const glassMaterials = new Map<string, MeshStandardMaterial>();

/** An icy room behind glass. */
export function makeGlassHouse(group: Object3D, emoji: string): void {
  addFloor(group, 2.7, 0.08, 2.5, '#eef6fb');
  addBox(0.8, 0.8, 0.7, '#cfe8f6', -0.9, 0.48, -0.8, group);
  addBox(1, 0.5, 0.7, '#cfe8f6', 0.7, 0.33, -0.9, group);
  addBox(0.5, 0.4, 0.7, '#cfe8f6', -1, 0.28, 0.4, group);
  // The glass reaches from 0.05 to 1.55, so its foot is in the floor and its top in the rim, which
  // begins at 1.54.
  addGlass(group, 2.6, 1.5, 2.4, 0, 0.8, 0, '#bfe6f8', 0.22);
  addRim(group, 2.7, 0.08, 2.5, '#8ab0c8', 1.58);
  addRimSign(emoji, group, 1.9, 1.18);
}

export function makeAquarium(group: Object3D, emoji: string): void {
  addBox(2.7, 0.1, 2.3, '#3a6a9a', 0, 0.05, 0, group);
  addGlass(group, 2.5, 1.5, 2.1, 0, 0.85, 0, '#7ad0f0', 0.32);
  addRim(group, 2.6, 0.1, 2.2, '#2a4a7a', 1.65);
  addBox(0.25, 0.4, 0.25, '#e86a3a', -0.8, 0.3, -0.5, group);
  addBox(0.25, 0.4, 0.25, '#4ad8a0', 0.7, 0.3, -0.5, group);
  addRimSign(emoji, group, 1.97, 1.03);
}

/** Only the edge of a roof: the player looks at the animals from above. */
function addRim(group: Object3D, width: number, height: number, depth: number, colour: string, y: number): void {
  const beam = 0.12;
  for (const side of [-1, 1]) {
    // The front and back beams run the full width, and the side beams are two beams shorter than
    // the depth, so the corners don't overlap: a depth of 2.5 leaves 2.26. Half a beam is taken
    // off each position so that the outer faces meet the given size.
    addBox(width, height, beam, colour, 0, y, (side * (depth - beam)) / 2, group);
    addBox(beam, height, depth - 2 * beam, colour, (side * (width - beam)) / 2, y, 0, group);
  }
}

/** Stands on a corner of the rim, where it hides nobody. */
function addRimSign(emoji: string, group: Object3D, y: number, z: number): void {
  emojiSign(emoji, group, y, z, 0.5).position.x = 0.95;
}

/** A fenced yard with what the kind of animal likes. */
export function makeZooEnclosure(group: Object3D, kind: string): void {
  // coldKinds has more kinds than the snow row of yardGrounds: an ox, for one, gets the glass and
  // the machine but stands on meadow.
  if (coldKinds.has(kind)) addCooling(group);
  addFloor(group, 2.7, 0.05, 2.5, yardGrounds.find(([, kinds]) => kinds.includes(kind))?.[0] ?? meadow);
  addFence(group, 2.7, 2.5, zooFence);
  if (bathers.includes(kind)) {
    const pond = makeWaterDisc(0.75);
    // A little above the floor, whose top is at 0.05, or the water would be hidden.
    pond.position.set(0.45, 0.07, -0.3);
    group.add(pond);
  }
  if (treeLovers.includes(kind)) {
    const model = bambooEaters.includes(kind) ? 'crops_bambooStageB' : 'tree_default';
    const tree = modelInstance('nat', model, kind === 'giraffe' ? 2.6 : 1.6);
    tree.position.set(-0.8, 0, -0.75);
    group.add(tree);
  }
  if (kind === 'penguin') {
    addBox(0.5, 0.35, 0.4, '#f4f8fc', -0.8, 0.2, -0.7, group);
    addBox(0.5, 0.35, 0.4, '#f4f8fc', -0.4, 0.2, -0.9, group);
  }
  if (kind === 'lemur') {
    addBox(0.1, 1.2, 0.1, '#8a5a38', 0.7, 0.6, -0.7, group);
    addBox(0.6, 0.08, 0.08, '#8a5a38', 0.7, 1.1, -0.7, group);
  }
}

/** A fenced meadow with a trough in the corner. */
export function makePaddock(group: Object3D, width: number, depth: number): void {
  addFloor(group, width, 0.05, depth, '#a8d878');
  addFence(group, width, depth, paddockFence);
  const x = width / 2 - 0.7;
  const trough = makeArtModel('bi_water-trough', 0.9);
  // Where the model can't be had, a plain box takes its place; the water below shifts with it,
  // from 0.4 to 0.35 off the back.
  if (trough) {
    trough.position.set(x, 0, -depth / 2 + 0.4);
    group.add(trough);
  } else addBox(0.8, 0.22, 0.3, '#8a5a38', x, 0.11, -depth / 2 + 0.35, group);
  addBox(0.7, 0.05, 0.22, '#7ab0c8', x, 0.23, -depth / 2 + (trough ? 0.4 : 0.35), group);
}

/** Glass on all sides and a machine beside it that keeps the yard cold. */
function addCooling(group: Object3D): void {
  for (const side of [-1, 1]) {
    addGlass(group, 2.7, 1.25, 0.04, 0, 0.72, side * 1.25);
    addGlass(group, 0.04, 1.25, 2.5, side * 1.35, 0.72, 0);
  }
  // Outside the pane at 1.35: the body is 0.4 wide and begins at 1.42.
  const [x, z] = [1.62, -0.6];
  addBox(0.42, 0.14, 0.62, '#5a6a72', x, 0.07, z, group);
  addBox(0.4, 0.56, 0.6, '#e8ecef', x, 0.42, z, group);
  for (let i = -1; i <= 1; i++) addBox(0.03, 0.4, 0.1, '#9aa6ac', x + 0.21, 0.42, z + i * 0.17, group);
  addBox(0.3, 0.05, 0.5, '#6ad8ff', x, 0.725, z, group);
}

function addFloor(group: Object3D, width: number, height: number, depth: number, colour: string): void {
  addBox(width, height, depth, colour, 0, height / 2, 0, group).castShadow = false;
}

/** Rails round a yard, with a gate in the middle of the front and posts at the corners and beside it. */
function addFence(group: Object3D, width: number, depth: number, fence: Fence): void {
  const { colour, post, rails, gate, postHeight, postWidth } = fence;
  const [x, z] = [width / 2, depth / 2];
  // What the gate leaves of the front, for one side: a width of 2.7 and a gate of 0.7 give 1, so
  // that rail is centred at 0.85 and spans 0.35 to 1.35.
  const half = (width - gate) / 2;
  for (const y of rails) {
    addBox(width, 0.06, 0.06, colour, 0, y, -z, group);
    for (const side of [-1, 1]) {
      addBox(0.06, 0.06, depth, colour, side * x, y, 0, group);
      addBox(half, 0.06, 0.06, colour, side * (x - half / 2), y, z, group);
    }
  }
  for (const side of [-1, 1]) {
    addBox(postWidth, postHeight, postWidth, post, side * x, postHeight / 2, -z, group);
    // The corner, then the edge of the gate; with the back corners that makes six posts.
    for (const at of [x, gate / 2]) {
      addBox(postWidth, postHeight, postWidth, post, side * at, postHeight / 2, z, group);
    }
  }
}

function addGlass(
  group: Object3D,
  width: number,
  height: number,
  depth: number,
  x: number,
  y: number,
  z: number,
  colour = '#bfe6f8',
  opacity = 0.24,
): void {
  const pane = addBox(width, height, depth, colour, x, y, z, group);
  pane.material = glassMaterial(colour, opacity);
  // Shadow maps take no account of this transparency, so the pane would throw the shadow of a
  // solid box.
  pane.castShadow = false;
}

function glassMaterial(colour: string, opacity: number): MeshStandardMaterial {
  const key = colour + opacity;
  let glass = glassMaterials.get(key);
  if (!glass) {
    // Without writing depth, a pane doesn't stop other see-through things behind it from being
    // drawn after it.
    const look = { color: colour, opacity, transparent: true, depthWrite: false, flatShading: true };
    glass = markShared(new MeshStandardMaterial(look));
    glassMaterials.set(key, glass);
  }
  // The same object for all panes of that look: changing it in place changes them all, in other
  // yards too.
  return glass;
}
