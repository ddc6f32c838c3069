// The second game's design and its levels hold together.
import { expect, test } from 'vitest';
import rpg from '../../../../games/farol/design/rpg.json';
import celeiro from '../../../../games/farol/levels/celeiro.json';
import cripta from '../../../../games/farol/levels/cripta.json';
import treino from '../../../../games/farol/levels/treino.json';
import vale from '../../../../games/farol/levels/vale.json';
import { BlockWorld } from '../../level/blockWorld';
import type { EntityDef, LevelDef } from '../../level/definition';
import { WorldGrid } from '../map/worldGrid';
import type { Spot } from '../play/unit';
import type { Quest, RpgDesign } from './design';
import { equipSlots } from './tables';

/**
 * The type inferred from the JSON has plain strings and arrays where `RpgDesign` wants unions and
 * tuples, hence the way through `unknown`. The compiler therefore doesn't hold the file against
 * the interface here.
 */
const design = rpg as unknown as RpgDesign;
/**
 * Each key becomes the level's `id`, but an `id` inside the level itself would win, since it is
 * spread later.
 */
const levels: Readonly<Record<string, LevelDef>> = Object.fromEntries(
  Object.entries({ vale, cripta, celeiro, treino }).map(([id, level]) => [id, { id, ...level } as unknown as LevelDef]),
);
const { affixes, armors, classes, consumables, monsters, npcs, questItems, quests, skills, uniques, weapons } = design;
const { bosses, dungeons = [], zones } = design;
const bases = { ...weapons, ...armors };

function entitiesOf(level: string, type: string): readonly EntityDef[] {
  return levels[level]?.entities.filter(entity => entity.type === type) ?? [];
}

/** What stands behind the colon of such tags, in all levels. */
function tagged(kind: string): string[] {
  // An entity without a tag counts as '', which no prefix fits. For the kind `mob`, `mob:x` passes
  // the filter and loses its first four characters, which leaves `x`.
  const tags = Object.keys(levels).flatMap(level => entitiesOf(level, 'deco').map(({ tag = '' }) => tag));
  return tags.filter(tag => tag.startsWith(`${kind}:`)).map(tag => tag.slice(kind.length + 1));
}

/**
 * Optional fields are handed on as they are, so a list may hold undefined; the test drops those
 * before it compares.
 */
type Ids = readonly (string | undefined)[];
const shopGoods = 'pocao_vida pocao_mana portal queijo maca banana sementes macarrao minerio'.split(' ');
const all = <T>(table: Readonly<Record<string, T>>, read: (entry: T) => Ids): Ids => Object.values(table).flatMap(read);
const goals = (...types: readonly string[]): Ids =>
  quests.flatMap(({ goal }) => (types.includes(goal.type) ? goal.target : []));
const blockGroups = levels.vale?.blocks.flatMap(({ group }) => group ?? []) ?? [];
const travelPoints = entitiesOf('vale', 'checkpoint').map(({ tag = '' }) => tag);
const { keys } = Object;
const idOf = ({ id }: { readonly id: string }): string => id;

// biome-ignore format: one kind of names a line
test.each<[what: string, ids: Ids, known: readonly string[]]>([
  ['skills', all(classes, entry => entry.skills), keys(skills)],
  ['skills with a part of their own', ['multiflecha', 'redemoinho', 'martelo'], keys(skills)],
  ['weapons to begin with', all(classes, ({ start }) => [start]), keys(weapons)],
  ['monsters that are called', [...all(skills, ({ mob }) => [mob]), ...all(monsters, ({ summon }) => [summon])], keys(monsters)],
  ['monsters of places', [...zones, ...dungeons].flatMap(({ mobs = [] }) => mobs.map(([id]) => id)), keys(monsters)],
  ['monsters on the maps', [...tagged('mob'), ...tagged('chefe')], keys(monsters)],
  ['monsters of quests', [...goals('kill'), ...quests.flatMap(({ goal }) => goal.from)], keys(monsters)],
  ['bosses', [...bosses.map(({ mob }) => mob), ...dungeons.map(({ boss }) => boss), ...goals('boss')], keys(monsters)],
  ['friends', quests.map(({ reward }) => reward.ally), keys(monsters)],
  ['people', [...quests.flatMap(({ giver, turnin }) => [giver, turnin]), ...goals('talk')], keys(npcs)],
  ['people on the map', entitiesOf('vale', 'npc').map(({ tag }) => tag), keys(npcs)],
  ['quests', [...quests.map(({ requires }) => requires), ...dungeons.map(({ quest }) => quest)], quests.map(idOf)],
  ['dungeons', [...tagged('masmorra'), ...quests.map(({ dungeon }) => dungeon)], dungeons.map(idOf)],
  ['levels', dungeons.flatMap(({ from, level }) => [from, level]), keys(levels)],
  ['things to collect', goals('collect'), keys(questItems)],
  ['things to bring and to gather', [...goals('bring'), ...tagged('coleta')], keys({ ...consumables, ...questItems })],
  ['things that belt and shops ask for', shopGoods, keys(consumables)],
  ['things with a story', uniques.map(({ base }) => base), keys(bases)],
  ['gates', quests.map(({ reward }) => reward.opens), blockGroups],
  ['travel points', goals('reach'), travelPoints],
])('all %s that something names exist', (_what, ids, known) => {
  // Only undefined goes. An empty string stays, and fails unless it is a known id.
  const named = ids.filter(id => id !== undefined);
  expect(named.filter(id => !known.includes(id))).toEqual([]);
  // Without this, a row whose fields are all absent, say after a renaming in the JSON that the
  // casts hide, would pass with nothing compared.
  expect(named.length).toBeGreaterThan(0);
});

