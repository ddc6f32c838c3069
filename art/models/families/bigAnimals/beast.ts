// Puts a large animal together from a few numbers and the parts that only its kind has.

import type { Color } from '../../../palette';
import type { Figure } from '../../kit/figure';
import { bareHead, fourLegged, type Head, headOf, type Legs, type Torso, tailOf, torso } from '../../kit/fourLegged';
import { join, type Shape } from '../../kit/shape';

export interface Beast {
  coat: Color;
  hooves?: Color;
  torso: Omit<Torso, 'color'>;
  legs: Omit<Legs, 'colors'> & Partial<Pick<Legs, 'colors'>>;
  head: Omit<Head, 'color' | 'neck'> & Required<Pick<Head, 'neck'>>;
  /** The path of its tail, as for `tailOf`. */
  tail: string;
  tuft?: Color;
  /** It may be given the bare torso, to lie on. */
  onBody?: Shape | ((torso: Shape) => Shape);
  onHead?: Shape;
  /** What lies on the neck, which a head alone leaves behind. */
  onNeck?: Shape;
  /** Stripes, masks and patches, wherever they lie. */
  paint?: Parameters<Shape['paint']>[0];
}

export function beast({
  coat,
  hooves = coat,
  legs,
  head,
  tail,
  tuft,
  onBody,
  onNeck,
  onHead,
  paint,
  ...form
}: Beast): Figure {
  const trunk = torso({ color: coat, plainChest: true, ...form.torso });
  const figure = fourLegged({
    legs: { colors: [coat, coat, hooves], sides: 5, ...legs },
    body: join(trunk, (typeof onBody === 'function' ? onBody(trunk) : onBody) ?? []),
    head: join(headOf({ color: coat, plainBack: true, ...head }), onNeck ?? [], onHead ?? []),
    neckAt: [0, ...head.neck.from],
    tail: tailOf(tail, coat, tuft, 4),
  });
  return paint ? { ...figure, shape: figure.shape.paint(paint) } : figure;
}

export function beastHead({ coat, head: { neck: _, ...head }, onHead }: Beast): Shape {
  return bareHead(join(headOf({ color: coat, ...head }), onHead ?? []), head.at, head.skull[1]);
}
