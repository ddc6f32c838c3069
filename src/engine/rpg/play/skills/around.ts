// What reaches all around a place at once: frost, a curse, and the hero's shout.
import { hitBy, skillDamage } from '../combat/damage';
import { goldColor, pixel, ringFx, shake, sound } from '../effects';
import type { RpgGame } from '../game';
import { refreshStats } from '../heroState';
import { clampAim, enemiesIn } from '../move';
import { burstRing, type SkillCast } from './cast';

/**
 * The radius grows by 4% of its base with each rank: 4 becomes 4.8 at rank 5. Damage comes from
 * skillDamage, while the slowing is the same at every rank.
 */
export function nova(game: RpgGame, { hero, id, rank, skill }: SkillCast): void {
  const { color = '#9ae0ff', dur = 3, el = 'gelo', slow = 0.5 } = skill;
  const radius = (skill.radius ?? 4) * (1 + 0.04 * rank);
  for (const unit of enemiesIn(game, hero.x, hero.z, radius)) {
    hitBy(game, unit, skillDamage(game, id), el, hero);
    unit.slow = dur;
    unit.slowShare = slow;
  }
  ringFx(game, hero.x, hero.z, color, radius, 0.45, true);
  // At twice the radius a second for 0.45 seconds, the sparks cover about 0.9 of it, close to the
  // ring's edge.
  burstRing(game, 40, hero, { speed: 2 * radius, life: 0.45, size: 3 * pixel, color });
  sound(game, 'rpg_ice', 'toggle');
}

export function curse(game: RpgGame, { aim, rank, skill }: SkillCast): void {
  const { amp = 0.5, dur = 8, radius = 3.5, range = 10, slow = 0.3 } = skill;
  const { x, z } = clampAim(game, aim, range);
  for (const unit of enemiesIn(game, x, z, radius)) {
    // Set, not added, so a second curse starts the time anew and doesn't stack. With the defaults,
    // rank 1 gives 8.4 seconds and 0.5, rank 5 gives 10 and 0.62; the slowing keeps to the plain
    // 8.
    unit.curse.t = dur + 0.4 * rank;
    unit.curse.amp = amp + 0.03 * (rank - 1);
    unit.slow = dur;
    unit.slowShare = slow;
  }
  const color = '#a040ff';
  game.effects.push({ kind: 'disc', x, z, color, radius, life: 0.8, t: 0 });
  ringFx(game, x, z, color, radius, 0.6);
  sound(game, 'rpg_curse', 'untoggle');
}

/** The hero shouts: he strikes harder for a while, and who hears it forgets what he was about. */
export function shout(game: RpgGame, { hero, rank, skill }: SkillCast): void {
  const { buff = { dmg: 0.3, armor: 0.5 }, dur = 10, radius = 4, stun = 1 } = skill;
  game.buff.t = dur + 0.5 * rank;
  // By default 0.3 at rank 1 and 0.45 at rank 6; armor doesn't grow.
  game.buff.dmg = buff.dmg * (1 + 0.1 * (rank - 1));
  game.buff.armor = buff.armor;
  // Has to follow the changes to the buff, which it works from.
  refreshStats(game);
  for (const unit of enemiesIn(game, hero.x, hero.z, radius)) unit.stun = stun;
  ringFx(game, hero.x, hero.z, goldColor, radius, 0.5, true);
  shake(game, 0.2);
  sound(game, 'rpg_shout', 'lever');
}
