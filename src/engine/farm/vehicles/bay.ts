// The bay: the water before the farm's own beaches, where whoever has a boat may sail. The sea beyond it is for sale.
import { coastAt } from '../world/terrain/coast';
import { zoneColumnAt } from '../world/terrain/zoneRules';
import { coastRowAt, isOwnedCell } from '../world/terrain/zones';

/** So far out it reaches from the sand. */
const bayDepth = 7.5;
/** So wide is the way around a beach that lies farther out than the one beside it. */
const channel = 3;

export function isInBay(x: number, z: number): boolean {
  if (z <= coastAt(x) || !isOwnBeach(x)) return false;
  return isBefore(x, z) || isBefore(x - channel, z) || isBefore(x + channel, z);
}

function isBefore(x: number, z: number): boolean {
  return z < coastAt(x) + bayDepth && isOwnBeach(x);
}

/** Whether the beach of the column is the farm's own. */
function isOwnBeach(x: number): boolean {
  const column = zoneColumnAt(x);
  return isOwnedCell(column, coastRowAt(column));
}
