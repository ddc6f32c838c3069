// The animals' heads, for figures that wear one and for portraits.

import { palette } from '../palette';
import { models as bigAnimals } from './families/bigAnimals';
import { models as birds } from './families/birds';
import { models as farmAnimals } from './families/farmAnimals';
import { models as furryAnimals } from './families/furryAnimals';
import { furryHead } from './families/furryAnimals/furry';
import { smile } from './families/furryAnimals/parts';
import { models as waterAnimals } from './families/waterAnimals';
import { fin, limb, spine } from './kit/bodyParts';
import { ball } from './kit/forms';
import { bareHead, eyes, roundEar } from './kit/fourLegged';
import { join, type Shape } from './kit/shape';

const { ash, earth, leaf, orange, plum, sand, wood, yellow } = palette;

/** Those whose animal has no model, or no neck. */
const ownHeads: Readonly<Record<string, () => Shape>> = { bear, chick, frog, monkey };

const heads = new Map([
  ...[...bigAnimals, ...furryAnimals, ...farmAnimals, ...birds, ...waterAnimals].flatMap(({ key, head }) =>
    head ? [[key.slice(3), head] as const] : [],
  ),
  ...Object.entries(ownHeads),
]);

/** Every species that has a head, by the name that its model's key ends with. */
export const headSpecies: readonly string[] = [...heads.keys()];

/** A head alone, facing +z: its neck goes in at the origin, its skull is one unit high, and ears and horns rise above. */
export function headFor(species: string): Shape {
  const head = heads.get(species);
  if (!head) throw new Error(`no head for ${species}; there are ${headSpecies.join(', ')}`);
  return head();
}

function bear(): Shape {
  return furryHead({
    coat: wood.mid,
    head: { at: [0, 0], skull: [0.56, 0.5, 0.44], muzzle: [0.28, 0.22, 0.12], muzzleColor: sand.light },
    eye: [0.095, 0.06, 56],
    nose: [0.13],
    ear: roundEar(0.18, wood.mid, sand.mid),
    earAt: [0.2, 0.17, -0.04],
  });
}

function monkey(): Shape {
  return furryHead({
    coat: earth.dark,
    head: { at: [0, 0], skull: [0.5, 0.48, 0.42], muzzle: [0.34, 0.22, 0.08], muzzleColor: sand.light },
    markings: ([, y, z]) => (z > 0.1 && y < 0.16 ? sand.light : undefined),
    eye: [0.1, 0.05, 58],
    ear: roundEar(0.22, earth.dark, sand.light),
    earAt: [0.27, -0.02, -0.02],
    face: () =>
      join(smile(0.24, -0.1, 0.285), ball(0.05, 0.04, 0.04, earth.deep, 'gem').move(0.04, 0.01, 0.275).both()),
  });
}

function chick(): Shape {
  const head = join(
    ball(0.5, 0.48, 0.48, yellow.light),
    eyes(0.14, 0.05, 0.185, 0.1, plum.deep, 50),
    spine('-0.03,0.2,0.16,0.13 -0.05,0.36,0.02', orange.mid, { sides: 5 }),
    fin('-0.03,-0.04 0.03,-0.04 0.1,0.1 0.02,0.06 -0.02,0.14 -0.04,0.06 -0.12,0.08', [0, 0], 0.08, yellow.mid)
      .turnX(-12)
      .move(0, 0.25, 0),
  );
  return bareHead(head, [0, 0], 0.48);
}

function frog(): Shape {
  const skin = '#35a862';
  const skull = spine('0,-0.24,0.4,0.3 0,-0.1,0.62,0.44 0,0.14,0.66,0.4 -0.03,0.3,0.4,0.22', skin);
  const head = join(
    skull.paint((_, [, up]) => (up < -0.25 ? yellow.shine : undefined)),
    ball(0.24, 0.24, 0.22, skin, 'rough').move(0.18, 0.2, 0.04).both(),
    eyes(0.2, 0.24, 0.12, 0.16, plum.deep, 62),
    limb('0.29,0.02,0.17,0.03 0.19,-0.04,0.29,0.04 -0.19,-0.04,0.29,0.04 -0.29,0.02,0.17,0.03', leaf.deep, {
      sides: 4,
    }),
    ball(0.03, 0.03, 0.03, ash.mid, 'gem').move(0.05, 0.05, 0.31).both(),
  );
  return bareHead(head, [0, 0], 0.44);
}
