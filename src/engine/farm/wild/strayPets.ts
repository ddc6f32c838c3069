// Shy animals that wait in new land, until somebody comes slowly and has what they like.
import { callToWork } from '../core/crew/commands';
import type { FarmHelper } from '../core/crew/helpers';
import { isInView } from '../core/culling';
import { flyMesh, particleBurst } from '../core/effects';
import { isBlocked } from '../core/ground/groundTests';
import { setWalkTarget } from '../core/input';
import { distance, lengthOf, type Point, pointToward, yawTo } from '../core/math';
import { freePointAround } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import type { Carrier } from '../core/production/carrier';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { setHtmlIfChanged } from '../front/hud';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { showToast, withdrawToast } from '../front/messages';
import { makeFoodModel, restack } from '../world/models/goodsModels';
import type { Zone } from '../world/terrain/zone';
import { foodIcons, horseKind, likedFood, type PetKind, petKinds, strayKindOf } from './petKinds';
import { petObjects, type StrayPet, strayPets } from './petList';
import { makePetModel } from './petModels';
import { turnPet, walkPet } from './petSteps';
import { welcomePet } from './tamedPets';

/** Who moves nearer than that frightens it; who stands nearer than `tame` with its food has won it. */
const reach = { fright: 3.2, tame: 1.9, notice: 6.5, look: 7 };
const flight = { way: 3, seconds: 2, speed: 4.5 };
const speeds = { stroll: 1, toFood: 1.9 };
/** So far from its home it never runs. */
const farthest = 5;
/** It comes so near to who waits for it with its food. */
const sniffDistance = 1.2;
/** Whoever has none is only looked at. */
const lookDistance = 1.7;
const hintPause = 4;
const labelHeight = { usual: 1.4, horse: 2.2 };

/** `announce`: the zone was bought just now. */
export function spawnStrayPet(zone: Zone, announce: boolean): void {
  const { key } = zone;
  const type = strayKindOf(zone);
  if (!type || farmState.petsFound.includes(key) || strayPets.some(stray => stray.key === key)) return;
  const home = { x: zone.x - 1.5, z: zone.z + (zone.river ? -2.2 : 0.4) };
  const stray: StrayPet = {
    type,
    o: makePetModel(type),
    label: addLabel('bub stray'),
    key,
    home,
    tx: home.x,
    tz: home.z,
    wait: 0,
    flees: false,
    untilHint: 0,
    isNews: announce,
  };
  stray.o.position.set(home.x, 0, home.z);
  strayPets.push(stray);
  const kind = petKinds[type];
  if (kind) setHtmlIfChanged(stray.label, `${kind.icon}<small>${foodIcons(kind, ' ')}</small>`);
  const onTap = (runs: boolean): void => approach(stray, runs);
  const onSend = (helper: FarmHelper): void => sendToTame(helper, stray);
  setTapTarget(stray.o, { kind: 'thing', place: stray.o.position, onTap, onSend }, stray.label);
}

/** The farmer comes so near that it doesn't run, and reads at once what it wants. */
function approach(stray: StrayPet, runs: boolean): void {
  const { position } = farmPlayer.o;
  if (likedFood(farmPlayer.bag, stray.type) < 0) sayWish(stray);
  if (distance(position, stray.o.position) <= reach.fright) return;
  setWalkTarget(pointToward(stray.o.position, position, reach.fright + 0.1), runs);
}

export function sendToTame(helper: FarmHelper, stray: StrayPet): void {
  callToWork(helper);
  helper.task = { type: 'tame', pet: stray, t: 0, tries: 0, manual: true };
  showToast(`👷 Vai tentar domar: ${petKinds[stray.type]?.icon} é mais difícil que se você for`);
}

export function tickStrayPets(dt: number): void {
  for (let i = strayPets.length - 1; i >= 0; i--) {
    const stray = strayPets[i];
    if (!stray) continue;
    const { x, z } = stray.o.position;
    stray.o.visible = isInView(x, 0.5, z, 1.5);
    // Nobody sees what the others do.
    if (stray.o.visible) live(stray, dt);
    else hideLabel(stray.label);
  }
}

function live(stray: StrayPet, dt: number): void {
  const { o, type, label } = stray;
  const { position } = farmPlayer.o;
  const away = distance(o.position, position);
  if (farmPlayer.moving && away < reach.fright) fleeFrom(stray, position);
  else chooseWay(stray, away, dt);
  const walks = walkPet(o, stray.tx, stray.tz, speedOf(stray), 0.1, dt);
  if (!walks && away < reach.look) turnPet(o, yawTo(o.position, position), dt);
  const isMet = away < reach.tame && !farmPlayer.moving && !session.visitId;
  if (isMet && meet(stray, dt)) return;
  pinLabel(o.position.x, type === horseKind ? labelHeight.horse : labelHeight.usual, o.position.z, label);
}

