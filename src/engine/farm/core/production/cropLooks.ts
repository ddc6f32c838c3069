// What a bed looks like: its soil, dry or wet, and its plants at every age. Each look is built once and then only copied.
import {
  Box3,
  Color,
  Group,
  IcosahedronGeometry,
  Mesh,
  type MeshStandardMaterial,
  type Object3D,
  Vector3,
} from 'three';
import { meltPainted } from '../../world/models/baking';
import { addBox, flatMaterial } from '../../world/models/boxes';
import { harvestModel } from '../../world/models/goodsModels';
import type { PlacedLook } from '../../world/models/joinedLooks';
import { modelInstance } from '../../world/models/packs';
import { goods } from '../catalog/goods';
import type { Point } from '../math';
import { type CropKind, cropKinds, ripeStage } from './crops';
import type { Bed } from './producers';

/** How bright the soil is beside its model. */
const soilLight = { dry: 1.45, wet: 0.72 };
const rottenColour = '#6a5030';
const unripeColour = '#8ac04a';

/** What looks the same when it is ripe is greener before. */
const greenish = new Color('#8fe08a');

const copyScale = 0.6;
const ripeScale = 0.55;
/** Where ripe fruit hangs, as parts of the plant's height; the next plant has it at the next height. */
const ripeHeights = [0.42, 0.56, 0.7];
const palmSizes = [0.7, 1.3, 2.1, 3];

/** Where fruit sits, as parts of the plant's size. */
const fruitSeats: readonly (readonly [x: number, y: number, z: number])[] = [
  [0, 0.78, 0.05],
  [0.2, 0.72, 0.2],
  [-0.2, 0.72, 0.2],
  [0.32, 0.92, -0.1],
  [-0.32, 0.92, -0.1],
];

/** Null where the build lacks the models. */
const looks = new Map<string, Mesh | null>();

/** What a bed is drawn with, placed around the middle of its group. */
export function bedLooks(bed: Bed): PlacedLook[] {
  const index = bed.group.beds.indexOf(bed);
  const meshes = cropKinds[bed.crop]?.palm ? [palm(bed, index)] : [soil(bed), plants(bed)];
  return meshes.flatMap(mesh => (mesh ? { mesh, x: bed.x - bed.groupX, y: 0, z: bed.z - bed.groupZ } : []));
}

/** Melts a look into one mesh when it is first needed. */
function lookOf(key: string, build: () => Object3D): Mesh | null {
  let look = looks.get(key);
  if (look === undefined) {
    look = meltPainted(build());
    looks.set(key, look);
  }
  return look;
}

function soil({ step, wet }: Bed): Mesh | null {
  const state = wet ? 'wet' : 'dry';
  return lookOf(`${state} ${step}`, () => {
    const model = soilModel(step);
    tint(model, new Color().setScalar(soilLight[state]));
    return model;
  });
}

function soilModel(step: number): Group {
  return modelInstance('nat', 'crops_dirtDoubleRow', step);
}

function plants({ crop, stage, step, rotten }: Bed): Mesh | null {
  const kind = cropKinds[crop];
  if (!kind || stage < 0) return null;
  return lookOf(`${crop} ${stage} ${step} ${rotten}`, () => {
    const rows = plantRows(crop, kind, stage, step, !rotten);
    if (rotten) repaint(rows, () => flatMaterial(rottenColour));
    else if (stage < ripeStage && !kind.fruit && kind.stages[stage] === kind.stages[ripeStage]) tint(rows, greenish);
    return rows;
  });
}

