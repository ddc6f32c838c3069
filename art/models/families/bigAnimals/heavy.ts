// Those that plod: elephant, rhinoceros, hippopotamus, tapir, wild boar and the bears.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, cutOut, tube } from '../../kit/forms';
import { pointedEar, roundEar } from '../../kit/fourLegged';
import { join } from '../../kit/shape';
import { beast, comb, horn, stripe } from './beast';

const { cloud, ash, stone, sand, plum, steel, pink } = palette;

export const heavy: readonly Model[] = [
  {
    key: 'qk_elephant',
    build: () =>
      beast({
        coat: stone.mid,
        weight: 1,
        torso: { y: 0.95, length: 1.35, width: 0.94, height: 0.9, chestUp: 0.04 },
        legs: {
          hip: 0.6,
          width: 0.3,
          apart: 0.5,
          front: 0.4,
          back: -0.42,
          thigh: 1.1,
          swing: 20,
        },
        head: {
          at: [1.25, 0.82],
          skull: [0.66, 0.7, 0.6],
          muzzle: [0.36, 0.4, 0.14],
          drop: [0.1, 0.2],
          neck: { from: [1.05, 0.5], widths: [0.6, 0.5] },
          eye: { size: 0.11, up: 0.02, ahead: 0.14, turn: 20 },
        },
        tail: [
          [1.15, -0.62, 0.08],
          [0.75, -0.76, 0.06],
          [0.6, -0.76, 0.12],
        ],
        tuft: ash.light,
        onHead: join(
          tube(
            [
              [0, 1.1, 1.1, 0.34],
              [0, 0.85, 1.32, 0.26],
              [0, 0.55, 1.38, 0.2],
              [0, 0.4, 1.5, 0.18],
              [0, 0.46, 1.62, 0.14],
            ],
            stone.mid,
            { sides: 5 },
          ),
          cutOut('0,-0.2 0.2,-0.36 0.46,-0.1 0.5,0.2 0.3,0.36 0,0.22', 0.06, stone.light)
            .turnX(-15)
            .turnY(35)
            .move(0.26, 1.3, 0.74)
            .both(),
          horn(
            [
              [0.18, 1.02, 1.08, 0.1],
              [0.22, 0.84, 1.26, 0.08],
              [0.22, 0.86, 1.46, 0],
            ],
            sand.shine,
          ).both(),
        ),
      }),
  },
  {
    key: 'qk_rhino',
    build: () =>
      beast({
        coat: steel.mid,
        weight: 1,
        torso: { y: 0.72, length: 1.28, width: 0.84, height: 0.74, chestUp: 0.05 },
        legs: { hip: 0.42, width: 0.25, apart: 0.46, front: 0.4, back: -0.42, thigh: 1.2, swing: 22 },
        head: {
          at: [0.76, 0.86],
          skull: [0.5, 0.5, 0.5],
          muzzle: [0.34, 0.34, 0.3],
          drop: [0.08, 0.12],
          neck: { from: [0.8, 0.5], widths: [0.62, 0.5] },
          eye: { size: 0.09, up: 0.06, ahead: 0.12, turn: 15 },
        },
        tail: [
          [0.95, -0.62, 0.07],
          [0.7, -0.74, 0.05],
          [0.55, -0.72, 0.09],
        ],
        tuft: ash.light,
        onBody: body => join(stripe(body, 0.2, 0.06, steel.dark), stripe(body, -0.26, 0.06, steel.dark)),
        onHead: join(
          horn(
            [
              [0, 0.78, 1.3, 0.2],
              [0, 0.98, 1.4, 0.13],
              [0, 1.24, 1.38, 0],
            ],
            sand.light,
            5,
          ),
          horn(
            [
              [0, 0.88, 1.1, 0.15],
              [0, 1.12, 1.12, 0],
            ],
            sand.light,
          ),
          pointedEar(0.14, 0.2, steel.mid, pink.shine).turnZ(-18).move(0.17, 0.96, 0.74).both(),
        ),
      }),
  },
  {
    key: 'qk_hippo',
    build: () =>
      beast({
        coat: '#9a86a6',
        weight: 1,
        torso: { y: 0.6, length: 1.3, width: 0.9, height: 0.8 },
        legs: { hip: 0.3, width: 0.25, apart: 0.5, front: 0.38, back: -0.4, thigh: 1.2, swing: 20 },
        head: {
          at: [0.74, 0.74],
          skull: [0.54, 0.48, 0.46],
          muzzle: [0.58, 0.42, 0.36],
          drop: [0.05, 0.1],
          muzzleColor: '#d0a4b2',
          neck: { from: [0.6, 0.4], widths: [0.5, 0.52] },
          eye: { size: 0.1, up: 0.14, ahead: 0.1, turn: 20 },
        },
        tail: [
          [0.75, -0.6, 0.1],
          [0.55, -0.72, 0.05],
        ],
        onHead: join(
          roundEar(0.15, '#d0a4b2').move(0.18, 0.92, 0.62).both(),
          ball(0.12, 0.06, 0.1, plum.mid, 'gem').move(0.13, 0.83, 1.26).both(),
          horn(
            [
              [0.2, 0.56, 1.3, 0.1],
              [0.2, 0.8, 1.36, 0.07],
            ],
            cloud.light,
          ).both(),
        ),
      }),
  },
  {
    key: 'qk_tapir',
    build: () =>
      beast({
        coat: '#7d6a68',
        weight: 0.6,
        torso: { y: 0.6, length: 1.1, width: 0.56, height: 0.56, rumpUp: 0.04 },
        legs: { hip: 0.42, width: 0.17, apart: 0.34, front: 0.32, back: -0.34 },
        head: {
          at: [0.8, 0.66],
          skull: [0.36, 0.4, 0.4],
          muzzle: [0.24, 0.26, 0.16],
          neck: { from: [0.64, 0.36], widths: [0.42, 0.32] },
          eye: { size: 0.09, up: 0.04, ahead: 0.08, turn: 15 },
        },
        tail: [
          [0.72, -0.52, 0.12],
          [0.64, -0.62, 0.05],
        ],
        onHead: join(
          tube(
            [
              [0, 0.74, 0.9, 0.23],
              [0, 0.7, 1.02, 0.2],
              [0, 0.58, 1.1, 0.16],
            ],
            '#a3908a',
            { sides: 6 },
          ),
          comb(
            [
              [0.86, 0.3, 0.06],
              [1.0, 0.5, 0.16],
              [0.98, 0.74, 0.1],
            ],
            0.09,
            ash.light,
          ),
          roundEar(0.14, '#7d6a68', cloud.light).move(0.13, 0.92, 0.6).both(),
        ),
      }),
  },
  {
    key: 'qk_hog',
    build: () =>
      beast({
        coat: '#7a5844',
        weight: 0.2,
        torso: { y: 0.54, length: 1.0, width: 0.54, height: 0.58, chest: 1.05, rump: 0.86, chestUp: 0.05 },
        legs: {
          hip: 0.34,
          width: 0.14,
          apart: 0.3,
          front: 0.3,
          back: -0.32,
          colors: ['#7a5844', '#7a5844', ash.mid],
        },
        head: {
          at: [0.58, 0.62],
          skull: [0.44, 0.46, 0.44],
          muzzle: [0.24, 0.24, 0.24],
          drop: [0.06, 0.1],
          noseColor: '#d8988a',
          neck: { from: [0.6, 0.36], widths: [0.46, 0.4] },
          eye: { size: 0.09, up: 0.08, ahead: 0.12, turn: 30 },
        },
        tail: [
          [0.68, -0.46, 0.05],
          [0.58, -0.6, 0.04],
          [0.5, -0.6, 0.08],
        ],
        tuft: ash.mid,
        onBody: comb(
          [
            [0.76, -0.36, 0.06],
            [0.82, 0, 0.2],
            [0.88, 0.34, 0.24],
            [0.78, 0.56, 0.1],
          ],
          0.1,
          ash.mid,
        ),
        onHead: join(
          horn(
            [
              [0.1, 0.46, 0.96, 0.08],
              [0.18, 0.5, 1.02, 0.07],
              [0.19, 0.64, 1.02, 0],
            ],
            cloud.light,
          ).both(),
          pointedEar(0.16, 0.2, '#7a5844', '#b08070').turnZ(-25).move(0.15, 0.74, 0.54).both(),
        ),
      }),
  },
  {
    key: 'qk_polarbear',
    build: () =>
      beast({
        coat: cloud.light,
        weight: 0.9,
        torso: { y: 0.64, length: 1.25, width: 0.74, height: 0.66, rump: 1.02, rumpUp: 0.02 },
        legs: { hip: 0.42, width: 0.25, apart: 0.42, front: 0.38, back: -0.38, foot: 'paw' },
        head: {
          at: [0.88, 0.74],
          skull: [0.52, 0.48, 0.46],
          muzzle: [0.28, 0.24, 0.18],
          muzzleColor: cloud.shine,
          noseColor: ash.dark,
          neck: { from: [0.66, 0.4], widths: [0.44, 0.42] },
          eye: { size: 0.08, up: 0.08, ahead: 0.06, turn: 60 },
        },
        tail: [
          [0.78, -0.58, 0.18],
          [0.74, -0.7, 0.08],
        ],
        onHead: roundEar(0.17, cloud.light, stone.mid).move(0.19, 1.04, 0.66).both(),
      }),
  },
  {
    key: 'qk_panda',
    build: () =>
      beast({
        coat: cloud.light,
        weight: 0.9,
        torso: { y: 0.58, length: 1.0, width: 0.76, height: 0.7 },
        legs: {
          hip: 0.36,
          width: 0.25,
          apart: 0.44,
          front: 0.3,
          back: -0.3,
          foot: 'paw',
          colors: [ash.mid, ash.mid, ash.mid],
        },
        head: {
          at: [0.88, 0.56],
          skull: [0.66, 0.58, 0.52],
          muzzle: [0.26, 0.22, 0.1],
          noseColor: ash.mid,
          neck: { from: [0.62, 0.3], widths: [0.44, 0.48] },
          eye: { size: 0.1, up: 0.08, ahead: 0.06, turn: 60, patch: ash.mid },
        },
        tail: [
          [0.7, -0.46, 0.18],
          [0.68, -0.58, 0.1],
        ],
        onHead: roundEar(0.22, ash.mid).move(0.24, 1.08, 0.5).both(),
        paint: ([, y, z], _, { joint }) => (joint === 'body' && z > 0.1 && z < 0.35 && y > 0 ? ash.mid : undefined),
      }),
  },
];
