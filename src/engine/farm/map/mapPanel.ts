// The map's panel: it shows the farm from above, and a tap tells what is there and leads to it.
import { MathUtils } from 'three';
import { frontZ } from '../core/ground/places';
import { setWalkTarget } from '../core/input';
import type { Point } from '../core/math';
import { freePointAround, type Rings } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { closePanels, element, togglePanel } from '../front/hud';
import { showToast } from '../front/messages';
import { isInBay } from '../vehicles/bay';
import { askOnFoot, isSailing } from '../vehicles/driven';
import { isOpenGround, teleportPlayer } from '../vehicles/teleport';
import { zoneUnder } from '../world/terrain/zones';
import { padToward } from './landForSale';
import { mapKey } from './mapColours';
import { paintMap } from './mapDrawing';
import { wireMapGestures } from './mapGestures';
import { isWater, type MapView, onMap, type Pick, pickOnMap, tellPick, viewOfLand, wayTo } from './mapRules';

const zooms = { min: 0.6, max: 4, step: 1.4 };
/** A small farm opens as large as the panel, but not so large that names cover it. */
const openingZooms = { min: 1, max: 2.55 };
/** So many frames each drawing is shown, however long they take. */
const framesShown = 25;
/** More pixels than that take a phone too long. */
const mostPixels = 6_000_000;
/** On the side of its road. */
const beforeBuilding = 1.9;
const landing: Rings = { first: 0, step: 0.5, count: 9, points: 8 };

let mapZoom = 0;
/** What was drawn last. */
let mapView: MapView | null = null;
let mapMarker: Readonly<Point> | null = null;
let mapRefreshTimer = 0;

export function openMap(): void {
  const opens = !isMapOpen();
  closePanels();
  if (!opens) return;
  togglePanel('mapP', true);
  if (mapZoom === 0) prepare();
  drawMap();
  showFarmer();
  // What was picked the last time may have changed.
  if (mapView && mapMarker) tell(pickOnMap(onMap(mapMarker, mapView), mapView));
}

function isMapOpen(): boolean {
  return element('mapP').classList.contains('on');
}

/** The first time that it opens. */
function prepare(): void {
  const { width, height } = viewOfLand();
  const { clientWidth, clientHeight } = element('mapWrap');
  mapZoom = MathUtils.clamp(Math.min(clientWidth / width, clientHeight / height), openingZooms.min, openingZooms.max);
  wireMapGestures({ zoomMapAt, showMapInfo });
  for (const [colour, label] of mapKey) {
    const line = document.createElement('span');
    const swatch = document.createElement('i');
    swatch.style.background = colour;
    line.append(swatch, label);
    element('mapKey').append(line);
  }
}

/** Brings the farmer into the middle, where the map is larger than its frame. */
function showFarmer(): void {
  if (!mapView) return;
  const { x, y } = onMap(farmPlayer.o.position, mapView);
  const frame = element('mapWrap');
  frame.scrollTo(x * mapZoom - frame.clientWidth / 2, y * mapZoom - frame.clientHeight / 2);
}

function drawMap(): void {
  const canvas = element('mapC') as HTMLCanvasElement;
  const view = viewOfLand();
  mapView = view;
  const sharpest = Math.sqrt(mostPixels / (view.width * view.height));
  const scale = Math.max(1, Math.min(Math.ceil(mapZoom * devicePixelRatio), Math.floor(sharpest)));
  paintMap(canvas, view, mapZoom, scale, mapMarker);
  canvas.style.width = `${Math.round(view.width * mapZoom)}px`;
  canvas.style.height = `${Math.round(view.height * mapZoom)}px`;
}

export function tickMap(): void {
  mapRefreshTimer--;
  if (mapRefreshTimer > 0) return;
  mapRefreshTimer = framesShown;
  if (isMapOpen()) drawMap();
}

/** One of the buttons: what is in the middle stays there. */
export function zoomMap(factor: number): void {
  const { left, top, width, height } = element('mapWrap').getBoundingClientRect();
  zoomMapAt(factor, left + width / 2, top + height / 2);
}

/** Zooms about a point of the window. */
function zoomMapAt(factor: number, x: number, y: number): void {
  const frame = element('mapWrap');
  const canvas = element('mapC');
  const before = canvas.getBoundingClientRect();
  const partX = (x - before.left) / before.width;
  const partY = (y - before.top) / before.height;
  mapZoom = MathUtils.clamp(mapZoom * factor, zooms.min, zooms.max);
  drawMap();
  const after = canvas.getBoundingClientRect();
  // The page may show its panels larger than they are.
  const size = after.width / canvas.offsetWidth;
  frame.scrollBy((after.left + partX * after.width - x) / size, (after.top + partY * after.height - y) / size);
}

function showMapInfo({ clientX, clientY }: MouseEvent): void {
  if (!mapView) return;
  const { left, top, width, height } = element('mapC').getBoundingClientRect();
  const point = {
    x: ((clientX - left) / width) * mapView.width,
    y: ((clientY - top) / height) * mapView.height,
  };
  const pick = pickOnMap(point, mapView);
  mapMarker = pick.place;
  tell(pick);
  drawMap();
}

function tell(pick: Pick): void {
  const [title, line] = tellPick(pick, farmPlayer.o.position);
  const name = document.createElement('b');
  const land = document.createElement('small');
  name.textContent = title;
  land.textContent = line;
  element('mapInfo').replaceChildren(name, land, ...wayButton(pick));
}

function wayButton(pick: Pick): HTMLElement[] {
  const { x, z } = pick.place;
  const sailsThere = isSailing() && isInBay(x, z);
  const pad = sailsThere ? undefined : padToward(pick.zone, farmPlayer.o.position);
  if (pad) return [placeFor(pad) ? goButton('🚶 Ir até a marcação', pad) : boatHint()];
  const way = sailsThere ? 'go' : wayTo(pick, session.visitId !== null || isSailing());
  if (way === null) return [];
  if (way === 'boat') return [boatHint()];
  const { place, building } = pick;
  return [goButton('🚶 Ir até aqui', building ? { x: place.x, z: frontZ(place.z, beforeBuilding) } : place)];
}

function boatHint(): HTMLElement {
  const hint = document.createElement('span');
  hint.textContent = '⛵ Só de barco';
  return hint;
}

function goButton(text: string, target: Readonly<Point>): HTMLElement {
  const button = document.createElement('button');
  button.id = 'mapGo';
  button.className = 'wbtn mini green';
  button.textContent = text;
  button.addEventListener('click', () => goTo(target));
  return button;
}

function goTo(target: Readonly<Point>): void {
  togglePanel('mapP', false);
  const free = placeFor(target);
  if (!free) showToast('Não dá para ir até esse ponto');
  else if (sailsTo(target)) sailTo(free);
  else teleportPlayer(free);
}

/** The nearest place where he can be put. */
function placeFor(target: Readonly<Point>): Point | null {
  const seek = (): Point | null => freePointAround(target, isOpenGround, landing);
  return sailsTo(target) ? seek() : askOnFoot(seek);
}

function sailsTo({ x, z }: Readonly<Point>): boolean {
  const zone = zoneUnder(x, z);
  return isSailing() && zone !== undefined && isWater(zone);
}

/** The boat goes where he is. */
function sailTo({ x, z }: Readonly<Point>): void {
  farmPlayer.o.position.set(x, 0, z);
  setWalkTarget(null);
}
