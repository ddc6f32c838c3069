// An enemy as the rules know it: where it is, what it does, where it hurts and how it takes a stomp.
import type { Vector3 } from 'three';
import type { BlockWorld } from '../level/blockWorld';
import { colorPowerNames } from '../level/colorPowers';
import type { ColorPower, EntityDef, View } from '../level/definition';
import { numberOf } from '../level/values';
import { alongAxis, depthAxis, roundCell, viewToWorld } from '../level/views';
import { type EnemyKind, type EnemySpec, enemyKind, enemyKinds } from './enemyKinds';
import { enemyMoves } from './enemyMoves';
import { Entity } from './entity';

export type EnemyEvent = 'dead' | 'dash' | 'rise' | 'slam';
export type EnemyMode = 'idle' | 'dash' | 'rise' | 'bite' | 'sink' | 'attack';

/** What an enemy knows of the level in a step. */
export interface EnemyContext {
  readonly world: BlockWorld;
  readonly view: View;
  /** Where the player is along the view's axis, and how high. */
  readonly pu: number;
  readonly py: number;
  /** What is below this height has fallen out of the level. */
  readonly killY: number;
  /** The level is not played in the plane of the view: ground and walls count only at the enemy's own depth. */
  readonly open: boolean;
}

/** A box in the plane of a view, by its centre and half its size. */
export interface BodyBox {
  u: number;
  y: number;
  hw: number;
  hh: number;
}

const gravity = 34;
const maxFall = 18;
/** A falling body is a little narrower, so that it doesn't catch on the wall beside it. */
const fallingSlack = 0.04;

const stompInvuln = 1;
const stompCool = 1.2;
/** Seconds for which it reels from a stomp; the player is still rising off it. */
const reelTime = 0.2;

/** The first and the last picture of being squashed. Who has none is gone at once. */
const lastFrames: Partial<Record<EnemyKind, readonly [first: number, last: number]>> = { blob: [4, 6], slime: [6, 8] };
const lastFrameTime = 0.09;
const dyingTime = 0.28;

/** A slime below this frame lies flat: it can neither hurt nor be stomped. */
const risenFrame = 2;
const wave = { half: 1.9, halfH: 0.35 };

export class EnemyBody extends Entity {
  readonly kind: EnemyKind;
  /** While this power is on, the enemy is only a shade. */
  readonly color: ColorPower | undefined;
  readonly spec: EnemySpec;
  readonly range: number;
  readonly spd: number;
  // The body's centre, in the world.
  x: number;
  y: number;
  z: number;
  vy = 0;
  grounded = false;
  /** The side of the view to which it looks. */
  dir: 1 | -1 = 1;
  readonly home: { readonly x: number; readonly y: number; readonly z: number };
  hp: number;
  /** Seconds left in which a stomp does nothing. */
  invuln = 0;
  /** The picture on show, and the seconds that it has been. */
  frame = 0;
  ft = 0;
  mode: EnemyMode = 'idle';
  /** Seconds of the mode: gone by, or left of a dash. */
  mt = 0;
  /** Seconds before the next attack. */
  cool = 0;
  dying = false;

  // Where it is in the view of the step that runs.
  along = 0;
  depth = 0;
  readonly events: EnemyEvent[] = [];

  private readonly box: BodyBox = { u: 0, y: 0, hw: 0, hh: 0 };
  private readonly waveBox: BodyBox = { u: 0, y: 0, hw: wave.half, hh: wave.halfH };
  private readonly bodyAlone: readonly BodyBox[] = [this.box];
  private readonly bodyAndWave: readonly BodyBox[] = [this.box, this.waveBox];

  constructor(def: EntityDef) {
    super(def);
    this.kind = enemyKind(def.kind);
    this.color = colorPowerNames.find(color => color === def.color);
    this.spec = enemyKinds[this.kind];
    this.range = numberOf(def, 'range', this.spec.range);
    this.spd = numberOf(def, 'speed', 1);
    this.hp = this.spec.hp;
    const [x, y, z] = def.pos;
    this.home = { x, y: y - 0.5 + this.spec.hh, z };
    this.x = x;
    this.y = this.home.y;
    this.z = z;
    this.billboard = true;
    this.place();
  }

  override center(out: Vector3): Vector3 {
    return out.set(this.x, this.y, this.z);
  }

  /** Its colour is the active power: it neither hurts nor can be stomped. */
  phased({ state }: BlockWorld): boolean {
    return this.color !== undefined && this.color === state.activeColor;
  }

  harmful(): boolean {
    return !this.dying && !this.reeling && this.risen;
  }

  stompable(): boolean {
    return !this.dying && this.invuln <= 0 && this.risen;
  }

  /** It has just been stomped and lives. */
  get reeling(): boolean {
    return this.invuln > stompInvuln - reelTime;
  }

