// Foes that shoot: the warning before a volley, the volley, and the flight of its bullets.
import { MathUtils, Vector3, type Vector3Like } from 'three';
import type { Foe } from '../entities/createEntity';
import { alongAxis } from '../level/views';
import type { Engine } from '../run/engine';
import { damage } from '../run/play/mishaps';
import { showBossBar } from './bossBar';
import { nextVolley } from './volleys';

const bulletColors = { fire: '#ff7a2a', boss: '#ff4d8d', other: '#b46bff' };

/** Beyond this difference in height a foe holds its fire. */
const shootHeight = 6;
const warningTime = { foe: 0.4, boss: 0.55 };
const burst = { pause: 0.07, spread: 0.4, speed: 5.88, bossSpeed: 7 };

/** How near a bullet's middle must come to the player's. */
const hitReach = { side: 0.42, up: 0.75 };

/** A boss shows its health from this far beyond its own range. */
const bossNotice = 4;

const muzzle = new Vector3();
const velocity = new Vector3();

/** One frame of a foe's shooting. */
export function foeShots(engine: Engine, foe: Foe, player: Readonly<Vector3Like>, dt: number): void {
  if (!foe.shot || !foe.alive || foe.dying > 0) return;
  const distance = Math.hypot(player.x - foe.at.x, player.z - foe.at.z);
  if (foe.boss) showBossBar(engine, foe, distance < foe.shootRange + bossNotice);
  // Bullets fly at the player's height, wherever the foe has its own.
  foe.center(muzzle).y = player.y;
  const aim = Math.atan2(player.z - muzzle.z, player.x - muzzle.x);
  if (foe.burstN > 0) streamBurst(engine, foe, aim, dt);

  if (distance > foe.shootRange || Math.abs(player.y - foe.at.y) > shootHeight) {
    // It warns anew when the player is back.
    foe.armed = false;
    foe.windup = 0;
    return;
  }
  if (foe.armed) {
    foe.windup -= dt;
    if (foe.windup <= 0) fire(engine, foe, aim);
    return;
  }
  foe.shotT -= dt;
  if (foe.shotT > 0) return;
  foe.armed = true;
  foe.windup = foe.windupMax = foe.boss ? warningTime.boss : warningTime.foe;
}

function fire(engine: Engine, foe: Foe, aim: number): void {
  const { count, from, step, speed, burst: bullets, pause } = nextVolley(foe, aim);
  foe.armed = false;
  foe.windup = 0;
  foe.shotT = pause;
  if (bullets > 0) {
    foe.burstN = bullets;
    foe.burstT = 0;
  }
  const color = bulletColor(foe, foe.kind === 'firebat' || foe.cfg.sheet.includes('fire'));
  for (let i = 0; i < count; i++) shoot(engine, from + i * step, speed, color);
  engine.sfx.play('spit', { pitch: 0.9 + 0.2 * Math.random(), vol: 0.3 });
}

/** The bullets of a burst leave one by one, also when the player is out of range by now. */
function streamBurst(engine: Engine, foe: Foe, aim: number, dt: number): void {
  foe.burstT -= dt;
  if (foe.burstT > 0) return;
  foe.burstT = burst.pause;
  foe.burstN--;
  const color = bulletColor(foe, foe.kind === 'firebat' || foe.kind === 'skeleton');
  shoot(engine, aim + MathUtils.randFloatSpread(2 * burst.spread), foe.boss ? burst.bossSpeed : burst.speed, color);
}

function bulletColor({ boss }: Foe, fiery: boolean): string {
  if (fiery) return bulletColors.fire;
  return boss ? bulletColors.boss : bulletColors.other;
}

function shoot(engine: Engine, angle: number, speed: number, color: string): void {
  velocity.set(Math.cos(angle) * speed, 0, Math.sin(angle) * speed);
  spawnBullet(engine, muzzle, velocity, color);
}

/** Lets a bullet fly in the current level. */
export function spawnBullet(
  { bullets, scene }: Engine,
  from: Readonly<Vector3Like>,
  speed: Readonly<Vector3Like>,
  color: string,
): void {
  if (!bullets.root.parent) scene.add(bullets.root);
  bullets.spawn(from, speed, color);
}

/** Moves all bullets by one frame, until one of them ends the play. */
export function updateBullets(engine: Engine, dt: number): void {
  const { bullets } = engine;
  if (bullets.count === 0) return;
  for (let i = bullets.count - 1; i >= 0 && engine.state === 'playing'; i--) moveBullet(engine, i, dt);
  bullets.draw();
}

function moveBullet(engine: Engine, index: number, dt: number): void {
  const { bullets, player, world } = engine;
  const bullet = bullets.at(index);
  if (!bullet) return;
  const { pos, vel } = bullet;
  pos.addScaledVector(vel, dt);
  bullet.life -= dt;
  const hits =
    Math.hypot(pos.x - player.x, pos.z - player.z) < hitReach.side && Math.abs(pos.y - player.y) < hitReach.up;
  const stopped = world.solidPoint(pos.x, pos.y, pos.z);
  if (!hits && !stopped && bullet.life > 0) return;
  if (hits) damage(engine, 1, sideOf(engine, vel.x, vel.z));
  else if (bullet.life > 0) engine.burst(pos, '#ffffff', 3, 2);
  bullets.remove(index);
}

/** The side of the screen to which a horizontal way leads: 1 to the right; where nothing has a plane, along x. */
export function sideOf({ ctrl, view }: Engine, x: number, z: number): -1 | 1 {
  return (ctrl === 'platformer' ? alongAxis(x, z, view) : x) < 0 ? -1 : 1;
}
