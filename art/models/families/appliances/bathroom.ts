// Porcelain, foam and panes.

import { type Color, palette } from '../../../palette';
import { ball, box, cutOut, cylinder, type Ring, type TubeOptions, tube, turned } from '../../kit/forms';
import { eyes } from '../../kit/fourLegged';
import { join, ring, type Shape } from '../../kit/shape';
import { door, fronts, rod, slab } from '../furniture/parts';
import { dial, enamel, glass, gleam, gleams, layered, metal, oval, patch, pool, stepped } from './parts';

const { blue, gold, wood, coral, yellow, orange, cloud, sand, pink, snow } = palette;

const porcelain = enamel.white;

/** An arch of pipe that opens to +z. */
function tap(height: number, reach: number): Shape {
  // The pipe rises straight to 0.8 of the height, peaks a little before half the reach and comes
  // down to 0.72 of the height. For the bathtub's tap of 0.18 the mouth is thus about 0.13 above
  // its foot.
  return rod(
    [
      [0, 0, 0],
      [0, height * 0.8, 0],
      [0, height, reach * 0.45],
      [0, height * 0.72, reach],
    ],
    0.032,
    gold.light,
  );
}

function duck(): Shape {
  // The body's middle is the origin, so scaling keeps it in place. In the bathtub the body is 0.09
  // * 1.3 high and sits at 0.46, which puts its underside at about 0.40, just below the water at
  // 0.41.
  return join(
    ball(0.11, 0.09, 0.14, yellow.light, 'rough'),
    ball(0.085, 0.085, 0.085, yellow.light, 'rough').move(0, 0.075, 0.04),
    ball(0.05, 0.022, 0.06, orange.mid, 'gem').move(0, 0.07, 0.09),
    eyes(0.03, 0.09, 0.07, 0.022),
  );
}

/** On golden feet, full of foam, with a duck. */
function bathtub(): Shape {
  // The rings climb the outside to the rim at 0.46 and then go down the inside. Each colour
  // belongs to the band between two rings, so eight rings take seven colours. The last two rings
  // share a height, which makes the last band level: the water.
  const tub = bowl(
    [
      [0.07, 0.95, 0.36],
      [0.16, 1.2, 0.5],
      [0.4, 1.35, 0.6],
      [0.43, 1.432, 0.67],
      [0.46, 1.432, 0.67],
      [0.46, 1.28, 0.55],
      [0.41, 1.24, 0.52],
      [0.41, 1.16, 0.48],
    ],
    [enamel.coral, enamel.coral, porcelain, porcelain, porcelain, porcelain, pool],
    { sides: 12, square: 0.45 },
  );
  // The gap between -0.02 and 0.42 leaves room for the duck at 0.14.
  const foam: readonly (readonly [x: number, z: number, size: number])[] = [
    [-0.48, 0.0, 0.24],
    [-0.34, -0.1, 0.28],
    [-0.31, 0.11, 0.25],
    [-0.16, 0.0, 0.27],
    [-0.02, -0.13, 0.2],
    [0.42, 0.11, 0.17],
  ];
  // One foot stands for four: `both` adds its mirror image at the other side, and the scale by -1
  // gives the pair at the back.
  const foot = ball(0.1, 0.14, 0.1, gold.light, 'gem').move(0.4, 0.07, 0.16);
  // Each ball of foam turns by an angle taken from its size, 216 degrees for 0.24 and 252 for
  // 0.28, so that their facets do not all lie alike.
  return join(
    tub,
    foam.map(([x, z, size]) =>
      ball(size, size * 0.75, size, '#ffffff', 'rough')
        .glowing()
        .turnY(size * 900)
        .move(x, 0.425, z),
    ),
    duck().scale(1.3).turnY(35).move(0.14, 0.46, 0.05),
    foot.both(),
    foot.scale(1, 1, -1).both(),
    tap(0.18, 0.13).turnY(-90).move(0.66, 0.42, 0),
  );
}

