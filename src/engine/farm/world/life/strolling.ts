// How animals stroll about: they stand for a while, look for a free place in their yard, turn to it and walk there.
import type { Object3D } from 'three';
import { lengthOf, type Point, turnBetween } from '../../core/math';
import { isWayFree, type YardGround } from './yardGround';

/** Where an animal is going, or has come to. */
export interface Stroller {
  tx: number;
  tz: number;
  /** Seconds until it looks for another place. */
  wait: number;
}

/** A rectangle by its corner toward −x and −z. */
export interface Yard {
  readonly x0: number;
  readonly z0: number;
  readonly w: number;
  readonly d: number;
}

/** Of so many places by chance an animal takes the one with the most room. */
const tries = 10;
const firstPart = 0.3;
const turnSpeed = 4;
const emptyGround: YardGround = new Set();

const place = { x: 0, z: 0 };

/**
 * Sends the animal to another place in its yard. It stays where it is when no way is free, or the others stand close.
 * Without `from` it is new, and may stand anywhere.
 */
export function chooseTarget(
  animal: Stroller,
  { x0, z0, w, d }: Yard,
  from: Readonly<Point> | null,
  others: readonly Stroller[],
  enoughRoom: number,
  ground: YardGround = emptyGround,
): void {
  let most = from ? Math.min(enoughRoom, roomOn(from, from, animal, others)) : -1;
  if (from) {
    animal.tx = from.x;
    animal.tz = from.z;
  }
  for (let i = 0; i < tries; i++) {
    place.x = x0 + Math.random() * w;
    place.z = z0 + Math.random() * d;
    const room = roomOn(from ?? place, place, animal, others);
    if (room <= most || !isWayFree(ground, from ?? place, place)) continue;
    most = room;
    animal.tx = place.x;
    animal.tz = place.z;
  }
}

/** A smaller yard inside of a yard, for animals that reach farther than their middle. */
export function innerYard({ x0, z0, w, d }: Yard, border: number): Yard {
  const [x, z] = [Math.min(border, w / 2), Math.min(border, d / 2)];
  return { x0: x0 + x, z0: z0 + z, w: w - 2 * x, d: d - 2 * z };
}

/** How near the way comes to the others, leaving out its beginning. */
function roomOn(from: Readonly<Point>, to: Readonly<Point>, animal: Stroller, others: readonly Stroller[]): number {
  const [dx, dz] = [to.x - from.x, to.z - from.z];
  const square = dx * dx + dz * dz || 1;
  let room = Number.MAX_VALUE;
  for (const other of others) {
    if (other === animal) continue;
    const along = ((other.tx - from.x) * dx + (other.tz - from.z) * dz) / square;
    const part = Math.min(1, Math.max(firstPart, along));
    room = Math.min(room, lengthOf(from.x + part * dx - other.tx, from.z + part * dz - other.tz));
  }
  return room;
}

/** A frame's step toward the target; false when the animal is there. It turns first, and walks where it looks. */
export function stroll(
  o: Object3D,
  { tx, tz }: Readonly<Stroller>,
  speed: number,
  nearEnough: number,
  dt: number,
): boolean {
  const [dx, dz] = [tx - o.position.x, tz - o.position.z];
  const way = lengthOf(dx, dz);
  if (way <= nearEnough) return false;
  const turn = turnBetween(o.rotation.y, Math.atan2(dx, dz));
  const turned = Math.min(Math.abs(turn), turnSpeed * dt);
  o.rotation.y += Math.sign(turn) * turned;
  const step = Math.min(way, speed * dt * Math.max(0, Math.cos(Math.abs(turn) - turned)));
  o.position.x += (dx / way) * step;
  o.position.z += (dz / way) * step;
  return true;
}
