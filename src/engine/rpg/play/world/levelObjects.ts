// What stands in the level's file becomes people, doors, travel points and whatever else the game knows.
import { MathUtils } from 'three';
import type { Entity } from '../../../entities/entity';
import { numberOf, textOf } from '../../../level/values';
import { entryOf } from '../../data/design';
import type { RpgGame, RpgProp } from '../game';
import { RpgUnit, type Spot } from '../unit';

/**
 * Worn by a person whom the design doesn't know and whose definition has no `look`.
 */
const usualSheet = 'npc_guarda';
const usualWaypoint = 'Ponto de viagem';

/**
 * Must run before spawnAll, which reads the `fixedMobs`, `bossSpot`, `props` and `waypoints`
 * gathered here. It adds to those lists without emptying them, so a second run on the same game
 * would double them.
 */
export function setupLevelObjects(game: RpgGame): void {
  for (const entity of game.host.entities) {
    const { tag = '', type } = entity.def;
    if (type === 'npc') addPerson(game, entity);
    else if (type === 'checkpoint') addWaypoint(game, entity);
    else if (type === 'deco') {
      // `masmorra:cripta` gives `masmorra` and `cripta`; `saida` gives an empty id. A word not in
      // the table leaves the scenery standing as it is.
      const [word = '', id = ''] = tag.split(':');
      entryOf(taggedThings, word)?.(game, entity, id);
    }
  }
}

/** Of scenery, by the first word of its tag. What the game puts in its place itself is taken out. */
const taggedThings: Readonly<Record<string, (game: RpgGame, entity: Entity, id: string) => void>> = {
  // The id is the dungeon's own, by which enterDungeon finds it.
  masmorra: (game, entity, id) => addProp(game, entity, 'door', id),
  saida: (game, entity) => addProp(game, entity, 'exit', 'saida'),
  bau_masmorra: (game, entity) => addProp(game, entity, 'chest', 'bau'),
  // There is one such spot: a later one replaces an earlier. Dungeon packs keep away from it.
  chefe: (game, entity, id) => {
    game.bossSpot = { ...spotOf(entity), id };
    entity.remove();
  },
  // The id isn't checked here; spawnFixed passes over those the design doesn't know.
  mob: (game, entity, id) => {
    game.fixedMobs.push({ ...spotOf(entity), id });
    entity.remove();
  },
  // The entity stays in the level, and the node keeps hold of it.
  coleta: (game, entity, item) => {
    game.nodes.push({ ...spotOf(entity), item, entity, ready: true, t: 0 });
  },
  bau: (game, entity) => {
    game.stashPos = spotOf(entity);
  },
  fogueira: (game, entity) => {
    game.firePos = spotOf(entity);
  },
};

/**
 * Play goes by x and z; the height is dropped.
 */
function spotOf({ pos: [x, , z] }: Entity): Spot {
  return { x, z };
}

/**
 * Starts in sight. For a chest, fillDungeon decides again by the hero's record.
 */
function addProp(game: RpgGame, entity: Entity, kind: RpgProp['kind'], id: string): void {
  game.props.push({ ...spotOf(entity), kind, id, entity, isHidden: false });
}

function addWaypoint(game: RpgGame, entity: Entity): void {
  game.waypoints.push({ ...spotOf(entity), name: entity.def.tag || usualWaypoint });
  entity.remove();
}

/**
 * The design's name and sheet go before those in the level. A person it doesn't know takes `name`
 * and `look` from the definition, and failing a name, the tag.
 */
function addPerson({ cfg, design, npcs }: RpgGame, entity: Entity): void {
  const { def } = entity;
  const { tag = '' } = def;
  const known = entryOf(design.npcs, tag);
  const sheet = known?.sheet ?? textOf(def, 'look', usualSheet);
  const unit = new RpgUnit('npc', 2, { sheet, h: cfg.heroHeight });
  unit.npc = tag;
  unit.name = known?.name ?? textOf(def, 'name', tag);
  Object.assign(unit, spotOf(entity));
  // The numbers are copied into `spawn` as well, so his first place is kept apart from where he
  // stands.
  Object.assign(unit.spawn, spotOf(entity));
  const turn = MathUtils.degToRad(numberOf(def, 'rot', 0));
  Object.assign(unit.actor.facing, { x: Math.sin(turn), z: Math.cos(turn) });
  npcs.push(unit);
  entity.remove();
}
