// The travel points that the hero knows.
import type { Waypoint } from '../../play/game';
import type { UiShell } from '../shell';

export function openWaypoints(_shell: UiShell, _here: Waypoint): void {}
