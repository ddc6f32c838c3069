// Sparks, dust and drops: a pool of square points that lives in flat arrays and is drawn with one call.
import {
  AdditiveBlending,
  BufferAttribute,
  BufferGeometry,
  Color,
  type ColorRepresentation,
  DynamicDrawUsage,
  NormalBlending,
  Points,
  ShaderMaterial,
  Vector3,
} from 'three';
import { lerp } from '../base/common';
import { artOrWhite } from './artOrWhite';

/** What to spawn. Lengths are world units, times are seconds. */
export interface ParticleSpec {
  pos: Vector3;
  vel?: Vector3;
  /** Random velocity added to each axis; the depth axis gets less of it. */
  spread?: number;
  life?: number;
  size?: number;
  /** Size at the end of its life; without it the size stays. */
  sizeEnd?: number;
  color?: ColorRepresentation;
  alpha?: number;
  /** Loss of velocity a second. */
  drag?: number;
  /** Downward acceleration; negative rises. */
  gravity?: number;
  /** Stays where the pool's collider reports a hit. */
  sticky?: boolean;
  stickLife?: number;
  stickSize?: number;
  /** Floats in the level's air: where little is drawn, nothing is drawn for its sake. */
  inAir?: boolean;
}

/** Where a particle at this position hits something, or nothing. */
export type ParticleCollider = (position: Vector3) => Vector3 | undefined;

/** A particle's numbers that only the pool itself reads, side by side in one array. */
const field = {
  life: 0,
  lifeTotal: 1,
  sizeStart: 2,
  sizeEnd: 3,
  gravity: 4,
  drag: 5,
  alpha: 6,
  stick: 7,
  stickLife: 8,
  stickSize: 9,
} as const;
const fieldCount = 10;

const stick = { free: 0, flying: 1, stuck: 2 } as const;

/** What sticks dries a little darker. */
const driedColor = { red: 0.75, other: 0.6 };

const vertexShader = /* glsl */ `
  attribute vec4 tone;
  attribute float size;
  uniform float scale;
  varying vec4 vTone;

  void main() {
    vTone = tone;
    gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
    gl_PointSize = size * scale;
  }
`;

const fragmentShader = /* glsl */ `
  uniform sampler2D square;
  varying vec4 vTone;

  void main() {
    float alpha = vTone.a * texture2D(square, gl_PointCoord).a;
    if (alpha < 0.01) discard;
    gl_FragColor = vec4(vTone.rgb, alpha);
    #include <colorspace_fragment>
  }
`;

export class ParticlePool {
  readonly cap: number;
  /** Living particles; they fill the slots from 0 on without gaps. */
  n = 0;
  /** Seconds until the last of those is gone that aren't of the level's air. */
  busyFor = 0;
  readonly points: Points<BufferGeometry, ShaderMaterial>;
  collider: ParticleCollider | undefined;

  private readonly positions: Float32Array;
  private readonly tones: Float32Array;
  private readonly sizes: Float32Array;
  private readonly velocities: Float32Array;
  private readonly records: Float32Array;
  private readonly streams: readonly StreamedAttribute[];
  private readonly scale = { value: 50 };

  constructor(capacity: number, additive: boolean) {
    this.cap = capacity;
    this.positions = new Float32Array(capacity * 3);
    this.tones = new Float32Array(capacity * 4);
    this.sizes = new Float32Array(capacity);
    this.velocities = new Float32Array(capacity * 3);
    this.records = new Float32Array(capacity * fieldCount);

    const position = new StreamedAttribute(this.positions, 3);
    const tone = new StreamedAttribute(this.tones, 4);
    const size = new StreamedAttribute(this.sizes, 1);
    this.streams = [position, tone, size];
    const geometry = new BufferGeometry();
    geometry.setAttribute('position', position).setAttribute('tone', tone).setAttribute('size', size);
    geometry.setDrawRange(0, 0);
    const material = new ShaderMaterial({
      uniforms: { scale: this.scale, square: { value: artOrWhite('fx_square') } },
      vertexShader,
      fragmentShader,
      transparent: true,
      depthWrite: false,
      blending: additive ? AdditiveBlending : NormalBlending,
    });
    this.points = new Points(geometry, material);
    this.points.frustumCulled = false;
    this.points.renderOrder = additive ? 20 : 10;
  }

  /** Pixels of the image for each world unit. */
  setScale(pixelsPerUnit: number): void {
    this.scale.value = pixelsPerUnit;
  }

  /** Adds particles. A full pool gives up the one in slot 0 for each new one. */
  spawn(spec: ParticleSpec, count = 1): void {
    spawnColor.set(spec.color ?? '#ffffff');
    for (let i = 0; i < count; i++) {
      if (this.n === this.cap) this.kill(0);
      this.fill(this.n, spec);
      this.n++;
    }
  }

