// Round windows: behind the blue one it splashes, behind the red one it is warm.

import { type Color, palette } from '../../../palette';
import { box } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { slab } from '../furniture/parts';
import { darkGlass, dial, disc, display, enamel, layered, patch, rectangle, round, worktopHeight } from './parts';

/**
 * Builds a washer, a dryer and a narrow pair of them, one on top of the other. A `Drum` holds what
 * differs between wet and warm: two colours and a picture. `machine` turns it into a body with a
 * control strip and uses `roundWindow` to fit the picture behind the ring. The washer and the
 * dryer then add a back panel and something that lies on top, while the stacked pair uses two
 * lower machines and nothing else.
 */
const { coral, plum, sand, water, yellow, steel, snow, blue, orange, leaf } = palette;

/**
 * The colours are used twice: `body` also paints the drawer, and `ring` also the strip behind the
 * dials.
 */
interface Drum {
  body: Color;
  ring: Color;
  /** What is seen through the window, 1 wide. */
  inside: Shape;
}

/**
 * Drawn around its own middle, so it can be scaled and turned before it is moved into a drum.
 * Nothing clips the picture, so clothes must stay within 0.5 of the centre. In the warm drum the
 * farthest corner lies about 0.214 * 1.5 = 0.32 from the shirt's middle, and the shift adds 0.13,
 * which makes 0.45.
 */
const shirt = (color: Color): Shape =>
  patch(
    '-0.1,-0.15 0.1,-0.15 0.1,0.02 0.16,-0.03 0.21,0.04 0.09,0.15 -0.09,0.15 -0.21,0.04 -0.16,-0.03 -0.1,0.02',
    color,
  );
const sock = (color: Color): Shape => patch('-0.05,0.12 -0.05,-0.05 0.08,-0.1 0.12,-0.03 0.05,0.02 0.05,0.12', color);

/**
 * The order is the depth: back disc, water, clothes, then bubbles in front. The lower points of
 * the water follow the round edge of the disc, so no gap shows beneath it.
 */
const wet: Drum = {
  body: enamel.sky,
  ring: enamel.white,
  inside: layered(
    disc(1, '#c4ecfa', 12),
    patch(
      '-0.5,-0.1 -0.25,0.02 0,-0.08 0.25,0.04 0.49,-0.08 0.43,-0.26 0.25,-0.43 0,-0.5 -0.25,-0.43 -0.43,-0.26',
      water.mid,
    ),
    join(shirt(coral.mid).scale(1.3).turnZ(24).move(-0.1, 0.06, 0), sock(yellow.light).scale(1.5).move(0.25, -0.14, 0)),
    join(
      disc(0.13, snow.shine, 6).move(0.2, 0.22, 0),
      disc(0.09, snow.shine, 6).move(0.06, 0.33, 0),
      disc(0.1, snow.shine, 6).move(-0.16, -0.28, 0),
    ),
  ),
};

const warm: Drum = {
  body: enamel.coral,
  ring: enamel.cream,
  inside: layered(
    disc(1, orange.light, 12),
    disc(0.8, yellow.light, 12),
    join(
      shirt(blue.light).scale(1.5).turnZ(-30).move(0.08, 0.1, 0),
      sock(leaf.mid).scale(1.6).turnZ(40).move(-0.18, -0.16, 0),
    ),
  ),
};

/** What stands up at the back, with dials. */
function back(color: Color): Shape {
  // The panel sinks 0.002 into the machine, so no slit is left, and still ends at 0.678 + 0.122 =
  // 0.8, level with the kitchen tiles. Dials and display sit at z = 0.03, the face of a slab 0.06
  // deep.
  return join(
    slab(0.5, 0.122, 0.06, color),
    repeat(3, i =>
      dial(0.055, [coral.mid, yellow.light, water.light][i] ?? coral.mid).move(i * 0.09 + 0.01, 0.06, 0.03),
    ),
    layered(rectangle(0.16, 0.05, darkGlass), rectangle(0.12, 0.02, display))
      .glowing()
      .move(-0.13, 0.06, 0.03),
  ).move(0, worktopHeight - 0.002, -0.22);
}

