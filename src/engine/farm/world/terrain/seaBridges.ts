// The wooden bridges over the strait.
import { Group, type Mesh } from 'three';
import { groundChanged } from '../../core/ground/footprints';
import { farmState } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { addBox } from '../models/boxes';
import { coastLineZ } from './coast';
import type { Zone } from './zone';
import { hasStraitBridge, zoneCentreX, zoneCentreZ, zoneDepth } from './zoneRules';
import { coastRow, coastRowAt, zoneAt } from './zones';

const outermostColumn = 16;
const deckColour = '#a8743a';
const railColour = '#7a4a22';
const pileColour = '#5a3a1e';
/** How high the deck lies, and how steeply the ramps lead up to it. */
const deckHeight = 0.5;
const slope = 0.25;

interface SeaBridge {
  /** The column that it stands in. */
  readonly i: number;
  readonly x: number;
  readonly z0: number;
  readonly z1: number;
  /** Up to here one stands on the bridge and not in the water. */
  readonly end: number;
}

export const seaBridges: SeaBridge[] = [];

let columns: readonly number[] | undefined;

/** The columns that have land across the strait and open water before it. */
export function seaBridgeColumns(): readonly number[] {
  columns ??= Array.from({ length: 2 * outermostColumn + 1 }, (_, n) => n - outermostColumn).filter(i =>
    hasStraitBridge(i, coastRow()),
  );
  return columns;
}

/** The columns whose bridge was bought. */
export function builtBridgeColumns(): readonly number[] {
  return seaBridgeColumns().filter(i => farmState.bridges?.[i]);
}

/** The zones at the far ends of the bridges. */
export function bridgeLandings(): Zone[] {
  return builtBridgeColumns().map(i => zoneAt(i, coastRowAt(i) + 4));
}

/** Whether one comes to the zone over a bridge. */
export function reachedBySeaBridge({ i, j }: Readonly<Zone>): boolean {
  return !!farmState.bridges?.[i] && j === coastRowAt(i) + 4;
}

export function seaBridgeAt(i: number): SeaBridge {
  const farRow = coastRowAt(i) + 4;
  const farEdge = zoneCentreZ(farRow) - zoneDepth(farRow) / 2;
  return { i, x: zoneCentreX(i), z0: coastLineZ(i) - 0.2, z1: farEdge - 0.9, end: farEdge + 0.3 };
}

export function buildBridge(i: number): void {
  if (seaBridges.some(bridge => bridge.i === i)) return;
  const bridge = seaBridgeAt(i);
  seaBridges.push(bridge);
  groundChanged();
  const length = bridge.z1 - bridge.z0;
  const look = makeBridge(length);
  look.position.set(bridge.x, 0, (bridge.z0 + bridge.z1) / 2);
  farmScene.add(look);
}

function makeBridge(length: number): Group {
  const look = new Group();
  const deck = length - 4;
  const part = (w: number, h: number, d: number, colour: string, x: number, y: number, z: number): Mesh =>
    addBox(w, h, d, colour, x, y, z, look);
  part(2.6, 0.12, deck, deckColour, 0, 0.44, 0);
  for (const end of [-1, 1]) {
    part(2.6, 0.12, 2.07, deckColour, 0, 0.19, end * (length / 2 - 1)).rotation.x = end * Math.atan(slope);
    part(0.1, 0.1, deck, railColour, end * 1.25, 0.98, 0);
    for (let z = -deck / 2; z <= deck / 2; z += 3) {
      part(0.12, 0.5, 0.12, railColour, end * 1.25, 0.74, z);
      part(0.26, 0.4, 0.26, pileColour, end * 1.05, 0.15, z);
    }
  }
  for (let z = -deck / 2 + 0.6; z < deck / 2; z += 1.2) part(2.62, 0.012, 0.06, railColour, 0, 0.504, z);
  bakeStatic(look);
  return look;
}

export function onSeaBridge(x: number, z: number): boolean {
  for (const bridge of seaBridges) {
    if (Math.abs(x - bridge.x) < 1.2 && z > bridge.z0 - 0.5 && z < bridge.end) return true;
  }
  return false;
}

/** How high one stands there: the ramps lead up from both ends. */
export function seaBridgeHeight(x: number, z: number): number {
  for (const { x: middle, z0, z1 } of seaBridges) {
    if (Math.abs(x - middle) < 1.3 && z > z0 && z < z1) return Math.min(deckHeight, slope * Math.min(z - z0, z1 - z));
  }
  return 0;
}
