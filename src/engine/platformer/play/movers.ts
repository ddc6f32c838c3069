// Floors that ease to and fro.
import { fitBox, type LandMover } from './course';

export function moveFloors(floors: readonly LandMover[], time: number): void {
  for (const floor of floors) {
    const { delta, origin, period, pos, prev } = floor;
    // Eases from 0 to 1 in half a period and back: with a period of 4, time 1 gives 0.5 and time 2
    // gives 1.
    const part = 0.5 - 0.5 * Math.cos((2 * Math.PI * time) / period);
    for (const axis of ['x', 'y', 'z'] as const) {
      prev[axis] = pos[axis];
      pos[axis] = origin[axis] + delta[axis] * part;
    }
    fitBox(floor);
  }
}
