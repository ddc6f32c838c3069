// Boxes with pictures, many in one draw: each box names the tiles that it wears.
import { type BufferGeometry, InstancedBufferAttribute, InstancedMesh, type Material } from 'three';
import { tileOf, tileSheetSize } from './tileSheet';

/** The keys of a box's pictures. */
export type BoxTiles = readonly [sides: string, top: string, bottom: string];

const tileFields = ['sideTile', 'topTile', 'bottomTile'] as const;

const tilePars = /* glsl */ `
attribute float face;
attribute vec4 sideTile;
attribute vec4 topTile;
attribute vec4 bottomTile;
uniform vec2 tileSheetSize;
void main() {`;

const tilePlace = /* glsl */ `#include <uv_vertex>
vec4 tile = face < 0.5 ? sideTile : face < 1.5 ? topTile : bottomTile;
vMapUv = (tile.xy + uv * tile.zw) / tileSheetSize;`;

/** Makes a material that draws from the tile sheet find each box's tiles. Other patches of it must come first. */
export function tiled<M extends Material>(material: M): M {
  const earlier = material.onBeforeCompile;
  const earlierKey = material.customProgramCacheKey();
  material.onBeforeCompile = (shader, renderer) => {
    earlier.call(material, shader, renderer);
    shader.uniforms.tileSheetSize = tileSheetSize;
    shader.vertexShader = shader.vertexShader
      .replace('void main() {', tilePars)
      .replace('#include <uv_vertex>', tilePlace);
  };
  material.customProgramCacheKey = () => `${earlierKey} tiled`;
  return material;
}

export class TiledBoxes {
  readonly mesh: InstancedMesh;
  private readonly tiles: readonly InstancedBufferAttribute[];
  private readonly tones: InstancedBufferAttribute;

  /** The shape is one of `BlockShapes`; the material is `tiled`, and has vertex colours if boxes are to fade. */
  constructor(shape: BufferGeometry, material: Material, count: number) {
    const geometry = shape.clone();
    this.tiles = tileFields.map(field => {
      const tiles = new InstancedBufferAttribute(new Uint16Array(4 * count), 4);
      geometry.setAttribute(field, tiles);
      return tiles;
    });
    this.tones = new InstancedBufferAttribute(new Uint8Array(4 * count).fill(255), 4, true);
    if (material.vertexColors) geometry.setAttribute('color', this.tones);
    this.mesh = new InstancedMesh(geometry, material, count);
  }

  wear(index: number, keys: BoxTiles): void {
    keys.forEach((key, side) => {
      const { x, y, width, height } = tileOf(key);
      const tiles = this.tiles[side];
      tiles?.setXYZW(index, x, y, width, height);
      if (tiles) tiles.needsUpdate = true;
    });
  }

  /** How much of a box is seen, 0 to 1. */
  fade(index: number, opacity: number): void {
    this.tones.setW(index, opacity);
    this.tones.needsUpdate = true;
  }
}
