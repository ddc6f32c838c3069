// Bees, butterflies and fireflies.

import { coarsePointer } from '../../base/frameLoop';
import { isInView } from '../core/culling';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { drawInsects } from './insectLooks';
import {
  type Insect,
  type InsectSource,
  insectKindAt,
  insectSizes,
  insectSlots,
  mostInsects,
  suitsHour,
} from './insectRules';
import { insectSources } from './insectSources';

/**
 * With a coarse pointer at most ten are asked for; otherwise the limit is mostInsects.
 */
const mostHere = coarsePointer ? 10 : mostInsects;
const pause = 2;
/** Nobody flies farther from one blossom to the next: he goes, and another one comes there. */
const longestFlight = 7;
const wingColours = ['#ff8a3a', '#6ab0ff', '#ffd84a', '#ff6ab0', '#ffffff'];

export const insects: Insect[] = [];
const seen: Insect[] = [];
let insectTimer = 0;

export function tickInsects(dt: number): void {
  // Places are dealt out anew every two seconds, and at once on the first tick, since the timer
  // starts at 0. Flying goes on every frame.
  insectTimer -= dt;
  if (insectTimer <= 0) {
    insectTimer = pause;
    settle(insectSlots(insectSources(), farmPlayer.o.position, mostHere));
  }
  // The same array is emptied and refilled each frame. Insects out of view still fly, so they are
  // in the right place when the camera finds them.
  seen.length = 0;
  for (const insect of insects) {
    fly(insect, dt);
    if (isInView(insect.x, insect.y, insect.z, 0.5)) seen.push(insect);
  }
  drawInsects(seen);
}

/** Whoever has a place at his source keeps it; the others move on to the places that are left. */
function settle(slots: InsectSource[]): void {
  const idle: Insect[] = [];
  for (const insect of insects) {
    // Places are compared by position, not by object. A claimed slot is spliced out, so that no
    // second insect can take it.
    const at = slots.findIndex(source => distance(insect.a, source) === 0 && suitsHour(insect, source));
    if (at >= 0) slots.splice(at, 1);
    else idle.push(insect);
  }
  // This waits until all who stay have claimed their slots; otherwise a mover could take a place
  // from its owner. Walking through idle also makes it harmless to splice insects.
  for (const insect of idle) {
    const at = slots.findIndex(source => distance(insect.a, source) < longestFlight && suitsHour(insect, source));
    const [source] = at >= 0 ? slots.splice(at, 1) : [];
    // Only the anchor changes: fly() then carries it over bit by bit.
    if (source) insect.a = source;
    else insects.splice(insects.indexOf(insect), 1);
  }
  for (const source of slots) insects.push(newInsect(source));
}

function newInsect(source: InsectSource): Insect {
  const { x, y, z } = source;
  const kind = insectKindAt(source);
  const colour = kind === 'butterfly' ? (wingColours[Math.floor(Math.random() * wingColours.length)] ?? '') : '#ffffff';
  const round = { ph: Math.random() * 6, r: 0.3 + Math.random() * 0.9, sp: 0.8 + Math.random() * 1.6 };
  return { kind, colour, size: insectSizes[kind], x, y, z, yaw: 0, ...round, a: source };
}

function fly(insect: Insect, dt: number): void {
  const { a, r } = insect;
  // The share of the gap closed this frame: 0.3 at dt 0.1, and never above 1, so a long frame
  // can't overshoot.
  const part = Math.min(1, 3 * dt);
  insect.ph += dt * insect.sp;
  const { ph } = insect;
  const dx = (a.x + r * Math.cos(ph) + 0.2 * Math.sin(2.3 * ph) - insect.x) * part;
  const dz = (a.z + r * Math.sin(1.3 * ph) - insect.z) * part;
  insect.x += dx;
  insect.y += (a.y + 0.25 * Math.sin(3.1 * ph) - insect.y) * part;
  insect.z += dz;
  // Without movement the old yaw stays, as atan2(0, 0) would turn it to 0.
  if (dx || dz) insect.yaw = Math.atan2(dx, dz);
}
