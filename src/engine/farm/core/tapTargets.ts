// What a tap on a thing of the world means: the thing's root carries it, whatever meshes it is drawn with.
import type { Object3D } from 'three';
import type { Obstacle } from '../world/gathering/obstacles';
import type { FarmHelper } from './crew/helpers';
import type { Point } from './math';
import type { Producer } from './production/producers';

export type TapTarget =
  | { readonly kind: 'producer'; readonly producer: Producer }
  | { readonly kind: 'obstacle'; readonly obstacle: Obstacle }
  /** Something before which the farmer has to stand. */
  | { readonly kind: 'place'; readonly place: Readonly<Point> }
  /** A green square that a building can be moved to. */
  | { readonly kind: 'moveMark'; readonly spot: string }
  /** The plus in the gap between two spots. */
  | { readonly kind: 'miniMark'; readonly spot: string }
  | { readonly kind: 'mini'; readonly spot: string }
  /** A machine that a tap stops and sets going again. */
  | { readonly kind: 'converter'; readonly spot: string; readonly place: Readonly<Point> }
  | Thing;

/** Something that knows itself what a tap on it means. */
export interface Thing {
  readonly kind: 'thing';
  /** It stands where others are meant: a pad under the tap comes first. */
  readonly givesWay?: boolean;
  /** Where it is: the place goes with it. */
  readonly place: Readonly<Point>;
  /** Nobody else was meant; `runs` after two quick taps. */
  onTap?(runs: boolean): void;
  /** The player sends that helper to it. */
  onSend?(helper: FarmHelper): void;
}

const targets = new Map<Object3D, TapTarget>();
const labels = new Map<Object3D, HTMLElement>();

/** Makes an object of the scene answer to taps, and the label that hangs over it. */
export function setTapTarget(root: Object3D, target: TapTarget, label?: HTMLElement): void {
  targets.set(root, target);
  if (label) labels.set(root, label);
}

export function dropTapTarget(root: Object3D): void {
  targets.delete(root);
  labels.delete(root);
}

export function* labelledThings(): Generator<[label: HTMLElement, thing: Thing]> {
  for (const [root, label] of labels) {
    const target = targets.get(root);
    if (target?.kind === 'thing') yield [label, target];
  }
}

/** All things that answer to taps, for the ray to be tried on. */
export function tappableThings(): ReadonlyMap<Object3D, TapTarget> {
  return targets;
}
