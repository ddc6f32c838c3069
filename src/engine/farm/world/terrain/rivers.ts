// The rivers, each crossing its zone from west to east.
import { BufferAttribute, BufferGeometry, Group, Mesh } from 'three';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { addBox, paintedMaterial } from '../models/boxes';
import { hasPackModel, modelInstance } from '../models/packs';
import { heights } from './heights';
import { Painting } from './painting';
import { riverMaterial } from './sea';
import type { Zone } from './zone';
import { cellHash, hasRiver } from './zoneRules';
import { coastRow, coldRow, zoneUnder } from './zones';

const bankWidth = 0.16;
const bankColour = '#cdbb8a';
const longestStep = 0.35;
const capCorners = 9;
/** Sources and ends stay so far inside their zone: on its side stands the pad that the neighbour is bought at. */
const endDistance = 2.2;

/**
 * The bridge that carries the road from north to south: halves of its width, and how far it reaches over each bank. Around its
 * rails there is so much room that no step of a way leads over them.
 */
const bridge = { wheels: 1.3, rails: 1.35, planks: 1.05, feet: 0.8, bank: 0.55 };
/** Up to the knees. */
const wadingDepth = 0.3;
/** Swimmers begin to dive so far before a bridge. */
const diveWay = 0.9;

/** Where a river's water begins and ends, and whether it has its source or its end there. */
export interface Course {
  readonly from: number;
  readonly to: number;
  readonly startsHere: boolean;
  readonly endsHere: boolean;
  readonly halfWidth: number;
}

export function buildRiver(zone: Zone): void {
  if (!zone.river || zone.riverObj) return;
  const river = new Group();
  const course = riverCourse(zone);
  river.add(new Mesh(waterShape(zone, course), riverMaterial), makeBanks(zone, course));
  if (zone.i === 0) addBridge(zone, course, river);
  if (course.startsHere && hasPackModel('nk', 'cliff_waterfall_rock')) {
    const fall = modelInstance('nk', 'cliff_waterfall_rock', 1.9);
    const x = course.from - 0.75;
    fall.position.set(x, 0, riverLineZ(zone, x));
    fall.rotation.y = Math.PI / 2;
    river.add(fall);
  }
  addPondPlants(zone, course, river);
  bakeStatic(river);
  farmScene.add(river);
  zone.riverObj = river;
}

/** The z of the river's middle. */
export function riverLineZ(zone: Readonly<Zone>, x: number): number {
  return zone.z + (zone.big ? 0.3 : 1) * (0.5 * Math.sin(0.45 * x) + 0.25 * Math.sin(0.17 * x + 1));
}

/** Whether the point is in a river's water, or so near to it that nothing shall stand or drive there. */
export function inRiverBand(x: number, z: number): boolean {
  const zone = zoneUnder(x, z);
  if (!zone?.river || (zone.i === 0 && Math.abs(x) < bridge.wheels)) return false;
  return isInWater(zone, x, z, 0.45);
}

/** Whether somebody on foot would stand in a river there, or on the rails of its bridge. */
export function isInRiver(x: number, z: number): boolean {
  const zone = zoneUnder(x, z);
  if (!zone?.river) return false;
  if (zone.i !== 0 || Math.abs(x) >= bridge.rails) return isInWater(zone, x, z, 0);
  const { halfWidth } = riverCourse(zone);
  return Math.abs(x) > bridge.feet && Math.abs(z - riverLineZ(zone, 0)) < halfWidth + bridge.bank;
}

/** How deep somebody stands in the river there: the banks slope. */
export function riverDepth(x: number, z: number): number {
  const zone = zoneUnder(x, z);
  if (!zone?.river || (zone.i === 0 && Math.abs(x) < bridge.planks) || !isInWater(zone, x, z, 0)) return 0;
  return Math.min(wadingDepth, riverCourse(zone).halfWidth - Math.abs(z - riverLineZ(zone, x)));
}

/** On which side of its zone's river a point lies. */
export function isNorthOfRiver(x: number, z: number): boolean {
  const zone = zoneUnder(x, z);
  return !!zone && z < riverLineZ(zone, x);
}

/** How far down somebody of that length has to be for the bridge above him: from 0 to 1. */
export function diveAt({ i }: Readonly<Zone>, x: number, length: number): number {
  const away = Math.abs(x) - bridge.planks - length / 2;
  return i === 0 ? Math.min(1, Math.max(0, 1 - away / diveWay)) : 0;
}

/** Whether something of that length, lying along the river, would reach the bridge. */
export function touchesBridge({ i }: Readonly<Zone>, x: number, length: number): boolean {
  return i === 0 && Math.abs(x) < bridge.planks + length / 2;
}

function isInWater(zone: Readonly<Zone>, x: number, z: number, margin: number): boolean {
  const { from, to, halfWidth } = riverCourse(zone);
  return x > from - halfWidth && x < to + halfWidth && Math.abs(z - riverLineZ(zone, x)) < halfWidth + margin;
}

/** Whoever walks asks for it at every step, and it never changes. */
const courses = new WeakMap<Readonly<Zone>, Course>();

export function riverCourse(zone: Readonly<Zone>): Course {
  let course = courses.get(zone);
  if (!course) {
    course = makeCourse(zone);
    courses.set(zone, course);
  }
  return course;
}

