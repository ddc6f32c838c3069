// Talks with people.
import type { RpgUnit } from '../../play/unit';
import type { UiShell } from '../shell';

export function openDialog(_shell: UiShell, _npc: RpgUnit): void {}
