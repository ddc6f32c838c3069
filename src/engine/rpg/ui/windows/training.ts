// The panel with which classes are tried.
import type { UiShell } from '../shell';

export function openTestPanel(_shell: UiShell): void {}
