/*
 * Plays chess matches in a browser page through a test host: buttons are pressed by their data
 * attributes, figures are clicked or dragged at places in the scene, and the match moves on by as
 * many seconds as the host is told to play. Each test begins with start, which fills the shared
 * host and match that the helpers read, so none of them works before it. The computer is replaced
 * by a desk whose questions stay open until a test answers them. Results are read from the
 * overlay's text, the stored log and the host's hooks, and the figures are compared with the
 * pieces on the board.
 */
import { Vector3 } from 'three';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { addTexts, setLanguage } from '../../base/language';
import { removeStored, saveStored } from '../../base/stored';
import { boardConfigOf } from '../../boardkit/config';
import { boardPrefs, saveBoardPrefs } from '../../boardkit/prefs';
import { boardTexts } from '../../boardkit/texts';
import { queueRestart } from '../../gamekit/restart';
import { TestHost } from '../../gamekit/testHost';
import { squarePlace } from '../squares';
import type { ChessAnswer } from './chessAnswer';
import { ChessMatch } from './chessMatch';
import { pieceSheet } from './figures';
import { loadChessMatches } from './matchLog';
import type { ChessSettings } from './settings';
import { boardOf } from './testPositions';
import { chessTranslations } from './texts';

/** The computer's answers to come, by the questions in their order. */
const answers: ((move: ChessAnswer | null) => void)[] = [];

// Vitest moves this call above the imports. The factory may still name the answers list, because
// that is touched only when ask runs, long after the list exists.
vi.mock('./chessAi', () => ({
  ChessDesk: class {
    /**
     * The match opens its desk in the constructor and closes it in dispose, so both methods have
     * to exist here.
     */
    open(): void {}
    close(): void {}
    /**
     * The promise stays open until a test calls the stored function, so the computer thinks for
     * exactly as long as the test wants.
     */
    ask(): Promise<ChessAnswer | null> {
      return new Promise(answer => answers.push(answer));
    }
  },
}));

/**
 * Both are replaced by start and by reload, so a test must read them afresh and not keep an old
 * reference across a reload.
 */
let host: TestHost;
let match: ChessMatch;

// A match kept by an earlier test would be taken up in place of the card, and old log entries
// would spoil the counts. Resigning is set to ask first, which is why the tests press y after it.
beforeEach(() => {
  removeStored('chess.matches');
  removeStored('chess.match');
  const usual = { lockCamera: false, speed: 'normal', confirmResign: true, bigBoard: false } as const;
  saveBoardPrefs({ ...usual, name: '', level: 'medium' });
  // Emptied in place, since the mocked desk pushes into this same array.
  answers.length = 0;
});

// Disposes whichever pair was made last; reload has already disposed the one before it.
afterEach(() => {
  match.dispose();
  host.remove();
});

/** Opens the level with these choices on the card, and starts from there. */
async function start(settings: Partial<ChessSettings>, position?: string): Promise<void> {
  // The settings have to be stored before the match is made, because its constructor loads them.
  saveStored('chess.settings', settings);
  host = new TestHost();
  match = new ChessMatch(boardConfigOf({ type: 'chess' }), host.hooks);
  match.begin();
  host.play(match, 0.1);
  host.press('[data-a=start]');
  // Pressing start leads to the match by way of a promise, so its board is there to be replaced
  // only after this wait.
  await settle();
  if (position) setUp(position);
}

/** Goes on from this position. */
function setUp(position: string): void {
  // Replacing the board leaves the figures and the legal moves of the old one in place. The undo
  // is used to make the match show the new position and reckon its moves again.
  match.board = boardOf(position);
  match.undo();
  host.play(match, 1);
}

/** Lets promises have their say. */
async function settle(): Promise<void> {
  // A timer fires only after the promise callbacks that are already waiting, so these have run
  // when the short frame below is played.
  await new Promise(done => setTimeout(done));
  host.play(match, 0.02);
}

