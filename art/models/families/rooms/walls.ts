// The floor and the walls of the house. A piece is 1 long and begins at the origin; its inner side lies on z = 0 and
// looks to +z. Pieces stand side by side, so these colours stay free of baked shade: otherwise each joint would show.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, turned } from '../../kit/forms';
import { join, repeat, type Shape, type Vec3 } from '../../kit/shape';
import { heart } from './heart';

const { wood, earth, red, coral, gold, blue, leaf, sand, snow } = palette;

const paper = '#ffeaba';
const paperStripe = '#ffdfa2';
const dado = '#96cfa2';
const trim = wood.light;
const thickness = 0.07;
const railFoot = 0.34;
const capFoot = 0.965;

export const walls: readonly Model[] = [
  { key: 'fu_floorFull', build: floor },
  { key: 'fu_wall', build: () => plainWall() },
  { key: 'fu_wallWindow', build: () => join(plainWall(), onBothSides(curtainedWindow())) },
  { key: 'fu_wallWindowSlide', build: () => join(plainWall(0.08, 0.92), onBothSides(slidingWindow())) },
  { key: 'fu_wallDoorway', build: () => wallWithPassage(0.2, 0.8, 0.82) },
  { key: 'fu_wallDoorwayWide', build: () => wallWithPassage(0.09, 0.91, 0.84) },
  { key: 'fu_wallHalf', build: halfWall },
  { key: 'fu_wallCorner', build: () => join(plainWall(), plainWall().turnY(90).move(0, 0, 1)) },
  { key: 'fu_doorway', build: () => join(plainWall(0.25, 0.75), onBothSides(roomDoor())) },
  { key: 'fu_doorwayFront', build: frontDoor },
  { key: 'fu_paneling', build: paneling },
];

/** How far flush faces reach into the next piece, so that nothing shines through the joints. */
const hair = 0.002;

const floorRows: readonly (readonly [color: Color, joints: readonly number[], between?: Color])[] = [
  ['#e4ad68', [0.3]],
  ['#eab672', [0.14, 0.82], '#dda45c'],
  ['#dea55e', [0.56]],
  ['#e7b16c', [0.08, 0.7], '#ecba78'],
];

/** Boards over a dark ground that shows between them. They run on from piece to piece. */
function floor(): Shape {
  const [ground, gap, boardHeight] = [0.05, 0.012, 0.008];
  const rows = floorRows.map(([color, joints, between = color], row) => {
    const ends = [-gap / 2 - hair, ...joints, 1 + gap / 2 + hair];
    return repeat(ends.length - 1, i => {
      const [from, to] = [(ends[i] ?? 0) + gap / 2, (ends[i + 1] ?? 1) - gap / 2];
      return box(to - from, boardHeight, 0.25 - gap, i === 1 && joints.length > 1 ? between : color)
        .move((from + to) / 2, -boardHeight, -0.125 - row * 0.25)
        .filter((_, [x, y]) => y > -0.5 && Math.abs(x) < 0.5);
    });
  });
  const base = box(1, ground - boardHeight, 1, '#e4ad68').paint((_, [, y]) => (y > 0.5 ? '#b87a40' : undefined));
  return join(rows, base.move(0.5, -ground, -0.5)).glowing();
}

/** A bar that runs on from piece to piece: it has no ends, for their edges would show in the joints. */
function running([left, foot, back]: Vec3, [right, top, front]: Vec3, color: Color): Shape {
  return box(right - left + hair * 2, top - foot, front - back, color)
    .move((left + right) / 2, foot, (front + back) / 2)
    .filter((_, [x]) => Math.abs(x) < 0.5)
    .glowing();
}

/** A board on the wall's inner side, between two corners. */
function board(left: number, foot: number, right: number, top: number, out: number, color: Color): Shape {
  return box(right - left, top - foot, out, color)
    .move((left + right) / 2, foot, out / 2)
    .filter((_, [, , z]) => z > -0.5)
    .glowing();
}

function onBothSides(shape: Shape): Shape {
  return join(shape, shape.turnY(180, [0.5, 0, -thickness / 2]));
}

/** The wall itself. Its cut edges lie within the next piece, or end the wall; its top lies within what covers it. */
function block(left: number, foot: number, right: number, top: number, color: Color): Shape {
  const cut = 0.012;
  return box(right - left + (hair + cut) * 2, top - foot + cut, thickness, color, { round: cut })
    .move((left + right) / 2, foot, -thickness / 2)
    .glowing();
}

/** A soft colour below the rail, wallpaper above it. */
function papered(left: number, right: number): Shape {
  return join(block(left, 0, right, railFoot, dado), block(left, railFoot, right, capFoot, paper));
}

