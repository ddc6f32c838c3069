/*
 * Builds animals, moves their groups by hand and reads the turns of the joints after tickLegs,
 * with no game loop running. The models are found through walkingModels, a list shared by the
 * whole module, so it is emptied before each test. Steps come from the distance covered between
 * ticks, which is why the tests shift positions and never set a speed.
 */
import { SkinnedMesh } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { frameClock } from '../../core/clock';
import { makeAnimal, tickLegs, type WalkingModel, walkingModels } from './animals';
import { boxAnimals, isLeg } from './boxAnimals';

const legs: Readonly<Record<string, number>> = {
  ...{ rabbit: 4, turkey: 2, alpaca: 4, quail: 2, giraffe: 4, zebra: 4, lemur: 4, flamingo: 2, hippo: 4, elephant: 4 },
  ...{ panda: 4, penguin: 2, fox: 4, raccoon: 4, deer: 4, boar: 4, owl: 1, bat: 0, frog: 0, turtle: 0, croc: 0 },
  ...{ ostrich: 2, camel: 4, bear: 4, kangaroo: 2, crow: 2, hen: 2, pig: 4, goat: 4, duck: 0, sheep: 4 },
};

beforeEach(() => {
  walkingModels.length = 0;
});

function animal(kind: string): WalkingModel {
  makeAnimal(kind);
  const model = walkingModels.at(-1);
  if (!model) throw new Error('not rigged');
  tickLegs(0.02);
  return model;
}

function legTurns(model: WalkingModel): number[] {
  return model.legs.map(({ joint }) => joint.rotation.x);
}

test('each animal of boxes swings just the boxes that it stands on', () => {
  // Both sides are arrays, so a new kind must be entered in the table above, and in the same
  // order.
  expect(Object.keys(boxAnimals)).toEqual(Object.keys(legs));
  const found = Object.entries(boxAnimals).map(([kind, boxes = []]) => [kind, boxes.filter(isLeg).length]);
  expect(Object.fromEntries(found)).toEqual(legs);
});

test('four legs go crosswise and two in turn, a large animal takes longer steps, and who stands rests its legs', () => {
  const fox = animal('fox');
  const ostrich = animal('ostrich');
  ostrich.o.scale.setScalar(2);
  for (let i = 0; i < 40; i++) {
    // One walks along x and the other along z, so distance has to count in both directions.
    fox.o.position.x += 0.025;
    ostrich.o.position.z += 0.025;
    tickLegs(0.02);
  }
  // Both cover 0.025 a tick, but at scale 2 the legs need only half the pace: 4.5 against 9.
  expect([fox.walk, ostrich.walk]).toEqual([expect.closeTo(9), expect.closeTo(4.5)]);
  // A positive product of x and z marks one diagonal pair of legs. All four comparisons being
  // false means that this pair turns one way while the other pair turns the opposite way.
  const byPlace = fox.legs.map(({ joint }) => [joint.position.x * joint.position.z > 0, joint.rotation.x > 0]);
  expect(byPlace.map(([isCross, isForward]) => isCross === isForward)).toEqual(new Array(4).fill(false));
  const [left = 0, right = 0] = legTurns(ostrich);
  expect(left).toBeCloseTo(-right);
  expect(Math.abs(left)).toBeGreaterThan(0.3);

  // A leap of 50 in one tick must not count as walking: the pace stays at 9, and the legs come to
  // rest within 40 ticks.
  fox.o.position.x += 50;
  for (let i = 0; i < 40; i++) tickLegs(0.02);
  expect(fox.walk).toBeCloseTo(9);
  expect(Math.max(...legTurns(fox).map(Math.abs))).toBeLessThan(0.01);
});

test('wings beat only in the air', () => {
  const bat = animal('bat');
  frameClock.time = 0.05;
  const wings = (): number[] => bat.wings.map(({ joint }) => joint.rotation.z);
  expect(wings().map(Math.abs)).toEqual([0, 0]);
  bat.o.userData.fly = true;
  tickLegs(0.02);
  const [left = 0, right = 0] = wings();
  // The wings mirror each other, at about 0.887 of a possible 0.9.
  expect([left, right]).toEqual([-right, expect.closeTo(0.9 * Math.sin(1.4))]);
});

test('an animal is one mesh, a kind that nobody has drawn is a sheep, and who has left the farm is forgotten', () => {
  // Every plain object inherits `constructor`, so a lookup that ignored own keys would find a
  // function here and miss the fallback to the sheep.
  const unicorn = animal('constructor').o;
  const meshes: SkinnedMesh[] = [];
  for (const { children } of [unicorn, animal('sheep').o]) {
    for (const part of children) if (part instanceof SkinnedMesh) meshes.push(part);
  }
  expect(meshes).toHaveLength(2);
  // The very same geometry object, not an equal copy: animals of one kind share it.
  expect(meshes[0]?.geometry).toBe(meshes[1]?.geometry);
  unicorn.removeFromParent();
  // Leaving the parent changes nothing in the list by itself; the next tick is expected to drop
  // the model.
  tickLegs(0.02);
  expect(walkingModels.map(({ o }) => o)).not.toContain(unicorn);
});
