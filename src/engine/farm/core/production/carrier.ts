// Whoever carries goods: the farmer, a helper, a machine, a conveyor.
import type { Object3D } from 'three';
import type { BagItem } from '../save/state';

export interface Carrier {
  o: Object3D;
  /** Shows what is in the bag. */
  stack: Object3D;
  bag: BagItem[];
  /** How many things fit into the bag. */
  cap(): number;
  /** Seconds since the last thing was sold. */
  sellT?: number;
}
