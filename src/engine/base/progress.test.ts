/*
 * Drives `ProgressStore` through its events over a storage kept in a `Map`, and checks what
 * unlocks, when something is written and what survives a reload. Events return the achievements
 * they have just unlocked, so many tests compare those ids. A second store on the same storage
 * plays the part of a reload. The achievement list is global: tests swap in their own, and the
 * built-in one is put back after each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FinishReport } from './achievementConditions';
import { type AchievementCondition, type AchievementDef, achievementDefs } from './achievements';
import { storageKey } from './config';
import { ProgressStore } from './progress';
import type { BridgeStorage } from './storage';

const builtIn = achievementDefs.achievements;
let saved: Map<string, string>;
let storage: BridgeStorage;

beforeEach(() => {
  saved = new Map();
  storage = {
    // Null for a key that was never set, as the browser's own storage answers.
    getItem: key => saved.get(key) ?? null,
    setItem: (key, value) => void saved.set(key, value),
    removeItem: key => void saved.delete(key),
  };
});

// Both the list and the stubbed `__desktop` outlive a test, so they would leak into the next one.
afterEach(() => {
  achievementDefs.achievements = builtIn;
  vi.unstubAllGlobals();
});

function ids(list: readonly AchievementDef[]): string[] {
  return list.map(def => def.id);
}

function achievement(id: string, condition: AchievementCondition): AchievementDef {
  return { id, name: id, description: '', icon: '', condition };
}

/**
 * A flawless finish of the first of two levels; each caller changes only what its case is about.
 */
function finish(changes: Partial<FinishReport> = {}): FinishReport {
  const report = {
    levelId: 'a',
    percent: 100,
    time: 50,
    hits: 0,
    isLast: false,
    allStarsInGame: 2,
    campaign: ['a', 'b'],
  };
  return { ...report, ...changes };
}

test('the farm counters unlock the built-in achievements, also in the desktop shell, and survive a reload', () => {
  const unlock = vi.fn();
  vi.stubGlobal('__desktop', { activateAchievement: unlock });
  const store = new ProgressStore(storage);
  expect(ids(store.bump('pmr_harvest'))).toEqual(['PRIMEIRA']);
  // 1 + 198 = 199, one short: the next harvest makes 200 and unlocks.
  expect(ids(store.bump('pmr_harvest', 198))).toEqual([]);
  expect(ids(store.bump('pmr_harvest'))).toEqual(['COLHEDOR']);
  expect(ids(store.bump('pmr_coins', 15000, 'max'))).toEqual(['RICO']);
  // With `max` the counter keeps the larger value, so it stays at 15000. The exact list of calls
  // below also shows that nothing is unlocked twice.
  store.bump('pmr_coins', 12000, 'max');
  expect(unlock.mock.calls).toEqual([['PRIMEIRA'], ['COLHEDOR'], ['RICO']]);

  const later = new ProgressStore(storage);
  expect(later.unlockedCount).toBe(3);
  expect(later.d.stats.counters).toEqual({ pmr_harvest: 200, pmr_coins: 15000 });
  // Without `max` the amount is added: 15000 + 12000 = 27000.
  later.bump('pmr_coins', 12000);
  expect(later.progressOf({ type: 'counter', key: 'pmr_coins' })).toBe(27000);
});

/** Plays a little of everything, so that each condition has its edge. */
const play: Record<string, (store: ProgressStore) => AchievementDef[]> = {
  // The times add up to 50 + 70 = 120 s, so a limit of 120 for the whole game is met and one of
  // 119 is not.
  finishes: store => [...store.finish(finish()), ...store.finish(finish({ levelId: 'b', time: 70, isLast: true }))],
  // Just misses on every count: 99 percent, 61 s and two hits.
  hurt: store => store.finish(finish({ percent: 99, time: 61, hits: 2 })),
  // Star 0 of level `a` is picked up twice. That makes three pickups but only two different stars,
  // which are all the stars of the game.
  stars: store => [...store.star('a', 0), ...store.star('a', 0), ...store.star('b', 0), ...store.finish(finish())],
  // With 3 s left a light is not yet a `clutch`; the play below has 2.9 s and is. The results of
  // all steps are joined, since any of them may be the one that unlocks.
  run: store => [
    ...store.startRun(),
    ...store.light({ gold: true, combo: 4, timeLeft: 3 }),
    ...store.runTick({ time: 60, timeBank: 150, zone: 1, score: 10 }),
    ...store.escaped(),
  ],
  clutch: store => [...store.startRun(), ...store.light({ gold: false, combo: 1, timeLeft: 2.9 })],
  mishaps: store => [...store.death(), ...store.shieldSave(), ...store.crystal()],
};