/** Something stands before the wall between `left` and `right`: skirting and rail end there. */
function plainWall(left = 1, right = 1): Shape {
  const rails = [railsAlong(0, left), ...(right < 1 ? [railsAlong(right, 1)] : [])];
  return join(papered(0, 1), onBothSides(join(rails, stripes())), cap());
}

function railsAlong(left: number, right: number): Shape {
  return join(
    running([left, 0, -0.01], [right, 0.07, 0.015], trim),
    running([left, railFoot, -0.01], [right, railFoot + 0.03, 0.018], trim),
  );
}

function stripes(footAt: (x: number) => number = () => railFoot): Shape {
  return repeat(4, i => board(i / 4, footAt(i / 4 + 0.06), i / 4 + 0.125, capFoot, 0.003, paperStripe));
}

/** A longer bar within it fills the corner where two walls meet; along a wall it lies within the next piece. */
function cap(): Shape {
  const width = thickness + 0.03;
  const filler = box(1 + thickness * 2 + 0.03, 0.994 - capFoot, width - 0.008, trim);
  return join(
    running([0, capFoot, -thickness - 0.015], [1, 1, 0.015], trim),
    filler.move(0.5, capFoot + 0.003, -thickness / 2).glowing(),
  );
}

function wallWithPassage(left: number, right: number, height: number): Shape {
  const post = 0.05;
  const frame = (width: number, tall: number): Shape => box(width, tall, thickness + 0.05, trim).glowing();
  return join(
    papered(0, left),
    papered(right, 1),
    block(left, height, right, capFoot, paper),
    onBothSides(
      join(
        railsAlong(0, left),
        railsAlong(right, 1),
        stripes(x => (x > left && x < right ? height : railFoot)),
      ),
    ),
    cap(),
    frame(post, height + post).move(left, 0, -thickness / 2),
    frame(post, height + post).move(right, 0, -thickness / 2),
    frame(right - left + post * 2.4, post).move((left + right) / 2, height, -thickness / 2),
    onBothSides(drape(left + post / 2, height)),
    box(right - left, 0.01, thickness + 0.03, wood.mid)
      .move((left + right) / 2, 0, -thickness / 2)
      .glowing(),
  );
}

/** A curtain at one side of a passage, gathered by a band. */
function drape(left: number, top: number): Shape {
  const cloth = cutOut('0,0 0.1,0 0.07,0.3 0.16,0.6 0.25,1 0,1', 0.03, coral.mid)
    .glowing()
    .scale(1, top - 0.03, 1);
  const band = box(0.09, 0.035, 0.045, sand.shine).move(0.035, top * 0.28, 0);
  return join(cloth.move(0, 0.02, 0), band).move(left, 0, -thickness / 2 + 0.005);
}

function halfWall(): Shape {
  const height = 0.46;
  return join(
    block(0, 0, 1, height, dado),
    onBothSides(board(0, 0, 1, 0.07, 0.015, trim)),
    box(1, 0.05, thickness + 0.06, trim)
      .move(0.5, height, -thickness / 2)
      .glowing(),
  );
}

/** Sky and a green hill behind panes, in a frame. */
function view(left: number, foot: number, right: number, top: number): Shape {
  const [width, height] = [right - left, top - foot];
  const hill = cutOut(
    [
      [0, 0],
      [width, 0],
      [width, height * 0.24],
      [width * 0.72, height * 0.4],
      [width * 0.4, height * 0.36],
      [0, height * 0.16],
    ],
    0.004,
    leaf.light,
  );
  const cloud = cutOut('0,0 0.13,0 0.12,0.035 0.08,0.055 0.04,0.045 0.01,0.03', 0.004, snow.shine);
  return join(
    board(left, foot, right, top, 0.006, blue.light),
    hill.move(left, foot, 0.007).glowing(),
    cloud.move(left + width * 0.16, foot + height * 0.66, 0.007).glowing(),
  );
}

function curtainedWindow(): Shape {
  const [left, right, foot, top] = [0.2, 0.8, 0.44, 0.86];
  const curtain = cutOut('-0.02,0 0.1,0 0.08,0.1 0.17,0.3 0.19,0.46 -0.02,0.46', 0.03, coral.mid);
  const side = join(
    curtain.move(left - 0.05, foot - 0.03, 0.035),
    board(left - 0.075, foot + 0.05, left + 0.05, foot + 0.085, 0.055, sand.shine),
  );
  return join(
    view(left, foot, right, top),
    board(left, foot, right, foot + 0.03, 0.02, sand.shine),
    board(left, top - 0.03, right, top, 0.02, sand.shine),
    board(0.485, foot, 0.515, top, 0.02, sand.shine),
    board(left, 0.65, right, 0.672, 0.016, sand.shine),
    board(left - 0.06, foot - 0.035, right + 0.06, foot, 0.05, trim),
    side,
    side.scale(-1, 1, 1).move(1, 0, 0),
    board(left - 0.1, top + 0.02, right + 0.1, top + 0.045, 0.06, wood.mid),
  );
}

