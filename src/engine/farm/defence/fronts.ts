// Where a horde comes from: a few places side by side beyond the farm's border, chosen when the player agrees to it, and
// shown from then on.
import { frameClock } from '../core/clock';
import { distance, nearest, type Point, pointToward } from '../core/math';
import { farmPlayer } from '../core/player';
import { baseShore, coastAt, seaReach } from '../world/terrain/coast';
import { frontierEdge, frontierZones } from '../world/terrain/frontier';
import type { Zone } from '../world/terrain/zone';
import { ownedZones } from '../world/terrain/zones';
import type { HordeKey } from './activeHorde';

const mostFronts = 3;
/** So near the first are the others. */
const span = 20;
/** So far behind the border, and behind the last shallow water, they come into sight. */
const depth = { land: 3, sea: 4 };
/** Seconds for which the screen's edge points to them. */
const secondsPointed = 25;

/** None while there is no horde to come; the first is the middle of them. */
export const fronts: Point[] = [];
let type: HordeKey = 'zumbi';
let knownLand: readonly Zone[] | undefined;
let pointedUntil = 0;

export function chooseFronts(horde: HordeKey): void {
  type = horde;
  pointedUntil = frameClock.time + secondsPointed;
  const places = possiblePlaces();
  takeAround(places[Math.floor(Math.random() * places.length)], places);
}

export function forgetFronts(): void {
  fronts.length = 0;
}

/** The player has only just agreed, and may not know yet where it is. */
export function arePointedTo(): boolean {
  return frameClock.time < pointedUntil;
}

/** Land that was bought meanwhile sends nobody: they come from beside it. */
export function keepFrontsOutside(): void {
  const [first] = fronts;
  if (!first || ownedZones() === knownLand) return;
  const places = possiblePlaces();
  takeAround(
    nearest(places, place => distance(place, first)),
    places,
  );
}

/** Where the next enemy comes into sight. */
export function placeToCome(horde: HordeKey): Point {
  if (fronts.length === 0 || horde !== type) chooseFronts(horde);
  const { x, z } = fronts[Math.floor(Math.random() * fronts.length)] ?? { x: 0, z: 0 };
  return { x: x + 2 * Math.random() - 1, z: z + 2 * Math.random() - 1 };
}

/** The land that lies in the water, and where the water is the farm's. */
export function ownedShoals(): Zone[] {
  return ownedZones().filter(({ shoal }) => shoal);
}

function takeAround(first: Readonly<Point> | undefined, places: readonly Point[]): void {
  fronts.length = 0;
  if (!first) return;
  const away = (place: Readonly<Point>): number => distance(place, first);
  const around = places.filter(place => away(place) < span).sort((a, b) => away(a) - away(b));
  fronts.push(...around.slice(0, mostFronts));
}

function possiblePlaces(): Point[] {
  knownLand = ownedZones();
  if (type === 'mar') return seaPlaces();
  return frontierZones()
    .filter(({ shoal }) => !shoal)
    .map(behindBorder);
}

function behindBorder(zone: Readonly<Zone>): Point {
  return pointToward(frontierEdge(zone) ?? zone, zone, depth.land);
}

/** Where land reaches out, the open sea begins beyond it. */
function seaPlaces(): Point[] {
  const shoals = ownedShoals();
  const columns = new Set(shoals.length > 0 ? shoals.map(({ x }) => x) : [farmPlayer.o.position.x]);
  return [...columns].map(x => ({ x, z: Math.max(baseShore() + seaReach(), coastAt(x)) + depth.sea }));
}
