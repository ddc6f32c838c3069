// What the hero gains, and what he can do by it.
import { translate } from '../../base/language';
import type { CounterMode } from '../../module';
import { heroStats, skillRank, xpForLevel } from '../data/heroes';
import { goldColor, ground, pixel, puff, ringFx, sound } from './effects';
import { classOf, isTraining, type RpgGame } from './game';

/**
 * Training counts for nothing, so achievements from play go through here rather than straight to
 * the host.
 */
export function achieve(game: RpgGame, id: string, n = 1, mode: CounterMode = 'add'): void {
  if (!isTraining(game)) game.host.achieve(id, n, mode);
}

/** After any change of what the hero wears, has learnt, or has shouted. */
export function refreshStats(game: RpgGame): void {
  const { buff, hero, heroUnit } = game;
  if (!hero) return;
  game.stats = heroStats(hero, buff.t > 0 ? buff : undefined);
  // Health and resource are only ever lowered here. With 50 of 100, a new maximum of 120 leaves
  // 50, and one of 40 leaves 40.
  game.hp = Math.min(game.hp, game.stats.maxHp);
  game.res = Math.min(game.res, game.stats.maxRes);
  if (!heroUnit) return;
  // The unit has its own copies of these two, which would go stale if the stats were changed
  // without this.
  heroUnit.maxHp = game.stats.maxHp;
  heroUnit.armor = game.stats.armor;
}

/** The skill's rank with all that adds to it; 0 for one that isn't learnt. */
export function rank({ hero, stats }: RpgGame, skill: string): number {
  return hero ? skillRank(hero, stats, skill) : 0;
}

export function addGold(game: RpgGame, n: number): void {
  if (!game.hero) return;
  game.hero.gold += n;
  // The whole purse is reported, not the gain.
  achieve(game, 'rpg_gold', game.hero.gold, 'max');
}

export function gainHp(game: RpgGame, n: number): void {
  // Bounded only from above, whereas the resource below is also kept from falling under 0, since
  // some classes lose it with time.
  game.hp = Math.min(game.stats.maxHp, game.hp + n);
}

export function gainRes(game: RpgGame, n: number): void {
  game.res = Math.max(0, Math.min(game.stats.maxRes, game.res + n));
}

/**
 * At the highest level nothing is added any more. Amounts are rounded, so less than a half gives
 * nothing.
 */
export function gainXp(game: RpgGame, amount: number): void {
  const { design, hero } = game;
  const { maxLevel, skillPerLevel, statPerLevel } = design.rules;
  if (!hero || hero.level >= maxLevel) return;
  hero.xp += Math.round(amount);
  const before = hero.level;
  // One gain can lift him several levels, and the rest carries over. If two levels took 100 and
  // 150, then 270 from nothing would lift him by two and leave 20.
  while (hero.level < maxLevel && hero.xp >= xpForLevel(hero.level)) {
    hero.xp -= xpForLevel(hero.level);
    hero.level++;
    hero.statPts += statPerLevel;
    hero.skillPts += skillPerLevel;
  }
  if (hero.level > before) riseTo(game, hero.level);
}

function riseTo(game: RpgGame, level: number): void {
  const { design, heroUnit, host, ui } = game;
  const { rules, skills } = design;
  // Comes first, because filling up health and resource needs the new level's maximum.
  refreshStats(game);
  // What he shot or set on fire may win for him when he has fallen.
  if (game.phase !== 'dead') game.hp = game.stats.maxHp;
  const { resource, skills: own } = classOf(game);
  // Only a resource that comes back by itself is filled; one that drains stays as it is.
  if (resource.regen > 0) game.res = game.stats.maxRes;
  sound(game, 'rpg_levelup', 'checkpoint', { vol: 0.9 });
  host.duck('loot');
  const points = { a: rules.statPerLevel, b: rules.skillPerLevel };
  ui.banner(translate('Nível {n}!', { n: level }), translate('+{a} pontos de atributo · +{b} de habilidade', points));
  if (heroUnit) {
    ringFx(game, heroUnit.x, heroUnit.z, goldColor, 2.5, 0.8, true);
    const dust = { up: 2.5, spread: 1.5, life: 1.2, size: 3 * pixel, color: '#ffe27a', gravity: -1 };
    puff(game, 40, [heroUnit.x, ground + 0.8, heroUnit.z], dust);
  }
  achieve(game, 'rpg_level', level, 'max');
  // Looks among his own class's skills for the first that opens at exactly this level.
  const freed = own.find(id => skills[id]?.unlock === level);
  if (freed) {
    const s = translate(skills[freed]?.name ?? freed);
    host.toast(translate('Nova habilidade disponível: {s}', { s }), goldColor);
  }
  // Comes last, when level, points, health and resource all have their new values.
  ui.refresh();
}

/** Makes him whole, as a doctor does. */
export function healAll(game: RpgGame): void {
  // The maximum has to be current before he is filled up to it.
  refreshStats(game);
  game.hp = game.stats.maxHp;
  if (classOf(game).resource.regen > 0) game.res = game.stats.maxRes;
  sound(game, 'rpg_potion', 'heart', { pitch: 1.2 });
  const { heroUnit } = game;
  if (heroUnit) ringFx(game, heroUnit.x, heroUnit.z, '#7aff9a', 1.5, 0.6, true);
}
