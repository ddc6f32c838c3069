// What flies and flashes: shots, muzzles, blasts and grenades.
import {
  AdditiveBlending,
  BoxGeometry,
  Color,
  DynamicDrawUsage,
  Group,
  InstancedMesh,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  Quaternion,
  SphereGeometry,
  Vector3,
} from 'three';
import { toonMaterial } from '../../base/art';
import { releaseTree } from '../../base/shared';
import { Many } from '../../gamekit/many';
import type { StrikeGrenade } from '../play/match';
import type { Point } from '../play/space';

/**
 * A tracer is placed once, by `from`, `turn` and `length`, and after that only `t` changes. It
 * counts down from `life` to 0, and `t / life` is how bright the beam still is.
 */
interface Tracer {
  readonly from: Vector3;
  readonly turn: Quaternion;
  readonly length: number;
  readonly radius: number;
  readonly color: Color;
  t: number;
  readonly life: number;
}

interface Flash extends Readonly<Point> {
  /** Seconds left. */
  t: number;
}

/**
 * Unlike tracers and flashes, a blast counts `t` up. Once it reaches `blastTime` the blast is
 * over, and `addBlast` may take it again.
 */
interface Blast {
  readonly mesh: Mesh<SphereGeometry, MeshBasicMaterial>;
  t: number;
  /** How wide it grows. */
  radius: number;
}

/**
 * Both beam meshes have room for this many instances. `addTracer` never lets the list grow longer,
 * so each index in `showTracers` fits.
 */
const mostTracers = 160;
const mostFlashes = 40;
const blastTime = 0.45;

/**
 * `ahead` is the long axis of the beam box. The next three are scratch values, overwritten for
 * each beam; that works because `setMatrixAt` and `setColorAt` copy the numbers out at once.
 */
const ahead = new Vector3(0, 0, 1);
const size = new Vector3();
const matrix = new Matrix4();
const shade = new Color();
const white = new Color('#ffffff');

export class StrikeEffects {
  readonly root = new Group();
  private readonly tracers: Tracer[] = [];
  private readonly flashes: Flash[] = [];
  /** Those that are over wait for the next one: a new material would have its shader built anew, which takes a moment. */
  private readonly blasts: Blast[] = [];
  /**
   * The key is the grenade object itself, whose `pos` is read anew in each update, so nobody has
   * to report its movement.
   */
  private readonly nades = new Map<StrikeGrenade, Mesh>();
  /** They add their light, so a fading one only gets darker. */
  private readonly glows = beams(0.55);
  private readonly cores = beams(0.95);
  /**
   * Flashes and blasts share this shape. Its radius is 1, so the scale of a blast's mesh is its
   * radius in the world.
   */
  private readonly ball = new SphereGeometry(1, 14, 10);
  private readonly balls = new Many(
    this.ball,
    new MeshBasicMaterial({ color: '#fff3a0', blending: AdditiveBlending, transparent: true, depthWrite: false }),
    mostFlashes,
    false,
  );
  private readonly nadeShape = new SphereGeometry(0.14, 10, 8);
  private readonly nadeLook = toonMaterial({ color: '#ffcc33' });

  constructor(private readonly isIso: boolean) {
    this.root.add(this.glows, this.cores, this.balls);
  }

  addTracer(from: Readonly<Point>, to: Readonly<Point>, color: string, life: number): void {
    const way = new Vector3(to.x - from.x, to.y - from.y, to.z - from.z);
    const length = way.length();
    // So short a way has no dependable direction, and a length of 0 would make the division below
    // give NaN.
    if (length < 0.05) return;
    // New tracers go to the end and removals keep the order, so the first is the oldest. When
    // full, it gives way.
    if (this.tracers.length === mostTracers) this.tracers.shift();
    this.tracers.push({
      from: new Vector3(from.x, from.y, from.z),
      turn: new Quaternion().setFromUnitVectors(ahead, way.divideScalar(length)),
      length,
      radius: this.isIso ? 0.07 : 0.025,
      color: new Color(color),
      t: 1.6 * life,
      life: 1.6 * life,
    });
  }

  addFlash({ x, y, z }: Readonly<Point>): void {
    this.flashes.push({ x, y, z, t: 0.05 });
  }

  addBlast({ x, y, z }: Readonly<Point>, radius: number): void {
    // Takes the first blast that is over, else makes one. The list thus grows only to the largest
    // number ever burning at once.
    const blast = this.blasts.find(({ t }) => t >= blastTime) ?? this.newBlast();
    Object.assign(blast, { t: 0, radius });
    blast.mesh.position.set(x, y, z);
  }

  private newBlast(): Blast {
    // Each blast needs a material of its own, as each has its own opacity at any moment; only the
    // shape is shared.
    const look = new MeshBasicMaterial({ color: '#ffcc55', transparent: true, depthWrite: false });
    const blast = { mesh: new Mesh(this.ball, look), t: 0, radius: 0 };
    this.root.add(blast.mesh);
    this.blasts.push(blast);
    return blast;
  }

