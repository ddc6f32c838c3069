/*
 * Drives one real engine through level loads with made-up rooms in the module table, and checks
 * how modules and the farm are built, called, silenced, given up and cleared away. The fake rooms
 * write what happens to them into `calls` and keep the hooks they were given in `built`, so a test
 * can act as the module through `lastHooks()`. Engine, table and both lists are shared by the
 * tests. Before each test a level without components is loaded, which empties the module slot, and
 * then `calls` is emptied. Expected lists therefore begin with the test's own first load.
 */
import { Group, Vector3 } from 'three';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { boardStatsOf } from '../../base/boardStats';
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { setLanguage } from '../../base/language';
import { runFarm as runRealFarm } from '../../farm';
import type { ComponentRecord, LevelDef } from '../../level/definition';
import type { EngineHooks, FarmHooks, GameModule, GameRoom, SoundFallback } from '../../module';
import { Engine } from '../engine';
import { soon } from '../testEngine';
import { fetchRooms, moduleTable } from './moduleTable';
import '../../../style.css';

/**
 * The order of the entries is what the tests compare. The array is emptied by its length and not
 * replaced, because the rooms write into this very one.
 */
const calls: string[] = [];
/**
 * Grows over the whole run and is not emptied between tests; `lastHooks()` reads its end.
 */
const built: { component: ComponentRecord; hooks: EngineHooks }[] = [];
/** A module that names its own kind and brings a page for the settings. */
const boardRoom: GameRoom = {
  ...room('chess'),
  // The result becomes `engine.moduleKind`. A room without this method, such as `rpg`, gets 'hub'
  // there.
  moduleKind: ({ game }) => String(game),
  queueRestart: kind => {
    calls.push(`again ${kind}`);
  },
  // Plays a sound at once, so that a test can see that the function handed in reaches `sfx.play`.
  installSettings: play => {
    calls.push('chess settings');
    play('ui_select');
  },
};
/** What goes wrong in the next module of the type `strike`; one that can't be built has put itself on the page by then. */
let fault: 'createModule' | 'idle' | 'begin' | 'update' | 'updateVisual' | undefined;
const brokenRoom: GameRoom = {
  styles: '.broken { color: red; }',
  // Leaves one paragraph beside the engine's own element and one inside it, so that tidying up has
  // to look in more than one parent.
  createModule(_component, { dom, uiEl }) {
    uiEl.before(Object.assign(document.createElement('p'), { className: 'broken' }));
    uiEl.append(Object.assign(document.createElement('p'), { className: 'broken' }));
    // Reads `fault` when the step is called, not when the module is built. The empty `dispose`
    // below never fails, so it adds no warning to the one that the test counts.
    const fail = (call: typeof fault): void => {
      if (call === fault) throw new Error(`no ${call} today`);
    };
    // Changes to existing elements are made just for the failing build. There `page.restore()`
    // undoes them, whereas `slot.clear` of a finished module takes away the elements it brought
    // and does not restore classes or cursors.
    if (fault === 'createModule') {
      document.body.classList.add('broken');
      dom.style.cursor = 'none';
    }
    // Comes after the changes to the page: a build that threw earlier would leave nothing to tidy
    // up.
    fail('createModule');
    return {
      root: new Group(),
      focus: new Vector3(),
      viewH: 9,
      idle: () => fail('idle'),
      begin: () => fail('begin'),
      update: () => fail('update'),
      updateVisual: () => fail('updateVisual'),
      dispose: () => {},
    };
  },
};
/** Covers the engine's picture, and may be played on an upright phone. */
const pageRoom: GameRoom = {
  createModule: (...given) => ({ ...room('comic').createModule(...given), hidesPicture: true, upright: true }),
};
/**
 * Has to return a promise even when nothing is to happen, since `layFarmOver` hangs a `catch` on
 * the result.
 */
const runFarm = vi.fn(async (_root: HTMLElement, _farm: ComponentRecord, _hooks: FarmHooks): Promise<void> => {});

