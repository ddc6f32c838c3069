// Who comes to the sea and the beach, how many at most, and how often.
import type { Group } from 'three';
import { isInView } from '../core/culling';
import { hitsFootprint } from '../core/ground/footprints';
import { farmPlayer } from '../core/player';
import { farmScene } from '../core/stage';
import { makeAnimal, rigLegs } from '../world/life/animals';
import { hasArtModel, makeArtModel } from '../world/models/artModels';
import { hasPackModel, placeModel } from '../world/models/packs';
import { coastAt } from '../world/terrain/coast';
import { ownedZones } from '../world/terrain/zones';
import { isOpenWater, isShippingLane, wildSeaZ } from './openWater';
import type { SeaCreature } from './seaCreature';

/**
 * Taken from the creatures' own type, so that a new kind doesn't compile until it has a limit
 * below.
 */
type Kind = SeaCreature['kind'];

/**
 * These limits count what is in the list that comeToSea is given, wherever the creatures are.
 */
const most: Readonly<Record<Kind, number>> = { swim: 4, sail: 3, walk: 8, leap: 3, fly: 2, crab: 4 };
/** How many come in a second, where there is room. */
const perSecond = { sail: 0.09, walk: 0.8, fly: 0.1, crab: 0.3 };

const kidHeight = 1.15;
const height = 1.45;
/**
 * Names of models. Only those that are there at the moment of an arrival are chosen from.
 */
const villagers = 'grandma grandpa farm-kid milkmaid farmer-woman beekeeper shepherd farmer'
  .split(' ')
  .map(name => `bi_${name}`);

/**
 * Seconds to the next leap. It runs on while there is no dolphin model, so the first leap may
 * follow as soon as there is one.
 */
let dolphinTimer = 6;

/**
 * Adds to the given list in place. Swimmers are filled up one a call, leaps follow a timer, and
 * the others come by chance.
 */
export function comeToSea(creatures: SeaCreature[], dt: number): void {
  const hasDolphins = hasArtModel('qk_dolphin');
  if (hasDolphins && hasRoom(creatures, 'swim')) addSwimmer(creatures);
  dolphinTimer -= dt;
  if (hasDolphins && dolphinTimer <= 0) {
    // Set anew even when there is no room or the place turns out unfit; a missed leap isn't made
    // up for.
    dolphinTimer = 4 + Math.random() * 5;
    if (hasRoom(creatures, 'leap')) addLeap(creatures);
  }
  if (comes(creatures, 'sail', dt) && hasPackModel('pk', 'boat_small')) addBoat(creatures);
  if (comes(creatures, 'walk', dt)) addStroller(creatures);
  if (comes(creatures, 'fly', dt) && hasArtModel('qk_pelican')) addPelican(creatures);
  if (comes(creatures, 'crab', dt) && hasArtModel('qk_crab')) addCrab(creatures);
}

function comes(creatures: readonly SeaCreature[], kind: keyof typeof perSecond, dt: number): boolean {
  // Multiplying by dt keeps the rate independent of the frame rate: for walkers 0.8 a second is a
  // chance of 4% in a tick of 0.05. The list is counted only after the chance has hit.
  return Math.random() < dt * perSecond[kind] && hasRoom(creatures, kind);
}

function hasRoom(creatures: readonly SeaCreature[], kind: Kind): boolean {
  return countOf(creatures, kind) < most[kind];
}

function countOf(creatures: readonly SeaCreature[], kind: Kind): number {
  let count = 0;
  for (const creature of creatures) if (creature.kind === kind) count++;
  return count;
}

function eitherWay(): 1 | -1 {
  return Math.random() < 0.5 ? 1 : -1;
}

/** The fourth of them is an orca. */
function addSwimmer(creatures: SeaCreature[]): void {
  // The number already there decides the rest: the direction alternates with it, and each further
  // one swims 2.6 farther out, so the fourth gets 7.8 to 9.8.
  const n = countOf(creatures, 'swim');
  const isOrca = n === 3 && hasArtModel('qk_orca');
  const dir = n % 2 === 1 ? 1 : -1;
  // It starts 6 to 20 behind the farmer, seen in its own direction, and so heads past him.
  const x = farmPlayer.o.position.x - dir * (6 + Math.random() * 14);
  const z = wildSeaZ(x) + 2.6 * n + Math.random() * 2;
  // Tested before the animal is made, so a refused place leaves nothing behind; the next call
  // tries another.
  if (!isOpenWater(x, z)) return;
  const o = place(makeAnimal(isOrca ? 'orca' : 'dolphin'), x, -0.1, z, dir);
  creatures.push({ kind: 'swim', o, dir, t: Math.random() * 6, sp: isOrca ? 1.1 : 1.8 });
}