/** An open bowl: rings of height, width, depth, and maybe how far to the front. */
function bowl(
  rings: readonly (readonly [height: number, width: number, depth: number, forward?: number])[],
  colors: readonly Color[],
  options?: TubeOptions,
): Shape {
  // Puts a row into the order that tube wants: [0.42, 0.28, 0.24, -0.02] becomes [0, 0.42, -0.02,
  // 0.28, 0.24]. The caller's options come last and replace the defaults one by one, so the
  // bathtub has 12 sides and still stays upright.
  return tube(
    rings.map(([height, width, depth, forward = 0]): Ring => [0, height, forward, width, depth]),
    colors,
    { sides: 10, upright: true, ...options },
  );
}

function toilet(): Shape {
  // Made round its own middle. Below it is raised by 0.13 before it is turned, so it leans back
  // from near its lower edge; only then does it go to its place behind the seat.
  const lid = cutOut(oval(0.32, 0.28), 0.025, wood.light, wood.mid);
  // The seat is part of the same tube as the bowl: the three wooden bands step out at 0.27, rise
  // to 0.3 and run inward to the opening.
  return join(
    bowl(
      [
        [0, 0.22, 0.3, 0],
        [0.1, 0.2, 0.28, 0.02],
        [0.24, 0.35, 0.42, 0.04],
        [0.27, 0.36, 0.43, 0.04],
        [0.27, 0.37, 0.44, 0.04],
        [0.3, 0.37, 0.44, 0.04],
        [0.3, 0.22, 0.28, 0.05],
        [0.25, 0.19, 0.24, 0.05],
        [0.25, 0.16, 0.2, 0.05],
      ],
      [porcelain, porcelain, porcelain, wood.light, wood.light, wood.light, porcelain, pool],
    ),
    box(0.2, 0.26, 0.14, porcelain).move(0, 0, -0.16),
    box(0.4, 0.28, 0.14, porcelain, { round: 0.025, top: [1.05, 1] }).move(0, 0.26, -0.21),
    slab(0.45, 0.035, 0.17, porcelain, 0.012).move(0, 0.535, -0.21),
    cylinder(0.07, 0.03, gold.light, 7).move(0, 0.57, -0.21),
    lid.move(0, 0.13, 0).turnX(-6).move(0, 0.29, -0.105),
  );
}

/** With corners, in mint, with a spare roll. */
function toiletSquare(): Shape {
  // The core is 0.003 taller than the paper, so its end shows and does not lie in one plane with
  // the paper's.
  const paper = join(cylinder(0.1, 0.09, cloud.light, 8), cylinder(0.035, 0.093, '#c8966a', 6));
  // The rows of stepped begin with width and depth, and height comes third, unlike those of bowl.
  // The roll stands at 0.61, where the lid of the cistern ends: 0.58 and its thickness of 0.03.
  return join(
    stepped(
      [
        [0.24, 0.36, 0, 0.02],
        [0.26, 0.4, 0.1, 0.03],
        [0.37, 0.46, 0.27, 0.05],
        [0.39, 0.48, 0.27, 0.05],
        [0.39, 0.48, 0.305, 0.05],
        [0.23, 0.28, 0.305, 0.07],
        [0.2, 0.25, 0.25, 0.07],
        [0.18, 0.22, 0.25, 0.07],
      ],
      [enamel.mint, enamel.mint, enamel.mint, porcelain, porcelain, porcelain, pool],
    ),
    box(0.42, 0.59, 0.16, enamel.mint, { round: 0.014 }).move(0, 0, -0.23),
    slab(0.45, 0.03, 0.18, porcelain).move(0, 0.58, -0.23),
    box(0.36, 0.26, 0.03, porcelain, { round: 0.012 }).turnX(-5).move(0, 0.3, -0.13),
    paper.move(0.1, 0.61, -0.23),
  );
}

function bathroomSink(): Shape {
  // The foot reaches up to 0.48 while the basin begins at 0.42, so the two overlap without a gap.
  // The basin's floor at 0.52 still covers the foot's end.
  return join(
    turned('0.13,0 0.12,0.03 0.07,0.08 0.065,0.36 0.11,0.48', porcelain, 8).move(0, 0, -0.03),
    bowl(
      [
        [0.42, 0.28, 0.24, -0.02],
        [0.54, 0.5, 0.4, 0],
        [0.58, 0.52, 0.42, 0],
        [0.58, 0.38, 0.27, 0.035],
        [0.52, 0.34, 0.23, 0.035],
        [0.52, 0.3, 0.2, 0.035],
      ],
      [porcelain, porcelain, porcelain, porcelain, pool],
      { square: 0.3 },
    ),
    tap(0.11, 0.1).move(0, 0.57, -0.15),
    dial(0.045, coral.mid, 0.03).turnX(-90).move(-0.1, 0.58, -0.15),
    dial(0.045, blue.mid, 0.03).turnX(-90).move(0.1, 0.58, -0.15),
    ball(0.09, 0.045, 0.06, pink.light, 'rough').move(0.18, 0.59, -0.06),
  );
}

