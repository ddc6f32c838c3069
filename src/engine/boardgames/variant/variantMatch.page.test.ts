/*
 * Plays moves in a match that runs in the test engine and checks that the figures end up where the
 * board has its pieces. One match, created while the level is set up, serves all the tests, so
 * each begins by setting up its own position. A chosen move is only noted down; the test passes it
 * to animateMove with its own callback and lets time go by with play.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { boardConfigOf } from '../../boardkit/config';
import { saveBoardPrefs } from '../../boardkit/prefs';
import type { EngineHooks } from '../../module';
import { fetchRooms, moduleTable } from '../../run/modules/moduleTable';
import { closeEngine, enterLevel, openEngine, play, smallLevel } from '../../run/testEngine';
import { pieceKind } from './pieces';
import { squareName, squareOfName, VariantChessBoard, type VariantMove } from './variantBoard';
import { JourneyBoardMatch } from './variantMatch';

// Vitest lifts this call above the imports, so the factory has to import its helper itself.
vi.mock('../../base/artFiles', async () => (await import('../../run/testEngine')).blankArt());

/** Both sides are played by the test. */
class OpenMatch extends JourneyBoardMatch {
  /**
   * Grows from test to test and is not emptied, so the latest choice is the last entry.
   */
  readonly chosen: VariantMove[] = [];
  protected override humanTurn(): boolean {
    return true;
  }
  protected override chooseMove(move: VariantMove): void {
    this.chosen.push(move);
  }

  setUp(pieces: string, side = 1): void {
    this.board = new VariantChessBoard();
    for (const piece of pieces.split(' ')) {
      const [letter = '', square] = [piece[0], piece.slice(1)];
      const kind = [...Array(13).keys()].find(code => pieceKind(code)?.letter === letter.toLowerCase()) ?? 0;
      this.board.b[squareOfName(square)] = letter === letter.toLowerCase() ? -kind : kind;
    }
    this.board.turn = side;
    this.selected = -1;
    this.phase = 'play';
    this.begun();
  }

  /**
   * The legal moves belong to one position and are listed anew for each board; some tests pick
   * their move straight from this list.
   */
  begun(): void {
    this.syncSprites();
    this.legal = this.board.legal();
    this.refreshMarks();
  }

  /**
   * Does nothing while the match takes no clicks, which the tests use to try a click in the middle
   * of a move.
   */
  press(square: string): void {
    if (this.canClick()) this.onPick(this.pos(squareOfName(square)), undefined);
  }

  /** Where a click would do something. */
  get useful(): string {
    return this.keyPlaces()
      .map(place => squareName(this.squareAt(place)))
      .join(' ');
  }
}

let match: OpenMatch;

beforeAll(async () => {
  saveBoardPrefs({ speed: 'normal' });
  await openEngine();
  const createModule = (_component: object, host: EngineHooks) => {
    match = new OpenMatch(boardConfigOf({ type: 'openMatch', moveSpeed: 8 }), host);
    return match;
  };
  // The type has to be in the table before the rooms are fetched and the level is entered, since
  // both ask for it by name.
  moduleTable.push({ type: 'openMatch', load: async () => ({ createModule }) });
  await fetchRooms(smallLevel({ components: [{ type: 'openMatch' }] }));
  enterLevel({ components: [{ type: 'openMatch' }] });
});

afterAll(closeEngine);

/** The figures as they stand, sheet and square, in the order of the squares. */
function figures(): string[] {
  // Places are read from where the figures are drawn, not from the square they remember, so a
  // figure left behind on its way is noticed. Dying ones may still be in the list and do not
  // count.
  const standing = match.sprites.filter(({ dying }) => !dying);
  return standing.map(({ root, sheet }) => `${sheet} ${squareName(match.squareAt(root.position))}`).toSorted();
}

/**
 * Written and sorted in the same way as figures, so the two lists can be compared directly.
 */
function boardPieces(): string[] {
  const pieces = [...match.board.b.entries()].filter(([, code]) => code !== 0);
  return pieces.map(([square, code]) => `${match.sheetOf(code)} ${squareName(square)}`).toSorted();
}

