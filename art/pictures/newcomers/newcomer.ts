// How a newcomer is told, and the villagers' body in his larger frame.

import { type Canvas, layer, type Point } from '../../canvas';
import type { Color } from '../../palette';
import { drawVillager, type Villager } from '../villagers';

/** A frame is as large as it shows: 32 pixels make a unit, and figures from sheets are one and a half high. */
export const side = 48;

export interface Newcomer {
  readonly key: string;
  draw(canvas: Canvas): void;
  /** Upper left corners of the eyes, where they are not a villager's. */
  readonly eyes?: readonly Point[];
  /** What the lids are made of. */
  readonly lids: Color;
}

export interface Dressed extends Omit<Villager, 'key'> {
  /** Drawn beside and over the villager, in the whole frame. */
  readonly beside?: (canvas: Canvas) => void;
}

/** In the middle of the frame, his boots on its lowest rows. */
export function dressed({ beside, ...villager }: Dressed): (canvas: Canvas) => void {
  return canvas => {
    canvas.blit(
      layer(34, 44, figure => drawVillager(figure, villager)),
      7,
      4,
    );
    beside?.(canvas);
  };
}
