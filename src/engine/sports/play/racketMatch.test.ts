/*
 * Plays tennis, table tennis and badminton through the real match classes and checks who gets the
 * point and why. Court sets up a one-against-one match with a fixed seed, and its methods run in
 * order: serve, giveBack if a return is wanted, then drop, which places the ball by hand and reads
 * the verdict from the table. Further tests cover faults, places at the serve, the net and the
 * change of server in MatchScore. The last one lets computer players of unequal skill play whole
 * matches.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '../../base/chance';
import { stepTime } from '../../gamekit/steps';
import { plainCatalog, type RosterChar } from '../data/catalog';
import { aiLevelFactors } from '../data/sportsTable';
import { buildMatch } from './buildMatch';
import { MatchScore } from './matchScore';
import { idlePad, type SportPad } from './pads';
import { RacketMatch } from './racketMatch';
import { LeagueTable, playOut } from './testLeague';

type Racket = 'tennis' | 'pingpong' | 'badminton';
type Place = readonly [x: number, z: number];

const char = plainCatalog.chars[0] as RosterChar;
const press: SportPad = { ...idlePad, hit: true };
const hold: SportPad = { ...idlePad, hitHeld: true };

/** Two persons who only hit when they press. */
class Court {
  readonly table = new LeagueTable();
  readonly match: RacketMatch;

  constructor(sport: Racket) {
    const match = buildMatch(sport, this.table.host(mulberry32(7)), [[char], [char]], 11);
    if (!(match instanceof RacketMatch)) throw new Error(sport);
    // Makes both athletes persons, each with the pad at his own index: in a step the first pad is
    // the server's, the second the receiver's.
    for (const [i, athlete] of match.athletes.entries()) athlete.human = i;
    match.autoHit = false;
    this.match = match;
    match.resetServe(0);
  }

  serve(): this {
    // Waits first, then presses for a single step, in which the serve has to leave the racket.
    this.until(() => this.match.serveT > 0.5);
    this.match.step(stepTime, [press, idlePad]);
    expect(this.match.state).toBe('rally');
    return this;
  }

  /** Lets the receiver stand where the ball comes, and strike. */
  giveBack(): this {
    const receiver = this.match.team(1)[0];
    // The condition is evaluated before each step, so the receiver is put 0.3 behind the ball,
    // well within reach, just before the match moves on.
    this.until(() => {
      receiver?.put(this.match.ball.p.x + 0.3, this.match.ball.p.z);
      return this.match.rally === 2;
    }, hold);
    return this;
  }

  /** How the point ends, if the ball now comes down there: who has it, and why. */
  drop([x, z]: Place): string {
    const { p, v } = this.match.ball;
    // Overwrites the ball in place and lets it sink without sideways speed, so it lands at x and
    // z. Both pads are idle meanwhile and autoHit is off, so neither person strikes it.
    Object.assign(p, { x, y: 1, z });
    Object.assign(v, { x: 0, y: -0.5, z: 0 });
    this.until(() => this.table.told !== undefined);
    return `${this.table.told?.side} ${[...this.table.texts.keys()].at(-1)}`;
  }

  until(isSo: () => boolean, receiver = idlePad): void {
    for (let i = 0; i < 2400 && !isSo(); i++) this.match.step(stepTime, [idlePad, receiver]);
    expect(isSo()).toBe(true);
  }
}

// The first side serves from its right half, across to where z is below 0.
const serves: Readonly<Record<Racket, readonly (readonly [place: Place, end: string])[]>> = {
  tennis: [
    [[2, -1], '0 Ace!'],
    [[3.65, -2.8], '0 Ace!'],
    [[3.8, -1], '-1 Falta!'],
    [[2, -2.9], '-1 Falta!'],
    [[2, 1], '-1 Falta!'],
    [[2, 0], '-1 Falta!'],
    [[-2, -1], '-1 Falta!'],
  ],
  badminton: [
    [[2, -1], '0 Ace!'],
    [[1.25, -1], '0 Ace!'],
    [[1.1, -1], '1 Erro no saque!'],
    [[2, 1], '1 Erro no saque!'],
    [[4.6, -1], '1 Erro no saque!'],
    [[-2, -1], '1 Erro no saque!'],
  ],
  // Its serve has to touch the own half first.
  pingpong: [
    [[-1, 0], '0 Ace!'],
    [[1, 0], '1 Erro no saque!'],
    [[-5, 0], '1 Erro no saque!'],
  ],
};

/**
 * These are struck by side 1, so a good one lands where x is below 0. In table tennis [-1, 1.6] is
 * still within the width of 1.7; the ball bounces twice there and side 1 scores.
 */
