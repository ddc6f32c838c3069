// The farm's cows and their pens.
import { Group } from 'three';
import { releaseTree } from '../../../base/shared';
import { cowBreeds } from '../../core/catalog/goods';
import { levelOf } from '../../core/catalog/prices';
import { addFootprint, groundVersion } from '../../core/ground/footprints';
import { startPen } from '../../core/ground/places';
import { spotById } from '../../core/ground/spots';
import { lengthOf, type Point } from '../../core/math';
import { addProducer, type PenCow, removeProducer } from '../../core/production/producers';
import { farmScene } from '../../core/stage';
import { farmState } from '../../core/state';
import { mergeMeshes } from '../models/baking';
import { modelInstance } from '../models/packs';
import { sceneryRandom } from '../terrain/zones';
import { renderAnimals } from './animalsPanel';
import { showCowGlows } from './cowGlow';
import { makeCow } from './cows';
import { type PenArea, pastureArea, pensOfCows, startPenArea } from './penRules';
import { chooseTarget, innerYard, stroll } from './strolling';

export type { PenArea } from './penRules';

/** The piece of the south fence that is left out, in front of the gate. */
const openPiece = 3;
const milkSeconds = 16;
const milkAtStart = 10;
const walkSpeed = 0.8;
/** How near the pen, the cow or the gate somebody has to be for milking. */
const penReach = 1.6;
const gateReach = 1.4;
/** Cows keep so far from the border of their area that none looks through the fence. */
const headRoom = 0.4;
const bodyRoom = 0.6;

export const penCows: PenCow[] = [];

let pens: readonly PenArea[] = [];
/** What stood on the ground when the pens were last looked for. */
let pensVersion = -1;

/** The fence of the starting pen, drawn at once. */
export function buildStartPen(): void {
  const { x0, z0, w, d } = startPen;
  const pieces: Group[] = [];
  const addPiece = (x: number, z: number, yaw: number): void => {
    const piece = modelInstance('nat', 'fence_simple');
    piece.position.set(x, 0, z);
    piece.rotation.y = yaw;
    pieces.push(piece);
  };
  for (let i = 0; i < w; i++) {
    addPiece(x0 + i + 0.5, z0, 0);
    if (i !== openPiece) addPiece(x0 + i + 0.5, z0 + d, 0);
  }
  for (let i = 0; i < d; i++) {
    for (const x of [x0, x0 + w]) addPiece(x, z0 + i + 0.5, Math.PI / 2);
  }
  const fence = new Group();
  mergeMeshes(pieces, fence);
  farmScene.add(fence);
  addFootprint(x0 + w / 2, z0 + d / 2, w + 0.2, d + 0.2, 'cercado');
}

/** The starting pen, then the pastures in the order of their building. */
export function penAreas(): readonly PenArea[] {
  if (pensVersion !== groundVersion) {
    pensVersion = groundVersion;
    pens = findPens();
  }
  return pens;
}

function findPens(): PenArea[] {
  const areas = [startPenArea()];
  for (const [id, key] of Object.entries(farmState.built)) {
    const spot = key === 'pasto' ? spotById(id) : undefined;
    if (!spot) continue;
    const span = farmState.pastoSpan[id]?.map(spotById).filter(other => other !== undefined);
    areas.push(pastureArea(spot, levelOf(id), span));
  }
  return areas;
}

export function penCapacity(): number {
  return penAreas().reduce((sum, { cap }) => sum + cap, 0);
}

/** Builds all cows anew from the save. */
export function refreshCows(): void {
  const before = penCows.splice(0);
  for (const cow of before) removeProducer(cow);
  const places = pensOfCows(farmState.cows.length, penAreas());
  farmState.cows.forEach((tier, i) => {
    const area = places[i];
    if (area) penCows.push(addProducer(bringCow(tier, area, before)));
  });
  for (const { obj } of before) {
    obj.removeFromParent();
    releaseTree(obj);
  }
  renderAnimals();
}

/** A cow's record anew. Who was in the pen before stays where she stands: no cow jumps before the player's eyes. */
function bringCow(tier: number, area: PenArea, before: PenCow[]): PenCow {
  const { x: ax, z: az } = area.gate;
  const alike = before.filter(cow => cow.tier === tier);
  const known = alike.find(cow => cow.ax === ax && cow.az === az);
  const reused = known ?? alike[0];
  if (reused) before.splice(before.indexOf(reused), 1);
  const obj = reused?.obj ?? makeCow(tier);
  const { position, rotation } = obj;
  const yaw = 6 * sceneryRandom();
  const cow: PenCow = {
    kind: 'cow',
    area,
    tier,
    obj,
    lvl: 1,
    x: ax,
    z: az,
    ax,
    az,
    good: 'leite',
    value: cowBreeds[tier]?.milk ?? 0,
    cycle: milkSeconds,
    t: milkAtStart,
    by: 1.5,
    tx: position.x,
    tz: position.z,
    wait: 3 * sceneryRandom(),
  };
  if (known) return cow;
  findPlace(cow, null);
  position.set(cow.tx, 0, cow.tz);
  rotation.y = yaw;
  return cow;
}

function findPlace(cow: PenCow, from: Readonly<Point> | null): void {
  chooseTarget(cow, innerYard(cow.area, headRoom), from, penCows, bodyRoom);
}

/** Whether somebody there can milk the cow. */
export function isInReachOfCow({ area, obj, ax, az }: PenCow, x: number, z: number): boolean {
  const { x0, z0, w, d } = area;
  const outsideX = Math.max(x0 - x, 0, x - x0 - w);
  const outsideZ = Math.max(z0 - z, 0, z - z0 - d);
  return (
    lengthOf(outsideX, outsideZ) < penReach ||
    lengthOf(obj.position.x - x, obj.position.z - z) < penReach ||
    lengthOf(ax - x, az - z) < gateReach
  );
}

/** The cows wander in their pens, as far as somebody sees them. */
export function tickPenCows(dt: number): void {
  for (const cow of penCows) {
    if (!cow.obj.visible) continue;
    cow.wait -= dt;
    if (cow.wait < 0) {
      cow.wait = 3 + 4 * Math.random();
      findPlace(cow, cow.obj.position);
    }
    stroll(cow.obj, cow, walkSpeed, 0.1, dt);
  }
  showCowGlows();
}
