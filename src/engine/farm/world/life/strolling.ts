// How animals stroll about: they stand for a while, look for a free place in their yard, turn to it and walk there.
import type { Object3D } from 'three';
import type { Point } from '../../core/math';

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
const tries = 5;
const turnSpeed = 4;

const place = { x: 0, z: 0 };

/** Sends the animal to a place in the yard that is away from its border and from the others. */
export function chooseTarget(
  animal: Stroller,
  { x0, z0, w, d }: Yard,
  border: number,
  from: Readonly<Point>,
  others: readonly Stroller[],
): void {
  let most = -1;
  for (let i = 0; i < tries; i++) {
    place.x = x0 + w / 2 + (Math.random() - 0.5) * Math.max(0, w - 2 * border);
    place.z = z0 + d / 2 + (Math.random() - 0.5) * Math.max(0, d - 2 * border);
    const room = roomAt(place, from, animal, others);
    if (room <= most) continue;
    most = room;
    animal.tx = place.x;
    animal.tz = place.z;
  }
}

/** How near the others are at the end of the way and in its middle. */
function roomAt({ x, z }: Point, from: Readonly<Point>, animal: Stroller, others: readonly Stroller[]): number {
  let room = Number.MAX_VALUE;
  for (const other of others) {
    if (other === animal) continue;
    const atEnd = Math.hypot(other.tx - x, other.tz - z);
    const halfway = Math.hypot(other.tx - (x + from.x) / 2, other.tz - (z + from.z) / 2);
    room = Math.min(room, atEnd, halfway);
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
  const way = Math.hypot(dx, dz);
  if (way <= nearEnough) return false;
  const turn = turnBetween(o.rotation.y, Math.atan2(dx, dz));
  const turned = Math.min(Math.abs(turn), turnSpeed * dt);
  o.rotation.y += Math.sign(turn) * turned;
  const step = Math.min(way, speed * dt * Math.max(0, Math.cos(Math.abs(turn) - turned)));
  o.position.x += (dx / way) * step;
  o.position.z += (dz / way) * step;
  return true;
}

/** The shorter way round, in radians. */
function turnBetween(from: number, to: number): number {
  const turn = (to - from) % (2 * Math.PI);
  if (turn > Math.PI) return turn - 2 * Math.PI;
  return turn < -Math.PI ? turn + 2 * Math.PI : turn;
}
