// The cage that closes over who has stepped into a trap.
import { Group } from 'three';
import { farmScene } from '../core/stage';
import { bakeStatic } from '../world/models/baking';
import { addBox } from '../world/models/boxes';

const iron = '#9a9aa2';
const side = 0.8;
const height = 0.7;
const bars = [-0.35, -0.12, 0.12, 0.35];
const thickness = 0.04;

/** One looks in from above, so its roof is of bars, too. `length`: of the animal, from nose to tail. */
export function makeCage(x: number, z: number, length: number): Group {
  const cage = new Group();
  for (const bar of bars) {
    addBox(thickness, thickness, side, iron, bar, height, 0, cage);
    for (const end of [-side / 2, side / 2]) {
      addBox(thickness, height, thickness, iron, bar, height / 2, end, cage);
      addBox(thickness, height, thickness, iron, end, height / 2, bar, cage);
    }
  }
  for (const end of [-side / 2, side / 2]) {
    for (const level of [thickness / 2, height]) {
      addBox(side, 0.06, 0.06, iron, 0, level, end, cage);
      addBox(0.06, 0.06, side, iron, end, level, 0, cage);
    }
  }
  bakeStatic(cage);
  cage.scale.setScalar(Math.max(1, (length + 0.2) / side));
  cage.position.set(x, 0, z);
  farmScene.add(cage);
  return cage;
}
