// The fish in the small rivers: bright, curious and easily startled.
import { isInView } from '../core/culling';
import { particleBurst } from '../core/effects';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { diveAt, riverCourse, riverLineZ } from '../world/terrain/rivers';
import type { Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';
import { isOwned } from '../world/terrain/zones';
import { drawFish } from './fishLook';

interface RiverFish {
  readonly colour: string;
  readonly Z: Zone;
  /** The middle of its way, and how far it swims from there. */
  readonly home: number;
  readonly r: number;
  /** How far it is on its way up and down the river. */
  ph: number;
  readonly sp: number;
  /** Aside from the river's middle. */
  readonly off: number;
  /** Seconds of a jump that are left. */
  jump: number;
  x: number;
  y: number;
  z: number;
  yaw: number;
  pitch: number;
  readonly size: number;
}

const colours = ['#ff8a3d', '#3fa7ff', '#ffd23f', '#ff5c86'];
const chance = 0.65;
const reach = 24;
const shyness = 2.2;
const jumpSeconds = 0.6;
const jumpsPerSecond = 0.05;
const jumpHeight = 0.5;
const depth = 0.02;
/** Below a bridge they swim so much deeper, and never jump. */
const dive = { length: 0.4, depth: 0.25 };
/** They turn before the river's source and end. */
const endDistance = 0.6;

export const riverFish: RiverFish[] = [];
const seen: RiverFish[] = [];

export function addRiverFish(zone: Zone): void {
  const { i, j, river, big } = zone;
  if (!river || big || cellHash(i, j, 7700) >= chance || riverFish.some(({ Z }) => Z === zone)) return;
  const { from, to } = riverCourse(zone);
  const way = { Z: zone, home: (from + to) / 2, r: (to - from) / 2 - endDistance };
  const start = { x: zone.x, y: depth, z: zone.z, yaw: 0, pitch: 0, jump: 0, size: 1 };
  colours.forEach((colour, k) => {
    riverFish.push({ ...way, ...start, colour, ph: 1.7 * k, sp: 0.25 + 0.05 * k, off: k % 2 === 1 ? 0.35 : -0.35 });
  });
}

export function tickFish(dt: number): void {
  seen.length = 0;
  const { position } = farmPlayer.o;
  for (const fish of riverFish) {
    if (distance(fish.Z, position) > reach || !isOwned(fish.Z)) continue;
    swim(fish, dt);
    if (isInView(fish.x, fish.y, fish.z, 0.5)) seen.push(fish);
  }
  drawFish(seen);
}

function swim(fish: RiverFish, dt: number): void {
  const { Z, home, r, sp, off } = fish;
  const isStartled = distance(fish, farmPlayer.o.position) < shyness;
  fish.ph += dt * sp * (isStartled ? 4 : 1);
  const { x, z } = fish;
  fish.x = home + r * Math.sin(fish.ph);
  fish.z = riverLineZ(Z, fish.x) + 0.6 * off + 0.1 * Math.sin(3 * fish.ph);
  if (fish.x !== x) fish.yaw = Math.atan2(fish.x - x, fish.z - z);
  jump(fish, dt);
}

function jump(fish: RiverFish, dt: number): void {
  if (fish.jump > 0) {
    fish.jump -= dt;
    // Where it falls back the water splashes.
    if (fish.jump <= 0) particleBurst(fish.x, fish.z, '#bfeaff', 4);
  } else if (Math.random() < dt * jumpsPerSecond) fish.jump = jumpSeconds;
  const part = fish.jump > 0 ? (jumpSeconds - fish.jump) / jumpSeconds : 0;
  const down = diveAt(fish.Z, fish.x, dive.length);
  fish.y = depth + (1 - down) * jumpHeight * Math.sin(Math.PI * part) - down * dive.depth;
  fish.pitch = fish.jump > 0 ? 0.9 * Math.cos(Math.PI * part) : 0;
}
