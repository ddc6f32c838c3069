// Doors that lead to other levels, their chests, and travel.
import type { RpgGame, RpgProp, Waypoint } from '../game';

export function useProp(_game: RpgGame, _prop: RpgProp): void {}

export function travel(_game: RpgGame, _to: Waypoint): void {}
