// Ten pins, and the ball that meets them. All are discs on the lane.
import type { RandomSource } from '../../base/chance';
import { randomRange } from '../../base/chance';
import type { Point } from './sportMatch';

export interface Pin {
  x: number;
  z: number;
  vx: number;
  vz: number;
  /** It stands. */
  up: boolean;
  /** It has left the deck. */
  gone: boolean;
  /** How it lies, in radians. */
  rot: number;
}

export const lane = {
  foul: -5.5,
  head: 5.5,
  pit: 6.8,
  halfWidth: 0.62,
  /** Where a ball rolls that has left the lane. */
  gutter: 0.75,
} as const;

const spacing = 0.33;
const pinRadius = 0.07;
const ballReach = 0.2;
const fallenReach = 0.22;
/** Pins touch a little deeper than where they are pushed apart to. Without it, a ball in the middle leaves pins. */
const pinSoftness = 0.02;
const ballMass = 3.2;
const pinMass = 1.5;

/** Pins that meet so fast fall. */
const knockSpeed = 0.95;

interface Told {
  /** A pin falls, so hard. */
  fell(strength: number): void;
}

export class PinDeck {
  pins: Pin[] = [];

  constructor(
    private readonly random: RandomSource,
    private readonly told: Told,
  ) {
    this.rack();
  }

  /** All ten stand again. */
  rack(): void {
    const rows = [0, 1, 2, 3].flatMap(row => Array.from({ length: row + 1 }, (_, n) => ({ row, n })));
    this.pins = rows.map(({ n, row }) => ({
      x: lane.head + row * spacing * 0.866,
      z: (n - row / 2) * spacing,
      vx: 0,
      vz: 0,
      up: true,
      gone: false,
      rot: 0,
    }));
  }

  get standing(): number {
    return this.pins.filter(({ gone, up }) => up && !gone).length;
  }

  /** Takes away what lies. */
  sweep(): void {
    for (const pin of this.pins) {
      pin.gone ||= !pin.up;
      pin.vx = 0;
      pin.vz = 0;
    }
  }

  /** The middle of those that stand; 0 while all do. */
  get middle(): number {
    const left = this.pins.filter(({ gone, up }) => up && !gone);
    if (left.length === 0 || left.length === this.pins.length) return 0;
    return left.reduce((sum, { z }) => sum + z, 0) / left.length;
  }

  /** All are too slow to knock down another one, and only get slower. */
  get isDecided(): boolean {
    return this.pins.every(({ gone, vx, vz }) => gone || Math.hypot(vx, vz) < knockSpeed / 2.4);
  }

  meetBall(p: Readonly<Point>, v: Point): void {
    for (const pin of this.pins) {
      if (pin.gone) continue;
      const [dx, dz] = [pin.x - p.x, pin.z - p.z];
      const distance = Math.hypot(dx, dz);
      if (distance >= ballReach || distance <= 0.0001) continue;
      const [nx, nz] = [dx / distance, dz / distance];
      const approach = (v.x - pin.vx) * nx + (v.z - pin.vz) * nz;
      if (approach > 0) {
        const push = (2 * approach) / (1 / ballMass + 1 / pinMass);
        v.x -= (push / ballMass) * nx;
        v.z -= (push / ballMass) * nz;
        pin.vx += (push / pinMass) * nx + randomRange(-0.4, 0.4, this.random);
        pin.vz += (push / pinMass) * nz + randomRange(-0.6, 0.6, this.random);
        this.knock(pin, approach);
      }
      pin.x = p.x + nx * ballReach;
      pin.z = p.z + nz * ballReach;
    }
  }

  step(dt: number): void {
    const { pins } = this;
    for (let i = 0; i < pins.length; i++) {
      for (let j = i + 1; j < pins.length; j++) this.meet(pins[i] as Pin, pins[j] as Pin);
    }
    for (const pin of pins) if (!pin.gone) this.slide(pin, dt);
  }

  private meet(one: Pin, other: Pin): void {
    if (one.gone || other.gone) return;
    const reach = one.up && other.up ? 2 * pinRadius : fallenReach;
    const [dx, dz] = [other.x - one.x, other.z - one.z];
    const distance = Math.hypot(dx, dz);
    if (distance >= reach - pinSoftness || distance <= 0.0001) return;
    const [nx, nz] = [dx / distance, dz / distance];
    const approach = (one.vx - other.vx) * nx + (one.vz - other.vz) * nz;
    if (approach > 0) {
      const push = 0.9 * approach;
      one.vx -= push * nx;
      one.vz -= push * nz;
      other.vx += push * nx;
      other.vz += push * nz;
      if (approach > knockSpeed) {
        this.knock(one, approach);
        this.knock(other, approach);
      }
    }
    const apart = (reach - distance) / 2;
    one.x -= nx * apart;
    one.z -= nz * apart;
    other.x += nx * apart;
    other.z += nz * apart;
  }

  private slide(pin: Pin, dt: number): void {
    const speed = Math.hypot(pin.vx, pin.vz);
    pin.x += pin.vx * dt;
    pin.z += pin.vz * dt;
    const slower = 1 - (pin.up ? 6 : 2.2) * dt;
    pin.vx *= slower;
    pin.vz *= slower;
    if (!pin.up) pin.rot += 3 * speed * dt;
    const leaves = pin.x > lane.pit || Math.abs(pin.z) > 0.92;
    if (leaves || speed > 1.7) this.knock(pin, speed);
    pin.gone ||= leaves;
  }

  private knock(pin: Pin, strength: number): void {
    if (!pin.up) return;
    pin.up = false;
    pin.rot = randomRange(-0.3, 0.3, this.random);
    this.told.fell(strength);
  }
}
