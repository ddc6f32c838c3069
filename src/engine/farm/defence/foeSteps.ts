// How enemies move: straight on, side by side, and away when they have had enough.
import { distance, type Point, yawTo } from '../core/math';
import { riverDepth } from '../world/terrain/rivers';
import type { Foe, FoeKind } from './foes';

const elbowRoom = 0.75;
const leavingSpeed = 3.4;
/** No river stops them. */
const waders: ReadonlySet<FoeKind> = new Set(['zumbi', 'rato', 'bicho']);
/** In each frame only every so many-th makes room for the others. */
const turns = 4;

let turn = 0;

export function face(foe: Foe, place: Readonly<Point>): void {
  foe.yaw = yawTo(foe, place);
}

export function stepToward(foe: Foe, place: Readonly<Point>, way: number): void {
  face(foe, place);
  foe.x += Math.sin(foe.yaw) * way;
  foe.z += Math.cos(foe.yaw) * way;
  if (waders.has(foe.kind)) foe.y = -riverDepth(foe.x, foe.z);
  foe.doing = 'walk';
}

/** Back to where it came from; true when it is gone. */
export function leaves(foe: Foe, dt: number): boolean {
  stepToward(foe, foe.from, leavingSpeed * dt);
  return distance(foe, foe.from) < 0.5;
}

/** A crowd at one door spreads out; who stands at a wall stays there. */
export function makeRoom(foes: readonly Foe[], dt: number): void {
  turn = (turn + 1) % turns;
  for (let i = turn; i < foes.length; i += turns) {
    const foe = foes[i];
    if (!foe || foe.prey?.kind === 'wall') continue;
    for (const other of foes) {
      const x = foe.x - other.x;
      const z = foe.z - other.z;
      const away = Math.abs(x) + Math.abs(z);
      if (other === foe || away >= elbowRoom) continue;
      // Those who stand in the very same place part in different directions.
      const push = Math.min(0.15, 16 * dt * (elbowRoom - away));
      foe.x += away > 0.01 ? (x / away) * push : Math.sin(i) * push;
      foe.z += away > 0.01 ? (z / away) * push : Math.cos(i) * push;
    }
  }
}
