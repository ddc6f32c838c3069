// What a foe fires: how many bullets, whither, how fast, and how long it rests after them.
import type { Foe } from '../entities/createEntity';
import type { FoeShot } from '../entities/foeKinds';

/** What a volley depends on. */
export type Shooter = Pick<Foe, 'boss' | 'hp' | 'maxHp' | 'shot' | 'fireRate' | 'spinA' | 'bossPhase'>;

export interface Volley {
  /** Bullets that leave at once. */
  readonly count: number;
  /** The first one's angle about the vertical, and the angle from each to the next. */
  readonly from: number;
  readonly step: number;
  readonly speed: number;
  /** Bullets that follow one by one. */
  readonly burst: number;
  /** Seconds to the next volley. */
  readonly pause: number;
}

const fullTurn = 2 * Math.PI;
const spiralStep = 0.42;
const fanStep = 0.22;
const bossPatterns: readonly FoeShot[] = ['ring', 'spiral', 'aimed', 'burst'];

/** The shooter's next volley, with `aim` as the angle to the player. It turns a spiral and a boss's round on by one. */
export function nextVolley(shooter: Shooter, aim: number): Volley {
  const { boss, fireRate, hp, maxHp } = shooter;
  const enraged = boss && hp < maxHp / 2;
  const strength = boss ? Math.min(1, Math.max(0, (maxHp - 200) / 280)) : 0;
  const speed = 4.2 + 1.2 * strength;
  const pause = (bossPause: number): number => (boss ? bossPause : 1 / fireRate) * (enraged ? 0.75 : 1);
  const more = (bossBullets: number): number => (boss ? Math.round(bossBullets) : 0);

  switch (boss ? bossPattern(shooter) : shooter.shot) {
    case 'spiral': {
      const count = 2 + more(strength) + (enraged ? 1 : 0);
      shooter.spinA += spiralStep;
      const step = fullTurn / count;
      return { count, from: shooter.spinA, step, speed: 0.9 * speed, burst: 0, pause: pause(1 / (5 + 4 * strength)) };
    }
    case 'aimed': {
      const count = 3 + more(2 * strength);
      const from = aim - ((count - 1) / 2) * fanStep;
      return { count, from, step: fanStep, speed: 1.3 * speed, burst: 0, pause: pause(0.9 - 0.2 * strength) };
    }
    case 'burst':
      return { count: 0, from: 0, step: 0, speed: 0, burst: 6 + more(3 * strength), pause: pause(1.2) };
    default: {
      const count = 10 + more(6 * strength + (enraged ? 4 : 0));
      const from = Math.PI * Math.random();
      return { count, from, step: fullTurn / count, speed, burst: 0, pause: pause(1 / fireRate) };
    }
  }
}

/** A boss goes through all patterns in turn; one that is at home in spirals stays much longer with each. */
function bossPattern(shooter: Shooter): FoeShot | undefined {
  shooter.bossPhase++;
  const volleys = shooter.shot === 'spiral' ? 24 : 4;
  return bossPatterns[Math.floor(shooter.bossPhase / volleys) % bossPatterns.length];
}
