// Animals that come for what is ripe, one at a time: they steal and go, unless somebody, a trap or a scarecrow is in the way.
import type { Group, Object3D } from 'three';
import { type BuiltThing, builtThings } from '../core/building/builtThings';
import { buildingCatalog } from '../core/catalog/buildings';
import { helpers } from '../core/crew/helpers';
import { isInView } from '../core/culling';
import { dismiss } from '../core/dismiss';
import { setWalkTarget } from '../core/input';
import { distance, type Point } from '../core/math';
import { isOpen } from '../core/openings';
import { farmPlayer } from '../core/player';
import { isProducerReady } from '../core/production/producerRules';
import { accessOf, isDamaged, type Producer, producers } from '../core/production/producers';
import { reportAchievement } from '../core/report';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { earnCoins, showCoins } from '../front/gains';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { showIcon } from '../front/worldPictures';
import { animalLength, makeAnimal } from '../world/life/animals';
import { dayState } from '../world/sky/day';
import { riverDepth } from '../world/terrain/rivers';
import { keepAshore } from '../world/terrain/worldTick';
import { petObjects } from './petList';
import { makeCage } from './raiderCage';
import { isThief, type RaiderKey, type RaiderKind, raiderAt, raiderKinds, wants } from './raiderKinds';
import { raiderSteal } from './raiderTheft';
import { walkOn } from './roaming';
import { isTrapReady, springTrap } from './traps';

/**
 * A visit goes from 'in' to 'steal' or 'graze', then 'out', and ends with remove. Only thieves can
 * be 'caught', and from there they are removed without going 'out'.
 */
type State = 'in' | 'steal' | 'graze' | 'out' | 'caught';

interface Raider {
  readonly kind: RaiderKind;
  readonly o: Group;
  /** What it comes for; nothing for who only grazes. */
  readonly target: Producer | null;
  /**
   * Changed through enter, which also starts t anew.
   */
  st: State;
  /** Seconds in that state. */
  t: number;
  /** Where it steals or grazes, and where it leaves. */
  readonly goal: Readonly<Point>;
  /**
   * For a thief this is the point where it started.
   */
  readonly exit: Readonly<Point>;
  /**
   * Both are set by catchIn, and remove needs them to bring the trap back and take the cage away.
   */
  trap?: Object3D;
  cage?: Group;
}

/**
 * The target is measured from the farmer, the start from the target or, for a grazer, from the
 * farmer, the fright from whoever is near, and the landing from the goal.
 */
const reach = { target: 22, start: 16, fright: 2.4, land: 2 };
/** Nobody walks longer than `walk`: water or the coast is in his way. */
const seconds = { graze: 3.5, steal: 1.2, caught: 2, walk: 20 };
const flightHeight = 2.6;
/** Traps and scarecrows are looked up again after so many seconds. */
const lookPause = 0.3;

/**
 * Nothing here checks that the list is empty before the next one comes. The times see to it: a
 * visit lasts at most about 20 + 3.5 + 20 = 43.5 seconds, and the timer waits at least 60.
 */
export const cropRaiders: Raider[] = [];

/**
 * The first comes after 45 to 85 seconds, later ones after 60 to 130. It runs down only while
 * raiders may come.
 */
let raiderTimer = 45 + 40 * Math.random();
let guards: readonly BuiltThing[] = [];
let untilLook = 0;

export function tickRaiders(dt: number): void {
  waitForNext(dt);
  if (cropRaiders.length === 0) return;
  lookForGuards(dt);
  // Backwards, because remove takes the raider out of the list during the loop, and only those
  // already ticked move up.
  for (let i = cropRaiders.length - 1; i >= 0; i--) {
    const raider = cropRaiders[i];
    if (raider) tickRaider(raider, dt);
  }
}

function waitForNext(dt: number): void {
  // Only an explicit false switches them off; a farm state without the setting has them on.
  if (session.visitId || farmState.wildOn === false || !isOpen('raiders')) return;
  raiderTimer -= dt;
  if (raiderTimer > 0) return;
  raiderTimer = 60 + 70 * Math.random();
  // A thief with nothing to steal is replaced by a deer or a rabbit. These need no target, so that
  // second call can't fail.
  if (!spawnRaider(raiderAt(dayState.night, Math.random()))) spawnRaider(Math.random() < 0.5 ? 'cervo' : 'lebre');
}

/**
 * Runs only while somebody is about. What is built or removed meanwhile counts after at most 0.3
 * seconds of a visit.
 */
