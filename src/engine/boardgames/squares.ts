// Where the 64 squares of a board lie in the level.
import { Vector3 } from 'three';
import type { BoardConfig } from '../boardkit/config';

/** The centre of a square on the board's top. Squares count from a1 along the ranks. */
export function squarePlace({ boardX, boardY, boardZ, files }: BoardConfig, square: number): Vector3 {
  const file = square & 7;
  const rank = square >> 3;
  return files === 'z'
    ? new Vector3(boardX + rank, boardY, boardZ + file)
    : new Vector3(boardX + file, boardY, boardZ - rank);
}

/** The square below a place; −1 beyond the edge. */
export function squareAt({ boardX, boardZ, files }: BoardConfig, { x, z }: Vector3): number {
  const along = Math.round(x - boardX);
  const across = Math.round(z - boardZ);
  const [file, rank] = files === 'z' ? [across, along] : [along, -across];
  return file >= 0 && file < 8 && rank >= 0 && rank < 8 ? 8 * rank + file : -1;
}

export function boardCenter(cfg: BoardConfig): Vector3 {
  return squarePlace(cfg, 0).lerp(squarePlace(cfg, 63), 0.5);
}

/** The direction in which a side's pieces look: light ones to the eighth rank, dark ones to the first. */
export function sideFacing(cfg: BoardConfig, side: number): { readonly x: number; readonly z: number } {
  return cfg.files === 'z' ? { x: side, z: 0 } : { x: 0, z: -side };
}
