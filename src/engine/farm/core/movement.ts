// How the farmer moves: by keys, pad and drag, along the way to a tapped point, and out of where he is stuck.
import { pageStorage } from '../../base/storage';
import { element } from '../front/hud';
import { inHouse } from '../house/inside';
import { drivenMachine, drivenVehicle, drivenVehicleKind, riddenHorse } from '../vehicles/driven';
import { brakingSpeed, paceFactor, rollOn, steerToward } from '../vehicles/paces';
import { teleportPlayer } from '../vehicles/teleport';
import { padAt } from './building/pads';
import { findPath, type PathOptions } from './ground/findPath';
import { groundVersion, hitsFootprint } from './ground/footprints';
import { isBeyondLand, isBlocked, isOutsideFarm, onRoad } from './ground/groundTests';
import { actionKey, actionPad, connectedPad, input, setWalkTarget } from './input';
import { explainLandEnd } from './landEnd';
import { distance, lengthOf, type Point, round } from './math';
import { follow, freePointAround, slide, steerAround } from './movementRules';
import { farmPlayer } from './player';
import { farmKey, saveKey, session } from './save/session';

/** Units a second. */
const walkSpeed = 5.5;
const runDragPixels = 62;
const stickThreshold = 0.25;
const stuckPause = 0.25;
const longestStep = 0.3;
/** The middle of the start zone. */
export const middle: Readonly<Point> = { x: -1.2, z: 1.2 };

/** Where he is steered in this frame; x to the right, z toward the viewer. Any length but 0 means the same speed. */
const direction = { x: 0, z: 0 };
let running = false;
/** How fast the vehicle rolls, and where to. */
const rolling = { speed: 0, yaw: 0 };

/** The points that are still to be walked to. */
let walkPath: Point[] = [];
/** What `walkPath` leads to, and the ground that it was planned on. */
let walkPathTarget: Readonly<Point> | null = null;
let walkPathVersion = -1;
let stuckTimer = 0;
let positionTimer = 0;
/** Whole seconds in a row off the farm's own land. */
let outsideSeconds = 0;

/** Reads from keys, drag and pad where the farmer shall go; without any of them he follows his way. */
export function readSteering(): void {
  // Whoever is in his house stands before its door for the farm.
  if (inHouse) {
    steer(0, 0);
    input.isSteered = false;
    return;
  }
  const pad = connectedPad();
  const { dragState } = input;
  steerBy(actionKey);
  if (dragState?.drag) steer(dragState.dx, dragState.dy);
  if (pad) steerByPad(pad);
  input.isSteered = direction.x !== 0 || direction.z !== 0;
  if (input.isSteered) setWalkTarget(null);

  const longDrag = dragState?.drag && Math.hypot(dragState.dx, dragState.dy) > runDragPixels;
  running = actionKey('dash') || input.runToTarget || !!longDrag || actionPad(pad, 'attack');
}

function steer(x: number, z: number): void {
  direction.x = x;
  direction.z = z;
}

function steerBy(isOn: (action: string) => boolean): void {
  steer(Number(isOn('right')) - Number(isOn('left')), Number(isOn('back')) - Number(isOn('forward')));
}

function steerByPad(pad: Gamepad): void {
  const [x = 0, y = 0] = pad.axes;
  if (Math.hypot(x, y) > stickThreshold) steer(x, y);
  else if (['right', 'left', 'forward', 'back'].some(action => actionPad(pad, action))) {
    steerBy(action => actionPad(pad, action));
    setWalkTarget(null);
  }
}

/** Once a second: remembers where he stands, and offers a way back to who has left the farm's land. */
export function watchPosition(dt: number): void {
  positionTimer -= dt;
  if (positionTimer > 0 || session.visitId) return;
  positionTimer = 1;
  const { x, z } = farmPlayer.o.position;
  outsideSeconds = drivenVehicle === null && isOutsideFarm(x, z) ? outsideSeconds + 1 : 0;
  element('jumpOut').style.display = outsideSeconds >= 2 ? 'block' : 'none';
  storePosition({ x, z });
}

/** Keeps the place where the farmer will stand after the next start. */
function storePosition({ x, z }: Readonly<Point>): void {
  pageStorage.setItem(positionKey(), JSON.stringify([round(x * 10) / 10, round(z * 10) / 10]));
}

export function positionKey(): string {
  return farmKey(`pos-${saveKey()}`);
}

/** Puts the farmer into the middle of the farm, whatever he was about. */
export function backToMiddle(): void {
  teleportPlayer(middle);
  outsideSeconds = 0;
  storePosition(middle);
}