function roundWindow({ ring, inside }: Drum, width: number): Shape {
  // A width of 0.4 gives an outer radius of 0.2 and an opening of 0.152.
  const [outer, inner] = [width / 2, width * 0.38];
  // The rim rises to 0.03 and falls back to 0.016, where the picture lies. Being 1 wide, the
  // picture is scaled by the opening's full width, here 0.304. Its z is left at 1, or the layers
  // would move closer together. Four layers reach 0.016 + 0.012 = 0.028, still below the rim; a
  // fifth would pass it.
  return join(
    round(
      [
        [outer, 0],
        [outer, 0.012],
        [inner * 1.06, 0.03],
        [inner, 0.016],
      ],
      [steel.mid, ring, plum.mid],
      12,
    ),
    inside
      .scale(inner * 2, inner * 2, 1)
      .move(0, 0, 0.016)
      .glowing(),
  );
}

/** The front with its window, and a strip with a drawer, lights and a dial above it. */
function machine(drum: Drum, tall = worktopHeight, depth = 0.46): Shape {
  const strip = tall - 0.07;
  // The window shrinks with a low machine. At 0.68 it is 0.4 wide; at 0.475 it is 0.342 and spans
  // 0.017 to 0.359, under the strip that begins at 0.3725. A window of 0.4 would run into that
  // strip and below the floor.
  const front = join(
    roundWindow(drum, Math.min(0.4, tall * 0.72)).move(0, (strip - 0.03) / 2, 0),
    layered(rectangle(0.46, 0.075, drum.ring)).move(0, strip + 0.005, 0),
    dial(0.055, plum.light, 0.022).move(0.18, strip + 0.005, 0.003),
    layered(rectangle(0.09, 0.035, darkGlass), rectangle(0.06, 0.016, display))
      .glowing()
      .move(0.08, strip + 0.005, 0.003),
    layered(rectangle(0.15, 0.045, drum.body)).move(-0.13, strip + 0.005, 0.003),
  );
  // The body starts 0.02 up and is 0.02 shorter, so its top lies exactly at `tall`, on which
  // things are set down. It is moved 0.02 back, and the front has to make the same shift to lie on
  // its face.
  return join(
    box(0.5, tall - 0.02, depth, drum.body, { round: 0.014 }).move(0, 0.02, -0.02),
    box(0.42, 0.02, depth - 0.06, plum.mid).move(0, 0, -0.02),
    front.move(0, 0, depth / 2 - 0.02),
  );
}

function washer(): Shape {
  const soap = join(box(0.12, 0.1, 0.06, yellow.light), layered(disc(0.07, coral.mid, 7)).move(0, 0.05, 0.03));
  // The label is joined to the soap before the turn, so both turn together around the box's own
  // middle.
  return join(machine(wet), back(enamel.white), soap.turnY(14).move(-0.14, worktopHeight, -0.08));
}

/** With what is already dry, folded on top. */
function dryer(): Shape {
  // A cloth is turned before it is lifted: -5, 0 and 5 degrees, 0.24, 0.22 and 0.2 wide, so the
  // pile looks laid by hand. The lift equals the thickness of 0.036, so they touch.
  const folded = repeat(3, i =>
    box(0.24 - i * 0.02, 0.036, 0.2, [sand.shine, enamel.sky, yellow.light][i] ?? sand.shine, { round: 0.012 })
      .turnY(i * 5 - 5)
      .move(0, i * 0.036, 0),
  );
  return join(machine(warm), back(enamel.cream), folded.move(0.02, worktopHeight, 0.02));
}

function washerDryerStacked(): Shape {
  // The upper machine is lifted by the height of the lower one; these three numbers must stay
  // equal.
  return join(machine(wet, 0.475), machine(warm, 0.475).move(0, 0.475, 0));
}

export const laundry = { dryer, washer, washerDryerStacked };
