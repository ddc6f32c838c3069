// The old cemetery and the haunted house: eerie, but nobody needs to be afraid.

import type { Path } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, gable, type Ring, tube, turned } from '../../kit/forms';
import { eyes } from '../../kit/fourLegged';
import { join, repeat, ring, type Shape } from '../../kit/shape';

/**
 * Builds the pieces of a cemetery from a few simple forms, in violet greys of its own beside the
 * palette. The list at the top maps keys to builders, and small helpers for crosses, plinths,
 * moss, rails and boards are shared between them, so a change to a helper shows in several models.
 * Damaged pieces reuse the measures of whole ones. Within a builder, colours that depend on a
 * normal are set before the final tilt.
 */
const { plum, snow, pink, violet, yellow, ember, sand, gold } = palette;

const stone = { dark: '#6c6390', mid: '#8c84ac', light: '#b3adca' };
const oldWood = { dark: '#5c4c60', mid: '#86757e', light: '#a89a9e' };
const moss = '#3c7458';
const iron = { dark: '#4a4068', light: '#8478a8' };
const bark = { dark: '#54405c', mid: '#745874' };

/**
 * The builders are function declarations and may be named here before they appear. The fences also
 * read constants set further down, so they may be called only once the module has loaded.
 */
export const haunted: readonly Model[] = [
  { key: 'gy_ghost', build: ghost },
  { key: 'gy_crypt', build: crypt },
  { key: 'gy_gravestoneRound', build: roundStone },
  { key: 'gy_gravestoneCross', build: crossStone },
  { key: 'gy_gravestoneBroken', build: brokenStone },
  { key: 'gy_ironFence', build: ironFence },
  { key: 'gy_ironFenceDamaged', build: bentFence },
  { key: 'gy_fenceDamaged', build: brokenFence },
  { key: 'gy_debrisWood', build: debris },
  { key: 'gy_lanternCandle', build: lantern },
  { key: 'gy_pineCrooked', build: pine },
];

/** A sheet with a wavy hem that trails behind; it leans back, for it is mostly seen from above. */
function ghost(): Shape {
  // Radius and height by turns; the outline starts in the middle at 0.34 and comes down to the
  // hem, so the sheet is hollow below. The turn by 15 degrees must precede the warp, because the
  // wave depends on the angle: corners at 0 and 30 degrees go up and down by 0.08, while at 15 and
  // 45 the wave is nil.
  const sheet = turned('0,0.34 0.3,0.1 0.38,0.08 0.33,0.3 0.29,0.5 0.3,0.72 0.25,0.9 0.13,1 0,1.02', snow.mid, 12)
    .turnY(15)
    .warp(([x, y, z]) => {
      // Only the hem, below 0.12, gets the wave. The trailing grows with the square of the depth
      // below 0.5: at height 0.1 it is 0.9 times 0.16, or 0.144 backwards, and above 0.5 it is
      // nothing.
      const wave = y < 0.12 ? 0.08 * Math.cos(Math.atan2(z, x) * 6) : 0;
      return [x, y + wave, z - 0.9 * Math.max(0, 0.5 - y) ** 2];
    });
  const arm = tube(
    [
      [0.22, 0.5, 0.1, 0.17],
      [0.38, 0.54, 0.2, 0.14],
      [0.45, 0.64, 0.24, 0.07],
    ],
    snow.mid,
    { sides: 6 },
  );
  // The tongue has the same z as the mouth but is 0.04 thick instead of 0.03, so it stands out by
  // 0.005 and is not swallowed.
  const face = join(
    eyes(0.11, 0.76, 0.27, 0.13, plum.deep, 74),
    cutOut('-0.1,0.04 -0.06,-0.05 0,-0.08 0.06,-0.05 0.1,0.04', 0.03, plum.deep).move(0, 0.59, 0.285),
    cutOut('-0.05,-0.02 0,-0.065 0.05,-0.02 0,0', 0.04, pink.mid).move(0, 0.58, 0.285),
    ball(0.09, 0.05, 0.04, pink.light, 'gem').turnY(35).move(0.19, 0.63, 0.235).both(),
  );
  // The paint darkens the inside, whose faces look down, before the tilt changes their normals.
  // Tilting after the join keeps arms and face on the sheet.
  return join(
    sheet.paint((_, [, y]) => (y < -0.3 ? snow.dark : undefined)),
    arm.both(),
    face,
  )
    .glowing()
    .turnX(-14)
    .standing();
}

