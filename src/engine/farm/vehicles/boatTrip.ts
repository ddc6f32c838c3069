// The trips that the marina's boat makes with two helpers while the farmer has other things to do.
import type { Object3D } from 'three';
import { buildingObjects } from '../core/building/buildingObjects';
import type { FarmHelper } from '../core/crew/helpers';
import { clearHelperTask } from '../core/crew/tasks';
import { findPath } from '../core/ground/findPath';
import { hitsFootprint } from '../core/ground/footprints';
import { distance, type Point, turnBetween, yawTo } from '../core/math';
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { activeHorde } from '../defence/activeHorde';
import { coastAt } from '../world/terrain/coast';
import { zoneOfSpot, zoneUnder } from '../world/terrain/zones';
import { isMooring } from './berth';
import { findSailors } from './crews';
import { drivenVehicle, isBoat } from './driven';
import { parkVehicle } from './getInOut';
import { collectSeaIncome, worthATrip } from './seaIncome';
import { type Call, planStops } from './tripPlan';
import { vehicleObjects } from './vehicleObjects';

/**
 * One trip from start to end: `planTrip` makes it, `board` waits for the crew, `sail` visits the
 * stops and comes home, and `endTrip` clears it away.
 */
interface BoatTrip {
  /** The boat, by its place in the farm's list of vehicles. */
  readonly vehicle: number;
  readonly crew: readonly FarmHelper[];
  readonly home: Readonly<Point>;
  /**
   * Shortened by one at each stop reached; once it is empty the boat heads for `home`.
   */
  readonly stops: Point[];
  stage: 'board' | 'go' | 'back';
  /** Seconds for which it has waited for its crew. */
  time: number;
  /** To the next stop, around all that lies in the water. */
  way: Point[] | null;
}

/**
 * Seconds before the first trip, and after each one that ended or couldn't be planned.
 */
const pauses = { first: 20, between: 15 };
const crewSize = 2;
const longestWait = 25;
/** The crew come to the sand beside the boat. */
const boarding = { aside: 0.6, ashore: 1.5, reach: 1.4 };
const speed = 2.4;
const turnSpeed = 4;
const arrival = 0.3;
const seat = { x: 0.3, z: 0.25, y: 0.25 };
/** Round islands are land so far from their middle. */
const islandRadius = 5.2;

/**
 * There is at most one trip at a time, and while it lasts the timer stands still.
 */
let boatTrip: BoatTrip | null = null;
let boatTripTimer = pauses.first;

/**
 * During boarding the answer is still false, as the boat hasn't left its berth.
 */
export function isOnTrip(vehicle: number): boolean {
  return boatTrip?.vehicle === vehicle && boatTrip.stage !== 'board';
}

export function tickBoatTrip(dt: number): void {
  if (!boatTrip) {
    boatTripTimer -= dt;
    // The timer runs on while the farmer drives or a horde is here, so a trip that is due is
    // planned as soon as both are over.
    if (boatTripTimer > 0 || drivenVehicle !== null || activeHorde) return;
    // Set before planning, so a plan that comes to nothing is tried again after 15 seconds and not
    // in every tick.
    boatTripTimer = pauses.between;
    boatTrip = planTrip();
    return;
  }
  const boat = vehicleObjects[boatTrip.vehicle];
  // The trip also ends when the farmer takes this boat himself.
  if (!boat || drivenVehicle === boatTrip.vehicle) endTrip(boatTrip);
  else if (boatTrip.stage === 'board') board(boatTrip, dt);
  else sail(boatTrip, boat, dt);
}

function planTrip(): BoatTrip | null {
  // Without a boat the index is -1, which has no object, and the check below gives up.
  const vehicle = farmState.vehicles.findIndex((_, index) => isBoat(index));
  const boat = vehicleObjects[vehicle];
  const calls = waitingBuildings();
  // From an island nobody can fetch it but the farmer.
  if (!boat || calls.length === 0 || !isMooring(boat.position.x, boat.position.z)) return null;
  // Copied as numbers, since the position of the boat changes while it sails and the berth must
  // not.
  const home = { x: boat.position.x, z: boat.position.z };
  const crew = findSailors(home, crewSize);
  // Two are wanted, but one is enough to go.
  if (crew.length === 0) return null;
  crew.forEach((helper, n) => {
    clearHelperTask(helper);
    // One waits on either side of the boat, on the sand, which lies toward smaller z.
    const x = home.x + (n === 0 ? -boarding.aside : boarding.aside);
    helper.task = { type: 'boat', x, z: home.z - boarding.ashore };
  });
  return { vehicle, crew, home, stops: planStops(home, calls), stage: 'board', time: 0, way: null };
}

function waitingBuildings(): Call[] {
  return Object.entries(farmState.seaBank ?? {}).flatMap(([id, coins]) => {
    const position = buildingObjects.get(id)?.position;
    // Buildings without an object, or with too few coins to be worth a trip, are left out.
    return position && coins >= worthATrip ? [{ x: position.x, z: position.z, zone: zoneOfSpot(id) }] : [];
  });
}

