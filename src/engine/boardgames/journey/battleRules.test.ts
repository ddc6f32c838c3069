import { describe, expect, test } from 'vitest';
import { kindOfLetter, kinds, pieceKind } from '../variant/pieces';
import { squareName, squareOfName, type VariantChessBoard } from '../variant/variantBoard';
import { birthSquares, bookVictory, dropCaught, moveUnits, setUpBattle } from './battleRules';
import type { JourneyStop } from './journeyData';
import { type JourneyRun, newJourneyRun } from './journeyRun';

const stop: JourneyStop = {
  id: 'prova',
  kind: 'duel',
  npc: 'Prova',
  sheet: 'peao_escuro',
  say: '',
  rows: ['r...k...', 'pp.x.p.p'],
  rocks: ['e5'],
  crumbs: 11,
};

/** The army has these kinds of pieces, numbered from 1. */
function runWith(letters: string, change: Partial<JourneyRun> = {}): JourneyRun {
  const army = [...letters].map((letter, i) => ({ id: i + 1, type: kindOfLetter(letter), xp: 0, hurt: 0 }));
  return { ...newJourneyRun('queijada', 0, () => 0.5), army, ...change };
}

function piecesOf({ b }: VariantChessBoard, side: number): string {
  const own = [...b.entries()].filter(([, code]) => code * side > 0);
  return own.map(([square, code]) => `${pieceKind(code)?.letter}${squareName(square)}`).join(' ');
}

describe('a battle begins', () => {
  test('with both armies and the rocks', () => {
    const { board, deployed, unitAt } = setUpBattle(runWith('krpp'), stop);
    expect(piecesOf(board, 1)).toBe('rd1 ke1 pd2 pe2');
    expect(piecesOf(board, -1)).toBe('pa7 pb7 xd7 pf7 ph7 ra8 ke8');
    expect(board.rocks[squareOfName('e5')]).toBe(1);
    expect([...unitAt].map(([square, id]) => `${squareName(square)}${id}`)).toEqual(['e11', 'd12', 'd23', 'e24']);
    expect(deployed).toEqual([1, 2, 3, 4]);
  });

  test('with what the cheeses change', () => {
    const cheeses = ['parmesao', 'suico', 'cheddar', 'mussarela', 'gorgonzola'];
    const run = runWith('kpp', { cheeses });
    const { board } = setUpBattle(run, { ...stop, rules: { kingStyle: 'cat' } });
    expect(piecesOf(board, 1)).toBe('ke1 nd2 pe2');
    expect(run.army.map(({ type }) => type)).toEqual([kinds.king, kinds.pawn, kinds.pawn]);
    expect(board.opts).toEqual({ kingStyle: ['frog', 'cat'], swiss: [true, false], promoRank: [6, 0] });
    expect(board.b.filter(code => code === -kinds.pawn)).toHaveLength(2);
    expect(piecesOf(setUpBattle(run, stop).board, -1)).toBe(piecesOf(board, -1));
  });
});

test('units are followed through captures, promotions, swaps and explosions', () => {
  const run = runWith('kpmn');
  const { board, unitAt } = setUpBattle(run, { ...stop, rows: [] });
  const put = (pieces: Readonly<Record<string, number>>): void => {
    for (const [name, code] of Object.entries(pieces)) board.b[squareOfName(name)] = code;
  };
  // King e1, mage d1, knight f1, pawn d2.
  put({ a8: -kinds.king, e3: -kinds.pawn, g3: -kinds.bomber, h2: -kinds.pawn, c7: kinds.pawn });
  unitAt.set(squareOfName('c7'), 9);
  run.army.push({ id: 9, type: kinds.pawn, xp: 0, hurt: 0 });
  const play = (from: string, to: string): number | undefined => {
    const move = board.pseudo().find(found => squareName(found.from) + squareName(found.to) === from + to);
    if (!move) throw new Error(`no move ${from}${to}`);
    const taker = moveUnits(run, unitAt, move);
    board.make(move);
    dropCaught(unitAt, move);
    return taker?.id;
  };
  const places = (): string =>
    [...unitAt]
      .map(([square, id]) => squareName(square) + id)
      .toSorted()
      .join(' ');

  expect(play('d1', 'd2')).toBeUndefined();
  expect(places()).toBe('c79 d12 d23 e11 f14');
  expect(play('e3', 'd2')).toBeUndefined();
  expect(places()).toBe('c79 d12 e11 f14');
  expect(play('c7', 'c8')).toBeUndefined();
  expect(run.army.at(-1)?.type).toBe(kinds.queen);
  expect(play('a8', 'a7')).toBeUndefined();
  // The knight goes up with the bomber.
  expect(play('f1', 'g3')).toBe(4);
  expect(places()).toBe('c89 d12 e11');
});

test.each([
  [
    'the captured are hurt, veterans are not',
    [],
    { crumbs: 11, wounded: [3], veterans: [4], lost: [] },
    '1:0 2:0 3:1 4:0 5:0',
  ],
  [
    'roquefort takes them all, and pays double',
    ['roquefort', 'brie'],
    { crumbs: 33, wounded: [], veterans: [], lost: [3, 4] },
    '1:0 2:0 5:0',
  ],
])('after a won battle %s', (_, cheeses, expected, army) => {
  const run = runWith('krnbp', { cheeses, crumbs: 1 });
  // The pawn has stayed at home with its wound; the bishop is a veteran.
  for (const unit of run.army) Object.assign(unit, { xp: unit.id === 4 ? 3 : 2, hurt: unit.id === 5 ? 1 : 0 });
  const unitAt = new Map([
    [0, 1],
    [1, 2],
  ]);
  const { crumbs, lost, veterans, wounded } = bookVictory(run, stop, { deployed: [1, 2, 3, 4], unitAt });
  const ids = (units: typeof lost): number[] => units.map(({ id }) => id);
  expect({ crumbs, wounded: ids(wounded), veterans: ids(veterans), lost: ids(lost) }).toEqual(expected);
  expect(run.army.map(({ hurt, id }) => `${id}:${hurt}`).join(' ')).toBe(army);
  expect(run).toMatchObject({ crumbs: crumbs + 1, won: 1 });
});

test('pawns are born on the seventh rank while it is free', () => {
  const { board } = setUpBattle(runWith('k'), { ...stop, rows: ['k'] });
  expect(birthSquares(board).map(squareName)).toEqual(['a7', 'b7', 'c7', 'd7', 'e7', 'f7', 'g7', 'h7']);
  board.b[squareOfName('c7')] = -1;
  expect(birthSquares(board).at(-1)).toBe(squareOfName('a6'));
});
