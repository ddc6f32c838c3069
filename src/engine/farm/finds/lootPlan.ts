// Where a zone's chest and its stranded boat lie: always there again, as long as there is room.
import type { Point } from '../core/math';
import { riverLineZ } from '../world/terrain/rivers';
import type { Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';

const chances = { chest: 0.6, boat: 0.8 };
const tries = 40;
/** From this try on a chest needs less room. */
const modestTry = 21;
/** Things lie so far inside their zone, both sides together. */
const margin = 3;
const bankDistance = { big: 1.55, small: 0.95 };

/** What the draws of a zone are salted with; each adds the number of the try. */
const salt = {
  hasChest: 7100,
  chestX: 7110,
  chestZ: 7150,
  hasBoat: 7200,
  boatX: 7210,
  boatSide: 7250,
};

/** Nothing lies on the water, nor on what stands in it. */
export function mayHoldFinds({ shoal, sea }: Readonly<Zone>): boolean {
  return !shoal && !sea;
}

/** `fits` is asked one place after the other; when it `isModest`, little room is enough. */
export function chestPlace(
  { i, j, x, z, w, d }: Readonly<Zone>,
  fits: (place: Point, isModest: boolean) => boolean,
): Point | undefined {
  if (cellHash(i, j, salt.hasChest) >= chances.chest) return undefined;
  return firstPlace(
    t => ({
      x: x + (cellHash(i, j, salt.chestX + t) - 0.5) * (w - margin),
      z: z + (cellHash(i, j, salt.chestZ + t) - 0.5) * (d - margin),
    }),
    fits,
  );
}

/** On a bank of the zone's river. */
export function boatPlace(zone: Readonly<Zone>, fits: (place: Point) => boolean): Point | undefined {
  const { i, j, river, big } = zone;
  if (!river || cellHash(i, j, salt.hasBoat) >= chances.boat) return undefined;
  return firstPlace(t => {
    const x = zone.x + (cellHash(i, j, salt.boatX + t) - 0.5) * (zone.w - margin);
    const side = cellHash(i, j, salt.boatSide + t) < 0.5 ? -1 : 1;
    return { x, z: riverLineZ(zone, x) + side * (big ? bankDistance.big : bankDistance.small) };
  }, fits);
}

function firstPlace(
  placeOf: (t: number) => Point,
  fits: (place: Point, isModest: boolean) => boolean,
): Point | undefined {
  for (let t = 0; t < tries; t++) {
    const place = placeOf(t);
    if (fits(place, t >= modestTry)) return place;
  }
  return undefined;
}
