// Sprinklers: they water the dry beds around them.
import type { Object3D } from 'three';
import { movingParts } from '../../world/models/baking';
import { particleBurst } from '../effects';
import { lengthOf, type Point } from '../math';
import { farmState } from '../save/state';
import { setWet } from './beds';
import { pauses } from './machinePauses';
import { type Bed, producers } from './producers';

const headSpeed = 4;
/** Nobody waters a bed in the same breath in which it was harvested. */
const dryFor = 700;
const watersNow = pauses();

/** A sprinkler that has its energy; it waters one bed within its reach every so many seconds. */
export function tickSprinkler(sprinkler: Object3D, reach: number, pause: number, dt: number): void {
  movingParts(sprinkler).spin?.rotateY(headSpeed * dt);
  if (!watersNow(sprinkler, pause) || farmState.res.agua < 1) return;
  const bed = thirstyBed(sprinkler.position, reach);
  if (!bed) return;
  farmState.res.agua--;
  farmState.stats.watered++;
  setWet(bed, true);
  particleBurst(bed.x, bed.z, '#5ab8ff', 8);
}

function thirstyBed(place: Readonly<Point>, reach: number): Bed | undefined {
  const now = performance.now();
  for (const record of producers) {
    if (record.kind !== 'bed' || record.wet || record.t >= record.cycle || now - record.dryAt <= dryFor) continue;
    if (isBedWithin(record, place, reach)) return record;
  }
  return undefined;
}

export function isBedWithin({ ax, az }: Bed, { x, z }: Readonly<Point>, reach: number): boolean {
  return lengthOf(ax - x, az - z) < reach;
}
