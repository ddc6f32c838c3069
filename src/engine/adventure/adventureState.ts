// What only the adventure features remember of the level that is played. Every load begins with a new one.
import type { Entity } from '../entities/entity';
import type { LevelButtonDef } from '../ui/hudButtons';
import type { Flash } from './arms/flashes';
import type { Missile } from './arms/missiles';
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
  /** What the last refused spell costs, and what the player was told. */
  refusal: { readonly cost: number; readonly text: string } | undefined;
  readonly missiles: Missile[] = [];
  readonly flashes: Flash[] = [];
  /** The looks of blows and spells have been drawn once. */
  armsDrawn = false;
  /** The run's last whole second that the progress store was told of. */
  second = 0;
  /** Wells that the player knows, to which he may travel. The hub has a list of its own, which is saved. */
  readonly wellsOn = new Set<Entity>();
  /** Seconds until the screen glows again for a danger that goes on. */
  glowT = 0;
  /** Hidden things that were uncovered. */
  readonly revealed = new Set<Entity>();
  /** Run time of the last hints that another tool is needed and that the water pack is empty. */
  toolNagT = Number.NEGATIVE_INFINITY;
  refillNagT = Number.NEGATIVE_INFINITY;
  /** The counters as the screen last showed them. */
  readonly shown: number[] = [];
  /** How many of an item the player was last told of, and at what time of the run. */
  readonly gains = new Map<string, { readonly n: number; readonly time: number }>();
}
