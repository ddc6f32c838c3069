// What a skill's effect is told, and what several of them show.
import type { ParticleSpec } from '../../../scene/particles';
import type { Skill } from '../../data/design';
import { ground, puff } from '../effects';
import type { Aim, RpgGame } from '../game';
import type { RpgUnit, Spot } from '../unit';
import { after } from '../waits';

export interface SkillCast {
  readonly id: string;
  readonly skill: Skill;
  readonly hero: RpgUnit;
  /** To the aim; of length 1. */
  readonly dir: Readonly<Spot>;
  readonly aim: Aim;
  /** At least 1. */
  readonly rank: number;
}

/** Seconds between two steps of what goes on by itself: one comes in each frame. */
const stepTime = 0.016;

/** Does it now, and again in each frame until it tells that it is over. */
export function eachFrame(game: RpgGame, run: () => boolean): void {
  if (run()) after(game, stepTime, () => eachFrame(game, run));
}

/** Particles that fly out on a circle. */
export function burstRing(
  game: RpgGame,
  n: number,
  { x, z }: Readonly<Spot>,
  {
    radius = 0,
    speed,
    ...spec
  }: Omit<ParticleSpec, 'pos' | 'vel'> & { readonly radius?: number; readonly speed: number },
): void {
  for (let i = 0; i < n; i++) {
    const angle = (2 * Math.PI * (i + Math.random())) / n;
    const [dx, dz] = [Math.cos(angle), Math.sin(angle)];
    puff(game, 1, [x + radius * dx, ground + 0.2, z + radius * dz], { ...spec, vx: speed * dx, vz: speed * dz });
  }
}
