// What shows for a moment, what flies, and ground that hurts.
import {
  AdditiveBlending,
  BufferGeometry,
  CircleGeometry,
  DoubleSide,
  type Group,
  Line,
  LineBasicMaterial,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  RingGeometry,
  Vector3,
} from 'three';
import { releaseTree } from '../../base/shared';
import { hammerSpot } from '../play/combat/areas';
import { ground, pixel, puff } from '../play/effects';
import type { RpgArea, RpgEffect, RpgGame, RpgProjectile } from '../play/game';
import type { IconAtlas } from './icons';
import { type Cell, colorOf, layFlat, type Quad, type Quads } from './quads';
import { spotCells, wholeCell } from './spots';

/** Width and height of what flies, the picture that it is, and its light. */
const projectileLooks: Readonly<Record<RpgProjectile['look'], readonly [w: number, h: number, cell?: Cell]>> = {
  arrow: [0.9, 0.22, spotCells.arrow],
  bone: [1.3, 0.32, spotCells.bone],
  fire: [0.95, 0.95],
  orb: [0.75, 0.75],
  bolt: [0.45, 0.45],
  spit: [0.5, 0.5],
};

/**
 * Width of a ring's line when its effect gives no `inner`: radius 2 leaves a hole of 1.85, and
 * very small rings keep one of 0.01.
 */
const ringLine = 0.15;
/** Radians a second. */
const hammerTurns = 16;
/**
 * In radians, half of it to each side of the blow's angle.
 */
const swingArc = 1.8;
/** A meteor comes from this far up and aside. */
const fallHeight = 12;
const fallAside = 4;

type Mutable<T> = { -readonly [K in keyof T]: T[K] };

/**
 * `across` and `up` are the very arrays that `quad` holds, so writing into them changes the quad.
 * One quad serves all pictures because `Quads.add` copies its numbers at once.
 */
const across: [number, number, number] = [0, 0, 0];
const up: [number, number, number] = [0, 0, 0];
const quad: Mutable<Quad> = { x: 0, y: 0, z: 0, across, up, cell: wholeCell, color: colorOf('#ffffff') };

export class EffectLooks {
  /** The meshes of what has a shape of its own. */
  private readonly meshes = new Map<RpgEffect | RpgArea, Object3D>();

  constructor(
    private readonly game: RpgGame,
    private readonly root: Group,
    /** Solid pictures, and light. */
    private readonly solid: Quads,
    private readonly light: Quads,
    private readonly goods: Quads,
    private readonly icons: IconAtlas,
  ) {}

  /**
   * Ages the game's effects and takes the spent ones out of its list, then shows areas and
   * projectiles, whose time it leaves alone. It runs backwards so that a splice doesn't skip the
   * next effect.
   */
  update(dt: number): void {
    const { areas, effects, projectiles } = this.game;
    for (let i = effects.length - 1; i >= 0; i--) {
      const effect = effects[i] as RpgEffect;
      effect.t += dt;
      // At the end of its life an effect goes without being shown again, so `show` gets a `part`
      // below 1.
      if (effect.t >= effect.life) effects.splice(i, 1);
      else this.show(effect, effect.t / effect.life);
    }
    for (const area of areas) this.showArea(area);
    for (const projectile of projectiles) this.showProjectile(projectile);
    // Meshes are keyed by the effect or area object itself. Once that object has left its list,
    // for whatever reason, its mesh is freed here.
    for (const [what, mesh] of this.meshes) {
      if (effects.includes(what as RpgEffect) || areas.includes(what as RpgArea)) continue;
      this.meshes.delete(what);
      this.root.remove(mesh);
      freeMesh(mesh);
    }
  }

