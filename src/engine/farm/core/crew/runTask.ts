// One frame of every kind of task.
import { clearPlace } from '../../finds/clearing';
import { showToast } from '../../front/messages';
import { fillOrder } from '../../town/orderTask';
import { tame } from '../../wild/taming';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { penCows } from '../../world/life/pens';
import { strayCows } from '../../world/life/strayCows';
import { buildingObjects } from '../building/buildingObjects';
import { missingMaterials, nearestSource, supplyHint } from '../building/supplies';
import { buildingCatalog } from '../catalog/buildings';
import { resourceIcons } from '../catalog/goods';
import { hasMaterials } from '../catalog/prices';
import { particleBurst } from '../effects';
import { penGate, salesPoint } from '../ground/places';
import { distance } from '../math';
import { collectFrom, feedProcessor, pickProcessorFor, waterBed } from '../production/harvest';
import { isProducerReady, needsInput } from '../production/producerRules';
import { isDamaged, type Producer, producers } from '../production/producers';
import { sellBag } from '../production/selling';
import { farmState, type Materials } from '../save/state';
import { repairWood } from './chooseTask';
import { type FarmHelper, helpers, sideOf } from './helpers';
import { pantryDoor, storeInPantry } from './pantry';
import type { HelperTask, TaskOf } from './tasks';
import { reaches, workAt } from './walkToWork';

/** With a cow behind him he goes slower. */
const leadSpeed = 3.2;
/**
 * Measured from the sales point itself, while each helper walks to a spot 0.6 times his side away
 * from it. That spot has to lie within this reach, or he would arrive and never start to sell.
 */
const marketReach = 1.3;
/** So far to the left or right of an obstacle he works at it. */
const workDistance = 0.9;
/**
 * Counted in `task.t`, and only while he stands at the building, so the walk there takes nothing
 * off it.
 */
const repairSeconds = 2;
const secondsBetweenChecks = 1;
/** Milliseconds that a second of a helper's work takes off a construction site's time. */
const workGain = 500;

/** True while the task goes on; false when it is done, or can't be done any more. */
export function runHelperTask(helper: FarmHelper, task: HelperTask, index: number, dt: number): boolean {
  // Each case answers for its own type, and there is no default, so the type checker complains
  // when a new kind of task is added without a case here.
  switch (task.type) {
    case 'go':
      return !reaches(helper, task.x, task.z, dt);
    case 'fix':
      return repair(helper, task, dt);
    case 'water':
      return water(helper, task, dt);
    case 'get':
      return collect(helper, task, index, dt);
    case 'give':
      return feed(helper, task, dt);
    case 'pantry':
      return store(helper, index, dt);
    case 'sell':
      return sell(helper, task, index, dt);
    case 'obs':
      // `clearAway` itself answers true each time. The task ends only because the obstacle has
      // left the list, whoever cleared it.
      return obstacles.includes(task.obstacle) && clearAway(helper, task, task.obstacle, index, dt);
    case 'stray':
      return fetchStray(helper, task, dt);
    case 'supply':
      return fetchMaterials(helper, task, index, dt);
    case 'site':
      return build(helper, task, dt);
    case 'order':
      return fillOrder(helper, task, dt);
    case 'tame':
      return tame(helper, task, dt);
    case 'clearPlace':
      return clearPlace(helper, task, dt);
    case 'boat':
      // The answer of `reaches` is dropped on purpose of the task: having arrived he stays there,
      // and nothing in this function ends the waiting.
      reaches(helper, task.x, task.z, dt);
      return true;
  }
}

