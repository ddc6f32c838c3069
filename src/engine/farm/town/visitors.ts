// Visitors, from the end of the road to the last snack.
import { builtEntries } from '../core/catalog/prices';
import { dismiss } from '../core/dismiss';
import { hitsFootprint } from '../core/ground/footprints';
import { isOutsideFarm } from '../core/ground/groundTests';
import { walkTo } from '../core/ground/walking';
import { type Point, yawTo } from '../core/math';
import { powered } from '../core/production/power';
import { reportAchievement } from '../core/report';
import { farmState } from '../core/save/state';
import { activeHorde } from '../defence/activeHorde';
import { hauntedPlaces } from '../finds/hauntList';
import { bookCoins, flyCoins } from '../front/gains';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { popText } from '../front/pops';
import { type FarmCharacter, makeCharacter, makeNpc, tickCharacter } from '../world/life/characters';
import { hasArtModel } from '../world/models/artModels';
import { coastAt, onOwnedIsland } from '../world/terrain/coast';
import { inRiverBand } from '../world/terrain/rivers';
import { isZoneOwned } from '../world/terrain/zones';
import { dropLitter, litterKinds } from './litter';
import { tellOfHunger } from './tips';
import { arrivalFactor, foodShopsByDistance, isLate, shopsNear, type TownPlace, townPlaces } from './townMeasures';
import { type Visitor, visitors } from './visitorList';
import { payAt, remarkAt, shopBonus } from './visitorPay';
import { arrivalPause, mostAtOnce, pick, placeBefore, planVisit, type Stop } from './visitorPlan';

const looks = ['bi_grandma', 'bi_grandpa', 'bi_farm-kid', 'bi_milkmaid', 'bi_shepherd', 'bi_beekeeper'];
const skins = ['a', 'b', 'c'] as const;
const hats = ['#e86a6a', '#6ab0e8', '#e8c84a', '#9a6ae8', null];

const walkSpeed = 2.2;
const roadEnd = 13;
const bodyRadius = 0.3;
/** He grows out of the ground where he comes, and the other way round. */
const growSpeed = 4;
/**
 * Seconds between two searches for open animals and rides; the lists are kept in between.
 */
const secondsBetweenLooks = 1;
/** Seconds at a sight: until he speaks, and until he goes on. */
const lookSeconds = { first: 0.8, last: 4 };
const hungerSeconds = 3;
/** Who gets on no more, or walks for so long, gives it up. */
const stuckLooks = 5;
/**
 * Seconds since the walk began, as `startState` sets the clock back to 0.
 */
const longestWalk = 120;
const headRoom = 0.8;
const litterChance = { food: 0.75, other: 0.15 };

/**
 * Runs only while there is something to see, so the first visitor comes 8 seconds after that at
 * the earliest.
 */
let visitorTimer = 8;
let untilLook = 0;
let animals: TownPlace[] = [];
let rides: TownPlace[] = [];

export function tickVisitors(dt: number): void {
  // A horde keeps new visitors away, but those already here go on with their visit.
  if (!activeHorde) receiveVisitors(dt);
  // Backwards, because `tickVisitor` may take the visitor out of the list; forwards the one after
  // him would be passed over.
  for (let i = visitors.length - 1; i >= 0; i--) {
    const visitor = visitors[i];
    if (visitor) tickVisitor(visitor, dt);
  }
}

/** They come as soon as there is an exotic animal to see, or something to ride. */
function receiveVisitors(dt: number): void {
  untilLook -= dt;
  if (untilLook <= 0) {
    untilLook = secondsBetweenLooks;
    animals = openPlaces(({ exotic }) => exotic);
    rides = openPlaces(({ attraction }) => attraction);
  }
  if (animals.length + rides.length === 0) return;
  visitorTimer -= dt;
  if (visitorTimer > 0) return;
  // With rides alone there are no kinds, and 28 / 0 would make the next pause endless; hence at
  // least 1.
  const kinds = Math.max(1, new Set(animals.map(({ key }) => key)).size);
  const shops = builtEntries().filter(({ shop }) => shop).length;
  const factor = arrivalFactor();
  // The pause starts anew even when the farm is full, so whoever finds no room is not made up for
  // later.
  visitorTimer = arrivalPause(kinds, shops, factor);
  if (visitors.length < mostAtOnce(kinds, shops, factor)) spawnVisitor(kinds);
}

/** What stands and has its energy. */
function openPlaces(isMeant: Parameters<typeof townPlaces>[0]): TownPlace[] {
  // Entries without `use` need no energy; the others have to be among the powered.
  return townPlaces(isMeant).filter(({ id, entry }) => !entry.use || powered.has(id));
}

