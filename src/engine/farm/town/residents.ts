// The residents come to live here: where they stand, who they are, and what a tap on them means.
import { goodIcon } from '../core/catalog/goods';
import type { FarmHelper } from '../core/crew/helpers';
import { hitsFootprint } from '../core/ground/footprints';
import { isOutsideFarm } from '../core/ground/groundTests';
import { setWalkTarget } from '../core/input';
import { type Point, pointToward } from '../core/math';
import { freePointAround, type Rings } from '../core/movementRules';
import { isOpen } from '../core/openings';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState, type ResidentOrder } from '../core/save/state';
import { setTapTarget } from '../core/tapTargets';
import { formatNumber } from '../front/format';
import { addLabel } from '../front/labels';
import { showToast } from '../front/messages';
import { makeCharacter, makeNpc } from '../world/life/characters';
import { hasArtModel } from '../world/models/artModels';
import { farmGoods } from './farmGoods';
import { canBeFilled, makeOrder } from './orderRules';
import { assignOrder } from './orderTask';
import { type Resident, residents } from './residentList';
import { showOrder } from './residentLooks';

const residentHomes: readonly Readonly<Point>[] = [
  { x: 1.7, z: 9.3 },
  { x: -13, z: 1.6 },
  { x: 13, z: -1.6 },
];
const people = ['bi_grandma', 'bi_grandpa', 'bi_farm-kid'];
const around: Rings = { first: 0.5, step: 0.5, count: 6, points: 8 };
const bodyRadius = 0.5;
/** The farmer stops so far before them. */
const politeDistance = 1.2;

/** Once, as soon as the farm is old enough to be asked for something. */
export function spawnResidents(): void {
  if (residents.length > 0 || session.visitId || !isOpen('orders')) return;
  const looks = people.filter(hasArtModel);
  for (const [i, home] of residentHomes.entries()) {
    const look = looks[i % looks.length];
    const character = look ? makeNpc(look) : makeCharacter('c', '#e86a6a');
    const label = addLabel('vsay order');
    const resident: Resident = Object.assign(character, { i, label, away: false, wish: null });
    const { x, z } = isFree(home.x, home.z) ? home : (freePointAround(home, isFree, around) ?? home);
    resident.o.position.set(x, 0, z);
    residents.push(resident);
    showOrder(resident, currentOrder(i));
    const onTap = (runs: boolean): void => visitResident(resident, runs);
    const onSend = (helper: FarmHelper): void => {
      if (!assignOrder(helper, resident)) showToast('O morador foi embora, volta mais tarde');
    };
    setTapTarget(resident.o, { kind: 'thing', place: resident.o.position, onTap, onSend }, label);
  }
}

/** What he waits for, or has just got. A wish that the farm can't fill any more becomes another one. */
export function currentOrder(i: number): ResidentOrder {
  const order = farmState.orders?.[i];
  return order && canBeFilled(order, farmGoods()) ? order : newOrder(i);
}

export function newOrder(i: number): ResidentOrder {
  const order = makeOrder(farmGoods(), farmState.zones.length);
  farmState.orders ??= [];
  farmState.orders[i] = order;
  return order;
}

function isFree(x: number, z: number): boolean {
  return !hitsFootprint(x, z, bodyRadius) && !isOutsideFarm(x, z);
}

/** The farmer goes to him, and hears what he wants if he doesn't bring it. */
function visitResident({ i, o }: Resident, runs: boolean): void {
  setWalkTarget(pointToward(o.position, farmPlayer.o.position, politeDistance), runs);
  const order = farmState.orders?.[i];
  if (!order || order.wait > 0 || farmPlayer.bag.some(({ g }) => g === order.g)) return;
  showToast(`🙋 Traga ${goodIcon(order.g)} ${order.n - order.got} na mochila e ganhe 🪙 ${formatNumber(order.reward)}`);
}
