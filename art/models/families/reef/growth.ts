// What grows on the reef, and the clam that keeps the moon's pearl.

import { type Color, palette, type Ramp } from '../../../palette';
import { fin, limb } from '../../kit/bodyParts';
import { type Figure, type Model, swing } from '../../kit/figure';
import { ball, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape, type Vec3 } from '../../kit/shape';

const { coral, gold, green, leaf, orange, pink, sand, snow, violet, water, yellow } = palette;

/** Stout branches that fork; pale at the tips. */
function staghorn({ mid, light, shine }: Ramp): Shape {
  // One colour for each stretch between two points: four for the main stem's five points, and the
  // last three for the side branch with its four.
  const tones = [mid, light, light, shine];
  // The side branch begins at height 0.34, inside the stem's bend at 0.36, so the fork has no gap.
  const branch = join(
    limb('0,0,0,0.32 0.16,0.36,0,0.24 0.34,0.74,0,0.2 0.38,1.02,0.04,0.18 0.38,1.12,0.04,0.09', tones, { sides: 5 }),
    limb('0.16,0.34,0,0.18 0.5,0.5,0.12,0.16 0.6,0.78,0.14,0.15 0.6,0.87,0.14,0.07', tones.slice(1), { sides: 5 }),
  );
  // The heights go 0.8, 1, 1.2, 0.8, 1 round the ring, so the five copies don't look alike.
  return ring(5, i => branch.scale(1, 0.8 + 0.2 * (i % 3), 1).move(0.04, 0, 0)).glowing();
}

/** Open tubes, as sponges grow. */
function tubes({ dark, mid, light }: Ramp): Shape {
  // The profile climbs the outside to 1, crosses the rim and goes down again inside to 0.7. That
  // last strip is dark, which makes the tube look deep without a floor.
  const tube = turned('0.16,0 0.2,0.4 0.25,0.9 0.24,1 0.16,1 0.12,0.7', [mid, mid, light, light, dark], 7);
  // The middle number is the tube's height, not a place: all of them stand on y = 0.
  const places: readonly Vec3[] = [
    [0, 1.3, 0],
    [0.42, 0.9, 0.12],
    [-0.3, 1, 0.3],
    [-0.16, 0.7, -0.36],
    [0.3, 0.6, -0.3],
  ];
  // Only y is scaled, so short tubes are as wide as tall ones. The lean grows with x, about 6
  // degrees at 0.42, and points away from the middle.
  return join(
    places.map(([x, height, z]) =>
      tube
        .scale(1, height, 1)
        .turnZ(-14 * x)
        .move(x, 0, z),
    ),
  );
}

/** Lobes with pale ribs that stand across the current, a small one before the large one. */
function seaFan({ mid, light, shine }: Ramp): Shape {
  // The 2 in the lobe's length and turn is the middle of these five; with another count it has to
  // change too, or the fan leans to one side.
  const lobes = 5;
  const lobe = (i: number): Shape => {
    // The middle lobe is 1.42 long, its neighbours 1.3 and the outer ones 1.18, which rounds the
    // fan's edge.
    const length = 1.42 - Math.abs(i - 2) * 0.12;
    return join(
      fin('0,0 0.17,0.5 0.3,0.84 0.24,0.98 0,1.04 -0.24,0.98 -0.3,0.84 -0.17,0.5', [0, 0.7], 0.16, light, mid).scale(
        1,
        length,
        1,
      ),
      limb(`0,0,0,0.12,0.2 0,${length * 0.66},0,0.09,0.24 0,${length * 0.92},0,0.04,0.1`, shine, { sides: 4 }),
    ).turnZ((i - 2) * 29);
  };
  const fan = repeat(lobes, lobe);
  // The small fan is the same one at half size, turned by 24 degrees and set forward so that the
  // two don't lie in one plane.
  return join(fan, fan.scale(0.5).turnY(24).move(0.3, 0, 0.26))
    .move(0, 0.06, 0)
    .glowing();
}