export function movePlayer(dt: number): void {
  // He sits on a machine that works by itself.
  if (drivenMachine !== null) return;
  if (drivenVehicle === null && riddenHorse === null) escapeWhenStuck(dt);
  const length = speedNow(dt) * dt;
  if (input.walkTarget) followPath(input.walkTarget, length);
  else followSteering(length, dt);
}

/** Units a second. Vehicles take a moment to get going and to stop. */
function speedNow(dt: number): number {
  const kind = drivenVehicleKind();
  const { x, z } = farmPlayer.o.position;
  const wanted = walkSpeed * paceFactor(kind, onRoad(x, z), riddenHorse !== null, running);
  rolling.speed = kind ? rollOn(rolling.speed, speedToGoal(wanted), dt) : 0;
  return kind ? rolling.speed : wanted;
}

/** What a driver wants: he brakes before the end of his way, and stops where nothing leads him on. */
function speedToGoal(fastest: number): number {
  if (!input.walkTarget) return input.isSteered ? fastest : 0;
  const end = walkPath.at(-1);
  return end ? Math.min(fastest, brakingSpeed(distance(end, farmPlayer.o.position))) : fastest;
}

/** Goes that far where keys, pad or drag lead, or where a vehicle still rolls. */
function followSteering(length: number, dt: number): void {
  const { isSteered } = input;
  const isRolling = rolling.speed > 0;
  farmPlayer.setMoving(isSteered || isRolling);
  if (!isSteered && !isRolling) return;
  const { position, rotation } = farmPlayer.o;
  const { x, z } = position;
  if (isSteered) {
    const wanted = Math.atan2(direction.x, direction.z);
    rolling.yaw = isRolling ? steerToward(rolling.yaw, wanted, rolling.speed, dt) : wanted;
  }
  const dx = Math.sin(rolling.yaw) * length;
  const dz = Math.cos(rolling.yaw) * length;
  const leaves = isBeyondLand(x + dx, z + dz);
  // Fast ones would pass through corners.
  const steps = Math.ceil(length / longestStep);
  for (let step = 0; step < steps; step++) {
    if (leaves) slide(position, dx / steps, dz / steps, isBlocked);
    else steerAround(position, dx / steps, dz / steps, isBlocked);
  }
  const way = lengthOf(position.x - x, position.z - z);
  rotation.y = way > 0 ? Math.atan2(position.x - x, position.z - z) : rolling.yaw;
  if (isRolling) rolling.speed = Math.min(rolling.speed, way / dt + 1);
  if (leaves && way < length / 2) explainLandEnd(x + dx, z + dz);
}

/** Goes that far on the way to the target. */
function followPath(target: Readonly<Point>, length: number): void {
  const { position, rotation } = farmPlayer.o;
  const { x, z } = position;
  if (walkPathTarget !== target || walkPathVersion !== groundVersion) planPath(target);
  const getsOn = follow(position, walkPath, length, isBlocked);
  const isMoving = position.x !== x || position.z !== z;
  farmPlayer.setMoving(isMoving);
  if (isMoving) rotation.y = Math.atan2(position.x - x, position.z - z);
  if (walkPath.length > 0 && getsOn) return;
  setWalkTarget(null);
  rolling.speed = 0;
}

/** Cells so small that he finds the gaps between houses. */
const wayOptions: PathOptions = {
  cellSize: 0.25,
  margin: 12,
  mostSteps: 15_000,
  orNear: true,
  // Nobody buys what he hasn't tapped on.
  mayStop: (x, z) => !padAt({ x, z }),
};

/** Plans the way to a point, or to the nearest place where one can stand. */
function planPath(target: Readonly<Point>): void {
  const { x, z } = farmPlayer.o.position;
  walkPathTarget = target;
  walkPathVersion = groundVersion;
  walkPath = findPath(x, z, target.x, target.z, isFree, wayOptions) ?? [];
}

function isFree(x: number, z: number): boolean {
  return !isBlocked(x, z);
}

/** Somebody whose ground was built on is let out at once. */
function escapeWhenStuck(dt: number): void {
  const { position } = farmPlayer.o;
  if (!hitsFootprint(position.x, position.z, 0.25) && !isBlocked(position.x, position.z)) return;
  stuckTimer -= dt;
  if (stuckTimer > 0) return;
  stuckTimer = stuckPause;
  const exit = freePointAround(position, (x, z) => !isBlocked(x, z) && !hitsFootprint(x, z)) ?? middle;
  position.x = exit.x;
  position.z = exit.z;
  setWalkTarget(null);
}
