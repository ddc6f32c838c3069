// What the hero wears and carries.
import type { UiShell } from '../shell';

/** Hides it while it is closed. */
export function renderInventory(_shell: UiShell): void {}
