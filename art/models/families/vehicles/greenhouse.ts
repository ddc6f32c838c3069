// The greenhouse: white bars, much glass, flowers behind it. Its door looks to +z.

import { palette } from '../../../palette';
import { surfaces } from '../../atlas';
import { ball, box, cutOut, gable, turned } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { assembled } from './parts';

/**
 * Builds one still shape from a stone foot, glazed walls and roof, white bars laid over them, and
 * a door with flower pots. The shared measurements line up walls, roof and bars, so a change to
 * the eaves or ridge carries through all three. Parts are made about the origin, then turned and
 * moved. `assembled` comes last, because which faces are hidden depends on where the parts end up.
 */
const { stone, leaf, pink, red, orange, cloud } = palette;
const { greenhouseWall, greenhouseRoof, glass } = surfaces;

const [width, length, foot, eaves, ridge] = [1.9, 2.3, 0.18, 1.06, 1.76];
const [side, front] = [width / 2, length / 2];
/**
 * In degrees, as `turnZ` takes them: a rise of 0.7 over 0.95 gives about 36.4.
 */
const slope = (Math.atan2(ridge - eaves, side) * 180) / Math.PI;
const panes = 4;
const paneWidth = length / panes;
const frame = cloud.light;

export function greenhouse(): Shape {
  return assembled(
    box(width + 0.14, foot, length + 0.14, stone.light),
    join(
      box(width, eaves - foot, length, greenhouseWall).move(0, foot, 0),
      gable(length, ridge - eaves, width, greenhouseRoof)
        .turnY(90)
        .paint((_, [, up]) => (Math.abs(up) < 0.1 ? glass : undefined))
        .move(0, eaves, 0),
    ).glowing(),
    bars(),
    hatch()
      .turnZ(16 - slope)
      .move(0.12, ridge - 0.02, paneWidth / 2),
    entrance().move(0, 0, front),
  );
}

function bars(): Shape {
  const run = Math.hypot(ridge - eaves, side);
  const post = box(0.07, eaves - foot, 0.07, frame).move(side, foot, 0);
  // Shifted first so that its lower end is the pivot; after the turn and the move to the eaves,
  // its upper end meets the ridge at x = 0.
  const rafter = box(run, 0.05, 0.07, frame)
    .move(-run / 2, 0, 0)
    .turnZ(-slope)
    .move(side, eaves, 0);
  const gutter = box(0.1, 0.09, length + 0.12, frame).move(side, eaves - 0.05, 0);
  const beam = box(width, 0.08, 0.06, frame).move(0, eaves - 0.04, 0);
  // Five rows of bars border four panes: i from 0 to 4 gives z from -1.15 to 1.15 in steps of
  // 0.575.
  return join(
    repeat(panes + 1, i => join(post.both(), rafter.both()).move(0, 0, (i - panes / 2) * paneWidth)),
    gutter.both(),
    beam.move(0, 0, front),
    beam.move(0, 0, -front),
    box(0.16, 0.1, length + 0.14, frame).move(0, ridge - 0.03, 0),
  );
}

/** A window in the roof that stands open, for it gets warm inside. */
function hatch(): Shape {
  // The final move puts the upper edge at x = 0, to serve as a hinge. Turned by 16 - slope, it
  // falls 16 degrees less steeply than the roof.
  return join(
    box(0.5, 0.05, paneWidth, frame),
    box(0.4, 0.05, paneWidth - 0.12, glass)
      .move(0, 0.02, 0)
      .glowing(),
  ).move(0.25, 0, 0);
}

function entrance(): Shape {
  const tulip = '0,0 0.17,0.12 0.19,0.36 0.1,0.24 0,0.38 -0.1,0.24 -0.19,0.36 -0.17,0.12';
  const flower = ball(0.13, 0.13, 0.13, pink.light, 'gem').move(0.1, 0.4, 0);
  const pot = join(
    turned('0.1,0 0.15,0.2', orange.mid, 7),
    ball(0.34, 0.24, 0.34, leaf.mid, 'rough').move(0, 0.3, 0),
    repeat(3, i => flower.turnY(i * 120)),
  );
  // Frame, door and pane are equally deep, so each is set further forward (0.02, 0.06, 0.08) to
  // show before the last.
  return join(
    box(0.7, 0.98, 0.1, frame).move(0, 0.08, 0.02),
    box(0.54, 0.86, 0.1, red.mid).move(0, 0.1, 0.06),
    box(0.36, 0.36, 0.1, glass).move(0, 0.5, 0.08).glowing(),
    box(0.8, 0.08, 0.26, stone.light).move(0, 0, 0.14),
    cutOut(tulip, 0.07, pink.mid)
      .move(0, eaves + 0.14, 0.05)
      .glowing(),
    pot.move(0.62, 0, 0.2).both(),
  );
}