  private show(effect: RpgEffect, part: number): void {
    // `Figures` draws ghosts as pictures of their unit; here they merely age.
    if (effect.kind === 'ghost') return;
    if (effect.kind === 'shaft') {
      // Full until three quarters of its life, then fading: at 0.9 the alpha is 4 * 0.1 = 0.4.
      this.layAlong(
        this.solid,
        effect.x,
        ground + 0.1,
        effect.z,
        effect.angle,
        -0.5,
        0.7,
        0.2,
        spotCells.arrow,
        Math.min(1, 4 * (1 - part)),
      );
      return;
    }
    if (effect.kind === 'meteor') {
      // Mind the order x, z, y. The fall is a straight line to the effect's place: halfway
      // through, it is 2 blocks short in both x and z, and 6 above the ground.
      const [x, z, y] = [
        effect.x - fallAside * (1 - part),
        effect.z - fallAside * (1 - part),
        ground + fallHeight * (1 - part),
      ];
      this.glow(x, y, z, 1.6, '#ff8a3a');
      this.glow(x, y, z, 0.8, '#fff0c0');
      puff(this.game, 1, [x, y, z], { spread: 0.6, life: 0.5, size: 3 * pixel, color: '#ffb040' });
      return;
    }
    const mesh = this.meshOf(effect, () => buildEffect(effect));
    // A growing ring starts at a fifth of its size and is full at half its life: 0.2 + 1.6 * 0.5 =
    // 1. A bolt must stay at 1, since its points are places in the level and scaling would shift
    // them.
    const scale = effect.kind === 'ring' && effect.grow ? Math.min(1, 0.2 + 1.6 * part) : 1;
    mesh.scale.set(scale, 1, scale);
    fade(mesh, 1 - part);
  }

  private showArea(area: RpgArea): void {
    const { color, kind, life, t, x, z } = area;
    if (kind === 'hammer') {
      const spot = hammerSpot(area);
      this.glow(spot.x, 1.1, spot.z, 0.9, color);
      this.layAlong(this.goods, spot.x, 1.1, spot.z, hammerTurns * t, 0, 0.9, 0.9, this.icons.cellOf('sk_martelo'), 1);
      return;
    }
    // The ring shows from the start, the light after 0.3. The light's size then swings between
    // 0.35 and 0.65.
    if (kind === 'trap') {
      layFlat(this.solid, x, z, 0.03, 0.35, color, 1, spotCells.ring);
      if (t > 0.3) this.glow(x, ground + 0.1, z, 0.5 + 0.15 * Math.sin(12 * t), color);
      return;
    }
    // Place, radius and colour are taken when the mesh is built; later calls set just its opacity.
    // The disc is built with opacity 1, so the share is the opacity itself: 0.22, falling to 0 in
    // the last quarter of its life.
    const mesh = this.meshOf(area, () => disc(x, z, area.radius, color));
    fade(mesh, 0.22 * Math.min(1, 4 * (1 - t / life)));
  }

  private showProjectile({ color, look, vx, vz, x, y, z }: RpgProjectile): void {
    const [w, h, cell] = projectileLooks[look];
    // Looks without a cell are balls of light: a coloured one with a white core half as wide.
    if (cell) {
      this.layAlong(this.solid, x, y, z, Math.atan2(vz, vx), 0, w, h, cell, 1);
      return;
    }
    this.glow(x, y, z, w, color);
    this.glow(x, y, z, 0.5 * w, '#ffffff');
  }

  /** A picture that faces the camera, turned along its way. `tip` lowers its front. */
  private layAlong(
    quads: Quads,
    x: number,
    y: number,
    z: number,
    angle: number,
    tip: number,
    w: number,
    h: number,
    cell: Cell,
    alpha: number,
  ): void {
    const { cam } = this.game.host;
    const [sin, cos] = [Math.sin(cam.yaw), Math.cos(cam.yaw)];
    const [dx, dz] = [Math.cos(angle), Math.sin(angle)];
    // As the camera sees its way: to the right, and up.
    const right = dx * cos - dz * sin;
    // A way towards the camera points down in the picture, the more so the steeper the camera
    // looks. With yaw 0, angle 0 gives right 1 and above 0, while a quarter turn gives right 0 and
    // above -sin(pitch), before `tip`.
    const above = -(dx * sin + dz * cos) * Math.sin(cam.pitch) + tip;
    // A way straight along the view has length 0; dividing by 1 then gives an empty quad instead
    // of NaN.
    const length = Math.hypot(right, above) || 1;
    const [r, a] = [right / length, above / length];
    // The quad stands upright and a camera looking down sees it shortened by cos(pitch), so
    // heights are stretched to make up for it: at 60 degrees they double.
    const stretch = 1 / Math.cos(cam.pitch);
    across[0] = w * r * cos;
    across[1] = w * a * stretch;
    across[2] = -w * r * sin;
    // `up` is `across` turned by a quarter in the picture, (r, a) becoming (-a, r), with h in
    // place of w.
    up[0] = -h * a * cos;
    up[1] = h * r * stretch;
    up[2] = h * a * sin;
    // A quad is placed by the middle of its lower edge, so half of `up` is taken off to centre the
    // picture on the point.
    Object.assign(quad, {
      x: x - up[0] / 2,
      y: y - up[1] / 2,
      z: z - up[2] / 2,
      cell,
      alpha,
      color: colorOf('#ffffff'),
    });
    quads.add(quad);
  }