function crypt(): Shape {
  // Used twice: enlarged in light stone as the frame, and in its own size, 0.02 further forward,
  // as the dark opening.
  const door = '0.2,0 0.2,0.34 0.12,0.46 -0.12,0.46 -0.2,0.34 -0.2,0';
  // After the turn the ridge runs along z, so the faces that look along z are the gable ends,
  // which get the colour of the walls.
  const roof = gable(1.16, 0.34, 1.18, '#67588e')
    .turnY(90)
    .paint((_, [, , z]) => (Math.abs(z) > 0.9 ? stone.mid : undefined));
  // The roof rises 0.34 over half its span of 1.18, which gives about 30 degrees. The moss is
  // tilted by this angle, so both numbers must follow the gable's.
  const slope = (Math.atan2(0.34, 0.59) * 180) / Math.PI;
  // Along the eaves it is widest.
  const overgrown = cutOut('0.02,0 0.02,0.52 -0.12,0.5 -0.2,0.4 -0.15,0.3 -0.34,0.2 -0.38,0.08 -0.3,0', 0.05, moss)
    .turnX(90)
    .turnZ(-slope);
  // Heights add up from the ground: plinth 0.1, walls 0.62 and slab 0.09 put the roof at 0.81. Its
  // ridge at 1.15 lies inside the ridge stone, which spans 1.11 to 1.18.
  return join(
    box(1.16, 0.1, 1.14, stone.dark, { round: 0.02 }),
    box(0.94, 0.62, 0.86, stone.mid).move(0, 0.1, -0.08),
    box(0.16, 0.62, 0.16, stone.light, { top: 0.85 }).move(0.42, 0.1, 0.44).both(),
    cutOut(door, 0.04, stone.light).scale(1.25, 1.14, 1).move(0, 0.1, 0.36),
    cutOut(door, 0.04, plum.deep).move(0, 0.1, 0.38),
    ball(0.07, 0.09, 0.03, yellow.light, 'rough').glowing().move(0.065, 0.34, 0.4).both(),
    box(1.12, 0.09, 1.12, stone.light, { round: 0.02 }).move(0, 0.72, 0),
    roof.move(0, 0.81, 0),
    box(0.12, 0.07, 1.2, stone.light).move(0, 1.11, 0),
    overgrown.move(0.575, 0.81, 0.02).mirror(),
    cross(0.28).move(0, 1.11, 0.46),
  );
}

function cross(size: number): Shape {
  // The arms are a little less deep than the post, 0.27 against 0.3 of the size, so their faces do
  // not fall into one plane.
  return join(
    box(size * 0.3, size, size * 0.3, stone.light, { round: size * 0.03 }),
    box(size * 0.84, size * 0.3, size * 0.27, stone.light, { round: size * 0.03 }).move(0, size * 0.48, 0),
  );
}

/** The plinth of a gravestone, with a flower that somebody brought. */
function foot(petals: Color): Shape {
  const flower = join(
    ball(0.15, 0.1, 0.15, petals, 'rough').move(0, 0.15, 0),
    ball(0.2, 0.12, 0.16, moss, 'gem').move(0, 0.05, 0),
  );
  // The plinth is 0.14 high, yet the stones are set at 0.12, so they sink in by 0.02 and no gap
  // shows.
  return join(box(0.84, 0.14, 0.44, stone.dark, { round: 0.03 }), flower.move(-0.27, 0.12, 0.15));
}

/** Moss that hangs over a stone's edge: a little thicker than the stone. */
function hanging(outline: Path, depth: number): Shape {
  // The extra 0.04 lets the moss stand out by 0.02 before and behind; at equal depth its faces
  // would coincide with the stone's.
  return cutOut(outline, depth + 0.04, moss);
}

function roundStone(): Shape {
  const outline = '0.32,0 0.32,0.54 0.25,0.74 0.11,0.84 -0.11,0.84 -0.25,0.74 -0.32,0.54 -0.32,0';
  // It also overhangs the outline of the stone by about 0.02, with 0.34 against 0.32 at the side
  // and 0.86 against 0.84 on top.
  const overgrown =
    '0.34,0.42 0.34,0.55 0.265,0.76 0.11,0.86 -0.06,0.86 -0.02,0.8 0.07,0.78 0.12,0.69 0.18,0.72 0.22,0.58 0.28,0.58';
  // Set at z 0.12, the face of the stone, so that half of its depth of 0.02 stands out.
  const line = box(0.3, 0.045, 0.02, stone.dark);
  return join(
    foot(yellow.mid),
    cutOut(outline, 0.24, stone.light, stone.mid).move(0, 0.12, 0),
    line.move(-0.03, 0.56, 0.12),
    line.scale(0.7, 1, 1).move(-0.03, 0.44, 0.12),
    hanging(overgrown, 0.24).move(0, 0.12, 0),
  ).mirror();
}

function crossStone(): Shape {
  return join(
    foot(pink.mid),
    cross(0.88).move(0, 0.12, 0),
    hanging('0.39,0.7 0.39,0.825 0.12,0.825 0.14,0.76 0.2,0.78 0.25,0.7 0.31,0.77', 0.24),
  ).mirror();
}