// Rows without a count, limit or percentage check the default of their condition. `constructor`
// and `toString` are names that every plain object inherits, and they must not pass for a level or
// a condition.
test.each<[keyof typeof play, AchievementCondition, boolean]>([
  ['finishes', { type: 'finish_level', level: 'b' }, true],
  ['finishes', { type: 'finish_level', level: 'c' }, false],
  ['finishes', { type: 'finish_game' }, true],
  ['finishes', { type: 'level_percent', level: 'a' }, true],
  ['finishes', { type: 'no_damage' }, true],
  ['finishes', { type: 'time_under', seconds: 50 }, true],
  ['finishes', { type: 'time_under', seconds: 49 }, false],
  ['finishes', { type: 'levels_done', count: 2 }, true],
  ['finishes', { type: 'games_finished' }, true],
  ['finishes', { type: 'level_finishes', count: 2 }, false],
  ['finishes', { type: 'finishes_total', count: 2 }, true],
  ['finishes', { type: 'perfect_runs', count: 2 }, true],
  ['finishes', { type: 'all_perfect' }, true],
  ['finishes', { type: 'all_no_damage' }, true],
  ['finishes', { type: 'game_time_under', seconds: 120 }, true],
  ['finishes', { type: 'game_time_under', seconds: 119 }, false],
  ['hurt', { type: 'level_percent' }, false],
  ['hurt', { type: 'level_percent', percent: 99 }, true],
  ['hurt', { type: 'no_damage' }, false],
  ['hurt', { type: 'time_under' }, false],
  ['hurt', { type: 'all_perfect' }, false],
  ['hurt', { type: 'game_time_under' }, false],
  ['hurt', { type: 'level_finishes', level: 'a' }, true],
  ['hurt', { type: 'level_finishes', level: 'constructor' }, false],
  ['stars', { type: 'all_stars' }, true],
  ['stars', { type: 'stars_total', count: 3 }, false],
  ['stars', { type: 'star_pickups', count: 3 }, true],
  ['run', { type: 'runs' }, true],
  ['run', { type: 'lights_total', count: 2 }, false],
  ['run', { type: 'run_lights' }, true],
  ['run', { type: 'run_time' }, true],
  ['run', { type: 'run_time', count: 61 }, false],
  ['run', { type: 'run_alerts' }, true],
  ['run', { type: 'clutch' }, false],
  ['run', { type: 'time_bank' }, true],
  ['run', { type: 'run_combo' }, true],
  ['run', { type: 'run_zone' }, true],
  ['run', { type: 'run_gold' }, true],
  ['run', { type: 'run_score', count: 10 }, true],
  ['clutch', { type: 'clutch' }, true],
  ['mishaps', { type: 'deaths' }, true],
  ['mishaps', { type: 'shield_saves' }, true],
  ['mishaps', { type: 'crystals_total' }, true],
  ['mishaps', { type: 'clutch' }, false],
  ['mishaps', { type: 'counter' }, false],
  ['mishaps', { type: 'toString' }, false],
])('%s with %o unlocks: %s', (events, condition, unlocks) => {
  achievementDefs.achievements = [achievement('x', condition)];
  // The ids of all steps are compared as one list, so an achievement reported twice would fail as
  // well.
  expect(ids(play[events]?.(new ProgressStore(storage)) ?? [])).toEqual(unlocks ? ['x'] : []);
});

// `all` stands first in the list, before `two` is unlocked, and still has to come with the same
// event.
test('the achievement for all others comes with the last of them, wherever it stands in the list', () => {
  achievementDefs.achievements = [
    achievement('all', { type: 'all_achievements' }),
    achievement('one', { type: 'counter', key: 'k' }),
    achievement('two', { type: 'counter', key: 'k', count: 2 }),
  ];
  const store = new ProgressStore(storage);
  expect(ids(store.bump('k'))).toEqual(['one']);
  expect(ids(store.bump('k'))).toEqual(['two', 'all']);
});

test.each([
  ['rotate', 'rotations'],
  ['colorSwitch', 'color_switches'],
] as const)('%s saves and checks only every tenth time', (event, type) => {
  achievementDefs.achievements = [achievement('nine', { type, count: 9 })];
  const store = new ProgressStore(storage);
  // The ninth call already meets the count of 9, yet nothing is reported or written until the
  // tenth.
  for (let n = 1; n <= 9; n++) expect(store[event]()).toEqual([]);
  expect(saved.size).toBe(0);
  expect(ids(store[event]())).toEqual(['nine']);
  expect(saved.size).toBe(1);
});

