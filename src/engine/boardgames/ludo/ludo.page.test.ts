/*
 * Plays ludo through the engine's page: settings are stored, a level is entered, buttons and keys
 * are pressed, and play lets simulated seconds pass. One engine serves all the tests here, so
 * stored data is cleared before each of them. The helpers ask for the open match anew on every
 * call, since entering the level again is how the tests reload. Dice are dictated by replacing
 * throwDie on the open match, which has to be done again after a reload.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { boardStatsOf } from '../../base/boardStats';
import { setLanguage } from '../../base/language';
import { saveStored } from '../../base/stored';
import { queueRestart } from '../../gamekit/restart';
import { fetchRooms } from '../../run/modules/moduleTable';
import {
  closeEngine,
  engine,
  enterLevel,
  openEngine,
  play,
  press,
  smallLevel,
  soon,
  toasts,
} from '../../run/testEngine';
import { LudoMatch } from './ludoMatch';
import type { LudoSetup } from './ludoSetup';
import { usualRules } from './ludoState';
import { atHome } from './ludoTrack';

// Vitest lifts this call above the imports, so the factory has to import the test engine itself.
vi.mock('../../base/artFiles', async () => (await import('../../run/testEngine')).blankArt());

const level = { components: [{ type: 'chess', game: 'ludo' }, { type: 'cameraIso' }] };
/**
 * The ground on which start lays the settings of a test: what a test leaves out comes from here.
 */
const computers: LudoSetup = {
  seats: ['ai', 'ai', 'ai', 'ai'],
  names: ['', '', '', ''],
  level: 'medium',
  ...usualRules,
};

beforeAll(async () => {
  await openEngine();
  await fetchRooms(smallLevel(level));
});

afterAll(closeEngine);

// Settings and matches kept by one test would otherwise greet the next. The language is fixed
// because the tests compare Portuguese texts.
beforeEach(() => {
  localStorage.clear();
  setLanguage('pt');
});

/**
 * Fails at once when another module is open, and gives the tests the type of the match.
 */
function match(): LudoMatch {
  if (!(engine.module instanceof LudoMatch)) throw new Error('no match of ludo is open');
  return engine.module;
}

function button(action: string): HTMLButtonElement {
  const found = engine.ui.el.querySelector<HTMLButtonElement>(`[data-a=${action}]`);
  if (!found) throw new Error(`nothing says ${action}`);
  return found;
}

/**
 * Settings are stored before the level is entered, and the spy comes after it, as it needs the
 * open match. The second click on start must change nothing: one interstitial is expected for
 * both. The match begins asynchronously, hence the wait.
 */
async function start(setup: Partial<LudoSetup>): Promise<void> {
  saveStored('ludo.settings', { ...computers, ...setup });
  enterLevel(level);
  const interstitial = vi.spyOn(match().host, 'interstitial');
  button('start').click();
  button('start').click();
  await soon(() => expect(match().phase).toBe('play'));
  expect(interstitial).toHaveBeenCalledTimes(1);
}

/** Lets the dice fall like this; after the last they all fall 1. */
function rig(...values: number[]): void {
  // Works on the match that is open now, so it is called after start or enterLevel. Each throw
  // takes one value off the list.
  vi.spyOn(match(), 'throwDie').mockImplementation(() => values.shift() ?? 1);
}

/** Presses the die, and lets it roll. */
function roll(): void {
  button('roll').click();
  play(1);
}

function says(): string {
  return engine.ui.el.querySelector('.bg-lstatus div')?.textContent ?? '';
}

/**
 * Overwrites as many pieces as are given, from the first on; the others stay where they are. So
 * place(0, 4, 30) moves pieces 0 and 1 of seat 0 and leaves 2 and 3.
 */
function place(seat: number, ...pieces: number[]): void {
  match().game.pos[seat]?.splice(0, pieces.length, ...pieces);
  match().relayout();
}

test('four computers play a match to its end, and a second one', async () => {
  await start({ seats: ['ai', 'ai', 'ai', 'ai'] });
  for (const played of [1, 2]) {
    // The limit of 120 simulated minutes makes a match that never ends fail below instead of
    // hanging the test.
    for (let minutes = 0; minutes < 120 && match().phase === 'play'; minutes++) play(60);
    const { game, winner } = match();
    expect(game.done(winner)).toBe(true);
    play(2);
    expect(engine.ui.el.querySelectorAll('.ludo-result tr')).toHaveLength(4);
    // With no person at the board a match counts as played, but neither as won nor as lost. Two
    // clicks on the button for another match must also count once, or the number played would run
    // ahead.
    expect(boardStatsOf('ludo')).toEqual({ played, wins: 0, losses: 0, draws: 0 });
    button('again').click();
    button('again').click();
    await soon(() => expect(match().phase).toBe('play'));
  }
});

