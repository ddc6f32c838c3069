// Banknotes: they fly onto a pad, pile up there until it is paid, and then pop. All are drawn at once.
import { Euler, Group, type InstancedMesh, Matrix4, Mesh, Quaternion, Vector3 } from 'three';
import { mergeMeshes } from '../../world/models/baking';
import { addBox } from '../../world/models/boxes';
import { movingInstances, showInstances } from '../../world/models/instances';
import { particleBurst } from '../effects';
import type { Point } from '../math';
import { farmState } from '../save/state';

interface Pile extends Point {
  /** How many notes lie there. */
  n: number;
  /** From 0 to 1 while it pops; below 0 while it lies. */
  pop: number;
  /** Jumps to 1 with every note that lands, and fades. */
  bounce: number;
}

interface Flight {
  padId: string;
  from: Vector3;
  to: Vector3;
  t: number;
  yaw: number;
  /** How much of the price was paid when it set off. */
  part: number;
}

const notesInPile = 24;
const noteHeight = 0.055;
const pileFloor = 0.08;
const flightSeconds = 0.28;
const arcHeight = 1.2;
const mostNotes = 600;

const moneyPiles = new Map<string, Pile>();
const poppingPiles: Pile[] = [];
const flights: Flight[] = [];

let notes: InstancedMesh | null = null;
/** Something moves or has changed: the notes must be laid out anew. */
let stirred = false;

const matrix = new Matrix4();
const place = new Vector3();
const turn = new Quaternion();
const size = new Vector3();
const angles = new Euler();

/** Throws a note from somebody's hands onto a pad of which this part is now paid. */
export function throwNote(padId: string, thrower: Readonly<Vector3>, x: number, z: number, part: number): void {
  const index = notesFor(part) - 1;
  flights.push({
    padId,
    from: new Vector3(thrower.x, thrower.y + 1.3, thrower.z),
    to: new Vector3(x + noteOffset(index), pileFloor + noteLevel(index), z),
    t: 0,
    yaw: Math.random() * Math.PI * 2,
    part,
  });
}

function notesFor(part: number): number {
  return Math.min(notesInPile, Math.ceil(notesInPile * part));
}

/** Two stacks side by side. */
function noteOffset(index: number): number {
  return ((index % 2) - 0.5) * 0.5;
}

function noteLevel(index: number): number {
  return Math.floor(index / 2) * noteHeight;
}

function growMoneyPile(padId: string, { x, z }: Readonly<Point>, part: number): void {
  const pile = moneyPiles.get(padId) ?? { x, z, n: 0, pop: -1, bounce: 0 };
  moneyPiles.set(padId, pile);
  pile.n = Math.max(pile.n, notesFor(part));
  pile.bounce = 1;
}

/** The pad has moved, and its notes with it. */
export function movePile(padId: string, x: number, z: number): void {
  const pile = moneyPiles.get(padId);
  if (!pile) return;
  Object.assign(pile, { x, z });
  stirred = true;
}

export function dropMoneyPile(padId: string): void {
  const pile = moneyPiles.get(padId);
  if (!pile) return;
  moneyPiles.delete(padId);
  particleBurst(pile.x, pile.z, '#7ae07a', 18);
  pile.pop = 0;
  poppingPiles.push(pile);
}

/** The notes in flight, and the piles that pop when their pad is paid. */
export function tickMoneyPiles(dt: number): void {
  if (flights.length === 0 && poppingPiles.length === 0 && !stirred) return;
  stirred = false;
  for (let i = flights.length - 1; i >= 0; i--) {
    const flight = flights[i];
    if (!flight) continue;
    flight.t += dt / flightSeconds;
    if (flight.t < 1) continue;
    flights.splice(i, 1);
    if (farmState.paid[flight.padId]) growMoneyPile(flight.padId, pileOf(flight), flight.part);
  }
  for (const pile of moneyPiles.values()) {
    pile.bounce = Math.max(0, pile.bounce - dt * 6);
    if (pile.bounce > 0) stirred = true;
  }
  for (let i = poppingPiles.length - 1; i >= 0; i--) {
    const pile = poppingPiles[i];
    if (!pile) continue;
    pile.pop += 4 * dt;
    if (pile.pop > 1) poppingPiles.splice(i, 1);
  }
  layNotes();
  // The last one gone has to vanish from the screen too.
  if (flights.length > 0 || poppingPiles.length > 0) stirred = true;
}

function pileOf({ to, part }: Flight): Point {
  return { x: to.x - noteOffset(notesFor(part) - 1), z: to.z };
}

function layNotes(): void {
  notes ??= makeNotes();
  notes.count = 0;
  for (const flight of flights) layFlight(notes, flight);
  for (const pile of moneyPiles.values()) layPile(notes, pile);
  for (const pile of poppingPiles) layPile(notes, pile);
  showInstances(notes, notes.count);
}

/** Tumbling, and flat again when it lands. */
function layFlight(mesh: InstancedMesh, { from, to, t, yaw }: Flight): void {
  const left = 1 - t;
  place.lerpVectors(from, to, t);
  place.y += Math.sin(Math.PI * t) * arcHeight;
  layNote(mesh, left * 7, yaw * left, left * 4, 1);
}

function layPile(mesh: InstancedMesh, { x, z, n, pop, bounce }: Pile): void {
  const rise = Math.max(0, pop);
  const scale = 1 + 0.6 * rise + 0.1 * bounce;
  for (let index = 0; index < n; index++) {
    place.set(x + noteOffset(index) * scale, pileFloor + noteLevel(index) * scale + rise / 2, z);
    layNote(mesh, 0, ((index * 0.37) % 0.3) - 0.15, 0, scale);
  }
}

function layNote(mesh: InstancedMesh, pitch: number, yaw: number, roll: number, scale: number): void {
  if (mesh.count >= mostNotes) return;
  turn.setFromEuler(angles.set(pitch, yaw, roll));
  mesh.setMatrixAt(mesh.count++, matrix.compose(place, turn, size.setScalar(scale)));
}

function makeNotes(): InstancedMesh {
  const note = new Group();
  addBox(0.46, 0.05, 0.24, '#46bf58', 0, 0, 0, note);
  addBox(0.1, noteHeight, 0.25, '#c8f0b0', 0, 0, 0, note);
  const melted = new Group();
  mergeMeshes([note], melted);
  const [model] = melted.children;
  if (!(model instanceof Mesh)) throw new Error('A banknote has no shape.');
  const mesh = movingInstances(model.geometry, model.material, mostNotes);
  mesh.castShadow = true;
  return mesh;
}
