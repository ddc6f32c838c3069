// The kitchen row: cabinets, sink and stoves of one width, one depth and one height, and what hangs above them.

import { type Color, palette } from '../../../palette';
import { ball, box, cylinder, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { door, fronts, handle, panel, rod, slab } from '../furniture/parts';
import {
  darkGlass,
  dial,
  disc,
  display,
  enamel,
  glass,
  gleams,
  layered,
  lying,
  metal,
  patch,
  pool,
  rectangle,
  stepped,
  worktopHeight,
} from './parts';

/**
 * Builds the furniture and machines of a kitchen wall as joined shapes. A unit on the floor starts
 * from `lower`, is closed by a top that ends at `worktopHeight`, and gets its doors, drawers or
 * oven moved out to the front of the body. What hangs has its own zero height at its lower edge,
 * and the two upper cabinets share `hung`. Small builders such as `burner`, `flames` and `pot`
 * return shapes around their own origin, and the caller moves them into place. Nothing is kept
 * between calls: sizes and colours come from the constants below and from the parts module.
 */
const { wood, steel, coral, orange, ember, blue, sand, plum, red, gold } = palette;

/**
 * The default width of a unit. The sink, both stoves and the bar carry their own 0.5 or 1 for tops
 * and boards, so a new value here has to be followed there too.
 */
const unitWidth = 0.5;
/**
 * Half of this, 0.25, is where the wall lies behind a unit: bodies, tops and tiles end at z =
 * -0.25.
 */
const unitDepth = 0.5;
/** Where the fronts of the lower cabinets lie. */
const frontAt = 0.19;
/**
 * Thickness of a worktop. The body ends this much lower, at 0.68 - 0.045 = 0.635, so top and body
 * meet without a gap.
 */
const plate = 0.045;
/**
 * The colours handed to `door`, shared by the lower doors and the double upper cabinet so that
 * they match.
 */
const mint = { color: enamel.mint, field: '#a4e0c4', metal: gold.light };

/** The body under a worktop: open above, its foot set back. */
function lower(color: Color, width = unitWidth, front = frontAt): Shape {
  // The body begins at this height, and the dark foot fills the space under it.
  const foot = 0.07;
  // Measured from the wall at -0.25 to the front: 0.19 + 0.25 = 0.44 for a common unit, 0.12 +
  // 0.25 = 0.37 for the bar.
  const depth = front + unitDepth / 2;
  // Both boxes end at the wall, but the foot is 0.06 less deep, so with the front at 0.19 it stops
  // at 0.13. The filter drops the faces that look up, since a top hides them; a body used without
  // a top would show a hole.
  return join(
    box(width, worktopHeight - plate - foot, depth, color)
      .move(0, foot, front - depth / 2)
      .filter((_, [, up]) => up < 0.5),
    box(width, foot, depth - 0.06, plum.mid).move(0, 0, front - 0.03 - depth / 2),
  );
}

function worktop(width = unitWidth): Shape {
  // Moved down by its own thickness, so that the surface, not the underside, lies at
  // `worktopHeight`.
  return slab(width, plate, unitDepth, wood.light, 0.01).move(0, worktopHeight - plate, 0);
}

/** Tiles at the wall, up to the full height. */
function splash(): Shape {
  // Tiles are 0.115 wide but placed 0.125 apart, which leaves a joint of 0.01.
  const tile = rectangle(0.115, 0.05, enamel.sky);
  // Four tiles at x = -0.1875, -0.0625, 0.0625 and 0.1875, low and high by turns. The slab's face
  // is at 0.015 and the tiles lie at 0.018, so the two don't fight for the same plane. The group
  // is then moved as one: its back touches the wall and its top reaches 0.68 + 0.12 = 0.8.
  return join(
    slab(unitWidth, 0.12, 0.03, enamel.cream, 0.008),
    repeat(4, i => tile.move((i - 1.5) * 0.125, i % 2 ? 0.085 : 0.03, 0.018)),
  ).move(0, worktopHeight, -0.235);
}

function twoDoors(): Shape {
  // Column 0 gets 1 and column 1 gets -1, so the two doors mirror each other, with the same signs
  // as in the double upper cabinet. The field runs from 0.085 to 0.615 and so keeps clear of the
  // foot below and the worktop above.
  return fronts(0.47, 0.53, [2, 1], (w, h, column) => door(w, h, mint, column ? -1 : 1)).move(0, 0.085, frontAt);
}

function kitchenCabinet(): Shape {
  return join(lower(enamel.cream), worktop(), splash(), twoDoors());
}

function kitchenCabinetDrawer(): Shape {
  // Drawn around the bar it hangs from: y = 0 is the handle, and the cloth reaches from 0.01 down
  // to -0.19. The stripe is 0.002 wider and thicker than the cloth, so its faces stand out instead
  // of lying in the same plane.
  const towel = join(
    box(0.15, 0.2, 0.012, coral.mid).move(0, -0.19, 0.028),
    box(0.152, 0.035, 0.014, sand.shine).move(0, -0.16, 0.028),
  );
  // Three drawers, one above the other, with a handle at 68 % of their height. The towel's 0.565
  // is set by hand to meet the top handle; if the number of rows or that share changes, it must
  // move as well.
  return join(
    lower(enamel.cream),
    worktop(),
    splash(),
    fronts(0.47, 0.53, [1, 3], (w, h) => join(panel(w, h, enamel.mint), handle(0.2).move(0, h * 0.68, 0.018))).move(
      0,
      0.085,
      frontAt,
    ),
    towel.move(0.04, 0.565, frontAt),
  );
}

function kitchenSink(): Shape {
  const top = worktopHeight;
  // There is no `worktop` here, because the stepped form is top and basin in one. It goes up the
  // outside to 0.68, inward over the rim, then down 0.05 to the water. Seven rings need six
  // colours, one for the stretch between two neighbours. The basin is shifted 0.05 forward, so its
  // rear edge lies at -0.095 and leaves room for tap and knobs at -0.16. The tap starts 0.01
  // inside the metal and ends at -0.05, above the basin. The knobs look forward by nature, so they
  // are turned to look up.
  return join(
    lower(enamel.cream),
    splash(),
    twoDoors(),
    stepped(
      [
        [0.44, 0.42, top - 0.1],
        [0.5, 0.5, top - plate],
        [0.5, 0.5, top - 0.01],
        [0.48, 0.48, top],
        [0.38, 0.29, top, 0.05],
        [0.35, 0.26, top - 0.05, 0.05],
        [0.33, 0.24, top - 0.05, 0.05],
      ],
      [metal, metal, metal, metal, steel.mid, pool],
    ),
    rod(
      [
        [0, top - 0.01, -0.16],
        [0, 0.775, -0.16],
        [0, 0.783, -0.1],
        [0, 0.75, -0.05],
      ],
      0.034,
      steel.shine,
    ),
    dial(0.04, coral.mid, 0.03).turnX(-90).move(-0.09, top, -0.16),
    dial(0.04, blue.mid, 0.03).turnX(-90).move(0.09, top, -0.16),
  );
}

function kitchenBar(): Shape {
  // Further back than `frontAt`. The worktop still reaches 0.25, so it stands 0.13 over the boards
  // and leaves room for knees.
  const front = 0.12;
  // One row of six boards, mint and cream by turns, beginning with mint.
  const boards = fronts(
    0.98,
    0.53,
    [6, 1],
    (w, h, column) => panel(w, h, column % 2 ? enamel.cream : enamel.mint),
    0.008,
  );
  // The rail runs at z = 0.21, still under the worktop's edge. Its brackets are 0.09 deep around
  // 0.165, so they span exactly from the boards at 0.12 to the rail; move one of the three and the
  // others must follow. `both` adds the mirrored bracket on the left.
  return join(
    lower(enamel.cream, 1, front),
    worktop(1).move(0, 0.002, 0),
    boards.move(0, 0.085, front),
    rod(
      [
        [-0.47, 0.17, 0.21],
        [0.47, 0.17, 0.21],
      ],
      0.03,
      gold.light,
    ),
    box(0.03, 0.03, 0.09, gold.mid).move(0.4, 0.155, 0.165).both(),
  );
}

/** A door with something good behind its window. */
function oven(color: Color, light: Color, inside: Shape): Shape {
  // The window's centre is the origin of `inside`, which must fit the lit field of 0.3 by 0.18:
  // the pie begins at -0.08, just above the lower edge at -0.09. The dark frame is left out of the
  // glow, so it still reads as a frame.
  return join(
    panel(0.46, 0.4, color).move(0, 0.09, 0),
    layered(rectangle(0.34, 0.22, darkGlass), rectangle(0.3, 0.18, light).glowing(), inside.glowing()).move(
      0,
      0.26,
      0.018,
    ),
    handle(0.36, metal).scale(1, 1.6, 1.6).move(0, 0.44, 0.018),
  );
}

function burner(): Shape {
  // The inner cap is 0.02 high and the plate 0.014, so the cap shows by 0.006.
  return join(turned('0.075,0 0.065,0.014', plum.mid, 8), cylinder(0.05, 0.02, steel.mid, 6));
}

/** A crown of small blue flames. */
function flames(): Shape {
  // One flame is set 0.05 in front of the centre, because `ring` carries it around the middle; at
  // the centre the seven would fall together.
  const flame = ball(0.03, 0.06, 0.03, blue.light, 'gem').move(0, 0.035, 0.05);
  return join(burner(), ring(7, flame).glowing());
}

function pot(): Shape {
  // One bar, 0.21 long, goes right through the pot and gives both handles. The pot is about 0.157
  // wide at that height, so some 0.026 shows on either side.
  return join(
    turned('0.075,0 0.08,0.065 0.085,0.07 0.02,0.085', [red.mid, red.light, red.light], 10),
    box(0.21, 0.015, 0.03, plum.mid).move(0, 0.045, 0),
    ball(0.03, 0.026, 0.03, gold.light, 'gem').move(0, 0.088, 0),
  );
}

function kitchenStove(): Shape {
  const top = worktopHeight;
  // Lowered by 0.08, because `oven` puts the origin at the middle of the window and the pie should
  // stand near its floor.
  const pie = patch('-0.09,0 0.09,0 0.1,0.04 0.05,0.075 -0.05,0.075 -0.1,0.04', '#b8702a').move(0, -0.08, 0);
  // The rear burners lie at -0.09 and the front ones at 0.12, not evenly around the middle,
  // because the panel at the back takes the space up to -0.21. The pot is lifted 0.018 onto a
  // burner 0.02 high, so it sinks in slightly and no gap shows.
  return join(
    lower(enamel.cream),
    slab(0.5, plate, 0.5, enamel.cream, 0.012).move(0, top - plate, 0),
    oven(enamel.coral, orange.light, pie).move(0, 0, frontAt),
    repeat(4, i => dial(0.05, coral.dark).move((i - 1.5) * 0.105, 0.575, frontAt)),
    slab(0.5, 0.12, 0.04, enamel.coral, 0.012).move(0, top, -0.23),
    flames().move(-0.12, top, 0.12),
    burner().move(0.12, top, 0.12),
    burner().move(-0.12, top, -0.09),
    join(burner(), pot().move(0, 0.018, 0)).move(0.12, top, -0.09),
  );
}

function kitchenStoveElectric(): Shape {
  const top = worktopHeight;
  // Three discs, each smaller and one layer higher, leave a glowing ring, a dark ring and a
  // glowing core.
  const hot = (width: number): Shape =>
    layered(disc(width, ember.mid, 10), disc(width * 0.74, darkGlass, 10), disc(width * 0.48, ember.mid, 8)).glowing();
  const cold = (width: number): Shape => layered(disc(width, steel.dark, 10), disc(width * 0.8, darkGlass, 10));
  const cake = patch('-0.08,0 0.08,0 0.08,0.06 -0.08,0.06', '#f0a8a0').move(0, -0.08, 0);
  // The plates are laid out as on a front and then laid flat, so a lower y comes to lie nearer the
  // viewer: the big hot plate at y = -0.09 ends up at z = 0.11. Their layers turn into height. The
  // glass ends 0.01 above the top, and the lowest disc lies at 0.008 + 0.003 = 0.011, just over
  // it; without the 0.008 it would vanish inside the glass.
  return join(
    lower(metal),
    slab(0.5, plate, 0.5, steel.shine, 0.012).move(0, top - plate, 0),
    lying(
      join(
        hot(0.17).move(-0.11, -0.09, 0),
        cold(0.14).move(0.12, -0.1, 0),
        cold(0.14).move(-0.11, 0.1, 0),
        hot(0.12).move(0.12, 0.1, 0),
      ),
    ).move(0, top + 0.008, 0.02),
    slab(0.45, 0.01, 0.41, darkGlass, 0.004).move(0, top, 0.02),
    oven(enamel.sky, orange.light, cake).move(0, 0, frontAt),
    panel(0.46, 0.07, darkGlass).move(0, 0.54, frontAt),
    layered(rectangle(0.12, 0.035, display))
      .glowing()
      .move(0, 0.575, frontAt + 0.018),
    slab(0.5, 0.12, 0.04, metal, 0.012).move(0, top, -0.23),
  );
}

/** A body that hangs on the wall; its front lies 0.04 behind its boards. */
function hung(width: number, depth: number): Shape {
  // The box is 0.04 less deep than the board and moved back by half of that, so both are flush at
  // the wall. Callers must therefore put their fronts at `depth / 2 - 0.04`. The box ends at 0.76,
  // where they lay the top board.
  return join(
    box(width, 0.735, depth - 0.04, enamel.cream).move(0, 0.025, -0.02),
    slab(width, 0.025, depth, wood.light, 0.005),
  );
}

/** Panes that show the good cups. */
function kitchenCabinetUpper(): Shape {
  const cup = (color: Color): Shape => patch('-0.035,0 0.035,0 0.05,0.07 -0.05,0.07', color);
  const shelf = (y: number, a: Color, b: Color): Shape => join(cup(a).move(-0.08, y, 0), cup(b).move(0.08, y, 0));
  // The bars double as shelves. The window's centre is at 0.34, so the cups at -0.07 and 0.11
  // stand at 0.27 and 0.45, exactly on the upper edges of the bars at 0.25 and 0.43. The cups are
  // the last layer, or glass and gleams would cover them.
  const front = join(
    panel(0.46, 0.68, enamel.mint),
    layered(
      rectangle(0.34, 0.54, glass),
      gleams(0.26),
      join(
        shelf(-0.25, coral.mid, enamel.butter),
        shelf(-0.07, enamel.butter, blue.mid),
        shelf(0.11, blue.mid, coral.mid),
      ),
    )
      .glowing()
      .move(0, 0.34, 0.018),
    box(0.34, 0.02, 0.012, enamel.mint).move(0, 0.25, 0.02),
    box(0.34, 0.02, 0.012, enamel.mint).move(0, 0.43, 0.02),
  );
  const depth = 0.36;
  return join(
    hung(unitWidth, depth),
    front.move(0, 0.045, depth / 2 - 0.04),
    slab(unitWidth, 0.04, depth, wood.light).move(0, 0.76, 0),
  );
}

/** Two doors, and between them shelves of jars. It is deeper than the single one, whose end it may cover. */
function kitchenCabinetUpperDouble(): Shape {
  // `i - 1` centres a row of three jars; another number would sit off to one side.
  const shelf = (y: number, colors: readonly Color[]): Shape =>
    repeat(colors.length, i => {
      // The outer jars are tall and the middle one low. The lid is moved up by the same value, so
      // it stays on its jar.
      const tall = i % 2 ? 0.1 : 0.13;
      return join(box(0.07, tall, 0.03, colors[i] ?? sand.light), box(0.05, 0.02, 0.025, wood.mid).move(0, tall, 0))
        .move((i - 1) * 0.085, y, 0.01)
        .glowing();
    });
  const depth = 0.44;
  // The boards lie at 0.04, 0.27 and 0.5 and are 0.02 thick, so the jars start at 0.06, 0.29 and
  // 0.52. A jar with its lid is at most 0.15 high and fits under the next board.
  const front = join(
    door(0.33, 0.68, mint, 1).move(-0.32, 0.045, 0),
    door(0.33, 0.68, mint, -1).move(0.32, 0.045, 0),
    layered(rectangle(0.27, 0.68, wood.mid)).move(0, 0.385, 0),
    repeat(3, i => box(0.28, 0.02, 0.035, wood.light).move(0, 0.04 + i * 0.23, 0.015)),
    shelf(0.06, [orange.light, sand.shine, red.mid]),
    shelf(0.29, [coral.mid, enamel.butter, enamel.sky]),
    shelf(0.52, [sand.shine, enamel.mint, orange.light]),
  );
  // The top board is 1.1 wide on a body of 1, so it stands out 0.05 at either end.
  return join(hung(1, depth), front.move(0, 0, depth / 2 - 0.04), slab(1.1, 0.04, depth, wood.light).move(0, 0.76, 0));
}

function hoodModern(): Shape {
  // Twelve rings and eleven colours, so a ring added or removed needs its colour too. Where two
  // rings share a height, the stretch is a flat step, as at the gold collars. The chimney is
  // shifted 0.1 back, which brings the collars' rear to -0.21, flush with the base. The last ring
  // goes down again from 0.8 to 0.74 and makes the opening at the top look hollow.
  return join(
    stepped(
      [
        [0.5, 0.42, 0],
        [0.5, 0.42, 0.07],
        [0.48, 0.4, 0.08],
        [0.24, 0.2, 0.28, -0.1],
        [0.26, 0.22, 0.28, -0.1],
        [0.26, 0.22, 0.31, -0.1],
        [0.22, 0.18, 0.31, -0.1],
        [0.22, 0.18, 0.76, -0.1],
        [0.26, 0.22, 0.76, -0.1],
        [0.26, 0.22, 0.8, -0.1],
        [0.18, 0.14, 0.8, -0.1],
        [0.18, 0.14, 0.74, -0.1],
      ],
      [
        enamel.cream,
        enamel.cream,
        enamel.mint,
        gold.light,
        gold.light,
        gold.light,
        steel.shine,
        gold.light,
        gold.light,
        gold.light,
        plum.light,
      ],
    ),
    repeat(3, i =>
      dial(0.04, [coral.mid, enamel.butter, enamel.sky][i] ?? coral.mid, 0.012).move((i - 1) * 0.07, 0.035, 0.21),
    ),
  );
}

/**
 * The builders are not exported by themselves, so a new one can be reached from outside only when
 * it is listed here. The function's name is also its key: renaming one changes what callers must
 * ask for.
 */
export const kitchen = {
  kitchenBar,
  kitchenCabinet,
  kitchenCabinetDrawer,
  kitchenCabinetUpper,
  kitchenCabinetUpperDouble,
  kitchenSink,
  kitchenStove,
  kitchenStoveElectric,
  hoodModern,
};
