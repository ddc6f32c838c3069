// Everything built that works in the open: buildings and small machines alike.
import type { Object3D } from 'three';
import { farmState } from '../save/state';
import { buildingObjects } from './buildingObjects';
import { miniObjs } from './minis';

export interface BuiltThing {
  /** Its spot; small machines have `mini:` and their gap. */
  readonly id: string;
  /** Its key in the catalog. */
  readonly t: string;
  readonly o: Object3D;
}

/** All that stands, neither damaged nor still being built. Makes a new list: ask a few times a second, not each frame. */
export function builtThings(): BuiltThing[] {
  const { built, building, damaged, mini = {} } = farmState;
  const things: BuiltThing[] = [];
  for (const [id, t] of Object.entries(built)) {
    const o = buildingObjects.get(id);
    if (o && !damaged[id] && !building[id]) things.push({ id, t, o });
  }
  for (const [gap, o] of miniObjs) {
    const t = mini[gap];
    if (t) things.push({ id: `mini:${gap}`, t, o });
  }
  return things;
}