/**
 * Counts the squares from a1 = 0 along the ranks: "e2" gives 101 - 97 = 4, plus 8 * 1, so 12, and
 * "e4" gives 28.
 */
function squareOf(name: string): number {
  return name.charCodeAt(0) - 97 + 8 * (Number(name.charAt(1)) - 1);
}

/** Presses the two squares of each move, and waits until it has been shown. */
function play(moves: string): void {
  for (const move of moves.split(' ')) {
    begin(move);
    // Four seconds let the move finish, since the next one can't be made while figures are still
    // on their way.
    host.play(match, 4);
  }
}

/**
 * Plays a single short frame after the second press, so the move is booked but still being shown.
 * Tests use this to step in halfway.
 */
function begin(move: string): void {
  select(move.slice(0, 2));
  host.click(squarePlace(match.cfg, squareOf(move.slice(2))));
  host.play(match, 0.02);
}

/** Presses a figure on its chest: its feet may be hidden. */
function select(name: string): void {
  // The camera's own upward direction, one unit long, is added to the square's place, so the press
  // lands above the figure's foot as seen on the screen, from whatever side the camera looks.
  const chest = new Vector3(0, 1, 0).applyQuaternion(host.hooks.camera().quaternion);
  host.click(chest.add(squarePlace(match.cfg, squareOf(name))));
  host.play(match, 0.02);
}

async function answer(move: string): Promise<void> {
  // Answers the latest question, and does nothing if none is open. The move carries no promotion.
  answers.pop()?.({ from: squareOf(move.slice(0, 2)), to: squareOf(move.slice(2)) });
  await settle();
}

/**
 * Gives undefined when the element isn't there, which the tests use to prove that something is not
 * shown. Runs of white space become one blank, so line breaks in the markup don't matter.
 */
function shown(selector: string): string | undefined {
  return host.overlay.querySelector(selector)?.textContent?.replace(/\s+/g, ' ').trim();
}

/** What stands on the squares as the players see it. */
function figures(): Record<number, string> {
  // A taken figure may still be falling on the square that its taker already holds, so the dying
  // ones are left out.
  const standing = match.sprites.filter(({ dying }) => !dying);
  return Object.fromEntries(standing.map(({ data, sheet }) => [data.square, sheet]));
}

/**
 * Has the same shape as figures(), square to sheet, so that the two can be compared directly.
 * Empty squares are dropped.
 */
function pieces(): Record<number, string> {
  return Object.fromEntries(
    [...match.board.b.entries()].flatMap(([i, piece]) => (piece ? [[i, pieceSheet(piece)]] : [])),
  );
}

test('two people play to the mate, look at the ranking, and change sides for the next match', async () => {
  // The dark name holds markup on purpose: if it were parsed as such, the text read back later
  // would be "Beto" without the tag.
  await start({ mode: '2p', nameLight: 'Ana', nameDark: '<i>Beto' });
  expect(shown('.board-status b')).toBe('Vez de Ana');
  play('f2f3 e7e5');
  // Neither an own piece nor an empty square nor a foreign piece is a move.
  play('g2e2 g2g5 g2e5');
  expect(match.sanList).toEqual(['f3', 'e5']);
  play('g2g4 d8h4');
  // The notation is Portuguese here: D is the queen, and further down C is the knight.
  expect(match.sanList.at(-1)).toBe('Dh4#');
  expect(shown('.board-result h2')).toBe('<i>Beto venceu!');
  expect(shown('.board-record')).toContain('Novo recorde');
  const [record] = loadChessMatches();
  // Four half-moves make two moves, and the winner -1 is the dark side.
  expect(record).toMatchObject({ winner: -1, moves: 2, mode: '2p', reason: 'por xeque-mate' });
  expect(host.hooks.onMatchEnd).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ winner: -1, moves: 2 }));

  host.press('[data-a=ranking]');
  expect(shown('.chess-table tbody')).toContain('<i>Beto');
  host.press('[data-a=back]');
  // The result card that comes back from the ranking doesn't announce the record a second time.
  expect(shown('.board-record')).toBeUndefined();
  host.press('[data-a=rematch]');
  await settle();
  // The rematch has swapped the sides, so the name that was dark now stands with the light player.
  expect(shown('.board-player.light b')).toBe('<i>Beto');
  expect(match).toMatchObject({ phase: 'play', sanList: [], captured: [] });
});

