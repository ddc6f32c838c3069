// The chest in which things are kept at home.
import type { UiShell } from '../shell';

export function openStash(_shell: UiShell): void {}

export function renderStash(_shell: UiShell): void {}