test('one person captures, loses a turn by sixes, comes home and wins, by keys and buttons', async () => {
  // The name carries a tag on purpose: it has to come back as plain text in the status and in the
  // result.
  await start({ seats: ['human', 'off', 'ai', 'off'], names: ['<b>Ana', '', '', ''] });
  const bump = vi.spyOn(engine.progress, 'bump');
  expect(says()).toBe('<b>Ana, role o dado!');
  // Seat 2 starts on square 26, so its piece at 33 stands on square (26 + 33) % 52 = 7, just where
  // a 3 takes seat 0's piece from 4. The 3 also moves 30 to 33, but 55 would pass home at 56: two
  // options.
  place(0, 4, 30, 55, atHome);
  place(2, 33);
  rig(3, 6, 6, 6, 5, 1);

  roll();
  expect([says(), match().options.length]).toEqual(['Tirou 3: escolha um ratinho', 2]);
  // The first press shows where the keys are, the second one means it.
  press('Enter');
  press('Enter');
  play(4);
  expect([match().game.pos[0], match().game.pos[2]]).toEqual([
    [7, 30, 55, atHome],
    [-1, -1, -1, -1],
  ]);
  expect(toasts()).toEqual(['Joga de novo!']);

  // The keys are led to the die and back to the piece.
  for (const to of [13, 19]) {
    press('Enter');
    play(1);
    press('Enter');
    play(4);
    expect(match().game.pos[0]?.[0]).toBe(to);
  }
  // The third six in a row moves no piece. The turn is still seat 0's for a moment, then passes.
  press('Enter');
  play(1);
  expect([match().state, match().game.turn]).toEqual(['moving', 0]);
  // Small steps stop right after the turn changes, while the status still announces the computer's
  // roll.
  while (match().game.turn === 0) play(0.05);
  expect(says()).toBe('Máquina (Amarelo) vai rolar…');
  play(3);
  // The 5 leads no piece out of the base, so the second player's throw is shown as lost.
  expect(engine.ui.el.querySelector('.bg-lplayer + .bg-lplayer .lost')?.textContent).toBe('5');

  // Pieces 0 and 1 are put home, piece 3 is there already, and piece 2 still stands at 55. The
  // rigged 1 brings it to 56, and as the one option it moves without being chosen.
  place(0, atHome, atHome);
  roll();
  play(4);
  expect(engine.ui.el.querySelector('.ludo-result h2')?.textContent).toBe('<b>Ana venceu!');
  expect(boardStatsOf('ludo')).toEqual({ played: 1, wins: 1, losses: 0, draws: 0 });
  // A call without an amount counts as 1. Sixes are reported with the length of their run, hence
  // 1, 2, 3.
  const counted = bump.mock.calls.map(([id, n = 1]) => `${id} ${n}`).filter(text => text.startsWith('ludo'));
  expect(counted).toEqual([
    'ludo_captures 1',
    'ludo_sixes 1',
    'ludo_sixes 2',
    'ludo_sixes 3',
    'ludo_games 1',
    'ludo_wins 1',
  ]);
});

test('three computers take their turns in some three seconds, and in less for somebody in a hurry', async () => {
  await start({ seats: ['human', 'ai', 'ai', 'ai'] });
  vi.spyOn(match(), 'throwDie').mockReturnValue(3);
  // The first round waits for the computers, the second presses Enter once the person's turn is
  // over. At 20 the four pieces stand on squares 20, 33, 46 and 7; three steps on nobody meets, so
  // there is no capture and no extra roll to lengthen the round.
  const seconds = [false, true].map(isHurried => {
    for (const seat of [0, 1, 2, 3]) place(seat, 20);
    roll();
    while (match().game.turn === 0) play(0.05);
    if (isHurried) press('Enter');
    let waited = 0;
    // Adds up simulated seconds until the person may roll again.
    for (; match().game.turn !== 0 || match().state !== 'roll'; waited += 0.05) play(0.05);
    expect(match().game.pos.map(([first]) => first)).toEqual([23, 23, 23, 23]);
    return waited;
  });
  expect(seconds[0]).toBeLessThan(3.5);
  expect(seconds[1]).toBeLessThan(1.5);
  const rolls = [...engine.ui.el.querySelectorAll('.bg-rolled')].map(({ textContent }) => textContent);
  expect(rolls).toEqual(['3', '3', '3', '3']);
});

