// Hens and ducks: they step about and peck. While they stand the game plays the same clip slowly, which then looks
// like scratching the ground.

import { type Color, palette } from '../../../palette';
import { bothOn, fin, limb, spine } from '../../kit/bodyParts';
import { type Clip, type Figure, type Model, type Pose, swing } from '../../kit/figure';
import { ball, cutOut } from '../../kit/forms';
import { bareHead, eyesOn } from '../../kit/fourLegged';
import { withoutHidden } from '../../kit/hidden';
import { join, type Shape, type Vec3 } from '../../kit/shape';

/**
 * Builds two birds out of outlines and numbers. `hen` and `duck` hand a body, a head and their
 * measures to one shared function, which mirrors the leg, sets the joints and adds a walking and
 * an idle clip. Their head functions serve twice: with neck rings for the whole bird, without them
 * for the bare head. Body, head and leg are drawn where they belong, so a joint is a turning point
 * and places nothing.
 */
const { blue, cloud, gold, orange, red, earth, sand, wood } = palette;

interface Fowl {
  body: Shape;
  /** With its neck. */
  head: Shape;
  neckAt: Vec3;
  /**
   * `hip` is the height of the body joint and of both leg joints. `apart` is measured from the
   * middle to one leg, so a hen's 0.09 puts its legs 0.18 from each other.
   */
  leg: { hip: number; apart: number; color: Color };
  /** How far body and neck bend down to peck, by degrees. */
  bow: readonly [body: number, neck: number];
  /** How much it rolls from foot to foot. */
  waddle: number;
}

/**
 * Keep this whole, so that the nod's cosine ends the clip where it began. With 4 it runs through 8
 * periods, and at sixteenths of the clip it is 1 and −1 in turn.
 */
const stepsInWalk = 4;
/** From this part of the walk to its end the beak goes down and up again. */
const peckFrom = 0.56;

function fowl({ body, head, neckAt, leg: { hip, apart, color }, bow, waddle }: Fowl): Figure {
  const leg = join(
    limb(`${apart},0.02,0,0.05 ${apart},${hip + 0.06},0,0.07`, color, { sides: 4, upright: true }),
    cutOut('-0.03,-0.06 0.03,-0.06 0.09,0.11 0,0.08 -0.09,0.11', 0.03, color).turnX(90).mirror().move(apart, 0.015, 0),
  );
  // The names given to the shapes must match the joints. The head hangs on the body, so their bows
  // add up: 28 + 62 = 90 degrees for the hen, 12 + 68 = 80 for the duck.
  return {
    shape: withoutHidden(join(body.on('body'), head.on('head'), bothOn('Leg', leg))),
    joints: {
      body: { at: [0, hip, 0] },
      head: { at: neckAt, parent: 'body' },
      // Not carried by the body, which bows.
      leftLeg: { at: [apart, hip, 0] },
      rightLeg: { at: [-apart, hip, 0] },
    },
    clips: [stepAndPeck(bow, waddle), lookAbout],
  };
}

function stepAndPeck([bodyBow, neckBow]: Fowl['bow'], waddle: number): Clip {
  return {
    name: 'walk',
    seconds: 1.5,
    keys: stepsInWalk * 4,
    pose: (part): Record<string, Pose> => {
      // Half a sine wave: 0 up to 0.56, 1 at 0.78, and back to nothing at the end, so the clip can
      // repeat. The power 0.6 makes it drop fast: a tenth of the way in, the sine is 0.31 but this
      // gives 0.49. `part` must not pass 1, as a negative sine to that power is NaN.
      const down = part > peckFrom ? Math.sin(((part - peckFrom) / (1 - peckFrom)) * Math.PI) ** 0.6 : 0;
      // Pecking calms the feet without stopping them: at the lowest point 30% of the step is left,
      // while the nod fades out wholly.
      const step = swing(part * stepsInWalk) * (1 - down * 0.7);
      const nod = Math.cos(part * stepsInWalk * 4 * Math.PI) * 0.02 * (1 - down);
      return {
        body: { turn: [down * bodyBow, 0, step * waddle] },
        head: { turn: [down * neckBow, 0, 0], move: [0, 0, nod] },
        leftLeg: { turn: [step * 28, 0, 0], move: [0, Math.abs(step) * 0.035, 0] },
        rightLeg: { turn: [step * -28, 0, 0], move: [0, Math.abs(step) * 0.035, 0] },
      };
    },
  };
}

const lookAbout: Clip = {
  name: 'idle',
  seconds: 2.4,
  // `Math.sign` leaves the sideways look just −28, 0 or 28 degrees, so the head jerks round while
  // its tilt changes gradually.
  pose: part => ({ head: { turn: [0, Math.sign(swing(part)) * 28, swing(part) * 8] } }),
};

