// Animals that keep to their place: schools and a turtle that go round it, and jellyfish that hang there.

import { type Color, palette } from '../../../palette';
import { bothOn, fin, spine } from '../../kit/bodyParts';
import { type Figure, type Model, swing } from '../../kit/figure';
import { ball, cylinder, turned } from '../../kit/forms';
import { eyes } from '../../kit/fourLegged';
import { join, ring, type Shape, type Vec3 } from '../../kit/shape';

const { coral, green, leaf, orange, pink, plum, sand, violet, water, yellow } = palette;

/** A small fish that looks to +z. */
function littleFish(back: Color, belly: Color): Shape {
  // Faces that look down take the belly colour, and undefined leaves the rest as the back. The
  // tail is drawn along +x; the quarter turn about y points it to -z, behind a fish that looks to
  // +z.
  return join(
    spine('0,-0.16,0.03,0.06 0.01,0.04,0.11,0.2 -0.01,0.2,0.03,0.04', back, { sides: 6 }).paint((_, [, up]) =>
      up < -0.2 ? belly : undefined,
    ),
    fin('0,0 0.14,-0.1 0.1,0 0.14,0.1', [0.07, 0], 0.03, belly).turnY(90).move(0, 0, -0.14),
  );
}

/** Fish that go round the middle: whoever turns the model sees them swim. Each joint wags some of them. */
function school(back: Color, belly: Color, radius: number): Figure {
  // The number of spots, joints and animated parts all come from this one count.
  const count = 8;
  // The angle covers 2.6 radians and stops one step short, at about 2.28 for the last fish, so the
  // school is an arc and not a closed ring.
  const spots = Array.from({ length: count }, (_, i) => {
    const angle = (i / count) * 2.6;
    // The sines serve as fixed disorder: distance varies by up to 0.35 and height between 0.1 and
    // 0.9, yet each build gives the same school.
    const away = radius + 0.35 * Math.sin(i * 2.4);
    // The minus on z makes a growing angle run the same way round as a positive turn about y, so
    // the angle can be used for the fish's heading as well.
    const at: Vec3 = [Math.cos(angle) * away, 0.5 + 0.4 * Math.sin(i * 1.7), -Math.sin(angle) * away];
    return { at, angle, name: `fish${i}` };
  });
  // Turned by 180 degrees plus its angle, a fish looks along the circle: at angle 0 it is at +x
  // and looks to -z. The turn comes before the move, so it happens on the spot, and the joint gets
  // the same point, so the fish wags about its own middle.
  return {
    shape: join(
      spots.map(({ at, angle, name }) =>
        littleFish(back, belly)
          .turnY(180 + (angle * 180) / Math.PI)
          .move(...at)
          .on(name),
      ),
    ),
    joints: Object.fromEntries(spots.map(({ at, name }) => [name, { at }])),
    clips: [
      {
        name: 'swim',
        seconds: 0.8,
        keys: 4,
        // Each fish is a quarter further in the swing than the one before, so neighbours don't wag
        // in step.
        pose: part => Object.fromEntries(spots.map(({ name }, i) => [name, { turn: [0, swing(part, i / 4) * 14, 0] }])),
      },
    ],
  };
}