function board(trip: BoatTrip, dt: number): void {
  const { crew, home } = trip;
  // The middle between the two waiting places: each lies 0.6 from it, well within the reach of
  // 1.4.
  const place = { x: home.x, z: home.z - boarding.ashore };
  trip.time += dt;
  for (const helper of crew) {
    // A helper who was given another task meanwhile is passed over and not pulled aboard.
    if (helper.task?.type !== 'boat' || distance(helper.o.position, place) >= boarding.reach) continue;
    clearHelperTask(helper);
    helper.aboard = true;
  }
  const isReady = crew.every(({ aboard }) => aboard);
  // Those already aboard are put in their seats while the boat waits up to 25 seconds for the
  // other.
  if (!isReady && trip.time <= longestWait) {
    seatCrew(trip);
    return;
  }
  // Who comes too late has other things to do.
  for (const helper of crew) if (helper.task?.type === 'boat') clearHelperTask(helper);
  // It sails with whoever made it, and with nobody aboard the trip is off.
  if (crew.some(({ aboard }) => aboard)) trip.stage = 'go';
  else endTrip(trip);
}

function sail(trip: BoatTrip, boat: Object3D, dt: number): void {
  const { stops, home } = trip;
  const goal = stops[0] ?? home;
  // Planned once for each goal and kept until its last point is reached.
  trip.way ??= planWay(boat.position, goal);
  const next = trip.way[0] ?? goal;
  const away = distance(next, boat.position);
  // On the point itself there is no direction to turn to, and the part below would divide by 0.
  if (away > 0.01) {
    // The boat is turned half a circle from its course; `seatCrew` takes that off again so the
    // crew look ahead.
    const turn = turnBetween(boat.rotation.y, yawTo(boat.position, next) + Math.PI);
    boat.rotation.y += turn * Math.min(1, turnSpeed * dt);
    // At 0.1 seconds a tick covers 0.24; with 1.2 to go that is a part of 0.2. The limit of 1
    // keeps it from overshooting.
    const part = Math.min(1, (speed * dt) / away);
    boat.position.x += (next.x - boat.position.x) * part;
    boat.position.z += (next.z - boat.position.z) * part;
  }
  // After the move, or the crew would trail a tick behind the boat.
  seatCrew(trip);
  if (distance(next, boat.position) >= arrival) return;
  trip.way.shift();
  if (trip.way.length > 0) return;
  // Makes the next tick plan a way to the following goal.
  trip.way = null;
  // Home again: ends before any income is collected.
  if (trip.stage === 'back') {
    endTrip(trip);
    return;
  }
  collectSeaIncome(boat.position);
  stops.shift();
  if (stops.length === 0) trip.stage = 'back';
}

function planWay({ x, z }: Readonly<Point>, goal: Readonly<Point>): Point[] {
  const way = findPath(x, z, goal.x, goal.z, isWater, { orNear: true });
  // Never empty: without a path the goal itself is the only point, and the boat heads straight for
  // it.
  return way && way.length > 0 ? way : [{ x: goal.x, z: goal.z }];
}

/** It also crosses water that nobody has bought. */
function isWater(x: number, z: number): boolean {
  if (z < coastAt(x) + 0.5 || hitsFootprint(x, z, 0.6)) return false;
  const zone = zoneUnder(x, z);
  // Open sea counts as water, and so does an island zone with `coastExt`.
  if (!zone?.island || zone.coastExt) return true;
  // An island with `rect` is land throughout; a round one only up to 5.2 from its middle.
  return !zone.rect && distance(zone, { x, z }) > islandRadius;
}

function seatCrew({ vehicle, crew }: BoatTrip): void {
  const boat = vehicleObjects[vehicle];
  if (!boat) return;
  const { position, rotation } = boat;
  const yaw = rotation.y - Math.PI;
  crew.forEach((helper, n) => {
    if (!helper.aboard) return;
    const side = n === 0 ? 1 : -1;
    helper.o.position.set(position.x + side * seat.x, seat.y + position.y, position.z - side * seat.z);
    helper.o.rotation.y = yaw;
    helper.setMoving(false);
  });
}

/** Everybody gets off at the berth, and the boat stays where it is. */
function endTrip({ vehicle, crew, home }: BoatTrip): void {
  for (const helper of crew) {
    // Also frees those still walking to the boat; only those aboard are set down on the sand.
    if (helper.task?.type === 'boat') clearHelperTask(helper);
    if (!helper.aboard) continue;
    helper.aboard = false;
    helper.o.visible = true;
    helper.o.position.set(home.x - 0.8, 0, home.z - boarding.ashore);
  }
  // Cleared before parking, so `isOnTrip` no longer counts the boat as under way, and the farm is
  // saved after both.
  boatTrip = null;
  boatTripTimer = pauses.between;
  parkVehicle(vehicle);
  saveFarm();
}