const hen: Model = {
  key: 'bi_hen',
  head: () => bareHead(henHead(), [0.65, 0.18], 0.24),
  build: () => {
    const feather = sand.light;
    const tail = fin('-0.08,0.56 -0.22,0.66 -0.32,0.62 -0.36,0.5 -0.24,0.34 -0.1,0.3', [-0.2, 0.5], 0.12, feather);
    const wing = fin('-0.2,0.42 -0.24,0.32 -0.02,0.24 0.12,0.3 0.1,0.42', [0, 0.34], 0.1, feather);
    return fowl({
      body: join(
        spine(
          '0.42,-0.26,0.12,0.14 0.36,-0.16,0.34,0.34 0.32,0.02,0.42,0.38 0.34,0.16,0.32,0.32 0.38,0.24,0.14,0.16',
          cloud.light,
        ),
        tail.turnY(-90).scale(1, 1.15, 1.15).move(0, -0.06, 0.02),
        wing.turnY(-78).move(0.2, 0, 0).both(),
      ),
      head: henHead('0.36,0.1,0.24,0.24'),
      neckAt: [0, 0.38, 0.1],
      leg: { hip: 0.2, apart: 0.09, color: orange.mid },
      bow: [28, 62],
      waddle: 3,
    });
  },
};

/** Sits low: on a river its feet are under water. */
const duck: Model = {
  key: 'bi_duck',
  head: () => bareHead(duckHead(), [0.56, 0.2], 0.26),
  build: () => {
    const feather = earth.shine;
    // Painted before it is turned, while x still runs along the wing; the blue lands on its rear
    // part.
    const wing = fin('-0.14,0.32 -0.3,0.26 -0.06,0.12 0.12,0.16 0.14,0.3', [0, 0.23], 0.1, feather).paint(([x]) =>
      x < -0.1 ? blue.mid : undefined,
    );
    return fowl({
      body: join(
        spine(
          '0.36,-0.4,0.06,0.06 0.26,-0.26,0.26,0.22 0.2,-0.08,0.38,0.3 0.19,0.1,0.38,0.3 0.23,0.24,0.26,0.24 0.24,0.29,0.1,0.1',
          [cloud.light, cloud.light, cloud.light, wood.mid, wood.mid],
        ),
        wing.turnY(-78).move(0.18, 0, 0).both(),
      ),
      head: duckHead('0.28,0.16,0.2,0.2 0.38,0.2,0.16,0.16', [wood.mid, cloud.shine]),
      neckAt: [0, 0.28, 0.16],
      leg: { hip: 0.1, apart: 0.1, color: orange.mid },
      bow: [12, 68],
      waddle: 7,
    });
  },
};

/** Its neck is a ring below the skull's. */
function henHead(neck = ''): Shape {
  // Without a neck the text would begin with a space, which `trim` takes off.
  const skull = spine(`${neck} 0.56,0.16,0.2,0.2 0.68,0.18,0.2,0.2 0.74,0.17,0.1,0.1`.trim(), cloud.light, {
    sides: 7,
  });
  return join(
    skull,
    eyesOn(skull, [0, 0.66, 0.2], { size: 0.08, turn: 20 }),
    spine('0.64,0.25,0.09,0.08 0.61,0.37,0', orange.mid, { sides: 4 }),
    cutOut('0.3,0.7 0.27,0.82 0.21,0.78 0.17,0.86 0.11,0.79 0.05,0.82 0.07,0.7', 0.05, red.mid).turnY(-90),
    ball(0.06, 0.12, 0.07, red.mid, 'gem').move(0, 0.55, 0.28),
  );
}

function duckHead(neck = '', collar: readonly Color[] = []): Shape {
  const green = '#1f7a5c';
  // Colours fill the gaps between rings, one fewer than there are rings. So `collar` needs one
  // colour for each neck ring: 2 + 4 rings take 2 + 3 colours.
  const skull = spine(
    `${neck} 0.42,0.2,0.17,0.17 0.5,0.2,0.24,0.24 0.62,0.2,0.22,0.24 0.68,0.19,0.1,0.1`.trim(),
    [...collar, green, green, green],
    { sides: 7 },
  );
  return join(
    skull,
    eyesOn(skull, [0, 0.56, 0.22], { size: 0.08, turn: 30 }),
    spine('0.53,0.28,0.13,0.08 0.5,0.42,0.17,0.04', gold.mid, { sides: 6 }),
  );
}

export const poultry: readonly Model[] = [hen, duck];
