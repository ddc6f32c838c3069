/*
 * Plays tutorials from their first step to the level that follows, in a page with a real engine.
 * Every test gets an empty storage and a new engine, since a finished tutorial is remembered.
 * `learn` enters a level with the tutorial under test, or the title menu leads to the one in the
 * campaign below. The tests then press keys or set `engine.tut.step` to skip ahead, let time pass,
 * and read the step, the hint and the level reached.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { storageKey } from '../../base/config';
import { Lanternfish, LightOrb } from '../../entities/createEntity';
import type { ComponentRecord, EntityDef } from '../../level/definition';
import { raiseLevelReached } from '../../run/load/levelReached';
import { damage } from '../../run/play/mishaps';
import { closeEngine, engine, enterLevel, openEngine, play, press, soon, toasts } from '../../run/testEngine';

vi.mock('../../base/artFiles', async () => (await import('../../run/testEngine')).blankArt('sign'));

// Replaces the campaign by three small levels. 'aula' is not in the row of 'vila' and 'colina',
// which is why its index is -1 in the first test.
vi.mock(import('../../level/campaign'), async original => {
  const { ownCampaign } = await import('../../run/testEngine');
  const aula = { components: [{ type: 'platformer' }, { type: 'tutorial', style: 'platformer', next: 'vila' }] };
  return ownCampaign(await original(), { vila: {}, colina: {}, aula }, ['vila', 'colina'], 'vila');
});

beforeEach(async () => {
  // Has to come before the engine opens, or the marks of the test before would count as this
  // player's progress.
  localStorage.clear();
  await openEngine();
});

afterEach(() => {
  // The first test makes `setItem` throw; without this, later tests couldn't store that the
  // tutorial is done.
  vi.restoreAllMocks();
  closeEngine();
});

/** Begins a tutorial, seen from the side or under water. */
function learn(tutorial: Omit<ComponentRecord, 'type'>, entities: EntityDef[] = []): void {
  // Any style but 'platformer' swims, a missing one too. The level has no blocks of its own here.
  // Its timer is there to show that it stands still during a tutorial.
  const swims = tutorial.style !== 'platformer';
  enterLevel({
    killY: -9,
    start: { pos: [0, swims ? 10 : 1, 0], view: 0 },
    components: [
      { type: swims ? 'swim' : 'platformer' },
      { type: 'health' },
      { type: 'timer' },
      { type: 'tutorial', ...tutorial },
    ],
    entities,
  });
}

/**
 * Gives undefined when no hint is visible, which the first test relies on once the tutorial has
 * ended.
 */
const hint = (): string | null | undefined => engine.ui.el.querySelector('.hint:not(.hidden)')?.textContent;

test('the first play begins with the tutorial, and goes on to the hub; then never again, even if storage refuses', async () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('refused');
  });
  engine.onMenu('title', 'play');
  expect([engine.def.id, engine.levelIndex, engine.state]).toEqual(['aula', -1, 'playing']);
  play(0.7, 'KeyD');
  play(0.1);
  // A step doesn't end the moment its task is done: it is still 0 shortly after the walk and 1
  // only 0.3 s later. The jump shows the same delay.
  expect(engine.tut?.step).toBe(0);
  play(0.3);
  expect(engine.tut?.step).toBe(1);
  press('Space');
  play(0.3);
  expect(engine.tut?.step).toBe(1);
  play(0.3);
  expect(hint()).toBe('Você está pronto. Na escuridão, a luz é vida!');
  // These coins must still be there in the hub: the change of level may not empty the bag.
  engine.rules.items.set('moeda', 3);
  play(3.1);

  const { x } = engine.player;
  // The tutorial is over but the next level isn't there yet. In between, keys must not move the
  // player, and `soon` waits for the change.
  play(0.2, 'KeyD');
  expect([engine.def.id, engine.player.x, engine.tut, hint()]).toEqual(['aula', x, undefined, undefined]);
  await soon(() => expect(engine.def.id).toBe('vila'));
  play(1);
  expect([engine.leaving, engine.rules.count('moeda')]).toEqual([false, 3]);
  engine.toTitle();
  // Storage has refused the mark, so this passes only if the running game remembers it as well.
  // The menu's own entry still opens the tutorial.
  engine.onMenu('title', 'play');
  expect(engine.def.id).toBe('vila');
  engine.onMenu('title', 'tutorial');
  expect(engine.def.id).toBe('aula');
});

test('whoever has won a level is not sent back to learn walking', () => {
  raiseLevelReached(1);
  engine.onMenu('title', 'play');
  expect(engine.def.id).toBe('vila');
});

