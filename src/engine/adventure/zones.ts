// The depths of the sea: the deeper the player swims, the darker it is and the more the lights are worth.
import { translate } from '../base/language';
import type { ComponentRecord } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import type { Engine } from '../run/engine';

export interface ZoneState {
  /** 0 to 2, from the surface down. */
  i: number;
  /** The deepest zone reached in this level. */
  deepest: number;
  /** What the lights' worth is multiplied by. */
  mult: number;
  /** Adds to the chance that a lanternfish appears in place of a light. */
  bonus: number;
  /** How dark it is, 0 to 1; it follows the zone's own darkness slowly. */
  dark: number;
  /** A source text; empty until the first tick. */
  name: string;
}

/** Part of the way to the zone's own darkness that a second brings, at first. */
const darkening = 2;

export function newZoneState(): ZoneState {
  return { i: 0, deepest: 0, mult: 1, bonus: 0, dark: 0, name: '' };
}

export function updateZones(engine: Engine, dt: number): void {
  const zones = engine.comp('zones');
  if (!zones) return;
  const { zone } = engine.adventure;
  const i = zoneBelow(zones, engine.player.y);
  if (i !== zone.i || !zone.name) enterZone(engine, zones, i);
  zone.dark += (zoneDarkness(zones, i) - zone.dark) * Math.min(1, darkening * dt);
  engine.post?.setDarkness(zone.dark);
}

function zoneBelow(zones: ComponentRecord, y: number): number {
  if (y < numberOf(zones, 'y3', 0)) return 2;
  return y < numberOf(zones, 'y2', 0) ? 1 : 0;
}

function zoneDarkness(zones: ComponentRecord, i: number): number {
  return i === 0 ? 0 : numberOf(zones, i === 1 ? 'dark2' : 'dark3', 0);
}

function enterZone(engine: Engine, zones: ComponentRecord, i: number): void {
  const { zone } = engine.adventure;
  zone.i = i;
  zone.name = textOf(zones, `name${i + 1}`);
  zone.bonus = i === 0 ? 0 : numberOf(zones, `bonus${i + 1}`, 0);
  zone.mult = i === 0 ? 1 : numberOf(zones, `mult${i + 1}`, 1);
  if (i <= zone.deepest) return;
  zone.deepest = i;
  engine.ui.toast(translate('{z}: luzes valem ×{m}', { z: translate(zone.name), m: zone.mult }), '#9ad8ff');
}
