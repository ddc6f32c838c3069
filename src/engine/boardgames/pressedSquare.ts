// Which square a press means: figures are tall, and most of each is seen before the square behind it.
import type { Vector3 } from 'three';
import type { BoardSprite } from '../boardkit/boardSprite';
import type { BoardConfig } from '../boardkit/config';
import { squareAt, squarePlace } from './squares';

/** A target may lie behind a figure's head: this near to the square's middle a press means the target. */
const markReach = 0.16;

/**
 * The pressed figure's square, or the one below the pointer where there is no figure; −1 beyond the edge. A figure that
 * is of no use counts after a target of the selected piece, or a piece that can move.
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
  if (!floor) return figure;
  const isOfUse = isTarget(figure) || canMove(figure);
  const isOnMark = isTarget(below) && floor.distanceTo(squarePlace(cfg, below)) < markReach;
  return isOnMark || (!isOfUse && (isTarget(below) || canMove(below))) ? below : figure;
}

/** The target on which a dragged figure lands: below its feet, or below the figure that it was dragged to; −1 for none. */
export function landingSquare(
  cfg: BoardConfig,
  floor: Vector3 | undefined,
  sprite: BoardSprite | undefined,
  isTarget: (square: number) => boolean,
): number {
  return [floor ? squareAt(cfg, floor) : -1, sprite?.data.square ?? -1].find(isTarget) ?? -1;
}
