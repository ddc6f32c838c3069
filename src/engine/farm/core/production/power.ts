// Energy: who gives it, who takes it, and what is left for the factories.
import type { Object3D } from 'three';
import { flyResource } from '../../front/gains';
import { popText } from '../../front/pops';
import { buildingObjects } from '../building/buildingObjects';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { resourceIcons } from '../catalog/goods';
import { countWorking, levelFactorOf } from '../catalog/prices';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { tickBelt } from './belts';
import { nextPiece } from './halfMade';
import { pauses } from './machinePauses';
import { producers } from './producers';
import { tickSprinkler } from './sprinklers';
import { tickPump } from './water';

/** What gets its energy: spot ids, and `mini:` with the id of a mini machine's spot. */
export const powered = new Set<string>();

export const powerGrid = {
  /** Energy given. */
  powerSupply: 0,
  /** Energy asked for. */
  powerUsed: 0,
  /** How much faster the factories run. */
  factorySpeed: 1,
  /** How much faster the safes fill. */
  plazaBonus: 0,
};

const gridPause = 0.5;
/** The showcase of the robots runs everything, whatever stands there. */
const showcase = { visitId: 'robos', supply: 999 };
const bonusPerPlaza = 0.1;
const mostPlazaBonus = 0.3;
const mostFactoryBonus = 0.5;

const warningPause = 6;
/** A new machine waits a moment until the energy is shared out anew. */
const warnsNow = pauses(1);
const sprinkler = { reach: 7, pause: 2.5 };

let powerTimer = 0;

/** One frame of all that takes energy, and of what gives wood and iron by itself. */
export function tickPoweredBuildings(dt: number): void {
  powerGridPass(dt);
  const { built, damaged } = farmState;
  for (const spotId in built) {
    const key = built[spotId] ?? '';
    const entry = buildingCatalog[key];
    if (!entry || !(entry.use || entry.wood || entry.iron) || damaged[spotId]) continue;
    const building = finishedBuilding(spotId);
    if (!building) continue;
    const factor = levelFactorOf(spotId);
    if (entry.iron) gather('ferro', entry.iron * factor * dt, building);
    if (entry.wood) gather('madeira', entry.wood * factor * dt, building);
    if (!entry.use) continue;
    if (powered.has(spotId)) runMachine(key, building, factor, dt);
    else warnOfNoPower(building, 2);
  }
}

/** Nothing while it is under construction. */
function finishedBuilding(spotId: string): Object3D | undefined {
  return farmState.building[spotId] ? undefined : buildingObjects.get(spotId);
}

/** Adds to the next piece, and takes it when it is whole. */
function gather(resource: 'madeira' | 'ferro', made: number, { position }: Object3D): void {
  nextPiece[resource] += made;
  if (nextPiece[resource] < 1) return;
  nextPiece[resource]--;
  farmState.res[resource]++;
  flyResource(position.x, 1.4, position.z, resourceIcons[resource], 'res', 1, true);
}

/** Those that aren't here take their energy and do their work elsewhere. */
function runMachine(key: string, machine: Object3D, factor: number, dt: number): void {
  if (key === 'bomba') tickPump(machine, factor, dt);
  else if (key === 'aspersor') tickSprinkler(machine, sprinkler.reach, sprinkler.pause / factor, dt);
  else if (key === 'esteira') tickBelt(machine, 'building', factor);
}

/** Says now and then over a machine why it stands still. */
export function warnOfNoPower(machine: Object3D, height: number): void {
  if (!warnsNow(machine, warningPause)) return;
  popText(machine.position.x, height, machine.position.z, '⚡ sem energia', '#ffb04a');
}

/** Shares the energy out anew, twice a second. */
export function powerGridPass(dt: number): void {
  powerTimer -= dt;
  if (powerTimer > 0) return;
  powerTimer = gridPause;
  const supply = powerSupply();
  const left = shareOut(supply);
  const factories = producers.reduce((count, { kind }) => count + Number(kind === 'proc'), 0);
  powerGrid.powerSupply = supply;
  powerGrid.factorySpeed = left > 0 && factories > 0 ? 1 + mostFactoryBonus * Math.min(1, left / factories) : 1;
  powerGrid.plazaBonus = Math.min(mostPlazaBonus, bonusPerPlaza * countWorking('praca'));
}

function powerSupply(): number {
  let supply = 0;
  for (const [spotId, { power = 0 }] of finishedBuildings()) {
    if (!farmState.damaged[spotId]) supply += power * levelFactorOf(spotId);
  }
  return session.visitId === showcase.visitId ? Math.max(showcase.supply, supply) : supply;
}

/** Who was built first is served first, the small machines last. Gives what is left. */
function shareOut(supply: number): number {
  let left = supply;
  powerGrid.powerUsed = 0;
  powered.clear();
  const serve = (consumer: string, use = 0, works = true): void => {
    powerGrid.powerUsed += use;
    if (!use || !works || left < use) return;
    left -= use;
    powered.add(consumer);
  };
  for (const [spotId, { use }] of finishedBuildings()) serve(spotId, use, !farmState.damaged[spotId]);
  for (const [id, kind] of Object.entries(farmState.mini ?? {})) serve(`mini:${id}`, buildingCatalog[kind]?.use);
  return left;
}

/** The kinds of buildings and small machines that ask for energy, and those that give it. */
export function powerKinds(): { users: BuildingEntry[]; givers: BuildingEntry[] } {
  const minis = Object.values(farmState.mini ?? {}).flatMap(kind => buildingCatalog[kind] ?? []);
  const kinds = [...new Set([...[...finishedBuildings()].map(([, entry]) => entry), ...minis])];
  return { users: kinds.filter(({ use }) => use), givers: kinds.filter(({ power }) => power) };
}

function* finishedBuildings(): Generator<[spotId: string, entry: BuildingEntry]> {
  const { built } = farmState;
  for (const spotId in built) {
    const entry = buildingCatalog[built[spotId] ?? ''];
    if (entry && finishedBuilding(spotId)) yield [spotId, entry];
  }
}
