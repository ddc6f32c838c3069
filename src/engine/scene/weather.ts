// Rain, snow and embers: small boxes that fill the view and wrap round it, and the lightning of a storm.
import {
  AdditiveBlending,
  BoxGeometry,
  Color,
  DynamicDrawUsage,
  Group,
  InstancedMesh,
  MathUtils,
  Matrix4,
  MeshBasicMaterial,
  NormalBlending,
  type Vector3,
} from 'three';
import { wrapOnce } from '../base/common';
import type { WeatherDef } from '../level/definition';

/**
 * How one kind of weather looks and moves. Sizes and lengths are in world units, and drift and
 * fall are speeds.
 */
interface WeatherPreset {
  readonly count: number;
  readonly size: readonly [width: number, height: number, depth: number];
  readonly color: string;
  /** Units a second; negative rises. */
  readonly fall: number;
  readonly drift: number;
  readonly opacity: number;
  readonly additive?: boolean;
}

/**
 * The keys double as the list of falling kinds, through FallingWeather. A new entry here also
 * needs one in tints, since the constructor looks its colour up by the same key.
 */
const weatherPresets = {
  rain: { count: 900, size: [0.05, 0.55, 0.05], color: '#9fc6ff', fall: 22, drift: 1.2, opacity: 0.75 },
  snow: { count: 650, size: [0.1, 0.1, 0.1], color: '#ffffff', fall: 1.6, drift: 0.9, opacity: 0.95 },
  embers: {
    count: 260,
    size: [0.09, 0.09, 0.09],
    color: '#ff8a2a',
    fall: -1.8,
    drift: 0.7,
    opacity: 1,
    additive: true,
  },
} as const satisfies Record<string, WeatherPreset>;

type FallingWeather = keyof typeof weatherPresets;

const emberColors = ['#ff8a2a', '#ffb347', '#ff5a14', '#ffd27a'];
const tints = {
  rain: { color: '#6f86a8', amount: 0.32 },
  snow: { color: '#dfeaff', amount: 0.22 },
  embers: { color: '#ff7a3a', amount: 0.3 },
  none: { color: '#ffffff', amount: 0 },
} as const;

/**
 * Half the depth of the filled space. Depth is given out once by scatter and not changed by fall,
 * so nothing wraps along it.
 */
const depthHalf = 14;
/**
 * Sideways units a second, added to the sway. Against a fall of 22 it gives a slope of about 2.4 /
 * 22 = 0.11, close to rainTilt, so change them together.
 */
const rainWind = 2.4;
/** Drops lie along their way. */
const rainTilt = 0.12;

/** What the weather lays over the picture's colours. */
export interface WeatherTint {
  readonly color: Color;
  amount: number;
}

/**
 * Boxes are kept as offsets from a moving centre, not as world positions, so they travel with the
 * view. Each update moves the offsets, then writes them out as instance matrices. Without a
 * falling kind there is no mesh, and update does nothing.
 */
export class Weather {
  readonly def: WeatherDef | undefined;
  readonly root = new Group();
  readonly mesh: InstancedMesh<BoxGeometry, MeshBasicMaterial> | undefined;
  /** 0 to 1: how much of it there is. */
  strength = 1;
  /** 1 at a strike, fading. */
  flash = 0;
  onLightning: () => void = () => {};

  /**
   * Set together with mesh: both exist or neither does.
   */
  private readonly preset: WeatherPreset | undefined;
  /**
   * Three numbers a box: across the view, up, and into the depth.
   */
  private readonly offsets: Float32Array;
  /**
   * One angle a box, from 0 to 2π, so that they don't sway or glow in step.
   */
  private readonly phases: Float32Array;
  private readonly tintNow: WeatherTint;
  private t = 0;
  /**
   * Seconds to the next strike, counted down only while the rain is strong enough.
   */
  private nextFlash = 6;
  private seeded = false;

  constructor(def?: WeatherDef) {
    this.def = def;
    const falling = fallingType(def);
    this.tintNow = { color: new Color(tints[falling ?? 'none'].color), amount: 0 };
    this.preset = falling && weatherPresets[falling];
    // Intensity is held between 0.1 and 2, so rain has 90 to 1800 boxes, and an intensity of 0
    // still gives 90. With no falling kind the count is 0 and both arrays are empty.
    const count = this.preset ? Math.round(this.preset.count * MathUtils.clamp(def?.intensity ?? 1, 0.1, 2)) : 0;
    this.offsets = new Float32Array(count * 3);
    this.phases = Float32Array.from({ length: count }, () => Math.random() * 2 * Math.PI);
    if (!this.preset) return;
    this.mesh = fallingBoxes(this.preset, count);
    if (falling === 'embers') colorEmbers(this.mesh);
    this.root.add(this.mesh);
  }

  get type(): WeatherDef['type'] {
    return this.def?.type ?? 'none';
  }

  get lightning(): number {
    return this.flash;
  }

  /** Keeps the weather round the camera's target. The view's size is in world units. */
  update(dt: number, centre: Vector3, viewW: number, viewH: number, yaw: number): void {
    const { mesh, preset } = this;
    if (!mesh || !preset) return;
    this.t += dt;
    // Below this strength the method returns early: the clock runs on, but the boxes stand still
    // and no strike is counted.
    mesh.visible = this.strength > 0.01;
    mesh.material.opacity = preset.opacity * this.strength;
    if (!mesh.visible) return;
    // The filled space is 1.3 times the view, so boxes wrap outside the picture. A view 20 wide
    // gives 13 to each side.
    const halfW = 0.65 * viewW;
    const halfH = 0.65 * viewH;
    // This waits for the first visible update because the view's size isn't known before.
    if (!this.seeded) this.scatter(halfW, halfH);
    this.fall(dt, preset, halfW, halfH);
    this.place(mesh, centre, yaw);
    this.strike(dt);
  }

