import { readFileSync } from 'node:fs';
import { decode } from 'jpeg-js';
import { expect, test } from 'vitest';
import { models } from './families/vehicles';
import { toLight } from './kit/light';
import { solidOf } from './kit/solid';

const picture = decode(readFileSync(new URL('../../games/pomarel/assets/tex/tf_atlas.jpg', import.meta.url)));

/** The picture's colour in linear light, as the game reads it: the first row is at v = 0. */
function colorAt(u: number, v: number): readonly number[] {
  const [x, y] = [Math.floor(u * picture.width), Math.floor(v * picture.height)];
  const at = (y * picture.width + x) * 4;
  return toLight(`#${picture.data.subarray(at, at + 3).toString('hex')}`);
}

test.each(models.filter(model => model.atlas))('the picture in the game colours $key as its corners are', model => {
  const shape = model.build();
  const corners = solidOf(shape).flatMap(triangle => triangle.corners);
  const apart = corners.map(corner => {
    const [u, v] = model.atlas?.(corner) ?? [0, 0];
    const seen = colorAt(u, v);
    return Math.max(...corner.light.map((part, i) => Math.abs(Math.min(1, part) ** 0.45 - (seen[i] ?? 0) ** 0.45)));
  });
  const far = apart.filter(distance => distance > 0.12);
  // What is drawn in detail, such as flowers behind glass, differs from its mean colour here and there.
  expect(far.length / apart.length).toBeLessThan(0.1);
});
