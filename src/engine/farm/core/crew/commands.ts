// What the player tells the selected helper to do.
import { popText, showToast } from '../../front/hud';
import { obstacleKinds } from '../../world/gathering/obstacleKinds';
import { strayCows } from '../../world/life/strays';
import { buildingObjects } from '../build/buildings';
import { chosenEntry, waitsForMaterials } from '../build/padList';
import { pads } from '../build/pads';
import { buildSites } from '../build/sites';
import { frontZ } from '../ground/places';
import { distance, isNear, type Point } from '../math';
import { needsInput } from '../production/harvest';
import { isDamaged, isProducerReady, type Producer } from '../production/producers';
import { farmState } from '../state';
import type { TapTarget } from '../tapTargets';
import { type FarmHelper, helpers, sideOf } from './helpers';
import { clearHelperTask, type HelperTask } from './tasks';

interface Command {
  readonly task: HelperTask;
  /** What the helper is about to do. */
  readonly text: string;
}

const reach = 2;
const padReach = 1.6;

/** Gives the helper the task that fits what was tapped at the point. */
export function commandHelper(helper: FarmHelper, target: TapTarget | undefined, point: Readonly<Point>): void {
  clearHelperTask(helper);
  helper.rest = false;
  const { task, text } =
    commandAtThing(helper, target) ??
    repairNear(point) ??
    fetchStrayNear(point) ??
    supplyNear(point) ??
    buildNear(helper, point) ??
    goTo(point);
  helper.task = task;
  task.manual = true;
  showToast(`👷 ${text}`);
  popText(point.x, 1.2, point.z, '📍');
}

function commandAtThing(helper: FarmHelper, target: TapTarget | undefined): Command | undefined {
  if (target?.kind === 'obstacle') {
    const ob = target.obstacle;
    return { task: { type: 'obs', ob }, text: `⛏ vai tirar ${obstacleKinds[ob.type]?.name.toLowerCase() ?? ''}` };
  }
  return target?.kind === 'producer' ? commandAtProducer(helper, target.producer) : undefined;
}

function commandAtProducer(helper: FarmHelper, P: Producer): Command | undefined {
  if (P.id !== undefined && isDamaged(P)) return repair(P.id);
  if (P.kind === 'proc' && helper.bag.some(({ g }) => needsInput(P, g))) {
    return { task: { type: 'give', P }, text: '📦 vai levar ingrediente' };
  }
  if (isProducerReady(P)) {
    P.claim = helper;
    return { task: { type: 'get', P }, text: '🧺 vai recolher' };
  }
  if (P.kind !== 'bed' || P.wet) return undefined;
  P.wclaim = helper;
  return { task: { type: 'water', bed: P }, text: '💧 vai regar' };
}

function repair(id: string): Command | undefined {
  const position = buildingObjects.get(id)?.position;
  return (
    position && { task: { type: 'fix', id, x: position.x, z: frontZ(position.z), t: 0 }, text: '🔨 vai consertar' }
  );
}

function repairNear(point: Readonly<Point>): Command | undefined {
  const id = Object.keys(farmState.damaged).find(id => {
    const position = buildingObjects.get(id)?.position;
    return farmState.damaged[id] && position && distance(position, point) < reach;
  });
  return id === undefined ? undefined : repair(id);
}

function fetchStrayNear(point: Readonly<Point>): Command | undefined {
  const st = strayCows.find(({ o }) => distance(o.position, point) < reach);
  return st && { task: { type: 'stray', st }, text: '🐄 vai buscar a vaca' };
}

function supplyNear(point: Readonly<Point>): Command | undefined {
  for (const { P } of pads.values()) {
    if (P.kind !== 'spot' || !isNear(P, point, padReach) || !waitsForMaterials(P)) continue;
    return { task: { type: 'supply', id: P.id }, text: `📦 vai buscar as peças de ${chosenEntry(P)?.name ?? ''}` };
  }
  return undefined;
}

function buildNear(helper: FarmHelper, point: Readonly<Point>): Command | undefined {
  for (const [id, { sp }] of buildSites) {
    if (distance(sp, point) >= reach) continue;
    const x = sp.x + sideOf(helpers.indexOf(helper)) * 0.8;
    return { task: { type: 'site', id, x, z: frontZ(sp.z), lx: sp.x, lz: sp.z }, text: '🔨 vai ajudar na obra' };
  }
  return undefined;
}

function goTo({ x, z }: Readonly<Point>): Command {
  return { task: { type: 'go', x, z }, text: '🚶 vai até lá' };
}
