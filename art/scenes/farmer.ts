// The farmer girl as the player knows her: the jointed body in her clothes, and the straw hat.

import type { Canvas } from '../canvas';
import { buildBody, joints } from '../chars/body';
import { clips } from '../chars/clips';
import { paintSkin } from '../chars/dress';
import { skins } from '../chars/skins';
import { spreadOf } from '../chars/wrap';
import { hat } from '../models/families/people/hats';
import { type Light, toLight } from '../models/kit/light';
import type { PaintedTriangle } from '../models/kit/render';
import { join, mix } from '../models/kit/shape';
import { solidOf } from '../models/kit/solid';
import { palette } from '../palette';
import type { Actor } from './stage';

const { gold, red } = palette;

export function farmerGirl(): Actor {
  const [farmer] = skins;
  if (!farmer) throw new Error('the farmer has no clothes');
  const body = buildBody();
  const spread = spreadOf(body);
  // The clothes are painted once as a flat picture; the triangles below only look up their colours
  // in it.
  const colorAt = softPicture(paintSkin(farmer));
  const straw = hat({ brim: [1.1, 1.02], crown: 0.21, color: gold.light, band: red.mid, sides: 12 })
    .scale(1.1, 1, 1.12)
    .move(0, 0.07, 0.06)
    .on('head');
  const shape = join(body, straw);
  const solid = solidOf(shape).map((triangle): PaintedTriangle => {
    // Triangles without a material, or without a place in the picture for each of three corners,
    // keep the colour they were built with.
    if (!triangle.material) return triangle;
    const [a, b, c] = spread({ corners: triangle.corners.map(({ at }) => at), material: triangle.material });
    if (!a || !b || !c) return triangle;
    return {
      ...triangle,
      // The weights blend places in the picture, not the colours of the corners, so details
      // smaller than a triangle still show.
      paint: ([wa, wb, wc]) => colorAt(a[0] * wa + b[0] * wb + c[0] * wc, a[1] * wa + b[1] * wb + c[1] * wc),
    };
  });
  // `sewn` reaches `posed` through the stage, which bends the body as one skin when she waves.
  return { solid, figure: { shape, joints, clips }, sewn: true };
}

/** Between the middles of pixels colours blend. */
function softPicture(picture: Canvas): (x: number, y: number) => Light {
  const { width, height } = picture;
  // Every pixel is turned into light beforehand, as the colour function may be asked many times;
  // an empty pixel counts as black.
  const lights = Array.from({ length: width * height }, (_, i) =>
    toLight(picture.get(i % width, Math.floor(i / width)) ?? '#000000'),
  );
  return (x, y) => {
    // The middle of pixel 0 lies at 0.5, hence the shift. At x = 3.75 the column is 3 and the part
    // 0.25, so the colour lies a quarter of the way from pixel 3 to pixel 4.
    const [column, row] = [Math.floor(x - 0.5), Math.floor(y - 0.5)];
    const at = row * width + column;
    const [a, b, c, d] = [lights[at], lights[at + 1], lights[at + width], lights[at + width + 1]];
    if (!a || !b || !c || !d) return [0, 0, 0];
    return mix(mix(a, b, x - 0.5 - column), mix(c, d, x - 0.5 - column), y - 0.5 - row);
  };
}
