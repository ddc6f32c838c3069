// What lies under the pointer, and where things of the map are on the page.
import type { PagePlace } from '../../../base/pointer';
import type { RpgGame } from '../game';

/** Once a frame while the game is in sight, and before each click. */
export function updatePointer(_game: RpgGame): void {}

/** In pixels of the page. */
export function screenOf(_game: RpgGame, _x: number, _y: number, _z: number, place: PagePlace): PagePlace {
  return place;
}
