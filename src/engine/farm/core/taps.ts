// What a tap on the world means: the meanings are tried in their order until one ends the tap.
import { type Intersection, type Object3D, Plane, Raycaster, Vector2, Vector3 } from 'three';
import { closePanels } from '../front/hud';
import { screenPoint } from '../front/labels';
import { showToast } from '../front/messages';
import { obstacleKinds } from '../world/gathering/obstacleKinds';
import type { Obstacle } from '../world/gathering/obstacles';
import { strayCows } from '../world/life/strayCows';
import { coastAt, onOwnedIsland } from '../world/terrain/coast';
import { onSeaBridge } from '../world/terrain/seaBridges';
import { tapMini, tapMiniMark } from './building/miniPanel';
import { miniMoving } from './building/minis';
import { moveBuildingTo, movingSpot, offerMove, withdrawMoveOffer } from './building/moving';
import { type Pad, pads, peekPads } from './building/pads';
import { payPadAtOnce } from './building/payPads';
import { goods } from './catalog/goods';
import { commandHelper } from './crew/commands';
import { type FarmHelper, helpers, selectedHelper, selectHelper } from './crew/helpers';
import { clearHelperTask } from './crew/tasks';
import { tapRing } from './effects';
import { input, setWalkTarget } from './input';
import { distance, isNear, type Point } from './math';
import { farmPlayer } from './player';
import { isProducerReady } from './production/producerRules';
import { type Producer, producers } from './production/producers';
import { callsFarmer } from './production/productionStep';
import { session } from './save/session';
import { farmState } from './save/state';
import { farmCamera } from './stage';
import { type TapTarget, tappableThings } from './tapTargets';

interface Tap {
  /** Pixels of the window. */
  readonly x: number;
  readonly y: number;
  readonly time: number;
  /** The point of the ground under it. */
  readonly ground: Readonly<Point> | null;
  /** The visible things under it that answer to taps, the nearest first; before them the one whose gold ring it hit. */
  readonly things: readonly TapTarget[];
  readonly isOnRing: boolean;
  /** The second of two quick taps on one place of the ground. */
  double: boolean;
  /** It hit the very place of the tap before. */
  again: boolean;
}

const doubleTapMs = 420;
const doubleTapPixels = 45;
const samePlacePixels = 24;
const padReach = 1.3;
const spotReach = 1.2;
const moveReach = 2.4;
const workDistance = 1.1;
const labelPeek = 4000;
const ringReach = 0.7;
/** A helper is a column of this width and height to the finger. */
const figure = { radius: 0.45, height: 1.5 };
const surf = 1.1;

/** In their order. One that gives true ends the tap. */
const meanings: readonly ((tap: Tap) => boolean)[] = [
  () => closePanels(),
  dropMoveOffer,
  walkAsVisitor,
  useMini,
  placeMovedBuilding,
  payPad,
  explainSea,
  chooseHelper,
  forgetHelper,
  sendForStray,
  commandToTarget,
  goToThing,
  goToGround,
];

const tapRay = new Raycaster();
const tapPoint = new Vector2();
const groundLevel = new Plane(new Vector3(0, 1, 0));
const groundHit = new Vector3();
const feet = new Vector3();
const head = new Vector3();

let lastTapTime = Number.NEGATIVE_INFINITY;
let lastTapX = 0;
let lastTapY = 0;

/** A pointer went up where it had gone down on the world. */
export function onWorldTap({ clientX: x, clientY: y, timeStamp: time }: PointerEvent): void {
  const ground = groundUnder(x, y);
  const caller = ground && producers.find(thing => callsFarmer(thing) && distance(accessTo(thing), ground) < ringReach);
  const things = thingsUnderRay();
  if (caller) things.unshift({ kind: 'producer', producer: caller });
  const tap = { x, y, time, ground, things, isOnRing: !!caller, double: false, again: false };
  meanings.some(endsTap => endsTap(tap));
}

