/*
 * Plays frames by hand, poseStep first and then the matrices as in drawing, since each reads what
 * the other noted about the figure.
 */
import { Group } from 'three';
import { expect, test } from 'vitest';
import { farmPlayer } from '../../core/player';
import { poseInTurns, poseStep } from './poses';

test.each([
  ['near the farmer is posed for every picture', 0, [1, 1, 1, 1]],
  ['away from him is posed for every other one, and loses no time', 20, [1, 0, 2, 0]],
])('who is %s', (_, away, steps) => {
  const figure = new Group();
  const limb = new Group();
  figure.add(limb);
  poseInTurns(figure);
  farmPlayer.o.position.set(0, 0, 0);
  const look = (): number => {
    const step = poseStep(figure, 1);
    figure.position.x += 1;
    figure.updateMatrixWorld();
    return step;
  };
  figure.position.set(away, 0, 0);
  // Far away, the second frame gives 0 and the third 2, so the limbs still move by the full time.
  expect([look(), look(), look(), look()]).toEqual(steps);

  // What he looked like when he went out of sight is no pose to be seen in again.
  figure.visible = false;
  expect(look()).toBe(0);
  figure.visible = true;
  // Hiding has cleared the kept pose, so this is one frame's time and not two.
  expect(look()).toBe(1);
  expect(limb.matrixWorld.elements[12]).toBe(figure.position.x);
});
