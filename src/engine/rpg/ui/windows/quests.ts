// The log of quests.
import type { UiShell } from '../shell';

export function renderQuests(_shell: UiShell): void {}