test.each([
  ['colina', 'colina', 1],
  ['nenhuma', 'vila', 0],
])('after the tutorial comes the level "%s", or the first of the campaign', async (next, id, index) => {
  learn({ style: 'platformer', next });
  // Jumps to the closing step, which needs nothing but about three seconds to pass.
  if (engine.tut) engine.tut.step = 2;
  play(3.1);
  await soon(() => expect([engine.def.id, engine.levelIndex, engine.state]).toEqual([id, index, 'playing']));
  expect(localStorage.getItem(storageKey('tutorialDone'))).toBe('1');
});

test('the texts name the controls of the device in use, and give way to a sign while it is touched', () => {
  const sign: EntityDef = { type: 'sign', pos: [2, 1, 0], text: 'Oi!' };
  learn({ style: 'platformer', t_move: 'Ande: {move}' }, [sign]);
  play(0.1);
  expect(hint()).toBe('Ande: W A S D');
  // Changed in the middle of a step: the text has to follow in the next frames, not only with the
  // next step.
  engine.input.device = 'pad';
  play(0.1);
  expect(hint()).toBe('Ande: analógico esquerdo');
  play(0.3, 'KeyD');
  expect(hint()).toBe('Oi!');
  play(0.4, 'KeyA');
  expect(hint()).toBe('Ande: analógico esquerdo');
});

test('nothing is lost: a death repeats the step, a fall only leads back, and the time stands still', () => {
  learn({ style: 'swim' });
  if (engine.tut) engine.tut.step = 3;
  // Set far below the full time, so that the 30 seconds expected after the death show a refilled
  // timer.
  engine.eng.time = 5;
  play(1);
  engine.swimmer.spawnAt(4, 10, 0);
  play(0.1);
  // Three points would take all three hearts. Instead the step begins again at t = 0, with full
  // health and at the start.
  damage(engine, 3, 1);
  expect(engine).toMatchObject({
    state: 'playing',
    hp: 3,
    eng: { time: 30 },
    tut: { step: 3, t: 0 },
    player: { x: 0 },
  });
  expect(toasts()).toEqual(['Tente de novo!']);

  learn({ style: 'platformer' });
  // Below the level's `killY` of -9. The fall brings the player back without costing a heart or
  // counting in the stats.
  engine.player.y = -20;
  play(1);
  expect(engine).toMatchObject({ state: 'playing', hp: 3, stats: { falls: 0 }, player: { x: 0 } });
});

test('a swimmer meets lights until he takes one, and a lanternfish that looks at him', () => {
  learn({ style: 'swim' });
  const count = (): number => engine.entities.filter(entity => entity instanceof LightOrb).length;
  if (engine.tut) engine.tut.step = 1;
  play(1.5, 'KeyR');
  expect([engine.tut?.step, count()]).toEqual([2, 1]);
  // A light left alone for twelve seconds is joined by a second one, so a swimmer who lost sight
  // of the first isn't stuck.
  play(12.1);
  expect([engine.tut?.step, count()]).toEqual([2, 2]);
  const light = engine.entities.find(entity => entity instanceof LightOrb);
  expect(light?.at.distanceTo(engine.player)).toBeCloseTo(6, 0);
  // The step watches the score, so raising it counts as taking a light.
  engine.eng.score++;
  play(0.1);
  press('ShiftLeft');
  play(0.6);
  const fish = engine.entities.find(entity => entity instanceof Lanternfish);
  const { at, heading } = fish ?? {};
  if (!at || heading === undefined) throw new Error('no fish');
  expect(at.distanceTo(engine.player)).toBeCloseTo(13, 0);
  // A heading of 0 looks along +z, hence x before z in `atan2`. The sine makes whole turns between
  // the two angles irrelevant.
  expect(Math.sin(heading - Math.atan2(engine.player.x - at.x, engine.player.z - at.z))).toBeCloseTo(0, 1);
  play(8.1);
  expect(engine.tut?.step).toBe(5);
});

test('a tutorial with a goal ends there', () => {
  learn({ style: 'platformer', goal: 'torre', t_goal: 'Suba!' }, [{ type: 'thing', pos: [5, 1, 0], tag: 'torre' }]);
  if (engine.tut) engine.tut.step = 1;
  press('Space');
  // Four seconds would have ended the closing step, but the goal's step waits for the touch.
  // Walking right reaches the tower at x = 5 and leads on to step 3.
  play(4);
  expect(hint()).toBe('Suba!');
  play(1, 'KeyD');
  expect(engine.tut?.step).toBe(3);
});