test('each class finds something for each place on its body', () => {
  // A base without `cls` fits every class. The list names each empty slot once for each class that
  // lacks it, but not the class.
  const missing = keys(classes).flatMap(cls =>
    equipSlots.filter(
      slot => !Object.values(bases).some(base => base.slot === slot && (base.cls?.includes(cls) ?? true)),
    ),
  );
  expect(missing).toEqual([]);
  const wrong = affixes.filter(
    ({ min, max, slots = [] }) => min > max || slots.some(slot => !equipSlots.includes(slot)),
  );
  expect(wrong).toEqual([]);
});

test('no quest waits for what may never come again', () => {
  // Quests tied to a dungeon may require others, but no quest, inside a dungeon or out, may
  // require one of them.
  const ofDungeons = quests.filter(({ dungeon }) => dungeon).map(idOf);
  expect(quests.filter(({ requires = '' }) => ofDungeons.includes(requires))).toEqual([]);
  // A friend who has been won stays so on the next difficulty, and isn't there to talk.
  const friends = quests.map(({ reward }) => reward.ally);
  // `friends` holds undefined for each quest that wins nobody. An absent `turnin` would match
  // that, so it is tested for first.
  expect(quests.filter(({ giver, turnin }) => friends.includes(giver) || (turnin && friends.includes(turnin)))).toEqual(
    [],
  );
});

/** A level on which one can look around on foot. */
class Walk {
  readonly world: BlockWorld;
  readonly grid: WorldGrid;
  private readonly start: Spot;
  /**
   * Cell numbers, as `grid.idx` gives them, that the latest `look` got to.
   */
  private readonly seen = new Set<number>();

  constructor(private readonly level: LevelDef) {
    this.world = new BlockWorld(level);
    this.grid = new WorldGrid(this.world, level);
    const [x, , z] = level.start.pos;
    this.start = { x, z };
    this.look();
  }

  /**
   * The order matters: `look` asks only the grid, so the grid has to be rebuilt after the blocks
   * are hidden and before the walk starts again.
   */
  open(group: string): void {
    this.world.setGroupHidden(group, true);
    this.grid.rebuild();
    this.look();
  }

  /** Whether one gets near enough to take or to use what is there. */
  reaches(x: number, z: number): boolean {
    // The place itself or one of its eight neighbours will do, so something that stands on a
    // blocked cell still counts. For a thing at 5, 5 it is enough to have been at 4, 6.
    return [-1, 0, 1].some(dx => [-1, 0, 1].some(dz => this.seen.has(this.grid.idx(x + dx, z + dz))));
  }

  reachesTag(tag: string): boolean {
    return this.placesOf(tag).length > 0;
  }

  /**
   * Height is left out: only x and z of the position are compared.
   */
  placesOf(tag: string): readonly EntityDef[] {
    return this.level.entities.filter(entity => entity.tag === tag && this.reaches(entity.pos[0], entity.pos[2]));
  }

  /** Where one could stand if one got there. */
  get unseen(): number {
    // Relies on the order of `grid.cells` being the numbering of `grid.idx`, as `seen` holds the
    // latter.
    return [...this.grid.cells].filter((kind, cell) => kind === 1 && !this.seen.has(cell)).length;
  }

  /**
   * A flood fill from the start. It goes to the four sides only, so two blocked cells that meet at
   * a corner leave no way through between them. A spot can be on the stack several times, but the
   * check against `seen` lets it spread just once.
   */
  private look(): void {
    const { grid, seen } = this;
    seen.clear();
    const open = [this.start];
    for (let spot = open.pop(); spot; spot = open.pop()) {
      const { x, z } = spot;
      if (seen.has(grid.idx(x, z)) || !grid.walkable(x, z)) continue;
      seen.add(grid.idx(x, z));
      open.push({ x: x + 1, z }, { x: x - 1, z }, { x, z: z + 1 }, { x, z: z - 1 });
    }
  }
}

