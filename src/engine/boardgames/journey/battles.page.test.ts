/*
 * Plays whole battles and puzzles of the journey on a page, with stops, puzzles and the enemy's
 * answers made up here. A test writes a run to storage, enters the level and resumes it, so that
 * the match loads it as it would for a player; then it presses squares and buttons and lets time
 * pass with `play`. The stops, the queue of answers and the current `match` are shared by the
 * tests. An answer has to be queued before the player's move that it replies to, and what the
 * match stores is often checked before time goes on, since results are booked ahead of their
 * cards.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { boardConfigOf } from '../../boardkit/config';
import type { EngineHooks } from '../../module';
import { fetchRooms, moduleTable } from '../../run/modules/moduleTable';
import { closeEngine, engine, enterLevel, openEngine, play, smallLevel, toasts } from '../../run/testEngine';
import { askBoardAi, type VariantAnswer, type VariantQuestion } from '../ai/boardAi';
import { kindOfLetter, kinds } from '../variant/pieces';
import { squareName, squareOfName } from '../variant/variantBoard';
import type { JourneyFile, JourneyStop } from './journeyData';
import { JourneyMatch } from './journeyMatch';
import { loadJourneyMeta, loadJourneyRun, newJourneyRun, saveJourneyMeta, saveJourneyRun } from './journeyRun';

vi.mock('../../base/artFiles', async () => (await import('../../run/testEngine')).blankArt());

const usual = { region: 0, npc: 'Prova', sheet: 'peao_escuro', say: 'Olá' } as const;

// A rook on the eighth rank mates the king behind its pawns.
const cornered = ['......k.', '.....ppp'];

/**
 * Hoisted as well, because the factory for `journeyData` needs it before ordinary constants exist.
 * `journeyFile` holds the very array `stops`, so tests must change that array in place; a new
 * array would never reach the match.
 */
const mocks = vi.hoisted(() => {
  const stops: JourneyStop[] = [];
  const journeyFile: JourneyFile = {
    title: 'Prova',
    regions: [{ name: 'Prova', icon: '🌻', color: '#ffffff' }],
    stops,
  };
  return { stops, journeyFile };
});
vi.mock('./journeyData', () => ({ journeyFile: mocks.journeyFile }));
vi.mock('../ai/boardAi', () => ({ askBoardAi: vi.fn() }));
// The solution has two moves: the rook goes from b2 to b7 and shuts the seventh rank, then the
// other one mates from c1 to c8.
vi.mock('../puzzles/puzzleList', () => ({
  puzzles: [{ id: 'a', mate: 2, fen: '6k1/5ppp/8/8/8/8/1R6/K1R5 w', key: 'b2b7' }],
}));

/**
 * Presses squares as a click on the board would. A press that comes while the match takes no
 * clicks is dropped without an error, so a test must let enough time pass before the next one.
 */
class OpenMatch extends JourneyMatch {
  press(...squares: readonly string[]): void {
    for (const square of squares) {
      if (this.canClick()) this.onPick(this.pos(squareOfName(square)), undefined);
    }
  }
}

let match: OpenMatch;

beforeAll(async () => {
  await openEngine();
  // Each time the engine builds the module, `match` is replaced. Tests therefore read the variable
  // anew after `enterLevel` and never keep an older match.
  const createModule = (_component: object, host: EngineHooks) => {
    match = new OpenMatch(boardConfigOf({ type: 'journeyTest', moveSpeed: 20 }), host);
    return match;
  };
  moduleTable.push({ type: 'journeyTest', load: async () => ({ createModule }) });
  await fetchRooms(smallLevel({ components: [{ type: 'journeyTest' }] }));
});

afterAll(closeEngine);

/** The enemy's next answers, as in e7e5. Without one he keeps thinking. */
const answers: string[] = [];

beforeEach(() => {
  localStorage.clear();
  answers.length = 0;
  // Takes one answer from the queue for each question. With an empty queue the promise stays open
  // for good, which holds the match in the enemy's turn. `shoot` and `swap` must be false here:
  // the match compares them too, and plays its first legal move if nothing fits.
  vi.mocked(askBoardAi as (question: VariantQuestion) => Promise<VariantAnswer | null>).mockImplementation(() => {
    const key = answers.shift();
    if (!key) return new Promise(() => {});
    const [from, to] = [squareOfName(key), squareOfName(key.slice(2))];
    return Promise.resolve({ from, to, shoot: false, swap: false });
  });
});