/** It swims round a wide circle, like the schools. */
function turtle(): Figure {
  // The shape's move and the three joints all use this distance; if they differed, the turtle
  // would turn about a point outside itself.
  const away = 3.2;
  // Stretched along z by 1.2, as the belly plate is, so that their edges stay together.
  const shell = turned('0.2,0 0.5,0.06 0.44,0.2 0.2,0.34 0,0.36', [leaf.dark, leaf.mid, green.dark, leaf.mid], 8).scale(
    1,
    1,
    1.2,
  );
  // Drawn upright and laid flat by the quarter turn. The same flipper at half size serves for the
  // hind pair.
  const flipper = fin('0,-0.1 0.5,-0.34 0.66,-0.3 0.4,0.06 0,0.12', [0.3, -0.08], 0.06, green.light).turnX(90);
  // The hind flippers are part of the body and move with it; only the front pair gets joints of
  // its own.
  const shape = join(
    join(
      shell,
      cylinder(0.76, 0.06, sand.light, 8).scale(1, 1, 1.2).move(0, -0.04, 0),
      spine('0.1,0.5,0.16 0.14,0.72,0.24,0.2 0.12,0.92,0.14,0.12', green.light, { sides: 6 }),
      eyes(0.1, 0.18, 0.78, 0.07, plum.deep, 30),
      flipper.scale(0.5).move(0.3, 0.04, -0.44).both(),
    ).on('body'),
    bothOn('Fin', flipper.move(0.38, 0.04, 0.3)),
  );
  // The half turn comes before the move and swaps the sides: the flipper made at x 0.38, z 0.3
  // ends at away - 0.38 and -0.3. The joints are written for the finished place, so leftFin has
  // the minus.
  return {
    shape: shape.turnY(180).move(away, 0, 0),
    joints: {
      body: { at: [away, 0, 0] },
      leftFin: { at: [away - 0.38, 0.04, -0.3], parent: 'body' },
      rightFin: { at: [away + 0.38, 0.04, -0.3], parent: 'body' },
    },
    clips: [
      {
        name: 'swim',
        seconds: 2.4,
        // The flippers turn by opposite amounts, which on mirrored sides means that they rise and
        // fall together. The 10 is a steady lean into the circle, with no swing in it.
        pose: part => ({
          body: { turn: [swing(part, 0.2) * 5, 0, 10] },
          leftFin: { turn: [0, 0, swing(part) * 32] },
          rightFin: { turn: [0, 0, -swing(part) * 32] },
        }),
      },
    ],
  };
}

/**
 * It moves as a chain of bell, arms and ends, each hung on the one before, so a lower part adds
 * its own swing to what it gets from above.
 */
function jellyfish(): Figure {
  const bell = turned(
    '0.3,0 0.36,0.08 0.32,0.24 0.2,0.36 0,0.42',
    [pink.light, violet.light, violet.shine, pink.shine],
    9,
  );
  // It hangs from y = 0 down to -length, and the small shifts in z keep it from being a straight
  // rod.
  const arm = (length: number, color: Color): Shape =>
    spine(`0,0,0.07 ${-0.4 * length},0.04,0.06 ${-0.75 * length},-0.04,0.05 ${-length},0.03,0.02`, color, { sides: 4 });
  // The lengths repeat as 0.7, 0.95 and 1.2. The arms are divided at y = -0.3 before the whole is
  // raised by 1, so the joint of the ends must be at 0.7; move one and the other has to follow.
  return {
    shape: join(
      bell.glowing().on('bell'),
      ring(6, i => arm(0.7 + 0.25 * (i % 3), i % 2 === 0 ? pink.mid : violet.light).move(0.2, 0, 0))
        .glowing()
        .bending(([, y]) => (y > -0.3 ? 'arms' : 'ends')),
    ).move(0, 1, 0),
    joints: {
      bell: { at: [0, 1, 0] },
      arms: { at: [0, 1, 0], parent: 'bell' },
      ends: { at: [0, 0.7, 0], parent: 'arms' },
    },
    clips: [
      {
        name: 'float',
        seconds: 2.6,
        // The turns grow from 5 to 9 to 16 degrees down the chain, and the different offsets keep
        // the parts from moving as one stiff piece.
        pose: part => ({
          bell: { move: [0, swing(part) * 0.16, 0], turn: [swing(part, 0.3) * 5, 0, swing(part) * 4] },
          arms: { move: [0, swing(part, 0.4) * 0.05, 0], turn: [swing(part, 0.15) * 9, 0, 0] },
          ends: { move: [0, swing(part, 0.55) * 0.08, 0], turn: [swing(part, 0.4) * 16, 0, swing(part, 0.2) * 8] },
        }),
      },
    ],
  };
}

