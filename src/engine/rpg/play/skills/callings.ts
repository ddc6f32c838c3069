// Who comes to fight for the hero: monsters that are called, and those that rise again.
import { MathUtils } from 'three';
import { translate } from '../../../base/language';
import { entryOf, type Monster } from '../../data/design';
import { kill } from '../combat/damage';
import { ground, pixel, puff, ringFx, sound } from '../effects';
import type { RpgGame } from '../game';
import { clampAim } from '../move';
import type { RpgUnit, Spot } from '../unit';
import { spawnMob } from '../world/spawn';
import type { SkillCast } from './cast';

/** Later it fades, and nobody gets up any more. */
const freshTime = 12.5;

/** Tells whether there was somebody. */
export function raise(game: RpgGame, { aim, rank, skill }: SkillCast): boolean {
  const { radius = 4, range = 9 } = skill;
  const fallen = nearestFallen(game, clampAim(game, aim, range), radius);
  if (!fallen?.def) {
    game.host.toast(translate('Nenhum corpo por perto para erguer'), '#c0a0ff');
    sound(game, 'rpg_deny', 'deny', { vol: 0.5 });
    // Nothing has been changed up to here, so the caller can treat the cast as not done.
    return false;
  }
  const { def, mobId, name, x, z } = fallen;
  // Two at rank 1, three at rank 2, four at rank 4.
  const most = 2 + Math.floor(rank / 2);
  const others = game.units.filter(unit => unit.raised && !unit.dead);
  // Makes room for one more: with 3 standing and 3 allowed, the first in the list dies. Below the
  // limit the slice is empty.
  for (const unit of others.slice(0, Math.max(0, others.length - most + 1))) kill(game, unit);
  // The body is used up, so it can't be raised a second time.
  game.units.splice(game.units.indexOf(fallen), 1);
  const level = game.hero?.level ?? 1;
  // At rank 5 with 60 ene this is 1.2 * 1.5 = 1.8; at level 10 life then becomes 3.5 * 1.8 = 6.3
  // times the monster's own.
  const power = (0.6 + 0.12 * rank) * (1 + game.stats.ene / 120);
  const unit = spawnMob(game, mobId, x, z, level, { faction: 0 });
  strengthen(unit, def, (1 + 0.25 * level) * power, (1 + 0.2 * level) * power);
  // The flag is what the next call counts its followers by.
  Object.assign(unit, { raised: true, baseTint: '#9aff8a', name });
  unit.actor.play('idle');
  ringFx(game, x, z, '#7aff6a', 1.2, 0.6, true);
  smoke(game, unit, 26, '#7aff6a');
  sound(game, 'rpg_summon', 'portal', { pitch: 0.8 });
  return true;
}

/**
 * Bosses, dummies and the hero's own side stay down. The search begins with the radius as the
 * least distance, so a body exactly on the edge is out of reach, and of two equally near the first
 * is kept.
 */
function nearestFallen({ units }: RpgGame, { x, z }: Spot, radius: number): RpgUnit | undefined {
  let found: RpgUnit | undefined;
  let least = radius;
  for (const unit of units) {
    const { boss, dead, deadTime, def, faction } = unit;
    if (!dead || faction !== 1 || boss || !def || def.dummy || deadTime > freshTime) continue;
    const distance = unit.dist({ x, z });
    if (distance >= least) continue;
    least = distance;
    found = unit;
  }
  return found;
}

export function summon(game: RpgGame, { hero, rank, skill }: SkillCast): void {
  const { count = 2, dur = 40, mob = '' } = skill;
  const def = entryOf(game.design.monsters, mob);
  if (!def) return;
  // Those of the last call, but not one who is a friend or has risen.
  const others = game.units.filter(unit => unit.mobId === mob && unit.faction === 0 && unit.life > 0 && !unit.dead);
  for (const unit of others.slice(0, -1)) kill(game, unit);
  const level = game.hero?.level ?? 1;
  const power = 1 + 0.25 * (rank - 1) + game.stats.ene / 100;
  // One more for every three ranks above the first: with a count of 2, rank 4 calls three.
  for (let left = count + Math.floor((rank - 1) / 3); left > 0; left--) {
    // Up to 1.5 to either side of the hero on both axes.
    const [x, z] = [hero.x + MathUtils.randFloatSpread(3), hero.z + MathUtils.randFloatSpread(3)];
    const unit = spawnMob(game, mob, x, z, level, { faction: 0, life: dur + 2 * rank });
    strengthen(unit, def, (1 + 0.2 * level) * power, (1 + 0.18 * level) * power);
    smoke(game, unit, 16, '#a05aff');
  }
  sound(game, 'rpg_summon', 'portal');
}

/**
 * Starts from the design's values, replacing what spawnMob gave, and fills the health up. The
 * damage is a new pair, so the design's own stays as it is for the next monster.
 */
function strengthen(unit: RpgUnit, { dmg, hp }: Monster, life: number, strength: number): void {
  unit.maxHp = unit.hp = Math.round(hp * life);
  unit.dmg = [dmg[0] * strength, dmg[1] * strength];
}

/**
 * Gravity below zero lets it drift upwards.
 */
function smoke(game: RpgGame, { x, z }: RpgUnit, n: number, color: string): void {
  puff(game, n, [x, ground + 0.3, z], { up: 1.6, spread: 1.2, life: 0.8, size: 3 * pixel, color, gravity: -1 });
}
