// The sheets that share the screen, one open at most: the team, the animals, and what to build on a free spot.
import { element, isPanelOpen } from './hud';

type SheetId = 'team' | 'zoo' | 'veh' | 'hask' | 'pick';

const plainSheets: readonly SheetId[] = ['team', 'zoo', 'veh', 'hask'];

/** The spot whose build menu is open. */
export let pickSpot: string | null = null;

export function setPickSpot(spotId: string): void {
  pickSpot = spotId;
}

export function closePicker(): void {
  pickSpot = null;
  element('pick').style.display = 'none';
}

/** Shows a sheet in place of the one that is open. */
export function openSheet(id: SheetId): void {
  closeSheets(id);
  element(id).style.display = 'block';
}

/** Closes every sheet but one. */
export function closeSheets(except?: SheetId): void {
  for (const id of plainSheets) if (id !== except) element(id).style.display = 'none';
  if (except !== 'pick' && pickSpot) closePicker();
}

export function isSheetOpen(id: SheetId): boolean {
  return element(id).style.display === 'block';
}

export function anySheetOpen(): boolean {
  return pickSpot !== null || plainSheets.some(isSheetOpen);
}

/** Nothing lies over the farm: else the player doesn't see what happens there. */
export function seesFarm(): boolean {
  return !isPanelOpen() && !anySheetOpen();
}
