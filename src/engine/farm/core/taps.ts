// What a tap on the world means: the meanings are tried in their order until one ends the tap.
import type { Object3D } from 'three';
import { activeHorde, isCrewFighting } from '../defence/activeHorde';
import { askForRepair } from '../defence/repairs';
import { closePanels } from '../front/hud';
import { showToast } from '../front/messages';
import { project, screenX, screenY } from '../front/screen';
import { goHome } from '../house/house';
import { tapHost } from '../neighbours/host';
import { needsBoat, tellOfBoats } from '../vehicles/wayToSea';
import { strayPets } from '../wild/petList';
import { sendToTame } from '../wild/strayPets';
import { obstacleKinds } from '../world/gathering/obstacleKinds';
import { type Obstacle, obstacles } from '../world/gathering/obstacles';
import { strayCows } from '../world/life/strayCows';
import { tapMini, tapMiniMark } from './building/miniPanel';
import { miniMoving } from './building/minis';
import { moveBuildingTo, offerMove, withdrawMoveOffer } from './building/moving';
import { movingSpot } from './building/movingSpot';
import { isOpenSpot } from './building/padList';
import { padAt, peekPads } from './building/pads';
import { goToPad, payPadAtOnce } from './building/payPads';
import { callToWork, commandHelper } from './crew/commands';
import { selectedHelper, selectHelper } from './crew/helpers';
import { tapRing } from './effects';
import { setWalkTarget } from './input';
import { pointedAt } from './labelTaps';
import { explainLandEnd } from './landEnd';
import { distance, type Point, pointToward } from './math';
import { isOpen } from './openings';
import { farmPlayer } from './player';
import { switchConverter } from './production/converters';
import { isProducerReady } from './production/producerRules';
import { accessOf, type Producer, producers } from './production/producers';
import { callsFarmer } from './production/productionStep';
import { progressText } from './production/progressText';
import { session } from './save/session';
import { farmState } from './save/state';
import { type Hit, hitAt } from './tapHits';
import { type TapTarget, tappableThings } from './tapTargets';

interface Tap extends Hit {
  /** Pixels of the window. */
  readonly x: number;
  readonly y: number;
  readonly time: number;
  /** The second of two quick taps on one place of the ground. */
  double: boolean;
  /** It hit the very place of the tap before. */
  again: boolean;
}

const doubleTapMs = 420;
const doubleTapPixels = 45;
const samePlacePixels = 24;
/** Who taps again on the same place so soon means the place. */
const againMs = 3000;
/** So far from its middle the farmer stands safely on a pad. */
const padMiddle = 0.8;
const moveReach = 2.4;
const workDistance = 1.1;
/** Whoever is so near to a place is there. */
const atHand = 1.2;
const labelPeek = 4000;
const farmhouseId = 'casa0';

/** In their order. One that gives true ends the tap. */
const meanings: readonly ((tap: Tap) => boolean)[] = [
  () => closePanels(),
  dropMoveOffer,
  walkAsVisitor,
  followArrow,
  useMini,
  placeMovedBuilding,
  goToFoe,
  payPad,
  explainSea,
  chooseHelper,
  forgetHelper,
  sendForStray,
  commandToTarget,
  goToThing,
  goToGround,
];

let lastTapTime = Number.NEGATIVE_INFINITY;
let lastPaidTime = Number.NEGATIVE_INFINITY;
let lastTapX = 0;
let lastTapY = 0;

/** A pointer went up where it had gone down on the world. */
export function onWorldTap({ clientX: x, clientY: y, timeStamp: time, pointerType }: PointerEvent): void {
  const tap = { x, y, time, ...hitAt(x, y, pointerType === 'touch'), double: false, again: false };
  meanings.some(endsTap => endsTap(tap));
}

/** Whether a point of the world is shown within so many pixels of the tap. */
function isNearOnScreen({ x, y }: Tap, { position }: Object3D, height: number, pixels: number): boolean {
  const isAhead = project(position.x, height, position.z).z < 1;
  return isAhead && Math.hypot(screenX() - x, screenY() - y) < pixels;
}

function dropMoveOffer(): boolean {
  withdrawMoveOffer();
  return false;
}

/** On somebody else's farm one walks about, and may give something to its farmer. */
function walkAsVisitor({ ground, x, y }: Tap): boolean {
  if (!session.visitId) return false;
  if (!tapHost(x, y) && ground) {
    tapRing(ground.x, ground.z);
    setWalkTarget(ground);
  }
  return true;
}

