// Tells who comes to the end of his land why he gets no farther, and how it grows.
import { showToast } from '../front/messages';
import { isSailing } from '../vehicles/driven';
import { coastAt } from '../world/terrain/coast';
import { frontierEdge } from '../world/terrain/frontier';
import { zoneUnder } from '../world/terrain/zones';
import { glanceAt } from './camera';
import { frameClock } from './clock';
import { showBorder } from './effects';
import { isOutsideFarm } from './ground/groundTests';
import { distance } from './math';
import { farmPlayer } from './player';
import { session } from './save/session';

const secondsBetweenNotes = 20;
const step = 0.1;
/** The farmer's feet stay on his side of the line. */
const behindFeet = 0.35;

let nextNote = 0;

/** He wants to go there. */
export function explainLandEnd(x: number, z: number): void {
  if (session.visitId || frameClock.time < nextNote || !isOutsideFarm(x, z)) return;
  const zone = zoneUnder(x, z);
  // Who stands on the shore is told more about the sea.
  if (!zone || (z > coastAt(x) && !isSailing())) return;
  nextNote = frameClock.time + secondsBetweenNotes;
  const pad = frontierEdge(zone);
  // From a boat the square that sells the sea may be far along the shore.
  if (isSailing() && pad) glanceAt(pad);
  else markBorder(x, z);
  const place = isSailing() ? 'o seu mar' : 'a sua terra';
  showToast(`🔒 Aqui acaba ${place}: ${pad ? `compre a área ${zone.name}` : 'compre áreas novas'} na marcação 🔒`);
}

/** Marks the ground where the straight way from the farmer to the place leaves his land. */
function markBorder(x: number, z: number): void {
  const at = { x: farmPlayer.o.position.x, z: farmPlayer.o.position.z };
  const away = distance(at, { x, z }) || 1;
  const dx = ((x - at.x) / away) * step;
  const dz = ((z - at.z) / away) * step;
  for (let way = 0; way < away && !isOutsideFarm(at.x + dx, at.z + dz); way += step) {
    at.x += dx;
    at.z += dz;
  }
  const isNorthSouth = isOutsideFarm(at.x + dx, at.z);
  if (isNorthSouth) at.x += Math.sign(dx) * behindFeet;
  else at.z += Math.sign(dz) * behindFeet;
  showBorder(at.x, at.z, isNorthSouth);
}
