// Conveyor belts and the goods that travel on them.
import { Group, type Object3D, type Sprite } from 'three';
import { flyCoins } from '../../front/gains';
import { popText } from '../../front/hud';
import { movingParts } from '../../world/models/baking';
import { addBox } from '../../world/models/boxes';
import { makeFoodModel } from '../../world/models/goodsModels';
import { emojiSprite } from '../../world/models/signs';
import { buildingCatalog } from '../catalog/buildings';
import { goods } from '../catalog/goods';
import { marketStallPos } from '../ground/places';
import { distance, type Point } from '../math';
import { farmScene } from '../stage';
import { type BagItem, farmState } from '../state';
import { type BeltKind, type BeltLink, findBeltLink, routeOk } from './beltLinks';
import { dropRoute, type RouteStrip, routeMesh, tickRoutes } from './beltRoutes';
import type { Carrier } from './carrier';
import { collectFrom } from './harvest';
import { pauses } from './pauses';
import { missingInput, needsInput, takeInputs } from './producerRules';
import { type Factory, isProducerReady, producers } from './producers';

interface Belt {
  link: BeltLink | null;
  /** One to the belt, one from it. */
  routes: readonly RouteStrip[];
  /** How often it has looked for a link in vain since it last had one. */
  misses: number;
  /** What its label says. */
  text: string;
}

/** A good on its way. */
interface TransitItem {
  readonly m: Object3D;
  readonly it: BagItem;
  readonly link: BeltLink;
  readonly routes: readonly RouteStrip[];
  /** The step of the way, and how much of it lies behind. */
  seg: number;
  u: number;
}

const beltPause = 2.5;
const missesPerHint = 4;
const speed = 2.4;
const labelHeight = 1.5;
const groundHeight = 0.08;
/** How far before a belt goods begin to climb onto it. */
const ramp = 0.35;

const belts = new WeakMap<Object3D, Belt>();
const actsNow = pauses();
const transitItems: TransitItem[] = [];

/** Takes one good at a time out of a house. */
const routeCarrier: Carrier = { o: new Group(), stack: new Group(), bag: [], cap: () => 1 };

function beltOf(root: Object3D): Belt {
  let belt = belts.get(root);
  if (!belt) {
    belt = { link: null, routes: [], misses: 0, text: '' };
    belts.set(root, belt);
  }
  return belt;
}

/** What the belt connects, if both ends and the way are still as they were. */
export function beltLink(root: Object3D): BeltLink | null {
  const { link } = beltOf(root);
  return routeOk(link) ? link : null;
}

/** The same, after a look around for a new one where there is none. */
export function connectBelt(root: Object3D, kind: BeltKind): BeltLink | null {
  const belt = beltOf(root);
  if (routeOk(belt.link)) return belt.link;
  disconnectBelt(root);
  belt.link = findBeltLink(root, kind);
  return belt.link;
}

export function disconnectBelt(root: Object3D): void {
  const belt = beltOf(root);
  for (const route of belt.routes) dropRoute(route);
  belt.routes = [];
  belt.link = null;
}

/** A belt that has its energy; `factor`: how much faster it acts than one of level 1. */
export function tickBelt(root: Object3D, kind: BeltKind, factor = 1): void {
  if (!actsNow(root, beltPause / factor)) return;
  const belt = beltOf(root);
  const link = connectBelt(root, kind);
  if (!link) {
    setMachineLabel(root, '⚠️ Nv2');
    if (belt.misses++ % missesPerHint === 0) {
      const { x, z } = root.position;
      popText(x, 2.1, z, '🛤️ precisa de prédio Nv2+ perto e fábrica Nv2+ ou feira', '#ffd8a0');
    }
    return;
  }
  belt.misses = 0;
  const { pts, iA, src, dst } = link;
  belt.routes = [routeMesh(pts.slice(0, iA + 2)), routeMesh(pts.slice(iA + 1))];
  setMachineLabel(root, `${goods[src.good]?.icon ?? ''}➜${dst === 'sell' ? '💰' : factoryIcon(dst)}`);
  if (isWanted(link)) send(link, belt.routes);
}