/** Who taps on the arrow means what it points to, wherever that is, and not what lies under the arrow. */
function followArrow({ x, y, time, isSure }: Tap): boolean {
  const goal = isSure || movingSpot || miniMoving ? undefined : pointedAt(x, y);
  if (!goal) return false;
  const runs = time - lastTapTime < doubleTapMs;
  lastTapTime = time;
  tapRing(goal.x, goal.z);
  const stands = ({ x, z }: Readonly<Point>): boolean => x === goal.x && z === goal.z;
  const producer = producers.find(stands);
  const obstacle = obstacles.find(stands);
  const pad = padAt(goal);
  const thing = [...tappableThings().values()].find(target => target.kind === 'thing' && stands(target.place));
  if (thing?.kind === 'thing' && thing.onTap) thing.onTap(runs);
  else if (producer) goToProducer(producer, runs);
  else if (obstacle) goToObstacle(obstacle, runs);
  else if (pad) goToPad(pad.spec, pad.spec, runs);
  else setWalkTarget(goal, runs);
  return true;
}

function useMini({ things, isSure }: Tap): boolean {
  // What is ready comes before the gap beside it, and in an attack nobody sets up machines.
  if ((isSure || activeHorde) && !miniMoving) return false;
  for (const thing of things) {
    if (thing.kind === 'miniMark') {
      tapMiniMark(thing.spot);
      return true;
    }
    if (thing.kind === 'mini' && tapMini(thing.spot)) return true;
  }
  return false;
}

function placeMovedBuilding({ things }: Tap): boolean {
  if (!movingSpot) return false;
  const mark = things.find(thing => thing.kind === 'moveMark');
  if (mark) moveBuildingTo(mark.spot);
  else showToast('Toque num quadrado verde (ou ✕ para cancelar)');
  return true;
}

function goToFoe({ foe }: Tap): boolean {
  if (!foe) return false;
  tapRing(foe.x, foe.z);
  setWalkTarget(foe, true);
  return true;
}

/** Two quick taps on a pad, or one on the pad where the farmer stands, pay all that is left of its price. */
function payPad(tap: Tap): boolean {
  const { x, y, time, ground } = tap;
  if (ground) tapRing(ground.x, ground.z);
  const away = Math.hypot(x - lastTapX, y - lastTapY);
  tap.double = ground !== null && time - lastTapTime < doubleTapMs && away < doubleTapPixels;
  tap.again = away < samePlacePixels && time - lastTapTime < againMs;
  lastTapTime = time;
  lastTapX = x;
  lastTapY = y;

  // Whoever stands before a pad is meant, and not the pad.
  const pad = ground && !isMissedPad(tap) ? padAt(ground) : undefined;
  // Taps too many after that mean nothing, or he would walk there and pay for the next thing as well.
  if (pad && time - lastPaidTime < doubleTapMs && away < doubleTapPixels) {
    lastPaidTime = time;
    return true;
  }
  // Who is still on his way only hurries: he hasn't read the price yet.
  const standsThere = !farmPlayer.moving && pad === padAt(farmPlayer.o.position);
  if (!pad || !(tap.double || standsThere)) return false;
  if (!payPadAtOnce(pad.spec)) return false;
  lastPaidTime = time;
  return true;
}

function isMissedPad({ things: [first] }: Tap): boolean {
  return first?.kind === 'thing' || first?.kind === 'obstacle';
}

function explainSea({ ground, things }: Tap): boolean {
  // What can be reached from the sand answers by itself.
  if (things[0]?.kind === 'thing') return false;
  if (ground && needsBoat(ground) && !padAt(ground)) tellOfBoats();
  return false;
}

function chooseHelper(tap: Tap): boolean {
  const { helper, isSure } = tap;
  // In an attack they take no orders, and stand wherever the farmer wants to go.
  if (!helper || isCrewFighting()) return false;
  const isNew = helper !== selectedHelper;
  // Where there is something to do, he only stands in the way.
  if (isNew && !isSure && isOnWork(tap)) return false;
  selectHelper(isNew ? helper : null);
  if (isNew) showToast('👷 Ajudante selecionado: toque onde ele deve trabalhar');
  return true;
}

/** He walked into the tap before: the player means the place and taps on it once more. */
function forgetHelper({ again }: Tap): boolean {
  if (again) selectHelper(null);
  return false;
}

