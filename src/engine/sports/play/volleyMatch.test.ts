/*
 * Steps a volleyball match by hand and checks its rulings, its touches and the play of the
 * computer's athletes. The match and its table are shared by the helpers and renewed before each
 * test, and some tests open a fresh one midway. Most tests place the athletes first, then throw
 * the ball into a running rally, step until the point is made or time is up, and read what the
 * table was told. The last test plays whole matches through playOut instead.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { mulberry32 } from '../../base/chance';
import { stepTime } from '../../gamekit/steps';
import { plainCatalog, type RosterChar } from '../data/catalog';
import type { Athlete } from './athlete';
import { idlePad, type SportPad } from './pads';
import type { Point } from './sportMatch';
import { LeagueTable, playOut } from './testLeague';
import { VolleyMatch } from './volleyMatch';

const char = plainCatalog.chars[0] as RosterChar;

let table: LeagueTable;
let match: VolleyMatch;

beforeEach(() => open(2));

/** Everybody is steered by a pad that nobody touches, so that only what a test wants happens. */
function open(size: number): void {
  table = new LeagueTable();
  const team = Array.from({ length: size }, () => char);
  match = new VolleyMatch(table.host(mulberry32(7)), [team, team]);
  match.resetServe(0);
  // The number is the athlete's place in the list of pads, so the first pad given to step steers
  // the first athlete of team 0.
  for (const athlete of match.athletes) athlete.human = match.athletes.indexOf(athlete);
}

function one(team: number, slot: number): Athlete {
  return match.team(team)[slot] as Athlete;
}

/** The ball is in play there, and flies that way. */
function play(p: Point, v: Point, { last, touches = 1 }: { last: Athlete; touches?: number }): void {
  match.state = 'rally';
  // Neither 1 here nor 'serve' below, or a ball that falls untouched would be told as an ace. A
  // 'pass' also bars the last athlete from a second touch.
  match.rally = 4;
  match.touches = touches;
  match.lastKind = 'pass';
  match.last = last;
  match.lastTeam = last.team;
  Object.assign(match.ball.p, p);
  Object.assign(match.ball.v, v);
}

function run(seconds: number, pads: readonly Partial<SportPad>[] = []): void {
  // Stops with the rally, so a test sees the state in which the point was made and not a ball that
  // rolls on.
  for (let t = 0; t < seconds && match.state === 'rally'; t += stepTime) {
    match.step(
      stepTime,
      pads.map(pad => ({ ...idlePad, ...pad })),
    );
  }
}

const still = { x: 0, y: 0, z: 0 };
/**
 * Texts keep the order in which they were first told, so this is the first point's text; a fresh
 * table is needed for each case.
 */
const told = (): unknown => [table.told?.side, [...table.texts.keys()][0]];

describe('a ball on the sand', () => {
  // A ball counts as in up to 0.12 past a line, which is 0.6 of its radius: 6.1 is under 6.12 and
  // good, 6.14 is out. Out goes against whoever touched last, in goes against the half it fell on.
  test.each([
    ['on the end line', { x: 6.1, z: 0 }, 0, [0, 'Ponto!']],
    ['behind it', { x: 6.14, z: 0 }, 0, [1, 'Fora!']],
    ['on the side line', { x: 4, z: -3.1 }, 0, [0, 'Ponto!']],
    ['beside it', { x: 4, z: -3.14 }, 0, [1, 'Fora!']],
    ['on the half of who hit it', { x: -5, z: 2.9 }, 0, [1, 'Ponto!']],
    ['out, after the touch of who defends', { x: 7, z: 0 }, 1, [0, 'Fora!']],
  ])('%s', (_, { x, z }, by, expected) => {
    // Close to the net and over 3 away from where the balls fall, so nobody can touch them.
    for (const athlete of match.athletes) athlete.put(0.4 * match.side(athlete.team), athlete.slot);
    play({ x, y: 0.21, z }, { x: 0, y: -1, z: 0 }, { last: one(by, 0) });
    run(0.1);
    expect(told()).toEqual(expected);
  });

  test('an untouched serve is an ace, a served net gives the point away', () => {
    const serve = (speed: number): unknown => {
      open(1);
      // A serve lands at most 2.8 across, so it passes this athlete by more than 2.
      one(1, 0).put(5, -5);
      match.step(stepTime, [{ ...idlePad, hit: true }]);
      // At 0.3 of its speed the ball comes down on the server's own half, which gives the point to
      // team 1.
      match.ball.v.x *= speed;
      run(4);
      return told();
    };
    expect([serve(1), serve(0.3)]).toEqual([
      [0, 'Ace!'],
      [1, 'Ponto!'],
    ]);
  });
});