function spawnVisitor(kinds: number): void {
  // Haunted places count only late and on land that is owned; otherwise the plan gets an empty
  // list.
  const haunts = isLate() ? [...hauntedPlaces.values()].filter(({ zone }) => isZoneOwned(zone.key)) : [];
  const home = { x: Math.random() < 0.5 ? -roadEnd : roadEnd, z: (Math.random() - 0.5) * 0.8 };
  // `kinds` is kept as it was on arrival, and he pays by that number for his whole visit.
  const own: Omit<Visitor, keyof FarmCharacter> = {
    plan: planVisit({ animals, rides, haunts }),
    home,
    goal: null,
    state: 'walk',
    t: 0,
    hasSpoken: false,
    hasEaten: false,
    hasShopped: false,
    kinds,
    label: addLabel('vsay'),
    speaksFor: 0,
  };
  const visitor: Visitor = Object.assign(makeBody(), own);
  visitor.o.position.set(home.x, 0, home.z);
  // Just above 0, since `tickVisitor` removes whoever has a size of 0 or less.
  visitor.o.scale.setScalar(0.01);
  visitors.push(visitor);
}

function makeBody(): FarmCharacter {
  // While none of the looks has its model, `pick` finds nothing and a simple character takes its
  // place.
  const look = pick(looks.filter(hasArtModel));
  return look ? makeNpc(look) : makeCharacter(pick(skins) ?? 'a', pick(hats));
}

function tickVisitor(visitor: Visitor, dt: number): void {
  // The state is read before the step, so one who turns to leave in this tick starts to shrink in
  // the next.
  const { o, state } = visitor;
  visitor.t += dt;
  if (state === 'walk') walkOn(visitor, dt);
  else if (state === 'look') look(visitor);
  const size = o.scale.x + (state === 'leave' ? -growSpeed : growSpeed) * dt;
  // Stops here, as body and label are gone and must not be moved or written to any more.
  if (size <= 0) {
    removeVisitor(visitor);
    return;
  }
  // A grown visitor stays at 1 without being scaled again each tick; at 4 per second he needs
  // about a quarter of a second to get there.
  if (o.scale.x !== 1 || size < 1) o.scale.setScalar(Math.min(1, size));
  tickCharacter(visitor, dt);
  showWords(visitor, dt);
}

function removeVisitor(visitor: Visitor): void {
  visitors.splice(visitors.indexOf(visitor), 1);
  visitor.label.remove();
  dismiss(visitor.o);
}

function walkOn(visitor: Visitor, dt: number): void {
  const { plan, o, home } = visitor;
  // Must come before the plan is read, so that a meal found now is already the next stop and he
  // doesn't set off for home.
  if (plan.length === 0 && !visitor.hasEaten) lookForFood(visitor);
  const [stop] = plan;
  // Chosen once per stop. `placeBefore` draws by chance, so a new choice each tick would keep him
  // from arriving anywhere.
  visitor.goal ??= stop ? placeBefore(sightOf(stop), goalsOfOthers(visitor), isFree) : home;
  const hasArrived = walkTo(visitor, visitor.goal.x, visitor.goal.z, walkSpeed, dt);
  // Counts as lost after 120 seconds of walking or 5 stuck looks, so nobody stays on the farm for
  // good because something is in his way.
  const isLost = visitor.t > longestWalk || (visitor.stuckLooks ?? 0) >= stuckLooks;
  if (!hasArrived && !isLost) return;
  // Nothing left to see: he disappears at the end of the road, or where he got stuck on the way
  // there.
  if (!stop) {
    startState(visitor, 'leave');
  } else if (hasArrived) {
    startState(visitor, 'look');
    o.rotation.y = yawTo(o.position, sightOf(stop));
  } else {
    // A sight he can't reach is dropped without pay, and the walk to the next one begins with a
    // fresh clock.
    plan.shift();
    startState(visitor, 'walk');
  }
}

function startState(visitor: Visitor, state: Visitor['state']): void {
  visitor.state = state;
  visitor.t = 0;
  visitor.hasSpoken = false;
  visitor.stuckLooks = 0;
  visitor.setMoving(false);
  // The goal is cleared only for a new walk. While he looks it stays, and the others keep their
  // distance from it.
  if (state === 'walk') visitor.goal = null;
}

function sightOf(stop: Stop): Readonly<Point> {
  return stop.kind === 'haunt' ? stop.haunt : stop.sight.place;
}

