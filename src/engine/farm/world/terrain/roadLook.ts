// What roads look like: trodden earth with wheel tracks, worn into the grass, or paved with kerbs and a middle line.
import { Mesh } from 'three';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { groundMaterial } from './ground';
import { heights } from './heights';
import { type BandCorner, blot, Painting, speckle } from './painting';
import type { Rect } from './zone';

export interface Road extends Rect {
  readonly ground: 'land' | 'sand' | 'snow';
  readonly isPaved: boolean;
  /** Trodden by feet alone. */
  readonly isPath?: boolean;
}

interface Earth {
  readonly surface: string;
  /** Worn into the ground beside it. */
  readonly verge: string;
  readonly track: string;
  readonly dust: string;
  readonly stones: readonly [side: string, top: string];
}

const earths: Readonly<Record<Road['ground'], Earth>> = {
  land: {
    surface: '#dcb47a',
    verge: '#7d6a40',
    track: '#a9744a',
    dust: '#f0d29c',
    stones: ['#8a8296', '#c4c1c8'],
  },
  sand: {
    surface: '#c9a56a',
    verge: '#a8834e',
    track: '#9a7448',
    dust: '#dcbc84',
    stones: ['#a5744e', '#fae3a6'],
  },
  snow: {
    surface: '#b4c8e6',
    verge: '#a9bede',
    track: '#8fa6d0',
    dust: '#d2e2f6',
    stones: ['#8a93c8', '#f2f8ff'],
  },
};
const pavedColours: Readonly<Record<Road['ground'], { surface: string; kerb: string }>> = {
  land: { surface: '#8d8b88', kerb: '#c9c5bd' },
  sand: { surface: '#b08a58', kerb: '#8a6a3e' },
  snow: { surface: '#a8b4bc', kerb: '#c9c5bd' },
};
const lineColour = '#eeeadf';
const kerbWidth = 0.07;
const lineWidth = 0.05;

/** How finely the edges are worn. */
const step = 0.55;
const vergeWidth = 0.42;
const trackPlace = 0.36;
const trackWidth = 0.17;

let mesh: Mesh | undefined;

/** Draws all roads at once, in place of those that were drawn before. */
export function drawRoads(roads: readonly Road[]): void {
  mesh ??= makeMesh();
  const painting = new Painting();
  // Layer by layer, or the edge of one road would show on the other where they cross.
  for (const paint of [paintVerge, paintSurface, paintTracks, paintPavement])
    for (const road of roads) paint(painting, road);
  mesh.geometry.dispose();
  mesh.geometry = painting.geometry();
}

function makeMesh(): Mesh {
  const made = new Mesh(undefined, groundMaterial);
  // After the land across the sea.
  made.renderOrder = -1;
  made.frustumCulled = false;
  made.receiveShadow = true;
  farmScene.add(made);
  return made;
}

/** A place on the road: so far along its middle line, and so far to the side. */
function placeOn({ x, z, w, d }: Rect, along: number, aside: number): Point {
  return w > d ? { x: x + along, z: z + aside } : { x: x + aside, z: z + along };
}

function halfLength({ w, d }: Rect): number {
  return Math.max(w, d) / 2;
}

function halfWidth({ w, d }: Rect): number {
  return Math.min(w, d) / 2;
}

/** Bands that follow the road: `cutAt` tells what it looks like across, from one side to the other. */
function paintAlong(
  painting: Painting,
  road: Rect,
  colour: string,
  cutAt: (along: number) => readonly (readonly [aside: number, strength: number])[],
): void {
  const half = halfLength(road);
  const steps = Math.ceil((2 * half) / step);
  const cuts: BandCorner[][] = [];
  // Beyond its ends the road runs out.
  for (let n = -1; n <= steps + 1; n++) {
    const along = half * ((2 * n) / steps - 1);
    const rest = n < 0 || n > steps ? 0 : 1;
    cuts.push(cutAt(along).map(([aside, strength]) => ({ ...placeOn(road, along, aside), strength: strength * rest })));
  }
  painting.band(road.w > road.d ? cuts : cuts.map(cut => cut.reverse()), colour, heights.road);
}

/** How far the road reaches to both sides there. */
function edgesAt(road: Rect, along: number): readonly [left: number, right: number] {
  const half = halfWidth(road);
  return [half + wear(road, along, -1), half + wear(road, along, 1)];
}

/** How far the edge of a road is off its line there. */
function wear(road: Rect, along: number, side: number): number {
  const { x, z } = placeOn(road, along, side);
  return 0.16 * (speckle(x, z) - 0.5) + 0.06 * Math.sin(1.1 * (x + z) + 2 * side);
}

function paintVerge(painting: Painting, road: Road): void {
  if (road.isPaved) return;
  const { verge } = earths[road.ground];
  paintAlong(painting, road, verge, along => {
    const [left, right] = edgesAt(road, along);
    return [
      [-left - vergeWidth, 0],
      [-left, 0.55],
      [right, 0.55],
      [right + vergeWidth, 0],
    ];
  });
}

function paintSurface(painting: Painting, road: Road): void {
  if (road.isPaved) return;
  const { surface } = earths[road.ground];
  paintAlong(painting, road, surface, along => {
    const [left, right] = edgesAt(road, along);
    return [
      [-left, 1],
      [right, 1],
    ];
  });
}

function paintTracks(painting: Painting, road: Road): void {
  if (road.isPaved || road.isPath) return;
  const { track, dust, stones } = earths[road.ground];
  for (const side of [-1, 1]) {
    paintAlong(painting, road, track, along => {
      const place = side * trackPlace + 0.05 * Math.sin(0.9 * along + side);
      const strength = 0.2 + 0.12 * Math.sin(0.7 * along + 3 * side);
      return [
        [place - trackWidth, 0],
        [place, strength],
        [place + trackWidth, 0],
      ];
    });
  }
  const half = halfLength(road);
  for (let along = 0.6 - half; along < half - 0.4; along += 0.9) {
    const middle = placeOn(road, along, 0);
    const chance = speckle(middle.x, middle.z);
    if (chance < 0.35) painting.shade(placeOn(road, along, chance - 0.2), 0.5, 0.3, dust, 0.5, heights.road);
    if (chance < 0.72) continue;
    const side = chance < 0.86 ? -1 : 1;
    const size = 0.06 + 0.07 * speckle(middle.z, middle.x);
    addStone(painting, placeOn(road, along, side * (halfWidth(road) - 0.02)), size, stones);
  }
}

/** A flat stone in the edge: its side toward the viewer lies in the shade. */
function addStone(painting: Painting, { x, z }: Point, size: number, [side, top]: Earth['stones']): void {
  let turn = 0;
  const draw = (): number => speckle(x + ++turn, z);
  painting.polygon(blot({ x, z: z + 0.05 }, size, draw), side, heights.road);
  painting.polygon(blot({ x, z }, size * 0.92, draw), top, heights.road);
}

function paintPavement(painting: Painting, road: Road): void {
  if (!road.isPaved) return;
  const { surface, kerb } = pavedColours[road.ground];
  const [length, width] = [halfLength(road), halfWidth(road)];
  const strip = (reach: number, side: number, colour: string): void => {
    const [a, b] = [placeOn(road, -reach, -side), placeOn(road, reach, side)];
    painting.rectangle(a.x, a.z, b.x, b.z, colour, heights.road);
  };
  strip(length, width + kerbWidth, kerb);
  strip(length, width, surface);
  strip(length - 0.2, lineWidth / 2, lineColour);
}
