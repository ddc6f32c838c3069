/*
 * Checks which places draw insects and which beds draw crows, using the real shared state instead
 * of mocks. The helpers fill the maps and lists that the rules read, and everything is reset
 * before each test. The farmer stands at the origin and things are placed along x, so an x without
 * its sign is the distance.
 */
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { buildingObjects } from '../core/building/buildingObjects';
import { farmPlayer } from '../core/player';
import { type Producer, producers } from '../core/production/producers';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { dayState } from '../world/sky/day';
import { openBeds } from './crows';
import { insectSlots } from './insectRules';
import { insectSources } from './insectSources';

function build(spot: string, key: string, x: number): void {
  const object = new Group();
  object.position.x = x;
  buildingObjects.set(spot, object);
  farmState.built[spot] = key;
}

/**
 * Only the fields that the rules read are given, hence the cast.
 */
function grow(part: object): void {
  producers.push(part as Producer);
}

beforeEach(() => {
  setFarmState(newFarmState());
  buildingObjects.clear();
  producers.length = 0;
  dayState.night = 0;
  farmPlayer.o.position.set(0, 0, 0);
});

test('hives, orchards, zoo animals, fruit trees and crops draw insects from near by; at night all of them glow', () => {
  build('a', 'colmeia', 10);
  build('b', 'pomar', -20);
  build('c', 'aquario', 6);
  build('d', 'casa', 2);
  // Just outside the 24 for buildings, as the tree at 21 is outside the 20 for producers; neither
  // may appear in the rows.
  build('e', 'colmeia', 25);
  grow({ kind: 'wild', x: 3, z: 0 });
  grow({ kind: 'bed', lead: true, groupX: 4, groupZ: 0 });
  grow({ kind: 'bed', lead: false, groupX: 4, groupZ: 0 });
  grow({ kind: 'wild', x: 21, z: 0 });
  const rows = () => insectSources().map(({ x, y, bee, n }) => [x, y, bee, n]);
  expect(rows()).toEqual([
    [10, 0.8, 1, 5],
    [-20, 1.1, 0.6, 3],
    [6, 0.9, 0, 1],
    [3, 1.4, 0.7, 2],
    [4, 0.6, 0.25, 2],
  ]);
  dayState.night = 1;
  expect(rows()[0]).toEqual([10, expect.closeTo(0.88), 'fly', 5]);

  // Seven places go to the nearest sources first: two each at 3 and 4, one at 6, and the last two
  // to the hive, which wanted five.
  const places = insectSlots(insectSources(), farmPlayer.o.position, 7).map(({ x }) => x);
  expect(places).toEqual([3, 3, 4, 4, 6, 10, 10]);
});

test('crows come only to beds that no scarecrow guards', () => {
  // The bed at 40 is beyond the crows' sight of 30. A scarecrow at 0 then guards the one at 6 but
  // not the one at 8, since it reaches less than 7.
  for (const x of [6, 8, 40]) grow({ kind: 'bed', lead: true, groupX: x, groupZ: 0 });
  expect(openBeds()).toHaveLength(2);
  build('a', 'espantalho', 0);
  expect(openBeds()).toEqual([{ x: 8, z: 0 }]);
  // A damaged scarecrow guards nothing, so the bed at 6 is open again.
  farmState.damaged.a = true;
  expect(openBeds()).toHaveLength(2);
});
