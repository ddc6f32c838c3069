// What a thing is, beside the pointer.
import type { UiShell } from '../shell';

/** Follows the pointer over all screens. */
export function bindTips(_shell: UiShell): void {}
