// The scene of a board game: its camera, its figures, which walk, jump and strike, its marks, and steps that come later.
import { Group, MathUtils, type Object3D, Vector3 } from 'three';
import { platformBridge } from '../base/bridge';
import { cameraEase } from '../base/common';
import { releaseTree } from '../base/shared';
import type { EngineHooks, SoundOptions } from '../module';
import { BoardSprite, type SpriteOptions } from './boardSprite';
import type { BoardConfig } from './config';
import { boardPrefs } from './prefs';

/** What differs from game to game in how the board is handled. */
export interface BoardFeel {
  /** Least and greatest visible height. */
  readonly zoom: readonly [least: number, greatest: number];
  /** The part of a figure's width in which a click hits it. */
  readonly pickBand: readonly [from: number, to: number];
  readonly jumpHeight: number;
  /** The least seconds of a jump, and of a walk. */
  readonly jumpTime: number;
  readonly walkTime: number;
  /** Seconds from a strike to the next step. */
  readonly strikeTime: number;
}

const usualFeel: BoardFeel = {
  zoom: [5, 26],
  pickBand: [0.25, 0.75],
  jumpHeight: 0.8,
  jumpTime: 0.4,
  walkTime: 0.2,
  strikeTime: 0.9,
};

interface Tween {
  readonly sprite: BoardSprite;
  readonly from: Vector3;
  readonly to: Vector3;
  /** Seconds run, and in all. */
  t: number;
  readonly dur: number;
  /** Height of a jump; 0 for a walk. */
  readonly arc: number;
  readonly done: (() => void) | undefined;
}

interface Wait {
  /** Seconds left. */
  t: number;
  readonly run: () => void;
}

const speedFactors = { normal: 1, fast: 1.8, turbo: 3 } as const;

const turnStep = Math.PI / 4;
const quarter = Math.PI / 2;
const cameraPull = 7;
const lowestPitch = 0.35;
const highestPitch = 1.45;

/** Radians for each pixel of a drag. */
const dragYaw = 0.008;
const dragPitch = 0.005;

/** Width to height of the narrowest window that shows a whole board at the usual zoom. Narrower ones show more of it. */
const wholeBoard = 0.84;
/** In these the board is seen from higher above, which fills them better. */
const uprightElevation = 54;

/** How much of its greater breadth a narrow window shows of a board that stands on a corner. Only its frame may be cut. */
const cornerRoom = 0.7;

export abstract class BoardStage {
  readonly cfg: BoardConfig;
  readonly host: EngineHooks;
  readonly root = new Group();

  /** The visible height while the board's edges run along the window's. */
  private height = 0;
  /** Where the camera is on its way to, in radians. */
  yawWant = 0;
  pitchWant = 0;
  /** What the camera looks at. */
  readonly look = new Vector3();

  readonly sprites: BoardSprite[] = [];
  readonly tweens: Tween[] = [];
  readonly waits: Wait[] = [];
  readonly marks = new Group();

  protected readonly feel: BoardFeel;
  private walks = false;
  /** Seconds: all figures breathe by it, so that few pictures show it. */
  private breath = 0;
  /** Of the window for which the camera was set. */
  private narrow = narrowness();
  /** Degrees, as the game wants to look down, and the pitch that came of them. */
  private elevation = 0;
  private usualPitch = 0;
  /** Where the board stood before the drag that turns it. */
  private yawBefore: number | undefined;

  constructor(cfg: BoardConfig, host: EngineHooks, feel: BoardFeel = usualFeel) {
    this.cfg = cfg;
    this.host = host;
    this.feel = feel;
    this.root.add(this.marks);
    this.showHeight(cfg.zoom);
    this.lookDown(cfg.elevation);
  }

  // The camera.

  /** The visible height. A board on its corner is broader, and a narrow window shows all of it. */
  get viewH(): number {
    const { yaw } = this.host.cam;
    const breadth = Math.abs(Math.sin(yaw)) + Math.abs(Math.cos(yaw));
    return this.narrow > 1 && this.showsBoard() ? this.height * (1 + cornerRoom * (breadth - 1)) : this.height;
  }

  set viewH(height: number) {
    this.height = height;
  }

  /** The camera looks at a board, and not at the way between two. */
  protected showsBoard(): boolean {
    return true;
  }

  /** Shows this many blocks from top to bottom, and in a narrow window as many more as it takes to see the whole board. */
  showHeight(height: number): void {
    this.viewH = height * this.narrow;
  }

  /** The camera's elevation in degrees. */
  lookDown(degrees: number): void {
    this.elevation = degrees;
    this.usualPitch = MathUtils.degToRad(this.narrow > 1 ? Math.max(degrees, uprightElevation) : degrees);
    this.pitchWant = this.usualPitch;
  }

