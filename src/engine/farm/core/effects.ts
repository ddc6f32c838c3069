// Small effects over the ground: bursts, beams, rings, and things that fly.
import {
  type BufferGeometry,
  Color,
  CylinderGeometry,
  DoubleSide,
  IcosahedronGeometry,
  type InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  PlaneGeometry,
  RingGeometry,
  Vector3,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { movingInstances, showInstances } from '../world/models/instances';
import { farmScene } from './stage';

/** More pieces than that at once push out the oldest. */
const pieceLimit = 400;
const pieceLife = 1.4;
/**
 * With a start of 3 to 6 upwards from height 0.5, a piece rises to about 0.9 to 2. Even the
 * fastest has dropped below zero well before its 1.4 seconds are over.
 */
const pieceFall = 12;
const pieceSpin = 5;
const beamLife = 1.4;
const beamOpacity = 0.5;
const ringLife = 0.6;
const ringOpacity = 0.95;
const borderLife = 5;
const borderDashes = { count: 9, length: 0.7, width: 0.16, distance: 1.1 };
const flightHeight = 1.2;

/**
 * Records are used again after their time, so `particleBurst` has to set every field anew, and
 * changes the colour in place instead of making another.
 */
interface Piece {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  /** Seconds since it burst out. */
  t: number;
  /** How much it has turned. */
  turn: number;
  readonly colour: Color;
}

interface Flight {
  readonly mesh: Object3D;
  readonly from: Vector3;
  readonly to: Vector3;
  readonly seconds: number;
  readonly onArrive?: () => void;
  /**
   * The part of the flight that is done, from 0 to 1, not seconds as in the pieces and glows.
   */
  t: number;
}

/** A mesh that shows for a moment, and then waits for the next time. */
interface Glow {
  readonly mesh: Mesh<BufferGeometry, MeshBasicMaterial>;
  t: number;
}

/**
 * Oldest first: new pieces go to the end and removals keep the order. That is why `shift` finds
 * the oldest one.
 */
const pieces: Piece[] = [];
const idlePieces: Piece[] = [];
const flyingMeshes: Flight[] = [];
const beams: Glow[] = [];
const tapRings: Glow[] = [];
const borderLines: Glow[] = [];
let pieceMesh: InstancedMesh | undefined;
const pieceMatrix = new Matrix4();

/** Small pieces fly up from the ground. */
export function particleBurst(x: number, z: number, colour: string, n = 16): void {
  for (let i = 0; i < n; i++) {
    // Keeps the list at or below the number of instances that the mesh was made for, so
    // `drawPiece` never writes past its end. A new record is made only when none was pushed out
    // and none lies idle.
    const oldest = pieces.length >= pieceLimit ? pieces.shift() : undefined;
    const piece = oldest ?? idlePieces.pop() ?? newPiece();
    piece.colour.set(colour);
    piece.x = x;
    piece.y = 0.5;
    piece.z = z;
    piece.vx = (Math.random() - 0.5) * 5;
    piece.vy = 3 + Math.random() * 3;
    piece.vz = (Math.random() - 0.5) * 5;
    piece.t = 0;
    piece.turn = 0;
    pieces.push(piece);
  }
}

/** A beam of light: something new has come to the farm. */
export function lightBeam(x: number, z: number): void {
  const { mesh } = showGlow(beams, makeBeam);
  mesh.position.set(x, 3, z);
  particleBurst(x, z, '#fff8c0', 24);
}

/** A ring that widens where the player has tapped. */
export function tapRing(x: number, z: number): void {
  const { mesh } = showGlow(tapRings, makeRing);
  mesh.position.set(x, 0.08, z);
  particleBurst(x, z, '#fff3a0', 5);
}

/** Dashes on the ground where the farmer's land ends, for a while. */
export function showBorder(x: number, z: number, isNorthSouth: boolean): void {
  const { mesh } = showGlow(borderLines, makeBorder);
  mesh.position.set(x, 0.08, z);
  mesh.rotation.y = isNorthSouth ? Math.PI / 2 : 0;
}

/** Sends a thing through the air in a low arc. Where it lands it leaves the scene. */
export function flyMesh(
  mesh: Object3D,
  from: Readonly<Vector3>,
  to: Readonly<Vector3>,
  seconds: number,
  onArrive?: () => void,
): void {
  mesh.position.copy(from);
  farmScene.add(mesh);
  // Both points are copied, so the path stays as it was even if the caller goes on moving the
  // vectors he passed.
  flyingMeshes.push({ mesh, from: new Vector3().copy(from), to: new Vector3().copy(to), seconds, onArrive, t: 0 });
}

export function tickEffects(dt: number): void {
  // Before the first burst there is neither a list to go through nor a mesh, so nothing is made.
  // Afterwards a mesh that still shows is ticked even without pieces, so that its count gets down
  // to zero.
  if (pieces.length || pieceMesh?.visible) tickPieces(dt);
  tickGlows(beams, beamLife, dt, fadeBeam);
  tickGlows(tapRings, ringLife, dt, widenRing);
  tickGlows(borderLines, borderLife, dt, fadeBorder);
  tickFlyingMeshes(dt);
}

function newPiece(): Piece {
  return { x: 0, y: 0, z: 0, vx: 0, vy: 0, vz: 0, t: 0, turn: 0, colour: new Color() };
}

/** All pieces are one mesh: a burst costs one draw call. */
function tickPieces(dt: number): void {
  pieceMesh ??= makePieceMesh();
  // Backwards, because `splice` moves the later ones down, and going forwards would skip the next
  // piece.
  for (let i = pieces.length - 1; i >= 0; i--) {
    const piece = pieces[i];
    if (!piece) continue;
    piece.t += dt;
    if (piece.t > pieceLife) {
      idlePieces.push(piece);
      pieces.splice(i, 1);
      continue;
    }
    piece.vy -= pieceFall * dt;
    piece.x += piece.vx * dt;
    piece.y += piece.vy * dt;
    piece.z += piece.vz * dt;
    piece.turn += pieceSpin * dt;
  }
  pieces.forEach(drawPiece);
  showInstances(pieceMesh, pieces.length);
}

function drawPiece({ x, y, z, turn, colour }: Piece, i: number): void {
  // The rotation overwrites the whole matrix, so the position has to come second. One matrix
  // serves for all pieces, since `setMatrixAt` copies its numbers.
  pieceMesh?.setMatrixAt(i, pieceMatrix.makeRotationX(turn).setPosition(x, y, z));
  pieceMesh?.setColorAt(i, colour);
}

function makePieceMesh(): InstancedMesh {
  return movingInstances(new IcosahedronGeometry(0.12, 0), new MeshBasicMaterial({ toneMapped: false }), pieceLimit);
}

function showGlow(glows: Glow[], make: () => Glow['mesh']): Glow {
  // Being invisible is what marks a glow as free. The list grows only when more of them show at
  // once than ever before, and the caller must set the position, as a used mesh still lies at its
  // last place.
  let glow = glows.find(({ mesh }) => !mesh.visible);
  if (!glow) {
    glow = { mesh: make(), t: 0 };
    glows.push(glow);
    farmScene.add(glow.mesh);
  }
  glow.t = 0;
  glow.mesh.visible = true;
  return glow;
}

function tickGlows(glows: readonly Glow[], life: number, dt: number, show: (glow: Glow, part: number) => void): void {
  for (const glow of glows) {
    if (!glow.mesh.visible) continue;
    glow.t += dt;
    // The part is held at 1, so a long frame can't push the opacity below zero. The last step is
    // applied before the mesh is hidden.
    show(glow, Math.min(1, glow.t / life));
    glow.mesh.visible = glow.t < life;
  }
}

function fadeBeam({ mesh }: Glow, part: number): void {
  mesh.material.opacity = beamOpacity * (1 - part);
}

function widenRing({ mesh }: Glow, part: number): void {
  // Halfway, at 0.3 seconds, the ring is 2.75 times as large and its opacity is down to 0.475.
  mesh.scale.setScalar(1 + 3.5 * part);
  mesh.material.opacity = ringOpacity * (1 - part);
}

function fadeBorder({ mesh }: Glow, part: number): void {
  // The cube keeps the dashes bright for long and fades them late: at half the time the opacity is
  // still about 0.83 of the initial 0.95.
  mesh.material.opacity = ringOpacity * (1 - part ** 3);
}

function makeBorder(): Glow['mesh'] {
  const { count, length, width, distance } = borderDashes;
  // Centred on the mesh's own origin: the nine dashes sit from -4.4 to 4.4. They are laid flat
  // before they are shifted, and `showBorder` turns the whole row.
  const dashes = Array.from({ length: count }, (_, i) =>
    new PlaneGeometry(length, width).rotateX(-Math.PI / 2).translate((i - (count - 1) / 2) * distance, 0, 0),
  );
  return new Mesh(mergeGeometries(dashes), glowMaterial('#ffffff'));
}

function makeBeam(): Glow['mesh'] {
  const material = glowMaterial('#fff4a0');
  material.side = DoubleSide;
  return new Mesh(new CylinderGeometry(0.9, 1.2, 6, 20, 1, true), material);
}

function makeRing(): Glow['mesh'] {
  return new Mesh(new RingGeometry(0.18, 0.3, 28).rotateX(-Math.PI / 2), glowMaterial('#fff3a0'));
}

/**
 * Each glow gets a material of its own, because its opacity changes over time. With a shared one,
 * all beams or rings would fade together.
 */
function glowMaterial(color: string): MeshBasicMaterial {
  return new MeshBasicMaterial({ color, transparent: true, depthWrite: false, toneMapped: false });
}

function tickFlyingMeshes(dt: number): void {
  for (let i = flyingMeshes.length - 1; i >= 0; i--) {
    const flight = flyingMeshes[i];
    if (!flight) continue;
    flight.t += dt / flight.seconds;
    const part = Math.min(1, flight.t);
    flight.mesh.position.lerpVectors(flight.from, flight.to, part);
    // Added on top of the straight line: nothing at both ends, and the full 1.2 halfway.
    flight.mesh.position.y += Math.sin(part * Math.PI) * flightHeight;
    if (part < 1) continue;
    // Taken off the list before the callback runs, so `onArrive` may send off another flight. That
    // one lands at the end of the list, which this backward loop has already passed.
    flyingMeshes.splice(i, 1);
    flight.mesh.removeFromParent();
    flight.onArrive?.();
  }
}