/** The upper half has slid off, and a chip lies before it. */
function brokenStone(): Shape {
  const lower = '0.32,0 0.32,0.28 0.1,0.36 -0.06,0.27 -0.32,0.42 -0.32,0';
  // The four points of the break, from 0.32,0.28 to -0.32,0.42, are those of the lower half in
  // reverse; change them in both, or the halves no longer match.
  const upper =
    '0.32,0.28 0.32,0.54 0.25,0.74 0.11,0.84 -0.11,0.84 -0.25,0.74 -0.32,0.54 -0.32,0.42 -0.06,0.27 0.1,0.36';
  // Faces of the lower half that look up are the break and turn dark. The upper half tips by 13
  // degrees about the right end of the break, so the crack opens by about 0.14 on the left. Its
  // small shift in z keeps the two fronts out of one plane.
  return join(
    foot(violet.light),
    cutOut(lower, 0.24, stone.light, stone.mid)
      .paint((_, [, y]) => (y > 0.5 ? stone.dark : undefined))
      .move(0, 0.12, 0),
    join(cutOut(upper, 0.24, stone.light, stone.mid), box(0.3, 0.045, 0.02, stone.dark).move(0, 0.56, 0.12))
      .turnZ(-13, [0.32, 0.28, 0])
      .move(0.07, 0.1, 0.012),
    box(0.2, 0.14, 0.16, stone.mid, { top: 0.6 }).turnY(30).move(0.3, 0, 0.32),
  ).standing();
}

/**
 * Shared by the whole and the bent fence, so that their rails meet where the pieces stand side by
 * side.
 */
const [lowRail, highRail] = [0.12, 0.46];

function bar(width: number): Shape {
  return box(width, 0.05, 0.064, iron.dark);
}

function spear(): Shape {
  // Three colours for the three stretches between the four points: a dark shaft up to 0.56, then
  // the light head, widest at 0.61.
  return turned('0.034,0 0.034,0.56 0.07,0.61 0,0.76', [iron.dark, iron.light, iron.light], 4);
}

/** Five spears; the gap goes on evenly to the next piece. */
function ironFence(): Shape {
  return join(
    bar(1).move(0, lowRail, 0),
    bar(1).move(0, highRail, 0),
    repeat(5, i => spear().move((i - 2) * 0.2, 0, 0)),
  );
}

function bentFence(): Shape {
  const stump = (height: number): Shape => box(0.05, height, 0.05, iron.dark, { top: 0.6 });
  // The left part of the upper rail spans -0.5 to -0.08 and still reaches the edge of the piece.
  // Spears and stumps keep the spacing of 0.2 from the whole fence.
  return join(
    bar(1).move(0, lowRail, 0),
    bar(0.42).move(-0.29, highRail, 0),
    bar(0.3)
      .turnZ(-24)
      .move(0.35, highRail - 0.06, 0),
    spear().move(-0.4, 0, 0),
    spear().turnZ(-7).move(-0.2, 0, 0),
    stump(0.32).turnZ(-12),
    stump(0.22).turnZ(6).move(0.2, 0, 0),
    spear().turnZ(9).move(0.4, 0, 0),
  );
}

/** A board with a splintered end, lying along x. */
function board(length: number, width: number, color: Color, splinter = 0.12): Shape {
  const [end, side] = [length / 2, width / 2];
  // The end at +x is jagged: with a length of 0.94 its corners lie at 0.47, 0.35, 0.434 and 0.314.
  const outline: Path = [
    [-end, -side],
    [end, -side],
    [end - splinter, -side * 0.3],
    [end - splinter * 0.3, side * 0.2],
    [end - splinter * 1.3, side],
    [-end, side],
  ];
  return cutOut(outline, 0.06, color, oldWood.dark).turnX(-90).move(0, 0.03, 0);
}

function brokenFence(): Shape {
  const picket = (height: number): Shape =>
    cutOut(
      [
        [-0.07, 0],
        [0.07, 0],
        [0.07, height],
        [0, height + 0.1],
        [-0.07, height],
      ],
      0.05,
      oldWood.light,
      oldWood.mid,
    );
  // Boards come lying flat, so the turn by 90 about x sets them on edge again. The rails' fronts
  // then lie at z 0.01, behind those of the pickets at 0.025. The short board is also turned about
  // z: its splinters point up, and it stands from 0 to 0.3 as a broken picket.
  return join(
    board(0.94, 0.09, oldWood.mid).turnX(90).move(-0.02, 0.18, -0.05),
    board(0.62, 0.09, oldWood.mid).turnX(90).turnZ(-5).move(-0.18, 0.42, -0.05),
    picket(0.56).turnZ(4).move(-0.4, 0, 0),
    picket(0.5).turnZ(-3).move(-0.2, 0, 0),
    picket(0.58).turnZ(-14).move(0, 0, 0),
    board(0.3, 0.14, oldWood.light).turnX(90).turnZ(90).move(0.2, 0.15, 0),
    picket(0.5).turnZ(10).move(0.42, 0, 0),
  ).standing();
}

