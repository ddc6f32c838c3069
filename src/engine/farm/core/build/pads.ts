// The pads: the player stands on a marked square, the coins flow, and what was paid for happens.

import { formatNumber } from '../../front/format';
import { addLabel, popText, showToast } from '../../front/hud';
import { input, setWalkTarget } from '../input';
import { distance, isNear } from '../math';
import { farmPlayer } from '../player';
import { saveFarm } from '../saveFarm';
import { session } from '../session';
import { playSound } from '../sound';
import { farmState } from '../state';
import { offerPicker, pickSpot } from './buildMenu';
import { completePad } from './completePad';
import { type Ghost, makeGhost } from './ghosts';
import { movePile, throwNote } from './money';
import { showPadLabel, tickPadLabels } from './padLabels';
import { chosenEntry, farmPads, padPrice, paidOn, waitsForMaterials } from './padList';
import { makePadRing, type PadRing } from './padRing';
import { type PadSpec, paymentStep } from './padRules';

export type { PadSpec } from './padRules';

export interface Pad {
  ring: PadRing;
  el: HTMLElement;
  P: PadSpec;
  /** Seconds that the player has stood still on it; below 0 it takes nothing yet, because it has just sold something. */
  stand: number;
  /** Seconds not yet turned into payments. */
  tick: number;
  /** Nothing counts until the player has stepped off. */
  lock: boolean;
  /** Until this time of the page, in milliseconds, the full label shows from afar. */
  peek: number;
  /** The chosen building, to come. */
  ghost: Ghost | null;
}

export const pads = new Map<string, Pad>();

const padReach = 1.2;
const peekReach = 1.4;
/** Less than from one spot to the next, or the labels of both neighbours open beside who stands on a pad. */
const labelDistance = 3.2;
const secondsToMenu = 1.6;
const secondsToPay = 0.5;
const secondsToTakeFree = 0.9;
const secondsPerPayment = 0.035;

const ringColours: Partial<Record<PadSpec['kind'], string>> = { merge: '#7a5aff', spot: '#ffffff' };

/** Lists the pads anew: after every change of what is built, owned or chosen. */
export function refreshPads(): void {
  const specs = session.visitId ? [] : farmPads();
  const listed = new Set(specs.map(({ id }) => id));
  for (const [id, pad] of pads) {
    if (!listed.has(id)) removePad(id, pad);
  }
  for (const spec of specs) {
    const pad = pads.get(spec.id) ?? addPad(spec);
    // A zone's pads are numbered along its sides: with a new neighbour an id can move to another side.
    if (pad.P.x !== spec.x || pad.P.z !== spec.z) {
      pad.ring.moveTo(spec.x, spec.z);
      movePile(spec.id, spec.x, spec.z);
    }
    pad.P = spec;
    if (spec.kind === 'spot') showGhost(pad, farmState.choice[spec.id]);
  }
}

function addPad(spec: PadSpec): Pad {
  const ring = makePadRing(spec.x, spec.z, ringColours[spec.kind] ?? '#2bd13a');
  const pad: Pad = { ring, el: addLabel('pad'), P: spec, stand: 0, tick: 0, lock: false, peek: 0, ghost: null };
  pads.set(spec.id, pad);
  return pad;
}

function removePad(id: string, pad: Pad): void {
  pad.ring.remove();
  pad.el.remove();
  pad.ghost?.remove();
  pads.delete(id);
}

function showGhost(pad: Pad, key: string | undefined): void {
  if (pad.ghost?.key === key) return;
  pad.ghost?.remove();
  pad.ghost = key === undefined ? null : makeGhost(key, pad.P, 0.6, 0.6);
}

/** The pads of this frame: completing one rebuilds the list while it is being walked over. */
const padsOfFrame: Pad[] = [];

export function updatePads(dt: number): void {
  tickPadLabels(dt);
  padsOfFrame.length = 0;
  for (const pad of pads.values()) padsOfFrame.push(pad);
  let waiting: string | null = null;
  for (const pad of padsOfFrame) {
    if (pads.get(pad.P.id) !== pad) continue;
    if (stepPad(pad, dt)) completePad(pad.P);
    else if (wantsMenu(pad)) waiting = pad.P.id;
  }
  offerPicker(waiting);
}

