/*
 * Pins down exact results of the journey's rules: what a seed offers, where an army is deployed,
 * what gains change and how a stored run is read back. Nearly all of it starts from one fixed run,
 * which a test alters by a few fields, so that any difference in the outcome comes from the rule
 * under test. The expected offers were drawn from one stream of numbers, so they shift when a draw
 * is added, dropped or moved, or when a catalog's order or weights change.
 */
import { describe, expect, test } from 'vitest';
import { weightedPick } from '../../base/chance';
import { kindOfLetter, kinds } from '../variant/pieces';
import { squareName } from '../variant/variantBoard';
import { deployArmy } from './deployArmy';
import { cheeses } from './journeyCatalogs';
import { applyEventEffect, applyGain } from './journeyGains';
import { offerPrice, rewardOffers, runRandom, shopStock } from './journeyOffers';
import { heroUnlocked, type JourneyRun, newJourneyRun, readRun } from './journeyRun';

/**
 * The fixed clock and draw give the same start time and seed at each call. The change replaces
 * whole fields: a given army takes the place of the hero's, it isn't added to it.
 */
function runWith(change: Partial<JourneyRun> = {}): JourneyRun {
  return { ...newJourneyRun('queijada', 1000, () => 0.123456789), ...change };
}

/** The king, and a unit for each letter; small letters are hurt ones. */
function armyOf(letters: string): JourneyRun['army'] {
  // Ids count from 1 in the order of the letters: 'Kp' gives a healthy king with id 1 and a hurt
  // pawn with id 2.
  return [...letters].map((letter, i) => {
    const small = letter.toLowerCase();
    return { id: i + 1, type: kindOfLetter(small), xp: 0, hurt: letter === small ? 1 : 0 };
  });
}

describe('what a run’s seed gives', () => {
  test('numbers that follow from seed and salt', () => {
    // If these numbers change, a player who reloads a stored run finds other offers than before.
    const random = runRandom(runWith(), 101);
    expect([random(), random(), random()]).toEqual([0.7816510498523712, 0.0982665428891778, 0.7017844833899289]);
  });

  test('a pick by weights, and the last value where rounding runs past the end', () => {
    const list = [
      ['a', 1],
      ['b', 3],
    ] as const;
    // The weights add up to 4, so 'a' ends at 0.25 and 0.26 already falls to 'b'. A draw of 1 lies
    // past the end and still has to yield a value.
    expect([0, 0.26, 0.99, 1].map(draw => weightedPick(list, () => draw))).toEqual(['a', 'b', 'b', 'b']);
  });

  // Which draws a rejected double uses, and that an empty list uses none, decides all that comes after.
  test.each([
    ['with a cheese', 101, true, [], ['gouda', 9, 12]],
    ['without one first', 303, false, [], ['tunnel', 4, 2]],
    ['with every cheese owned', 101, true, cheeses.map(({ id }) => id), ['trap', 'tunnel', 1]],
  ])('rewards %s', (_, salt, withCheese, owned, expected) => {
    // Goes through JSON and readRun as a reload would, so the offers must follow from what storage
    // keeps. With no run the list stays empty and the comparison fails.
    const run = readRun(JSON.parse(JSON.stringify(runWith({ cheeses: owned }))));
    const offers = run ? rewardOffers(run, salt, withCheese) : [];
    expect(offers.map(offer => ('type' in offer ? offer.type : 'id' in offer && offer.id))).toEqual(expected);
  });

  test('the stock of a shop, with its prices', () => {
    const priced = (run: JourneyRun): unknown[] =>
      shopStock(run, 4).map(offer => [
        'type' in offer ? offer.type : 'id' in offer ? offer.id : offer.kind,
        offerPrice(offer),
      ]);
    // Units and trick are drawn before the cheese, so both runs below share them, whatever cheeses
    // or army they have.
    const usual = [
      [4, 26],
      [9, 24],
      [5, 48],
      ['undo', 10],
    ];
    expect(priced(runWith())).toEqual([...usual, ['gouda', 32], ['heart', 22]]);
    const army = armyOf('Kp');
    const all = cheeses.map(({ id }) => id);
    // No cheese is lacking, so none is in stock; the hurt pawn brings in the healing.
    expect(priced(runWith({ army, cheeses: all }))).toEqual([...usual, ['heart', 22], ['heal', 8]]);
  });
});

// The second army has 19 units for 16 places: three of its four pawns stay out.
test.each([
  [
    'pieces before pawns, each on the best free square',
    'KQRRPPPPPPPP',
    'e1k d1q f1r c1r d2p e2p c2p f2p b2p g2p a2p h2p',
  ],
  [
    'the strongest sixteen of a large army',
    'PPKNBTXHMAJRQNNBBPP',
    'e1k d1q f1t c1x g1h b1m h1a a1j d2r e2b c2b f2b b2n g2n a2n h2p',
  ],
  ['who is hurt stays at home', 'KrnPp', 'e1k d2p'],
  ['no king, as nobody should have it', 'P', 'd2p'],
])('deploys %s', (_, letters, expected) => {
  const placed = deployArmy({ army: armyOf(letters) });
  // Joined in the order returned, so the order of placing is checked along with the squares.
  expect(placed.map(({ square, unit }) => squareName(square) + letterOf(unit.type)).join(' ')).toBe(expected);
});

function letterOf(kind: number): string {
  // Kinds count from 1, hence the step back: 6 gives 'k'.
  return 'pnbrqkjamhxt'[kind - 1] ?? '?';
}

