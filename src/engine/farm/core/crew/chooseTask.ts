// What a free helper does next. The rules are asked in their order, and the first that finds something wins.
import { chooseOrder } from '../../town/orderTask';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { type StrayCow, strayCows } from '../../world/life/strayCows';
import { seaUniforms } from '../../world/terrain/sea';
import { buildingObjects } from '../building/buildingObjects';
import { isPantryFood } from '../catalog/goods';
import { frontZ } from '../ground/places';
import { distance, lengthOf, nearest } from '../math';
import { pickProcessorFor } from '../production/harvest';
import { isProducerReady } from '../production/producerRules';
import { isDamaged, type Producer, producers } from '../production/producers';
import { farmState } from '../save/state';
import { type FarmHelper, helpers } from './helpers';
import type { HelperTask, TaskOf } from './tasks';

/** The wood that a repair takes. */
export const repairWood = 2;

/**
 * Ripe beds at 30 or beyond are passed over by harvest; collect, further down the order, sets no
 * such limit for them.
 */
const harvestReach = 30;
/** So far he goes for a wild fruit tree, an obstacle or a lost cow. */
const strollReach = 10;
const workersPerObstacle = 2;
/** With fewer meals in the pantry, food is kept and not sold. */
const pantryReserve = 6;

/**
 * The order carries rules of its own. collect does not look at the room in the bag, so
 * emptyFullBag must stand before it. emptyBag stands after it, so a bag that is partly filled goes
 * to market only when nothing is left to gather.
 */
const rules: readonly ((helper: FarmHelper) => HelperTask | null)[] = [
  chooseOrder,
  repair,
  water,
  harvest,
  feedFactory,
  emptyFullBag,
  collect,
  emptyBag,
  clearLand,
  fetchStray,
];

/** The task that he takes, with what it needs claimed; null when there is nothing to do. */
export function chooseHelperTask(helper: FarmHelper): HelperTask | null {
  // A rule that finds a producer writes the claim at once, so the search must end there: asking on
  // would leave claims without a task.
  for (const rule of rules) {
    const task = rule(helper);
    if (task) return task;
  }
  return null;
}

function repair(helper: FarmHelper): TaskOf<'fix'> | null {
  // Only a look at the store; no wood is taken when the task is chosen.
  if (farmState.res.madeira < repairWood) return null;
  // An id counts only while its entry is truthy and its building has an object to walk to.
  const damaged = Object.keys(farmState.damaged).flatMap(id => {
    const position = farmState.damaged[id] ? buildingObjects.get(id)?.position : undefined;
    return position ? { id, position } : [];
  });
  const found = nearest(
    damaged,
    ({ position }) => distance(position, helper.o.position),
    // Nobody repairs what stands in the sea.
    ({ id, position }) => position.z < seaUniforms.uShore.value && !isRepaired(id),
  );
  if (!found) return null;
  const { x, z } = found.position;
  return { type: 'fix', id: found.id, x, z: frontZ(z), t: 0 };
}

/**
 * A repair has no claim on the building. It is read from the tasks of all helpers, so it is free
 * again as soon as the task is dropped.
 */
function isRepaired(spotId: string): boolean {
  return helpers.some(({ task }) => task?.type === 'fix' && task.id === spotId);
}

function water(helper: FarmHelper): TaskOf<'water'> | null {
  if (farmState.res.agua < 1) return null;
  // Water goes to beds still growing: t 1 of a cycle of 9 qualifies, t 9 of 9 does not.
  const bed = nearest(
    producers,
    record => awayFrom(helper, record),
    record => record.kind === 'bed' && !record.wet && record.t < record.cycle && !record.waterClaim,
  );
  if (bed?.kind !== 'bed') return null;
  // Claimed at once, so that the next helper who is asked looks for another bed.
  bed.waterClaim = helper;
  return { type: 'water', bed };
}