/** The point of the ground under a point of the window. */
export function groundUnder(x: number, y: number): Point | null {
  tapPoint.set((x / innerWidth) * 2 - 1, 1 - (y / innerHeight) * 2);
  tapRay.setFromCamera(tapPoint, farmCamera);
  return tapRay.ray.intersectPlane(groundLevel, groundHit) && { x: groundHit.x, z: groundHit.z };
}

function thingsUnderRay(): TapTarget[] {
  const hits: { target: TapTarget; distance: number }[] = [];
  for (const [root, target] of tappableThings()) {
    if (!isShown(root)) continue;
    const hit = nearestHit(root);
    if (hit) hits.push({ target: narrowDown(target, hit.point), distance: hit.distance });
  }
  return hits.sort((a, b) => a.distance - b.distance).map(({ target }) => target);
}

function nearestHit(root: Object3D): Intersection | undefined {
  const found: Intersection[] = [];
  // The ray would also find what is hidden.
  root.traverseVisible(part => part.raycast(tapRay, found));
  return found.sort((a, b) => a.distance - b.distance)[0];
}

/** The beds of a group are one thing to the ray, but the player means the one that he taps on. */
function narrowDown(target: TapTarget, point: Readonly<Point>): TapTarget {
  if (target.kind !== 'producer' || target.producer.kind !== 'bed') return target;
  const { beds } = target.producer.group;
  return { kind: 'producer', producer: beds.reduce((a, b) => (distance(a, point) <= distance(b, point) ? a : b)) };
}

function isShown(object: Object3D): boolean {
  for (let part: Object3D | null = object; part; part = part.parent) {
    if (!part.visible) return false;
  }
  return true;
}

/** Whether a point of the world is shown within so many pixels of the tap. */
function isNearOnScreen({ x, y }: Tap, { position }: Object3D, height: number, pixels: number): boolean {
  screenPoint.set(position.x, height, position.z).project(farmCamera);
  const screenX = ((screenPoint.x + 1) / 2) * innerWidth;
  const screenY = ((1 - screenPoint.y) / 2) * innerHeight;
  return screenPoint.z < 1 && Math.hypot(screenX - x, screenY - y) < pixels;
}

function dropMoveOffer(): boolean {
  withdrawMoveOffer();
  return false;
}

/** On somebody else's farm there is nothing to do but walk about. */
function walkAsVisitor({ ground }: Tap): boolean {
  if (!session.visitId) return false;
  if (ground) {
    tapRing(ground.x, ground.z);
    setWalkTarget(ground);
  }
  return true;
}

