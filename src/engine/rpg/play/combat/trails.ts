// What projectiles leave behind them in the air. It is many times a frame, so the records are used again and again.
import { Vector3 } from 'three';
import type { ParticleSpec } from '../../../scene/particles';
import { pixel } from '../effects';
import type { ProjectileLook, RpgGame, RpgProjectile } from '../game';

interface Trail {
  /** Particles a frame, and how likely they come. */
  readonly n: number;
  readonly chance: number;
  /** One of them at random; without any the projectile's own. */
  readonly colors: readonly (string | undefined)[];
  readonly spec: ParticleSpec;
}

const pos = new Vector3();
const rise = new Vector3(0, 1, 0);

const trails: Partial<Record<ProjectileLook, Trail>> = {
  fire: {
    n: 2,
    chance: 1,
    colors: ['#ffb040', '#ff4a1a'],
    spec: { pos, vel: rise, spread: 0.5, life: 0.45, size: 4 * pixel, sizeEnd: pixel },
  },
  orb: { n: 1, chance: 1, colors: ['#5a1a7a'], spec: { pos, spread: 0.3, life: 0.5, size: 4 * pixel, alpha: 0.8 } },
  bolt: { n: 2, chance: 1, colors: ['#ffffff', undefined], spec: { pos, spread: 1.2, life: 0.25, size: 2 * pixel } },
  spit: { n: 1, chance: 0.7, colors: [undefined], spec: { pos, spread: 0.3, life: 0.35, size: 3 * pixel, gravity: 3 } },
};

export function leaveTrail({ host }: RpgGame, { color, look, x, y, z }: RpgProjectile): void {
  const trail = trails[look];
  if (!trail || Math.random() >= trail.chance) return;
  const { colors, n, spec } = trail;
  pos.set(x, y, z);
  spec.color = colors[Math.floor(Math.random() * colors.length)] ?? color;
  host.fx(spec, n);
}
