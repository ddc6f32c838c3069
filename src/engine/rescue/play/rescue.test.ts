// The rescue's rules on small levels, drawn as text: # solid, = shelf, ^ fire; the last row is row 0.
import { expect, test } from 'vitest';
import { mulberry32 } from '../../base/chance';
import { stepTime } from '../../gamekit/steps';
import type { BlockCell } from '../../level/blockWorld';
import type { EntityDef } from '../../level/definition';
import { breakChain } from './chain';
import { newRescue, type Rescue, type RescueConfig, type RescueInput, rescueDefaults } from './rescue';
import { stepRescue } from './step';

const idle: RescueInput = { x: 0, downHit: false, jump: false, jumpHit: false, throwHit: false };
const types: Readonly<Record<string, string>> = { '#': 'stone', '=': 'wood', '^': 'fire' };

/**
 * Builds a rescue from a drawing. The hero starts in column 2 with his feet on row 0, and the
 * fixed seed makes each run the same.
 */
function play(rows: readonly string[], things: readonly EntityDef[] = [], config: Partial<RescueConfig> = {}) {
  // Sounds, texts and counters all land in this one list, in the order in which they come.
  const told: string[] = [];
  const blocks = rows.flatMap((row, i) =>
    [...row].flatMap((letter, x): BlockCell[] => {
      // Letters without a type, such as the blank, leave their cell empty.
      const type = types[letter];
      return type ? [{ x, y: rows.length - 1 - i, z: 0, type, hidden: false }] : [];
    }),
  );
  // The run comes with 0 lives, so newRescue fills in those of the config.
  const rescue = newRescue(
    { ...rescueDefaults, ...config },
    { start: [2, 1, 0], blocks, things },
    {
      random: mulberry32(3),
      sfx: id => told.push(id),
      tell: (text, more) => told.push(text + more),
      shake: () => {},
      achieve: (counter, n = 1) => told.push(`${counter} ${n}`),
      gameover: () => told.push('gameover'),
      finish: () => told.push('finish'),
    },
    { lives: 0, score: 0 },
  );
  return { rescue, told };
}

function run(rescue: Rescue, seconds: number, input: Partial<RescueInput> = {}): void {
  let wish = { ...idle, ...input };
  for (let t = 0; t < seconds; t += stepTime) {
    stepRescue(rescue, wish, stepTime);
    // A press counts for the first step only, while x and a held jump go on for the whole time.
    wish = { ...wish, downHit: false, jumpHit: false, throwHit: false };
  }
}

const thing = (tag: string, x: number, y = 1): EntityDef => ({ type: 'thing', tag, pos: [x, y, 0] });
const floor = ['####################'];

test('babies follow where the hero went, and all who come home at once count by their square', () => {
  const babies = [3, 4, 5].map(x => thing('filhote', x));
  const { rescue, told } = play(floor, [...babies, thing('toca', 12)], { wrap: false });
  // Takes him to about 7.2, past all three babies and still short of the door at 12.
  run(rescue, 0.9, { x: 1 });
  expect(rescue.chain).toHaveLength(3);
  const [first, , last] = rescue.chain;
  // From the first to the third there are two gaps, 1.24 blocks along a level way.
  expect((first?.b.x ?? 0) - (last?.b.x ?? 0)).toBeCloseTo(2 * 0.62, 1);
  run(rescue, 1, { x: 1 });
  expect(told).toContain('+900  ×3');
  // The third is in after about half a second; the rest of the time shows that finish is told only
  // once.
  run(rescue, 3);
  expect(rescue.babies.every(({ state }) => state === 'saved')).toBe(true);
  expect(told.filter(text => text === 'finish')).toHaveLength(1);
});

test('who is bitten out of the row takes all behind him along, and may be fetched again', () => {
  const { rescue } = play(
    floor,
    [3, 4, 5, 6, 7].map(x => thing('filhote', x)),
    { wrap: false },
  );
  run(rescue, 1.5, { x: 1 });
  breakChain(rescue, 2);
  expect(rescue.chain).toHaveLength(2);
  // Shorter than the 0.9 seconds in which the scattered ones cannot be picked up.
  run(rescue, 0.5);
  expect(rescue.chain).toHaveLength(2);
  // Three seconds at 6.2 cover nearly the whole floor, so going to and fro sweeps up the loose
  // ones wherever they have run.
  for (let i = 0; i < 12; i++) run(rescue, 3, { x: i % 2 === 0 ? 1 : -1 });
  expect(rescue.chain).toHaveLength(5);
});