const returns: typeof serves = {
  tennis: [
    [[2, 1], '0 Erro!'],
    [[-6.7, 1], '0 Fora!'],
    [[-3, 2.9], '0 Fora!'],
    [[-6.55, 2.8], '1 Ponto!'],
  ],
  badminton: [
    [[2, 1], '0 Erro!'],
    [[-4.6, 1], '0 Fora!'],
    // It was met high, and pressed in time.
    [[-1, 2.55], '1 Smash!'],
  ],
  pingpong: [
    [[1, 1], '0 Quicou do seu lado!'],
    [[-4, 1], '0 Fora!'],
    [[-1, 1.6], '1 Ponto!'],
  ],
};

test.each(['tennis', 'pingpong', 'badminton'] as const)('%s: where the ball comes down decides the point', sport => {
  for (const [place, end] of serves[sport]) {
    expect(new Court(sport).serve().drop(place), `serve to ${place}`).toBe(end);
  }
  for (const [place, end] of returns[sport]) {
    expect(new Court(sport).serve().giveBack().drop(place), `return to ${place}`).toBe(end);
  }
});

test('tennis: a second fault costs the point, and the next point forgets them', () => {
  const court = new Court('tennis');
  const failed = (isSecond: boolean): string => {
    // Has to be cleared, or drop would find the last verdict and stop at once.
    court.table.told = undefined;
    court.match.resetServe(0, 0, isSecond);
    court.serve();
    return court.drop([2, 1]);
  };
  // Side -1 means that nobody gets the point.
  expect([failed(false), failed(true)]).toEqual(['-1 Falta!', '1 Dupla falta!']);
  failed(false);
  // Only the side is compared: drop reports the last key of texts, and a text that comes up again
  // keeps its first place there.
  expect(court.table.told?.side).toBe(-1);
});

test.each(['tennis', 'badminton'] as const)('%s: server and receiver stand crosswise, and change halves', sport => {
  const { match } = new Court(sport);
  for (const half of [1, -1]) {
    match.serveSide = half;
    match.resetServe(1);
    // The receiver of team 0 comes first, hence the opposite sign in front.
    expect(match.athletes.map(({ z }) => Math.sign(z))).toEqual([-half, half]);
    expect(match.server?.team).toBe(1);
  }
});

test.each([
  ['tennis', 0.72, 0.4],
  ['pingpong', 1.04, 0.9],
  ['badminton', 1.5, 1.2],
] as const)('%s: a ball goes over the top of the net, and one in the mesh stays', (sport, over, caught) => {
  // The heights lie on either side of the limit between rolling over and being stopped. In table
  // tennis that is 1.01: at 1.04 the ball goes on at 0.4 of its speed, at 0.9 it is thrown back.
  for (const [height, way] of [
    [over, 1],
    [caught, -1],
  ] as const) {
    const { match } = new Court(sport).serve();
    Object.assign(match.ball.p, { x: -0.01, y: height, z: 0.5 });
    Object.assign(match.ball.v, { x: 4, y: 0, z: 0 });
    match.step(stepTime, [idlePad, idlePad]);
    expect(Math.sign(match.ball.p.x), `${height}`).toBe(way);
    expect(Math.sign(match.ball.v.x), `${height}`).toBe(way);
  }
});

test('table tennis: the serve changes after two points, and after each one from 10 : 10 on', () => {
  const score = new MatchScore({ scoring: 'pingpong', target: 11, sets: 1 });
  const servers = Array.from({ length: 24 }, (_, i) => {
    // Read before the point is added, so it tells who served that point. Points fall in turn,
    // which makes it 10 : 10 after twenty.
    const { serveTeam } = score;
    score.add(i % 2);
    return serveTeam;
  });
  expect(servers.join('')).toBe('001100110011001100110101');
});

test('badminton: an odd score serves from the other half, and a new set begins on the first', () => {
  const score = new MatchScore({ scoring: 'rally', target: 3, sets: 3 });
  // The half follows the score of whoever won the point: side 1 goes through 1, 2 and 3, giving
  // -1, 1 and -1.
  const halves = [0, 1, 1, 1].map(side => {
    score.add(side);
    return score.serveSide;
  });
  expect(halves).toEqual([-1, -1, 1, -1]);
  score.nextSet();
  expect(score.serveSide).toBe(1);
});

test.each(['tennis', 'pingpong', 'badminton'] as const)('%s: "hard" beats "easy"', sport => {
  const [easy, hard] = [aiLevelFactors.easy, aiLevelFactors.hard].map(level => level * 0.75 + 0.15) as [number, number];
  const winners = Array.from({ length: 20 }, (_, i) => {
    // Whoever serves first may not matter.
    const place = i % 2;
    const skills = place === 0 ? ([hard, easy] as const) : ([easy, hard] as const);
    return playOut({ sport, seed: i + 1, skills }).winner === place;
  });
  // Leaves room for two upsets in twenty matches.
  expect(winners.filter(Boolean).length).toBeGreaterThanOrEqual(18);
});
