// Which picture of its sheet a figure shows.
import { rpgClips } from '../data/tables';
import type { RpgSprite } from '../play/unit';

/** Lets a figure's time pass. A blow that lands holds it for an instant. */
export function advance(actor: RpgSprite, dt: number): void {
  actor.flash = Math.max(0, actor.flash - 5 * dt);
  actor.lean.t = Math.max(0, actor.lean.t - dt);
  if (actor.hold > 0) {
    actor.hold -= dt;
    return;
  }
  actor.animT += dt * (actor.anim === 'run' ? actor.runRate : 1);
  if (actor.anim === 'fight' && actor.done) actor.play('idle');
}

export function columnOf({ anim, animT }: RpgSprite): number {
  const [first, frames, fps] = rpgClips[anim];
  const frame = Math.floor(animT * fps);
  return first + (anim === 'death' ? Math.min(frames - 1, frame) : frame % frames);
}

/** The side that a camera of this yaw sees: from the front, from behind, looking right, or left. */
export function rowOf({ facing }: RpgSprite, yaw: number): number {
  const [sin, cos] = [Math.sin(yaw), Math.cos(yaw)];
  const towardsCamera = facing.x * sin + facing.z * cos;
  if (towardsCamera > 0.7) return 0;
  if (towardsCamera < -0.7) return 1;
  return facing.x * cos - facing.z * sin > 0 ? 2 : 3;
}
