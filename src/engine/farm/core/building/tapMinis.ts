// What a tap on a small machine, or on a free gap, does.
import { saveFarm } from '../save/saveFarm';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { openMiniPanel, openMiniShop } from './miniPanel';
import { addMini, cancelMiniMove, miniMoving, removeMini } from './minis';

/** Tapped: a machine. Opens its panel; false while one is being moved. */
export function tapMini(spot: string): boolean {
  if (miniMoving) return false;
  openMiniPanel(spot);
  return true;
}

/** Tapped: a free gap. Opens its shop, or takes the machine that is being moved. */
export function tapMiniMark(spot: string): void {
  if (!miniMoving) {
    openMiniShop(spot);
    return;
  }
  const kind = farmState.mini?.[miniMoving];
  if (kind && !farmState.mini?.[spot]) {
    removeMini(miniMoving);
    addMini(spot, kind);
  }
  cancelMiniMove();
  saveFarm();
  playSound('done');
}