/**
 * Makes a room whose modules log each step under the given name. `updateVisual` stays out of the
 * log, so that drawing does not blur the expected order. Without a `soundFallback`, `createHooks`
 * falls back to 'named'.
 */
function room(name: string, soundFallback?: SoundFallback): GameRoom {
  const note = (call: string) => (): void => {
    calls.push(`${name} ${call}`);
  };
  return {
    soundFallback,
    createModule(component, hooks): GameModule {
      note('built')();
      built.push({ component, hooks });
      const root = Object.assign(new Group(), { name });
      const steps = { idle: note('idle'), begin: note('begin'), update: note('update'), dispose: note('disposed') };
      return { root, focus: new Vector3(), viewH: 9, updateVisual: () => {}, ...steps };
    },
  };
}

/**
 * The smallest level that can be played: one block beneath the start. The types become components
 * in the given order; with none, the level has no module.
 */
function level(...types: string[]): LevelDef {
  return {
    id: 'prova',
    name: 'Prova',
    start: { pos: [0, 1, 0], view: 0 },
    requiredCrystals: [],
    components: types.map(type => ({ type })),
    blocks: [{ type: 'stone', at: [0, 0, 0] }],
    entities: [],
  };
}

/**
 * Call it after loading a level with a module. After a level without one it still returns the
 * hooks of an earlier module, whose `whileIn` callbacks no longer do anything.
 */
function lastHooks(): EngineHooks {
  const last = built.at(-1);
  if (!last) throw new Error('no module was built');
  return last.hooks;
}

let engine: Engine;

// The table is refilled in place, because the host imports this same array. That has to happen
// before `fetchRooms`. The order of the rows counts too: `rpg` stands before `match3`, on which
// the test with two modules rests.
beforeAll(async () => {
  moduleTable.splice(
    0,
    moduleTable.length,
    { type: 'chess', load: async () => boardRoom },
    { type: 'rpg', load: async () => room('rpg') },
    { type: 'match3', load: async () => room('match3', 'crystal') },
    { type: 'pirate', load: async () => room('pirate', 'effect') },
    { type: 'strike', load: async () => brokenRoom },
    { type: 'rescue', load: async () => room('rescue') },
    { type: 'comic', load: async () => pageRoom },
    { type: 'farm', load: async () => ({ runFarm }) },
  );
  // The notice about a failed module is compared in Portuguese.
  setLanguage('pt');
  // `rescue` is left out on purpose: it has a row in the table, but its room is never fetched.
  await fetchRooms(level('chess', 'rpg', 'match3', 'pirate', 'strike', 'comic', 'farm'));
  engine = new Engine(document.body.appendChild(Object.assign(document.createElement('div'), { id: 'app' })));
});

// The load comes first, because it disposes of the previous test's module, which logs that.
// Emptying `calls` before it would leave a stray 'disposed' at the start of the next test.
// `farmOn` is reset by hand, since `setupFarm` turned it on.
beforeEach(() => {
  engine.loadDef(level(), -1);
  engine.farmOn = false;
  calls.length = 0;
  runFarm.mockClear();
});

afterEach(() => {
  vi.restoreAllMocks();
});

test('a module lives from its level to the next load, even when it does not end cleanly', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  engine.loadDef(level('rpg'), -1);
  engine.toTitle();
  engine.startGame(true);
  engine.frame(1 / 60);
  engine.loadDef(engine.def, -1);
  engine.startGame(true);
  expect(calls).toEqual(['rpg built', 'rpg idle', 'rpg begin', 'rpg update', 'rpg disposed', 'rpg built', 'rpg begin']);
  expect(engine).toMatchObject({ moduleKind: 'hub', module: { root: { parent: engine.levelRoot } } });

  // Replaces `dispose` on the living module. The host catches the error, warns once and goes on to
  // clear the slot, so the next level still starts empty.
  Object.assign(engine.module ?? {}, {
    dispose: () => {
      throw new Error('too late');
    },
  });
  engine.loadDef(level(), -1);
  expect(engine.module).toBeUndefined();
  expect(engine.levelRoot.getObjectByName('rpg')).toBeUndefined();
  expect(warn).toHaveBeenCalledOnce();
});

