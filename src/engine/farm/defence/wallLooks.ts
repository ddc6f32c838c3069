// How walls look. All pieces of a side are one mesh.
import { Group, IcosahedronGeometry, type Mesh } from 'three';
import { markShared } from '../../base/shared';
import { farmState } from '../core/save/state';
import { farmScene } from '../core/stage';
import { meltPainted } from '../world/models/baking';
import { addBox, addShape } from '../world/models/boxes';
import { isFallen, wallOn, wallSlots } from './wallList';
import type { WallSlot } from './wallSlots';

/**
 * One for each side that has at least one piece, standing or fallen.
 */
interface DrawnEdge {
  readonly mesh: Mesh;
  /** What it shows: the kinds of its pieces, and which have fallen. */
  readonly look: string;
}

const float = markShared(new IcosahedronGeometry(0.1, 1));
/** Only some of seven stones have a colour of their own. */
const stoneColours: readonly (string | undefined)[] = [
  '#a8a296',
  undefined,
  '#8f8c88',
  '#b2aa9a',
  undefined,
  '#a09a92',
];
const drawnEdges = new Map<string, DrawnEdge>();

/** Brings what is seen up to what stands: only sides that have changed are built anew. */
export function drawWalls(): void {
  const edges = new Map<string, WallSlot[]>();
  for (const slot of wallSlots.values()) {
    if (!wallOn(slot.id)) continue;
    const pieces = edges.get(slot.edge);
    if (pieces) pieces.push(slot);
    else edges.set(slot.edge, [slot]);
  }
  for (const [edge, { mesh, look }] of drawnEdges) {
    // A side without any pieces gives an empty text, which no drawn side has, so it is removed
    // here too. A Map may lose the current entry during its own loop.
    if (look === lookOf(edges.get(edge) ?? [])) continue;
    mesh.removeFromParent();
    // Taking a mesh out of the scene doesn't free its geometry on the graphics card.
    mesh.geometry.dispose();
    drawnEdges.delete(edge);
  }
  for (const [edge, pieces] of edges) {
    // Changed sides were taken out of the map above, so they are missing here just like new ones.
    if (!drawnEdges.has(edge)) drawEdge(edge, pieces);
  }
}

/**
 * A wall that falls turns the end of its part from "murofalse" into "murotrue", and an upgrade
 * changes the kind in it. Either is enough to have the side built anew.
 */
function lookOf(pieces: readonly WallSlot[]): string {
  return pieces.map(({ id }) => `${id}${farmState.walls?.[id]}${isFallen(id)}`).join();
}

function drawEdge(edge: string, pieces: readonly WallSlot[]): void {
  const side = new Group();
  for (const { id, x, z, hor, len } of pieces) {
    const piece = new Group();
    piece.position.set(x, 0, z);
    // Pieces are built along x; those that run along z get a quarter turn.
    piece.rotation.y = hor ? 0 : Math.PI / 2;
    buildWallPiece(wallOn(id) ?? '', len, isFallen(id), piece);
    side.add(piece);
  }
  const mesh = meltPainted(side);
  // Nothing is noted down then, so the next call tries this side again.
  if (!mesh) return;
  farmScene.add(mesh);
  drawnEdges.set(edge, { mesh, look: lookOf(pieces) });
}

/** A piece along x, its middle at the origin. */
function buildWallPiece(kind: string, length: number, isBroken: boolean, group: Group): void {
  if (kind === 'rede') (isBroken ? tornNet : net)(length, group);
  else if (isBroken) rubble(length, group);
  else if (kind === 'cerca') fence(length, group);
  else if (kind === 'muro') stoneWall(length, group);
  else rampart(length, group);
}

function net(length: number, group: Group): void {
  // Four posts, at both ends and at each third between them.
  for (let n = 0; n <= 3; n++) addBox(0.08, 0.9, 0.08, '#5a5a62', -length / 2 + (n * length) / 3, 0.35, 0, group);
  for (const y of [0.25, 0.45, 0.65]) addBox(length, 0.025, 0.025, '#e8e0c8', 0, y, 0, group);
  every(length, 0.2, 0.4, x => addBox(0.025, 0.5, 0.025, '#e8e0c8', x, 0.42, 0, group));
  every(length, 0.4, 0.8, x => addShape(float, '#e8583a', x, 0.72, 0, group));
}

function tornNet(length: number, group: Group): void {
  addBox(0.1, 0.5, 0.1, '#5a5a62', -length / 3, 0.2, 0, group);
}