test('who presses a figure means it, not what stands behind it, unless it is the mark of a target', async () => {
  await start({ mode: '2p' });
  // Seen on the screen, the chest of such a figure covers the floor of squares further back, so
  // going by the floor alone would pick the wrong one.
  for (const name of ['b1', 'e2', 'g1', 'a2']) {
    select(name);
    expect(match.selected).toBe(squareOf(name));
  }
  select('b1');
  // The mark on a3 lies behind the pawn on a2.
  host.click(squarePlace(match.cfg, squareOf('a3')));
  expect(match.sanList).toEqual(['Ca3']);
});

// Each row gives a position, the moves to play from it and their notation. These are the moves
// that touch more than a figure and its target: castling moves a second figure, and in passing the
// taken pawn stands beside the target square.
test.each([
  ['castling', 'r3k2r/8/8/8/8/8/8/R3K2R w KQkq', 'e1g1 e8c8', ['O-O', 'O-O-O']],
  ['a pawn taken in passing', '4k3/3p4/8/4P3/8/8/8/4K3 b -', 'd7d5 e5d6', ['d5', 'exd6']],
  ['a knight that takes', '4k3/7p/8/3p4/8/2N5/8/4K3 w -', 'c3d5', ['Cxd5']],
])('the figures show %s, and its undo', async (_what, position, moves, names) => {
  await start({ mode: '2p' }, position);
  const before = pieces();
  play(moves);
  expect(match.sanList).toEqual(names);
  expect(figures()).toEqual(pieces());
  // Between two people an undo takes back one half-move, so it is pressed once for each name.
  for (const _ of names) host.press('[data-a=undo]');
  expect(figures()).toEqual(before);
  expect(match).toMatchObject({ sanList: [], captured: [], lastMove: undefined });
});

test('a king that is dragged to his rook castles', async () => {
  await start({ mode: '2p' }, 'r3k2r/8/8/8/8/8/8/R3K2R w KQkq');
  // The king's legal move goes from e1 to c1, but the rook stands on a1. The drop on the rook has
  // to be understood as that move.
  host.drag(squarePlace(match.cfg, squareOf('e1')), squarePlace(match.cfg, squareOf('a1')));
  host.play(match, 3);
  expect(match.sanList).toEqual(['O-O-O']);
  expect(figures()).toEqual(pieces());
});

test('a check is told until it is answered', async () => {
  // The rook on a8 attacks along the eighth rank, so the king's step to e7 answers the check.
  await start({ mode: 'ai', team: 1 }, '4k3/8/8/8/8/8/8/R3K3 w -');
  play('a1a8');
  expect(host.notices.textContent).toBe('Xeque!');
  await answer('e8e7');
  host.play(match, 3);
  // The notice is gone once the computer's move has been shown, since the turn that follows clears
  // it first.
  expect([match.sanList.length, host.notices.textContent]).toEqual([2, '']);
});

test('a pawn becomes what the player chooses, while the clocks stand still', async () => {
  await start({ mode: '2p', clock: 1, inc: 5 }, '8/P7/8/8/8/8/8/k2K4 w -');
  begin('a7a8');
  const [light] = match.clocks;
  // The question about the new piece is open for these five seconds, and the clock of the side
  // that moves must not run meanwhile.
  host.play(match, 5);
  expect(match.clocks[0]).toBe(light);
  host.press('[data-p="2"]');
  // The increment is added the moment the piece is chosen, before the move has been shown.
  expect(match.clocks[0]).toBe(light + 5);
  host.play(match, 2);
  expect(match.sanList).toEqual(['a8=C']);
  expect(figures()).toEqual(pieces());
});

