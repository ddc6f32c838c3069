// What only stands there, drawn looking to +z.

import { type Color, palette } from '../../../palette';
import { ball, box, cutOut, cylinder, turned } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';

/**
 * Builds three things without joints or clips, each function joining simple forms into one shape
 * on the ground. Places are plain numbers that depend on one another, so moving one piece often
 * means moving its neighbours. The caller gives them the half turn that the farm wants.
 */
const { wood, red, gold, steel, water, leaf, orange, earth, plum, green } = palette;

/** A roll, with its winding to the front. */
export function hayBale(): Shape {
  // A cylinder grows from its base, so after being laid along z it is pulled back by half its
  // length to lie centred.
  const roll = (width: number, length: number, color: Color, sides = 12): Shape =>
    cylinder(width, length, color, sides)
      .turnX(90)
      .move(0, 0.5, -length / 2);
  // The narrower a roll, the longer it is: 0.7 against 0.66 sticks out 0.02 at either end. That
  // shows the winding as rings and keeps the end faces from lying in one plane.
  return join(
    roll(1, 0.66, gold.light),
    roll(0.9, 0.7, gold.mid),
    roll(0.72, 0.73, gold.light),
    roll(0.48, 0.76, gold.mid, 10),
    roll(0.26, 0.79, gold.light, 8),
    roll(1.03, 0.09, gold.mid).move(0, 0, 0.16),
    roll(1.03, 0.09, gold.mid).move(0, 0, -0.16),
  );
}

export function waterTrough(): Shape {
  // Tilted before it is moved, it leans outward from its foot. Turning the finished wall then
  // gives the opposite one, leaning the other way.
  const wall = box(1.1, 0.3, 0.07, wood.light).turnX(12).move(0, 0.12, 0.22);
  const end = cutOut('-0.2,0 0.2,0 0.29,0.34 -0.29,0.34', 0.07, wood.mid).turnY(90).move(0.56, 0.1, 0);
  return join(
    wall,
    wall.turnY(180),
    end.both(),
    box(1.06, 0.04, 0.42, water.light).move(0, 0.31, 0).glowing(),
    box(0.1, 0.16, 0.5, wood.dark).move(0.38, 0, 0).both(),
    box(0.06, 0.32, 0.05, steel.light).turnX(12).move(0, 0.11, 0.26),
  );
}

/** Its wheel is at the front; it carries the harvest. */
export function wheelbarrow(): Shape {
  const tub = turned('0.26,0 0.44,0.3 0.4,0.3 0.36,0.22 0,0.22', [green.mid, green.light, green.dark, earth.dark], 4);
  // The wheel is 0.36 across with its axle at 0.18, so it just touches the ground. Its hub is 0.02
  // longer than the wheel and shows on both sides.
  return join(
    tub.scale(0.95, 1, 1.15).move(0, 0.26, 0.04),
    join(cylinder(0.36, 0.1, plum.light, 10), cylinder(0.18, 0.12, red.mid, 8).move(0, -0.01, 0))
      .turnZ(90)
      .move(0.05, 0.18, 0.56),
    box(0.05, 0.05, 1.24, wood.light).turnX(6).move(0.2, 0.26, -0.1).both(),
    box(0.42, 0.05, 0.05, wood.light).move(0, 0.17, 0.54),
    box(0.05, 0.27, 0.05, wood.mid).move(0.2, 0, -0.28).both(),
    repeat(2, i =>
      turned('0.05,0.02 0.14,0.02 0.17,0.1 0.14,0.19 0.04,0.2', orange.mid, 8).move(
        0.1 - i * 0.22,
        0.47,
        0.12 - i * 0.14,
      ),
    ),
    ball(0.24, 0.2, 0.24, leaf.light, 'rough').move(0.13, 0.56, -0.14),
    ball(0.14, 0.14, 0.14, red.mid, 'rough').move(-0.14, 0.56, 0.2),
  );
}
