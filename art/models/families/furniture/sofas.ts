// Two families of sofas: the soft ones with rolled arms, and the chic ones with fluted backs.

import { palette, type Ramp } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, type Ring, tube, turned } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { cushion, legs, pieces, slab, timber } from './parts';

const { coral, blue, leaf, sand, gold } = palette;

/**
 * Front to back, shared by the soft and the chic family. The corner sofas derive the place of
 * their side runs from it.
 */
const depth = 0.62;

/** A stretch of soft sofa without arms: base, seats, back and its cushions. */
function softRun(length: number, seats: number): Shape {
  const each = length / seats;
  // The length is divided evenly among the seats; the base, the back and the row of cushions are
  // all centred on x = 0, so a caller can turn and place the run as one piece.
  return join(
    box(length, 0.16, depth - 0.02, coral.dark, { round: 0.02 }).move(0, 0.04, 0),
    softBack(length),
    repeat(seats, i => {
      // Middle of seat i. For a length of 1.26 and two seats, each is 0.63 wide and the middles
      // are at −0.315 and 0.315.
      const x = (i + 0.5) * each - length / 2;
      return join(
        cushion(each, 0.11, depth - 0.13, coral.mid, 0.035).move(x, 0.17, 0.08),
        box(each - 0.01, 0.22, 0.12, coral.light, { round: 0.045 })
          .turnX(-12)
          .move(x, 0.27, -0.14),
      );
    }),
  );
}

function softBack(length: number): Shape {
  // Half its thickness is added to −depth / 2, so the rear face ends exactly at the back edge of
  // the sofa.
  return box(length, 0.42, 0.14, coral.mid, { round: 0.045 }).move(0, 0.08, 0.07 - depth / 2);
}

/** A rolled arm; it stands with its middle over x = 0. */
function softArm(cloth: Ramp = coral, length = depth): Shape {
  // A cross-section of the roll at depth z, centred 0.33 above the floor. The first tube joins two
  // of them into the roll; the second is a lighter cap, 0.012 deep, that narrows on the front end.
  const roll = (z: number, wide: number): Ring => [0, 0.33, z, wide];
  return join(
    box(0.1, 0.3, length - 0.03, cloth.mid).move(0, 0.04, 0),
    tube([roll(-length / 2, 0.15), roll(length / 2, 0.15)], cloth.mid),
    tube([roll(length / 2, 0.1), roll(length / 2 + 0.012, 0.08)], cloth.light),
  );
}

function feet(width: number, deep: number): Shape {
  return legs(width, 0.05, deep, timber.frame, { thick: 0.07 });
}

function softSofa(width: number, seats: number): Shape {
  // For a width of 1.5 the arm's middle is at 0.675, and its roll of 0.15 ends exactly at 0.75.
  // The run ends at 0.63, just past the arm's inner face at 0.625, so the two overlap by 0.005.
  return join(
    softRun(width - 0.24, seats),
    softArm()
      .move(width / 2 - 0.075, 0, 0)
      .both(),
    feet(width - 0.06, depth - 0.04),
  );
}

function throwPillow(cloth: Ramp): Shape {
  return box(0.24, 0.24, 0.1, cloth.mid, { round: 0.045 }).turnX(-20).turnZ(12);
}

function loungeSofa(): Shape {
  return join(softSofa(1.5, 2), throwPillow(sand).move(0.46, 0.27, 0.02));
}

function loungeSofaLong(): Shape {
  // The second pillow is mirrored before it is moved: this reverses its sideways tilt alone.
  // Mirrored afterwards, it would also change from the left side to the right.
  return join(
    softSofa(1.9, 3),
    throwPillow(leaf).move(-0.62, 0.27, 0.02),
    throwPillow(sand).mirror().move(-0.42, 0.27, 0.05),
  );
}

/** Its backs are at −z and −x: it fits into the corner of the room. */
function loungeSofaCorner(): Shape {
  const size = 1.6;
  const arm = 0.12;
  // Middle line of both runs: (0.62 − 1.6) / 2 = −0.49, which puts their rear faces at −0.8, half
  // the size.
  const back = (depth - size) / 2;
  // What is left for the side run beyond the rear run and before its arm: 1.6 − 0.62 − 0.12 =
  // 0.86. Centred at z = 0.25 it spans −0.18 to 0.68, starting at the front edge of the rear run.
  const side = size - depth - arm;
  // A quarter turn takes a back from −z to −x. The side run stops at the rear run, so a separate
  // piece of back closes the corner along −x; it sits 0.006 lower, which keeps its top out of the
  // plane of the backs it meets.
  return join(
    softRun(size - arm - 0.03, 3).move(0.015 - arm / 2, 0, back),
    softRun(side, 2)
      .turnY(90)
      .move(back, 0, (depth - arm) / 2),
    softBack(depth)
      .turnY(90)
      .move(back, -0.006, back + 0.03),
    softArm()
      .turnY(90)
      .move(back, 0, size / 2 - 0.075),
    softArm().move(size / 2 - 0.075, 0, back),
    cornerFeet(size, box(0.055, 0.05, 0.055, timber.frame)),
    throwPillow(sand).turnY(45).move(-0.42, 0.27, -0.42),
  ).standing();
}

function loungeSofaOttoman(): Shape {
  // The angle round the middle is mapped to 0 to 12, one number for each of the twelve sides, and
  // odd ones turn light. At 45° it is (0.25 + 1) × 6 = 7.5, so side 7 is light; undefined leaves
  // the colour as it is. The tiny addend keeps rounding from dropping a value on a border into the
  // side before.
  return join(
    turned('0.22,0.03 0.3,0.08 0.3,0.22 0.24,0.3 0,0.33', coral.mid, 12).paint(([x, , z]) =>
      Math.floor((Math.atan2(z, x) / Math.PI + 1) * 6 + 1e-6) % 2 ? coral.light : undefined,
    ),
    turned('0.2,0 0.2,0.04', timber.frame, 12),
    ball(0.08, 0.05, 0.08, sand.light, 'gem').move(0, 0.33, 0),
  );
}

