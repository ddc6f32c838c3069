// Texts that rise from a point of the world and fade.
import { Vector3 } from 'three';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { iconOf } from './labelRules';
import { addLabel } from './labels';
import { isInSight, type Pin, put, screenX, screenY } from './screen';
import { showIcon } from './worldPictures';

interface FloatingText {
  readonly text: string;
  readonly colour: string;
  readonly start: Readonly<Point>;
  readonly place: Vector3;
  /** Made when it comes into sight: most rise where nobody looks. */
  pin?: Pin;
  readonly seconds: number;
  t: number;
}

const popSeconds = 1.1;
/** Whoever reads a text needs a moment to see it, and so long for its letters. */
const reading = { glance: 0.5, lettersPerSecond: 16 };
/** So high, however long it takes. */
const popRise = 1.65;
/** Texts rise so near the farmer, long ones nearer; equal ones that rise this close together are one. */
const popReach = { any: 11, long: 7, chorus: 9 };
const longPop = 12;
const iconSize = 28;

/** Gains and costs of the farm's owner, which are no news for a visitor. */
const ownersPops = ['+', '-', '🪙', '⚡', '🛤', '🌡'];

const floatingTexts: FloatingText[] = [];

export function popText(x: number, y: number, z: number, text: string, colour = ''): void {
  if (session.visitId && ownersPops.some(start => text.startsWith(start))) return;
  const place = new Vector3(x, y, z);
  if (distance(place, farmPlayer.o.position) > (text.length > longPop ? popReach.long : popReach.any)) return;
  if (floatingTexts.some(other => other.text === text && distance(other.start, place) < popReach.chorus)) return;
  const seconds = Math.max(popSeconds, reading.glance + text.length / reading.lettersPerSecond);
  floatingTexts.push({ text, colour, place, start: { x, z }, seconds, t: 0 });
}

export function tickPops(dt: number): void {
  for (let i = floatingTexts.length - 1; i >= 0; i--) {
    const pop = floatingTexts[i];
    if (!pop) continue;
    pop.t += dt;
    pop.place.y += (popRise / pop.seconds) * dt;
    if (pop.t <= pop.seconds) {
      showPop(pop);
      continue;
    }
    pop.pin?.element.remove();
    floatingTexts.splice(i, 1);
  }
}

function showPop(pop: FloatingText): void {
  const { place, text, colour, seconds, t } = pop;
  const alpha = Math.min(1, (seconds - t) / popSeconds);
  if (iconOf(text) === text) {
    showIcon(place.x, place.y, place.z, text, 'none', iconSize, alpha);
    return;
  }
  if (!isInSight(place.x, place.y, place.z)) return;
  if (!pop.pin) {
    const element = addLabel('pop');
    element.textContent = text;
    element.style.color = colour;
    element.style.display = 'block';
    pop.pin = { element, left: Number.NaN, top: Number.NaN };
  }
  put(pop.pin, screenX(), screenY(), true);
  pop.pin.element.style.opacity = alpha.toFixed(2);
}
