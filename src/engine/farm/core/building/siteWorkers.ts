// Sends helpers to construction sites and for missing materials.
import { isCrewFighting } from '../../defence/activeHorde';
import { clearingTask, hauntedPlaces } from '../../finds/hauntList';
import { setHtmlIfChanged } from '../../front/hud';
import { buildingCatalog } from '../catalog/buildings';
import { type FarmHelper, helpers, isAtHand, sideOf } from '../crew/helpers';
import { clearHelperTask, type HelperTask } from '../crew/tasks';
import { frontZ } from '../ground/places';
import { distance, type Point } from '../math';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { chosenEntry, padPrice, paidOn, waitsForMaterials } from './padList';
import { pads } from './pads';
import { buildSites } from './sites';
import { nearestSource } from './supplies';

/**
 * Hands out helpers every 1.5 seconds: first to building sites, then to pads that lack only
 * materials, then to haunted places with a job. For each place keepBusy counts who is already at
 * it and fills the gap with the nearest free helpers. Site and supply tasks are among keptTasks,
 * so a later loop can't take those helpers away again, and the order of the loops is the order of
 * priority.
 */
const secondsBetween = 1.5;
const suppliersPerSpot = 2;
const clearersPerPlace = 2;
/** Who is at one of these stays with it. */
const keptTasks: ReadonlySet<string> = new Set(['site', 'supply', 'order', 'fix', 'clearPlace']);

type SiteTask = 'site' | 'supply' | 'clearPlace';

let siteLabelTimer = 0;

export function assignSiteWorkers(dt: number): void {
  siteLabelTimer -= dt;
  // The timer runs on below zero during a visit or a fight, so the first call afterwards assigns
  // at once.
  if (siteLabelTimer > 0 || session.visitId || isCrewFighting()) return;
  siteLabelTimer = secondsBetween;
  // Helpers wanted per site, not in all: a third of the crew, rounded up, from 1 to 4. With 7
  // helpers it is 3, from 10 on it stays 4.
  const crew = Math.max(1, Math.min(4, Math.ceil(helpers.length / 3)));
  for (const [id, { spot }] of buildSites) {
    keepBusy(crew, 'site', id, spot, index => {
      return { type: 'site', id, x: spot.x + sideOf(index) * 0.8, z: frontZ(spot.z), siteX: spot.x, siteZ: spot.z };
    });
  }
  for (const { spec } of pads.values()) {
    const { id } = spec;
    // Nobody is called off his work for what no land of the farm has.
    if (!isPaidButWaiting(id) || !nearestSource(spec, chosenEntry(spec)?.cost ?? {})) continue;
    keepBusy(suppliersPerSpot, 'supply', id, spec, () => ({ type: 'supply', id }));
  }
  for (const [spot, place] of hauntedPlaces) {
    if (place.job) keepBusy(clearersPerPlace, 'clearPlace', spot, place, index => clearingTask(place, sideOf(index)));
  }
  writeTitles();
}

/** Whether a chosen building is paid in coins and lacks only materials. */
export function isPaidButWaiting(spotId: string): boolean {
  const spec = pads.get(spotId)?.spec;
  if (spec?.kind !== 'spot' || !waitsForMaterials(spec)) return false;
  const price = padPrice(spec);
  // Without the test for a price above 0, a pad with nothing to pay would count as paid, as 0 >=
  // 0.
  return price > 0 && paidOn(spotId) >= price;
}

function keepBusy(
  wanted: number,
  type: SiteTask,
  id: string,
  place: Readonly<Point>,
  makeTask: (index: number) => HelperTask,
): void {
  const missing = wanted - countAt(type, id);
  if (missing <= 0) return;
  // filter makes a new array, so the sort doesn't change the order of helpers, which the indexes
  // below rely on.
  const nearest = helpers
    .filter(isFree)
    .sort((a, b) => distance(a.o.position, place) - distance(b.o.position, place))
    .slice(0, missing);
  for (const helper of nearest) {
    clearHelperTask(helper);
    // The index is the one in the whole crew, not in this short list, so a helper's side doesn't
    // depend on who else was chosen.
    helper.task = makeTask(helpers.indexOf(helper));
  }
}

function countAt(type: SiteTask, id: string): number {
  return helpers.filter(({ task }) => task?.type === type && task.id === id).length;
}

function isFree(helper: FarmHelper): boolean {
  const { task } = helper;
  // Work given with the manual mark is left alone, as are the kept tasks; any other task may be
  // cleared for a new one.
  return isAtHand(helper) && (!task || (!task.manual && !keptTasks.has(task.type)));
}

function writeTitles(): void {
  for (const [id, { title }] of buildSites) {
    const name = buildingCatalog[farmState.building[id]?.type ?? '']?.name ?? '';
    const workers = countAt('site', id);
    setHtmlIfChanged(title, workers > 0 ? `🔨 ${name} · 👷×${workers}` : `🔨 ${name}`);
  }
}
