// The market: where the farmer and his helpers turn goods into coins.

import { Group, Vector3 } from 'three';
import { setHtmlIfChanged } from '../../front/hud';
import { addLabel, isRead, pinLabel } from '../../front/labels';
import { lastSpare, type Wish } from '../../town/orderRules';
import { likedFood } from '../../wild/petKinds';
import { strayPets } from '../../wild/petList';
import { bakeStatic } from '../../world/models/baking';
import { addBox } from '../../world/models/boxes';
import { restack } from '../../world/models/goodsModels';
import { makePadRing } from '../building/padRing';
import { goods } from '../catalog/goods';
import { flyMesh } from '../effects';
import { addFootprint } from '../ground/footprints';
import { marketStallPos, salesPoint } from '../ground/places';
import { distance } from '../math';
import { farmPlayer } from '../player';
import { type BagItem, farmState } from '../save/state';
import { farmScene } from '../stage';
import { setTapTarget } from '../tapTargets';
import type { Carrier } from './carrier';
import { bookSale, showSale } from './sales';

const reach = 1.4;
/** Seconds from one thing sold to the next. */
const pause = 0.09;
const flightSeconds = 0.3;
const from = new Vector3();
const counter = new Vector3(marketStallPos.x, 1.4, marketStallPos.z);

export let marketLabel: HTMLElement | undefined;

/** Sells from the bag of a carrier who stands at the market; true while he is at it. */
export function sellBag(carrier: Carrier, dt: number): boolean {
  const { bag, o } = carrier;
  if (bag.length === 0 || distance(o.position, salesPoint) > reach) return false;
  const next = nextToSell(carrier);
  if (next < 0) return false;
  carrier.sellT = (carrier.sellT ?? 0) + dt;
  if (carrier.sellT < pause) return true;
  carrier.sellT = 0;

  const [sold] = bag.splice(next, 1);
  if (!sold) return false;
  bookSale(sold);
  restack(carrier);
  from.set(o.position.x, 1 + 0.21 * bag.length, o.position.z);
  const box = addBox(0.34, 0.2, 0.3, goods[sold.g]?.color ?? '#ffffff', 0, 0, 0);
  flyMesh(box, from, counter, flightSeconds, () => showSale(sold));
  return true;
}

/** What residents have ordered the farmer keeps for them, for they pay more, and a bite for each kind of pet that he may tame. */
export function nextToSell({ bag }: Carrier): number {
  if (bag !== farmPlayer.bag) return bag.length - 1;
  return lastSpare(bag, [...(farmState.orders ?? []), ...bitesFor(bag)]);
}

function bitesFor(bag: readonly BagItem[]): Wish[] {
  const types = new Set(strayPets.map(({ type }) => type).filter(type => !farmState.pets.includes(type)));
  return [...types].map(type => ({ g: bag[likedFood(bag, type)]?.g ?? '', n: 1, got: 0, wait: 0 }));
}

/** The pad and the stall; once, when the world is built. */
export function buildMarket(): void {
  const { x, z } = salesPoint;
  makePadRing(x, z, '#ffb43a');
  addFootprint(x, z, 2.2, 2.2, 'bloco de venda');
  marketLabel = addLabel('pad free market');
  setHtmlIfChanged(marketLabel, marketText(false));

  const stall = makeStall();
  stall.position.set(marketStallPos.x, 0, marketStallPos.z);
  farmScene.add(stall);
  setTapTarget(stall, { kind: 'place', place: salesPoint });
  addFootprint(marketStallPos.x, marketStallPos.z - 0.1, 2.4, 1.4, 'feira', true);
}

export function updateMarketLabel(): void {
  if (!marketLabel) return;
  // Behind who stands there, for before him is the stall.
  pinLabel(salesPoint.x, 0.3, salesPoint.z - 1.3, marketLabel);
  if (isRead(marketLabel)) {
    setHtmlIfChanged(marketLabel, marketText(farmPlayer.bag.length > 0 && nextToSell(farmPlayer) < 0));
  }
}

/** Who brings only what is kept for others reads why nobody buys it. */
function marketText(isKept: boolean): string {
  return `🧺 Feira<br><b>${isKept ? '🙋 guardado para quem pediu' : 'vender aqui'}</b>`;
}

/** Open to both sides: the farmer comes from behind, and the player looks at it from the front. */
function makeStall(): Group {
  const stall = new Group();
  addBox(2.2, 0.8, 0.8, '#b98a5a', 0, 0.4, 0, stall);
  addBox(2.3, 0.08, 0.9, '#8a5a38', 0, 0.84, 0, stall);
  for (const x of [-1.05, 1.05]) {
    for (const z of [-0.55, 0.55]) addBox(0.08, 1.9, 0.08, '#8a5a38', x, 0.95, z, stall);
  }
  for (let i = 0; i < 6; i++) {
    const slat = addBox(0.4, 0.06, 1.5, i % 2 ? '#e2483a' : '#ffffff', (i - 2.5) * 0.4, 1.95, 0, stall);
    slat.rotation.x = 0.25;
  }
  const fruit = ['#ffd84a', '#e2483a', '#f08a3a'];
  fruit.forEach((colour, i) => {
    const x = (i - 1) * 0.6;
    addBox(0.5, 0.25, 0.4, '#a07040', x, 1, 0, stall);
    for (const side of [-1, 0, 1]) addBox(0.12, 0.12, 0.12, colour, x + side * 0.14, 1.17, side ? 0.06 : -0.06, stall);
  });
  addBox(1, 0.3, 0.05, '#fff4d8', 0, 0.45, 0.43, stall);
  bakeStatic(stall);
  return stall;
}
