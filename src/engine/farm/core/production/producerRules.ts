// How production goes on by itself, and who takes what: plain rules over the records.
import type { BagItem } from '../save/state';
import type { Bed, Factory, Producer, Safe } from './producers';

/** A safe with fewer coins doesn't ask to be emptied. */
const fullSafe = 10;

export function isProducerReady(record: Producer): boolean {
  switch (record.kind) {
    case 'bed':
      return record.rotten || record.t >= record.cycle;
    case 'cofre':
      return record.coins >= fullSafe;
    case 'proc':
      return record.running && record.t >= record.cycle;
    default:
      return record.t >= record.cycle;
  }
}

/** A bed's plants grow while it is wet; what stays ripe for too long rots. True in the moment when it does. */
export function growBed(bed: Pick<Bed, 'wet' | 't' | 'cycle' | 'rotten' | 'ripeSeconds'>, dt: number): boolean {
  if (bed.t < bed.cycle) {
    if (bed.wet) bed.t = Math.min(bed.cycle, bed.t + dt);
    return false;
  }
  if (bed.rotten) return false;
  bed.ripeSeconds += dt;
  return bed.ripeSeconds > freshFor(bed);
}

/** For so many seconds ripe plants can wait: long enough for who looks around, or visits a neighbour. */
export function freshFor({ cycle }: Pick<Bed, 'cycle'>): number {
  return cycle * 3 + 240;
}

/** `bonus`: how much faster it fills. A safe holds the coins of two minutes. */
export function fillSafe(safe: Pick<Safe, 'coins' | 'cofre'>, dt: number, bonus: number): void {
  safe.coins = Math.min(safe.cofre * 2, safe.coins + (safe.cofre / 60) * dt * (1 + bonus));
}

export function needsInput(factory: Pick<Factory, 'running' | 'recipe' | 'have'>, good: string): boolean {
  return !factory.running && missingInput(factory, good) > 0;
}

/** How many of the good the recipe still lacks. */
export function missingInput({ recipe, have }: Pick<Factory, 'recipe' | 'have'>, good: string): number {
  return (recipe.in[good] ?? 0) - (have[good] ?? 0);
}

/** Moves what the factory needs out of the bag, and starts it when all is there. Gives what was moved. */
export function takeInputs(factory: Factory, bag: BagItem[]): BagItem[] {
  const taken: BagItem[] = [];
  for (let i = bag.length - 1; i >= 0; i--) {
    const item = bag[i];
    if (!item || !needsInput(factory, item.g)) continue;
    bag.splice(i, 1);
    factory.have[item.g] = (factory.have[item.g] ?? 0) + 1;
    taken.push(item);
  }
  if (taken.length > 0) startWhenFed(factory);
  return taken;
}

export function startWhenFed(factory: Factory): void {
  if (Object.keys(factory.recipe.in).some(good => missingInput(factory, good) > 0)) return;
  factory.running = true;
  factory.t = 0;
  factory.have = {};
}

/**
 * What a producer makes of the time while nobody played: always on top of what it had. Ripe fields don't spoil
 * meanwhile, but what was rotten stays so.
 */
export function catchUp(record: Producer, away: number): void {
  if (record.kind === 'cofre') fillSafe(record, away, 0);
  else if (record.kind === 'bed') ripen(record);
  else if (record.kind !== 'proc' || record.running) record.t = record.cycle;
}

function ripen(bed: Bed): void {
  if (bed.rotten) return;
  bed.t = bed.cycle;
  bed.ripeSeconds = 0;
  bed.wet = true;
}

/** Seconds of a converter's work after a frame of it; `made` when it has turned out one more. */
export function runConverter(
  worked: number,
  dt: number,
  every: number,
  hasMaterials: boolean,
): { worked: number; made: boolean } {
  const now = worked + dt;
  if (now < every) return { worked: now, made: false };
  return hasMaterials ? { worked: 0, made: true } : { worked: every, made: false };
}
