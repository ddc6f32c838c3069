// A pixel picture standing upright in the world, with hard edges and a shadow of its own shape.
import { Mesh, MeshBasicMaterial, PlaneGeometry } from 'three';
import { artImage, artPixels, artTexture } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import { markShared } from '../base/shared';

const unitPlane = markShared(new PlaneGeometry(1, 1));

/** Where the picture's own middle or lowest row comes to stand. */
export type PictureAnchor = 'bottom' | 'center';

export interface PictureOptions {
  /** World units for each pixel of the picture. */
  readonly pixel?: number;
  readonly anchor?: PictureAnchor;
}

export class Picture extends Mesh<PlaneGeometry, MeshBasicMaterial> {
  constructor(key: string, options: PictureOptions = {}) {
    const { pixel = 1 / pixelsPerUnit, anchor = 'bottom' } = options;
    super(unitPlane, new MeshBasicMaterial({ map: artTexture(key), alphaTest: 0.5 }));
    const { width, height } = artImage(key);
    this.scale.set(width * pixel, height * pixel, 1);
    if (anchor === 'bottom') this.position.y = this.scale.y / 2;
    this.castShadow = true;
  }

  /** Shows another picture of the same size. */
  show(key: string): void {
    this.material.map = artTexture(key);
  }
}

/** How far a picture's drawn part lies from the middle of its width and from its lowest row, in pixels. */
export function drawnOffset(key: string): { right: number; up: number } {
  const { width, height, data } = artPixels(key);
  let [left, right, lowest] = [width, -1, -1];
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      if ((data[(row * width + column) * 4 + 3] ?? 0) <= 100) continue;
      left = Math.min(left, column);
      right = Math.max(right, column);
      lowest = row;
    }
  }
  return right < 0 ? { right: 0, up: 0 } : { right: (left + right + 1 - width) / 2, up: height - 1 - lowest };
}
