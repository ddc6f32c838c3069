/*
 * Loads small levels into one engine and looks at what the load left in it: entities and blocks,
 * the player's values, lights and sky, and the number of objects on the GPU. The engine is opened
 * once and shared, so each test loads its own level before it looks. Every level goes through
 * loadDef with -1, as one without a place in the campaign; startGame and frame follow only where
 * the level has to be played.
 */
import { Color } from 'three';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { Portal, Star } from '../../entities/createEntity';
import type { BlockDef, EntityDef, LevelDef } from '../../level/definition';
import { engine, openEngine, smallLevel } from '../testEngine';

vi.mock('../../base/artFiles', async () =>
  (await import('../testEngine')).blankArt('star', 'portal_frame', 'crystal_red'),
);

beforeAll(openEngine);

afterEach(() => {
  vi.restoreAllMocks();
});

const star = (x: number): EntityDef => ({ type: 'star', pos: [x, 1, 0] });
const portal: EntityDef = { type: 'portal', pos: [4, 1, 0] };

// Without requiredStars all stars of the level are asked for, so a single star keeps the portal
// shut. Asking for 3 where there are none leaves it open.
test.each<[string, boolean, Partial<LevelDef>]>([
  ['nothing is asked for', true, {}],
  ['all its stars are asked for', false, { entities: [star(1)] }],
  ['no star is asked for', true, { entities: [star(1)], requiredStars: 0 }],
  ['more stars are asked for than there are', true, { requiredStars: 3 }],
  ['a crystal is asked for', false, { requiredCrystals: ['red'] }],
  ['the player brings the crystal along', true, { requiredCrystals: ['red'], startColors: ['red'] }],
  ['an item is asked for', false, { requiredItems: [{ item: 'chave', n: 1 }] }],
  ['no piece of the item is asked for', true, { requiredItems: [{ item: 'chave', n: 0 }] }],
])('when %s, the open portal is %s', (_name, open, fields) => {
  // The entities are set after the spread, as the case's own list would otherwise replace the
  // portal.
  engine.loadDef(smallLevel({ ...fields, entities: [portal, ...(fields.entities ?? [])] }), -1);
  expect(engine.entities.find(entity => entity instanceof Portal)?.open).toBe(open);
});

test('an entity that cannot be built is left out, and the stars after it keep their numbers and their ghosts', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const ghosts: number[] = [];
  vi.spyOn(Star.prototype, 'setGhost').mockImplementation(function (this: Star, taken) {
    if (taken) ghosts.push(this.index);
  });
  const broken = { type: 'star' } as unknown as EntityDef;
  // The star without a place still uses up number 1, so the second good star is number 2, the one
  // recorded as taken below.
  const def = smallLevel({ id: 'estrelas', entities: [star(1), broken, { type: 'dragão', pos: [0, 1, 0] }, star(2)] });
  engine.progress.star(def.id, 2);
  engine.loadDef(def, -1);
  expect(engine.entities.map(entity => entity instanceof Star && entity.index)).toEqual([0, 2]);
  expect(engine.starsTotal).toBe(2);
  expect(ghosts).toEqual([2]);
  expect(warn).toHaveBeenCalledTimes(2);
});

test('a level that lacks nearly everything still loads, and tells once what it lacks', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const broken = { id: 'vazia', start: { pos: [0, Number.NaN, 0], view: 7 }, components: 'health' };
  engine.loadDef(broken as unknown as LevelDef, -1);
  engine.startGame(true);
  engine.frame(1 / 60, false);
  expect(engine).toMatchObject({ entities: [], view: 0, state: 'playing', player: { x: 0 } });
  // Each faulty value gives way to a usable one: the place with NaN becomes x 0, view 7 becomes 0,
  // and the missing lists are empty.
  expect(warn).toHaveBeenCalledOnce();
  expect(warn.mock.lastCall?.[1]).toBe('blocks, entities, requiredCrystals, components, start');
});

