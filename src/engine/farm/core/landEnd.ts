// Tells who comes to the end of his land, or of his sea, why he gets no farther, and how it grows.
import { formatNumber } from '../front/format';
import { showToast } from '../front/messages';
import { isSailing } from '../vehicles/driven';
import { coastAt } from '../world/terrain/coast';
import { frontierEdge, frontierZones } from '../world/terrain/frontier';
import { zoneUnder } from '../world/terrain/zones';
import { glanceAt } from './camera';
import { frameClock } from './clock';
import { showBorder } from './effects';
import { isBeyondLand } from './ground/groundTests';
import { distance, nearest } from './math';
import { farmPlayer } from './player';
import { session } from './save/session';

const secondsBetweenNotes = 20;
const step = 0.1;
/** The farmer's feet stay on his side of the line. */
const behindFeet = 0.35;

let nextNote = 0;
let knowsSeaEnd = false;

/** He wants to go there. */
export function explainLandEnd(x: number, z: number): void {
  if (session.visitId || frameClock.time < nextNote || !isBeyondLand(x, z)) return;
  if (isSailing()) {
    if (z > coastAt(x)) explainSeaEnd(x, z);
    return;
  }
  const zone = zoneUnder(x, z);
  // Who stands on the shore is told more about the sea.
  if (!zone || z > coastAt(x)) return;
  nextNote = frameClock.time + secondsBetweenNotes;
  markBorder(x, z);
  const offer = frontierEdge(zone) ? `compre a área ${zone.name}` : 'compre áreas novas';
  showToast(`🔒 Aqui acaba a sua terra: ${offer} na marcação 🔒`);
}

/** In words only once: later the line is enough. */
function explainSeaEnd(x: number, z: number): void {
  nextNote = frameClock.time + secondsBetweenNotes;
  const waters = frontierZones().filter(({ shoal, island }) => shoal && !island);
  const sea = nearest(waters, water => distance(water, { x, z }));
  const pad = sea && frontierEdge(sea);
  if (!pad || knowsSeaEnd) {
    markBorder(x, z);
    return;
  }
  knowsSeaEnd = true;
  // The square that sells it may be far along the shore.
  glanceAt(pad);
  showToast(`⛵ Sua baía acaba aqui. O mar aberto custa 🪙 ${formatNumber(sea.price)}: compre na marcação 🔒`);
}

/** Marks the ground where the straight way from the farmer to the place leaves his land. */
function markBorder(x: number, z: number): void {
  const at = { x: farmPlayer.o.position.x, z: farmPlayer.o.position.z };
  const away = distance(at, { x, z }) || 1;
  const dx = ((x - at.x) / away) * step;
  const dz = ((z - at.z) / away) * step;
  for (let way = 0; way < away && !isBeyondLand(at.x + dx, at.z + dz); way += step) {
    at.x += dx;
    at.z += dz;
  }
  const isNorthSouth = isBeyondLand(at.x + dx, at.z);
  if (isNorthSouth) at.x += Math.sign(dx) * behindFeet;
  else at.z += Math.sign(dz) * behindFeet;
  showBorder(at.x, at.z, isNorthSouth);
}
