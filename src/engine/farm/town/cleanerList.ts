// The cleaning crew: one for each cleaning service.
import type { Walker } from '../core/ground/walking';
import type { Point } from '../core/math';
import type { LitterItem } from '../core/save/state';
import type { FarmCharacter } from '../world/life/characters';

export type Cleaner = FarmCharacter &
  Walker & {
    /** The spot of the service that he came with. */
    readonly service: string;
    readonly home: Readonly<Point>;
    target: LitterItem | null;
    /** Seconds since he set out for it, and for which he has swept it. */
    sinceStart: number;
    swept: number;
    /** Seconds until he looks around again. */
    untilLook: number;
  };

export const cleaners: Cleaner[] = [];
