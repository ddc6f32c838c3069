// What goods look like: lying about, carried, and ripe on the field.
import { Group, type Mesh } from 'three';
import { emptyTable } from '../../../base/records';
import { markTreeShared } from '../../../base/shared';
import { goods } from '../../core/catalog/goods';
import type { Carrier } from '../../core/production/carrier';
import { meltPainted, mergeMeshes } from './baking';
import { addBox } from './boxes';
import { harvestBuilders } from './harvestModels';
import { joinLooks } from './joinedLooks';
import { madeGoods } from './madeGoods';
import { hasPackModel, modelInstance } from './packs';

const foodPack = 'fd';
const carriedSize = 0.3;
const carriedStep = 0.21;
const carriedWidth = 0.36;
const single = { across: 1, along: 1 };
const harvestSize = 0.5;
const unknownColour = '#c8a060';

/** The models of the food pack, by good. */
const foodModels: Readonly<Record<string, string | undefined>> = Object.assign(emptyTable<string>(), {
  peixe: 'fish',
  ovo: 'egg',
  leite: 'carton',
  queijo: 'cheese',
  pao: 'bread',
  bolo: 'cakeBirthday',
  pizza: 'pizza',
  sorvete: 'iceCreamCone',
  maca: 'apple',
  milho: 'corn',
  tomate: 'tomato',
  cenoura: 'carrot',
  morango: 'strawberry',
  abobora: 'pumpkin',
  melancia: 'watermelon',
  mel: 'honey',
  bacon: 'bacon',
  suco: 'soda',
  geleia: 'can',
  farinha: 'bag',
  uva: 'grapes',
  cafe: 'mug',
  acucar: 'bagFlat',
  doce: 'lollypop',
  espetinho: 'skewer',
  cereja: 'cherries',
  limao: 'lemon',
  laranja: 'orange',
  pessego: 'pear',
  alface: 'cabbage',
  pimenta: 'paprika',
  arroz: 'riceBall',
  sushi: 'sushiSalmon',
  molho: 'bottleKetchup',
  torta: 'pie',
});

/** Ripe crops that look like the food made of them. */
const cropsAsFood: ReadonlySet<string> = new Set([
  'milho',
  'tomate',
  'morango',
  'alface',
  'pimenta',
  'uva',
  'cenoura',
  'abobora',
  'melancia',
]);
/** Their food has been through a kitchen; what is carried comes from the field. */
const carriedRaw: ReadonlySet<string> = new Set(['cafe', 'arroz']);

/** Built once a good or a crop, then copied. */
const carriedLooks = new Map<string, Mesh | null>();
const harvestModels = new Map<string, Group | null>();

/** A food by its good, or null when there is no model of it. */
export function makeFoodModel(good: string, size: number): Group | null {
  const name = foodModels[good];
  return name && hasPackModel(foodPack, name) ? modelInstance(foodPack, name, size) : null;
}

/** A ripe crop, or null when it has no look of its own. */
export function harvestModel(crop: string): Group | null {
  let model = harvestModels.get(crop);
  if (model === undefined) {
    const built = buildHarvestModel(crop);
    model = built && melted(built);
    harvestModels.set(crop, model);
  }
  return model?.clone() ?? null;
}

/** Shows what is in the bag: a pile on the carrier's back, or on the bed of a truck, drawn at once. */
export function restack({ stack, bag, layer = single }: Pick<Carrier, 'stack' | 'bag' | 'layer'>): void {
  const { across, along } = layer;
  const looks = bag.flatMap(({ g }, i) => {
    const mesh = carriedLook(g);
    if (!mesh) return [];
    const row = Math.floor(i / across);
    const x = ((i % across) - (across - 1) / 2) * carriedWidth;
    const z = ((row % along) - (along - 1) / 2) * carriedWidth;
    return { mesh, x, y: carriedStep * Math.floor(row / along), z };
  });
  joinLooks(looks, stack);
}

function carriedLook(good: string): Mesh | null {
  let look = carriedLooks.get(good);
  if (look === undefined) {
    look = meltPainted(buildGoodModel(good));
    carriedLooks.set(good, look);
  }
  return look;
}

function buildGoodModel(good: string): Group {
  const food = carriedRaw.has(good) ? null : makeFoodModel(good, carriedSize);
  if (food) return food;
  const crop = harvestModel(good);
  if (crop) {
    crop.scale.setScalar(0.6);
    return crop;
  }
  const item = new Group();
  const build = madeGoods[good];
  if (build) {
    build(item);
    item.scale.setScalar(0.66);
  } else addBox(0.34, 0.2, 0.3, goods[good]?.color ?? unknownColour, 0, 0.1, 0, item);
  return item;
}

function buildHarvestModel(crop: string): Group | null {
  const food = cropsAsFood.has(crop) ? makeFoodModel(crop, harvestSize) : null;
  if (food) return food;
  const build = harvestBuilders[crop];
  if (!build) return null;
  const model = new Group();
  build(model);
  model.scale.setScalar(1.1);
  return model;
}

function melted(model: Group): Group {
  const group = new Group();
  mergeMeshes([model], group);
  markTreeShared(group);
  return group;
}
