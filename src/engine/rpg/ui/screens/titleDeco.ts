// What stands around the engine's title while the game waits behind it.
import type { UiShell } from '../shell';

/** Once a frame. */
export function titleDeco(_shell: UiShell, _on: boolean): void {}
