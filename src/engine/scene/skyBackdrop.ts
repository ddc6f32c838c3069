// The sky behind a level: banded colours from edge to edge, a flat sun, and far islands that drift with the view.
import {
  type BufferGeometry,
  CircleGeometry,
  Color,
  type ColorRepresentation,
  Group,
  Mesh,
  MeshBasicMaterial,
  type MeshToonMaterial,
  type PerspectiveCamera,
  PlaneGeometry,
  ShaderMaterial,
  type Vector3,
} from 'three';
import { toonMaterial } from '../base/art';
import { seededRandom } from '../base/chance';
import type { View } from '../level/definition';
import { alongAxis, depthAxis, viewToWorld } from '../level/views';
import { artOrWhite } from './artOrWhite';
import { renderTheme } from './renderTheme';
import { addVoxelTree, VoxelBatch } from './voxels';

interface BackdropLayer {
  readonly group: Group;
  readonly parallax: number;
}

interface LayerLook {
  /** How far behind the level. */
  readonly distance: number;
  /** How much of the camera's way it goes along. */
  readonly parallax: number;
  readonly scale: number;
  /** How much of its colours the air takes. */
  readonly haze: number;
  /** How far above and below the horizon its islands float. */
  readonly spread: number;
  /** How far below the horizon its clouds lie. */
  readonly sea: number;
}

/**
 * From far to near. The view has no perspective of its own: what is far has to be small and pale, and close to the
 * horizon.
 */
const layerTable: readonly LayerLook[] = [
  { distance: 190, parallax: 0.88, scale: 0.3, haze: 0.78, spread: 1.6, sea: 2.6 },
  { distance: 120, parallax: 0.74, scale: 0.42, haze: 0.62, spread: 3, sea: 4 },
  { distance: 70, parallax: 0.55, scale: 0.52, haze: 0.5, spread: 4.5, sea: 6 },
];
/** A climb leaves the layers below by half of what a way to the side leaves them behind. */
const climbShare = 0.5;
/** Between two clouds of a sea, in sizes of the layer. */
const cloudStep = 8;
/** Half the width that a view shows, with room for an island at its edge. */
const viewReach = 17;
const layerSeed = 1234;
const views: readonly View[] = [0, 1, 2, 3];

const skyDepth = 480;
const sunDepth = 470;

const vertexShader = /* glsl */ `
  varying vec2 vUv;

  void main() {
    vUv = uv;
    gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
  }
`;

const fragmentShader = /* glsl */ `
  uniform sampler2D ramp;
  varying vec2 vUv;

  const float steps = 14.0;
  const mat4 dither = mat4(
    0.0, 8.0, 2.0, 10.0,
    12.0, 4.0, 14.0, 6.0,
    3.0, 11.0, 1.0, 9.0,
    15.0, 7.0, 13.0, 5.0
  );

  void main() {
    ivec2 at = ivec2(gl_FragCoord.xy) % 4;
    float b = dither[at.y][at.x] / 16.0;
    float q = clamp(floor((1.0 - vUv.y) * steps + b - 0.5) / steps, 0.0, 1.0);
    gl_FragColor = vec4(texture2D(ramp, vec2(0.5, 1.0 - q)).rgb, 1.0);
    #include <colorspace_fragment>
  }
`;

export class SkyBackdrop {
  /** Hangs from the camera. */
  readonly sky = new Group();
  /** Hangs from the level's root. */
  readonly world = new Group();
  readonly layers: BackdropLayer[] = [];
  readonly skyMesh: Mesh<PlaneGeometry, ShaderMaterial>;
  readonly sun: Mesh<CircleGeometry, MeshBasicMaterial>;
  /** The layers wait for the first frame that shows them: a level with a plain sky never pays for them. */
  private unbuilt: { readonly radius: number; readonly haze: ColorRepresentation } | undefined;
  private readonly center: Vector3;
  /** What the layers' shapes follow from, and those shapes: for each layer one a side. */
  private readonly plan: string;
  private shapes: readonly BufferGeometry[][] | undefined;

