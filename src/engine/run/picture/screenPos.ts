// Where a point of the scene stands on the screen.
import type { Vector3 } from 'three';
import { type PagePlace, placeOnPage } from '../../base/pointer';
import type { Engine } from '../engine';

const place: PagePlace = { x: 0, y: 0, isAhead: true };

/** In pixels of the page, through the camera of the last frame. The record is reused by the next call. */
export function screenPos({ activeCam, picture }: Engine, point: Vector3): Readonly<PagePlace> {
  return placeOnPage(activeCam, picture, point, place);
}
