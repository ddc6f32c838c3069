// The litter that lies on the farm: what visitors leave behind, and dirt that comes by itself.
import { frameClock } from '../core/clock';
import { particleBurst } from '../core/effects';
import { lengthOf, nearest, type Point, toHundredth } from '../core/math';
import { session } from '../core/save/session';
import { farmState, type LitterItem } from '../core/save/state';
import { popText } from '../front/pops';

/** What it is: visitors leave wrappers and cups. */
export const litterKinds = { wrapper: 0, cup: 1, dirt: 2 };
export const mostLitter = 40;

const coinsEach = 3;
/** Out of so many pieces a material is made, by turns wood and stone. */
const piecesPerMaterial = 5;

/** Grows with every change of what lies there. */
export let litterVersion = 0;

/** Somebody who goes after one piece after the other. */
export interface LitterSeeker {
  target: LitterItem | null;
  /** Seconds since he set out for it. */
  sinceStart: number;
  /** Seconds until he looks around again. */
  untilLook: number;
}

const secondsBetweenLooks = 0.5;

/** The pieces that somebody is after, and until when, by the clock of the frames. */
const sought = new WeakMap<LitterItem, number>();

const nothing: readonly LitterItem[] = [];

export function litter(): readonly LitterItem[] {
  return farmState.litter ?? nothing;
}

/** Something falls to the ground. Where too much lies, the oldest piece is gone. */
export function dropLitter(x: number, z: number, kind: number): void {
  farmState.litter ??= [];
  const { litter } = farmState;
  if (litter.length >= mostLitter) litter.shift();
  litter.push([toHundredth(x), toHundredth(z), kind, Math.floor(1000 * Math.random())]);
  litterVersion++;
}

/** Whoever picks it up, the farm gets what it is worth; false when it has gone already. */
export function pickLitter(item: LitterItem): boolean {
  const at = litter().indexOf(item);
  if (at < 0) return false;
  farmState.litter?.splice(at, 1);
  litterVersion++;
  const [x, z] = item;
  particleBurst(x, z, '#cfeeff', 5);
  if (!session.visitId) recycle(x, z);
  return true;
}

/** Whoever comes by picks up all that lies so near; true when there was something. */
export function pickLitterAround({ x, z }: Readonly<Point>, reach: number): boolean {
  const lying = litter();
  const before = lying.length;
  for (let i = before - 1; i >= 0; i--) {
    const item = lying[i];
    if (item && lengthOf(item[0] - x, item[1] - z) < reach) pickLitter(item);
  }
  return lying.length < before;
}

function recycle(x: number, z: number): void {
  farmState.coins += coinsEach;
  farmState.recycled = (farmState.recycled ?? 0) + 1;
  if (farmState.recycled % piecesPerMaterial > 0) return;
  const material = farmState.recycled % (2 * piecesPerMaterial) === 0 ? 'pedra' : 'madeira';
  farmState.res[material]++;
  popText(x, 1.6, z, `♻️ +1 ${material}`, '#9be8a8');
}

/** What he goes after in this frame; when it is gone he looks around again. He has so many seconds for each. */
export function nextLitter(
  seeker: LitterSeeker,
  from: Readonly<Point>,
  seconds: number,
  dt: number,
): LitterItem | null {
  if (seeker.target && litter().includes(seeker.target)) {
    seeker.sinceStart += dt;
    return seeker.target;
  }
  seeker.target = null;
  seeker.untilLook -= dt;
  if (seeker.untilLook > 0) return null;
  seeker.untilLook = secondsBetweenLooks;
  seeker.sinceStart = 0;
  seeker.target = seekLitter(from, seconds);
  return seeker.target;
}

/** The nearest piece that nobody is after. It is left to whoever asks, for so many seconds. */
export function seekLitter(from: Readonly<Point>, seconds: number): LitterItem | null {
  const { time } = frameClock;
  const found = nearest(
    litter(),
    ([x, z]) => lengthOf(x - from.x, z - from.z),
    item => (sought.get(item) ?? 0) <= time,
  );
  if (!found) return null;
  sought.set(found, time + seconds);
  return found;
}
