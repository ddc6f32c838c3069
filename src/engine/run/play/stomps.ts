// Jumping on opponents, with the body of the side view and with the free isometric one.
import type { Engine } from '../engine';
import { isoFree } from './controllers';

/** Speed off a stomped opponent, with and without holding the jump button. */
const bounceSpeed = { high: 14, low: 10 };

/** Whether the player comes down from above a height. */
export function fallsFromAbove(engine: Engine, height: number): boolean {
  const free = isoFree(engine);
  if (free) return free.vy < 0 && free.y - free.hh / 2 > height;
  const { player } = engine;
  return player.vy < 0 && player.y - player.hh > height;
}

export function bounceOff(engine: Engine): void {
  const { input, player, sfx } = engine;
  const body = isoFree(engine) ?? player;
  body.vy = input.held('jump') ? bounceSpeed.high : bounceSpeed.low;
  body.grounded = false;
  sfx.play('bounce', { pitch: 1.35 });
}
