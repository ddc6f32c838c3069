// Bears that fish at big rivers.
import type { Group } from 'three';
import { keepOnly } from '../core/dismiss';
import { particleBurst } from '../core/effects';
import { hitsFootprint } from '../core/ground/footprints';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { popText } from '../front/pops';
import { makeAnimal } from '../world/life/animals';
import { riverCourse, riverLineZ } from '../world/terrain/rivers';
import type { Zone } from '../world/terrain/zone';
import { zones } from '../world/terrain/zones';
import { showNear } from './roaming';

interface FishingBear {
  readonly o: Group;
  readonly Z: Zone;
  /** Seconds until the next catch. */
  t: number;
}

const pause = 12;
const mostBears = 2;
const reach = { come: 26, stay: 38, seen: 22 };
/** Where it stands, seen from the river's middle: with its paws in the water, for trees and rocks crowd the bank. */
const bank = -1.35;
const swipe = { seconds: 0.5, height: 0.15 };
const room = 0.6;
const tries = 6;

const fishingBears: FishingBear[] = [];
let bearTimer = 8;

export function tickBears(dt: number): void {
  bearTimer -= dt;
  if (bearTimer <= 0) {
    bearTimer = pause;
    keepOnly(fishingBears, ({ o }) => distance(o.position, farmPlayer.o.position) <= reach.stay);
    if (fishingBears.length < mostBears) come();
  }
  for (const bear of fishingBears) fish(bear, dt);
}

/** To the first big river near the farmer that has room for it. */
function come(): void {
  for (const zone of zones.values()) {
    if (!zone.river || !zone.big || distance(zone, farmPlayer.o.position) > reach.come) continue;
    if (fishingBears.some(({ Z }) => Z === zone)) continue;
    const x = freeBank(zone);
    if (x === undefined) continue;
    const o = makeAnimal('bear');
    o.position.set(x, 0, riverLineZ(zone, x) + bank);
    fishingBears.push({ o, Z: zone, t: 3 });
    return;
  }
}

/** Where on the northern bank nothing stands. */
function freeBank(zone: Zone): number | undefined {
  const { from, to } = riverCourse(zone);
  for (let n = 0; n < tries; n++) {
    const x = from + 2 + Math.random() * (to - from - 4);
    if (!hitsFootprint(x, riverLineZ(zone, x) + bank, room)) return x;
  }
  return undefined;
}

function fish(bear: FishingBear, dt: number): void {
  const { position } = bear.o;
  bear.t -= dt;
  position.y = bear.t > 0 && bear.t < swipe.seconds ? swipe.height * Math.sin((Math.PI * bear.t) / swipe.seconds) : 0;
  if (bear.t <= 0) {
    bear.t = 5 + Math.random() * 6;
    if (distance(position, farmPlayer.o.position) < reach.seen) {
      particleBurst(position.x, position.z + 1, '#7ad0f0', 6);
      popText(position.x, 1.7, position.z, '🐟', '#ffffff');
    }
  }
  showNear(bear.o, farmPlayer.o.position, reach.stay, 1.5);
}
