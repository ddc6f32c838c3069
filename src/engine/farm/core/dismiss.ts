// How animals, people, buildings and machines leave the farm for good, with all that the graphics card kept for them.
import type { Object3D } from 'three';
import { releaseTree } from '../../base/shared';

export function dismiss(thing: Object3D): void {
  thing.removeFromParent();
  releaseTree(thing);
}

/** Asks each whether it stays, and dismisses those that don't. Where the answer is their step of a frame, `dt` goes with it. */
export function keepOnly<T extends { readonly o: Object3D }>(
  things: T[],
  stays: (thing: T, dt: number) => boolean,
  dt = 0,
): void {
  for (let i = things.length - 1; i >= 0; i--) {
    const thing = things[i];
    if (!thing || stays(thing, dt)) continue;
    dismiss(thing.o);
    things.splice(i, 1);
  }
}
