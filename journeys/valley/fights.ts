// How the player fights: whom he strikes, with what, and when he gets out of the way.
import type { RpgGame } from '../../src/engine/rpg/play/game';
import type { RpgUnit, Spot } from '../../src/engine/rpg/play/unit';
import type { Intent, Mind } from './mind';

/** Blocks in which he sees a foe, and in which one who is after him still matters. */
const sight = 8.5;
const chased = 12;

/** He drinks below this share of his life. */
const inDanger = 0.55;

/** Seconds for which he leaves one alone whom he can't get at. */
const leftAlone = 8;

export function fight(game: RpgGame, mind: Mind): Intent | undefined {
  const { hero, heroUnit: unit } = game;
  if (!hero || !unit) return undefined;
  const foes = foesOf(game, mind, unit);
  if (foes.length === 0) {
    mind.foe = undefined;
    return undefined;
  }
  mind.doing = 'fights';
  return save(game, mind, unit) ?? attack(game, mind, unit, foes);
}

function foesOf(game: RpgGame, { givenUp }: Mind, hero: RpgUnit): RpgUnit[] {
  const { grid, time, units } = game;
  const isMeant = (unit: RpgUnit): boolean => {
    if (unit.dead || unit.faction !== 1 || unit.returning || (givenUp.get(unit) ?? 0) > time) return false;
    const distance = hero.dist(unit);
    // Thieves who run are let go.
    if (unit.fleeTime > 0 && distance > 3) return false;
    if (distance > (unit.target ? chased : sight)) return false;
    return distance < 2 || grid.los(hero.x, hero.z, unit.x, unit.z, true);
  };
  return units.filter(isMeant).sort((one, other) => hero.dist(one) - hero.dist(other));
}

export function giveUp({ time }: RpgGame, { foe, givenUp }: Mind): void {
  if (foe) givenUp.set(foe, time + leftAlone);
}

/** What he does for his life before he strikes. */
function save(game: RpgGame, mind: Mind, hero: RpgUnit): Intent | undefined {
  const { cooldowns, hp, potionHeal, stats, time, units } = game;
  for (const boss of units) {
    if (!boss.boss || boss.dead || boss.windup <= 0.1 || hero.dist(boss) > 9) continue;
    // He thinks once about each blow that he sees coming.
    if (time - (mind.warned.get(boss) ?? -1) < 0.7) continue;
    mind.warned.set(boss, time);
    if (Math.random() >= mind.skill || (cooldowns._dodge ?? 0) > 0) continue;
    const [dx, dz] = [hero.x - boss.x, hero.z - boss.z];
    mind.side = Math.random() < 0.5 ? 1 : -1;
    return { does: 'dodge', way: { x: -dz * mind.side + 0.3 * dx, z: dx * mind.side + 0.3 * dz } };
  }
  const isWeak = hp < inDanger * stats.maxHp;
  if (isWeak && potionHeal.t <= 0 && (game.hero?.belt.hp ?? 0) > 0) return { does: 'drink', potion: 'hp' };
  return undefined;
}

function attack(game: RpgGame, mind: Mind, hero: RpgUnit, foes: readonly RpgUnit[]): Intent | undefined {
  const [nearest] = foes;
  const isFar = (game.design.classes[game.hero?.cls ?? '']?.range ?? 0) > 3;
  // Small ones first, when they are at hand.
  const boss = foes.find(foe => foe.boss);
  const small = foes.find(foe => !foe.boss && (!boss || hero.dist(foe) < (isFar ? 4 : 6))) ?? boss ?? nearest;
  const { foe } = mind;
  if (!foe || foe.dead || !foes.includes(foe) || (small && hero.dist(foe) > hero.dist(small) + 2)) mind.foe = small;
  if (!mind.foe) return undefined;
  return isFar ? shoot(game, mind, hero, mind.foe, foes) : strike(game, mind.foe, hero, foes);
}

function isReady({ cooldowns, design, hero, res, whirl }: RpgGame, skill: string): boolean {
  const { cost = 0 } = design.skills[skill] ?? {};
  return (hero?.ranks[skill] ?? 0) > 0 && (cooldowns[skill] ?? 0) <= 0 && res >= cost && whirl.t <= 0;
}

