/*
 * Runs a whole engine in a page, feeds it keys and measured stretches of time, and checks where
 * its state machine then stands. Each test starts from a newly opened engine over a mocked
 * campaign and cleared storage. Tests step `frame` by hand, directly or through `play`; the loop
 * test calls `start` instead and waits with `soon`. Durations are checked from both sides: the old
 * state just before, the new one just after.
 */
import { Color } from 'three';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { platformBridge } from '../base/bridge';
import type { LevelDef } from '../level/definition';
import { closeEngine, engine, openEngine, play, press, soon } from './testEngine';

vi.mock('../base/artFiles', async () => (await import('./testEngine')).blankArt('portal_frame'));

// Two levels with the way out three steps to the right and an edge two steps to the left.
vi.mock(import('../level/campaign'), async original => {
  const level: Partial<LevelDef> = {
    intro: 'Vá até o portal.',
    killY: -3,
    blocks: [{ type: 'grass', from: [-2, 0, -4], to: [4, 0, 4] }],
    entities: [{ type: 'portal', pos: [3, 1, 1] }],
  };
  // `outside` is in the table but not among the campaign's ids, so it gets index −1 when the
  // address opens it.
  const levels = { first: level, second: level, outside: level };
  return (await import('./testEngine')).ownCampaign(await original(), levels, ['first', 'second']);
});

const address = location.href;

beforeEach(async () => {
  localStorage.clear();
  await openEngine();
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  closeEngine();
});

/** Walks until something ends the play. */
function walk(code: string): void {
  // Steps one frame at a time, so it ends on the very frame that leaves `playing` and callers can
  // time what follows. The key must lead to an end, since the loop has no limit.
  while (engine.state === 'playing') play(1 / 60, code);
}

test('leads from the title through the intro into play, and the pause key both stops and resumes it', () => {
  const gameplay = vi.spyOn(platformBridge, 'gameplay');
  expect(engine).toMatchObject({ state: 'title', ui: { current: 'title' } });
  // The first press gives the title's buttons the focus, where none had it.
  press('Enter');
  press('Enter');
  expect(engine).toMatchObject({ state: 'intro', ui: { current: undefined } });
  play(0.9);
  expect(engine.state).toBe('intro');
  play(0.2);
  expect(engine).toMatchObject({ state: 'playing', player: { grounded: true } });
  press('KeyP');
  expect(engine).toMatchObject({ state: 'paused', ui: { current: 'pause' } });
  press('KeyP');
  expect(engine).toMatchObject({ state: 'playing', ui: { current: undefined } });
  // One call for each `setState` since the spy was set: intro, playing, paused, playing. The intro
  // thus counts as gameplay.
  expect(gameplay.mock.calls).toEqual([[true], [true], [false], [true]]);
});

test('the hint of the start goes in its time, also while the game is paused, and leaves that of the next run', () => {
  const hintShows = (): boolean => engine.ui.el.querySelector('.hint:not(.hidden)') !== null;
  engine.startGame(true);
  play(2);
  engine.loadCampaignLevel(1);
  engine.startGame(true);
  // Four seconds after the first start that run's hint is due to go, but this one is only two
  // seconds old and has to stay. Two more seconds, spent paused, end it.
  play(2);
  expect(hintShows()).toBe(true);
  press('KeyP');
  play(2);
  expect(hintShows()).toBe(false);
});

test('turns the world by a quarter in its time', () => {
  engine.startGame(true);
  press('KeyE');
  play(0.4);
  expect(engine).toMatchObject({ state: 'rotating', view: 0 });
  play(0.05);
  expect(engine).toMatchObject({ state: 'playing', view: 1, cam: { yaw: Math.PI / 2, pitch: 0 } });
});

test('a tap between two pictures jumps, and as high on a phone, which draws half as many', () => {
  const jump = (dt: number): number => {
    engine.startGame(true);
    play(0.5);
    const ground = engine.player.y;
    let highest = ground;
    // Both events come before the next frame, so the key is already up when that frame runs; the
    // press itself has to be remembered.
    for (const type of ['keydown', 'keyup']) window.dispatchEvent(new KeyboardEvent(type, { code: 'Space' }));
    for (let t = 0; t < 1; t += dt) {
      engine.frame(dt, false);
      highest = Math.max(highest, engine.player.y);
    }
    return highest - ground;
  };
  expect(jump(1 / 60)).toBeGreaterThan(0.4);
  expect(jump(1 / 30)).toBeCloseTo(jump(1 / 60), 1);
});

test.each([1 / 240, 1 / 60, 0.05, 0.15, 0.45, 0.8])('a fall respawns once in frames of %f s', dt => {
  engine.startGame(true);
  play(1.5, 'ArrowLeft');
  expect(engine).toMatchObject({ state: 'respawning', hp: 2, stats: { falls: 1 } });
  // Entering the state again sets `stateT` to 0 and `respawnDue` to true, so the time below counts
  // from zero, however long ago the fall ended.
  engine.setState('respawning');
  const spawnAt = vi.spyOn(engine.player, 'spawnAt');
  // With steps of 0.8 s the first frame already passes the whole 0.75 s, yet the player must still
  // be put back, and just once.
  for (let t = 0; t < 0.75 + dt && engine.state !== 'playing'; t += dt) engine.frame(dt, false);
  expect(engine).toMatchObject({ state: 'playing', player: { x: 0 } });
  expect(spawnAt).toHaveBeenCalledOnce();
});

