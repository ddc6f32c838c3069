/*
 * Runs small levels under the free isometric controller and the isometric camera until the cutaway
 * has settled, then checks that it is open (1) or closed (0). One engine serves all cases, each
 * entering a level of its own: the first table sets blocks near the player, the second a model.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { cutawayUniforms } from '../../scene/cutaway';
import { closeEngine, engine, enterLevel, frameTime, openEngine } from '../testEngine';

vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt('icon_player'));

beforeAll(openEngine);
afterAll(closeEngine);

// The low wall is the case with x = 1: its top stays at 1, while the others reach up to 5.
test.each([
  ['before a house', 'wood', [-5, 1, -5], 0],
  ['behind one', 'wood', [3, 1, 3], 1],
  ['behind a high barrier', 'barrier', [3, 1, 3], 0],
  ['behind a low wall', 'wood', [1, 1, 1], 0],
] as const)('who stands %s sees through it or not', (_name, type, [x, y, z], on) => {
  enterLevel({
    components: [{ type: 'isoFree' }, { type: 'cameraIso' }],
    blocks: [
      { type: 'grass', from: [-6, 0, -6], to: [6, 0, 6] },
      { type, from: [x, y, z], to: [x + 2, x === 1 ? 1 : 5, z + 2] },
    ],
  });
  // The uniform closes only a share of its gap in each frame, so it needs many of them to come
  // within the 0.005 that `toBeCloseTo` allows.
  for (let i = 0; i < 90; i++) engine.frame(frameTime, i < 2 || i > 85);
  expect(cutawayUniforms.on.value).toBeCloseTo(on);
});

test.each([
  ['a ship', 9, 1],
  ['a lantern', 2, 0],
] as const)('who stands behind %s sees through it or not', (_name, scale, on) => {
  enterLevel({
    components: [{ type: 'isoFree' }, { type: 'cameraIso' }],
    blocks: [{ type: 'grass', from: [-6, 0, -6], to: [6, 0, 6] }],
    entities: [{ type: 'model', key: 'nothing', pos: [3, 3, 3], scale }],
  });
  for (let i = 0; i < 90; i++) engine.frame(frameTime, i < 2 || i > 85);
  expect(cutawayUniforms.on.value).toBeCloseTo(on);
});
