/*
 * Plays whole matches of checkers through a test host, by pressing buttons on the cards and
 * clicking or dragging on the board, and compares the board, the figures, the cards and the
 * statistics. The computer's answers come from a mock that searches the board it is sent, with a
 * seeded random source. Each test begins with empty storage and a new match; a reload replaces
 * host and match but leaves the storage, which is how stored setups and kept matches are tried.
 * Match time is moved on with host.play, so a test has to let a move or a delayed card run its
 * course before it looks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { boardStatsOf } from '../../base/boardStats';
import { seededRandom } from '../../base/chance';
import { setLanguage } from '../../base/language';
import { saveStored } from '../../base/stored';
import { boardConfigOf } from '../../boardkit/config';
import { saveBoardPrefs } from '../../boardkit/prefs';
import { queueRestart } from '../../gamekit/restart';
import { TestHost } from '../../gamekit/testHost';
import { askBoardAi, type CheckersAnswer, type CheckersQuestion } from '../ai/boardAi';
import { squarePlace } from '../squares';
import { CheckersBoard } from './checkersBoard';
import { CheckersMatch } from './checkersMatch';
import { chooseCheckersMove } from './checkersSearch';

// Vitest lifts this call above the imports, so the match already gets the mock when its module
// loads.
vi.mock('../ai/boardAi', () => ({ askBoardAi: vi.fn() }));

const ask = vi.mocked(askBoardAi) as unknown as { mockImplementation(answer: Answer): void };
type Answer = (question: CheckersQuestion) => Promise<CheckersAnswer | null>;

let host: TestHost;
let match: CheckersMatch;
/**
 * Shared by the computer's answers and by the moves picked in move(), and seeded anew before each
 * test, so that the matches run alike every time.
 */
let random: () => number;

beforeEach(() => {
  setLanguage('pt');
  localStorage.clear();
  saveBoardPrefs({ name: 'Ana', level: 'medium', speed: 'turbo', confirmResign: true, hints: true, lockCamera: false });
  random = seededRandom(3);
  // Searches at 'easy' whatever level the question names, which keeps the long matches quick.
  ask.mockImplementation(async ({ board }) => chooseCheckersMove(CheckersBoard.from(board), 'easy', random));
  open();
});

afterEach(() => {
  match.dispose();
  host.remove();
});

function open(): void {
  host = new TestHost();
  match = new CheckersMatch(boardConfigOf({ type: 'chess' }), host.hooks);
  match.begin();
  host.play(match, 0.1);
}

function reload(): void {
  match.dispose();
  host.remove();
  open();
}

async function start(setup: object): Promise<void> {
  // The constructor of the match reads the stored setup, so the setup is written first and the
  // match opened again before the start is pressed.
  saveStored('checkers.settings', setup);
  reload();
  await press('start');
}

/** What a press sets going may wait for an ad, or for the computer. */
async function press(action: string): Promise<void> {
  host.press(`.kit-overlay:not(.hidden) [data-a=${action}]`);
  await settle();
}

async function settle(): Promise<void> {
  // A timer fires after the promise callbacks that are already waiting, so an answer of the mock
  // has reached the match by then. The short play lets the match act on it.
  await new Promise(done => setTimeout(done));
  host.play(match, 0.05);
}

/** Presses the figure on a square, and then the mark where it shall go. */
function click(from: number, to?: number): void {
  // Aimed 0.6 above the floor, at the figure and not at the square beneath it. The second click
  // goes to the floor itself.
  const chest = squarePlace(match.cfg, from);
  chest.y += 0.6;
  host.click(chest);
  if (to !== undefined) host.click(squarePlace(match.cfg, to));
}

/** A move of the side that plays, by two clicks, or the wait for the computer's. */
async function move(): Promise<void> {
  const plies = match.moveList.length;
  if (match.aiPending) {
    // The computer takes at least 0.5 seconds. The 0.05 played in settle and the 0.6 after it get
    // past that.
    await settle();
    host.play(match, 0.6);
  } else {
    const choice = match.legal[Math.floor(random() * match.legal.length)];
    click(choice?.from ?? 0, choice?.path.at(-1) ?? 0);
  }
  expect(match.moveList).toHaveLength(plies + 1);
  while (match.busy) host.play(match, 0.1);
}

/** The board's pieces, and the figures as they stand: square and sheet. */
function standing(): [pieces: string[], figures: string[]] {
  // Both lists become sorted texts, so they can be compared whatever order the figures were added
  // in. Captured figures that are still dying no longer belong to a piece and are left out.
  const pieces = [...match.board.b.entries()].filter(([, piece]) => piece !== 0);
  const figures = match.sprites.filter(({ dying }) => !dying);
  return [
    pieces.map(([square, piece]) => `${squarePlace(match.cfg, square).toArray()} ${match.sheetOf(piece)}`).sort(),
    figures.map(({ root, sheet }) => `${root.position.toArray()} ${sheet}`).sort(),
  ];
}

