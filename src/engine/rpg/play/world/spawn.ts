// Monsters and friends come into the world.
import { type Damage, type Dungeon, entryOf, type Zone } from '../../data/design';
import { difficultyOf, isTraining, type RpgGame } from '../game';
import { place } from '../move';
import { type Faction, RpgUnit } from '../unit';
import { dungeonDone, zoneAt } from '../zones';
import { dungeonPacks, type Recruit, zonePacks } from './packs';

/**
 * Without `faction` the monster's own `ai` decides its side. `boss` can only add to the
 * definition: false doesn't make a born boss a common monster.
 */
export interface SpawnOptions {
  readonly faction?: Faction;
  readonly champion?: boolean;
  readonly boss?: boolean;
  /** Seconds until it goes again. */
  readonly life?: number;
  readonly zone?: string;
}

/** What each level above the first adds. */
const growth = { hp: 0.3, dmg: 0.16 } as const;
/**
 * Counted from the hero's full level, not from the levels above the first: at level 4 a friend has
 * twice the life and 1.8 times the damage of his definition.
 */
const friendGrowth = { hp: 0.25, dmg: 0.2 } as const;
/**
 * Times the final level, with the difficulty's levels in it.
 */
const armorPerLevel = 3;
const championTimes = { h: 1.12, hp: 3, dmg: 1.5, speed: 1.15 } as const;
const usual = { h: 1, hp: 1, dmg: 1, speed: 1 } as const;
const ringColors = { champion: '#5a8cff', boss: '#ffb040', friend: '#5fd07a' } as const;
/** The difficulty is none for the hero's own side. */
const noDifficulty = { lvl: 0, hp: 1, dmg: 1 } as const;
const bossLevels = 2;

/**
 * Builds the unit from its definition, puts it on the ground and adds it to `game.units`. `level`
 * comes without the difficulty, which is added here; a caller who added it too would count it
 * twice. An unknown id throws before anything has changed.
 */
export function spawnMob(
  game: RpgGame,
  id: string,
  x: number,
  z: number,
  level: number,
  { faction, champion = false, boss = false, life = 0, zone = '' }: SpawnOptions = {},
): RpgUnit {
  const def = entryOf(game.design.monsters, id);
  if (!def) throw new RangeError(`there is no monster ${id}`);
  const side = faction ?? (def.ai === 'ally' ? 0 : 1);
  const difficulty = side === 1 ? difficultyOf(game) : noDifficulty;
  const times = champion ? championTimes : usual;
  const unit = new RpgUnit(side === 0 ? 'ally' : 'mob', side, { mobId: id, def, sheet: def.sheet, h: def.h * times.h });
  // Set first, since life, damage and armor are all reckoned from it. At level 1 the growth
  // factors are 1.
  unit.lvl = level + difficulty.lvl;
  unit.maxHp = Math.round(def.hp * (1 + growth.hp * (unit.lvl - 1)) * difficulty.hp * times.hp);
  unit.hp = unit.maxHp;
  unit.dmg = grown(def.dmg, (1 + growth.dmg * (unit.lvl - 1)) * difficulty.dmg * times.dmg);
  unit.speed = def.speed * times.speed;
  unit.range = def.range;
  unit.attackTime = def.cd;
  unit.armor = armorPerLevel * unit.lvl;
  unit.name = def.name;
  unit.champion = champion;
  unit.boss = boss || def.boss === true;
  unit.life = life;
  unit.zone = zone;
  // Reads side, boss and champion, so it comes after them.
  unit.actor.ring = ringColor(unit);
  place(game, unit, x, z);
  // Taken from the unit, not from x and z: `place` may have moved it to where it fits.
  Object.assign(unit.spawn, { x: unit.x, z: unit.z });
  game.units.push(unit);
  return unit;
}

function grown([least, most]: Damage, times: number): Damage {
  return [least * times, most * times];
}

/**
 * The first that holds wins: a friend is never shown as a boss or champion, nor a boss as a
 * champion.
 */
