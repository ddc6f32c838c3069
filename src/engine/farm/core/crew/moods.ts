// A helper's frame: the day off, the nap at night, hunger and thirst, and in between the work.
import { isCrewFighting } from '../../defence/activeHorde';
import { helperInHorde } from '../../defence/helpersInHorde';
import { showToast } from '../../front/messages';
import { popText } from '../../front/pops';
import { isAway } from '../../vehicles/crews';
import { dayState } from '../../world/sky/day';
import { frameClock } from '../clock';
import { helperIntoHouse, helperOutOfHouse } from '../ground/houses';
import { walkTo } from '../ground/walking';
import type { Point } from '../math';
import { nearRiver } from '../production/water';
import { waysToWater } from '../production/waterWatch';
import { farmState } from '../save/state';
import { chooseHelperTask } from './chooseTask';
import { type FarmHelper, type Home, helperName, helpers, homeOf, isRested } from './helpers';
import { storeInPantry } from './pantry';
import { runHelperTask } from './runTask';
import { clearHelperTask } from './tasks';

const walkSpeed = 3;
const sleepySpeed = 2.5;
const pauseBetweenLooks = 0.5;

/** From this night factor on it is night. */
const nightfall = 0.6;
/** How long into the night the naps begin, on average. */
const secondsBeforeNap = 40;
/**
 * A nap lasts from 14 to just under 28 seconds, as up to the same again is added by chance.
 */
const shortestNap = 14;

/** Energy a second. */
const effort = 1.4;
const gainOnDayOff = 4;
const gainInNap = 3;
/**
 * From 25 energy it takes a bit over 23 seconds to get past 60 this way, where a meal fills him up
 * at once.
 */
const gainWithoutFood = 1.5;

const exhausted = 25;
/**
 * Well above the point where rest begins, so that nobody swings between work and rest: he stops
 * below 25 and starts again only above 60.
 */
const rested = 60;
/** Who has more doesn't stop to drink from a river. */
const thirsty = 80;
const riverDrink = 40;
const secondsBetweenComplaints = 24;

let nextComplaint = 0;

export function tickHelper(helper: FarmHelper, dt: number): void {
  const index = helpers.indexOf(helper);
  const home = homeOf(helper, index);
  // Cleared before any early return, so that nobody who sleeps, fights or is away still counts as
  // working at a place.
  helper.working = false;
  if (isAway(helper)) return;
  // Comes before day off, nap and hunger: while the crew fights, everybody at hand is fetched out
  // and none of the steps below run.
  if (isCrewFighting()) {
    helperOutOfHouse(helper);
    helperInHorde(helper, index, dt);
    return;
  }
  if (!helper.rest && helper.napLeft <= 0 && !helper.paused) helperOutOfHouse(helper);
  if (helper.paused) {
    spendDayOff(helper, home, dt);
    return;
  }
  if (naps(helper, home, dt)) return;
  spendEnergy(helper, dt);
  if (helper.rest) rest(helper, home, dt);
  else work(helper, index, home, dt);
}

function spendDayOff(helper: FarmHelper, home: Readonly<Point>, dt: number): void {
  clearHelperTask(helper);
  // Asked before the gain, so the message comes once: in the frame when he is both at home and
  // full. Who gets full on the way is announced on arrival.
  const knew = helper.inside && isRested(helper);
  gainEnergy(helper, gainOnDayOff * dt);
  if (!goInside(helper, home, walkSpeed, dt) || knew || !isRested(helper)) return;
  const name = helperName(helpers.indexOf(helper));
  showToast(`💪 ${name} já descansou: para chamar de volta, toque em Trabalhar na 👷 Equipe`);
}

