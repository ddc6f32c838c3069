// An animal of boxes as one mesh: its legs and wings hang on bones, so that it is drawn at once and still walks.
import {
  Bone,
  BufferAttribute,
  type BufferGeometry,
  Group,
  type Mesh,
  MeshStandardMaterial,
  Skeleton,
  SkinnedMesh,
} from 'three';
import { markShared } from '../../../base/shared';
import { addBox } from '../models/boxes';
import { paintMeshes } from '../models/painting';
import { type Box, gaitPhase, isLeg } from './boxAnimals';

export interface Leg {
  readonly joint: Bone;
  /** Where in the swing it begins. */
  readonly phase: number;
}

export interface Wing {
  readonly joint: Bone;
  /** −1 on the side toward −x, 1 on the other. */
  readonly side: number;
}

export interface BoxFigure {
  readonly group: Group;
  readonly legs: Leg[];
  readonly wings: Wing[];
}

/** Animals of the same boxes share their body. */
const bodies = new Map<readonly Box[], BufferGeometry>();

/** Not that of things at rest: a material that also serves skins would change its shader from one to the other. */
let skinMaterial: MeshStandardMaterial | undefined;

export function makeBoxFigure(boxes: readonly Box[]): BoxFigure {
  let body = bodies.get(boxes);
  if (!body) {
    body = markShared(buildBody(boxes));
    bodies.set(boxes, body);
  }
  skinMaterial ??= markShared(new MeshStandardMaterial({ vertexColors: true, flatShading: true }));
  const mesh = new SkinnedMesh(body, skinMaterial);
  mesh.castShadow = true;
  mesh.receiveShadow = true;
  const figure: BoxFigure = { group: new Group().add(mesh), legs: [], wings: [] };
  const joints = [new Bone()];
  const moving = boxes.filter(isMoving);
  const legCount = moving.filter(isLeg).length;
  for (const box of moving) {
    const joint = new Bone();
    joint.position.set(box.x, hingeHeight(box), box.z);
    joints.push(joint);
    if (box.isWing) figure.wings.push({ joint, side: Math.sign(box.x) });
    else figure.legs.push({ joint, phase: gaitPhase(box, legCount) });
  }
  mesh.add(...joints);
  mesh.bind(new Skeleton(joints));
  return figure;
}

function isMoving(box: Box): boolean {
  return box.isWing || isLeg(box);
}

/** Legs turn about their upper end. */
function hingeHeight({ isWing, y, h }: Box): number {
  return isWing ? y : h;
}

function buildBody(boxes: readonly Box[]): BufferGeometry {
  const group = new Group();
  const parts: Mesh[] = [];
  const joints: number[] = [];
  let lastJoint = 0;
  for (const box of boxes) {
    const { w, h, d, colour, x, y, z, lean, isWing } = box;
    const part = addBox(w, h, d, colour, isWing ? x + (Math.sign(x) * w) / 2 : x, y, z, group);
    part.rotation.x = lean;
    parts.push(part);
    const joint = isMoving(box) ? ++lastJoint : 0;
    for (let corner = part.geometry.getAttribute('position').count; corner > 0; corner--) joints.push(joint);
  }
  group.updateMatrixWorld();
  const body = paintMeshes(parts);
  hangOn(body, corner => joints[corner] ?? 0);
  return body;
}

/** Each corner follows one joint, by its number in the skeleton. */
export function hangOn(geometry: BufferGeometry, jointOf: (corner: number) => number): void {
  const { count } = geometry.getAttribute('position');
  const joints = new BufferAttribute(new Uint8Array(count * 4), 4);
  const weights = new BufferAttribute(new Uint8Array(count * 4), 4, true);
  for (let corner = 0; corner < count; corner++) {
    joints.setX(corner, jointOf(corner));
    weights.setX(corner, 1);
  }
  geometry.setAttribute('skinIndex', joints);
  geometry.setAttribute('skinWeight', weights);
}
