// What happens in the cheese rain: plain data, without a page. Lengths are units; the ground is at 0, and the sky below 0.
import { type RandomSource, randomRange } from '../../base/chance';

/** Points that win. */
export const goal = 20;

// Units a second, and how much faster each point makes the cheese.
const [runSpeed, jumpSpeed, gravity] = [430, 880, 2300];
const [fallSpeed, faster] = [130, 6];

/** How near a cheese must come to the mouse's middle, which is this high above its feet. */
const reach = 58;
const middle = 30;

export interface Rain {
  /** Of the sky. */
  width: number;
  height: number;
  readonly mouse: { x: number; y: number; vy: number; jumps: number; side: number };
  readonly cheese: { x: number; y: number };
  points: number;
  /** Seconds. */
  time: number;
}

export function newRain(): Rain {
  const mouse = { x: 240, y: 0, vy: 0, jumps: 0, side: 1 };
  return { width: 480, height: 480, mouse, cheese: { x: 240, y: -480 }, points: 0, time: 0 };
}

export function dropCheese({ cheese, height, width }: Rain, random: RandomSource): void {
  cheese.x = randomRange(reach, width - reach, random);
  cheese.y = -height;
}

/** From the ground, and once more in the air. Tells whether it could. */
export function jump({ mouse }: Rain): boolean {
  if (mouse.jumps === 2) return false;
  mouse.jumps++;
  mouse.vy = -jumpSpeed;
  return true;
}

/** Lets time pass, while the player steers by −1 to 1. Tells what has become of the cheese; then the next one may fall. */
export function moveRain(rain: Rain, dt: number, steer: number): 'caught' | 'missed' | undefined {
  const { cheese, mouse, points, width } = rain;
  rain.time += dt;
  if (steer !== 0) mouse.side = Math.sign(steer);
  mouse.x = Math.max(reach, Math.min(mouse.x + steer * runSpeed * dt, width - reach));
  mouse.vy += gravity * dt;
  mouse.y = Math.min(0, mouse.y + mouse.vy * dt);
  if (mouse.y === 0) mouse.vy = mouse.jumps = 0;
  cheese.y += (fallSpeed + faster * points) * dt;
  if (Math.hypot(cheese.x - mouse.x, cheese.y - mouse.y + middle) < reach) return 'caught';
  return cheese.y > 0 ? 'missed' : undefined;
}

/** The points for a cheese that is caught where it is now. */
export function worthOf({ cheese }: Rain): number {
  if (cheese.y < -300) return 3;
  return cheese.y < -150 ? 2 : 1;
}
