// Somebody who goes from place to place by himself, whatever his pad says.
import type { Athlete } from './athlete';
import type { Spot } from './numbers';

export class Walk {
  /** `rest` are the seconds that he lies before he goes; `speed` is in blocks a second. */
  constructor(
    private readonly places: Spot[],
    private readonly speed: number,
    private rest = 0,
  ) {}

  /** False when he has arrived. */
  step(athlete: Athlete, dt: number): boolean {
    this.rest -= dt;
    const [next] = this.places;
    if (this.rest > 0) return true;
    if (!next) return false;
    const distance = athlete.distanceTo(next);
    const part = Math.min(1, (this.speed * dt) / Math.max(0.001, distance));
    athlete.face(next.x - athlete.x, next.z - athlete.z);
    athlete.put(athlete.x + (next.x - athlete.x) * part, athlete.z + (next.z - athlete.z) * part);
    athlete.play('run');
    if (part === 1) this.places.shift();
    return this.places.length > 0;
  }
}
