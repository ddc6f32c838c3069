// The bright trail of a blow: all that a blade has passed since the frame before. It tells at this size how far it swung.

import { type Canvas, layer, type Point } from '../canvas';
import { moverOf } from '../models/kit/posed';
import { mix, type Vec3 } from '../models/kit/shape';
import { palette } from '../palette';
import { placer, type View } from './photographer';
import type { Facing, Puppet } from './puppet';

const { cloud, snow } = palette;

/** From which moment of the blow on one still sees it, and how wide: in the frame that strikes, and in the next one. */
const glows: Readonly<Record<number, readonly [since: number, width: number]>> = { 2: [1, 1], 3: [1.5, 0.5] };
const steps = 12;

export function trailOf(
  { joints, pose, trail }: Puppet,
  frame: number,
  facing: Facing,
  view: View,
): Canvas | undefined {
  const [since, width] = glows[frame] ?? [];
  if (!trail || since === undefined || width === undefined) return undefined;
  const place = placer(view);
  const edges = Array.from({ length: steps + 1 }, (_, step): readonly [outer: Vec3, inner: Vec3] => {
    const part = step / steps;
    const moved = moverOf(joints, pose('fight', since + (frame - since) * part, facing));
    const [from, to] = [place(moved(trail.joint, trail.from)), place(moved(trail.joint, trail.to))];
    // It thins out to where the blow began.
    return [to, mix(to, from, part * width)];
  });
  return layer(view.size, view.size, canvas => {
    edges.slice(1).forEach(([outer, inner], step) => {
      const [outerBefore, innerBefore] = edges[step] ?? [outer, inner];
      const corners = [outerBefore, outer, inner, innerBefore].map(([x, y]): Point => [x, y]);
      canvas.polygon(corners, step < steps / 2 ? snow.mid : cloud.shine);
    });
  });
}