test.each([
  [5000, true],
  [5001, false],
])('of a level of %i blocks all is built at once: %s', (blocks, whole) => {
  // 100 by 50 blocks make 5000, and the extra stone one more.
  const ground: BlockDef = { type: 'grass', from: [0, 0, 0], to: [99, 0, 49] };
  const extra: BlockDef = { type: 'stone', at: [99, 3, 49] };
  engine.loadDef(smallLevel({ blocks: blocks > 5000 ? [ground, extra] : [ground] }), -1);
  // The block data is whole either way; only the building of the chunks is put off.
  expect(engine.world.blocks).toHaveLength(blocks);
  expect(engine.worldR.pendingChunks === 0).toBe(whole);
});

test('a load starts a new run and leaves the state and the level record alone', () => {
  const def = smallLevel({
    startColors: ['blue'],
    components: [
      { type: 'platformer', airJumps: 1, speed: 1.5 },
      { type: 'health', max: 5 },
      { type: 'environment', sky: 'color', skyColor: '#123456', light: 0.5, shadows: false },
    ],
  });
  // Compared again after the load, which must not write into the level's own record.
  const before = structuredClone(def);
  engine.toTitle();
  Object.assign(engine, { hp: 1, stats: { time: 9, hits: 2, falls: 1 } });
  engine.loadDef(def, -1);
  expect(engine).toMatchObject({
    state: 'title',
    hp: 5,
    unlocked: new Set(['blue']),
    stats: { time: 0, hits: 0, falls: 0 },
    player: { airJumps: 1, speedMul: 1.5, jumpMul: 1, hurtInvuln: 1.3 },
    hemi: { intensity: 0.8 },
    sun: { castShadow: false },
    scene: { background: new Color('#123456') },
  });
  expect(def).toEqual(before);

  // Nothing of the level before may remain: without light 0.5 the intensity goes from 0.8 back to
  // 1.6, and the plain sky is gone.
  engine.loadDef(smallLevel({ components: [] }), -1);
  expect(engine).toMatchObject({ hp: 1, hemi: { intensity: 1.6 }, scene: { background: null } });
});

test('another theme reaches the lights, the picture and all that the level is built from', () => {
  engine.loadDef(smallLevel({ id: 'tema', components: [] }), -1);
  const { amb, hemi, postUniforms, sun, worldR } = engine;
  // Read afresh at each call, since the lights stay the same objects while their values change.
  const shown = (): unknown[] => [
    ...[amb.color, hemi.color, sun.color].map(color => color.getHexString()),
    amb.intensity,
    postUniforms.sat.value,
  ];
  const usual = shown();
  const light = { ambient: '#112233', hemiSky: '#445566', sun: '#778899', ambientIntensity: 2 };
  engine.applyTheme({ light, pixel: { saturation: 0.5 } });
  expect(shown()).toEqual(['112233', '445566', '778899', 2, 0.5]);
  expect(engine.def.id).toBe('tema');
  expect(engine.worldR).not.toBe(worldR);
  // An empty theme goes back to the usual values and keeps nothing of the one before.
  engine.applyTheme({ light: {}, pixel: {} });
  expect(shown()).toEqual(usual);
});

test('levels loaded one after the other leave nothing behind on the GPU', () => {
  const def = smallLevel({
    weather: { type: 'rain' },
    entities: [star(1), portal, { type: 'crystal', color: 'red', pos: [2, 1, 0] }],
    blocks: [
      { type: 'grass', from: [-6, 0, -6], to: [6, 0, 6] },
      { type: 'color', color: 'red', at: [1, 3, 0] },
      { type: 'fire', at: [3, 1, 0] },
      { type: 'water', at: [5, 0, 0] },
    ],
  });
  const play = (): object => {
    engine.loadDef(def, -1);
    engine.startGame(true);
    for (let i = 0; i < 3; i++) engine.frame(1 / 60);
    // A copy, because three goes on changing this object.
    return { ...engine.renderer.info.memory };
  };
  // The first round sets the measure, with whatever is kept for later levels already in it;
  // something left behind in each round would show as a higher count in the fourth.
  const first = play();
  play();
  play();
  expect(play()).toEqual(first);
});