function card(): string {
  return match.overlay?.textContent?.replace(/\s+/g, ' ') ?? '';
}

/** Puts pieces on the board in the middle of a match. */
function place(pieces: Readonly<Record<number, number>>, turn = 1): void {
  // The new board has no history, but moveList stays as it was, so tests that place pieces twice
  // count the moves of both positions. The figures are set before nextTurn, which looks for legal
  // moves and marks them.
  match.board = CheckersBoard.initial({ forced: match.set.forced });
  match.board.b.fill(0);
  for (const [square, piece] of Object.entries(pieces)) match.board.b[Number(square)] = piece;
  match.board.turn = turn;
  match.syncSprites();
  match.nextTurn();
  host.play(match, 0.02);
}

test('a match against the computer, from its card to the next one', async () => {
  for (const choice of ['"-1"', 'easy']) host.press(`.kit-seg [data-v=${choice}]`);
  await press('start');
  expect([match.phase, match.humanSide, match.aiPending]).toEqual(['play', -1, true]);
  // Together with the 0.05 seconds from the press this is still under the least thinking time, so
  // nothing may have been played.
  host.play(match, 0.3);
  expect(match.moveList).toEqual([]);
  while (match.phase === 'play') await move();
  // The result card opens 1.3 seconds after the end.
  host.play(match, 1.5);
  // A draw has no winner in its status, hence the 0. The index below then runs 0 for a win of the
  // computer as side 1, 1 for a draw, and 2 for a win of the player as side -1.
  const { winner = 0 } = match.board.status() as { winner?: number };
  expect(card()).toContain(['Máquina (Fácil) venceu!', 'Empate!', 'Ana venceu!'][1 - winner]);
  expect(boardStatsOf('checkers')).toMatchObject({ played: 1, wins: Number(winner < 0), losses: Number(winner > 0) });
  expect(host.hooks.achieve).toHaveBeenCalledWith('checkers_games');
  await press('again');
  expect([match.phase, match.humanSide, match.moveList.length]).toEqual(['play', 1, 0]);
});

test('a match of two players, in which every figure stands where the board says', async () => {
  await start({ mode: '2p', nameLight: 'Ana', nameDark: 'Bia', forced: false });
  while (match.phase === 'play') {
    await move();
    const [pieces, figures] = standing();
    expect(figures).toEqual(pieces);
  }
  host.play(match, 1.5);
  expect(boardStatsOf('checkers')).toMatchObject({ played: 1, wins: 0, losses: 0 });
  await press('again');
  expect([match.nameOf(1), match.nameOf(-1)]).toEqual(['Bia', 'Ana']);
  expect(match.board.serialize()).toEqual(CheckersBoard.initial({ forced: false }).serialize());
});

test('undo gives the player his move back, with the computer’s answer, or only that when it began', async () => {
  await start({ team: -1, level: 'easy' });
  await move();
  const before = match.board.serialize();
  await move();
  expect(match.aiPending).toBe(true);
  await move();
  // The computer opened, the player moved and the computer answered: three entries. This undo
  // takes two of them back, and the next one takes the opening, after which the computer is asked
  // again.
  match.undo();
  expect(match.board.serialize()).toEqual(before);
  match.undo();
  expect([match.moveList.length, match.aiPending, match.lastMove]).toEqual([0, true, undefined]);
  await move();
  expect(match.moveList).toHaveLength(1);
});

test('a match ends once, whatever is still open', async () => {
  await start({ team: 1 });
  // The computer takes the last piece while the player is asked whether he resigns.
  place({ 18: 1, 27: -1 }, -1);
  host.press('[data-a=resign]');
  // Fetched while the question is open, since the end of the match closes it. The late click and
  // the direct call of finish must then add nothing to the statistics.
  const yes = match.overlay?.querySelector<HTMLElement>('[data-a=y]');
  await settle();
  host.play(match, 3);
  expect(card()).toContain('o adversário ficou sem lances');
  yes?.click();
  match.finish(1, 'o adversário desistiu');
  host.play(match, 3);
  expect(boardStatsOf('checkers')).toMatchObject({ played: 1, losses: 1 });
});

test('an answer that comes too late moves nothing', async () => {
  // Each answer is worked out at once but held back until the test releases it, here after the
  // rematch has begun.
  const answers: (() => void)[] = [];
  ask.mockImplementation(({ board }) => {
    const answer = chooseCheckersMove(CheckersBoard.from(board), 'easy', random);
    return new Promise(done => answers.push(() => done(answer)));
  });
  await start({ team: -1 });
  host.press('[data-a=resign]');
  await press('y');
  host.play(match, 1.5);
  // Nobody has played.
  expect(boardStatsOf('checkers').played).toBe(0);
  await press('again');
  for (const answer of answers) answer();
  await settle();
  host.play(match, 2);
  expect([match.phase, match.humanSide, match.moveList.length]).toEqual(['play', 1, 0]);
});