test.each(['createModule', 'idle', 'begin', 'update', 'updateVisual'] as const)(
  'a module whose %s goes wrong is given up for the title, and nothing of it stays',
  async call => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const toast = vi.spyOn(engine.ui, 'toast');
    fault = call;
    // A failing build marks the slot as failed during this load already; the other faults wait for
    // their call.
    engine.loadDef(level('strike'), -1);
    engine.startGame(true);
    // `idle` is called on the way to the title, so this fault needs a detour there.
    if (call === 'idle') engine.toTitle();
    // A fault in a frame may pass; only one that stays ends the game.
    if (call.startsWith('update')) expect(engine).toMatchObject({ state: 'playing', module: expect.anything() });
    // Forty frames of 1/60 s make about 0.67 s, more than the 0.5 s of patience for `update` and
    // `updateVisual`. `idle` and `begin` have a patience of 0 and are given up at their first
    // error.
    for (let i = 0; i < 40; i++) engine.frame(1 / 60, false);

    expect(engine).toMatchObject({ state: 'title', module: undefined, def: { id: 'prova' }, ui: { current: 'title' } });
    // One warning although the call failed in some thirty frames: `slot.warned` holds back the
    // rest.
    expect(warn).toHaveBeenCalledOnce();
    // The notice waits for the fade of 500 ms, so it cannot be expected at once.
    await soon(() => expect(toast).toHaveBeenCalled());
    expect(toast.mock.calls.map(([text]) => text)).toEqual(['“Prova” parou de funcionar. Tente abrir de novo.']);
    // Also covers the class on the body, which this selector would find.
    expect(document.querySelectorAll('.broken')).toHaveLength(0);
    expect([engine.canvas.style.cursor, document.head.textContent?.includes('.broken')]).toEqual(['', false]);
  },
);

test('a level whose module is not here is not played without it', () => {
  // The room was not fetched, so `setupModules` marks the new slot as failed without having tried
  // to build anything.
  engine.loadDef(level('rescue'), -1);
  engine.startGame(true);
  expect(engine.state).toBe('title');
});

test.each([
  ['comic', 'playing'],
  ['rpg', 'intro'],
])('the camera flies in where one sees it: with %s the game begins in the state %s', (type, state) => {
  engine.loadDef(level(type), -1);
  engine.startGame(false);
  expect(engine.state).toBe(state);
});

test('nothing is drawn below a module that hides it, and a phone may stay upright for one that fits it, and in menus', () => {
  const { container, renderer } = engine;
  const look = (...types: string[]): [isDrawn: boolean, isUpright: boolean] => {
    engine.loadDef(level(...types), -1);
    engine.startGame(true);
    // The renderer's frame counter is copied here before the frame; it has risen afterwards if
    // something was drawn.
    const { frame } = renderer.info.render;
    engine.frame(1 / 60);
    return [renderer.info.render.frame > frame, container.classList.contains('upright')];
  };
  expect([look('comic'), look()]).toEqual([
    [false, true],
    [true, false],
  ]);
  engine.toTitle();
  expect(container.classList.contains('upright')).toBe(true);
});

test.each([
  [0, ''],
  [2, '2/3'],
])('a module that tells of %i stars has "%s" on the card', (won, stars) => {
  // For two stars the hook adds the numbers 0 and 1, which gives '2/3'. For none its loop does not
  // run, and the card shows no count at all.
  engine.loadDef(level('rpg'), -1);
  engine.starsTotal = 3;
  engine.startGame(true);
  engine.refreshHud();
  lastHooks().stars(won);
  lastHooks().complete(new Vector3(), 42);
  // Gives the card 1.5 s of game time to open.
  for (let i = 0; i < 90; i++) engine.frame(1 / 60, false);
  expect(engine.ui.current).toBe('complete');
  expect(engine.ui.el.querySelector('.stars-hud')?.className).toContain('hidden');
  expect(engine.ui.completeInfo.stats).toMatchObject({ time: '0:42', stars });
});