  /**
   * The centre's height is that of the horizon. From the backdrop before it, which may be released by then, it takes the
   * shapes of its layers if they are the same: most often a level begins anew.
   */
  constructor(
    center: Vector3,
    radius: number,
    withLayers = true,
    haze: ColorRepresentation = renderTheme.sky.fog,
    before?: SkyBackdrop,
  ) {
    const { sky, background, trees } = renderTheme;
    this.skyMesh = new Mesh(
      new PlaneGeometry(1, 1),
      new ShaderMaterial({
        uniforms: { ramp: { value: artOrWhite('sky') } },
        vertexShader,
        fragmentShader,
        depthWrite: false,
      }),
    );
    this.skyMesh.position.z = -skyDepth;
    this.skyMesh.renderOrder = -10;
    this.sun = new Mesh(
      new CircleGeometry(1, 32),
      new MeshBasicMaterial({ color: sky.sun, fog: false, depthWrite: false }),
    );
    this.sun.renderOrder = -9;
    this.sun.visible = sky.showSun;
    this.sky.add(this.skyMesh, this.sun);
    this.center = center.clone();
    this.plan = JSON.stringify([center, radius, background, trees]);
    if (!withLayers || !background.enabled) return;
    this.unbuilt = { radius, haze };
    if (before?.plan === this.plan) this.shapes = before.shapes;
  }

  /** Fits the sky to the orthographic view and moves the layers after the camera's target. */
  update(target: Vector3, viewW: number, viewH: number): void {
    this.sky.scale.setScalar(1);
    this.skyMesh.scale.set(1.2 * viewW, 1.2 * viewH, 1);
    this.sun.scale.setScalar(0.06 * viewH);
    this.sun.position.set(0.3 * viewW, 0.3 * viewH, -sunDepth);
    if (this.unbuilt && this.world.visible) {
      this.buildLayers(this.unbuilt.radius, this.unbuilt.haze);
      this.unbuilt = undefined;
    }
    for (const { group, parallax } of this.layers) {
      group.position.copy(target).sub(this.center).multiplyScalar(parallax);
      group.position.y = (target.y - this.center.y) * (1 - (1 - parallax) * climbShare);
    }
  }

  /** Fits the sky to a perspective camera. One that doesn't see as far has it nearer, where it looks the same. */
  fitPerspective({ aspect, far, fov }: Readonly<Pick<PerspectiveCamera, 'aspect' | 'far' | 'fov'>>): void {
    this.sky.scale.setScalar(Math.min(1, (0.9 * far) / skyDepth));
    const height = 2 * skyDepth * Math.tan((fov * Math.PI) / 360) * 1.1;
    this.skyMesh.scale.set(height * aspect, height, 1);
    this.sun.scale.setScalar(0.06 * height);
    this.sun.position.set(0.3 * height * aspect, 0.3 * height, -sunDepth);
  }

  /** A floating island with a tapering underside and up to two trees. */
  island(batch: VoxelBatch, x: number, y: number, z: number, random: () => number, scale: number): void {
    const { islandGrass, islandStrata } = renderTheme.background;
    const cell = 0.5 * scale;
    const radius = 3 + Math.floor(random() * 4);
    for (let a = -radius; a <= radius; a++) {
      for (let b = -radius; b <= radius; b++) {
        const out = Math.hypot(a, b) / radius + (random() - 0.5) * 0.25;
        if (out > 1) continue;
        const depth = Math.max(1, Math.round((1 - out) * (4 + random() * 3)));
        batch.add(x + a * cell, y, z + b * cell, cell, cycled(islandGrass, a + b));
        for (let k = 1; k <= depth; k++) {
          const band = Math.min(islandStrata.length - 1, k - 1 + (random() < 0.2 ? 1 : 0));
          batch.add(x + a * cell, y - k * cell, z + b * cell, cell, islandStrata[band] ?? '#ffffff');
        }
      }
    }
    const trees = Math.floor(random() * 3);
    for (let i = 0; i < trees; i++) {
      const treeX = x + (random() - 0.5) * radius * cell;
      const treeZ = z + (random() - 0.5) * radius * cell;
      addVoxelTree(batch, treeX, y + cell / 2, treeZ, random, 1.6 * scale);
    }
  }

  /** A rock pillar with a wider head. */
  pillar(batch: VoxelBatch, x: number, y: number, z: number, random: () => number, scale: number): void {
    const cell = 0.5 * scale;
    const height = 8 + Math.floor(random() * 8);
    for (let i = 0; i < height; i++) {
      const half = i > height - 3 ? 2 : 1;
      for (let a = -half; a <= half; a++) {
        for (let b = -half; b <= half; b++) {
          const color = cycled(renderTheme.background.pillarStone, i + a + b);
          batch.add(x + a * cell, y + i * cell - (height * cell) / 2, z + b * cell, cell, color);
        }
      }
    }
  }

