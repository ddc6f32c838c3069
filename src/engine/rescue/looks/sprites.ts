// How the things of a rescue are drawn: as pictures of a sheet, or as pictures made of little boxes.
import {
  CanvasTexture,
  CircleGeometry,
  DoubleSide,
  Group,
  type InstancedMesh,
  Mesh,
  MeshBasicMaterial,
  type MeshToonMaterial,
  type Object3D,
  PlaneGeometry,
  type Texture,
} from 'three';
import { hardPixels, type PictureSet, toonMaterial } from '../../base/art';
import { sheetColumns, sheetRows, sheetTexture } from '../../gamekit/sheet';
import { reliefOf } from '../../scene/voxels';

/** Pixels of a picture that make a block. */
export const pixelsOfBlock = 30;

export interface RescueSprite {
  readonly mesh: Object3D;
  frame(column: number, row?: number, mirrored?: boolean): void;
  opacity: number;
  tint(color: string): void;
  dispose(): void;
}

/** One frame of a sheet, standing on its origin. */
export class SpriteSheetQuad implements RescueSprite {
  readonly mesh: Mesh<PlaneGeometry, MeshBasicMaterial>;

  /** The texture becomes the quad's own. */
  constructor(
    private readonly texture: Texture,
    private readonly cols: number,
    private readonly rows: number,
    width: number,
    height: number,
    z: number,
  ) {
    texture.repeat.set(1 / cols, 1 / rows);
    const material = new MeshBasicMaterial({
      map: texture,
      transparent: true,
      alphaTest: 0.4,
      depthWrite: false,
      side: DoubleSide,
      forceSinglePass: true,
    });
    this.mesh = new Mesh(new PlaneGeometry(width, height).translate(0, height / 2, 0), material);
    this.mesh.position.z = z;
    this.mesh.renderOrder = 2 + z;
    this.frame(0);
  }

  frame(column: number, row = 0, mirrored = false): void {
    this.texture.offset.set(column / this.cols, (this.rows - 1 - row) / this.rows);
    this.mesh.scale.x = mirrored ? -1 : 1;
  }

  get opacity(): number {
    return this.mesh.material.opacity;
  }

  set opacity(value: number) {
    this.mesh.material.opacity = value;
  }

  tint(color: string): void {
    this.mesh.material.color.set(color);
  }

  dispose(): void {
    this.texture.dispose();
    this.mesh.material.dispose();
    this.mesh.geometry.dispose();
    this.mesh.removeFromParent();
  }
}

/** A picture of the game's own, whose frames stand side by side. */
export function artQuad(
  pictures: PictureSet,
  key: string,
  cols: number,
  frameW: number,
  frameH: number,
  z: number,
): SpriteSheetQuad {
  const texture = pictures.has(key) ? pictures.texture(key).clone() : emptyPicture();
  return new SpriteSheetQuad(texture, cols, 1, frameW / pixelsOfBlock, frameH / pixelsOfBlock, z);
}

/** A figure of the sheets that all games share. */
export function figureQuad(pictures: PictureSet, sheet: string, z: number): SpriteSheetQuad {
  const size = 40 / pixelsOfBlock;
  return new SpriteSheetQuad(sheetTexture(pictures, sheet), sheetColumns, sheetRows, size, size, z);
}

function emptyPicture(): Texture {
  return hardPixels(new CanvasTexture(new OffscreenCanvas(1, 1)));
}

/** A picture made of boxes, one a pixel. */
export class VoxelArtSprite implements RescueSprite {
  readonly mesh = new Group();
  private readonly relief: InstancedMesh | undefined;
  private readonly material: MeshToonMaterial = toonMaterial();

  constructor(pictures: PictureSet, key: string, z: number) {
    this.mesh.position.z = z;
    if (!pictures.has(key)) return;
    this.relief = reliefOf(pictures.pixels(key));
    // Its opacity is its own.
    this.relief.material = this.material;
    this.mesh.add(this.relief);
  }

  frame(_column: number, _row = 0, mirrored = false): void {
    this.mesh.scale.x = mirrored ? -1 : 1;
  }

  get opacity(): number {
    return this.material.opacity;
  }

  set opacity(value: number) {
    this.material.opacity = value;
    this.material.transparent = value < 1;
  }

  tint(): void {
    // Its boxes bring their colours.
  }

  dispose(): void {
    this.relief?.dispose();
    this.material.dispose();
    this.mesh.removeFromParent();
  }
}

export function shadowDisc(radius: number): Mesh {
  const disc = new Mesh(
    new CircleGeometry(radius, 14).rotateX(-Math.PI / 2),
    new MeshBasicMaterial({ color: '#000000', transparent: true, opacity: 0.3, depthWrite: false }),
  );
  disc.renderOrder = 1;
  return disc;
}