test('an app that has the whole page is not disturbed by an achievement: it is told when the app ends', () => {
  const play = vi.spyOn(engine.sfx, 'play');
  engine.loadDef(level('rpg'), -1);
  Object.assign(engine.module ?? {}, { ownsBack: true });
  engine.showAchievements([{ id: 'a', name: 'Colheita', description: '', icon: '★', condition: { type: 'runs' } }]);
  expect(play).not.toHaveBeenCalled();
  // `disposeModule` takes the module out of the engine before it shows what the slot has kept, so
  // `ownsBack` no longer holds the achievement back.
  engine.loadDef(level(), -1);
  expect(play.mock.lastCall?.[0]).toBe('checkpoint');
});

test('of two modules the later one of the table stays, whatever their order in the level', () => {
  // The host walks the table, not the level: `rpg` is built first, then `match3` clears the slot
  // for itself. The objects of `rpg` stay in the level's group until the next load.
  engine.loadDef(level('match3', 'rpg'), -1);
  expect(calls).toEqual(['rpg built', 'rpg disposed', 'match3 built']);
  expect(engine.module?.root.name).toBe('match3');
  expect(engine.levelRoot.getObjectByName('rpg')).toBeDefined();
});

test('a board game names its kind, has its settings before it is there, and is told of a retry before it goes', async () => {
  const play = vi.spyOn(engine.sfx, 'play');
  engine.loadDef({ ...level(), components: [{ type: 'chess', game: 'ludo' }] }, -1);
  expect(engine.moduleKind).toBe('ludo');
  expect(calls).toEqual(['chess settings', 'chess built']);
  expect(play.mock.lastCall?.[0]).toBe('ui_select');
  calls.length = 0;
  engine.onMenu('gameover', 'retry');
  await soon(() => expect(calls.at(-1)).toBe('chess begin'));
  // The room must hear of the retry before the load, which disposes of the module. Later entries,
  // such as the settings being installed again, are cut off here.
  expect(calls.slice(0, 2)).toEqual(['again ludo', 'chess disposed']);
});

test.each([
  ['rpg', undefined, ['fx boom', 'play boom']],
  ['rpg', 'hit', ['fx boom', 'play hit']],
  ['match3', undefined, ['fx boom', 'play crystal']],
  ['match3', 'hit', ['fx boom', 'play hit']],
  ['pirate', undefined, ['fx boom']],
  ['pirate', 'hit', ['fx boom', 'fx hit', 'play crystal']],
])('an effect of %s that is not there, with the fallback %s', (type, fallback, played) => {
  const sounds: string[] = [];
  // Returning false stands for an effect that has not been decoded, which sends `soundEffect` to
  // its fallback. A `pirate` effect without one stays silent; with one it tries that as an effect
  // too, before it plays 'crystal'.
  vi.spyOn(engine.sfx, 'fx').mockImplementation(id => {
    sounds.push(`fx ${id}`);
    return false;
  });
  vi.spyOn(engine.sfx, 'play').mockImplementation(id => {
    sounds.push(`play ${id}`);
  });
  engine.loadDef(level(type), -1);
  lastHooks().sfx('boom', {}, fallback);
  expect(sounds).toEqual(played);
});

