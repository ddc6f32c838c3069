// The enemies that are about just now, for all who hunt them, flee from them or draw them.
import type { Point } from '../core/math';
import type { Bed } from '../core/production/producers';
import type { FarmCharacter } from '../world/life/characters';
import { activeHorde } from './activeHorde';

export type FoeKind = 'zumbi' | 'rato' | 'gafanhoto' | 'bicho' | 'orca';

/** What an enemy goes for. At the house itself it does no harm. */
export type Prey = { readonly place: Readonly<Point> } & (
  | { readonly kind: 'building' | 'wall'; readonly id: string }
  | { readonly kind: 'person'; readonly person: FarmCharacter }
  | { readonly kind: 'bed'; readonly bed: Bed }
  | { readonly kind: 'pantry' | 'house' }
);

/** Whoever sets `hp` to 0 has beaten it: it goes in the next frame, and pays what it drops. */
export interface Foe extends Point {
  readonly kind: FoeKind;
  /** Which of the kind's figures it has. */
  readonly look: number;
  hp: number;
  readonly max: number;
  /** What it had in the last frame, and when it was last hit, by the farm's clock. */
  seenHp: number;
  hitAt: number;
  /** Over the ground. */
  y: number;
  /** Where it looks, as the turn about the upright axis. */
  yaw: number;
  /** How far it is in its steps. */
  steps: number;
  doing: 'walk' | 'strike';
  prey: Prey | null;
  /** The scarecrow that it runs away from. */
  scaredOf: Readonly<Point> | null;
  /** Where it came from, and goes when it has had enough. */
  readonly from: Readonly<Point>;
  /** Seconds until it strikes again, and until it looks around for something better. */
  untilBlow: number;
  untilLook: number;
  /** Seconds for which somebody has touched it. */
  touched: number;
}

/** Who walks at night, and wants the buildings. */
export const zombies: Foe[] = [];
/** Rats, locusts and hungry animals, who want the crops and the pantry. */
export const hordeCritters: Foe[] = [];
/** Who comes out of the sea. */
export const seaAttackers: Foe[] = [];

/** Whom helpers, soldiers and towers fight: nobody on land reaches what swims. */
export function hordeEnemies(): readonly Foe[] {
  return activeHorde?.type === 'zumbi' ? zombies : hordeCritters;
}

export function makeFoe(kind: FoeKind, look: number, hp: number, place: Readonly<Point>): Foe {
  const { x, z } = place;
  return {
    kind,
    look,
    hp,
    max: hp,
    seenHp: hp,
    hitAt: Number.NEGATIVE_INFINITY,
    x,
    y: 0,
    z,
    yaw: 0,
    steps: 2 * Math.PI * Math.random(),
    doing: 'walk',
    prey: null,
    scaredOf: null,
    from: { x, z },
    untilBlow: 0,
    untilLook: 0,
    touched: 0,
  };
}