function makeCourse({ i, j, x, w, big }: Readonly<Zone>): Course {
  const startsHere = !hasRiver(i - 1, j, coastRow(), coldRow());
  const endsHere = !hasRiver(i + 1, j, coastRow(), coldRow());
  return {
    startsHere,
    endsHere,
    // Rivers of two zones overlap in the gap between them.
    from: x - w / 2 + (startsHere ? endDistance : -0.3),
    to: x + w / 2 - (endsHere ? endDistance : -0.3),
    halfWidth: big ? 1.2 : 0.5,
  };
}

/** The corners of one bank after the other, at this distance from the middle. */
function bankPoints(zone: Zone, { from, to }: Course, distance: number): [Point, Point][] {
  const steps = Math.ceil((to - from) / longestStep);
  return Array.from({ length: steps + 1 }, (_, n) => {
    const x = from + ((to - from) * n) / steps;
    const z = riverLineZ(zone, x);
    const slope = (riverLineZ(zone, x + 0.05) - riverLineZ(zone, x - 0.05)) / 0.1;
    const length = Math.hypot(1, slope);
    const across = { x: (-slope / length) * distance, z: distance / length };
    return [
      { x: x + across.x, z: z + across.z },
      { x: x - across.x, z: z - across.z },
    ];
  });
}

/** The round end of a river, beyond its first or last pair of corners, from one to the other. */
function capPoints([a, b]: readonly [Point, Point], outward: 1 | -1): Point[] {
  const middle = { x: (a.x + b.x) / 2, z: (a.z + b.z) / 2 };
  const arm = { x: a.x - middle.x, z: a.z - middle.z };
  return Array.from({ length: capCorners }, (_, n) => {
    const angle = (-outward * Math.PI * n) / (capCorners - 1);
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    return { x: middle.x + arm.x * cos - arm.z * sin, z: middle.z + arm.x * sin + arm.z * cos };
  });
}

function waterShape(zone: Zone, course: Course): BufferGeometry {
  const positions: number[] = [];
  const across: number[] = [];
  const index: number[] = [];
  const add = ({ x, z }: Point, part: number): number => {
    positions.push(x, heights.river, z);
    return across.push(part) - 1;
  };
  const pairs = bankPoints(zone, course, course.halfWidth);
  pairs.forEach(([a, b], n) => {
    const first = add(a, 0);
    add(b, 1);
    if (n > 0) index.push(first - 2, first, first - 1, first - 1, first, first + 1);
  });
  const addCap = (pair: [Point, Point] | undefined, outward: 1 | -1): void => {
    if (!pair) return;
    const [a, b] = pair;
    const middle = add({ x: (a.x + b.x) / 2, z: (a.z + b.z) / 2 }, 0.5);
    const rim = capPoints(pair, outward).map(point => add(point, 0));
    for (const corner of rim.slice(1)) index.push(middle, corner - 1, corner);
  };
  if (course.startsHere) addCap(pairs[0], -1);
  if (course.endsHere) addCap(pairs.at(-1), 1);

  const shape = new BufferGeometry();
  shape.setAttribute('position', new BufferAttribute(Float32Array.from(positions), 3));
  shape.setAttribute('aT', new BufferAttribute(Float32Array.from(across), 1));
  shape.setIndex(index);
  return shape;
}

/** Sand that shows on both sides of the water. */
function makeBanks(zone: Zone, course: Course): Mesh {
  const painting = new Painting();
  const pairs = bankPoints(zone, course, course.halfWidth + bankWidth);
  pairs.forEach(([a, b], n) => {
    const [c, d] = pairs[n + 1] ?? [];
    if (c && d) painting.polygon([a, b, d, c], bankColour, heights.riverBank);
  });
  const [first, last] = [pairs[0], pairs.at(-1)];
  if (course.startsHere && first) painting.polygon(capPoints(first, -1), bankColour, heights.riverBank);
  if (course.endsHere && last) painting.polygon(capPoints(last, 1), bankColour, heights.riverBank);
  return new Mesh(painting.geometry(), paintedMaterial());
}

/** Carries the road from north to south. */
function addBridge(zone: Zone, { halfWidth }: Course, river: Group): void {
  if (!hasPackModel('nk', 'bridge_wood')) {
    addBox(2, 0.12, 2.2, '#b98a5a', zone.x, 0.09, zone.z, river);
    return;
  }
  const planks = modelInstance('nk', 'bridge_wood');
  planks.scale.set(2.1, 1.3, 2 * (halfWidth + bridge.bank));
  planks.position.z = riverLineZ(zone, 0);
  river.add(planks);
}

/** Lily pads on the water and reeds along it. */
function addPondPlants(zone: Zone, { from, to, halfWidth }: Course, river: Group): void {
  const { i, j } = zone;
  const hash = (salt: number): number => cellHash(i, j, salt);
  for (let n = 0; n < 6; n++) {
    const x = from + hash(7300 + n) * (to - from);
    const pad = modelInstance('nk', hash(7340 + n) < 0.5 ? 'lily_large' : 'lily_small', 0.55);
    pad.position.set(x, heights.lilies, riverLineZ(zone, x) + (hash(7320 + n) - 0.5) * (2 * halfWidth - 0.4));
    river.add(pad);
  }
  for (let n = 0; n < 10; n++) {
    const x = from + hash(7400 + n) * (to - from);
    // Their feet are wet: behind the bank somebody may build.
    const z = riverLineZ(zone, x) + (hash(7420 + n) < 0.5 ? -1 : 1) * (halfWidth - 0.15);
    for (let k = 0; k < 3; k++) {
      addBox(0.05, 0.45 + 0.12 * k, 0.05, k === 1 ? '#7aa83a' : '#5a8a2a', x + 0.08 * k, 0.25, z + 0.04 * k, river);
    }
  }
}
