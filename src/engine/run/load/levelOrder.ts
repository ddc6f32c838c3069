// Which level comes after which: in the adventure, and in the rows of those that have an order of their own. There one
// opens the next.
import type { ProgressStore } from '../../base/progress';
import { campaignLevels, hubLevelId, levelRows, levelTable } from '../../level/campaign';
import type { LevelDef } from '../../level/definition';
import type { Engine } from '../engine';

/** The levels to which a way leads that names this one: a whole row, if it is the first there. */
export function levelsBehind(id: string): readonly LevelDef[] {
  const row = rowOf(id);
  const level = levelTable[id];
  if (row[0]?.id === id) return row;
  return level ? [level] : [];
}

/** The row in which a level stands; empty for one that has none. */
export function rowOf(id: string): readonly LevelDef[] {
  return levelRows.find(row => row.some(level => level.id === id)) ?? [];
}

/** The number of the level that is played, in its row or in the order of play, from 1; 0 for one that has neither. */
export function levelNumber({ def: { id }, levelIndex }: Engine): number {
  return placeIn(rowOf(id), id) + 1 || levelIndex + 1;
}

/** The level to which the one that is played leads; nothing where the way goes back to the hub, or ends. */
export function levelAfter({ def, hubReturn, levelIndex }: Engine): LevelDef | undefined {
  const row = rowOf(def.id);
  const onward = row[placeIn(row, def.id) + 1] ?? levelTable[def.next ?? ''];
  if (hubReturn) return onward?.id === hubLevelId ? undefined : onward;
  return onward ?? (levelIndex < 0 ? undefined : campaignLevels[levelIndex + 1]);
}

/** Whether the player may play the level at this place of a row. */
export function isOpenInRow(progress: ProgressStore, row: readonly LevelDef[], place: number): boolean {
  const isDone = (level: LevelDef | undefined): boolean => level !== undefined && progress.level(level.id).done;
  return place === 0 || isDone(row[place]) || isDone(row[place - 1]);
}

/**
 * Where a way from outside leads that names the first level of a row: to the first one that the player hasn't won yet, or
 * to the last.
 */
export function reachedInRow(progress: ProgressStore, def: LevelDef): LevelDef {
  const row = levelsBehind(def.id);
  return row.find(level => !progress.level(level.id).done) ?? row.at(-1) ?? def;
}

function placeIn(row: readonly LevelDef[], id: string): number {
  return row.findIndex(level => level.id === id);
}
