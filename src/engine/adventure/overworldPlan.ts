// Where the islands of the level map lie, what of its ground belongs to them, and the ways between them.
import { Vector3 } from 'three';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef, EntityDef, LevelDef } from '../level/definition';
import { nearestEntity } from '../level/views';

/** A level as the map shows it. */
export interface OverworldLevel {
  readonly def: LevelDef;
  /** Place in the campaign. */
  readonly index: number;
  readonly locked: boolean;
  readonly done: boolean;
  readonly percent: number;
  /** Stars taken, of all the level has. */
  readonly stars: number;
  readonly starsTotal: number;
  /** Seconds. */
  readonly bestTime?: number;
}

/** The top middle of a level's island. */
export interface IslandPlace {
  readonly center: Vector3;
  /** The map level has no ground for it. */
  readonly generated: boolean;
}

/** Islands without a place of their own follow each other in a zigzag. */
const zigzag = { before: -9, step: 9, y: 0.5, odd: -4, even: 3 };

/** How far inside its islands a bridge begins and ends, how long a plank is, and how deep it hangs. */
const bridgeInset = 1.2;
const plankLength = 0.5;
const bridgeLow = 0.05;
const bridgeSag = 0.5;

/** From a plank's middle to that of whoever stands on it. */
const overPlank = 0.51;

const isNode = ({ type }: EntityDef): boolean => type === 'node';

/** One place for each level, from the node stone that bears its number (from 1) where there is one. */
export function placeIslands(count: number, map: LevelDef): IslandPlace[] {
  const places: IslandPlace[] = [];
  let x = zigzag.before;
  for (let i = 0; i < count; i++) {
    const node = map.entities.find(entity => isNode(entity) && entity.level === i + 1);
    const center = node
      ? new Vector3(node.pos[0], node.pos[1] - 0.5, node.pos[2])
      : new Vector3(x + zigzag.step, zigzag.y, i % 2 === 1 ? zigzag.odd : zigzag.even);
    places.push({ center, generated: !node });
    x = center.x;
  }
  return places;
}

/** The map level without the ground and the things around the stones of levels that the campaign doesn't have. */
export function fitMapLevel(map: LevelDef, count: number): LevelDef {
  const nodes = map.entities.filter(isNode);
  const extra = nodes.filter(({ level }) => typeof level === 'number' && level > count);
  return extra.length > 0 ? trimMapLevel(map, nodes, extra) : map;
}

export function trimMapLevel(map: LevelDef, nodes: readonly EntityDef[], extra: readonly EntityDef[]): LevelDef {
  const stays = (x: number, y: number, z: number): boolean => {
    const nearest = nearestEntity(nodes, x, y, z);
    return !nearest || !extra.includes(nearest);
  };
  const blocks: BlockDef[] = [];
  for (const { color, group, hidden, type, x, y, z } of new BlockWorld(map).blocks) {
    if (stays(x, y, z)) blocks.push({ type, at: [x, y, z], color, group, hidden });
  }
  return { ...map, blocks, entities: map.entities.filter(entity => isNode(entity) || stays(...entity.pos)) };
}

/** The planks' middles from one island to the next. */
export function bridgePoints(a: Vector3, b: Vector3): Vector3[] {
  const dir = new Vector3(b.x - a.x, 0, b.z - a.z).normalize();
  const from = a.clone().addScaledVector(dir, bridgeInset);
  const to = b.clone().addScaledVector(dir, -bridgeInset);
  const last = Math.max(1, Math.ceil(from.distanceTo(to) / plankLength));
  return Array.from({ length: last + 1 }, (_, k) => {
    const point = from.clone().lerp(to, k / last);
    point.y -= bridgeLow + bridgeSag * Math.sin((Math.PI * k) / last);
    return point;
  });
}

/** The way from one island to another over all bridges between them; it ends at each island's `top`. */
export function wayBetween(centers: readonly Vector3[], tops: readonly Vector3[], from: number, to: number): Vector3[] {
  const step = Math.sign(to - from);
  const way: Vector3[] = [];
  for (let at = from; at !== to; at += step) {
    const [a, b] = [centers[Math.min(at, at + step)], centers[Math.max(at, at + step)]];
    const top = tops[at + step];
    if (!a || !b || !top) break;
    const planks = bridgePoints(a, b);
    if (step < 0) planks.reverse();
    for (const plank of planks) plank.y += overPlank;
    way.push(...planks, top);
  }
  return way;
}
