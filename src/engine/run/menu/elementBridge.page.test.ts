/*
 * Plays the element screens against a whole engine with a small campaign of its own, and checks
 * which of the two menu systems is seen, where each action leads and what is stored. Actions go in
 * through act or through key presses; results are read from the screens' names, the engine's state
 * and the page. The engine, the language and the screens' configuration are shared by all tests,
 * so the setup before each one returns to the first level's title, and a test that changes the
 * language sets it back.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { setLanguage } from '../../base/language';
import { applyScreensConfig, screensConfig } from '../../ui/screensConfig';
import { damage } from '../play/mishaps';
import { closeEngine, engine, enterLevel, openEngine, play, press, soon, toasts } from '../testEngine';

vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt());

vi.mock(import('../../level/campaign'), async original => {
  const { ownCampaign } = await import('../testEngine');
  const components = [{ type: 'timer', start: 30, warning: 20, combo: 2 }];
  const order = ['um', 'dois', 'três'];
  // The fourth level is in the table but not in the order, so it belongs to no campaign place and
  // is reached through its own action.
  const levels = Object.fromEntries([...order, 'educacional'].map(name => [name, { name, components }]));
  return ownCampaign(await original(), levels, order);
});

/**
 * Copied before the first test replaces it, and put back at the end.
 */
const shipped = structuredClone(screensConfig.elements);

beforeAll(async () => {
  localStorage.clear();
  await openEngine();
});

beforeEach(() => {
  localStorage.clear();
  engine.menus.chosenLevel = undefined;
  // The game-over screen is left out on purpose: the first test needs a menu that only the overlay
  // can draw. The screens are described before the title opens, so that it opens as an element
  // screen.
  describeScreens('menu', 'pause', 'hud', 'credits');
  engine.loadCampaignLevel(0);
  engine.toTitle();
});

afterAll(() => {
  applyScreensConfig({ elements: shipped });
  closeEngine();
});

function describeScreens(...names: readonly string[]): void {
  const elements = ['text', 'timer', 'stats', 'levelSelect'].map(type => ({ type, key: 'x' }));
  applyScreensConfig({ elements: { screens: Object.fromEntries(names.map(name => [name, { elements }])) } });
}

/** The names of the open screen: the overlay's, and the element screens'. */
function shown(): unknown[] {
  return [engine.ui.current, engine.eui?.current];
}

function act(action: string, screen = engine.eui?.current ?? ''): void {
  engine.eui?.act(action, screen);
}

function text(place: string): string {
  return engine.eui?.root.querySelector(`.on ${place}`)?.textContent ?? '';
}

test('the element screens stand in for the menus that they describe, and for no other', () => {
  const overlay = engine.ui.el.querySelector('.screen');
  // The third value tells whether the overlay has drawn a menu itself; false means that it left
  // the place to the element screen.
  const both = (): unknown[] => [...shown(), overlay?.childElementCount !== 0];
  expect(both()).toEqual(['title', 'menu', false]);
  act('controls');
  expect(both()).toEqual(['controls', 'none', true]);
  engine.onMenu('controls', 'back');
  expect(both()).toEqual(['title', 'menu', false]);
  engine.startGame(true);
  expect(both()).toEqual([undefined, 'hud', false]);
  engine.ui.show('gameover');
  expect(both()).toEqual(['gameover', 'none', true]);
  engine.ui.show('title');
  // A change of language must not bring the overlay's own title back behind the element menu.
  setLanguage('es');
  expect(both()).toEqual(['title', 'menu', false]);
  setLanguage('pt');
});

test('the keys pause, resume and go back one step, but not out of the menu', () => {
  press('Escape');
  expect(shown()).toEqual(['title', 'menu']);
  // Credits open over the title while the overlay still names the title. That name is how going
  // back finds the menu again.
  act('credits');
  press('Escape');
  expect(shown()).toEqual(['title', 'menu']);

  engine.startGame(true);
  act('pause', 'hud');
  act('credits');
  // The pause key counts as back only on the pause screen itself, so here nothing moves; Escape
  // then goes one step, to pause and not into the game.
  press('KeyP');
  expect(shown()).toEqual(['pause', 'credits']);
  press('Escape');
  expect(shown()).toEqual(['pause', 'pause']);
  press('KeyP');
  expect([...shown(), engine.state]).toEqual([undefined, 'hud', 'playing']);
});

