// What the crocodile does to the farmer, and what a trap does to the crocodile.
import { builtThings } from '../core/building/builtThings';
import { buildingCatalog } from '../core/catalog/buildings';
import { goodIcon } from '../core/catalog/goods';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { reportAchievement } from '../core/report';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { waits } from '../core/waits';
import { flyCoins } from '../front/gains';
import { popText } from '../front/pops';
import { inHouse } from '../house/inside';
import { restack } from '../world/models/goodsModels';
import type { Zone } from '../world/terrain/zone';
import { isTrapReady, springTrap } from './traps';

const biteReach = 1.7;
const bite = 2;
const reward = 300;

/** Seconds until it bites again. */
export const bitePause = 8;

/** Whether the river has no crocodile for a while. */
export function isCrocodileGone({ key }: Pick<Zone, 'key'>): boolean {
  return (farmState.crocGone?.[key] ?? 0) > Date.now();
}

/** Snaps the last goods out of the farmer's bag; false when he is too far away. */
export function snapGoods(crocodile: Readonly<Point>): boolean {
  if (session.visitId || inHouse || distance(crocodile, farmPlayer.o.position) >= biteReach) return false;
  const taken = farmPlayer.bag.splice(-bite);
  if (taken.length > 0) restack(farmPlayer);
  const text = taken.length > 0 ? `nhac! levou ${taken.map(({ g }) => goodIcon(g)).join('')}` : 'nhac! (quase)';
  popText(crocodile.x, 1.4, crocodile.z, `🐊 ${text}`, '#ff9a8a');
  playSound('pop');
  return true;
}

/** A trap in reach takes it away from its river. */
export function trapCrocodile(crocodile: Readonly<Point>, { key }: Pick<Zone, 'key'>): boolean {
  if (session.visitId) return false;
  const trap = builtThings().find(
    ({ t, o }) => distance(o.position, crocodile) < (buildingCatalog[t]?.trap ?? 0) && isTrapReady(o),
  );
  if (!trap) return false;
  springTrap(trap.o);
  farmState.crocGone = { ...farmState.crocGone, [key]: Date.now() + waits.crocodile };
  const { x, z } = crocodile;
  flyCoins(x, 1, z, reward);
  popText(x, 1.8, z, `🪤🐊 +${reward} · levado para longe`, '#ffe14a');
  reportAchievement('pmr_trap');
  return true;
}