// Light's time runs out in each row. Dark wins if the pieces left to it could still give mate, and
// with a lone knight it is a draw.
test.each([
  ['a pawn is left', '4k3/7p/8/8/8/8/8/4K3 w -', -1, 'o tempo do adversário acabou'],
  ['two knights are left', '4k1nn/8/8/8/8/8/8/4K2R w -', -1, 'o tempo do adversário acabou'],
  ['only a knight is left', '4k1n1/8/8/8/8/8/8/4K2R w -', 0, 'ninguém tem peças para dar mate'],
])('time runs out, and to the other side %s', async (_what, position, winner, reason) => {
  await start({ mode: '2p', clock: 1 }, position);
  // One minute is 60 seconds: after 52 the warning has come but the time isn't up. Ten more pass
  // the end and leave room for the result card, which follows 1.4 seconds after it.
  host.play(match, 52);
  expect(host.toasts).toEqual(['Tempo acabando!']);
  host.play(match, 10);
  expect(host.hooks.onMatchEnd).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ winner }));
  expect(shown('.chess-reason')).toBe(reason);
});

test('a draw is asked of the other player', async () => {
  await start({ mode: '2p', nameDark: 'Beto' });
  // Light is to move, so the question goes to dark. A no leaves the match running, and it can be
  // asked again.
  host.press('[data-a=draw]');
  expect(shown('.kit-confirm h2')).toBe('Beto, aceita o empate?');
  host.press('[data-a=n]');
  expect(match.phase).toBe('play');
  host.press('[data-a=draw]');
  host.press('[data-a=y]');
  host.play(match, 2);
  expect(shown('.board-result h2')).toBe('Empate!');
});

// Three half-moves are still too few for a match to count and four are enough, for the log, the
// host and the record alike.
test.each([
  ['', 0],
  ['e2e4 e7e5 g1f3', 0],
  ['e2e4 e7e5 g1f3 b8c6', 1],
])('a match that is given up after "%s" counts %i times', async (moves, count) => {
  await start({ mode: '2p' });
  if (moves) play(moves);
  host.press('[data-a=resign]');
  host.press('[data-a=y]');
  host.play(match, 2);
  expect(loadChessMatches()).toHaveLength(count);
  expect(host.hooks.onMatchEnd).toHaveBeenCalledTimes(count);
  expect(shown('.board-record') !== undefined).toBe(count > 0);
});

test('a mate that lands behind an open question ends the match, and nothing ends it again', async () => {
  await start({ mode: '2p' });
  play('f2f3 e7e5 g2g4');
  begin('d8h4');
  // The question opens while the mating move is still being shown.
  host.press('[data-a=resign]');
  // The button is kept because its listener still runs on a click after the card has been taken
  // away. That late yes must not end the match a second time.
  const yes = host.overlay.querySelector<HTMLElement>('[data-a=y]');
  host.play(match, 2);
  expect(match.overlay).toBeUndefined();
  yes?.click();
  host.play(match, 2);
  expect(loadChessMatches()).toHaveLength(1);
  expect(host.hooks.onMatchEnd).toHaveBeenCalledOnce();
  expect(shown('.chess-reason')).toBe('por xeque-mate');
});

test('who resigns while the last move is under way has lost, even if that was a mate', async () => {
  await start({ mode: '2p' });
  play('f2f3 e7e5 g2g4');
  // The move is booked as soon as it begins, so it is light's turn already and light is the one
  // who resigns. The mate that lands later finds the match over.
  begin('d8h4');
  host.press('[data-a=resign]');
  host.press('[data-a=y]');
  host.play(match, 4);
  expect(loadChessMatches()).toMatchObject([{ winner: -1, reason: 'o adversário desistiu' }]);
  expect(host.hooks.onMatchEnd).toHaveBeenCalledOnce();
});