/** Away from him, but not out of its own land. */
function fleeFrom(stray: StrayPet, { x, z }: Readonly<Point>): void {
  const { position } = stray.o;
  const away = lengthOf(position.x - x, position.z - z) || 1;
  stray.tx = position.x + ((position.x - x) / away) * flight.way;
  stray.tz = position.z + ((position.z - z) / away) * flight.way;
  if (lengthOf(stray.tx - stray.home.x, stray.tz - stray.home.z) > farthest) {
    stray.tx = stray.home.x;
    stray.tz = stray.home.z;
  }
  stray.wait = flight.seconds;
  stray.flees = true;
}

function speedOf({ flees, type }: StrayPet): number {
  if (flees) return flight.speed;
  return likedFood(farmPlayer.bag, type) < 0 ? speeds.stroll : speeds.toFood;
}

function chooseWay(stray: StrayPet, away: number, dt: number): void {
  stray.wait -= dt;
  if (stray.wait < 0) stray.flees = false;
  if (stray.flees) return;
  if (away < reach.notice && !farmPlayer.moving && !session.visitId) {
    const { position } = farmPlayer.o;
    const part = Math.min(1, (smellsFood(stray) ? sniffDistance : lookDistance) / (away || 1));
    stray.tx = position.x + (stray.o.position.x - position.x) * part;
    stray.tz = position.z + (stray.o.position.z - position.z) * part;
  } else if (stray.wait < 0) stroll(stray);
}

/** He has something that it likes: that is more than a shy animal can resist. */
function smellsFood({ type }: StrayPet): boolean {
  return likedFood(farmPlayer.bag, type) >= 0;
}

function stroll(stray: StrayPet): void {
  const x = stray.home.x + (Math.random() - 0.5) * 4;
  const z = stray.home.z + (Math.random() - 0.5) * 3;
  // Somebody may have built on its place.
  const place = isBlocked(x, z) ? freePointAround({ x, z }, isFree) : null;
  stray.tx = place?.x ?? x;
  stray.tz = place?.z ?? z;
  stray.wait = 2 + 3 * Math.random();
}

function isFree(x: number, z: number): boolean {
  return !isBlocked(x, z);
}

/** He stands beside it: true when it is his from now on. */
function meet(stray: StrayPet, dt: number): boolean {
  stray.isNews = false;
  if (feed(farmPlayer, stray)) {
    tamePet(stray, 'Você domou');
    return true;
  }
  stray.untilHint -= dt;
  if (stray.untilHint <= 0) sayWish(stray);
  return false;
}

function sayWish(stray: StrayPet): void {
  stray.untilHint = hintPause;
  const kind = petKinds[stray.type];
  if (kind) showToast(wishOf(kind));
}

function wishOf(kind: PetKind): string {
  return `${kind.icon} Ele quer ${foodIcons(kind, ' ou ')} — traga na mochila e pare perto`;
}

/** Gives it something that it likes out of the bag; false when there is nothing. */
export function feed(carrier: Carrier, { type, o }: StrayPet): boolean {
  const at = likedFood(carrier.bag, type);
  const [food] = at < 0 ? [] : carrier.bag.splice(at, 1);
  if (!food) return false;
  restack(carrier);
  const meal = makeFoodModel(food.g, 0.4);
  const hands = carrier.o.position.clone().setY(1);
  if (meal) flyMesh(meal, hands, o.position.clone().setY(0.4), 0.45);
  return true;
}

/** It is the farm's own from now on. `words`: who has tamed it. */
export function tamePet(stray: StrayPet, words: 'Você domou' | 'O ajudante domou'): void {
  const at = strayPets.indexOf(stray);
  const kind = petKinds[stray.type];
  if (at < 0 || !kind) return;
  strayPets.splice(at, 1);
  const { type, key, o, label } = stray;
  label.remove();
  dropTapTarget(o);
  const pet = farmState.pets.push(type) - 1;
  farmState.petsFound.push(key);
  const { x, z } = o.position;
  if (type === horseKind) farmState.horsePos[pet] = { x, z, ry: o.rotation.y };
  else if (farmState.activePet < 0) farmState.activePet = pet;
  petObjects[pet] = o;
  welcomePet(pet);
  withdrawToast(wishOf(kind));
  playSound('magic');
  particleBurst(x, z, '#ffd0f0', 20);
  const name = kind.name.toLowerCase();
  const news = words === 'Você domou' ? `Você domou um ${name}!` : `O ajudante domou um ${name}!`;
  showToast(`${kind.icon} ${news} Ele ${kind.perk}`, 'gain');
  saveFarm();
}