test('a module pauses, scores and ends its level through its callbacks', () => {
  // The index 0 makes this the first level, hence the level number 1 below.
  engine.loadDef(level('match3'), 0);
  const hooks = lastHooks();
  engine.toTitle();
  // At the title a pause has no effect, although the module is still in its slot.
  hooks.pause();
  expect(engine.state).toBe('title');
  engine.startGame(true);
  hooks.pause();
  expect(engine).toMatchObject({ state: 'paused', ui: { current: 'pause' } });

  engine.starsTotal = 3;
  // Five stars are cut to the three that the level has, numbered 0 to 2. Of two shakes the
  // stronger stays, so 0.1 does not lower 0.5.
  hooks.stars(5);
  hooks.shake(0.5);
  hooks.shake(0.1);
  expect(engine).toMatchObject({ starsGot: new Set([0, 1, 2]), shake: 0.5 });
  expect(engine.progress.level('prova').stars).toEqual([0, 1, 2]);
  expect([hooks.levelNo(), hooks.levelName()]).toEqual([1, 'Prova']);

  engine.startGame(true);
  hooks.complete(new Vector3(), 42);
  expect(engine).toMatchObject({ state: 'complete', stats: { time: 42 } });
  // Too late: the level is complete, and the hook returns before it changes the state.
  hooks.gameover();
  expect(engine.state).toBe('complete');
  engine.startGame(true);
  hooks.gameover();
  expect(engine).toMatchObject({ state: 'gameover', ui: { current: 'gameover' } });
});

test('a module that has ended has no say in the next level', () => {
  engine.loadDef(level('match3'), -1);
  const { complete, duck, gameover, goto, loop, pause } = lastHooks();
  const ducked = vi.spyOn(engine.sfx, 'duck');
  duck('film');
  // The same type is loaded again, so that nothing but the identity of the slot tells the old
  // hooks from the new ones.
  engine.loadDef(level('match3'), -1);
  engine.startGame(true);
  duck('film');
  loop('field', 'tool_drill');
  pause();
  goto('prova');
  complete(new Vector3(), 1);
  gameover();
  expect(engine).toMatchObject({ state: 'playing', leaving: false, ui: { current: undefined }, stats: { time: 0 } });
  expect(engine.slot.channels.size).toBe(0);
  // The music that it had pushed down is back.
  expect(ducked.mock.calls).toEqual([
    ['film', undefined],
    ['film', 0],
  ]);
});

test.each([
  ['2p', 1, 10, { played: 1, wins: 0, losses: 0, draws: 0 }, []],
  ['ai-easy', -1, 10, { played: 1, wins: 0, losses: 1, draws: 0 }, ['chess_games']],
  ['ai-easy', 0, 10, { played: 1, wins: 0, losses: 0, draws: 1 }, ['chess_games']],
  ['ai-hard', 1, 26, { played: 1, wins: 1, losses: 0, draws: 0 }, ['chess_games', 'chess_wins', 'chess_win_hard']],
  [
    'ai-hard',
    1,
    25,
    { played: 1, wins: 1, losses: 0, draws: 0 },
    ['chess_games', 'chess_wins', 'chess_win_hard', 'chess_win_fast'],
  ],
])('a match of chess (%s) that %i has won in %i moves is counted', (mode, winner, moves, stats, counters) => {
  // The board figures add up in storage, so each row of the table has to start from nothing.
  platformBridge.storage.removeItem(storageKey('boardgames.stats'));
  const bump = vi.spyOn(engine.progress, 'bump');
  engine.loadDef(level('chess'), -1);
  // The player has side 1, so a winner of 1 is a win, -1 a loss and 0 a draw. A win in 25 moves
  // still counts as fast, one in 26 does not. A match in '2p' goes into the board figures but
  // raises no counter.
  lastHooks().onMatchEnd({ mode, winner, humanSide: 1, moves, time: 60 });
  expect(boardStatsOf('chess')).toEqual(stats);
  expect(bump.mock.calls.map(([counter]) => counter)).toEqual(counters);
});

test('the engine stands still and is silent while an ad shows', async () => {
  engine.loadDef(level('match3'), -1);
  const hooks = lastHooks();
  expect([hooks.rewardReady(), await hooks.rewarded()]).toEqual([false, false]);
  const during: boolean[] = [];
  // Looks at the engine between `pause` and `resume`, which the waiting caller could not do.
  vi.spyOn(platformBridge, 'midgameAd').mockImplementation(async control => {
    control.pause();
    during.push(engine.adPause, engine.sfx.quiet);
    control.resume();
  });
  await hooks.interstitial();
  expect([...during, engine.adPause, engine.sfx.quiet]).toEqual([true, true, false, false]);
});

