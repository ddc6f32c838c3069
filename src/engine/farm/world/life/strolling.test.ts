/*
 * Sends a pig on 200 walks through the yard of a building that is still tiny, and checks where it
 * passes.
 */
import { Group, Object3D } from 'three';
import { expect, test } from 'vitest';
import { addBox } from '../models/boxes';
import { chooseTarget, stroll } from './strolling';
import { yardGround } from './yardGround';

test('animals use their whole yard but for the hut in it, which may still be growing', () => {
  const building = new Group();
  addBox(2.6, 0.05, 2.4, '#8a6a48', 0, 0.02, 0, building);
  addBox(1, 0.7, 0.9, '#c89a6a', -0.75, 0.35, -0.6, building);
  building.position.set(10, 0, 20);
  // The half turn brings the hut's middle from (-0.75, -0.6) to (10.75, 20.6), so its near faces
  // lie at x = 10.25 and z = 20.15, the limits checked below.
  building.rotation.y = Math.PI;
  // yardGround takes this scale out again, so the hut blocks the way at its full size.
  building.scale.setScalar(0.01);
  const yard = { x0: 9, z0: 19.1, w: 2, d: 1.8 };
  const ground = yardGround(building, yard);

  const pig = { tx: 9.2, tz: 19.3, wait: 0 };
  const o = new Object3D();
  o.position.set(pig.tx, 0, pig.tz);
  const seen = { left: 0, far: 0 };
  for (let way = 0; way < 200; way++) {
    chooseTarget(pig, yard, o.position, [pig], 0.5, ground);
    while (stroll(o, pig, 0.5, 0.05, 0.05)) {
      const { x, z } = o.position;
      expect(x > 10.25 && z > 20.15, `${x} ${z}`).toBe(false);
      if (x < 9.5) seen.left++;
      if (z > 20.5) seen.far++;
    }
  }
  expect(Math.min(seen.left, seen.far)).toBeGreaterThan(20);
});
