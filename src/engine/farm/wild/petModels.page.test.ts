/*
 * Loads the real models and measures joints in world space, to see that the riding pose and the
 * pets' rest clip truly move the figures. Poses change only when a mixer is updated, so each check
 * advances it first.
 */
import { type Group, type Object3D, Vector3 } from 'three';
import { beforeAll, expect, test } from 'vitest';
import { preloadModels } from '../../base/models';
import { loadCharacterModels } from '../world/life/characterFiles';
import { type FarmCharacter, makeCharacter, makeNpc } from '../world/life/characters';
import { getOutOfSaddle, sitInSaddle } from './horseRider';
import { makePetModel, standUp } from './petModels';

beforeAll(async () => {
  await Promise.all([preloadModels(), loadCharacterModels()]);
});

function placeOf(root: Object3D, joint: string): Vector3 {
  root.updateMatrixWorld(true);
  return root.getObjectByName(joint)?.getWorldPosition(new Vector3()) ?? expect.fail(joint);
}

test("a rider's legs are on both sides of the horse until he gets off", () => {
  const rider = makeCharacter('farmer');
  const apart = (): number => placeOf(rider.figure, 'footLeft').distanceTo(placeOf(rider.figure, 'footRight'));
  const pass = ({ mixer }: FarmCharacter): unknown => mixer?.update(0.1);
  pass(rider);
  const standing = apart();
  // He mounts while set moving, so the saddle pose has to win over that too.
  rider.setMoving(true);
  sitInSaddle(rider);
  pass(rider);
  expect(apart()).toBeGreaterThan(2 * standing);
  getOutOfSaddle(rider);
  pass(rider);
  expect(apart()).toBeLessThan(1.2 * standing);

  const villager = makeNpc('bi_farmer');
  sitInSaddle(villager);
  pass(villager);
  // The villager is another kind of figure, so the turn of its leg is read instead of the feet.
  expect(villager.figure.getObjectByName('leftLeg')?.rotation.z).toBeGreaterThan(0.5);
});

test.each(['cao', 'gato'])('a pet of the kind %s sits down where it stays, and stands up to go on', kind => {
  const pet: Group = makePetModel(kind);
  const { mixer, act, rest } = pet.userData;
  act.weight = 0;
  // makePetModel() only prepares the rest action; here it is started, with act weighted to nothing
  // so that it doesn't blend in.
  rest.play();
  const rumpAfter = (seconds: number): number => {
    mixer.update(seconds);
    return placeOf(pet, 'leftHindleg').y;
  };
  const standing = rumpAfter(0.2);
  // After 3.2 seconds in all the pet is fully down, as sitting begins at 1.6.
  expect(rumpAfter(3)).toBeLessThan(0.5 * standing);
  standUp(pet);
  // An update by 0 applies the rewound pose without letting time pass.
  expect(rumpAfter(0)).toBeCloseTo(standing);
});