/** Half balls with grooves. */
function brain({ mid, light }: Ramp): Shape {
  // The profile's widest ring is 0.5, so the radius is half of size. Light and mid take turns from
  // ring to ring and pass for grooves.
  const dome = (size: number): Shape =>
    turned('0.4,0 0.5,0.12 0.46,0.3 0.3,0.44 0,0.5', [mid, light, mid, light], 9).scale(size);
  // The domes run into each other: the second is about 0.78 away, less than 0.65 + 0.4, so they
  // grow as one lump.
  return join(dome(1.3), dome(0.8).move(0.75, 0, 0.2), dome(0.6).move(0.2, 0, 0.8));
}

function kelp(): Figure {
  // Steps of 2.1 radians, about 120 degrees, put the three stalks almost evenly on a circle of
  // radius 0.4.
  const stalks = [0, 1, 2].map((i): Vec3 => [Math.sin(i * 2.1) * 0.4, 0, Math.cos(i * 2.1) * 0.4]);
  const height = 4;
  // At 137 degrees from one blade to the next, none of the seven stands straight above another.
  // The highest starts at 0.4 + 6/7 of the stalk, still below its tip.
  const blades = (tall: number): Shape =>
    repeat(7, i =>
      fin('0,-0.08 0.5,-0.16 0.95,0.1 0.45,0.22 0,0.1', [0.4, 0.04], 0.06, i % 2 === 0 ? leaf.light : green.mid)
        .turnZ(28)
        .turnY(i * 137)
        .move(0, 0.4 + (i / 7) * tall, 0),
    );
  // The stalks are joined first and then divided by height, so all three bend on the same joints.
  // The limits 1 and 2.3 are also the heights of middle and high, and each pair must stay equal or
  // the stalk would kink beside its joint.
  return {
    shape: join(
      stalks.map((place, i) => {
        // 4, 3.2 and 2.4: the last one barely reaches the upper joint's part.
        const tall = height * (1 - 0.2 * i);
        return join(limb(`0,0,0,0.1 0,${tall / 2},0,0.08 0,${tall},0,0.03`, leaf.mid, { sides: 4 }), blades(tall)).move(
          ...place,
        );
      }),
    ).bending(([, y]) => (y < 1 ? 'low' : y < 2.3 ? 'middle' : 'high')),
    joints: {
      low: { at: [0, 0, 0] },
      middle: { at: [0, 1, 0], parent: 'low' },
      high: { at: [0, 2.3, 0], parent: 'middle' },
    },
    clips: [
      {
        name: 'sway',
        seconds: 5,
        // The swing grows upwards and comes later at each joint, so a wave climbs the stalk while
        // its foot hardly stirs.
        pose: part => ({
          low: { turn: [swing(part) * 3, 0, swing(part, 0.2) * 4] },
          middle: { turn: [swing(part, 0.15) * 6, 0, swing(part, 0.35) * 7] },
          high: { turn: [swing(part, 0.3) * 9, 0, swing(part, 0.5) * 10] },
        }),
      },
    ],
  };
}

/** Soft arms that play in the current. */
function anemone(): Figure {
  // It curves outwards as it rises and ends in a slightly thicker tip. Both reach and height go
  // with length, so a longer arm keeps the same curve.
  const arm = (length: number, color: Color): Shape =>
    limb(
      `0,0,0,0.12 ${0.16 * length},${0.5 * length},0,0.11 ${0.42 * length},${0.9 * length},0,0.13`,
      [pink.mid, color],
      { sides: 5 },
    );
  // The arms start at 0.36, inside the foot that ends at 0.42, and both rings turn about that
  // height, so their roots stay covered. The inner arms are tilted 12 degrees back towards the
  // middle and stand more upright.
  return {
    shape: join(
      turned('0.4,0 0.34,0.3 0.42,0.4 0,0.42', [violet.mid, violet.mid, violet.light], 8).on('foot'),
      ring(8, i => arm(0.7, i % 2 === 0 ? yellow.light : pink.shine).move(0.24, 0.36, 0)).on('outer'),
      ring(5, arm(0.8, pink.shine).turnZ(12).move(0.08, 0.36, 0)).on('inner'),
    ),
    joints: {
      foot: { at: [0, 0, 0] },
      outer: { at: [0, 0.36, 0], parent: 'foot' },
      inner: { at: [0, 0.36, 0], parent: 'foot' },
    },
    clips: [
      {
        name: 'play',
        seconds: 3.4,
        // The two rings have their own sizes and offsets, so they slide past each other instead of
        // nodding as one.
        pose: part => ({
          outer: { turn: [swing(part) * 8, swing(part, 0.3) * 6, swing(part, 0.25) * 8] },
          inner: { turn: [swing(part, 0.2) * 10, 0, swing(part, 0.45) * 10] },
        }),
      },
    ],
  };
}

