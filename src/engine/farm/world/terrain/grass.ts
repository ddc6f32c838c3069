// The two kinds of grass: the farm's lawn, and the darker rank grass of land that nobody has bought.
import type { Point } from '../../core/math';
import { heights } from './heights';
import { blot, type Painting } from './painting';
import type { Rect } from './zone';
import { cellDraws } from './zoneRules';

export const lawnColour = '#79b34c';
const lawnPatchColours = ['#70a946', '#7eb851'];
const bladeColour = '#578f35';
const rankColour = '#5f983b';
const rankPatchColours = ['#578f36', '#68a142'];

const areaPerPatch = 15;
const areaPerClump = 17;

export interface Cell extends Rect {
  readonly i: number;
  readonly j: number;
}

/** Short grass, lighter here and darker there, with a few blades that stand out. */
export function paintLawn(painting: Painting, cell: Readonly<Cell>): void {
  const draw = cellDraws(cell.i, cell.j, 10);
  paintPatches(painting, cell, lawnColour, lawnPatchColours, draw);
  for (let clumps = (cell.w * cell.d) / areaPerClump; clumps > 0; clumps--) {
    const clump = placeIn(cell, 1, draw);
    for (let left = 1 + Math.floor(3 * draw()); left > 0; left--) {
      const foot = { x: clump.x + 1.4 * (draw() - 0.5), z: clump.z + 0.9 * (draw() - 0.5) };
      paintBlades(painting, foot, 0.8 + 0.5 * draw());
    }
  }
}

/** On land across the sea the grass lies higher, as a thin layer of its own. */
export function paintRankGrass(painting: Painting, cell: Readonly<Cell>, ground?: number): void {
  paintPatches(painting, cell, rankColour, rankPatchColours, cellDraws(cell.i, cell.j, 10), ground);
}

function paintPatches(
  painting: Painting,
  cell: Readonly<Cell>,
  colour: string,
  patchColours: readonly string[],
  draw: () => number,
  ground?: number,
): void {
  const { x, z, w, d } = cell;
  // On the ground itself the later shape covers the earlier; elsewhere each colour has a height of its own.
  const layer = (number: number): number => (ground === undefined ? 0 : ground + heights.grassStep * number);
  painting.rectangle(x - w / 2 + 0.05, z - d / 2 + 0.05, x + w / 2 - 0.05, z + d / 2 - 0.05, colour, layer(1));
  for (let n = 0; n < (w * d) / areaPerPatch; n++) {
    const radius = 0.5 + 1.6 * draw() ** 2;
    const patch = blot(placeIn(cell, 1.5 * radius, draw), radius, draw);
    painting.polygon(patch, patchColours[n % 2] ?? colour, layer(2 + (n % 2)));
  }
}

function placeIn({ x, z, w, d }: Readonly<Rect>, margin: number, draw: () => number): Point {
  return { x: x + (2 * draw() - 1) * (w / 2 - margin), z: z + (2 * draw() - 1) * (d / 2 - margin) };
}

/** Three short strokes that spread. */
function paintBlades(painting: Painting, { x, z }: Readonly<Point>, size: number): void {
  for (const side of [-1, 0, 1]) {
    const foot = x + 0.08 * size * side;
    const tip = { x: x + 0.18 * size * side, z: z - (0.28 - 0.08 * Math.abs(side)) * size };
    painting.polygon([{ x: foot - 0.035 * size, z }, { x: foot + 0.035 * size, z }, tip], bladeColour);
  }
}
