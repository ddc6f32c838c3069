// What only bosses do. Each trick has a posture of its own before it, by which it can be foreseen.
import { pick, randomRange } from '../../../base/chance';
import type { Monster } from '../../data/design';
import { hurt } from '../combat/damage';
import { shoot } from '../combat/projectiles';
import { ground, pixel, puff, sound } from '../effects';
import { difficultyOf, type RpgGame } from '../game';
import { step } from '../move';
import type { RpgUnit, Spot } from '../unit';
import { after } from '../waits';
import { spawnMob } from '../world/spawn';
import { directionTo, raiseBlow } from './blows';

type Trick = (game: RpgGame, boss: RpgUnit, target: RpgUnit, def: Monster) => void;

const tricks = { dash: rollUp, nova: blowBubbles, summon: callGuests } as const satisfies Record<string, Trick>;

export function bossTrick(game: RpgGame, boss: RpgUnit, target: RpgUnit, def: Monster): void {
  const { skill = 'dash' } = def;
  const trick = skill === 'all' ? pick(Object.values(tricks)) : tricks[skill];
  boss.face(target.x, target.z);
  trick?.(game, boss, target, def);
}

/** How far he rolls in each of so many steps, who is struck, and how hard. */
const rolling = { size: 0.8, runRate: 3, raise: 0.55, step: 0.35, steps: 25, reach: 1.2, dmg: 1.4, stun: 0.6 } as const;
const stepTime = 0.016;
/** He does nothing else while he rolls; longer than any frame. */
const rollGrip = 0.06;

/** He pulls in, and rolls towards where his target stood: a ring marks the place. */
function rollUp(game: RpgGame, boss: RpgUnit, target: RpgUnit): void {
  const dir = directionTo(boss, target);
  const { x, z } = target;
  game.effects.push({ kind: 'ring', x, z, color: '#ff3a2a', inner: 0.1, radius: 0.5, life: 0.6, grow: false, t: 0 });
  sound(game, 'rpg_boss', 'dash', { pitch: 1.2 });
  raiseBlow(game, boss, rolling.raise, () => roll(game, boss, dir), rolling.size);
}

function roll(game: RpgGame, boss: RpgUnit, dir: Spot): void {
  const struck = new Set<RpgUnit>();
  let left = rolling.steps;
  boss.actor.runRate = rolling.runRate;
  boss.actor.play('run');
  const goOn = (): void => {
    if (boss.dead || boss.stun > 0) return;
    const moved = step(game, boss, dir.x * rolling.step, dir.z * rolling.step);
    runOver(game, boss, struck);
    const dust = { up: 0.6, spread: 0.8, life: 0.5, size: 3 * pixel, color: '#cfc2a0', gravity: 0 };
    puff(game, 2, [boss.x, ground + 0.1, boss.z], dust);
    left--;
    if (!moved || left === 0) return;
    boss.windup = rollGrip;
    after(game, stepTime, goOn);
  };
  goOn();
}

/** Everybody only once, and nobody who is just dodging. */
function runOver(game: RpgGame, boss: RpgUnit, struck: Set<RpgUnit>): void {
  for (const unit of game.units) {
    if (unit.faction !== 0 || unit.dead || struck.has(unit) || boss.dist(unit) > rolling.reach) continue;
    if (unit === game.heroUnit && game.dodgeTime > 0) continue;
    struck.add(unit);
    hurt(game, unit, rolling.dmg * randomRange(...boss.dmg), 'fisico', boss);
    unit.stun = Math.max(unit.stun, rolling.stun);
  }
}

const bubbles = { size: 1.15, raise: 0.5, count: 14, speed: 6, range: 9, dmg: 0.6 } as const;

/** He swells, and they fly to all sides. */
function blowBubbles(game: RpgGame, boss: RpgUnit, _target: RpgUnit, { el = 'sombra' }: Monster): void {
  const { count, dmg, raise, range, size, speed } = bubbles;
  const color = el === 'veneno' ? '#7ae04a' : '#c070ff';
  const burst = (): void => {
    for (let i = 0; i < count; i++) {
      const angle = (2 * Math.PI * i) / count;
      const dir = { x: Math.cos(angle), z: Math.sin(angle) };
      const roll = { dmg: dmg * randomRange(...boss.dmg), crit: false };
      shoot(game, { from: boss, dir, speed, range, roll, faction: 1, color, el });
    }
    sound(game, 'rpg_boss', 'portal');
  };
  raiseBlow(game, boss, raise, burst, size);
}

const guests = { clap: 0.3, count: 3, most: 6, spread: 2.5 } as const;

/** He claps twice, and they rise. */
function callGuests(game: RpgGame, boss: RpgUnit, target: RpgUnit, { summon }: Monster): void {
  if (!summon) {
    boss.actor.play('fight', true);
    return;
  }
  const clap = (then: () => void): void =>
    raiseBlow(game, boss, guests.clap, () => {
      sound(game, 'rpg_hit', 'hurt', { pitch: 1.7, vol: 0.6 });
      then();
    });
  game.ui.bossShout(boss);
  clap(() => clap(() => letGuestsRise(game, boss, target, summon)));
}

function letGuestsRise(game: RpgGame, boss: RpgUnit, target: RpgUnit, id: string): void {
  const zone = `boss:${boss.id}`;
  const { spread } = guests;
  sound(game, 'rpg_summon', 'portal', { pitch: 0.7 });
  if (game.units.filter(unit => !unit.dead && unit.zone === zone).length >= guests.most) return;
  // Whoever comes into the world is given the difficulty's levels, which his host has already.
  const level = boss.lvl - difficultyOf(game).lvl;
  for (let i = 0; i < guests.count; i++) {
    const [x, z] = [boss.x + randomRange(-spread, spread), boss.z + randomRange(-spread, spread)];
    const guest = spawnMob(game, id, x, z, level, { zone });
    guest.target = target;
    guest.aggro = true;
    const smoke = { up: 1.5, spread: 1, life: 0.7, size: 3 * pixel, color: '#a060e0', gravity: -1 };
    puff(game, 14, [guest.x, ground + 0.3, guest.z], smoke);
  }
}
