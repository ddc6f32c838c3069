// How a blow is raised, and what monsters' blows and shots do.
import { MathUtils } from 'three';
import { randomRange } from '../../../base/chance';
import type { Monster } from '../../data/design';
import { rpgClips } from '../../data/tables';
import { hurt } from '../combat/damage';
import { shoot } from '../combat/projectiles';
import { ringFx, shake, sound } from '../effects';
import type { RpgGame } from '../game';
import type { RpgUnit, Spot } from '../unit';
import { after } from '../waits';

/** Seconds into the clip `fight` when its third picture shows, which is the blow. */
const blowPicture = 2 / rpgClips.fight[2];

/** Seconds from the raising of a blow until it falls. All that a boss does can be seen coming. */
const raiseTimes = { usual: 0.2, brute: 0.45, boss: 0.5, shot: 0.25 } as const;

/** A boss rises a little before he strikes. */
const bossRise = 1.06;

/** How quickly a figure swells, and comes back to its size. */
const swellRate = 8;
const backRate = 20;

/** Nearer than this a shooter strikes, too. */
export const closeQuarters = 1.8;

/** Who steps back so far is no longer struck. */
const grace = 0.6;

/** Of shots, by what the record calls them. */
const missiles = {
  flecha: { color: '#e8d8b0', el: 'fisico', speed: 14 },
  veneno: { color: '#7ae04a', el: 'veneno', speed: 8 },
  magia: { color: '#c070ff', el: 'sombra', speed: 8 },
  unnamed: { color: '#e8d8b0', el: 'fisico', speed: 8 },
} as const;

/**
 * He does nothing else until it falls, and it doesn't if he has fallen by then, or is stunned. With a size, he swells to it
 * meanwhile, or pulls in.
 */
export function raiseBlow(game: RpgGame, unit: RpgUnit, seconds: number, land: () => void, size = 1): void {
  const { actor } = unit;
  unit.windup = seconds;
  actor.play('fight', true);
  after(game, seconds, () => {
    if (unit.dead || unit.stun > 0) return;
    unit.windup = 0;
    actor.animT = blowPicture;
    land();
  });
  if (size !== 1) swell(game, unit, size);
}

/** The arm stays up until the blow falls. */
export function raisePicture({ actor, windup }: RpgUnit): void {
  if (actor.anim === 'fight') actor.animT = Math.max(0, blowPicture - windup);
}

function swell(game: RpgGame, unit: RpgUnit, size: number): void {
  const { actor } = unit;
  let last = game.time;
  const go = (): void => {
    const isRaising = unit.windup > 0 && unit.stun <= 0 && !unit.dead;
    const [goal, rate] = isRaising ? [size, swellRate] : [1, backRate];
    actor.swell = MathUtils.damp(actor.swell, goal, rate, game.time - last);
    last = game.time;
    if (isRaising || Math.abs(actor.swell - 1) > 0.005) after(game, 0, go);
    else actor.swell = 1;
  };
  after(game, 0, go);
}

export function directionTo(unit: RpgUnit, { x, z }: Readonly<Spot>): Spot {
  const distance = unit.dist({ x, z });
  return distance > 0 ? { x: (x - unit.x) / distance, z: (z - unit.z) / distance } : { ...unit.actor.facing };
}

export function isShooter({ ai, proj }: Monster): boolean {
  return ai === 'ranged' || ai === 'caster' || (ai === 'boss' && proj !== undefined);
}

/** A monster's attack on who is in its reach. */
export function attack(game: RpgGame, unit: RpgUnit, target: RpgUnit, def: Monster): void {
  const { boss } = unit;
  const size = boss ? bossRise : 1;
  unit.cooldown = unit.attackTime * randomRange(0.9, 1.2);
  if (isShooter(def) && unit.dist(target) > closeQuarters) {
    const dir = directionTo(unit, target);
    const seconds = boss ? raiseTimes.boss : raiseTimes.shot;
    raiseBlow(game, unit, seconds, () => shootAt(game, unit, target, dir, def), size);
    return;
  }
  const seconds = boss ? raiseTimes.boss : def.ai === 'brute' ? raiseTimes.brute : raiseTimes.usual;
  raiseBlow(game, unit, seconds, () => strike(game, unit, target, def), size);
}

function strike(game: RpgGame, unit: RpgUnit, target: RpgUnit, { ai, el = 'fisico' }: Monster): void {
  if (target.dead || unit.dist(target) > unit.range + target.radius + grace) return;
  hurt(game, target, randomRange(...unit.dmg), el, unit);
  if (ai !== 'brute') return;
  ringFx(game, target.x, target.z, '#a07040', 1.2, 0.3);
  shake(game, 0.12);
}

function shootAt(game: RpgGame, from: RpgUnit, target: RpgUnit, dir: Spot, { el, proj }: Monster): void {
  const missile = missiles[proj ?? 'unnamed'];
  const isArrow = proj === 'flecha';
  shoot(game, {
    from,
    dir,
    speed: missile.speed,
    range: from.range + 3,
    roll: { dmg: randomRange(...from.dmg), crit: false },
    faction: 1,
    color: missile.color,
    arrow: isArrow,
    el: el ?? missile.el,
    homing: proj === 'magia' ? target : undefined,
  });
  sound(game, isArrow ? 'rpg_arrow' : 'rpg_spit', 'dash', { vol: 0.4, pitch: [0.8, 1.1] });
}
