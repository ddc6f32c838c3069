// Bubbles that rise from a few places in the ground.
import {
  BufferAttribute,
  BufferGeometry,
  CanvasTexture,
  DynamicDrawUsage,
  Points,
  PointsMaterial,
  SRGBColorSpace,
  Vector3,
} from 'three';
import type { Vec3 } from '../../level/definition';

/**
 * Slots are grouped by emitter: 0 to 13 belong to the first, 14 to 27 to the second.
 */
const perEmitter = 14;
/** Seconds that a bubble lives, and from one burst of a place to the next. */
const lifetime = 5;
/**
 * Sideways speed as a share of the rising speed, at most about 0.47, which is a lean of 25
 * degrees.
 */
const widest = Math.tan((25 * Math.PI) / 180);

/**
 * A fixed set of bubbles drawn as one cloud of points. None is added or removed later: `update`
 * moves each one and, once it is too old, puts it back at its emitter.
 */
export class BubbleEmitters {
  readonly points: Points<BufferGeometry, PointsMaterial>;
  /** Told of the place, every few seconds for each. */
  onBurst: (place: Vector3) => void = () => {};
  /**
   * These same vectors are handed to `onBurst`, so a listener that changes one moves the emitter.
   */
  private readonly origins: readonly Vector3[];
  private readonly ages: Float32Array;
  private readonly velocities: Float32Array;
  private readonly timers: Float32Array;
  private readonly places: BufferAttribute;

  constructor(emitters: readonly Vec3[]) {
    this.origins = emitters.map(place => new Vector3(...place));
    const count = perEmitter * emitters.length;
    this.places = new BufferAttribute(new Float32Array(3 * count), 3).setUsage(DynamicDrawUsage);
    this.velocities = new Float32Array(3 * count);
    this.ages = new Float32Array(count);
    for (let slot = 0; slot < count; slot++) {
      this.respawn(slot);
      // Replaces the zero age set by `respawn`, so that the bubbles don't all start again at the
      // same moment.
      this.ages[slot] = lifetime * Math.random();
    }
    this.timers = Float32Array.from(emitters, () => lifetime * Math.random());
    this.points = new Points(new BufferGeometry().setAttribute('position', this.places), bubbleMaterial());
    // The points move every frame but their bounding sphere isn't recomputed, so culling could
    // hide bubbles still in view.
    this.points.frustumCulled = false;
  }

  update(dt: number): void {
    const { ages, places, timers, velocities } = this;
    for (let slot = 0; slot < ages.length; slot++) {
      const age = (ages[slot] ?? 0) + dt;
      ages[slot] = age;
      if (age > lifetime) {
        this.respawn(slot);
        continue;
      }
      const at = 3 * slot;
      // A sway along x, out of step from slot to slot; at 0.3 units per second it shifts a bubble
      // by about 0.075 to either side.
      const x = (velocities[at] ?? 0) + Math.sin(4 * age + slot) * 0.3;
      places.setXYZ(
        slot,
        places.getX(slot) + x * dt,
        places.getY(slot) + (velocities[at + 1] ?? 0) * dt,
        places.getZ(slot) + (velocities[at + 2] ?? 0) * dt,
      );
    }
    places.needsUpdate = true;
    for (let i = 0; i < timers.length; i++) {
      const left = (timers[i] ?? 0) - dt;
      // The overshoot is dropped: 0.01 s left and a step of 0.016 s give one burst and a full 5 s
      // again. A very long step also bursts just once.
      timers[i] = left > 0 ? left : lifetime;
      const origin = this.origins[i];
      if (left <= 0 && origin) this.onBurst(origin);
    }
  }

  /** Lets a bubble begin again, near its emitter. */
  private respawn(slot: number): void {
    const origin = this.origins[Math.floor(slot / perEmitter)];
    if (!origin) return;
    const angle = 2 * Math.PI * Math.random();
    const radius = Math.random();
    const [x, z] = [Math.cos(angle), Math.sin(angle)];
    this.places.setXYZ(slot, origin.x + x * radius, origin.y, origin.z + z * radius);
    const aside = widest * Math.random();
    const speed = 1.6 + 1.2 * Math.random();
    // Bubbles drift away from the middle on the side where they began, so the column widens
    // upwards. At 1.6 to 2.8 units per second they rise 8 to 14 units in a lifetime.
    this.velocities.set([x * aside * speed, speed, z * aside * speed], 3 * slot);
    this.ages[slot] = 0;
  }
}

function bubbleMaterial(): PointsMaterial {
  const map = new CanvasTexture(drawBubble());
  map.colorSpace = SRGBColorSpace;
  // Without depth writing, the clear parts of one bubble don't hide those behind it. The faint
  // middle has alpha 0.05 * 0.55 = 0.0275, just above the alpha test, so lowering the opacity much
  // would cut it out.
  return new PointsMaterial({
    map,
    size: 0.55,
    opacity: 0.55,
    alphaTest: 0.02,
    transparent: true,
    depthWrite: false,
  });
}

/** A thin bright rim, and a light at its upper left. */
function drawBubble(): HTMLCanvasElement {
  const side = 64;
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side });
  const context = canvas.getContext('2d');
  if (!context) return canvas;
  const disc = (
    x: number,
    y: number,
    radius: number,
    stops: readonly (readonly [at: number, alpha: number])[],
  ): void => {
    const shade = context.createRadialGradient(x, y, 0, x, y, radius);
    for (const [at, alpha] of stops) shade.addColorStop(at, `rgba(255, 255, 255, ${alpha})`);
    context.fillStyle = shade;
    // Fills the whole square, and the last stop's colour continues beyond the radius, so each list
    // must end at alpha 0.
    context.fillRect(0, 0, side, side);
  };
  const middle = side / 2;
  disc(middle, middle, middle, [
    [0, 0.05],
    [0.72, 0.12],
    [0.86, 0.85],
    [0.95, 0.35],
    [1, 0],
  ]);
  disc(0.31 * side, 0.29 * side, 0.16 * side, [
    [0, 0.95],
    [1, 0],
  ]);
  return canvas;
}
