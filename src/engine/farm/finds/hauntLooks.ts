// What haunted places look like: an old cemetery, a house that nobody dares to enter, and the ghost over both.
import { Group, Mesh, MeshStandardMaterial, type Object3D } from 'three';
import { markShared } from '../../base/shared';
import { bakeStatic } from '../world/models/baking';
import { modelInstance } from '../world/models/packs';
import type { HauntKind } from './hauntRules';

/**
 * x and z are measured from the middle of the place.
 */
type Row = readonly [name: string, size: number, x: number, z: number];

/**
 * Kept apart from the rest of the cemetery because makeHaunt turns each of these a little.
 */
const graves: readonly Row[] = [
  ['gravestoneCross', 0.5, -0.7, -0.4],
  ['gravestoneRound', 0.5, 0, -0.6],
  ['gravestoneBroken', 0.5, 0.7, -0.3],
  ['gravestoneRound', 0.5, -0.4, 0.4],
  ['gravestoneCross', 0.5, 0.5, 0.5],
];

/**
 * The four pieces of fence stand 0.8 apart, as much as their size, and close the side toward
 * positive z.
 */
const cemetery: readonly Row[] = [
  ['crypt', 1.3, 0.9, -0.9],
  ['ironFence', 0.8, -1.2, 1.2],
  ['ironFenceDamaged', 0.8, -0.4, 1.2],
  ['ironFence', 0.8, 0.4, 1.2],
  ['ironFenceDamaged', 0.8, 1.2, 1.2],
  ['pineCrooked', 1.8, -1, -1],
  ['lanternCandle', 0.4, 0.2, 0.9],
];

const yard: readonly Row[] = [
  ['fenceDamaged', 0.9, -1, 1.1],
  ['fenceDamaged', 0.9, 0.9, 1.15],
  ['debrisWood', 0.8, 0.6, 0.7],
  ['pineCrooked', 1.6, -1.15, -0.9],
  ['pineCrooked', 1.6, 1.15, -0.7],
];

/** Nobody has painted that house for a hundred years. */
const grime = 0.42;
const ghostSize = 0.8;

/**
 * Both materials are made at first use and then shared by all places, so a change to one shows on
 * every house or ghost.
 */
let darkMaterial: MeshStandardMaterial | undefined;
let ghostMaterial: MeshStandardMaterial | undefined;

/**
 * Builds the place around its own origin; the caller moves the group to its spot.
 */
export function makeHaunt(kind: HauntKind): Group {
  const place = new Group();
  if (kind === 'cemiterio') {
    // The turn comes from the grave's x, so it is the same each time. In JavaScript % keeps the
    // sign: x 0.7 gives about 0.1 - 0.5 = -0.4, and x -0.7 gives about -0.1 - 0.5 = -0.6 radians.
    for (const row of graves) addModel(place, row).rotation.y = ((3 * row[2]) % 1) - 0.5;
    for (const row of cemetery) addModel(place, row);
  } else {
    place.add(makeDarkHouse());
    for (const row of yard) addModel(place, row);
  }
  // Baked once all models are in. The ghost must be added afterwards, as the caller does, because
  // it floats and turns on its own.
  bakeStatic(place);
  return place;
}

/**
 * Returns the model so that the caller can still turn it.
 */
function addModel(parent: Object3D, [name, size, x, z]: Row): Group {
  const model = modelInstance('gy', name, size);
  model.position.set(x, 0, z);
  parent.add(model);
  return model;
}

function makeDarkHouse(): Group {
  const house = modelInstance('ck', 'house_type08', 2.3);
  // A lean of a little over 2 degrees.
  house.rotation.z = 0.04;
  darkMaterial ??= markShared(new MeshStandardMaterial({ vertexColors: true, flatShading: true }));
  // The colour is multiplied with the vertex colours, so the house keeps its hues at 0.42 of their
  // brightness.
  darkMaterial.color.setScalar(grime);
  for (const part of meshesOf(house)) part.material = darkMaterial;
  return house;
}

/** It shines by itself, and one sees through it. */
export function makeGhost(): Group {
  const ghost = modelInstance('gy', 'ghost', ghostSize);
  ghostMaterial ??= markShared(
    new MeshStandardMaterial({
      vertexColors: true,
      flatShading: true,
      transparent: true,
      opacity: 0.9,
      emissive: '#a8fff0',
      emissiveIntensity: 0.75,
    }),
  );
  for (const part of meshesOf(ghost)) {
    part.material = ghostMaterial;
    part.castShadow = false;
  }
  // Hidden from the start; the frame loop of the haunted places shows it when it is dark and in
  // view.
  ghost.visible = false;
  return ghost;
}

/**
 * Gathers the root too, if it is a mesh itself.
 */
function meshesOf(root: Object3D): Mesh[] {
  const meshes: Mesh[] = [];
  root.traverse(part => {
    if (part instanceof Mesh) meshes.push(part);
  });
  return meshes;
}
