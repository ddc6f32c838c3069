// The shapes of rocks, pillars, corals and boulders. Each seed has its own.
import { type BufferGeometry, IcosahedronGeometry, Vector3 } from 'three';
import { mulberry32, type RandomSource } from '../../base/chance';
import { type PaletteCell, PaletteMeshBuilder } from './paletteMeshBuilder';

type Colors = readonly [most: PaletteCell, some: PaletteCell];

const third = (2 * Math.PI) / 3;
/** Part of a lump's faces in its first colour. */
const mostFaces = 0.75;

/** The corners of the ball that lumps are made of, three for each face. */
let ball: readonly Vector3[] | undefined;

/**
 * `wall` and every type but the three named above it end as a boulder, with a radius of 6 to 8 and
 * its centre three units up. The same type and seed give the same shape, because all chance comes
 * from one stream; an added or moved `draw()` changes whatever is drawn after it.
 */
export function buildPropGeometry(type: string, seed: number): BufferGeometry {
  const draw = mulberry32(seed * 13 + 5);
  const builder = new PaletteMeshBuilder();
  if (type === 'rock') addRock(builder, draw);
  else if (type === 'pillar') addPillar(builder, draw);
  else if (type === 'coral') addCoral(builder, draw);
  else addRockLump(builder, draw, new Vector3(0, 3, 0), 6 + 2 * draw(), 1.3 + 0.6 * draw(), ['mid', 'deep']);
  return builder.geometry();
}

function addRock(builder: PaletteMeshBuilder, draw: RandomSource): void {
  const radius = 1 + 0.6 * draw();
  // With a radius of 1 and a squash of 0.6 the undented ball reaches from −0.25 to 0.95, so the
  // rock's foot lies below zero.
  addRockLump(builder, draw, new Vector3(0, 0.35 * radius, 0), radius, 0.6 + 0.5 * draw(), ['rock', 'rockDark']);
}

function addPillar(builder: PaletteMeshBuilder, draw: RandomSource): void {
  const radius = 1.6 + 0.8 * draw();
  // Height of one of the three stacked parts. For a part of 3 the lowest lump is centred at 1.5
  // and, before its dents, reaches up to 3.75; the next begins near 2.66, so the two overlap.
  const part = (7 + 7 * draw()) / 3;
  for (let k = 0; k < 3; k++) {
    const center = new Vector3(0.8 * (draw() - 0.5), (k + 0.5) * part, 0.8 * (draw() - 0.5));
    const colors: Colors = k < 2 ? ['deep', 'mid'] : ['light', 'mid'];
    addRockLump(builder, draw, center, radius * (1 - 0.18 * k), (0.75 * part) / radius, colors);
  }
}

function addCoral(builder: PaletteMeshBuilder, draw: RandomSource): void {
  const length = 1.8 + 1.4 * draw();
  const direction = new Vector3(0.4 * (draw() - 0.5), 1, 0.4 * (draw() - 0.5)).normalize();
  // The foot starts a little below zero, and a depth of 2 allows two generations of twigs after
  // the stem.
  addCoralBranch(builder, draw, new Vector3(0, -0.1, 0), length, direction, 2);
}

/** A dented ball. Faces that meet share their corners, so that it stays closed. */
function addRockLump(
  builder: PaletteMeshBuilder,
  draw: RandomSource,
  center: Vector3,
  radius: number,
  squash: number,
  [most, some]: Colors,
): void {
  const dented = new Map<string, Vector3>();
  const corners = ballCorners().map(corner => {
    // Each face brings its own copy of a corner. Rounding to thousandths gives the copies one key,
    // so a corner is dented once, with one draw, and no crack opens between faces.
    const key = corner
      .toArray()
      .map(value => Math.round(1000 * value))
      .join();
    const known = dented.get(key);
    if (known) return known;
    // Cloned because all lumps share the ball. The dent leaves 0.75 to 1.25 of the radius; the
    // squash comes before the centre is added, or it would shift the lump's height too.
    const moved = corner
      .clone()
      .multiplyScalar(radius * (0.75 + 0.5 * draw()))
      .multiply(new Vector3(1, squash, 1))
      .add(center);
    dented.set(key, moved);
    return moved;
  });
  for (let i = 0; i < corners.length; i += 3) {
    const [a, b, c] = corners.slice(i, i + 3);
    if (a && b && c) builder.tri(a, b, c, draw() < mostFaces ? most : some);
  }
}

function ballCorners(): readonly Vector3[] {
  if (ball) return ball;
  const places = new IcosahedronGeometry(1, 1).getAttribute('position');
  ball = Array.from({ length: places.count }, (_, i) => new Vector3().fromBufferAttribute(places, i));
  return ball;
}

/** A twig with three sides, and out of its tip one to three smaller ones. */
function addCoralBranch(
  builder: PaletteMeshBuilder,
  draw: RandomSource,
  base: Vector3,
  length: number,
  direction: Vector3,
  depth: number,
): void {
  const tip = base.clone().addScaledVector(direction, length);
  const radius = 0.12 * length * 0.35 + 0.04;
  const side = direction
    .clone()
    .cross(new Vector3(0, 0, 1))
    .normalize();
  // A twig along z has a zero cross product with z, which stays zero when normalized; x then
  // serves as the side.
  if (side.lengthSq() === 0) side.set(1, 0, 0);
  const other = direction.clone().cross(side).normalize();
  const ring = (center: Vector3, wide: number, k: number): Vector3 =>
    center
      .clone()
      .addScaledVector(side, wide * Math.cos(k * third))
      .addScaledVector(other, wide * Math.sin(k * third));
  // Corner 3 falls onto corner 0 again, which closes the ring.
  for (let k = 0; k < 3; k++) {
    const [low, next] = [ring(base, radius, k), ring(base, radius, k + 1)];
    const [high, last] = [ring(tip, 0.55 * radius, k), ring(tip, 0.55 * radius, k + 1)];
    builder.tri(low, next, high, 'coral');
    builder.tri(high, next, last, 'coralDark');
  }
  if (depth === 0) return;
  // Draws below about 0.45 give one twig, those from about 0.91 on give three, the rest two.
  const children = 1 + Math.floor(2.2 * draw());
  for (let i = 0; i < children; i++) {
    const aside = new Vector3(draw() - 0.5, 0.3 * draw(), draw() - 0.5);
    const way = direction.clone().addScaledVector(aside, 1.4).normalize();
    addCoralBranch(builder, draw, tip, length * (0.55 + 0.2 * draw()), way, depth - 1);
  }
}
