// The residents' orders, from the wish to the next one.
import { helpers } from '../core/crew/helpers';
import { isInView } from '../core/culling';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState, type ResidentOrder } from '../core/save/state';
import { hideLabel, pinLabel } from '../front/labels';
import { showToast, toastTimer } from '../front/messages';
import { popText } from '../front/pops';
import { tickCharacter } from '../world/life/characters';
import { deliverOrder } from './orderDelivery';
import { isGone } from './orderRules';
import { type Resident, residents } from './residentList';
import { labelHeight, showCarried, showHelper, showOrder, turnResident } from './residentLooks';
import { currentOrder, newOrder, spawnResidents } from './residents';

const reach = 1.8;
/** So near the farmer first hears what the residents want. */
const hearing = 7;
const secondsBetweenChecks = 10;

/**
 * The first check comes ten seconds in, not at once: spawnResidents has already run each order
 * through currentOrder.
 */
let untilCheck = secondsBetweenChecks;

/**
 * Stands still during a visit, so no wait runs down then. spawnResidents is called on every tick
 * because the orders may open at any time; once the residents stand it returns at once.
 */
export function tickOrders(dt: number): void {
  if (session.visitId) return;
  spawnResidents();
  untilCheck -= dt;
  if (untilCheck <= 0) {
    untilCheck = secondsBetweenChecks;
    checkOrders();
  }
  for (const resident of residents) tickResident(resident, dt);
}

/** What they want may have been sold or pulled down. */
function checkOrders(): void {
  for (const resident of residents) {
    // Must be read before currentOrder, which overwrites this slot when the farm can't fill the
    // wish any more. An order that still holds comes back as the same object, so comparing
    // identity is enough to know whether the label and the good must be renewed.
    const order = farmState.orders?.[resident.i];
    const current = currentOrder(resident.i);
    if (current !== order) showOrder(resident, current);
  }
}

function tickResident(resident: Resident, dt: number): void {
  const order = farmState.orders?.[resident.i];
  if (!order) return;
  // An order that waits can't be delivered, even with the right good in the bag.
  if (order.wait > 0) wait(resident, order, dt);
  else if (isBrought(resident, order)) deliverOrder(farmPlayer, resident, order);
  // 0 is a valid place in the list of helpers, so null and undefined are tested by name. If nobody
  // stands at that place any more, the order is released below.
  const helper = order.hi === null || order.hi === undefined ? undefined : helpers[order.hi];
  if (!helper) order.hi = null;
  // On his day off he isn't on the way.
  showHelper(resident, helper?.paused ? undefined : helper);
  showCarried(resident, order, farmPlayer.bag);
  showResident(resident, dt);
}

function wait(resident: Resident, order: ResidentOrder, dt: number): void {
  // Keeps the full length of the wait; after the subtraction it would be one tick short.
  order.waitMax ??= order.wait;
  // Stops at exactly 0, because showCarried counts the bag only when the wait equals 0.
  order.wait = Math.max(0, order.wait - dt);
  resident.away = isGone(order);
  if (order.wait > 0) return;
  showOrder(resident, newOrder(resident.i));
  const { x, z } = resident.o.position;
  popText(x, 2.4, z, '👋 voltei!', '#ffffff');
}

/**
 * One matching piece is enough to start a delivery, however many the order still lacks.
 */
function isBrought({ o }: Resident, { g }: ResidentOrder): boolean {
  if (distance(o.position, farmPlayer.o.position) > reach) return false;
  for (const item of farmPlayer.bag) if (item.g === g) return true;
  return false;
}

function showResident(resident: Resident, dt: number): void {
  const { o, away, label } = resident;
  const { x, z } = o.position;
  // Out of view he is neither animated nor turned, but his wait goes on, since it is counted
  // before this.
  o.visible = !away && isInView(x, 0, z, 1.2);
  if (!o.visible) {
    hideLabel(label);
    return;
  }
  tickCharacter(resident, dt);
  turnResident(resident, farmPlayer.o.position, dt);
  pinLabel(x, labelHeight(resident), z, label);
  explainOrders(resident);
}

/** One line, when the first of them comes near. */
function explainOrders({ o }: Resident): void {
  // While another toast runs the hint is only put off: seenHow is marked just when it is really
  // shown.
  if (farmState.seenHow?.pedido || toastTimer > 0 || distance(o.position, farmPlayer.o.position) > hearing) return;
  farmState.seenHow = { ...farmState.seenHow, pedido: 1 };
  showToast('🙋 Moradores fazem pedidos: traga o que mostram e ganhe bem mais que na feira');
}
