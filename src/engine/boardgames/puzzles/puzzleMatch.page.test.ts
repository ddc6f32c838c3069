/*
 * Plays chess problems as a user would: buttons and squares are pressed on a `TestHost`, game time
 * passes through `host.play`, and the board, the cards and the stored records are then read.
 * Puzzles and the computer are replaced, so the positions are known and dark's answer comes only
 * when a test calls `reply`. Each test starts at the list with the puzzle records erased. The
 * later tests turn on time: answers that arrive after a restart, and a midnight between choosing
 * and solving.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { boardStatsOf } from '../../base/boardStats';
import { removeStored } from '../../base/stored';
import { boardConfigOf } from '../../boardkit/config';
import { saveBoardPrefs } from '../../boardkit/prefs';
import { TestHost } from '../../gamekit/testHost';
import type { VariantAnswer } from '../ai/boardAi';
import { squareOfName } from '../variant/variantBoard';
import { dailyRecord, solvedPuzzles } from './puzzleList';
import { PuzzleMatch } from './puzzleMatch';

// Vitest lifts this above the imports, so `puzzleList` already gets these three. The day's puzzle
// is drawn from the mates in two, and as `c` is the only one here, it is the daily puzzle on every
// date.
vi.mock('./puzzleFile', () => ({
  puzzles: [
    { id: 'a', mate: 1, fen: '6k1/5ppp/8/8/8/8/5PPP/3R2K1 w - - 0 1', key: 'd1d8' },
    { id: 'b', mate: 1, fen: 'k7/8/2K5/8/8/8/8/1Q6 w - - 0 1', key: 'b1b7' },
    // Dark can only step to h7, before the rook.
    { id: 'c', mate: 2, fen: '7k/8/5K2/8/8/8/8/6R1 w - - 0 1', key: 'f6f7' },
  ],
}));

/** The computer's answers, given when a test likes. */
const answers: ((move: VariantAnswer | null) => void)[] = [];

// Each question leaves its resolver in `answers`, the oldest first, and stays open until a test
// calls it. The array is touched only when a question is asked, long after it has been set up,
// though the mock itself is lifted above it.
vi.mock('../ai/boardAi', () => ({ askBoardAi: () => new Promise(answer => answers.push(answer)) }));

/**
 * Months count from 0, so this is midnight of 5 January in UTC, and one second less is 2027-01-04.
 */
const day = Date.UTC(2027, 0, 5);

let host: TestHost;
let match: PuzzleMatch;

beforeEach(() => {
  // Only the date is faked, and it stands still until a test sets it. Timeouts stay real.
  vi.useFakeTimers({ now: day, toFake: ['Date'] });
  // A puzzle left as solved by an earlier test would earn no win and no `puzzles_solved` here.
  for (const key of ['puzzles.solved', 'puzzles.daily', 'boardgames.stats']) removeStored(key);
  saveBoardPrefs({ speed: 'normal', hints: true, lockCamera: false });
  // An unanswered question from an earlier test would otherwise take the next `reply`.
  answers.length = 0;
  host = new TestHost();
  match = new PuzzleMatch(boardConfigOf({ type: 'chess' }), host.hooks);
  match.begin();
});

afterEach(() => {
  match.dispose();
  host.remove();
  vi.useRealTimers();
});

/** Presses a button, and waits for what it asks the page for. */
async function press(selector: string): Promise<void> {
  host.press(selector);
  await vi.waitFor(() => expect(match.phase).toBe(match.overlay ? 'setup' : 'play'));
  host.play(match, 1);
}

/** Clicks the piece and where it shall go, as in `d1d8`. */
function move(key: string): void {
  // `d1d8` is cut into d1 and d8: the first click selects the piece, the second moves it.
  for (const square of [key.slice(0, 2), key.slice(2)]) host.click(match.pos(squareOfName(square)));
}

async function reply(answer: VariantAnswer | null): Promise<void> {
  // Answers the oldest open question; with none open, nothing happens.
  answers.shift()?.(answer);
  // The match goes on in a `then`, which runs only when this function yields. Without that, the
  // next `host.play` would pass before dark's move has been scheduled.
  await Promise.resolve();
  await Promise.resolve();
}

const position = () => match.board.serialize().b.join();
const shown = (selector: string) => host.overlay.querySelector(selector)?.textContent?.replace(/\s+/g, ' ').trim();
/**
 * Arguments are joined by blanks, so a streak of 1 reads `puzzles_streak 1 max`.
 */
const achieved = () => vi.mocked(host.hooks.achieve).mock.calls.map(call => call.join(' '));

