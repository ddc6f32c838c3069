// Takes pictures of a figure as pixel art, from any side. Every part is moved by whole pixels, so that nothing flickers
// from frame to frame.

import { Canvas } from '../canvas';
import { moverOf } from '../models/kit/posed';
import { add, type Vec3 } from '../models/kit/shape';
import { withCorners } from '../models/kit/solid';
import { bareTriangles } from '../models/kit/walker';
import { drawDab, drawEye, withoutEyes } from './face';
import { draw, knotted, type Move, type Picture } from './pixels';
import type { Poses, Puppet } from './puppet';

export interface View {
  /** The side of the square that is drawn, and where in it the ground lies. */
  size: number;
  ground: number;
  /** Pixels for one unit. */
  scale: number;
  /** How far the figure is turned, by degrees: 0 looks at the viewer, 90 to the right. */
  turn: number;
  /** From how far above one looks, by degrees. */
  above: number;
  eyesClosed?: boolean;
  /** Keeps the lowest foot on the ground, this many pixels above it; else the figure stays where its joints put it. */
  lift?: number;
}

export type Photographer = (poses: Poses, view: View) => Canvas;

export function photographerOf({ shape, joints, loose = new Set(), iris, dabs = [] }: Puppet): Photographer {
  const { shape: body, eyes } = withoutEyes(shape);
  const flesh = knotted(bareTriangles(body));
  const first = Object.keys(joints)[0] ?? '';
  return (poses, view) => {
    const moved = moverOf(joints, poses);
    const place = placer(view);
    // Joints come to lie on whole pixels, and with each all that hangs on it.
    const seen = new Map(
      Object.entries(joints).map(([name, { at }]): [string, Move] => {
        const [x, y] = place(moved(name, at));
        const rest: Vec3 = [Math.round(x) - x, Math.round(y) - y, 0];
        return [name, corner => add(place(moved(name, corner)), rest)];
      }),
    );
    const seenFrom = (joint: string | undefined): Move => seen.get(joint ?? first) ?? place;
    const turned = withCorners(flesh, corner => ({ ...corner, at: seenFrom(corner.joint)(corner.at) }));
    const picture = draw(turned, view.size, view.scale, loose);
    for (const dab of dabs) drawDab(picture, dab, view.scale, seenFrom(dab.joint));
    for (const eye of eyes) drawEye(picture, { iris, ...eye }, view, seenFrom(eye.joint));
    return grounded(picture, view);
  };
}

/** From the figure's world to the picture: x and y in pixels, z towards the viewer. */
export function placer({ size, ground, scale, turn, above }: View): (at: Vec3) => Vec3 {
  const look = looker(turn, above);
  return at => {
    const [x, y, z] = look(at);
    return [size / 2 + x * scale, ground - y * scale, z * scale];
  };
}

function looker(turn: number, above: number): (at: Vec3) => Vec3 {
  const [cosTurn, sinTurn] = [Math.cos((turn * Math.PI) / 180), Math.sin((turn * Math.PI) / 180)];
  const [cosUp, sinUp] = [Math.cos((above * Math.PI) / 180), Math.sin((above * Math.PI) / 180)];
  return ([x, y, z]) => {
    const near = z * cosTurn - x * sinTurn;
    return [x * cosTurn + z * sinTurn, y * cosUp - near * sinUp, y * sinUp + near * cosUp];
  };
}

/** Sets the feet on the ground; what one holds does not reach into it. */
function grounded({ canvas, lowest }: Picture, { size, ground, lift }: View): Canvas {
  const whole = new Canvas(size, size);
  if (lift === undefined) whole.blit(canvas, 0, 0);
  else {
    whole.within(
      (_, y) => y < ground,
      () => whole.blit(canvas, 0, ground - 1 - lift - lowest),
    );
  }
  whole.outline();
  return whole;
}