function addLeap(creatures: SeaCreature[]): void {
  const who = Math.random() < 0.2 && hasArtModel('qk_orca') ? 'orca' : 'dolphin';
  const dir = eitherWay();
  const x = farmPlayer.o.position.x + (Math.random() - 0.5) * 24;
  // Some of them so near that they are seen from the beach.
  const z = wildSeaZ(x) - 1.5 + Math.random() * 7;
  // The water has to be open 5 units ahead as well, not only where it starts.
  if (!isOpenWater(x, z) || !isOpenWater(x + 5 * dir, z)) return;
  const o = place(makeAnimal(who), x, -1, z, dir);
  creatures.push({ kind: 'leap', o, dir, t: 0, x, z, who });
}

function addBoat(creatures: SeaCreature[]): void {
  const dir = eitherWay();
  const x = farmPlayer.o.position.x - 24 * dir;
  const z = wildSeaZ(x) + 1 + Math.random() * 9;
  if (!isShippingLane(x, z)) return;
  // The turn has the opposite sign to the one that place gives an animal of the same dir, so place
  // isn't used for boats.
  const o = placeModel('pk', 'boat_small', x, z, 1.3 + Math.random() * 0.5, (-dir * Math.PI) / 2);
  creatures.push({ kind: 'sail', o, dir, t: 0 });
}

/** They come to the farm's own beaches, from where the farmer doesn't look. */
function addStroller(creatures: SeaCreature[]): void {
  // A far beach counts only without a shoal, a near one in any case.
  const beaches = ownedZones().filter(({ beach, farBeach, shoal }) => beach || (farBeach && !shoal));
  const zone = beaches[Math.floor(Math.random() * beaches.length)];
  const known = villagers.filter(hasArtModel);
  const name = known[Math.floor(Math.random() * known.length)];
  // With no beach or no loaded model the list is empty, the index 0 finds undefined, and nobody
  // comes.
  if (!zone || !name) return;
  const x = zone.x + (Math.random() - 0.5) * zone.w;
  const inland = 0.55 + Math.random() * 0.6;
  // Nobody may pop up before the player's eyes or inside a building. The chance is then simply
  // lost until comes says yes again.
  if (isInView(x, 0, coastAt(x), 1) || hitsFootprint(x, coastAt(x) - inland)) return;
  const model = makeArtModel(name, name === 'bi_farm-kid' ? kidHeight : height, { byH: true });
  if (!model) return;
  farmScene.add(rigLegs(model));
  const dir = eitherWay();
  const o = place(model, x, 0, coastAt(x) - inland, dir);
  // Drawn for each stroller, stop from 3 to 8 and life from 22 to 40, so that they don't all act
  // alike.
  const [stop, life] = [3 + Math.random() * 5, 22 + Math.random() * 18];
  creatures.push({ kind: 'walk', o, dir, t: 0, Z: zone, inland, stop, pause: 0, life });
}

function addPelican(creatures: SeaCreature[]): void {
  const dir = eitherWay();
  const { x } = farmPlayer.o.position;
  // The coast is taken at the farmer's x, not at the start 22 units aside, so its line suits the
  // place where he stands.
  const o = place(makeAnimal('pelican'), x - 22 * dir, 3.4, coastAt(x) + 1 + Math.random() * 6, dir);
  o.userData.fly = true;
  creatures.push({ kind: 'fly', o, dir, t: 0 });
}

/** It looks to the sea, and goes sideways. */
function addCrab(creatures: SeaCreature[]): void {
  const x = farmPlayer.o.position.x + (Math.random() - 0.5) * 18;
  const o = makeAnimal('crab');
  // Starts below the ground at the water's edge. It doesn't go through place, which would turn it
  // along its way instead of leaving it facing the sea.
  o.position.set(x, -1, coastAt(x));
  creatures.push({ kind: 'crab', o, dir: eitherWay(), t: 0, inland: 0.8 + Math.random() * 1.6 });
}

/**
 * At a turn of 0 an animal looks along z, so a quarter turn points it along x, forwards for 1 and
 * backwards for -1.
 */
function place(o: Group, x: number, y: number, z: number, dir: 1 | -1): Group {
  o.position.set(x, y, z);
  o.rotation.y = (dir * Math.PI) / 2;
  return o;
}