/** Towels lie and hang where one needs them. */
function bathroomCabinet(): Shape {
  // A cylinder stands on its base, so once laid down it is moved back by half its length of 0.24
  // to lie in the middle.
  const roll = (color: Color): Shape => cylinder(0.11, 0.24, color, 7).turnX(90).move(0, 0.05, -0.12);
  // The plinth is 0.03 narrower than the body on each side. The top begins at 0.565, a little
  // inside the body that ends at 0.57, and ends at 0.6, where the towels and the bottle stand. The
  // second door gets -1 and so mirrors the first.
  return join(
    box(0.5, 0.52, 0.34, enamel.white, { round: 0.01 }).move(0, 0.05, 0),
    box(0.44, 0.05, 0.28, wood.mid),
    slab(0.54, 0.035, 0.38, wood.light).move(0, 0.565, 0),
    fronts(0.46, 0.46, [2, 1], (w, h, column) =>
      door(w, h, { color: enamel.sky, field: '#a8dcf8', metal: gold.light }, column ? -1 : 1),
    ).move(0, 0.08, 0.17),
    roll(coral.mid).move(-0.17, 0.6, 0),
    roll(sand.light).move(-0.045, 0.6, 0),
    turned('0.04,0 0.04,0.07 0.018,0.085 0.018,0.1', [enamel.mint, enamel.mint, cloud.light], 7).move(0.12, 0.6, 0.04),
  );
}

/** Stands by itself, a little leaning back. */
function bathroomMirror(): Shape {
  // Frame and glass are joined before they lean, so they tilt as one while the posts stay upright.
  // The frame is 0.04 thick round its middle, so 0.02 brings the glass to its front.
  const glassy = layered(patch(oval(0.31, 0.43, 14), glass), gleams(0.21, snow.shine)).glowing();
  return join(
    join(cutOut(oval(0.38, 0.5, 14), 0.04, coral.mid, coral.light), glassy.move(0, 0, 0.02))
      .turnX(-8)
      .move(0, 0.35, 0),
    box(0.03, 0.4, 0.03, wood.light).move(0.21, 0.02, 0).both(),
    box(0.44, 0.03, 0.03, wood.light).move(0, 0.05, 0),
    box(0.04, 0.03, 0.24, wood.light, { round: 0.008 }).move(0.21, 0, 0).both(),
    ball(0.05, 0.05, 0.05, gold.light, 'gem').move(0.21, 0.43, 0).both(),
  );
}

/** The first drops, still at the shower's head. */
function rain(height: number): Shape {
  // Boxes grow upward from their base; the half turn makes them hang down from the given height.
  // Lengths alternate between 0.1 and 0.18.
  return ring(5, i =>
    box(0.012, 0.1 + (i % 2) * 0.08, 0.012, '#d4f4ff')
      .turnX(180)
      .move(0, height, 0.07),
  ).glowing();
}

