// The campaign as the player has played it, for the level list and the level map.
import type { OverworldLevel } from '../../adventure/overworldPlan';
import { translate } from '../../base/language';
import type { ProgressStore } from '../../base/progress';
import { campaignIndex, campaignLevels, hubLevelId, levelTable } from '../../level/campaign';
import type { LevelDef, Vec3 } from '../../level/definition';
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { isOpenInRow } from '../load/levelOrder';
import { levelReached } from '../load/levelReached';
import { countStars, isPlace } from '../load/wholeLevel';

export function playedCampaign({ progress }: Engine): OverworldLevel[] {
  const reached = levelReached();
  const byDoors = hubLevelId !== undefined && campaignIndex(hubLevelId) < 0;
  return campaignLevels.map((def, index) => {
    const level = played(progress, def, index, !isOpen(index));
    // Doors may lead to a later level before an earlier one.
    return { ...level, done: level.done || (!byDoors && index < reached) };
  });
}

/** The same of levels with an order of their own. */
export function playedRow({ progress }: Engine, row: readonly LevelDef[]): OverworldLevel[] {
  return row.map((def, index) => played(progress, def, index, !isOpenInRow(progress, row, index)));
}

function played(progress: ProgressStore, def: LevelDef, index: number, locked: boolean): OverworldLevel {
  const { best, bestTime, done, stars } = progress.level(def.id);
  return { def, index, locked, done, percent: best, stars: stars.length, starsTotal: countStars(def), bestTime };
}

/** Whether the player may start the campaign's level at this place. */
export function isOpen(index: number): boolean {
  return index in campaignLevels && (screensConfig.levels.allOpen || index <= levelReached());
}

/** The translated name of the hub's region from which a door leads to the level. */
export function levelRegion(id: string): string | undefined {
  const hub = hubLevelId === undefined ? undefined : levelTable[hubLevelId];
  const name = hub && regionOfDoor(hub, id);
  return name ? translate(name) : undefined;
}

/** The region may end a block below or above the door. */
export function regionOfDoor({ entities, regions = [] }: LevelDef, id: string): string | undefined {
  const door = entities.find(({ level, type }) => type === 'door' && level === id);
  const region = door && regions.find(({ from, to }) => isPlace(from) && isPlace(to) && holds(from, to, door.pos));
  return typeof region?.name === 'string' ? region.name : undefined;
}

function holds(from: Vec3, to: Vec3, place: Vec3): boolean {
  return place.every((value, axis) => {
    const [a = 0, b = 0] = [from[axis], to[axis]];
    const margin = axis === 1 ? 1 : 0;
    return value >= Math.min(a, b) - margin && value <= Math.max(a, b) + margin;
  });
}
