/*
 * Plays one-against-one basketball under scripted chance and reads the outcome from the league
 * table, the match state and the carrier. The helpers build on one another: open sets up a match
 * with team 0 on the ball, and shootFrom adds one shot from a given distance. Other tests move the
 * ball by hand after a real press, because a basket counts for a shot that is still open in the
 * match.
 */
import { describe, expect, it } from 'vitest';
import { stepTime } from '../../gamekit/steps';
import { plainCatalog } from '../data/catalog';
import { BasketMatch } from './basketMatch';
import { basketCourt } from './basketRules';
import { idlePad, type SportPad } from './pads';
import { LeagueTable } from './testLeague';

const { hoop, rim } = basketCourt;

/** One against one, with the chances that the test says. Team 0 has the ball, and a person. */
function open() {
  const table = new LeagueTable();
  const char = plainCatalog.chars[0];
  if (!char) throw new Error('no athletes');
  // The host calls through this object, so a test can swap next in mid-game and the following
  // draws use the new luck.
  const chance = { next: () => 0.5 };
  const match = new BasketMatch(
    table.host(() => chance.next()),
    [[char], [char]],
  );
  const [own, rival] = match.athletes;
  if (!own || !rival) throw new Error('nobody plays');
  own.human = 0;
  match.resetServe(0);
  // In the far corner he is no defender near the shooter, so he neither lowers the chance of the
  // shot nor blocks it.
  rival.put(-8, -4.5);
  // The press lasts for a single step and idle pads follow. With 0 seconds exactly one step is
  // played.
  const play = (seconds: number, press: Partial<SportPad> = {}, until = (): boolean => false): void => {
    match.step(stepTime, [{ ...idlePad, ...press }]);
    for (let t = 0; t < seconds && !until(); t += stepTime) match.step(stepTime, [idlePad]);
  };
  return { chance, match, own, play, rival, table };
}

/** Shoots from so far before the hoop, and waits for what comes of it. */
function shootFrom(distance: number, luck: number) {
  const court = open();
  const { chance, match, own, play, table } = court;
  // The wait brings the holding time past the 0.15 seconds before which a carrier's presses are
  // ignored. He is put there again afterwards so that the distance is exact at the moment of the
  // shot.
  own.put(hoop - distance, 0);
  play(0.2);
  own.put(hoop - distance, 0);
  chance.next = () => luck;
  play(3, { hit: true }, () => table.told !== undefined || (match.ball.p.y < 0.3 && !match.carrier));
  return court;
}

describe('a shot', () => {
  // A luck of 0 is below any chance, so these go in. The border cases are 4.4, which still counts
  // 2 because the arc is compared strictly, and 4.41, which counts 3.
  it.each([
    [1, 2, 'Enterrada!', 'dunk'],
    [3, 2, 'Cesta!', 'goal'],
    [4.4, 2, 'Cesta!', 'goal'],
    [4.41, 3, '3 pontos!', 'three'],
    [9, 3, '3 pontos!', 'three'],
  ])('from %d before the hoop counts %d: %s', (distance, value, text, stat) => {
    const { match, table } = shootFrom(distance, 0);
    expect(table.told).toEqual({ side: 0, value });
    expect([...table.texts.keys()]).toEqual([text]);
    expect(table.counts.get(stat)).toEqual([1, 0]);
    expect(match.state).toBe('dead');
  });

  // A luck of 0.95 lies above 0.9, the highest chance that a shot or a dunk can have.
  it.each([1, 3, 6])('that misses from %d before the hoop counts nothing, and the ball is free', distance => {
    const { match, table } = shootFrom(distance, 0.95);
    expect(table.counts.get('shot')).toEqual([1, 0]);
    expect(table.told).toBeUndefined();
    expect(match.state).toBe('rally');
  });

  it('into the own hoop gives the others two points', () => {
    const { chance, match, own, play, table } = open();
    play(0.2);
    chance.next = () => 0;
    play(0, { hit: true });
    // Out of the way of the ball, which is then dropped through the middle of the hoop that his
    // own team defends.
    own.put(0, 4);
    Object.assign(match.ball, { p: { x: -hoop, y: rim + 0.5, z: 0 }, v: { x: 0, y: -1, z: 0 } });
    play(1, {}, () => table.told !== undefined);
    expect(table.told).toEqual({ side: 1, value: 2 });
  });

  it('that touched the floor no longer scores', () => {
    const { match, play, table } = open();
    play(0.2);
    play(0, { hit: true });
    // Just above the ball's radius of 0.22 and falling at 3, it meets the floor within 0.05
    // seconds, which closes the shot before the drop through the hoop.
    Object.assign(match.ball, { p: { x: 0, y: 0.25, z: 4 }, v: { x: 0, y: -3, z: 0 } });
    play(0.05);
    Object.assign(match.ball, { p: { x: hoop, y: rim + 0.5, z: 0 }, v: { x: 0, y: -1, z: 0 } });
    play(1);
    expect(table.told).toBeUndefined();
  });
});

it('is taken from a carrier on the floor by a lunge, and never from one who jumps', () => {
  for (const height of [0, 1]) {
    const { chance, match, own, play, rival } = open();
    match.resetServe(1);
    play(0.2);
    rival.put(2, 0);
    own.put(1.2, 0);
    rival.y = height;
    // Low enough for the lunge to succeed, yet far above the odds per step of a steal from the
    // dribble, so the lunge decides.
    chance.next = () => 0.2;
    play(0.2, { hit: true, x: 1 });
    expect(match.carrier === own).toBe(height === 0);
  }
});

it('gives a ball that rests in a corner to the defenders there', () => {
  const { match, own, play, rival } = open();
  for (const [x, taker] of [
    [8.88, rival],
    [-8.88, own],
  ] as const) {
    match.carrier = undefined;
    // Both coordinates lie beyond where bodies may go, so nobody can simply pick it up.
    Object.assign(match.ball, { p: { x, y: match.R, z: 5.38 }, v: { x: 0, y: 0, z: 0 } });
    play(1.2, {}, () => match.carrier !== undefined);
    expect(match.carrier).toBe(taker);
  }
});
