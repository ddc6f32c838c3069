/*
 * Bowls whole games through the pads of two persons and checks pins, marks, totals, turns and the
 * winner. Lane wraps the match and offers two ways to bowl: roll aims a real ball and lets the
 * pins fall as they may, while take passes the ball by the pins and lays down a given number,
 * which makes scores exact. Both wait on the phases of the match instead of counting time.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '../../base/chance';
import { stepTime } from '../../gamekit/steps';
import { plainCatalog, type RosterChar } from '../data/catalog';
import { BowlingMatch } from './bowlingMatch';
import { lane } from './bowlingPins';
import { idlePad, type SportPad } from './pads';
import { LeagueTable } from './testLeague';

/** Two persons who bowl as they are told. */
class Lane {
  readonly said: string[] = [];
  /** Sounds of falling pins. */
  knocks = 0;
  readonly table = new LeagueTable();
  readonly match: BowlingMatch;

  constructor(seed: number, frames = 3) {
    // The seed makes the chances repeat, so a lane with the same seed plays the same game again.
    const host = this.table.host(mulberry32(seed));
    host.say = text => this.said.push(text);
    host.sfx = id => {
      this.knocks += Number(id === 'sp_pins');
    };
    const char = plainCatalog.chars[0] as RosterChar;
    this.match = new BowlingMatch(host, [[char], [char]]);
    this.match.frames = frames;
    for (const athlete of this.match.athletes) athlete.human = athlete.team;
    // Starts afresh after the number of frames and the persons are set.
    this.match.resetServe();
  }

  /** Both do the same, until it is so. */
  private until(isSo: () => boolean, pad: Partial<SportPad> = {}): void {
    const pads = [0, 1].map(() => ({ ...idlePad, ...pad }));
    // The condition is checked before the first step, so nothing is played if it already holds.
    // The limit turns a phase that never comes into a failure instead of an endless loop.
    for (let steps = 0; !isSo(); steps++) {
      if (steps > 2000) throw new Error('it never comes');
      this.match.step(stepTime, pads);
    }
  }

  /** A ball that takes so many pins, whatever its way. */
  take(pins: number): void {
    const { deck, ball } = this.match;
    this.until(() => this.match.phase === 'roll', { hit: true });
    // Past the pins, so the ball itself knocks none over and the next line alone decides the
    // count.
    ball.p.x = lane.pit + 0.1;
    // Takes from those still standing, so a second ball adds to the first.
    for (const pin of deck.pins.filter(({ gone, up }) => up && !gone).slice(0, pins)) pin.up = false;
    this.until(() => this.match.state === 'serve' || this.table.told !== undefined);
  }

  /** A straight ball, so far beside the front pin's middle. Tells how many fall. */
  roll(beside: number, power: number, steer = 0): number {
    const { match } = this;
    // Waits until the swinging angle is almost straight; the small rest is made up for by where he
    // stands. Over 11.85 even 0.002 would shift the ball by about 0.024, nearly as much as the
    // 0.03 under test.
    this.until(() => match.serveT > 0.4 && Math.abs(match.angle) < 0.002);
    this.until(() => match.phase === 'power', { hit: true });
    // From where he has to stand for it.
    match.server?.put(-6.9, beside - 11.85 * Math.tan(match.angle));
    this.until(() => Math.abs(match.power - power) < 0.04);
    this.until(() => match.phase === 'roll', { hit: true });
    this.until(() => match.state === 'dead', { z: steer });
    // Read after the first ball of the game, so the mark shows what that ball took.
    return match.marks(0)[0] === 'X' ? 10 : Number(match.marks(0)[0]);
  }
}