/** What rots already comes first, then what has been ripe longest. */
function harvest(helper: FarmHelper): TaskOf<'get'> | null {
  if (isBagFull(helper)) return null;
  let best: Producer | undefined;
  // Below the 0 of a bed that has just ripened, so that the first bed within reach is taken as
  // best.
  let longest = -1;
  let least = harvestReach;
  for (const bed of producers) {
    if (bed.kind !== 'bed' || !isProducerReady(bed) || isTaken(bed, helper)) continue;
    const away = awayFrom(helper, bed);
    if (away >= harvestReach) continue;
    // Ends the search, so among several rotten beds the first in the list wins, not the nearest.
    if (bed.rotten) return claim(helper, bed);
    // Distance decides only between equal times: a bed ripe for 9 seconds at distance 20 beats one
    // ripe for 5 at distance 1.
    if (bed.ripeSeconds < longest || (bed.ripeSeconds === longest && away >= least)) continue;
    best = bed;
    longest = bed.ripeSeconds;
    least = away;
  }
  return best ? claim(helper, best) : null;
}

function feedFactory(helper: FarmHelper): TaskOf<'give'> | null {
  const factory = helper.bag.length > 0 ? pickProcessorFor(helper) : undefined;
  return factory ? { type: 'give', factory } : null;
}

function emptyFullBag(helper: FarmHelper): HelperTask | null {
  return isBagFull(helper) ? emptyBag(helper) : null;
}

function collect(helper: FarmHelper): TaskOf<'get'> | null {
  const found = nearest(
    producers,
    record => awayFrom(helper, record),
    (record, away) => {
      if (!isProducerReady(record) || isTaken(record, helper) || isDamaged(record)) return false;
      return record.kind !== 'wild' || away < strollReach;
    },
  );
  return found ? claim(helper, found) : null;
}

function emptyBag({ bag }: FarmHelper): HelperTask | null {
  if (bag.length === 0) return null;
  // One piece of food in the bag is enough: with 5 meals stored, a bag of adubo and one ovo goes
  // to the pantry, with 6 it is sold.
  const isFoodNeeded = farmState.pantry < pantryReserve && bag.some(({ g }) => isPantryFood(g));
  return { type: isFoodNeeded ? 'pantry' : 'sell' };
}

function clearLand({ o }: FarmHelper): TaskOf<'obs'> | null {
  // Obstacles are not claimed but counted, so a third helper passes over one that two are working
  // at.
  const obstacle = nearest(
    obstacles,
    other => distance(other, o.position),
    other => workersAt(other) < workersPerObstacle,
    strollReach,
  );
  return obstacle ? { type: 'obs', obstacle } : null;
}

function fetchStray({ o }: FarmHelper): TaskOf<'stray'> | null {
  const stray = nearest(
    strayCows,
    other => distance(other.o.position, o.position),
    other => !other.follow && !isFetched(other),
    strollReach,
  );
  return stray ? { type: 'stray', stray } : null;
}

function isFetched(stray: StrayCow): boolean {
  return helpers.some(({ task }) => task?.type === 'stray' && task.stray === stray);
}

/** To the place where one stands to work it. */
function awayFrom({ o }: FarmHelper, { ax, az }: Producer): number {
  return lengthOf(ax - o.position.x, az - o.position.z);
}

function isBagFull({ bag, cap }: FarmHelper): boolean {
  return bag.length >= cap();
}

function isTaken({ claim }: Producer, helper: FarmHelper): boolean {
  // His own claim does not bar him, so he can choose the same producer again.
  return claim !== undefined && claim !== helper;
}

function claim(helper: FarmHelper, producer: Producer): TaskOf<'get'> {
  producer.claim = helper;
  return { type: 'get', producer };
}

function workersAt(obstacle: Obstacle): number {
  let count = 0;
  // Not each kind of task has an obstacle, hence the test with 'in' before the comparison.
  for (const { task } of helpers) if (task && 'obstacle' in task && task.obstacle === obstacle) count++;
  return count;
}
