// Conveyor belts and the goods that travel on them.
import { Group, type Object3D } from 'three';
import { setHtmlIfChanged } from '../../front/hud';
import { addLabel, pinLabel } from '../../front/labels';
import { popText } from '../../front/pops';
import { addBox } from '../../world/models/boxes';
import { makeFoodModel } from '../../world/models/goodsModels';
import { emojiSprite } from '../../world/models/signs';
import { buildingCatalog } from '../catalog/buildings';
import { goodIcon, goods } from '../catalog/goods';
import { distance, type Point } from '../math';
import { type BagItem, farmState, type TravellingGood } from '../save/state';
import { farmScene } from '../stage';
import { type BeltKind, type BeltLink, findBeltLink, routeOk } from './beltLinks';
import { dropRoute, type RouteStrip, routeMesh, tickRoutes } from './beltRoutes';
import type { Carrier } from './carrier';
import { collectFrom } from './harvest';
import { pauses } from './machinePauses';
import { isProducerReady, missingInput, needsInput, takeInputs } from './producerRules';
import { type Factory, producers } from './producers';
import { bookSale, showSale } from './sales';

interface Belt {
  link: BeltLink | null;
  /** One to the belt, one from it. */
  routes: readonly RouteStrip[];
  /** How often it has looked for a link in vain since it last had one. */
  misses: number;
  label: HTMLElement | null;
}

/** A good on its way. */
interface TransitItem {
  readonly model: Object3D;
  readonly item: BagItem;
  readonly link: BeltLink;
  readonly routes: readonly RouteStrip[];
  /** The step of the way, and how much of it lies behind. */
  step: number;
  part: number;
}

const beltPause = 2.5;
const missesPerHint = 4;
const speed = 2.4;
const labelHeight = 0.9;
const groundHeight = 0.08;
/** How far before a belt goods begin to climb onto it. */
const ramp = 0.35;

const belts = new WeakMap<Object3D, Belt>();
/** Those whose label may have outlived them. */
const labelled = new Set<Object3D>();
const actsNow = pauses();
const transitItems: TransitItem[] = [];

/** Takes one good at a time out of a house. */
const routeCarrier: Carrier = { o: new Group(), stack: new Group(), bag: [], cap: () => 1 };

function beltOf(root: Object3D): Belt {
  let belt = belts.get(root);
  if (!belt) {
    belt = { link: null, routes: [], misses: 0, label: null };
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
  const { points, beltStep, source, target } = link;
  belt.routes = [routeMesh(points.slice(0, beltStep + 2)), routeMesh(points.slice(beltStep + 1))];
  setMachineLabel(root, `${goodIcon(source.good)}➜${target === 'sell' ? '💰' : factoryIcon(target)}`);
  if (isWanted(link)) send(link, belt.routes);
}

function factoryIcon({ id }: Factory): string {
  return buildingCatalog[farmState.built[id] ?? '']?.icon ?? '🏭';
}

function setMachineLabel(root: Object3D, text: string): void {
  const belt = beltOf(root);
  belt.label ??= addLabel('belt');
  setHtmlIfChanged(belt.label, text);
  pinLabel(root.position.x, labelHeight, root.position.z, belt.label);
  labelled.add(root);
}

/** A belt that was taken away says no more. */
function dropLabels(): void {
  for (const root of labelled) {
    if (root.parent) continue;
    labelled.delete(root);
    const belt = beltOf(root);
    belt.label?.remove();
    belt.label = null;
  }
}

/** Whether the next good may leave: one of each house travels at a time, and only where it is needed. */
function isWanted({ source, target }: BeltLink): boolean {
  if (!isProducerReady(source) || source.claim || transitItems.some(({ link }) => link.source === source)) return false;
  if (target === 'sell') return true;
  const coming = transitItems.filter(({ item, link }) => link.target === target && item.g === source.good).length;
  return !target.running && missingInput(target, source.good) > coming;
}

function send(link: BeltLink, routes: readonly RouteStrip[]): void {
  const { ax, az } = link.source;
  routeCarrier.o.position.set(ax, 0, az);
  routeCarrier.bag.length = 0;
  if (!collectFrom(routeCarrier, link.source)) return;
  const item = routeCarrier.bag.pop();
  if (!item) return;
  const model = travellingGood(item.g);
  model.position.set(ax, groundHeight, az);
  farmScene.add(model);
  transitItems.push({ model, item, link, routes, step: 0, part: 0 });
}

function travellingGood(good: string): Object3D {
  const food = makeFoodModel(good, 0.42);
  if (food) return food;
  const parcel = new Group();
  addBox(0.3, 0.22, 0.3, goods[good]?.color ?? '#ffffff', 0, 0.11, 0, parcel);
  const sign = emojiSprite(goodIcon(good), 0.42);
  sign.position.y = 0.48;
  parcel.add(sign);
  return parcel;
}

/** For the save: what is on its way, and to which factory. */
export function goodsOnBelts(): TravellingGood[] {
  return transitItems.map(({ item, link: { target } }) => ({ ...item, to: target === 'sell' ? '' : target.id }));
}

/** What was on its way when the farm was saved has arrived meanwhile. */
export function landGoods(travellers: readonly TravellingGood[]): void {
  for (const { g, v, to } of travellers) {
    const factory = producers.find(record => record.kind === 'proc' && record.id === to);
    if (factory?.kind === 'proc' && takeInputs(factory, [{ g, v }]).length > 0) continue;
    farmState.coins += v;
    farmState.stats.sold++;
  }
}

/** Moves the goods on their way, and the belts under them. */
export function tickBeltItems(dt: number): void {
  for (let i = transitItems.length - 1; i >= 0; i--) {
    const item = transitItems[i];
    if (!item || travel(item, speed * dt)) continue;
    transitItems.splice(i, 1);
    item.model.removeFromParent();
    deliver(item);
  }
  tickRoutes(dt, isTravelled);
  dropLabels();
}

function isTravelled(strip: RouteStrip): boolean {
  return transitItems.some(({ routes }) => routes.includes(strip));
}

/** One step on; false at the end of the way. */
function travel(item: TransitItem, step: number): boolean {
  const { points, belt } = item.link;
  let left = step;
  for (;;) {
    const from = points[item.step];
    const to = points[item.step + 1];
    if (!from || !to) return false;
    const length = Math.max(0.001, distance(from, to));
    const rest = (1 - item.part) * length;
    if (left < rest) {
      item.part += left / length;
      place(item.model, from, to, item.part, belt);
      return true;
    }
    left -= rest;
    item.step++;
    item.part = 0;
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

function deliver({ item, link: { target } }: TransitItem): void {
  if (target !== 'sell' && producers.includes(target) && needsInput(target, item.g)) {
    takeInputs(target, [item]);
    popText(target.x, 2.2, target.z, `${goodIcon(item.g)} +1`, '#ffffff');
    if (target.running) popText(target.x, 2.4, target.z, '⚙️', '#ffffff');
    return;
  }
  bookSale(item);
  showSale(item);
}
