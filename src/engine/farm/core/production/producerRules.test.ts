/*
 * Runs the production rules on bare records, with no scene or clock: time passes only as the
 * seconds handed in. Most of the rules change the record in place, so the steps within a test
 * build on each other. `runConverter` instead returns its count, which the caller has to hand back
 * on the next call.
 */
import { describe, expect, test } from 'vitest';
import { cropKinds, cropStage } from './crops';
import { catchUp, fillSafe, growBed, isProducerReady, runConverter, takeInputs } from './producerRules';
import type { Factory, Producer } from './producers';

const bag = (...goods: string[]) => goods.map(g => ({ g, v: 1 }));

describe('a bed', () => {
  // The tests below count on a cycle of 24 seconds: ripe plants then stay fresh for 24 × 3 + 240 =
  // 312.
  const corn = () => ({ wet: true, t: 0, cycle: cropKinds.milho?.cycle ?? 0, rotten: false, ripeSeconds: 0 });

  test('ripens only while it is wet, and rots 312 seconds later', () => {
    const bed = corn();
    growBed(bed, 10);
    bed.wet = false;
    growBed(bed, 100);
    expect(bed).toMatchObject({ t: 10, ripeSeconds: 0 });
    bed.wet = true;
    growBed(bed, 20);
    // 10 + 20 would be 30, but growth stops at the cycle, and the surplus doesn't count as ripe
    // time.
    expect(bed.t).toBe(24);
    expect(growBed(bed, 312)).toBe(false);
    // The limit itself is still fresh, as the comparison is strict. `growBed` only reports the rot
    // and leaves `rotten` as it was.
    expect(growBed(bed, 0.1)).toBe(true);
  });

  test.each([
    [0, 0],
    [7.9, 0],
    [8.1, 1],
    [16.1, 2],
    [23.9, 2],
    [24, 3],
  ])('shows after %d of 24 seconds the stage %d', (t, stage) => {
    expect(cropStage(t, 24)).toBe(stage);
  });
});

test('a safe earns its rate a minute and stops at the coins of two', () => {
  const safe = { coins: 0, cofre: 60 };
  fillSafe(safe, 10, 0);
  expect(safe.coins).toBeCloseTo(10);
  // A bonus of 0.5 makes these ten seconds worth 15 coins, on top of the 10 there.
  fillSafe(safe, 10, 0.5);
  expect(safe.coins).toBeCloseTo(25);
  fillSafe(safe, 1000, 0);
  expect(safe.coins).toBe(120);
});

test.each([
  ['a bed before its time', { kind: 'bed', t: 23, cycle: 24, rotten: false }, false],
  ['a rotten bed', { kind: 'bed', t: 24, cycle: 24, rotten: true }, true],
  ['a safe with 9 coins', { kind: 'cofre', coins: 9.9 }, false],
  ['a safe with 10 coins', { kind: 'cofre', coins: 10 }, true],
  ['a factory that waits', { kind: 'proc', running: false, t: 30, cycle: 30 }, false],
  ['a factory that is done', { kind: 'proc', running: true, t: 30, cycle: 30 }, true],
  ['an animal house', { kind: 'build', t: 18, cycle: 18 }, true],
])('%s: ready %j', (_, record, ready) => {
  // The records hold just the fields that the rule reads for their kind, hence the cast.
  expect(isProducerReady(record as Producer)).toBe(ready);
});

// [what, as it was saved, as it is after a minute]
test.each([
  ['a safe earns on top of its coins', { kind: 'cofre', cofre: 60, coins: 45 }, { coins: 105 }],
  ['a safe holds no more than ever', { kind: 'cofre', cofre: 60, coins: 90 }, { coins: 120 }],
  ['a dry field is ripe', { kind: 'bed', t: 3, cycle: 24, wet: false }, { t: 24, wet: true }],
  ['a ripe field stays fresh', { kind: 'bed', t: 24, cycle: 24, ripeSeconds: 90 }, { t: 24, ripeSeconds: 0 }],
  [
    'a rotten field is no better',
    { kind: 'bed', t: 24, cycle: 24, rotten: true, ripeSeconds: 93 },
    { rotten: true, ripeSeconds: 93 },
  ],
  ['a factory that runs is done', { kind: 'proc', running: true, t: 4, cycle: 30 }, { running: true, t: 30 }],
  [
    'a factory that waits goes on waiting',
    { kind: 'proc', running: false, t: 0, have: { ovo: 1 } },
    { running: false, t: 0, have: { ovo: 1 } },
  ],
  ['a cow has milk', { kind: 'cow', t: 2, cycle: 16 }, { t: 16 }],
])('while nobody played, %s', (_, saved, after) => {
  const record = saved as unknown as Producer;
  // Only a safe reckons with the 60 seconds: 45 + 60 = 105, while 90 + 60 is cut to 120. The
  // others jump to the end of their cycle, however long the time away.
  catchUp(record, 60);
  expect(record).toMatchObject(after);
});

test('a bakery takes what its recipe lacks, last things first, and starts when all is there', () => {
  const bakery = {
    recipe: { in: { farinha: 1, ovo: 1 }, out: 'pao', cycle: 30 },
    have: {},
    running: false,
    t: 30,
  } as unknown as Factory;
  const first = bag('milho', 'farinha');
  // The corn stays in the bag, since a good outside the recipe counts as lacking none.
  expect(takeInputs(bakery, first)).toHaveLength(1);
  expect(bakery).toMatchObject({ have: { farinha: 1 }, running: false });

  const second = bag('farinha', 'ovo', 'farinha');
  // The last flour is passed over because one was delivered before. The egg completes the recipe,
  // which empties `have` and starts the cycle at 0.
  expect(takeInputs(bakery, second)).toEqual(bag('ovo'));
  expect(second).toEqual(bag('farinha', 'farinha'));
  expect(bakery).toMatchObject({ have: {}, running: true, t: 0 });
  // A running factory takes nothing, even though its `have` is empty again.
  expect(takeInputs(bakery, second)).toEqual([]);
});

test('a converter makes one each period, and one at once when materials come late', () => {
  const factor = 3.5;
  let worked = 0;
  let made = 0;
  const run = (seconds: number, hasMaterials: boolean): void => {
    for (let i = 0; i < seconds * 20; i++) {
      // Each step adds 0.175, so a piece takes 58 steps, and what goes beyond 10 is dropped. The
      // 180 steps of nine seconds thus make 3.
      const step = runConverter(worked, 0.05 * factor, 10, hasMaterials);
      worked = step.worked;
      if (step.made) made++;
    }
  };
  run(9, true);
  expect(made).toBe(3);
  // Without materials the count is held at 10 and doesn't pile up, so the next step with materials
  // makes one piece, not several.
  run(60, false);
  expect(made).toBe(3);
  run(0.05, true);
  expect(made).toBe(4);
});