test('one jumps through a shelf from below, stands on it, and drops through it; the ground holds', () => {
  const { rescue } = play(['  ======', '', '########']);
  run(rescue, 0.1);
  // He stands on solid ground here, so asking to drop must change nothing.
  run(rescue, stepTime, { downHit: true });
  expect(rescue.hb.y).toBeCloseTo(0.5, 2);
  // The shelf is row 2, its top at 2.5. A held jump carries his feet to about 4.25, so he comes
  // down on it.
  run(rescue, 1, { jump: true, jumpHit: true });
  expect(rescue.hb.y).toBeCloseTo(2.5);
  run(rescue, 1, { downHit: true });
  expect(rescue.hb.y).toBeCloseTo(0.5);
});

test('a ring has no end; without one, its sides hold', () => {
  const ring = play(floor).rescue;
  run(ring, 5, { x: 1 });
  // The floor is only 20 wide: x runs on past the seam and is not folded back.
  expect(ring.hb.x).toBeGreaterThan(25);
  expect(ring.hb.y).toBeCloseTo(0.5);
  const flat = play(floor, [], { wrap: false }).rescue;
  run(flat, 5, { x: 1 });
  // The last cell ends at 19.5, and half his width is 0.28.
  expect(flat.hb.x).toBeCloseTo(19.22);
});

test('a thrown cup sends a cat away, once for each cat, and the cat comes back', () => {
  const { rescue } = play(floor, [thing('item:xicara', 3), thing('gato', 8)], { wrap: false, catRespawn: 2 });
  // A new cat cannot be hit for its first 2 seconds.
  run(rescue, 2.1);
  run(rescue, 0.4, { x: 1 });
  expect(rescue.holding?.kind).toBe('xicara');
  const [cat] = rescue.foes;
  if (!cat) throw new Error('there is no cat');
  cat.b.x = rescue.hb.x + 3;
  // Keeps a bite from ending the throw before it is counted.
  rescue.invuln = 9;
  run(rescue, 0.5, { throwHit: true });
  expect([cat.state, rescue.run.score, rescue.stuns]).toEqual(['stun', 100, 1]);
  // 1.3 seconds of stun and 2 away. A cat that has just come back stands still for a second, so it
  // is still at its place.
  run(rescue, 3.3);
  expect(cat.state).toBe('walk');
  expect(cat.b.x).toBeCloseTo(8, 0);
});

test('a crocodile aims before it spits, and the bubble ends a life', () => {
  const { rescue, told } = play(floor, [thing('croco', 7)], { wrap: false, lives: 1 });
  const [croc] = rescue.foes;
  if (!croc) throw new Error('there is no crocodile');
  while (croc.state !== 'aim') run(rescue, stepTime);
  // The aim lasts 0.45 seconds, so no bubble may be there yet.
  run(rescue, 0.4);
  expect(rescue.bubbles).toHaveLength(0);
  run(rescue, 2);
  expect(rescue.dead).toBeGreaterThan(0);
  // Long enough for the time of death to run out more than once, which must not tell a second game
  // over.
  run(rescue, 4);
  expect(told.filter(text => text === 'gameover')).toHaveLength(1);
});

test('fire kills, and the next life begins at the start', () => {
  const { rescue } = play(['      ^', '#############'], [], { wrap: false });
  // He reaches the fire's cell at 5.5, after about 0.6 seconds.
  run(rescue, 1, { x: 1 });
  expect(rescue.dead).toBeGreaterThan(0);
  // Together with the rest of the first run this is more than the 1.8 seconds he stays dead.
  run(rescue, 2);
  expect([rescue.run.lives, Math.round(rescue.hb.x)]).toEqual([2, 2]);
});