test.each([0.2, 0.5, 0.9])(
  'with a power of %f, the middle of the front pin is a strike, and a little beside leaves one',
  power => {
    // Fifty seeds, with even ones on one side of the pin and odd ones on the other.
    const fallen = (beside: number): number[] =>
      Array.from({ length: 50 }, (_, seed) => {
        const alley = new Lane(seed + 1);
        const pins = alley.roll(seed % 2 === 0 ? beside : -beside, power);
        // Each fallen pin sounds exactly once.
        expect(alley.knocks).toBe(pins);
        return pins;
      });
    // At least 35 of 50 have to be strikes, since the chances of the match may spoil some; the
    // next check asks that more than half leave one pin.
    for (const beside of [0, 0.03])
      expect(fallen(beside).filter(pins => pins === 10).length).toBeGreaterThanOrEqual(35);
    expect(fallen(0.06).filter(pins => pins === 9).length).toBeGreaterThan(25);
  },
);

test('who steers too much ends in the gutter, where the ball meets no pin', () => {
  const alley = new Lane(1);
  alley.roll(0, 0.5, 1);
  expect([alley.said, alley.knocks, alley.table.counts.get('gutter')]).toEqual([['Canaleta!'], 0, [1, 0]]);
});

test('each bowls his whole frame, the last one gives up to three balls, and the higher total wins', () => {
  const alley = new Lane(1);
  const turns: number[] = [];
  // Team 0 bowls 10, then 10, then 10 5 5, which makes 30 + 25 + 20 = 75. Team 1 bowls 3 4, then 0
  // 10, then 3 7 and the 10 below, which makes 7 + 13 + 20 = 40.
  for (const pins of [10, 3, 4, 10, 0, 10, 10, 5, 5, 3, 7]) {
    turns.push(alley.match.turn);
    alley.take(pins);
  }
  expect(turns).toEqual([0, 1, 1, 0, 1, 1, 0, 0, 0, 1, 1]);
  expect(alley.table.told).toBeUndefined();
  // The bonus ball for the spare in the last frame; until it is bowled nobody has won.
  alley.take(10);
  expect([alley.table.told?.side, alley.match.totals()]).toEqual([0, [75, 40]]);
  expect([alley.match.marks(0), alley.match.marks(1)]).toEqual([
    ['X', 'X', 'X 5 /'],
    ['3 4', '− /', '3 / X'],
  ]);
  const pins = [
    'Strike!',
    '{n} pinos',
    '{n} pinos',
    'Strike!',
    '{n} pinos',
    'Spare!',
    'Strike!',
    '{n} pinos',
    'Spare!',
  ];
  expect(alley.said).toEqual([...pins, '{n} pinos', 'Spare!', 'Strike!']);
  // Three strikes in a row by team 0, the third being the first ball of its last frame.
  expect(alley.table.counts.get('turkey')).toEqual([1, 0]);
});

// Balls are compared in pairs: 7 and 7, 10 and 10, then 4 against 6 gives it to side 1. Five equal
// pairs end it for side 0.
test.each([
  // single balls in turn, who wins
  [[7, 7, 10, 10, 4, 6], 1],
  [[9, 8], 0],
  [[1, 1, 2, 2, 3, 3, 4, 4, 5, 5], 0],
])('equals bowl single balls at ten pins until one is better: %j', (balls, winner) => {
  const alley = new Lane(1);
  // Five strikes for each: one in each of the first two frames and three in the last, which makes
  // 90 all.
  for (let ball = 0; ball < 10; ball++) alley.take(10);
  expect([alley.said.at(-1), alley.match.totals(), alley.match.turn]).toEqual(['Empate! Desempate', [90, 90], 0]);
  for (const [i, pins] of balls.entries()) {
    // Before each single ball nobody has won, the turn has passed on and the pins are all up
    // again.
    expect([alley.table.told, alley.match.turn, alley.match.deck.standing]).toEqual([undefined, i % 2, 10]);
    alley.take(pins);
  }
  expect(alley.table.told?.side).toBe(winner);
  // Strikes beyond the third in a row, single balls included, add no second one.
  expect(alley.table.counts.get('turkey')).toEqual([1, 1]);
});
