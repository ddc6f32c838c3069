/*
 * Plays a small six-stop journey in a running test engine: the tests press buttons found by their
 * `data-a`, let time pass with `play`, and compare the match with the stored run. The module's
 * factory puts the match it creates into the shared `match`, so the engine must be open and the
 * module registered before a test can enter the level. Storage is emptied before each test, and
 * `walkFrom` then stores a run and resumes it at a chosen stop. Many presses are doubled on
 * purpose: a late one must not pay, pass or start anything again.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { boardStatsOf } from '../../base/boardStats';
import { storageKey } from '../../base/config';
import { addTexts, setLanguage } from '../../base/language';
import { boardConfigOf } from '../../boardkit/config';
import type { EngineHooks } from '../../module';
import { fetchRooms, moduleTable } from '../../run/modules/moduleTable';
import {
  closeEngine,
  engine,
  enterLevel,
  frameTime,
  openEngine,
  play,
  press as pressKey,
  smallLevel,
} from '../../run/testEngine';
import { kinds } from '../variant/pieces';
import type { JourneyFile, JourneyStop } from './journeyData';
import { JourneyMatch } from './journeyMatch';
import { type JourneyRun, loadJourneyMeta, loadJourneyRun, newJourneyRun, saveJourneyRun } from './journeyRun';
import { journeyTexts } from './texts';

// Vitest moves `vi.mock` above the imports, so the factory cannot use the static imports and loads
// the test engine for itself.
vi.mock('../../base/artFiles', async () => (await import('../../run/testEngine')).blankArt());

/**
 * Hoisted because the mock of `journeyData` needs these values before the module's ordinary
 * constants exist.
 */
const mocks = vi.hoisted(() => {
  const usual = { npc: 'Prova', sheet: 'peao_escuro', say: 'Olá' } as const;
  // A new run has 10 crumbs: paying 6 leaves 4, paying 600 is refused, and a lost bet of 6 also
  // leaves 4. The position in this list makes the button's name, so the bet is `choice3`.
  const choices = [
    { text: 'Pagar', effect: 'pay:6:unit:n' },
    { text: 'Pagar muito', effect: 'pay:600:unit:q' },
    { text: 'Tchau', effect: 'leave' },
    { text: 'Apostar', effect: 'gamble:6' },
  ];
  // Tests name stops by their position here, from 0 for the duel to 5 for the boss, so a new stop
  // belongs at the end. A run at stop 6 has passed them all.
  const stops: JourneyStop[] = [
    { ...usual, id: 'a', kind: 'duel', region: 0, rows: ['....k...'], crumbs: 9 },
    { ...usual, id: 'b', kind: 'event', region: 0, choices },
    { ...usual, id: 'c', kind: 'rest', region: 1 },
    { ...usual, id: 'd', kind: 'shop', region: 1 },
    { ...usual, id: 'e', kind: 'puzzle', region: 1 },
    { ...usual, id: 'f', kind: 'boss', region: 1, rows: ['....k...'] },
  ];
  const regions = [
    { name: 'Jardim', icon: '🌻', color: '#ffffff' },
    { name: 'Porão', icon: '🕯️', color: '#ffffff' },
  ];
  const journeyFile: JourneyFile = { title: 'Prova', regions, stops };
  return { journeyFile };
});
vi.mock('./journeyData', () => mocks);

let match: JourneyMatch;

beforeAll(async () => {
  await openEngine();
  const createModule = (_component: object, host: EngineHooks) => {
    // Kept outside so that tests can look at the match behind the page, which the engine creates
    // and not they.
    match = new JourneyMatch(boardConfigOf({ type: 'wayTest', moveSpeed: 20 }), host);
    return match;
  };
  moduleTable.push({ type: 'wayTest', load: async () => ({ createModule }) });
  await fetchRooms(smallLevel({ components: [{ type: 'wayTest' }] }));
});

afterAll(closeEngine);

beforeEach(() => localStorage.clear());

/** As the player finds the game when he opens or reloads the page. */
function open(): void {
  enterLevel({ components: [{ type: 'wayTest' }] });
  play(0.1);
}

/** Goes on with a stored run from its stop, up to who waits next. */
function walkFrom(stop: number, changes: Partial<JourneyRun> = {}): void {
  // `changes` comes last in the spread and so wins over the values of the new run.
  saveJourneyRun({ ...newJourneyRun('queijada', 1), stop, ...changes });
  open();
  click('resume');
  click('go');
  play(2);
}

/** Cards come after what they lie over. */
function button(action: string): HTMLButtonElement | undefined {
  const shown = [...document.querySelectorAll<HTMLButtonElement>(`[data-a="${action}"]`)];
  // `offsetParent` is null for a button within something that is not displayed, so hidden cards do
  // not count.
  return shown.findLast(({ offsetParent }) => offsetParent !== null);
}

