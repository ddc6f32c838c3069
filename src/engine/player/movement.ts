// What several ways of moving share: the direction that is asked for, and values that follow their target.
import type { ControllerInput } from './controllers';

const wanted = { x: 0, y: 0 };

/**
 * The direction that the keys ask for, each axis −1, 0 or 1; a key hit and let go within a frame counts too. The record
 * is reused by the next call.
 */
export function moveInput(input: ControllerInput): Readonly<typeof wanted> {
  wanted.x = wants(input, 'right') - wants(input, 'left');
  wanted.y = wants(input, 'forward') - wants(input, 'back');
  return wanted;
}

/** The value, moved towards the target by at most a step. */
export function stepToward(value: number, target: number, step: number): number {
  return value < target ? Math.min(value + step, target) : Math.max(value - step, target);
}

/**
 * The next angle on the shorter way to a target, as a critically damped spring would move it; its turning speed is kept
 * in the holder. The result isn't wrapped.
 */
export function smoothDampAngle(
  current: number,
  target: number,
  holder: { headingVel: number },
  smoothTime: number,
  dt: number,
): number {
  let away = (target - current) % (2 * Math.PI);
  if (away > Math.PI) away -= 2 * Math.PI;
  else if (away < -Math.PI) away += 2 * Math.PI;
  const rate = 2 / Math.max(0.0001, smoothTime);
  const x = rate * dt;
  const decay = 1 / (1 + x + 0.48 * x ** 2 + 0.235 * x ** 3);
  const pull = (holder.headingVel - rate * away) * dt;
  holder.headingVel = (holder.headingVel - rate * pull) * decay;
  return current + away + (pull - away) * decay;
}

function wants(input: ControllerInput, action: string): number {
  return input.held(action) || input.hit(action) ? 1 : 0;
}
