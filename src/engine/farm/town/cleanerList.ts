// The cleaning crew: one for each cleaning service.
import type { Walker } from '../core/ground/walking';
import type { Point } from '../core/math';
import type { FarmCharacter } from '../world/life/characters';
import type { LitterSeeker } from './litter';

export type Cleaner = FarmCharacter &
  Walker &
  LitterSeeker & {
    /** The spot of the service that he came with. */
    readonly service: string;
    readonly home: Readonly<Point>;
    /** Seconds for which he has swept the piece before him. */
    swept: number;
  };

export const cleaners: Cleaner[] = [];