test('a mate in one: a wrong move, a hint, the right one, and the next puzzle', async () => {
  expect(shown('[data-tab="1"]')).toBe('Mate em 1 (0/2)');
  await press('[data-puzzle="0"]');
  const start = position();
  // Legal, but no mate, so it is judged wrong. After 2.5 seconds the moved rook still shows; the
  // reset follows 1.1 seconds after the animation's end, which the next second covers.
  move('d1d7');
  host.play(match, 2.5);
  expect(position()).not.toBe(start);
  expect(shown('.bg-banner')).toContain('Não é esse…');
  host.play(match, 1);
  expect([position(), match.tries]).toEqual([start, 1]);

  host.press('[data-a=hint]');
  expect(match.selected).toBe(squareOfName('d1'));
  // The hint has already selected d1, so one click on the target makes the move.
  host.click(match.pos(squareOfName('d8')));
  host.play(match, 4);
  expect(shown('.kit-card')).toContain('Resolvido em 2 tentativas');
  // One failure makes this the second attempt, so `puzzles_first_try` is missing.
  expect(achieved()).toEqual(['puzzles_solved']);
  expect(boardStatsOf('puzzles').wins).toBe(1);

  host.press('[data-a=next]');
  await vi.waitFor(() => expect(match.cur?.id).toBe('b'));
  expect([match.phase, match.tries, match.overlay]).toEqual(['play', 0, undefined]);
});

test('a mate in two: dark replies, and only a mate is right then', async () => {
  host.press('[data-tab="2"]');
  await press('[data-puzzle="0"]');
  const start = position();
  const untilReply = async (): Promise<void> => {
    move('f6f7');
    host.play(match, 1.5);
    expect(shown('.board-status')).toContain('As pretas respondem…');
    // No legal move: the first one that there is takes its place.
    await reply(null);
    host.play(match, 2);
    // −6 on h7 is dark's king, come from h8.
    expect([match.board.b[squareOfName('h7')], shown('.board-status b')]).toEqual([-6, 'Dê o xeque-mate!']);
  };
  await untilReply();
  // The rook stays on its file and gives no check to h7. A wrong second move leads back to the
  // very start, with step 0, not to the position after dark's reply.
  move('g1g2');
  host.play(match, 4);
  expect([position(), match.step, match.tries]).toEqual([start, 0, 1]);
  await untilReply();
  // The rook checks along the h-file while the king on f7 guards g6, g7 and g8: mate.
  move('g1h1');
  host.play(match, 4);
  expect(shown('.kit-card h2')).toBe('Xeque-mate!');
  expect(achieved()).toEqual(['puzzles_solved', 'puzzles_mate2']);
});

test('what belongs to an older attempt comes too late', async () => {
  host.press('[data-tab="2"]');
  await press('[data-puzzle="0"]');
  const start = position();
  move('f6f7');
  host.play(match, 1.5);
  host.press('[data-a=restart]');
  // The restart has raised the attempt's number, so this answer is dropped. If it were taken,
  // `replyMove` would find some legal move on the fresh board and play it for the wrong side.
  await reply({ from: squareOfName('h8'), to: squareOfName('h7'), shoot: false, swap: false });
  host.play(match, 2);
  expect([position(), match.thinking]).toEqual([start, false]);

  // The board of a wrong move is set up again by the player, who goes on before it would have been by itself.
  move('g1a1');
  host.play(match, 2);
  host.press('[data-a=restart]');
  move('f6f7');
  host.play(match, 2);
  // The timer of the wrong move runs out during these two seconds. Had it still reset the board,
  // the step would be 0.
  expect([match.step, match.thinking, match.busy]).toEqual([1, true, false]);
  host.press('[data-a=list]');
  await reply(null);
  host.play(match, 2);
  // Opening the list also outdates the question, so the board behind it stays with dark to move.
  expect([match.phase, match.board.turn]).toEqual(['setup', -1]);
});

test('the puzzle of the day counts once a day, and for the day on which it was chosen', async () => {
  const solve = async (): Promise<void> => {
    await press('[data-a=daily]');
    move('f6f7');
    host.play(match, 1.5);
    await reply(null);
    host.play(match, 2);
    // Meanwhile it is past midnight.
    vi.setSystemTime(Date.now() + 3_600_000);
    move('g1h1');
    host.play(match, 4);
  };
  // Chosen at 23:59:59 on the 4th and solved an hour later, the puzzle is booked for the 4th.
  vi.setSystemTime(day - 1000);
  await solve();
  expect([dailyRecord(), solvedPuzzles()]).toEqual([{ last: '2027-01-04', streak: 1, best: 1 }, ['c']]);
  expect(shown('.board-record')).toBe('🔥 1 · dia seguido');
  host.press('[data-a=list]');
  expect(shown('[data-a=daily]')).toBe('▶ Jogar');
  // It is the 5th by now, and the same puzzle `c` extends the streak to 2. The third round falls
  // on the same day and adds nothing.
  await solve();
  host.press('[data-a=list]');
  expect(shown('[data-a=daily]')).toBe('✓ Resolvido');
  await solve();
  expect(dailyRecord()).toEqual({ last: '2027-01-05', streak: 2, best: 2 });
  expect(achieved().filter(text => text.startsWith('puzzles_daily'))).toHaveLength(2);
  // `c` was already among the solved ones on the second day, so only the daily achievement came
  // again.
  expect(achieved().filter(text => text === 'puzzles_solved')).toHaveLength(1);
  expect(boardStatsOf('puzzles').wins).toBe(1);
});
