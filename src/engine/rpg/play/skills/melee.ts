// A blow at all who stand before the hero.
import { hitBy, skillDamage } from '../combat/damage';
import { shake, sound, swingFx } from '../effects';
import { classOf, type RpgGame } from '../game';
import { gainRes } from '../heroState';
import { enemiesIn, step } from '../move';
import type { RpgUnit, Spot } from '../unit';
import { after } from '../waits';
import type { SkillCast } from './cast';

/** Seconds from the press to the strike: long enough to be seen, too short to be waited for. */
const raiseTime = 0.12;

/** Whoever is so near is struck wherever he stands. */
const tooNear = 0.7;

export function melee(game: RpgGame, cast: SkillCast): void {
  cast.hero.windup = raiseTime;
  after(game, raiseTime, () => {
    if (!cast.hero.dead) strike(game, cast);
  });
}

function strike(game: RpgGame, { dir, hero, id, skill }: SkillCast): void {
  const { arc = 90, el = 'fisico', gain = 0, range = 1.5 } = skill;
  const widest = (arc * Math.PI) / 360 + 0.25;
  const struck = enemiesIn(game, hero.x, hero.z, range + 0.4).filter(unit => isBefore(hero, dir, unit, widest));
  for (const unit of struck) {
    hitBy(game, unit, skillDamage(game, id), el, hero);
    if (!unit.boss && !unit.def?.dummy) step(game, unit, (unit.x - hero.x) / 4, (unit.z - hero.z) / 4);
  }
  swingFx(game, hero, dir.x, dir.z, range);
  const [name, fallback] = struck.length > 0 ? ['rpg_hit', 'hurt'] : ['rpg_swing', 'dash'];
  sound(game, name, fallback, { pitch: [0.9, 1.1] });
  if (struck.length === 0) return;
  shake(game, 0.06);
  if (gain > 0) gainRes(game, gain * struck.length + (classOf(game).resource.perHit ?? 0));
}

function isBefore(hero: RpgUnit, dir: Readonly<Spot>, unit: RpgUnit, widest: number): boolean {
  const distance = hero.dist(unit);
  if (distance < tooNear) return true;
  const cosine = ((unit.x - hero.x) * dir.x + (unit.z - hero.z) * dir.z) / distance;
  return Math.acos(Math.min(1, cosine)) <= widest;
}