test('a running endless run is checked every fifth second and in a new zone', () => {
  const store = new ProgressStore(storage);
  const checked = [
    { time: 12.7, zone: 0 },
    { time: 13.1, zone: 1 },
    { time: 14.9, zone: 1 },
    { time: 15.2, zone: 1 },
  ].map(({ time, zone }) => {
    // Emptied before each tick, so an entry afterwards was written by that tick alone.
    saved.clear();
    store.runTick({ time, zone, timeBank: 0, score: 0 });
    return saved.size === 1;
  });
  // 13.1 s counts because the zone changes from 0 to 1, and 15.2 s because its whole second, 15,
  // is a multiple of five.
  expect(checked).toEqual([false, true, false, true]);
});

// Times count in whole seconds, so 40.9 does not beat 40 but 41.2 does. More lights win whatever
// the time. Fewer lights are no record, yet a longer time is still kept as the best time.
test.each([
  // lights and time of the run, against a best of 5 lights and 40 s → record, best time then
  [5, 40.9, false, 40],
  [5, 41.2, true, 41],
  [6, 10, true, 40],
  [4, 90, false, 90],
])('a run with %d lights and %d s is a record: %s', (lights, time, record, bestTime) => {
  const store = new ProgressStore(storage);
  Object.assign(store.d.stats, { bestLights: 5, bestTime: 40 });
  store.startRun();
  Object.assign(store.run, { lights, time });
  expect(store.endRun()).toBe(record);
  // Read through a new store, so the bests must have been saved by `endRun` itself.
  expect(new ProgressStore(storage).records).toMatchObject({ bestLights: Math.max(5, lights), bestTime });
  expect(store.progressOf({ type: 'run_lights' })).toBe(Math.max(5, lights));
});

test('a run without lights is no record, however long', () => {
  const store = new ProgressStore(storage);
  store.run.time = 500;
  expect(store.endRun()).toBe(false);
});

test('a level keeps the best of its finishes', () => {
  const store = new ProgressStore(storage);
  expect(store.level('a')).toEqual({ done: false, best: 0, stars: [] });
  expect(store.summary()).toMatchObject({ empty: true, levelsDone: 0 });
  store.finish(finish({ percent: 80, time: 60 }));
  // Worse in percent, time and hits: it only raises the number of finishes. `noDamage` stays true
  // from the first one.
  store.finish(finish({ percent: 60, time: 70, hits: 2 }));
  // On a plain object, assigning to this key sets the prototype instead of adding an entry, and
  // the level would be lost on saving.
  store.star('__proto__', 4);
  const later = new ProgressStore(storage);
  expect(later.level('a')).toEqual({ done: true, best: 80, stars: [], finishes: 2, bestTime: 60, noDamage: true });
  expect(later.level('__proto__').stars).toEqual([4]);
  // A star alone does not make a level done, so only `a` counts.
  expect(later.summary()).toMatchObject({ empty: false, levelsDone: 1, stars: 1 });
});

test('a reset forgets all but the current run', () => {
  const store = new ProgressStore(storage);
  // An entry the store did not write in this test; the reset has to remove it as well.
  saved.set(storageKey('progress'), '3');
  store.light({ gold: false, combo: 1, timeLeft: 0 });
  store.reset();
  expect(saved.size).toBe(0);
  expect([store.records.totalLights, store.run.lights]).toEqual([0, 1]);
});

// Text that is no JSON, or lacks one of the three parts in its proper shape, counts as no save at
// all, so even the three deaths of the fourth row are dropped. With all three parts there, faults
// are mended one by one: a wrong number becomes 0, wrong stars an empty list, and null entries go.
test.each([
  ['nonsense', {}],
  ['null', {}],
  ['{"levels":[],"stats":{},"unlocked":{}}', {}],
  ['{"levels":{"a":{"done":true}},"stats":{"deaths":3}}', {}],
  ['{"levels":{},"stats":{"games":2,"counters":5},"unlocked":{}}', { games: 2 }],
  [
    '{"levels":{"a":{"done":true,"best":"x","stars":{}},"b":null},"stats":{"deaths":"3","games":2,"counters":{"k":null,"n":1}},"unlocked":{"x":5,"y":null}}',
    { levels: { a: { done: true, best: 0, stars: [] } }, games: 2, counters: { n: 1 }, unlocked: { x: 5 } },
  ],
])(
  'a stored %s is read as far as it is sound',
  (text, { levels = {}, unlocked = {}, ...stats }: Record<string, object | number>) => {
    saved.set(storageKey('save'), text);
    const store = new ProgressStore(storage);
    expect(store.d).toEqual({
      levels,
      stats: { crystals: 0, stars: 0, rotations: 0, deaths: 0, ...stats },
      unlocked,
    });
    // What was mended must also be usable: stars stored as an object would fail to take a new one.
    store.star('a', 1);
    store.bump('n');
    expect(store.d.levels.a?.stars).toEqual([1]);
  },
);
