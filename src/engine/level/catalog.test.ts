/*
 * Checks the component catalog against the functions that turn its rows into records. The first
 * test guards the shape of the table, the others the filling in of defaults, the choice of a
 * component for a slot, and the fallback for a level without a component list. Expected values are
 * written out, so a changed default or a new component must be changed here too.
 */
import { expect, test } from 'vitest';
import {
  catalogByType,
  componentCatalog,
  componentDefaults,
  findComponent,
  legacyComponents,
  levelComponents,
  slotComponent,
} from './catalog';
import type { LevelDef } from './definition';

/**
 * Takes one off for `type`, which componentDefaults puts in the record beside the fields.
 */
const keyCount = (type: string): number => Object.keys(componentDefaults(type)).length - 1;

test('the catalog is whole', () => {
  expect(componentCatalog).toHaveLength(51);
  // A type listed twice would leave the map smaller than the list, since a later row replaces an
  // earlier one.
  expect(catalogByType.size).toBe(51);
  expect(componentCatalog.filter(entry => entry.slot).map(entry => entry.type)).toEqual([
    'platformer',
    'swim',
    'grid',
    'isoFree',
    'pointer',
    'cameraSide',
    'cameraFollow',
    'cameraIso',
    'avatar',
  ]);
  for (const entry of componentCatalog) {
    // A component without a help text gets an empty one, which fails here.
    expect(entry.help.length, entry.type).toBeGreaterThan(30);
    // Two fields with one key would share a place in the record, and the later default would win
    // silently.
    expect(new Set(entry.fields.map(field => field.key)).size, entry.type).toBe(entry.fields.length);
    for (const { key, options, default: value } of entry.fields) {
      if (options)
        expect(
          options.map(([option]) => option),
          `${entry.type} ${key}`,
        ).toContain(value);
    }
  }
  expect(['cleaning', 'match3', 'atmosphere', 'fezRotation'].map(keyCount)).toEqual([71, 24, 24, 0]);
});

test('defaults', () => {
  expect(componentDefaults('health')).toEqual({ type: 'health', max: 3, invuln: 1.3 });
  expect(componentDefaults('farm')).toEqual({ type: 'farm', startCoins: 200, timeScale: 1 });
  expect(componentDefaults('match3')).toMatchObject({ goal1: 'score', goal1Piece: '0', goal1N: 3000, goal3: 'none' });
  expect(componentDefaults('cleaning')).toMatchObject({ tool4Mode: 'fill', tool4Skin: 'tooth_resin', tool7Group: '' });
  // The lookup goes through a Map, so a name that plain objects inherit is still an unknown type.
  expect(componentDefaults('constructor')).toEqual({ type: 'constructor' });
});

test('a stored record lies over its defaults', () => {
  // Frozen, so a merge that wrote into the stored record would throw.
  const stored = Object.freeze({ type: 'grid', stepTime: 0.5, extra: 1 });
  expect(findComponent([stored], 'grid')).toEqual({
    type: 'grid',
    stepTime: 0.5,
    maxStep: 1,
    diagonal: true,
    fallDamage: 3,
    extra: 1,
  });
  expect(findComponent([stored], 'timer')).toBeUndefined();
});

test('slots take the first that fits, else the usual', () => {
  // The unknown type has no row and health has no slot, so swim is the first to fit, ahead of
  // platformer.
  const both = [{ type: 'unknown' }, { type: 'health' }, { type: 'swim' }, { type: 'platformer' }];
  expect(slotComponent(both, 'controller')).toMatchObject({ type: 'swim', speed: 3 });
  expect(slotComponent([], 'controller')).toEqual({ type: 'platformer', airJumps: 0, speed: 1, jump: 1 });
  expect(slotComponent([], 'camera')).toEqual({ type: 'cameraSide', height: 12.5, pixelSize: 0 });
  expect(slotComponent(both, 'avatar')).toEqual({ type: 'avatar', model: 'sprite', key: 'icon_player', scale: 1 });
});

test.each<[LevelDef['doubleJump'], number | undefined]>([
  [true, 1],
  [2, 2],
  [false, undefined],
  [undefined, undefined],
])('a level without components and doubleJump %s has %s air jumps', (doubleJump, airJumps) => {
  const def = { doubleJump } as LevelDef;
  const [platformer, ...others] = legacyComponents(def);
  // Strict equality also rejects an `airJumps` key holding undefined, which would cover the
  // default when the records are merged.
  expect(platformer).toStrictEqual(airJumps ? { type: 'platformer', airJumps } : { type: 'platformer' });
  expect(others.map(({ type }) => type)).toEqual(['cameraSide', 'avatar', 'health', 'fezRotation', 'colorPowers']);
  // An empty list is a choice of no components; only a missing one brings the fallback.
  expect(levelComponents({ ...def, components: [] })).toEqual([]);
  expect(levelComponents(def)).toHaveLength(6);
});
