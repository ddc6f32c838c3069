// The small tree of orchards and wild fruit.
import type { Object3D } from 'three';
import { addBox } from '../models/boxes';
import { addBoxes } from './parts';

/** With a colour it bears three fruits. */
export function makeFruitTree(group: Object3D, x: number, z: number, fruit?: string): void {
  addBoxes(group, [
    [0.14, 0.6, 0.14, '#7a5030', x, 0.3, z],
    [0.7, 0.6, 0.7, '#4a9a3a', x, 0.85, z],
    [0.5, 0.3, 0.5, '#5ab048', x, 1.25, z],
  ]);
  if (!fruit) return;
  addBox(0.12, 0.12, 0.12, fruit, x + 0.36, 0.8, z + 0.1, group);
  addBox(0.12, 0.12, 0.12, fruit, x - 0.2, 0.95, z + 0.36, group);
  addBox(0.12, 0.12, 0.12, fruit, x + 0.1, 0.7, z - 0.36, group);
}
