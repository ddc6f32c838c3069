// The kangaroo, which gets along on its hind legs.

import { palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { type Clip, type Figure, hop, swing } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { bareHead, headOf, pointedEar } from '../../kit/fourLegged';
import { join, type Shape } from '../../kit/shape';
import { walker } from '../../kit/walker';

/**
 * Builds the kangaroo by hand, since its upright stance doesn't fit the four-legged form of
 * `beast`. Body, head, legs and tail are each tagged with a joint and handed to `walker` with two
 * clips that turn those joints. `headWithEars` serves both the figure and the lone head, so the
 * two stay alike.
 */
const { ash, sand, pink } = palette;

const roo = '#c98d58';
const paw = '#a06c48';

export function kangaroo(): Figure {
  // The pale front is painted on the trunk alone, before young, pouch and arms are joined to it,
  // so they keep their own colours.
  const body = join(
    spine('0.34,-0.26,0.34 0.46,-0.14,0.52 0.68,0.04,0.48 0.92,0.2,0.34 1.12,0.28,0.22', roo).paint((_, [, , ahead]) =>
      ahead > 0.55 ? sand.light : undefined,
    ),
    // The young one looks out of its pouch.
    spine('0.44,0.16,0.26 0.58,0.24,0.34', sand.light, { sides: 6 }),
    ball(0.24, 0.22, 0.26, '#e0aa70', 'rough').move(0, 0.68, 0.36),
    pointedEar(0.08, 0.18, '#e0aa70').turnZ(-20).move(0.07, 0.75, 0.34).both(),
    ball(0.05, 0.06, 0.05, ash.deep, 'gem').move(0.07, 0.7, 0.47).both(),
    limb('0.16,0.92,0.24,0.12 0.2,0.76,0.4,0.09 0.17,0.72,0.5,0.08', [roo, paw], { sides: 4 }).both(),
  );
  const leg = join(
    limb('0.24,0.56,-0.08,0.2,0.3 0.25,0.36,0.06,0.2,0.26 0.25,0.1,-0.14,0.1', roo, { sides: 5 }),
    limb('0.25,0.055,-0.2,0.13,0.13 0.25,0.045,0.36,0.17,0.1', paw, { sides: 4 }),
  );
  const tail = spine('0.4,-0.28,0.26 0.16,-0.62,0.16 0.06,-1.1,0.07', roo, { sides: 5 });
  const parts = join(body.on('body'), headWithEars().on('head'), leg.both().on('legs'), tail.on('tail'));
  // The names must match the tags given with `on` and the keys in the clips. Head, legs and tail
  // hang on the body and so turn with it.
  const joints: Figure['joints'] = {
    body: { at: [0, 0.5, 0] },
    head: { at: [0, 1.1, 0.28], parent: 'body' },
    legs: { at: [0, 0.48, -0.06], parent: 'body' },
    tail: { at: [0, 0.4, -0.28], parent: 'body' },
  };
  return walker(parts, joints, [leap, lookAbout]);
}

export function kangarooHead(): Shape {
  // These repeat `at` and the second skull number from `headWithEars` and must follow them.
  return bareHead(headWithEars(), [1.24, 0.36], 0.32);
}

function headWithEars(): Shape {
  return join(
    headOf({
      at: [1.24, 0.36],
      skull: [0.3, 0.32, 0.34],
      muzzle: [0.19, 0.19, 0.14],
      color: roo,
      noseColor: ash.mid,
      eye: { size: 0.09, up: 0.03, ahead: 0.08, turn: 15 },
    }),
    pointedEar(0.13, 0.32, roo, pink.shine).turnZ(-14).move(0.09, 1.34, 0.3).both(),
  );
}

/** Rises on its toes, stretches and sits down again. */
const leap: Clip = {
  name: 'walk',
  seconds: 0.8,
  pose: part => {
    // With hop at 1 and swing at 0, stretch is 40 and lean 6: the body turns 6, the head -6, the
    // legs 34 and the tail 10. Taking off the lean cancels what they get from the body, so the
    // head stays level.
    const [stretch, lean] = [hop(part) * 40, 6 + swing(part, 0.1) * 8];
    return {
      body: { turn: [lean, 0, 0] },
      head: { turn: [-lean, 0, 0] },
      legs: { turn: [stretch - lean, 0, 0] },
      tail: { turn: [stretch * 0.4 - lean, 0, 0] },
    };
  },
};

const lookAbout: Clip = {
  name: 'idle',
  seconds: 3,
  pose: part => ({ head: { turn: [0, swing(part) * 24, 0] } }),
};
