// Icons photographed from models, in the same pixels as the figures: what stands in the farm, what figures hold, or any
// shape.

import { Canvas } from '../canvas';
import type { Gear } from '../figures/held';
import { photographerOf } from '../figures/photographer';
import { modelsOf } from '../models/index';
import { modelKeys } from '../models/keys';
import { type Bounds, Shape } from '../models/kit/shape';

/** A model's key, what a figure holds, or a shape. */
export type Subject = string | Gear | Shape;

export interface Shot {
  /** The side of the square picture. The outline needs one of its pixels on every side. */
  size: number;
  /** How far the subject is turned, by degrees: 0 looks at the viewer, 90 to the right. */
  turn?: number;
  /** From how far above one looks, by degrees. */
  above?: number;
  /** How far it is rolled towards the viewer, by degrees. */
  spin?: number;
}

// Picture lists are plain tables: nobody there can wait for a model.
const models = new Map(
  (await Promise.all([...modelKeys.keys()].map(modelsOf))).flat().map(({ key, build }) => [key, build]),
);

/** As large as the picture allows, with its outline. Figures stand as they were built. */
export function photographOf(subject: Subject, { size, turn = 25, above = 25, spin = 0 }: Shot): Canvas {
  const shape = shapeOf(subject).turnX(spin);
  const view = { size, turn, above };
  return photograph(shape, view, scaleFor(shape, view));
}

export function shapeOf(subject: Subject): Shape {
  if (subject instanceof Shape) return subject;
  if (typeof subject !== 'string') return subject.shape;
  const built = models.get(subject)?.();
  if (!built) throw new Error(`no such model: ${subject}`);
  return built instanceof Shape ? built : built.shape;
}

type View = Required<Omit<Shot, 'spin'>>;

function seenBounds(shape: Shape, { turn, above }: View): Bounds {
  return shape.turnY(turn).turnX(above).bounds();
}

/** Pixels for one unit, so that the shape and its outline have room. */
function scaleFor(shape: Shape, view: View): number {
  const { low, high } = seenBounds(shape, view);
  return (view.size - 2) / Math.max(high[0] - low[0], high[1] - low[1]);
}

function photograph(shape: Shape, view: View, scale: number): Canvas {
  const { size } = view;
  const { low, high } = seenBounds(shape, view);
  const [right, up] = [((low[0] + high[0]) / 2) * scale, ((low[1] + high[1]) / 2) * scale];
  // Faces without a joint may be a head alone, whose eyes are known by that name.
  const names = new Set(shape.faces.map(({ joint = 'head' }) => joint));
  const photographer = photographerOf({
    shape: shape.on('head'),
    joints: Object.fromEntries([...names].map(name => [name, { at: [0, 0, 0] }])),
    pose: () => ({}),
    scale,
  });
  // The photographer aims at the origin: what stands beside it needs room there.
  const wide = photographer({}, { ...view, size: 3 * size, ground: 1.5 * size + up, scale });
  const picture = new Canvas(size, size);
  picture.blit(wide, -size - Math.round(right), -size);
  return picture;
}