describe('who may touch', () => {
  // The ball drops from rest within reach of the athlete. It stays slower than 7, so chance can't
  // spoil the touch, and a 'rally' count proves that he played it.
  test.each([
    ['the mate of who touched last', 0, 1, 1, 'touches'],
    ['not the same athlete again', 0, 0, 1, 'lets it fall'],
    ['nobody after three touches', 0, 1, 3, 'lets it fall'],
    ['the others, also after three', 1, 1, 3, 'touches'],
  ])('%s', (_, by, slot, touches, expected) => {
    const athlete = one(0, 0);
    athlete.put(-3, 0);
    one(0, 1).put(-5, 3);
    const last = by === 0 && slot === 0 ? athlete : one(by, slot);
    play({ x: -3, y: 2, z: 0 }, still, { last, touches });
    run(2);
    expect(table.counts.has('rally') ? 'touches' : 'lets it fall').toBe(expected);
  });

  test('a block costs no touch, and who blocked may play the ball', () => {
    const blocker = one(1, 0);
    blocker.put(0.6, 0);
    blocker.y = 0.9;
    // The ball flies at him just before the net, between 1.05 and 2 above his feet. Three touches
    // belong to the rivals and must not count against his side.
    play({ x: -0.1, y: 2.4, z: 0 }, { x: 9, y: -1, z: 0 }, { last: one(0, 0), touches: 3 });
    run(stepTime);
    expect([match.lastKind, match.touches, match.last === blocker]).toEqual(['block', 0, true]);
    expect(match.ball.v.x).toBeLessThan(0);
    // Longer than the 0.3 for which a blocker can't touch again.
    run(0.4);
    Object.assign(match.ball, { p: { x: 0.8, y: 1.5, z: 0 }, v: { ...still } });
    match.state = 'rally';
    run(stepTime);
    expect([match.touches, match.last === blocker]).toEqual([1, true]);
  });
});

describe('what a person presses', () => {
  /** His mate has set the ball high beside the net. */
  function set(): Athlete {
    const self = one(0, 0);
    self.put(-1.2, 0);
    one(0, 1).put(-3, 2);
    play({ x: -1.2, y: 3.1, z: 0 }, { x: 0.2, y: -1, z: 0 }, { last: one(0, 1), touches: 2 });
    return self;
  }

  test.each([
    ['nothing', 0, 0, 'hit'],
    ['a jump and a blow', 0.1, 0.2, 'spike'],
    ['both at once', 0.12, 0.12, 'spike'],
  ])('%s', (_, jumps, hits, kind) => {
    set();
    let kindOfTouch = '';
    for (let t = 0; t < 1 && !kindOfTouch; t += stepTime) {
      // Half a step to either side makes the press last one step, as a tap would. A time of 0
      // means that the button isn't pressed.
      const now = (at: number): boolean => at > 0 && Math.abs(t - at) < stepTime / 2;
      match.step(stepTime, [{ ...idlePad, jump: now(jumps), hit: now(hits) }]);
      if (match.touches === 3) kindOfTouch = match.lastKind;
    }
    expect(kindOfTouch).toBe(kind);
    expect(match.ball.v.x).toBeGreaterThan(0);
  });

  test('a dive reaches a low ball that standing does not', () => {
    const reaches = (dive: boolean): boolean => {
      open(2);
      one(0, 0).put(-3, 0);
      // The ball is 1.9 away and falls for about 0.4 seconds. A dive covers some 1.8 in that time
      // and needs to come within 1.05; an arm on the ground reaches 0.72.
      play({ x: -4.9, y: 1.2, z: 0 }, still, { last: one(1, 0) });
      match.step(stepTime, [{ ...idlePad, x: -1, dive }]);
      run(1);
      return match.lastTeam === 0;
    };
    expect([reaches(true), reaches(false)]).toEqual([true, false]);
  });
});

