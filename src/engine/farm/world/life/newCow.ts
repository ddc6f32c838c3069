// The first moments of a cow that three others have become: the player sees her, in a light, with her name.
import { glanceAt } from '../../core/camera';
import { cowBreeds } from '../../core/catalog/goods';
import { lightBeam } from '../../core/effects';
import type { PenCow } from '../../core/production/producers';
import { addLabel, hideLabel, pinLabel } from '../../front/labels';

/** As long as the camera stays with her. */
const moment = 7;
/** The first beam waits until she is in sight. */
const beams = { first: 0.4, pause: 1, count: 3 };
const nameHeight = 2.1;

let newest: PenCow['obj'] | undefined;
let left = 0;
let untilBeam = 0;
let beamsLeft = 0;
let name: HTMLElement | undefined;

export function presentCow(cow: PenCow): void {
  newest = cow.obj;
  left = moment;
  untilBeam = beams.first;
  beamsLeft = beams.count;
  cow.wait = moment;
  name ??= addLabel('vsay born');
  name.textContent = `🐄 Vaca ${cowBreeds[cow.tier]?.name ?? ''}`;
  glanceAt(newest.position);
}

export function tickNewCow(dt: number): void {
  if (!newest || !name) return;
  left -= dt;
  if (left <= 0 || !newest.parent) {
    newest = undefined;
    hideLabel(name);
    return;
  }
  const { x, z } = newest.position;
  pinLabel(x, nameHeight, z, name);
  untilBeam -= dt;
  if (untilBeam > 0 || beamsLeft === 0) return;
  untilBeam = beams.pause;
  beamsLeft--;
  lightBeam(x, z);
}
