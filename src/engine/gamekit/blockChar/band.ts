// The band in the colour of a team: round the chest, and round the upper left arm.
import type { BufferGeometry } from 'three';
import { markShared } from '../../base/shared';
import { type Box, plain } from './boxes';
import { skinGeometry } from './skin';

const paint = plain('#ffffff');

const boxes: readonly Box[] = [
  // A little deeper than the straps of a backpack, which lie below it.
  { name: 'band', size: [6.4, 1.3, 4.5], at: [0, 3.4, 0], joint: 'torso', paint },
  { name: 'band', size: [1.8, 1, 2], at: [0, -1.4, 0], joint: 'armL', paint },
];

let geometry: BufferGeometry | undefined;

/** All bands share it; it lives for the run. */
export function bandGeometry(): BufferGeometry {
  geometry ??= markShared(skinGeometry(boxes, () => [0, 0, 1, 1]));
  return geometry;
}
