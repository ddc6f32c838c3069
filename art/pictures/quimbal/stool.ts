// The farmer's stool, which stands all over the valley.

import { type Canvas, points } from '../../canvas';
import { palette } from '../../palette';
import { bevel } from '../../shading';
import { addPart } from '../part';

const { wood } = palette;

/** 32 pixels across and as many high, or more where it is seen from above. */
export function drawStool(canvas: Canvas, tall = 1): void {
  const leg = (path: string, color: string): void =>
    addPart(canvas, part => {
      part.stroke(
        points(path).map(([x, y]) => [x, y * tall]),
        4.6,
        4,
        color,
      );
      bevel(part, wood);
    });
  leg('16,14 16,24', wood.dark);
  leg('8,14 4,28', wood.mid);
  leg('24,14 28,28', wood.mid);
  addPart(canvas, seat => {
    seat.ellipse(16, 10 * tall + 3, 15, 6 * tall, wood.dark);
    seat.ellipse(16, 9.6 * tall, 15, 6.4 * tall, wood.light);
    seat.ellipse(16, 10 * tall, 12, 4.4 * tall, wood.shine);
  });
}
