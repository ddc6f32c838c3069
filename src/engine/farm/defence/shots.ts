// Shots: small shining balls with a tail, all of them drawn at once.
import { IcosahedronGeometry, type InstancedMesh, Matrix4, MeshBasicMaterial } from 'three';
import { particleBurst } from '../core/effects';
import type { Point } from '../core/math';
import { playSoundNear } from '../core/sound';
import { movingInstances, showInstances } from '../world/models/instances';
import type { Foe } from './foes';

interface Shot {
  readonly from: Readonly<Point & { y: number }>;
  readonly target: Foe;
  /** Where the enemy was: it may move on, but it is hit. */
  readonly to: Readonly<Point & { y: number }>;
  readonly damage: number;
  t: number;
}

const most = 96;
const seconds = 0.2;
const arc = 1.2;
const radius = 0.11;
/** What follows the ball: how far behind it on its way, and how large. */
const tail = [
  [0, 1],
  [0.11, 0.75],
  [0.21, 0.55],
  [0.3, 0.35],
] as const;
const spark = { colour: '#ffe14a', pieces: 4 };
/** A ball of more damage is a heavy one. */
const heavy = { damage: 80, size: 2.4 };
const chestHeight = { person: 0.9, critter: 0.3 };

const shots: Shot[] = [];
const matrix = new Matrix4();
let balls: InstancedMesh | undefined;

/** The enemy is hit when the shot arrives, whatever it does meanwhile. */
export function fireShot({ x, y = 1.2, z }: Readonly<Point & { y?: number }>, target: Foe, damage: number): void {
  const height = chestHeight[target.kind === 'zumbi' ? 'person' : 'critter'];
  const to = { x: target.x, y: target.y + height, z: target.z };
  shots.push({ from: { x, y, z }, to, target, damage, t: 0 });
  playSoundNear('shot', x, z, 0.08);
}

export function tickShots(dt: number): void {
  for (let i = shots.length - 1; i >= 0; i--) {
    const shot = shots[i];
    if (!shot) continue;
    shot.t += dt / seconds;
    if (shot.t < 1) continue;
    shots.splice(i, 1);
    shot.target.hp -= shot.damage;
    particleBurst(shot.to.x, shot.to.z, spark.colour, spark.pieces);
  }
  if (shots.length > 0 || balls?.visible) drawShots();
}

function drawShots(): void {
  balls ??= makeBalls();
  let count = 0;
  for (const { from, to, t, damage } of shots) {
    const size = damage >= heavy.damage ? heavy.size : 1;
    for (const [behind, part] of tail) {
      const way = t - behind;
      if (way < 0 || count === most) break;
      const y = from.y + (to.y - from.y) * way + arc * Math.sin(way * Math.PI);
      matrix.makeScale(size * part, size * part, size * part);
      matrix.setPosition(from.x + (to.x - from.x) * way, y, from.z + (to.z - from.z) * way);
      balls.setMatrixAt(count++, matrix);
    }
  }
  showInstances(balls, count);
}

function makeBalls(): InstancedMesh {
  const material = new MeshBasicMaterial({ color: '#ffe14a', toneMapped: false });
  return movingInstances(new IcosahedronGeometry(radius, 1), material, most);
}