function useMini({ things, isOnRing }: Tap): boolean {
  // What is ready comes before the gap beside it.
  if (isOnRing && !miniMoving) return false;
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

/** Two quick taps on a pad, or one on the pad where the farmer stands, pay all that is left of its price. */
function payPad(tap: Tap): boolean {
  const { x, y, time, ground } = tap;
  if (ground) tapRing(ground.x, ground.z);
  const away = Math.hypot(x - lastTapX, y - lastTapY);
  tap.double = ground !== null && time - lastTapTime < doubleTapMs && away < doubleTapPixels;
  tap.again = away < samePlacePixels;
  lastTapTime = time;
  lastTapX = x;
  lastTapY = y;

  const pad = ground && findPad(({ spec }) => isNear(spec, ground, padReach));
  if (!pad || !(tap.double || isNear(pad.spec, farmPlayer.o.position, padReach))) return false;
  if (!payPadAtOnce(pad.spec)) return false;
  // The next tap begins anew, or three quick taps would pay two pads.
  lastTapTime = Number.NEGATIVE_INFINITY;
  return true;
}

function findPad(test: (pad: Pad) => boolean): Pad | undefined {
  for (const pad of pads.values()) {
    if (test(pad)) return pad;
  }
  return undefined;
}

function explainSea({ ground }: Tap): boolean {
  if (!ground || ground.z < coastAt(ground.x) + surf) return false;
  if (onOwnedIsland(ground.x, ground.z) || onSeaBridge(ground.x, ground.z)) return false;
  showToast('⛵ Para ir ao mar precisa de barco: construa uma Marina na areia');
  return false;
}

function chooseHelper(tap: Tap): boolean {
  const helper = helpers.find(isUnderRay);
  // Where there is something to do, he only stands in the way.
  if (!helper || isOnWork(tap)) return false;
  const isNew = helper !== selectedHelper;
  selectHelper(isNew ? helper : null);
  if (isNew) showToast('👷 Ajudante selecionado: toque onde ele deve trabalhar');
  return true;
}

/** He walked into the tap before: the player means the place and taps on it once more. */
function forgetHelper({ again }: Tap): boolean {
  if (again) selectHelper(null);
  return false;
}

function isUnderRay({ o, inside }: FarmHelper): boolean {
  if (inside) return false;
  feet.copy(o.position);
  head.copy(feet).y += figure.height;
  return tapRay.ray.distanceSqToSegment(feet, head) < figure.radius ** 2;
}

/** Whether the ground there waits for the farmer: a ripe or dry bed, a pad, a gold ring. */
function isOnWork({ ground, things, isOnRing }: Tap): boolean {
  if (isOnRing || things.some(thing => thing.kind === 'producer' && bedWaits(thing.producer))) return true;
  return ground !== null && findPad(({ spec }) => isNear(spec, ground, padReach)) !== undefined;
}

function bedWaits(producer: Producer): boolean {
  return producer.kind === 'bed' && (isProducerReady(producer) || !producer.wet);
}

function sendForStray(tap: Tap): boolean {
  if (!selectedHelper) return false;
  const stray = strayCows.find(({ o, follow }) => !follow && isNearOnScreen(tap, o, 0.6, 55));
  if (!stray) return false;
  clearHelperTask(selectedHelper);
  selectedHelper.rest = false;
  selectedHelper.task = { type: 'stray', stray, manual: true };
  showToast('👷 Vai resgatar o bicho perdido 🐄');
  selectHelper(null);
  return true;
}

function commandToTarget({ things, ground }: Tap): boolean {
  if (!selectedHelper || !ground) return false;
  commandHelper(selectedHelper, things.find(isWorkplace), ground);
  selectHelper(null);
  return true;
}

type Workplace = Extract<TapTarget, { kind: 'producer' | 'obstacle' }>;

function isWorkplace(thing: TapTarget): thing is Workplace {
  return thing.kind === 'producer' || thing.kind === 'obstacle';
}

function goToThing({ things }: Tap): boolean {
  const thing = things.find(isWorkplace);
  if (thing?.kind === 'obstacle') goToObstacle(thing.obstacle);
  if (thing?.kind === 'producer') goToProducer(thing.producer);
  return thing !== undefined;
}

function goToObstacle(obstacle: Obstacle): void {
  const { x, z } = farmPlayer.o.position;
  const away = distance(obstacle, { x, z }) || 1;
  setWalkTarget({
    x: obstacle.x + ((x - obstacle.x) / away) * workDistance,
    z: obstacle.z + ((z - obstacle.z) / away) * workDistance,
  });
  const kind = obstacleKinds[obstacle.type];
  if (kind) showToast(`⛏ Tirando ${kind.name.toLowerCase()} · ${kind.time}s`);
}

function goToProducer(producer: Producer): void {
  const access = accessTo(producer);
  setWalkTarget(access);
  if (distance(access, farmPlayer.o.position) < moveReach) offerMove(producer);
  if (isProducerReady(producer)) return;
  const seconds = Math.ceil(producer.cycle - producer.t);
  if (producer.kind === 'cofre') showToast('🏠 Cofre enchendo…');
  else showToast(`⏳ ${goods[producer.good]?.icon ?? ''} pronto em ${seconds}s`);
}

function accessTo({ ax, az }: Producer): Point {
  return { x: ax, z: az };
}

function goToGround({ ground, double }: Tap): boolean {
  if (!ground) return false;
  peekPads(ground.x, ground.z, labelPeek);
  const spot = findPad(
    ({ spec }) => spec.kind === 'spot' && !farmState.choice[spec.id] && isNear(spec, ground, spotReach),
  )?.spec;
  input.tappedSpot = spot?.id ?? null;
  setWalkTarget(spot ? { x: spot.x, z: spot.z } : ground);
  input.runToTarget = double;
  return true;
}
