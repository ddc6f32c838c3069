// The four trades of Vila Miolo. The square sees them from the south-east: what tells one from the other is on top, or on
// the sides to +x and +z.

import { palette } from '../../../palette';
import { limb } from '../../kit/bodyParts';
import { ball, box, cutOut, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, type Shape } from '../../kit/shape';
import { awning, litWindow, mouseDoor, slab } from './parts';

const { blue, coral, ember, gold, leaf, plum, red, sand, snow, steel, wood } = palette;

/**
 * Pairs of x and z, the same on both sides of the x axis, with the tip at +x and a straight back
 * at -2.95. Three layers of the iron share it, so a change here reshapes them together.
 */
const sole = '-2.95,-1.7 0.4,-1.9 1.7,-1.5 2.6,-0.7 2.95,0 2.6,0.7 1.7,1.5 0.4,1.9 -2.95,1.7';

/** A flat iron for coals, which burn in it still. */
export function forge(): Shape {
  // The ember plate is raised by 0.08, half of what the frame has over it in height (0.46 against
  // 0.3), so it sits in the middle. Pushed forward by 0.05, it shows in front of the frame instead
  // of vanishing inside.
  const vent = join(
    box(0.5, 0.46, 0.1, gold.dark, { round: 0.08 }),
    box(0.34, 0.3, 0.06, ember.light).move(0, 0.08, 0.05).glowing(),
  );
  // The body ends at 0.28 + 1.75 = 2.03 and the lid starts at 2, so no slit opens between them;
  // the smaller scale of the body lets sole and lid jut out. The vents keep to the +z side, and
  // each is turned before it is moved: the angles 0, 30, 45 and 68 follow the wall as it bends
  // towards the tip. The handle lies at 3.3 on posts that end at 3.2, which its thickness covers.
  return withoutHidden(
    join(
      slab(sole, 0.3, steel.light),
      slab(sole, 1.75, plum.light, plum.mid).scale(0.94, 1, 0.94).move(0, 0.28, 0),
      slab(sole, 0.26, steel.mid, gold.dark).scale(0.98, 1, 0.98).move(0, 2, 0),
      mouseDoor(ember.mid, gold.dark).move(-1.05, 0.28, 1.66),
      limb('-1.28,0.4,1.9,0.3 -1.2,0.9,1.9,0.26 -1.05,1.25,1.9,0.02', ember.shine, { sides: 4 }).glowing(),
      limb('-0.8,0.4,1.9,0.26 -0.86,0.7,1.9,0.2 -0.8,1,1.9,0.02', ember.light, { sides: 4 }).glowing(),
      vent.move(-2.35, 1, 1.64),
      vent.move(0.1, 1, 1.72),
      vent.turnY(30).move(1.1, 1, 1.6),
      vent.turnY(45).move(2.02, 1, 1.08),
      vent.turnY(68).move(2.62, 1, 0.36),
      box(0.3, 1, 0.36, steel.dark).move(-1.9, 2.2, 0),
      box(0.3, 1, 0.36, steel.dark).move(0.7, 2.2, 0),
      limb('-2.5,3.3,0,0.42 -2.2,3.3,0,0.72 -0.6,3.3,0,0.6 1,3.3,0,0.72 1.3,3.3,0,0.42', [
        red.mid,
        red.light,
        red.light,
        red.mid,
      ]),
      turned(
        '0.42,0 0.34,0.3 0.34,1.3 0.5,1.42 0.5,1.72 0.3,1.72 0.3,1.5',
        [gold.dark, plum.mid, gold.mid, gold.mid, plum.deep, ember.mid],
        8,
      ).move(1.9, 2.2, 0),
    ),
  );
}