/** Presses the same button so many times, also where the first press has taken it away. */
function click(action: string, times = 1): void {
  // Searched for once: a new search before each press could find the same action on the next card,
  // and would no longer test a late press on the old one.
  const pressed = button(action);
  if (!pressed) throw new Error(`no button ${action}`);
  for (let i = 0; i < times; i++) pressed.click();
}

test('a journey begins on the trail, and leads to the first stop and its battle', async () => {
  open();
  expect(match.npcs.filter(npc => npc).length).toBe(6);
  expect(button('ladra')?.disabled).toBe(true);
  click('queijada', 2);
  // A second journey begun by the doubled press would show here as 2 runs.
  expect([match.mode, loadJourneyRun()?.stop, loadJourneyMeta().runs]).toEqual(['map', 0, 1]);
  click('go', 2);
  play(2);
  expect(match.overlay?.textContent).toContain('Prêmio: 9 migalhas + 1 recompensa');
  click('fight', 2);
  // The fight goes through `afterAd`, which may call back later, so the mode is awaited.
  await vi.waitFor(() => expect(match.mode).toBe('battle'));
});

// Each row lists only what differs from the usual outcome of 10 crumbs, 2 hearts, 8 units and 4 of
// them hurt. The paid choice, for example, ends with 10 − 6 = 4 crumbs and a ninth unit.
test.each([
  ['a choice that is paid for', 1, 'choice0', { crumbs: 4, army: 9 }],
  ['a choice to leave', 1, 'choice2', {}],
  ['a rest', 2, 'rest', { hearts: 3, hurt: 0 }],
  ['a shop where nothing is bought', 3, 'leave', {}],
  ['a puzzle that is passed by', 4, 'skip', {}],
])('%s ends the stop once, however often it is pressed', (_name, stop, action, changes) => {
  // Only the pawns are wounded, which makes 4 of the 8 units; with them and 2 hearts, a rest has
  // something to heal on both counts.
  const army = newJourneyRun('queijada').army.map(unit => ({ ...unit, hurt: Number(unit.type === kinds.pawn) }));
  walkFrom(stop, { hearts: 2, army });
  if (stop === 3) click('shop');
  click(action, 3);
  // Read before any time passes, so the outcome must be stored at the press and not when the trail
  // comes back.
  const run = loadJourneyRun();
  const found = {
    stop: run?.stop,
    crumbs: run?.crumbs,
    hearts: run?.hearts,
    army: run?.army.length,
    hurt: run?.army.filter(({ hurt }) => hurt > 0).length,
  };
  expect(found).toEqual({ stop: stop + 1, crumbs: 10, hearts: 2, army: 8, hurt: 4, ...changes });
  play(2);
  expect([match.mode, match.run?.stop]).toEqual(['map', stop + 1]);
});

test('how a bet has ended stays to be read, and is stored by then', () => {
  walkFrom(1);
  // The next call of `Math.random` gives 0.7, which loses the bet. If anything else drew a number
  // first, the bet would fall back on real chance.
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.7);
  click('choice3', 2);
  vi.restoreAllMocks();
  expect(loadJourneyRun()).toMatchObject({ stop: 2, crumbs: 4 });
  // Ten seconds are far more than the way back to the trail takes, so a card that closed by itself
  // would be noticed.
  play(10);
  expect(match.overlay?.textContent).toContain('Perdeu… −6 🍞');
  click('on', 2);
  play(1);
  expect([match.mode, match.run?.stop, match.overlay]).toEqual(['map', 2, undefined]);
});

test('the card of a stop leads back to the trail and its tools, and opens again', () => {
  walkFrom(0);
  click('trail');
  expect([button('fight'), button('home') !== undefined, button('pause') !== undefined]).toEqual([
    undefined,
    true,
    true,
  ]);
  click('go', 2);
  expect([button('fight') !== undefined, match.run?.stop]).toEqual([true, 0]);
});

test('what the player cannot pay leaves the stop open', () => {
  walkFrom(1);
  click('choice1');
  expect([match.run?.stop, match.run?.crumbs, button('choice1') !== undefined]).toEqual([1, 10, true]);
});

test('a shop sells each thing once, and has the rest after a reload', () => {
  walkFrom(3, { crumbs: 500 });
  click('shop');
  // Counted after the shop is opened, because only then is its stock drawn and stored.
  const { length } = loadJourneyRun()?.shop ?? [];
  click('buy0', 2);
  const sold = loadJourneyRun();
  expect([sold?.shop?.length, sold?.army.length]).toEqual([length - 1, 9]);
  // The sold thing keeps its disabled button until the shop is opened anew.
  expect(button('buy0')?.disabled).toBe(true);
  expect(match.hud.querySelector('.journey-bar')?.textContent).toContain(`🍞 ${sold?.crumbs}`);

  open();
  click('resume');
  click('go');
  play(2);
  click('shop');
  expect([match.run?.shop, match.run?.crumbs]).toEqual([sold?.shop, sold?.crumbs]);
  // After the reload the goods are numbered afresh: of four, three are left as `buy0` to `buy2`,
  // and `buy3` is gone.
  expect(button(`buy${length - 1}`)).toBeUndefined();
});

