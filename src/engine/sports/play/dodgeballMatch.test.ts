/*
 * Plays short scenes of dodgeball through the real match and checks who is out, who holds the ball
 * and what the host was told. Each scene starts from open, which builds a fresh match with fixed
 * luck and hands back helpers: play moves time on, and fireAt makes a real throw and then moves
 * the ball close to its target. Scenes change the ball or the luck between these calls, so the
 * order of the calls matters.
 */
import { describe, expect, it } from 'vitest';
import { stepTime } from '../../gamekit/steps';
import { plainCatalog } from '../data/catalog';
import type { Athlete } from './athlete';
import { DodgeballMatch } from './dodgeballMatch';
import { idlePad, type SportPad } from './pads';
import { LeagueTable } from './testLeague';

/** Both teams are steered by the test: the persons play the first of each, and the others stand still. */
function open(size = 2) {
  const table = new LeagueTable();
  const char = plainCatalog.chars[0];
  if (!char) throw new Error('no athletes');
  // The host asks through a closure, so a test can replace next later and change the luck in the
  // middle of a match.
  const chance = { next: () => 0.5 };
  const team = Array.from({ length: size }, () => char);
  const match = new DodgeballMatch(
    table.host(() => chance.next()),
    [team, team],
  );
  const [own, rival] = [match.team(0)[0], match.team(1)[0]];
  if (!own || !rival) throw new Error('nobody plays');
  own.human = 0;
  rival.human = 1;
  match.resetServe(0);
  // The pads count for the first step only, so a press lasts one step; idle steps follow until the
  // time is up or until holds. With 0 seconds exactly one step is made.
  const play = (seconds: number, pads: readonly Partial<SportPad>[] = [], until = (): boolean => false): void => {
    match.step(
      stepTime,
      [0, 1].map(i => ({ ...idlePad, ...pads[i] })),
    );
    for (let t = 0; t < seconds && !until(); t += stepTime) match.step(stepTime, [idlePad, idlePad]);
  };
  /** The ball flies at him from near by. */
  const fireAt = (target: Athlete, thrower: Athlete): void => {
    // The press has to go through the match, which then knows of a throw and its thrower; only
    // place and speed are overwritten afterwards. For a thrower of team 0 away is -1: the ball
    // starts 0.9 left of the target and flies right at 12.
    const away = match.side(thrower.team);
    thrower.human = thrower.team;
    match.carrier = thrower;
    play(0.2);
    play(
      0,
      [0, 1].map(i => ({ hit: i === thrower.team })),
    );
    Object.assign(match.ball.p, { x: target.x + away * 0.9, y: 0.9, z: target.z });
    Object.assign(match.ball.v, { x: -away * 12, y: 0, z: 0 });
  };
  return { chance, match, own, play, rival, table, fireAt };
}

describe('a thrown ball', () => {
  it('burns who does nothing: he trots behind the others, and is out', () => {
    const { match, own, play, rival, fireAt, table } = open();
    fireAt(rival, own);
    play(0.3, [], () => match.isOut(rival));
    expect(match.isOut(rival)).toBe(true);
    expect(table.counts.get('burn')).toEqual([1, 0]);
    // The longest way within a single step: it stays small only if he walks there and doesn't jump
    // to the new place.
    let farthest = 0;
    let before = { x: rival.x, z: rival.z };
    play(5, [], () => {
      farthest = Math.max(farthest, rival.distanceTo(before));
      before = { x: rival.x, z: rival.z };
      return rival.x < -7.2 && Math.abs(rival.z) < 3.6;
    });
    expect(rival.x).toBeLessThan(-7.2);
    expect(farthest).toBeLessThan(0.15);
  });

  it('is caught by who presses in time, and with luck by who is early', () => {
    // Distance of the ball at the press, the luck, and whether he holds it. At 12 blocks a second,
    // 0.9 blocks are about 0.08 seconds away and 2.5 about 0.2.
    for (const [away, luck, catches] of [
      [0.9, 0.99, true],
      [2.5, 0.2, true],
      [2.5, 0.99, false],
    ] as const) {
      const { chance, match, own, play, rival, fireAt, table } = open();
      fireAt(rival, own);
      match.ball.p.x = rival.x + match.side(own.team) * away;
      // Changed only after fireAt, so that the throw itself still runs with 0.5.
      chance.next = () => luck;
      play(0.3, [{}, { hit: true }], () => match.carrier === rival || match.isOut(rival));
      expect(match.isOut(rival)).toBe(!catches);
      expect(table.counts.has('catch')).toBe(catches);
    }
  });

  it('passes who dodges', () => {
    const { match, own, play, rival, fireAt } = open();
    fireAt(rival, own);
    play(0.3, [{}, { dive: true, z: 1 }]);
    expect(match.isOut(rival)).toBe(false);
  });

  it('burns nobody once it has touched the ground', () => {
    const { match, own, play, rival, fireAt } = open();
    fireAt(rival, own);
    match.ball.p.y = 0.2;
    play(0.3);
    expect(match.isOut(rival)).toBe(false);
  });
});

it('shows whom the computer aims at, until the ball has touched the ground', () => {
  const { match, play, rival } = open();
  rival.human = -1;
  match.resetServe(1);
  play(5, [], () => match.isLive);
  expect(match.aimedAt?.team).toBe(0);
  Object.assign(match.ball, { p: { x: 0, y: match.R, z: 4.2 }, v: { x: 0, y: 0, z: 0 } });
  play(0);
  expect([match.carrier, match.aimedAt]).toEqual([undefined, undefined]);
});

it('brings back who burns somebody from behind the others, and ends when a team has nobody left', () => {
  const { match, own, play, rival, fireAt, table } = open();
  const [, mate] = match.team(0);
  if (!mate) throw new Error('no mate');
  fireAt(own, rival);
  play(6, [], () => own.x > 7.2 && Math.abs(own.z) < 3.6);
  play(0.2);
  expect(match.isOut(own)).toBe(true);
  // He throws from behind the rivals now, yet fireAt still lets the ball come from his own half:
  // what counts is who threw.
  fireAt(rival, own);
  play(0.3, [], () => match.isOut(rival));
  expect(table.counts.get('back')).toEqual([1, 0]);
  expect([match.isOut(own), match.isOut(rival)]).toEqual([false, true]);
  expect(table.told).toBeUndefined();
  play(5, [], () => own.x < -3.4);
  const last = match.team(1)[1] as Athlete;
  fireAt(last, mate);
  play(0.3, [], () => match.state === 'dead');
  expect(table.told).toEqual({ side: 0, value: 1 });
});

it.each([
  [9.28, 4.28, 1],
  [9.2, 4.28, 1],
  [-9.2, -4.28, 0],
  [0.01, 4.29, 1],
])('gives a ball that rests out of reach, at %d and %d, to the team of that half', (x, z, team) => {
  const { match, play } = open();
  match.carrier = undefined;
  // No team has the ball to its name, so a value from 0 up can only come from the steps that
  // follow.
  match.lastTeam = -1;
  Object.assign(match.ball, { p: { x, y: match.R, z }, v: { x: 0, y: 0, z: 0 } });
  play(3, [], () => match.lastTeam >= 0);
  expect(match.lastTeam).toBe(team);
});
