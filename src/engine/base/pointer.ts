// Where the mouse or a finger is over a picture.
import type { Vector2 } from 'three';

/** Brings `point` there, as cameras count: from −1 to 1 on both axes, up and right positive; beside the canvas outside. */
export function pointOn(canvas: HTMLCanvasElement, { clientX, clientY }: MouseEvent, point: Vector2): Vector2 {
  const { height, left, top, width } = canvas.getBoundingClientRect();
  return point.set((2 * (clientX - left)) / width - 1, 1 - (2 * (clientY - top)) / height);
}
