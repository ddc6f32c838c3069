// Everything built that works in the open: buildings and small machines alike, for traps, scarecrows and whoever meets them.
import type { Object3D } from 'three';
import { frameClock } from '../clock';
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

/** So long a trap rests after each catch, in seconds. */
const trapRest = 25;

/** When each trap can catch again, by the frame clock: one trap serves against thieves and the crocodile. */
const trapCd = new WeakMap<Object3D, number>();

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

export function isTrapReady(trap: Object3D): boolean {
  return frameClock.time >= (trapCd.get(trap) ?? 0);
}

/** It has caught something and needs its rest. */
export function springTrap(trap: Object3D): void {
  trapCd.set(trap, frameClock.time + trapRest);
}