test('the mark shows at once where the ball goes after a touch', () => {
  const self = one(0, 0);
  self.put(-3, 0);
  play({ x: -3, y: 1.9, z: 0 }, { x: -1, y: -2, z: 0 }, { last: one(1, 0) });
  const before = match.landing();
  while (match.last !== self) match.step(stepTime, []);
  const mark = match.landing();
  expect(mark).not.toEqual(before);
  const { p, v } = match.ball;
  // The time at which the height comes down to the radius, solved from the flight's square
  // equation. The prediction goes in steps of 1/60, so the comparison below allows half a unit.
  const time = (v.y + Math.sqrt(v.y ** 2 + 2 * match.G * (p.y - match.R))) / match.G;
  expect(mark?.x).toBeCloseTo(p.x + v.x * time, 0);
  expect(mark?.z).toBeCloseTo(p.z + v.z * time, 0);
});

test('the computer decides anew in each rally whether it dives', () => {
  open(1);
  const bot = one(1, 0);
  Object.assign(bot, { human: -1, skill: 1 });
  let dives = 0;
  for (let rally = 0; rally < 10; rally++) {
    // play sets the rally to 4 each time. Without this reset, ai.dive would still hold 4 and the
    // athlete would decide only in the first round.
    match.resetServe(0);
    play({ x: 3.2, y: 1.8, z: 2.2 }, { x: 0, y: -1, z: 0 }, { last: one(0, 0) });
    while (match.state === 'rally' && bot.dive === 0) match.step(stepTime, [idlePad]);
    if (bot.dive > 0) dives += 1;
  }
  // At skill 1 a dive is chosen with a chance of 0.7, so about seven of ten are usual.
  expect(dives).toBeGreaterThan(4);
});

test('who only walks to the mark, after a newcomer’s delay, returns nearly every serve', () => {
  open(1);
  const self = one(0, 0);
  let returned = 0;
  for (let serve = 0; serve < 20; serve++) {
    match.resetServe(1);
    match.step(stepTime, [idlePad, { ...idlePad, hit: true }]);
    for (let t = 0; match.state === 'rally' && match.last !== self; t += stepTime) {
      const mark = match.landing() ?? self;
      // Sets off 0.42 seconds after the serve and stops within 0.15 of the mark, without pressing
      // anything to play the ball.
      const walks = t > 0.42 && self.distanceTo(mark) > 0.15;
      const pad = walks ? { ...idlePad, x: mark.x - self.x, z: mark.z - self.z } : idlePad;
      match.step(stepTime, [pad]);
    }
    if (match.last === self) returned += 1;
  }
  expect(returned).toBeGreaterThanOrEqual(18);
});

test('"Difícil" beats "Fácil", and every match ends', () => {
  const winners = Array.from({ length: 20 }, (_, i) => {
    // Each seed fixes the random source of its match. The winner is undefined if a match outlasts
    // the limit of playOut.
    return playOut({ sport: 'volley', seed: i + 1, skills: [0.375, 0.7875], points: 7 }).winner;
  });
  expect(winners).not.toContain(undefined);
  expect(winners.filter(winner => winner === 1).length).toBeGreaterThanOrEqual(18);
});
