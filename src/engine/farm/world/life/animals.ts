// Every animal by its kind, and the legs that move with it: whoever moves an animal only has to move it.
import type { AnimationAction, AnimationMixer, Group } from 'three';
import { frameClock } from '../../core/clock';
import { distance } from '../../core/math';
import { farmScene } from '../../core/stage';
import { critterModels, farmAnimalModels, fishKinds } from '../models/animalKinds';
import { hasArtModel, makeArtModel } from '../models/artModels';
import { type Box, boxAnimals } from './boxAnimals';
import { type Leg, makeBoxFigure, type Wing } from './boxFigures';
import { letGraze } from './grazing';
import { poseInTurns, poseStep } from './poses';

interface Limbs {
  readonly legs: readonly Leg[];
  readonly wings: readonly Wing[];
  /** It pecks where it stands. */
  readonly peck: boolean;
}

/** An animal whose legs follow it. Its group's user data has `fly` while it is in the air, and `carried` while it sits in a boat. */
export interface WalkingModel extends Limbs {
  readonly o: Group;
  readonly mixer: AnimationMixer | null;
  readonly act: AnimationAction | null;
  /** How it stands. */
  readonly rest: AnimationAction | null;
  /** How far the legs are in their swing, in radians. */
  walk: number;
  /** From 0, it stands, to 1, it walks. */
  weight: number;
  speed: number;
  x: number;
  z: number;
}

/** A longer way in one frame is no step: the animal was put there. */
const farthestStep = 2;
const shortestStep = 0.0005;
const swingOfWay = 9;
const legSwing = 0.6;
const wingSwing = 0.9;
const standing = 0.15;
const slowest = 0.35;
const fastest = 4.5;
const fishHeight = 0.55;

/** They nibble at the grass wherever they stand. */
const grazers: ReadonlySet<string> = new Set(
  'sheep goat horse wildhorse donkey zebra ox buffalo bighorn reindeer deer tapir'.split(' '),
);

const peckers: ReadonlySet<string> = new Set(['hen', 'duck']);

export const walkingModels: WalkingModel[] = [];

/** An animal of that kind, added to the scene at its origin. */
export function makeAnimal(kind: string): Group {
  const animal = makeModel(kind) ?? makeBoxes(kind);
  farmScene.add(animal);
  return animal;
}

/** From nose to tail, as the animal was made. */
export function animalLength(kind: string): number {
  const model = critterModels[kind] ?? farmAnimalModels[kind];
  if (model && hasArtModel(model.model)) return model.size;
  const ends = boxesOf(kind).flatMap(({ z, d }) => [z - d / 2, z + d / 2]);
  return Math.max(...ends) - Math.min(...ends);
}

function makeModel(kind: string): Group | null {
  const animal = makeCritter(kind) ?? makeFarmAnimal(kind);
  if (!animal) return null;
  if (grazers.has(kind)) letGraze(animal);
  return rigLegs(animal, { peck: peckers.has(kind) });
}

function makeCritter(kind: string): Group | null {
  const { model = '', size = 1, tint } = critterModels[kind] ?? {};
  const critter = makeArtModel(model, size, { flip: false, tint });
  const [body] = critter?.children ?? [];
  if (body && fishKinds.has(kind)) body.position.y += fishHeight;
  return critter;
}

function makeFarmAnimal(kind: string): Group | null {
  const { model = '', size = 1, tint } = farmAnimalModels[kind] ?? {};
  return makeArtModel(model, size, { tint });
}

function makeBoxes(kind: string): Group {
  const { group, ...limbs } = makeBoxFigure(boxesOf(kind));
  return rigLegs(group, limbs);
}

/** Whoever has no boxes of his own is a sheep. */
function boxesOf(kind: string): readonly Box[] {
  return boxAnimals[kind] ?? boxAnimals.sheep ?? [];
}

/** From now on the animal's legs, wings and clips follow the way that it is moved. */
export function rigLegs(o: Group, { legs = [], wings = [], peck = false }: Partial<Limbs> = {}): Group {
  const { mixer = null, act = null, rest = null } = o.userData;
  const clips = { mixer, act, rest: peck ? null : rest };
  clips.rest?.play();
  const [x, z] = [Number.NaN, Number.NaN];
  walkingModels.push({ o, legs, wings, peck, ...clips, walk: 0, weight: 0, speed: 0, x, z });
  poseInTurns(o);
  return o;
}

export function tickLegs(dt: number): void {
  for (let i = walkingModels.length - 1; i >= 0; i--) {
    const model = walkingModels[i];
    if (!model) continue;
    if (!model.o.parent) {
      walkingModels.splice(i, 1);
      continue;
    }
    // Nobody sees how it gets to where it is seen next.
    if (!model.o.visible) model.x = Number.NaN;
    const step = poseStep(model.o, dt);
    if (!step) continue;
    followWay(model, step);
    for (const { joint, phase } of model.legs) {
      joint.rotation.x = Math.sin(model.walk + phase) * legSwing * model.weight;
    }
    const beat = model.o.userData.fly ? Math.sin(28 * frameClock.time) * wingSwing : 0;
    for (const { joint, side } of model.wings) joint.rotation.z = beat * side;
    if (model.mixer) playClips(model, model.mixer, step);
  }
}

/** Finds out how far it has come since the last frame. */
function followWay(model: WalkingModel, dt: number): void {
  const { position, scale } = model.o;
  const way = distance(position, model);
  model.x = position.x;
  model.z = position.z;
  const isStep = way < farthestStep && !model.o.userData.carried;
  if (isStep) model.walk += (way / (scale.x || 1)) * swingOfWay;
  const walks = isStep && way > shortestStep ? 1 : 0;
  model.weight += (walks - model.weight) * Math.min(1, 10 * dt);
  const speed = isStep ? way / Math.max(dt, 0.001) : 0;
  model.speed += (speed - model.speed) * Math.min(1, 6 * dt);
}

/** The walk goes as fast as the animal; where it stands, the clip of standing shows. */
function playClips({ act, rest, weight, speed, peck }: WalkingModel, mixer: AnimationMixer, dt: number): void {
  const pace = weight > standing ? Math.min(fastest, slowest + 0.55 * speed) : peck ? slowest : 0;
  if (act) act.timeScale = pace;
  if (act && rest) {
    act.weight = weight;
    rest.weight = 1 - weight;
  } else if (pace === 0) return;
  mixer.update(dt);
}
