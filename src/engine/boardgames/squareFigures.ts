// The figures on the squares of a board. Each remembers its square.
import type { BoardSprite } from '../boardkit/boardSprite';
import type { BoardStage } from '../boardkit/boardStage';
import { sideFacing } from './squares';

export function figureOn({ sprites }: BoardStage, square: number): BoardSprite | undefined {
  return sprites.find(({ data, dying }) => data.square === square && !dying);
}

/** Turns a figure to where its side's pieces look. The side may be given by a piece. */
export function faceFoe({ cfg }: BoardStage, figure: BoardSprite, side: number): void {
  const { x, z } = sideFacing(cfg, Math.sign(side));
  figure.facing.set(x, z);
}

/** The camera's yaw when it looks as the side's pieces do. */
export function yawBehind(stage: BoardStage, side: number): number {
  const { x, z } = sideFacing(stage.cfg, side);
  return stage.yawToward(x, z);
}