  private buildLayers(radius: number, haze: ColorRepresentation): void {
    this.shapes ??= this.shapeLayers(radius);
    for (const [i, look] of layerTable.entries()) {
      const group = new Group();
      const material = hazyMaterial(haze, look.haze);
      for (const shape of this.shapes[i] ?? []) group.add(new Mesh(shape, material));
      this.world.add(group);
      this.layers.push({ group, parallax: look.parallax });
    }
  }

  /** Each side is a shape of its own: whoever looks at one of them has the others out of sight. */
  private shapeLayers(radius: number): BufferGeometry[][] {
    const random = seededRandom(layerSeed);
    return layerTable.map(look =>
      views.map(view => {
        const batch = new VoxelBatch();
        this.buildIslands(batch, view, radius, look, random);
        if (renderTheme.background.cloudSea) this.buildCloudSea(batch, view, radius, look, random);
        return batch.culledGeometry();
      }),
    );
  }

  private buildIslands(batch: VoxelBatch, view: View, radius: number, look: LayerLook, random: () => number): void {
    const { center } = this;
    const { distance, scale, sea, spread } = look;
    const depth = depthAxis(center.x, center.z, view) - radius - distance;
    const reach = reachOf(look, radius);
    const count = renderTheme.background.islandsPerSide;
    for (let k = 0; k < count; k++) {
      const place = count > 1 ? (2 * k) / (count - 1) - 1 : 0;
      const along = alongAxis(center.x, center.z, view) + place * reach + (random() - 0.5) * 8;
      const height = center.y + (2 * random() - 1) * spread;
      const { x, z } = viewToWorld(along, depth + (random() - 0.5) * 10, view);
      if (random() < 0.75) this.island(batch, x, height, z, random, scale);
      else this.pillar(batch, x, center.y - sea, z, random, scale);
      if (random() >= 0.6) continue;
      const cloud = viewToWorld(along + (random() - 0.5) * 20 * scale, depth + 8, view);
      addVoxelCloud(batch, cloud.x, height + (3 + random() * 4) * scale, cloud.z, random, 0.8 * scale);
    }
  }

  /** A row of clouds below the islands, in which the pillars stand. */
  private buildCloudSea(batch: VoxelBatch, view: View, radius: number, look: LayerLook, random: () => number): void {
    const { center } = this;
    const { distance, scale, sea } = look;
    const depth = depthAxis(center.x, center.z, view) - radius - distance;
    const middle = alongAxis(center.x, center.z, view);
    const reach = reachOf(look, radius);
    for (let along = middle - reach; along <= middle + reach; along += cloudStep * scale) {
      const { x, z } = viewToWorld(along, depth + (random() - 0.5) * 6, view);
      addVoxelCloud(batch, x, center.y - sea - random() * scale, z, random, 1.4 * scale);
    }
  }
}

/** How far to each side of the centre a layer is ever seen. */
function reachOf({ parallax }: LayerLook, radius: number): number {
  return (1 - parallax) * radius + viewReach;
}

/** Paints a layer in part with the colour of the air before it, however far the level's own fog reaches. */
function hazyMaterial(haze: ColorRepresentation, amount: number): MeshToonMaterial {
  const color = new Color().setScalar(1 - amount);
  return toonMaterial({ color, emissive: new Color(haze).multiplyScalar(amount), fog: false, vertexColors: true });
}

function addVoxelCloud(batch: VoxelBatch, x: number, y: number, z: number, random: () => number, scale: number): void {
  const [body = '#ffffff', bottom = body] = renderTheme.background.cloud;
  const cell = 0.5 * scale;
  const puffs = 4 + Math.floor(random() * 5);
  for (let j = 0; j < puffs; j++) {
    const middle = (j - puffs / 2) * 1.6 + (random() - 0.5);
    const radius = 1.4 + random() * 1.6;
    for (let i = -4; i <= 4; i++) {
      for (let a = 0; a <= 3; a++) {
        for (let w = -3; w <= 3; w++) {
          if (Math.hypot(i, 1.4 * a, w) > radius) continue;
          batch.add(x + (middle + i) * cell, y + a * cell, z + w * cell, cell, a === 0 ? bottom : body);
        }
      }
    }
  }
}

/** The colour of that number, counted round; numbers from −99 on are fine. */
function cycled(colors: readonly string[], number: number): string {
  return colors[(number + 99) % colors.length] ?? '#ffffff';
}
