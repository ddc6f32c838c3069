/*
 * Plays whole matches of soccer and hockey step by step, without a screen, to check what GoalMatch
 * gives both and what each does at its goals. A test begins a match, mostly freezes the others,
 * lays out athletes and ball, and then steps with a chosen pad. It reads the outcome from the
 * match itself or from what the table was told and has counted. The order matters: clearing the
 * field moves everybody but the person, so other athletes are placed and woken only after it. The
 * chance is seeded, so each run goes the same way.
 */
import { describe, expect, it } from 'vitest';
import { mulberry32 } from '../../base/chance';
import { stepTime } from '../../gamekit/steps';
import { plainCatalog, type RosterChar } from '../data/catalog';
import type { Athlete } from './athlete';
import { HockeyMatch } from './hockeyMatch';
import { idlePad, type SportPad } from './pads';
import { SoccerMatch } from './soccerMatch';
import { LeagueTable } from './testLeague';

/**
 * The number is the x of the goal line: a ball set 0.1 short of it has to cross within a step or
 * so.
 */
const sports = [
  ['soccer', SoccerMatch, 9],
  ['hockey', HockeyMatch, 7],
] as const;

/** A match of two teams of equals, of whom a person plays the first. */
function begin(Match: typeof SoccerMatch | typeof HockeyMatch, size = 3) {
  // All are the same character, so neither team is better by its values.
  const [char] = plainCatalog.chars;
  const team = Array.from({ length: size }, () => char as RosterChar);
  const table = new LeagueTable();
  const match = new Match(table.host(mulberry32(7)), [team, team]);
  const [self] = match.athletes as [Athlete, ...Athlete[]];
  self.human = 0;
  match.resetServe(0);
  return { match, self, table };
}

type Begun = ReturnType<typeof begin>;

function play({ match }: Begun, seconds: number, pad: Partial<SportPad> = {}): void {
  // Buttons are pressed in the first step only, while the stick stays as it is for the whole time.
  // A shot that comes later was therefore remembered, not pressed again.
  const { dive, hit, jump, ...held } = pad;
  for (let t = 0; t < seconds; t += stepTime) match.step(stepTime, [{ ...idlePad, ...(t === 0 ? pad : held) }]);
}

function shootFree({ match }: Begun, at: readonly [number, number, number], way: readonly [number, number]): void {
  const { p, v } = match.ball;
  // A carried ball is drawn to its carrier's feet and gets a new velocity from that, so it has to
  // be nobody's before it can fly.
  match.carrier = undefined;
  [p.x, p.y, p.z] = at;
  [v.x, v.y, v.z] = [way[0], 0, way[1]];
}

/** Nobody but the person moves, or comes near. */
function clearField({ match, self }: Begun): void {
  for (const [i, athlete] of match.athletes.entries()) {
    if (athlete === self) continue;
    athlete.put(i % 2 ? 4 : -4, i < 3 ? 3.9 : -3.9);
    // With a cooldown left, nobody picks up the ball or steals it; the long wait and a goal where
    // he already stands keep him from walking off.
    athlete.cd = 99;
    athlete.ai.think = 99;
    [athlete.ai.tx, athlete.ai.tz] = [athlete.x, athlete.z];
  }
}

describe.each(sports)('goals of %s', (_sport, Match, line) => {
  // The columns are the end, z, the height above the floor, and the team that scores. At 12 a
  // second the ball passes the line after about 0.01 of the 0.3 seconds, so the rest shows that a
  // goal isn't counted again.
  it.each([
    ['into the far goal', 1, 0, 0, 0],
    ['into the near goal, whoever kicked it', -1, 0, 0, 1],
    ['beside it', 1, 3, 0, undefined],
    ['over it', 1, 0, 1.8, undefined],
  ])('counts a ball %s once', (_where, end, z, height, scorer) => {
    const begun = begin(Match);
    clearField(begun);
    begun.self.put(0, 3);
    shootFree(begun, [end * (line - 0.1), begun.match.R + height, z], [end * 12, 0]);
    play(begun, 0.3);
    expect(begun.table.told?.side).toBe(scorer);
    expect([...(begun.table.counts.get('goal') ?? [0, 0])]).toEqual([scorer === 0 ? 1 : 0, scorer === 1 ? 1 : 0]);
    // Beside the goal the ball has to come back from the end of the court.
    if (z !== 0) expect(begun.match.ball.v.x * end).toBeLessThan(0);
  });

  it('protects who begins while he stands, but not all the way to the goal', () => {
    const begun = begin(Match);
    const { match, self } = begun;
    clearField(begun);
    const rival = match.team(1)[0] as Athlete;
    // Cooldown and dive are reset for each attack, else the second one would fail because of the
    // first and prove nothing.
    const attack = (): void => {
      rival.put(self.x + 0.6, self.z);
      rival.human = 1;
      rival.cd = 0;
      rival.dive = 0;
      for (let t = 0; t < 0.5; t += stepTime) match.step(stepTime, [idlePad, { ...idlePad, x: -1, dive: t === 0 }]);
    };
    attack();
    expect(match.carrier).toBe(self);
    self.put(3, 0);
    // The protection ends in a step that finds the carrier beyond the circle, so one has to pass
    // before the next attack.
    play(begun, 0.1);
    attack();
    expect(match.carrier).not.toBe(self);
  });
});

