// The lanternfish, whose lure looks like one of the lights that the player collects.

import { palette } from '../../../palette';
import { bothOn, fin, pair, spine } from '../../kit/bodyParts';
import { type Figure, type Model, swing } from '../../kit/figure';
import { ball, cone } from '../../kit/forms';
import { join, repeat, type Shape, type Vec3 } from '../../kit/shape';

const { ember, gold, plum, snow, violet } = palette;

/** The game's light hangs at the joint whose name holds `antena7`. */
const antennaTip = 'antena7_end';
/**
 * The antenna's last spine point is y 1.45, z 1.8, so this joint sits just below its thin end.
 * Reshape the antenna and this must move too, or the light parts from the lure.
 */
const tip: Vec3 = [0, 1.4, 1.8];

/**
 * The jaw's spine runs from z -0.3 to 1.25, so the hinge lies inside it and the short stretch
 * behind swings the other way when the mouth opens.
 */
const jawAt: Vec3 = [0, 0.2, 0.1];

function teeth(count: number, size: number, reach: number, up: boolean): Shape {
  return repeat(count, i => {
    // Spreads the teeth over an arc of 2.2 radians round straight ahead: with 7 teeth, i = 0 gives
    // -0.94, i = 3 gives 0 and i = 6 gives 0.94.
    const angle = ((i + 0.5) / count - 0.5) * 2.2;
    const tooth = cone(size * 0.6, size * (i % 2 === 0 ? 1.4 : 1), snow.light, 4);
    // The flip comes before the move, so a tooth turns over at its own place and not round the
    // whole fish.
    return (up ? tooth : tooth.turnX(180)).move(Math.sin(angle) * reach * 0.8, 0, Math.cos(angle) * reach);
  });
}

/**
 * Parts are modelled where they sit on the finished fish, and the joints use those same
 * coordinates, not offsets from their parent. A name given to `on` needs its entry in `joints`.
 */
function buildLanternfish(): Figure {
  const skin = violet.deep;
  const upper = join(
    spine('0.5,-1.1,0.2,0.3 0.5,-0.7,0.7,0.8 0.55,-0.1,1.5,1.2 0.6,0.5,1.6,1 0.6,1,1.2,0.6 0.56,1.2,0.7,0.3', [
      skin,
      skin,
      plum.mid,
      skin,
      skin,
    ]),
    teeth(7, 0.2, 1.05, false).move(0, 0.4, 0),
    ball(0.34, 0.34, 0.24, gold.shine, 'rough').glowing().move(0.55, 0.86, 0.78).both(),
    ball(0.14, 0.18, 0.14, plum.deep, 'rough').move(0.6, 0.88, 0.9).both(),
    fin('-0.6,0 0.5,0 0.2,0.5 -0.2,0.4', [0, 0.15], 0.1, ember.deep).turnY(90).move(0, 1.1, -0.1),
  );
  const jaw = join(
    spine('0.1,-0.3,0.8,0.4 0.02,0.3,1.4,0.5 0.06,0.9,1.3,0.3 0.12,1.25,0.7,0.14', [plum.mid, skin, skin]),
    teeth(6, 0.24, 1.1, true).move(0, 0.14, 0),
  );
  const antenna = spine('1.1,0.5,0.1 1.7,0.7,0.08 1.95,1.2,0.07 1.75,1.65,0.06 1.45,1.8,0.05', violet.dark, {
    sides: 5,
  });
  // Moved to the very point of the tail joint, so that it wags from its root; the paddle and the
  // fin joints share a point in the same way.
  const tail = fin('0.1,-0.12 0.8,-0.55 0.6,0 0.8,0.6 0.1,0.12', [0.4, 0], 0.1, ember.deep).turnY(90).move(0, 0.5, -1);
  const paddle = fin('0,-0.12 0.6,-0.3 0.7,0.05 0,0.14', [0.3, -0.06], 0.08, ember.deep).turnY(30).move(0.66, 0.3, 0.1);
  // Both clips use this pose and differ only in speed, jaw angle and `beat`. The right fin takes
  // the negated turn of the left, so the two beat as mirror images.
  const opened = (degrees: number, part: number, beat: number): ReturnType<Figure['clips'][number]['pose']> => ({
    body: { turn: [0, swing(part, 0.5) * 3, 0] },
    jaw: { turn: [degrees, 0, 0] },
    tail: { turn: [0, swing(part) * beat, 0] },
    antenna: { turn: [swing(part) * 4, swing(part, 0.2) * 6, 0] },
    leftFin: { turn: [0, swing(part, 0.2) * beat, 0] },
    rightFin: { turn: [0, -swing(part, 0.2) * beat, 0] },
  });
  return {
    shape: join(upper.on('body'), jaw.on('jaw'), antenna.on('antenna'), tail.on('tail'), bothOn('Fin', paddle)),
    joints: {
      body: { at: [0, 0.5, 0] },
      jaw: { at: jawAt, parent: 'body' },
      tail: { at: [0, 0.5, -1], parent: 'body' },
      antenna: { at: [0, 1.1, 0.5], parent: 'body' },
      [antennaTip]: { at: tip, parent: 'antenna' },
      ...pair('Fin', [0.66, 0.3, 0.1]),
    },
    clips: [
      { name: 'Idle', seconds: 3, pose: part => opened(8 + swing(part) * 5, part, 14) },
      { name: 'attacking', seconds: 0.7, pose: part => opened(22 + swing(part) * 20, part, 30) },
    ],
  };
}

export const lanternfish: Model = { key: 'lightFish', build: buildLanternfish };