test.each([
  ['a fall', 'ArrowLeft', 1.2],
  ['spikes', 'ArrowRight', 2.1],
])('the last heart lost by %s ends the game in its time, and a retry starts with all hearts', async (_, way, time) => {
  const spikes: LevelDef = { ...engine.def, blocks: [...engine.def.blocks, { type: 'spikes', at: [1, 1, 0] }] };
  engine.loadDef(spikes, -1);
  engine.startGame(true);
  engine.hp = 1;
  walk(way);
  play(time - 0.05);
  expect(engine.state).toBe('dying');
  play(0.1);
  expect(engine).toMatchObject({ state: 'gameover', ui: { current: 'gameover' } });
  engine.onMenu('gameover', 'retry');
  await soon(() => expect(engine).toMatchObject({ state: 'playing', hp: 3, stats: { hits: 0, falls: 0 } }));
});

test('the open portal completes the level; the card waits for an open screen, and leads on', async () => {
  engine.startGame(true);
  walk('ArrowRight');
  expect(engine.state).toBe('complete');
  engine.openAchievements();
  play(2);
  expect(engine.ui.current).toBe('achievements');
  engine.ui.show();
  play(1 / 60);
  expect(engine.ui).toMatchObject({ current: 'complete', completeInfo: { next: 'level', stats: { percent: '' } } });

  // The second choice comes while the first is still on its way behind the fade, and must change
  // nothing.
  engine.onMenu('complete', 'next');
  engine.onMenu('complete', 'next');
  await soon(() => expect(engine).toMatchObject({ state: 'playing', def: { id: 'second' } }));
  walk('ArrowRight');
  play(1.4);
  expect(engine.ui.completeInfo).toMatchObject({ next: undefined, finished: true });
  engine.onMenu('complete', 'menu');
  await soon(() => expect(engine).toMatchObject({ state: 'title', ui: { hasProgress: true } }));
});

// `constructor` is a name that plain objects inherit, so a bare lookup in a level table could find
// something that is no level; such an address has to end at the title.
test.each([
  ['second', { state: 'playing', levelIndex: 1 }],
  ['outside', { state: 'playing', levelIndex: -1 }],
  ['constructor', { state: 'title', levelIndex: 0 }],
])('the address with level=%s', async (id, start) => {
  closeEngine();
  history.replaceState(null, '', `?level=${id}`);
  await openEngine();
  // Put back before the check, so that a failure does not leave the query to later tests.
  history.replaceState(null, '', address);
  expect(engine).toMatchObject(start);
});

test('the loop outlives an error and tells it once; frozen it draws on request, under the farm never', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const frame = vi.spyOn(engine, 'frame').mockImplementation(() => {
    throw new Error('broken');
  });
  engine.input.simPress('KeyP');
  engine.start();
  await soon(() => expect(frame.mock.calls.length).toBeGreaterThan(3));
  expect(error).toHaveBeenCalledOnce();
  expect(engine.input.key('KeyP')).toBe(false);
  for (const [dt] of frame.mock.calls) expect(dt).toSatisfy((value: number) => value >= 0 && value <= 0.05);

  const poll = vi.spyOn(engine.input, 'poll');
  // Counts the loop's passes by `poll`, which runs even when no frame is drawn, and returns the
  // `frame` calls made meanwhile.
  const framesOfFour = async (): Promise<unknown[][]> => {
    poll.mockClear();
    frame.mockClear();
    await soon(() => expect(poll.mock.calls.length).toBeGreaterThan(3));
    return frame.mock.calls;
  };
  // `setFrozen` also sets `redraw`, which brings one frame with a time step of 0; the second count
  // finds no request left.
  engine.setFrozen(true);
  expect(await framesOfFour()).toEqual([[0]]);
  engine.input.simPress('KeyP');
  expect(await framesOfFour()).toEqual([]);
  expect(engine.input.key('KeyP')).toBe(false);
  engine.setFrozen(false);
  engine.farmOn = true;
  engine.input.simPress('KeyP');
  expect(await framesOfFour()).toEqual([]);
  expect(engine.input.key('KeyP')).toBe(false);
});

test('draws the scene in its own colours through the pixel passes, and greys them as the uniforms ask', () => {
  const { postUniforms, scene } = engine;
  engine.levelRoot.visible = engine.avatar.root.visible = false;
  if (engine.bg) engine.bg.sky.visible = false;
  scene.background = new Color('#4080c0');
  // The copy follows the frame in the same task, because a WebGL canvas by default need not keep
  // its picture longer.
  const middle = (): number[] => {
    engine.frame(0);
    const picture = new OffscreenCanvas(1, 1).getContext('2d');
    picture?.drawImage(engine.canvas, 320, 200, 1, 1, 0, 0, 1, 1);
    return [...(picture?.getImageData(0, 0, 1, 1).data ?? [])];
  };
  postUniforms.sat.value = 1;
  expect(middle()).toEqual([0x40, 0x80, 0xc0, 255]);
  postUniforms.sat.value = 0;
  const [red, green, blue] = middle();
  expect([green, blue]).toEqual([red, red]);
});

// At a scale of 2, 800 screen pixels give 400 image rows, and a view height of 12.5 makes that 32
// rows for each unit. A component's own pixel size replaces the chosen scale: 1280 / 4 = 320 and
// 720 / 4 = 180.
test.each([
  [1280, 800, undefined, { pixelScale: 2, gameViewH: 12.5 }],
  [1280, 1100, undefined, { pixelScale: 3 }],
  [300, 150, undefined, { pixelScale: 1 }],
  [1280, 720, 4, { pixelScale: 4, rt: { width: 320, height: 180 } }],
])('in %i × %i pixels with the pixel size %s', (width, height, pixelSize, fit) => {
  engine.container.style.width = `${width}px`;
  engine.container.style.height = `${height}px`;
  // A new array, not a changed one, is what makes `comp` drop the components it has cached.
  engine.comps = pixelSize ? [{ type: 'cameraSide', pixelSize }] : [];
  engine.resize();
  expect(engine).toMatchObject(fit);
});