test('who has to capture is told so, and plays the first of two ways to the same square', async () => {
  await start({ mode: '2p' });
  host.toasts.length = 0;
  // A ring of four men, whom one can take in both directions.
  place({ 11: 1, 4: 1, 18: -1, 20: -1, 34: -1, 36: -1, 63: -1 });
  click(4);
  // One warning comes at the start of the turn, the other when the man on 4, which cannot capture,
  // is refused.
  expect([match.selected, host.toasts]).toEqual([-1, ['Captura obrigatória!', 'Captura obrigatória!']]);
  // Both ways round the ring end where they began, so the second click on 11 is the last landing
  // of either. The first in the list is played: 11, 29, 43, 25, 11.
  click(11, 11);
  while (match.busy) host.play(match, 0.1);
  expect(match.moveList).toEqual(['6x15x22x13x6']);
  expect(host.overlay.textContent).toContain('4 de uma vez!');
  expect(host.hooks.achieve).toHaveBeenCalledWith('checkers_multi', 4, 'max');
  expect(standing()[1]).toHaveLength(3);
});

test('a landing on the way means the capture; where two lead on from there, the player goes on', async () => {
  await start({ mode: '2p' });
  const fork = { 18: 1, 27: -1, 43: -1, 45: -1, 63: -1 };
  place(fork);
  // From 36 the man can go on over 43 to 50 or over 45 to 54, so this click books nothing yet. The
  // click on 54 decides it.
  click(18, 36);
  expect(match.moveList).toEqual([]);
  host.click(squarePlace(match.cfg, 54));
  expect(match.moveList).toEqual(['10x19x28']);
  while (match.busy) host.play(match, 0.1);
  // Who thinks better of it has his piece where it was.
  place(fork);
  click(18, 36);
  click(0);
  const [pieces, figures] = standing();
  expect(figures).toEqual(pieces);
  // Without the piece on 43 a single way leads over 36, so a drop there plays the capture through
  // to 54.
  place({ 18: 1, 27: -1, 45: -1, 63: -1 });
  host.drag(squarePlace(match.cfg, 18), squarePlace(match.cfg, 36));
  expect(match.moveList).toHaveLength(2);
});

test('a match goes on after a reload as it was, with every move to take back, and is no longer kept at its end', async () => {
  await start({ team: -1, level: 'easy', forced: false });
  for (let i = 0; i < 12; i++) await move();
  const { lastMove, matchTime, moveList } = match;
  const state = match.board.serialize();
  reload();
  expect(match).toMatchObject({ humanSide: -1, moveList, lastMove, matchTime });
  expect(match.board.serialize()).toEqual(state);
  const [pieces, figures] = standing();
  expect(figures).toEqual(pieces);
  await press('resume');
  await move();
  // Each undo takes back two entries, down to the computer's opening move. This works after a
  // reload only if the whole history was restored, not just the position.
  while (match.moveList.length > 1) match.undo();
  while (match.moveList.length < 4) await move();
  host.press('[data-a=resign]');
  await press('y');
  reload();
  expect([match.phase, boardStatsOf('checkers').losses]).toEqual(['setup', 1]);
  // No piece can go from 0 to 36 at the start, so the kept match is refused and the setup card
  // appears.
  saveStored('checkers.match', { set: {}, moves: [{ from: 0, path: [36] }] });
  reload();
  expect(match.phase).toBe('setup');
});

test('a piece is dragged to where it captures', async () => {
  await start({ mode: '2p' });
  place({ 18: 1, 27: -1, 63: -1 });
  host.drag(squarePlace(match.cfg, 18), squarePlace(match.cfg, 36));
  expect(match.moveList).toEqual(['10x19']);
  while (match.busy) host.play(match, 0.1);
  const [pieces, figures] = standing();
  expect(figures).toEqual(pieces);
});

test('the board and its tools follow what the player chooses elsewhere', async () => {
  await start({ mode: '2p' });
  const shown = () => [match.hud.querySelector('[data-a=lock]')?.textContent, match.marks.children.length > 0];
  expect(shown()).toEqual(['🔓', true]);
  saveBoardPrefs({ lockCamera: true, hints: false });
  host.play(match, 0.02);
  expect(shown()).toEqual(['🔒', false]);
});

test('a retry begins at once with the stored setup; what cannot be right there is not used', async () => {
  await start({ mode: 'x', level: 'x', team: 7, nameLight: 5, forced: false });
  // Values that do not fit are replaced one by one, while the valid forced: false stays.
  expect(match.set).toEqual({ mode: 'ai', level: 'medium', team: 1, nameLight: '', nameDark: '', forced: false });
  queueRestart('checkers');
  match.begin();
  expect([match.phase, match.overlay]).toEqual(['play', undefined]);
});