function walkIn(level: string): Walk {
  const def = levels[level];
  if (!def) throw new Error(`no level ${level}`);
  return new Walk(def);
}

/** Whether the hero can meet this monster. */
function meets(walk: Walk, mob: string): boolean {
  // A zone counts as reached when its middle is: the rect 0, 10, 20, 30 is tried at 10, 20. A zone
  // whose middle can't be got at doesn't count, even if its edge can be walked.
  const isIn = zones.some(({ mobs = [], rect: [x0, z0, x1, z1] }) => {
    return mobs.some(([id]) => id === mob) && walk.reaches((x0 + x1) / 2, (z0 + z1) / 2);
  });
  const boss = bosses.find(entry => entry.mob === mob);
  return isIn || walk.reachesTag(`mob:${mob}`) || (boss !== undefined && walk.reaches(...boss.pos));
}

/**
 * Giver and receiver must both be within reach, whatever the goal. After that, `bring` needs as
 * many reachable places as it asks for, so two places don't do for an `n` of 3. For `kill`, `boss`
 * and `collect` one monster that can be met is enough, and `n` isn't looked at.
 */
function canBeDone(walk: Walk, { giver, goal, turnin = giver }: Quest): boolean {
  if (!walk.reachesTag(giver) || !walk.reachesTag(turnin)) return false;
  if (goal.type === 'bring') return walk.placesOf(`coleta:${goal.target}`).length >= (goal.n ?? 1);
  if (goal.type === 'talk' || goal.type === 'reach') return walk.reachesTag(goal.target);
  return (goal.from ?? [goal.target]).some(mob => meets(walk, mob));
}

test('the gates open one after the other, and no boss is met before somebody has asked for him', () => {
  const walk = walkIn('vale');
  const done: string[] = [];
  const opened: string[] = [];
  const isOffered = ({ requires }: Quest): boolean => !requires || done.includes(requires);
  // Quests of dungeons are left out, because this walk stays in `vale` and can't follow them.
  const story = quests.filter(({ dungeon }) => !dungeon);
  // Plays the story through. Each round marks one quest as done and may open a gate, which can
  // bring more within reach. It ends when no quest is left that is both offered and possible, so a
  // story that gets stuck shows in the length of `done`.
  for (;;) {
    const met = bosses.filter(({ pos }) => walk.reaches(...pos)).map(({ mob }) => mob);
    // Checked before the next quest is chosen, so it also sees what the last gate has just laid
    // open. Here the quests of dungeons count as well.
    expect(quests.filter(({ goal }) => met.includes(goal.target)).every(isOffered)).toBe(true);
    // Where several could be done, the first in the design's order is taken, and the order of
    // `opened` depends on that.
    const next = story.find(quest => !done.includes(quest.id) && isOffered(quest) && canBeDone(walk, quest));
    if (!next) break;
    done.push(next.id);
    const { opens } = next.reward;
    if (!opens) continue;
    walk.open(opens);
    opened.push(opens);
  }
  expect(done).toHaveLength(story.length);
  expect(opened).toEqual(['porteira_brejo', 'tronco_brejo', 'portao_fazenda', 'cerca_terreiro']);
  const unreached = levels.vale?.entities.filter(({ pos, tag }) => tag && !walk.reaches(pos[0], pos[2]));
  // By now all gates of the story are open, so a cell that is still unseen is cut off for good.
  expect([unreached, walk.unseen]).toEqual([[], 0]);
});

test.each(dungeons.map(({ id }) => id))('all of %s can be walked, and its door leads back', id => {
  const dungeon = dungeons.find(entry => entry.id === id);
  if (!dungeon) return;
  const { boss, entrance, from, level } = dungeon;
  const [x, z] = entrance;
  const walk = walkIn(level);
  expect([`chefe:${boss}`, 'saida', 'bau_masmorra'].filter(tag => !walk.reachesTag(tag))).toEqual([]);
  expect(walk.unseen).toBe(0);
  const outside = walkIn(from);
  // The door's place is told twice, by the dungeon's `entrance` and by the tagged entity in the
  // level outside. Both must agree, with the entity at height 1.
  expect(outside.grid.world.def.entities.find(({ tag }) => tag === `masmorra:${id}`)?.pos).toEqual([x, 1, z]);
  // Who comes out stands beside the door.
  expect(outside.grid.walkable(x + 1, z - 1.5)).toBe(true);
});
