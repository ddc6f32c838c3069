// Those who watch: the people of the village on two wooden steps, three to a piece. Pieces join side by side.

import { type Color, palette } from '../../../palette';
import { headFor } from '../../heads';
import { limb, spine } from '../../kit/bodyParts';
import { ball, box, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, type Shape, type Vec3 } from '../../kit/shape';
import { beard, cap, fullHair, hat, moustache } from '../people/hats';

const { blue, brick, cloud, gold, green, orange, pink, plum, red, sand, skin, steel, violet, wood, yellow } = palette;

interface Fan {
  /** Whose head; without one it is a human's, with what lies on it. */
  species?: string;
  head?: readonly Shape[];
  skin?: Color;
  shirt: Color;
  lower: Color;
  /** Hands on the knees, both or one in the air. */
  arms?: 'lap' | 'up' | 'wave';
  size?: number;
}

const rest = '0.18,0.33,0,0.13 0.28,0.16,0.08,0.12 0.17,0.1,0.27,0.11';
const raised = '0.18,0.33,0,0.13 0.36,0.46,0.05,0.12 0.4,0.72,0.08,0.13';

/** Sits on the origin and looks to +z. */
function fan({ species, head = [], skin: fur = skin.light, shirt, lower, arms = 'lap', size = 1 }: Fan): Shape {
  const arm = (path: string): Shape => limb(path, [shirt, fur], { sides: 4 });
  const left = arm(arms === 'lap' ? rest : raised);
  const right = arm(arms === 'up' ? raised : rest).mirror();
  const leg = limb('0.11,0.06,0,0.18 0.13,0.07,0.3,0.17 0.13,-0.28,0.33,0.15', [lower, plum.mid], { sides: 4 });
  const face = species ? headFor(species).scale(0.6).move(0, 0.36, 0) : join(bareHead(fur), ...head).move(0, -0.46, 0);
  const trunk = spine('0,0,0.42,0.34 0.38,0,0.32,0.26', shirt, { sides: 6, upright: true });
  // Nobody looks up at them.
  return join(trunk, leg.both(), left, right, face.scale(1.12).move(0, -0.04, 0))
    .filter((_, [, up]) => up > -0.8)
    .scale(size);
}

/** So small that two dots make a face. */
function bareHead(color: Color): Shape {
  const eye = box(0.06, 0.1, 0.03, plum.deep).filter((_, [, , nz]) => nz > 0.5);
  return join(
    spine('0.81,0,0.34,0.3 0.94,0,0.54,0.48 1.17,0,0.53,0.46 1.32,0,0.32,0.28', color, { sides: 7, upright: true }),
    eye.move(0.11, 1.02, 0.235).both(),
  );
}

const bakersHat = turned('0.24,1.2 0.24,1.34 0.33,1.42 0.27,1.58 0,1.6', [cloud.light, cloud.shine], 7);
const captainsHat = turned('0.26,0.86 0.25,0.98 0.33,1.08 0,1.1', [blue.deep, cloud.shine], 7);
const strawHat = hat({ brim: [0.98, 0.86], crown: 0.2, color: yellow.mid, band: red.mid, sides: 8 });
const colander = turned('0.34,0.78 0.2,1.05', steel.light, 5);

const people = {
  baker: { shirt: cloud.light, lower: steel.mid, head: [bakersHat, beard(wood.mid)], arms: 'wave' },
  rosa: { shirt: red.mid, lower: red.dark, head: [fullHair(orange.mid)], arms: 'up' },
  quim: { species: 'mouse', shirt: violet.mid, lower: gold.mid, skin: palette.mouse.mid },
  gardener: { shirt: green.mid, lower: blue.mid, head: [strawHat, moustache(cloud.shine)] },
  hen: { species: 'hen', shirt: violet.mid, lower: orange.mid, skin: yellow.shine, arms: 'wave' },
  nino: { shirt: blue.mid, lower: sand.dark, head: [fullHair(wood.dark)], arms: 'up', size: 0.84 },
  captain: { species: 'cat', shirt: blue.mid, lower: blue.deep, skin: orange.mid },
  nena: { shirt: violet.light, lower: violet.dark, head: [fullHair(green.dark)], arms: 'wave' },
  tome: { shirt: green.dark, lower: wood.dark, head: [cap(sand.dark), beard(wood.dark, 0.2)], arms: 'up' },
  miro: { species: 'mole', shirt: yellow.mid, lower: steel.dark, skin: plum.light, arms: 'up' },
  lia: { shirt: pink.mid, lower: cloud.mid, head: [cap(brick.mid)] },
  brie: { species: 'mouse', shirt: green.mid, lower: cloud.light, skin: palette.mouse.light, arms: 'wave' },
} as const satisfies Record<string, Fan>;

