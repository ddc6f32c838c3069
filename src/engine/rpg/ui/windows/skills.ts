// The hero's skills: what they do, and on which keys they lie.
import type { UiShell } from '../shell';

export function renderSkills(_shell: UiShell): void {}
