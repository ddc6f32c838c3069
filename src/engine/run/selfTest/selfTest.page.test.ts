/*
 * Runs the engine's self tests in a page: first the routes that levels bring along, then simulated
 * keys, route commands and combat on small levels made for the purpose. One engine is opened for
 * all tests, and both the driver and the installed tests act on it. Each test therefore loads its
 * own level before it plays.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { LevelDef } from '../../level/definition';
import { closeEngine, engine, enterLevel, openEngine, toasts } from '../testEngine';
import { installSelfTest, type SelfTest } from './selfTest';
import { createTestDriver, type TestDriver } from './testDriver';

/**
 * Loaded eagerly, because the list of tests is built from it before `beforeAll` runs.
 */
const levels = import.meta.glob<LevelDef>('/games/farol/levels/*.json', { eager: true, import: 'default' });

let driver: TestDriver;
let tests: SelfTest;

beforeAll(async () => {
  await openEngine();
  driver = createTestDriver(engine);
  tests = installSelfTest(engine);
});

afterAll(closeEngine);

const ownRoutes = Object.entries(levels).filter(([, { testRoute }]) => testRoute);

test.each(ownRoutes)('%s can be played to its end by its test route', (_path, level) => {
  const post = vi.spyOn(window.parent, 'postMessage').mockImplementation(() => {});
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // The level is not taken from the campaign, hence the index -1, which the restart before the
  // route passes on.
  engine.loadDef(level, -1);
  const result = tests.autotest();
  expect(result.ok, result.log.join('\n')).toBe(true);
  expect(toasts()).toContain('Teste automático: OK ✔');
  expect(post).toHaveBeenCalledWith({ type: 'autotest', result }, '*');
  vi.restoreAllMocks();
});

test('simulated keys are held for as long as asked, and let go', () => {
  enterLevel({});
  const { hp, u } = tests.sim(0.5, ['ArrowRight', 'Space'], ['Space']);
  // Thirty frames to the right with a jump: still in the air at the end, and `sim` has let go of
  // the keys.
  expect([hp, u > 2, engine.player.grounded, engine.input.down.size]).toEqual([3, true, false, 0]);
  // Zero seconds run no frame, so this only reads the state.
  const still = tests.sim(0);
  expect(still).toMatchObject({ state: 'playing', u, unlocked: [], color: undefined });
  expect([tests.currentLevelId, tests.runInfo()]).toEqual(['prova', { stars: '0/0', percent: 100 }]);
});

test('a route goes on after a command that there is not, and a level without one says so', () => {
  enterLevel({});
  // The unknown command adds a line of its own before its status line, so `walk` is found at index
  // 2. `climb` without a height never reaches one and goes on until its frames run out.
  const { log, ok } = driver.route(['fly 3', 'walk  3', 'climb left']);
  expect(ok).toBe(false);
  expect(log[0]).toBe('?? comando desconhecido: fly 3');
  expect(log[2]).toMatch(/^walk {2}3 {16}→ playing v0 u=[23]\.\d+ y=0\.95 hp=3 cor=-$/);
  expect(log.at(-1)).toBe('estrelas 0/0 · conclusão 100%');
  expect(driver.run()).toEqual({ id: 'prova', ok: false, log: ['fase sem testRoute'] });
});

test('the tools and the foes are tried on what a level has', () => {
  vi.spyOn(console, 'table').mockImplementation(() => {});
  // The things stand 20 cells apart, so each has free ground beside it. The eye flies, which
  // leaves the slime for the stomp.
  enterLevel({
    components: [{ type: 'isoFree' }, { type: 'cameraIso' }, { type: 'health' }, { type: 'combat' }],
    blocks: [
      { type: 'grass', from: [-20, 0, -20], to: [20, 0, 20] },
      { type: 'fire', at: [-10, 1, 10] },
    ],
    entities: [
      { type: 'foe', pos: [10, 1, 10], kind: 'slime' },
      { type: 'foe', pos: [10, 1, -10], kind: 'eye', shoot: 'aimed' },
      { type: 'dirt', pos: [-10, 1, -10] },
    ],
  });
  const results = tests.combatTest();
  expect(results.filter(({ ok }) => !ok)).toEqual([]);
  expect(results.map(({ test }) => test)).toEqual([
    'golpe: slime',
    'golpe: eye',
    'pisão: slime',
    'tiros: eye (aimed)',
    'vassoura: varrer gosma',
    'mochila: apagar fogo',
  ]);
  // The level was begun anew at the end, so the broom handed out for the tests is gone.
  expect([engine.state, engine.rules.count('vassoura')]).toEqual(['playing', 0]);
});
