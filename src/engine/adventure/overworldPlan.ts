// Where the islands of the level map lie, what of its ground belongs to them, and the ways between them.
import { Vector3 } from 'three';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef, EntityDef, LevelDef, Vec3 } from '../level/definition';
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

/** Where a level's island lies. */
export interface IslandPlace {
  /** The middle of its top. */
  readonly center: Vector3;
  /** The map level has no ground for it. */
  readonly generated: boolean;
  /** How far from the middle its bridges begin. */
  readonly shore: number;
}

/** Islands without a place of their own follow each other in a zigzag. */
const zigzag = { before: -9, step: 9, y: 0.5, odd: -4, even: 3 };

/** A map level's own islands may be small; a generated one has grass up to here. */
const stoneShore = 1.2;
const generatedShore = 3;

/** How long a bridge's plank is, how far it lies below the grass, and how deep the bridge hangs in its middle. */
const plankLength = 0.5;
const plankLow = 0.05;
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
    places.push({ center, generated: !node, shore: node ? stoneShore : generatedShore });
    x = center.x;
  }
  return places;
}

/**
 * The map level as the campaign needs it: without what lies around the stones of levels that there are not, and with
 * room for the islands that are generated.
 */
export function fitMapLevel(map: LevelDef, places: readonly IslandPlace[]): LevelDef {
  const nodes = map.entities.filter(isNode);
  const extra = [
    ...nodes.filter(({ level }) => typeof level === 'number' && level > places.length),
    ...places.filter(({ generated }) => generated).map(({ center }) => ({ pos: toVec3(center) })),
  ];
  return extra.length > 0 ? trimMapLevel(map, [...nodes, ...extra], extra) : map;
}

/** The level without the blocks and the things whose nearest stop is one of the extra ones. */
function trimMapLevel(map: LevelDef, stops: readonly Stop[], extra: readonly Stop[]): LevelDef {
  const stays = (x: number, y: number, z: number): boolean => {
    const nearest = nearestEntity(stops, x, y, z);
    return !nearest || !extra.includes(nearest);
  };
  const blocks: BlockDef[] = [];
  for (const { color, group, hidden, type, x, y, z } of new BlockWorld(map).blocks) {
    if (stays(x, y, z)) blocks.push({ type, at: [x, y, z], color, group, hidden });
  }
  return { ...map, blocks, entities: map.entities.filter(entity => isNode(entity) || stays(...entity.pos)) };
}

interface Stop {
  readonly pos: Vec3;
}

/** The middles of the planks from one island's shore to the other's. */
export function bridgePoints(a: IslandPlace, b: IslandPlace): Vector3[] {
  const dir = new Vector3(b.center.x - a.center.x, 0, b.center.z - a.center.z).normalize();
  const from = a.center.clone().addScaledVector(dir, a.shore);
  const to = b.center.clone().addScaledVector(dir, -b.shore);
  const last = Math.max(1, Math.ceil(from.distanceTo(to) / plankLength));
  return Array.from({ length: last + 1 }, (_, k) => {
    const point = from.clone().lerp(to, k / last);
    point.y -= plankLow + bridgeSag * Math.sin((Math.PI * k) / last);
    return point;
  });
}

/** The way from one island to another over all bridges between them, through each island's `top`. */
export function wayBetween(
  places: readonly IslandPlace[],
  tops: readonly Vector3[],
  from: number,
  to: number,
): Vector3[] {
  const step = Math.sign(to - from);
  const way: Vector3[] = [];
  for (let at = from; at !== to; at += step) {
    const [a, b] = [places[Math.min(at, at + step)], places[Math.max(at, at + step)]];
    const top = tops[at + step];
    if (!a || !b || !top) break;
    const planks = bridgePoints(a, b);
    if (step < 0) planks.reverse();
    for (const plank of planks) plank.y += overPlank;
    way.push(...planks, top);
  }
  return way;
}

export function toVec3({ x, y, z }: Vector3): Vec3 {
  return [x, y, z];
}
