// Fish and whales: a body that bends behind the head, a tail that follows, fins that paddle.

import { type Color, palette } from '../../../palette';
import { bothOn, fin, pair, spine } from '../../kit/bodyParts';
import { type Figure, type Model, type Pose, swing } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { eyes, eyesOn } from '../../kit/fourLegged';
import { withoutHidden } from '../../kit/hidden';
import { spots, stripes } from '../../kit/marks';
import { join, type Shape, type Vec3 } from '../../kit/shape';
import { laidOn } from '../../kit/surface';

const { cloud, gold, orange, red, plum, coral, sand, steel } = palette;

/**
 * What each animal below hands to `swimmer`. Heads lie towards +z and tails towards -z, so in
 * `bends` the tail's z has to be smaller than the middle's.
 */
interface Swimmer {
  /** Head, body and tail, with the middle of the body at height 0. */
  body: Shape;
  /** The fin at +x, its root at the origin, and where that belongs. */
  paddle: Shape;
  finAt: Vec3;
  /** Where the body bends. */
  bends: readonly [middle: number, tail: number];
  /** Whales beat their tails up and down, fish from side to side. */
  whale?: boolean;
  /** How far the whole animal turns with each beat, in degrees. */
  rock?: number;
  /** How deep it swims: the game lays whales on the water. */
  sunk?: number;
  /**
   * Length of one beat of the swim clip, 1 when left out; the idle clip keeps its own 3 seconds.
   */
  seconds?: number;
}

/**
 * Stands the animal with its lowest point on y = 0 and hangs it on a chain of joints: the body
 * carries the middle and both fins, and the middle carries the tail. Turns add up along the chain,
 * so the tail swings with all that is ahead of it.
 */
function swimmer({
  body,
  paddle,
  finAt: [x, y, z],
  bends: [middle, tail],
  whale = false,
  rock = 5,
  sunk = 0,
  seconds = 1,
}: Swimmer): Figure {
  const fins = paddle.move(x, y, z);
  // Measured with the fins in place, since they may reach lower than the body. The clownfish's
  // lower keel goes down to y -0.36, so it is lifted by 0.36; its fins' joints then lie at -0.08 +
  // 0.36 = 0.28. Shape and joints must get the same lift, or parts would turn about points beside
  // their roots.
  const lift = -join(body, fins).bounds().low[1];
  // Whales turn round x and by less: the dolphin's rock of 20 becomes 14 degrees up and down,
  // while a fish's 5 stays 5 to each side.
  const bend = (degrees: number): { turn: Vec3 } => ({ turn: whale ? [degrees * 0.7, 0, 0] : [0, degrees, 0] });
  // The signs are opposite because the right fin is a mirror picture: that way both tips rise and
  // sink together. The names must be those that `pair('Fin', …)` makes.
  const paddles = (degrees: number): Record<string, Pose> => ({
    leftFin: { turn: [0, 0, degrees] },
    rightFin: { turn: [0, 0, -degrees] },
  });
  // Swim has to stay the first clip, as the first one plays by itself. Its name matters too:
  // figures.test.ts takes the first clip and spares only one called `swim` from having to touch
  // the ground.
  return {
    shape: withoutHidden(
      join(
        body.bending(([, , at]) => (at > middle ? 'body' : at > tail ? 'middle' : 'tail')),
        bothOn('Fin', fins),
      ).move(0, lift, 0),
    ),
    joints: {
      body: { at: [0, lift, 0] },
      middle: { at: [0, lift, middle], parent: 'body' },
      tail: { at: [0, lift, tail], parent: 'middle' },
      ...pair('Fin', [x, y + lift, z]),
    },
    clips: [
      {
        name: 'swim',
        seconds,
        // The growing delays send a wave from head to tail, wider at each joint. At part 0.25 a
        // fish with the usual rock has its body at 5 degrees, its middle at about 4 and its tail
        // still at about -13, on the other side.
        pose: part => ({
          body: { ...bend(swing(part) * rock), move: [0, -sunk, 0] },
          middle: bend(swing(part, 0.2) * 13),
          tail: bend(swing(part, 0.35) * 22),
          ...paddles(swing(part, 0.1) * 18),
        }),
      },
      {
        name: 'idle',
        seconds: 3,
        // The fins beat twice while the tail beats once. The factor must be a whole number, or the
        // clip's end would not meet its beginning.
        pose: part => ({ tail: bend(swing(part) * 10), ...paddles(swing(part * 2) * 14) }),
      },
    ],
  };
}