test('a reload gives nobody another throw, nor his move back', async () => {
  await start({ seats: ['human', 'off', 'ai', 'off'], names: ['Ana', '', '', ''] });
  rig(6, 4);
  place(0, 4, 30);
  place(2, 8);
  // No time passes after the click: the 6 is thrown, but its roll has not been played out when the
  // page reloads.
  button('roll').click();
  // Entering the level opens the match anew, so the die is rigged again. It is set to 5, which
  // would show if the resumed match threw once more.
  const reload = (): void => {
    enterLevel(level);
    rig(5);
    button('resume').click();
    play(1);
  };
  // Two reloads, and the six is still counted once.
  for (const _ of [1, 2]) reload();
  expect([says(), match().game.sixes]).toEqual(['Tirou 6: escolha um ratinho', 1]);
  // One that captures, and is on its way.
  const capture = match().options.find(({ from }) => from === 4);
  expect(capture?.to).toBe(10);
  // The move is kept as soon as it begins: after the reload the piece is on 10 without having
  // walked there, and the six gives seat 0 its next roll.
  if (capture) match().move(capture);
  reload();
  expect([match().game.pos[0]?.slice(0, 2), match().game.turn, match().state]).toEqual([[10, 30], 0, 'roll']);
  expect(match().game.sixes).toBe(1);

  // The last move of a match counts, though nobody has seen where it ends.
  place(0, 55, atHome, atHome, atHome);
  rig(1);
  roll();
  play(0.4);
  enterLevel(level);
  // Entering the level finishes the kept match and counts the win; entering once more shows the
  // setup, and the win is not counted again.
  expect([match().phase, match().winner, boardStatsOf('ludo').wins]).toEqual(['over', 0, 1]);
  enterLevel(level);
  expect([match().phase, boardStatsOf('ludo').wins]).toEqual(['setup', 1]);
  // A damaged record is mended rather than refused: the unreadable turn becomes 0, the die of 60
  // is cut to 6, and pieces without a place go to the base.
  saveStored('ludo.match', { setup: {}, pos: [[9, 9]], turn: 'x', die: 60 });
  enterLevel(level);
  expect(match()).toMatchObject({ phase: 'play', underway: { turn: 0, die: 6 } });
  expect(match().game.pos[0]).toEqual([9, 9, -1, -1]);
});

test('whatever was under way ends with its match', async () => {
  await start({ seats: ['ai', 'off', 'ai', 'off'] });
  // The interruption comes 0.3 seconds later in each pass, so it falls into ever different
  // moments. With sixes alone, 27 leads to 33, where seat 2's piece stands (26 + 7), and 50 leads
  // home.
  const thrown = vi.spyOn(match(), 'throwDie');
  // Rolls, jumps, walks, a capture, a piece that comes home, a lost turn.
  for (let seconds = 0; seconds < 16; seconds += 0.3) {
    thrown.mockReset().mockReturnValue(6);
    place(0, 27, 50);
    place(2, 7);
    play(seconds);
    // Every other pass first leaves the match idle for three seconds, in which nothing left over
    // may throw. The rest restart right in the middle of things.
    if (Math.round(seconds * 10) % 2 === 0) {
      match().idle();
      thrown.mockClear();
      play(3);
      expect(thrown).not.toHaveBeenCalled();
    }
    match().startMatch();
    thrown.mockClear();
    play(0.5);
    // A leftover step of the old match would show as a second throw or as a piece out of its base.
    // Two seats with four pieces make the eight sprites.
    expect(thrown).toHaveBeenCalledTimes(1);
    expect(
      match()
        .game.pos.flat()
        .every(progress => progress === -1),
    ).toBe(true);
    expect(match().sprites).toHaveLength(8);
  }
});

test('the card takes two players or more, and comes back as it was', async () => {
  // Apart from the bonus these settings are unusable, and the setup expected below shows what
  // takes their place: a person on seat 0, empty names and the medium level.
  saveStored('ludo.settings', { seats: 5, names: [{}], level: 'no', bonus: false });
  enterLevel(level);
  const choose = (seat: number, kind: string): void => {
    engine.ui.el.querySelector<HTMLButtonElement>(`[data-name="${seat}"] [data-v=${kind}]`)?.click();
  };
  for (const seat of [1, 2, 3]) choose(seat, 'off');
  // With one player left the start is refused and the warning appears.
  button('start').click();
  await Promise.resolve();
  const warning = engine.ui.el.querySelector<HTMLElement>('.bg-warning');
  expect([warning?.hidden, match().phase]).toEqual([false, 'setup']);

  choose(3, 'human');
  const input = engine.ui.el.querySelector<HTMLInputElement>('[data-in="3"]');
  if (input) input.value = ' 007 ';
  // Setting the value from code fires no event, so it is sent by hand. The name is trimmed, and
  // stays the text 007 rather than the number 7.
  input?.dispatchEvent(new Event('input'));
  expect(warning?.hidden).toBe(true);
  button('start').click();
  await soon(() => expect(match().phase).toBe('play'));
  const setup = { seats: ['human', 'off', 'off', 'human'], names: ['', '', '', '007'], level: 'medium', bonus: false };
  expect(match().setup).toMatchObject(setup);
  enterLevel(level);
  expect(match().setup).toMatchObject(setup);
  // An empty name falls back to the colour of the seat.
  expect([0, 3].map(seat => match().nameOf(seat))).toEqual(['Vermelho', '007']);

  // The pause menu's retry.
  queueRestart('ludo');
  enterLevel(level);
  expect([match().phase, says()]).toEqual(['play', 'Vermelho, role o dado!']);
});