function slidingWindow(): Shape {
  const [left, right, foot, top] = [0.08, 0.92, 0.09, 0.88];
  const leafFrame = (from: number, to: number, out: number): Shape =>
    join(
      board(from, foot, from + 0.035, top, out, sand.shine),
      board(to - 0.035, foot, to, top, out, sand.shine),
      board(from, foot, to, foot + 0.04, out, sand.shine),
      board(from, top - 0.035, to, top, out, sand.shine),
    );
  return join(
    view(left, foot, right, top),
    leafFrame(left, 0.53, 0.02),
    leafFrame(0.47, right, 0.032),
    board(0.485, 0.42, 0.505, 0.54, 0.045, wood.mid),
    board(left, 0, right, foot, 0.015, trim),
    board(left - 0.04, foot - 0.03, right + 0.04, foot, 0.045, trim),
    board(left - 0.04, top, right + 0.04, top + 0.035, 0.045, trim),
  );
}

/** A frame of three boards round a door. */
function doorFrame(left: number, right: number, top: number, color: Color): Shape {
  return join(
    board(left - 0.05, 0, left, top, 0.03, color),
    board(right, 0, right + 0.05, top, 0.03, color),
    board(left - 0.07, top, right + 0.07, top + 0.05, 0.04, color),
  );
}

function knob(x: number, y: number, out: number): Shape {
  return ball(0.05, 0.05, 0.05, gold.mid, 'rough').move(x, y, out);
}

function roomDoor(): Shape {
  const panel = (foot: number, top: number): Shape => board(0.32, foot, 0.68, top, 0.03, wood.light);
  return join(
    doorFrame(0.25, 0.75, 0.84, sand.shine),
    board(0.25, 0, 0.75, 0.84, 0.02, earth.mid),
    panel(0.08, 0.36),
    panel(0.46, 0.76),
    knob(0.7, 0.41, 0.045),
  );
}

/** All of wood: a red door with a round window between two narrow panes, under a little roof. */
function frontDoor(): Shape {
  const pane = join(
    board(0.07, 0.3, 0.19, 0.78, 0.012, blue.light),
    board(0.07, 0.52, 0.19, 0.55, 0.02, sand.shine),
  ).glowing();
  const disc = (radius: number, out: number, color: Color): Shape =>
    turned(
      [
        [radius, 0],
        [radius, out],
      ],
      color,
      10,
    )
      .turnX(90)
      .move(0.5, 0.63, 0);
  return join(
    block(0, 0, 1, 0.92, wood.light),
    onBothSides(
      join(
        pane,
        pane.move(0.74, 0, 0),
        board(0.04, 0.06, 0.22, 0.22, 0.014, wood.mid),
        board(0.78, 0.06, 0.96, 0.22, 0.014, wood.mid),
        doorFrame(0.28, 0.72, 0.86, sand.shine),
        board(0.28, 0, 0.72, 0.86, 0.02, red.mid),
        board(0.35, 0.08, 0.65, 0.36, 0.03, red.light),
        disc(0.13, 0.03, sand.shine),
        disc(0.1, 0.036, blue.light).glowing(),
        cutOut(heart(0.12), 0.012, red.mid).move(0.5, 0.63, 0.04).glowing(),
        knob(0.67, 0.44, 0.045),
      ),
    ),
    box(1.06, 0.08, 0.2, red.mid, { top: [0.94, 0.5] }).move(0.5, 0.92, -thickness / 2),
  );
}

/** Upright boards with a rail, for the lower part of a wall. */
function paneling(): Shape {
  return join(
    box(1, 0.48, 0.03, wood.mid).move(0.5, 0, -0.02),
    repeat(6, i => box(0.155, 0.42, 0.03, i % 2 ? wood.light : '#e0a864').move((i + 0.5) / 6, 0.06, 0)),
    box(1, 0.07, 0.06, wood.light).move(0.5, 0, 0),
    box(1.02, 0.05, 0.09, wood.light, { round: 0.012 }).move(0.5, 0.47, -0.005),
  ).glowing();
}
