// The garage sells vehicles to who stops in front of it.

import { buildingObjects } from '../core/building/buildingObjects';
import { priceTag } from '../core/building/buildMenu';
import { buildingCatalog } from '../core/catalog/buildings';
import { frameClock } from '../core/clock';
import { particleBurst } from '../core/effects';
import { hitsFootprint } from '../core/ground/footprints';
import { isOutsideFarm } from '../core/ground/groundTests';
import { spotById } from '../core/ground/spots';
import { setWalkTarget } from '../core/input';
import { distance, nearest, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { setTapTarget } from '../core/tapTargets';
import { formatNumber } from '../front/format';
import { agree, forCount } from '../front/grammar';
import { element, setHtmlIfChanged } from '../front/hud';
import { showToast } from '../front/messages';
import { closeSheets, isSheetOpen, openSheet, seesFarm } from '../front/sheets';
import { drivenMachine, drivenVehicle } from './driven';
import { exitOf, garageKinds, parkingPlace } from './garagePlan';
import { makeVehicleObject } from './parkedVehicles';
import { type VehicleKind, vehicleKinds } from './vehicleKinds';

const doorReach = 1.3;
/** A vehicle keeps so much distance to what stands there. */
const roomAround = 0.6;
const lookPause = 0.5;

/** It has opened for who stands there, or he stood there from the start; it opens again when he has been away, or taps on it. */
let hasOpened = true;
/** The garages that answer to taps. */
const tappable = new WeakSet<object>();
/** In front of the nearest one, as of the last look around, and when the next is due by the frame clock. */
let exit: Point | undefined;
let nextLook = 0;

function findExit(): Point | undefined {
  const exits: Point[] = [];
  for (const id in farmState.built) {
    if (!buildingCatalog[farmState.built[id] ?? '']?.garage) continue;
    const object = buildingObjects.get(id);
    const spot = object && spotById(id);
    if (!spot) continue;
    const place = exitOf(spot);
    exits.push(place);
    if (tappable.has(object)) continue;
    tappable.add(object);
    setTapTarget(object, { kind: 'thing', place, onTap: runs => goToGarage(place, runs) });
  }
  return nearest(exits, place => distance(place, farmPlayer.o.position));
}

function goToGarage(place: Readonly<Point>, runs: boolean): void {
  hasOpened = false;
  setWalkTarget(place, runs);
}

export function tickGarage(): void {
  if (session.visitId) return;
  if (frameClock.time >= nextLook) {
    nextLook = frameClock.time + lookPause;
    exit = findExit();
  }
  const isThere = exit !== undefined && isOnFoot() && distance(exit, farmPlayer.o.position) < doorReach;
  if (!isThere) {
    if (hasOpened) closeGarage();
    hasOpened = false;
  } else if (!hasOpened && !farmPlayer.moving && seesFarm()) {
    hasOpened = true;
    openGarage();
  }
}

function isOnFoot(): boolean {
  return drivenVehicle === null && drivenMachine === null;
}

function openGarage(): void {
  renderGarage();
  openSheet('veh');
}

export function closeGarage(): void {
  if (isSheetOpen('veh')) closeSheets();
}

function renderGarage(): void {
  setHtmlIfChanged(element('vopts'), garageKinds.map(([key, kind]) => card(key, kind)).join(''));
}

function card(key: string, kind: VehicleKind): string {
  const { icon, name, price, zones, desc } = kind;
  const locked = isLocked(kind);
  const has = farmState.vehicles.some(({ type }) => type === key);
  return (
    `<button class="op${locked || price > farmState.coins ? ' poor' : ''}" data-v="${key}"${locked ? ' data-lock="1"' : ''}>` +
    `<i>${icon}</i><b>${name}</b>` +
    `<small>${locked ? `🔒 libere ${zones} áreas (${farmState.zones.length}/${zones})` : desc}${has ? '<br>✅ você já tem' : ''}</small>` +
    `<span>${priceTag(price)}</span></button>`
  );
}

/** Bought land counts, not what every farm begins with. */
function isLocked({ zones }: VehicleKind): boolean {
  return farmState.zones.length < zones;
}

/** A card of the sheet was pressed. */
export function buyFromGarage({ dataset: { v: key = '' } }: HTMLElement): void {
  const kind = vehicleKinds[key];
  if (!kind || kind.isBoat) return;
  if (isLocked(kind)) showToast('🔒 Compre mais áreas do mapa para liberar');
  else buyVehicle(key, kind);
}

/** Whether a vehicle can stand there without a part of it in a building. */
export function isParkingPlace(x: number, z: number): boolean {
  return !hitsFootprint(x, z, roomAround) && !isOutsideFarm(x, z);
}

function buyVehicle(type: string, { price, icon, name }: VehicleKind): void {
  const missing = price - farmState.coins;
  if (!exit || !isSheetOpen('veh')) return;
  if (missing > 0) {
    showToast(
      `🪙 ${forCount(missing, 'Falta', 'Faltam')} ${formatNumber(missing)} ${forCount(missing, 'moeda', 'moedas')}`,
    );
    return;
  }
  farmState.coins -= price;
  const index = farmState.vehicles.push({ type, ...parkingPlace(exit, farmState.vehicles, isParkingPlace), ry: 0 }) - 1;
  makeVehicleObject(index);
  particleBurst(exit.x, exit.z, '#ffe680', 20);
  playSound('cash');
  showToast(`${icon} ${name} ${agree('comprado', name)}! Chegue perto e toque em Dirigir`);
  closeGarage();
  saveFarm();
}
