// Whom the player's weapons can hit, and how far away that is.
import type { Vector3, Vector3Like } from 'three';
import { Enemy, Foe } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { alongAxis, viewToWorld } from '../../level/views';
import type { Engine } from '../../run/engine';
import { onDefeat } from '../ruleHost';

/** Of a blow that was survived. */
export const sparkColor = '#ffd27a';

/** Whether a weapon does anything to it. An enemy in the colour of the active power is only a shade. */
export function isTarget({ world }: Engine, entity: Entity): entity is Foe | Enemy {
  if (!entity.alive) return false;
  if (entity instanceof Foe) return entity.dying === 0;
  return entity instanceof Enemy && !entity.dying && !entity.phased(world);
}

/** Writes down the way from one place to another. In the side view depth doesn't count. */
export function wayTo(
  { ctrl, view }: Engine,
  from: Readonly<Vector3Like>,
  to: Readonly<Vector3Like>,
  out: Vector3,
): Vector3 {
  out.set(to.x - from.x, to.y - from.y, to.z - from.z);
  if (ctrl !== 'platformer') return out;
  const { x, z } = viewToWorld(alongAxis(out.x, out.z, view), 0, view);
  return out.set(x, out.y, z);
}

/** Hurts a foe whose middle is at this place. A kill throws so many sparks. */
export function strikeFoe(engine: Engine, foe: Foe, at: Vector3, damage: number, sparks: number): boolean {
  if (!foe.hit(damage)) return false;
  engine.burst(at, '#ffffff', sparks, 5);
  onDefeat(engine, foe);
  return true;
}

/** An enemy takes a blow like a stomp. It blinks after one that it survived, and nothing hurts it then. */
export function strikeEnemy(engine: Engine, enemy: Enemy, at: Vector3): boolean {
  if (enemy.invuln > 0) return false;
  const killed = enemy.stomp();
  engine.burst(at, killed ? '#ffffff' : sparkColor, killed ? 20 : 8, killed ? 5 : 3);
  if (killed) onDefeat(engine, enemy);
  return killed;
}