function repair(helper: FarmHelper, task: TaskOf<'fix'>, dt: number): boolean {
  const building = buildingObjects.get(task.id);
  const { damaged, res } = farmState;
  // Asked again each frame, because the damage may be gone or the wood spent while he walks. Wood
  // isn't set aside at the start, it is taken only when the repair is done.
  if (!building || !damaged[task.id] || res.madeira < repairWood) return false;
  if (!reaches(helper, task.x, task.z, dt)) return true;
  const { x, z } = building.position;
  workAt(helper, x, z);
  task.t += dt;
  // Exactly two seconds still count as working: counted from 0 in steps of 0.5, the fourth step
  // gives 2 and goes on, the fifth gives 2.5 and finishes.
  if (task.t <= repairSeconds) return true;
  res.madeira -= repairWood;
  delete damaged[task.id];
  particleBurst(x, z, '#ffe680', 12);
  showToast('🔨 Um ajudante consertou!');
  return false;
}

function water(helper: FarmHelper, { bed }: TaskOf<'water'>, dt: number): boolean {
  if (bed.wet || bed.t >= bed.cycle || farmState.res.agua < 1 || !isStanding(bed)) return false;
  if (!reaches(helper, bed.x, bed.z, dt)) return true;
  waterBed(helper, bed);
  return false;
}

function collect(helper: FarmHelper, { producer }: TaskOf<'get'>, index: number, dt: number): boolean {
  if (!isProducerReady(producer) || isDamaged(producer) || !isStanding(producer)) return false;
  const isCow = producer.kind === 'cow';
  // Cows are milked from a shared point, so helpers spread out by half their side there. Every
  // other producer is approached at its exact point.
  if (!reaches(helper, producer.ax + (isCow ? sideOf(index) * 0.5 : 0), producer.az, dt)) return true;
  if (!isCow) collectFrom(helper, producer);
  // At the gate he milks all cows of the pen.
  else for (const cow of penCows) if (cow.ax === producer.ax && cow.az === producer.az) collectFrom(helper, cow);
  return false;
}

function feed(helper: FarmHelper, { factory }: TaskOf<'give'>, dt: number): boolean {
  // Ends the walk early when nothing in the bag is of use to the factory any more, for instance
  // because somebody else has filled it meanwhile.
  if (!isStanding(factory) || !helper.bag.some(({ g }) => needsInput(factory, g))) return false;
  if (!reaches(helper, factory.ax, factory.az, dt)) return true;
  feedProcessor(helper, factory);
  return false;
}

/** The building may have been moved, merged or pulled down since the helper set out. */
function isStanding(record: Producer): boolean {
  // Compares the record itself, not its place or kind: a new record on the same spot doesn't count
  // as the old one.
  return producers.includes(record);
}

function store(helper: FarmHelper, index: number, dt: number): boolean {
  if (!reaches(helper, pantryDoor.x + sideOf(index) * 0.6, pantryDoor.z, dt)) return true;
  storeInPantry(helper);
  return false;
}

function sell(helper: FarmHelper, task: TaskOf<'sell'>, index: number, dt: number): boolean {
  // The empty bag is the one way in which a sale ends by itself, since everything below returns
  // true.
  if (helper.bag.length === 0) return false;
  // Once he has started to sell he no longer looks for factories, so he isn't called away in the
  // middle of it.
  const factory = task.started ? undefined : checkFactories(helper, task, dt);
  if (factory) {
    // The sale is replaced, yet the answer below stays true: false would report as finished the
    // task that he has only just been given.
    helper.task = { type: 'give', factory };
  } else if (distance(helper.o.position, salesPoint) < marketReach) {
    task.started = true;
    helper.setMoving(false);
    sellBag(helper, dt);
  } else {
    reaches(helper, salesPoint.x + sideOf(index) * 0.6, salesPoint.z, dt);
  }
  return true;
}

/** On the way to the market he looks whether a factory needs something of the bag by now. */
function checkFactories(helper: FarmHelper, task: TaskOf<'sell'>, dt: number): ReturnType<typeof pickProcessorFor> {
  // The first look comes a second after setting out, not at once. With steps of 0.25 the rest goes
  // 0.75, 0.5, 0.25, 0, and the fourth step asks.
  task.untilCheck = (task.untilCheck ?? secondsBetweenChecks) - dt;
  if (task.untilCheck > 0) return undefined;
  task.untilCheck = secondsBetweenChecks;
  return pickProcessorFor(helper);
}