/** Half a shell with its ribs: the hinge at the origin, the opening towards +z. */
function valve(): Shape {
  // An odd count leaves one rib, number 3, pointing straight along +z.
  const ribs = 7;
  return repeat(ribs, i => {
    // The half step centres the ribs on 0: the angles go from about -1.11 to 1.11 radians.
    const angle = ((i + 0.5) / ribs - 0.5) * 2.6;
    // The added 0.5 draws the ribs forward; even the outermost has a z of about 0.94, so none runs
    // back past the hinge.
    const [x, z] = [Math.sin(angle), 0.5 + Math.cos(angle)];
    // The ribs share their first point, dip to -0.42 and climb to 0.12 at the edge, which gives
    // the bowl. They are wide enough to meet, so no skin is needed between them.
    return limb(
      `0,0,0,0.3,0.2 ${0.8 * x},-0.42,${0.75 * z},0.7,0.22 ${1.35 * x},-0.1,${1.3 * z},0.72,0.16 ${1.5 * x},0.12,${1.42 * z},0.5,0.1`,
      [violet.light, i % 2 === 0 ? pink.light : violet.light, pink.shine],
      { sides: 4 },
    );
  });
}

/** The same one asleep. */
function shutClam(): Shape {
  // The upper half is the lower one mirrored in y and tilted by 4 degrees. The last move repeats
  // the hinge of the open clam, so both stand in the same place.
  return join(valve(), valve().scale(1, -1, 1).turnX(-4)).move(0, 0.6, -0.9);
}

function clam(): Figure {
  // The halves and the lid's joint share this point, so the lid opens about the place where the
  // shells meet.
  const hinge: Vec3 = [0, 0.6, -0.9];
  // The lid is mirrored and raised by 52 degrees while its hinge is still at the origin; moved
  // first, it would swing away from the lower shell. The soft body belongs to the shell and stays
  // still.
  return {
    shape: join(
      valve()
        .move(...hinge)
        .on('shell'),
      ball(1.9, 0.3, 1.5, coral.shine, 'rough').move(0, 0.36, 0.1).on('shell'),
      valve()
        .scale(1, -1, 1)
        .turnX(-52)
        .move(...hinge)
        .on('lid'),
    ),
    joints: {
      shell: { at: [0, 0, 0] },
      lid: { at: hinge, parent: 'shell' },
    },
    clips: [
      {
        name: 'breathe',
        seconds: 4,
        // The swing is added to the 52 degrees built into the lid, so it opens and closes a little
        // and never comes near shutting.
        pose: part => ({ lid: { turn: [swing(part) * 5, 0, 0] } }),
      },
    ],
  };
}

/**
 * Pairs such as the two staghorns come from one function with another ramp, so a change of form
 * reaches both. Kelp, anemone and the open clam give figures with clips; the others give plain
 * shapes that stand still.
 */
export const growth: readonly Model[] = [
  { key: 'reef_staghorn', build: () => staghorn(coral).made('rosy') },
  { key: 'reef_staghornGold', build: () => staghorn(gold).made('golden') },
  { key: 'reef_tubes', build: () => tubes(violet) },
  { key: 'reef_tubesOrange', build: () => tubes(orange) },
  { key: 'reef_fan', build: () => seaFan(pink).made('rosy') },
  { key: 'reef_fanBlue', build: () => seaFan(water).made('azure') },
  { key: 'reef_brain', build: () => brain(sand) },
  { key: 'reef_kelp', build: kelp },
  { key: 'reef_anemone', build: anemone },
  { key: 'reef_clam', build: clam },
  { key: 'reef_clamShut', build: shutClam },
  { key: 'reef_pearl', build: () => ball(0.9, 0.9, 0.9, snow.shine).glowing().standing() },
];
