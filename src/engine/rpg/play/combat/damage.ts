// Blows and what they do: how hard a skill hits, how a hit is taken, and how somebody falls.

import { randomRange } from '../../../base/chance';
import { translate } from '../../../base/language';
import { type Element, entryOf } from '../../data/design';
import { allyId, elementColors } from '../../data/tables';
import { goldColor, ground, impact, pixel, popup, puff, shake, sound } from '../effects';
import { classOf, type RpgGame } from '../game';
import { gainHp, gainRes, rank } from '../heroState';
import type { DamageRoll, RpgUnit } from '../unit';
import { heroDie } from './heroDie';
import { reward } from './reward';

/** Seconds of the damage that is counted together. */
const loggedTime = 5;

/** What holy and bone skills add against the undead. */
const undeadShares: Partial<Record<Element, number>> = { sagrado: 0.6, osso: 0.3 };

/**
 * Ranks strengthen only the skill's own damage, by a fifth for each after the first. The weapon's
 * part, the hero's bonus and mult come on top, and a critical hit last. An unknown skill rolls 0.
 */
export function skillDamage(game: RpgGame, skill: string, mult = 1): DamageRoll {
  const { design, stats } = game;
  const { dmg = [0, 0], el = undefined, weapon = 0 } = entryOf(design.skills, skill) ?? {};
  const ranks = Math.max(1, rank(game, skill)) - 1;
  const own = randomRange(dmg[0], dmg[1]) * (1 + 0.2 * ranks);
  const all = (own + randomRange(stats.dmg[0], stats.dmg[1]) * weapon) * (1 + stats.dmgPct) * mult;
  const crit = Math.random() < stats.crit;
  const undead = el === 'fisico' ? stats.undead : ((el && undeadShares[el]) ?? 0);
  return { dmg: crit ? 1.6 * all : all, crit, undead };
}

/** A hit on a monster; the hero's, when nobody else is named. */
export function hitBy(game: RpgGame, unit: RpgUnit, roll: DamageRoll, el: Element, source?: RpgUnit): void {
  if (unit.dead) return;
  // For blame and reward the hero stands in, but impact below gets the bare source: a burning
  // ground isn't a blow of his.
  const by = source ?? game.heroUnit;
  const amount = Math.max(1, Math.round(roll.dmg * weakness(game, unit, roll, el)));
  unit.hp -= amount;
  unit.aggro = true;
  // Who has a target already keeps it.
  if (unit.kind === 'mob') unit.target ??= by;
  if (unit.def?.dummy) {
    // At least 1, so the check for death at the end never fells a dummy. special is the time until
    // standsReady makes it whole.
    unit.hp = Math.max(1, unit.hp);
    unit.special = 3;
    unit.actor.play('fight');
  }
  impact(unit, source, roll.crit);
  const color = roll.crit ? goldColor : (elementColors[el] ?? elementColors.fisico);
  popup(game, unit.x, ground + unit.actor.h, unit.z, `${amount}`, color, roll.crit);
  bleed(game, unit, roll.crit);
  // The meter counts everybody on the hero's side, while leech is for his own hits alone.
  if (by?.faction === 0) logDamage(game, amount);
  if (by && by === game.heroUnit) drinkLife(game, amount * game.stats.leech);
  afflict(unit, el, amount);
  if (unit.hp <= 0) kill(game, unit);
  else if (unit.boss) game.bossNear = unit;
}

/** How much more, or less, than it brings a hit takes from this one. */
function weakness({ hero }: RpgGame, { armor, curse, def }: RpgUnit, { undead = 0 }: DamageRoll, el: Element): number {
  const cursed = curse.t > 0 ? 1 + curse.amp : 1;
  const unholy = def?.undead ? 1 + undead : 1;
  // Armour takes half when it equals 60 + 8 × level, which is 100 at level 5. It nears all of the
  // hit but never reaches it, and the same armour is worth less as the hero grows.
  const hard = el === 'fisico' ? 1 - armor / (armor + 60 + 8 * (hero?.level ?? 1)) : 1;
  return cursed * unholy * hard;
}

/** What the element leaves in who is hit. */
function afflict(unit: RpgUnit, el: Element, amount: number): void {
  const { burn, poison } = unit;
  if (el === 'fogo' && Math.random() < 0.3) {
    // A new fire replaces the old one, even a stronger one. In 2 seconds it adds 30% of the hit
    // that lit it.
    burn.dps = 0.15 * amount;
    burn.t = 2;
  } else if (el === 'veneno') {
    // The stronger dose stays while it runs; one that is over doesn't count, though its dps is
    // still there.
    poison.dps = Math.max(poison.t > 0 ? poison.dps : 0, 0.2 * amount);
    poison.t = 3;
  } else if (el === 'gelo') {
    // Frost only lifts both to a least value, so a longer or stronger slowing isn't cut short.
    unit.slow = Math.max(1.5, unit.slow);
    unit.slowShare = Math.max(0.3, unit.slowShare);
  }
}