test('a reward that is still to be chosen waits over a reload, and is given once', () => {
  saveJourneyRun({
    ...newJourneyRun('queijada', 1),
    offer: [
      { kind: 'unit', type: kinds.mole },
      { kind: 'cheese', id: 'brie' },
    ],
  });
  open();
  click('resume');
  play(0.2);
  click('army');
  click('back');
  click('take0', 2);
  const run = loadJourneyRun();
  expect([run?.stop, run?.offer, run?.army.length, run?.cheeses]).toEqual([1, undefined, 9, []]);
  play(2);
  expect([match.mode, match.overlay]).toEqual(['map', undefined]);
});

test.each([
  ['won', { stop: 6, over: 'win' }, 'Quimbal está livre!', { played: 1, wins: 1, losses: 0, draws: 0 }],
  ['lost', { hearts: 0, over: 'lose' }, 'Fim da jornada', { played: 1, wins: 0, losses: 1, draws: 0 }],
] as const)(
  'a journey that was %s before the page closed is ended by the next visit, and once',
  (_name, end, title, stats) => {
    saveJourneyRun({ ...newJourneyRun('queijada', 1), ...end });
    open();
    expect(match.overlay?.textContent).toContain(title);
    // The second visit must find the ended run already booked: it shows the heroes again, and the
    // statistics still count one game.
    open();
    expect(button('queijada')).toBeDefined();
    expect([boardStatsOf('journey'), loadJourneyMeta().wins]).toEqual([stats, stats.wins]);
  },
);

test('whoever goes home while a stop ends stays there', () => {
  walkFrom(4);
  click('skip');
  click('home');
  // Long enough for the return to the trail that the skipped puzzle has set going; it must not
  // pull the player away from home.
  play(2);
  expect([match.mode, button('resume') !== undefined]).toEqual(['home', true]);
});

test('what another tab has done on the journey is not undone', () => {
  walkFrom(1, { crumbs: 50 });
  saveJourneyRun({ ...newJourneyRun('queijada', 1), stop: 4 });
  // Browsers send `storage` events only to other pages, so a change made in this one has to be
  // announced by hand.
  window.dispatchEvent(new StorageEvent('storage', { key: storageKey('journey.run') }));
  play(0.1);
  expect([match.mode, match.run?.stop, button('choice0')]).toEqual(['home', 4, undefined]);
  click('resume');
  play(2);
  expect([match.mode, loadJourneyRun()?.stop]).toEqual(['map', 4]);
});

test('the title has nothing of a battle behind it', () => {
  walkFrom(0);
  match.startBattle();
  match.board.rocks[36] = 1;
  match.fog = true;
  match.syncSprites();
  match.idle();
  // Compared as one flat list, so a failure shows the objects that were left behind.
  expect([match.sprites, match.rockGroup.children, match.fogGroup.children, match.marks.children].flat()).toEqual([]);
});

test('the trail and its heroes follow the language', () => {
  addTexts(journeyTexts);
  saveJourneyRun(newJourneyRun('queijada', 1));
  open();
  setLanguage('en');
  expect(button('resume')?.textContent).toBe('Continue');
  click('resume');
  // Back to Portuguese while the trail is open: its button must change at once, and later tests
  // look for Portuguese texts.
  setLanguage('pt');
  expect(button('go')?.textContent).toBe('➜ Seguir em frente');
});

test('keys lead along the trail', () => {
  saveJourneyRun(newJourneyRun('queijada', 1));
  open();
  click('resume');
  pressKey('Enter');
  play(2);
  expect(button('fight')).toBeDefined();
});

test('trail and battles leave nothing on the GPU', () => {
  // Goes from the trail to a battle and back, and returns how many geometries and textures the
  // renderer still holds. A frame is drawn at each station because the renderer uploads only what
  // it draws.
  const visit = (): number => {
    saveJourneyRun({ ...newJourneyRun('queijada', 1), stop: 5 });
    open();
    click('resume');
    engine.frame(frameTime);
    match.startBattle();
    match.board.traps[27] = 1;
    match.board.rocks[36] = 1;
    match.fog = true;
    match.syncSprites();
    match.refreshMarks();
    engine.frame(frameTime);
    match.enterMap();
    engine.frame(frameTime);
    const { geometries, textures } = engine.renderer.info.memory;
    return geometries + textures;
  };
  // The first visit is not measured, since what is made once and then kept would look like a leak.
  visit();
  const once = visit();
  for (let i = 0; i < 4; i++) visit();
  // Who is in the picture differs a little from visit to visit.
  expect(visit()).toBeLessThan(once + 4);
});
