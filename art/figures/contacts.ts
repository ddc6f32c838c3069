// How figures are shown to whom draws them: one close up, with all it does, or many at a glance.

import { type Canvas, layer, type Pixel } from '../canvas';
import { frameCounts } from './puppet';
import { portraitSize } from './sheet';

/** Standing and running above, fighting and falling below, the face beside them. */
export function closeUp(frames: Canvas, face: Canvas, size: number, zoom: number): Canvas {
  const upper = (frameCounts.idle + frameCounts.run) * size;
  const width = Math.max(upper + portraitSize, frames.width - upper);
  const page = layer(width, frames.height * 2, canvas => {
    canvas.fill((x, y) => ((Math.floor(x / size) + Math.floor(y / size)) % 2 ? '#8fae7c' : '#9cba88'));
    canvas.within(
      x => x < upper,
      () => canvas.blit(frames, 0, 0),
    );
    canvas.within(
      (_, y) => y >= frames.height,
      () => canvas.blit(frames, -upper, frames.height),
    );
    canvas.blit(face, width - portraitSize, 0);
  });
  return layer(width * zoom, page.height * zoom, canvas =>
    canvas.fill((x, y) => page.get(Math.floor(x / zoom), Math.floor(y / zoom))),
  );
}

/** Some frames of a figure, as they go from one process to another. */
export interface Glimpse {
  width: number;
  height: number;
  pixels: Pixel[];
}

/** It stands, runs, strikes, and turns its back. */
export function glimpseOf(frames: Canvas, size: number): Glimpse {
  const places = [
    [0, 0],
    [frameCounts.idle + 2, 2],
    [frameCounts.idle + frameCounts.run + 3, 3],
    [0, 1],
  ] as const;
  const width = places.length * size;
  const pixels = Array.from({ length: width * size }, (_, i): Pixel => {
    const [column, row] = places[Math.floor((i % width) / size)] ?? [0, 0];
    return frames.get(column * size + (i % size), row * size + Math.floor(i / width));
  });
  return { width, height: size, pixels };
}
