// Televisions and computers, each with a friendly picture.

import { type Color, palette } from '../../../palette';
import { ball, box, cutOut } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { legs, rod, slab } from '../furniture/parts';
import { heart } from '../rooms/heart';
import { arch, dial, disc, enamel, layered, metal, oval, patch, rectangle } from './parts';

/**
 * Makes three televisions and two computers, with glowing pictures on their screens. A picture is
 * a stack of flat patches around its own middle, drawn at a handy size or at the size of its
 * screen. The builder scales it where needed and moves it onto the face of a case. In such a
 * scaling z stays 1, since the small distances between the layers keep the patches from flickering
 * through each other.
 */
const { wood, plum, leaf, lawn, yellow, coral, blue, red, steel, cloud, sand, gold, violet, green, water } = palette;

/** A farm under the morning sun, 1.6 wide and 0.9 high. */
function farmPicture(): Shape {
  // Later patches cover earlier ones. The sun's lower edge is at 0.01 while the hill before it
  // stands at about 0.03, so the sun seems to be just rising. The barn and its door both end at
  // -0.065 and so stand on one line.
  return layered(
    rectangle(1.6, 0.9, '#a4e4ff'),
    join(
      disc(0.3, yellow.light, 12).move(0.42, 0.16, 0),
      patch('-0.2,0.2 0.2,0.2 0.18,0.28 0.06,0.34 -0.06,0.31 -0.16,0.27', cloud.shine),
    ),
    patch('-0.8,-0.45 0.8,-0.45 0.8,-0.02 0.5,0.06 0.15,-0.06', leaf.light),
    patch('-0.8,-0.45 0.8,-0.45 0.3,-0.12 -0.1,0 -0.45,0.02 -0.8,-0.08', lawn.mid),
    join(
      rectangle(0.26, 0.17, red.mid).move(-0.38, 0.02, 0),
      patch('-0.56,0.09 -0.2,0.09 -0.26,0.22 -0.5,0.22', wood.mid),
    ),
    rectangle(0.08, 0.1, sand.shine).move(-0.38, -0.015, 0),
  ).glowing();
}

/** A cat that looks out of the set, in two greys; 1 wide and 0.8 high. */
function catPicture(): Shape {
  const fur = '#6e6a8c';
  // An upright oval of six sides, used for both eyes.
  const eye = patch(oval(0.09, 0.12, 6), cloud.shine);
  // Head and body share a layer and overlap between -0.22 and -0.2, which can't be seen because
  // they have one colour. The pupils sit at 0.12 while the eyes are at 0.13, a little inward, so
  // the cat looks at the viewer.
  return layered(
    rectangle(1, 0.8, '#d6e2e6'),
    join(
      patch('-0.3,-0.4 0.3,-0.4 0.26,-0.2 -0.26,-0.2', fur),
      patch('-0.3,-0.1 -0.2,-0.22 0.2,-0.22 0.3,-0.1 0.3,0.3 0.14,0.16 -0.14,0.16 -0.3,0.3', fur),
    ),
    join(eye.move(-0.13, 0.02, 0), eye.move(0.13, 0.02, 0), patch('0,-0.12 0.045,-0.07 -0.045,-0.07', '#f0a8b0')),
    join(disc(0.045, plum.deep, 5).move(-0.12, 0.015, 0), disc(0.045, plum.deep, 5).move(0.12, 0.015, 0)),
  ).glowing();
}

function televisionModern(): Shape {
  // The picture becomes 0.848 by 0.486 and leaves a rim of nearly 0.03 around it. The small light
  // needs that lower rim: it lies at 0.095, between the case's edge at 0.08 and the picture at
  // 0.109. The neck reaches 0.02 into the case, so the two hold together.
  return join(
    box(0.9, 0.54, 0.04, plum.mid, { round: 0.01 }).move(0, 0.08, 0),
    farmPicture().scale(0.53, 0.54, 1).move(0, 0.352, 0.02),
    box(0.12, 0.1, 0.03, steel.mid).move(0, 0, -0.015),
    slab(0.4, 0.02, 0.2, steel.light),
    disc(0.014, coral.mid, 5).move(0.4, 0.095, 0.0215).glowing(),
  );
}

/** A piece of furniture with a tube in it. */
function televisionVintage(): Shape {
  // The frame is 0.02 thick around z = 0.185, so its face is at 0.195, and there the picture lies.
  // Scaled to 0.39 by 0.304, it leaves about 0.035 of the frame showing. Set is moved to the left
  // by 0.09 to leave a column for dials and the slatted grille at x = 0.24.
  return join(
    legs(0.56, 0.14, 0.26, wood.dark, { thick: 0.045, taper: 0.6, splay: 0.03 }),
    box(0.7, 0.46, 0.36, wood.light, { round: 0.025 }).move(0, 0.12, 0),
    cutOut(arch(0.46, 0.37, 0.05, 0.04), 0.02, sand.shine, sand.dark).move(-0.09, 0.165, 0.185),
    catPicture().scale(0.39, 0.38, 1).move(-0.09, 0.35, 0.195),
    dial(0.075, gold.light, 0.03).move(0.24, 0.48, 0.18),
    dial(0.075, gold.light, 0.03).move(0.24, 0.385, 0.18),
    layered(
      rectangle(0.13, 0.13, wood.dark),
      repeat(4, i => rectangle(0.11, 0.014, sand.dark).move(0, i * 0.03 - 0.045, 0)),
    ).move(0.24, 0.25, 0.18),
  );
}

