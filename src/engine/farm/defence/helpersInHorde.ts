// What the helpers do while a horde attacks.
import type { FarmHelper } from '../core/crew/helpers';

export function fight(_helper: FarmHelper, _index: number, _dt: number): void {}
