/*
 * Checks how a chosen graphics mode is remembered, and how a mode rewrites a level's list of
 * components. The first test works on the shared game config and the platform's storage, so both
 * are put back after each test. The second hands the mode over itself and needs neither.
 */
import { afterEach, expect, test } from 'vitest';
import { platformBridge } from '../../base/bridge';
import { gameConfig, storageKey } from '../../base/config';
import { type GraphicsMode, loadGraphicsMode, saveGraphicsMode } from '../../base/graphicsMode';
import { applyGraphicsMode } from './graphicsLooks';

const { graphics, graphicsToggle } = gameConfig;

afterEach(() => {
  Object.assign(gameConfig, { graphics, graphicsToggle });
  platformBridge.storage.removeItem(storageKey('graphics'));
});

test('the choice lasts until a build has another usual mode, or takes the choice away', () => {
  expect(loadGraphicsMode()).toBeUndefined();
  saveGraphicsMode('pixel');
  expect(loadGraphicsMode()).toBe('pixel');
  // A new usual mode outdoes the stored 'pixel', until the player chooses again.
  gameConfig.graphics = 'cartoon';
  expect(loadGraphicsMode()).toBe('cartoon');
  saveGraphicsMode('real');
  expect(loadGraphicsMode()).toBe('real');
  gameConfig.graphicsToggle = false;
  expect(loadGraphicsMode()).toBe('cartoon');
});

test.each<[GraphicsMode, string, number, object[]]>([
  ['real', 'real', 0.15, [{ exposure: 0.9, maxPixelRatio: 2 }]],
  ['cartoon', 'cartoon', 0.6, []],
  ['pixel', 'real', 0.15, [{ pixel: true, levels: 22 }]],
])('the mode "%s" changes only levels that have several looks', (mode, style, light, postfx) => {
  const plain = [{ type: 'environment', light: 1 }, { type: 'postfx' }];
  const mouth = [{ type: 'mouth3d' }, ...plain];
  applyGraphicsMode(plain, mode);
  expect(plain).toEqual([{ type: 'environment', light: 1 }, { type: 'postfx' }]);
  applyGraphicsMode(mouth, mode);
  // The length counts too: the cartoon loses its postfx and is left with two entries.
  expect(mouth).toMatchObject([{ style }, { light }, ...postfx]);
});