/** A fin that stands on the middle line; its outline runs backwards and up. */
function keel(path: string, middle: readonly [number, number], color: Color, thickness = 0.06): Shape {
  // The turn takes the outline's x to -z and leaves y alone: a corner at x 0.66 ends up at z
  // -0.66, and the thickness then lies across the body.
  return fin(path, middle, thickness, color).turnY(90);
}

/** A fin that lies flat; its outline runs to the left and forward. */
function flat(path: string, middle: readonly [number, number], color: Color, thickness = 0.06): Shape {
  // The turn takes the outline's y to +z, so corners with a negative y trail behind, as on the
  // whales' flukes.
  return fin(path, middle, thickness, color).turnX(90);
}

function clownfish(): Figure {
  const { mid } = orange;
  // Marks the thin bands that border the white ones. Eleven rings make ten bands, and the ten
  // colours are taken in turn from the tail on, so a new ring needs a new colour or the stripes
  // behind it in the list shift.
  const edge = plum.mid;
  return swimmer({
    body: join(
      spine(
        '0,-0.44,0.06,0.16 0,-0.32,0.14,0.24 0,-0.29,0.16,0.27 0,-0.19,0.24,0.37 0,-0.15,0.27,0.41 0,0,0.35,0.52 0,0.04,0.37,0.54 0,0.17,0.38,0.54 0,0.21,0.37,0.52 0,0.36,0.28,0.36 -0.02,0.48,0.14,0.16',
        [mid, edge, cloud.light, edge, mid, edge, cloud.light, edge, mid, mid],
      ),
      keel('0.4,0 0.66,-0.2 0.72,0 0.66,0.2', [0.52, 0], mid),
      keel('-0.2,0.2 0.2,0.16 0.3,0.28 0.1,0.4 -0.08,0.4', [0.06, 0.26], orange.dark),
      keel('0.28,-0.26 0.2,-0.14 0,-0.2 0.12,-0.36', [0.14, -0.22], orange.dark),
      eyes(0.14, 0.07, 0.34, 0.13, plum.deep, 25),
    ),
    paddle: fin('0,-0.06 0.18,-0.12 0.22,0.02 0,0.06', [0.08, -0.02], 0.05, orange.dark).turnY(35),
    finAt: [0.16, -0.08, 0.14],
    bends: [0, -0.3],
  });
}

function goldfish(): Figure {
  // Shared by the belly, the tail, the back fin and the paddles. The belly is what faces down by
  // more than half: a normal whose y is below -0.5.
  const veil = '#ffc766';
  return swimmer({
    body: join(
      spine(
        '0.02,-0.36,0.1,0.12 0,-0.22,0.3,0.34 0,0.02,0.5,0.56 0,0.2,0.46,0.48 0,0.38,0.34,0.34 -0.01,0.47,0.16,0.14',
        orange.mid,
      ).paint((_, [, ny]) => (ny < -0.5 ? veil : undefined)),
      fin('0,-0.06 0.1,-0.42 0.34,-0.5 0.32,-0.2 0.46,0 0.3,0.3 0,0.08', [0.2, 0], 0.05, veil)
        .turnY(90)
        .turnZ(-24)
        .move(0.02, 0.02, -0.32)
        .both(),
      keel('-0.14,0.2 0.2,0.18 0.38,0.36 0.02,0.46', [0.08, 0.28], veil),
      eyes(0.18, 0.08, 0.3, 0.15, plum.deep, 30),
    ),
    paddle: fin('0,-0.06 0.2,-0.16 0.26,0 0,0.06', [0.1, -0.04], 0.05, veil).turnY(35),
    finAt: [0.2, -0.12, 0.14],
    bends: [-0.04, -0.3],
  });
}

/**
 * The red patches follow a sine along the body, and `x * 3` makes the two sides differ. At z 0.12
 * the sine is about 0.41, above the limit of 0.25, so the middle line is red; at x -0.15 the sum
 * falls to about -0.04 and stays white.
 */