function countWithin(foes: readonly RpgUnit[], spot: Readonly<Spot>, radius: number): number {
  return foes.filter(foe => foe.dist(spot) < radius).length;
}

function strike(game: RpgGame, foe: RpgUnit, hero: RpgUnit, foes: readonly RpgUnit[]): Intent {
  const distance = hero.dist(foe);
  const isHard = foe.boss || foe.champion;
  const cast = (skill: string): Intent => ({ does: 'cast', skill, at: { x: foe.x, z: foe.z, unit: foe } });
  if (game.whirl.t > 0) return { does: 'walk', to: foe };
  if (isReady(game, 'grito') && (countWithin(foes, hero, 4) >= 3 || (isHard && distance < 4))) return cast('grito');
  if (isReady(game, 'redemoinho') && (countWithin(foes, hero, 2.2) >= 2 || (isHard && distance < 2)))
    return cast('redemoinho');
  if (isReady(game, 'martelo') && (countWithin(foes, hero, 3) >= 2 || (isHard && distance < 3))) return cast('martelo');
  if (isReady(game, 'investida') && distance > 2.5 && distance < 6 && game.res >= 30) return cast('investida');
  return { does: 'strike', unit: foe };
}

function shoot(game: RpgGame, mind: Mind, hero: RpgUnit, foe: RpgUnit, foes: readonly RpgUnit[]): Intent {
  const { time } = game;
  const cast = (skill: string): Intent => ({ does: 'cast', skill, at: { x: foe.x, z: foe.z, unit: foe } });
  const isHard = foe.boss || foe.champion;
  const near = foes.filter(one => hero.dist(one) < 2.2);
  const isPressed = near.length > 2 || (near.length > 0 && game.hp < 0.5 * game.stats.maxHp);
  if (isPressed && time > mind.awayUntil + 1.3) {
    // Who isn't as quick stands his ground for another moment.
    const isQuick = Math.random() < mind.skill;
    if (isQuick && isReady(game, 'cambalhota')) return cast('cambalhota');
    // A few steps, then he turns round again.
    mind.awayUntil = isQuick ? time + 0.8 : time - 0.5;
  }
  if (time < mind.awayUntil) return { does: 'walk', to: awayFrom(game, hero, foe) };
  const group = countWithin(foes, foe, 2.8);
  if (isReady(game, 'chuva') && (group >= 2 || isHard)) return cast('chuva');
  if (isReady(game, 'sorvete') && (foes.length >= 2 || isHard)) return cast('sorvete');
  if (isReady(game, 'multiflecha') && (group >= 2 || isHard) && hero.dist(foe) < 7) return cast('multiflecha');
  return { does: 'strike', unit: foe };
}

/** Blocks from a foe's home in which it follows gladly. */
const leash = 9;

/** Where the fewest are. Not far from the foe's home: there it would lose sight of him, and heal. */
function awayFrom({ grid, units }: RpgGame, hero: RpgUnit, { spawn }: RpgUnit): Spot {
  const others = units.filter(({ dead, faction, x, z }) => !dead && faction === 1 && hero.dist({ x, z }) < 14);
  let best: Spot = hero;
  let least = Number.POSITIVE_INFINITY;
  for (let turn = 0; turn < 12; turn++) {
    const angle = (turn * Math.PI) / 6;
    const spot = { x: hero.x + 3.5 * Math.cos(angle), z: hero.z + 3.5 * Math.sin(angle) };
    if (!grid.fits(spot.x, spot.z) || !grid.los(hero.x, hero.z, spot.x, spot.z)) continue;
    const strayed = Math.max(0, Math.hypot(spot.x - spawn.x, spot.z - spawn.z) - leash);
    const danger = others.reduce((sum, other) => sum + 1 / Math.max(0.3, other.dist(spot)) ** 2, 0.4 * strayed);
    if (danger >= least) continue;
    least = danger;
    best = spot;
  }
  return best;
}