/** A toaster; there is always something in it. */
export function bakery(): Shape {
  // The outline of one slice, standing on y = 0 and 1.92 high. The ears at 1.68 are wider than the
  // foot at 1.5, which makes it read as bread.
  const slice = '-1.5,0 1.5,0 1.5,1.05 1.68,1.3 1.6,1.72 1.2,1.92 -1.2,1.92 -1.6,1.72 -1.68,1.3 -1.5,1.05';
  // The crumb is thicker than the crust, 0.7 against 0.62, so it stands out by 0.04 on both faces.
  // It is smaller in height and width, which leaves the crust as a border: its top comes to 1.92 *
  // 0.84 + 0.1, about 1.71, below the crust's 1.92.
  const toast = join(
    cutOut(slice, 0.62, sand.mid, wood.mid),
    cutOut(slice, 0.7, gold.shine, sand.mid).scale(0.82, 0.84, 1).move(0, 0.1, 0),
  );
  // The dark slots end at 2.81, a little above the steel plate at 2.78, or the plate would cover
  // them. The slices start at 2.2 and 1.8, well below the slots, so their feet are hidden and the
  // front one stands 0.4 higher. The small glowing bar is at z 1.13 because the front slice's face
  // is at 0.75 + 0.35 = 1.1. Lever and one window are on the +x side, and that window is turned 90
  // degrees to face that way.
  return withoutHidden(
    join(
      box(5.3, 0.34, 3.7, plum.mid, { round: 0.1 }),
      box(5.6, 2.5, 4, red.mid, { round: 0.55 }).move(0, 0.24, 0),
      box(4.4, 0.08, 2.9, steel.light).move(0, 2.7, 0),
      box(3.9, 0.04, 0.86, plum.deep).move(0, 2.77, 0.75),
      box(3.9, 0.04, 0.86, plum.deep).move(0, 2.77, -0.75),
      toast.move(0.1, 2.2, 0.75),
      toast.move(-0.1, 1.8, -0.75),
      box(0.62, 0.12, 0.08, gold.light).move(0.3, 3.3, 1.13).turnZ(0).glowing(),
      box(0.1, 1.6, 0.3, plum.deep).move(2.78, 0.8, -0.5),
      box(0.5, 0.3, 0.8, sand.light, { round: 0.1 }).move(2.95, 1.7, -0.5),
      litWindow(0.8).turnY(90).move(2.76, 1.5, 1),
      mouseDoor(wood.mid).move(-1.1, 0.1, 1.98),
      litWindow(0.8).move(1.35, 1.25, 1.98),
      awning(4.4, 0.9, coral.light, 7).move(0, 2.45, 1.9),
    ),
  );
}

/** A teapot: nothing that a good cup won't mend. */
export function doctor(): Shape {
  // The bars are lowered by half their heights, 0.17 and 0.49, so they cross in the middle of the
  // plaque.
  const cross = join(box(0.98, 0.34, 0.1, red.mid).move(0, -0.17, 0), box(0.34, 0.98, 0.1, red.mid).move(0, -0.49, 0));
  // The disc is turned to face +z and is 0.12 thick; the cross is set at 0.14 to stand out from
  // it. Only the cross glows, since the call is made before the two are joined.
  const plaque = join(
    turned('0.86,0 0.86,0.12 0,0.12', [gold.mid, snow.light], 12).turnX(90),
    cross.move(0, 0, 0.14).glowing(),
  );
  // Door, plaque and window are first moved out along z and then turned about y, so they travel
  // round the pot and keep facing outwards. The plaque, at 2.2 and 52 degrees, comes to about x
  // 1.73 and z 1.35. The tilt about x has to come before the move, or it would swing them up or
  // down as well. The lid begins at 3.1, just under the pot's edge at 3.14, which closes the seam.
  // The spout goes to -x and the handle to +x.
  return withoutHidden(
    join(
      turned(
        '1.35,0 1.5,0.2 2.02,0.7 2.3,1.4 2.26,1.75 1.95,2.45 1.3,3 1.3,3.14',
        [blue.light, snow.light, snow.light, blue.light, snow.light, snow.light, blue.mid],
        14,
      ),
      turned('1.42,3.1 1.42,3.26 0.95,3.62 0.2,3.84', [blue.light, snow.light, snow.light], 12),
      ball(0.7, 0.62, 0.7, red.mid, 'rough').move(0, 4.05, 0),
      limb('-1.8,0.9,0,1.1 -2.4,1.5,0,0.8 -2.7,2.3,0,0.56 -3.05,2.85,0,0.6 -3.14,2.96,0,0.36', [
        snow.light,
        snow.light,
        snow.light,
        blue.light,
      ]),
      limb('1.9,2.3,0,0.4 2.6,2.6,0,0.4 3,2.1,0,0.4 2.9,1.3,0,0.4 2.1,0.8,0,0.4', blue.light, { sides: 6 }),
      mouseDoor(leaf.mid, sand.light).move(0, 0.1, 2.02).turnY(8),
      plaque.turnX(6).move(0, 1.7, 2.2).turnY(52),
      litWindow(0.7).turnX(4).move(0, 1.6, 2.2).turnY(-32),
    ),
  );
}

