// What hurts the hero, and how he comes back.
import { begun } from './gains';
import type { Land } from './land';

/** Seconds from his end to the next life. */
const deadTime = 1.6;

/** Throws him away from there. */
export function hurt(land: Land, fromX: number, fromZ: number): void {
  const { hero, host } = land;
  if (hero.invuln > 0 || hero.dead > 0) return;
  hero.hearts -= 1;
  host.sfx('p3_hurt', 'hurt');
  host.shake(0.25);
  if (hero.hearts <= 0) {
    die(land, false);
    return;
  }
  const { at, speed } = hero.body;
  const [dx, dz] = [at.x - fromX, at.z - fromZ];
  const distance = Math.hypot(dx, dz);
  const [x, z] = distance < 0.01 ? [-Math.sin(hero.yaw), -Math.cos(hero.yaw)] : [dx / distance, dz / distance];
  speed.set(6 * x, 7, 6 * z);
  hero.invuln = 1.6;
  hero.hurtT = 0.35;
  hero.pound = 'none';
  hero.longJump = false;
}

export function die({ hero, host }: Land, fell: boolean): void {
  if (hero.dead > 0) return;
  hero.dead = begun;
  hero.hearts = 0;
  hero.pound = 'none';
  hero.body.speed.set(0, fell ? 0 : 12, 0);
  host.sfx('p3_die', 'death');
}

/** Nothing stops who has died; in the end he begins anew at the last flag, or the run ends. */
export function stepDead(land: Land, dt: number): void {
  const { hero } = land;
  const { at, speed } = hero.body;
  hero.dead += dt;
  speed.y -= 32 * dt;
  at.y += speed.y * dt;
  if (hero.dead > deadTime) respawn(land);
}

function respawn(land: Land): void {
  const { config, hero, host, run } = land;
  run.lives -= 1;
  hero.dead = 0;
  if (run.lives <= 0) {
    run.lives = -1;
    run.coins = 0;
    host.gameover();
    return;
  }
  hero.hearts = config.hearts;
  hero.body.place(land.respawn);
  hero.invuln = 1.5;
  hero.hurtT = hero.jumpBuf = hero.coyote = 0;
  hero.longJump = hero.boost = false;
  host.tell('Vidas: {n}', '#ffb0a0', { n: run.lives });
}