/** Two panes at the wall, and before them only frames, so that one sees inside. */
function shower(): Shape {
  const [width, height] = [0.76, 1];
  const half = width / 2;
  // Stands at 0.06, inside the tray's rim of 0.08, and so ends at the full height, level with the
  // top of the rails.
  const post = box(0.035, height - 0.06, 0.035, metal);
  const rail = box(width, 0.035, 0.035, metal).move(0, height - 0.035, 0);
  // Made once and used for the back and, turned, for one side. The gleams lie at 0.008, just
  // before the glass, whose face is at 0.006.
  const pane = join(
    box(width - 0.03, height - 0.1, 0.012, glass).move(0, 0.06, 0),
    gleams(0.5).move(0, 0.5, 0.008),
  ).glowing();
  // The 0.0175 is half the thickness of posts and rails, which keeps their outer faces in line
  // with the tray's edge. A low strip of glass closes the side that has no pane.
  return join(
    stepped(
      [
        [width, width, 0],
        [width, width, 0.08],
        [width - 0.1, width - 0.1, 0.08],
        [width - 0.12, width - 0.12, 0.05],
      ],
      [porcelain, porcelain, pool],
    ),
    pane.move(0, 0, -half + 0.02),
    pane.turnY(90).move(-half + 0.02, 0, 0),
    post.move(half - 0.0175, 0.06, half - 0.0175).both(),
    post.move(half - 0.0175, 0.06, -half + 0.0175).both(),
    rail.move(0, 0, half - 0.0175),
    rail.move(0, 0, -half + 0.0175),
    rail
      .turnY(90)
      .move(half - 0.0175, 0, 0)
      .both(),
    box(0.012, 0.36, width - 0.05, glass)
      .move(half - 0.02, 0.08, 0)
      .glowing(),
    rod(
      [
        [0, 0.4, -half + 0.04],
        [0, 0.86, -half + 0.04],
        [0, 0.88, -0.12],
      ],
      0.025,
      gold.light,
    ),
    turned('0.1,0 0.09,0.02 0.03,0.04', gold.light, 8).move(0, 0.85, -0.1),
    rain(0.86).move(0, 0, -0.1),
  );
}

/** A ring of pipe that lies level. */
function hoop(width: number, thick: number, color: Color): Shape {
  // The outline ends where it began, so the pipe is closed all round. The filter drops whatever
  // lies within 0.1 of the axis and keeps the middle open, so the inner radius must stay above
  // that.
  const [outer, inner] = [width / 2, width / 2 - thick];
  return turned(
    [
      [outer, 0],
      [outer, thick],
      [inner, thick],
      [inner, 0],
      [outer, 0],
    ],
    color,
    14,
  ).filter(([x, , z]) => Math.hypot(x, z) > 0.1);
}

/** Bent panes behind, open before them, with a towel ready. */
function showerRound(): Shape {
  const [width, height] = [0.84, 1.1];
  const radius = width / 2 - 0.02;
  // Goes round in full first; the filter then takes away the front from z = 0.1 on, and all near
  // the axis. The paint lays gleams where x is near -0.16 or z near -0.1.
  const panes = turned(
    [
      [radius, 0.07],
      [radius, height - 0.02],
      [radius - 0.012, height - 0.02],
      [radius - 0.012, 0.07],
    ],
    glass,
    14,
  )
    .filter(([x, , z]) => z < 0.1 && Math.hypot(x, z) > 0.1)
    .paint(([x, , z]) => (Math.abs(x + 0.16) < 0.05 || Math.abs(z + 0.1) < 0.05 ? gleam : undefined))
    .glowing();
  // The posts stand where the glass ends: at z = 0.09 a circle of radius 0.4 is about 0.39 wide to
  // each side, which is radius - 0.01. The towel is moved out to the radius before it turns, so it
  // swings round the middle and still faces outward.
  return join(
    turned(
      [
        [width / 2, 0],
        [width / 2, 0.08],
        [width / 2 - 0.06, 0.08],
        [width / 2 - 0.07, 0.05],
        [width / 2 - 0.09, 0.05],
      ],
      [porcelain, porcelain, porcelain, pool],
      14,
    ),
    panes,
    hoop(width - 0.01, 0.035, gold.light).move(0, height - 0.035, 0),
    box(0.03, height - 0.08, 0.03, gold.light)
      .move(radius - 0.01, 0.06, 0.09)
      .both(),
    box(0.18, 0.3, 0.02, coral.mid)
      .move(0, height - 0.3, radius)
      .turnY(52),
    rod(
      [
        [0, 0.3, 0.04 - radius],
        [0, 0.95, 0.04 - radius],
        [0, 0.97, -0.08],
      ],
      0.025,
      gold.light,
    ),
    turned('0.13,0 0.12,0.02 0.03,0.045', gold.light, 9).move(0, 0.93, -0.06),
    rain(0.94).move(0, 0, -0.06),
  );
}

/**
 * These functions are spread into one object with those of the other appliances, where a later one
 * of the same name would replace an earlier one. Names must therefore differ across all the
 * tables.
 */
export const bathroom = {
  bathroomCabinet,
  bathroomMirror,
  bathroomSink,
  bathtub,
  shower,
  showerRound,
  toilet,
  toiletSquare,
};
