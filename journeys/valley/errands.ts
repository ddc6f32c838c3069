// Where the player goes while nobody attacks him: he knows the order of the quests, and the valley.
import type { Quest, Zone } from '../../src/engine/rpg/data/design';
import type { RpgHero } from '../../src/engine/rpg/data/heroes';
import type { RpgGame, RpgLoot, RpgOrder, Waypoint } from '../../src/engine/rpg/play/game';
import type { RpgUnit, Spot } from '../../src/engine/rpg/play/unit';
import { freeCells } from './habits';
import type { Intent, Mind, Travel } from './mind';

/** What he does together, before he goes home. The dungeons lie beside the way. */
const chapters = [
  ['ferreiro'],
  ['trigal', 'banquinhos'],
  ['guizo'],
  ['cripta'],
  ['coreto'],
  ['ferro', 'serenata'],
  ['lorde'],
  ['capatazes'],
  ['celeiro'],
  ['malaquias'],
] as const;

const smith = 'castorino';
const grocer = 'avela';

/** From this level on he leaves common gear where it is. */
const proud = 5;

/** Blocks from which he goes for what lies on the ground. */
const lootReach = 11;

export function errand(game: RpgGame, mind: Mind): Intent {
  const { hero, heroUnit: unit } = game;
  if (!hero || !unit) return { does: 'wait' };
  const found = nearestLoot(game, mind, hero, unit);
  if (found) {
    mind.doing = 'picks up';
    return use(game, mind, unit, { type: 'pick', loot: found, ...placeOf(found) });
  }
  if (game.dungeon) return clearDungeon(game, mind, unit);
  return shopping(game, mind, hero, unit) ?? goOn(game, mind, hero, unit);
}

function placeOf({ x, z }: Readonly<Spot>): Spot {
  return { x, z };
}

/** Whatever he has set out for he fetches, also where the way there leads round something. */
function nearestLoot({ loot }: RpgGame, mind: Mind, hero: RpgHero, unit: RpgUnit): RpgLoot | undefined {
  if (mind.prize && loot.includes(mind.prize) && !mind.leftLying.has(mind.prize)) return mind.prize;
  const hasRoom = freeCells(hero) > 0;
  let nearest: RpgLoot | undefined;
  let least = lootReach;
  for (const found of loot) {
    const { item, quest } = found;
    const isWorthIt = hasRoom && (item?.rarity !== 0 || item.kind !== 'equip' || hero.level < proud);
    const isWanted = found.gold > 0 || quest || (item?.kind === 'potion' && hero.belt.hp < 8) || isWorthIt;
    const distance = unit.dist(found);
    if (!isWanted || distance >= least || mind.leftLying.has(found)) continue;
    least = distance;
    nearest = found;
  }
  mind.prize = nearest;
  return nearest;
}

// In the village.

function shopping(game: RpgGame, mind: Mind, hero: RpgHero, unit: RpgUnit): Intent | undefined {
  const isHome = game.zoneNow?.safe === true;
  const needsMore = hero.belt.hp <= 1 && hero.gold >= 120;
  const isFull = freeCells(hero) <= 2;
  if (!isHome) {
    if (!(needsMore || isFull) || game.portals.field) return undefined;
    mind.doing = 'goes shopping';
    if (hero.scrolls > 0) return { does: 'read' };
    return freeCells(hero) === 0 ? talk(game, mind, unit, smith) : undefined;
  }
  const seeSmith = mind.shoppedAt < hero.level || isFull;
  const seeGrocer = hero.belt.hp < 5 && hero.gold >= 80;
  if (!seeSmith && !seeGrocer) return undefined;
  mind.doing = 'goes shopping';
  return talk(game, mind, unit, seeSmith ? smith : grocer);
}

function talk(game: RpgGame, mind: Mind, unit: RpgUnit, id: string): Intent {
  const npc = game.npcs.find(one => one.npc === id);
  return npc ? use(game, mind, unit, { type: 'talk', unit: npc, ...placeOf(npc) }) : { does: 'wait' };
}

// Quests.

