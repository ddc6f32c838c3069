// Turns the triangles of a figure into pixels: each shows what covers most of it, in one of three tones by how it is lit.

import { type Canvas, layer } from '../canvas';
import { type Corners, Raster, weightsAt } from '../models/kit/raster';
import { add, cross, dot, subtract, unit, type Vec3 } from '../models/kit/shape';
import type { Corner, Triangle } from '../models/kit/solid';
import { type Color, outlineColor } from '../palette';
import { toneOf } from './tones';

/** How many samples a pixel has each way, and how many of them must be covered for it to be drawn. */
const fineness = 4;
const enough = 7;
/** Plum parts are small: eyes, noses, claws. They win a pixel sooner. */
const plumWeight = 1.9;
const sun = unit([-0.55, 0.72, 0.5]);
const lightAbove = 0.74;
const darkBelow = 0.06;
/** A part that lies this much farther back than its neighbour has a dark edge there, in units. */
const edgeDepth = 0.09;

export interface Flesh extends Triangle {
  /** Corners with the same number share their normal: forms look round. */
  knots: readonly [number, number, number];
  /** The same number for the same colour on the same joint. */
  kind: number;
}

export function knotted(triangles: readonly Triangle[]): Flesh[] {
  const numbers = new Map<string, number>();
  const numberOf = (key: string): number => {
    const number = numbers.get(key) ?? numbers.size;
    numbers.set(key, number);
    return number;
  };
  const knot = ({ at, joint }: Corner): number => numberOf(`${joint} ${at.map(part => part.toFixed(3)).join()}`);
  return triangles.map(triangle => {
    const [a, b, c] = triangle.corners;
    return { ...triangle, knots: [knot(a), knot(b), knot(c)], kind: numberOf(`${a.joint} ${a.color}`) };
  });
}

/** From a place on the figure to one in the picture: x and y in pixels, z towards the viewer. */
export type Move = (at: Vec3) => Vec3;

export interface Picture {
  canvas: Canvas;
  /** The lowest row that the figure stands on. */
  lowest: number;
  /** How near is what one sees at a place. */
  nearnessAt: (x: number, y: number) => number;
}

/** `size` is the side of the square that is drawn, `scale` how many pixels a unit has. */
export function draw(flesh: readonly Flesh[], size: number, scale: number, loose: ReadonlySet<string>): Picture {
  const raster = new Raster(size * fineness, size * fineness);
  const lights = knotLights(flesh);
  const fine = ({ at: [x, y, z] }: Corner): Vec3 => [x * fineness, y * fineness, z];
  const places = flesh.map(({ corners: [a, b, c] }, i): Corners => {
    const corners: Corners = [fine(a), fine(b), fine(c)];
    // What shows its back is not drawn; y runs down.
    if (areaOf(corners) < 0) raster.draw(corners, i);
    return corners;
  });
  const lightAt = (owner: number, x: number, y: number): number => {
    const [triangle, corners] = [flesh[owner], places[owner]];
    if (!triangle || !corners) return 0;
    const [a, b, c] = triangle.knots;
    return dot(weightsAt(corners, x, y), [lights[a] ?? 0, lights[b] ?? 0, lights[c] ?? 0]);
  };
  const cells = Array.from({ length: size * size }, (_, i) =>
    cellAt(raster, flesh, lightAt, i % size, Math.floor(i / size)),
  );
  let lowest = 0;
  const canvas = layer(size, size, picture => {
    picture.fill((x, y) => {
      const cell = cells[y * size + x];
      if (!cell) return null;
      if (!loose.has(cell.joint)) lowest = Math.max(lowest, y);
      if (cell.color === outlineColor) return outlineColor;
      const before = [-size, -1, 1, size]
        .map(step => cells[y * size + x + step])
        .filter(other => other && other.joint !== cell.joint && other.depth - cell.depth > edgeDepth * scale);
      // What is held stands out with a whole outline, an arm before the trunk with a darker edge.
      if (!loose.has(cell.joint) && before.some(other => other && loose.has(other.joint))) return outlineColor;
      if (before.length > 0) return toneOf(cell.color, -2);
      const light = cell.light / cell.count;
      return toneOf(cell.color, light > lightAbove ? 1 : light < darkBelow ? -1 : 0);
    });
  });
  const nearnessAt = (x: number, y: number): number =>
    raster.nearness[Math.floor(y * fineness) * raster.width + Math.floor(x * fineness)] ?? 0;
  return { canvas, lowest, nearnessAt };
}

/** How bright each knot is. In the figure's world y is up, and all ways are measured in pixels. */
function knotLights(flesh: readonly Flesh[]): readonly number[] {
  const normals: Vec3[] = [];
  for (const { corners, knots } of flesh) {
    const [a, b, c] = corners;
    const [x, y, z] = cross(subtract(b.at, a.at), subtract(c.at, a.at));
    for (const knot of knots) normals[knot] = add(normals[knot] ?? [0, 0, 0], [-x, y, -z]);
  }
  return normals.map(normal => dot(unit(normal), sun));
}

function areaOf([[px, py], [qx, qy], [rx, ry]]: Corners): number {
  return (qx - px) * (ry - py) - (qy - py) * (rx - px);
}

interface Cell {
  kind: number;
  color: Color;
  joint: string;
  depth: number;
  /** How many samples show it, and their light together. */
  count: number;
  light: number;
}

/** What most of a pixel shows; nothing if it is hardly covered. */
function cellAt(
  { owners, nearness, width }: Raster,
  flesh: readonly Flesh[],
  lightAt: (owner: number, x: number, y: number) => number,
  x: number,
  y: number,
): Cell | undefined {
  const samples: number[] = [];
  for (let row = y * fineness; row < (y + 1) * fineness; row++) {
    for (let column = x * fineness; column < (x + 1) * fineness; column++) {
      if ((owners[row * width + column] ?? -1) >= 0) samples.push(row * width + column);
    }
  }
  if (samples.length < enough) return undefined;
  const found: Cell[] = [];
  for (const sample of samples) {
    const owner = owners[sample] ?? 0;
    const { kind, corners } = flesh[owner] as Flesh;
    let cell = found.find(known => known.kind === kind);
    if (!cell) {
      const { color, joint = '' } = corners[0];
      cell = { kind, color, joint, depth: nearness[sample] ?? 0, count: 0, light: 0 };
      found.push(cell);
    }
    cell.count++;
    cell.light += lightAt(owner, (sample % width) + 0.5, Math.floor(sample / width) + 0.5);
  }
  const weight = ({ color, count }: Cell): number => count * (color === outlineColor ? plumWeight : 1);
  return found.reduce((best, cell) => (weight(cell) > weight(best) ? cell : best));
}
