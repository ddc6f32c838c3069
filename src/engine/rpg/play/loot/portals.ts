// The town portal: a scroll is read, and two portals open.
import type { PortalSide, RpgGame } from '../game';

export function useScroll(_game: RpgGame): void {}

/** The scroll has been read to its end. */
export function openTownPortal(_game: RpgGame): void {}

export function usePortal(_game: RpgGame, _side: PortalSide): void {}

export function closePortals(_game: RpgGame): void {}
