// Rugs: flat, with patterns that show from above. Each lies on y = 0.

import { type Path, points } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { turned } from '../../kit/forms';
import { join, normalOf, repeat, ring, Shape, type Vec3 } from '../../kit/shape';
import { heart } from './heart';

const { red, coral, sand, yellow, blue, leaf, earth } = palette;

/**
 * The top of each mat; `woven` figures are laid just above it, so both must go on using this one
 * value.
 */
const height = 0.022;

export const rugs: readonly Model[] = [
  { key: 'fu_rugDoormat', build: doormat },
  { key: 'fu_rugRectangle', build: rectangle },
  { key: 'fu_rugRound', build: largeDaisy },
  { key: 'fu_rugRounded', build: daisies },
  { key: 'fu_rugSquare', build: patchwork },
];

/** One border after another: each has a colour and a width. The last colour fills the middle. */
type Borders = readonly (readonly [color: Color, width: number])[];

/** A mat with corners as round as `corner` says (a half of its width makes it a disc); 4 sides make it square. */
function mat(width: number, depth: number, corner: number, sides: number, borders: Borders): Shape {
  // How far each quarter is pushed out after turning. `corner` may be at most half of the shorter
  // side, or a shift becomes negative and the quarters run into each other.
  const [outX, outZ] = [width / 2 - corner, depth / 2 - corner];
  // A turned square has its points on the diagonals, so they need √2 times the distance to reach
  // `corner` along both axes. For the doormat that is x 0.2, and the push of 0.15 makes it 0.35,
  // half of 0.7.
  const reach = sides === 4 ? Math.SQRT2 : 1;
  let inset = 0;
  const path: [number, number][] = [
    [corner * reach, 0],
    [corner * reach, height - 0.004],
  ];
  // The upright edge takes the first border's colour. With it there is one colour for each stretch
  // between two path points; red serves only if there are no borders.
  const colors: Color[] = [borders[0]?.[0] ?? red.mid];
  for (const [color, wide] of borders) {
    // Stops just short of the centre, so the last ring keeps a small radius even where the widths
    // add up to the whole corner, as 0.04 and 0.16 do for the doormat's 0.2.
    inset = Math.min(corner * 0.99, inset + wide);
    path.push([(corner - inset) * reach, height]);
    colors.push(color);
  }
  return turned(path, colors, sides)
    .warp(([x, y, z]) => [x + Math.sign(x) * outX, y, z + Math.sign(z) * outZ])
    .glowing();
}

/** A flat figure (x, −z) on a rug, as if woven in. */
function woven(path: Path, color: Color): Shape {
  // Lifted by 0.003, since a figure level with the mat would flicker against it. Figures that
  // overlap need a further lift of their own.
  const corners = points(path).map(([x, y]): Vec3 => [x, height + 0.003, -y]);
  const face = { corners, color, glow: true };
  // A face has to look up to be seen. Mirrored outlines, such as the doormat's second diamond, run
  // the other way round and are reversed here, so a path may be written in either direction.
  return new Shape([normalOf(face)[1] > 0 ? face : { ...face, corners: corners.reverse() }]);
}

function doormat(): Shape {
  return join(
    mat(0.7, 0.44, 0.2, 4, [
      [earth.dark, 0.04],
      [earth.light, 0.16],
    ]),
    woven(heart(0.28), red.mid),
    woven('0.2,-0.05 0.25,0 0.2,0.05 0.15,0', earth.dark),
    woven('-0.2,-0.05 -0.25,0 -0.2,0.05 -0.15,0', earth.dark),
  );
}

/** Diamonds in a row, tassels at both ends. */
function rectangle(): Shape {
  // Nine tassels from z -0.44 to 0.44, within the mat's depth of 1.
  const tassels = repeat(9, i => woven('0,-0.03 0.07,-0.02 0.07,0.02 0,0.03', sand.light).move(0, 0, (i - 4) * 0.11));
  return join(
    mat(1.46, 1, 0.4, 4, [
      [red.dark, 0.06],
      [sand.light, 0.05],
      [red.mid, 0.29],
    ]),
    repeat(3, i =>
      join(
        woven('0.19,0 0,0.24 -0.19,0 0,-0.24', sand.light),
        woven('0.12,0 0,0.15 -0.12,0 0,-0.15', blue.mid).move(0, 0.003, 0),
      ).move((i - 1) * 0.4, 0, 0),
    ),
    tassels.move(0.72, -0.01, 0).both(),
  );
}

function largeDaisy(): Shape {
  // A corner of half the width leaves no push, so this stays a disc. The yellow middle is raised
  // by 0.006, above the petals at 0.003, and hides their inner ends.
  return join(
    mat(1.4, 1.4, 0.7, 16, [
      [coral.dark, 0.06],
      [coral.mid, 0.64],
    ]),
    ring(10, woven('0,0.1 0.14,0.38 0.08,0.52 0,0.57 -0.08,0.52 -0.14,0.38', sand.shine)),
    mat(0.42, 0.42, 0.21, 10, [[yellow.mid, 0.21]]).move(0, 0.006, 0),
  );
}

function daisies(): Shape {
  const daisy = join(
    ring(6, woven('0,0 0.05,0.08 0.04,0.14 -0.04,0.14 -0.05,0.08', sand.shine)),
    woven('0.05,0 0.025,0.045 -0.025,0.045 -0.05,0 -0.025,-0.045 0.025,-0.045', yellow.mid).move(0, 0.003, 0),
  );
  return join(
    mat(1.3, 0.9, 0.3, 16, [
      [leaf.dark, 0.05],
      [sand.light, 0.05],
      [leaf.mid, 0.19],
    ]),
    daisy.move(-0.34, 0, -0.12),
    daisy.turnY(30).move(0.02, 0, 0.12),
    daisy.move(0.36, 0, -0.1),
  );
}

function patchwork(): Shape {
  // Must match the patches, which are drawn from -0.16 to 0.16.
  const size = 0.32;
  return join(
    mat(1.5, 1.5, 0.7, 4, [
      [blue.dark, 0.09],
      [sand.light, 0.6],
    ]),
    repeat(16, i => {
      const [column, row] = [i % 4, Math.floor(i / 4)];
      // Even sums of column and row get the strong colours: blue on the diagonal where both are
      // equal, coral otherwise. Column 2, row 0 differs by 2 and is coral; column 3, row 3 is
      // blue.
      const dark = (column - row) % 4 === 0 ? blue.mid : coral.mid;
      const color = (column + row) % 2 ? sand.light : dark;
      return woven('-0.16,-0.16 0.16,-0.16 0.16,0.16 -0.16,0.16', color).move(
        (column - 1.5) * size,
        0,
        (row - 1.5) * size,
      );
    }),
  );
}