function lookForGuards(dt: number): void {
  untilLook -= dt;
  if (untilLook > 0) return;
  untilLook = lookPause;
  guards = builtThings().filter(({ t }) => buildingCatalog[t]?.trap || buildingCatalog[t]?.scare);
}

/** False when a thief finds nothing to steal. */
export function spawnRaider(key: RaiderKey): boolean {
  const kind = raiderKinds[key];
  const { x, z } = farmPlayer.o.position;
  // Null is a grazer that needs no target, undefined a thief that found none. The next line must
  // tell them apart, or no grazer would ever come.
  const target = isThief(kind) ? chooseTarget(kind) : null;
  if (target === undefined) return false;
  const base = target ? accessOf(target) : { x, z };
  const angle = 2 * Math.PI * Math.random();
  const start = { x: base.x + reach.start * Math.sin(angle), z: base.z + reach.start * Math.cos(angle) };
  const goal = target ? base : { x: besideWay(start.x, x), z: besideWay(start.z, z) };
  // Who only passes leaves on the far side, and nobody in the sea.
  const exit = target ? start : { x: 2 * goal.x - start.x, z: 2 * goal.z - start.z };
  // The points are moved in place, so this has to come before the animal is put at the start. A
  // thief's exit is the same object as its start and stays equal to it.
  for (const place of [start, goal, exit]) keepAshore(place);
  const o = makeAnimal(kind.model);
  o.scale.setScalar(kind.scale ?? 1);
  o.position.set(start.x, kind.flies ? flightHeight : 0, start.z);
  o.userData.fly = !!kind.flies;
  cropRaiders.push({ kind, o, target, st: 'in', t: 0, goal, exit });
  // The place is the animal's own position, so a tap sends the farmer to where it is by then.
  // Coming within 2.4 of it frightens it off.
  if (target) setTapTarget(o, { kind: 'thing', place: o.position, onTap: () => setWalkTarget(o.position, true) });
  if (kind.arrival) showToast(`${kind.icon} ${kind.arrival}`);
  return true;
}

/** Somewhere about the middle of the way. */
function besideWay(from: number, to: number): number {
  // From 16 to 0 the middle is 8, and chance moves it by up to 3, so the result lies between 5 and
  // 11.
  return (from + to) / 2 + 6 * (Math.random() - 0.5);
}

function chooseTarget(kind: RaiderKind): Producer | undefined {
  const { position } = farmPlayer.o;
  const ripe = producers.filter(
    record => wants(kind, record) && isProducerReady(record) && distance(accessOf(record), position) < reach.target,
  );
  // With nothing ripe the index is 0 and the result undefined, which spawnRaider takes as a
  // failure.
  return ripe[Math.floor(Math.random() * ripe.length)];
}

function tickRaider(raider: Raider, dt: number): void {
  const { o, kind, target } = raider;
  const { position } = o;
  raider.t += dt;
  // Who is caught neither walks nor meets guards any more; it only waits for its 2 seconds to
  // pass.
  if (raider.st === 'caught') {
    if (raider.t > seconds.caught) showBounty(raider);
    return;
  }
  // The player has just switched them off.
  if (farmState.wildOn === false && raider.st !== 'out') enter(raider, 'out');
  // Before move, so that somebody who arrives at the last moment still prevents the theft. Who is
  // on its way out is left alone, and so is frightened only once.
  if (target && raider.st !== 'out') meetGuards(raider);
  move(raider, dt);
  if (kind.flies) fly(raider, dt);
  else {
    keepAshore(position);
    // In a river it sinks by the water's depth and wades through.
    position.y = -riverDepth(position.x, position.z);
  }
  o.visible = isInView(position.x, position.y, position.z, 1.5);
  if (target && raider.st !== 'out') showIcon(position.x, position.y + 1.2, position.z, kind.icon, 'rose', 30, 1);
}

/**
 * A grazer strolls at 0.7 of its speed, and all leave at 1.4 of it: the boar comes at 2 and goes
 * at 2.8. Both walks end after 20 seconds at the latest, so nobody stays for good.
 */
function move(raider: Raider, dt: number): void {
  const { kind, o, target, goal, exit } = raider;
  switch (raider.st) {
    case 'in':
      if (raider.t > seconds.walk) enter(raider, 'out');
      else if (walkOn(o, goal, (target ? 1 : 0.7) * kind.speed, dt)) enter(raider, target ? 'steal' : 'graze');
      break;
    case 'graze':
      if (raider.t > seconds.graze) enter(raider, 'out');
      break;
    case 'steal':
      if (raider.t <= seconds.steal) break;
      if (target) takeFrom(raider, target);
      enter(raider, 'out');
      break;
    case 'out':
      if (walkOn(o, exit, 1.4 * kind.speed, dt) || raider.t > seconds.walk) remove(raider);
  }
}

