/*
 * Checks how heroes are stored and read back, what follows from their class, points and equipment,
 * and the small helpers beside them: preferences, packed maps and chance. The tests run on a tiny
 * set of game tables in place of the real `rpgData`, so each expected number can be worked out by
 * hand. Heroes come from the `hero` helper and then go through the real save, load and stats
 * functions. Within a test the store keeps what earlier steps wrote, so the order of saves and
 * deletes matters.
 */
import { expect, test, vi } from 'vitest';
import { randomInt, weightedPick } from '../../base/chance';
import { decodeBits, encodeBits } from './bits';
import {
  deleteHero,
  type HeroStats,
  heroStats,
  loadHeroes,
  newHero,
  type RpgHero,
  saveHero,
  skillBar,
  skillRank,
  xpForLevel,
} from './heroes';
import { makeConsumable, type RpgItem } from './items';
import { rpgPrefs, setRpgPref } from './prefs';
import { loadRpgStored, saveRpgStored } from './storage';
import { newUid } from './uid';

// Vitest lifts this call above the imports, so the factory defines every value it needs itself.
vi.mock('./design', async importOriginal => {
  const skills = ['toque', 'fogo', 'gelo', 'raio', 'nuvem', 'salto'];
  const base = { for: 4, des: 9, vit: 10, ene: 20 };
  const resource = { max: 50, start: true, regen: 4 };
  const mago = { skills, base, main: 'ene', hp: 40, hpLvl: 6, resource, start: 'vara' };
  // `bruto` differs from `mago` in its main attribute and in a resource that drains; with a
  // negative `regen`, neither ene nor level adds to `maxRes`.
  const rpgData = {
    classes: { mago, bruto: { ...mago, main: 'for', resource: { max: 100, regen: -2 } } },
    weapons: { vara: { name: 'Vara', slot: 'arma', icon: '', dmg: [2, 6], speed: 0.1, undead: 0.4 } },
    armors: {},
    rules: { invCols: 3, invRows: 2, stashCols: 2, stashRows: 2 },
  };
  // The real module is spread first so that `entryOf` and the rest keep working; only the tables
  // are swapped.
  return { ...(await importOriginal<object>()), rpgData };
});

/**
 * `newHero` takes its id from the clock, so two heroes made in the same millisecond would share
 * one. Giving the id here keeps them apart.
 */
const hero = (id: string, fields: Partial<RpgHero> = {}): RpgHero => ({ ...newHero(id, 'mago'), id, ...fields });

test('keeps heroes, and replaces the one that it knows', () => {
  const [first, second] = [hero('a'), hero('b')];
  saveHero(first);
  saveHero(second);
  // The copy carries the `last` that the first save wrote into `first`. With any other number
  // `saveHero` would refuse it.
  saveHero({ ...first, ranks: { fogo: 2 } });
  expect(loadHeroes().map(({ id, ranks }) => [id, ranks])).toEqual([
    ['a', { fogo: 2 }],
    ['b', { toque: 1 }],
  ]);
  expect(second.last).toBeGreaterThan(Date.now() - 60_000);
  deleteHero('a');
  expect(loadHeroes()).toMatchObject([second]);
  // A stored value that is no list counts as no heroes.
  saveRpgStored('rpg.heroes', { broken: true });
  expect(loadHeroes()).toEqual([]);
});

test('does not undo what another tab has done with a hero', () => {
  const here = hero('two tabs');
  expect(saveHero(here)).toBe(true);
  const there = loadHeroes().filter(({ id }) => id === here.id);
  // One millisecond's difference in `last` is enough: `saveHero` compares for equality, not for
  // which is newer.
  saveRpgStored('rpg.heroes', [{ ...there[0], level: 9, last: here.last + 1 }]);
  expect(saveHero(here)).toBe(false);
  expect(loadHeroes()).toMatchObject([{ level: 9 }]);
});

test('who cannot be played is not shown, and still kept', () => {
  // `constructor` is a name that every plain object inherits, so a careless lookup would find a
  // class here.
  const gone = { id: 'x', cls: 'constructor' };
  saveRpgStored('rpg.heroes', [gone, 7]);
  saveHero(hero('a'));
  expect(loadHeroes().map(({ id }) => id)).toEqual(['a']);
  deleteHero('a');
  // Saving and deleting work on the raw list, so entries that `loadHeroes` leaves out pass through
  // unchanged, even the bare 7.
  expect(loadRpgStored('rpg.heroes', null)).toEqual([gone, 7]);
});

