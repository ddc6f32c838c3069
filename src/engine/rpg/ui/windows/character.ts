// The character sheet, where attribute points are spent.
import type { UiShell } from '../shell';

export function renderChar(_shell: UiShell): void {}
