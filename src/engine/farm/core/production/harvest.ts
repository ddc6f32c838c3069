// What a carrier does at a producer: harvest, feed, water.
import { Vector3 } from 'three';
import { flyCoins } from '../../front/gains';
import { popText } from '../../front/pops';
import { vehicleReach } from '../../vehicles/driven';
import { isInReachOfCow } from '../../world/life/pens';
import { addBox } from '../../world/models/boxes';
import { restack } from '../../world/models/goodsModels';
import { goodIcon, goods, goodValue } from '../catalog/goods';
import { helpers } from '../crew/helpers';
import { flyMesh, particleBurst } from '../effects';
import { distance, lengthOf } from '../math';
import { farmPlayer } from '../player';
import { reportAchievement } from '../report';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSoundNear } from '../sound';
import { dryBed, setWet } from './beds';
import type { Carrier } from './carrier';
import { pauses } from './machinePauses';
import { isProducerReady, missingInput, takeInputs } from './producerRules';
import { accessOf, type Factory, isDamaged, type Producer, producers, type Safe } from './producers';

const buildingReach = 2.7;
/** Nobody waters a bed in the same breath in which it was harvested. */
const wateringPause = 700;
const complaintPause = 4;
const complainsNow = pauses();

/** Takes what is ready into the bag, or a safe's coins into the purse; false when there is nothing to take. */
export function collectFrom(carrier: Carrier, producer: Producer): boolean {
  if (producer.kind === 'cofre') return emptySafe(producer);
  if (isDamaged(producer) || !isProducerReady(producer) || isFull(carrier, producer)) return false;
  const { ax, az } = producer;
  const isRotten = producer.kind === 'bed' && producer.rotten;
  carrier.bag.push(isRotten ? { g: 'adubo', v: goodValue('adubo') } : { g: producer.good, v: producer.value });
  producer.t = 0;
  if (producer.kind === 'proc') producer.running = false;
  if (producer.kind === 'bed') dryBed(producer);
  restack(carrier);
  if (isRotten) {
    popText(ax, 1.8, az, '🍂 apodreceu', '#e8c890');
    return true;
  }
  if (carrier === farmPlayer) countHarvest(producer.good);
  reportAchievement('pmr_harvest');
  popText(ax, 1.8, az, goodIcon(producer.good), '#ffffff');
  if (producer.kind === 'cow') playSoundNear('moo', ax, az, 1.5);
  else playSoundNear('pop', ax, az, 0.05);
  return true;
}

/** Who brings what a factory is made of has room for what it made: the one goes in as the other comes out. */
function isFull(carrier: Carrier, producer: Producer): boolean {
  if (carrier.bag.length < carrier.cap()) return false;
  return producer.kind !== 'proc' || !carrier.bag.some(({ g }) => g in producer.recipe.in);
}

function emptySafe(safe: Safe): boolean {
  const coins = Math.floor(safe.coins);
  if (coins < 1) return false;
  safe.coins -= coins;
  flyCoins(safe.x, 2.4, safe.z, coins);
  popText(safe.x, 2.6, safe.z, `+${coins}`, '#ffe14a');
  return true;
}

function countHarvest(good: string): void {
  if (good === 'milho' || good === 'leite') farmState.stats[good]++;
}

/** Gives a waiting factory what it needs out of the bag. */
export function feedProcessor(carrier: Carrier, producer: Producer): boolean {
  if (producer.kind !== 'proc' || producer.running || carrier.bag.length === 0) return false;
  const given = takeInputs(producer, carrier.bag);
  if (given.length === 0) return false;
  for (const { g } of given) {
    const parcel = addBox(0.34, 0.2, 0.3, goods[g]?.color ?? '#ffffff', 0, 0, 0);
    const hands = carrier.o.position.clone().setY(carrier.o.position.y + 1.2);
    flyMesh(parcel, hands, new Vector3(producer.x, 1, producer.z), 0.3);
  }
  restack(carrier);
  if (producer.running) popText(producer.x, 2.4, producer.z, '⚙️', '#ffffff');
  return true;
}

/** Makes a dry bed wet, for one unit of water. */
export function waterBed(carrier: Carrier, producer: Producer): boolean {
  if (producer.kind !== 'bed' || producer.wet || producer.t >= producer.cycle) return false;
  if (performance.now() - producer.dryAt < wateringPause) return false;
  if (farmState.res.agua < 1) {
    if (carrier === farmPlayer && complainsNow(farmPlayer, complaintPause)) {
      popText(producer.ax, 1.8, producer.az, '💧 sem água', '#9ad6ff');
    }
    return false;
  }
  farmState.res.agua--;
  farmState.stats.watered++;
  setWet(producer, true);
  playSoundNear('splash', producer.x, producer.z, 0.1);
  particleBurst(producer.x, producer.z, '#5ab8ff', 8);
  return true;
}

/** Whether the factory still lacks the good when everybody who is on the way to it has come. */
function stillNeedsInput(factory: Factory, good: string, carrier: Carrier): boolean {
  return !factory.running && missingInput(factory, good) > incomingInputs(factory, good, carrier);
}

function incomingInputs(factory: Factory, good: string, except: Carrier): number {
  let coming = 0;
  for (const helper of helpers) {
    if (helper === except || helper.task?.type !== 'give' || helper.task.factory !== factory) continue;
    for (const item of helper.bag) if (item.g === good) coming++;
  }
  return coming;
}

/** The factory that makes the most of what is in the bag; a long way counts against it. */
export function pickProcessorFor(carrier: Carrier, records: readonly Producer[] = producers): Factory | undefined {
  let best: Factory | undefined;
  let bestScore = Number.NEGATIVE_INFINITY;
  for (const record of records) {
    if (record.kind !== 'proc' || record.running || isDamaged(record)) continue;
    if (!carrier.bag.some(({ g }) => stillNeedsInput(record, g, carrier))) continue;
    const score = goodValue(record.good) - 0.5 * distance(carrier.o.position, accessOf(record));
    if (score <= bestScore) continue;
    best = record;
    bestScore = score;
  }
  return best;
}

/** The farmer harvests, feeds and waters whatever is in his reach. */
export function touchProducers(): void {
  if (session.visitId) return;
  const { x, z } = farmPlayer.o.position;
  const reach = vehicleReach();
  for (const producer of producers) {
    if (!isInReach(producer, x, z, reach)) continue;
    collectFrom(farmPlayer, producer);
    feedProcessor(farmPlayer, producer);
    waterBed(farmPlayer, producer);
  }
}

function isInReach(producer: Producer, x: number, z: number, reach: number): boolean {
  if (producer.kind === 'cow') return isInReachOfCow(producer, x, z);
  if (lengthOf(producer.ax - x, producer.az - z) < reach) return true;
  return producer.kind !== 'bed' && lengthOf(producer.x - x, producer.z - z) < buildingReach;
}