function goalsOfOthers(visitor: Visitor): Point[] {
  // Visitors who haven't chosen a goal yet, and the visitor himself, add nothing to the list.
  return visitors.flatMap(other => (other !== visitor && other.goal) || []);
}

/** On dry land. */
function isFree(x: number, z: number): boolean {
  return (
    !hitsFootprint(x, z, bodyRadius) &&
    !isOutsideFarm(x, z) &&
    !inRiverBand(x, z) &&
    (z < coastAt(x) || onOwnedIsland(x, z))
  );
}

/** Having seen everything he is hungry. */
function lookForFood(visitor: Visitor): void {
  // Set before the search, so he looks for food once per visit, whether he finds any or not.
  visitor.hasEaten = true;
  const shop = foodShopsByDistance(visitor.o.position)[0];
  if (shop) {
    visitor.plan.push({ kind: 'meal', sight: shop });
    return;
  }
  speak(visitor, '😋 Que fome! Não tem lanche aqui…', hungerSeconds);
  tellOfHunger();
}

function look(visitor: Visitor): void {
  const { plan, t } = visitor;
  const [stop] = plan;
  if (stop && t > lookSeconds.first && !visitor.hasSpoken) {
    // Set even if the sight is gone, so there is one chance to pay, 0.8 seconds after arriving.
    visitor.hasSpoken = true;
    if (stands(stop)) enjoy(visitor, stop);
  }
  if (t <= lookSeconds.last) return;
  // The sight goes out before `leaveSight`, which may put a purchase at the front; the other way
  // round that purchase would be removed instead.
  plan.shift();
  if (stop) leaveSight(visitor, stop);
  startState(visitor, 'walk');
}

/** It may have been moved, pulled down or broken while he was on his way. */
function stands(stop: Stop): boolean {
  // The very same object must still be there; another haunted place on that spot doesn't count.
  if (stop.kind === 'haunt') return hauntedPlaces.get(stop.haunt.spot) === stop.haunt;
  const { id, key } = stop.sight;
  // Comparing the key also notices when something else was built on the same spot.
  return farmState.built[id] === key && !farmState.damaged[id];
}

function enjoy(visitor: Visitor, stop: Stop): void {
  const { x, z } = visitor.o.position;
  // Asked for once, since a shop's price is drawn by chance: coins and text have to show the same
  // number.
  const coins = payAt(stop, visitor.kinds);
  const isAtAnimals = stop.kind === 'animals';
  const isHappy = isAtAnimals && shopBonus(shopsNear(stop.sight.place)) > 0;
  speak(visitor, remarkAt(stop), lookSeconds.last - lookSeconds.first);
  // One of the two gets the amount, never both, or it would count twice.
  if (visitor.o.visible) flyCoins(x, 1.8, z, coins);
  else bookCoins(coins);
  popText(x, 2.6, z, `+${coins}${isHappy ? ' ⭐' : ''}`, '#ffe14a');
  if (isAtAnimals) reportAchievement('pmr_visit');
}

/** Shopping leaves its traces; near what he came for there is something to buy once. */
function leaveSight(visitor: Visitor, stop: Stop): void {
  const { x, z } = visitor.o.position;
  if (stop.kind === 'purchase' || stop.kind === 'meal') {
    const { food } = stop.sight.entry.shop ?? {};
    // After food three visits in four leave litter, after other purchases 15 in a hundred.
    if (Math.random() >= (food ? litterChance.food : litterChance.other)) return;
    const aside = (): number => (Math.random() - 0.5) * 1.4;
    dropLitter(x + aside(), z + aside(), Math.random() < 0.5 ? litterKinds.wrapper : litterKinds.cup);
  } else if (stop.kind !== 'haunt' && !visitor.hasShopped) {
    const shop = pick(shopsNear(stop.sight.place));
    if (!shop) return;
    // Set only when a shop was found, so one with no shop at his first sight can still buy at a
    // later one.
    visitor.hasShopped = true;
    // To the front of the plan, as the shop is beside this sight and not the next.
    visitor.plan.unshift({ kind: 'purchase', sight: shop });
  }
}

function speak(visitor: Visitor, words: string, seconds: number): void {
  visitor.label.textContent = words;
  visitor.speaksFor = seconds;
}

function showWords(visitor: Visitor, dt: number): void {
  const { o, label, size } = visitor;
  visitor.speaksFor -= dt;
  // Pinned anew each tick because he may be walking; above a body of size 1 the words hang at 2.3.
  if (visitor.speaksFor > 0 && o.visible) pinLabel(o.position.x, 1.5 * size + headRoom, o.position.z, label);
  else hideLabel(label);
}
