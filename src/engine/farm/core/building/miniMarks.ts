// The plus marks on the ground where a small machine can stand.
import {
  BufferAttribute,
  type BufferGeometry,
  Color,
  type InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { markShared } from '../../../base/shared';
import { activeHorde } from '../../defence/activeHorde';
import { movingInstances, showInstances } from '../../world/models/instances';
import { frameClock } from '../clock';
import { distance } from '../math';
import { farmPlayer } from '../player';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { dropTapTarget, setTapTarget } from '../tapTargets';
import { type MiniSpot, miniSpots } from './miniSpots';

const reach = 6;
const reachWhileMoving = 22;
const height = 0.1;
const mostMarks = 256;
const light = '#fffaf0';
/** A finger needs more room than the mark takes. */
const touchSize = 0.9;

/** What a tap hits. The marks are drawn all at once, so these stand in no scene. */
const miniMarks: Mesh[] = [];
const touchShape = markShared(new PlaneGeometry(touchSize, touchSize).rotateX(-Math.PI / 2));
const markMaterial = markShared(new MeshBasicMaterial({ vertexColors: true, transparent: true, depthWrite: false }));

/** One mesh for the quiet marks and one for those that call for the machine that is being moved. */
let drawn: { quiet: InstancedMesh; calling: InstancedMesh } | undefined;
const matrix = new Matrix4();

/** Shows the free gaps around the farmer; `moving`: all those to which a machine can be taken. */
export function refreshMiniMarks(moving: boolean): void {
  for (const mark of miniMarks) dropTapTarget(mark);
  miniMarks.length = 0;
  if (session.visitId) return;
  // In an attack every tap means an enemy, or the way there.
  const spots = activeHorde && !moving ? [] : miniSpots().values();
  for (const spot of spots) {
    if (miniMarks.length < mostMarks && isMarked(spot, moving)) addMark(spot);
  }
  if (!drawn && miniMarks.length === 0) return;
  drawn ??= {
    quiet: marksMesh(square(0.62, 0.62, 0, '#3a1e0c', 0.18)),
    // Green on grass needs an edge.
    calling: marksMesh(square(0.8, 0.8, 0, light, 0.9), square(0.66, 0.66, 0.01, '#2bb13a', 1)),
  };
  draw(drawn.quiet, !moving);
  draw(drawn.calling, moving);
}

/** Lets the marks pulse to which a machine can be taken. */
export function tickMiniMarks(moving: boolean): void {
  markMaterial.opacity = moving ? 0.8 + 0.2 * Math.sin(5 * frameClock.time) : 1;
}

function isMarked(spot: MiniSpot, moving: boolean): boolean {
  if (farmState.mini?.[spot.id]) return false;
  if (distance(spot, farmPlayer.o.position) >= (moving ? reachWhileMoving : reach)) return false;
  return moving || spot.near.some(id => farmState.built[id]);
}

function addMark({ id, x, z }: MiniSpot): void {
  const mark = new Mesh(touchShape, markMaterial);
  mark.position.set(x, height, z);
  mark.updateMatrixWorld();
  setTapTarget(mark, { kind: 'miniMark', spot: id });
  miniMarks.push(mark);
}

function draw(mesh: InstancedMesh, isMeant: boolean): void {
  const marks = isMeant ? miniMarks : [];
  for (const [i, { position }] of marks.entries()) mesh.setMatrixAt(i, matrix.makeTranslation(position));
  showInstances(mesh, marks.length);
}

function marksMesh(...ground: readonly BufferGeometry[]): InstancedMesh {
  const plus = [square(0.3, 0.09, 0.02, light, 0.9), square(0.09, 0.3, 0.02, light, 0.9)];
  return movingInstances(mergeGeometries([...ground, ...plus]), markMaterial, mostMarks);
}

function square(w: number, d: number, y: number, colour: string, opacity: number): BufferGeometry {
  const plane = new PlaneGeometry(w, d).rotateX(-Math.PI / 2).translate(0, y, 0);
  const corner = [...new Color(colour).toArray(), opacity];
  plane.setAttribute('color', new BufferAttribute(Float32Array.from([0, 1, 2, 3].flatMap(() => corner)), 4));
  return plane;
}
