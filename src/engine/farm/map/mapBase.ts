// What changes seldom on the map: land, rivers, woods, roads and buildings. It is drawn once, in the map's own pixels.
import { buildingCatalog } from '../core/catalog/buildings';
import { roads, roadTileKey } from '../core/ground/roads';
import { farmState } from '../core/save/state';
import { riverLineZ } from '../world/terrain/rivers';
import type { Rect, Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';
import { isOwned, zoneAt } from '../world/terrain/zones';
import { categoryColours, groundOf, mapColours } from './mapColours';
import { builtSpots, cellSize, isRoundIsland, type MapView, onMap } from './mapRules';

type Brush = CanvasRenderingContext2D;

/** What the cells are dotted and wooded by. */
const salt = { specks: [300, 340], trees: [400, 420] } as const;
const speckCount = 10;
const treeCount = 4;
/**
 * Pixels in a cell of 44: 22 - 18.48 leaves 3.52 of water around the sand, which shows as a ring
 * 7.04 wide around the grass.
 */
const islandRadius = { sand: 18.48, grass: 11.44 };
const riverWidth = { big: 7, small: 4 };
const buildingSize = 6;
const leastRoad = 3;

let mapBaseCanvas: HTMLCanvasElement | null = null;
let mapBaseKey = '';

/** The drawing of the farm as it is now. */
export function mapBase(view: MapView): HTMLCanvasElement {
  // Only the last drawing is kept, so the frequent repaints of the panel merely copy it until the
  // key differs.
  const key = keyOf(view);
  if (!mapBaseCanvas || key !== mapBaseKey) {
    mapBaseKey = key;
    mapBaseCanvas = drawBase(view);
  }
  return mapBaseCanvas;
}

/** Everything that the drawing shows: a building that has moved is another drawing, though there are as many as before. */
function keyOf({ width, height }: MapView): string {
  // Comparing text also notices lists that were changed in place. Of the sites only the keys
  // count: one that begins or ends needs a new drawing, its progress doesn't.
  const { zones, built, building, paved } = farmState;
  return JSON.stringify([zones, built, Object.keys(building), paved, width, height]);
}

function drawBase(view: MapView): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = view.width;
  canvas.height = view.height;
  const brush = canvas.getContext('2d');
  if (!brush) return canvas;
  for (let column = 0; column < view.width / cellSize; column++) {
    for (let row = 0; row < view.height / cellSize; row++) {
      // Moves the origin to the cell's corner, so that drawCell and its helpers can count from 0
      // to cellSize.
      brush.save();
      brush.translate(column * cellSize, row * cellSize);
      drawCell(brush, zoneAt(view.i0 + column, view.j0 + row));
      brush.restore();
    }
  }
  // Roads wait until all cells are done, whose ground and veils would cover them; buildings come
  // last and lie on top.
  for (const road of roads) drawRoad(brush, road, view);
  for (const { kind, isSite, ...spot } of builtSpots()) {
    const { x, y } = onMap(spot, view);
    const category = buildingCatalog[kind]?.cat ?? 'outro';
    drawBuilding(brush, Math.round(x), Math.round(y), isSite ? mapColours.site : categoryColours[category]);
  }
  return canvas;
}

function drawCell(brush: Brush, zone: Zone): void {
  const { i, j } = zone;
  const ground = isRoundIsland(zone) ? mapColours.water : groundOf(zone);
  fill(brush, ground.fill, 0, 0, cellSize, cellSize);
  for (let k = 0; k < speckCount; k++) {
    // Rounded down to even pixels: a hash of 0.5 gives 2 × floor(11) = 22. Below 1 it gives at
    // most 42, so a speck 2 wide stays in its cell.
    const [x = 0, y = 0] = salt.specks.map(first => 2 * Math.floor((cellHash(i, j, first + k) * cellSize) / 2));
    fill(brush, ground.specks, x, y, 2, 2);
  }
  if (isRoundIsland(zone)) {
    disc(brush, mapColours.sand.fill, islandRadius.sand);
    disc(brush, mapColours.meadow.fill, islandRadius.grass);
  }
  if (zone.river) drawRiver(brush, zone);
  if (isOwned(zone)) return;
  // Compares the objects themselves, which works because mapColours holds the same grounds that
  // groundOf returns. A round island counts as water here: no trees, and the water's veil.
  if (ground === mapColours.meadow || ground === mapColours.snow) drawTrees(brush, zone);
  fill(brush, ground === mapColours.water ? mapColours.waterVeil : mapColours.landVeil, 0, 0, cellSize, cellSize);
}

function drawRiver(brush: Brush, zone: Zone): void {
  const thick = zone.big ? riverWidth.big : riverWidth.small;
  for (let x = 0; x < cellSize; x += 2) {
    // The cell's width stands for the zone's real width, whatever that is: x = 22 is the zone's
    // middle, and a line through its centre gives y = 22.
    const z = riverLineZ(zone, zone.x + (x / cellSize - 0.5) * zone.w);
    const y = (0.5 + (z - zone.z) / zone.d) * cellSize;
    fill(brush, mapColours.river, x, Math.round(y - thick / 2), 2, thick);
  }
}

function drawTrees(brush: Brush, { i, j, cold }: Zone): void {
  const { crown, light } = cold ? mapColours.coldTree : mapColours.tree;
  for (let k = 0; k < treeCount; k++) {
    // Keeps 4 pixels from the edges, so a crown, which reaches 3 at most, isn't cut: a hash of 0.5
    // gives 4 + 18 = 22.
    const [x = 0, y = 0] = salt.trees.map(first => Math.round(4 + cellHash(i, j, first + k) * (cellSize - 8)));
    fill(brush, crown, x - 2, y - 3, 5, 5);
    fill(brush, light, x - 1, y - 3, 3, 2);
  }
}

function drawRoad(brush: Brush, road: Readonly<Rect>, view: MapView): void {
  const { x, z, w, d } = road;
  const from = onMap({ x: x - w / 2, z: z - d / 2 }, view);
  const to = onMap({ x: x + w / 2, z: z + d / 2 }, view);
  const colour = farmState.paved?.[roadTileKey(road)] ? mapColours.paved : mapColours.road;
  const [left, top] = [Math.round(from.x), Math.round(from.y)];
  // Measured from the rounded corner, so the far edge falls on a whole pixel too. From 10.4 to
  // 12.1 would be 2.1 wide and is drawn 3 wide from 10.
  fill(brush, colour, left, top, Math.max(leastRoad, to.x - left), Math.max(leastRoad, to.y - top));
}

function drawBuilding(brush: Brush, x: number, y: number, colour: string): void {
  const half = buildingSize / 2;
  fill(brush, mapColours.shadow, x - half + 1, y - half + 1, buildingSize, buildingSize);
  fill(brush, colour, x - half, y - half, buildingSize, buildingSize);
}

function disc(brush: Brush, colour: string, radius: number): void {
  brush.fillStyle = colour;
  brush.beginPath();
  brush.arc(cellSize / 2, cellSize / 2, radius, 0, 2 * Math.PI);
  brush.fill();
}

/**
 * Rounds only the size; callers pass whole x and y, or edges would blur and be enlarged with the
 * map.
 */
function fill(brush: Brush, colour: string, x: number, y: number, w: number, h: number): void {
  brush.fillStyle = colour;
  brush.fillRect(x, y, Math.round(w), Math.round(h));
}
