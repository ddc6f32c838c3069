// What all the creatures are built with: smooth shapes that can be turned and squashed before they become pixels.

import { type Canvas, layer, type Path, type Point, points } from '../../canvas';
import type { Ramp } from '../../palette';
import { inflate } from '../../shading';
import { layInFront } from '../part';
import type { Picture } from '../picture';

/** The pictures of one creature, numbered in the order of its poses. */
export function frames<Pose>(
  kind: string,
  width: number,
  height: number,
  poses: readonly Pose[],
  draw: (canvas: Canvas, pose: Pose, frame: number) => void,
): Picture[] {
  return poses.map((pose, frame) => ({
    folder: 'inimigos',
    key: `enemy_${kind}_${frame}`,
    width,
    height,
    draw: canvas => draw(canvas, pose, frame),
  }));
}

export interface Placing {
  x?: number;
  y?: number;
  /** Degrees clockwise, round the shape's own origin. */
  turn?: number;
  scaleX?: number;
  scaleY?: number;
}

/** The points scaled, then turned round their origin, then moved. */
export function placed(path: Path, { x = 0, y = 0, turn = 0, scaleX = 1, scaleY = 1 }: Placing): Point[] {
  const cos = Math.cos((turn * Math.PI) / 180);
  const sin = Math.sin((turn * Math.PI) / 180);
  return points(path).map(([px, py]) => {
    const sx = px * scaleX;
    const sy = py * scaleY;
    return [x + sx * cos - sy * sin, y + sx * sin + sy * cos];
  });
}

/** A closed round shape through all the points. */
export function smooth(path: Path, steps = 8): Point[] {
  const corners = points(path);
  const at = (index: number): Point => corners[(index + corners.length) % corners.length] ?? [0, 0];
  return corners.flatMap((from, i) => {
    const [before, to, after] = [at(i - 1), at(i + 1), at(i + 2)];
    return Array.from({ length: steps }, (_, step): Point => {
      const part = step / steps;
      return [
        throughPoints(before[0], from[0], to[0], after[0], part),
        throughPoints(before[1], from[1], to[1], after[1], part),
      ];
    });
  });
}

/** A copy leaning sideways by a slope (0.125 is one pixel in eight), in whole steps that keep its lines clean. */
export function tilted(source: Canvas, slope: number): Canvas {
  return layer(source.width, source.height, copy =>
    copy.fill((x, y) => source.get(x, y - Math.round((x + 0.5 - source.width / 2) * slope))),
  );
}

/** A puffed-up part of one colour, with whatever `details` draws on it. */
export function addSoftPart(
  canvas: Canvas,
  ramp: Ramp,
  depth: number,
  draw: (part: Canvas) => void,
  details?: (part: Canvas) => void,
): void {
  layInFront(canvas, part => {
    draw(part);
    inflate(part, ramp, depth);
    for (let round = 0; round < 2; round++) removeSpecks(part);
    if (details) part.over('any', () => details(part));
  });
}

/** Gives a pixel that stands out of its tone's edge, or alone, the colour of the tone round it. */
function removeSpecks(canvas: Canvas): void {
  const before = canvas.copy();
  canvas.over('any', () =>
    canvas.fill((x, y) => {
      const around = [before.get(x - 1, y), before.get(x + 1, y), before.get(x, y - 1), before.get(x, y + 1)];
      return around.find(color => color !== null && around.filter(other => other === color).length > 2) ?? undefined;
    }),
  );
}

/** The whole pixel a point lies nearest to. */
export function pixelAt([x, y]: Point): [x: number, y: number] {
  return [Math.round(x), Math.round(y)];
}

function throughPoints(before: number, from: number, to: number, after: number, part: number): number {
  const slope = (to - before) / 2;
  const bend = before - 2.5 * from + 2 * to - after / 2;
  const twist = (after - before) / 2 + 1.5 * (from - to);
  return from + part * (slope + part * (bend + part * twist));
}
