// Where the farmer stands when the farm opens, and what is in the bag.
import { parseJson, readNumber } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { restack } from '../world/models/goodsModels';
import { coastAt, onOwnedIsland } from '../world/terrain/coast';
import { ownedZones } from '../world/terrain/zones';
import { firstPlace } from './ground/places';
import { isNear, type Point } from './math';
import { positionKey } from './movement';
import { farmPlayer } from './player';
import { session } from './save/session';
import { farmState } from './save/state';
import { dressPlayer } from './wardrobe';

/** So far into the sea somebody may start. */
const surf = 0.8;
/** Nobody can have come farther from the farm's land: no bridge is as long. */
const longestWay = 80;

export function placePlayer(): void {
  dressPlayer();
  const { x, z } = startPoint();
  farmPlayer.o.position.set(x, 0, z);
  // All of it, though on foot he could never have taken up so much: it may come from a truck.
  farmPlayer.bag = session.visitId ? [] : farmState.bag;
  restack(farmPlayer);
}

function startPoint(): Readonly<Point> {
  const saved = readPoint(parseJson(pageStorage.getItem(positionKey()))) ?? readPoint(farmState.mePos);
  if (!saved || session.visitId || !ownedZones().some(zone => isNear(zone, saved, longestWay))) return firstPlace;
  const { x, z } = saved;
  return onOwnedIsland(x, z) ? saved : { x, z: Math.min(z, coastAt(x) + surf) };
}

function readPoint(place: unknown): Point | undefined {
  if (!Array.isArray(place)) return undefined;
  const x = readNumber(place[0]);
  const z = readNumber(place[1]);
  return x === undefined || z === undefined ? undefined : { x, z };
}