test('the farm gets the page, whose guard hears of its failure', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const guard = vi.fn();
  addEventListener('trouble', guard, { once: true });
  // Has to be set before the load, because `setupFarm` starts the farm during it.
  runFarm.mockRejectedValueOnce(new Error('no farm today'));
  engine.loadDef(level('farm'), -1);
  const [root, farm, hooks] = runFarm.mock.lastCall ?? [];
  expect(root?.parentElement).toBe(document.body);
  // The level gives nothing but the type; the other two values come with the record that
  // `engine.comp` returns.
  expect(farm).toEqual({ type: 'farm', startCoins: 200, timeScale: 1 });
  expect(hooks).toMatchObject({ adsReal: true, adsNone: false, adsTry: false, store: undefined });
  expect(engine).toMatchObject({ farmOn: true, module: undefined, ui: { current: undefined } });
  await soon(() => expect(guard).toHaveBeenCalledOnce());
});

test.each([
  ['admob', true, [true, false, false, false]],
  ['admob', false, [false, false, false, false]],
  ['crazygames', false, [true, false, false, true]],
  ['y8', true, [true, false, false, false]],
  ['y8', false, [false, true, false, false]],
  ['gamepix', true, [false, true, false, false]],
  ['adsense', false, [false, false, true, false]],
])('what the farm is told of ads and storage on %s (rewarded ads: %s)', (name, rewards, told) => {
  const { name: usualName, rewarded: usualRewarded } = platformBridge;
  const rewarded = rewards ? { ready: () => true, show: async () => true } : undefined;
  Object.assign(platformBridge, { name, rewarded });
  engine.loadDef(level('farm'), -1);
  // Can be put back straight after the load, since `farmHooks` works out these answers once, while
  // it builds the hooks.
  Object.assign(platformBridge, { name: usualName, rewarded: usualRewarded });
  const hooks = runFarm.mock.lastCall?.[2];
  expect([hooks?.adsReal, hooks?.adsNone, hooks?.adsTry, hooks?.store === platformBridge.storage]).toEqual(told);
});

// Beside other tests the farm takes long to open.
test('the engine’s notices show above the farm and take no presses, and the platform knows that it is played', async () => {
  const gameplay = vi.spyOn(platformBridge, 'gameplay');
  // Lets the real farm run for this one load, because the test needs its start page and its
  // layers.
  runFarm.mockImplementationOnce(runRealFarm);
  engine.loadDef(level('farm'), -1);
  engine.toTitle();
  const start = await vi.waitUntil(() => document.querySelector<HTMLElement>('#start[style*="flex"]'));
  start.querySelector<HTMLElement>('#sPlay')?.click();
  await soon(() => expect(gameplay.mock.lastCall).toEqual([true]));

  engine.ui.achievementPopup({ name: 'Primeira colheita', icon: '★' });
  const card = engine.ui.el.querySelector<HTMLElement>('.ach-toast');
  if (!card) throw new Error('no card');
  // Without the animation the card stays where it is measured.
  card.style.animation = 'none';
  const { x, y, width, height } = card.getBoundingClientRect();
  // Asks the browser what lies on top at the middle of the card. Elements that are inert or take
  // no pointer events are passed over, so the farm answers first although the card is drawn above
  // it.
  const pressed = (): Element | null => document.elementFromPoint(x + width / 2, y + height / 2);
  expect(pressed()?.closest('#farm-root')).not.toBeNull();
  // Once it could be pressed, whoever lies on top is pressed.
  engine.container.inert = false;
  card.style.pointerEvents = 'auto';
  expect(pressed()?.closest('.ach-toast')).toBe(card);
});
