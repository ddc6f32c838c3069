// Whoever carries goods: the farmer, a helper, a machine, a conveyor.
import type { Object3D } from 'three';
import type { BagItem } from '../save/state';

export interface StackLayer {
  readonly across: number;
  readonly along: number;
}

export interface Carrier {
  o: Object3D;
  /** Shows what is in the bag. */
  stack: Object3D;
  bag: BagItem[];
  /** How many lie side by side and one behind the other in each layer of the stack; one when absent. */
  layer?: StackLayer;
  /** How many things fit into the bag. */
  cap(): number;
  /** Seconds since the last thing was sold. */
  sellT?: number;
}
