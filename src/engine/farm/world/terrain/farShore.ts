// The land across the strait, with rounded corners and foam around it.
import { type BufferGeometry, Mesh, MeshStandardMaterial } from 'three';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { paintedMaterial } from '../models/boxes';
import { lawnColour, paintFarGrass } from './grass';
import { heights } from './heights';
import { Painting } from './painting';
import { columnEdgeX, zoneCentreX, zoneCentreZ, zoneDepth, zoneWidth } from './zoneRules';
import { coastRowAt, isFarShoreCell } from './zones';

const outermostColumn = 16;
/** Columns drawn at once: so few that those out of sight are left out. */
const columnsTogether = 6;
const cornerSteps = 5;
/** What the round corners leave of the grass is even. */
const lawnBorder = 1;
/** Before the roads. */
export const landOrder = -2;

interface Layer {
  /** How far it reaches beyond its cells. */
  readonly grown: number;
  readonly radius: number;
  readonly colour: string;
  readonly y: number;
  /** Not on the beach. */
  readonly inland?: boolean;
}

const foam: Layer = { grown: 2.1, radius: 2.4, colour: '#f2fbf8', y: heights.farFoam };

const landLayers: readonly Layer[] = [
  { grown: 1.8, radius: 2.2, colour: '#cdb883', y: heights.farWetSand },
  { grown: 1.4, radius: 1.9, colour: '#ecd9a4', y: heights.farSand },
  { grown: -0.05, radius: 1, colour: lawnColour, y: heights.farLand, inland: true },
];

export function buildFarShore(): void {
  const foamMaterial = new MeshStandardMaterial({
    vertexColors: true,
    flatShading: true,
    transparent: true,
    opacity: 0.55,
    depthWrite: false,
  });
  for (let first = -outermostColumn; first <= outermostColumn; first += columnsTogether) {
    const cells = farShoreCells(first, Math.min(first + columnsTogether - 1, outermostColumn));
    if (cells.length === 0) continue;
    addLayers(cells, [foam], foamMaterial);
    addLayers(cells, landLayers, paintedMaterial());
  }
}

function farShoreCells(from: number, to: number): [i: number, j: number][] {
  const cells: [number, number][] = [];
  for (let i = from; i <= to; i++) {
    for (let j = coastRowAt(i) + 4; j <= coastRowAt(i) + 6; j++) if (isFarShoreCell(i, j)) cells.push([i, j]);
  }
  return cells;
}

function addLayers(
  cells: readonly [i: number, j: number][],
  layers: readonly Layer[],
  material: Mesh['material'],
): void {
  const mesh = new Mesh<BufferGeometry>(undefined, material);
  const painting = new Painting();
  for (const layer of layers) {
    for (const [i, j] of cells)
      if (isInLayer(layer, i, j)) painting.polygon(outline(layer, i, j), layer.colour, layer.y);
  }
  if (layers === landLayers) paintLawns(painting, cells);
  mesh.geometry = painting.geometry();
  mesh.receiveShadow = true;
  mesh.renderOrder = landOrder;
  farmScene.add(mesh);
}

/** Everywhere but on the beach. */
function paintLawns(painting: Painting, cells: readonly [i: number, j: number][]): void {
  for (const [i, j] of cells) {
    if (j === coastRowAt(i) + 4) continue;
    const lawn = { x: zoneCentreX(i), z: zoneCentreZ(j), w: zoneWidth(i) - lawnBorder, d: zoneDepth(j) - lawnBorder };
    paintFarGrass(painting, lawn, true, heights.farLand + heights.grassStep);
  }
}

function isInLayer({ inland }: Layer, i: number, j: number): boolean {
  return isFarShoreCell(i, j) && !(inland && j === coastRowAt(i) + 4);
}

/** A cell's shape: grown and rounded where it has no neighbour. */
function outline(layer: Layer, i: number, j: number): Point[] {
  const has = (di: number, dj: number): boolean => isInLayer(layer, i + di, j + dj);
  const middle = zoneCentreZ(j);
  const west = columnEdgeX(i - 1) - (has(-1, 0) ? 0 : layer.grown);
  const east = columnEdgeX(i) + (has(1, 0) ? 0 : layer.grown);
  const north = middle - 5.75 - (has(0, -1) ? 0 : layer.grown);
  const south = middle + 5.75 + (has(0, 1) ? 0 : layer.grown);
  const corner = (x: number, z: number, dx: number, dz: number): Point[] =>
    has(dx, 0) || has(0, dz) ? [{ x, z }] : roundCorner({ x, z }, dx, dz, layer.radius);
  return [
    ...corner(west, north, -1, -1),
    ...corner(east, north, 1, -1).reverse(),
    ...corner(east, south, 1, 1),
    ...corner(west, south, -1, 1).reverse(),
  ];
}

/** From the point on the side to that on the top or bottom, bending toward the corner. */
function roundCorner({ x, z }: Point, dx: number, dz: number, radius: number): Point[] {
  return Array.from({ length: cornerSteps + 1 }, (_, step) => {
    const t = step / cornerSteps;
    return { x: x - dx * radius * t * t, z: z - dz * radius * (1 - t) * (1 - t) };
  });
}
