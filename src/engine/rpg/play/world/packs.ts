// Where monsters come into the world, and in which company: in packs, and never in sight of the hero.
import { randomInt, randomRange, weightedPick } from '../../../base/chance';
import type { Dungeon, Weighted, Zone } from '../../data/design';
import type { RpgGame } from '../game';
import type { Spot } from '../unit';
import { isInRect } from '../zones';

/** One who is to come. */
export interface Recruit extends Readonly<Spot> {
  readonly id: string;
  readonly level: number;
  readonly champion: boolean;
}

interface Ground {
  /** Its edges are whole numbers, and count. */
  readonly from: Readonly<Spot>;
  readonly to: Readonly<Spot>;
  readonly attempts: number;
  readonly mobs: Weighted;
  readonly level: number;
  /** How many stand together. */
  readonly size: readonly [least: number, most: number];
  readonly championSize: readonly [least: number, most: number];
  /** How far from the pack's middle. */
  readonly spread: number;
  isFree(x: number, z: number): boolean;
}

const championChance = 0.12;
/** Monsters are up to so many levels above their region. */
const levelSpread = 2;

/** How far packs keep away from safe regions, from travel points, from the hero, and from a dungeon's start. */
const safeGap = 4;
const waypointGap = 6;
const heroGap = { usual: 12, far: 26 } as const;
const startGap = 9;

/** `far` for a region that fills up again: the hero may be on his way back. */
export function zonePacks(game: RpgGame, zone: Zone, count: number, far: boolean): Recruit[] {
  const { design, heroUnit, waypoints } = game;
  const [x0, z0, x1, z1] = zone.rect;
  const gap = far ? heroGap.far : heroGap.usual;
  return musterPacks(game, count, {
    from: { x: x0 + 2, z: z0 + 2 },
    to: { x: x1 - 2, z: z1 - 2 },
    attempts: 200,
    mobs: zone.mobs ?? [],
    level: zone.level,
    size: [3, 5],
    championSize: [2, 3],
    spread: 2,
    isFree: (x, z) =>
      !design.zones.some(other => other.safe && isInRect(other, x, z, safeGap)) &&
      !waypoints.some(point => Math.hypot(point.x - x, point.z - z) < waypointGap) &&
      !(heroUnit && heroUnit.dist({ x, z }) < gap),
  });
}

export function dungeonPacks(game: RpgGame, { count, mlevel, mobs }: Dungeon): Recruit[] {
  const { grid, host } = game;
  const [startX, , startZ] = host.def.start.pos;
  return musterPacks(game, count, {
    from: { x: grid.x0 + 1, z: grid.z0 + 1 },
    to: { x: grid.x0 + grid.W - 2, z: grid.z0 + grid.H - 2 },
    attempts: 400,
    mobs,
    level: mlevel,
    size: [2, 4],
    championSize: [2, 2],
    spread: 1.5,
    isFree: (x, z) => Math.hypot(startX - x, startZ - z) >= startGap,
  });
}

/** Fewer come where there is no room for all. */
function musterPacks({ grid }: RpgGame, count: number, ground: Ground): Recruit[] {
  const { from, level, mobs, spread, to } = ground;
  const recruits: Recruit[] = [];
  if (mobs.length === 0) return recruits;
  for (let attempt = 0; attempt < ground.attempts && recruits.length < count; attempt++) {
    const [x, z] = [randomInt(from.x, to.x), randomInt(from.z, to.z)];
    if (!grid.walkable(x, z) || !ground.isFree(x, z)) continue;
    const champion = Math.random() < championChance;
    const id = weightedPick(mobs);
    const [least, most] = champion ? ground.championSize : ground.size;
    for (let left = randomInt(least, most); left > 0 && recruits.length < count; left--) {
      const spot = { x: x + randomRange(-spread, spread), z: z + randomRange(-spread, spread) };
      if (!grid.walkable(spot.x, spot.z)) continue;
      recruits.push({ ...spot, id, champion, level: level + randomInt(0, levelSpread) });
    }
  }
  return recruits;
}