/** One frame of one pad; true when it is paid and its time has come. */
function stepPad(pad: Pad, dt: number): boolean {
  const { P: spec } = pad;
  const price = padPrice(spec);
  const waits = waitsForMaterials(spec);
  if (price > 0 && paidOn(spec.id) >= price && !waits) return true;

  const standing = isNear(farmPlayer.o.position, spec, padReach);
  if (!standing) pad.lock = false;
  const counts = pad.stand < 0 || (standing && !pad.lock && !farmPlayer.moving);
  pad.stand = counts ? pad.stand + dt : 0;
  if (!isOpenSpot(spec)) {
    if (price === 0 && pad.stand > secondsToTakeFree && !isSoldOut(spec)) return true;
    if (price > 0 && pad.stand > secondsToPay && pay(pad, price, dt) && !waits) return true;
  }
  showPad(pad, price, standing);
  return false;
}

/** A spot for which nothing has been chosen. */
function isOpenSpot(spec: PadSpec): boolean {
  return spec.kind === 'spot' && !chosenEntry(spec);
}

/** An agency without a bed has nothing to give but what was paid before the last one was taken. */
function isSoldOut(spec: PadSpec): boolean {
  return spec.kind === 'hire' && spec.full && paidOn(spec.id) === 0;
}

function wantsMenu({ P: spec, stand }: Pad): boolean {
  if (!isOpenSpot(spec) || !isNear(farmPlayer.o.position, spec, padReach)) return false;
  const arrived = input.tappedSpot === spec.id && !farmPlayer.moving;
  if (pickSpot !== spec.id && stand <= secondsToMenu && !arrived) return false;
  input.tappedSpot = null;
  return true;
}

/** Lets the coins flow; true when all is paid. */
function pay(pad: Pad, price: number, dt: number): boolean {
  const { id, x, z } = pad.P;
  if (farmState.coins > 0) pad.tick += dt;
  while (pad.tick > secondsPerPayment && farmState.coins > 0 && paidOn(id) < price) {
    pad.tick -= secondsPerPayment;
    const coins = paymentStep(price, paidOn(id), farmState.coins);
    farmState.coins -= coins;
    farmState.paid[id] = paidOn(id) + coins;
    playSound('tick', 0.07);
    throwNote(id, farmPlayer.o.position, x, z, paidOn(id) / price);
  }
  if (paidOn(id) < price) return false;
  pad.tick = 0;
  return true;
}

function showPad(pad: Pad, price: number, standing: boolean): void {
  const { P: spec } = pad;
  const paid = paidOn(spec.id);
  if (!isOpenSpot(spec)) pad.ring.setFill(paid / Math.max(1, price));
  else pad.ring.setFill(pickSpot === spec.id ? 1 : pad.stand / secondsToMenu);
  pad.ghost?.setFaint(standing || paid > 0);
  const near = distance(farmPlayer.o.position, spec) <= labelDistance;
  showPadLabel(spec, pad.el, near || paid > 0 || pad.peek > performance.now(), standing);
}

/** The pads near the point show their full labels for that many milliseconds. */
export function peekPads(x: number, z: number, ms: number): void {
  for (const pad of pads.values()) {
    if (isNear(pad.P, { x, z }, peekReach)) pad.peek = performance.now() + ms;
  }
}

/** Pays the rest of a pad at once; false lets the tap go on as an ordinary tap. */
export function payPadAtOnce(spec: PadSpec): boolean {
  const price = padPrice(spec);
  const rest = price - paidOn(spec.id);
  if (session.visitId || rest <= 0) return false;
  // A tap too many, after one that has bought something.
  if ((pads.get(spec.id)?.stand ?? 0) < 0) return true;
  if (farmState.coins < rest) {
    showToast(`🪙 Faltam ${formatNumber(rest - farmState.coins)} para pagar de uma vez`);
    return true;
  }
  // The first of two taps sent him here, where he would go on to pay for the next.
  setWalkTarget(null);
  farmState.coins -= rest;
  farmState.paid[spec.id] = price;
  playSound('cash');
  popText(spec.x, 2.2, spec.z, `-${formatNumber(rest)}`, '#ffe14a');
  if (waitsForMaterials(spec)) {
    showToast('💰 Pago! Agora só faltam as peças: os ajudantes vão buscar');
    saveFarm();
  } else {
    completePad(spec);
  }
  return true;
}
