// What a tap on a label over the world means: the thing that the label tells of.
import { edgeArrow } from '../front/edgeArrow';
import { element } from '../front/hud';
import { isOnLabel } from '../front/labels';
import { project, screenX, screenY } from '../front/screen';
import { arrowGoal } from '../front/taskPlace';
import { taskArrow } from '../front/tutorial';
import { obstacles } from '../world/gathering/obstacles';
import { strayCows } from '../world/life/strayCows';
import { cowMergeTier } from './building/mergeable';
import { pads } from './building/pads';
import { type FarmHelper, helpers } from './crew/helpers';
import { pantryDoor, pantryThing } from './crew/pantry';
import { cowMergePadPos, houseFront, salesPoint } from './ground/places';
import { spotById } from './ground/spots';
import { distance, nearest, type Point } from './math';
import { farmPlayer } from './player';
import { restSigns } from './production/converters';
import { isProducerReady } from './production/producerRules';
import { accessOf, type Bed, type Producer, producers } from './production/producers';
import { marketLabel } from './production/selling';
import { labelledThings, type TapTarget } from './tapTargets';

interface Labelled {
  /** Where the thing stands, or is reached. */
  readonly place: Readonly<Point>;
  readonly thing?: TapTarget;
  readonly helper?: FarmHelper;
}

/** The yellow arrow in a finger's eyes, in pixels from its middle. */
const arrowReach = 26;

/** Where the yellow arrow leads, if a point of the window lies on it: over its goal, or at the window's edge. */
export function pointedAt(x: number, y: number): Readonly<Point> | undefined {
  if (!arrowGoal) return undefined;
  const { x: worldX, y: height, z } = taskArrow.position;
  project(worldX, height, z);
  const middle = edgeArrow.isShown ? edgeArrow : { x: screenX(), y: screenY() };
  return Math.hypot(middle.x - x, middle.y - y) < arrowReach ? arrowGoal : undefined;
}

/** What the label under a point of the window tells of. */
export function labelledAt(x: number, y: number): Labelled | undefined {
  for (const [label, meaning] of labels()) {
    if (label && isOnLabel(label, x, y)) return meaning();
  }
  return undefined;
}

function* labels(): Generator<[HTMLElement | undefined, () => Labelled]> {
  for (const { label, spec } of pads.values()) yield [label, () => ({ place: spec })];
  for (const producer of producers) yield [producer.bubble, () => producerOf(producer)];
  for (const obstacle of obstacles) {
    yield [obstacle.label, () => ({ place: obstacle, thing: { kind: 'obstacle', obstacle } })];
  }
  for (const [spot, sign] of restSigns) yield [sign, () => converterOn(spot)];
  for (const { label, o } of strayCows) yield [label, () => ({ place: o.position })];
  for (const helper of helpers) yield [helper.tag, () => ({ place: helper.o.position, helper })];
  for (const [label, thing] of labelledThings()) yield [label, () => ({ place: thing.place, thing })];
  yield [element('pantry'), () => ({ place: pantryDoor, thing: pantryThing })];
  // Written out it is a button.
  if (cowMergeTier() !== undefined) yield [element('penTag'), () => ({ place: cowMergePadPos })];
  yield [marketLabel, () => ({ place: salesPoint })];
}

function converterOn(spot: string): Labelled {
  const place = houseFront(spotById(spot) ?? farmPlayer.o.position);
  return { place, thing: { kind: 'converter', spot, place } };
}

function producerOf(labelled: Producer): Labelled {
  const producer = (labelled.kind === 'bed' && bedOf(labelled.group.beds)) || labelled;
  return { place: accessOf(producer), thing: { kind: 'producer', producer } };
}

/** One bubble tells of all beds of a group: the nearest of those is meant that it calls the farmer to. */
function bedOf(beds: readonly Bed[]): Bed | undefined {
  const called = [beds.filter(isProducerReady), beds.filter(({ wet }) => !wet), beds].find(({ length }) => length > 0);
  return nearest(called ?? [], bed => distance(bed, farmPlayer.o.position));
}
