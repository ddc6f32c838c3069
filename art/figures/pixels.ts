// Draws a figure as pixel art: few tones, one light from the upper left, plum eyes and outline. Every part is moved by
// whole pixels, so that nothing flickers from frame to frame.

import { Canvas, layer } from '../canvas';
import { posed } from '../models/kit/posed';
import { blend, type Corners, Raster, weightsAt } from '../models/kit/raster';
import { add, cross, dot, scaled, subtract, unit, type Vec3 } from '../models/kit/shape';
import { type Corner, type Triangle, withCorners } from '../models/kit/solid';
import { bareTriangles } from '../models/kit/walker';
import { type Color, outlineColor } from '../palette';
import { type Eye, type Poses, type Puppet, withoutEyes } from './puppet';
import { toneOf } from './tones';

export interface View {
  /** The side of the square that is drawn, and where in it the ground lies. */
  size: number;
  ground: number;
  /** Pixels for one unit. */
  scale: number;
  /** How far the figure is turned, by degrees: 0 looks at the viewer, 90 to the right. */
  turn: number;
  /** From how far above one looks, by degrees. */
  above: number;
  eyesClosed?: boolean;
  /** Keeps the lowest foot on the ground, this many pixels above it; else the figure stays where its joints put it. */
  lift?: number;
}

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

interface Flesh extends Triangle {
  /** Corners with the same number share their normal: forms look round. */
  knots: readonly [number, number, number];
  /** The same number for the same colour on the same joint. */
  kind: number;
}

export type Photographer = (poses: Poses, view: View) => Canvas;

type Move = (at: Vec3) => Vec3;

export function photographerOf({ shape, joints, loose = new Set() }: Puppet): Photographer {
  const { shape: body, eyes } = withoutEyes(shape);
  const flesh = knotted(bareTriangles(body));
  const first = Object.keys(joints)[0] ?? '';
  return (poses, view) => {
    const moves = movesOf(joints, poses);
    const place = placer(view);
    // Joints come to lie on whole pixels, and with each all that hangs on it.
    const seen = new Map(
      Object.entries(joints).map(([name, { at }]): [string, Move] => {
        const move = moves.get(name) ?? (place => place);
        const [x, y] = place(move(at));
        const rest: Vec3 = [Math.round(x) - x, Math.round(y) - y, 0];
        return [name, corner => add(place(move(corner)), rest)];
      }),
    );
    const seenFrom = (joint: string | undefined): Move => seen.get(joint ?? first) ?? place;
    const moved = withCorners(flesh, corner => ({ ...corner, at: seenFrom(corner.joint)(corner.at) }));
    const picture = draw(moved, view, loose);
    for (const eye of eyes) drawEye(picture, eye, view, seenFrom(eye.joint));
    return grounded(picture, view);
  };
}

/** Where each joint takes what hangs on it, found by where it takes the corner of a room and the ends of its edges. */
function movesOf(joints: Puppet['joints'], poses: Poses): ReadonlyMap<string, Move> {
  const names = Object.keys(joints);
  const room = names.flatMap((joint): Triangle[] => {
    const corner = (...at: Vec3): Corner => ({ at, joint, color: outlineColor, light: at });
    const [start, x, y, z] = [corner(0, 0, 0), corner(1, 0, 0), corner(0, 1, 0), corner(0, 0, 1)];
    return [
      { corners: [start, x, y], material: undefined },
      { corners: [z, z, z], material: undefined },
    ];
  });
  const moved = posed(joints, room, poses);
  return new Map(
    names.map((name, i): [string, Move] => {
      const [start, x, y] = moved[2 * i]?.corners.map(({ at }) => at) ?? [];
      const z = moved[2 * i + 1]?.corners[0].at;
      if (!start || !x || !y || !z) return [name, at => at];
      const edges = [x, y, z].map(end => subtract(end, start)) as [Vec3, Vec3, Vec3];
      return [name, at => edges.reduce((sum, edge, axis) => add(sum, scaled(edge, at[axis] ?? 0)), start)];
    }),
  );
}

