// What only the adventure features remember of the level that is played. Every load begins with a new one.
import type { LevelButtonDef } from '../ui/hudButtons';
import type { ActingEntity } from './entityComponents';
import { newSpawnerState } from './spawner';
import { newZoneState } from './zones';

export class AdventureState {
  /** The rules have been told that the level began. */
  rulesStarted = false;
  /** Foes and enemies defeated. */
  defeated = 0;
  /** Tags of the entities that the player touches. */
  readonly touchingTags = new Set<string>();
  buttons: readonly LevelButtonDef[] = [];
  acting: readonly ActingEntity[] = [];
  readonly zone = newZoneState();
  readonly spawner = newSpawnerState();
  /** The run's last whole second that the progress store was told of. */
  second = 0;
  /** Seconds until the screen glows again for a danger that goes on. */
  glowT = 0;
  /** The counters as the screen last showed them. */
  readonly shown: number[] = [];
}