  private glow(x: number, y: number, z: number, size: number, color: string): void {
    const { cam } = this.game.host;
    const height = size / Math.cos(cam.pitch);
    across[0] = size * Math.cos(cam.yaw);
    across[1] = 0;
    across[2] = -size * Math.sin(cam.yaw);
    up[0] = up[2] = 0;
    up[1] = height;
    Object.assign(quad, { x, y: y - height / 2, z, cell: wholeCell, alpha: 1, color: colorOf(color) });
    this.light.add(quad);
  }

  /**
   * `build` runs just the first time; the mesh then stays in the root until `update` finds its
   * owner gone.
   */
  private meshOf(what: RpgEffect | RpgArea, build: () => Object3D): Object3D {
    let mesh = this.meshes.get(what);
    if (!mesh) {
      mesh = build();
      this.meshes.set(what, mesh);
      this.root.add(mesh);
    }
    return mesh;
  }
}

function buildEffect(effect: Exclude<RpgEffect, { kind: 'ghost' | 'shaft' | 'meteor' }>): Object3D {
  switch (effect.kind) {
    case 'ring': {
      const { inner = Math.max(0.01, effect.radius - ringLine), radius } = effect;
      return lying(new RingGeometry(inner, radius, 40), effect, effect.color, 0.9, true);
    }
    case 'disc':
      return lying(new CircleGeometry(effect.radius, 36), effect, effect.color, 0.35, false);
    case 'swing': {
      const { angle, range } = effect;
      // `lying` turns the shape's y into -z, so the angle is negated to point along the effect's
      // angle in x and z. The arc runs from 0.9 before it to 0.9 after it.
      const shape = new RingGeometry(0.72 * range, range, 16, 1, -angle - swingArc / 2, swingArc);
      const mesh = lying(shape, effect, '#fff6e0', 0.4, true);
      mesh.position.y = 1;
      return mesh;
    }
    case 'bolt': {
      const points = effect.points.map(([x, y, z]) => new Vector3(x, y, z));
      const line = (color: string, opacity: number): Line => {
        const material = new LineBasicMaterial({ color, opacity, transparent: true, blending: AdditiveBlending });
        // `fade` reckons from this full opacity. Multiplying the current one would compound from
        // frame to frame.
        material.userData.opacity = opacity;
        return new Line(new BufferGeometry().setFromPoints(points), material);
      };
      const bolt = line('#ffffff', 1);
      bolt.add(line(effect.color, 0.7));
      bolt.renderOrder = 5;
      return bolt;
    }
  }
}

function disc(x: number, z: number, radius: number, color: string): Mesh {
  return lying(new CircleGeometry(radius, 36), { x, z }, color, 1, false);
}

function lying(
  geometry: RingGeometry | CircleGeometry,
  { x, z }: { readonly x: number; readonly z: number },
  color: string,
  opacity: number,
  isLight: boolean,
): Mesh {
  const material = new MeshBasicMaterial({ color, opacity, transparent: true, depthWrite: false, side: DoubleSide });
  if (isLight) material.blending = AdditiveBlending;
  material.userData.opacity = opacity;
  // The geometry is turned, not the mesh, so that `show` can scale x and z along the ground. The
  // small lift keeps it from flickering against the floor.
  const mesh = new Mesh(geometry.rotateX(-Math.PI / 2), material);
  mesh.position.set(x, ground + 0.03, z);
  mesh.renderOrder = 1;
  return mesh;
}

/**
 * Reaches children too, such as a bolt's coloured line. Every object in the tree needs a material
 * with `userData.opacity`.
 */
function fade(mesh: Object3D, share: number): void {
  mesh.traverse(part => {
    const { material } = part as Mesh<BufferGeometry, MeshBasicMaterial>;
    material.opacity = material.userData.opacity * share;
  });
}

function freeMesh(mesh: Object3D): void {
  mesh.removeFromParent();
  const { geometry, material } = mesh as Mesh<BufferGeometry, MeshBasicMaterial>;
  geometry.dispose();
  material.dispose();
  releaseTree(mesh);
}
