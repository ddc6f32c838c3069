// Birds that perch and fly: one form, and a row for each.

import { type Color, palette } from '../../../palette';
import { fin, ringedEyes, spine } from '../../kit/bodyParts';
import type { Figure, Model } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { join, type Shape, type Vec3 } from '../../kit/shape';
import { bird, gaits, legOf, wingOf } from './rig';

const { ash, gold, cloud, wood, red, blue, yellow, orange, sand, plum } = palette;

interface Percher {
  key: string;
  body: Color;
  belly?: Color;
  head?: Color;
  cap?: Color;
  wing: readonly [shoulder: Color, feathers: Color];
  tail: Color;
  tailLength?: number;
  legs: Color;
  eyeRing?: Color;
  /** Beak, crest, cheeks: what makes the head its own. */
  face: () => Shape;
}

const rows: readonly Percher[] = [
  {
    key: 'qk_crow',
    body: '#514d6c',
    wing: ['#625e88', '#3c3850'],
    tail: '#3c3850',
    legs: gold.dark,
    eyeRing: gold.light,
    face: () => beak('0.76,0.4,0.2,0.16 0.75,0.52,0.13,0.13 0.71,0.68,0.02,0.03', gold.mid),
  },
  {
    key: 'qk_eagle',
    body: wood.mid,
    head: cloud.light,
    wing: [wood.mid, wood.dark],
    tail: cloud.light,
    legs: yellow.mid,
    face: () => beak('0.77,0.4,0.2,0.18 0.77,0.52,0.16,0.18 0.72,0.6,0.1,0.12 0.62,0.61,0.02,0.02', yellow.mid),
  },
  {
    key: 'qk_parrot',
    body: red.mid,
    wing: [yellow.mid, blue.mid],
    tail: blue.mid,
    tailLength: 0.6,
    legs: ash.light,
    face: () =>
      join(
        beak('0.8,0.38,0.22,0.2 0.8,0.52,0.17,0.22 0.72,0.61,0.1,0.14 0.6,0.6,0.02,0.03', sand.shine),
        ball(0.1, 0.2, 0.24, cloud.light, 'rough').move(0.17, 0.76, 0.34).both(),
      ),
  },
  {
    key: 'qk_kingfisher',
    body: blue.mid,
    belly: orange.mid,
    wing: [blue.light, blue.dark],
    tail: blue.dark,
    tailLength: 0.2,
    legs: red.mid,
    face: () =>
      join(
        beak('0.76,0.4,0.16,0.15 0.74,0.6,0.1,0.1 0.71,0.88,0.02,0.02', ash.light),
        ball(0.1, 0.16, 0.2, cloud.light, 'rough').move(0.17, 0.7, 0.26).both(),
      ),
  },
  {
    key: 'qk_kookaburra',
    body: sand.shine,
    cap: wood.mid,
    wing: [wood.light, wood.dark],
    tail: wood.mid,
    legs: ash.light,
    face: () =>
      join(
        beak('0.78,0.38,0.24,0.16 0.76,0.58,0.18,0.13 0.73,0.74,0.04,0.04', ash.light),
        ball(0.08, 0.1, 0.32, wood.mid, 'rough').move(0.18, 0.8, 0.2).both(),
      ),
  },
  {
    key: 'qk_hornbill',
    eyeRing: cloud.light,
    body: '#4a4660',
    belly: cloud.light,
    wing: ['#4a4660', '#3c3850'],
    tail: cloud.light,
    tailLength: 0.44,
    legs: ash.light,
    face: () =>
      join(
        beak('0.76,0.38,0.22,0.22 0.76,0.62,0.16,0.2 0.68,0.84,0.09,0.12 0.58,0.94,0.02,0.02', yellow.mid),
        beak('0.9,0.26,0.12,0.12 0.95,0.42,0.16,0.18 0.93,0.66,0.1,0.12', orange.mid),
      ),
  },
];

export const perching: readonly Model[] = rows.map(row => ({ key: row.key, build: () => percher(row) }));

function percher({
  body,
  belly = body,
  head = body,
  cap = head,
  wing,
  tail,
  tailLength = 0.36,
  legs,
  eyeRing = plum.deep,
  face,
}: Percher): Figure {
  const hip: Vec3 = [0.1, 0.22, 0.02];
  const wingAt: Vec3 = [0.21, 0.45, 0.14];
  return bird({
    gait: gaits.flies,
    body: join(
      spine('0.4,-0.38,0.16,0.12 0.36,-0.2,0.34,0.3 0.39,0.02,0.44,0.42 0.5,0.16,0.38,0.38 0.62,0.22,0.28,0.28', body),
      fin('-0.06,0 0.06,0 0.14,0.9 0.05,0.9 0,1 -0.05,0.9 -0.14,0.9', [0, 0.4], 0.07, tail)
        .scale(1, tailLength, 1)
        .turnX(-96)
        .move(0, 0.4, -0.32),
    ).paint(([, , z], [, ny, nz]) => (z > -0.3 && nz - ny > 0.25 ? belly : undefined)),
    head: join(
      ball(0.42, 0.4, 0.42, head)
        .paint((_, [, ny]) => (ny > 0.8 ? cap : undefined))
        .move(0, 0.76, 0.26),
      ringedEyes(0.165, 0.82, 0.34, 0.13, eyeRing, 30),
      face(),
    ),
    neckAt: [0, 0.6, 0.2],
    wing: wingOf(0.66, 0.34, wing)
      .turnX(-8)
      .move(...wingAt),
    wingAt,
    leg: legOf(hip, 0.05, legs),
    hip,
  });
}

function beak(path: string, color: Color): Shape {
  return spine(path, color, { sides: 6 });
}
