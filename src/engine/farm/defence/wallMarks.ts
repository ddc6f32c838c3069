// What can be tapped on at the borders: the pieces that stand, and small signs where one is missing.
import {
  BoxGeometry,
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
import { markShared } from '../../base/shared';
import { padAt } from '../core/building/pads';
import { distance, type Point } from '../core/math';
import { isOpen } from '../core/openings';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { movingInstances, showInstances } from '../world/models/instances';
import { emojiTexture } from '../world/models/signs';
import { isFallen, standingWalls, wallOn, wallSlots } from './wallList';
import { openWallPanel } from './wallPanel';
import type { WallSlot } from './wallSlots';

/** Fallen pieces call from afar; free places only beside a farmer who stands there, or the signs would be in his way. */
const reach = { fallen: 7, free: 3.4, standing: 12 };
const mostMarks = 24;
/** From the middle of a pad to a sign beside it. */
const padRoom = 2;
/** A piece whose middle is so near to that of a pad lies under it. */
const padMiddle = 0.8;
/** A plate on a post, tilted back toward the camera, and so large that it can be read on a phone. */
const plate = { width: 1.3, height: 0.5, tilt: -0.75 };
/** So high it hangs: what calls for a repair looks over the highest wall beside it. */
const heights = { free: 0.8, fallen: 2 };
const post = { width: 0.08, below: 0.15, colour: '#7a4a22' };
/** A part of the plate's picture that shows nothing but its ground. */
const blank = { u: 0.08, v: 0.5 };
/** A finger needs more room than a wall or its plate takes. */
const touch = { height: 1, depth: 0.6, plate: 0.9 };

/** What a tap hits. They stand in no scene: what is seen there is drawn otherwise. */
const touched: Mesh[] = [];
const touchShape = markShared(new BoxGeometry(1, 1, 1).translate(0, 0.5, 0));
const touchMaterial = markShared(new MeshBasicMaterial());
const matrix = new Matrix4();

/** One mesh for the signs of a kind, however many there are. */
let signs: Readonly<Record<'free' | 'fallen', InstancedMesh>> | undefined;
let shown = '';

/** Looks around the farmer; `stands`: he isn't just passing by. */
export function refreshWallMarks(stands: boolean): void {
  if (session.visitId) return;
  const place = farmPlayer.o.position;
  const near = (slot: WallSlot, range: number): boolean => distance(slot, place) < range;
  const all = [...wallSlots.values()];
  const fallen = all.filter(slot => isFallen(slot.id) && near(slot, reach.fallen));
  const isFree = (slot: WallSlot): boolean => !wallOn(slot.id) && near(slot, reach.free) && !padAt(slot, padMiddle);
  const free = stands && isOpen('hordes') ? all.filter(isFree) : [];
  const standing = standingWalls.filter(slot => near(slot, reach.standing));
  const now = [fallen, free, standing].map(slots => slots.map(({ id }) => id).join()).join(';');
  if (now === shown) return;
  shown = now;

  for (const mesh of touched) dropTapTarget(mesh);
  touched.length = 0;
  for (const slot of [...fallen, ...free, ...standing]) addTouch(slot);
  for (const slot of fallen) addPlateTouch(slot);
  if (!signs && fallen.length + free.length === 0) return;
  signs ??= makeSigns();
  drawSigns(signs.free, free);
  drawSigns(signs.fallen, fallen);
}

/** Whoever knows the hordes will soon see the signs. */
export function prepareWallMarks(): void {
  if (!session.visitId && isOpen('hordes')) signs ??= makeSigns();
}

function makeSigns(): NonNullable<typeof signs> {
  return { free: signMesh('🧱+', heights.free), fallen: signMesh('🔧', heights.fallen) };
}

function addTouch(slot: WallSlot): void {
  const { x, z, hor, len } = slot;
  const mesh = new Mesh(touchShape, touchMaterial);
  mesh.position.set(x, 0, z);
  mesh.scale.set(hor ? len : touch.depth, touch.height, hor ? touch.depth : len);
  letTap(mesh, slot, true);
}

/** The plate of a fallen piece hangs over it: whoever taps there means nothing else. */
function addPlateTouch(slot: WallSlot): void {
  const { x, z } = besidePad(slot);
  const mesh = new Mesh(touchShape, touchMaterial);
  mesh.position.set(x, heights.fallen - touch.plate / 2, z);
  mesh.scale.set(plate.width, touch.plate, touch.depth);
  letTap(mesh, slot, false);
}

function letTap(mesh: Mesh, { id, x, z }: WallSlot, givesWay: boolean): void {
  mesh.updateMatrixWorld();
  setTapTarget(mesh, { kind: 'thing', givesWay, place: { x, z }, onTap: () => openWallPanel(id) });
  touched.push(mesh);
}

function drawSigns(mesh: InstancedMesh, slots: readonly WallSlot[]): void {
  const drawn = slots.slice(0, mostMarks);
  for (const [i, slot] of drawn.entries()) {
    const { x, z } = besidePad(slot);
    mesh.setMatrixAt(i, matrix.makeTranslation(x, 0, z));
  }
  showInstances(mesh, drawn.length);
}

/** Where the sign of a piece stands: in its middle, or aside of the pad that sells the land behind it. */
function besidePad({ x, z, hor }: WallSlot): Readonly<Point> {
  const pad = padAt({ x, z }, padRoom)?.spec;
  if (!pad) return { x, z };
  const aside = (place: number, middle: number): number => middle + (place < middle ? -padRoom : padRoom);
  return hor ? { x: aside(x, pad.x), z } : { x, z: aside(z, pad.z) };
}

function signMesh(text: string, height: number): InstancedMesh {
  const front = new PlaneGeometry(plate.width, plate.height).rotateX(plate.tilt).translate(0, height, 0.06);
  const length = height - post.below;
  const stick = new BoxGeometry(post.width, length, post.width).translate(0, length / 2, 0);
  const corners = stick.getAttribute('uv');
  for (let i = 0; i < corners.count; i++) corners.setXY(i, blank.u, blank.v);
  const shape = mergeGeometries([tint(front, '#ffffff'), tint(stick, post.colour)]);
  const look = { map: emojiTexture(text), vertexColors: true, transparent: true, alphaTest: 0.5, toneMapped: false };
  return movingInstances(shape, new MeshBasicMaterial(look), mostMarks);
}

function tint(shape: BufferGeometry, colour: string): BufferGeometry {
  const { r, g, b } = new Color(colour);
  const { count } = shape.getAttribute('position');
  const colours = Float32Array.from({ length: count * 3 }, (_, i) => [r, g, b][i % 3] ?? 0);
  return shape.setAttribute('color', new BufferAttribute(colours, 3));
}