/**
 * The time must start anew, as each state measures its own limit by it.
 */
function enter(raider: Raider, state: State): void {
  raider.st = state;
  raider.t = 0;
}

/** It comes down to what it steals. */
function fly({ o, st, target, goal }: Raider, dt: number): void {
  const lands = target && (st === 'steal' || (st === 'in' && distance(o.position, goal) < reach.land));
  // Covers a part of the gap each tick: with 0.05 seconds a tenth, so from 2.6 it sinks to 2.345
  // first. The limit of 1 keeps a long tick from overshooting.
  o.position.y += ((lands ? 0.05 : flightHeight) - o.position.y) * Math.min(1, 2 * dt);
  o.userData.fly = o.position.y > 0.2;
}

function takeFrom({ kind, o }: Raider, target: Producer): void {
  // Asked again, since the target was chosen many seconds ago and may have been harvested, damaged
  // or taken away since.
  if (producers.includes(target) && isProducerReady(target) && !isDamaged(target)) raiderSteal(target, kind);
  else popText(o.position.x, 1.4, o.position.z, `${kind.icon} farejou e foi embora`, '#ffffff');
}

function meetGuards(raider: Raider): void {
  const { kind, o } = raider;
  // People and pets come first: a thief frightened beside a trap isn't caught and earns nothing.
  if (isSomebodyNear(o.position)) {
    scareOff(raider, '💨 fugiu!');
    return;
  }
  for (const { t, o: thing } of guards) {
    const { trap, scare } = buildingCatalog[t] ?? {};
    const away = distance(thing.position, o.position);
    // A trap that isn't ready is passed over, and the guards after it still get their turn.
    if (trap && away < trap && isTrapReady(thing)) {
      catchIn(raider, thing);
      springTrap(thing);
      return;
    }
    // Scarecrows work on whoever flies and on the fox. Comparing the objects is enough, because
    // each raider's kind is taken from that same table.
    if (scare && away < scare.range && (kind.flies || kind === raiderKinds.raposa)) {
      scareOff(raider, '🎃 espantado!');
      return;
    }
  }
}

function isSomebodyNear(place: Readonly<Point>): boolean {
  if (distance(farmPlayer.o.position, place) < reach.fright) return true;
  for (const { o } of helpers) if (distance(o.position, place) < reach.fright) return true;
  for (const pet of petObjects) if (pet && distance(pet.position, place) < reach.fright) return true;
  return false;
}

function scareOff(raider: Raider, text: string): void {
  const { x, z } = raider.o.position;
  enter(raider, 'out');
  popText(x, 1.4, z, `${raider.kind.icon} ${text}`, '#ffffff');
}

function catchIn(raider: Raider, trap: Object3D): void {
  const { x, z } = trap.position;
  enter(raider, 'caught');
  raider.trap = trap;
  showParts(trap, false);
  raider.o.position.set(x, 0, z);
  raider.o.userData.fly = false;
  raider.o.visible = true;
  raider.cage = makeCage(x, z, animalLength(raider.kind.model));
  // Paid now and not with the cage's end, so nothing is lost if the game stops in between.
  earnCoins(raider.kind.bounty);
  reportAchievement('pmr_trap');
  playSound('done');
  showToast(`🪤 A armadilha pegou ${raider.kind.name}!`);
}

/** The coins are the farm's since the catch. */
function showBounty(raider: Raider): void {
  const { x, z } = raider.o.position;
  const { bounty } = raider.kind;
  showCoins(x, 1, z, bounty);
  popText(x, 1.8, z, `🪤 +${bounty} · solto longe daqui`, '#ffe14a');
  remove(raider);
}

function remove(raider: Raider): void {
  // The raider must still be in the list: for any other, indexOf gives -1 and splice would take
  // out the last one.
  cropRaiders.splice(cropRaiders.indexOf(raider), 1);
  dropTapTarget(raider.o);
  if (raider.trap) showParts(raider.trap, true);
  dismiss(raider.o);
  if (raider.cage) dismiss(raider.cage);
}

/** A trap is gone for as long as the cage stands in its place. Whether the whole of it is seen, the camera decides. */
function showParts(trap: Object3D, isShown: boolean): void {
  for (const part of trap.children) part.visible = isShown;
}
