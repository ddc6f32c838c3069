// Those that are at home in trees.

import { palette } from '../../../palette';
import { type Clip, type Figure, hop, type Model, swing } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { pointedEar, roundEar } from '../../kit/fourLegged';
import { Shape, type Vec3 } from '../../kit/shape';
import { furry } from './furry';
import { cheeks, ringedTail, smile } from './parts';

const { cloud, ash, steel, sand, wood } = palette;

const bark = '#94745a';
const copper = '#d0562a';

export const climbers: readonly Model[] = [
  {
    key: 'qk_raccoon',
    build: () =>
      furry({
        coat: steel.mid,
        socks: ash.light,
        legs: { hip: 0.2, width: 0.11 },
        body: { length: 0.56, width: 0.36, height: 0.34 },
        head: {
          at: [0.48, 0.32],
          skull: [0.48, 0.36, 0.32],
          muzzle: [0.17, 0.14, 0.11],
          color: steel.light,
          muzzleColor: cloud.light,
        },
        // The thief's mask.
        markings: ([, , z], [, up]) => (z > 0.1 && up > -0.4 ? ash.light : undefined),
        eye: [0.09, 0.02, 54],
        nose: [0.09],
        ear: roundEar(0.13, steel.mid, cloud.light),
        earAt: [0.17, 0.11, -0.02],
        tail: ringedTail([0.34, -0.22], [0.2, 0.62], 32, [ash.light, steel.light]),
        tailAt: [0.34, -0.22],
      }),
  },
  {
    key: 'qk_redpanda',
    build: () =>
      furry({
        coat: copper,
        legs: { hip: 0.2, width: 0.12, colors: [ash.light, ash.light, ash.light] },
        body: { length: 0.56, width: 0.36, height: 0.34 },
        head: { at: [0.5, 0.32], skull: [0.48, 0.36, 0.32], muzzle: [0.17, 0.14, 0.07], muzzleColor: cloud.light },
        markings: cheeks(cloud.light),
        eye: [0.09, 0.02, 54],
        nose: [0.09],
        ear: pointedEar(0.18, 0.14, cloud.light).turnZ(-18),
        earAt: [0.17, 0.11, -0.02],
        tail: ringedTail([0.34, -0.22], [0.24, 0.7], 22, [copper, '#f6b070']),
        tailAt: [0.34, -0.22],
      }),
  },
  {
    key: 'qk_koala',
    build: () =>
      furry({
        coat: steel.mid,
        legs: { hip: 0.18, width: 0.14 },
        body: { length: 0.48, width: 0.4, height: 0.4, rump: 1.04 },
        head: { at: [0.52, 0.24], skull: [0.46, 0.4, 0.34], muzzle: [0.2, 0.16, 0.03] },
        eye: [0.085, 0.05, 50],
        ear: roundEar(0.25, steel.mid, cloud.light),
        earAt: [0.25, 0.02, -0.02],
        face: () => ball(0.14, 0.2, 0.12, ash.light, 'rough').move(0, -0.01, 0.2),
      }),
  },
  {
    key: 'qk_sloth',
    build: () =>
      crawling(
        furry({
          coat: bark,
          socks: sand.light,
          legs: { hip: 0.2, width: 0.12 },
          body: { length: 0.6, width: 0.36, height: 0.3 },
          head: {
            at: [0.42, 0.4],
            skull: [0.42, 0.38, 0.3],
            muzzle: [0.2, 0.16, 0.03],
            muzzleColor: sand.light,
          },
          markings: ([, , z]) => (z > 0.08 ? sand.light : undefined),
          eyePatch: wood.dark,
          eye: [0.07, 0.02, 54],
          nose: [0.09],
          lookUp: 24,
          face: () => smile([0.07, -0.11, 0.185]),
        }),
      ),
  },
];

/** Lies with its legs spread and pulls itself along, like somebody who would rather hang from a branch. */
function crawling(figure: Figure): Figure {
  const faces = figure.shape.faces.map(face => {
    const { joint = '' } = face;
    const hip = figure.joints[joint]?.at;
    if (!hip || !/Left|Right/.test(joint)) return face;
    const out = Math.sign(hip[0]) * 0.6;
    const ahead = joint.startsWith('front') ? 1.1 : -0.4;
    const spread = ([x, y, z]: Vec3): Vec3 => {
      const down = Math.max(0, hip[1] - y);
      return [x + out * down, y, z + ahead * down];
    };
    return { ...face, corners: face.corners.map(spread) };
  });
  return { ...figure, shape: new Shape(faces), clips: [crawl, ...figure.clips.slice(1)] };
}

const crawl: Clip = {
  name: 'walk',
  seconds: 2.4,
  pose: part => {
    const reach = swing(part);
    const [lift, otherLift] = [hop(part, -0.25) * -16, hop(part, 0.25) * -16];
    return {
      body: { turn: [0, reach * -4, reach * 4] },
      head: { turn: [0, reach * 8, 0] },
      frontLeft: { turn: [lift, reach * -22, 0] },
      frontRight: { turn: [otherLift, reach * -22, 0] },
      backLeft: { turn: [0, reach * 14, 0] },
      backRight: { turn: [0, reach * 14, 0] },
    };
  },
};
