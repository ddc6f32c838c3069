// Whoever stands where a building comes up hops aside.
import type { FarmCharacter } from '../../world/life/characters';
import { helpers } from '../crew/helpers';
import { particleBurst } from '../effects';
import { hitsFootprint } from '../ground/footprints';
import { isBlocked, isOutsideFarm } from '../ground/groundTests';
import { setWalkTarget } from '../input';
import { type Point, yawTo } from '../math';
import { freePointAround, type Rings } from '../movementRules';
import { farmPlayer } from '../player';

/**
 * Moves the farmer and any helper who stands in a building's footprint to a free point close by,
 * in a short arc. pushOutOfFootprints only starts the hops and puts them into pushHops;
 * tickPushHops then moves the characters a little with each call and drops a hop once it has
 * landed.
 */
interface Hop {
  character: FarmCharacter;
  from: Point;
  to: Point;
  t: number;
}

const hopSeconds = 0.45;
const hopHeight = 1.2;
/** Toward the viewer first. */
const hops: Rings = { first: 0.6, step: 0.4, count: 17, points: 16, turn: Math.PI / 2 };

const pushHops: Hop[] = [];

export function pushOutOfFootprints(): void {
  // A boat lands in the water.
  if (startHop(farmPlayer, (x, z) => hasRoom(x, z) && !isBlocked(x, z))) setWalkTarget(null);
  for (const helper of helpers) {
    if (startHop(helper)) helper.nav = null;
  }
}

function startHop(character: FarmCharacter, isFree = hasRoom): boolean {
  const { x, z } = character.o.position;
  // The landing point must pass hasRoom with 0.4, more than the 0.3 tested here, so whoever has
  // landed doesn't count as standing in the way again. Two hops for one character would fight over
  // its position.
  if (!hitsFootprint(x, z, 0.3) || pushHops.some(hop => hop.character === character)) return false;
  const to = freePointAround({ x, z }, isFree, hops);
  if (!to) return false;
  pushHops.push({ character, from: { x, z }, to, t: 0 });
  return true;
}

function hasRoom(x: number, z: number): boolean {
  return !hitsFootprint(x, z, 0.4) && !isOutsideFarm(x, z);
}

export function tickPushHops(dt: number): void {
  // Backwards, because splice moves up only later entries, which are done by then.
  for (let i = pushHops.length - 1; i >= 0; i--) {
    const hop = pushHops[i];
    if (!hop) continue;
    const { character, from, to } = hop;
    hop.t = Math.min(1, hop.t + dt / hopSeconds);
    const { t } = hop;
    // Half a sine wave, 1.2 high at t = 0.5. The landing is set to exactly 0, since
    // Math.sin(Math.PI) leaves a tiny rest.
    const height = t < 1 ? Math.sin(Math.PI * t) * hopHeight : 0;
    character.o.position.set(from.x + (to.x - from.x) * t, height, from.z + (to.z - from.z) * t);
    character.o.rotation.y = yawTo(from, to);
    if (t < 1) continue;
    pushHops.splice(i, 1);
    particleBurst(to.x, to.z, '#ffffff', 6);
  }
}