function carp(): Figure {
  return swimmer({
    body: join(
      spine(
        '0,-0.6,0.06,0.14 0,-0.42,0.16,0.2 0,-0.16,0.3,0.36 0,0.1,0.36,0.42 0,0.32,0.34,0.36 0,0.5,0.26,0.24 -0.03,0.6,0.12,0.1',
        cloud.light,
      ).paint(([x, , z], [, ny]) => (ny > -0.2 && Math.sin(z * 11 + 1.4) + x * 3 > 0.25 ? red.mid : undefined)),
      keel('0.56,-0.05 0.84,-0.26 0.76,0 0.84,0.26 0.56,0.05', [0.66, 0], red.mid),
      keel('-0.16,0.16 0.3,0.1 0.3,0.2 0,0.34', [0.04, 0.2], coral.light),
      fin('0,0 0.14,-0.08 0.05,0.02', [0.06, -0.01], 0.03, sand.light).turnY(-30).move(0.05, -0.08, 0.56).both(),
      eyes(0.13, 0.05, 0.45, 0.1, plum.deep, 25),
    ),
    paddle: fin('0,-0.06 0.2,-0.1 0.24,0.04 0,0.06', [0.1, -0.02], 0.05, coral.light).turnY(40),
    finAt: [0.14, -0.1, 0.24],
    bends: [0.06, -0.36],
  });
}

/** The dragon fish: a straight back, a mouth that opens upwards with two barbels, large scales, fins far back. */
function arowana(): Figure {
  // Kept by itself because the scales are laid out on it as well as the red back being painted.
  // Seven rings make six bands: four of gold up to z 0.34, then two of orange for the head.
  const trunk = spine(
    '0.06,-0.62,0.1,0.16 0.03,-0.42,0.2,0.32 0,-0.16,0.3,0.44 -0.02,0.1,0.34,0.48 -0.01,0.34,0.32,0.42 0.06,0.52,0.24,0.26 0.12,0.62,0.16,0.12',
    [gold.light, gold.light, gold.light, gold.light, orange.mid, orange.mid],
  );
  return swimmer({
    body: join(
      trunk.paint((_, [, ny]) => (ny > 0.7 ? red.mid : undefined)),
      spots(trunk, orange.light, 0.13, ([, , z], [, ny]) => z < 0.3 && Math.abs(ny) < 0.8),
      keel('0.54,-0.06 0.72,-0.28 0.94,-0.2 1,0.06 0.92,0.3 0.7,0.34 0.54,0.14', [0.72, 0.04], red.mid),
      keel('0,0.2 0.5,0.12 0.66,0.34 0.4,0.46 0.16,0.38', [0.36, 0.24], red.mid),
      keel('0.66,-0.36 0.54,-0.06 -0.02,-0.2 0.2,-0.42', [0.36, -0.2], red.mid),
      fin('0,0 0.035,0.2 -0.035,0.2', [0, 0.12], 0.035, red.light).turnX(50).turnY(14).move(0.05, 0.1, 0.58).both(),
      eyes(0.125, 0.1, 0.44, 0.15, plum.deep, 25),
    ),
    paddle: fin('0,-0.06 0.3,-0.16 0.3,0.02 0.1,0.1 0,0.08', [0.12, -0.02], 0.06, red.mid).turnY(40),
    finAt: [0.14, -0.1, 0.28],
    bends: [0.04, -0.36],
  });
}

/** Arched and with its head up, so that it shows over the rim of a pool. */
function dolphin(): Figure {
  const skin = '#6a9fd6';
  // Lifts the body slightly ahead of its middle and lowers both ends: by 0.03 at z 0.275, by about
  // -0.4 at z -0.76 and by -0.08 at z 0.8. The white belly is painted before this, so its limit at
  // y -0.14 counts on the straight body and bends along with it.
  const arch = ([x, y, z]: Vec3): Vec3 => [x, y + 0.22 * z - 0.4 * z * z, z];
  return swimmer({
    whale: true,
    rock: 20,
    body: join(
      spine(
        '0.1,-0.76,0.08,0.07 0.07,-0.54,0.2,0.22 0.02,-0.2,0.46,0.46 0,0.12,0.54,0.54 0.01,0.4,0.46,0.46 -0.01,0.56,0.28,0.28 -0.08,0.6,0.2,0.14 -0.09,0.8,0.11,0.07',
        skin,
      ).paint(([, y], [, ny]) => (ny < -0.3 || y < -0.14 ? cloud.light : undefined)),
      flat('-0.08,0.06 -0.34,-0.16 0,-0.06 0.34,-0.16 0.08,0.06 0,0.14', [0, 0], skin).move(0, 0.1, -0.78),
      keel('-0.1,0.2 0.26,0.18 0.3,0.52', [0.12, 0.26], skin, 0.1),
      eyes(0.185, 0.04, 0.45, 0.11, plum.deep, 25),
    ).warp(arch),
    paddle: flat('0,-0.08 0.28,-0.24 0.12,0.08 0,0.1', [0.08, -0.04], skin).turnZ(-30),
    finAt: [0.18, -0.12, 0.24],
    bends: [-0.1, -0.56],
  });
}

