/*
 * Feeds points into MatchScore and checks what the last one was, the score, and who serves from
 * where. Most cases write their points as a string of sides, which play counts for its last result
 * and trace reads after each point. A MatchScore changes with each point, so every case builds its
 * own. The score of a finished set stays until nextSet, which has to come before the points of the
 * next one.
 */
import { describe, expect, test } from 'vitest';
import { MatchScore, type Pair, type PointResult, type ScoreRules } from './matchScore';

/**
 * With one set the first set won ends the match; with three, two are needed.
 */
const rally = (target: number, sets = 1): ScoreRules => ({ scoring: 'rally', target, sets });
const pingpong = (target: number, sets = 1): ScoreRules => ({ scoring: 'pingpong', target, sets });
const tennis = (target: number, sets = 1): ScoreRules => ({ scoring: 'tennis', target, sets });

/** Counts the points, one digit each for the side that makes it; returns what the last one was. */
function play(match: MatchScore, points: string): PointResult | undefined {
  // Stays undefined for an empty string, hence the `?.` where the result is read.
  let last: PointResult | undefined;
  for (const side of points) last = match.add(Number(side));
  return last;
}

/** Counts the points, too, and tells what is so after each. */
function trace<T>(match: MatchScore, points: string, read: (match: MatchScore) => T): T[] {
  // What is read has to be a plain value: the score is changed in place, so a list of scores would
  // show the latest one over and over.
  return [...points].map(side => {
    match.add(Number(side));
    return read(match);
  });
}

/** Points by turns, up to so many each. */
const even = (each: number): string => '01'.repeat(each);
/** Games of tennis, each won without a point of the other side. */
const games = (sides: string): string => [...sides].map(side => side.repeat(4)).join('');

describe('sets', () => {
  // In tennis to 3, a set needs two games more than the other side or a fourth game: 3-2 has
  // neither, 4-3 has the fourth.
  test.each<[name: string, rules: ScoreRules, points: string, last: PointResult, score: Pair]>([
    ['a side leads by one when it needs two', rally(11), `${even(10)}0`, { kind: 'point', near: 'match' }, [11, 10]],
    ['and wins by two, with no upper limit', rally(11), `${even(14)}00`, { kind: 'match' }, [16, 14]],
    ['before the last set only the set is near', rally(15, 3), '1'.repeat(14), { kind: 'point', near: 'set' }, [0, 14]],
    ['who is level decides nothing', rally(11), even(10), { kind: 'point' }, [10, 10]],
    ['table tennis ends as volleyball does', pingpong(11), `${even(10)}11`, { kind: 'match' }, [10, 12]],
    ['a game is a game', tennis(3), games('0'), { kind: 'game' }, [1, 0]],
    ['3-1 in games wins a set to 3', tennis(3, 3), games('0100'), { kind: 'set' }, [3, 1]],
    ['3-2 does not', tennis(3), games('01010'), { kind: 'game' }, [3, 2]],
    ['4-3 does', tennis(3), games('0101010'), { kind: 'match' }, [4, 3]],
  ])('%s', (_, rules, points, last, score) => {
    const match = new MatchScore(rules);
    expect(play(match, points)).toEqual(last);
    expect(match.score).toEqual(score);
  });

  test('the better of three, with their log; the other side serves first in the second', () => {
    const match = new MatchScore(rally(7, 3));
    // Side 0 gives away the first point and then makes seven, which the log below shows as 7-1.
    expect(play(match, `1${'0'.repeat(7)}`)?.kind).toBe('set');
    match.nextSet();
    expect([match.score, match.sets, match.serveTeam, match.serveSide]).toEqual([[0, 0], [1, 0], 1, 1]);
    expect(play(match, '1'.repeat(7))?.kind).toBe('set');
    match.nextSet();
    // At 6-0 with a set each, the next point would be the second set of side 0, so it is the match
    // that is near.
    expect(play(match, '0'.repeat(6))).toEqual({ kind: 'point', near: 'match' });
    expect(play(match, '0')?.kind).toBe('match');
    expect([match.serveTeam, match.setNo, match.setLog]).toEqual([
      0,
      3,
      [
        [7, 1],
        [0, 7],
        [7, 0],
      ],
    ]);
  });
});

describe('the serve', () => {
  /** After each point. */
  const servers = (match: MatchScore, points: string): string => trace(match, points, one => one.serveTeam).join('');

  test('is with who wins the rally, whose athletes take turns when they win it back', () => {
    const match = new MatchScore(rally(11));
    expect(servers(match, '0110100')).toBe('0110100');
    // Side 0 serves first, so its opening point wins nothing back. After it the serve changes
    // hands four times, twice to each side.
    expect(match.serverIdx).toEqual([2, 2]);
  });

  test('changes every two points in table tennis, and every point from 10-10', () => {
    // Twenty points make five rounds of 0110 and the score 10-10; from there the serve changes
    // with each point. No side ever leads by two, so the set doesn't end.
    expect(servers(new MatchScore(pingpong(11)), even(12))).toBe(`${'0110'.repeat(5)}1010`);
  });

  test('changes with each game of tennis, on into the next set', () => {
    const match = new MatchScore(tennis(2, 3));
    play(match, games('0'));
    expect(match.serveTeam).toBe(1);
    play(match, games('0'));
    // The second game ended the set and gave the serve back to side 0; nextSet leaves it there in
    // tennis.
    match.nextSet();
    expect([match.serveTeam, match.score]).toEqual([0, [0, 0]]);
  });

  test('comes from the right half at an even score: of the game in tennis, of the server in badminton', () => {
    const sides = (match: MatchScore, points: string): number[] => trace(match, points, one => one.serveSide);
    expect(sides(new MatchScore(tennis(3)), '0101')).toEqual([-1, 1, -1, 1]);
    // At 2-0 side 0 serves at an even score. Then side 1 wins the serve with its first point, and
    // its own 1 counts, not the sum of 3.
    expect(sides(new MatchScore(rally(15)), '0011')).toEqual([-1, 1, -1, 1]);
  });
});

// Near is told of the side that has just scored: one goal short in soccer, three points short in
// basketball. There 7 of 11 isn't near yet, but 10 is.
test.each<[name: string, rules: ScoreRules, points: readonly [side: number, value: number][], near: boolean[]]>([
  [
    'soccer',
    { scoring: 'goals', target: 3, sets: 1 },
    [
      [0, 1],
      [1, 1],
      [0, 1],
      [1, 1],
    ],
    [false, false, true, true],
  ],
  [
    'basketball',
    { scoring: 'basket', target: 11, sets: 1 },
    [
      [0, 3],
      [1, 2],
      [0, 2],
      [0, 2],
      [0, 3],
    ],
    [false, false, false, false, true],
  ],
])('%s tells when the next shot may decide; who has conceded begins', (_, rules, points, near) => {
  const match = new MatchScore(rules);
  for (const [i, [side, value]] of points.entries()) {
    expect(match.add(side, value)).toEqual(near[i] ? { kind: 'point', near: 'match' } : { kind: 'point' });
    expect(match.serveTeam).toBe(1 - side);
  }
  // Three more points pass either target, at 5 of 3 and 13 of 11; no lead of two is asked for, and
  // one set ends the match.
  expect([match.add(0, 3).kind, match.sets, match.setLog.length]).toEqual(['match', [1, 0], 1]);
});