function goOn(game: RpgGame, mind: Mind, hero: RpgHero, unit: RpgUnit): Intent {
  const { design, portals } = game;
  const isHome = game.zoneNow?.safe === true;
  const questOf = (id: string): Quest | undefined => design.quests.find(quest => quest.id === id);
  const chapter = chapters.find(ids => ids.some(id => hero.quests[id]?.s !== 'done'));
  if (!chapter) return { does: 'wait' };
  const quests = chapter.flatMap(id => questOf(id) ?? []).filter(({ id }) => hero.quests[id]?.s !== 'done');
  const fresh = quests.find(({ dungeon, id }) => !dungeon && !hero.quests[id]);
  const open = quests.filter(({ dungeon, id }) => !dungeon && hero.quests[id]?.s === 'active');
  const [ready] = quests.filter(({ id }) => hero.quests[id]?.s === 'ready');
  const dungeon = quests.find(quest => quest.dungeon)?.dungeon;
  mind.doing = `goes on with ${(fresh ?? open[0] ?? ready ?? quests[0])?.id}`;
  if (fresh) return talk(game, mind, unit, fresh.giver);
  if (isHome && portals.town && !ready)
    return use(game, mind, unit, { type: 'portal', which: 'town', ...placeOf(portals.town) });
  const works = open.map(quest => work(game, mind, unit, quest)).filter(place => place !== undefined);
  const [next] = works.sort((one, other) => unit.dist(one) - unit.dist(other));
  if (next) return use(game, mind, unit, next);
  if (ready) return talk(game, mind, unit, ready.turnin ?? ready.giver);
  const door = game.props.find(({ id, kind }) => kind === 'door' && id === dungeon);
  return door ? use(game, mind, unit, { type: 'prop', prop: door, ...placeOf(door) }) : { does: 'wait' };
}

/** Where he gets on with a quest. */
function work(game: RpgGame, mind: Mind, hero: RpgUnit, quest: Quest): RpgOrder | undefined {
  const { nodes, npcs, units, waypoints } = game;
  const { from, n = 1, target, type } = quest.goal;
  const nearestOf = <Thing extends Readonly<Spot>>(things: readonly Thing[]): Thing | undefined =>
    things.toSorted((one, other) => hero.dist(one) - hero.dist(other)).find(thing => leadsTo(game, hero, thing));
  const order = <Thing extends Readonly<Spot>>(things: readonly Thing[], make: (thing: Thing) => RpgOrder) => {
    const nearest = nearestOf(things);
    return nearest && make(nearest);
  };
  switch (type) {
    case 'talk':
      return order(
        npcs.filter(({ npc }) => npc === target),
        unit => ({ type: 'talk', unit, ...placeOf(unit) }),
      );
    case 'reach':
      return order(
        waypoints.filter(({ name }) => name === target),
        place => ({ type: 'move', ...placeOf(place) }),
      );
    case 'bring': {
      const count = game.hero?.inv.reduce((sum, item) => sum + (item?.base === target ? (item.n ?? 1) : 0), 0) ?? 0;
      if (count >= n)
        return order(
          npcs.filter(({ npc }) => npc === quest.giver),
          unit => ({ type: 'talk', unit, ...placeOf(unit) }),
        );
      return order(
        nodes.filter(({ item, ready }) => ready && item === target),
        node => ({ type: 'gather', node, ...placeOf(node) }),
      );
    }
    default: {
      const kinds = from ?? [target];
      // The first region that has them is the one that is meant.
      const home = game.design.zones.find(({ mobs = [] }) => mobs.some(([id]) => kinds.includes(id)));
      const isMeant = ({ boss, dead, faction, mobId, zone }: RpgUnit): boolean =>
        !dead && faction === 1 && kinds.includes(mobId) && (boss || zone === home?.id);
      if (!mind.quarry || !isMeant(mind.quarry)) {
        mind.quarry = nearestOf(units.filter(isMeant));
      }
      return { type: 'move', ...placeOf(mind.quarry ?? patrol(mind, hero, home)) };
    }
  }
}

/** Shares of a region's sides. */
const rounds = [
  [0.5, 0.5],
  [0.2, 0.8],
  [0.8, 0.8],
  [0.8, 0.3],
  [0.3, 0.3],
] as const;

/** Where there is nobody to be found he looks round the region. */
function patrol(mind: Mind, hero: RpgUnit, zone: Zone | undefined): Spot {
  const [x0, z0, x1, z1] = zone?.rect ?? [hero.x, hero.z, hero.x, hero.z];
  const [right = 0, down = 0] = rounds[mind.round % rounds.length] ?? [];
  const place = { x: x0 + (x1 - x0) * right, z: z0 + (z1 - z0) * down };
  if (hero.dist(place) < 4 || mind.way.length === 0) mind.round++;
  return place;
}

