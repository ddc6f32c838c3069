// The level's opponents in the side view: they move, can be jumped on, and hurt.
import { Vector3 } from 'three';
import { onDefeat } from '../../adventure/ruleHost';
import { Enemy } from '../../entities/createEntity';
import type { BodyBox, EnemyEvent } from '../../entities/enemyBody';
import type { EnemyKind } from '../../entities/enemyKinds';
import { colorPowerPalette } from '../../level/colorPowers';
import { depthAxis } from '../../level/views';
import type { Engine } from '../engine';
import { dust } from './effects';
import { damage } from './mishaps';
import { bounceOff, fallsFromAbove } from './stomps';

/** How far the player must reach into an enemy's box. */
const touchMargin = { side: 0.06, up: 0.04 };

const { blue, green, red, yellow } = colorPowerPalette;
const sparks: Readonly<Record<EnemyKind, string>> = {
  blob: green.main,
  slime: red.main,
  ghost: blue.light,
  brute: yellow.main,
};

const place = new Vector3();

/** One fixed step of every living enemy. */
export function updateEnemies(engine: Engine, dt: number): void {
  const { ctrl, def, player, view, world } = engine;
  const killY = def.killY ?? Number.NEGATIVE_INFINITY;
  const context = { world, view, pu: player.u(view), py: player.y, killY, open: ctrl !== 'platformer' };
  for (const entity of engine.entities) {
    if (!(entity instanceof Enemy) || !entity.alive) continue;
    for (const event of entity.step(dt, context)) showEvent(engine, entity, event);
    const phased = entity.phased(world);
    entity.setFaded(phased);
    if (!phased && entity.alive && !entity.dying && engine.state === 'playing') meet(engine, entity);
  }
}

function showEvent(engine: Engine, enemy: Enemy, event: EnemyEvent): void {
  const { sfx } = engine;
  switch (event) {
    case 'slam':
      engine.shake = Math.max(engine.shake, 0.4);
      sfx.play('land', { pitch: 0.45 });
      dust(engine, place.set(enemy.x, enemy.y - enemy.spec.hh, enemy.z), 14);
      break;
    case 'dash':
      sfx.play('dash', { pitch: 1.5, vol: 0.45 });
      break;
    case 'rise':
      sfx.play('bounce', { pitch: 0.55, vol: 0.35 });
      break;
    case 'dead':
  }
}

/** The player stomps the enemy, or is hurt by it. */
function meet(engine: Engine, enemy: Enemy): void {
  const { player, view } = engine;
  const body = enemy.body(view);
  // One that still blinks from the last stomp throws the player off all the same.
  const solid = enemy.stompable() || enemy.invuln > 0;
  if (solid && overlaps(engine, enemy, body) && fallsFromAbove(engine, body.y)) {
    if (enemy.stompable()) stomp(engine, enemy);
    bounceOff(engine);
    return;
  }
  if (!enemy.harmful()) return;
  for (const box of enemy.hurtBoxes(view)) {
    if (!overlaps(engine, enemy, box)) continue;
    damage(engine, 1, player.u(view) < enemy.body(view).u ? -1 : 1);
    return;
  }
}

function stomp(engine: Engine, enemy: Enemy): void {
  const killed = enemy.stomp();
  engine.shake = Math.max(engine.shake, 0.12);
  engine.burst(place.set(enemy.x, enemy.y, enemy.z), sparks[enemy.kind], killed ? 40 : 16, killed ? 6 : 3);
  if (!killed) return;
  engine.sfx.play('crystal', { pitch: 0.6 });
  onDefeat(engine, enemy);
}

/** Outside the side view's plane the enemy must also be as deep in the level as the player. */
function overlaps({ ctrl, gridder, player, view }: Engine, { x, z }: Enemy, box: BodyBox): boolean {
  const reach = player.hw + box.hw - touchMargin.side;
  const reachUp = (ctrl === 'grid' ? gridder.hh : player.hh) + box.hh - touchMargin.up;
  if (Math.abs(player.u(view) - box.u) >= reach || Math.abs(player.y - box.y) >= reachUp) return false;
  return ctrl === 'platformer' || Math.abs(depthAxis(player.x - x, player.z - z, view)) < reach;
}
