/*
 * Checks the underwater side of a run in a real engine: taking lights, zones, the timer,
 * lanternfish and the spawner. One engine serves the whole file, so each test first enters a level
 * of its own through `dive`. Time passes only through `play`, directly or by way of `swimTo`, and
 * the tests then read the engine's state, its entities and the toasts. Much of what they expect
 * depends on the order of steps within a tick.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Lanternfish, LightOrb } from '../entities/createEntity';
import type { ComponentRecord, EntityDef } from '../level/definition';
import { closeEngine, engine, enterLevel, frameTime, openEngine, play, toasts } from '../run/testEngine';

// Vitest moves this call above the imports, so the factory has to fetch its helper with an import
// of its own.
vi.mock('../base/artFiles', async () => (await import('../run/testEngine')).blankArt());

beforeAll(openEngine);
afterAll(closeEngine);

/** Swims at a height of 10, over a ground at 0. */
function dive(components: ComponentRecord[], entities: EntityDef[] = []): void {
  // The three hearts are what the `hp` checks below count down from.
  enterLevel({
    start: { pos: [0, 10, 0], view: 0 },
    blocks: [{ type: 'sand', from: [-9, 0, -9], to: [9, 0, 9] }],
    entities,
    components: [{ type: 'swim' }, { type: 'health', max: 3 }, ...components],
  });
}

/** Brings the swimmer to a place. */
function swimTo(x: number, y: number, z: number): void {
  // This is a jump without a way between, so nothing on the line is touched. The one frame after
  // it lets the engine notice what lies at the new place.
  engine.swimmer.spawnAt(x, y, z);
  play(frameTime);
}

const light = (x: number, y: number, kind?: string): EntityDef => ({ type: 'light', pos: [x, y, 0], kind });

/** Swims from light to light, ten blocks apart, and gives the seconds that each one brought. */
function timeWon(count: number): number[] {
  // The frame inside `swimTo` also takes its share off the timer; rounding removes that fraction.
  // The places must match those of `chain`.
  return Array.from({ length: count }, (_, i) => {
    const before = engine.eng.time;
    swimTo(10 * (i + 1), 10, 0);
    return Math.round(engine.eng.time - before);
  });
}

const chain = Array.from({ length: 5 }, (_, i) => light(10 * (i + 1), 10));

// A light brings 2 seconds times the chain, which stops growing at 4: the fifth light brings 8
// again, not 10. With a window of 0 no chain builds up. The score counts 5 in both cases, so the
// chain multiplies only the time.
test.each([
  [2.5, [2, 4, 6, 8, 8]],
  [0, [2, 2, 2, 2, 2]],
])('lights taken in a chain within %s s bring %j seconds', (combo, won) => {
  dive([{ type: 'timer', combo }, { type: 'score' }], chain);
  expect(timeWon(5)).toEqual(won);
  expect(engine.eng.score).toBe(5);
  expect(engine.ui.el.querySelector('.stats-hud')?.textContent).toContain(combo > 0 ? '5 ×4' : '5');
});

test('a taken light comes back after eight seconds, a hidden one does not', () => {
  dive([], [light(0, 10), { ...light(0, 10), hidden: true }]);
  play(1);
  const alive = (): boolean[] => engine.entities.map(entity => entity.alive);
  // Moves away, or the returning light would be taken again at once. It was taken as the level
  // began, so 1 + 7.2 seconds are just past the eight.
  swimTo(0, 20, 0);
  expect(alive()).toEqual([false, false]);
  play(7.2);
  expect(alive()).toEqual([true, false]);
});

test('a magnet draws the lights from far away, and a shield waits for a blow', () => {
  dive([], [light(0, 10, 'magnet'), light(7, 10), light(0, 30, 'shield')]);
  play(1);
  expect(engine.eng.score).toBe(2);
  swimTo(0, 30, 0);
  expect(engine.eng).toMatchObject({ shield: true });
  expect(toasts()).toEqual(['Ímã!', 'combo ×2', 'combo ×3', 'Escudo!']);
});

