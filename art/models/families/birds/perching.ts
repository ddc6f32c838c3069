// Birds that perch and fly: one form, and a row for each.

import { type Color, palette } from '../../../palette';
import { fin, spine } from '../../kit/bodyParts';
import type { Figure, Model } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { bareHead, ringedEyes } from '../../kit/fourLegged';
import { join, type Shape } from '../../kit/shape';
import { bird, gaits, wingOf } from './rig';

/**
 * Makes a model of each row in a table of perching birds, all with the same body, tail, wings and
 * legs. A row gives colours, a tail length, a gait and a function for the face, which is where the
 * shapes differ. `percher` builds the whole bird and `percherHead` its head round the origin, so
 * that the same head can be moved onto the body or shown alone.
 */
const { ash, gold, cloud, wood, red, blue, yellow, orange, sand, plum } = palette;

/**
 * Missing colours fall back in a chain: belly and head to the body, cap to the head. The eagle,
 * with a head but no cap, is therefore white on top as well.
 */
interface Percher {
  key: string;
  body: Color;
  belly?: Color;
  head?: Color;
  cap?: Color;
  wing: readonly [shoulder: Color, feathers: Color];
  tail: Color;
  /**
   * The tail is drawn with length 1 and scaled by this; 0.34 is used when it is left out.
   */
  tailLength?: number;
  legs: Color;
  eyeRing?: Color;
  /** Beak, crest, cheeks, as seen from the middle of the head: what makes it its own. */
  face: () => Shape;
  /** It is seen in the air; others hop about. */
  flies?: boolean;
}

const rows: readonly Percher[] = [
  {
    key: 'qk_crow',
    body: '#514d6c',
    wing: ['#625e88', '#3c3850'],
    tail: '#3c3850',
    legs: gold.dark,
    eyeRing: gold.light,
    face: () => beak('0,0.14,0.22,0.18 -0.01,0.26,0.14,0.14 -0.05,0.4,0.02,0.03', gold.mid),
    flies: true,
  },
  {
    key: 'qk_eagle',
    body: wood.mid,
    head: cloud.light,
    wing: [wood.mid, wood.dark],
    tail: cloud.light,
    legs: yellow.mid,
    face: () => beak('0.01,0.14,0.22,0.2 0.01,0.27,0.18,0.2 -0.04,0.36,0.11,0.13 -0.15,0.37,0.02,0.02', yellow.mid),
    flies: true,
  },
  {
    key: 'qk_parrot',
    body: red.mid,
    wing: [yellow.mid, blue.mid],
    tail: blue.mid,
    tailLength: 0.5,
    legs: ash.light,
    // The beak has three colours for the three stretches between its four points, so only the
    // hooked tip is grey.
    face: () =>
      join(
        beak('0.02,0.12,0.24,0.22 0.03,0.25,0.2,0.25 -0.05,0.35,0.12,0.16 -0.18,0.34,0.02,0.03', [
          sand.shine,
          sand.shine,
          ash.light,
        ]),
        ball(0.1, 0.22, 0.26, cloud.light, 'rough').move(0.18, 0, 0.08).both(),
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
        beak('0,0.14,0.18,0.17 -0.02,0.34,0.12,0.12 -0.05,0.54,0.02,0.02', ash.light),
        ball(0.1, 0.16, 0.2, cloud.light, 'rough').move(0.19, -0.07, 0).both(),
      ),
  },
  {
    key: 'qk_kookaburra',
    body: sand.shine,
    cap: wood.mid,
    wing: [wood.light, wood.dark],
    tail: wood.mid,
    tailLength: 0.28,
    legs: ash.light,
    face: () =>
      join(
        beak('0.02,0.12,0.26,0.18 0,0.3,0.2,0.15 -0.03,0.44,0.04,0.04', ash.light),
        ball(0.08, 0.1, 0.34, wood.mid, 'rough').move(0.2, 0.05, -0.06).both(),
      ),
  },
  {
    key: 'qk_hornbill',
    body: '#4a4660',
    belly: cloud.light,
    wing: ['#4a4660', '#3c3850'],
    tail: cloud.light,
    legs: blue.mid,
    eyeRing: blue.light,
    // The second, shorter beak is the casque, which lies on top of the bill at y 0.17 to 0.2.
    face: () =>
      join(
        beak('0,0.1,0.26,0.26 0.02,0.32,0.21,0.27 -0.05,0.5,0.15,0.2 -0.17,0.58,0.03,0.04', [
          yellow.mid,
          orange.mid,
          ash.light,
        ]),
        beak('0.17,0.04,0.12,0.12 0.2,0.16,0.16,0.14 0.17,0.34,0.1,0.1', orange.dark),
      ),
  },
];

export const perching: readonly Model[] = rows.map(row => ({
  key: row.key,
  build: () => percher(row),
  // The middle is [0, 0] because the head isn't moved here, and 0.43 repeats the height of the
  // ball in `percherHead`.
  head: () => bareHead(percherHead(row), [0, 0], 0.43),
}));

function percher(row: Percher): Figure {
  const { body, belly = body, wing, tail, tailLength = 0.34, legs, flies = false } = row;
  // The gait is copied before its lean is set, so the shared one stays as it was. The tail is
  // scaled while it still points up; after the turn, scaling y would flatten it instead of
  // shortening it. The belly colour goes where the surface faces ahead or down: straight down
  // gives nz - ny = 1, straight up -1 and sideways 0, against a limit of 0.25. The z test spares
  // the tail, which starts at -0.2 and runs backwards.
  return bird({
    gait: flies ? { ...gaits.flies, lean: 36 } : gaits.hops,
    body: join(
      spine('0.28,-0.26,0.14,0.12 0.28,-0.14,0.34,0.3 0.38,0,0.46,0.42 0.56,0.05,0.4,0.38 0.76,0.07,0.3,0.3', body),
      fin('-0.06,0 0.06,0 0.14,0.9 0.05,0.9 0,1 -0.05,0.9 -0.14,0.9', [0, 0.4], 0.07, tail)
        .scale(1, tailLength, 1)
        .turnX(-122)
        .move(0, 0.32, -0.2),
    ).paint(([, , z], [, ny, nz]) => (z > -0.2 && nz - ny > 0.25 ? belly : undefined)),
    head: percherHead(row).move(0, 0.84, 0.08),
    neckAt: [0, 0.66, 0.04],
    wing: wingOf(0.6, 0.34, wing),
    hang: 44,
    wingAt: [0.2, 0.56, 0.04],
    leg: { hip: [0.1, 0.2, -0.02], width: 0.05, color: legs },
  });
}

function percherHead({ body, head = body, cap = head, eyeRing = plum.deep, face }: Percher): Shape {
  // Only what faces within about 37 degrees of straight up takes the cap's colour. Without a cap
  // that is the head's own colour, and nothing shows. The face is joined unmoved, so its paths
  // count from the middle of this ball.
  return join(
    ball(0.46, 0.43, 0.45, head).paint((_, [, ny]) => (ny > 0.8 ? cap : undefined)),
    ringedEyes(0.18, 0.07, 0.09, 0.14, eyeRing, 35),
    face(),
  );
}

function beak(path: string, color: Color | readonly Color[]): Shape {
  return spine(path, color, { sides: 6 });
}
