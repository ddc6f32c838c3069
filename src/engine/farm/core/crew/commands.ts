// What the player tells the selected helper to do.
import { showToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { obstacleKinds } from '../../world/gathering/obstacleKinds';
import { strayCows } from '../../world/life/strayCows';
import { buildingObjects } from '../building/buildingObjects';
import { chosenEntry, waitsForMaterials } from '../building/padList';
import { pads } from '../building/pads';
import { buildSites } from '../building/sites';
import { frontZ } from '../ground/places';
import { distance, isNear, type Point } from '../math';
import { isProducerReady, needsInput } from '../production/producerRules';
import { isDamaged, type Producer } from '../production/producers';
import { farmState } from '../save/state';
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

/** An order ends whatever he was at, his meal and his day off too. */
export function callToWork(helper: FarmHelper): void {
  clearHelperTask(helper);
  helper.rest = false;
  helper.paused = false;
}

/** Gives the helper the task that fits what was tapped at the point. */
export function commandHelper(helper: FarmHelper, target: TapTarget | undefined, point: Readonly<Point>): void {
  // Comes first: the old task must be cleared while the helper still has it, and finding the new
  // one may already set claims.
  callToWork(helper);
  // The tapped thing goes before whatever lies near the point, and the first command found wins. A
  // producer with nothing to do yields undefined and the search goes on, so a tap on a coop that
  // is not ready can end as a walk. goTo accepts any point, so there is always a task.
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
  // An order ignores the distance and the number of workers that limit a helper's own choice.
  if (target?.kind === 'obstacle') {
    const { obstacle } = target;
    return {
      task: { type: 'obs', obstacle },
      text: `⛏ vai tirar ${obstacleKinds[obstacle.type]?.name.toLowerCase() ?? ''}`,
    };
  }
  return target?.kind === 'producer' ? commandAtProducer(helper, target.producer) : undefined;
}

function commandAtProducer(helper: FarmHelper, producer: Producer): Command | undefined {
  // Damage goes first: a damaged building is repaired before it is fed or emptied.
  if (producer.id !== undefined && isDamaged(producer)) return repair(producer.id);
  // Only a matching ingredient in his bag makes this a delivery; otherwise the factory is treated
  // like any other producer.
  if (producer.kind === 'proc' && helper.bag.some(({ g }) => needsInput(producer, g))) {
    return { task: { type: 'give', factory: producer }, text: '📦 vai levar ingrediente' };
  }
  if (isProducerReady(producer)) {
    // Marks the producer as his, so that helpers choosing for themselves leave it alone.
    producer.claim = helper;
    return { task: { type: 'get', producer }, text: '🧺 vai recolher' };
  }
  // What remains is a bed that is not ready; it is worth a task only while dry.
  if (producer.kind !== 'bed' || producer.wet) return undefined;
  producer.waterClaim = helper;
  return { task: { type: 'water', bed: producer }, text: '💧 vai regar' };
}

function repair(id: string): Command | undefined {
  const position = buildingObjects.get(id)?.position;
  // Without an object for the id there is nowhere to walk, and the result is undefined.
  return (
    position && { task: { type: 'fix', id, x: position.x, z: frontZ(position.z), t: 0 }, text: '🔨 vai consertar' }
  );
}

function repairNear(point: Readonly<Point>): Command | undefined {
  // Takes the first damaged building within reach in the order of the keys, which need not be the
  // nearest.
  const id = Object.keys(farmState.damaged).find(id => {
    const position = buildingObjects.get(id)?.position;
    return farmState.damaged[id] && position && distance(position, point) < reach;
  });
  return id === undefined ? undefined : repair(id);
}

function fetchStrayNear(point: Readonly<Point>): Command | undefined {
  const stray = strayCows.find(({ o }) => distance(o.position, point) < reach);
  return stray && { task: { type: 'stray', stray }, text: '🐄 vai buscar a vaca' };
}

function supplyNear(point: Readonly<Point>): Command | undefined {
  for (const { spec } of pads.values()) {
    // A pad counts only if it is a spot, lies near the point and still waits for materials.
    if (spec.kind !== 'spot' || !isNear(spec, point, padReach) || !waitsForMaterials(spec)) continue;
    return {
      task: { type: 'supply', id: spec.id },
      text: `📦 vai buscar as peças de ${chosenEntry(spec)?.name ?? ''}`,
    };
  }
  return undefined;
}

function buildNear(helper: FarmHelper, point: Readonly<Point>): Command | undefined {
  for (const [id, { spot }] of buildSites) {
    if (distance(spot, point) >= reach) continue;
    // He stands 0.8 to one side, chosen by his place in the list of helpers, while siteX and siteZ
    // keep the spot itself.
    const x = spot.x + sideOf(helpers.indexOf(helper)) * 0.8;
    return {
      task: { type: 'site', id, x, z: frontZ(spot.z), siteX: spot.x, siteZ: spot.z },
      text: '🔨 vai ajudar na obra',
    };
  }
  return undefined;
}

function goTo({ x, z }: Readonly<Point>): Command {
  return { task: { type: 'go', x, z }, text: '🚶 vai até lá' };
}
