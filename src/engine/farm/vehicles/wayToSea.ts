// Where nobody gets on foot, and what he is told who wants to go there.
import type { Point } from '../core/math';
import { farmState } from '../core/save/state';
import { showToast } from '../front/messages';
import { coastAt, onOwnedIsland } from '../world/terrain/coast';
import { onSeaBridge } from '../world/terrain/seaBridges';
import { isBoat, isSailing } from './driven';

/** So far one wades. */
const surf = 1.1;

export function needsBoat({ x, z }: Readonly<Point>): boolean {
  return !isSailing() && z >= coastAt(x) + surf && !onOwnedIsland(x, z) && !onSeaBridge(x, z);
}

export function tellOfBoats(): void {
  const hasBoat = farmState.vehicles.some((_, index) => isBoat(index));
  const way = hasBoat ? ', entre no barco: toque nele' : ' precisa de barco: construa uma Marina na areia';
  showToast(`⛵ Para ir ao mar${way}`);
}