/** A boot; its other one is a legend. The toe points to the gate of the wheat. */
export function shop(): Shape {
  // Pairs of x and z round the sole. The toe is at +x and the heel at -2.85; the narrow place at x
  // = -0.4 is the waist of the foot.
  const foot =
    '2.9,0.9 2.5,1.5 1.2,1.75 -0.4,1.5 -1.6,1.6 -2.6,1.3 -2.85,0 -2.6,-1.3 -1.6,-1.6 -0.4,-1.5 1.2,-1.75 2.5,-1.5 2.9,-0.9';
  // It lies along z, across the boot, and is made once for the four rows.
  const lace = box(0.16, 0.16, 1.5, snow.light);
  // Each lace goes 0.4 further to the toe and 0.16 lower than the last, from height 2.62 down to
  // 2.14, to keep on the falling instep; tilts of 9 and -9 degrees take turns and make them look
  // threaded. The shaft starts at 1.5 inside the foot and ends at 4, and the roof begins at 3.8,
  // so it sits down in the opening. The three balls hang 0.02 into the crate, whose top is at 1,
  // so none of them floats.
  return withoutHidden(
    join(
      slab(foot, 0.42, plum.mid).scale(1, 1, 1.04),
      slab('-0.9,1.5 -2.8,1.2 -2.8,-1.2 -0.9,-1.5', 0.3, plum.mid),
      limb(
        '2.84,0.9,0,1.7,0.7 2.3,1.05,0,2.8,1.35 1.2,1.2,0,3.3,1.75 -0.2,1.4,0,3,2.2 -1.7,1.4,0,3,2.2 -2.6,1.3,0,2.5,1.9',
        [wood.light, wood.light, wood.mid, wood.mid, wood.mid],
        { sides: 10 },
      ),
      turned(
        '1.5,0 1.36,1.3 1.44,2 1.62,2.05 1.62,2.5 1.3,2.5 1.2,2.2',
        [wood.mid, wood.mid, red.mid, red.mid, red.light, plum.deep],
        12,
      )
        .scale(0.9, 1, 0.94)
        .move(-1.35, 1.5, 0),
      repeat(4, i => lace.turnX(i % 2 ? 9 : -9).move(0.05 + i * 0.4, 2.62 - i * 0.16, 0)),
      limb('0.1,2.5,0,1.1,0.2 -0.1,3.2,0,1.2,0.24 0.25,3.8,0,1.1,0.2', red.mid, { sides: 6 }),
      turned('1.22,0 0.66,0.55 0.1,0.9 0,0.9', [leaf.mid, leaf.light, leaf.mid], 8).move(-1.35, 3.8, 0),
      box(0.44, 1.1, 0.44, sand.mid).move(-1.9, 3.9, 0.2),
      litWindow(0.8).move(-1.3, 2.85, 1.3),
      mouseDoor(red.mid).move(-1.3, 0.3, 1.46),
      awning(2, 0.9, gold.light, 5).move(1, 1.85, 1.45),
      box(1.8, 0.7, 0.5, wood.shine).move(1, 0.3, 1.75),
      ball(0.34, 0.34, 0.34, red.mid, 'rough').move(0.5, 1.15, 1.8),
      ball(0.34, 0.34, 0.34, gold.light, 'rough').move(1, 1.15, 1.8),
      ball(0.34, 0.34, 0.34, blue.light, 'rough').move(1.5, 1.15, 1.8),
    ),
  );
}