test('the computer answers after a moment; an undo takes both moves back', async () => {
  // With performance.now fixed at 0, no real time that the test itself takes can be counted as
  // thinking time.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(0);
  await start({ mode: 'ai', level: 'hard', team: 1, yourName: 'Ana' });
  play('e2e4');
  expect(shown('.board-status b')).toBe('Máquina (Difícil) está pensando…');
  expect(host.overlay.querySelector('[data-a=undo]:disabled')).not.toBeNull();
  await answer('e7e5');
  // About 0.32 seconds have been played since the answer, less than the 0.45 that the computer
  // takes at least, so its move is still held back.
  host.play(match, 0.3);
  expect(match.aiPending).toBe(true);
  host.play(match, 2);
  expect(match.sanList).toEqual(['e4', 'e5']);
  host.press('[data-a=undo]');
  expect(match).toMatchObject({ sanList: [], aiPending: false });
  expect(figures()).toEqual(pieces());
  clock.mockRestore();
});

test('against the dark side the computer begins, and again after the undo of its first move', async () => {
  await start({ mode: 'ai', team: -1 });
  await answer('e2e4');
  host.play(match, 2);
  expect(match.sanList).toEqual(['e4']);
  host.press('[data-a=undo]');
  expect(match).toMatchObject({ sanList: [], aiPending: true });
  // The first question was used up by the answer, so the one in the list was asked after the undo.
  expect(answers).toHaveLength(1);
});

test('an answer that comes after the match has ended is not played in the next one', async () => {
  await start({ mode: 'ai', team: -1 });
  // Takes the open question out of the list and keeps its function, to answer it much later.
  const [late] = answers.splice(0);
  host.press('[data-a=resign]');
  host.press('[data-a=y]');
  host.play(match, 2);
  expect(shown('.board-result h2')).toBe('Máquina (Médio) venceu!');
  host.press('[data-a=rematch]');
  await settle();
  expect(match).toMatchObject({ phase: 'play', humanSide: 1 });
  // Pawn e2 to e4 is legal for light in the new match as well, so the rules alone would not keep
  // this answer out.
  late?.({ from: squareOf('e2'), to: squareOf('e4') });
  await settle();
  host.play(match, 2);
  expect(match.sanList).toEqual([]);
});

test('the title closes the ranking for good: its keys are free, and no card comes back', async () => {
  await start({ mode: '2p' });
  host.press('[data-a=resign]');
  host.press('[data-a=y]');
  host.play(match, 2);
  host.press('[data-a=ranking]');
  match.idle();
  const heard = vi.fn();
  // The event starts at the body and bubbles up to the window, so it is heard here only if no
  // closed card still catches the key.
  window.addEventListener('keydown', heard, { once: true });
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  expect(heard).toHaveBeenCalledOnce();
  expect(match.overlay).toBeUndefined();
  expect(host.overlay.querySelector('.kit-overlay')).toBeNull();
});

test('nothing starts after an ad once the player has gone to the title', async () => {
  await start({ mode: '2p' });
  host.press('[data-a=resign]');
  host.press('[data-a=y]');
  host.play(match, 2);
  host.press('[data-a=rematch]');
  // The rematch waits for a promise, and the player leaves before it settles. The match must then
  // stay at the card that begin has opened.
  match.idle();
  match.begin();
  await settle();
  expect(match.phase).toBe('setup');
});