  setNade(grenade: StrikeGrenade, removed: boolean): void {
    // The old mesh goes first, so a second call for the same grenade replaces its mesh instead of
    // leaving one behind in the scene.
    this.nades.get(grenade)?.removeFromParent();
    this.nades.delete(grenade);
    if (removed) return;
    const mesh = new Mesh(this.nadeShape, this.nadeLook);
    mesh.castShadow = true;
    this.nades.set(grenade, mesh);
    this.root.add(mesh);
  }

  /** Once a frame. */
  update(dt: number): void {
    this.showTracers(dt);
    this.showFlashes(dt);
    for (const blast of this.blasts) {
      blast.t += dt;
      const { mesh, radius, t } = blast;
      // Halfway, at 0.225 s, a blast of radius 4 has part 0.5, scale 0.3 + 2 = 2.3 and opacity
      // 0.35. From part 1 on it is merely hidden, and `t` runs on until it is reused.
      const part = t / blastTime;
      mesh.visible = part < 1;
      mesh.scale.setScalar(0.3 + part * radius);
      mesh.material.opacity = 0.7 * (1 - part);
    }
    for (const [{ pos }, mesh] of this.nades) {
      mesh.position.set(pos.x, pos.y, pos.z);
      mesh.rotation.x += 8 * dt;
    }
  }

  private showFlashes(dt: number): void {
    const { balls, flashes, isIso } = this;
    balls.begin();
    // Backwards, so that removing an entry doesn't make the loop skip the next one.
    for (let i = flashes.length - 1; i >= 0; i--) {
      const flash = flashes[i];
      if (!flash) continue;
      // Also a slow frame shows it once.
      if (flash.t > 0) balls.put(flash.x, flash.y, flash.z, 0, isIso ? 0.18 : 0.1);
      else flashes.splice(i, 1);
      // Time is taken off after drawing. With frames of 0.02 s a flash is drawn at 0.05, 0.03 and
      // 0.01, and removed in the fourth frame.
      flash.t -= dt;
    }
    balls.end();
  }

  private showTracers(dt: number): void {
    const { cores, glows, tracers } = this;
    for (let i = tracers.length - 1; i >= 0; i--) {
      const tracer = tracers[i];
      if (!tracer) continue;
      tracer.t -= dt;
      if (tracer.t <= 0) tracers.splice(i, 1);
    }
    // A second pass, after the removals: the indices now run without gaps from 0, as `count` below
    // requires.
    for (const [i, { color, from, length, life, radius, t, turn }] of tracers.entries()) {
      const left = t / life;
      // The box is 1 long and starts at its origin, so scaling z by `length` makes it reach from
      // `from` to the target. The glow is 2.6 times as wide as the core: 0.182 against 0.07 when
      // `isIso`.
      glows.setMatrixAt(i, matrix.compose(from, turn, size.set(2.6 * radius, 2.6 * radius, length)));
      // All instances share one material and so one opacity; a single beam can fade only through
      // its colour.
      glows.setColorAt(i, shade.copy(color).multiplyScalar(left));
      cores.setMatrixAt(i, matrix.compose(from, turn, size.set(radius, radius, length)));
      cores.setColorAt(i, shade.copy(white).multiplyScalar(left));
    }
    for (const mesh of [glows, cores]) {
      mesh.count = tracers.length;
      mesh.visible = tracers.length > 0;
      mesh.instanceMatrix.needsUpdate = true;
      if (mesh.instanceColor) mesh.instanceColor.needsUpdate = true;
    }
  }

  /** Nothing flies any more. */
  clear(): void {
    this.tracers.length = 0;
    // Flashes and blasts are left alone and run out in the following updates.
    for (const mesh of this.nades.values()) mesh.removeFromParent();
    this.nades.clear();
  }

  dispose(): void {
    this.clear();
    releaseTree(this.root);
    // After `clear` no grenade mesh hangs below the root, so `releaseTree` can't reach these two
    // through it.
    for (const resource of [this.nadeShape, this.nadeLook]) resource.dispose();
    this.root.removeFromParent();
  }
}

function beams(opacity: number): InstancedMesh {
  const material = new MeshBasicMaterial({ opacity, transparent: true, depthWrite: false, blending: AdditiveBlending });
  // Moved by half its depth, the box begins at z = 0, which puts the start of the beam at the
  // instance's position.
  const mesh = new InstancedMesh(new BoxGeometry(1, 1, 1).translate(0, 0, 0.5), material, mostTracers);
  // The first `setColorAt` creates the colour buffer, so it is there before anything is drawn.
  mesh.setColorAt(0, white);
  mesh.instanceMatrix.setUsage(DynamicDrawUsage);
  // The instances move each time, while three.js keeps the bounds it once computed; culling by
  // those could drop beams that are in view.
  mesh.frustumCulled = false;
  mesh.renderOrder = 8;
  mesh.count = 0;
  return mesh;
}
