// The air of a level and of its regions: mist, light and weather that change with where the player stands.
import { translate } from '../base/language';
import { isRecord } from '../base/records';
import type { CarriedRecord, Vec3, WeatherDef } from '../level/definition';
import { textOf } from '../level/values';
import type { Engine } from '../run/engine';
import { addWeather } from '../run/load/levelWeather';
import { isPlace } from '../run/load/wholeLevel';
import { AtmosphereLayer } from '../scene/atmosphere';
import {
  type AtmosphereSettings,
  atmosphereDefaults,
  atmospherePresets,
  layAtmosphere,
  resolveAtmosphere,
} from '../scene/atmosphereSettings';
import type { Weather } from '../scene/weather';
import { AtmospherePanel } from '../ui/atmospherePanel';
import { offerCinema } from './cinema';
import { setupExploreMap } from './explore/exploreMap';
import { textsOf } from './levelRecords';

const noticeColor = '#c9e6ff';
const weatherTypes: ReadonlySet<string> = new Set<WeatherDef['type']>(['none', 'rain', 'snow', 'embers']);

/** A named box of the level with an air of its own. */
export interface LevelRegion {
  /** Opposite corners, in any order. */
  readonly from: Vec3;
  readonly to: Vec3;
  /** Shown translated. */
  readonly name: string;
  /** Takes the place of the level's; of type `none` it is a clear spot. */
  readonly weatherDef?: WeatherDef;
  readonly atmo?: CarriedRecord;
  /** In the hub: the levels to finish before one may enter. */
  readonly needLevels: readonly string[];
  /** Made when the player first enters. */
  weather?: Weather;
}

export class RegionState {
  list: readonly LevelRegion[] = [];
  /** Where the player is. */
  current: LevelRegion | undefined;
  /** The level's own atmosphere, over which its regions lay theirs. */
  base: AtmosphereSettings = { ...atmosphereDefaults };
  /** Place of the chosen style among `atmospherePresets`; −1 for none of them. */
  preset = -1;
  panel: AtmospherePanel | undefined;
}

/** The last step of a level load. */
export function setupRegions(engine: Engine): void {
  const { regions } = engine;
  setupAtmosphere(engine);
  setupExploreMap(engine);
  regions.list = (engine.def.regions ?? []).flatMap(readRegion);
  regions.current = undefined;
}

function readRegion(region: CarriedRecord): LevelRegion[] {
  const { atmo, from, to, weather } = region;
  if (!isPlace(from) || !isPlace(to)) {
    console.warn('[level] região sem cantos válidos', region);
    return [];
  }
  return [
    {
      from,
      to,
      name: textOf(region, 'name'),
      atmo: isRecord(atmo) ? atmo : undefined,
      weatherDef: isWeather(weather) ? weather : undefined,
      needLevels: textsOf(region.needLevels),
    },
  ];
}

function isWeather(value: unknown): value is WeatherDef {
  return isRecord(value) && typeof value.type === 'string' && weatherTypes.has(value.type);
}

function setupAtmosphere(engine: Engine): void {
  const { def, levelRoot, picture, regions } = engine;
  const component = engine.comp('atmosphere');
  offerCinema(engine, component !== undefined);
  if (!component) {
    engine.atmo = undefined;
    if (regions.panel?.open) regions.panel.toggle();
    return;
  }
  engine.atmo = new AtmosphereLayer();
  levelRoot.add(engine.atmo.root);
  regions.base = resolveAtmosphere(component);
  regions.preset = atmospherePresets.findIndex(({ name }) => name === component.preset);
  engine.atmo.set(regions.base, true);
  regions.panel?.refresh();
  picture.atmoGround = def.start.pos[1] - 0.5;
}

/** The region that holds a place; of several the one that the level names last. */
export function regionAt({ regions }: Engine, x: number, y: number, z: number): LevelRegion | undefined {
  return regions.list.findLast(
    ({ from, to }) =>
      isBetween(x, from[0], to[0], 0.5) && isBetween(y, from[1], to[1], 1) && isBetween(z, from[2], to[2], 0.5),
  );
}

function isBetween(value: number, first: number, second: number, margin: number): boolean {
  return value >= Math.min(first, second) - margin && value <= Math.max(first, second) + margin;
}

/** The settings of a region's or a scene's record: over the style that it names, or else over the level's own. */
export function regionAtmo({ regions }: Engine, atmo: CarriedRecord = {}): AtmosphereSettings {
  const { preset } = atmo;
  return layAtmosphere(preset === undefined ? regions.base : resolveAtmosphere({ preset }), atmo);
}

/** Once a frame while the level is played, by the engine or by a module. */
export function updateRegions(engine: Engine, dt: number): void {
  const { module, player, regions, weather } = engine;
  if (regions.list.length === 0) return;
  const { x, y, z } = module?.focus ?? player;
  const region = regionAt(engine, x, y, z);
  if (region !== regions.current) enterRegion(engine, region);
  const part = Math.min(1, 0.7 * dt);
  weather.strength += ((region?.weatherDef ? 0 : 1) - weather.strength) * part;
  for (const { weather: own } of regions.list) {
    if (own) own.strength += ((own === region?.weather ? 1 : 0) - own.strength) * part;
  }
}

function enterRegion(engine: Engine, region: LevelRegion | undefined): void {
  const { atmo, regions, sfx, ui } = engine;
  regions.current = region;
  if (region?.name) ui.toast(translate(region.name), noticeColor, 'place');
  if (region?.weatherDef && region.weatherDef.type !== 'none' && !region.weather) {
    region.weather = addWeather(engine, region.weatherDef);
    region.weather.strength = 0;
  }
  const type = region?.weatherDef?.type ?? engine.weather.type;
  sfx.ambience(type === 'none' ? '' : type);
  atmo?.set(regionAtmo(engine, region?.atmo));
}

/** Keys for trying out atmospheres: F4 goes through the styles, F9 opens a panel for every setting. */
export function updateAtmoDebug(engine: Engine): void {
  const { atmo, input, regions, ui } = engine;
  if (!atmo) return;
  if (input.key('F4')) {
    regions.preset = (regions.preset + 1) % atmospherePresets.length;
    const preset = atmospherePresets[regions.preset];
    if (!preset) return;
    regions.base = { ...preset.settings };
    atmo.set(regionAtmo(engine, regions.current?.atmo));
    regions.panel?.refresh();
    ui.toast(`🎥 ${preset.label} (F4 próximo · F9 ajustar)`, noticeColor);
  }
  if (input.key('F9')) {
    regions.panel ??= new AtmospherePanel(
      ui.el,
      () => engine.atmo?.target ?? regions.base,
      settings => {
        regions.base = settings;
        engine.atmo?.set(settings, true);
      },
    );
    regions.panel.toggle();
  }
}