/** True while he naps: once in a night, and not everybody at the same time. */
function naps(helper: FarmHelper, home: Readonly<Point>, dt: number): boolean {
  // Daylight ends a nap at once and makes him ready for one in the next night.
  if (dayState.night < nightfall) {
    helper.napLeft = 0;
    helper.napDone = false;
    return false;
  }
  if (helper.napLeft <= 0) {
    // The chance grows with the length of the frame, so the average wait is the same at any frame
    // rate: with 0.02 seconds it is 1 in 2000 a frame, about 40 seconds in all.
    if (helper.napDone || Math.random() >= dt / secondsBeforeNap) return false;
    helper.napLeft = shortestNap * (1 + Math.random());
    clearHelperTask(helper);
  }
  helper.napLeft -= dt;
  gainEnergy(helper, gainInNap * dt);
  goInside(helper, home, sleepySpeed, dt);
  helper.napDone = helper.napLeft <= 0;
  return true;
}

/** Who has enough again, wherever he got it, stops looking for a meal. */
function gainEnergy(helper: FarmHelper, energy: number): void {
  // The cap makes a full helper exactly 100, which isRested compares with.
  helper.energy = Math.min(100, helper.energy + energy);
  if (helper.energy > rested) helper.rest = false;
}

function goInside(helper: FarmHelper, home: Readonly<Point>, speed: number, dt: number): boolean {
  const isHome = walkTo(helper, home.x, home.z, speed, dt);
  if (isHome) helperIntoHouse(helper);
  return isHome;
}

function spendEnergy(helper: FarmHelper, dt: number): void {
  const { x, z } = helper.o.position;
  if (helper.moving || helper.task) helper.energy = Math.max(0, helper.energy - effort * dt);
  // This repeats in each frame at the river until he has 80 or more: from 15 he goes to 55, still
  // resting, and then to 95, which ends the rest.
  if (helper.energy < thirsty && nearRiver(x, z)) {
    gainEnergy(helper, riverDrink);
    popText(x, 2, z, '💧', '#ffffff');
  }
  if (helper.energy >= exhausted || helper.rest) return;
  clearHelperTask(helper);
  helper.rest = true;
}

/** He goes home for a meal; without one it takes him long to recover. */
function rest(helper: FarmHelper, home: Readonly<Point>, dt: number): void {
  // Comes before the meal, so that food from his own bag can already be what he eats.
  storeInPantry(helper);
  if (!goInside(helper, home, walkSpeed, dt)) return;
  const { res } = farmState;
  const hasFood = farmState.pantry > 0;
  // A meal takes one food and one water together; if either is lacking, neither is used up.
  if (hasFood && res.agua >= 1) {
    farmState.pantry--;
    res.agua--;
    helper.energy = 100;
    helper.rest = false;
    popText(home.x, 2, home.z, '😋', '#ffffff');
    return;
  }
  gainEnergy(helper, gainWithoutFood * dt);
  complain(hasFood);
}

/** All lack the same, so one speaks for all. */
function complain(hasFood: boolean): void {
  // The time is shared by the whole crew, so a second hungry helper stays silent until it has
  // passed.
  if (frameClock.time < nextComplaint) return;
  nextComplaint = frameClock.time + secondsBetweenComplaints;
  showToast(
    hasFood
      ? `👷 Ajudante com sede: falta 💧 água\n${waysToWater()[0]}`
      : '👷 Ajudante com fome: leve comida para a casa 🍽',
  );
}

function work(helper: FarmHelper, index: number, home: Readonly<Home>, dt: number): void {
  const { task } = helper;
  if (task) {
    // The wait had run out when this task was chosen and isn't set again here, so he looks for the
    // next one in the following frame.
    if (!runHelperTask(helper, task, index, dt)) clearHelperTask(helper);
    return;
  }
  helper.untilChoice -= dt;
  if (helper.untilChoice <= 0) {
    helper.task = chooseHelperTask(helper);
    if (helper.task) return;
    helper.untilChoice = pauseBetweenLooks;
  }
  walkTo(helper, home.idle.x, home.idle.z, walkSpeed, dt);
}
