// Which square a press means: figures are tall, and most of each is seen before the square behind it.
import type { Vector3 } from 'three';
import type { BoardSprite } from '../boardkit/boardSprite';
import type { BoardConfig } from '../boardkit/config';
import { squareAt, squarePlace } from './squares';

/** Marks of targets shine through figures: this near to its middle a press means the mark. */
const markReach = 0.25;

/**
 * The pressed figure's square, or the one below the pointer where there is no figure; −1 beyond the edge. A target of
 * the selected piece counts before a figure that is of no use.
 */
export function pressedSquare(
  cfg: BoardConfig,
  floor: Vector3 | undefined,
  sprite: BoardSprite | undefined,
  isTarget: (square: number) => boolean,
  canMove: (square: number) => boolean,
): number {
  const below = floor ? squareAt(cfg, floor) : -1;
  const figure = sprite?.root.visible ? sprite.data.square : undefined;
  if (figure === undefined) return below;
  if (!floor || !isTarget(below)) return figure;
  const isOnMark = floor.distanceTo(squarePlace(cfg, below)) < markReach;
  return isOnMark || !(isTarget(figure) || canMove(figure)) ? below : figure;
}