test('what the settings page changes holds at once, but a match keeps its level', async () => {
  await page.viewport(1000, 700);
  await start({ mode: 'ai', level: 'easy', team: 1 });
  // The level chosen on the card is written back to the preferences shared by all board games.
  expect(boardPrefs().level).toBe('easy');
  saveBoardPrefs({ name: 'Ana', level: 'hard', bigBoard: true });
  host.play(match, 0.02);
  // The large board is seen from 62 degrees, given here in radians.
  expect(match.pitchWant).toBeCloseTo((62 / 180) * Math.PI);
  // An upright phone has no room for a larger one.
  await page.viewport(414, 896);
  // The page hears of its new size some time after the viewport call, hence the waiting.
  await vi.waitFor(() => expect(host.overlay.querySelector('.board-hud.big')).toBeNull());
  expect([shown('.board-player.light b'), shown('.board-player.dark b')]).toEqual(['Ana', 'Máquina (Fácil)']);
  match.idle();
  match.begin();
  expect(shown('[data-name=level] .on')).toBe('Difícil');
  // With the card open no match holds on to its level, so the new one shows at once.
  saveBoardPrefs({ name: 'Eva', level: 'medium' });
  host.play(match, 0.02);
  expect(shown('[data-name=level] .on')).toBe('Médio');
  expect(host.overlay.querySelector<HTMLInputElement>('[data-in=yourName]')?.value).toBe('Eva');
});

test('a piece that cannot move shakes when it is pressed', async () => {
  await start({ mode: '2p' });
  const rook = match.sprites.find(({ data }) => data.square === squareOf('a1'));
  // At the start the rook on a1 is shut in by its own pawn and knight.
  host.click(squarePlace(match.cfg, squareOf('a1')));
  host.play(match, 0.05);
  // The shaking moves the mesh within its root, so the figure keeps its place on the square and
  // has to end at an offset of exactly zero.
  expect(rook?.mesh.position.length()).toBeGreaterThan(0.01);
  host.play(match, 1);
  expect(rook?.mesh.position.length()).toBe(0);
});

test('a result reads in the language that the player chooses over it', async () => {
  for (const texts of [boardTexts, chessTranslations]) addTexts(texts);
  await start({ mode: 'ai', level: 'easy', team: 1 });
  host.press('[data-a=resign]');
  host.press('[data-a=y]');
  host.play(match, 2);
  // The level is for the next match.
  saveBoardPrefs({ level: 'hard' });
  setLanguage('en');
  host.play(match, 0.02);
  // The result keeps the level that was played, easy, although the preferences already say hard.
  expect([shown('.board-result h2'), shown('.chess-reason')]).toEqual([
    'Computer (Easy) wins!',
    'the opponent resigned',
  ]);
  // The other tests read Portuguese texts, so the language has to be set back.
  setLanguage('pt');
  host.press('[data-a=rematch]');
  await settle();
  expect(shown('.board-player.light b')).toBe('Máquina (Difícil)');
});

/** Opens the page anew. */
function reload(): void {
  // Nothing is handed over from the old match to the new one, so whatever goes on has come from
  // storage.
  match.dispose();
  host.remove();
  host = new TestHost();
  match = new ChessMatch(boardConfigOf({ type: 'chess' }), host.hooks);
  match.begin();
  host.play(match, 0.02);
}

test('a match goes on after a reload as it was, also while the computer thinks', async () => {
  await start({ mode: 'ai', level: 'hard', team: 1, yourName: 'Ana', clock: 3, inc: 2 });
  play('e2e4');
  await answer('d7d5');
  host.play(match, 2);
  // The reload comes while this capture is still being shown. The move must be kept from the
  // moment it is booked.
  begin('e4d5');
  const before = { clocks: [...match.clocks], sanList: ['e4', 'd5', 'exd5'], captured: [-1], humanSide: 1 };
  // What he would begin next is no matter of this match.
  saveStored('chess.settings', { mode: '2p', level: 'easy' });
  reload();
  expect(match).toMatchObject(before);
  expect([shown('.board-player.light b'), shown('.board-player.dark b')]).toEqual(['Ana', 'Máquina (Difícil)']);
  // A resumed match waits behind its card: the clocks stand still and the computer isn't asked
  // until resume is pressed.
  host.play(match, 3);
  expect([match.clocks, match.aiPending]).toEqual([before.clocks, false]);
  host.press('[data-a=resume]');
  expect(match.aiPending).toBe(true);
  await answer('d8d5');
  host.play(match, 4);
  expect(figures()).toEqual(pieces());
  // Against the computer each undo takes two half-moves, so two of them clear all four.
  for (const _ of [1, 2]) host.press('[data-a=undo]');
  expect(match).toMatchObject({ sanList: [], captured: [], phase: 'play' });
  reload();
  // With no moves left there is no match to go on with, so the card opens with the settings stored
  // in the meantime.
  expect(shown('[data-name=mode] .on')).toContain('2 jogadores');
});