/** Rising from the sand and going back, with a little crown. */
function eels(): Figure {
  // Sine and cosine run at different speeds, so the five places are scattered within 0.6 of the
  // middle instead of lying on a circle.
  const places = [0, 1, 2, 3, 4].map((i): Vec3 => [Math.sin(i * 2.3) * 0.6, 0, Math.cos(i * 1.7) * 0.6]);
  // The body starts 0.3 below the ground. That is more than the 0.16 by which the clip lifts it,
  // so the lower end isn't pulled into view. The joint is at ground level, where the eel seems to
  // bend out of its hole.
  return {
    shape: join(
      places.map((place, i) =>
        join(
          spine('-0.3,0,0.1 0.3,0.02,0.1 0.6,0,0.1 0.74,0.06,0.12 0.74,0.2,0.07', [yellow.light, orange.light], {
            sides: 5,
          }),
          ball(0.04, 0.04, 0.04, plum.deep, 'gem').move(0.05, 0.78, 0.1).both(),
        )
          .turnY(i * 50)
          .move(...place)
          .on(`eel${i}`),
      ),
    ),
    joints: Object.fromEntries(places.map((at, i) => [`eel${i}`, { at }])),
    clips: [
      {
        name: 'sway',
        seconds: 3,
        // Turn and lift have different steps between eels, a fifth and a third, so eels that rise
        // together don't lean together. The const marks keep the triples from widening to plain
        // number lists.
        pose: part =>
          Object.fromEntries(
            places.map((_, i) => [
              `eel${i}`,
              { turn: [swing(part, i / 5) * 12, 0, 0] as const, move: [0, swing(part, i / 3) * 0.16, 0] as const },
            ]),
          ),
      },
    ],
  };
}

/** One of many: a school shows it up to 400 times, so it is light. It looks to −z, and the school waves its body. */
function schoolFish(): Shape {
  // Built looking to +z, from the tail at -0.3 to the nose at 0.27. The places used below, the
  // band's too, are those before the half turn at the end.
  const body = spine(
    '0,-0.3,0.03,0.05 0.01,-0.16,0.08,0.14 0.01,0,0.12,0.22 0,0.16,0.09,0.17 -0.01,0.27,0.03,0.05',
    yellow.mid,
    {
      sides: 6,
    },
  ).paint(([, , z], [, up]) => {
    // The band is tested first, so it runs round the belly too; the paler underside shows only
    // outside it.
    if (z > 0.02 && z < 0.15) return sand.shine;
    return up < -0.3 ? yellow.shine : undefined;
  });
  // Tail, back fin and eyes are joined before the half turn, so they all come round with the body.
  // There are no joints here: it is a bare shape, unlike the figures above.
  return join(
    body,
    fin('0,0 0.16,-0.13 0.11,0 0.16,0.13', [0.08, 0], 0.03, orange.mid).turnY(90).move(0, 0, -0.27),
    fin('-0.12,0 0.02,0.09 0.12,0', [0, 0], 0.02, orange.mid).turnY(90).move(0, 0.1, -0.02),
    ball(0.045, 0.045, 0.045, plum.deep, 'gem').move(0.034, 0.03, 0.2).both(),
  ).turnY(180);
}

/**
 * Each build is a function, so nothing is made until it is called. Two entries share school: at
 * 2.4 and 1.8, give or take 0.35, their rings of fish overlap only slightly.
 */
export const animals: readonly Model[] = [
  { key: 'FlocksFish', build: schoolFish },
  { key: 'reef_school', build: () => school(water.mid, yellow.light, 2.4) },
  { key: 'reef_schoolRed', build: () => school(coral.mid, orange.shine, 1.8) },
  { key: 'reef_turtle', build: turtle },
  { key: 'reef_jellyfish', build: jellyfish },
  { key: 'reef_eels', build: eels },
];