function orca(): Figure {
  const skin = '#3f3f60';
  const trunk = spine(
    '0.06,-0.76,0.1,0.08 0.05,-0.52,0.26,0.28 0.02,-0.2,0.54,0.56 0,0.12,0.64,0.64 0,0.42,0.56,0.54 -0.02,0.64,0.38,0.34 -0.04,0.74,0.18,0.16',
    skin,
  ).paint(([, y, z], [, ny]) => {
    // White for the belly and the chin, then a grey saddle on the back between z -0.5 and -0.2.
    // The two cannot overlap, so their order is free.
    if (ny < -0.3 || (z > 0.5 && y < 0)) return cloud.light;
    return ny > 0.5 && z > -0.5 && z < -0.2 ? steel.dark : undefined;
  });
  // Turned to face sideways before it is laid on the flank; the single corner at x -0.18 then
  // points towards the head and the blunt edge lies behind.
  const patch = fin('-0.18,0.01 -0.03,-0.08 0.15,-0.03 0.15,0.03 -0.03,0.08', [0, 0], 0.04, cloud.shine).turnY(90);
  return swimmer({
    whale: true,
    sunk: 0.24,
    seconds: 1.6,
    body: join(
      trunk,
      flat('-0.08,0.06 -0.4,-0.16 0,-0.06 0.4,-0.16 0.08,0.06 0,0.14', [0, 0], skin).move(0, 0.06, -0.78),
      keel('-0.12,0.26 0.22,0.24 0.2,0.7', [0.08, 0.34], skin, 0.12),
      laidOn(trunk, [0, 0.1, 0.3], [1, 0.6, 0], patch).both(),
      eyesOn(trunk, [0, 0.04, 0.55], { size: 0.1, turn: 10 }),
    ),
    paddle: flat('0,-0.1 0.28,-0.26 0.32,-0.04 0,0.12', [0.12, -0.06], skin, 0.08).turnZ(-24),
    finAt: [0.24, -0.14, 0.26],
    bends: [-0.1, -0.56],
  });
}

function manatee(): Figure {
  const skin = '#86b4cc';
  const edge = '#5f8cac';
  // The stripes are laid on this same trunk, and only on its upper half: their width falls to 0
  // where y is not above 0.
  const trunk = spine(
    '0,-0.72,0.2,0.1 0,-0.5,0.34,0.28 0,-0.2,0.64,0.56 0,0.12,0.72,0.64 0,0.38,0.6,0.52 0.02,0.54,0.5,0.44 0,0.7,0.42,0.34 -0.02,0.76,0.3,0.22',
    skin,
    { square: 0.2 },
  );
  return swimmer({
    whale: true,
    seconds: 1.6,
    body: join(
      trunk.paint((_, [, ny]) => (ny < -0.6 ? cloud.light : undefined)),
      stripes(trunk, edge, [-0.32, -0.06, 0.2], ([, y]) => (y > 0 ? 0.04 : 0)),
      flat('-0.1,0.08 -0.32,-0.14 -0.26,-0.36 0,-0.46 0.26,-0.36 0.32,-0.14 0.1,0.08', [0, -0.16], edge, 0.1).move(
        0,
        0,
        -0.7,
      ),
      // A soft double snout with a smile below.
      ball(0.26, 0.24, 0.22, coral.shine, 'rough').move(0.1, -0.04, 0.76).both(),
      ball(0.06, 0.05, 0.05, plum.mid, 'gem').move(0.07, 0.06, 0.82).both(),
      eyes(0.205, 0.12, 0.63, 0.13, plum.deep, 45),
    ),
    paddle: flat('0,-0.1 0.28,-0.26 0.4,-0.1 0.2,0.12 0,0.12', [0.14, -0.04], edge, 0.1).turnZ(-30),
    finAt: [0.26, -0.18, 0.3],
    bends: [-0.16, -0.56],
  });
}

/**
 * Each key must also stand in the `waterAnimals` row of keys.ts, because `modelNamed` looks up the
 * family there first. The builders are only named here, so no shape is made until one is called.
 */
export const swimmers: readonly Model[] = [
  { key: 'qk_clownfish', build: clownfish },
  { key: 'qk_goldfish', build: goldfish },
  { key: 'qk_carp', build: carp },
  { key: 'qk_arowana', build: arowana },
  { key: 'qk_dolphin', build: dolphin },
  { key: 'qk_orca', build: orca },
  { key: 'qk_manatee', build: manatee },
];
