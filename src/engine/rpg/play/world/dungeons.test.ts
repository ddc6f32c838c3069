/*
 * Sets up small levels from hand-made entity definitions and presses the props in them, to check
 * doors, exits and chests from the level's scenery to their effect on the hero. `open` runs
 * setupLevelObjects on a test game whose `goto` and `toast` are spies, and the tests then add a
 * hero and call useProp. Where monsters matter, spawnAll comes after the hero is there, since the
 * chest and the boss depend on his record. Saved heroes and `resume` lie outside the single game,
 * so they carry what one level hands to the next.
 */
import { expect, test, vi } from 'vitest';
import { Entity } from '../../../entities/entity';
import type { EntityDef } from '../../../level/definition';
import { loadHeroes } from '../../data/heroes';
import type { RpgGame, RpgProp } from '../game';
import { addLoot } from '../loot/drops';
import { addHero, type TestWorld, testGame } from '../testGame';
import { useProp } from './dungeons';
import { setupLevelObjects } from './levelObjects';
import { resume } from './resume';
import { spawnAll } from './spawn';
import { updateZones } from './zoneLife';

// Vitest lifts this above the imports, so the factory fetches its helper with an import of its
// own.
vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// Takes the place of the whole module: nothing falls to the ground, and the calls tell what the
// chest gave.
vi.mock('../loot/drops', () => ({ addLoot: vi.fn() }));

class Thing extends Entity {}

function thing(type: string, tag: string, x = 5, z = 5, fields: object = {}): EntityDef {
  return { type, tag, pos: [x, 1, z], ...fields };
}

/**
 * Each call brings new spies for `goto` and `toast`, so a test counts just its own calls.
 * `addLoot` is one spy for the whole file.
 */
function open(id: string, defs: readonly EntityDef[], world: TestWorld = {}): RpgGame {
  const entities = defs.map(def => new Thing(def));
  const game = testGame({ ...world, id, hooks: { entities, goto: vi.fn(), toast: vi.fn() } });
  setupLevelObjects(game);
  return game;
}

const door = thing('deco', 'masmorra:cripta');
const exit = thing('deco', 'saida');
const chest = thing('deco', 'bau_masmorra', 15, 15);
const bossSpot = thing('deco', 'chefe:barao', 15, 20);

/**
 * Takes the prop set up first, and fails with a clear message when the tag made none.
 */
function first({ props: [prop] }: RpgGame): RpgProp {
  if (!prop) throw new Error('no prop');
  return prop;
}

test('what stands in the level becomes what the game knows', () => {
  const game = open('vale', [
    thing('npc', 'rainha', 1, 2, { rot: 90 }),
    thing('npc', 'alguem', 1, 3, { name: 'Alguém', look: 'sapo' }),
    thing('checkpoint', 'Coreto', 3, 4),
    thing('deco', 'coleta:maca', 5, 6),
    thing('deco', 'mob:espantalho', 7, 8),
    thing('deco', 'fogueira', 9, 9),
    thing('deco', 'constructor', 9, 9),
    thing('crystal', 'bau', 9, 9),
    door,
  ]);
  // A turn of 90 degrees faces along x, as its sine is 1. Without `rot` the angle is 0 and the
  // person faces along z.
  expect(game.npcs).toMatchObject([
    { npc: 'rainha', name: 'Rainha Coalhada', x: 1, z: 2, faction: 2, actor: { facing: { x: 1 } } },
    { name: 'Alguém', actor: { sheet: 'sapo', facing: { z: 1 } } },
  ]);
  expect(game.waypoints).toEqual([{ name: 'Coreto', x: 3, z: 4 }]);
  expect(game.nodes).toMatchObject([{ item: 'maca', x: 5, z: 6, ready: true }]);
  expect(game.fixedMobs).toEqual([{ id: 'espantalho', x: 7, z: 8 }]);
  expect(game.firePos).toEqual({ x: 9, z: 9 });
  // The crystal is tagged `bau` too, but tags are looked up for scenery alone, so it makes no
  // stash.
  expect(game.stashPos).toBeUndefined();
  expect(game.props).toMatchObject([{ kind: 'door', id: 'cripta' }]);
  // People, the travel point and the monster's mark are out of sight, yet still in the list. The
  // scenery tagged `constructor`, a name that plain objects inherit, stays as it was.
  const shown = game.host.entities.map(({ obj }) => obj.visible);
  expect(shown).toEqual([false, false, false, true, false, true, true, true, true]);
});

