// Somebody hands a resident what he ordered.
import { Vector3 } from 'three';
import { goodIcon, goods } from '../core/catalog/goods';
import { flyMesh } from '../core/effects';
import { farmPlayer } from '../core/player';
import type { Carrier } from '../core/production/carrier';
import { reportAchievement } from '../core/report';
import { saveFarm } from '../core/save/saveFarm';
import { farmState, type ResidentOrder } from '../core/save/state';
import { playSound, playSoundNear } from '../core/sound';
import { formatNumber } from '../front/format';
import { flyCoins } from '../front/gains';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { addBox } from '../world/models/boxes';
import { restack } from '../world/models/goodsModels';
import { handOver, startWait } from './orderRules';
import type { Resident } from './residentList';
import { showOrder } from './residentLooks';

const flightSeconds = 0.3;
const handHeight = 1.2;

/** Takes what he still lacks out of the bag. When that was all, he pays. */
export function deliverOrder(carrier: Carrier, resident: Resident, order: ResidentOrder): void {
  const { x, z } = resident.o.position;
  // This changes both the bag and order.got. With 2 of 5 delivered and 4 in the bag, given is 3
  // and one stays.
  const given = handOver(carrier.bag, order);
  if (given > 0) {
    restack(carrier);
    // The clone matters, as setY changes the vector it is called on and would lift the carrier
    // himself.
    const hands = carrier.o.position.clone().setY(carrier.o.position.y + handHeight);
    const parcel = addBox(0.34, 0.2, 0.3, goods[order.g]?.color ?? '#ffffff', 0, 0, 0);
    flyMesh(parcel, hands, new Vector3(x, handHeight, z), flightSeconds);
    popText(x, 2, z, `${goodIcon(order.g)} +${given}`, '#ffffff');
    playSoundNear('pop', x, z);
  }
  if (order.got >= order.n) completeOrder(carrier, resident, order);
  // Comes after completeOrder, so that a wait that has just begun is already in the order.
  showOrder(resident, order);
}

function completeOrder(carrier: Carrier, { o }: Resident, order: ResidentOrder): void {
  const { x, z } = o.position;
  const reward = formatNumber(order.reward);
  // Also clears order.hi, which releases the helper who had the order.
  startWait(order);
  flyCoins(x, 1.8, z, order.reward);
  popText(x, 2.6, z, `+${reward}`, '#ffe14a');
  playSound('magic');
  showToast(`📦 Pedido entregue${carrier === farmPlayer ? '' : ' pelo funcionário'}: +${reward} 🪙`, 'gain');
  reportAchievement('pmr_order');
  farmState.seenHow = { ...farmState.seenHow, entrega: 1 };
  // Comes last, so that the wait and the seen hint are set before saving.
  saveFarm();
}