  /** The window has another shape, as when a phone is turned: what was in sight stays there. */
  protected fitWindow(): void {
    const before = this.narrow;
    this.narrow = narrowness();
    this.height *= this.narrow / before;
    // Who has tilted the board himself keeps it so.
    if (this.pitchWant === this.usualPitch) this.lookDown(this.elevation);
  }

  /** Turns the camera to this yaw by the short way, unless the player has locked the board. */
  aim(yaw: number): void {
    if (!boardPrefs().lockCamera) this.yawWant = this.near(yaw, this.host.cam.yaw);
  }

  /** Turns the board by so many eighths, also a locked one. One that a drag has left crooked is straight again. */
  turn(eighths: number): void {
    this.yawWant = (Math.round(this.yawWant / turnStep) + eighths) * turnStep;
    this.pitchWant = this.usualPitch;
  }

  /** The angle that is the same as `angle` and lies nearest to the other. */
  near(angle: number, other: number): number {
    return other + Math.atan2(Math.sin(angle - other), Math.cos(angle - other));
  }

  /** The yaw at which the camera looks along this direction of the ground. */
  yawToward(dx: number, dz: number): number {
    return Math.atan2(-dx, -dz);
  }

  /**
   * Moves a point so that who looks at it has a part of the picture free for a card: on the right of a wide window, at the
   * foot of an upright one.
   */
  giveWay(point: Vector3, width: number, height: number): void {
    const { yaw } = this.host.cam;
    const [sin, cos] = [Math.sin(yaw), Math.cos(yaw)];
    const aspect = window.innerWidth / window.innerHeight;
    const aside = aspect > 1 ? width * this.viewH * aspect : 0;
    const nearer = aspect > 1 ? 0 : (height * this.viewH) / Math.sin(this.pitchWant);
    point.x += cos * aside + sin * nearer;
    point.z += cos * nearer - sin * aside;
  }

  // Sound, and what comes later.

  snd(id: string, fallback?: string, options: SoundOptions = {}): void {
    this.host.sfx(id, options, fallback);
  }

  /** Tells the platform of a happy moment. */
  happy(): void {
    platformBridge.happytime();
  }

  /** Runs the step after so many seconds. They also pass while the game is paused. */
  after(seconds: number, run: () => void): void {
    this.waits.push({ t: seconds, run });
  }

  // Figures.

  addSprite(sheet: string, options: Partial<SpriteOptions> = {}): BoardSprite {
    const sprite = new BoardSprite(this.host.pictures, sheet, { h: this.cfg.pieceHeight, ...options });
    this.sprites.push(sprite);
    this.root.add(sprite.root);
    return sprite;
  }

  removeSprite(sprite: BoardSprite): void {
    const place = this.sprites.indexOf(sprite);
    if (place >= 0) this.sprites.splice(place, 1);
    sprite.root.removeFromParent();
    sprite.dispose();
  }

  /** Takes all figures away. Moves under way end without their `done`: who calls this sees to what waits for them. */
  clearSprites(): void {
    for (const sprite of [...this.sprites]) this.removeSprite(sprite);
    this.tweens.length = 0;
  }

  /** How much faster than usual the player wants to see things. */
  get haste(): number {
    return speedFactors[boardPrefs().speed];
  }

  /** Squares a second. */
  get speed(): number {
    return this.cfg.moveSpeed * this.haste;
  }

  /** Lets a figure walk or jump straight to a place, in no less than `least` seconds. */
  tween(sprite: BoardSprite, from: Vector3, to: Vector3, jump: boolean, done?: () => void, least = 0): void {
    const distance = from.distanceTo(to);
    if (distance > 0.01) sprite.facing.set(to.x - from.x, to.z - from.z).normalize();
    sprite.play('run');
    const { jumpHeight, jumpTime, walkTime } = this.feel;
    const dur = Math.max(least, jump ? jumpTime : walkTime, distance / this.speed);
    this.tweens.push({ sprite, from: from.clone(), to: to.clone(), t: 0, dur, arc: jump ? jumpHeight : 0, done });
  }

  /** Lets a figure go from point to point; `onStep` hears of each step's end, with the number of steps done. */
  walk(
    sprite: BoardSprite,
    points: readonly Vector3[],
    jump: boolean,
    done?: () => void,
    onStep?: (steps: number) => void,
  ): void {
    const step = (i: number): void => {
      const [from, to] = points.slice(i, i + 2);
      if (!from || !to) {
        done?.();
        return;
      }
      const arrive = (): void => {
        onStep?.(i + 1);
        step(i + 1);
      };
      this.tween(sprite, from, to, jump, arrive, jump ? 0.3 : 0.12);
    };
    step(0);
  }

