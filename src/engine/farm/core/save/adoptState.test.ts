/*
 * Feeds records of doubtful shape to the reader of saves and compares what comes out with a new
 * farm. JSON text mimics what a store delivers, including keys that an object literal couldn't
 * hold. The last table checks the score, which is read from a raw record without adopting it
 * first.
 */
import { expect, test } from 'vitest';
import { adoptState, farmScore } from './adoptState';
import { newFarmState } from './state';

/** As it comes out of a store or an answer. */
function adopt(json: string) {
  return adoptState(JSON.parse(json));
}

// Coins decide: a record without them, or with null there, is refused, and so is a value that is
// no record.
test.each(['null', '[]', '"farm"', '{}', '{"coins":null}'])('%s is no farm', json => {
  expect(adopt(json)).toBeNull();
});

test('an old record gets what has been added since, and keeps what this version does not know', () => {
  const old = { coins: 75, res: { madeira: 3 }, stats: { sold: 12 }, built: { sw1: 'palacio' }, futuro: { a: [1] } };
  const farm = adoptState(old);
  const fresh = newFarmState();
  expect(farm).toMatchObject({
    coins: 75,
    res: { ...fresh.res, madeira: 3 },
    stats: { ...fresh.stats, sold: 12 },
    // No building of today: it stays in the save.
    built: { sw1: 'palacio' },
    futuro: { a: [1] },
    pantry: 4,
    zones: [],
  });
  // Adopting a farm again after a save must change nothing, or each reload would alter it.
  expect(adoptState(JSON.parse(JSON.stringify(farm)))).toEqual(farm);
});

test('values of a wrong kind or size never reach the farm', () => {
  // Numbers out of range are clamped, while values of a wrong kind are dropped: cows 7 and -2
  // become 3 and 0, "x" and null vanish.
  const farm = adopt(`{
    "coins": -5, "helpers": 1e9, "task": "3", "ads": 99, "t": "now", "cows": [1, 7, "x", null, -2], "wildOn": "yes",
    "res": { "madeira": "<img>", "pedra": null, "agua": 2.5 }, "stats": [], "built": ["casa"], "obsDone": { "0": "a" },
    "lvl": { "a": 9, "b": 0, "c": "2", "d": 2.7 },
    "building": { "a": { "type": "casa", "end": 5 }, "b": { "type": "casa" }, "c": null },
    "zones": ["1,0", "1,0", "0,0", "1", "-2,3", "1e9,0", 7],
    "vehicles": [{ "type": "trator", "x": 1, "z": 2, "ry": 0, "cor": "azul" }, { "type": "trator", "x": 1 }],
    "extraObs": [{ "id": "1,0#r1", "type": "pedra", "x": 1e300, "z": -2 }],
    "mePos": [1, "2"], "coastJ": 4000, "dayShift": 1e9,
    "grown": { "a": 3, "b": "3", "c": -4 }, "dry": ["a", 7], "safes": [5], "fed": { "a": 7, "b": { "ovo": 1, "mel": "x" } },
    "hands": [[{ "g": "ovo" }, { "g": "ovo", "v": 20 }], 5], "onBelts": [{ "g": "ovo", "v": 20 }]
  }`);
  const fresh = newFarmState();
  expect(farm).toMatchObject({
    coins: 0,
    helpers: 200,
    task: 0,
    ads: 99,
    t: expect.any(Number),
    cows: [1, 3, 0],
    res: { ...fresh.res, agua: 2.5 },
    stats: fresh.stats,
    built: {},
    obsDone: [],
    lvl: { a: 3, b: 1, d: 2 },
    building: { a: { type: 'casa', end: 5 } },
    zones: ['1,0', '-2,3'],
    vehicles: [{ type: 'trator', x: 1, z: 2, ry: 0, cor: 'azul' }],
    extraObs: [{ id: '1,0#r1', type: 'pedra', x: 1300, z: -2 }],
    coastJ: 99,
    dayShift: 24,
    grown: { a: 3, c: 0 },
    dry: ['a'],
    fed: { b: { ovo: 1 } },
    hands: [[{ g: 'ovo', v: 20 }]],
    onBelts: [],
  });
  // A refused field is absent when a new farm has none either; mePos fails because dropping "2"
  // leaves one coordinate.
  expect(farm).not.toHaveProperty('safes');
  expect(farm).not.toHaveProperty('wildOn');
  expect(farm).not.toHaveProperty('mePos');
});

test('a record cannot bring a prototype, nor more than can be built', () => {
  // JSON.parse makes __proto__ a plain own key, where an object literal would set the prototype.
  // The list holds 10,000 cows.
  const farm = adopt(`{
    "coins": 1, "__proto__": { "owner": "x" }, "built": { "__proto__": "casa", "a": "casa" },
    "res": { "__proto__": 5 }, "cows": [${'0,'.repeat(9999)}0]
  }`);
  expect(farm && Object.getPrototypeOf(farm)).toBe(Object.prototype);
  expect(JSON.stringify(farm)).not.toContain('__proto__');
  expect(farm?.built).toEqual({ a: 'casa' });
  // toEqual overlooks the prototype, so this is what shows that the table inherits nothing from
  // Object.
  expect(farm?.built.constructor).toBeUndefined();
  expect(farm?.cows).toHaveLength(500);
});

// The long row adds up as 2 × 1000 + 2000 + 3 × 500 + 4 × 20 + 5 × 10 + 6 = 5636; coins, helpers,
// milho and leite weigh nothing.
test.each([
  [undefined, 0],
  [{ coins: 99_999, helpers: 8 }, 0],
  [{ zones: ['1,0', '0,1'] }, 100_000],
  [{ stats: { builds: 2, bmerge: 1, merged: 3, obs: 4, sold: 5, watered: 6, milho: 50, leite: 50 } }, 5636],
  [{ zones: 7, stats: { builds: 'many', sold: 1 } }, 10],
])('the score of %j is %i', (record, score) => {
  expect(farmScore(record)).toBe(score);
});
