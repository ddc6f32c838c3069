// The sheets that share the screen: one is open at most.
import { closePicker, pickSpot } from '../core/building/picker';
import { element } from './hud';

type SheetId = 'team' | 'zoo' | 'pick';

/** Shows a sheet in place of the one that is open. */
export function openSheet(id: SheetId): void {
  closeSheets(id);
  element(id).style.display = 'block';
}

/** Closes every sheet but one. */
export function closeSheets(except?: SheetId): void {
  if (except !== 'team') element('team').style.display = 'none';
  if (except !== 'zoo') element('zoo').style.display = 'none';
  if (except !== 'pick' && pickSpot) closePicker();
}

export function anySheetOpen(): boolean {
  return element('team').style.display === 'block' || element('zoo').style.display === 'block' || pickSpot !== null;
}
