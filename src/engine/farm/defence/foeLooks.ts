// Shows the enemies: each in its crowd, with its bar, and the way to the nearest while none is in sight.
import { frameClock } from '../core/clock';
import { isInView } from '../core/culling';
import { distance, nearest } from '../core/math';
import { farmPlayer } from '../core/player';
import { pointFromEdge } from '../front/edgeArrow';
import { showFoeBar, showIcon } from '../front/worldPictures';
import { activeHorde, pendingHorde } from './activeHorde';
import { drawCrowd, showInCrowd } from './crowds';
import { crowdOf, knownCrowds } from './foeFigures';
import { type Foe, type FoeKind, hordeCritters, seaAttackers, zombies } from './foes';
import { arePointedTo, fronts } from './fronts';
import { hordeKinds } from './hordeKinds';

interface Body {
  /** How high over the ground its bar is. */
  readonly bar: number;
  /** How fast it goes through its steps, in radians a second. */
  readonly pace: number;
  /** How high it hops. */
  readonly hop: number;
}

const bodies: Readonly<Record<FoeKind, Body>> = {
  zumbi: { bar: 2.2, pace: 5, hop: 0 },
  rato: { bar: 1, pace: 14, hop: 0.08 },
  gafanhoto: { bar: 1, pace: 9, hop: 0.6 },
  bicho: { bar: 1, pace: 14, hop: 0.08 },
  orca: { bar: 1.2, pace: 6, hop: 0 },
};

const lists = [zombies, hordeCritters, seaAttackers];
const chest = 1;
/** Units over the ground, and pixels. */
const sign = { height: 1, size: 40 };
const wholeTurn = 2 * Math.PI;
/** Whoever is hit ducks for a moment. */
const ducking = { seconds: 0.16, depth: 0.3 };

export function showFoes(dt: number): void {
  for (const list of lists) for (const foe of list) showFoe(foe, dt);
  for (const crowd of knownCrowds()) drawCrowd(crowd);
  const type = activeHorde?.type ?? pendingHorde;
  if (!type) return;
  const { icon } = hordeKinds[type];
  if (!activeHorde || activeHorde.left > 0) showFronts(icon);
  pointToNearest(icon);
}

/** A sign stands wherever enemies will still come from. */
function showFronts(icon: string): void {
  const height = sign.height + 0.12 * Math.sin(4 * frameClock.time);
  for (const { x, z } of fronts) showIcon(x, height, z, icon, 'rose', sign.size, 1);
}

/** Whoever sees none of them is shown the way; before the first has come, to where it will. */
function pointToNearest(icon: string): void {
  // Only one kind comes at a time.
  const foe = nearest(lists.find(list => list.length > 0) ?? [], awayFromFarmer);
  const front = activeHorde || arePointedTo() ? fronts[0] : undefined;
  pointFromEdge(foe ?? front ?? null, chest, icon);
}

function awayFromFarmer(foe: Foe): number {
  return distance(foe, farmPlayer.o.position);
}

function showFoe(foe: Foe, dt: number): void {
  const { kind, look, x, y, z, yaw, hp, max, doing } = foe;
  const { bar, pace, hop } = bodies[kind];
  foe.steps += dt * pace;
  if (hp < foe.seenHp) foe.hitAt = frameClock.time;
  foe.seenHp = hp;
  if (!isInView(x, 1, z, 1.5)) return;
  const height = y + Math.abs(Math.sin(foe.steps)) * hop;
  const ducked = Math.max(0, 1 - (frameClock.time - foe.hitAt) / ducking.seconds) * ducking.depth;
  const isStriking = doing === 'strike' && kind === 'zumbi';
  showInCrowd(crowdOf(kind, look), x, height, z, yaw, 1 - ducked, isStriking ? 1 : 0, (foe.steps / wholeTurn) % 1);
  showFoeBar(x, y + bar, z, Math.max(0, hp) / max);
}
