// The farm's round islands: on each a skeleton waits for a load of the farm's goods, and gives his island for it.
import { refreshPads } from '../core/building/pads';
import { goodIcon, goods } from '../core/catalog/goods';
import { addMaterials } from '../core/catalog/prices';
import { isInView } from '../core/culling';
import { dismiss } from '../core/dismiss';
import { setWalkTarget } from '../core/input';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { farmScene } from '../core/stage';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { formatNumber } from '../front/format';
import { earnCoins } from '../front/gains';
import { setHtmlIfChanged } from '../front/hud';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { inHouse } from '../house/inside';
import { farmGoods } from '../town/farmGoods';
import { handOver } from '../town/orderRules';
import { restack } from '../world/models/goodsModels';
import { roundIslandPalms } from '../world/terrain/shores';
import type { Zone } from '../world/terrain/zone';
import { ownedZones } from '../world/terrain/zones';
import { showTreasure } from './chestLooks';
import { type IsleRequest, isleCoins, isleMaterials, isleRequest, isRoundIsle, sailorPlace } from './isleRules';
import { makeSkeleton, moveSkeleton, type Skeleton } from './skeleton';

interface Sailor extends Skeleton {
  readonly zone: Zone;
  readonly tag: HTMLElement;
}

/**
 * Requests and deliveries are looked at once a second, so a farmer who comes near may wait that
 * long before his goods are taken.
 */
const secondsBetweenLooks = 1;
const reach = 4;
const ground = 0.12;

/**
 * By zone key, and only for islands whose request is still open. It isn't saved: tendIsle fills it
 * again from the farm's state.
 */
const sailors = new Map<string, Sailor>();
let isleTimer = 0;

/**
 * The slow part looks after the requests; the skeletons and their labels are moved in each frame.
 */
export function tickIsles(dt: number): void {
  isleTimer -= dt;
  if (isleTimer <= 0) {
    isleTimer = secondsBetweenLooks;
    for (const zone of ownedZones()) if (isRoundIsle(zone)) tendIsle(zone);
  }
  for (const sailor of sailors.values()) show(sailor);
}

/**
 * Brings one island up to date: makes its request if there is none, sets up the skeleton, takes
 * goods and renews the label.
 */
function tendIsle(zone: Zone): void {
  farmState.isles ??= {};
  let isle = farmState.isles[zone.key];
  // Nobody can bring what nobody knows.
  if (!isle || !(isle.g in goods)) {
    // A replaced request starts from 0 again, whatever had been brought of the old good.
    isle = isleRequest(zone, farmGoods());
    farmState.isles[zone.key] = isle;
  }
  // An island that is done gets no skeleton, also after the farm has been loaded again.
  if (isle.done) return;
  const sailor = sailors.get(zone.key) ?? addSailor(zone);
  if (!session.visitId && !inHouse && distance(sailor.o.position, farmPlayer.o.position) < reach) {
    receive(sailor, isle);
    // free has just removed the skeleton and its tag, so there is no label left to write.
    if (isle.done) return;
  }
  const { g, n, got } = isle;
  setHtmlIfChanged(sailor.tag, `💀 Traga ${goodIcon(g)} ${got}/${n} <small>→ 🧰 baú e libera a ilha</small>`);
}

/**
 * Called only when the map has no skeleton for the zone; a second one would replace the first in
 * the map and leave it standing in the scene.
 */
function addSailor(zone: Zone): Sailor {
  const skeleton = makeSkeleton();
  const { o } = skeleton;
  const { x, z } = sailorPlace(zone, roundIslandPalms(zone));
  o.position.set(x, ground, z);
  farmScene.add(o);
  const tag = addLabel('vsay order');
  // A tap sends the farmer one step beside the skeleton, well within the reach of 4, so arriving
  // there is enough to hand over.
  const place = { x, z: z - 1 };
  setTapTarget(o, { kind: 'thing', place, onTap: runs => setWalkTarget(place, runs) }, tag);
  const sailor = { ...skeleton, zone, tag };
  sailors.set(zone.key, sailor);
  return sailor;
}

/** The farmer hands over what he has of it. */
function receive(sailor: Sailor, isle: IsleRequest): void {
  const { x, z } = sailor.o.position;
  // Takes no more than is still open and adds it to isle.got. With 5 wanted and 3 in the bag, got
  // becomes 3 and the request stays open.
  const count = handOver(farmPlayer.bag, isle);
  // This runs each second while the farmer stands near, so without goods it must end before the
  // sound and the save.
  if (count === 0) return;
  // The goods are gone from the bag, so the load he is seen carrying has to be stacked anew.
  restack(farmPlayer);
  popText(x, 2.2, z, `${goodIcon(isle.g)} +${count}`, '#ffffff');
  playSound('pop');
  // Before the save, so that the last goods, the reward and the done mark are stored together.
  // Part deliveries are saved as well.
  if (isle.got >= isle.n) free(sailor, isle);
  saveFarm();
}

function free(sailor: Sailor, isle: IsleRequest): void {
  const { o, tag, zone } = sailor;
  const { x, z } = o.position;
  // This mark lives in the farm's state and keeps tendIsle from setting up the skeleton again and
  // paying twice.
  isle.done = true;
  // With 5 zones it is 3000 + 800 * 5 = 7000 coins.
  const coins = isleCoins(farmState.zones.length);
  earnCoins(coins);
  addMaterials(isleMaterials);
  // Out of the map first, so that show no longer touches a skeleton whose tag is removed.
  sailors.delete(zone.key);
  dropTapTarget(o);
  tag.remove();
  dismiss(o);
  // After the done mark, since the building spots of the island may depend on it.
  refreshPads();
  playSound('magic');
  showTreasure(x, z, coins, () => {
    showToast(
      `💀 "Obrigado, marujo!" Baú aberto: +${formatNumber(coins)} 🪙 e materiais. A ilha agora é sua para plantar e construir!`,
      'gain',
    );
  });
}

/**
 * Out of view the skeleton is neither drawn nor moved. During a visit it still shows, but without
 * its request.
 */
function show(sailor: Sailor): void {
  const { o, tag } = sailor;
  const { x, z } = o.position;
  o.visible = isInView(x, 1, z, 1.4);
  if (!o.visible || session.visitId) hideLabel(tag);
  else pinLabel(x, 2.5, z, tag);
  if (o.visible) moveSkeleton(sailor, farmPlayer.o.position);
}
