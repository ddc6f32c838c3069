// What can be bought on the ground, in what order, and how a price is paid: plain rules.
import type { Spot, Zone } from '../../world/terrain/zone';
import { type Point, round } from '../math';

export type PadSpec = Readonly<Point> & { readonly id: string } & (
    | { readonly kind: 'spot' }
    | { readonly kind: 'ruin'; readonly price: number; readonly spot: string; readonly type: string }
    | { readonly kind: 'bridge'; readonly price: number; readonly col: number }
    | { readonly kind: 'zone'; readonly price: number; readonly zone: Zone }
    /** `full`: there is no bed for another helper. */
    | { readonly kind: 'hire'; readonly price: number; readonly full: boolean }
    | { readonly kind: 'cow'; readonly price: number }
    | { readonly kind: 'merge'; readonly price: number; readonly tier: number }
  );

type PadOf<Kind extends PadSpec['kind']> = Extract<PadSpec, { kind: Kind }>;

/** What the farm has to offer just now. */
export interface PadOffers {
  /** Build spots with nothing on them. */
  readonly freeSpots: readonly Spot[];
  /** Ruins on their spots; `price` is the catalog's for a new building of the kind. */
  readonly ruins: readonly (Readonly<Point> & {
    readonly spot: string;
    readonly type: string;
    readonly price: number;
  })[];
  readonly bridges: readonly (Readonly<Point> & { readonly col: number })[];
  readonly zones: readonly { readonly zone: Zone; readonly edges: readonly Readonly<Point>[] }[];
  readonly hire: Readonly<Point> & { readonly price: number; readonly full: boolean };
  /** Absent while the pens are full. */
  readonly cow?: Readonly<Point> & { readonly price: number };
  readonly merge?: Readonly<Point> & { readonly tier: number };
}

const bridgePrice = 20_000;

export function listPads({ freeSpots, ruins, bridges, zones, hire, cow, merge }: PadOffers): PadSpec[] {
  return [
    ...freeSpots.map(({ id, x, z }): PadOf<'spot'> => ({ id, kind: 'spot', x, z })),
    ...ruins.map(({ x, z, spot, type, price }): PadOf<'ruin'> => {
      return { id: `r_${spot}`, kind: 'ruin', x, z, spot, type, price: round((price * 0.6) / 10) * 10 };
    }),
    ...bridges.map(({ x, z, col }): PadOf<'bridge'> => {
      return { id: `br${col}`, kind: 'bridge', x, z: z + 0.1, col, price: bridgePrice };
    }),
    ...zones.flatMap(({ zone, edges }) =>
      edges.map(({ x, z }, index): PadOf<'zone'> => {
        return { id: zonePadId(zone.key, index), kind: 'zone', x, z, zone, price: zone.price };
      }),
    ),
    { id: 'hire', kind: 'hire', x: hire.x, z: hire.z, price: hire.full ? 0 : hire.price, full: hire.full },
    ...(cow ? [{ id: 'cow', kind: 'cow', ...cow } as const] : []),
    ...(merge ? [{ id: `merge${merge.tier}`, kind: 'merge', price: 0, ...merge } as const] : []),
  ];
}

function zonePadId(key: string, index: number): string {
  return index ? `z_${key}#${index}` : `z_${key}`;
}

/** Whether a pad with this id sells the zone: it has one on every side that touches the farm. */
export function sellsZone(padId: string, zoneKey: string): boolean {
  return padId === `z_${zoneKey}` || padId.startsWith(`z_${zoneKey}#`);
}

/**
 * So many seconds the farmer stands still on a pad before it takes what is left of its price, or gives back what lies there
 * too much. What the player hasn't clearly meant, or can't pay, takes nothing without a tap.
 */
export function secondsToPay(rest: number, coins: number, isMeant: boolean): number {
  return rest < 0 || (isMeant && rest <= coins) ? 0.5 : Number.POSITIVE_INFINITY;
}

/** The coins that go onto a pad in one step: any price is paid in at most 40. */
export function paymentStep(price: number, paid: number, coins: number): number {
  return Math.min(Math.max(1, Math.ceil(price / 40)), coins, price - paid);
}
