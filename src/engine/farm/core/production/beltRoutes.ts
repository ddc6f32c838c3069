// The strips on the ground along which the goods of the belts travel.
import { BufferAttribute, BufferGeometry, Mesh } from 'three';
import { getBeltMaterial } from '../../world/models/signs';
import { frameClock } from '../clock';
import { distance, type Point } from '../math';
import { farmScene } from '../stage';

export interface RouteStrip {
  readonly key: string;
  readonly mesh: Mesh;
  /** When a belt last used it, by the farm's clock. */
  t: number;
}

type Points = readonly Readonly<Point>[];

const stripWidth = 0.32;
const stripHeight = 0.075;
/** Strips cross each other: each lies a hair higher or lower than the last. */
const hair = 0.002;
const layers = 6;
const stripesPerUnit = 2.4;
const shortestStep = 0.05;
/** A corner is drawn out at most so much beyond the width of the strip. */
const longestCorner = 1.8;
const idleSeconds = 8;
const scrollSpeed = 0.9;

const routeMeshes = new Map<string, RouteStrip>();
let laid = 0;

/** The strip along these points, laid out if there is none. */
export function routeMesh(points: Points): RouteStrip {
  const key = points.map(({ x, z }) => `${x.toFixed(1)},${z.toFixed(1)}`).join('|');
  let strip = routeMeshes.get(key);
  if (!strip) {
    const mesh = new Mesh(stripShape(points), getBeltMaterial());
    mesh.position.y = stripHeight + hair * (laid++ % layers);
    mesh.receiveShadow = true;
    farmScene.add(mesh);
    strip = { key, mesh, t: 0 };
    routeMeshes.set(key, strip);
  }
  strip.t = frameClock.time;
  return strip;
}

/** Takes a strip away as soon as no goods travel on it. */
export function dropRoute(strip: RouteStrip): void {
  strip.t = Number.NEGATIVE_INFINITY;
}

/** Moves all belts on, and takes away the strips that nobody uses any more. */
export function tickRoutes(dt: number, isTravelled: (strip: RouteStrip) => boolean): void {
  if (routeMeshes.size === 0) return;
  const { map } = getBeltMaterial();
  if (map) map.offset.x = (map.offset.x - scrollSpeed * dt) % 1;
  for (const strip of routeMeshes.values()) {
    if (frameClock.time - strip.t <= idleSeconds || isTravelled(strip)) continue;
    strip.mesh.removeFromParent();
    strip.mesh.geometry.dispose();
    routeMeshes.delete(strip.key);
  }
}

/** A ribbon that turns its corners without a gap or an overlap. */
function stripShape(points: Points): BufferGeometry {
  const course = points.filter((point, i) => {
    const before = points[i - 1];
    return !before || distance(before, point) >= shortestStep;
  });
  const repeats = stripesPerUnit / (getBeltMaterial().map?.repeat.x ?? 1);
  const positions: number[] = [];
  const uvs: number[] = [];
  const index: number[] = [];
  let length = 0;
  course.forEach((point, i) => {
    const before = course[i - 1];
    length += before ? distance(before, point) : 0;
    const side = sideAt(before, point, course[i + 1]);
    positions.push(point.x + side.x, 0, point.z + side.z, point.x - side.x, 0, point.z - side.z);
    uvs.push(length * repeats, 0, length * repeats, 1);
    const corner = 2 * i;
    if (before) index.push(corner - 2, corner, corner - 1, corner - 1, corner, corner + 1);
  });
  const shape = new BufferGeometry();
  shape.setAttribute('position', new BufferAttribute(Float32Array.from(positions), 3));
  shape.setAttribute('uv', new BufferAttribute(Float32Array.from(uvs), 2));
  shape.setIndex(index);
  shape.computeVertexNormals();
  return shape;
}

/** From the middle of the strip to its right edge, at a point between two others. */
function sideAt(before: Readonly<Point> | undefined, point: Readonly<Point>, after?: Readonly<Point>): Point {
  const arriving = before ? directionTo(before, point) : undefined;
  const leaving = after ? directionTo(point, after) : arriving;
  const out = leaving ?? { x: 1, z: 0 };
  const into = arriving ?? out;
  const sum = { x: into.x + out.x, z: into.z + out.z };
  const size = Math.hypot(sum.x, sum.z);
  const ahead = size > 0.01 ? { x: sum.x / size, z: sum.z / size } : out;
  const stretch = Math.min(longestCorner, 1 / Math.max(0.01, ahead.x * out.x + ahead.z * out.z));
  const reach = (stripWidth / 2) * stretch;
  return { x: -ahead.z * reach, z: ahead.x * reach };
}

function directionTo(from: Readonly<Point>, to: Readonly<Point>): Point {
  const length = distance(from, to) || 1;
  return { x: (to.x - from.x) / length, z: (to.z - from.z) / length };
}
