// The land between the snow and the beach: short grass where it is the farm's own, rank grass everywhere else.
import { farGrassColour, paintGrass, paintTufts } from './grass';
import type { Painting } from './painting';
import { gap, zoneCentreX, zoneCentreZ, zoneDepth, zoneWidth } from './zoneRules';
import { coastRowAt, coldRow, isOwnedCell, ownedZones } from './zones';

const halfWidth = 210;
const halfDepth = 100;
/** So many zones beyond the farm's own land one sees how the grass grows. */
const sight = 3;
const around = [-1, 0, 1];

export function paintMeadow(meadow: Painting): void {
  meadow.rectangle(-halfWidth, -halfDepth, halfWidth, halfDepth, farGrassColour);
  for (const [i, j] of cellsInSight()) {
    const rect = { x: zoneCentreX(i), z: zoneCentreZ(j), w: zoneWidth(i) + gap, d: zoneDepth(j) + gap };
    paintGrass(meadow, rect, isBorder(i, j));
  }
  for (const { i, j, x, z, w, d } of ownedZones()) {
    if (j > coldRow() && j < coastRowAt(i)) paintTufts(meadow, { i, j, x, z, w, d });
  }
}

/** Whether a neighbour is owned and the cell is not, or the other way round. */
function isBorder(i: number, j: number): boolean {
  const isUnlike = (di: number, dj: number): boolean => isOwnedCell(i + di, j + dj) !== isOwnedCell(i, j);
  return around.some(di => around.some(dj => isUnlike(di, dj)));
}

function cellsInSight(): Iterable<readonly [i: number, j: number]> {
  const cells = new Map<string, readonly [number, number]>();
  for (const { i, j } of ownedZones()) {
    for (let column = i - sight; column <= i + sight; column++) {
      const [first, last] = [Math.max(j - sight, coldRow() + 1), Math.min(j + sight, coastRowAt(column) - 1)];
      for (let row = first; row <= last; row++) cells.set(`${column},${row}`, [column, row]);
    }
  }
  return cells.values();
}