test('a hero comes back whole, however he was stored', () => {
  const queijo = { ...makeConsumable('queijo'), stats: null };
  const knife = { uid: 'k', base: 'faca', kind: 'equip', dmg: [null, 3], armor: 'much', ilvl: null };
  const stored = {
    id: 'a',
    cls: 'mago',
    level: 4,
    gold: 'much',
    inv: [queijo, 3, knife],
    pos: [null, 4],
    equip: { arma: 1 },
    bar: 5,
    fog: null,
  };
  saveRpgStored('rpg.heroes', [
    { ...stored, add: { vit: 2 }, quests: { a: 1, b: { s: 'done' }, c: { s: 'lost', n: 1 } } },
  ]);
  const [back] = loadHeroes();
  const blunt = { uid: 'k', base: 'faca', kind: 'equip', rarity: 0, ilvl: 1, req: 1, stats: {} };
  // Each cell keeps its place: the 3 becomes an empty cell instead of moving the knife up, and the
  // bag is filled to its 3 × 2 cells.
  const bag = [{ ...queijo, stats: {} }, null, blunt, null, null, null];
  expect(back).toMatchObject({ level: 4, gold: 30, inv: bag, equip: {}, belt: { hp: 3, mp: 2 } });
  // `toMatchObject` would let a leftover `dmg` or `armor` pass; `toEqual` shows that the broken
  // values are gone.
  expect(back?.inv[2]).toEqual(blunt);
  expect(back).toMatchObject({ add: { for: 0, vit: 2 }, pos: [0, 0] });
  // A quest without a record or with an unknown state is dropped; one that lacks just its count
  // gets 0.
  expect({ ...back?.quests }).toEqual({ b: { s: 'done', n: 0 } });
  expect([back?.bar, back?.fog]).toEqual([undefined, undefined]);
});

test('somebody new has what his class begins with', () => {
  const { equip, inv, ranks, rmb, stash } = newHero('Tico', 'mago');
  // The staff's [2, 6] grows by 1.13 at level 1, which gives 2.26 and 6.78, rounded to [2, 7].
  expect(equip.arma).toMatchObject({ base: 'vara', rarity: 0, ilvl: 1, req: 1, dmg: [2, 7] });
  expect([inv.length, stash.length, inv[0], inv[1]]).toMatchObject([6, 4, { base: 'queijo', n: 3 }, null]);
  expect([ranks, rmb]).toEqual([{ toque: 1 }, 'toque']);
});

/**
 * Built on a stack only to get the remaining fields; `kind` and the rest are then overwritten.
 */
const ring = (req: number, stats: Record<string, number>): RpgItem => ({
  ...makeConsumable('anel'),
  kind: 'equip',
  req,
  stats,
});

// Bare hands at level 1: life 40 + 3.2 × 10 = 72, resource 50 + 1.6 × 20 = 82, armour 9 / 3 = 3.
// At level 5 with 5 vit and 10 ene more: 40 + 48 + 24 = 112 and 50 + 48 + 8 = 106. The ring's `ms`
// of 0.7 is cut to the limit of 0.6.
test.each<[what: string, fields: Partial<RpgHero>, stats: Partial<HeroStats>]>([
  ['bare hands', { equip: {} }, { dmg: [1, 3], ias: 0, undead: 0, armor: 3, maxHp: 72, maxRes: 82 }],
  ['a weapon', {}, { dmg: [2, 7], ias: 0.1, undead: 0.4, dmgPct: 0.2, regen: 0.25 }],
  [
    'levels and points',
    { level: 5, add: { for: 0, des: 0, vit: 5, ene: 10 } },
    { maxHp: 112, maxRes: 106, dmgPct: 0.3 },
  ],
  ['another resource', { cls: 'bruto', level: 5 }, { maxRes: 100, dmgPct: 0.04 }],
  [
    'a ring',
    { equip: { anel: ring(1, { ms: 0.7, armor: 4, ene: 5, skill: 1 }) } },
    { ms: 0.6, armor: 7, ene: 25, skill: 1 },
  ],
  ['a ring for later', { equip: { anel: ring(2, { ms: 0.7, armor: 4 }) } }, { ms: 0, armor: 3 }],
])('what follows from %s', (_what, fields, stats) => {
  expect(heroStats(hero('a', fields))).toMatchObject(stats);
});

