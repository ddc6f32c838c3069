// The farm's cows: how they come into their pens, and what they do there.
import { Group } from 'three';
import { cowBreeds } from '../../core/catalog/goods';
import { dismiss } from '../../core/dismiss';
import { addFootprint } from '../../core/ground/footprints';
import { startPen } from '../../core/ground/places';
import type { Point } from '../../core/math';
import { addProducer, type PenCow, removeProducer } from '../../core/production/producers';
import { farmState } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import { mergeMeshes } from '../models/baking';
import { modelInstance } from '../models/packs';
import { sceneryRandom } from '../terrain/zones';
import { renderAnimals } from './animalsPanel';
import { showCowGlows } from './cowGlow';
import { makeCow } from './cows';
import { tickNewCow } from './newCow';
import { type PenArea, pensOfCows } from './penRules';
import { penAreas, penCows } from './pens';
import { chooseTarget, innerYard, stroll } from './strolling';

/** The piece of the south fence that is left out, in front of the gate. */
const openPiece = 3;
const milkSeconds = 16;
const milkAtStart = 10;
const walkSpeed = 0.8;
/** Cows keep so far from the border of their area that none looks through the fence. */
const headRoom = 0.4;
const bodyRoom = 0.6;
const towardRoads = -0.3;
/** In pens that are narrower the cows stand side by side. */
const rowWidth = 3;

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

/** Builds all cows anew from the save. The last of them has just come by that gate, if one is given. */
export function refreshCows(cameBy?: Readonly<Point>): void {
  const left = penCows.splice(0);
  for (const cow of left) removeProducer(cow);
  const known = farmState.cows.map(tier => takeAlike(left, tier));
  // A merged one stays where those were that she was made of: they are left over.
  const gates = known.map(cow => gateOf(cow ?? left[0]));
  if (cameBy) gates[gates.length - 1] = cameBy;
  const places = pensOfCows(gates, penAreas());
  const milk = Math.max(milkAtStart, ...left.map(({ t }) => t));
  farmState.cows.forEach((tier, i) => {
    const area = places[i];
    if (area) penCows.push(addProducer(bringCow(tier, area, known[i], milk)));
  });
  for (const { obj } of left) {
    dismiss(obj);
  }
  renderAnimals();
}

function takeAlike(cows: PenCow[], tier: number): PenCow | undefined {
  const at = cows.findIndex(cow => cow.tier === tier);
  return at < 0 ? undefined : cows.splice(at, 1)[0];
}

function gateOf(cow: PenCow | undefined): Point | undefined {
  return cow && { x: cow.ax, z: cow.az };
}

/** A cow's record anew. Who was in the pen before stays where she stands: no cow jumps before the player's eyes. */
function bringCow(tier: number, area: PenArea, known: PenCow | undefined, milk: number): PenCow {
  const { x: ax, z: az } = area.gate;
  const obj = known?.obj ?? makeCow(tier);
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
    t: known?.t ?? milk,
    labelHeight: 1.5,
    tx: position.x,
    tz: position.z,
    wait: 3 * sceneryRandom(),
  };
  if (known?.ax === ax && known.az === az) return cow;
  const isFirst = !known && penCows.length === 0;
  if (isFirst) standInFront(cow);
  else findPlace(cow, null);
  position.set(cow.tx, 0, cow.tz);
  rotation.y = yaw;
  if (isFirst) rotation.y = towardRoads;
  else if (area.w < rowWidth) rotation.y = 0.04 * yaw;
  return cow;
}

/** The first cow is in the corner toward the roads and stays there a while: newcomers look that way. */
function standInFront(cow: PenCow): void {
  const { x0, z0, d } = cow.area;
  cow.tx = x0;
  cow.tz = z0 + d - 0.35;
  cow.wait = 8;
}

function findPlace(cow: PenCow, from: Readonly<Point> | null): void {
  if (cow.area.w < rowWidth) {
    standInRow(cow);
    return;
  }
  chooseTarget(cow, innerYard(cow.area, headRoom), from, penCows, bodyRoom);
}

/** In a small pen they would stand in one another. */
function standInRow(cow: PenCow): void {
  const { x0, z0, w, d, cap } = cow.area;
  const others = penCows.filter(({ ax, az }) => ax === cow.ax && az === cow.az);
  const place = others.includes(cow) ? others.indexOf(cow) : others.length;
  cow.tx = x0 + (w * ((place % cap) + 0.5)) / cap;
  cow.tz = z0 + d / 2;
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
  tickNewCow(dt);
}
