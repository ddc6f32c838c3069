// The soft shade under all that stands on the farm, in the modes that draw no shadows. Each square of the ground keeps a
// small picture of what the sun doesn't reach there. It is painted once, by the graphics card, and again when something
// on the square has changed: so a frame costs one flat sheet that darkens the ground.
import {
  InstancedMesh,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  PlaneGeometry,
  SkinnedMesh,
  Sphere,
  type WebGLRenderTarget,
} from 'three';
import { helpers } from '../../core/crew/helpers';
import { isInView } from '../../core/culling';
import { distance } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { farmCamera, farmRenderer, farmScene } from '../../core/stage';
import { rollingThings } from '../../vehicles/rolling';
import { addShadeLayer } from './lightLayers';
import { flatHeight, makeShadePainter, placeInPicture, type ShadePainter, side, squaresAcross } from './shadePainter';

const reach = side * squaresAcross;
/** Farther than any square that is kept. */
const farthest = 2 * reach;
/** The farm is searched for changes a few of its things a frame, and then left alone for so many seconds. */
const rootsPerFrame = 40;
const searchPause = 0.2;
/**
 * What comes or goes is seen at once. But crops grow all the time, and small goods travel: so many seconds pass between two
 * squares that are painted anew for their sake.
 */
const growthPause = 0.3;
const smallRadius = 0.5;
/** In milliseconds: what is around the farmer at the start may take that long. */
const firstPatience = 10;

/** Which things are on a square, and how they stand there, each told by a number; and both as they were painted. */
interface Square {
  column: number;
  row: number;
  things: number;
  stance: number;
  paintedThings: number;
  paintedStance: number;
}

/** Those around the camera: each has its place in the picture, which it takes over from one that is left behind. */
const squares: Square[] = Array.from({ length: squaresAcross ** 2 }, () => ({
  column: Number.NaN,
  row: Number.NaN,
  things: 0,
  stance: 0,
  paintedThings: Number.NaN,
  paintedStance: Number.NaN,
}));

/** All meshes at rest that throw shadows, as of the last whole search. */
let casters: Mesh[] = [];
/** The search that goes on: what is left of the farm, what it has found, and both numbers by square. */
let roots: Object3D[] = [];
let found: Mesh[] = [];
const thingSums = new Map<number, number>();
const stanceSums = new Map<number, number>();
let pause = 0;
let untilGrowth = 0;

const known = new WeakSet<Mesh>();
const ball = new Sphere();
/** Each square gets its turn, however often others change. */
let turn = 0;
let painter: ShadePainter | undefined;
let sheet: Mesh | undefined;

/** `patience`: for how many milliseconds it may go on painting what has changed. */
export function tickGroundShade(dt: number, patience = 1): void {
  const isShown = !farmRenderer.shadowMap.enabled;
  if (sheet) sheet.visible = isShown;
  if (!isShown) return;
  painter ??= startPainting();
  sheet ??= makeSheet(painter.picture);
  const { x, y, z } = farmCamera.position;
  // About where the camera looks.
  sheet.position.set(x, flatHeight, z - y);
  pause -= dt;
  untilGrowth -= dt;
  const isFirst = casters.length === 0;
  if (pause <= 0) search(isFirst ? Number.POSITIVE_INFINITY : rootsPerFrame);
  const end = performance.now() + (isFirst ? Math.max(patience, firstPatience) : patience);
  let square = nextChanged();
  // Something may have gone since it was found.
  if (square) casters = casters.filter(isThere);
  while (square) {
    if (!hasOtherThings(square)) untilGrowth = growthPause;
    square.paintedThings = square.things;
    square.paintedStance = square.stance;
    painter.paint(square.column, square.row, casters);
    square = performance.now() < end ? nextChanged() : undefined;
  }
}

function startPainting(): ShadePainter {
  // The graphics card may forget all pictures, for instance while a phone sleeps.
  farmRenderer.domElement.addEventListener('webglcontextrestored', () => {
    for (const square of squares) square.paintedThings = Number.NaN;
  });
  return makeShadePainter();
}

function isThere(thing: Object3D): boolean {
  let top = thing;
  while (top.parent) top = top.parent;
  return top === farmScene;
}

function search(count: number): void {
  if (roots.length === 0) {
    const movers = new Set<Object3D>([farmPlayer.o, ...helpers.map(({ o }) => o), ...rollingThings]);
    roots = farmScene.children.filter(root => !movers.has(root));
    found = [];
    thingSums.clear();
    stanceSums.clear();
  }
  for (let n = 0; n < count; n++) {
    const root = roots.pop();
    if (!root) break;
    if (root.parent) collect(root);
  }
  if (roots.length > 0) return;
  pause = searchPause;
  casters = found;
  noteSquares();
}