function ringColor({ boss, champion, faction }: RpgUnit): string | undefined {
  if (faction === 0) return ringColors.friend;
  if (boss) return ringColors.boss;
  return champion ? ringColors.champion : undefined;
}

/** The friend of this kind, who comes if he isn't there. */
export function spawnAlly(game: RpgGame, id: string): void {
  // A fallen friend doesn't count, so another can come in his place.
  const { hero, heroUnit, units } = game;
  if (!hero || !heroUnit || units.some(({ dead, mobId }) => !dead && mobId === id)) return;
  // spawnMob grows him as it would a monster; the lines below replace his life and damage with the
  // friend's own growth, reckoned from the definition.
  const unit = spawnMob(game, id, heroUnit.x + 1, heroUnit.z + 1, hero.level, { faction: 0 });
  const { dmg, hp } = unit.def ?? unit;
  unit.maxHp = Math.round(hp * (1 + friendGrowth.hp * hero.level));
  unit.hp = unit.maxHp;
  unit.dmg = grown(dmg, 1 + friendGrowth.dmg * hero.level);
  // If he has a bell, it rings at his first step.
  unit.special = 0;
}

/** Peoples the level. */
export function spawnAll(game: RpgGame): void {
  // Called after the level's objects are set up and the hero is there. In training neither packs
  // nor the design's bosses come, only the fixed ones.
  const { design, dungeon, respawn } = game;
  if (dungeon) fillDungeon(game, dungeon);
  else if (!isTraining(game)) {
    for (const zone of design.zones) fillZone(game, zone, zone.count ?? 0);
    // The level is taken as the design gives it, without the extra levels of a dungeon's boss. His
    // zone stays empty, so he doesn't pass for one of a region's pack.
    for (const { level, mob, pos } of design.bosses) spawnMob(game, mob, ...pos, level, { boss: true });
  }
  spawnFixed(game);
  for (const zone of Object.keys(respawn)) respawn[zone] = 0;
}

/** Those whom the level itself places. */
export function spawnFixed(game: RpgGame): void {
  const { design, dungeon, fixedMobs, hero } = game;
  for (const { id, x, z } of fixedMobs) {
    if (!entryOf(design.monsters, id)) continue;
    // In training the hero's level; else the dungeon's, else that of the region he stands in, and
    // 1 where none of these is known.
    const level = isTraining(game) ? hero?.level : (dungeon?.mlevel ?? zoneAt(game, x, z)?.level);
    spawnMob(game, id, x, z, level ?? 1, { zone: 'fixed' });
  }
}

/**
 * `count` is the most that come, not a promise: fewer do where there is no room. With `far` they
 * keep 26 away from the hero instead of 12.
 */
export function fillZone(game: RpgGame, zone: Zone, count: number, far = false): void {
  spawnPacks(game, zonePacks(game, zone, count, far), zone.id);
}

function fillDungeon(game: RpgGame, dungeon: Dungeon): void {
  const { bossSpot, hero, props } = game;
  const zone = 'dungeon';
  spawnPacks(game, dungeonPacks(game, dungeon), zone);
  // Once the dungeon is done he stays away, while the packs come again.
  if (bossSpot && !dungeonDone(game, dungeon.id)) {
    spawnMob(game, bossSpot.id, bossSpot.x, bossSpot.z, dungeon.mlevel + bossLevels, { boss: true, zone });
  }
  for (const prop of props) {
    if (prop.kind !== 'chest') continue;
    // Only an emptied chest is hidden; a missing hero or record leaves it in sight. The flag and
    // the picture are set together, so they agree.
    prop.isHidden = hero?.dungeons?.[dungeon.id]?.chest === true;
    prop.entity.obj.visible = !prop.isHidden;
  }
}

/**
 * All get the same zone, by which they can be told from others later.
 */
export function spawnPacks(game: RpgGame, recruits: readonly Recruit[], zone: string): void {
  for (const { champion, id, level, x, z } of recruits) spawnMob(game, id, x, z, level, { champion, zone });
}
