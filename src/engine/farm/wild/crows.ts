// Crows over beds that nobody guards. They only circle.
import type { Group } from 'three';
import { builtThings } from '../core/building/builtThings';
import { keepOnly } from '../core/dismiss';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { producers } from '../core/production/producers';
import { makeAnimal } from '../world/life/animals';
import { dayState } from '../world/sky/day';

interface Crow {
  readonly o: Group;
  /** Where on its circle it is. */
  a: number;
  readonly r: number;
  readonly cx: number;
  readonly cz: number;
  t: number;
}

const flock = 5;
const size = 1.1;
const sight = 30;
/** A scarecrow keeps them so far away. */
const guarded = 7;
const life = 22;
/** Seconds in which they come from afar, and at the end leave again. */
const passage = { seconds: 3, way: 16, height: 3 };
/** Birds in the air lie forward. */
const lean = 0.6;
const dark = 0.3;
/** Where nothing draws them they look again after so many seconds. */
const secondLook = 2;

export const crows: Crow[] = [];
let crowTimer = 20;

export function tickCrows(dt: number): void {
  crowTimer -= dt;
  if (crowTimer <= 0 && crows.length === 0 && dayState.night < dark) {
    const beds = openBeds();
    const bed = beds[Math.floor(Math.random() * beds.length)];
    crowTimer = bed ? 40 + Math.random() * 40 : secondLook;
    if (bed) gather(bed);
  }
  keepOnly(crows, circle, dt);
}

/** The beds near the farmer that no scarecrow guards. */
export function openBeds(): Point[] {
  const guards = builtThings().filter(({ t }) => t === 'espantalho');
  return producers
    .filter(producer => producer.kind === 'bed')
    .map(({ groupX: x, groupZ: z }) => ({ x, z }))
    .filter(bed => distance(bed, farmPlayer.o.position) < sight)
    .filter(bed => !guards.some(({ o }) => distance(o.position, bed) < guarded));
}

function gather({ x: cx, z: cz }: Readonly<Point>): void {
  for (let k = 0; k < flock; k++) {
    const o = makeAnimal('crow');
    o.userData.fly = true;
    o.scale.setScalar(size);
    crows.push({ o, a: 0.5 * k, r: 4 + 0.6 * k, cx, cz, t: 0 });
  }
}

/** False when it has flown away. */
function circle(crow: Crow, dt: number): boolean {
  crow.t += dt;
  crow.a += 0.6 * dt;
  const { o, a, t, cx, cz } = crow;
  const away = Math.max(0, 1 - t / passage.seconds, 1 - (life - t) / passage.seconds) ** 2;
  const r = crow.r + passage.way * away;
  o.position.set(cx + r * Math.cos(a), 5 + 0.5 * Math.sin(2 * a) + passage.height * away, cz + r * Math.sin(a));
  o.rotation.set(lean, -a, 0, 'YXZ');
  return t <= life;
}