function rubble(length: number, group: Group): void {
  for (let k = 0; k < 4; k++) {
    // The middles of the outer stones stay 0.35 inside the ends: at a length of 2 they lie at
    // -0.65 and 0.65, the other two evenly between. Turns and shifts follow from k, so a heap
    // looks the same whenever it is drawn again.
    const x = -length / 2 + 0.35 + (k * (length - 0.7)) / 3;
    const stone = addBox(
      0.4,
      0.18,
      0.3,
      k % 2 === 0 ? '#8a8a86' : '#a8a296',
      x,
      0.09,
      (((7 * k) % 3) - 1) * 0.1,
      group,
    );
    stone.rotation.y = k * 1.3;
  }
}

function fence(length: number, group: Group): void {
  // Five posts, the last one right at the end of the piece.
  every(length, 0, length / 4, x => addBox(0.12, 0.85, 0.12, '#7a4a22', x, 0.42, 0, group));
  for (const y of [0.62, 0.32]) addBox(length, 0.1, 0.07, '#a8743a', 0, y, 0, group);
  every(length, 0.2, 0.3, x => addBox(0.06, 0.12, 0.08, '#8a5a2a', x, 0.85, 0, group));
}

function stoneWall(length: number, group: Group): void {
  addBox(length, 0.9, 0.32, '#9a9a96', 0, 0.45, 0, group);
  addBox(length + 0.04, 0.1, 0.38, '#b8b8b0', 0, 0.95, 0, group);
  // Joints are 0.33 deep in a wall of 0.32, so they show on both faces instead of flickering in
  // the same plane. Stones and moss come out a little further still.
  every(length, 0.3, 0.55, x => addBox(0.02, 0.85, 0.33, '#7a7a76', x, 0.45, 0, group));
  addStones(length, group, { rows: [0.2, 0.46, 0.72], width: 0.42, height: 0.2, depth: 0.34 });
  addMoss(length, 0.36, group);
}

function rampart(length: number, group: Group): void {
  addBox(length, 1.4, 0.55, '#8a8a86', 0, 0.7, 0, group);
  addBox(length + 0.06, 0.2, 0.6, '#6a6a66', 0, 0.1, 0, group);
  addStones(length, group, { rows: [0.38, 0.66, 0.94, 1.22], width: 0.5, height: 0.22, depth: 0.58 });
  every(length, 0.2, 0.6, x => {
    addBox(0.3, 0.3, 0.6, '#9a9a96', x, 1.55, 0, group);
    addBox(0.34, 0.05, 0.63, '#c4bfb2', x, 1.72, 0, group);
  });
  // Dark slits, deeper than the stones' 0.58, so no stone covers them.
  every(length, 0.8, 1.2, x => addBox(0.09, 0.42, 0.6, '#3a3640', x, 0.85, 0, group));
  addMoss(length, 0.62, group);
}

interface Masonry {
  /** The heights of the stones' middles. */
  readonly rows: readonly number[];
  readonly width: number;
  readonly height: number;
  readonly depth: number;
}

/** Some stones of a wall stand out in warmer greys; which ones, follows from their place. */
function addStones(length: number, group: Group, { rows, width, height, depth }: Masonry): void {
  for (const [row, y] of rows.entries()) {
    const gap = width + 0.06;
    // Every other row is shifted by half a stone and its joint. With a width of 0.42 the gap is
    // 0.48, so even rows begin at 0.28 and odd ones at 0.52.
    const first = (row % 2 === 0 ? gap : 2 * gap) / 2 + 0.04;
    let n = row;
    // The bound is for a stone's middle: its right edge must not stick out of the piece.
    for (let x = first; x < length - width / 2; x += gap) {
      // The first row goes through 0, 5, 3, 1, 6, 4, 2, and then again. 1 and 4 have no colour and
      // 6 lies past the end of the list, so four stones of seven are drawn. The skipped ones count
      // too, or the pattern would shift.
      const colour = stoneColours[(n * 5 + row * 3) % 7];
      if (colour) addBox(width, height, depth, colour, x - length / 2, y, 0, group);
      n++;
    }
  }
}

/**
 * Its places are shares of the length, and the depth must exceed that of the stones, or they would
 * hide it.
 */
function addMoss(length: number, depth: number, group: Group): void {
  addBox(0.5, 0.09, depth, '#6f9a4a', length * 0.22, 0.05, 0, group);
  addBox(0.24, 0.17, depth, '#5f8a40', length * 0.22 + 0.2, 0.08, 0, group);
  addBox(0.36, 0.1, depth, '#6f9a4a', -length * 0.38, 0.05, 0, group);
}

/** Places along a piece from its left end on. */
function every(length: number, from: number, step: number, put: (x: number) => void): void {
  // The small extra lets a last place at the very end through when the added steps come out a
  // trace too large. Places are counted from the left end but handed on from the middle, as the
  // boxes need them.
  for (let x = from; x <= length + 0.001; x += step) put(x - length / 2);
}
