// Tables and the desk. Their tops are flat and free: food is put on them.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { drawer, fronts, legs, patched, pieces, planks, rod, slab, tableHeight, timber } from './parts';

const { wood, red, coral, blue, sand, gold, leaf } = palette;

const glass = ['#9edcf0', '#d2f1f8'] as const;

/** Pale panes with slanting gleams. */
function glassTop(width: number, depth: number, height = 0.03): Shape {
  // One row of seven stripes, slanted by the last argument; stripes 2 and 4 take the brighter tone
  // and the other five the darker.
  return patched(slab(width, height, depth, '#6fbfe0', 0.01), 7, 1, i => glass[i === 2 || i === 4 ? 1 : 0], 0.12);
}

function table(): Shape {
  const [width, depth] = [1.1, 0.64];
  // Legs and frame end at the underside of the planks, which are 0.04 thick, so the surface lies
  // exactly at tableHeight.
  return join(
    legs(width - 0.08, tableHeight - 0.04, depth - 0.08, timber.frame, { thick: 0.075 }),
    box(width - 0.12, 0.06, depth - 0.12, timber.frame).move(0, tableHeight - 0.1, 0),
    planks(width, 0.04, depth, 4).move(0, tableHeight - 0.04, 0),
  );
}

/** A hanging edge with points, along x; its top is at y = 0. */
function bunting(length: number, points: number, color: Color): Shape {
  // Every point of the edge adds a notch at −0.06 and a tip at −0.12 half a step further. With a
  // length of 1.08 and 6 points the first pair is (−0.54, −0.06) and (−0.45, −0.12). The last
  // notch is added by hand below, and the corners must stay in this order to trace one closed
  // outline.
  const each = length / points;
  const edge = Array.from({ length: points }, (_, i): [number, number][] => {
    const x = i * each - length / 2;
    return [
      [x, -0.06],
      [x + each / 2, -0.12],
    ];
  }).flat();
  return cutOut([[-length / 2, 0], ...edge, [length / 2, -0.06], [length / 2, 0]], 0.012, color);
}

function tableCloth(): Shape {
  const [width, depth] = [1.08, 0.64];
  // Indexed by how many of column and row are odd: none gives pale, one gives coral, both give
  // red, which makes a woven check. Nine columns and five rows are odd counts, so opposite edges
  // look the same.
  const colors = [sand.shine, coral.mid, red.mid] as const;
  const top = patched(
    slab(width, 0.02, depth, red.mid, 0.006),
    9,
    5,
    (column, row) => colors[(column % 2) + (row % 2)] ?? red.mid,
  );
  const long = bunting(width, 6, red.mid).move(0, 0.01, depth / 2 - 0.006);
  // Shorter by twice the edge's thickness of 0.012, so it fits between the two long edges instead
  // of running through them at the corners.
  const short = bunting(depth - 0.024, 4, red.mid)
    .turnY(90)
    .move(width / 2 - 0.006, 0.01, 0);
  // Half turns make the opposite edges. This works because the cloth is centred on the origin, so
  // the lift to table height comes last.
  return join(
    legs(width - 0.08, tableHeight - 0.02, depth - 0.08, timber.frame, { thick: 0.075 }),
    join(top, long, long.turnY(180), short, short.turnY(180)).move(0, tableHeight - 0.01, 0),
  );
}

/**
 * Without a cloth the default is an empty shape, which adds nothing to the join.
 */
function crossTable(cloth: Shape = join()): Shape {
  const [width, depth] = [1.2, 0.62];
  // The beam is lowered by half its length first, so it turns about its middle.
  const beam = (lean: number, thick: number): Shape =>
    box(thick, 0.55, 0.055, timber.top).move(0, -0.275, 0).turnX(lean);
  // The lift sets the lowest corners on the floor: 0.275 × cos 50° + 0.0275 × sin 50° ≈ 0.198.
  // Changing length, thickness or angle means working it out again. The beams differ in width so
  // that their side faces do not coincide where they cross.
  const cross = join(beam(50, 0.06), beam(-50, 0.05)).move(width / 2 - 0.07, 0.198, 0);
  return join(
    cross.both(),
    box(width - 0.14, 0.05, 0.05, timber.frame).move(0, tableHeight / 2 - 0.045, 0),
    planks(width, 0.05, depth, 4, ['#b0683c', '#9a5836']).move(0, tableHeight - 0.05, 0),
    cloth,
  );
}

/** A strip of cloth along the table, with tassels at its ends. */
function runner(): Shape {
  // Slightly longer than the cross table's 1.2, so that the ends hang just outside its edges.
  const length = 1.22;
  const stripes = [blue.mid, sand.shine, blue.mid, sand.shine, blue.mid];
  const end = join(
    box(0.012, 0.11, 0.304, blue.mid),
    repeat(5, i => box(0.014, 0.05, 0.035, sand.shine).move(0, -0.04, (i - 2) * 0.06)),
  );
  // The five rows run across the cloth and become lengthwise stripes. The hanging ends start 0.1
  // below the table top and are 0.11 high, so they close against the strip.
  return join(
    patched(slab(length - 0.01, 0.014, 0.3, blue.mid, 0.005), 1, 5, (_, row) => stripes[row] ?? blue.mid).move(
      0,
      tableHeight,
      0,
    ),
    end.move(length / 2 - 0.006, tableHeight - 0.1, 0).both(),
  );
}

