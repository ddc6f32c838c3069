// The valley of the mice: its houses, what stands on its squares, and what grows there.

import { palette } from '../../palette';
import type { Model } from '../kit/figure';
import {
  fence,
  footprint,
  hammock,
  lampUpended,
  milkBowl,
  stoolUpended,
  tableUpended,
  woolBall,
  yarn,
} from './quimbal/farm';
import { daisy, dandelion, lilyPad, mushroom, potUpended, reeds, strawberry, wheat } from './quimbal/growth';
import { bandstand, barn, castle, farmGate, sardineTin, tomb } from './quimbal/landmarks';
import { cheeseBoard, compass, feastTable, garland, greatCheese, lamp, needle, signs, smithy } from './quimbal/square';
import { bakery, doctor, forge, shop } from './quimbal/trades';

/**
 * Collects the builders of four sibling modules under their model keys and exports them as one
 * list. The table is turned into key and builder pairs once, on load, but no builder runs then.
 * Whoever takes a model from the list calls its `build` without arguments.
 */
const { red, snow, yellow, orange } = palette;

/**
 * A repeated key gives no second model: the later entry wins. So `signs` would replace an equal
 * key above it and lose to one below.
 */
const builders = {
  qb_forge: forge,
  qb_bakery: bakery,
  qb_doctor: doctor,
  qb_shop: shop,
  qb_castle: castle,
  qb_barn: barn,
  qb_gate: farmGate,
  qb_bandstand: bandstand,
  qb_tomb: tomb,
  qb_sardines: sardineTin,
  ...signs,
  qb_smithy: smithy,
  qb_cheeseboard: cheeseBoard,
  qb_cheese: greatCheese,
  qb_table: feastTable,
  qb_garland: garland,
  qb_lamp: lamp,
  qb_compass: compass,
  qb_needle: needle,
  qb_wheat: wheat,
  qb_reeds: reeds,
  qb_lily: lilyPad,
  // Daisy and poppy are one form in other colours; the arrows supply the two arguments that
  // `build` does not pass.
  qb_daisy: () => daisy(snow.light, yellow.mid),
  qb_poppy: () => daisy(red.mid, orange.light),
  qb_dandelion: dandelion,
  qb_strawberry: strawberry,
  qb_mushroom: mushroom,
  qb_fence: fence,
  qb_hammock: hammock,
  qb_wool: woolBall,
  qb_milk: milkBowl,
  qb_footprint: footprint,
  qb_yarn: yarn,
  qb_up_stool: stoolUpended,
  qb_up_table: tableUpended,
  qb_up_lamp: lampUpended,
  qb_up_pot: potUpended,
};

export const models: readonly Model[] = Object.entries(builders).map(([key, build]) => ({ key, build }));
