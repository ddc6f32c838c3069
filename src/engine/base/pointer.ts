// From the page into a picture of the scene, and back: where a finger points, and where something stands.
import { type Camera, type Vector2, Vector3 } from 'three';

/** Brings `point` there, as cameras count: from −1 to 1 on both axes, up and right positive; beside the canvas outside. */
export function pointOn(canvas: HTMLCanvasElement, { clientX, clientY }: MouseEvent, point: Vector2): Vector2 {
  const { height, left, top, width } = canvas.getBoundingClientRect();
  return point.set((2 * (clientX - left)) / width - 1, 1 - (2 * (clientY - top)) / height);
}

/** A place in pixels of the page, from a picture's upper left. */
export interface PagePlace {
  x: number;
  y: number;
  /** The camera can see so far, and has it before it. */
  isAhead: boolean;
}

const projected = new Vector3();

/** Brings `place` to where a point of the scene shows in a picture of this size: for names over heads and the like. */
export function placeOnPage(
  camera: Camera,
  { height, width }: { readonly height: number; readonly width: number },
  point: Vector3,
  place: PagePlace,
): PagePlace {
  projected.copy(point).project(camera);
  place.x = ((projected.x + 1) / 2) * width;
  place.y = ((1 - projected.y) / 2) * height;
  place.isAhead = Math.abs(projected.z) <= 1;
  return place;
}