  /** The colour over the picture; the record is reused. */
  tint(): WeatherTint {
    const type = fallingType(this.def) ?? 'none';
    // A strike lifts the rain's tint for a moment: 0.32 falls to 0.02 at full flash and comes back
    // as the flash fades.
    const amount = tints[type].amount - (type === 'rain' ? 0.3 * this.flash : 0);
    // Callers share this record, so an amount read earlier changes with the next call.
    this.tintNow.amount = amount * this.strength;
    return this.tintNow;
  }

  private scatter(halfW: number, halfH: number): void {
    this.seeded = true;
    const halves = [halfW, halfH, depthHalf];
    for (let i = 0; i < this.offsets.length; i++) this.offsets[i] = (Math.random() * 2 - 1) * (halves[i % 3] ?? 0);
  }

  private fall(dt: number, preset: WeatherPreset, halfW: number, halfH: number): void {
    const { offsets, phases } = this;
    const wind = this.type === 'rain' ? rainWind : 0;
    for (let i = 0; i < phases.length; i++) {
      // The sway is a speed, not a place, so it is multiplied by dt below. It swings between plus
      // and minus drift.
      const sway = Math.sin(1.3 * this.t + (phases[i] ?? 0)) * preset.drift;
      offsets[i * 3] = wrapOnce((offsets[i * 3] ?? 0) + (sway + wind) * dt, halfW);
      offsets[i * 3 + 1] = wrapOnce((offsets[i * 3 + 1] ?? 0) - preset.fall * dt, halfH);
    }
  }

  private place(mesh: InstancedMesh, centre: Vector3, yaw: number): void {
    const { offsets, phases } = this;
    const glows = this.type === 'embers';
    // Boxes turn with the camera's yaw, and the tilt is applied inside that turn, so rain leans
    // the same way on screen from each side.
    turn.makeRotationY(yaw);
    if (this.type === 'rain') turn.multiply(tilt);
    // The view's sideways direction on the ground is (cos yaw, -sin yaw). Depth runs at right
    // angles to it, which gives the swapped terms in setPosition.
    const acrossX = Math.cos(yaw);
    const acrossZ = -Math.sin(yaw);
    for (let i = 0; i < phases.length; i++) {
      const across = offsets[i * 3] ?? 0;
      const deep = offsets[i * 3 + 2] ?? 0;
      box.copy(turn);
      // Embers pulse between 0.6 and 1.1 of their size.
      if (glows) box.multiplyScalar(0.6 + 0.5 * Math.abs(Math.sin(3 * this.t + (phases[i] ?? 0))));
      // multiplyScalar scales all sixteen elements. Left scaled, the last one would divide the
      // size out again when the matrix is applied.
      box.elements[15] = 1;
      box.setPosition(
        centre.x + acrossX * across - acrossZ * deep,
        centre.y + (offsets[i * 3 + 1] ?? 0),
        centre.z + acrossZ * across + acrossX * deep,
      );
      mesh.setMatrixAt(i, box);
    }
    // Without this, three would not send the new matrices to the graphics card.
    mesh.instanceMatrix.needsUpdate = true;
  }

  private strike(dt: number): void {
    // A full flash is gone after 0.4 seconds. It fades before the checks below, so it also dies
    // away when the rain weakens.
    this.flash = Math.max(0, this.flash - 2.5 * dt);
    // A def that leaves lightning unset has it; only false turns it off.
    if (this.type !== 'rain' || this.def?.lightning === false || this.strength <= 0.6) return;
    this.nextFlash -= dt;
    if (this.nextFlash > 0) return;
    this.flash = 1;
    // The next strike comes 7 to 17 seconds later. Flash and timer are set before the callback,
    // which therefore sees the strike in place.
    this.nextFlash = 7 + Math.random() * 10;
    this.onLightning();
  }
}

/**
 * Scratch matrices shared by all Weather objects. Their values hold only within one call of place;
 * tilt is never written to.
 */
const turn = new Matrix4();
const tilt = new Matrix4().makeRotationZ(rainTilt);
const box = new Matrix4();

function fallingType(def: WeatherDef | undefined): FallingWeather | undefined {
  return def && isFalling(def.type) ? def.type : undefined;
}

function isFalling(type: string): type is FallingWeather {
  // hasOwn looks at the table's own keys only, so an inherited name such as toString doesn't pass.
  return Object.hasOwn(weatherPresets, type);
}

function fallingBoxes(preset: WeatherPreset, count: number): InstancedMesh<BoxGeometry, MeshBasicMaterial> {
  const material = new MeshBasicMaterial({
    color: preset.color,
    transparent: true,
    opacity: preset.opacity,
    depthWrite: false,
    fog: false,
    blending: preset.additive ? AdditiveBlending : NormalBlending,
  });
  const mesh = new InstancedMesh(new BoxGeometry(...preset.size), material, count);
  mesh.instanceMatrix.setUsage(DynamicDrawUsage);
  // The boxes move every frame, and a bounding sphere worked out earlier would not follow them, so
  // three could drop them while they are in view.
  mesh.frustumCulled = false;
  mesh.renderOrder = 30;
  return mesh;
}

function colorEmbers(mesh: InstancedMesh): void {
  const color = new Color();
  // The colours go round in turn: ember 5 gets entry 5 % 4 = 1. setColorAt copies the value, so
  // one Color serves them all.
  for (let i = 0; i < mesh.count; i++) mesh.setColorAt(i, color.set(emberColors[i % emberColors.length] ?? '#ffffff'));
}