// The last number is the seconds to play before looking; explosions get 4 instead of 2. In the
// final case the blast on b3 takes c3 and the friend on a2, but the archer on b1 is two squares
// away and stays.
test.each([
  ['a step', 'Ke1 ke8 Ra1', 'a1a5', 2],
  ['a capture', 'Ke1 ke8 Ra1 pa5', 'a1a5', 2],
  ['a capture by a leap', 'Ke1 ke8 Nb1 pc3', 'b1c3', 2],
  ['a shot', 'Ke1 ke8 Ab1 pb3', 'b1b3', 2],
  ['a way below others', 'Ke1 ke8 Ta1 Pa2 pa4', 'a1a4', 2],
  ['changed places', 'Ke1 ke8 Mb1 Pb2', 'b1b2', 2],
  ['a promotion', 'Ke1 ke7 Pa7', 'a7a8', 2],
  ['an explosion', 'Ke1 ke8 Ra1 xa5 pb5 Pb4', 'a1a5', 4],
  ['an explosion by a shot', 'Ke1 ke8 Ab1 xb3 pc3 Pa2', 'b1b3', 4],
])('after %s every figure stands where the board says', (_name, pieces, key, seconds) => {
  match.setUp(pieces);
  const [from, to] = [key.slice(0, 2), key.slice(2)];
  match.press(from);
  match.press(to);
  const move = match.chosen.at(-1);
  expect(move && squareName(move.from) + squareName(move.to)).toBe(key);
  const done = vi.fn();
  if (move) match.animateMove(move, done);
  // A click while the figures are moving must not select anything.
  match.press(from);
  expect(match.selected).toBe(-1);
  play(seconds);
  expect(done).toHaveBeenCalledOnce();
  expect(figures()).toEqual(boardPieces());
});

test('a piece falls into a trap, and the game goes on only after everybody has seen it', () => {
  match.setUp('Ke1 ke8 ra8', -1);
  // Laid after the moves were listed, which makes no difference to a8a5: traps are read only when
  // a move is made.
  match.board.traps[squareOfName('a5')] = 1;
  const done = vi.fn();
  const move = match.legal.find(({ from, to }) => squareName(from) + squareName(to) === 'a8a5');
  if (move) match.animateMove(move, done);
  play(0.9);
  expect([done.mock.calls.length, match.busy]).toEqual([0, true]);
  play(1);
  expect([done.mock.calls.length, match.busy]).toEqual([1, false]);
  expect(figures()).toEqual(['rei_claro e1', 'rei_escuro e8']);
});

test('a board that is set up anew in the middle of a move can be played on', () => {
  match.setUp('Ke1 ke8 Ra1 pa5');
  const done = vi.fn();
  const move = match.legal.find(({ to }) => to === squareOfName('a5'));
  if (move) match.animateMove(move, done);
  // Stops partway, before the callback is due. It must not come later either, once the new
  // position has replaced the old one.
  play(0.6);
  match.setUp('Ke1 ke8 Ra1 pa5');
  play(3);
  expect(done).not.toHaveBeenCalled();
  expect(figures()).toEqual(boardPieces());
  match.press('a1');
  expect(match.selected).toBe(squareOfName('a1'));
});

test('only what leads somewhere can be chosen', () => {
  match.setUp('Ka1 kh8 Pb2 pb3 Pa2');
  // The pawn on b2 is blocked by b3 and has nothing to take, so only the king and the pawn on a2
  // can be chosen.
  expect(match.useful).toBe('a1 a2');
  match.press('b2');
  expect(match.selected).toBe(-1);
  match.press('a1');
  expect(match.useful).toBe('a1 b1 a2');
});

test('fog hides what no light piece could reach', () => {
  match.fog = true;
  match.setUp('Ka1 Rc1 kh8 pc6 pa4 pb2');
  const shown = match.sprites.filter(({ root }) => root.visible).map(({ data }) => squareName(data.square ?? 0));
  // The rook on c1 reaches c6 up the open file and the king reaches b2. No light piece gets to a4
  // or h8, so those figures are hidden.
  expect(shown).toEqual(['a1', 'c1', 'b2', 'c6']);
  match.fog = false;
  match.applyFog();
  expect(match.sprites.every(({ root }) => root.visible)).toBe(true);
});