/** Its back leans and its footrest is out. */
function loungeChairRelax(): Shape {
  // The back and its two cushions are joined before the turn of −28°, so they lean as one piece.
  // The footrest tilts separately.
  return join(
    softArm(leaf, 0.48).move(0.29, 0, 0).both(),
    box(0.5, 0.16, 0.44, leaf.dark, { round: 0.02 }).move(0, 0.04, 0),
    cushion(0.48, 0.11, 0.42, leaf.mid, 0.035).move(0, 0.17, 0.03),
    join(
      box(0.5, 0.46, 0.13, leaf.mid, { round: 0.045 }),
      repeat(2, i => box(0.44, 0.2, 0.1, leaf.light, { round: 0.04 }).move(0, 0.05 + i * 0.19, 0.07)),
    )
      .turnX(-28)
      .move(0, 0.16, -0.14),
    box(0.44, 0.09, 0.2, leaf.light, { round: 0.035 }).turnX(14).move(0, 0.19, 0.37),
    box(0.06, 0.04, 0.24, timber.frame).turnX(-20).move(0, 0.1, 0.28),
    feet(0.6, 0.42),
  ).standing();
}

/** A stretch of chic sofa without arms: a thin seat and a fluted back. */
function chicRun(length: number, flutes: number, arch = 0): Shape {
  return join(
    slab(length, 0.06, depth, blue.dark).move(0, 0.11, 0),
    cushion(length, 0.09, depth - 0.12, blue.light, 0.03).move(0, 0.16, 0.05),
    fluted(length, flutes, arch),
  );
}

/** Upright flutes that rise in an arch towards the middle. */
function fluted(length: number, flutes: number, arch = 0): Shape {
  const each = length / flutes;
  return repeat(flutes, i => {
    const x = (i + 0.5) * each - length / 2;
    // The cosine is 1 in the middle and 0 at the ends of the run. With an arch of 0.1 and nine
    // flutes the middle one is 0.4 high and the outermost, at 4/9 of the length, about 0.317. An
    // arch of 0 makes them level.
    const height = 0.3 + arch * Math.cos((x / length) * Math.PI);
    return flute(each, height).move(x, 0.15, 0.07 - depth / 2);
  });
}

/** Round in front and at the top. */
function flute(width: number, height: number): Shape {
  // `part` thins the section from front to back. At the top it is 0.6, giving a depth of 0.09
  // instead of 0.15, and the middle shifts back by 0.008, so the front rounds off more than the
  // rear. The extra 7 % of width lets neighbours overlap.
  const at = (y: number, part: number): Ring => [0, y, 0.02 * (part - 1), width * 1.07, 0.15 * part];
  return tube([at(0, 1), at(height - 0.05, 1), at(height, 0.6)], blue.mid, { sides: 6, upright: true });
}

function chicArm(): Shape {
  return box(0.08, 0.2, depth, blue.mid, { round: 0.03 }).move(0, 0.13, 0);
}

const thinLegs = { thick: 0.04, taper: 0.5, splay: 0.02 };

function chicSofa(width: number, flutes: number, arch: number): Shape {
  // The run is 0.12 shorter than the sofa, yet the arms' inner faces are 0.08 from the ends, so
  // each arm covers 0.02 of the run.
  return join(
    chicRun(width - 0.12, flutes, arch),
    chicArm()
      .move(width / 2 - 0.04, 0, 0)
      .both(),
    legs(width - 0.12, 0.12, depth - 0.08, gold.mid, thinLegs),
  );
}

function loungeDesignSofaCorner(): Shape {
  const size = 1.7;
  const back = (depth - size) / 2;
  // The side run begins at z = −0.23, where the rear run ends, and reaches the full size without
  // an arm. The three extra flutes fill the stretch of −x beside the rear run, less the 0.14 its
  // own back takes.
  return join(
    chicRun(size - 0.08, 9).move(-0.04, 0, back),
    chicRun(size - depth, 6)
      .turnY(90)
      .move(back, 0, depth / 2),
    fluted(depth - 0.14, 3)
      .turnY(90)
      .move(back, 0, back + 0.07),
    chicArm().move(size / 2 - 0.04, 0, back),
    cornerFeet(size, box(0.02, 0.12, 0.02, gold.mid, { top: 2 })),
  );
}

/** The same foot under every corner of a corner sofa but the inner one. */
function cornerFeet(size: number, foot: Shape): Shape {
  const far = size / 2 - 0.07;
  // Where the runs' front edges turn the corner, set in by 0.07. For a size of 1.6 the edge is at
  // −0.18 and the foot at −0.25.
  const bend = depth - size / 2 - 0.07;
  const places = [
    [-far, -far],
    [far, -far],
    [far, bend],
    [bend, far],
    [-far, far],
  ] as const;
  return join(places.map(([x, z]) => foot.move(x, 0, z)));
}

export const sofas: readonly Model[] = pieces({
  loungeSofa,
  // Armchairs are sofas with one seat; the arrow supplies the sizes that softSofa needs.
  loungeChair: () => softSofa(0.8, 1),
  loungeSofaLong,
  loungeSofaCorner,
  loungeSofaOttoman,
  loungeChairRelax,
  loungeDesignSofa: () => chicSofa(1.5, 9, 0.1),
  loungeDesignChair: () => chicSofa(0.8, 5, 0.11),
  loungeDesignSofaCorner,
});
