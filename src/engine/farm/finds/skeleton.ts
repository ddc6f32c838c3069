// The skeleton who has waited on his island since his ship went down.
import { Group, MathUtils, type Object3D } from 'three';
import { frameClock } from '../core/clock';
import { distance, type Point, yawTo } from '../core/math';
import { bakeStatic } from '../world/models/baking';
import { addBox } from '../world/models/boxes';

export interface Skeleton {
  readonly o: Group;
  readonly head: Group;
  readonly jaw: Object3D;
  /** The one that he waves with. */
  readonly arm: Group;
}

type Part = readonly [w: number, h: number, d: number, x: number, y: number, z: number];

const bone = '#efe9d8';
const neck = 1.16;
/** As large as the heads of the living. */
const headSize = 1.45;
const jawHeight = -0.01;
/** So far he turns to the farmer; his face stays in sight. */
const widestTurn = 1;
const callingReach = 9;
const shoulder = { x: 0.24, y: 1.08 };

const bodyParts: readonly Part[] = [
  ...[1, 0.88, 0.76].map((y): Part => [0.34, 0.05, 0.12, 0, y, 0]),
  [0.06, 0.48, 0.06, 0, 0.82, -0.04],
  [0.06, 0.5, 0.06, -0.24, 0.86, 0],
  [0.07, 0.56, 0.07, -0.1, 0.28, 0],
  [0.07, 0.56, 0.07, 0.1, 0.28, 0],
];

export function makeSkeleton(): Skeleton {
  const o = new Group();
  const body = new Group();
  for (const part of bodyParts) addBone(body, part);
  bakeStatic(body);

  const head = new Group();
  head.position.y = neck;
  head.scale.setScalar(headSize);
  addBone(head, [0.34, 0.34, 0.32, 0, 1.38 - neck, 0]);
  for (const x of [-0.08, 0.08]) addBox(0.1, 0.1, 0.04, '#222222', x, 1.4 - neck, 0.15, head);
  addBox(0.04, 0.06, 0.04, '#222222', 0, 1.31 - neck, 0.15, head);
  head.add(makeHat());
  bakeStatic(head);
  const jaw = new Group();
  jaw.position.y = jawHeight;
  addBone(jaw, [0.28, 0.08, 0.24, 0, 0, 0.03]);
  for (const x of [-0.08, 0, 0.08]) addBox(0.015, 0.05, 0.02, '#222222', x, 0.02, 0.15, jaw);
  bakeStatic(jaw);
  head.add(jaw);

  const arm = new Group();
  arm.position.set(shoulder.x, shoulder.y, 0);
  addBone(arm, [0.06, 0.5, 0.06, 0, -0.22, 0]);

  o.add(body, head, arm);
  return { o, head, jaw, arm };
}

/** A captain's hat that has seen better days, pushed back so that his face shows. */
function makeHat(): Group {
  const hat = new Group();
  hat.position.set(0, 1.55 - neck, -0.03);
  hat.rotation.x = -0.3;
  addBox(0.5, 0.05, 0.46, '#7a3a2a', 0, 0, 0, hat);
  addBox(0.32, 0.16, 0.3, '#7a3a2a', 0, 0.1, -0.02, hat);
  addBox(0.34, 0.04, 0.32, '#e8b43c', 0, 0.05, -0.02, hat);
  addBox(0.5, 0.16, 0.05, '#5e2a20', 0, 0.09, 0.2, hat);
  addBone(hat, [0.09, 0.08, 0.02, 0, 0.1, 0.235]);
  return hat;
}

function addBone(parent: Object3D, [w, h, d, x, y, z]: Part): Object3D {
  return addBox(w, h, d, bone, x, y, z, parent);
}

/** He sways, and looks at the farmer; when he comes near, he waves and his jaw rattles. */
export function moveSkeleton({ o, head, jaw, arm }: Skeleton, farmer: Readonly<Point>): void {
  const { time } = frameClock;
  const isCalling = distance(o.position, farmer) < callingReach;
  const turn = MathUtils.clamp(yawTo(o.position, farmer), -widestTurn, widestTurn);
  o.rotation.set(0, 0.6 * turn, 0.03 * Math.sin(1.3 * time));
  head.rotation.set(0.06 * Math.sin(1.7 * time), 0.4 * turn, 0.1 * Math.sin(0.9 * time));
  const rattles = isCalling && Math.sin(1.1 * time) > 0;
  jaw.position.y = jawHeight - (rattles ? 0.05 * Math.abs(Math.sin(16 * time)) : 0);
  arm.rotation.z = isCalling ? 2.5 + 0.4 * Math.sin(7 * time) : 0.1;
}
