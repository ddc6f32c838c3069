// The journey that the game ships.
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { isAiLevel } from '../../boardkit/prefs';
import { kindOfLetter, kinds } from '../variant/pieces';
import { squareName, squareOfName } from '../variant/variantBoard';
import { setUpBattle } from './battleRules';
import { heroes, stopKinds, trickOf } from './journeyCatalogs';
import type { JourneyFile, JourneyStop, StopKind } from './journeyData';
import { newJourneyRun } from './journeyRun';

/**
 * Four steps up from this folder is the root of the project. The slash at the end matters: without
 * it, resolving `journey.json` would replace `farol` instead of going into it.
 */
const folder = new URL('../../../../games/farol/', import.meta.url);
/**
 * Parsed JSON has no type of its own, and the annotation checks nothing at run time; the tests
 * below have to do that.
 */
const { regions, stops }: JourneyFile = JSON.parse(readFileSync(new URL('journey.json', folder), 'utf8'));
const sheets = readdirSync(new URL('assets/board', folder));

test('leads past every kind of stop to the cat king, and frees every hero on the way', () => {
  // Comparing sets catches both a kind that no stop uses and a kind in the file that the catalog
  // lacks.
  expect(new Set(stops.map(({ kind }) => kind))).toEqual(new Set(Object.keys(stopKinds)));
  expect(new Set(stops.map(({ id }) => id)).size).toBe(stops.length);
  expect(stops.at(-1)).toMatchObject({ kind: 'boss', rules: { kingStyle: 'cat' } });
  const bosses = stops.filter(({ kind }) => kind === 'boss').map(({ id }) => id);
  for (const { unlock } of heroes) if (unlock) expect(bosses).toContain(unlock);
  // Regions may repeat but never come back: 0, 0, 1, 2 passes, 0, 1, 0 does not.
  expect(stops.map(({ region = 0 }) => region)).toEqual(stops.map(({ region = 0 }) => region).toSorted());
});

/** The stops of these kinds, as rows of a table. */
function stopsOf(...wanted: readonly StopKind[]): readonly (readonly [string, JourneyStop])[] {
  return stops.flatMap(stop => (wanted.includes(stop.kind) ? [[stop.id, stop] as const] : []));
}

test.each(stopsOf(...(Object.keys(stopKinds) as StopKind[])))('%s looks and speaks', (_, stop) => {
  expect(sheets).toContain(`${stop.sheet}.png`);
  expect(regions[stop.region ?? 0]).toBeDefined();
  expect(stop.say.length).toBeGreaterThan(10);
});

test.each(stopsOf('duel', 'elite', 'boss'))('%s has an army that every hero can meet', (_, stop) => {
  const { ai = 'medium', rocks = [], rows = [], sayWin } = stop;
  expect(sayWin).toBeTruthy();
  expect(isAiLevel(ai)).toBe(true);
  // Dots are empty squares. Without a single letter `match` gives null and the chain undefined, so
  // an empty army fails as well.
  expect(
    rows
      .join('')
      .match(/[^.]/g)
      ?.every(letter => kindOfLetter(letter) > 0),
  ).toBe(true);
  // Four rows from the eighth rank down reach the fifth at most, which leaves the player's half
  // free.
  expect(rows.every(({ length }) => length === 8) && rows.length <= 4).toBe(true);
  for (const hero of heroes) {
    // By their texts these two cheeses give the king a leap and the pawns a sideways step, so the
    // checks below meet a player with more reach than he usually has.
    const { board } = setUpBattle({ ...newJourneyRun(hero.id), cheeses: ['mussarela', 'suico'] }, stop);
    expect(board.b.filter(code => code === -kinds.king)).toHaveLength(1);
    expect([board.inCheck(1), board.inCheck(-1)]).toEqual([false, false]);
    for (const name of rocks) {
      const square = squareOfName(name);
      // Naming the square again catches a name that is no square, and the 0 shows that the rock
      // does not share its place with a piece.
      expect([squareName(square), board.b[square]]).toEqual([name, 0]);
      expect(name[1]).toMatch(/[456]/);
    }
    // The turn is handed to the dark side, to prove that rocks and its own pieces do not leave it
    // without a move.
    board.turn = -1;
    expect(board.legal().length).toBeGreaterThan(0);
  }
});

test.each(stopsOf('duel', 'elite', 'boss'))('no tunnel leads to the king of %s at once', (_, stop) => {
  // Nobody stands in the way, not even pawns: a cheese may have chased them away.
  const { board } = setUpBattle({ ...newJourneyRun('queijada'), army: [] }, stop);
  for (const [square, code] of board.b.entries()) if (code === -kinds.pawn) board.b[square] = 0;
  const takers: string[] = [];
  // The first 32 squares are the player's half, where a tunnel may end. Each free one is tried
  // with every kind of piece, not only those a hero starts with.
  for (let square = 0; square < 32; square++) {
    if (!board.free(square)) continue;
    for (const [name, kind] of Object.entries(kinds)) {
      board.b[square] = kind;
      if (board.pseudo(1).some(({ captured }) => captured === -kinds.king))
        takers.push(`${name} ${squareName(square)}`);
    }
    // Emptied before the next square, or the last kind tried would stay and block or take in later
    // rounds.
    board.b[square] = 0;
  }
  // Compared as a list and not as a count, so that a failure names each piece and square.
  expect(takers).toEqual([]);
});

test.each(stopsOf('event'))('%s offers what there is', (_, { choices = [] }) => {
  // The last choice has to be a plain `leave`, so that a player who can pay for nothing still gets
  // on.
  expect(choices.at(-1)?.effect).toBe('leave');
  for (const { effect } of choices) {
    // `pay:10:unit:n` falls into `pay`, `10`, `unit` and `n`; a bare `leave` has an empty amount
    // and no reward.
    const [kind = '', amount = '', reward, id = ''] = effect.split(':');
    expect(['leave', 'pay', 'trade', 'gamble']).toContain(kind);
    // A king must not be asked for: `applyEventEffect` takes the traded units out of the army for
    // good.
    if (kind === 'trade') expect([...amount].every(letter => kindOfLetter(letter) > 0 && letter !== 'k')).toBe(true);
    else if (kind !== 'leave') expect(Number(amount)).toBeGreaterThan(0);
    if (reward === 'unit') expect(kindOfLetter(id)).toBeGreaterThan(0);
    if (reward === 'trick') expect(trickOf(id)).toBeDefined();
    // A cheese is drawn from those the run lacks, so an id written here would be ignored.
    if (reward === 'cheese') expect(id).toBe('');
  }
});
