// The machines that drive and work by themselves, by the spots of their buildings.
import type { Group } from 'three';
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import type { FarmHelper } from '../core/crew/helpers';
import type { Point } from '../core/math';
import type { Carrier } from '../core/production/carrier';
import type { Factory, Producer } from '../core/production/producers';

export interface WorkMachine extends Carrier {
  /** The spot of its building. */
  readonly id: string;
  readonly name: string;
  readonly auto: NonNullable<BuildingEntry['auto']>;
  /** Where it waits, before its building. */
  readonly home: Readonly<Point>;
  readonly o: Group;
  /** The helper at its wheel. The farmer may sit there in his place. */
  driver: FarmHelper | null;
  hasPlayer: boolean;
  /** What it has claimed to collect from. */
  target: Producer | null;
  /** Where it brings what it has. */
  factory: Factory | null;
  isSelling: boolean;
  /** Seconds for which it has waited for more to collect, and until it looks around again. */
  waited: number;
  untilLook: number;
  way: MachineWay | null;
}

/** Planned once, and again when something new stands on the ground. */
export interface MachineWay {
  readonly key: number;
  readonly version: number;
  readonly points: Point[];
}

export const workMachines: Map<string, WorkMachine> = new Map();
