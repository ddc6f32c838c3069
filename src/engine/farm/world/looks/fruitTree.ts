// The tree of an orchard that has grown: its like in a small one moves, and so many of those would cost too much.
import { IcosahedronGeometry, type Object3D } from 'three';
import { markShared } from '../../../base/shared';
import { addBox, addShape } from '../models/boxes';

const crown = markShared(new IcosahedronGeometry(0.52, 1));
const apple = markShared(new IcosahedronGeometry(0.09));
const appleColour = '#e2342a';
const apples = [
  [0.4, 0.85, 0.3],
  [-0.36, 0.98, 0.34],
  [0.02, 0.72, 0.5],
  [0.12, 1.2, 0.4],
  [0.46, 1.05, -0.18],
  [-0.5, 0.8, -0.1],
  [-0.15, 0.9, -0.48],
  [0.3, 0.78, -0.42],
  [-0.3, 1.16, -0.32],
] as const;

export function makeFruitTree(group: Object3D, x: number, z: number): void {
  addBox(0.16, 0.6, 0.16, '#7a5030', x, 0.3, z, group);
  addShape(crown, '#4fa63a', x, 0.95, z, group);
  for (const [aside, up, ahead] of apples) addShape(apple, appleColour, x + aside, up, z + ahead, group);
}