/** Begins the battle at a stop with an army of these pieces; more stops may follow. */
function fight(
  army: string,
  stop: Partial<JourneyStop>,
  { last = false, ...change }: Record<string, unknown> = {},
): void {
  // The stop under test is the first of two, unless `last` leaves out the second; then a victory
  // here ends the journey. `splice` swaps the contents and keeps the array.
  const battle: JourneyStop = { ...usual, id: 'prova', kind: 'duel', rows: cornered, crumbs: 10, ...stop };
  mocks.stops.splice(0, mocks.stops.length, battle, ...(last ? [] : [{ ...battle, id: 'depois' }]));
  // Ids follow the letters from 1 on: in `krp` the king is 1, the rook 2 and the pawn 3. The tests
  // know the units by these numbers.
  const units = [...army].map((letter, i) => ({ id: i + 1, type: kindOfLetter(letter), xp: 0, hurt: 0 }));
  const run = { ...newJourneyRun('queijada', 0, () => 0.5), army: units, ...change };
  // Has to be stored before the level is entered, since the home card reads the run from storage
  // and offers `resume` only if there is one.
  saveJourneyRun(run);
  enterLevel({ components: [{ type: 'journeyTest' }] });
  click('resume');
  match.startBattle();
  play(0.1);
}

/** Lets the enemy's answer come, and be shown. */
async function reply(): Promise<void> {
  // The answer arrives through promises, which `play` alone doesn't settle. Once they have, three
  // seconds cover the least time for thinking, the move and the card after it.
  await Promise.resolve();
  await Promise.resolve();
  play(3);
}

/**
 * A button on an open card goes before one of the HUD with the same action. If neither is there
 * the test stops here, not at some later expectation.
 */
function click(action: string): void {
  const button = engine.ui.el.querySelector<HTMLButtonElement>(`.kit-overlay [data-a="${action}"]`);
  const tool = engine.ui.el.querySelector<HTMLButtonElement>(`.board-hud [data-a="${action}"]`);
  const found = button ?? tool;
  if (!found) throw new Error(`nothing to press for ${action}`);
  found.click();
}

function card(): string {
  return match.overlay?.querySelector('h2')?.textContent ?? '';
}

function unitOn(square: string): number | undefined {
  return match.unitAt.get(squareOfName(square));
}

test('a victory is stored before it is shown, and brings a reward', async () => {
  fight('kr', {});
  // The rook stands on d1, the first choice for a piece beside the king. From d8 it checks g8, and
  // the pawns on f7, g7 and h7 block the way out.
  match.press('d1', 'd8');
  const stored = loadJourneyRun();
  expect(stored).toMatchObject({ stop: 0, crumbs: 20, won: 1 });
  expect(stored?.offer).toHaveLength(3);
  expect(card()).toBe('');
  play(3);
  expect(card()).toBe('Vitória!');
  click('on');
  await vi.waitFor(() => expect(card()).toContain('Escolha uma recompensa'));
  click('none');
  play(1);
  expect(loadJourneyRun()).toMatchObject({ stop: 1, crumbs: 20 });
});

test('the last victory ends the journey at once, and only once', () => {
  fight('kr', { kind: 'boss', id: 'sapo' }, { last: true });
  match.press('d1', 'd8');
  expect(loadJourneyRun()).toMatchObject({ stop: 1, over: 'win' });
  // The boss counts at once, but the win itself is booked by the card at the end, which also
  // removes the run. That keeps it from being counted twice.
  expect(loadJourneyMeta()).toMatchObject({ bestStop: 1, bosses: ['sapo'], wins: 0 });
  play(3);
  expect(match.overlay?.textContent).toContain('Novo herói liberado: Rata Ladra');
  click('on');
  play(2);
  expect(card()).toBe('Quimbal está livre!');
  expect(loadJourneyRun()).toBeUndefined();
  expect(loadJourneyMeta()).toMatchObject({ bestStop: 1, wins: 1 });
});

test('who gives up while the enemy’s mate is under way loses one heart', async () => {
  fight('kpppp', { rows: ['r...k...'] }, { cheeses: [] });
  // The king is shut in by his pawns on d2, e2, c2 and f2.
  answers.push('a8a1');
  match.press('c2', 'c3');
  play(1);
  click('resign');
  // Kept from before the reply, because the end of the battle closes the question and a search
  // afterwards would find no button.
  const yes = engine.ui.el.querySelector<HTMLButtonElement>('.kit-confirm [data-a=y]');
  await reply();
  // The mate has already cost the heart. This late yes must not cost another: from three hearts
  // two are left, not one.
  yes?.click();
  play(2);
  expect(card()).toBe('Derrota…');
  expect(loadJourneyRun()).toMatchObject({ hearts: 2, heartsLost: 1, stop: 0 });
});

