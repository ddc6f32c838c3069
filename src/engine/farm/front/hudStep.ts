// What the page shows of the farm, once a frame.

import { Ray } from 'three';
import { renderPrices } from '../core/building/buildMenu';
import { tickMoneyPiles } from '../core/building/money';
import { callSquare } from '../core/building/padRing';
import { goods } from '../core/catalog/goods';
import { frameClock } from '../core/clock';
import { markTeamButton, renderTeam } from '../core/crew/crewPanel';
import type { Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { farmCamera } from '../core/stage';
import { isCrewFighting } from '../defence/activeHorde';
import { pointFromEdge } from './edgeArrow';
import { tickFirstSteps } from './firstSteps';
import { formatNumber } from './format';
import { coinFlights, coinsToFly, flyCoins, flyResource, tickFlights } from './gains';
import { element, setClassIfChanged, setHtmlIfChanged, tickBumps } from './hud';
import { tickLabels } from './labels';
import { renderMaterials } from './materials';
import { showToast, tickToast } from './messages';
import { renderOpenButtons } from './openButtons';
import { tickPops } from './pops';
import { view } from './screen';
import { isSheetOpen } from './sheets';
import { renderSide } from './sidePanel';
import { arrowGoal, setArrowGoal } from './taskPlace';
import { currentTask, isTutorialDone, showTask, taskArrow } from './tutorial';
import { hasToUnload, takerOfBag, tellOfFullBag } from './unloading';
import { drawPictures } from './worldPictures';

const hudPause = 0.5;
/** Seconds from one look at the counters to the next: each new number makes the page lay itself out. */
const countPause = 0.13;
const sideWidth = 1100;
/** How often the arrow looks for a nearer place. */
const targetPause = 0.2;
/** One task may be done together with the next: each reward is shown for so long. */
const rewardSeconds = 2.4;
const arrowHeight = 2.6;
/** How near the arrow may come to the line of sight to the farmer's middle. */
const arrowReach = 0.9;
const farmerMiddle = 0.9;

/** What the coin counter shows: it runs after the coins. */
let shownCoins: number | null = null;
let sinceCount = countPause;
let hudTimer = 0;
let target: Readonly<Point> | null = null;
let nextTarget = 0;
/** To whom he has to go first, with what is in his bag. */
let taker: ReturnType<typeof takerOfBag>;
let hadToUnload = false;
/** Where the arrow floats, if it is in sight. */
let arrowOver: Readonly<Point> | null = null;
/** From the farmer to the camera. */
const sight = new Ray();
let nextReward = 0;
/** What was in the bag at the last look; what it held at the start is no news. */
let bagged = Number.POSITIVE_INFINITY;

/** Pays the tutorial task that is done, and points at the next. */
export function updateTask(): void {
  if (session.visitId) return;
  const task = currentTask();
  if (frameClock.time >= nextReward && !isTutorialDone() && task.done()) {
    nextReward = frameClock.time + rewardSeconds;
    const { x, z } = farmPlayer.o.position;
    flyCoins(x, 2, z, task.reward);
    showToast(`✅ ${task.text} · +${task.reward} 🪙`, 'gain');
    farmState.task++;
    nextTarget = 0;
    showTask();
    saveFarm();
  }
  pointArrow();
}

function pointArrow(): void {
  const { time } = frameClock;
  const unloads = hasToUnload();
  if (time >= nextTarget || unloads !== hadToUnload) taker = unloads ? takerOfBag() : undefined;
  hadToUnload = unloads;
  if (time >= nextTarget) {
    nextTarget = time + targetPause;
    target = showTask();
  }
  // In an attack there is only the way to the enemies.
  const goal = isCrewFighting() ? null : (taker?.place ?? target);
  setArrowGoal(goal);
  taskArrow.visible = goal !== null;
  callSquare(goal);
  if (goal) floatOver(goal);
  // One arrow is enough.
  taskArrow.material.visible = !pointFromEdge(goal, arrowHeight, taker?.sign);
  arrowOver = taskArrow.material.visible ? goal : null;
}

/** Where the arrow comes between the farmer and the camera it is faint, so that he is seen. */
function floatOver({ x, z }: Readonly<Point>): void {
  const { position, material } = taskArrow;
  position.set(x, arrowHeight, z);
  sight.origin.copy(farmPlayer.o.position).y += farmerMiddle;
  const hidesFarmer = sight.lookAt(farmCamera.position).distanceSqToPoint(position) < arrowReach ** 2;
  material.opacity = hidesFarmer ? 0.4 : 1;
  position.y += 0.25 * Math.sin(5 * frameClock.time);
}

/** Counters, flights, floating texts, the message, the open sheet. */
export function updateHud(dt: number): void {
  sinceCount += dt;
  if (sinceCount >= countPause) {
    runCoinCounter(sinceCount);
    renderMaterials();
    showBag();
    sinceCount = 0;
  }
  tickFlights(dt);
  tickBumps(dt);
  tickMoneyPiles(dt);
  tickPops(dt);
  tickLabels(dt, farmPlayer.o.position, arrowOver);
  tickFirstSteps(dt, arrowGoal);
  drawPictures();
  tickToast(dt);

  hudTimer -= dt;
  if (hudTimer > 0) return;
  hudTimer = hudPause;
  markTeamButton();
  renderOpenButtons();
  if (isSheetOpen('team')) renderTeam();
  renderPrices();
  if (view.width >= sideWidth) renderSide();
}

/** Slowly while coins still fly, then fast to the exact sum. */
function runCoinCounter(dt: number): void {
  const coins = Math.max(0, farmState.coins - coinsToFly);
  if (shownCoins === coins) return;
  const before = shownCoins ?? coins;
  const next = before + (coins - before) * Math.min(1, dt * (coinFlights.length > 0 ? 3 : 12));
  shownCoins = Math.abs(coins - next) < 1 ? coins : next;
  setHtmlIfChanged(element('moneyN'), formatNumber(shownCoins));
}

function showBag(): void {
  const places = farmPlayer.cap();
  const { length } = farmPlayer.bag;
  if (length > bagged) flyToBag(farmPlayer.bag[length - 1]?.g);
  const isFull = length >= places;
  if (isFull && length > bagged) tellOfFullBag();
  bagged = length;
  setHtmlIfChanged(element('bagN'), isFull ? 'cheia!' : `${length}/${places}`);
  setClassIfChanged(element('bag'), isFull ? 'pill full' : 'pill');
}

/** Shows where the harvest goes. */
function flyToBag(good = ''): void {
  const { x, z } = farmPlayer.o.position;
  flyResource(x, 1.4, z, goods[good]?.icon ?? '', 'bag', 1, true);
}
