// The hero's face, as the skills and the sign over the title show it.

import type { Canvas } from '../../canvas';
import { palette } from '../../palette';
import { type MouseHead, mouseHead } from '../gameSigns';
import { addPart } from '../part';

const { cloud, pink, plum } = palette;

interface Face extends MouseHead {
  /** How far it looks to the side. */
  aside?: number;
}

export function drawMouse(canvas: Canvas, { aside = 0, ...head }: Face): void {
  const { x, y, radius } = head;
  addPart(canvas, part => mouseHead(part, head));
  const eye = Math.max(2, Math.round(radius * 0.2));
  const apart = Math.round(radius * 0.38);
  for (const side of [-apart, apart]) {
    const left = x + side - eye / 2 + aside;
    canvas.rect(left, y - eye, eye, 1.5 * eye, plum.deep);
    canvas.rect(left, y - eye, eye / 2, eye / 2, cloud.shine);
  }
  canvas.rect(x - eye / 2 + aside * 1.5, y + Math.round(radius * 0.25), eye, eye, pink.dark);
}