function clearDungeon(game: RpgGame, mind: Mind, hero: RpgUnit): Intent {
  const { dungeon, props, units } = game;
  const record = game.hero?.dungeons?.[dungeon?.id ?? ''];
  mind.doing = `clears ${dungeon?.id}`;
  const boss = units.find(unit => unit.boss && !unit.dead);
  if (boss && !record?.done) return use(game, mind, hero, { type: 'move', ...placeOf(boss) });
  const kind = record?.chest ? 'exit' : 'chest';
  const prop = props.find(one => one.kind === kind && !one.isHidden);
  return prop ? use(game, mind, hero, { type: 'prop', prop, ...placeOf(prop) }) : { does: 'wait' };
}

// Ways.

/** He sees so far, and walks there in one go. */
const stride = 7;
const useReach = 3;

/** Near a thing he uses it, else he goes there, perhaps by way of travel points. */
function use(game: RpgGame, mind: Mind, hero: RpgUnit, thing: RpgOrder): Intent {
  const isSeen = hero.dist(thing) < useReach && game.grid.los(hero.x, hero.z, thing.x, thing.z, true);
  if (isSeen && thing.type !== 'move') return { does: 'use', thing };
  const { goal, way } = mind;
  const isLost = !way[0] || !game.grid.los(hero.x, hero.z, way[0].x, way[0].z);
  if (!goal || Math.hypot(goal.x - thing.x, goal.z - thing.z) > 2 || isLost) {
    mind.goal = placeOf(thing);
    mind.travel = travel(game, hero, thing);
    mind.way = wayTo(game, hero, mind.travel?.from ?? thing);
  }
  const { from, to } = mind.travel ?? {};
  if (from && to && hero.dist(from) < useReach) {
    mind.goal = undefined;
    return { does: 'use', thing: { type: 'wp', waypoint: from, ...placeOf(from) }, travelTo: to.name };
  }
  return { does: 'walk', to: ahead(game, mind, hero) ?? thing };
}

function wayTo({ grid }: RpgGame, from: Readonly<Spot>, to: Readonly<Spot>): Spot[] {
  return grid.path(from.x, from.z, to.x, to.z, grid.cells.length) ?? [];
}

/** Whether no hedge or gate keeps him away. */
function leadsTo(game: RpgGame, hero: RpgUnit, { x, z }: Readonly<Spot>): boolean {
  const end = wayTo(game, hero, { x, z }).at(-1);
  return end !== undefined && Math.hypot(end.x - x, end.z - z) < 0.5;
}

/** He is at a turn of his way from here on. Keys take him half a block past it or short of it. */
const arrived = 0.6;

/** The next turn of his way, or a point before it. */
function ahead({ grid }: RpgGame, { way }: Mind, hero: RpgUnit): Spot | undefined {
  while (way[0] && (hero.dist(way[0]) < arrived || (way[1] && grid.los(hero.x, hero.z, way[1].x, way[1].z))))
    way.shift();
  const [next] = way;
  if (!next) return undefined;
  const distance = hero.dist(next);
  const part = Math.min(1, stride / distance);
  return { x: hero.x + (next.x - hero.x) * part, z: hero.z + (next.z - hero.z) * part };
}

/** Blocks that the windows of a travel point are worth. */
const travelCost = 15;

function travel(game: RpgGame, hero: RpgUnit, to: Readonly<Spot>): Travel | undefined {
  const known = game.waypoints.filter(({ name }) => game.hero?.wps.includes(name));
  if (known.length < 2 || hero.dist(to) < 30) return undefined;
  const lengthOf = (from: Readonly<Spot>, goal: Readonly<Spot>): number => {
    let [length, last] = [0, from];
    for (const point of wayTo(game, from, goal)) {
      length += Math.hypot(point.x - last.x, point.z - last.z);
      last = point;
    }
    return length + 3 * Math.hypot(last.x - goal.x, last.z - goal.z);
  };
  const nearest = (measure: (point: Waypoint) => number): readonly [Waypoint, number] | undefined =>
    known.map(point => [point, measure(point)] as const).sort(([, one], [, other]) => one - other)[0];
  const start = nearest(point => lengthOf(hero, point));
  const end = nearest(point => lengthOf(point, to));
  if (!start || !end || start[0] === end[0]) return undefined;
  return start[1] + end[1] + travelCost < lengthOf(hero, to) ? { from: start[0], to: end[0] } : undefined;
}