test('the enemy thinks once the player’s piece has arrived', () => {
  fight('kppppq', {});
  const told = (): string => match.hud.querySelector('.board-status b')?.textContent ?? '';
  match.press('c2', 'c3');
  // The move is booked, but the enemy is asked only when the animation ends; until then the HUD
  // still names the player.
  expect([match.busy, told()]).toEqual([true, 'Sua vez']);
  play(2);
  expect([match.busy, told()]).toEqual([false, expect.stringContaining('está pensando…')]);
});

test('an answer that comes after the player has given up changes nothing', async () => {
  fight('kppppq', {});
  answers.push('h7h6');
  match.press('c2', 'c3');
  play(0.5);
  // Giving up raises `aiId`, so the answer that was asked under the old number is thrown away when
  // it comes.
  match.giveUp();
  const before = [...match.board.b];
  await reply();
  expect([...match.board.b]).toEqual(before);
  expect(card()).toBe('Você recuou');
  click('again');
  await vi.waitFor(() => expect(match.isFighting).toBe(true));
  expect(match.run).toMatchObject({ hearts: 2, heartsLost: 1 });
  match.press('c2', 'c4');
  expect(match.busy).toBe(true);
});

test('the last heart ends the journey', () => {
  fight('kr', {}, { hearts: 1 });
  click('resign');
  expect(engine.ui.el.querySelector('.kit-confirm')?.textContent).toContain('a jornada termina aqui');
  engine.ui.el.querySelector<HTMLButtonElement>('.kit-confirm [data-a=y]')?.click();
  expect(loadJourneyRun()).toMatchObject({ hearts: 0, over: 'lose' });
  play(2);
  expect(card()).toBe('Fim da jornada');
});

test('a draw costs nothing, and the army is as it was', () => {
  fight('kqp', { rows: ['k.......'] });
  // This queen belongs to no unit. From b6 she covers a7, b7 and b8 without checking the king on
  // a8, which is stalemate. As the position is changed by hand, `beginTurn` has to work out the
  // legal moves again.
  match.board.b[squareOfName('b5')] = kinds.queen;
  match.beginTurn();
  match.press('b5', 'b6');
  play(3);
  expect(card()).toBe('Empate!');
  expect(loadJourneyRun()).toMatchObject({ hearts: 3, heartsLost: 0, won: 0 });
  click('again');
  // Three units again, king, queen and pawn: the added queen is gone with the old board.
  expect([match.isFighting, match.unitAt.size]).toEqual([true, 3]);
});

test('who comes back from a battle that he has left reads that it begins anew', () => {
  fight('kr', {});
  const home = (): string => {
    enterLevel({ components: [{ type: 'journeyTest' }] });
    return match.overlay?.textContent ?? '';
  };
  // `startBattle` stores the mark `inBattle` and nothing has ended the battle, so the new match
  // finds it. After `giveUp` it is gone.
  expect(home()).toContain('A batalha com Prova recomeça do início.');
  click('resume');
  match.startBattle();
  match.giveUp();
  expect(home()).not.toContain('recomeça do início');
});

test('a trap waits for the enemy', async () => {
  fight('krp', { rows: ['r...k...'] }, { tricks: { trap: 1 } });
  click('trap');
  // The enemy's rook stands here. A trap needs a free square, so the press is refused and the trap
  // isn't spent.
  match.press('a8');
  expect(match.run?.tricks.trap).toBe(1);
  match.press('a5');
  expect(match.run?.tricks.trap).toBe(0);
  answers.push('a8a5');
  match.press('d2', 'd3');
  play(1);
  await reply();
  // The rook that ran to a5 has left the board, and the king is the only enemy left.
  expect(match.board.b.filter(code => code < 0)).toEqual(Int8Array.of(-kinds.king));
  expect(match.humanTurn()).toBe(true);
});

test('a tunnel leads a piece anywhere in the own half, with its unit', () => {
  fight('krp', {}, { tricks: { tunnel: 2 } });
  click('tunnel');
  // Two of the three presses are refused: the king may not use the tunnel, and a5 lies one rank
  // beyond the own half. Between them the rook on d1 is chosen.
  match.press('e1', 'd1', 'a5');
  expect(match.trick).toBe('tunnel2');
  match.press('a4');
  expect([unitOn('a4'), unitOn('d1'), match.run?.tricks.tunnel]).toEqual([2, undefined, 1]);
  // Pressed again, the trick is laid aside.
  click('tunnel');
  // The first press makes the trick wait, the second brings the legal moves back; without it the
  // rook couldn't move to a5.
  click('tunnel');
  match.press('a4', 'a5');
  expect(unitOn('a5')).toBe(2);
});