function debris(): Shape {
  // The second board lies at 0.06, the thickness of the first. The upper two are tilted along
  // their length before they are turned about y, so the slope goes with the board.
  return join(
    board(0.9, 0.18, oldWood.mid).turnY(12).move(0, 0, 0.16),
    board(0.8, 0.18, oldWood.light).turnY(-38).move(-0.06, 0.06, -0.06),
    board(0.7, 0.16, oldWood.mid).turnZ(16).turnY(64).move(0.1, 0.16, 0),
    board(0.6, 0.16, oldWood.light).turnZ(-22).turnY(150).move(0.06, 0.2, 0.08),
  ).standing();
}

/** The panes lean in, so that their light is seen from above. */
function lantern(): Shape {
  const flame = cutOut('0,0.06 0.055,0.12 0,0.27 -0.055,0.12', 0.02, ember.mid);
  const candle = box(0.12, 0.2, 0.02, sand.shine);
  // The glass narrows from a half width of 0.25 to 0.115 over a height of 0.52, which is a lean of
  // about 14.5 degrees. The pane takes the same lean and starts at z 0.262, just outside the
  // glass; a new shape of glass needs new numbers here.
  const pane = join(candle, flame.move(0, 0.16, 0))
    .turnX(-14.5)
    .move(0, 0.12, 0.262);
  // Seven rings at steps of 60 degrees: the last falls on the first and closes the loop. It starts
  // at the bottom, which ends up at 0.69, inside the lid that reaches to 0.72.
  const handle = Array.from({ length: 7 }, (_, i): Ring => {
    const angle = (i * Math.PI) / 3;
    return [-Math.sin(angle) * 0.1, -Math.cos(angle) * 0.1, 0, 0.05];
  });
  const post = box(0.06, 0.54, 0.06, iron.dark).turnX(-14).turnZ(14).move(0.25, 0.09, 0.25);
  return join(
    box(0.64, 0.1, 0.64, iron.dark, { round: 0.02 }),
    box(0.5, 0.52, 0.5, gold.light, { top: 0.46 }).move(0, 0.1, 0).glowing(),
    ring(4, pane).glowing(),
    ring(4, post),
    box(0.34, 0.12, 0.34, iron.dark, { top: 0.4 }).move(0, 0.6, 0),
    tube(handle, iron.dark, { sides: 4 }).move(0, 0.79, 0),
  );
}

function pine(): Shape {
  // The dark ball is smaller and 0.012 further forward, so it shows with a rim of bark round it.
  const hollow = join(
    ball(0.17, 0.24, 0.08, bark.dark, 'rough'),
    ball(0.11, 0.17, 0.08, plum.deep, 'rough').move(0, 0, 0.012),
  );
  const branch = (...rings: Ring[]): Shape => tube(rings, bark.mid, { sides: 5 });
  // Rings give x, y, z and thickness. The trunk sways from side to side as it thins from 0.46 to
  // 0.02, and its tip droops from 1.74 to 1.6. A branch begins inside the trunk, as at 0.1,0.56
  // beside the trunk's ring at 0.14,0.56, so whoever bends the trunk must move the branch too.
  return join(
    branch(
      [0, 0, 0, 0.46],
      [0.02, 0.16, 0, 0.28],
      [0.14, 0.56, 0.04, 0.24],
      [-0.06, 0.98, 0.02, 0.2],
      [0.1, 1.36, 0, 0.15],
      [-0.06, 1.66, 0, 0.1],
      [-0.28, 1.74, 0.02, 0.06],
      [-0.34, 1.6, 0.04, 0.02],
    ),
    hollow.turnZ(-14).move(0.08, 0.4, 0.13),
    branch([0.1, 0.56, 0.04, 0.14], [0.4, 0.78, 0.1, 0.11], [0.5, 1.04, 0.12, 0.07], [0.7, 1.12, 0.1, 0.02]),
    branch([-0.02, 0.94, 0, 0.13], [-0.36, 1.02, 0.1, 0.1], [-0.48, 1.26, 0.14, 0.06], [-0.66, 1.28, 0.16, 0.02]),
    branch([0.06, 1.28, 0, 0.1], [0.32, 1.42, -0.06, 0.07], [0.4, 1.6, -0.08, 0.02]),
  ).standing();
}
