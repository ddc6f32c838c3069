// The towers, scarecrows and hospitals that stand and work, and what they do in an attack.
import type { Object3D } from 'three';
import { buildingObjects } from '../core/building/buildingObjects';
import { miniObjs } from '../core/building/minis';
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { buildingCatalog } from '../core/catalog/buildings';
import { levelFactorOf, levelOf } from '../core/catalog/prices';
import { distance, yawTo } from '../core/math';
import { farmState } from '../core/save/state';
import { movingParts } from '../world/models/baking';
import type { Foe } from './foes';
import { nearestEnemy } from './hunting';
import { fireShot } from './shots';

/**
 * Once a second the buildings are sorted into what can fight, and the frames in between work from
 * those lists alone. tickDefenders renews the lists when their time is up, then lets each tower
 * look for an enemy, turn its gun and shoot. Scarecrows have no tick of their own: the code that
 * moves a critter calls scare for it. A damaged building drops out at the next count and comes
 * back once it is repaired.
 */
interface Tower {
  readonly building: Object3D;
  readonly range: number;
  readonly damage: number;
  readonly every: number;
  foe: Foe | null;
  untilShot: number;
  untilLook: number;
}

interface Scarecrow {
  readonly building: Object3D;
  readonly range: number;
  readonly damage: number;
}

const secondsBetweenCounts = 1;
const secondsBetweenLooks = 0.2;
const muzzle = 2.6;
const hospital = 'enfermaria';
const rangeByLevel = 0.3;

/** The hurt recover faster. */
export let hasHospital = false;

const towers = new Map<string, Tower>();
let scarecrows: Scarecrow[] = [];
/**
 * Zero at the start, so that the first tick counts at once.
 */
let untilCount = 0;

export function tickDefenders(dt: number): void {
  untilCount -= dt;
  if (untilCount <= 0) {
    untilCount = secondsBetweenCounts;
    countDefenders();
  }
  for (const tower of towers.values()) tickTower(tower, dt);
}

/** Each scarecrow near an enemy takes some of its courage, and the enemy runs from the last of them. */
export function scare(foe: Foe, dt: number): void {
  for (const { building, range, damage } of scarecrows) {
    if (distance(building.position, foe) >= range) continue;
    // The strength is per second: at 2 a second, a frame of 0.05 seconds takes 0.1.
    foe.hp -= damage * dt;
    foe.scaredOf = building.position;
  }
}

/** What was built, moved, merged or damaged shows a second later. */
export function countDefenders(): void {
  scarecrows = [];
  hasHospital = false;
  const standing = new Set<string>();
  for (const [id, key] of Object.entries(farmState.built)) {
    const entry = buildingCatalog[key];
    const building = buildingObjects.get(id);
    if (!entry || !building || farmState.damaged[id]) continue;
    addScarecrow(entry, building, levelOf(id));
    hasHospital ||= key === hospital;
    if (!entry.turret) continue;
    standing.add(id);
    const known = towers.get(id);
    // The same object keeps its enemy and its waiting times. A fresh record each second would let
    // a slow tower shoot after every count.
    if (known?.building === building) continue;
    const { range, dmg, every } = entry.turret;
    const shoots = { range: range * reachOf(levelOf(id)), damage: dmg * levelFactorOf(id), every };
    towers.set(id, { building, ...shoots, foe: null, untilShot: 0, untilLook: 0 });
  }
  for (const id of towers.keys()) if (!standing.has(id)) towers.delete(id);
  for (const [id, machine] of miniObjs) {
    const entry = buildingCatalog[farmState.mini?.[id] ?? ''];
    if (entry) addScarecrow(entry, machine, 1);
  }
}

function addScarecrow({ scare }: BuildingEntry, building: Object3D, level: number): void {
  // A higher level widens the range, not the strength.
  if (scare) scarecrows.push({ building, range: scare.range * reachOf(level), damage: scare.dps });
}

/**
 * Level 1 gives 1, level 3 gives 1 + 0.3 * 2 = 1.6 times the range.
 */
function reachOf(level: number): number {
  return 1 + rangeByLevel * (level - 1);
}

function tickTower(tower: Tower, dt: number): void {
  const { building, range, damage, every } = tower;
  const { position, rotation } = building;
  tower.untilShot -= dt;
  tower.untilLook -= dt;
  if (tower.untilLook <= 0) {
    tower.untilLook = secondsBetweenLooks;
    tower.foe = nearestEnemy(position, range);
  }
  const { foe } = tower;
  // The enemy may have fallen since the last look; the tower then waits for the next one.
  if (!foe || foe.hp <= 0) return;
  const { gun } = movingParts(building);
  // The gun turns along with its building, so the building's own turn is taken off.
  if (gun) gun.rotation.y = yawTo(position, foe) - rotation.y;
  if (tower.untilShot > 0) return;
  // Set anew, not added to: without an enemy it runs far below zero, and adding would let off a
  // burst.
  tower.untilShot = every;
  fireShot({ x: position.x, y: muzzle, z: position.z }, foe, damage);
}