test('a war cry brings a second move, and both can be taken back one by one', async () => {
  fight('krp', { rows: ['k.......', 'p.......'] }, { tricks: { shout: 1, undo: 3 } });
  click('shout');
  match.press('d2', 'd3');
  play(1);
  expect(toasts()).toContain('Mais um lance!');
  answers.push('a7a6');
  match.press('d3', 'd4');
  play(1);
  await reply();
  expect(match.enemyTurns).toBe(1);
  click('undo');
  // One undo takes back the enemy's a7a6 and the player's d3d4 together, as the stack holds an
  // entry for each move of the player.
  expect([unitOn('d3'), match.board.b[squareOfName('a7')], match.enemyTurns]).toEqual([3, -1, 0]);
  click('undo');
  expect([unitOn('d2'), match.extraMove, match.run?.tricks.undo]).toEqual([3, true, 1]);
  // The stack is empty now, so nothing is spent: of three undos one remains.
  click('undo');
  expect(toasts()).toContain('Nada para desfazer');
  expect(match.run?.tricks.undo).toBe(1);
});

test('the player reads what a piece is that he presses, or that has moved against him', async () => {
  const told = (): string => engine.ui.el.querySelector('.journey-piece b')?.textContent ?? '';
  fight('kp', { rows: ['h..k...a'] });
  match.press('h8');
  expect(told()).toBe('Rata Arqueira');
  match.press('d2');
  expect(told()).toBe('Peão');
  answers.push('a8a7');
  // The pawn is still selected from the press on d2, so a single press is enough to move it.
  match.press('d3');
  play(1);
  await reply();
  expect(told()).toBe('Hamster Escudo');

  fight('kp', { rows: ['h..k...a'], rules: { fog: true } });
  match.press('h8');
  expect(told()).toBe('');
});

test('who has taken three pieces gets a star', () => {
  fight('kr', {});
  const rook = match.run?.army[1];
  // Two pieces short of nothing but one more: the pawn put on d5 is the third that the rook takes.
  if (rook) rook.xp = 2;
  match.board.b[squareOfName('d5')] = -kinds.pawn;
  match.beginTurn();
  match.press('d1', 'd5');
  expect(toasts()).toContain('Torre virou veterano! ⭐');
  expect(match.badgeOf(squareOfName('d5'), kinds.rook)).toBe('⭐');
});

test('pawns are born on the enemy’s side, and fog hides what is far', async () => {
  fight('kp', { rows: ['k.......', '.......p'], rules: { spawn: 2, fog: true } });
  // Only the player's king and pawn are seen; the enemy's two pieces are in the fog.
  expect(match.sprites.filter(({ root }) => root.visible)).toHaveLength(2);
  for (const [own, other] of [
    ['d2d3', 'a8b8'],
    ['d3d4', 'b8a8'],
  ] as const) {
    answers.push(other);
    match.press(own.slice(0, 2), own.slice(2));
    play(1);
    await reply();
  }
  // The second enemy move brings the birth, so there are the pawn from h7 and one newborn.
  const pawns = [...match.board.b.keys()].filter(square => match.board.b[square] === -kinds.pawn);
  expect(pawns).toHaveLength(2);
  // One of the first eight free squares, of which the seventh rank has seven.
  expect(pawns.every(square => /7|a6/.test(squareName(square)))).toBe(true);
});

test('a puzzle on the way: the second move mates', async () => {
  fight('k', {});
  match.startPuzzle();
  match.press('b2', 'b3');
  play(3);
  // The wrong move is counted and the rook is back on b2, ready for another try.
  expect([match.puzzleTries, match.board.b[squareOfName('b2')]]).toEqual([1, kinds.rook]);
  answers.push('g8f8');
  match.press('b2', 'b7');
  play(1);
  await reply();
  expect(match.humanTurn()).toBe(true);
  match.press('c1', 'c8');
  expect(loadJourneyRun()).toMatchObject({ stop: 0, crumbs: 20 });
  play(3);
  expect(card()).toBe('Enigma');
  click('on');
  expect(card()).toContain('Escolha uma recompensa');
});

test('a puzzle that is given up leads on, also for who leaves before the card', () => {
  fight('k', {});
  match.startPuzzle();
  click('resign');
  // Stored as soon as the puzzle is given up, before the card is pressed away.
  expect(loadJourneyRun()).toMatchObject({ stop: 1 });
  click('on');
  expect([match.mode, match.run?.stop]).toEqual(['map', 1]);
});

test('a boss that was beaten before frees nobody anew', () => {
  // The frog's id is already among the beaten bosses, so this victory has no hero to announce.
  saveJourneyMeta({ runs: 1, wins: 0, bestStop: 6, bosses: ['sapo'] });
  fight('kr', { kind: 'boss', id: 'sapo' });
  match.press('d1', 'd8');
  play(3);
  expect(match.overlay?.textContent).not.toContain('🔓');
});
