// The walls of the farm: where some can stand, which do, and how much those under attack still bear.
import { farmState } from '../core/save/state';
import { wallKinds } from './wallKinds';
import { computeWallSlots, type WallSlot } from './wallSlots';

/** By id. Another one whenever the farm's borders have moved. */
export let wallSlots: ReadonlyMap<string, WallSlot> = new Map();

/** What stops an enemy. Another list whenever a piece was built, has fallen or is gone. */
export let standingWalls: readonly WallSlot[] = [];

/** What the beasts of the sea go for. */
export let standingSeaWalls: readonly WallSlot[] = [];

/** Grows with every change of what stands. */
export let wallRevision = 0;

/** What damaged pieces still bear; the others are whole. */
export const wallHp = new Map<string, number>();

export function measureBorders(): void {
  wallSlots = computeWallSlots();
  wallsChanged();
}

/** Whoever builds, breaks or removes a piece says so. */
export function wallsChanged(): void {
  standingWalls = [...wallSlots.values()].filter(({ id }) => wallOn(id) && !isFallen(id));
  standingSeaWalls = standingWalls.filter(({ isSea }) => isSea);
  wallRevision++;
}

/** The kind of the piece there, fallen or not. */
export function wallOn(slotId: string): string | undefined {
  const kind = farmState.walls?.[slotId];
  return kind !== undefined && wallKinds[kind] ? kind : undefined;
}

export function isFallen(slotId: string): boolean {
  return wallOn(slotId) !== undefined && !!farmState.wallBroken?.[slotId];
}

/** The slots of the same side without a wall. */
export function freeSlotsBeside({ edge }: WallSlot): WallSlot[] {
  return [...wallSlots.values()].filter(slot => slot.edge === edge && !wallOn(slot.id));
}

/** Takes away the walls that stand on no border any more, and pays back what they cost. */
export function refundLostWalls(): number {
  const { walls = {}, wallBroken = {} } = farmState;
  let refund = 0;
  for (const [id, kind] of Object.entries(walls)) {
    if (wallSlots.has(id)) continue;
    refund += wallKinds[kind]?.price ?? 0;
    delete walls[id];
    delete wallBroken[id];
    wallHp.delete(id);
  }
  farmState.coins += refund;
  return refund;
}
