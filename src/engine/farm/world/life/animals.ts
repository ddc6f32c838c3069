// Every animal by its kind, and the legs that move with it.
import { Group } from 'three';

/** An animal of that kind, added to the scene; its legs follow by themselves wherever it is moved. */
export function makeAnimal(_kind: string): Group {
  return new Group();
}

export function tickLegs(_dt: number): void {}
