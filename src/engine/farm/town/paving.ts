// The farm's roads are paved one by one: each brings more visitors.
import { type Cost, canAfford, costText, payCost } from '../core/catalog/costs';
import { particleBurst } from '../core/effects';
import { paintRoads, roads, roadTileKey } from '../core/ground/roads';
import { distance, round } from '../core/math';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { forCount } from '../front/grammar';
import { showToast } from '../front/messages';
import type { Rect } from '../world/terrain/zone';

const coinsPerUnit = 60;
const stonePerUnit = 1.5;
const dust = { colour: '#c9c5bd', apart: 4, pieces: 6 };

/**
 * Coins and stones are rounded apart, for each road by itself. A road 10 long costs 600 coins and
 * 15 stones.
 */
export function pavingCost(tile: Readonly<Rect>): Cost {
  const length = lengthOfRoad(tile);
  return { coins: round(coinsPerUnit * length), need: { pedra: round(stonePerUnit * length) } };
}

/**
 * A road may run along x or z, so its longer side counts as its length.
 */
function lengthOfRoad({ w, d }: Readonly<Rect>): number {
  return Math.max(w, d);
}

/** The roads that aren't paved yet, the nearest to the farmer first. */
export function unpavedRoads(): Rect[] {
  const { position } = farmPlayer.o;
  // filter makes a new array, so sorting it leaves the shared list of roads in its order.
  return roads
    .filter(tile => !farmState.paved?.[roadTileKey(tile)])
    .sort((a, b) => distance(a, position) - distance(b, position));
}

/** Paves the nearest road, or one after the other until the coins or the stones run out. */
export function paveRoads(all: boolean): void {
  if (session.visitId) return;
  const open = unpavedRoads();
  const [nearest] = open;
  if (!nearest) return;
  let count = 0;
  for (const tile of all ? open : [nearest]) {
    const cost = pavingCost(tile);
    // Asked anew for each road, since the one before has lowered the coins and stones. The first
    // that is too dear ends the round, even if a shorter one farther away could still be paid.
    if (!canAfford(cost)) break;
    payCost(cost);
    farmState.paved ??= {};
    farmState.paved[roadTileKey(tile)] = 1;
    raiseDust(tile);
    count++;
  }
  // Nothing has been paid or changed here, so the farm needn't be painted or saved.
  if (count === 0) {
    showToast(`Faltam moedas ou pedra: ${costText(pavingCost(nearest))}`);
    return;
  }
  // Once after the loop, when all new marks are set, rather than for each road.
  paintRoads();
  playSound('hammer');
  const roadsPaved = forCount(count, 'rua pavimentada', 'ruas pavimentadas');
  showToast(`🛣️ ${count} ${roadsPaved}! Mais visitantes vão chegar`);
  saveFarm();
}

/** All along the road. */
function raiseDust(tile: Readonly<Rect>): void {
  const half = lengthOfRoad(tile) / 2;
  // A square tile counts as running along z.
  const isAcross = tile.w > tile.d;
  // Starts half a step inside the end, so the bursts don't sit on the edge. For a length of 13.1,
  // half is 6.55 and they fall at -4.55, -0.55 and 3.45; the next, 7.45, lies beyond the road.
  for (let along = dust.apart / 2 - half; along < half; along += dust.apart) {
    particleBurst(tile.x + (isAcross ? along : 0), tile.z + (isAcross ? 0 : along), dust.colour, dust.pieces);
  }
}