type Name = keyof typeof people;

const [low, high] = [0.42, 0.86];
/** Where one sits on the lower step, and on the upper one. */
const [front, back] = [0.42, -0.28];

/** Three of them: the second sits below. */
function stand(first: Name, below: Name, last: Name): Shape {
  const sit = (name: Name, x: number, y: number, z: number): Shape => {
    const on: Vec3 = [x, y, z];
    return fan(people[name])
      .turnY(-6 * x)
      .move(...on);
  };
  const steps = join(
    box(3, 0.1, 0.66, wood.light).move(0, low - 0.1, front),
    box(3, 0.1, 0.66, wood.light).move(0, high - 0.1, back),
    [-1.2, 1.2].map(x => box(0.16, low - 0.1, 1.2, wood.dark).move(x, 0, 0.1)),
    box(3, high - low, 0.08, wood.mid).move(0, low, back + 0.2),
  );
  const hats = join(
    first === 'captain' ? captainsHat.move(-1, high - 0.02, back) : [],
    last === 'brie' ? colander.move(1, high, back) : [],
  );
  return withoutHidden(
    join(steps, hats, sit(first, -1, high, back), sit(below, 0.1, low, front), sit(last, 1, high, back)),
  );
}

export const crowds = {
  es_crowd_a: () => stand('baker', 'quim', 'rosa'),
  es_crowd_b: () => stand('gardener', 'nino', 'hen'),
  es_crowd_c: () => stand('captain', 'nena', 'tome'),
  es_crowd_d: () => stand('lia', 'miro', 'brie'),
};

/** Zeferino has a bench for himself: by the time he comes the steps are full. */
export function lateSnail(): Shape {
  const bench = join(
    box(2, 0.1, 0.56, wood.light).move(0, 0.34, 0),
    box(2, 0.22, 0.08, wood.light).move(0, 0.62, -0.3),
    [-0.8, 0.8].map(x =>
      join(box(0.12, 0.34, 0.46, wood.dark), box(0.1, 0.5, 0.08, wood.dark).move(0, 0.34, -0.3)).move(x, 0, 0),
    ),
  );
  const body = limb(
    '0.86,0.03,0,0.08,0.06 0.4,0.1,0,0.34,0.2 -0.2,0.12,0,0.36,0.24 -0.5,0.26,0.03,0.34,0.34 -0.54,0.62,0.06,0.36,0.36 -0.52,0.78,0.06,0.2,0.2',
    [blue.mid, blue.mid, blue.mid, blue.light, blue.light],
    { sides: 7 },
  );
  const shell = turned(
    '0.1,-0.2 0.4,-0.14 0.46,0 0.4,0.14 0.3,0.19 0.2,0.22 0.1,0.24 0,0.24',
    [gold.mid, gold.mid, gold.mid, gold.light, orange.dark, gold.light, orange.dark],
    10,
  );
  const eye = join(
    limb('0,0,0,0.07 0.02,0.24,0.02,0.06', blue.light, { sides: 4 }),
    ball(0.2, 0.22, 0.2, cloud.shine, 'rough').move(0.02, 0.32, 0.02),
    box(0.07, 0.1, 0.04, plum.deep).move(0.02, 0.26, 0.11),
  );
  const scarf = turned('0.21,0 0.24,0.07 0.2,0.14', [red.mid, cloud.shine], 8);
  return withoutHidden(
    join(
      bench,
      join(
        body,
        shell.turnX(90).move(0.2, 0.52, 0),
        eye.move(-0.62, 0.74, 0.08),
        eye.move(-0.44, 0.74, 0.08),
        scarf.move(-0.53, 0.42, 0.05),
        box(0.14, 0.03, 0.03, plum.deep).move(-0.54, 0.62, 0.23),
      ).move(0, 0.44, 0.02),
    ),
  );
}
