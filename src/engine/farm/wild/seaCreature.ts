// What is remembered of each that lives in the sea or walks along it.
import type { Group } from 'three';
import type { Zone } from '../world/terrain/zone';

type Direction = 1 | -1;

interface Being {
  readonly o: Group;
  /** Along the coast. */
  dir: Direction;
  /** Its age in seconds. */
  t: number;
}

export interface Swimmer extends Being {
  readonly kind: 'swim';
  readonly sp: number;
}

export interface SailBoat extends Being {
  readonly kind: 'sail';
}

/** Somebody who walks on the wet sand. */
export interface Stroller extends Being {
  readonly kind: 'walk';
  readonly Z: Zone;
  /** How far from the water's edge. */
  readonly inland: number;
  /** Seconds until it stops, and how long it then stands. */
  stop: number;
  pause: number;
  /** When it leaves, unless somebody is looking. */
  readonly life: number;
}

export interface Leap extends Being {
  readonly kind: 'leap';
  readonly x: number;
  readonly z: number;
  readonly who: 'dolphin' | 'orca';
}

interface Pelican extends Being {
  readonly kind: 'fly';
}

export interface Crab extends Being {
  readonly kind: 'crab';
  readonly inland: number;
}

export type SeaCreature = Swimmer | SailBoat | Stroller | Leap | Pelican | Crab;