function clearAway(
  helper: FarmHelper,
  task: TaskOf<'obs' | 'supply'>,
  obstacle: Obstacle,
  index: number,
  dt: number,
): boolean {
  // Even indexes prefer -0.9, odd ones 0.9. The side is chosen once and kept: asked again,
  // `freeSide` would find his own task on that side and send him back and forth.
  task.side ??= freeSide(obstacle, index % 2 ? workDistance : -workDistance);
  if (reaches(helper, obstacle.x + task.side, obstacle.z + 0.6, dt)) {
    helper.working = obstacle;
    // The progress belongs to the obstacle, not to the task. Two helpers at it add up, and what
    // was done stays done when one of them leaves.
    obstacle.progress += dt;
  }
  return true;
}

/** Nobody works where another stands already. */
function freeSide(obstacle: Obstacle, side: number): number {
  // Comparing the sides exactly is enough, as they are all plus or minus the same distance. When
  // both sides are taken, a third helper shares the opposite one.
  const isTaken = helpers.some(
    ({ task }) => task && 'side' in task && task.obstacle === obstacle && task.side === side,
  );
  return isTaken ? -side : side;
}

function fetchStray(helper: FarmHelper, { stray }: TaskOf<'stray'>, dt: number): boolean {
  if (!strayCows.includes(stray)) return false;
  // The second half of the errand: the cow follows him, and the task is done when he reaches the
  // gate. The speed given here replaces the default of `reaches`, including its night factor.
  if (stray.follow === helper) return !reaches(helper, penGate.x, penGate.z + 0.6, dt, leadSpeed);
  // Somebody else has found it.
  if (stray.follow) return false;
  // Arriving changes nothing here. The next half begins when `stray.follow` names this helper,
  // which is checked anew each frame.
  reaches(helper, stray.o.position.x, stray.o.position.z, dt);
  return true;
}

function build(helper: FarmHelper, { id, x, z, siteX, siteZ }: TaskOf<'site'>, dt: number): boolean {
  const work = farmState.building[id];
  if (!work) return false;
  if (reaches(helper, x, z, dt)) {
    workAt(helper, siteX, siteZ);
    // Moves the end of the work itself, so several helpers add up: two of them at it for one
    // second bring it 1000 milliseconds nearer.
    work.end -= workGain * dt;
  }
  return true;
}

/** Clears away what breaks into the materials that a paid building still waits for. */
function fetchMaterials(helper: FarmHelper, task: TaskOf<'supply'>, index: number, dt: number): boolean {
  const { id, manual } = task;
  const entry = buildingCatalog[farmState.choice[id] ?? ''];
  if (!entry || farmState.built[id] || farmState.building[id]) return false;
  // Asked before any obstacle is looked for, so he stops as soon as there is enough, wherever the
  // materials came from.
  if (hasMaterials(entry.cost)) {
    if (manual) showToast(`📦 As peças de ${entry.name} estão prontas!`);
    return false;
  }
  if (!task.obstacle || !obstacles.includes(task.obstacle)) {
    task.obstacle = nearestSource(helper.o.position, entry.cost);
    // The old side belonged to the old obstacle. Left in place it would keep `clearAway` from
    // looking for a free side at the new one.
    delete task.side;
  }
  if (task.obstacle) return clearAway(helper, task, task.obstacle, index, dt);
  // Only a player who gave the order by hand is told why it ends; otherwise the task ends
  // silently.
  if (manual) explainMissing(entry.cost);
  return false;
}

function explainMissing(cost: Readonly<Materials>): void {
  const missing = missingMaterials(cost).map(([resource]) => resource);
  const icons = missing.map(resource => resourceIcons[resource]).join(' ');
  const hint = supplyHint(cost) ?? 'compre mais terra';
  showToast(`Sem de onde tirar ${icons} no mapa: ${hint}`);
}
