// A picture's parts: each is drawn and outlined by itself and laid on the picture, from the back to the front.

import { type Canvas, layer, type Path } from '../canvas';
import type { Ramp } from '../palette';

/** What a part draws below the picture's lowest row is cut off, so that it runs on into the ground without a line. */
const underground = 8;

/** Lays a part on the picture with a line all round it. */
export function addPart(canvas: Canvas, draw: (part: Canvas) => void): void {
  const part = layer(canvas.width, canvas.height + underground, draw);
  part.outline();
  canvas.blit(part, 0, 0);
}

/** Lays a part on the picture with a line only where it covers something: the whole is outlined at the end. */
export function layInFront(canvas: Canvas, draw: (part: Canvas) => void): void {
  const part = layer(canvas.width, canvas.height, draw);
  canvas.over('any', () => part.outline(1, { on: canvas }));
  canvas.blit(part, 0, 0);
}

/** The flat faces of a cut stone, each in a tone of its colour. */
export type Facets = readonly (readonly [path: Path, tone: keyof Ramp])[];

export function drawFacets(canvas: Canvas, ramp: Ramp, facets: Facets): void {
  for (const [path, tone] of facets) canvas.polygon(path, ramp[tone]);
}
