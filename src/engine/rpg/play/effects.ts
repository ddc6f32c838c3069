// What shows and sounds for a moment. Nothing here decides anything.
import { MathUtils, Vector3 } from 'three';
import type { ParticleSpec } from '../../scene/particles';
import { rpgPrefs } from '../data/prefs';
import { rpgClips } from '../data/tables';
import type { RpgGame } from './game';
import type { RpgUnit } from './unit';

/** The walking height, and the size of one pixel of the picture. */
export const ground = 0.5;
export const pixel = 1 / 32;

/** The colour of gold, and of all numbers that always show. */
export const goldColor = '#ffd84a';

const mostPopups = 60;
const place = new Vector3();
const velocity = new Vector3();

/** Particles from a place, with a velocity of their own. */
export function puff(
  { host }: RpgGame,
  n: number,
  [x, y, z]: readonly [x: number, y: number, z: number],
  { up = 0, vx = 0, vz = 0, ...spec }: Omit<ParticleSpec, 'pos' | 'vel'> & { up?: number; vx?: number; vz?: number },
): void {
  host.fx({ ...spec, pos: place.set(x, y, z), vel: velocity.set(vx, up, vz) }, n);
}

/** A number or a short word over a place; players may not want to see those of damage. */
export function popup(game: RpgGame, x: number, y: number, z: number, text: string, color: string, big = false): void {
  if (!rpgPrefs().numbers && color !== goldColor) return;
  const { popups } = game;
  popups.push({ x: x + MathUtils.randFloatSpread(0.4), y, z, text, color, big, t: 0 });
  if (popups.length > mostPopups) popups.shift();
}

export function ringFx(
  game: RpgGame,
  x: number,
  z: number,
  color: string,
  radius: number,
  life: number,
  grow = false,
): void {
  game.effects.push({ kind: 'ring', x, z, color, radius, life, grow, t: 0 });
}

/** A burst that hurts: its ring shows how far. */
export function explosion(game: RpgGame, x: number, z: number, radius: number, color: string): void {
  ringFx(game, x, z, color, radius, 0.4, true);
  puff(game, 30, [x, ground + 0.3, z], {
    up: 2.5,
    spread: 2.2 * radius,
    life: 0.6,
    size: 3 * pixel,
    color,
    gravity: 4,
  });
  sound(game, 'rpg_boom', 'land', { vol: 0.6, pitch: [0.9, 1.1] });
}

/** The arc of a blow. */
export function swingFx({ effects }: RpgGame, { x, z }: RpgUnit, dx: number, dz: number, range: number): void {
  effects.push({ kind: 'swing', x, z, angle: Math.atan2(dz, dx), range, life: 0.18, t: 0 });
}

/** An effect, at a pitch between two. */
export function sound(
  { host }: RpgGame,
  id: string,
  fallback: string,
  { pitch = 1, vol = 1 }: { pitch?: number | readonly [lo: number, hi: number]; vol?: number } = {},
): void {
  const tone = typeof pitch === 'number' ? pitch : MathUtils.randFloat(pitch[0], pitch[1]);
  host.sfx(id, { pitch: tone, vol }, fallback);
}

export function shake({ host }: RpgGame, amount: number): void {
  if (rpgPrefs().shake) host.shake(amount);
}

/** How long the pictures stand still when a blow lands, how far the struck one leans away, and for how long. */
const holdTime = { usual: 0.04, crit: 0.08 } as const;
export const leanTime = 0.12;

/** Who is farther away has shot. */
const strikingReach = 3;
/** The third of the clip `fight`, in seconds. */
const strikingPicture = 2 / rpgClips.fight[2];

/** A blow is felt: both pictures stop for an instant, and who is struck leans away from it. */
export function impact(struck: RpgUnit, from: RpgUnit | undefined, isCrit: boolean): void {
  const hold = isCrit ? holdTime.crit : holdTime.usual;
  struck.actor.flash = 1;
  struck.actor.hold = hold;
  if (!from) return;
  const length = struck.dist(from) || 1;
  Object.assign(struck.actor.lean, { x: (struck.x - from.x) / length, z: (struck.z - from.z) / length, t: leanTime });
  if (from.dist(struck) > strikingReach) return;
  from.actor.hold = hold;
  // The picture that stands still is the one in which the blow lands.
  if (from.actor.anim === 'fight') from.actor.animT = Math.max(from.actor.animT, strikingPicture);
}
