// The farmer's own pets: one goes with him, the others are about the farmhouse, and horses stay where they were left.
import type { Group } from 'three';
import { frameClock } from '../core/clock';
import { isInView } from '../core/culling';
import { farmhousePos } from '../core/ground/places';
import { bankNear } from '../core/ground/riverBanks';
import { distance, type Point, pointToward, yawTo } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { popText } from '../front/pops';
import { isSailing, riddenHorse } from '../vehicles/driven';
import { isInRiver, riverDepth } from '../world/terrain/rivers';
import { seaBridgeHeight } from '../world/terrain/seaBridges';
import { letTapHorse, stepOffHorses } from './horse';
import { companionOf, horseKind, petKinds } from './petKinds';
import { petObjects } from './petList';
import { makePetModel, standUp } from './petModels';
import { turnPet, walkPet } from './petSteps';

interface PetLife extends Point {
  readonly o: Group;
  /** Seconds until it chooses another place; the companion's are those of an errand. */
  wait: number;
  /** Seconds for which it still jumps for joy. */
  joy: number;
}

const behind = 1.4;
const nearEnough = 0.3;
const speeds = { run: 7, walk: 4.2, alone: 0.3 };
const runDistance = 4;
/** A companion that is so far behind takes a short cut, which nobody sees. */
const lost = { from: 22, to: 13 };
const hopHeight = 0.06;
const joySeconds = 2.6;
const joyHeight = 0.42;
const hearts = ['❤️', '💛', '💗'];

/** By the pet's place in the farm's list. */
const lives: PetLife[] = [];

/** Brings all pets when the farm opens. */
export function spawnPets(): void {
  farmState.activePet = companionOf(farmState.pets, farmState.activePet);
  farmState.pets.forEach((type, pet) => {
    if (!petKinds[type]) return;
    const o = makePetModel(type);
    const left = type === horseKind ? farmState.horsePos[pet] : undefined;
    const { x, z } = left ?? homeOf(pet);
    o.position.set(x, 0, z);
    o.rotation.y = left?.ry ?? 0;
    petObjects[pet] = o;
    settle(pet);
  });
  stepOffHorses();
}

/** It has just been tamed, and is glad of it. */
export function welcomePet(pet: number): void {
  settle(pet);
  const life = lives[pet];
  if (life) life.joy = joySeconds;
}

/** Somewhere else than to the farmer, for so many seconds. */
export function sendPet(pet: number, { x, z }: Readonly<Point>, seconds: number): void {
  const life = lives[pet];
  if (!life) return;
  life.x = x;
  life.z = z;
  life.wait = seconds;
}

function settle(pet: number): void {
  const o = petObjects[pet];
  if (!o) return;
  lives[pet] = { o, x: o.position.x, z: o.position.z, wait: 0, joy: 0 };
  // The others are always about the farmer's feet: a tap there means something else.
  if (farmState.pets[pet] === horseKind) letTapHorse(pet);
}

function homeOf(pet: number): Point {
  return { x: farmhousePos.x - 1.5 + (pet % 3) * 1.2, z: farmhousePos.z + 2.6 };
}

export function tickTamedPets(dt: number): void {
  for (let pet = 0; pet < lives.length; pet++) {
    const life = lives[pet];
    if (!life) continue;
    const { o } = life;
    const { x, z } = o.position;
    o.visible = isInView(x, 0.5, z, 2);
    if (pet === riddenHorse) life.joy = 0;
    else if (life.joy > 0) rejoice(pet, life, dt);
    else if (farmState.pets[pet] === horseKind) o.position.y = seaBridgeHeight(x, z);
    else live(pet, life, dt);
  }
}

function live(pet: number, life: PetLife, dt: number): void {
  const { o } = life;
  const isCompanion = pet === farmState.activePet;
  // Aboard it sits where the boat has room for it.
  o.userData.carried = isCompanion && isSailing();
  if (o.userData.carried) return;
  life.wait -= dt;
  if (isCompanion) followFarmer(life);
  else if (life.wait < 0) strollHome(pet, life);
  if (!isCompanion && !o.visible) return;
  const pace = distance(o.position, life) > runDistance ? speeds.run : speeds.walk;
  const walks = walkPet(o, life.x, life.z, isCompanion ? pace : pace * speeds.alone, nearEnough, dt);
  if (isCompanion && !walks && !farmPlayer.moving) turnPet(o, yawTo(o.position, farmPlayer.o.position), dt);
  const { x, z } = o.position;
  o.position.y =
    seaBridgeHeight(x, z) - riverDepth(x, z) + (walks ? hopHeight * Math.abs(Math.sin(12 * frameClock.time)) : 0);
}

function followFarmer(life: PetLife): void {
  if (life.wait > 0) return;
  const { o } = life;
  const { position, rotation } = farmPlayer.o;
  // While he stands it may sit beside him, wherever he turns.
  const isDry = !isInRiver(position.x, position.z);
  const swims = isInRiver(o.position.x, o.position.z);
  if (!farmPlayer.moving && distance(o.position, position) < behind + nearEnough && !(isDry && swims)) {
    life.x = o.position.x;
    life.z = o.position.z;
    return;
  }
  life.x = position.x - behind * Math.sin(rotation.y);
  life.z = position.z - behind * Math.cos(rotation.y);
  // On a bridge it stays on the planks.
  const bank = isDry && isInRiver(life.x, life.z) ? bankNear(life.x, life.z) : null;
  if (bank) {
    life.x = bank.x;
    life.z = bank.z;
  }
  if (distance(o.position, position) > lost.from) Object.assign(o.position, pointToward(position, o.position, lost.to));
}

function strollHome(pet: number, life: PetLife): void {
  const { x, z } = homeOf(pet);
  life.x = x + (Math.random() - 0.5) * 5;
  life.z = z + (Math.random() - 0.5) * 3;
  life.wait = 3 + 4 * Math.random();
  const { o } = life;
  // The long way home is gone where nobody looks.
  if (!o.visible && distance(o.position, life) > runDistance) {
    o.position.x = life.x;
    o.position.z = life.z;
  }
}

/** It jumps and spins, and hearts rise from it. */
function rejoice(pet: number, life: PetLife, dt: number): void {
  const { o } = life;
  const before = Math.ceil(life.joy / 0.5);
  life.joy -= dt;
  const { x, z } = o.position;
  const isHorse = farmState.pets[pet] === horseKind;
  if (Math.ceil(life.joy / 0.5) !== before) {
    popText(x + (Math.random() - 0.5) * 0.6, isHorse ? 1.9 : 1, z, hearts[before % hearts.length] ?? '');
  }
  standUp(o);
  turnPet(o, yawTo(o.position, farmPlayer.o.position), dt);
  const height = isHorse ? joyHeight / 2 : joyHeight;
  o.position.y = life.joy > 0 ? height * Math.abs(Math.sin(Math.PI * life.joy * 2)) : 0;
}
