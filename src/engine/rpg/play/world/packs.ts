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
  /** Between the middles of two packs, while there is room: each is to be met by itself. */
  readonly packGap: number;
  isFree(x: number, z: number): boolean;
  /** Who has just come meets nobody there who is stronger than his region. */
  isGentle(x: number, z: number): boolean;
}

const championChance = 0.12;
/** Monsters are up to so many levels above their region. */
const levelSpread = 2;

/** How far packs keep away from safe regions, from travel points, from the hero, and from a dungeon's start. */
const safeGap = 4;
const waypointGap = 6;
const heroGap = { usual: 12, unseen: 16, far: 26 } as const;
const startGap = 9;
/** Who meets a boss has enough to do with him. */
const bossGap = 9;

/** So far round safe regions all begins gently. */
const gentleReach = 20;

/** `far` for a region that fills up again: the hero may be on his way back. */
export function zonePacks(game: RpgGame, zone: Zone, count: number, far: boolean): Recruit[] {
  return musterPacks(game, count, zoneGround(game, zone, far ? 'far' : 'usual'));
}

function zoneGround({ design, heroUnit, waypoints }: RpgGame, zone: Zone, gap: keyof typeof heroGap): Ground {
  const [x0, z0, x1, z1] = zone.rect;
  const isNearSafe = (x: number, z: number, edge: number): boolean =>
    design.zones.some(other => other.safe && isInRect(other, x, z, edge));
  return {
    from: { x: x0 + 2, z: z0 + 2 },
    to: { x: x1 - 2, z: z1 - 2 },
    attempts: 200,
    mobs: zone.mobs ?? [],
    level: zone.level,
    size: [3, 5],
    championSize: [2, 3],
    spread: 2,
    packGap: 10,
    isGentle: (x, z) => isNearSafe(x, z, gentleReach),
    isFree: (x, z) =>
      !isNearSafe(x, z, safeGap) &&
      !waypoints.some(point => Math.hypot(point.x - x, point.z - z) < waypointGap) &&
      !design.bosses.some(({ pos }) => Math.hypot(pos[0] - x, pos[1] - z) < bossGap) &&
      !(heroUnit && heroUnit.dist({ x, z }) < heroGap[gap]),
  };
}

/** One more pack of a kind, where the hero gets to it. */
export function wantedPack(game: RpgGame, zone: Zone, id: string, canReach: Ground['isFree']): Recruit[] {
  const ground = zoneGround(game, zone, 'unseen');
  const isFree: Ground['isFree'] = (x, z) => canReach(x, z) && ground.isFree(x, z);
  return musterPacks(game, ground.size[1], { ...ground, mobs: [[id, 1]], isFree });
}

export function dungeonPacks(game: RpgGame, { count, mlevel, mobs }: Dungeon): Recruit[] {
  const { bossSpot, grid, host } = game;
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
    packGap: 8,
    isGentle: () => false,
    isFree: (x, z) =>
      Math.hypot(startX - x, startZ - z) >= startGap &&
      !(bossSpot && Math.hypot(bossSpot.x - x, bossSpot.z - z) < bossGap),
  });
}

/** Fewer come where there is no room for all. */
function musterPacks({ grid, units }: RpgGame, count: number, ground: Ground): Recruit[] {
  const { attempts, from, level, mobs, packGap, spread, to } = ground;
  const recruits: Recruit[] = [];
  const middles: Spot[] = units.filter(({ dead, faction }) => !dead && faction === 1);
  if (mobs.length === 0) return recruits;
  for (let attempt = 0; attempt < attempts && recruits.length < count; attempt++) {
    const [x, z] = [randomInt(from.x, to.x), randomInt(from.z, to.z)];
    const gap = packGap * (1 - attempt / attempts);
    if (!grid.walkable(x, z) || !ground.isFree(x, z)) continue;
    if (middles.some(middle => Math.hypot(middle.x - x, middle.z - z) < gap)) continue;
    middles.push({ x, z });
    const isGentle = ground.isGentle(x, z);
    const champion = !isGentle && Math.random() < championChance;
    const id = weightedPick(mobs);
    const [least, most] = champion ? ground.championSize : ground.size;
    for (let left = randomInt(least, most); left > 0 && recruits.length < count; left--) {
      const spot = { x: x + randomRange(-spread, spread), z: z + randomRange(-spread, spread) };
      if (!grid.walkable(spot.x, spot.z)) continue;
      recruits.push({ ...spot, id, champion, level: level + (isGentle ? 0 : randomInt(0, levelSpread)) });
    }
  }
  return recruits;
}
