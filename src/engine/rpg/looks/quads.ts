// Many flat pictures of one texture, drawn at once: figures, shadows, sparks. They are laid anew in every frame.
import {
  AdditiveBlending,
  BufferAttribute,
  BufferGeometry,
  Color,
  DoubleSide,
  DynamicDrawUsage,
  GreaterDepth,
  Mesh,
  MeshBasicMaterial,
  type Texture,
} from 'three';
import { ground } from '../play/effects';

/** A part of a texture; v counts upwards. */
export interface Cell {
  readonly u: number;
  readonly v: number;
  readonly w: number;
  readonly h: number;
}

export interface Quad {
  /** The middle of its lower edge. */
  x: number;
  y: number;
  z: number;
  /** From its lower left corner to its lower right one, and to its upper left one. */
  readonly across: readonly [x: number, y: number, z: number];
  readonly up: readonly [x: number, y: number, z: number];
  readonly cell: Cell;
  readonly color: Readonly<Color>;
  readonly alpha?: number;
  /** A line round what the picture shows. */
  readonly rim?: Readonly<Color> | undefined;
}

const corners = [
  [-0.5, 0],
  [0.5, 0],
  [0.5, 1],
  [-0.5, 1],
] as const;

/** Colours are asked for by text in every frame. */
const knownColors = new Map<string, Color>();

/** Nobody may change it. */
export function colorOf(text: string): Readonly<Color> {
  let color = knownColors.get(text);
  if (!color) {
    color = new Color(text);
    knownColors.set(text, color);
  }
  return color;
}

/** Cuts pictures off hard, whatever their opacity, and draws their rims. */
const cutMap = `
vec4 shown = texture2D( map, vMapUv );
if ( shown.a < 0.5 ) {
  float beside = max( texture2D( map, vMapUv - vec2( texel.x, 0.0 ) ).a, texture2D( map, vMapUv + vec2( texel.x, 0.0 ) ).a );
  float above = max( texture2D( map, vMapUv - vec2( 0.0, texel.y ) ).a, texture2D( map, vMapUv + vec2( 0.0, texel.y ) ).a );
  if ( vRim.a < 0.5 || max( beside, above ) < 0.5 ) discard;
  shown = vec4( vRim.rgb / max( vColor.rgb, vec3( 0.001 ) ), 1.0 );
}
diffuseColor *= shown;
`;

export interface QuadOptions {
  /** Light that adds up, without hard edges. */
  readonly isLight?: boolean;
  readonly order?: number;
  /** What something of the level hides shows as a shade of this colour. */
  readonly shade?: string;
}

export class Quads {
  readonly mesh: Mesh<BufferGeometry, MeshBasicMaterial>;
  private readonly behind: Mesh<BufferGeometry, MeshBasicMaterial> | undefined;
  private count = 0;
  private room = 0;
  private positions = new Float32Array(0);
  private uvs = new Float32Array(0);
  private colors = new Float32Array(0);
  private rims = new Float32Array(0);

  constructor(texture: Texture, { isLight = false, order = 2, shade }: QuadOptions = {}) {
    const material = new MeshBasicMaterial({
      map: texture,
      vertexColors: true,
      transparent: true,
      side: DoubleSide,
      depthWrite: !isLight,
      forceSinglePass: true,
    });
    if (isLight) material.blending = AdditiveBlending;
    else cutHard(material, texture);
    this.mesh = new Mesh(new BufferGeometry(), material);
    // They move about in one shape, whose bounds nobody reckons.
    this.mesh.frustumCulled = false;
    this.mesh.renderOrder = order;
    if (!shade) return;
    const hidden = new MeshBasicMaterial({
      map: texture,
      color: shade,
      opacity: 0.4,
      transparent: true,
      side: DoubleSide,
    });
    Object.assign(hidden, { depthFunc: GreaterDepth, depthWrite: false, forceSinglePass: true, alphaTest: 0.2 });
    hidden.onBeforeCompile = shader => {
      // Only the picture's outline: its own colours would look as if it stood in front.
      const flat = 'if ( texture2D( map, vMapUv ).a < 0.5 ) discard;';
      shader.fragmentShader = shader.fragmentShader.replace('#include <map_fragment>', flat);
    };
    hidden.customProgramCacheKey = () => 'hidden-quads';
    this.behind = new Mesh(this.mesh.geometry, hidden);
    this.behind.frustumCulled = false;
    // Before the figures themselves, which would hide each other.
    this.behind.renderOrder = order - 1;
    this.mesh.add(this.behind);
  }

