// A helper fills a resident's order: sent by the player, he stays at it until all is there.
import { goodIcon } from '../core/catalog/goods';
import { callToWork } from '../core/crew/commands';
import { type FarmHelper, helpers } from '../core/crew/helpers';
import { clearHelperTask, type TaskOf } from '../core/crew/tasks';
import { reaches } from '../core/crew/walkToWork';
import { salesPoint } from '../core/ground/places';
import { distance, lengthOf, nearest } from '../core/math';
import { collectFrom } from '../core/production/harvest';
import { isProducerReady } from '../core/production/producerRules';
import { isDamaged, type Producer, producers } from '../core/production/producers';
import { sellBag } from '../core/production/selling';
import { farmState } from '../core/save/state';
import { showToast } from '../front/messages';
import { deliverOrder } from './orderDelivery';
import { type Resident, residents } from './residentList';

const marketReach = 1.3;
const handReach = 2;
const longestWalk = 40;

/** Sends a helper; false when nothing is wanted there just now. */
export function assignOrder(helper: FarmHelper, { i }: Resident): boolean {
  const order = farmState.orders?.[i];
  if (!order || order.wait > 0) return false;
  callToWork(helper);
  order.hi = helpers.indexOf(helper);
  helper.task = { type: 'order', i, walked: 0 };
  showToast(`👷 Funcionário aceitou: ${goodIcon(order.g)} ${order.n - order.got} para o morador`);
  return true;
}

/** Back to the order that is his, as soon as there is something to bring. */
export function chooseOrder(helper: FarmHelper): TaskOf<'order'> | null {
  const { orders } = farmState;
  if (!orders) return null;
  const index = helpers.indexOf(helper);
  for (const [i, { g, hi, wait }] of orders.entries()) {
    if (hi !== index || wait > 0) continue;
    if (countOf(helper, g) > 0 || producers.some(record => gives(record, g, helper))) {
      return { type: 'order', i, walked: 0 };
    }
  }
  return null;
}

export function fillOrder(helper: FarmHelper, task: TaskOf<'order'>, dt: number): boolean {
  const order = farmState.orders?.[task.i];
  const resident = residents.find(({ i }) => i === task.i);
  if (!order || !resident || order.wait > 0 || order.hi !== helpers.indexOf(helper)) return false;
  const carried = countOf(helper, order.g);
  if (carried === 0 && makesRoom(helper, dt)) return true;
  const hasRoom = helper.bag.length < helper.cap();
  const source = hasRoom && carried < order.n - order.got ? sourceOf(helper, task, order.g) : undefined;
  if (source) {
    if (!reaches(helper, source.ax, source.az, dt)) return true;
    collectFrom(helper, source);
    delete source.claim;
    delete task.producer;
    return true;
  }
  if (carried === 0) return false;
  const { position } = resident.o;
  if (distance(helper.o.position, position) < handReach) {
    helper.setMoving(false);
    deliverOrder(helper, resident, order);
    return false;
  }
  task.walked += dt;
  if (task.walked > longestWalk) return false;
  reaches(helper, position.x, position.z, dt);
  return true;
}

/** A bag full of other things goes to the market first, all of it. */
function makesRoom(helper: FarmHelper, dt: number): boolean {
  const isThere = distance(helper.o.position, salesPoint) < marketReach;
  if (isThere && helper.bag.length > 0) {
    helper.setMoving(false);
    sellBag(helper, dt);
    return true;
  }
  if (helper.bag.length < helper.cap()) return false;
  reaches(helper, salesPoint.x, salesPoint.z, dt);
  return true;
}

/** Where he fetches the next one. It is his until he has it. */
function sourceOf(helper: FarmHelper, task: TaskOf<'order'>, good: string): Producer | undefined {
  const { producer } = task;
  if (producer?.claim === helper && producers.includes(producer) && gives(producer, good, helper)) return producer;
  if (producer?.claim === helper) delete producer.claim;
  const { x, z } = helper.o.position;
  const found = nearest(
    producers,
    ({ ax, az }) => lengthOf(ax - x, az - z),
    record => gives(record, good, helper),
  );
  task.producer = found;
  if (!found) return undefined;
  const other = ownerOf(found);
  if (other && other !== helper) clearHelperTask(other);
  found.claim = helper;
  return found;
}

/** Whom the player has sent goes first: others who are only on their way find something else. */
function gives(record: Producer, good: string, helper: FarmHelper): boolean {
  if (record.good !== good || record.kind === 'cofre' || (record.kind === 'bed' && record.rotten)) return false;
  if (!isProducerReady(record) || isDamaged(record)) return false;
  if (!record.claim || record.claim === helper) return true;
  const { task } = ownerOf(record) ?? {};
  return task?.type === 'get' && !task.manual;
}

/** The helper who is coming for it. */
function ownerOf({ claim }: Producer): FarmHelper | undefined {
  return helpers.find(helper => helper === claim);
}

function countOf({ bag }: FarmHelper, good: string): number {
  let count = 0;
  for (const { g } of bag) if (g === good) count++;
  return count;
}