/** Corn covers its bed; of everything else there are six small plants in two rows. */
function plantRows(crop: string, kind: CropKind, stage: number, step: number, withHarvest: boolean): Group {
  const rows = new Group();
  const name = kind.stages[stage] ?? '';
  const isHarvest = name.startsWith('crop_');
  const plant = plantOf(kind, name, stage, isHarvest ? step / 2 : step);
  const bed = sizeOf(soilModel(step));
  const ground = 0.75 * bed.y;
  const isCorn = name.startsWith('crops_corn');
  const places = isCorn ? [{ x: 0, z: 0 }] : rowPlaces(bed);
  if (!isCorn) plant.scale.multiplyScalar(copyScale);
  for (const { x, z } of places) {
    const copy = plant.clone();
    copy.position.set(x, ground, z);
    rows.add(copy);
  }
  if (!withHarvest || stage < ripeStage || isHarvest) return rows;
  const height = sizeOf(plant).y;
  const seats = isCorn ? cornSeats(step) : places.slice(0, 4);
  seats.forEach(({ x, z }, i) => {
    const ripe = harvestModel(crop);
    if (!ripe) return;
    ripe.scale.multiplyScalar(ripeScale);
    ripe.position.set(x, ground + height * (ripeHeights[i % ripeHeights.length] ?? 0), z);
    ripe.rotation.y = 1.7 * i;
    rows.add(ripe);
  });
  return rows;
}

function plantOf(kind: CropKind, name: string, stage: number, size: number): Group {
  const plant = new Group();
  const model = modelInstance('nat', name, size);
  plant.add(model);
  if (kind.fruit && stage >= 2) {
    const isRipe = stage === ripeStage;
    const side = (kind.big ? 0.16 : 0.11) * (isRipe ? 1 : 0.6);
    const { x: width, y: height, z: depth } = sizeOf(model);
    for (const [x, y, z] of fruitSeats) {
      addBox(side, side, side, isRipe ? kind.fruit : unripeColour, x * width, y * height, z * depth, plant);
    }
  }
  plant.scale.setScalar(0.62 + (0.38 * stage) / ripeStage);
  return plant;
}

function rowPlaces(bed: Vector3): Point[] {
  return [-1, 1].flatMap(row => [-1, 0, 1].map(at => ({ x: (at * bed.x) / 3, z: row * 0.25 * bed.z })));
}

function cornSeats(step: number): Point[] {
  return [
    { x: -0.3 * step, z: 0.2 * step },
    { x: 0.3 * step, z: 0.2 * step },
    { x: 0, z: -0.2 * step },
  ];
}

/** Three palms to a plot; each stays when it has its full height, and only its coconuts come and go. */
function palm({ stage, grown, rotten }: Bed, index: number): Mesh | null {
  const size = grown ? palmSizes[ripeStage] : palmSizes[stage];
  if (index === 3 || !size) return null;
  const hasFruit = stage === ripeStage && !rotten;
  return lookOf(`palm ${index} ${size} ${hasFruit} ${rotten}`, () => {
    const tree = new Group();
    tree.add(modelInstance('pk', index % 2 ? 'palm_detailed_long' : 'palm_detailed_short', size));
    if (hasFruit) {
      const height = 0.72 * sizeOf(tree).y;
      const nut = new Mesh(new IcosahedronGeometry(0.15, 1), flatMaterial(goods.coco?.color ?? '#7a5a3a'));
      for (let i = 0; i < 4; i++) {
        const angle = (i * Math.PI) / 2;
        const copy = nut.clone();
        copy.position.set(0.28 * Math.sin(angle), height, 0.28 * Math.cos(angle));
        tree.add(copy);
      }
    }
    if (rotten) repaint(tree, () => flatMaterial(rottenColour));
    tree.rotation.y = index * 2.1;
    return tree;
  });
}

function sizeOf(object: Object3D): Vector3 {
  return new Box3().setFromObject(object).getSize(new Vector3());
}

function tint(root: Object3D, colour: Color): void {
  repaint(root, ({ material }) => {
    const tinted = (material as MeshStandardMaterial).clone();
    tinted.color.multiply(colour);
    return tinted;
  });
}

function repaint(root: Object3D, materialFor: (mesh: Mesh) => MeshStandardMaterial): void {
  root.traverse(part => {
    if (part instanceof Mesh) part.material = materialFor(part);
  });
}
