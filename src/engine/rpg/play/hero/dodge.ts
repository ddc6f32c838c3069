// The hero leaps aside, and nothing can hurt him meanwhile.
import { ground, pixel, puff, sound } from '../effects';
import type { RpgGame } from '../game';
import { step } from '../move';
import type { Spot } from '../unit';
import { after } from '../waits';
import { keyMove } from './steer';

/** Seconds until the next one, for which he is safe, and from one step to the next. */
const pause = 1.2;
const safeTime = 0.25;
const stepTime = 0.016;

const steps = 10;
const stepLength = 0.32;

/** By the step at which one is left behind, the seconds for which his after-images stay: they fade one after the other. */
const ghosts = new Map([
  [0, 0.15],
  [5, 0.22],
]);

const dust = { spread: 0.4, life: 0.35, size: 2 * pixel, color: '#cfc2a0' } as const;

/** The way that isn't given is the one in which the player steers, else the one in which the hero looks. */
export function dodge(game: RpgGame, way: Readonly<Spot> = keyMove(game)): void {
  const { control, cooldowns, heroUnit: unit, phase } = game;
  if (!unit || unit.dead || phase !== 'play' || unit.stun > 0 || (cooldowns._dodge ?? 0) > 0) return;
  const { x, z } = way.x === 0 && way.z === 0 ? unit.actor.facing : way;
  const length = Math.hypot(x, z) || 1;
  const dx = (x / length) * stepLength;
  const dz = (z / length) * stepLength;
  cooldowns._dodge = pause;
  game.dodgeTime = safeTime;
  game.portalCast = 0;
  control.order = undefined;
  unit.path.length = 0;
  unit.face(unit.x + dx, unit.z + dz);
  unit.actor.isSafe = true;
  sound(game, 'rpg_swing', 'dash', { pitch: 1.4, vol: 0.5 });

  const leap = (done: number): void => {
    if (unit.dead || game.heroUnit !== unit) return;
    const life = ghosts.get(done);
    if (life) game.effects.push({ kind: 'ghost', x: unit.x, z: unit.z, unit, life, t: 0 });
    step(game, unit, dx, dz);
    puff(game, 1, [unit.x, ground + 0.2, unit.z], dust);
  };
  leap(0);
  for (let done = 1; done < steps; done++) after(game, done * stepTime, () => leap(done));
}