  /** One figure strikes another, which falls and is gone soon after; `done` runs when it lies. */
  strike(attacker: BoardSprite | undefined, victim: BoardSprite, done?: () => void, squeak = 'chess_squeak'): void {
    if (attacker) {
      const { x, z } = victim.root.position.clone().sub(attacker.root.position);
      if (Math.hypot(x, z) > 0.01) attacker.facing.set(x, z).normalize();
      victim.facing.copy(attacker.facing).negate();
      attacker.play('fight');
    }
    this.snd('chess_attack', 'dash');
    this.after(0.22, () => {
      this.fell(victim);
      this.snd('chess_hit', 'hurt');
      this.burstAt(victim.root.position, 0.6, '#ffffff', 18);
      this.after(0.12, () => this.snd(squeak, 'death', { vol: 0.8 }));
    });
    if (done) this.after(this.feel.strikeTime, done);
  }

  /** What the player wants of this figure, if it is one, can't be. */
  refuse(figure?: BoardSprite): void {
    figure?.shake();
    this.snd('chess_invalid', 'deny');
  }

  /** The figure falls, and fades away. */
  fell(sprite: BoardSprite): void {
    sprite.dying = true;
    sprite.play('death');
  }

  burstAt({ x, y, z }: Vector3, above: number, color: string, n: number): void {
    this.host.burst(new Vector3(x, y + above, z), color, n);
  }

  // Marks on the board.

  mark<Shape extends Object3D>(shape: Shape, { x, y, z }: Vector3, lift = 0.006): Shape {
    shape.position.set(x, y + lift, z);
    this.marks.add(shape);
    return shape;
  }

  clearMarks(): void {
    releaseTree(this.marks);
  }

  // A frame.

  protected moveCamera(dt: number): void {
    const { cam } = this.host;
    const part = 1 - Math.exp(-cameraPull * dt);
    cam.yaw += (this.near(this.yawWant, cam.yaw) - cam.yaw) * part;
    cam.pitch += (this.pitchWant - cam.pitch) * part;
  }

  protected runWaits(dt: number): void {
    for (const wait of this.waits) wait.t -= dt;
    if (!this.waits.some(({ t }) => t <= 0)) return;
    for (const wait of this.waits.filter(({ t }) => t <= 0)) {
      // A step before it may have dropped all that was to come.
      const place = this.waits.indexOf(wait);
      if (place < 0) continue;
      this.waits.splice(place, 1);
      wait.run();
    }
  }

  protected runTweens(dt: number): void {
    const walks = this.tweens.some(({ arc }) => arc === 0);
    if (walks !== this.walks) this.host.loop('board-run', walks ? 'chess_run' : undefined, { vol: 0.35, rate: 1 });
    this.walks = walks;
    for (const tween of [...this.tweens]) {
      const { arc, done, dur, from, sprite, to } = tween;
      // One that ended before may have cleared the board.
      const place = this.tweens.indexOf(tween);
      if (place < 0) continue;
      tween.t += dt;
      const n = Math.min(1, tween.t / dur);
      sprite.root.position.lerpVectors(from, to, cameraEase(n));
      sprite.hop = Math.sin(Math.PI * n) * arc;
      if (n < 1) continue;
      this.tweens.splice(place, 1);
      sprite.hop = 0;
      sprite.play('idle');
      done?.();
    }
  }

  protected animateSprites(dt: number): void {
    const { cam } = this.host;
    const camera = this.host.camera();
    this.breath += dt;
    for (const sprite of this.sprites) sprite.update(dt, camera, cam.yaw, this.breath);
    if (this.sprites.some(({ dead }) => dead)) {
      for (const sprite of this.sprites.filter(({ dead }) => dead)) this.removeSprite(sprite);
    }
  }

  protected stopLoops(): void {
    this.walks = false;
    this.host.loop('board-amb');
    this.host.loop('board-run');
  }

  protected zoomBy(factor: number): void {
    const [least, greatest] = this.feel.zoom;
    this.viewH = MathUtils.clamp(this.height * factor, least, greatest * this.narrow);
  }

  protected dragBy(dx: number, dy: number): void {
    if (boardPrefs().lockCamera) return;
    this.yawBefore ??= this.yawWant;
    this.yawWant -= dragYaw * dx;
    this.pitchWant = MathUtils.clamp(this.pitchWant + dragPitch * dy, lowestPitch, highestPitch);
  }

  /** A board that was let go turns on to the nearest quarter: nobody plays on a crooked one. */
  protected straighten(): void {
    const { yawBefore } = this;
    this.yawBefore = undefined;
    if (yawBefore === undefined || !this.showsBoard()) return;
    this.yawWant = yawBefore + quarter * Math.round((this.yawWant - yawBefore) / quarter);
  }
}

/** A window in which the board is as wide as it can be: no choice makes it larger. */
export function isNarrowWindow(): boolean {
  return narrowness() > 1;
}

/** How much more a narrow window has to show from top to bottom; 1 in all others. */
function narrowness(): number {
  return Math.max(1, (wholeBoard * window.innerHeight) / Math.max(1, window.innerWidth));
}
