// The daily challenge: the campaign's first level with a sea floor that is another one every day.
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { translate } from '../../base/language';
import { todayKey } from '../../base/leaderboard';
import { isRecord } from '../../base/records';
import { campaignLevels } from '../../level/campaign';
import type { CarriedRecord, LevelDef, Vec3 } from '../../level/definition';
import { TerrainWorld } from '../../scene/undersea/terrainWorld';
import type { Engine } from '../engine';
import { openLevel } from './transition';

const dailyId = '__daily';

const seaFloor = {
  type: 'procedural',
  size: 60,
  height: 7,
  scale: 0.035,
  rocks: 50,
  pillars: 10,
  corals: 30,
  walls: true,
};
const seaBounds = { min: [-30, -9, -30], max: [30, 20, 30] } as const;
/** Where the schools of fish live; further ones are left out. */
const flockCenters = [
  [-12, 6, 8],
  [12, 6, -8],
];
const startHeight = 6;
/** The player begins in the middle, or this far from it, where a pillar stands there. */
const startDistances = [0, 6, 12];

/** These appear by themselves where the new ground leaves them room. */
const scattered = ['light', 'lanternfish'];

/** The level as it is on this day, given as eight digits. */
export function dailyLevel(level: LevelDef, day: string): LevelDef {
  const { scene3d, ...rest } = structuredClone(level);
  if (!scene3d) return { ...rest, id: dailyId };
  const { props: _, ...scene } = scene3d;
  const flocks = Array.isArray(scene.flocks) ? scene.flocks.filter(isRecord) : [];
  const terrain = { ...seaFloor, seed: Number(day) };
  return {
    ...rest,
    id: dailyId,
    start: { pos: freeStart(terrain), view: 0 },
    entities: rest.entities.filter(({ type }) => !scattered.includes(type)),
    scene3d: {
      ...scene,
      terrain,
      bounds: seaBounds,
      spawnPoints: [],
      bubbles: [],
      flocks: flockCenters.flatMap((center, place) => (flocks[place] ? { ...flocks[place], center } : [])),
    },
  };
}

/** The first place without anything solid in or over it: nobody gets out of a rock. */
function freeStart(terrain: CarriedRecord): Vec3 {
  const sea = new TerrainWorld({ terrain }, { lambert: true });
  const places = startDistances.map((x): Vec3 => [x, startHeight, 0]);
  return places.find(([x, y, z]) => sea.groundBelow(x, seaBounds.max[1] + y, z) < y - 1) ?? [0, startHeight, 0];
}

export function startDaily(engine: Engine): void {
  const [first] = campaignLevels;
  if (!first) return;
  const day = todayKey();
  engine.menus.daily = day;
  const onLoad = (): void => engine.ui.toast(translate('Desafio do dia'), '#ffd34d');
  openLevel(engine, dailyLevel(first, day), -1, { onLoad });
}

/** The day of the daily challenge that is played; the empty text in any other level. */
export function dailyDay({ def, menus }: Engine): string {
  return def.id === dailyId ? menus.daily : '';
}

/** The most points of the challenge's day. */
export function dailyBest(engine: Engine): number {
  return Number(platformBridge.storage.getItem(bestKey(engine))) || 0;
}

/** A run of the daily challenge has ended. */
export function storeDailyBest(engine: Engine): void {
  const { score } = engine.eng;
  if (dailyDay(engine) && score > dailyBest(engine)) platformBridge.storage.setItem(bestKey(engine), String(score));
}

function bestKey(engine: Engine): string {
  return storageKey(`daily-${dailyDay(engine)}`);
}
