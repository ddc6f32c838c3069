// The rain: it darkens the sky, fills the tanks and waters the crops.
import { buildingCatalog } from '../../core/catalog/buildings';
import { setWet } from '../../core/production/beds';
import { producers } from '../../core/production/producers';
import { waterCap } from '../../core/production/water';
import { session } from '../../core/save/session';
import { farmState } from '../../core/save/state';
import { showToast } from '../../front/messages';
import { hasBarometer, isRaining, rainWarning } from './rainCycle';
import { showRain } from './rainLook';

/** It comes and goes within a few seconds. */
const pace = 0.8;
/** Water a second for every farm, beside what its collectors catch. */
const waterByItself = 0.4;
const bedsAtOnce = 10;
const wetPause = 1;

/** 0 to 1. */
export let rainAmount = 0;
let rainAnnounced = false;
let nextRainWarning = 0;
let rainWetTimer = 0;

export function tickRain(dt: number): void {
  const now = Date.now();
  const knowsRain = hasBarometer(farmState.mini);
  const raining = (knowsRain && isRaining(now)) || isRainForced();
  rainAmount += (Number(raining) - rainAmount) * Math.min(1, pace * dt);
  showRain(rainAmount);
  if (session.visitId) return;

  if (!raining && knowsRain) warnOfRain(now);
  if (raining && !rainAnnounced) showToast('🌧️ Começou a chover: as plantações se molham e os coletores enchem');
  rainAnnounced = raining;
  if (raining) waterFarm(dt);
}

/** A switch for whoever wants to see the rain now. */
function isRainForced(): boolean {
  return !!(globalThis as { __rainTest?: unknown }).__rainTest;
}

function warnOfRain(now: number): void {
  const next = rainWarning(now, nextRainWarning);
  if (next === null) return;
  nextRainWarning = next;
  showToast('🌡️ Barômetro: a umidade subiu, vai chover em 1 minuto!');
}

function waterFarm(dt: number): void {
  const { res } = farmState;
  res.agua = Math.min(waterCap(), res.agua + rainWater() * dt);
  rainWetTimer -= dt;
  if (rainWetTimer > 0) return;
  rainWetTimer = wetPause;
  let left = bedsAtOnce;
  for (const record of producers) {
    if (record.kind !== 'bed' || record.wet || record.t >= record.cycle) continue;
    setWet(record, true);
    if (--left === 0) return;
  }
}

/** How much the farm catches a second. */
export function rainWater(): number {
  let water = waterByItself;
  const { built, damaged } = farmState;
  for (const id in built) if (!damaged[id]) water += buildingCatalog[built[id] ?? '']?.rainWater ?? 0;
  return water;
}
