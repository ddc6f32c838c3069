// What the sea earns: its buildings keep their coins until a boat passes.
import { buildingObjects } from '../core/building/buildingObjects';
import { miniObjs } from '../core/building/minis';
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { buildingCatalog } from '../core/catalog/buildings';
import { distance, type Point } from '../core/math';
import { powered } from '../core/production/power';
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { formatNumber } from '../front/format';
import { flyCoins } from '../front/gains';
import { setHtmlIfChanged } from '../front/hud';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { popText } from '../front/pops';
import { dayState } from '../world/sky/day';

/** Seconds from one payment to the next. */
export const incomePause = 5;
/** A building keeps no more than it earns in so many seconds. */
const fullAfter = 600;
const nightfall = 0.5;
const signHeight = 2.6;
/** So near a boat has to pass. */
const boatReach = 3.4;
/** With so many coins a building calls for the boat. */
export const worthATrip = 40;

const signs = new Map<string, HTMLElement>();
/** Small machines earn parts of a coin. */
let parts = 0;

/** The bank of a sea building after the next payment. */
export function bankAfter(
  bank: number,
  { seaIncome = 0, night }: Pick<BuildingEntry, 'seaIncome' | 'night'>,
  isNight: boolean,
): number {
  const earned = seaIncome * incomePause * (night && isNight ? 2 : 1);
  return Math.min(bank + earned, Math.max(bank, seaIncome * fullAfter));
}

export function payIncome(): void {
  for (const gap of miniObjs.keys()) {
    parts += (buildingCatalog[farmState.mini?.[gap] ?? '']?.miniIncome ?? 0) * incomePause;
  }
  const coins = Math.floor(parts);
  parts -= coins;
  farmState.coins += coins;

  farmState.seaBank ??= {};
  const { seaBank: bank, built, damaged } = farmState;
  for (const id in built) {
    const entry = buildingCatalog[built[id] ?? ''];
    if (!entry?.seaIncome || damaged[id] || !buildingObjects.has(id) || (entry.use && !powered.has(id))) continue;
    bank[id] = bankAfter(bank[id] ?? 0, entry, dayState.night > nightfall);
  }
  writeSigns();
}

/** Takes what the sea buildings around a boat have kept. */
export function collectSeaIncome(boat: Readonly<Point>): void {
  const { seaBank = {} } = farmState;
  let hasCollected = false;
  for (const id in seaBank) {
    const position = buildingObjects.get(id)?.position;
    const coins = Math.floor(seaBank[id] ?? 0);
    if (!position || coins < 1 || distance(position, boat) >= boatReach) continue;
    seaBank[id] = 0;
    hasCollected = true;
    flyCoins(position.x, 2.2, position.z, coins);
    popText(position.x, 2.2, position.z, `+${formatNumber(coins)}`, '#ffe14a');
  }
  if (!hasCollected) return;
  writeSigns();
  playSound('cash');
  saveFarm();
}

/** Each sea building that has something for the boat says how much. */
function writeSigns(): void {
  for (const id in farmState.seaBank) {
    const coins = Math.floor(farmState.seaBank[id] ?? 0);
    if (coins < worthATrip || !buildingObjects.has(id)) {
      signs.get(id)?.remove();
      signs.delete(id);
      continue;
    }
    const sign = signs.get(id) ?? addLabel('bub');
    signs.set(id, sign);
    setHtmlIfChanged(sign, `🪙<small>${formatNumber(coins)}</small>`);
  }
}

export function pinSeaSigns(): void {
  for (const [id, sign] of signs) {
    const position = buildingObjects.get(id)?.position;
    if (position) pinLabel(position.x, signHeight, position.z, sign);
    else hideLabel(sign);
  }
}
