// Buying on the ground: the player stands on a pad, the coins flow, and what was paid for happens.
import { formatNumber } from '../../front/format';
import { forCount } from '../../front/grammar';
import { isPanelOpen } from '../../front/hud';
import { showToast, withdrawToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { anySheetOpen, pickSpot } from '../../front/sheets';
import { input, setWalkTarget } from '../input';
import { distance } from '../math';
import { farmPlayer } from '../player';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { offerPicker, payHint, recallPicker } from './buildMenu';
import { completePad } from './completePad';
import { throwNote } from './money';
import { showPadLabel, tickPadLabels } from './padLabels';
import { chosenEntry, isPadTooDear, padPrice, paidOn, waitsForMaterials } from './padList';
import { type PadSpec, paymentStep, secondsToPay } from './padRules';
import { type Pad, padAt, pads } from './pads';
import { supplyHint } from './supplies';

const padReach = 1.2;
/** Less than from one spot to the next, or the labels of both neighbours open beside who stands on a pad. */
const labelDistance = 3.2;
const secondsToMenu = 1.6;
const secondsToTakeFree = 0.9;
const secondsPerPayment = 0.035;

/** The pads of this frame: completing one rebuilds the list while it is being walked over. */
const padsOfFrame: Pad[] = [];
/** The pad that the farmer stands on. */
let stoodOn: Pad | undefined;

export function updatePads(dt: number): void {
  tickPadLabels(dt);
  padsOfFrame.length = 0;
  for (const pad of pads.values()) padsOfFrame.push(pad);
  stoodOn = padAt(farmPlayer.o.position, padReach);
  let waits = false;
  for (const pad of padsOfFrame) {
    if (pads.get(pad.spec.id) !== pad) continue;
    if (stepPad(pad, dt)) {
      withdrawToast(payHint);
      completePad(pad.spec);
    } else if (wantsMenu(pad)) waits = true;
  }
  offerPicker(stoodOn?.spec.id, waits);
}

/** One frame of one pad; true when it is paid and its time has come. */
function stepPad(pad: Pad, dt: number): boolean {
  const { spec } = pad;
  const price = padPrice(spec);
  const waits = waitsForMaterials(spec);
  if (price > 0 && paidOn(spec.id) >= price && !waits) return true;

  const standing = pad === stoodOn;
  if (!standing) pad.lock = false;
  const tooDear = standing && isPadTooDear(spec);
  // Behind a panel he doesn't see that his coins are about to go.
  const isUnseen = tooDear && (isPanelOpen() || anySheetOpen());
  const counts = standing && !pad.lock && !farmPlayer.moving && !isUnseen;
  pad.stand = counts ? pad.stand + dt : 0;
  if (!isOpenSpot(spec)) {
    if (price === 0 && pad.stand > secondsToTakeFree && !isSoldOut(spec)) return true;
    if (price > 0 && pad.stand > secondsToPay(tooDear) && pay(pad, price, dt) && !waits) return true;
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

function wantsMenu(pad: Pad): boolean {
  const { spec, stand } = pad;
  if (!isOpenSpot(spec) || pad !== stoodOn) return false;
  const isAskedFor = input.tappedSpot === spec.id && !farmPlayer.moving;
  if (pickSpot !== spec.id && stand <= secondsToMenu && !isAskedFor) return false;
  if (isAskedFor) {
    recallPicker();
    pad.lock = false;
  }
  input.tappedSpot = null;
  return true;
}

/** Lets the coins flow; true when all is paid. */
function pay(pad: Pad, price: number, dt: number): boolean {
  const { id, x, z } = pad.spec;
  if (farmState.coins > 0) pad.tick += dt;
  while (pad.tick > secondsPerPayment && farmState.coins > 0 && paidOn(id) < price) {
    pad.tick -= secondsPerPayment;
    const coins = paymentStep(price, paidOn(id), farmState.coins);
    farmState.coins -= coins;
    farmState.paid[id] = paidOn(id) + coins;
    farmState.choiceP[id] ??= price;
    playSound('tick', 0.07);
    throwNote(id, farmPlayer.o.position, x, z, paidOn(id) / price);
  }
  if (paidOn(id) < price) return false;
  pad.tick = 0;
  return true;
}

function showPad(pad: Pad, price: number, standing: boolean): void {
  const { spec } = pad;
  const paid = paidOn(spec.id);
  if (!isOpenSpot(spec)) pad.ring.setFill(paid / Math.max(1, price));
  else pad.ring.setFill(pickSpot === spec.id ? 1 : pad.stand / secondsToMenu);
  pad.ghost?.setFaint(standing || paid > 0);
  const near = distance(farmPlayer.o.position, spec) <= labelDistance;
  showPadLabel(pad, { near, full: near || paid > 0 || pad.peek > performance.now(), standing });
}

/** Pays the rest of a pad at once; false lets the tap go on as an ordinary tap. */
export function payPadAtOnce(spec: PadSpec): boolean {
  const price = padPrice(spec);
  const rest = price - paidOn(spec.id);
  if (session.visitId || rest <= 0) return false;
  const pad = pads.get(spec.id);
  // A tap too many, after one that has bought something.
  if (pad?.lock) return true;
  const missing = rest - farmState.coins;
  if (missing > 0) {
    // Who stands on it already means to pay what he has.
    if (pad && pad.stand > 0 && farmState.coins > 0) pad.stand = secondsToPay(true);
    else showToast(`🪙 ${forCount(missing, 'Falta', 'Faltam')} ${formatNumber(missing)} para pagar de uma vez`);
    return true;
  }
  // The first of two taps sent him here, where he would go on to pay for the next.
  setWalkTarget(null);
  farmState.coins -= rest;
  farmState.paid[spec.id] = price;
  playSound('cash');
  popText(spec.x, 2.2, spec.z, `-${formatNumber(rest)}`, '#ffe14a');
  if (waitsForMaterials(spec)) {
    showToast(
      `💰 Pago! Agora só faltam as peças: ${supplyHint(chosenEntry(spec)?.cost ?? {}) ?? 'os ajudantes vão buscar'}`,
    );
    saveFarm();
  } else {
    completePad(spec);
  }
  return true;
}