// With one level done, place 1 is open and place 2 is locked; place 9 does not exist. A refused
// action leaves the first level at its title. Play without a choice goes through the overlay's
// way, hence the intro.
test.each([
  ['level:1', 'dois', 'playing'],
  ['level:2', 'um', 'title'],
  ['level:9', 'um', 'title'],
  ['edu', 'educacional', 'playing'],
  ['play', 'dois', 'intro'],
  ['pause', 'um', 'title'],
])('with one level done the action %s leads to the level "%s", %s', (action, id, state) => {
  localStorage.setItem(storageKey('progress'), '1');
  act(action);
  expect(engine).toMatchObject({ def: { id }, state });
});

test('the menu names the level that it plays', () => {
  localStorage.setItem(storageKey('progress'), '1');
  // Shown once more so that the menu is built with the progress just stored.
  engine.ui.show('title');
  const names = [text('[data-part=levelSelect]')];
  for (const _ of [1, 2]) {
    act('nextLevel');
    names.push(text('[data-part=levelSelect]'));
  }
  // Starts at the level reached, 1, then (1 + 1) % 3 = 2 and (2 + 1) % 3 = 0, so the choice wraps
  // round to the first level.
  expect(names).toEqual(['◀ dois ▶', '◀ três ▶', '◀ um ▶']);
  act('play');
  expect(engine).toMatchObject({ def: { id: 'um' }, state: 'playing' });
});

test('the farm lies over them: they neither show nor act, and leave the news to the overlay', async () => {
  const achievement = { id: 'a', name: 'Colheita', description: '', icon: '★', condition: { type: 'runs' } };
  engine.farmOn = true;
  engine.ui.show('title');
  act('level:0', 'menu');
  engine.showAchievements([achievement]);
  // Can be switched off at once: the way of the notice is chosen when it is called, and only its
  // display waits for a timer.
  engine.farmOn = false;
  expect([...shown(), engine.state]).toEqual(['title', 'none', 'title']);
  await soon(() => expect(engine.ui.el.querySelector('.ach-toast')?.textContent).toContain('Colheita'));
});

test('the daily challenge keeps the best run of its day, and no other level adds to it', () => {
  const bestOf = (day: string): string | null => platformBridge.storage.getItem(storageKey(`daily-${day}`));
  const die = (score: number): void => {
    engine.eng.score = score;
    damage(engine, 99, 1);
    expect(engine.state).toBe('dying');
  };
  describeScreens('menu', 'gameover');
  // Only Date is faked, so the engine's timers still run. Months count from 0, which makes this
  // 20270102.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 2) });
  act('daily');
  // Midnight passes during the run. The day was noted at the start, so the score still belongs to
  // the 2nd.
  vi.setSystemTime(new Date(2027, 0, 3));
  expect(engine).toMatchObject({ def: { id: '__daily' }, levelIndex: -1, state: 'playing' });
  die(7);
  engine.ui.show('gameover');
  expect(text('.extra')).toBe('Desafio do dia · recorde do dia 7');
  // The line is handed over already translated, so the open game-over screen has to be filled anew
  // when the language changes.
  setLanguage('en');
  expect(text('.extra')).toBe("Daily challenge · today's best 7");
  setLanguage('pt');

  // Once more, but not as good.
  engine.loadDef(engine.def, -1);
  engine.startGame(true);
  die(5);
  // Leaves for a campaign level, where the day is the empty text: the 50 must be stored neither
  // under a day nor under a key without one.
  act('level:0', 'menu');
  die(50);
  expect([bestOf('20270102'), bestOf('20270103'), bestOf('')]).toEqual(['7', null, null]);
  engine.ui.show('gameover');
  expect(text('.extra')).toBe('');
  vi.useRealTimers();
});

test('no notice repeats what the screens tell of the lights', () => {
  const takeLights = (): string[] => {
    // Both lights lie where the swimmer starts, so they are taken together and count as a chain of
    // two.
    const lights = ['magnet', ''].map(kind => ({ type: 'light', pos: [0, 10, 0] as const, kind }));
    enterLevel({ start: { pos: [0, 10, 0], view: 0 }, entities: lights, components: [{ type: 'swim' }] });
    play(0.2);
    return toasts();
  };
  expect(takeLights()).toEqual(['Ímã!', 'combo ×2']);
  // Once the HUD has elements for the combo and the effects, the same two lights must raise no
  // notice.
  const elements = ['combo', 'effects'].map(type => ({ type }));
  applyScreensConfig({ elements: { screens: { hud: { elements } } } });
  expect(takeLights()).toEqual([]);
});
