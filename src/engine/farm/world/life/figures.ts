// The bodies that people have: the rigged farmer, a villager's model, or plain blocks when neither is there.
import { type AnimationAction, AnimationMixer, Group, Mesh, type Object3D, type Vector3 } from 'three';
import { clone as cloneSkinned } from 'three/examples/jsm/utils/SkeletonUtils.js';
import { lengthOf } from '../../core/math';
import { hasArtModel, makeArtModel } from '../models/artModels';
import { addBox } from '../models/boxes';
import { makeHat } from '../models/strawHat';
import { type CharacterFiles, characterFiles, grownUp, type SkinKey } from './characterFiles';

export interface Figure {
  figure: Object3D;
  /** Blocks have none: they hop. */
  mixer: AnimationMixer | null;
  run: AnimationAction | null;
  idle: AnimationAction | null;
  /** Children are smaller: 1 is a grown-up. */
  size: number;
  gait: Gait;
}

/** Steps go as fast as the ground passes below, so that no foot slides. */
interface Gait {
  /** The speed at which the steps fit as they were drawn. */
  readonly stride: number;
  speed: number;
  x: number;
  z: number;
}

const childSize = 1.15 / grownUp;
const strideOfRig = 3.6;
const strideOfVillager = 1.3;

const fastestSteps = 2.6;
/** Who is farther away than this was put there. */
const farthestStep = 2;

const villagers = ['bi_farmer', 'bi_rancher', 'bi_milkmaid', 'bi_shepherd', 'bi_beekeeper'];
let villagerTurn = 0;

/** The generic clothes are worn by villagers, each another than the last; the others by the rigged farmer. */
export function makeFigure(skin: SkinKey, hat: string | null): Figure {
  const isVillager = skin === 'a' || skin === 'b' || skin === 'c';
  const villager = isVillager ? nextVillager() : undefined;
  return (villager ? makeVillager(villager) : null) ?? makeFarmer(skin, hat);
}

/** A villager by the name of the model, or null when the build lacks it. */
export function makeVillager(name: string): Figure | null {
  const size = name === 'bi_farm-kid' ? childSize : 1;
  const figure = makeArtModel(name, grownUp * size, { byH: true });
  if (!figure) return null;
  const { mixer = null, act: run = null, rest: idle = null } = figure.userData;
  return standing({ figure, mixer, run, idle, size, gait: gaitOf(strideOfVillager * size) });
}

function nextVillager(): string | undefined {
  const loaded = villagers.filter(hasArtModel);
  return loaded[villagerTurn++ % loaded.length];
}

function makeFarmer(skin: SkinKey, hat: string | null): Figure {
  return characterFiles ? makeRigged(characterFiles, skin, hat) : makeBlocks(skin, hat);
}

function makeRigged({ rig, idle, run, clothesFor }: CharacterFiles, skin: SkinKey, hat: string | null): Figure {
  const body = cloneSkinned(rig);
  const material = clothesFor(skin);
  body.traverse(part => {
    if (!(part instanceof Mesh)) return;
    part.castShadow = true;
    part.material = material;
  });
  const figure = new Group().add(body);

  const mixer = new AnimationMixer(body);
  const actions = { run: mixer.clipAction(run), idle: mixer.clipAction(idle) };
  const dressed = standing({ figure, mixer, ...actions, size: 1, gait: gaitOf(strideOfRig) });
  if (hat) putOnHead(dressed, pushedBack(makeHat(hat)));
  return dressed;
}

function makeBlocks(skin: SkinKey, hat: string | null): Figure {
  const figure = new Group();
  addBox(0.5, 0.6, 0.3, skin === 'farmer' ? '#3a7ad8' : '#d8703a', 0, 0.75, 0, figure);
  addBox(0.4, 0.4, 0.4, '#f2c9a0', 0, 1.25, 0, figure);
  for (const x of [-0.13, 0.13]) addBox(0.18, 0.45, 0.2, '#3a3a5a', x, 0.22, 0, figure);
  if (hat) {
    const worn = makeHat(hat);
    worn.position.y = 1.44;
    figure.add(worn);
  }
  return { figure, mixer: null, run: null, idle: null, size: 1, gait: gaitOf(1) };
}

/** Starts both clips; only that of standing shows. */
function standing(figure: Figure): Figure {
  const { run, idle } = figure;
  run?.play();
  idle?.play();
  showMoving(figure, false);
  return figure;
}

/** Whoever has this figure walks or stands from now on. */
export function setMoving(character: Figure & { moving: boolean }, on: boolean): void {
  if (character.moving === on) return;
  character.moving = on;
  showMoving(character, on);
}

/** How the figure looks, whether or not it gets on: who sails stands. */
export function showMoving({ run, idle }: Pick<Figure, 'run' | 'idle'>, isMoving: boolean): void {
  if (!run) return;
  if (!idle) {
    run.paused = !isMoving;
    return;
  }
  run.setEffectiveWeight(isMoving ? 1 : 0);
  idle.setEffectiveWeight(isMoving ? 0 : 1);
}

/** Fits the steps to the way that the character has gone since the last frame. */
export function keepStep({ run, gait }: Figure, { x, z }: Readonly<Vector3>, dt: number): void {
  const way = lengthOf(x - gait.x, z - gait.z);
  gait.x = x;
  gait.z = z;
  if (!run || dt <= 0 || way > farthestStep) return;
  gait.speed += (way / dt - gait.speed) * Math.min(1, 10 * dt);
  run.timeScale = Math.min(fastestSteps, Math.max(1, gait.speed / gait.stride));
}

function gaitOf(stride: number): Gait {
  return { stride, speed: 0, x: 0, z: 0 };
}

/** So that the face shows from above. */
function pushedBack(hat: Group): Group {
  hat.position.set(0, 1.42, 0);
  hat.rotation.x = -0.16;
  return hat;
}

/** It stands where the head is when the farmer does; from there on it goes with the head. */
export function putOnHead({ figure, mixer }: Pick<Figure, 'figure' | 'mixer'>, worn: Object3D): void {
  figure.add(worn);
  mixer?.update(0);
  figure.updateWorldMatrix(false, true);
  figure.getObjectByName('head')?.attach(worn);
}
