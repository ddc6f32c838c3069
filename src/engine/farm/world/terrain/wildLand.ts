// What covers land that nobody has bought yet: rank grass, flowers, bushes, stones and trees.
import { Group, Mesh } from 'three';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { paintedMaterial } from '../models/boxes';
import { heartOf } from './flowerDrifts';
import { Painting } from './painting';
import { plant } from './planting';
import { wildPlants } from './wildPlants';
import type { Zone } from './zone';
import { isOwned } from './zones';

const stemColour = '#4a9a3a';

/**
 * Builds the same list that felledTrees filters, so the trees seen here are those that turn into
 * wood at the purchase.
 */
export function dressWildLand(zone: Zone): void {
  if (zone.planted || isOwned(zone)) return;
  zone.planted = true;
  const growth = new Group();
  const painting = new Painting();
  const { plants, flowers } = wildPlants(zone);
  for (const { model, ...place } of plants) plant(growth, model, place);
  for (const { x, z, height, colour } of flowers) {
    painting.box(0.05, height, stemColour, { x, y: 0, z });
    // Taken from x, the last value varies between flowers yet is the same at each build.
    painting.blossom(0.2, colour, heartOf(colour), { x, y: height + 0.08, z }, x * 7);
  }
  growth.add(new Mesh(painting.geometry(), paintedMaterial()));
  bakeStatic(growth);
  farmScene.add(growth);
  // Listed with the zone, unlike the trees of dressIsland, which stay when the land is bought.
  zone.objs.push(growth);
}
