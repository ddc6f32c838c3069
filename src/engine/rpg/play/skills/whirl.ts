// The hero spins, and strikes all around him while he walks on.
import { hitBy, skillDamage } from '../combat/damage';
import { leanTime, pixel, ringFx, sound } from '../effects';
import type { RpgGame } from '../game';
import { enemiesIn } from '../move';
import type { RpgUnit } from '../unit';
import { after } from '../waits';
import { burstRing } from './cast';
import { endWhirl } from './whirlState';

export { endWhirl };

/** Radians a second. */
const spin = 18;

/** The tone of the last turn. Each one before it is a half-tone lower. */
const lastTone = 1.25;

/** Once a frame, before the hero walks. */
export function updateWhirl(game: RpgGame, dt: number): void {
  const { heroUnit, whirl } = game;
  const { skill, t } = whirl;
  if (t <= 0 || !heroUnit || !skill) return;
  whirl.t = Math.max(0, t - dt);
  whirl.tick -= dt;
  heroUnit.actor.facing.x = Math.cos(spin * whirl.t);
  heroUnit.actor.facing.z = Math.sin(spin * whirl.t);
  heroUnit.actor.play('fight');
  const { el = 'fisico', radius = 2, tick = 0.3 } = skill;
  if (whirl.tick <= 0) {
    whirl.tick = tick;
    for (const unit of enemiesIn(game, heroUnit.x, heroUnit.z, radius)) {
      hitBy(game, unit, skillDamage(game, 'redemoinho'), el, heroUnit);
    }
    ringFx(game, heroUnit.x, heroUnit.z, '#ffffff', radius, 0.25);
  }
  const turnsLeft = turnsIn(whirl.t);
  if (turnsLeft < turnsIn(t)) thud(game, heroUnit, radius, turnsLeft);
  if (whirl.t > 0) return;
  endWhirl(game);
  sway(game, heroUnit);
}

function turnsIn(seconds: number): number {
  return Math.ceil((spin * seconds) / (2 * Math.PI));
}

function thud(game: RpgGame, hero: RpgUnit, radius: number, turnsLeft: number): void {
  const hasStruck = enemiesIn(game, hero.x, hero.z, radius).length > 0;
  sound(game, 'rpg_hit', 'hurt', { vol: hasStruck ? 1 : 0.35, pitch: lastTone * 2 ** (-turnsLeft / 12) });
  burstRing(game, 24, hero, {
    radius: 0.7,
    speed: 5,
    life: 0.45,
    size: 5 * pixel,
    sizeEnd: pixel,
    color: '#cfc2a0',
    drag: 5,
  });
}

/** The world goes on turning for a moment: his picture leans to one side, to the other, and back. He obeys all the same. */
function sway(game: RpgGame, { actor }: RpgUnit): void {
  const { yaw } = game.host.cam;
  for (const [i, side] of [1, -1, 1].entries()) {
    const lean = { x: side * Math.cos(yaw), z: -side * Math.sin(yaw), t: leanTime };
    after(game, leanTime * i, () => Object.assign(actor.lean, lean));
  }
}