  /** The box that can be stomped; reused by the next call. */
  body(view: View): BodyBox {
    const { box, spec } = this;
    box.u = alongAxis(this.x, this.z, view);
    box.hw = spec.hw;
    box.hh = this.halfHeight();
    box.y = this.y - spec.hh + box.hh;
    return box;
  }

  /** All boxes that hurt; reused by the next call. */
  hurtBoxes(view: View): readonly BodyBox[] {
    const { u } = this.body(view);
    if (!this.slamming) return this.bodyAlone;
    this.waveBox.u = u + this.dir * (this.spec.hw + wave.half);
    this.waveBox.y = this.y - this.spec.hh + wave.halfH;
    return this.bodyAndWave;
  }

  /** Takes a stomp. True when it was the last. */
  stomp(): boolean {
    this.hp--;
    if (this.hp > 0) {
      this.invuln = stompInvuln;
      this.mode = 'idle';
      this.frame = 0;
      this.cool = stompCool;
      return false;
    }
    this.dying = true;
    this.ft = 0;
    this.frame = lastFrames[this.kind]?.[0] ?? this.frame;
    return true;
  }

  /** Moves it one step. The list of what happened is reused by the next step. */
  step(dt: number, context: EnemyContext): readonly EnemyEvent[] {
    this.events.length = 0;
    if (!this.alive) return this.events;
    this.invuln = Math.max(0, this.invuln - dt);
    this.cool = Math.max(0, this.cool - dt);
    if (this.dying) {
      this.die(dt);
      return this.events;
    }
    this.along = alongAxis(this.x, this.z, context.view);
    this.depth = depthAxis(this.x, this.z, context.view);
    if (this.kind !== 'ghost') this.fall(dt, context);
    if (this.alive) enemyMoves[this.kind](this, dt, context);
    const { x, z } = viewToWorld(this.along, this.depth, context.view);
    this.x = x;
    this.z = z;
    this.place();
    return this.events;
  }

  /** Stands the group where the body is. */
  place(): void {
    const { anchor, hh } = this.spec;
    this.obj.position.set(this.x, this.y - (anchor === 'bottom' ? hh : 0), this.z);
  }

  /** One that comes back is as it was at the start. */
  override revive(): void {
    super.revive();
    this.hp = this.spec.hp;
    this.dying = false;
    this.mode = 'idle';
    this.frame = 0;
    this.vy = this.ft = this.mt = this.cool = this.invuln = 0;
    this.x = this.home.x;
    this.y = this.home.y;
    this.z = this.home.z;
    this.place();
  }

  /** Whether a box of this size would meet something solid. */
  blocked(along: number, y: number, hw: number, hh: number, { open, view, world }: EnemyContext): boolean {
    if (!open) return world.boxSolid(along, y, hw, hh, view);
    const { x, z } = viewToWorld(along, this.depth, view);
    return world.sphereSolid(x, y - hh + hw, z, hw);
  }

  /** The depth of the ground at its feet's height, at a place along the view; nothing where there is none. */
  groundDepth(along: number, { open, view, world }: EnemyContext): number | undefined {
    const row = roundCell(this.y - this.spec.hh - 0.5);
    if (!open) {
      const block = world.frontSolid(roundCell(along), row, view);
      return block && depthAxis(block.x, block.z, view);
    }
    const { x, z } = viewToWorld(along, this.depth, view);
    return world.solid3(roundCell(x), row, roundCell(z)) ? this.depth : undefined;
  }

  private get risen(): boolean {
    return this.kind !== 'slime' || this.frame >= risenFrame;
  }

  /** A brute's club is on the ground, and its wave rolls. */
  private get slamming(): boolean {
    return this.kind === 'brute' && this.mode === 'attack' && this.frame >= 9 && this.frame <= 13;
  }

  private halfHeight(): number {
    if (this.kind === 'slime') return 0.12 + 0.085 * Math.min(5, this.frame);
    return this.slamming ? 0.62 * this.spec.hh : this.spec.hh;
  }

  private die(dt: number): void {
    this.ft += dt;
    const frames = lastFrames[this.kind];
    if (frames && this.ft <= dyingTime) {
      this.frame = Math.min(frames[1], frames[0] + Math.floor(this.ft / lastFrameTime));
      return;
    }
    this.remove();
    this.events.push('dead');
  }

  private fall(dt: number, context: EnemyContext): void {
    const { hh, hw } = this.spec;
    this.vy = Math.max(-maxFall, this.vy - gravity * dt);
    const y = this.y + this.vy * dt;
    this.grounded = this.blocked(this.along, y, hw - fallingSlack, hh, context);
    if (!this.grounded) {
      this.y = y;
      if (y < context.killY) this.remove();
      return;
    }
    this.y = roundCell(y - hh) + 0.5 + hh;
    this.vy = 0;
    // It walks on the ground nearest to the viewer, so that nothing hides it.
    this.depth = this.groundDepth(this.along, context) ?? this.depth;
  }
}
