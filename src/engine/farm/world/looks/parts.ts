// What the looks of buildings are put together from: boxes by the row, huts, discs, models on the ground.
import { CircleGeometry, type Group, MeshBasicMaterial, type Object3D } from 'three';
import { markShared } from '../../../base/shared';
import { type ArtOptions, makeArtModel } from '../models/artModels';
import { addBox, addShape } from '../models/boxes';
import { modelInstance } from '../models/packs';
import { addPrism, placeTownModel } from './kit';

/** Builds a look into an empty group: its origin is the middle of the spot on the ground, its front looks to +z. */
export type Look = (group: Group, level: number) => void;

export type Looks = Readonly<Record<string, Look>>;

/** A box by its size, its colour and the place of its middle. */
type BoxRow = readonly [w: number, h: number, d: number, colour: string, x: number, y: number, z: number];

export type Walls = readonly [w: number, h: number, d: number, colour: string];

export type Roof = readonly [length: number, height: number, width: number, colour: string];

const lampMaterials = new Map<string, MeshBasicMaterial>();

export function addBoxes(group: Object3D, rows: readonly BoxRow[]): void {
  for (const row of rows) addBox(...row, group);
}

/** A box on the ground under a gable roof. */
export function addHut(group: Object3D, x: number, z: number, walls: Walls, roof: Roof): void {
  const [w, h, d, colour] = walls;
  addBox(w, h, d, colour, x, h / 2, z, group);
  addPrism(...roof, x, h, z, group);
}

/** A window in its frame, on a wall that looks to the front. */
export function addWindow(group: Object3D, x: number, y: number, z: number, w = 0.4, h = 0.34): void {
  addBox(w + 0.1, h + 0.1, 0.04, '#fff4e0', x, y, z, group);
  addBox(w, h, 0.04, '#9ad6f0', x, y, z + 0.015, group);
}

/** A round surface that looks up. */
export function addDisc(group: Object3D, radius: number, colour: string, x: number, y: number, z: number): void {
  addShape(new CircleGeometry(radius, 24), colour, x, y, z, group).rotation.x = -Math.PI / 2;
}

/** Shines by itself, by day and night alike. */
export function lampMaterial(colour: string): MeshBasicMaterial {
  let material = lampMaterials.get(colour);
  if (!material) {
    material = markShared(new MeshBasicMaterial({ color: colour }));
    lampMaterials.set(colour, material);
  }
  return material;
}

/** A model of a pack on the ground. */
export function addModel(group: Object3D, pack: string, name: string, size: number, x = 0, z = 0, yaw = 0): Group {
  return place(modelInstance(pack, name, size), group, x, z, yaw);
}

/** An animated model on the ground; false when the build lacks it. */
export function addArt(
  group: Object3D,
  name: string,
  size: number,
  x = 0,
  z = 0,
  options: ArtOptions & { yaw?: number } = {},
): boolean {
  const model = makeArtModel(name, size, options);
  if (model) place(model, group, x, z, options.yaw ?? 0);
  return model !== null;
}

/** A piece of the town kit on the ground, in its own colours. */
export function addTownModel(group: Object3D, piece: string, scale: number, x: number, z: number, yaw = 0): boolean {
  return placeTownModel(piece, x, 0, z, yaw, scale, group) !== null;
}

function place(model: Group, group: Object3D, x: number, z: number, yaw: number): Group {
  model.position.set(x, 0, z);
  model.rotation.y = yaw;
  group.add(model);
  return model;
}
