// Whom a visitor meets on a farm: its farmer, who greets him and tells what he wishes for.
import type { Object3D } from 'three';
import { escapeHtml } from '../../base/html';
import { frameClock } from '../core/clock';
import { hitsFootprint } from '../core/ground/footprints';
import { farmhousePos, houseFront } from '../core/ground/places';
import { isNear, turnToward, yawTo } from '../core/math';
import { freePointAround, type Rings } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import { farmName } from '../core/save/farmName';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { showcaseId, visitedName } from '../core/save/visitedFarm';
import { setHtmlIfChanged } from '../front/hud';
import { addLabel, isOnLabel, pinLabel } from '../front/labels';
import { isInSight, screenX, screenY } from '../front/screen';
import { inHouse } from '../house/inside';
import { vehicleObjects } from '../vehicles/vehicleObjects';
import { petObjects } from '../wild/petList';
import { type FarmCharacter, makeNpc, tickCharacter } from '../world/life/characters';
import { giftIcon } from './giftRules';
import { isGiftSent, openGiftDialog } from './gifts';
import { knownWish } from './neighbourList';
import { tickVisitorBoat } from './visitorBoat';
import { tickWishPrompt } from './wishPrompt';

/** From the place before his house where others stand. */
const besideDoor = { x: 0.8, z: 0.5 };
const elbowRoom = 1.4;
const around: Rings = { first: 0.8, step: 0.8, count: 4, points: 8 };
const showcaseHost = 'bi_rancher';
const hop = { speed: 3, height: 0.12 };
const turnSpeed = 6;
const labelHeight = 2.5;
/** A tap that comes so near to him means him. */
const tapArea = { height: 0.9, pixels: 60 };
/** Seconds from one look at what he wishes for to the next. */
const textPause = 0.5;

interface Host extends FarmCharacter {
  readonly label: HTMLElement;
}

/** The host of the farm that is visited. */
let visitGreeter: Host | undefined;
let untilText = 0;

export function tickVisit(dt: number): void {
  if (!session.visitId || inHouse) return;
  tickVisitorBoat();
  // Nobody lives on a farm that couldn't be had.
  if (!farmName()) return;
  visitGreeter ??= makeHost(session.visitId);
  greet(visitGreeter, dt);
  tickWishPrompt(dt);
}

function makeHost(id: string): Host {
  const host = makeNpc(id === showcaseId ? showcaseHost : farmState.char);
  const door = houseFront(farmhousePos);
  const usual = { x: door.x + besideDoor.x, z: door.z + besideDoor.z };
  const { x, z } = isFree(usual.x, usual.z) ? usual : (freePointAround(usual, isFree, around) ?? usual);
  host.o.position.set(x, 0, z);
  host.o.rotation.y = yawTo(host.o.position, farmPlayer.o.position);
  return Object.assign(host, { label: addLabel('vsay order host') });
}

/** Whether neither a building nor a horse or a vehicle stands there. */
function isFree(x: number, z: number): boolean {
  const isTaken = (thing: Object3D | undefined): boolean => !!thing && isNear(thing.position, { x, z }, elbowRoom);
  return !hitsFootprint(x, z) && !vehicleObjects.some(isTaken) && !petObjects.some(isTaken);
}

function greet(host: Host, dt: number): void {
  const { position, rotation } = host.o;
  turnToward(rotation, yawTo(position, farmPlayer.o.position), turnSpeed * dt);
  position.y = Math.abs(Math.sin(hop.speed * frameClock.time)) * hop.height;
  tickCharacter(host, dt);
  untilText -= dt;
  if (untilText <= 0) {
    untilText = textPause;
    setHtmlIfChanged(host.label, greeting());
  }
  pinLabel(position.x, labelHeight, position.z, host.label);
}

function greeting(): string {
  const isShowcase = session.visitId === showcaseId;
  const wish = isShowcase ? null : knownWish(farmState.wish);
  const lines = [`<b>👋 ${escapeHtml(visitedName())} dá as boas-vindas!</b>`];
  if (wish) lines.push(`<span>🙋 Preciso de ${giftIcon(wish.r)} ${Math.floor(wish.got)}/${Math.floor(wish.n)}</span>`);
  lines.push(hintFor(session.visitId ?? ''));
  return lines.join('');
}

function hintFor(id: string): string {
  if (id === showcaseId) {
    return '<small class="plain">🤖 Aqui tem tudo que você pode construir. Passeie!</small>';
  }
  if (isGiftSent(id)) return '<small class="plain">💛 Obrigado pelo presente!</small>';
  return '<small>toque para mandar um presente</small>';
}

/** Whether a tap there means the host; then he is given something. */
export function tapHost(x: number, y: number): boolean {
  if (!visitGreeter || session.visitId === showcaseId) return false;
  const { o, label } = visitGreeter;
  const isHit =
    isInSight(o.position.x, tapArea.height, o.position.z) && Math.hypot(screenX() - x, screenY() - y) < tapArea.pixels;
  if (!isHit && !isOnLabel(label, x, y)) return false;
  helpVisitedFarm();
  return true;
}

/** Asks the visitor what he gives to the farm on which he is. */
export function helpVisitedFarm(): void {
  if (session.visitId) openGiftDialog(session.visitId, farmName(), knownWish(farmState.wish));
}
