// What is under way on the farm when it is saved, and goes on when the page is loaded again: all that grows, is being
// made, fills up or is half cleared away, and what helpers and belts carry.
import { workMachines } from '../../vehicles/workMachines';
import { obstacles } from '../../world/gathering/obstacles';
import { penCows } from '../../world/life/pens';
import { restack } from '../../world/models/goodsModels';
import { buildingObjects } from '../building/buildingObjects';
import { goodValue } from '../catalog/goods';
import { helpers } from '../crew/helpers';
import { round, toHundredth } from '../math';
import { farmState } from '../save/state';
import { showBed } from './beds';
import { goodsOnBelts, landGoods } from './belts';
import { converterWork, nextPiece } from './halfMade';
import { freshFor, growBed, missingInput, needsInput, startWhenFed } from './producerRules';
import { type Bed, type Factory, type Producer, producers } from './producers';

const pieces = ['madeira', 'pedra', 'ferro'] as const;

/** Writes into the farm's record what only its live things know. */
export function stampWork(): void {
  const grown: Record<string, number> = {};
  const dry: string[] = [];
  const safes: Record<string, number> = {};
  const fed: Record<string, Record<string, number>> = {};
  for (const record of producers) {
    const key = keyOf(record);
    if (record.kind === 'cofre') safes[key] = toHundredth(record.coins);
    else if (record.kind !== 'proc' || record.running) grown[key] = toHundredth(secondsOf(record));
    else if (Object.keys(record.have).length > 0) fed[key] = record.have;
    if (record.kind === 'bed' && !record.wet) dry.push(key);
  }
  for (const [spot, building] of buildingObjects) {
    const seconds = converterWork.get(building);
    if (seconds) grown[converterKey(spot)] = toHundredth(seconds);
  }
  for (const { id, progress } of obstacles) if (progress > 0) grown[id] = toHundredth(progress);
  for (const piece of pieces) grown[piece] = toHundredth(nextPiece[piece]);
  const hands = helpers.map(({ bag }) => bag);
  // Machines that haven't come out yet keep what they had.
  const loads = { ...farmState.loads };
  for (const { id, bag } of workMachines.values()) loads[id] = bag;
  Object.assign(farmState, { grown, dry, safes, fed, hands, loads, onBelts: goodsOnBelts() });
}

/** Once, when all that the save tells of stands again. What it doesn't know stays as it was built. */
export function resumeWork(): void {
  const { grown = {}, safes = {}, fed = {}, hands = [], onBelts = [] } = farmState;
  const dry = new Set(farmState.dry);
  for (const record of producers) {
    const key = keyOf(record);
    const seconds = grown[key];
    if (record.kind === 'cofre') record.coins = Math.min(2 * record.cofre, safes[key] ?? 0);
    else if (record.kind === 'proc') resumeFactory(record, seconds, fed[key] ?? {});
    else if (seconds === undefined) continue;
    else if (record.kind === 'bed') resumeBed(record, seconds, !dry.has(key));
    else record.t = upToCycle(record, seconds);
  }
  for (const [spot, building] of buildingObjects) converterWork.set(building, grown[converterKey(spot)] ?? 0);
  for (const spot in farmState.resting) if (!buildingObjects.has(spot)) delete farmState.resting[spot];
  for (const obstacle of obstacles) obstacle.progress = grown[obstacle.id] ?? 0;
  for (const piece of pieces) nextPiece[piece] = Math.min(1, grown[piece] ?? 0);
  for (const [index, helper] of helpers.entries()) {
    helper.bag = hands[index] ?? [];
    restack(helper);
  }
  landGoods(onBelts);
  farmState.onBelts = [];
}

/** A building that was moved, or came out of a merge, goes on with what it had before. */
export function handOnWork(before: readonly Producer[], spotId: string): void {
  const heir = producers.find(({ id }) => id === spotId);
  if (heir?.kind === 'build') {
    const houses = before.filter(({ kind }) => kind === 'build');
    heir.t = heir.cycle * Math.max(0, ...houses.map(({ t, cycle }) => t / cycle));
  }
  if (heir?.kind !== 'proc') return;
  const factories = before.filter(record => record.kind === 'proc');
  const done = Math.max(...factories.map(({ running, t, cycle }) => (running ? t / cycle : -1)));
  if (done >= 0) {
    heir.running = true;
    heir.t = heir.cycle * done;
  }
  for (const { have } of factories) {
    for (const [good, count] of Object.entries(have)) {
      const used = needsInput(heir, good) ? Math.min(count, missingInput(heir, good)) : 0;
      if (used > 0) heir.have[good] = (heir.have[good] ?? 0) + used;
      // What it has no use for is sold.
      farmState.coins += (count - used) * goodValue(good);
    }
  }
  if (!heir.running) startWhenFed(heir);
}

/** The same for the same thing on every load, wherever it stands in the list. */
function keyOf(record: Producer): string {
  switch (record.kind) {
    case 'bed':
      return `${record.spot ?? 'canteiros'} ${record.group.beds.indexOf(record)}`;
    case 'cow':
      return `vaca ${penCows.indexOf(record)} ${record.tier}`;
    case 'wild':
      return `${round(record.x)} ${round(record.z)}`;
    default:
      return record.id;
  }
}

/** A building may make goods besides. */
function converterKey(spot: string): string {
  return `${spot} material`;
}

/** A field's go on while it is ripe; one that is rotten has a second more than it takes. */
function secondsOf(record: Producer): number {
  if (record.kind !== 'bed') return record.t;
  return record.t + (record.rotten ? freshFor(record) + 1 : record.ripeSeconds);
}

/** What was done is done, though it was rounded. */
function upToCycle({ cycle }: Producer, seconds: number): number {
  return seconds > cycle - 0.01 ? cycle : seconds;
}

function resumeBed(bed: Bed, seconds: number, wet: boolean): void {
  bed.t = Math.min(bed.cycle, seconds);
  bed.ripeSeconds = seconds - bed.t;
  bed.rotten = growBed(bed, 0);
  bed.wet = wet;
  // Only for its first seconds a palm isn't.
  bed.grown = true;
  showBed(bed);
}

/** Only a running one has seconds. */
function resumeFactory(factory: Factory, seconds: number | undefined, fed: Readonly<Record<string, number>>): void {
  if (seconds !== undefined) {
    factory.running = true;
    factory.t = upToCycle(factory, seconds);
    return;
  }
  for (const good of Object.keys(factory.recipe.in)) {
    const had = fed[good] ?? 0;
    if (had > 0) factory.have[good] = had;
  }
  startWhenFed(factory);
}
