// Gains one can see: coins and materials fly from where they were earned to their counter.
import { reportAchievement } from '../core/report';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { bumpHud, uiLayer } from './hud';
import { counterPlace, hudHead } from './hudPlaces';
import { project, screenPoint, screenX, screenY } from './screen';
import { showIconOnScreen } from './worldPictures';

interface Flight {
  readonly icon: string;
  /** Pixels. */
  readonly size: number;
  /** From here to there, in pixels of the window. */
  x0: number;
  y0: number;
  x1: number;
  y1: number;
  /** From 0 to 1; below 0 it still waits. */
  t: number;
  speed: number;
  /** The counter that jumps when it arrives. */
  counter: string;
}

const coinGoal = 10_000;
const coinsPerIcon = 15;
const mostCoins = 8;
const mostResources = 6;
const arcHeight = 60;
const plusMs = 1400;
const sizes = { coin: 30, small: 23, big: 40 };

export const coinFlights: Flight[] = [];

let coinsMilestoneSent = false;

/** Coins that are the farm's already and haven't set off to their counter, which leaves them out until then. */
export let coinsToFly = 0;

/** Adds the coins to the farm and lets them fly. */
export function flyCoins(x: number, y: number, z: number, amount: number): void {
  earnCoins(amount);
  showCoins(x, y, z, amount);
}

/** Adds coins to the farm at once; `showCoins` lets them fly when their time has come. */
export function earnCoins(amount: number): void {
  if (session.visitId) return;
  farmState.coins += amount;
  coinsToFly += amount;
  if (!coinsMilestoneSent && farmState.coins >= coinGoal) {
    coinsMilestoneSent = true;
    reportAchievement('pmr_coins', farmState.coins, 'max');
  }
}

/** Coins from where nobody looks: they don't fly, and are on their counter at once. */
export function bookCoins(amount: number): void {
  if (session.visitId) return;
  earnCoins(amount);
  coinsToFly -= amount;
}

/** Lets coins fly that were earned before. */
export function showCoins(x: number, y: number, z: number, amount: number): void {
  if (session.visitId) return;
  coinsToFly -= amount;
  playSound('coin', 0.06);

  const icons = Math.min(mostCoins, Math.max(1, Math.ceil(amount / coinsPerIcon)));
  project(x, y, z);
  for (let i = 0; i < icons; i++) launch('🪙', sizes.coin, 'money', -0.05 * i, 1.8);
}

/** Lets icons fly to a counter; the caller adds what they stand for. */
export function flyResource(
  x: number,
  y: number,
  z: number,
  icon: string,
  targetId: string,
  n = 1,
  small = false,
): void {
  if (session.visitId) return;
  // Water has a counter of its own beside the wood's.
  const goal = icon === '💧' && targetId === 'res' ? 'pWaterP' : targetId;
  if (!small && goal === 'res') showPlus(`+${n} ${icon}`);
  project(x, y, z);
  // Chips and drops fly all the time somewhere on a large farm.
  if (small && Math.max(Math.abs(screenPoint.x), Math.abs(screenPoint.y)) > 1) return;
  for (let i = 0; i < Math.min(mostResources, n); i++) {
    launch(icon, small ? sizes.small : sizes.big, goal, -0.09 * i, small ? 1.6 : 1);
  }
}

/** From about where the point last projected is to the counter. */
function launch(icon: string, size: number, counter: string, t: number, speed: number): void {
  const x0 = screenX() + (Math.random() - 0.5) * 30;
  const y0 = screenY() + (Math.random() - 0.5) * 20;
  const { x: x1, y: y1 } = counterPlace(counter);
  coinFlights.push({ icon, size, x0, y0, x1, y1, t, speed, counter });
}

export function tickFlights(dt: number): void {
  for (let i = coinFlights.length - 1; i >= 0; i--) {
    const flight = coinFlights[i];
    if (!flight) continue;
    flight.t += dt * flight.speed;
    if (flight.t < 0) continue;
    if (flight.t < 1) {
      place(flight);
      continue;
    }
    coinFlights.splice(i, 1);
    bumpHud(flight.counter);
  }
}

/** In an arc, ever faster. */
function place({ icon, size, x0, y0, x1, y1, t }: Readonly<Flight>): void {
  const way = t * t;
  const x = x0 + (x1 - x0) * way;
  const y = y0 + (y1 - y0) * way - arcHeight * Math.sin(t * Math.PI);
  showIconOnScreen(x, y, icon, size);
}

/** What was gained, below the counter of the materials and all that hangs beside it. */
function showPlus(text: string): void {
  const plus = document.createElement('div');
  plus.className = 'resplus';
  plus.textContent = text;
  plus.style.translate = `${counterPlace('res').x}px ${hudHead.bottom}px`;
  uiLayer().append(plus);
  setTimeout(() => plus.remove(), plusMs);
}
