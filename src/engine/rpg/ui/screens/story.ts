// Stories, page by page, the end of a life, and what comes after the ending.
import type { StoryPage } from '../../data/design';
import type { UiShell } from '../shell';

export function openStory(_shell: UiShell, _pages: readonly StoryPage[], _done: () => void): void {}

export function openDeath(_shell: UiShell): void {}

export function openNightmare(_shell: UiShell): void {}