test('a door is used once, however often it is pressed, and leads the hero on', () => {
  const game = open('vale', [door]);
  addHero(game, 6, 5);
  useProp(game, first(game));
  // The door pause is 1 second. After 0.5 the second press is ignored; 0.6 more brings it below 0,
  // and the third press works.
  updateZones(game, 0.5);
  useProp(game, first(game));
  expect(vi.mocked(game.host.goto).mock.calls).toEqual([['cripta']]);
  expect(resume.heroId).toBe(game.hero?.id);
  // Saved at 0, 0 in the new level, not where he stood before the door.
  expect(loadHeroes()).toMatchObject([{ where: 'cripta', pos: [0, 0] }]);
  updateZones(game, 0.6);
  useProp(game, first(game));
  expect(game.host.goto).toHaveBeenCalledTimes(2);
});

test('the way out leads back to where the door stands', () => {
  const game = open('cripta', [exit]);
  addHero(game, 6, 5);
  useProp(game, first(game));
  expect(game.host.goto).toHaveBeenCalledWith('vale');
  // Going out leaves `where` at the dungeon and saves his place in it, unlike going in. The last
  // hero is taken because earlier tests may have saved theirs.
  expect(loadHeroes().at(-1)).toMatchObject({ where: 'cripta', pos: [6, 5] });
});

test('the chest opens once, when the boss has fallen', () => {
  const game = open('cripta', [chest, bossSpot]);
  addHero(game, 2, 2);
  const { hero } = game;
  const [prop, loot] = [first(game), vi.mocked(addLoot)];
  spawnAll(game);
  // His level is the dungeon's `mlevel` plus 2. He shares the zone of the packs, so the count
  // below includes him.
  expect(game.units.filter(({ boss }) => boss)).toMatchObject([{ mobId: 'barao', lvl: 5, zone: 'dungeon' }]);
  expect(game.units.filter(({ zone }) => zone === 'dungeon').length).toBe(29);

  // The hero has no record of this dungeon yet, so this press only brings the first toast.
  useProp(game, prop);
  expect(loot).not.toHaveBeenCalled();
  if (hero) hero.dungeons = { cripta: { done: true } };
  useProp(game, prop);
  const found = loot.mock.calls.map(([, , what]) => what);
  expect(found.map(({ gold, item }) => gold ?? (item?.rarity ?? 0) >= 1)).toEqual([true, true, true, true, 50]);
  // Items drop in the order of the sides, so the first found is the one with the higher least
  // rarity.
  expect(found[0]?.item?.rarity).toBeGreaterThanOrEqual(2);
  expect([prop.isHidden, prop.entity.obj.visible]).toEqual([true, false]);
  useProp(game, prop);
  expect(loot).toHaveBeenCalledTimes(5);
  expect(vi.mocked(game.host.toast).mock.calls.map(([text]) => text)).toEqual([
    'Trancado: derrote o chefe da masmorra',
    'O baú está vazio',
  ]);

  // The same level opened anew, with the record carried over: `done` keeps the boss away and
  // `chest` keeps the chest hidden.
  const again = open('cripta', [chest, bossSpot]);
  addHero(again, 2, 2, 'cavaleiro', { dungeons: hero?.dungeons });
  spawnAll(again);
  expect(again.units.some(({ boss }) => boss)).toBe(false);
  expect(first(again).isHidden).toBe(true);
});

test('a game may have no dungeons', () => {
  const game = open('vale', [door, exit, chest]);
  addHero(game, 6, 5);
  // Without a list of dungeons the door finds no entry. The exit and the chest stop because this
  // game is in no dungeon.
  const plain: RpgGame = { ...game, design: { ...game.design, dungeons: undefined } };
  for (const prop of plain.props) useProp(plain, prop);
  expect(plain.host.goto).not.toHaveBeenCalled();
});
