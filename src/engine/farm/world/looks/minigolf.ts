// A minigolf course: a way of cells from the tee to the hole.
import type { Object3D } from 'three';
import { modelInstance } from '../models/packs';

/** A place on the course's grid. */
export type Cell = readonly [i: number, j: number];

type Step = readonly [di: number, dj: number];

const pieceHeight = 0.04;
const quarter = Math.PI / 2;

/** Lays a course along cells that follow each other; where a windmill is wanted, the way has to be straight. */
export function makeMinigolf(
  group: Object3D,
  cells: readonly Cell[],
  size: number,
  windmills: readonly number[],
): void {
  // The middle of the course's bounds on each axis, which centres it on the origin of the group:
  // places from 2 to 6 give 4. Without cells this is NaN, but then nothing is laid.
  const middle = [0, 1].map(axis => {
    const places = cells.map(cell => cell[axis] ?? 0);
    return (Math.min(...places) + Math.max(...places)) / 2;
  });
  const put = (name: string, scale: number, x: number, y: number, z: number, yaw = 0): void => {
    const piece = modelInstance('mg', name, scale * size);
    piece.position.set(x, y, z);
    piece.rotation.y = yaw;
    group.add(piece);
  };

  cells.forEach((cell, k) => {
    const x = (cell[0] - (middle[0] ?? 0)) * size;
    const z = (cell[1] - (middle[1] ?? 0)) * size;
    // Both steps point away from this cell, to the one before and the one after. A course of a
    // single cell has neither and lays nothing.
    const back = stepTo(cell, cells[k - 1]);
    const on = stepTo(cell, cells[k + 1]);
    if (!back && on) {
      const yaw = yawOf(on);
      put('end', 1, x, pieceHeight, z, yaw);
      const top = pieceHeight + 0.065 * size;
      put('ball_red', 0.11, x, top, z);
      // The club lies 0.26 of a cell beside the ball, along the x axis of the tee as turned by
      // yaw: +x for 0, -z for a quarter.
      put('club_red', 0.75, x + 0.26 * size * Math.cos(yaw), top, z - 0.26 * size * Math.sin(yaw));
    } else if (back && !on) {
      put('holeRound', 1, x, pieceHeight, z, yawOf(back));
      put('flag_red', 1.05, x + 0.17 * size, pieceHeight + 0.06 * size, z);
    } else if (back && on) {
      // The way is straight when the steps are opposite, such as [-1, 0] and [1, 0]. Windmills are
      // given as indexes into cells; one that falls on a corner or an end has no effect.
      const isStraight = back[0] === -on[0] && back[1] === -on[1];
      const [name, scale] = !isStraight ? ['corner', 1] : windmills.includes(k) ? ['windmill', 1.58] : ['straight', 1];
      put(name, scale, x, pieceHeight, z, isStraight ? (on[0] !== 0 ? quarter : 0) : cornerYaw([back, on]));
    }
  });
}

function stepTo(from: Cell, to: Cell | undefined): Step | null {
  return to ? [to[0] - from[0], to[1] - from[1]] : null;
}

/**
 * The turn about y that brings +z onto the step: [1, 0] gives a quarter, [0, -1] a half.
 */
function yawOf([di, dj]: Step): number {
  if (dj > 0) return 0;
  if (di > 0) return quarter;
  return dj < 0 ? Math.PI : -quarter;
}

/**
 * An unturned corner joins +x and +z. The steps have to be exactly one cell long, as they are
 * compared with 1 and -1; for +x and -z the answer is a quarter.
 */
function cornerYaw(steps: readonly Step[]): number {
  const has = (di: number, dj: number): boolean => steps.some(step => step[0] === di && step[1] === dj);
  if (has(1, 0)) return has(0, 1) ? 0 : quarter;
  return has(0, -1) ? Math.PI : -quarter;
}