test('deeper water is darker, and its lights are worth more', () => {
  dive([{ type: 'zones' }, { type: 'timer' }], [light(0, 1.5, 'gold')]);
  play(0.1);
  swimTo(5, 4, 0);
  play(0.5);
  const { dark } = engine.adventure.zone;
  expect(dark).toBeGreaterThan(0.1);
  expect(dark).toBeLessThan(0.3);
  // Goes up and down once more: height 4 is reached twice, yet its notice is expected once.
  // Staying at x = 5 keeps off the gold light until its worth is measured.
  swimTo(5, 10, 0);
  swimTo(5, 4, 0);
  swimTo(5, 1.5, 0);
  expect(toasts()).toEqual(['Penumbra: luzes valem ×1.5', 'Abismo: luzes valem ×2']);
  const { time } = engine.eng;
  swimTo(0, 1.5, 0);
  expect(engine.eng.score).toBe(10);
  expect(engine.eng.time - time).toBeCloseTo(20, 1);
});

test('the time runs out before any goal counts', () => {
  dive(
    [
      { type: 'timer', start: 1 },
      { type: 'score', goal: 1 },
    ],
    [light(0, 14)],
  );
  play(0.9);
  expect(engine.state).toBe('playing');
  // With 0.1 s left the goal is met in the next tick, and a run that is complete no longer counts
  // down. In the second level the first frame uses up the 0.01 s, and `countDown` comes before
  // `checkGoal`, so the same score is too late.
  engine.eng.score = 1;
  play(0.15);
  expect(engine).toMatchObject({ state: 'complete' });
  dive([
    { type: 'timer', start: 0.01 },
    { type: 'score', goal: 1 },
  ]);
  engine.eng.score = 1;
  play(frameTime);
  expect(engine).toMatchObject({ state: 'dying', hp: 0 });
  expect(toasts()).toContain('O tempo acabou!');
});

test('a lanternfish bites who stays near, and at once who touches its light', () => {
  const fish: EntityDef = { type: 'lanternfish', pos: [0, 10, -2.5] };
  dive([], [fish]);
  play(2.4);
  expect(engine).toMatchObject({ hp: 3 });
  play(0.2);
  expect(engine).toMatchObject({ hp: 2 });

  dive([], [fish]);
  const escaped = vi.spyOn(engine.progress, 'escaped');
  play(0.5);
  swimTo(0, 20, 0);
  expect(escaped).toHaveBeenCalledOnce();
  const [entity] = engine.entities;
  if (!(entity instanceof Lanternfish)) throw new Error('no fish');
  // The clone gives `lureWorld` a vector of its own, so that the camera's target stays untouched.
  const lure = entity.lureWorld(engine.cam.target.clone());
  swimTo(lure.x, lure.y, lure.z);
  expect(engine).toMatchObject({ hp: 2 });
});

test('a lanternfish that chases follows the player, and never swims through him', () => {
  dive([], [{ type: 'lanternfish', pos: [0, 10, -3], chase: true, alert: 9 }]);
  const [fish] = engine.entities;
  if (!(fish instanceof Lanternfish)) throw new Error('no fish');
  play(1.5);
  expect(fish.at.z).toBeCloseTo(-1.35, 1);
  expect(Math.abs(fish.heading % (2 * Math.PI))).toBeLessThan(0.1);
  // At the pace so far, 1.65 blocks in 1.5 s, two more seconds would carry it past the player at z
  // = 0.
  play(2);
  expect(fish.at.distanceTo(engine.player)).toBeGreaterThan(1.05);
});

test('lights appear around the player, up to a number, and go again', () => {
  // Both ends of each ramp are equal, so the spawner's progress doesn't matter. The first light
  // comes in the first tick; at 0.9 s it still lives and `max` holds the number at 4, and 0.2 s
  // later its one second is over.
  const spawner = { type: 'spawner', interval: 0.1, minInterval: 0.1, lifetime: 1, max: 4 };
  dive([{ ...spawner, monsterChance: 0, maxMonsterChance: 0 }]);
  play(0.9);
  expect(engine.entities).toHaveLength(4);
  for (const entity of engine.entities) {
    if (!(entity instanceof LightOrb)) throw new Error('no light');
    expect(entity.at.distanceTo(engine.player)).toBeGreaterThanOrEqual(3);
  }
  const [first] = engine.entities;
  play(0.2);
  expect(first?.obj.parent).toBeNull();
  expect(engine.entities).not.toContain(first);

  dive([{ ...spawner, monsterChance: 1, maxMonsterChance: 1 }]);
  play(0.5);
  expect(engine.entities.every(entity => entity instanceof Lanternfish)).toBe(true);
});
