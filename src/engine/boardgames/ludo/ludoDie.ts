// The die: it is thrown, turns and bounces, and lands on the value that was drawn before.
import {
  BoxGeometry,
  CanvasTexture,
  CircleGeometry,
  Euler,
  Group,
  MathUtils,
  Mesh,
  type MeshToonMaterial,
  Quaternion,
  SRGBColorSpace,
  Vector3,
} from 'three';
import { hardPixels, toonMaterial } from '../../base/art';
import { lyingMark, type Mark } from '../../boardkit/marks';

const side = 0.8;
const rest = 0.75;
const rollTime = 0.75;

/** The part of the roll's time, counted down, in which it turns towards its value. */
const settles = 0.45;

/** The value of each side of the cube, in the order of its materials, and where that side looks. */
const faces: readonly (readonly [value: number, normal: Vector3])[] = [
  [3, new Vector3(1, 0, 0)],
  [4, new Vector3(-1, 0, 0)],
  [1, new Vector3(0, 1, 0)],
  [6, new Vector3(0, -1, 0)],
  [2, new Vector3(0, 0, 1)],
  [5, new Vector3(0, 0, -1)],
];

type Pips = readonly (readonly [x: number, y: number])[];

const twoPips: Pips = [[9, 9], [23, 23]]; // biome-ignore format: pips read in one line
const fourPips: Pips = [[9, 9], [23, 9], [9, 23], [23, 23]]; // biome-ignore format: pips read in one line
const middlePip: Pips = [[16, 16]];

/** Of the values from 1 to 6. */
const pips: readonly Pips[] = [
  middlePip,
  twoPips,
  [...twoPips, ...middlePip],
  fourPips,
  [...fourPips, ...middlePip],
  [8, 16, 24].flatMap(y => [[9, y] as const, [23, y] as const]),
];

const up = new Vector3(0, 1, 0);
const turn = new Quaternion();
const angles = new Euler();

export class LudoDie {
  /** Stands on the board's centre. */
  readonly root = new Group();
  /** How large it is to be seen; it grows and shrinks by itself. */
  size = 1;

  private readonly cube: Mesh<BoxGeometry, MeshToonMaterial[]>;
  private readonly shadow: Mark = lyingMark(new CircleGeometry(0.5, 16), '#000000', 0.3);
  private readonly target = new Quaternion();
  private readonly spin = new Vector3();
  /** Seconds left of the roll. */
  private rolling = 0;
  private time = 0;

  constructor() {
    const materials = faces.map(([value]) => toonMaterial({ map: dieFaceTexture(value) }));
    this.cube = new Mesh(new BoxGeometry(side, side, side), materials);
    this.cube.position.y = rest;
    this.shadow.position.y = 0.01;
    this.root.add(this.shadow, this.cube);
  }

  /** Throws it, to land on this value. */
  roll(value: number): void {
    const [, normal] = faces.find(([shown]) => shown === value) ?? [value, up];
    this.target.setFromUnitVectors(normal, up);
    this.target.premultiply(turn.setFromAxisAngle(up, MathUtils.randFloat(0, 2 * Math.PI)));
    this.spin.set(MathUtils.randFloatSpread(20), MathUtils.randFloatSpread(20), MathUtils.randFloatSpread(20));
    this.rolling = rollTime;
  }

  /** It lies still, and nobody hears how it would have landed. */
  stop(): void {
    this.rolling = 0;
  }

  /** Tells whether it has landed in this frame. While it is waited for, it bobs. */
  update(dt: number, isAwaited: boolean): boolean {
    this.time += dt;
    this.root.scale.setScalar(MathUtils.damp(this.root.scale.x, this.size, 9, dt));
    const wasRolling = this.rolling > 0;
    this.rolling = Math.max(0, this.rolling - dt);
    if (this.rolling > 0) this.tumble(dt, this.rolling / rollTime);
    else if (wasRolling) this.cube.quaternion.copy(this.target);
    if (this.rolling === 0) this.lift(isAwaited ? Math.sin(this.time / 0.3) * 0.08 : 0);
    return wasRolling && this.rolling === 0;
  }

  /** `n` falls from 1 to 0. */
  private tumble(dt: number, n: number): void {
    const { x, y, z } = this.spin;
    const { quaternion } = this.cube;
    quaternion.multiply(turn.setFromEuler(angles.set(x * dt * n, y * dt * n, z * dt * n)));
    if (n < settles) quaternion.slerp(this.target, 1 - n / settles);
    this.lift(Math.abs(Math.sin(2.5 * Math.PI * n)) * 1.4 * n);
  }

  private lift(height: number): void {
    this.cube.position.y = rest + height;
    this.shadow.scale.setScalar(1 / (1 + Math.max(0, height)));
  }
}

function dieFaceTexture(value: number): CanvasTexture {
  const canvas = Object.assign(document.createElement('canvas'), { width: 32, height: 32 });
  const context = canvas.getContext('2d');
  if (context) {
    context.fillStyle = '#2b1a12';
    context.fillRect(0, 0, 32, 32);
    context.fillStyle = '#fff8e6';
    context.fillRect(3, 3, 26, 26);
    context.fillStyle = value === 1 ? '#c8312a' : '#2b1a12';
    for (const [x, y] of pips[value - 1] ?? []) context.fillRect(x - 3, y - 3, 6, 6);
  }
  const texture = hardPixels(new CanvasTexture(canvas));
  texture.colorSpace = SRGBColorSpace;
  return texture;
}
