// Heroes are chosen, made, and taken leave of.
import type { UiShell } from '../shell';

export function openSelect(_shell: UiShell): void {}