  update(dt: number): void {
    const { records } = this;
    this.busyFor = Math.max(0, this.busyFor - dt);
    for (let slot = this.n - 1; slot >= 0; slot--) {
      const at = slot * fieldCount;
      const life = read(records, at + field.life) - dt;
      if (life <= 0) {
        this.kill(slot);
        continue;
      }
      records[at + field.life] = life;
      if (read(records, at + field.stick) !== stick.stuck) this.move(slot, dt);
      const left = read(records, at + field.life) / read(records, at + field.lifeTotal);
      this.sizes[slot] = lerp(read(records, at + field.sizeEnd), read(records, at + field.sizeStart), left);
      this.tones[slot * 4 + 3] = read(records, at + field.alpha) * Math.min(1, 3 * left);
    }
    this.points.geometry.setDrawRange(0, this.n);
    if (this.n > 0) for (const stream of this.streams) stream.upload(this.n);
  }

  /** Removes every particle at once. */
  clear(): void {
    this.n = this.busyFor = 0;
    this.points.geometry.setDrawRange(0, 0);
  }

  /** Removes one particle: the last one moves into its slot. */
  kill(slot: number): void {
    this.n--;
    moveSlot(this.positions, 3, this.n, slot);
    moveSlot(this.tones, 4, this.n, slot);
    moveSlot(this.sizes, 1, this.n, slot);
    moveSlot(this.velocities, 3, this.n, slot);
    moveSlot(this.records, fieldCount, this.n, slot);
  }

  private fill(slot: number, spec: ParticleSpec): void {
    const { pos, vel, spread = 0, life = 1, size = 0.2, sizeEnd = size, alpha = 1 } = spec;
    write3(this.positions, slot * 3, pos.x, pos.y, pos.z);
    const side = 2 * spread;
    const vx = (vel?.x ?? 0) + (Math.random() - 0.5) * side;
    const vy = (vel?.y ?? 0) + (Math.random() - 0.5) * side;
    const vz = (vel?.z ?? 0) + (Math.random() - 0.5) * side * 0.3;
    write3(this.velocities, slot * 3, vx, vy, vz);
    write3(this.tones, slot * 4, spawnColor.r, spawnColor.g, spawnColor.b);
    this.tones[slot * 4 + 3] = alpha;

    const lifeNow = life * (0.7 + 0.6 * Math.random());
    if (!spec.inAir) this.busyFor = Math.max(this.busyFor, lifeNow);
    const sizeFactor = 0.7 + 0.6 * Math.random();
    this.sizes[slot] = size * sizeFactor;
    const { records } = this;
    const at = slot * fieldCount;
    records[at + field.life] = lifeNow;
    records[at + field.lifeTotal] = lifeNow;
    records[at + field.sizeStart] = size * sizeFactor;
    records[at + field.sizeEnd] = sizeEnd * sizeFactor;
    records[at + field.gravity] = spec.gravity ?? 0;
    records[at + field.drag] = spec.drag ?? 0;
    records[at + field.alpha] = alpha;
    records[at + field.stick] = spec.sticky ? stick.flying : stick.free;
    records[at + field.stickLife] = spec.stickLife ?? 6;
    records[at + field.stickSize] = spec.stickSize ?? 1.8 * size * sizeFactor;
  }

  private move(slot: number, dt: number): void {
    const { positions, velocities, records } = this;
    const at = slot * fieldCount;
    const to = slot * 3;
    const slowed = Math.exp(-read(records, at + field.drag) * dt);
    const vx = read(velocities, to) * slowed;
    const vy = read(velocities, to + 1) * slowed - read(records, at + field.gravity) * dt;
    const vz = read(velocities, to + 2) * slowed;
    write3(velocities, to, vx, vy, vz);
    const x = read(positions, to) + vx * dt;
    const y = read(positions, to + 1) + vy * dt;
    const z = read(positions, to + 2) + vz * dt;
    write3(positions, to, x, y, z);
    if (!this.collider || read(records, at + field.stick) !== stick.flying) return;
    const hit = this.collider(flyingTo.set(x, y, z));
    if (hit) this.settle(slot, hit);
  }

  private settle(slot: number, hit: Vector3): void {
    const { records, tones } = this;
    const at = slot * fieldCount;
    write3(this.positions, slot * 3, hit.x, hit.y, hit.z);
    records[at + field.stick] = stick.stuck;
    records[at + field.life] = records[at + field.lifeTotal] = read(records, at + field.stickLife);
    records[at + field.sizeStart] = records[at + field.sizeEnd] = read(records, at + field.stickSize);
    const tone = slot * 4;
    const { red, other } = driedColor;
    write3(tones, tone, read(tones, tone) * red, read(tones, tone + 1) * other, read(tones, tone + 2) * other);
  }
}

const spawnColor = new Color();
const flyingTo = new Vector3();

/** An attribute that sends only its living part to the GPU, with one range record for all its life. */
class StreamedAttribute extends BufferAttribute {
  private readonly range = { start: 0, count: 0 };

  constructor(array: Float32Array, itemSize: number) {
    super(array, itemSize);
    this.setUsage(DynamicDrawUsage);
  }

  upload(items: number): void {
    this.range.count = items * this.itemSize;
    this.updateRanges[0] = this.range;
    this.needsUpdate = true;
  }
}

function read(array: Float32Array, index: number): number {
  return array[index] ?? 0;
}

function write3(array: Float32Array, index: number, a: number, b: number, c: number): void {
  array[index] = a;
  array[index + 1] = b;
  array[index + 2] = c;
}

function moveSlot(array: Float32Array, width: number, from: number, to: number): void {
  array.copyWithin(to * width, from * width, (from + 1) * width);
}
