// What cows of the four breeds look like: plain, brown with a bell, golden, and in the colours of the rainbow.
import {
  Box3,
  BufferAttribute,
  type BufferGeometry,
  Color,
  CylinderGeometry,
  Group,
  MathUtils,
  type MeshStandardMaterial,
  SkinnedMesh,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { markShared } from '../../../base/shared';
import { cowBreeds } from '../../core/catalog/goods';
import { farmScene } from '../../core/stage';
import { makeArtModel } from '../models/artModels';
import { addBox, addShape } from '../models/boxes';
import { paintMeshes } from '../models/painting';
import { rigLegs } from './animals';
import { type Box, readBoxes } from './boxAnimals';
import { hangOn, makeBoxFigure } from './boxFigures';
import { letGraze } from './grazing';

const spotted = 1;
const golden = 2;
const rainbow = 3;

const length = 1.8;
const gold = '#ffcb3c';
const boxCowScale = 0.75;
/** Hair has less colour than nose and horns. */
const hairColour = 0.2;
const deepRainbow = ['#ff4a4a', '#ffc21a', '#42cc42', '#3a8aff', '#b040ff'];
const brightRainbow = ['#ff6a6a', '#ffd84a', '#6ad86a', '#6aaaff', '#c66aff'];

/** Their coats shine a little by themselves, and more at night, whose blue light would make gold brown. */
const shine: Readonly<Record<number, { day: Color; night: Color } | undefined>> = {
  [golden]: { day: new Color('#5a3c00'), night: new Color('#b4780a') },
  [rainbow]: { day: new Color('#1c1424'), night: new Color('#3c2c48') },
};
const shiningCoats = new Map<number, MeshStandardMaterial>();

const boxCows = new Map<number, Box[]>();
let belledBody: BufferGeometry | undefined;
let rainbowBody: BufferGeometry | undefined;

/** A cow of the breed, added to the scene at its origin. */
export function makeCow(tier: number): Group {
  const cow = makeModelCow(tier) ?? makeBoxCow(tier);
  farmScene.add(cow);
  return cow;
}

function makeModelCow(tier: number): Group | null {
  const cow = makeArtModel('bi_cow', length, { tint: tier === golden ? gold : undefined });
  if (!cow) return null;
  cow.traverse(part => {
    if (!(part instanceof SkinnedMesh)) return;
    if (tier === spotted) part.geometry = belledBody ??= putOnBell(cow, part);
    if (tier === rainbow) part.geometry = rainbowBody ??= paintRainbow(part.geometry);
    part.material = coatOf(tier, part.material);
  });
  letGraze(cow);
  return rigLegs(cow);
}

/** All cows of a breed share their coat. */
function coatOf(tier: number, plain: MeshStandardMaterial): MeshStandardMaterial {
  const light = shine[tier];
  if (!light) return plain;
  let coat = shiningCoats.get(tier);
  if (!coat) {
    coat = markShared(plain.clone());
    coat.emissive.copy(light.day);
    shiningCoats.set(tier, coat);
  }
  return coat;
}

/** `night` from 0 to 1. */
export function lightCoats(night: number): void {
  for (const [tier, { emissive }] of shiningCoats) {
    const light = shine[tier];
    if (light) emissive.lerpColors(light.day, light.night, night);
  }
}

/** The colours of the rainbow run from the head to the tail. */
function paintRainbow(plain: BufferGeometry): BufferGeometry {
  const { position, color } = plain.attributes;
  const body = markShared(plain.clone());
  if (!position || !color) return body;
  body.computeBoundingBox();
  const { min, max } = body.boundingBox ?? new Box3();
  const colours = deepRainbow.map(name => new Color(name));
  const painted = new BufferAttribute(new Float32Array(color.count * 4), 4);
  const mixed = new Color();
  for (let i = 0; i < color.count; i++) {
    const along = (max.z - position.getZ(i)) / (max.z - min.z);
    const part = MathUtils.clamp(along * 1.3 - 0.2, 0, 1) * (colours.length - 1);
    const [from, to] = [colours[Math.floor(part)], colours[Math.ceil(part)]];
    if (from && to) mixed.lerpColors(from, to, part % 1);
    painted.setXYZW(i, mixed.r * color.getX(i), mixed.g * color.getY(i), mixed.b * color.getZ(i), 1);
  }
  body.setAttribute('color', painted);
  return body;
}

/** The cow's body with a collar and a bell that follow her neck. */
function putOnBell(cow: Group, body: SkinnedMesh): BufferGeometry {
  const collar = new Group();
  const parts = [
    addShape(new CylinderGeometry(0.24, 0.26, 0.1, 8), '#c86a2a', 0, 1.04, 0.42, collar).rotateX(0.27),
    addBox(0.15, 0.17, 0.1, '#ffd84a', 0, 0.9, 0.69, collar),
  ];
  collar.updateMatrixWorld();
  cow.updateMatrixWorld();
  const { bones, boneInverses } = body.skeleton;
  const neck = bones.findIndex(({ name }) => name === 'head');
  const [bone, inverse] = [bones[neck], boneInverses[neck]];
  if (!bone || !inverse) return body.geometry;
  const bell = paintMeshes(parts, bone.matrixWorld.clone().multiply(inverse).invert());
  hangOn(bell, () => neck);
  const coat = paintBrown(body.geometry);
  return markShared(mergeGeometries([coat, bell]) ?? coat);
}

/** White becomes the breed's body colour and black that of its spots; the pink of the nose stays. */
function paintBrown(plain: BufferGeometry): BufferGeometry {
  const { color } = plain.attributes;
  const body = plain.clone();
  if (!color) return body;
  const { body: light, spot: dark } = cowBreeds[spotted] ?? {};
  const [from, to, mixed] = [new Color(dark), new Color(light), new Color()];
  const painted = color.clone();
  for (let i = 0; i < color.count; i++) {
    mixed.setRGB(color.getX(i), color.getY(i), color.getZ(i));
    if (mixed.r - mixed.b < hairColour) mixed.lerpColors(from, to, mixed.r);
    painted.setXYZ(i, mixed.r, mixed.g, mixed.b);
  }
  return body.setAttribute('color', painted);
}

function makeBoxCow(tier: number): Group {
  const { group, ...limbs } = makeBoxFigure(boxesOf(tier));
  group.scale.setScalar(boxCowScale);
  return rigLegs(group, limbs);
}

function boxesOf(tier: number): Box[] {
  const boxes = boxCows.get(tier) ?? cowBoxes(tier);
  boxCows.set(tier, boxes);
  return boxes;
}

/** The rainbow cow has another colour for body, head and each leg. */
function cowBoxes(tier: number): Box[] {
  const { body = '', spot = '' } = cowBreeds[tier] ?? {};
  const colours = tier === rainbow ? brightRainbow : [body];
  const colour = (part: number): string => colours[part % colours.length] ?? '';
  return readBoxes(`
    0.8  0.6  1.3  ${colour(0)} 0     0.75 0
    0.82 0.3  0.4  ${spot}      0     0.85 0.25
    0.5  0.62 0.3  ${spot}      0.1   0.75 -0.4
    0.55 0.5  0.5  ${colour(1)} 0     1    0.8
    0.42 0.2  0.1  #f2a7b6      0     0.88 1.07
    0.07 0.09 0.02 #000000      ±0.15 1.1  1.05
    0.18 0.45 0.18 ${colour(2)} -0.25 0.22 -0.4
    0.18 0.45 0.18 ${colour(3)} 0.25  0.22 -0.4
    0.18 0.45 0.18 ${colour(4)} -0.25 0.22 0.4
    0.18 0.45 0.18 ${colour(5)} 0.25  0.22 0.4
  `);
}