test('a mate that nobody has seen counts after the reload, once', async () => {
  await start({ mode: '2p' });
  play('f2f3 e7e5 g2g4');
  begin('d8h4');
  // The first reload finds the finished match and logs it; the second must not log it again.
  for (const _ of [1, 2]) {
    reload();
    host.play(match, 2);
  }
  expect(loadChessMatches()).toMatchObject([{ winner: -1, moves: 2 }]);
  expect(match.phase).toBe('setup');
  expect(host.hooks.onMatchEnd).not.toHaveBeenCalled();
});

test.each([
  ['a move against the rules', { moves: [{ from: 12, to: 36 }] }],
  ['no list of moves', { moves: { length: 1 } }],
  ['no settings', { set: null }],
  ['what is no move', { moves: [null, 5] }],
])('a stored match with %s is none', async (_what, broken) => {
  await start({ mode: '2p' });
  // This one is good enough to go on: unusable clocks and a negative time are put right, and 12 to
  // 28 is e2 to e4. Each row then spoils the moves or the settings, which can't be mended; 12 to
  // 36 would be e2 to e5.
  const stored = { set: {}, moves: [{ from: 12, to: 28 }], clocks: 'x', time: -4 };
  saveStored('chess.match', stored);
  reload();
  expect(match).toMatchObject({ phase: 'play', sanList: ['e4'], matchTime: 0 });
  saveStored('chess.match', { ...stored, ...broken });
  reload();
  expect(match.phase).toBe('setup');
});

test('a pawn is dragged by its square, and one that cannot go there comes back', async () => {
  await start({ mode: '2p', turnCamera: false });
  const at = (name: string): Vector3 => squarePlace(match.cfg, squareOf(name));
  // Away from the middle of e2, so the pawn is taken up by its square and not by its body.
  const corner = at('e2').add(new Vector3(0.4, 0, 0.4));
  const { yawWant } = match;
  // The callback runs while the figure is held, so the selection can be checked before the drop.
  host.drag(corner, at('e5'), () => {
    host.play(match, 0.05);
    expect(match.selected).toBe(squareOf('e2'));
  });
  expect([match.sanList, figures()]).toEqual([[], pieces()]);
  host.drag(corner, at('e4'));
  expect(match.sanList).toEqual(['e4']);
  host.play(match, 2);
  // Taken up by a corner, the pawn still has to come to rest in the middle of its new square.
  expect(match.sprites.find(({ data }) => data.square === squareOf('e4'))?.root.position).toEqual(at('e4'));
  // Light has to wait: his figures stay, and so does the board.
  host.drag(at('d2'), at('d4'));
  expect([match.sanList.length, match.yawWant]).toEqual([1, yawWant]);
  // Who pulls a little too early has to wait for his move only, not to pull again.
  begin('d7d5');
  // The drag begins during dark's move. Playing two seconds before the drop lets light's turn come
  // while the figure is held, and the capture then counts.
  host.drag(at('e4'), at('d5'), () => host.play(match, 2));
  expect(match.sanList).toEqual(['e4', 'd5', 'exd5']);
});

test('the pause menu begins the same match anew, without its card', async () => {
  await start({ mode: 'ai', team: -1, clock: 3 });
  match.dispose();
  queueRestart('chess');
  match = new ChessMatch(boardConfigOf({ type: 'chess' }), host.hooks);
  match.begin();
  // Unlike a rematch this keeps the sides: the player is dark again, so the computer is asked at
  // once. Three minutes are 180 seconds for each side.
  expect(match).toMatchObject({ phase: 'play', humanSide: -1, clocks: [180, 180], aiPending: true });
});
