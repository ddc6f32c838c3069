// How furniture gets into the room: picked from the catalog, put down with a tap, then turned, moved or sold.
import { type Group, type Material, Mesh, type MeshStandardMaterial } from 'three';
import { toHundredth } from '../core/math';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState, type HomeItem } from '../core/save/state';
import { playSound } from '../core/sound';
import { formatNumber } from '../front/format';
import { element } from '../front/hud';
import { showToast } from '../front/messages';
import { modelInstance } from '../world/models/packs';
import { renderHomeCatalog } from './catalog';
import { markPiece, shadeFloor } from './floorMarks';
import { type FurniturePiece, furnitureOf, standsOnTables } from './furniture';
import { hand } from './hand';
import {
  addFurnitureObject,
  ceiling,
  type HomeObject,
  homeItems,
  isHolder,
  refreshObject,
  removeFurnitureObject,
  ridersOf,
  setDown,
  settle,
  solidsOf,
  standingOf,
  tableTopY,
} from './homeItems';
import { collide, resalePrice, turnedAround } from './homeRules';
import { makeWay, showFarmer } from './household';
import { floorPoint, objectUnder, topUnder } from './pointing';
import { houseScene } from './room';
import { dragView, pressView, releaseView } from './view';

/** A pointer that has gone farther was no tap. */
const tapPixels = 14;

export const hints = {
  pick: 'toque num móvel embaixo para comprar e depois no chão para pôr',
  change: 'toque num móvel para girar, mudar ou tirar',
  full: '🚫 aqui não cabe: escolha um lugar livre',
};

const ghostMaterials = new Map<Material, MeshStandardMaterial>();
const [noGlow, refusal] = ['#000000', '#a01c10'];

/** The half-transparent picture of what is placed, and where it would stand. */
let placingGhost: Group | null = null;
let draft: HomeItem | null = null;
/** What stands on the piece that moves: it comes along. */
let riders: readonly HomeObject[] = [];
let pointerDownAt: { id: number; x: number; y: number } | null = null;

export function showHint(text: string): void {
  element('homeHint').textContent = text;
}

/** Takes a piece into the hand: a new one from the catalog, a placed one that moves, or a gift. */
export function pickFurniture(model: string, moving: HomeObject | null = null, gift: number | null = null): void {
  const piece = furnitureOf(model);
  if (!piece) return;
  if (!moving && gift === null && !canPay(piece)) return;
  dropPlacing();
  select(null);
  hand.placing = { n: model, moving, gift };
  if (moving) {
    riders = ridersOf(moving);
    for (const { o } of [moving, ...riders]) o.visible = false;
    shadeFloor(homeItems);
  }
  draft = moving ? { ...moving.item } : { n: model, x: 0, z: 0, r: 0, y: 0 };
  placingGhost = makeGhost(piece);
  houseScene.add(placingGhost);
  moveGhost(draft, piece);
  const where = standsOnTables(model) ? 'toque numa mesa, balcão ou no chão para pôr' : 'toque no chão para pôr';
  showHint(`${where}: ${piece.name}`);
  element('homeSel').innerHTML = '<button class="wbtn mini" data-a="drop">✕ Cancelar</button>';
  renderHomeCatalog();
}

function canPay({ price }: FurniturePiece): boolean {
  if (farmState.coins >= price) return true;
  showToast(`🪙 Precisa de ${formatNumber(price)}`);
  return false;
}

function makeGhost({ pack, model, size }: FurniturePiece): Group {
  const ghost = modelInstance(pack, model, size);
  ghost.traverse(part => {
    if (part instanceof Mesh) part.material = ghostMaterial(part.material);
  });
  return ghost;
}

function ghostMaterial(material: MeshStandardMaterial): Material {
  let ghost = ghostMaterials.get(material);
  if (!ghost) {
    ghost = material.clone();
    Object.assign(ghost, { transparent: true, opacity: 0.5 });
    ghostMaterials.set(material, ghost);
  }
  return ghost;
}

/** Puts nothing down: a new piece costs nothing, and a placed one stays where it was. */
export function dropPlacing(): void {
  for (const { o } of riders) o.visible = true;
  if (hand.placing?.moving) {
    hand.placing.moving.o.visible = true;
    shadeFloor(homeItems);
  }
  riders = [];
  hand.placing = null;
  draft = null;
  placingGhost?.removeFromParent();
  placingGhost = null;
  markPiece(null);
  element('homeSel').textContent = '';
}

/** Calls off what is in the hand; false when there is nothing. */
export function cancelInHand(): boolean {
  if (!hand.placing && !hand.selectedItem) return false;
  dropPlacing();
  select(null);
  showHint(homeItems.length > 0 ? hints.change : hints.pick);
  renderHomeCatalog();
  return true;
}

function moveGhost(item: HomeItem, piece: FurniturePiece): void {
  if (!placingGhost) return;
  const standing = setDown(placingGhost, item, piece);
  const fits = isFree(item, piece);
  markPiece(standing, fits ? 'fits' : 'taken');
  for (const ghost of ghostMaterials.values()) ghost.emissive.set(fits ? noGlow : refusal);
}

function isFree(item: HomeItem, piece: FurniturePiece): boolean {
  const solids = solidsOf(standingOf(item, piece), item);
  // On a sofa it stands between the arms.
  const isOnTop = item.y > 0;
  const mayHit = homeItems.filter(
    other => other.o.visible && !(isOnTop && isHolder(other) && !standsOnTables(other.item.n)),
  );
  return !mayHit.some(other => other.solids.some(solid => solids.some(own => collide(own, solid))));
}

