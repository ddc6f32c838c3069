// How the pets look, and what they do where they stand: they wag, sit down, look about and get up again.
import {
  AnimationClip,
  type AnimationMixer,
  Euler,
  type Group,
  MathUtils,
  Quaternion,
  QuaternionKeyframeTrack,
  VectorKeyframeTrack,
} from 'three';
import { farmScene } from '../core/stage';
import { rigLegs } from '../world/life/animals';
import { type Box, readBoxes } from '../world/life/boxAnimals';
import { makeBoxFigure } from '../world/life/boxFigures';
import { letGraze } from '../world/life/grazing';
import { makeArtModel } from '../world/models/artModels';

interface Look {
  readonly model: string;
  /** The longer side over the ground. */
  readonly size: number;
  /** What stands in for a model that the build lacks. */
  readonly boxes: readonly Box[];
}

const dog: Look = {
  model: 'qk_dog',
  size: 1,
  boxes: readBoxes(`
    0.36 0.34 0.76  #a8743a  0     0.46  0
    0.32 0.3  0.3   #b8844a  0     0.72  0.44
    0.16 0.13 0.16  #e8d0a8  0     0.65  0.64
    0.07 0.05 0.03  #222222  0     0.7   0.73
    0.07 0.2  0.1   #6a4422  ±0.17 0.76  0.42
    0.05 0.06 0.02  #222222  ±0.08 0.77  0.6
    0.08 0.3  0.08  #a8743a  0     0.68  -0.42  -0.5
    0.1  0.3  0.1   #8a5c2a  ±0.12 0.15  ±0.26`),
};

const looks: Readonly<Record<string, Look | undefined>> = {
  cao: dog,
  gato: {
    model: 'qk_cat',
    size: 0.85,
    boxes: readBoxes(`
      0.26 0.26 0.6   #e8933a  0     0.36  0
      0.28 0.26 0.24  #f0a04a  0     0.58  0.34
      0.07 0.12 0.05  #e8933a  ±0.09 0.75  0.34
      0.05 0.06 0.02  #3a9a4a  ±0.07 0.6   0.47
      0.05 0.04 0.02  #f8a0a8  0     0.54  0.47
      0.07 0.4  0.07  #e8933a  0     0.62  -0.32  -0.2
      0.08 0.24 0.08  #f8e0c0  ±0.08 0.12  ±0.2`),
  },
  cavalo: {
    model: 'bi_horse',
    size: 1.7,
    boxes: readBoxes(`
      0.5  0.52 1.2   #8a5a38  0     0.98  0
      0.24 0.62 0.3   #8a5a38  0     1.4   0.58   0.4
      0.26 0.26 0.5   #9a6a44  0     1.7   0.82
      0.08 0.66 0.14  #3a2418  0     1.5   0.42   0.4
      0.05 0.06 0.02  #222222  ±0.12 1.76  1.08
      0.12 0.6  0.12  #3a2418  0     0.9   -0.66  0.2
      0.54 0.1  0.44  #c8433a  0     1.26  -0.04
      0.14 0.75 0.14  #6a4428  ±0.17 0.375 ±0.46`),
  },
};

/** Twelve poses a second are enough for a tail. */
const keysASecond = 12;
/** They stand for so long, sit until then, and get up for the last second. */
const times = { sits: 1.6, rises: 22, end: 23 };
const sitting = 0.62;
const degree = Math.PI / 180;
const restClips = new Map<string, AnimationClip>();

/** A pet of that kind, added to the scene at its origin. */
export function makePetModel(type: string): Group {
  const pet = makeModel(type);
  farmScene.add(pet);
  return pet;
}

function makeModel(type: string): Group {
  const { model, size, boxes } = looks[type] ?? dog;
  const pet = makeArtModel(model, size, { flip: false });
  if (!pet) {
    const { group, ...limbs } = makeBoxFigure(boxes);
    return rigLegs(group, limbs);
  }
  if (type === 'cavalo') letGraze(pet);
  else letSit(pet, type);
  return rigLegs(pet);
}

/** It moves on: where it stands next it stands for a moment before it sits down. */
export function standUp({ userData }: Group): void {
  if (userData.rest) userData.rest.time = 0;
}

function letSit(pet: Group, type: string): void {
  const mixer: AnimationMixer | undefined = pet.userData.mixer;
  const clip = restClips.get(type) ?? makeRest(pet, type === 'cao');
  if (!mixer || !clip) return;
  restClips.set(type, clip);
  pet.userData.rest = mixer.clipAction(clip);
}

/** Where its joints are says how far the rump goes down. A dog wags; a cat sways its tail and looks about. */
function makeRest(pet: Group, isDog: boolean): AnimationClip | undefined {
  const body = pet.getObjectByName('body');
  const fore = pet.getObjectByName('leftForeleg');
  if (!body || !fore) return undefined;
  const drop = fore.position.z * Math.sin(sitting);
  const { x, y, z } = body.position;
  const keys = Array.from({ length: times.end * keysASecond + 1 }, (_, key) => key / keysASecond);
  const turn = (joint: string, angles: (t: number, down: number) => [x: number, y: number, z: number]) =>
    new QuaternionKeyframeTrack(
      `${joint}.quaternion`,
      keys,
      keys.flatMap(t => new Quaternion().setFromEuler(new Euler(...angles(t, sitsAt(t)))).toArray()),
    );
  const wag = (t: number): number => (isDog ? 38 * Math.sin(t * 19) : 26 * Math.sin(t * 2.1)) * degree;
  const look = (t: number): number => (isDog ? 9 * Math.sin(t * 0.9) : 24 * Math.sin(t * 0.7) ** 3) * degree;
  return new AnimationClip('rest', undefined, [
    new VectorKeyframeTrack(
      'body.position',
      keys,
      keys.flatMap(t => [x, y - drop * sitsAt(t), z]),
    ),
    turn('body', (_, down) => [-sitting * down, 0, 0]),
    // The nose stays level, or a little up: the farmer is taller.
    turn('head', (t, down) => [sitting * down - 12 * degree, look(t), (isDog ? 7 : 3) * Math.sin(t * 0.6) * degree]),
    turn('tail', (t, down) => [0.5 * down, wag(t), 0]),
    ...['leftForeleg', 'rightForeleg'].map(leg => turn(leg, (_, down) => [sitting * down, 0, 0])),
    ...['leftHindleg', 'rightHindleg'].map((leg, i) =>
      turn(leg, (_, down) => [-0.75 * down, 0, (i === 0 ? 0.3 : -0.3) * down]),
    ),
  ]);
}

/** From 0, it stands, to 1, it sits. */
function sitsAt(t: number): number {
  return MathUtils.smoothstep(t < times.rises ? (t - times.sits) * 3 : (times.end - t) * 2, 0, 1);
}
