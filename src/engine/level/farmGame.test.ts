/*
 * Checks that `farmOfGame` finds the farm component by its type, wherever it stands in the list,
 * and that one level without it is enough for undefined.
 */
import { expect, test } from 'vitest';
import type { ComponentRecord, LevelDef } from './definition';
import { farmOfGame } from './farmGame';

const farm: ComponentRecord = { type: 'farm', startCoins: 50 };
const withFarm = { components: [{ type: 'environment' }, farm] } as unknown as LevelDef;
const old = {} as LevelDef;

// With no levels `every` holds, yet `farms[0]` is still undefined.
test.each([
  ['each level is one', [withFarm, withFarm], farm],
  ['one level is something else', [withFarm, old], undefined],
  ['there are no levels', [], undefined],
])('a game is a farm when %s', (_, levels, expected) => {
  expect(farmOfGame(levels)).toEqual(expected);
});