  begin(): void {
    this.count = 0;
  }

  add({ across, alpha = 1, cell, color, rim, up, x, y, z }: Quad): void {
    if (this.count === this.room) this.grow();
    for (let i = 0; i < 4; i++) {
      const [along, above] = corners[i] as (typeof corners)[number];
      const at = 4 * this.count + i;
      this.positions[3 * at] = x + along * across[0] + above * up[0];
      this.positions[3 * at + 1] = y + along * across[1] + above * up[1];
      this.positions[3 * at + 2] = z + along * across[2] + above * up[2];
      this.uvs[2 * at] = cell.u + (along + 0.5) * cell.w;
      this.uvs[2 * at + 1] = cell.v + above * cell.h;
      writeColor(this.colors, at, color, alpha);
      writeColor(this.rims, at, rim ?? color, rim ? 1 : 0);
    }
    this.count++;
  }

  end(): void {
    const { geometry } = this.mesh;
    this.mesh.visible = this.count > 0;
    geometry.setDrawRange(0, 6 * this.count);
    for (const name in geometry.attributes) {
      const attribute = geometry.attributes[name] as BufferAttribute;
      attribute.clearUpdateRanges();
      attribute.addUpdateRange(0, 4 * this.count * attribute.itemSize);
      attribute.needsUpdate = this.count > 0;
    }
  }

  dispose(): void {
    this.mesh.geometry.dispose();
    this.mesh.material.dispose();
    this.behind?.material.dispose();
  }

  private grow(): void {
    this.room = Math.max(16, 2 * this.room);
    const geometry = new BufferGeometry();
    const grown = (old: Float32Array, size: number, name: string): Float32Array<ArrayBuffer> => {
      const list = new Float32Array(4 * size * this.room);
      list.set(old);
      geometry.setAttribute(name, new BufferAttribute(list, size).setUsage(DynamicDrawUsage));
      return list;
    };
    this.positions = grown(this.positions, 3, 'position');
    this.uvs = grown(this.uvs, 2, 'uv');
    this.colors = grown(this.colors, 4, 'color');
    this.rims = grown(this.rims, 4, 'rim');
    const index = Array.from({ length: this.room }, (_, quad) => [0, 1, 2, 0, 2, 3].map(corner => 4 * quad + corner));
    geometry.setIndex(index.flat());
    this.mesh.geometry.dispose();
    this.mesh.geometry = geometry;
    if (this.behind) this.behind.geometry = geometry;
  }
}

function writeColor(list: Float32Array, at: number, { b, g, r }: Readonly<Color>, alpha: number): void {
  list[4 * at] = r;
  list[4 * at + 1] = g;
  list[4 * at + 2] = b;
  list[4 * at + 3] = alpha;
}

function cutHard(material: MeshBasicMaterial, texture: Texture): void {
  const { height, width } = texture.image as { readonly width: number; readonly height: number };
  material.onBeforeCompile = shader => {
    shader.uniforms.texel = { value: [1 / width, 1 / height] };
    const varying = 'varying vec4 vRim;\n';
    const vertex = shader.vertexShader.replace('#include <color_vertex>', '#include <color_vertex>\nvRim = rim;');
    shader.vertexShader = `attribute vec4 rim;\n${varying}${vertex}`;
    const fragment = shader.fragmentShader.replace('#include <map_fragment>', cutMap);
    shader.fragmentShader = `uniform vec2 texel;\n${varying}${fragment}`;
  };
  material.customProgramCacheKey = () => 'cut-quads';
}

const flat = { x: 0, y: 0, z: 0, across: [0, 0, 0], up: [0, 0, 0], color: colorOf('#ffffff'), alpha: 1 } as {
  -readonly [K in keyof Quad]: Quad[K];
} & { across: [number, number, number]; up: [number, number, number] };

/** Lays a round picture on the ground, so high above it. */
export function layFlat(
  quads: Quads,
  x: number,
  z: number,
  height: number,
  radius: number,
  color: string,
  alpha: number,
  cell: Cell,
): void {
  flat.x = x;
  flat.y = ground + height;
  flat.z = z + radius;
  flat.across[0] = 2 * radius;
  flat.up[2] = -2 * radius;
  flat.color = colorOf(color);
  flat.alpha = alpha;
  flat.cell = cell;
  quads.add(flat);
}
