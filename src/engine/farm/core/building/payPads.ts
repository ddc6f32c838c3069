// Buying on the ground: the player stands on a pad, the coins flow, and what was paid for happens.
import { formatNumber } from '../../front/format';
import { forCount } from '../../front/grammar';
import { askConfirm } from '../../front/hud';
import { showToast, withdrawToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { pickSpot, seesFarm } from '../../front/sheets';
import { isAskedFor } from '../../front/tutorial';
import { drivenMachine, isRideOffered } from '../../vehicles/driven';
import { vehicleObjects } from '../../vehicles/vehicleObjects';
import { obstacles } from '../../world/gathering/obstacles';
import { hitsFootprint } from '../ground/footprints';
import { actionKey, actionPad, connectedPad, input, setWalkTarget } from '../input';
import { distance, isNear, type Point } from '../math';
import { asksByItself } from '../openings';
import { farmPlayer } from '../player';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { offerPicker, payHint, recallPicker } from './buildMenu';
import { completePad } from './completePad';
import { throwNote } from './money';
import { showPadLabel, tickPadLabels } from './padLabels';
import { chosenEntry, isOpenSpot, padPrice, paidOn, restToPay, waitsForMaterials } from './padList';
import { type PadSpec, paymentStep, secondsToPay } from './padRules';
import { type Pad, padAt, pads } from './pads';
import { supplyHint } from './supplies';

const padReach = 1.2;
/** Less than from one spot to the next, or the labels of both neighbours open beside who stands on a pad. */
const labelDistance = 3.2;
/** From the middle of a pad to the end of what hangs before it, and to the middle of that. */
const labelLength = 3;
const labelMiddle = 2;
const labelReach = 2;
const secondsToMenu = 1.6;
const secondsPerPayment = 0.035;

/** The pads of this frame: completing one rebuilds the list while it is being walked over. */
const padsOfFrame: Pad[] = [];
/** The pad that the farmer stands on. */
let stoodOn: Pad | undefined;
/** The key that pays was already held in the last frame. */
let wasPressed = false;

export function updatePads(dt: number): void {
  tickPadLabels(dt);
  // A machine that works by itself takes him where he buys nothing.
  stoodOn = drivenMachine === null ? padAt(farmPlayer.o.position, padReach) : undefined;
  readPayKey();
  padsOfFrame.length = 0;
  for (const pad of pads.values()) padsOfFrame.push(pad);
  let waits = false;
  for (const pad of padsOfFrame) {
    if (pads.get(pad.spec.id) !== pad) continue;
    if (stepPad(pad, dt)) {
      withdrawToast(payHint);
      completePad(pad.spec);
    } else if (wantsMenu(pad)) waits = true;
  }
  offerPicker(stoodOn && isOpenSpot(stoodOn.spec) ? stoodOn.spec.id : undefined, waits);
}

/** Means the same as a tap on the pad that the farmer stands on. */
function readPayKey(): void {
  // Beside a vehicle the pad's button gets in and out.
  const isPressed = actionKey('interact') || (!isRideOffered && actionPad(connectedPad(), 'jump'));
  if (isPressed && !wasPressed && stoodOn && !farmPlayer.moving && seesFarm()) {
    if (isOpenSpot(stoodOn.spec)) goToPad(stoodOn.spec);
    else payPadAtOnce(stoodOn.spec);
  }
  wasPressed = isPressed;
}

/** One frame of one pad; true when it is paid and its time has come. */
function stepPad(pad: Pad, dt: number): boolean {
  const { spec } = pad;
  if (spec.kind === 'merge' && pad === stoodOn && hasArrived(spec)) {
    input.tappedPad = null;
    return true;
  }
  const price = padPrice(spec);
  const waits = waitsForMaterials(spec);
  if (price > 0 && paidOn(spec.id) >= price && !waits) return true;

  const standing = pad === stoodOn;
  if (!standing) {
    pad.lock = false;
    pad.isMeant = false;
  }
  const isOpen = isOpenSpot(spec);
  const wait = secondsToPay(restToPay(spec), farmState.coins, pad.isMeant || isAskedFor(spec));
  const takesCoins = !isOpen && Number.isFinite(wait);
  if (!standing || pad.lock || farmPlayer.moving || !(isOpen || takesCoins)) pad.stand = 0;
  else if (seesFarm()) pad.stand += dt;
  if (takesCoins && pad.stand > wait && !isSoldOut(spec) && pay(pad, price, dt) && !waits) return true;
  showPad(pad, price, standing, takesCoins);
  return false;
}

/** An agency without a bed has nothing to give but what was paid before the last one was taken. */
function isSoldOut(spec: PadSpec): boolean {
  return spec.kind === 'hire' && spec.full && paidOn(spec.id) === 0;
}

/** Sends the farmer onto a pad. What costs coins waits there for a second tap, everything else doesn't. */
export function goToPad(spec: PadSpec, place: Readonly<Point> = spec, runs = false): void {
  input.tappedPad = spec.kind === 'merge' || isOpenSpot(spec) ? spec.id : null;
  setWalkTarget(place, runs);
}

/** Whether he was sent there, and is. */
function hasArrived({ id }: PadSpec): boolean {
  return input.tappedPad === id && !farmPlayer.moving;
}

function wantsMenu(pad: Pad): boolean {
  const { spec, stand } = pad;
  if (!isOpenSpot(spec) || pad !== stoodOn) return false;
  const isTapped = hasArrived(spec);
  const opensByItself = asksByItself() && stand > secondsToMenu;
  if (pickSpot !== spec.id && !opensByItself && !isTapped) return false;
  if (isTapped) {
    recallPicker();
    pad.lock = false;
  }
  input.tappedPad = null;
  return true;
}

/** Lets the coins flow; true when all is paid. */
function pay(pad: Pad, price: number, dt: number): boolean {
  const { id } = pad.spec;
  pad.tick += dt;
  while (pad.tick > secondsPerPayment && paidOn(id) < price) {
    pad.tick -= secondsPerPayment;
    payPart(pad.spec, price, paymentStep(price, paidOn(id), farmState.coins));
    playSound('tick', 0.07);
  }
  if (paidOn(id) < price) return false;
  pad.tick = 0;
  return true;
}

/** What is begun gets no dearer. */
function payPart({ id, x, z }: PadSpec, price: number, coins: number): void {
  farmState.coins -= coins;
  farmState.paid[id] = paidOn(id) + coins;
  farmState.choiceP[id] ??= price;
  const pad = pads.get(id);
  if (pad) pad.isMeant = true;
  throwNote(id, farmPlayer.o.position, x, z, paidOn(id) / price);
}

function showPad(pad: Pad, price: number, standing: boolean, takesCoins: boolean): void {
  const { spec } = pad;
  const paid = paidOn(spec.id);
  if (!isOpenSpot(spec)) pad.ring.setFill(paid / Math.max(1, price));
  else pad.ring.setFill(pickSpot === spec.id ? 1 : asksByItself() ? pad.stand / secondsToMenu : 0);
  pad.ghost?.setFaint(standing || paid > 0);
  const near = distance(farmPlayer.o.position, spec) <= labelDistance;
  const full = near && !hidesAnything(spec, standing);
  showPadLabel(pad, { near, full: full || paid > 0 || pad.peek > performance.now(), standing, takesCoins });
}

/**
 * Whether its label would hang over something that the player may want to tap on: then the square alone has to do. Only who
 * stands on it reads in any case what it costs.
 */
function hidesAnything(spec: PadSpec, standing: boolean): boolean {
  const isOpen = isOpenSpot(spec);
  if (standing && !isOpen) return false;
  const { x, z } = spec;
  const middle = { x, z: z + labelMiddle };
  return (
    obstacles.some(obstacle => isNear(obstacle, middle, labelReach)) ||
    vehicleObjects.some(vehicle => vehicle && isNear(vehicle.position, middle, labelReach)) ||
    (isOpen && !standing && hitsFootprint(x, z + labelLength))
  );
}

/**
 * Pays the rest of a pad at once, or what he has of it who stands there, who also merges cows by it; false lets the tap go on
 * as an ordinary tap.
 */
export function payPadAtOnce(spec: PadSpec, isSure = false): boolean {
  const rest = restToPay(spec);
  const pad = pads.get(spec.id);
  const isHere = pad === stoodOn && !farmPlayer.moving;
  const merges = spec.kind === 'merge' && isHere;
  if (session.visitId || (rest <= 0 && !merges)) return false;
  if (merges) {
    completePad(spec);
    return true;
  }
  // A tap too many, after one that has bought something.
  if (pad?.lock) return true;
  const missing = rest - farmState.coins;
  if (missing > 0 && (!isHere || farmState.coins === 0)) {
    showToast(`🪙 ${forCount(missing, 'Falta', 'Faltam')} ${formatNumber(missing)} para pagar de uma vez`);
    return true;
  }
  const coins = Math.min(rest, farmState.coins);
  if (!isSure && spec.kind === 'zone' && isStray(spec, coins)) {
    const question = `🗺️ Pagar ${formatNumber(coins)} 🪙 por ${spec.zone.name}?`;
    askConfirm(question, () => payPadAtOnce(spec, true));
    return true;
  }
  // The first of two taps sent him here, where he would go on to pay for the next.
  setWalkTarget(null);
  payPart(spec, padPrice(spec), coins);
  playSound('cash');
  popText(spec.x, 2.2, spec.z, `-${formatNumber(coins)}`, '#ffe14a');
  if (missing > 0) {
    saveFarm();
  } else if (waitsForMaterials(spec)) {
    showToast(
      `💰 Pago! Agora só faltam as peças: ${supplyHint(chosenEntry(spec)?.cost ?? {}) ?? 'os ajudantes vão buscar'}`,
    );
    saveFarm();
  } else {
    completePad(spec);
  }
  return true;
}

/** The land came under a finger that may have meant something else, and would take most of what he has. */
function isStray(spec: PadSpec, coins: number): boolean {
  return paidOn(spec.id) === 0 && !isAskedFor(spec) && coins > farmState.coins / 2;
}
