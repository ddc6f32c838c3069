// The minigolf course. Each piece of the lane fills one square of 1 × 1 and nothing else of it reaches further, so that
// the pieces close up when they are scaled by their size. Tee and hole open to +z, the corner to +x and +z. The lane
// has no baked shade, which would show at the joints.

import { type Path, points } from '../../../canvas';
import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, cylinder, tube, turned } from '../../kit/forms';
import { type Face, join, repeat, Shape, type Vec3 } from '../../kit/shape';

const { blue, red, sand, steel, plum, wood, orange, green, gold } = palette;

const felt = '#2fa866';
/** How high ball and club stand. */
const feltTop = 0.065;
const kerbTop = 0.13;
const inside = 0.4;

/** Where the flag's pole stands when the flag is as high as 1: over the middle of the hole. */
const poleAt = -0.17 / 1.05;
/** The windmill is laid so much larger than the other pieces; so it is as high as that, and its lane stays the same. */
const millHeight = 1.58;

export const minigolf: readonly Model[] = [
  { key: 'mg_straight', build: straight },
  { key: 'mg_corner', build: corner },
  {
    key: 'mg_end',
    build: () => join(closedEnd(), cylinder(0.26, 0.006, sand.shine, 12).move(0, feltTop, 0).glowing()),
  },
  { key: 'mg_start', build: () => join(closedEnd(), mat().glowing()) },
  { key: 'mg_holeRound', build: hole },
  { key: 'mg_windmill', build: () => join(straight(), mill()) },
  { key: 'mg_flag_red', build: flag },
  { key: 'mg_ball_red', build: () => ball(0.11, 0.11, 0.11, red.mid).move(0, 0.055, 0) },
  { key: 'mg_club_red', build: club },
];

/** A border from two lines (x, z) that run against the clock, seen from above. */
function kerb(outer: Path, inner: Path): Shape {
  const outline = points(outer);
  const inline = points(inner);
  const faces: Face[] = [];
  const wall = ([ax, az]: Place, [bx, bz]: Place, low: number, color: string): void => {
    const corners: Vec3[] = [
      [ax, low, az],
      [bx, low, bz],
      [bx, kerbTop, bz],
      [ax, kerbTop, az],
    ];
    faces.push({ corners, color });
  };
  outline.forEach((out, i) => {
    const within = inline[i] ?? out;
    const [nextOut, nextWithin] = [outline[i + 1], inline[i + 1]];
    if (i === 0) wall(within, out, 0, orange.mid);
    if (!nextOut || !nextWithin) {
      wall(out, within, 0, orange.mid);
      return;
    }
    wall(out, nextOut, 0, orange.mid);
    wall(nextWithin, within, feltTop, orange.mid);
    faces.push({ corners: [out, nextOut, nextWithin, within].map(place => at(place, kerbTop)), color: sand.light });
  });
  return new Shape(faces);
}

type Place = readonly [x: number, z: number];

function at([x, z]: Place, y: number): Vec3 {
  return [x, y, z];
}

/** Points on a circle round the middle; the angles run from +x to −z. */
function arc(radius: number, from: number, to: number, steps: number): Place[] {
  return Array.from({ length: steps + 1 }, (_, i) => {
    const angle = ((from + ((to - from) * i) / steps) * Math.PI) / 180;
    return [Math.cos(angle) * radius, -Math.sin(angle) * radius];
  });
}

function feltOf(outline: readonly Place[]): Shape {
  return new Shape([{ corners: outline.map(place => at(place, feltTop)), color: felt }]);
}

/** The face that the next piece covers. */
function openSide(): Shape {
  return box(inside * 2, feltTop, 0.02, felt)
    .move(0, 0, 0.49)
    .filter((_, [, , z]) => z > 0.9);
}

function straight(): Shape {
  return join(
    kerb('0.5,0.5 0.5,-0.5', `${inside},0.5 ${inside},-0.5`).both(),
    feltOf([
      [inside, 0.5],
      [inside, -0.5],
      [-inside, -0.5],
      [-inside, 0.5],
    ]),
    openSide(),
    openSide().turnY(180),
  ).glowing();
}

function corner(): Shape {
  const inner = arc(inside, 90, 180, 4);
  return join(
    kerb([[0.5, -0.5], ...arc(0.5, 90, 180, 4), [-0.5, 0.5]], [[0.5, -inside], ...inner, [-inside, 0.5]]),
    feltOf([[0.5, -inside], ...inner, [-inside, 0.5], [0.5, 0.5]]),
    box(0.1, kerbTop, 0.1, orange.mid)
      .paint((_, [, y]) => (y > 0.9 ? sand.light : undefined))
      .move(0.45, 0, 0.45),
    openSide(),
    openSide().turnY(90),
  ).glowing();
}