function collect(object: Object3D): void {
  // People move, and what is drawn at many places at once is small.
  if (object instanceof SkinnedMesh || object instanceof InstancedMesh) return;
  if (object instanceof Mesh && object.castShadow && object.material instanceof MeshStandardMaterial) {
    // What is out of sight has never been put in its place by a frame.
    if (!known.has(object)) object.updateWorldMatrix(true, false);
    known.add(object);
    if (!object.material.transparent) addCaster(object);
  }
  for (const child of object.children) collect(child);
}

function addCaster(mesh: Mesh): void {
  found.push(mesh);
  const { id, geometry, matrixWorld } = mesh;
  if (!geometry.boundingSphere) geometry.computeBoundingSphere();
  if (!geometry.boundingSphere) return;
  const { center, radius } = ball.copy(geometry.boundingSphere).applyMatrix4(matrixWorld);
  const { elements } = matrixWorld;
  const [size = 0, x = 0, y = 0, z = 0] = [elements[5], elements[12], elements[13], elements[14]];
  const stance = id + 0.37 * geometry.id + 1.7 * x + 2.3 * y + 3.1 * z + size;
  // Its shadow falls toward +x and −z.
  const [lastColumn, lastRow] = [squareOf(center.x + 2 * radius), squareOf(center.z + radius)];
  for (let column = squareOf(center.x - radius); column <= lastColumn; column++) {
    for (let row = squareOf(center.z - 2 * radius); row <= lastRow; row++) {
      const key = squareKey(column, row);
      if (radius > smallRadius) thingSums.set(key, (thingSums.get(key) ?? 0) + id);
      stanceSums.set(key, (stanceSums.get(key) ?? 0) + stance);
    }
  }
}

/** Which squares are near, and what stands on them. */
function noteSquares(): void {
  const { x, y, z } = farmCamera.position;
  const half = squaresAcross / 2;
  const [west, north] = [Math.round(x / side) - half, Math.round((z - y) / side) - half];
  for (let column = west; column < west + squaresAcross; column++) {
    for (let row = north; row < north + squaresAcross; row++) {
      const square = squares[placeInPicture(column) + placeInPicture(row) * squaresAcross];
      if (!square) continue;
      if (square.column !== column || square.row !== row) square.paintedThings = Number.NaN;
      square.column = column;
      square.row = row;
      const key = squareKey(column, row);
      square.things = thingSums.get(key) ?? 0;
      square.stance = stanceSums.get(key) ?? 0;
    }
  }
}

function squareOf(place: number): number {
  return Math.floor(place / side);
}

function squareKey(column: number, row: number): number {
  return column * 4096 + row;
}

/** Something came or went since it was painted, or it never was. */
function hasOtherThings({ things, paintedThings }: Square): boolean {
  return things !== paintedThings;
}

/** A square in sight that looks otherwise than it was painted: the nearest with other things, or whose turn it is. */
function nextChanged(): Square | undefined {
  let next: Square | undefined;
  let nearest = Number.POSITIVE_INFINITY;
  for (let n = 0; n < squares.length; n++) {
    const square = squares[(turn + n) % squares.length];
    if (!square) continue;
    const isOther = hasOtherThings(square);
    if (!isOther && (untilGrowth > 0 || square.paintedStance === square.stance)) continue;
    const [x, z] = [(square.column + 0.5) * side, (square.row + 0.5) * side];
    const away = isOther ? distance(farmPlayer.o.position, { x, z }) : farthest + n;
    if (away >= nearest || !isInView(x, 0, z, side)) continue;
    nearest = away;
    next = square;
  }
  if (next) turn = squares.indexOf(next) + 1;
  return next;
}

/** Lies over the ground and all that is flat on it, and darkens them. */
function makeSheet({ texture }: WebGLRenderTarget): Mesh {
  const geometry = new PlaneGeometry(reach, reach).rotateX(-Math.PI / 2);
  return addShadeLayer(geometry, {
    uniforms: { picture: { value: texture } },
    vertexShader: `
      varying vec2 place;
      void main() {
        vec4 world = modelMatrix * vec4(position, 1.0);
        // What the eye sees through the sheet lies a bit farther.
        vec3 way = world.xyz - cameraPosition;
        place = (cameraPosition.xz - way.xz * cameraPosition.y / way.y) / ${reach.toFixed(1)};
        gl_Position = projectionMatrix * viewMatrix * world;
      }`,
    inputs: 'uniform sampler2D picture; varying vec2 place;',
    amount: 'texture2D(picture, place).r',
  });
}