export function housePointerDown(event: PointerEvent): void {
  const { pointerId: id, clientX: x, clientY: y, isPrimary } = event;
  pressView(event);
  // A second finger makes it something else than a tap.
  pointerDownAt = isPrimary ? { id, x, y } : null;
}

export function housePointerMove(event: PointerEvent): void {
  if (dragView(event, hand.placing !== null)) return;
  const piece = furnitureOf(hand.placing?.n ?? '');
  if (!piece || !draft || !(event.target instanceof HTMLCanvasElement)) return;
  const place = placeFor(event, piece);
  if (!place) return;
  Object.assign(draft, place);
  moveGhost(draft, piece);
}

/** Where the piece would stand when it is put down under the pointer. */
function placeFor(event: PointerEvent, piece: FurniturePiece): Pick<HomeItem, 'x' | 'z' | 'y' | 'r'> | null {
  const r = hand.placing?.moving?.item.r ?? 0;
  const top = standsOnTables(piece.model) ? topUnder(event, piece) : null;
  if (top) return { ...top, r };
  const point = floorPoint(event);
  if (!point) return null;
  const y = standsOnTables(piece.model) ? tableTopY(point.x, point.z) : 0;
  // What hangs on a wall doesn't turn its side to it.
  const hangsAside = piece.height > 0 && piece.height < ceiling && point.x <= -3 && point.z > -3;
  return { ...point, y, r: hangsAside && !hand.placing?.moving ? 1 : r };
}

/** A pointer went up: puts down what is in the hand, or chooses what it hits. */
export function tapHome(event: PointerEvent): void {
  releaseView(event);
  const began = pointerDownAt;
  pointerDownAt = null;
  if (!began || began.id !== event.pointerId || session.visitId) return;
  if (Math.hypot(event.clientX - began.x, event.clientY - began.y) > tapPixels) return;
  if (hand.placing) putDown(event);
  else select(objectUnder(event));
}

function putDown(event: PointerEvent): void {
  const { placing } = hand;
  const piece = furnitureOf(placing?.n ?? '');
  const place = piece && placeFor(event, piece);
  if (!placing || !piece || !place) return;
  const item: HomeItem = { n: piece.model, ...place };
  if (!isFree(item, piece)) {
    if (draft) moveGhost(Object.assign(draft, place), piece);
    showHint(hints.full);
    return;
  }
  const put = placing.moving ? move(placing.moving, item) : addNew(item, piece, placing.gift);
  if (!put) return;
  put.age = 0;
  dropPlacing();
  showHint(hints.change);
  afterChange();
  showFarmer(item);
}

function move(object: HomeObject, to: HomeItem): HomeObject {
  const { x, z } = object.standing;
  Object.assign(object.item, to);
  object.o.visible = true;
  refreshObject(object);
  for (const { item } of riders) {
    item.x = toHundredth(item.x + object.standing.x - x);
    item.z = toHundredth(item.z + object.standing.z - z);
  }
  settle(riders);
  return object;
}

/** Paid and placed are one: the farm is never saved between them. */
function addNew(item: HomeItem, piece: FurniturePiece, gift: number | null): HomeObject | null {
  if (gift === null) {
    if (!canPay(piece)) return null;
    farmState.coins -= piece.price;
  } else if (farmState.homeGifts?.[gift]?.n === item.n) farmState.homeGifts.splice(gift, 1);
  else return null;
  farmState.home ??= { items: [] };
  farmState.home.items.push(item);
  playSound('done');
  return addFurnitureObject(item);
}

/** The room, the catalog and the save follow what was changed. */
function afterChange(): void {
  makeWay();
  shadeFloor(homeItems);
  renderHomeCatalog();
  saveFarm();
}

function select(object: HomeObject | null): void {
  hand.selectedItem = object;
  markPiece(object?.standing ?? null);
  const actions = element('homeSel');
  if (!object) {
    actions.textContent = '';
    return;
  }
  const { name, price } = object.piece;
  actions.innerHTML = `<b>${name}</b>
    <button class="wbtn mini" data-a="rot">↻ Girar</button>
    <button class="wbtn mini" data-a="move">✥ Mudar</button>
    <button class="wbtn mini danger" data-a="sell">🗑 Tirar (🪙${formatNumber(resalePrice(price))})</button>`;
}

/** What the buttons beside a chosen piece do. */
export function furnitureAction(action: string | undefined): void {
  const object = hand.selectedItem;
  if (action === 'drop') cancelInHand();
  if (!object || session.visitId) return;
  if (action === 'rot') turn(object);
  else if (action === 'move') pickFurniture(object.item.n, object);
  else if (action === 'sell') sell(object);
}

/** By a quarter, together with all that stands on it. */
function turn(object: HomeObject): void {
  const { item, standing } = object;
  const along = ridersOf(object);
  item.r = (item.r + 1) % 4;
  refreshObject(object);
  for (const rider of along) {
    const { x, z } = turnedAround(standing, rider.item);
    rider.item.x = toHundredth(x + object.standing.x - standing.x);
    rider.item.z = toHundredth(z + object.standing.z - standing.z);
    rider.item.r = (rider.item.r + 1) % 4;
  }
  settle(along);
  object.age = 0;
  markPiece(object.standing);
  playSound('pop');
  afterChange();
}

function sell(object: HomeObject): void {
  const items = farmState.home?.items;
  const at = items?.indexOf(object.item) ?? -1;
  if (!items || at < 0) return;
  const leftBehind = ridersOf(object);
  items.splice(at, 1);
  farmState.coins += resalePrice(object.piece.price);
  removeFurnitureObject(object);
  settle(leftBehind);
  select(null);
  playSound('coin');
  afterChange();
}