/** Glass in a wooden frame. */
function tableGlass(): Shape {
  const [width, depth] = [1.1, 0.66];
  // The glass is 0.14 smaller each way, leaving 0.07 of wood all round. It sinks 0.004 into the
  // wood and stands 0.008 above it.
  return join(
    legs(width - 0.03, tableHeight - 0.02, depth - 0.03, timber.frame, { thick: 0.07 }),
    slab(width, 0.05, depth, timber.top).move(0, tableHeight - 0.05, 0),
    glassTop(width - 0.14, depth - 0.14, 0.012).move(0, tableHeight - 0.004, 0),
  );
}

/** A round top with an inlaid ring; its foot is at y = 0. */
function roundTop(width: number, sides = 16): Shape {
  // For a width of 0.9, r is 0.45: the profile climbs the rim to 0.042 and then runs inwards over
  // 0.36 to 0.33.
  const r = width / 2;
  const rim = `${r - 0.03},0 ${r},0.015 ${r},0.032 ${r - 0.01},0.042`;
  const rings = `${r - 0.09},0.042 ${r - 0.12},0.042`;
  const [top, inlay] = [timber.top, wood.light];
  // Five colours for the five bands between six profile points; the last band is the inlay. The
  // disc inside it is a single face with many corners, while the bands have four, so the corner
  // count singles it out to be painted as wood again. This needs more than four sides.
  return turned(`${rim} ${rings}`, [timber.frame, top, top, top, inlay], sides).paint((_, [, up], { corners }) =>
    up > 0.99 && corners.length > 4 ? top : undefined,
  );
}

function tableRound(): Shape {
  return join(
    ring(4, box(0.07, 0.05, 0.28, timber.frame, { top: [1, 0.7] }).move(0, 0, 0.14)),
    turned('0.08,0.03 0.05,0.1 0.07,0.2 0.045,0.28 0.12,0.36', timber.frame, 8),
    roundTop(0.9).move(0, tableHeight - 0.042, 0),
  );
}

function tableCoffee(): Shape {
  // Only the depth is squeezed, making an oval of 1 by 0.62; the thickness stays 0.042.
  const oval = roundTop(1).scale(1, 1, 0.62);
  return join(
    legs(0.66, 0.2, 0.38, timber.frame, { thick: 0.065, splay: 0.03 }),
    oval.move(0, 0.2, 0),
    slab(0.62, 0.02, 0.34, timber.top).move(0, 0.07, 0),
    slab(0.2, 0.03, 0.14, red.mid).turnY(12).move(0.05, 0.09, 0.1),
    slab(0.18, 0.025, 0.13, blue.mid).turnY(-8).move(0.05, 0.12, 0.1),
  );
}

/** On two golden runners. */
function tableCoffeeGlass(): Shape {
  const runner = rod(
    [
      [-0.44, 0.2, 0],
      [-0.42, 0.025, 0],
      [0.42, 0.025, 0],
      [0.44, 0.2, 0],
    ],
    0.05,
    gold.mid,
  );
  // The runners' lowest line is at 0.025, half their thickness, so they rest on the floor. Their
  // ends at 0.2 stop inside the glass, which begins at 0.195.
  return join(runner.move(0, 0, 0.22), runner.move(0, 0, -0.22), glassTop(1, 0.58, 0.035).move(0, 0.195, 0)).standing();
}

/** With a basket of wool on its lower board. */
function sideTable(): Shape {
  const wool = (color: Color, x: number): Shape => ball(0.14, 0.13, 0.14, color, 'rough').move(x, 0.215, 0.06);
  // The balls reach from 0.15 to 0.28 and the basket ends at 0.205, so the wool shows above its
  // rim and stays clear of the top at 0.36.
  return join(
    legs(0.56, 0.36, 0.36, timber.frame, { thick: 0.055 }),
    slab(0.6, 0.04, 0.4, timber.top).move(0, 0.36, 0),
    slab(0.52, 0.025, 0.32, timber.top).move(0, 0.1, 0),
    box(0.3, 0.08, 0.2, sand.mid, { top: 1.15 }).move(0, 0.125, 0.05),
    wool(coral.mid, -0.07),
    wool(blue.light, 0.07),
  );
}

function desk(): Shape {
  const front = { color: timber.top };
  // The top lies on tableHeight rather than ending there, so the desk is 0.04 higher than the
  // plain table. Drawers carry the right side: the filter keeps just the legs at negative x.
  return join(
    slab(1, 0.04, 0.52, timber.top).move(0, tableHeight, 0),
    slab(0.5, 0.008, 0.3, leaf.dark, 0.004).move(-0.14, tableHeight + 0.038, 0.06),
    box(0.34, tableHeight - 0.03, 0.46, timber.frame).move(0.31, 0.03, 0),
    box(0.3, 0.03, 0.42, timber.frame).move(0.31, 0, 0),
    fronts(0.3, 0.34, [1, 3], (width, height) => drawer(width, height, front)).move(0.31, 0.045, 0.23),
    legs(0.94, tableHeight, 0.46, timber.frame, { thick: 0.055 }).filter(([x]) => x < 0),
    box(0.6, 0.2, 0.025, timber.frame).move(-0.15, 0.2, -0.2),
  );
}

export const tables: readonly Model[] = pieces({
  table,
  tableCloth,
  tableGlass,
  // Wrapped so that crossTable gets no argument and falls back to its empty cloth.
  tableCross: () => crossTable(),
  tableCrossCloth: () => crossTable(runner()),
  tableRound,
  tableCoffee,
  tableCoffeeGlass,
  sideTable,
  desk,
});