/** Whether there is something that the farmer isn't at yet, or that a chosen helper can be sent to. */
function isOnWork({ ground, things }: Tap): boolean {
  const place = things.map(workplaceOf).find(Boolean) ?? (ground && padAt(ground)?.spec);
  return !!place && (selectedHelper !== null || distance(place, farmPlayer.o.position) > atHand);
}

/** Where somebody is wanted for it, if anybody is. */
function workplaceOf(thing: TapTarget): Readonly<Point> | undefined {
  if (thing.kind === 'place' || thing.kind === 'thing') return thing.place;
  if (thing.kind === 'obstacle') return thing.obstacle;
  if (thing.kind !== 'producer') return undefined;
  const { producer } = thing;
  const calls = producer.kind === 'bed' || isProducerReady(producer) || callsFarmer(producer);
  return calls ? accessOf(producer) : undefined;
}

function sendForStray(tap: Tap): boolean {
  if (!selectedHelper) return false;
  const pet = strayPets.find(({ o }) => o.visible && isNearOnScreen(tap, o, 0.6, 55));
  if (pet) {
    sendToTame(selectedHelper, pet);
    selectHelper(null);
    return true;
  }
  const stray = strayCows.find(({ o, follow }) => !follow && isNearOnScreen(tap, o, 0.6, 55));
  if (!stray) return false;
  callToWork(selectedHelper);
  selectedHelper.task = { type: 'stray', stray, manual: true };
  showToast('👷 Vai resgatar o bicho perdido 🐄');
  selectHelper(null);
  return true;
}

function commandToTarget({ things, ground }: Tap): boolean {
  if (!selectedHelper || !ground) return false;
  const [first] = things;
  if (first?.kind === 'thing' && first.onSend) first.onSend(selectedHelper);
  else commandHelper(selectedHelper, things.find(isWorkplace), ground);
  selectHelper(null);
  return true;
}

type Workplace = Extract<TapTarget, { kind: 'producer' | 'obstacle' }>;

function isWorkplace(thing: TapTarget): thing is Workplace {
  return thing.kind === 'producer' || thing.kind === 'obstacle';
}

function goToThing({ things, double, isSure }: Tap): boolean {
  const [first] = things;
  if (first?.kind === 'place' || first?.kind === 'converter') {
    setWalkTarget(first.place, double);
    // The second of two quick taps only makes him run there.
    if (first.kind === 'converter' && !double) switchConverter(first.spot);
    return true;
  }
  if (first?.kind === 'thing' && first.onTap) {
    first.onTap(double);
    return true;
  }
  const thing = things.find(isWorkplace);
  if (thing?.kind === 'obstacle') goToObstacle(thing.obstacle, double);
  // The coins over the farmhouse are meant by themselves; else the farmer goes in, and takes them on the way.
  if (thing?.kind === 'producer' && thing.producer.id === farmhouseId && !isSure && isOpen('house')) goHome(double);
  else if (thing?.kind === 'producer') goToProducer(thing.producer, double);
  return thing !== undefined;
}

function goToObstacle(obstacle: Obstacle, runs: boolean): void {
  setWalkTarget(pointToward(obstacle, farmPlayer.o.position, workDistance), runs);
  const kind = obstacleKinds[obstacle.type];
  if (kind) showToast(`⛏ Tirando ${kind.name.toLowerCase()} · ${kind.time}s`);
}

function goToProducer(producer: Producer, runs: boolean): void {
  const access = accessOf(producer);
  setWalkTarget(access, runs);
  if (distance(access, farmPlayer.o.position) < moveReach) offerMove(producer);
  if (producer.id && farmState.damaged[producer.id]) askForRepair(producer.id);
  const progress = progressText(producer);
  if (progress) showToast(progress);
}

/** The point of the pad that is nearest to where it was tapped: on its rim nothing counts. */
function onPad({ x, z }: Readonly<Point>, ground: Readonly<Point>): Point {
  const within = (middle: number, place: number): number =>
    Math.min(middle + padMiddle, Math.max(middle - padMiddle, place));
  return { x: within(x, ground.x), z: within(z, ground.z) };
}

function goToGround({ ground, double }: Tap): boolean {
  if (!ground) return false;
  peekPads(ground.x, ground.z, labelPeek);
  explainLandEnd(ground.x, ground.z);
  const pad = padAt(ground)?.spec;
  if (pad) goToPad(pad, onPad(pad, isOpenSpot(pad) ? pad : ground), double);
  else setWalkTarget(ground, double);
  return true;
}
