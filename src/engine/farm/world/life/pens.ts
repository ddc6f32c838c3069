// Where the pens are, and how many cows they hold.
import { levelOf } from '../../core/catalog/prices';
import { groundVersion } from '../../core/ground/footprints';
import { spotById } from '../../core/ground/spots';
import { farmState } from '../../core/save/state';
import { type PenArea, pastureArea, startPenArea } from './penRules';

let pens: readonly PenArea[] = [];

/** What stood on the ground when the pens were last looked for. */
let pensVersion = -1;

/** The starting pen, then the pastures in the order of their building. */
export function penAreas(): readonly PenArea[] {
  if (pensVersion !== groundVersion) {
    pensVersion = groundVersion;
    pens = findPens();
  }
  return pens;
}

function findPens(): PenArea[] {
  const areas = [startPenArea()];
  for (const [id, key] of Object.entries(farmState.built)) {
    const spot = key === 'pasto' ? spotById(id) : undefined;
    if (!spot) continue;
    const span = farmState.pastoSpan[id]?.map(spotById).filter(other => other !== undefined);
    areas.push(pastureArea(spot, levelOf(id), span));
  }
  return areas;
}

export function penCapacity(): number {
  return penAreas().reduce((sum, { cap }) => sum + cap, 0);
}