function knotted(triangles: readonly Triangle[]): Flesh[] {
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

/** From the figure's world to the picture: x and y in pixels, z towards the viewer. */
function placer({ size, ground, scale, turn, above }: View): (at: Vec3) => Vec3 {
  const look = looker(turn, above);
  return at => {
    const [x, y, z] = look(at);
    return [size / 2 + x * scale, ground - y * scale, z * scale];
  };
}

function looker(turn: number, above: number): (at: Vec3) => Vec3 {
  const [cosTurn, sinTurn] = [Math.cos((turn * Math.PI) / 180), Math.sin((turn * Math.PI) / 180)];
  const [cosUp, sinUp] = [Math.cos((above * Math.PI) / 180), Math.sin((above * Math.PI) / 180)];
  return ([x, y, z]) => {
    const near = z * cosTurn - x * sinTurn;
    return [x * cosTurn + z * sinTurn, y * cosUp - near * sinUp, y * sinUp + near * cosUp];
  };
}

interface Picture {
  canvas: Canvas;
  raster: Raster;
  /** The lowest row that the figure stands on. */
  lowest: number;
}

function draw(flesh: readonly Flesh[], { size, scale }: View, loose: ReadonlySet<string>): Picture {
  const raster = new Raster(size * fineness, size * fineness);
  const normals = normalsOf(flesh);
  const fine = ({ at: [x, y, z] }: Corner): Vec3 => [x * fineness, y * fineness, z];
  const places = flesh.map(({ corners: [a, b, c] }, i): Corners => {
    const [p, q, r] = [fine(a), fine(b), fine(c)];
    // What shows its back is not drawn; y runs down.
    if ((q[0] - p[0]) * (r[1] - p[1]) - (q[1] - p[1]) * (r[0] - p[0]) < 0) raster.draw([p, q, r], i);
    return [p, q, r];
  });
  const brightness = (owner: number, x: number, y: number): number => {
    const [triangle, corners] = [flesh[owner], places[owner]];
    if (!triangle || !corners) return 0;
    const [a, b, c] = triangle.knots;
    const normal = (knot: number): Vec3 => normals.get(knot) ?? sun;
    return dot(unit(blend(normal(a), normal(b), normal(c), weightsAt(corners, x, y))), sun);
  };
  const cells = Array.from({ length: size * size }, (_, i) => cellAt(raster, flesh, i % size, Math.floor(i / size)));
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
      const light =
        cell.samples.reduce((sum, [owner, sx, sy]) => sum + brightness(owner, sx, sy), 0) / cell.samples.length;
      return toneOf(cell.color, light > lightAbove ? 1 : light < darkBelow ? -1 : 0);
    });
  });
  return { canvas, raster, lowest };
}

interface Cell {
  color: Color;
  joint: string;
  depth: number;
  samples: [owner: number, x: number, y: number][];
}

/** What most of a pixel shows; nothing if it is hardly covered. */
function cellAt({ owners, nearness, width }: Raster, flesh: readonly Flesh[], x: number, y: number): Cell | undefined {
  const found: (Cell & { kind: number })[] = [];
  let covered = 0;
  for (let row = y * fineness; row < (y + 1) * fineness; row++) {
    for (let column = x * fineness; column < (x + 1) * fineness; column++) {
      const owner = owners[row * width + column] as number;
      if (owner < 0) continue;
      const { kind, corners } = flesh[owner] as Flesh;
      covered++;
      let cell = found.find(known => known.kind === kind);
      if (!cell) {
        const { color, joint = '' } = corners[0];
        cell = { kind, color, joint, depth: nearness[row * width + column] ?? 0, samples: [] };
        found.push(cell);
      }
      cell.samples.push([owner, column + 0.5, row + 0.5]);
    }
  }
  if (covered < enough) return undefined;
  const weight = ({ color, samples }: Cell): number => samples.length * (color === outlineColor ? plumWeight : 1);
  return found.reduce((best, cell) => (weight(cell) > weight(best) ? cell : best));
}

/** As in the figure's world: y up, all ways measured in pixels. */
function normalsOf(flesh: readonly Flesh[]): ReadonlyMap<number, Vec3> {
  const normals = new Map<number, Vec3>();
  for (const { corners, knots } of flesh) {
    const [a, b, c] = corners;
    const [x, y, z] = cross(subtract(b.at, a.at), subtract(c.at, a.at));
    const normal: Vec3 = [-x, y, -z];
    for (const knot of knots) normals.set(knot, add(normals.get(knot) ?? [0, 0, 0], normal));
  }
  return normals;
}

/** Two pixels wide or more, with its light at the upper left; closed eyes are lines. */
function drawEye({ canvas, raster }: Picture, eye: Eye, { scale, eyesClosed = false }: View, seen: Move): void {
  const [x, y, depth] = seen(eye.at);
  const hiding = raster.nearness[Math.floor(y * fineness) * raster.width + Math.floor(x * fineness)] ?? 0;
  const looks = seen(add(eye.at, eye.ahead))[2] - depth;
  if (hiding > depth + scale * 0.04 || looks < scale * 0.25) return;
  const [upX, upY] = subtract(seen(add(eye.at, [0, 1, 0])), [x, y, depth]);
  const lies = Math.abs(upX) > Math.abs(upY);
  const size = eye.size * scale;
  // An eye that looks aside is seen narrower.
  const wide = Math.max(2, Math.round(size * 0.85 * Math.min(1, 0.3 + looks / scale)));
  const high = eyesClosed ? 1 : Math.max(2, Math.round(size * 1.2));
  const [width, height] = lies ? [high, wide] : [wide, high];
  const [left, up] = [Math.round(x - width / 2), Math.round(y - height / 2)];
  canvas.over('any', () => {
    if (width > 3 && height > 3) canvas.ellipse(left + width / 2, up + height / 2, width / 2, height / 2, outlineColor);
    else canvas.rect(left, up, width, height, outlineColor);
    const [shine, inset] = width > 3 ? [Math.round(width * 0.35), 1] : [1, 0];
    if (!eyesClosed && height > 2) canvas.rect(left + inset, up + inset, shine, shine, '#ffffff');
  });
}

/** Sets the feet on the ground; what one holds does not reach into it. */
function grounded({ canvas, lowest }: Picture, { size, ground, lift }: View): Canvas {
  const whole = new Canvas(size, size);
  if (lift === undefined) whole.blit(canvas, 0, 0);
  else {
    whole.within(
      (_, y) => y < ground,
      () => whole.blit(canvas, 0, ground - 1 - lift - lowest),
    );
  }
  whole.outline();
  return whole;
}
