// A picture's parts: each is drawn and outlined by itself and laid on the picture, from the back to the front.

import { type Canvas, layer, type Path } from '../canvas';
import type { Ramp } from '../palette';

/** What a part draws below the picture's lowest row is cut off, so that it runs on into the ground without a line. */
const underground = 8;

export function addPart(canvas: Canvas, draw: (part: Canvas) => void): void {
  const part = layer(canvas.width, canvas.height + underground, draw);
  part.outline();
  canvas.blit(part, 0, 0);
}

export type Tone = keyof Ramp;

/** The flat faces of a cut stone. */
export function drawFacets(canvas: Canvas, ramp: Ramp, facets: readonly (readonly [path: Path, tone: Tone])[]): void {
  for (const [path, tone] of facets) canvas.polygon(path, ramp[tone]);
}
