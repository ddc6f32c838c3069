/*
 * Loads small levels that have terrain or props but no blocks into one shared test engine and
 * measures what the undersea ground does to the swimmer, the camera, spawned entities, fish and
 * bubbles. Each test builds its own level through dive, steps the engine on, and then reads
 * positions straight from the engine. The engine is opened once for all of them, so a test begins
 * with a fresh load and not with a fresh engine.
 */
import { Vector3 } from 'three';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { ComponentRecord, LevelDef } from '../../level/definition';
import { closeEngine, engine, enterLevel, openEngine, play } from '../testEngine';

vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt());

beforeAll(openEngine);
afterAll(closeEngine);

const terrain = { type: 'procedural', seed: 5, size: 40, height: 4, scale: 0.05, rocks: 6 };

/** Swims at a height of 12, over hills and no blocks. */
function dive(components: ComponentRecord[], more: Partial<LevelDef> = {}): void {
  // The components given are added to the two basic ones, but a field in more replaces the whole
  // field here: a scene3d of its own drops the terrain above.
  enterLevel({
    start: { pos: [0, 12, 0], view: 0 },
    blocks: [],
    scene3d: { terrain },
    components: [{ type: 'swim' }, { type: 'cameraFollow' }, ...components],
    ...more,
  });
}

/** How far the swimmer is above the ground. */
function depthLeft(): number {
  // The probe starts at 30, well above the hills, so it finds the ground even when the swimmer is
  // already below it. Without a sea the result is NaN, which fails each comparison instead of
  // passing by chance.
  const { x, y, z } = engine.swimmer;
  return y - (engine.sea?.groundBelow(x, 30, z) ?? Number.NaN);
}

test('the ground stops a swimmer, who slides along its slopes, where it is solid', () => {
  dive([{ type: 'scene3d' }]);
  play(6, 'KeyC');
  expect(depthLeft()).toBeGreaterThan(0.3);
  expect(depthLeft()).toBeLessThan(0.8);
  play(6, 'KeyC', 'KeyW');
  expect(engine.swimmer.z).toBeLessThan(-8);
  expect(depthLeft()).toBeGreaterThan(0.3);

  // Without collision the sea is still built and can still be measured, so the swimmer ends more
  // than 1 below its surface.
  dive([{ type: 'scene3d', collision: false }]);
  play(6, 'KeyC');
  expect(depthLeft()).toBeLessThan(-1);
});

test('the camera gives way to a rock behind the swimmer, not to a twig', () => {
  const cameraBehind = (type: string): Vector3 => {
    const thing = { type, pos: [0, 12, 3], scale: 1.5 };
    dive([{ type: 'scene3d' }], { scene3d: { terrain: { type: 'none' }, props: [thing] } });
    for (let i = 0; i < 60; i++) engine.frame(1 / 60);
    // A copy, because the camera goes on moving this vector in the next level.
    return engine.persp.position.clone();
  };
  // No such model exists, so this is where the camera rests with nothing in its way, the measure
  // for the other two.
  const free = cameraBehind('glb:nenhum');
  expect(cameraBehind('coral').distanceTo(free)).toBeLessThan(0.1);
  expect(cameraBehind('rock').distanceTo(free)).toBeGreaterThan(1);
});

test('what appears around the player keeps off the ground', () => {
  const spawner = { type: 'spawner', interval: 0.05, minInterval: 0.05, max: 30, monsterChance: 0 };
  dive([{ type: 'scene3d', collision: false }, spawner], { start: { pos: [0, 0, 0], view: 0 } });
  play(3);
  // Without this the loop below could pass with nothing to look at.
  expect(engine.entities.length).toBeGreaterThan(10);
  for (const { pos } of engine.entities) {
    expect(engine.sea?.collideSphere(new Vector3(...pos), 0.4)).toBe(false);
  }
});

test('schools and bubbles live with the level, and a missing model leaves only the fish out', () => {
  dive([{ type: 'flock', model: 'nenhum' }, { type: 'bubbles' }]);
  play(6);
  const { bubbles, schools } = engine.picture.undersea;
  expect(schools?.schools).toEqual([]);
  const places = bubbles?.points.geometry.getAttribute('position');
  // The level names no places, so six emitters are scattered; 84 points make 14 for each.
  expect(places?.count).toBe(84);
  const heights = Array.from({ length: 84 }, (_, i) => places?.getY(i) ?? Number.NaN);
  // Emitters lie 1 below the start: 12 − 1 = 11.
  expect(Math.min(...heights)).toBeGreaterThanOrEqual(11);
  // A bubble that lived on would be higher by now.
  expect(Math.max(...heights)).toBeLessThan(11 + 5 * 2.8);
  dive([]);
  expect(engine.picture.undersea).toEqual({ schools: undefined, bubbles: undefined });
  expect(engine.sea).toBeUndefined();
});
