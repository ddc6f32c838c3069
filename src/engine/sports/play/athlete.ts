// One player of a match.

import type { RosterChar } from '../data/catalog';
import type { Spot } from './numbers';
import { idlePad, type SportPad } from './pads';

/** As on the sheets of the figures: `fight` is a blow, a kick or a cheer, `death` lies flat. */
export type AthleteClip = 'idle' | 'run' | 'fight' | 'death';

/** Of athletes, in blocks a second squared. It does not follow the speed of the ball. */
export const bodyGravity = 26;

/** Seconds that a blow shows. */
const fightTime = 6 / 14;

export class Athlete {
  /** On the floor of the court, and how high the feet are above it. */
  x = 0;
  z = 0;
  y = 0;
  vy = 0;
  /** Seconds left of a dive, a slide or the like; below 0 he gets up. */
  dive = 0;
  dvx = 0;
  dvz = 0;
  /** The person who steers him, by his place among the pads; −1 for the computer. */
  human = -1;
  /** What his person asked for in the last step; nothing where the computer plays him. */
  lastPad: Readonly<SportPad> = idlePad;
  /** What the computer can, from 0 to 1. */
  skill = 0.5;
  /** Seconds until he may touch the ball again. */
  cd = 0;
  /** Seconds since hit was pressed. */
  hitBuf = 9;
  /** Seconds left of the swing of a racket or stick. */
  swing = 0;
  /** Where he looks, along x and z; never longer than 1. */
  readonly facing = { x: 0, z: 1 };
  clip: AthleteClip = 'idle';
  /** Seconds into the clip. */
  clipT = 0;

  /** What the computer has in mind. */
  readonly ai = {
    /** Where it wants to stand. */
    tx: 0,
    tz: 0,
    /** Seconds until it thinks anew. */
    think: 0,
    jumpAt: -1,
    /** It goes for the ball. */
    chase: false,
    /** Seconds until it has understood what happened. */
    wait: 0,
    /** Numbers of the touches for which it has decided: to react, and to dive. */
    seen: -1,
    dive: -1,
  };

  constructor(
    readonly char: RosterChar,
    readonly team: number,
    readonly slot: number,
  ) {}

  /** Blocks a second. */
  get speed(): number {
    return 4 + 0.45 * this.char.speed;
  }

  get power(): number {
    return this.char.power;
  }

  get control(): number {
    return this.char.control;
  }

  get airborne(): boolean {
    return this.y > 0.05;
  }

  get isHuman(): boolean {
    return this.human >= 0;
  }

  /** Begins a clip; one that runs goes on. */
  play(clip: AthleteClip): void {
    if (clip === this.clip) return;
    this.clip = clip;
    this.clipT = 0;
  }

  /** Looks that way; a way of no length changes nothing. */
  face(x: number, z: number): void {
    const length = Math.hypot(x, z);
    if (length < 0.001) return;
    this.facing.x = x / length;
    this.facing.z = z / length;
  }

  put(x: number, z: number): void {
    this.x = x;
    this.z = z;
  }

  /** Stands on the ground, with nothing under way. */
  settle(): void {
    this.y = 0;
    this.vy = 0;
    this.dive = 0;
    this.play('idle');
  }

  /** Lets time pass for all that only counts down. */
  tick(dt: number): void {
    this.cd = Math.max(0, this.cd - dt);
    this.swing = Math.max(0, this.swing - dt);
    this.clipT += dt;
    if (this.clip === 'fight' && this.clipT >= fightTime) this.play('idle');
  }

  /** Lets him fly on and come down; true when he lands. */
  fall(dt: number): boolean {
    if (this.y <= 0 && this.vy <= 0) return false;
    this.y += this.vy * dt;
    this.vy -= bodyGravity * dt;
    if (this.y > 0) return false;
    this.y = 0;
    this.vy = 0;
    return true;
  }

  /** From the athlete to a place on the floor. */
  distanceTo({ x, z }: Readonly<Spot>): number {
    return Math.hypot(x - this.x, z - this.z);
  }
}
