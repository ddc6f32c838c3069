// Ruins: what is left of an old building, waiting to be restored.
import { Group, type Object3D } from 'three';
import { bakeStatic } from '../../world/models/baking';
import { addBox } from '../../world/models/boxes';
import { modelInstance } from '../../world/models/packs';
import { coastAt } from '../../world/terrain/coast';
import type { Zone } from '../../world/terrain/zone';
import { cellHash } from '../../world/terrain/zoneRules';
import type { Point } from '../math';
import { farmState } from '../save/state';
import { farmScene } from '../stage';

export interface Ruin extends Point {
  readonly object: Object3D;
  readonly spot: string;
  /** The building that it can become again. */
  readonly type: string;
}

/** By the id of the spot that they stand on. */
export const ruins = new Map<string, Ruin>();

/** The same number for the same salt, always. */
type Chance = (salt: number) => number;

export function placeRuin(zone: Zone): void {
  if (!zone.ruin) return;
  const { spot, x, z, type } = zone.ruin;
  if (farmState.ruinsDone.includes(spot) || farmState.built[spot] || farmState.building[spot] || ruins.has(spot))
    return;
  const chance: Chance = salt => cellHash(zone.i, zone.j, salt);
  const object = new Group();
  if (type === 'marina') wreckMarina(object, coastAt(x) - z, chance);
  else scatterStones(object, chance);
  bakeStatic(object);
  object.position.set(x, 0, z);
  farmScene.add(object);
  ruins.set(spot, { object, spot, x, z, type });
}

/** A broken jetty, the boards of a shed and a sunken boat; the sea begins at `shore` in front of the spot. */
function wreckMarina(ruin: Group, shore: number, chance: Chance): void {
  const length = shore + 2.2 - 1;
  for (let t = 0; t < length; t += 0.55) {
    const step = Math.round(10 * t);
    if (chance(900 + step) >= 0.72) continue;
    const x = 0.3 + (chance(950 + step) - 0.5) * 0.25;
    const plank = addBox(0.9, 0.06, 0.42, '#8a6a3e', x, 0.14 + (t % 1.1) * 0.08, 1 + t, ruin);
    plank.rotation.set(0, (chance(980 + step) - 0.5) * 0.5, (chance(990 + step) - 0.5) * 0.3);
  }
  for (let t = 0.4; t < length; t += 1.3) {
    addBox(0.09, 0.3 + (t % 0.7), 0.09, '#6a4a2a', t % 2 > 1 ? 0.7 : -0.1, 0.12, 1 + t, ruin);
  }
  addBox(1.2, 0.5, 0.06, '#9a8a6a', -0.5, 0.25, -0.3, ruin);
  addBox(0.06, 0.4, 1, '#9a8a6a', -1, 0.2, 0, ruin);
  const boat = modelInstance('pk', 'boat_small', 2.2);
  boat.position.set(1.5, -0.02, shore + 1);
  boat.rotation.set(0.25, 0.5, 0.35);
  ruin.add(boat);
}

/** The foot of a round wall, fallen in, with a few planks of its roof. */
function scatterStones(ruin: Group, chance: Chance): void {
  for (let k = 0; k < 7; k++) {
    const angle = (2 * Math.PI * k) / 7;
    const height = 0.3 + 1.1 * chance(500 + k);
    const colour = k % 2 ? '#9a9088' : '#8a8078';
    const stone = addBox(0.7, height, 0.25, colour, Math.cos(angle), height / 2, Math.sin(angle) * 0.8, ruin);
    stone.rotation.y = -angle;
  }
  for (const m of [0, 1, 2]) {
    const plank = addBox(1.2, 0.08, 0.22, '#7a5a38', -0.3 + 0.1 * m, 0.06 + 0.08 * m, 0.2 + 0.05 * m, ruin);
    plank.rotation.y = 0.4 * m;
  }
}
