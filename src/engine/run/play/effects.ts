// The sparks, dust and drops of the engine's own play.
import { Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import type { BlockCell } from '../../level/blockWorld';
import { alongAxis, depthAxis, roundCell, viewToWorld } from '../../level/views';
import type { Engine } from '../engine';
import { later } from './later';

const upward = new Vector3(0, 1, 0);
const splash = new Vector3();
const stuckAt = new Vector3();
const blockAt = new Vector3();

/** How far in front of its block a drop sticks, so that it is seen on the block's face. */
const faceDepth = 0.53;

function pixels(count: number): number {
  return count / pixelsPerUnit;
}

export function dust({ fx }: Engine, pos: Vector3, n: number): void {
  fx.spawn(
    {
      pos,
      vel: upward,
      spread: 2,
      life: 0.5,
      size: pixels(3),
      sizeEnd: pixels(1),
      color: '#efe4c8',
      alpha: 0.9,
      drag: 4,
      gravity: -1,
    },
    n,
  );
}

/** Dust at blocks that come or go, `pause` milliseconds from one to the next. */
export function puffBlocks(engine: Engine, blocks: readonly BlockCell[], pause: number, n: number): void {
  for (const [i, { x, y, z }] of blocks.entries()) {
    later(engine, i * pause, () => dust(engine, blockAt.set(x, y, z), n));
  }
}

export function burst({ fxAdd }: Engine, pos: Vector3, color: string, n: number, spread: number): void {
  fxAdd.spawn({ pos, spread, life: 0.8, size: pixels(3), sizeEnd: pixels(1), color, drag: 3, gravity: 4 }, n);
}

/** Drops that fly to the side `dir` and stick where they hit. */
export function blood({ fx }: Engine, pos: Vector3, n: number, dir: number, up = 5): void {
  const drops = {
    pos,
    vel: splash.set(2.5 * dir, 0.7 * up, 0),
    spread: up,
    life: 1.6,
    size: pixels(2),
    gravity: 22,
    drag: 0.5,
    sticky: true,
    stickLife: 7,
    stickSize: pixels(3),
  };
  fx.spawn({ ...drops, color: '#c4122f' }, n);
  fx.spawn({ ...drops, color: '#7a0019' }, Math.floor(n / 2));
}

/** Bursts the player into the points of its picture, thrown to the side `dir`. */
export function shatter({ avatar, fx, player }: Engine, dir: number): void {
  const piece = {
    spread: 1.5,
    life: 2.2,
    size: pixels(2),
    gravity: 18,
    drag: 0.6,
    sticky: true,
    stickLife: 5,
    stickSize: pixels(2),
  };
  for (const { pos, color } of avatar.shatterPoints(2)) {
    splash.copy(pos).sub(player).multiplyScalar(6);
    splash.x += 2 * dir;
    splash.y += 4 + 3 * Math.random();
    fx.spawn({ ...piece, pos, vel: splash, color }, 1);
  }
}

/** Where a drop at this point sticks: in the plane of the view on the face of the block behind it, else where it hits. */
export function bloodCollide({ ctrl, view, world }: Engine, point: Vector3): Vector3 | undefined {
  if (ctrl !== 'platformer') return world.solidPoint(point.x, point.y, point.z) ? stuckAt.copy(point) : undefined;
  const along = alongAxis(point.x, point.z, view);
  const row = roundCell(point.y);
  const block = world.frontSolid(roundCell(along), row, view);
  if (!block) return undefined;
  const { x, z } = viewToWorld(along, depthAxis(block.x, block.z, view) + faceDepth, view);
  return stuckAt.set(x, Math.min(point.y, row + 0.48), z);
}