function factoryIcon({ id }: Factory): string {
  return buildingCatalog[farmState.built[id] ?? '']?.icon ?? '🏭';
}

function setMachineLabel(root: Object3D, text: string): void {
  const belt = beltOf(root);
  if (belt.text === text) return;
  belt.text = text;
  const parts = movingParts(root);
  parts.lbl?.removeFromParent();
  const label: Sprite = emojiSprite(text);
  label.position.y = labelHeight;
  root.add(label);
  parts.lbl = label;
}

/** Whether the next good may leave: one of each house travels at a time, and only where it is needed. */
function isWanted({ src, dst }: BeltLink): boolean {
  if (!isProducerReady(src) || src.claim || transitItems.some(({ link }) => link.src === src)) return false;
  if (dst === 'sell') return true;
  const coming = transitItems.filter(({ it, link }) => link.dst === dst && it.g === src.good).length;
  return !dst.running && missingInput(dst, src.good) > coming;
}

function send(link: BeltLink, routes: readonly RouteStrip[]): void {
  const { ax, az } = link.src;
  routeCarrier.o.position.set(ax, 0, az);
  routeCarrier.bag.length = 0;
  if (!collectFrom(routeCarrier, link.src)) return;
  const it = routeCarrier.bag.pop();
  if (!it) return;
  const m = travellingGood(it.g);
  m.position.set(ax, groundHeight, az);
  farmScene.add(m);
  transitItems.push({ m, it, link, routes, seg: 0, u: 0 });
}

function travellingGood(good: string): Object3D {
  const food = makeFoodModel(good, 0.42);
  if (food) return food;
  const parcel = new Group();
  addBox(0.3, 0.22, 0.3, goods[good]?.color ?? '#ffffff', 0, 0.11, 0, parcel);
  const sign = emojiSprite(goods[good]?.icon ?? '', 0.42);
  sign.position.y = 0.48;
  parcel.add(sign);
  return parcel;
}

/** Moves the goods on their way, and the belts under them. */
export function tickBeltItems(dt: number): void {
  for (let i = transitItems.length - 1; i >= 0; i--) {
    const item = transitItems[i];
    if (!item || travel(item, speed * dt)) continue;
    transitItems.splice(i, 1);
    item.m.removeFromParent();
    deliver(item);
  }
  tickRoutes(dt, isTravelled);
}

function isTravelled(strip: RouteStrip): boolean {
  return transitItems.some(({ routes }) => routes.includes(strip));
}

/** One step on; false at the end of the way. */
function travel(item: TransitItem, step: number): boolean {
  const { pts, belt } = item.link;
  let left = step;
  for (;;) {
    const from = pts[item.seg];
    const to = pts[item.seg + 1];
    if (!from || !to) return false;
    const length = Math.max(0.001, distance(from, to));
    const rest = (1 - item.u) * length;
    if (left < rest) {
      item.u += left / length;
      place(item.m, from, to, item.u, belt);
      return true;
    }
    left -= rest;
    item.seg++;
    item.u = 0;
  }
}

/** On the ground, or on the belt. */
function place(
  { position }: Object3D,
  from: Readonly<Point>,
  to: Readonly<Point>,
  part: number,
  belt: BeltLink['belt'],
): void {
  position.x = from.x + (to.x - from.x) * part;
  position.z = from.z + (to.z - from.z) * part;
  const climbed = Math.min(1, Math.max(0, (belt.reach + ramp - distance(position, belt)) / ramp));
  position.y = groundHeight + (belt.height - groundHeight) * climbed;
}

function deliver({ it, link: { dst } }: TransitItem): void {
  if (dst !== 'sell' && producers.includes(dst) && needsInput(dst, it.g)) {
    takeInputs(dst, [it]);
    popText(dst.x, 2.2, dst.z, `${goods[it.g]?.icon ?? ''} +1`, '#ffffff');
    if (dst.running) popText(dst.x, 2.4, dst.z, '⚙️', '#ffffff');
    return;
  }
  const { x, z } = marketStallPos;
  flyCoins(x, 1.6, z, it.v);
  farmState.stats.sold++;
  popText(x, 2.4, z, `+${it.v}`, '#ffe14a');
}
