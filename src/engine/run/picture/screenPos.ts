// Where a point of the scene stands on the screen.
import { Vector3 } from 'three';
import type { Engine } from '../engine';

const projected = new Vector3();
const place = { x: 0, y: 0 };

/** In pixels of the page, through the camera of the last frame. The record is reused by the next call. */
export function screenPos({ activeCam, picture }: Engine, point: Vector3): { readonly x: number; readonly y: number } {
  projected.copy(point).project(activeCam);
  place.x = ((projected.x + 1) / 2) * picture.width;
  place.y = ((1 - projected.y) / 2) * picture.height;
  return place;
}
