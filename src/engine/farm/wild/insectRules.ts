// Which insects fly where: each source draws some of them, the nearest sources first.
import { distance, type Point } from '../core/math';

export type InsectKind = 'bee' | 'butterfly' | 'firefly';

/** Something that insects circle. */
export interface InsectSource extends Readonly<Point> {
  readonly y: number;
  /** The chance that one of them is a bee; at night all are fireflies. */
  readonly bee: number | 'fly';
  /** How many it draws. */
  readonly n: number;
}

export interface Insect {
  readonly kind: InsectKind;
  /** Of its wings; nothing of a bee. */
  readonly colour: string;
  readonly size: number;
  x: number;
  y: number;
  z: number;
  yaw: number;
  /** How far it is on its round. */
  ph: number;
  readonly r: number;
  readonly sp: number;
  /** What it circles. */
  a: InsectSource;
}

export const mostInsects = 18;

/** So much larger than life that they are seen from where the camera stands. */
export const insectSizes: Readonly<Record<InsectKind, number>> = { bee: 2.1, butterfly: 2.3, firefly: 1 };

/** The same place when there are only fireflies. */
export function atNight(source: InsectSource): InsectSource {
  return { ...source, y: 0.4 + 0.6 * source.y, bee: 'fly' };
}

/** A place for each insect, those around the farmer first: he sees no others. */
export function insectSlots(sources: readonly InsectSource[], from: Readonly<Point>, most: number): InsectSource[] {
  return sources
    .toSorted((a, b) => distance(a, from) - distance(b, from))
    .flatMap(source => new Array<InsectSource>(source.n).fill(source))
    .slice(0, most);
}

export function insectKindAt({ bee }: InsectSource, random: () => number = Math.random): InsectKind {
  if (bee === 'fly') return 'firefly';
  return random() < bee ? 'bee' : 'butterfly';
}

/** By day nobody glows, at night everybody does. */
export function suitsHour({ kind }: Insect, { bee }: InsectSource): boolean {
  return (kind === 'firefly') === (bee === 'fly');
}