function closedEnd(): Shape {
  const inner: Place[] = [
    [inside, 0.5],
    [inside, -0.3],
    [0.3, -inside],
    [-0.3, -inside],
    [-inside, -0.3],
    [-inside, 0.5],
  ];
  return join(
    kerb('0.5,0.5 0.5,-0.34 0.34,-0.5 -0.34,-0.5 -0.5,-0.34 -0.5,0.5', inner),
    feltOf(inner),
    openSide(),
  ).glowing();
}

/** A mat to play from, with an arrow that shows the way. */
function mat(): Shape {
  return join(
    box(0.5, 0.012, 0.56, green.deep).move(0, feltTop, -0.02),
    cutOut('-0.05,-0.2 0.05,-0.2 0.05,0.02 0.14,0.02 0,0.2 -0.14,0.02 -0.05,0.02', 0.01, sand.shine)
      .turnX(90)
      .move(0, feltTop + 0.014, 0),
  );
}

/** The felt runs from the border to a real hole with a light rim. */
function hole(): Shape {
  const inner: Place[] = [[inside, 0.5], ...arc(inside, 0, 180, 8), [-inside, 0.5], [0, 0.5]];
  const round = (radius: number): Place[] =>
    inner.map(([x, z]) => {
      const far = Math.hypot(x, z);
      return [(x / far) * radius, (z / far) * radius];
    });
  const [rim, edge] = [round(0.125), round(0.095)];
  const band = (outer: readonly Place[], outerY: number, within: readonly Place[], y: number, color: string): Shape =>
    new Shape(
      outer.map((place, i) => {
        const next = (i + 1) % outer.length;
        const corners = [
          at(place, outerY),
          at(outer[next] ?? place, outerY),
          at(within[next] ?? place, y),
          at(within[i] ?? place, y),
        ];
        return { corners, color };
      }),
    );
  return join(
    kerb([[0.5, 0.5], ...arc(0.5, 0, 180, 8), [-0.5, 0.5]], inner.slice(0, -1)),
    band(inner, feltTop, rim, feltTop, felt),
    band(rim, feltTop, edge, feltTop, sand.shine),
    band(edge, feltTop, edge, 0.01, plum.deep),
    new Shape([{ corners: edge.map(place => at(place, 0.01)), color: plum.deep }]),
    openSide(),
  ).glowing();
}

/** Stands over the lane on two feet; its sails look across the course, so that they show whichever way the lane runs. */
function mill(): Shape {
  const gate = cutOut(
    '0.36,0.06 0.3,0.56 -0.3,0.56 -0.36,0.06 -0.2,0.06 -0.2,0.26 -0.11,0.37 0.11,0.37 0.2,0.26 0.2,0.06',
    0.56,
    sand.shine,
    sand.light,
  );
  const sail = join(box(0.035, 0.43, 0.03, wood.mid), box(0.14, 0.32, 0.02, blue.light).move(0.075, 0.1, 0));
  const wheel = join(
    repeat(4, i => sail.turnZ(i * 90 + 20)),
    cylinder(0.11, 0.1, gold.light, 6).turnX(90).move(0, 0, -0.04),
  );
  return join(
    gate,
    box(0.03, 0.2, 0.16, blue.dark).turnZ(7).move(0.335, 0.2, 0).both(),
    turned('0.28,0.56 0.2,1.06', sand.shine, 8).filter((_, [, y]) => Math.abs(y) < 0.9),
    turned(
      [
        [0.26, 1.04],
        [0.27, 1.1],
        [0.16, 1.33],
        [0, 1.46],
      ],
      red.mid,
      8,
    ),
    ball(0.09, 0.12, 0.09, gold.light, 'gem').move(0, millHeight - 0.06, 0),
    wheel.move(0, 0.99, 0.24).turnY(-45),
  );
}

function flag(): Shape {
  const tip = -poleAt + 0.025;
  return join(
    tube(
      [
        [poleAt, 0, 0, 0.036],
        [poleAt, 0.96, 0, 0.036],
      ],
      sand.shine,
      { sides: 5 },
    ),
    ball(0.05, 0.05, 0.05, gold.light, 'gem').move(poleAt, 0.975, 0),
    cutOut(
      [
        [poleAt, 0.94],
        [poleAt, 0.56],
        [tip, 0.75],
      ],
      0.03,
      red.mid,
    ),
  );
}

/** Stands as a player on its +x side holds it, the head towards the ball. */
function club(): Shape {
  return join(
    tube(
      [
        [-0.03, 0.05, 0, 0.04],
        [0.1, 0.66, 0, 0.04],
      ],
      steel.light,
      { sides: 5 },
    ),
    tube(
      [
        [0.1, 0.66, 0, 0.07],
        [0.17, 1, 0, 0.08],
      ],
      red.mid,
      { sides: 6 },
    ),
    box(0.24, 0.1, 0.09, red.mid, { round: 0.02 }).move(-0.07, 0, 0),
  ).standing();
}