describe('gains', () => {
  test('a provolone brings a heart and room for it; hearts never pass the most', () => {
    const run = runWith({ hearts: 1 });
    applyGain(run, { kind: 'cheese', id: 'provolone' });
    applyGain(run, { kind: 'cheese', id: 'provolone' });
    expect(run).toMatchObject({ hearts: 2, maxHearts: 4, cheeses: ['provolone'] });
    // Five more on top of 2 would make 7; the limit of 4 holds.
    for (let i = 0; i < 5; i++) applyGain(run, { kind: 'heart' });
    expect(run.hearts).toBe(4);
  });

  // The hero starts with 10 crumbs, so a price of 10 is just met and 11 is refused. The last
  // column names only the fields that change; a refusal changes none.
  test.each([
    ['leave', { kind: 'left' }, {}],
    ['pay:10:unit:n', { kind: 'done', gained: { kind: 'unit', type: kindOfLetter('n') } }, { crumbs: 0, nextId: 10 }],
    ['pay:11:unit:n', { kind: 'refused', reason: 'Migalhas insuficientes' }, {}],
    [
      'pay:5:trick:shout',
      { kind: 'done', gained: { kind: 'trick', id: 'shout' } },
      { crumbs: 5, tricks: { undo: 1, shout: 1 } },
    ],
    ['pay:0:cheese', { kind: 'done', gained: { kind: 'cheese', id: 'mussarela' } }, { cheeses: ['mussarela'] }],
    ['gamble:10', { kind: 'gambled', won: true, crumbs: 10 }, { crumbs: 20 }],
    ['gamble:11', { kind: 'refused', reason: 'Migalhas insuficientes' }, {}],
    ['trade:pppppp:unit:q', { kind: 'refused', reason: 'Você não tem as peças para trocar' }, {}],
    ['dance:3', { kind: 'done' }, {}],
  ])('the choice %s', (effect, outcome, change) => {
    const run = runWith();
    // The effect alters the run in place, so the state before it needs a deep copy.
    const before = structuredClone(run);
    expect(applyEventEffect(run, effect, () => 0.4)).toEqual(outcome);
    if ('nextId' in change) expect(run.army.at(-1)).toEqual({ id: 9, type: kinds.knight, xp: 0, hurt: 0 });
    expect({ ...run, army: before.army }).toEqual({ ...before, ...change });
  });

  test('a trade takes the first units of their kind', () => {
    const run = runWith();
    applyEventEffect(run, 'trade:pp:unit:q');
    // Units 5 and 6 are the first two pawns. The queen gets the fresh id 9, as freed ids aren't
    // used again.
    expect(run.army.map(({ id }) => id)).toEqual([1, 2, 3, 4, 7, 8, 9]);
    expect(run.army.at(-1)?.type).toBe(kinds.queen);
  });
});

describe('what storage holds', () => {
  test('a run comes back as it was', () => {
    const run = runWith({ stop: 3, offer: [{ kind: 'unit', type: 3 }], shop: [{ kind: 'heart', price: 22 }] });
    expect(readRun(JSON.parse(JSON.stringify(run)), 15)).toEqual(run);
  });

  // The last one has a proper army, but no king in it.
  test.each([null, 'x', {}, { army: 3 }, { army: [] }, { army: [{ id: 1, type: 1 }] }])('no run: %j', stored => {
    expect(readRun(stored)).toBeUndefined();
  });

  test('a broken record is forced into shape', () => {
    // 'constructor', '__proto__' and 'toString' are names that every plain object inherits, so a
    // careless catalog lookup would take them for known ids.
    const stored = {
      ...runWith(),
      hero: 'constructor',
      stop: 99,
      hearts: 50,
      maxHearts: 50,
      crumbs: Number.NaN,
      army: [
        { id: 1, type: 6, hurt: 7 },
        { id: 1, type: 5 },
        { id: 2, type: 6 },
        { id: 3, type: 77 },
        null,
        { id: 4, type: 5 },
      ],
      cheeses: ['brie', 'brie', '__proto__', 4],
      tricks: { trap: 2.5, undo: -1, toString: 3 },
      nextId: 0,
      offer: [
        { kind: 'unit', type: 6 },
        { kind: 'cheese', id: '<b>' },
      ],
      shop: [{ kind: 'heart', price: -5 }],
    };
    // Stop 99 becomes 14, the last of 15 counted from 0, as the run isn't marked as won. Without a
    // provolone hearts end at 3. A repeated id, a second king and an unknown kind drop out, and
    // the next id is one above the highest left, 4.
    expect(readRun(stored, 15)).toMatchObject({
      hero: 'queijada',
      stop: 14,
      hearts: 3,
      maxHearts: 3,
      crumbs: 0,
      army: [
        { id: 1, type: 6, xp: 0, hurt: 0 },
        { id: 4, type: 5, xp: 0, hurt: 0 },
      ],
      cheeses: ['brie'],
      tricks: { trap: 2 },
      nextId: 5,
      shop: [{ kind: 'heart', price: 0 }],
    });
  });

  test('heroes are free once their boss was beaten', () => {
    // Only the list of bosses decides; runs, wins and the best stop don't count.
    const meta = { runs: 1, wins: 0, bestStop: 6, bosses: ['sapo'] };
    expect(['queijada', 'ladra', 'toupeira'].map(id => heroUnlocked(id, meta))).toEqual([true, true, false]);
  });
});