it('counts a soccer ball that is carried over the line, and not one that is carried past the goal', () => {
  for (const [z, goals] of [
    [0, 1],
    [3, 0],
  ] as const) {
    const begun = begin(SoccerMatch);
    clearField(begun);
    begun.self.put(8, z);
    // Moving the athlete leaves the ball behind; it is put before his feet so that it needn't
    // first cross half the court.
    begun.match.ball.p.x = 8.2;
    begun.match.ball.p.z = z;
    play(begun, 0.6, { x: 1 });
    expect(begun.table.counts.get('goal')?.[0] ?? 0).toBe(goals);
    expect(Math.abs(begun.match.ball.p.x)).toBeLessThan(9.8);
  }
});

describe('persons', () => {
  it('act with the athlete whom they get in the same step', () => {
    const begun = begin(SoccerMatch);
    const { match, self } = begun;
    clearField(begun);
    const mate = match.team(0)[1] as Athlete;
    self.put(-6, 0);
    // The ball lies still near the mate and far from the person's athlete, so the mate is the one
    // to be given to him, and the same press must make that one dive.
    shootFree(begun, [mate.x + 1.5, match.R, mate.z], [0, 0]);
    match.step(stepTime, [{ ...idlePad, hit: true }]);
    expect([mate.human, mate.dive > 0, self.dive]).toEqual([0, true, 0]);
  });

  it.each(sports)(
    'pass in %s to whom the stick points at, and may ask for the shot before the ball is there',
    (_, Match) => {
      const begun = begin(Match);
      const { match, self, table } = begun;
      clearField(begun);
      const [, aside, ahead] = match.team(0) as [Athlete, Athlete, Athlete];
      self.put(-3, 0);
      aside.put(-3, 3.5);
      ahead.put(3, 1.5);
      // Clearing the field told him to stay at his old place, and he would walk back there.
      Object.assign(ahead.ai, { tx: 3, tz: 1.5 });
      ahead.cd = 0;
      // A carrier's buttons do nothing until he has held the ball for more than 0.12 seconds.
      play(begun, 0.3);
      // He holds the stick, which points past the mate.
      match.step(stepTime, [{ ...idlePad, x: 1, jump: true }]);
      for (let t = 0; t < 1 && ahead.human !== 0; t += stepTime) match.step(stepTime, [{ ...idlePad, x: 1 }]);
      // The ball is still on its way here, so the press that follows comes too early and has to be
      // kept until he has it.
      expect([match.carrier?.slot, ahead.human]).toEqual([undefined, 0]);
      play(begun, 1, { x: 1, hit: true });
      expect(table.counts.get('shot')).toEqual([1, 0]);
      expect(match.last).toBe(ahead);
    },
  );
});

describe('the puck', () => {
  it.each([
    ['from the side', [7.25, 0.08, 1], [0, -9]],
    ['from behind', [7.8, 0.08, 0], [-9, 0]],
  ] as const)('bounces off a goal %s', (_where, at, way) => {
    const begun = begin(HockeyMatch);
    clearField(begun);
    begun.self.put(0, 3);
    shootFree(begun, at, way);
    play(begun, 0.1);
    expect(begun.table.told).toBeUndefined();
    // Below zero, the puck moves against the way it was shot.
    expect(begun.match.ball.v.x * way[0] + begun.match.ball.v.z * way[1]).toBeLessThan(0);
  });

  it.each([
    ['before a goal', [6.8, 0.08, 0]],
    ['on its roof', [7.2, 0.6, 0]],
  ] as const)('comes out from where nobody may stand: %s', (_where, at) => {
    const begun = begin(HockeyMatch);
    // The field isn't cleared: the computer's athletes have to get the puck out, and team 1
    // defends this end.
    shootFree(begun, at, [0, 0]);
    play(begun, 1.5);
    expect(begun.match.last?.team).toBe(1);
  });

  it('is not carried into a goal through its side', () => {
    const begun = begin(HockeyMatch);
    clearField(begun);
    begun.self.put(7.25, 1.5);
    // The puck starts beside the goal, and the stick pushes it toward the side for longer than the
    // way takes.
    Object.assign(begun.match.ball.p, { x: 7.25, z: 1.2 });
    play(begun, 0.6, { z: -1 });
    expect(begun.match.carrier).toBe(begun.self);
    expect(begun.match.ball.p.z).toBeGreaterThan(0.65);
  });

  it('is brought round the goal by who stands straight behind it', () => {
    const begun = begin(HockeyMatch);
    const { match } = begun;
    clearField(begun);
    const keeper = match.team(1)[2] as Athlete;
    keeper.put(7.7, 0);
    keeper.cd = 0;
    shootFree(begun, [7.7, 0.08, 0], [0, 0]);
    play(begun, 0.1);
    expect(match.carrier).toBe(keeper);
    // Team 1 attacks toward negative x, so from 7.7 the goal stands in his straight way; below 6.5
    // the puck is out in front of it.
    play(begun, 2.5);
    expect(match.ball.p.x).toBeLessThan(6.5);
  });
});