test('a shout adds to damage and armour', () => {
  // With 30 des, armour is 30 / 3 = 10, times 1.5. The damage share is added instead: 0.2 from ene
  // and 0.5.
  const { armor, dmgPct } = heroStats(hero('a', { add: { for: 0, des: 21, vit: 0, ene: 0 } }), {
    dmg: 0.5,
    armor: 0.5,
  });
  expect([armor, dmgPct]).toEqual([15, 0.7]);
});

test('reads what is stored as it stands, and the player’s wishes over the usual ones', () => {
  const fallback = { a: 1, list: [1] };
  // Changing what was loaded must leave the caller's fallback as it was, which the next line
  // checks.
  loadRpgStored('rpg.x', fallback).list.push(2);
  expect(loadRpgStored('rpg.x', fallback)).toEqual({ a: 1, list: [1] });
  saveRpgStored('rpg.x', { b: 2 });
  // The stored value replaces the fallback whole; `a` and `list` aren't merged in.
  expect(loadRpgStored<object>('rpg.x', fallback)).toEqual({ b: 2 });

  saveRpgStored('rpg.prefs', { bars: 'never' });
  expect(rpgPrefs()).toMatchObject({ bars: 'never', aim: 'mouse' });
  setRpgPref('aim', 'auto');
  // Preferences, unlike the plain store, are laid over the defaults, and a change writes the full
  // set: `tips` was never set here.
  expect(loadRpgStored('rpg.prefs', {})).toMatchObject({ bars: 'never', aim: 'auto', tips: true });
});

// The class's first skill, `toque`, never fills a free key. `espada` isn't a skill of the class
// and falls out, and the cut at four leaves no room for `nuvem`.
test.each([
  [undefined, 'fogo gelo raio nuvem'],
  [['salto', 'espada', 'gelo'], 'salto gelo fogo raio'],
])('the number keys have the skills %j first', (bar, keys) => {
  expect(skillBar(hero('a', { bar })).join(' ')).toBe(keys);
});

test('what is learnt gains by what the hero wears', () => {
  const { ranks } = hero('a', { ranks: { fogo: 2, gelo: 0 } });
  // A bonus raises only ranks above 0, so a rank of 0 and one that isn't there both stay at 0.
  expect(['fogo', 'gelo', 'raio'].map(skill => skillRank(hero('a', { ranks }), { skill: 1 }, skill))).toEqual([
    3, 0, 0,
  ]);
  expect([1, 2, 3, 5, 10, 20].map(xpForLevel)).toEqual([70, 220, 429, 996, 3127, 9813]);
});

test('a map of what is seen fits into a short text', () => {
  const seen = [1, 0, 0, 0, 0, 0, 0, 1, 1, 1];
  const text = encodeBits(seen);
  // The first cell is the lowest bit: cells 0 and 7 give 1 + 128 = 129, cells 8 and 9 give 1 + 2 =
  // 3.
  expect([...atob(text)].map(byte => byte.charCodeAt(0))).toEqual([129, 3]);
  expect([...decodeBits(text, 10)]).toEqual(seen);
  expect([...decodeBits(text, 9)]).toEqual(seen.slice(0, 9));
  // Text that can't be decoded gives unseen cells, as many as were asked for, and doesn't throw.
  expect([...decodeBits('§', 3), ...decodeBits('', 1)]).toEqual([0, 0, 0, 0]);
});

test('chance keeps within its bounds', () => {
  const random = vi.spyOn(Math, 'random');
  const list = [
    ['gato', 1],
    ['sapo', 3],
  ] as const;
  const draw = (chance: number) => {
    random.mockReturnValue(chance);
    return [randomInt(2, 4), weightedPick(list)];
  };
  // The weights add up to 4, so 0.25 lands on exactly 1, which still belongs to `gato`, and 0.26
  // is just past it.
  expect([0, 0.25, 0.26, 0.999_999].map(draw)).toEqual([
    [2, 'gato'],
    [2, 'gato'],
    [2, 'sapo'],
    [4, 'sapo'],
  ]);
  // `Math.random` still returns a constant here, so the ids must differ by something else.
  expect(newUid()).not.toBe(newUid());
  random.mockRestore();
});
