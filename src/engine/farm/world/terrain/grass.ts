// How grass is coloured: the farm's lawn, and the deeper rank grass of land that nobody has bought.
import { Color } from 'three';
import type { Point } from '../../core/math';
import { type ColourAt, type Painting, speckle } from './painting';
import type { Rect } from './zone';
import { cellDraws } from './zoneRules';
import { isOwnedAt } from './zones';

/** In hollows, usual, and where the sun reaches. */
type Tones = readonly [dark: Color, mid: Color, light: Color];

export const lawnColour = '#5f9f45';
/** Where nobody can tell one tuft from the other. */
export const farGrassColour = '#3f7d3a';
const lawn: Tones = [new Color('#4c8b42'), new Color(lawnColour), new Color('#80b64a')];
const rank: Tones = [new Color('#2f6a3c'), new Color(farGrassColour), new Color('#4c8e3a')];
const bladeColours = ['#417f38', '#86bf48'];

const facetSizes = { lawn: 1.6, rank: 2.1 };
/** The lawn ends not along a line but within so many units. */
const fringe = 0.8;
const areaPerClump = 9;

const other = new Color();

interface Cell extends Rect {
  readonly i: number;
  readonly j: number;
}

/** Colours a piece of the meadow as it is owned; `isBorder`: not all around it is like itself. */
export function paintGrass(painting: Painting, rect: Readonly<Rect>, isBorder: boolean): void {
  const isLawn = isOwnedAt(rect.x, rect.z);
  const tones = isLawn ? lawn : rank;
  const size = isLawn ? facetSizes.lawn : facetSizes.rank;
  paintFacets(painting, rect, size, isBorder ? borderColour : (colour, x, z) => mixTones(colour, tones, x, z));
}

/** Grass on land across the sea, where it lies higher. */
export function paintFarGrass(painting: Painting, rect: Readonly<Rect>, isLawn: boolean, y: number): void {
  const tones = isLawn ? lawn : rank;
  paintFacets(painting, rect, facetSizes.rank, (colour, x, z) => mixTones(colour, tones, x, z), y);
}

function paintFacets(painting: Painting, rect: Readonly<Rect>, size: number, colourAt: ColourAt, y = 0): void {
  painting.facets(rect, Math.round(rect.w / size), Math.round(rect.d / size), colourAt, y);
}

function borderColour(colour: Color, x: number, z: number): void {
  const part = ownedPart(x, z);
  mixTones(colour, part === 1 ? lawn : rank, x, z);
  if (part === 0 || part === 1) return;
  mixTones(other, lawn, x, z);
  colour.lerp(other, part);
}

/** How much of the ground around a place is the farm's own. */
function ownedPart(x: number, z: number): number {
  let owned = 0;
  for (const dx of [-fringe, fringe]) for (const dz of [-fringe, fringe]) if (isOwnedAt(x + dx, z + dz)) owned++;
  return owned / 4;
}

/** Large soft patches, the same in every place for ever. */
function mixTones(colour: Color, [dark, mid, light]: Tones, x: number, z: number): void {
  const height = Math.max(-1, Math.min(1, swell(x, z) + 0.4 * (speckle(x, z) - 0.5)));
  colour.copy(mid).lerp(height < 0 ? dark : light, Math.abs(height));
}

/** About −1 to 1, as hollows and mounds follow each other. */
function swell(x: number, z: number): number {
  const broad = Math.sin(0.37 * x + 1.9 * Math.sin(0.21 * z)) * Math.sin(0.43 * z + 1.6 * Math.sin(0.29 * x + 2));
  return 0.75 * broad + 0.2 * Math.sin(1.3 * x + 0.9 * z);
}

/** A few blades that stand out, some in the shade and some in the sun. */
export function paintTufts(painting: Painting, cell: Readonly<Cell>): void {
  const draw = cellDraws(cell.i, cell.j, 10);
  for (let clumps = (cell.w * cell.d) / areaPerClump; clumps > 0; clumps--) {
    const clump = placeIn(cell, 1, draw);
    const colour = bladeColours[draw() < 0.6 ? 0 : 1] ?? lawnColour;
    for (let left = 1 + Math.floor(3 * draw()); left > 0; left--) {
      const foot = { x: clump.x + 1.4 * (draw() - 0.5), z: clump.z + 0.9 * (draw() - 0.5) };
      paintBlades(painting, foot, 0.8 + 0.5 * draw(), colour);
    }
  }
}

function placeIn({ x, z, w, d }: Readonly<Rect>, margin: number, draw: () => number): Point {
  return { x: x + (2 * draw() - 1) * (w / 2 - margin), z: z + (2 * draw() - 1) * (d / 2 - margin) };
}

/** Three short strokes that spread. */
function paintBlades(painting: Painting, { x, z }: Readonly<Point>, size: number, colour: string): void {
  for (const side of [-1, 0, 1]) {
    const foot = x + 0.08 * size * side;
    const tip = { x: x + 0.18 * size * side, z: z - (0.28 - 0.08 * Math.abs(side)) * size };
    painting.polygon([{ x: foot - 0.035 * size, z }, { x: foot + 0.035 * size, z }, tip], colour);
  }
}