/** Small and round, with two rods on top and bars of colour. */
function televisionAntenna(): Shape {
  // Seven colours, because `i - 3` below centres seven bars. They are as wide as their spacing, so
  // they touch and fill 0.308 of a frame 0.36 wide.
  const bars = [cloud.shine, yellow.mid, water.light, green.mid, violet.light, red.mid, blue.mid];
  // `layered` around the one joined group lifts the bars 0.003 off the frame. The rods are drawn
  // once, to the right, and `both` mirrors them into a V; the yellow balls repeat the rods' end
  // point, so they must move with it. The flat ball at 0.44 hides where the rods begin.
  return join(
    cutOut(arch(0.54, 0.4, 0.07, 0.06), 0.3, enamel.coral).move(0, 0.04, 0),
    cutOut(arch(0.36, 0.3, 0.05, 0.04), 0.02, plum.light).move(-0.06, 0.09, 0.155),
    layered(join(bars.map((color, i) => rectangle(0.044, 0.23, color).move((i - 3) * 0.044, 0, 0))))
      .glowing()
      .move(-0.06, 0.24, 0.165),
    dial(0.07, sand.shine, 0.025).move(0.19, 0.33, 0.15),
    dial(0.05, sand.shine, 0.025).move(0.19, 0.24, 0.15),
    dial(0.05, sand.shine, 0.025).move(0.19, 0.16, 0.15),
    rod(
      [
        [0.02, 0.44, 0],
        [0.2, 0.68, 0],
      ],
      0.018,
      metal,
      4,
    ).both(),
    ball(0.04, 0.04, 0.04, yellow.light, 'gem').move(0.2, 0.68, 0).both(),
    ball(0.14, 0.07, 0.12, plum.light, 'rough').move(0, 0.44, 0),
    box(0.05, 0.05, 0.22, plum.mid).move(0.17, 0, 0).both(),
  );
}

function keys(width: number, depth: number, rows: number, color: Color): Shape {
  // A row of keys is one strip. For 0.09 and 3 rows the spacing is 0.03 and a strip is 0.022 deep,
  // at -0.03, 0 and 0.03. `depth / rows` must stay above 0.008, or nothing is left of the strip.
  // The whole is drawn upright and then laid flat.
  return repeat(rows, i =>
    rectangle(width, depth / rows - 0.008, color).move(0, ((i + 0.5) / rows - 0.5) * depth, 0),
  ).turnX(-90);
}

function computerScreen(): Shape {
  // Drawn at its true size, so it needs no scaling later.
  const game = layered(
    rectangle(0.42, 0.25, '#3a3f8c'),
    join(
      patch('-0.21,-0.125 0.21,-0.125 0.21,-0.08 -0.21,-0.08', green.mid),
      disc(0.06, yellow.light, 8).move(0.13, 0.07, 0),
    ),
    patch(heart(0.12), coral.mid),
  ).glowing();
  // The picture's z is the face of the case: -0.08 + 0.035 / 2 = -0.0625. Its 0.255 is the middle
  // of the case, 0.09 + 0.33 / 2. The keys lie 0.002 above their board, enough to stay visible.
  return join(
    box(0.5, 0.33, 0.035, enamel.cream, { round: 0.01 }).move(0, 0.09, -0.08),
    game.move(0, 0.255, -0.0625),
    box(0.07, 0.12, 0.03, enamel.cream).move(0, 0, -0.1),
    slab(0.2, 0.018, 0.13, enamel.cream).move(0, 0, -0.09),
    slab(0.34, 0.02, 0.11, enamel.cream, 0.008).move(-0.04, 0, 0.09),
    keys(0.3, 0.09, 3, steel.mid).move(-0.04, 0.022, 0.09),
    ball(0.05, 0.04, 0.08, enamel.coral, 'rough').move(0.19, 0.017, 0.09),
  );
}

function laptop(): Shape {
  // A petal is pushed 0.028 out from the middle first and turned afterwards, so five steps of 72
  // degrees close the circle. In the other order the petals would be stacked in one place.
  const flower = repeat(5, i =>
    disc(0.035, coral.light, 6)
      .move(0, 0.028, 0)
      .turnZ(i * 72),
  );
  // The yellow heart of the flower comes last and shares the flower's 0.02, so it covers the point
  // where the petals meet.
  const picture = layered(
    rectangle(0.35, 0.21, '#a4e4ff'),
    patch('-0.175,-0.105 0.175,-0.105 0.175,-0.05 0,-0.02 -0.175,-0.06', green.light),
    flower.scale(1.3, 1.3, 1).move(0, 0.02, 0),
    disc(0.035, yellow.light, 7).move(0, 0.02, 0),
  ).glowing();
  // The picture lies at half the lid's thickness, its front face, and joins the lid before it is
  // tilted, so it leans along.
  const lid = join(box(0.4, 0.25, 0.016, metal, { round: 0.005 }), picture.move(0, 0.128, 0.008));
  // The lid's lower edge is at its origin, so it tilts around that edge like a hinge and is moved
  // to the rear of the base only then. At 16 degrees its upper edge ends about 0.07 further back
  // than the hinge.
  return join(
    slab(0.4, 0.02, 0.26, metal, 0.006),
    keys(0.33, 0.11, 4, plum.light).move(0, 0.022, -0.03),
    rectangle(0.1, 0.055, steel.mid).turnX(-90).move(0, 0.022, 0.075),
    lid.turnX(-16).move(0, 0.012, -0.125),
  );
}

export const screens = { computerScreen, laptop, televisionAntenna, televisionModern, televisionVintage };
