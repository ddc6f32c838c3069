// The first moments of a cow that three others have become, or that hatches: the player sees her, in a light, with her name.
import type { Group } from 'three';
import { glanceAt } from '../../core/camera';
import { cowBreeds } from '../../core/catalog/goods';
import { lightBeam, particleBurst } from '../../core/effects';
import type { PenCow } from '../../core/production/producers';
import { farmScene } from '../../core/stage';
import { addLabel, hideLabel, pinLabel } from '../../front/labels';
import { makeFoodModel } from '../models/goodsModels';

/** As long as she stands still, with her name over her. */
const moment = 7;
/** The camera goes back to the farmer as soon as she has been seen. */
const glances = { merged: 3, hatched: 5 };
/** The first beam waits until she is in sight, and longer while there is an egg to see. */
const beams = { first: 0.4, hatching: 2, pause: 1, count: 3 };
const nameHeight = 2.1;
const eggSize = 1.3;
const shell = '#fff2dc';
/** The size of a cow that nobody sees yet. */
const unborn = 0.001;

let newest: PenCow['obj'] | undefined;
let left = 0;
let untilBeam = 0;
let beamsLeft = 0;
let name: HTMLElement | undefined;
/** She is still in it. */
let egg: Group | null = null;
/** Told when she is out. */
let onHatched: (() => void) | undefined;

/** With `hatched` she comes out of an egg. */
export function presentCow(cow: PenCow, hatched?: () => void): void {
  openEgg();
  newest = cow.obj;
  left = moment;
  untilBeam = hatched ? beams.hatching : beams.first;
  beamsLeft = beams.count;
  cow.wait = moment;
  name ??= addLabel('vsay born');
  name.textContent = `🐄 Vaca ${cowBreeds[cow.tier]?.name ?? ''}`;
  glanceAt(newest.position, hatched ? glances.hatched : glances.merged);
  if (!hatched) return;
  layEgg(newest);
  if (egg) onHatched = hatched;
  else hatched();
}

export function tickNewCow(dt: number): void {
  if (!newest || !name) return;
  left -= dt;
  if (left <= 0 || !newest.parent) {
    openEgg();
    newest = undefined;
    hideLabel(name);
    return;
  }
  const { x, z } = newest.position;
  untilBeam -= dt;
  if (egg) egg.rotation.z = 0.2 * Math.sin(24 * untilBeam) * Math.max(0, 1 - untilBeam / beams.hatching);
  else pinLabel(x, nameHeight, z, name);
  if (untilBeam > 0 || beamsLeft === 0) return;
  openEgg();
  untilBeam = beams.pause;
  beamsLeft--;
  lightBeam(x, z);
}

function layEgg(cow: PenCow['obj']): void {
  egg = makeFoodModel('ovo', eggSize);
  if (!egg) return;
  egg.position.copy(cow.position);
  farmScene.add(egg);
  cow.scale.multiplyScalar(unborn);
}

/** Out she comes, if there is one. */
function openEgg(): void {
  if (!egg || !newest) return;
  particleBurst(egg.position.x, egg.position.z, shell, 20);
  egg.removeFromParent();
  egg = null;
  newest.scale.divideScalar(unborn);
  onHatched?.();
  onHatched = undefined;
}