function bleed(game: RpgGame, { actor, def, x, z }: RpgUnit, isCrit: boolean): void {
  const color = def?.undead ? '#8a8070' : '#a01c24';
  const drops = { up: 1.5, spread: 2, life: 0.5, size: 2 * pixel, color, gravity: 6 };
  puff(game, isCrit ? 6 : 3, [x, ground + 0.5 * actor.h, z], drops);
}

/** Life won by a hit, which may land when the hero has fallen himself. */
export function drinkLife(game: RpgGame, amount: number): void {
  if (amount > 0 && game.phase === 'play') gainHp(game, amount);
}

/** A hit on the hero or on one of his side. */
export function hurt(game: RpgGame, unit: RpgUnit, amount: number, el: Element, source?: RpgUnit): void {
  if (unit.dead) return;
  if (unit === game.heroUnit) {
    hurtHero(game, unit, amount, el, source);
    return;
  }
  // No armour here, just a fifth off, and at least 1.
  unit.hp -= Math.max(1, Math.round(0.8 * amount));
  impact(unit, source, false);
  if (unit.hp <= 0) kill(game, unit);
}

function hurtHero(game: RpgGame, unit: RpgUnit, amount: number, el: Element, source: RpgUnit | undefined): void {
  const { cheat, dodgeTime, phase, potionHeal, stats } = game;
  if (phase !== 'play' || dodgeTime > 0) return;
  // Fire on the ground and the like have no source and count as level 1. With armour 64, a level 2
  // attacker and 20 damage, half is left: 10.
  const hard = el === 'fisico' ? 1 - stats.armor / (stats.armor + 40 + 12 * (source?.lvl ?? 1)) : 1;
  const lost = Math.max(1, Math.round(amount * hard));
  // The hero's life is game.hp and not unit.hp, which is why he can't go through the code for the
  // others.
  game.hp = Math.max(cheat.god ? 1 : 0, game.hp - lost);
  impact(unit, source, false);
  popup(game, unit.x, ground + unit.actor.h, unit.z, `${lost}`, '#ff4a4a');
  const { perHit, regen } = classOf(game).resource;
  // Courage, unlike breath, is won by fighting.
  if (perHit && regen < 0) gainRes(game, 2);
  sound(game, 'rpg_hurt', 'hurt', { vol: 0.6, pitch: [0.9, 1.1] });
  // Grows with the share of life lost and is full from a fifth of maxHp on.
  shake(game, Math.min(0.25, 0.05 + lost / stats.maxHp));
  if (el === 'veneno' && potionHeal.t > 0) spoilPotion(game, unit);
  if (game.hp <= 0) heroDie(game);
}

function spoilPotion(game: RpgGame, { actor, x, z }: RpgUnit): void {
  game.potionHeal.t = 0;
  const bubbles = { up: 1.2, spread: 1, life: 0.6, size: 3 * pixel, color: elementColors.veneno, gravity: -1 };
  puff(game, 14, [x, ground + 0.5 * actor.h, z], bubbles);
}

/**
 * Reached from hits and from time running out, perhaps twice for one unit. dead is set before
 * anything else, so a second call, even from within reward, does nothing.
 */
export function kill(game: RpgGame, unit: RpgUnit): void {
  if (unit.dead) return;
  unit.dead = true;
  unit.hp = 0;
  unit.deadTime = 0;
  unit.actor.play('death', true);
  unit.actor.ring = undefined;
  if (game.bossNear === unit) game.bossNear = undefined;
  if (unit.faction === 1) reward(game, unit);
  else if (unit.mobId === allyId) {
    game.host.toast(translate('{n} foi tirar um cochilo na vila.', { n: translate(unit.name) }), '#ffd8a0');
  }
}

/** The damage a second of the last seconds. */
export function dps(game: RpgGame): number {
  forgetDamage(game);
  const { damageLog, time } = game;
  const [oldest] = damageLog;
  if (!oldest) return 0;
  // At least one second, or a single fresh hit would be divided by almost nothing.
  const seconds = Math.min(loggedTime, Math.max(1, time - oldest.t));
  return damageLog.reduce((sum, { d }) => sum + d, 0) / seconds;
}

function logDamage(game: RpgGame, d: number): void {
  forgetDamage(game);
  game.damageLog.push({ t: game.time, d });
  game.damageTotal += d;
}

function forgetDamage({ damageLog, time }: RpgGame): void {
  // Hits are added in order of time, so looking at the front is enough. One exactly five seconds
  // old still counts.
  while (damageLog[0] && damageLog[0].t < time - loggedTime) damageLog.shift();
}
